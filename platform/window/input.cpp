// The queue of what the desktop tells.
#include <deque>

#include "platform/base/clock.h"
#include "platform/qt/desktop.h"
#include "platform/qt/host.h"
#include "platform/window/focus.h"
#include "platform/window/input_queue.h"
#include "platform/window/keyboard.h"
#include "platform/window/place.h"
#include "platform/window/pointer.h"

namespace {
std::deque<InputEvent> events;

void TakeNews(Wnd& topLevel, const InputEvent& event) {
  switch (event.kind) {
    case InputEvent::kMoved:
      TakeDesktopPlace(topLevel);
      break;
    case InputEvent::kMinimized:
      TakeMinimized(topLevel, true);
      break;
    case InputEvent::kRestored:
      TakeMinimized(topLevel, false);
      break;
    case InputEvent::kActivation:
      TakeOverActivation();
      break;
    case InputEvent::kLeave:
      PointerLeft(event.screen);
      break;
    case InputEvent::kCompose:
      TakeComposedText(event);
      break;
    default:
      break;
  }
}

// The desktop's close button. A window under a modal dialog does not answer.
bool TakeClose(const Wnd& topLevel, MSG& message) {
  message.hwnd = topLevel.handle;
  message.message = WM_SYSCOMMAND;
  message.wParam = SC_CLOSE;
  return !topLevel.IsDisabled();
}
}  // namespace

void QueueInput(InputEvent event) {
  const bool replaces = event.kind == InputEvent::kMove && !events.empty() && events.back().kind == InputEvent::kMove &&
                        events.back().window == event.window;
  if (replaces)
    events.back() = std::move(event);
  else
    events.push_back(std::move(event));
  WakeForeignLoop();
}

bool TakeInput(MSG& message) {
  while (!events.empty()) {
    const InputEvent event = std::move(events.front());
    events.pop_front();
    const auto topLevel = FindWnd(event.window);
    // Its press may have closed the window.
    if (event.kind == InputEvent::kKeyUp) SetKeyDown(event.key, false);
    if (!topLevel) continue;
    // Without a window manager nothing takes a minimised window off the screen.
    if (event.kind == InputEvent::kPress && topLevel->IsMinimized()) ShowWindow(event.window, SW_RESTORE);
    message = {};
    message.pt = PointerPosition();
    switch (event.kind) {
      case InputEvent::kMove:
      case InputEvent::kPress:
      case InputEvent::kDoubleClick:
      case InputEvent::kRelease:
      case InputEvent::kWheel:
        SetModifiers(event);
        if (TakePointer(event, message)) return true;
        break;
      case InputEvent::kKeyDown:
      case InputEvent::kKeyRepeat:
        ForgetPress();
        [[fallthrough]];
      case InputEvent::kKeyUp:
        SetModifiers(event);
        if (TakeKey(event, message)) return true;
        break;
      case InputEvent::kClose:
        if (TakeClose(*topLevel, message)) return true;
        break;
      default:
        TakeNews(*topLevel, event);
    }
  }
  return false;
}
