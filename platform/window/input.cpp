// The queue of input events from the desktop.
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
// Oldest event in front. Events join at the back and TakeInput removes them from the front, so
// messages keep the order of the desktop.
std::deque<InputEvent> events;

// These kinds change window or input state directly and fill in no message, so TakeInput goes on
// with the next event after them.
void HandleWindowEvent(Wnd& topLevel, const InputEvent& event) {
  switch (event.kind) {
    case InputEvent::kPlaceChanged:
      UpdatePlaceFromDesktop(topLevel);
      break;
    case InputEvent::kMinimized:
      SetMinimized(topLevel, true);
      break;
    case InputEvent::kRestored:
      SetMinimized(topLevel, false);
      break;
    case InputEvent::kActivation:
      OnDesktopActivation();
      break;
    case InputEvent::kLeave:
      PointerLeft(event.screen);
      break;
    case InputEvent::kCompose:
      OnComposedText(event);
      break;
    default:
      break;
  }
}

// Handles the desktop's close button. A window below a modal dialog ignores it.
bool HandleClose(const Wnd& topLevel, MSG& message) {
  // Filled in even when the result is false; TakeInput clears the message again before it looks at
  // another event.
  message.hwnd = topLevel.handle;
  message.message = WM_SYSCOMMAND;
  message.wParam = SC_CLOSE;
  return !topLevel.IsDisabled();
}
}  // namespace

void QueueInput(InputEvent event) {
  // Only the last event is compared, so a movement never passes a press or a key. Move, move,
  // press, move becomes move, press, move; the first position is lost.
  const bool replaces = event.kind == InputEvent::kMouseMove && !events.empty() &&
                        events.back().kind == InputEvent::kMouseMove && events.back().window == event.window;
  if (replaces)
    events.back() = std::move(event);
  else
    events.push_back(std::move(event));
  WakeForeignLoop();
}

bool TakeInput(MSG& message) {
  while (!events.empty()) {
    // Taken out before it is handled, since the calls below can show windows or run other code,
    // and a nested call must not get the same event again.
    const InputEvent event = std::move(events.front());
    events.pop_front();
    const auto topLevel = FindWnd(event.window);
    // Noted even without a window: its press may have closed it.
    if (event.kind == InputEvent::kKeyUp) SetKeyDown(event.key, false);
    if (!topLevel) continue;
    // Without a window manager a minimised window stays on the screen; a click restores it.
    if (event.kind == InputEvent::kPress && topLevel->IsMinimized()) ShowWindow(event.window, SW_RESTORE);
    message = {};
    message.pt = PointerPosition();
    switch (event.kind) {
      case InputEvent::kMouseMove:
      case InputEvent::kPress:
      case InputEvent::kDoubleClick:
      case InputEvent::kRelease:
      case InputEvent::kWheel:
        // The key state is set from the event and not from the keyboard as it is now, so
        // GetKeyState fits the message that is returned.
        SetModifiers(event);
        if (HandlePointerEvent(event, message)) return true;
        break;
      case InputEvent::kKeyDown:
      case InputEvent::kKeyRepeat:
        ClearPressTime();
        [[fallthrough]];
      case InputEvent::kKeyUp:
        SetModifiers(event);
        if (HandleKeyEvent(event, message)) return true;
        break;
      case InputEvent::kClose:
        // A refused close is used up here and does not come back when the window is enabled again.
        if (HandleClose(*topLevel, message)) return true;
        break;
      default:
        HandleWindowEvent(*topLevel, event);
    }
  }
  return false;
}
