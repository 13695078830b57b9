/*
 * Fades a top-level window in or out on the window thread by stepping its host's opacity over the
 * given time, or switches it at once if no blending is asked for or animation is off.
 */
#include <cstdlib>

#include "platform/base/clock.h"
#include "platform/qt/host.h"
#include "platform/thread/thread.h"
#include "platform/window/wnd.h"

namespace {
constexpr DWORD kStep = 15;  // milliseconds
}

bool IsAnimationOff() {
  const char* quick = std::getenv("SUITE_QUICK");
  return quick && *quick == '1';
}

BOOL AnimateWindow(HWND window, DWORD time, DWORD flags) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    if (wnd.parent || wnd.isMessageOnly) return FALSE;
    const bool hides = flags & AW_HIDE;
    if (bool(wnd.IsVisible()) != hides) return FALSE;
    if (IsAnimationOff() || !(flags & AW_BLEND)) time = 0;
    if (!hides) ShowWindow(window, flags & AW_ACTIVATE ? SW_SHOW : SW_SHOWNA);
    const DWORD start = GetTickCount();
    // Elapsed time, not a count of steps, drives the fade: after 50 of 200 ms `share` is 0.25, so
    // a window being hidden has opacity 0.75. A `time` of 0 skips the loop and with it the
    // division.
    for (DWORD passed = 0; passed < time && IsWindow(window) && wnd.host; passed = GetTickCount() - start) {
      const double share = static_cast<double>(passed) / time;
      wnd.host->UpdateOpacity(hides ? 1 - share : share);
      // The new opacity reaches the desktop only together with pixels.
      wnd.host->AddDirty(CRect(wnd.rect.CenterPoint(), CSize(1, 1)));
      Sleep(kStep);
    }
    if (hides) ShowWindow(window, SW_HIDE);
    if (wnd.host) wnd.host->UpdateOpacity();
    return BOOL{IsWindow(window)};
  });
}
