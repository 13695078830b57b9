// Parents, owners, children and siblings of windows.
#include <algorithm>

#include "platform/qt/host.h"
#include "platform/window/focus.h"
#include "platform/window/place.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
Wnd* Sibling(const Wnd& wnd, int step) {
  const auto& all = wnd.parent ? wnd.parent->children : TopLevelWindows();
  // A signed index lets both ends be tested: the last of three windows has index 2, and step 1
  // gives 3, which is past the end and yields null.
  const auto at = std::find(all.begin(), all.end(), &wnd) - all.begin() + step;
  return at >= 0 && at < std::ssize(all) ? all[static_cast<size_t>(at)] : nullptr;
}

Wnd* Relative(const Wnd& wnd, UINT relation) {
  // The list contains `wnd` itself and so is not empty; `GetWindow` turns away message-only
  // windows, which are in no list.
  const auto& all = wnd.parent ? wnd.parent->children : TopLevelWindows();
  switch (relation) {
    case GW_HWNDFIRST:
      return all.front();
    case GW_HWNDLAST:
      return all.back();
    case GW_HWNDNEXT:
      return Sibling(wnd, 1);
    case GW_HWNDPREV:
      return Sibling(wnd, -1);
    case GW_OWNER:
      return wnd.owner;
    case GW_CHILD:
      return wnd.children.empty() ? nullptr : wnd.children.front();
  }
  return nullptr;
}

// Looks at direct children only; with duplicate ids the first in the list wins.
Wnd* FindChild(const Wnd& parent, int id) {
  const auto found = std::find_if(parent.children.begin(), parent.children.end(), [=](Wnd* w) { return w->id == id; });
  return found == parent.children.end() ? nullptr : *found;
}
}  // namespace

HWND GetWindow(HWND window, UINT relation) {
  return OnWindowThread(window,
                        [&](Wnd& wnd) { return wnd.isMessageOnly ? nullptr : HandleOf(Relative(wnd, relation)); });
}

HWND GetParent(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return HandleOf(wnd.parent ? wnd.parent : wnd.owner); });
}

HWND GetTopLevelWindow(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) { return wnd.TopLevel().handle; });
}

BOOL IsChild(HWND parent, HWND window) {
  return OnWindowThread(window, [&](Wnd& wnd) {
    const auto outer = FindWnd(parent);
    // A window is not its own child, though `IsInside` counts it as inside itself. Only parents
    // are followed, so an owned pop-up is not a child of its owner.
    return BOOL{outer && outer.get() != &wnd && IsInside(&wnd, *outer)};
  });
}

HWND GetDlgItem(HWND parent, int id) {
  return OnWindowThread(parent, [&](Wnd& wnd) { return HandleOf(FindChild(wnd, id)); });
}

HWND GetLastActivePopup(HWND owner) {
  return OnWindowThread(owner, [](Wnd& wnd) { return LastPopup(wnd).handle; });
}

HWND WindowFromPoint(POINT screen) {
  HWND found = nullptr;
  // There is no window handle to start from, so the call goes to the window thread's mailbox
  // directly.
  MessageQueue::OfWindowThread()->mailbox->Run([&] { found = FindWindowAt(screen); });
  return found;
}
