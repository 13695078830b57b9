// Creates and destroys windows.
#include <algorithm>

#include "platform/base/handles.h"
#include "platform/qt/host.h"
#include "platform/window/focus.h"
#include "platform/window/place.h"
#include "platform/window/screen.h"
#include "platform/window/wnd.h"

namespace {
HandleTable<Wnd>& Table() {
  static auto& table = *new HandleTable<Wnd>(4);  // never destroyed: threads may outlive `main`
  return table;
}

// Enters the window into one list, its parent's children or the top-level windows; a message-only
// window enters neither. A pop-up that is given a child as its parent is owned by that child's
// top-level window.
void Link(Wnd& wnd, HWND parentHandle) {
  const auto parent = FindWnd(parentHandle);
  if (wnd.style & WS_CHILD) {
    wnd.parent = parent.get();
    parent->children.push_back(&wnd);
  } else if (!wnd.isMessageOnly) {
    wnd.owner = parent ? &parent->TopLevel() : nullptr;
    TopLevelWindows().insert(TopLevelWindows().begin(), &wnd);
  }
}

void Unlink(Wnd& wnd) {
  if (!wnd.isMessageOnly) std::erase(wnd.parent ? wnd.parent->children : TopLevelWindows(), &wnd);
}

HWND Create(const CREATESTRUCT& create, const WNDCLASS& windowClass, WindowAttach attach, void* context) {
  auto wnd = std::make_shared<Wnd>();
  wnd->queue = MessageQueue::Mine();
  wnd->windowClass = windowClass;
  wnd->procedure = windowClass.lpfnWndProc;
  // The window starts hidden whatever was asked; `ShowWindow` at the end makes it visible, after
  // both creation messages have been accepted.
  wnd->style = create.style & ~WS_VISIBLE;
  wnd->exStyle = create.dwExStyle;
  wnd->text = create.lpszName;
  if (create.style & WS_CHILD) wnd->id = static_cast<int>(reinterpret_cast<intptr_t>(create.hMenu));
  const CRect rect(CPoint(create.x, create.y), CSize(std::max(0, create.cx), std::max(0, create.cy)));
  wnd->rect = rect;
  wnd->isMessageOnly = create.hwndParent == HWND_MESSAGE;
  const HWND window = wnd->handle = Table().Add<HWND>(wnd);
  Link(*wnd, create.hwndParent);
  wnd->invalid = wnd->erase = gdi::Shape(wnd->Client());

  if (attach) {
    wnd->attaching = true;
    attach(window, context);
    wnd->attaching = false;
    // Whatever size or position `attach` has set is dropped again.
    wnd->rect = rect;
  }

  const auto parameter = reinterpret_cast<LPARAM>(&create);
  if (!SendMessage(window, WM_NCCREATE, 0, parameter) || SendMessage(window, WM_CREATE, 0, parameter) == -1) {
    DestroyWindow(window);
    return nullptr;
  }
  // The handler of each message may destroy the window, so the handle is checked before every
  // further step; `wnd` keeps the object itself alive until the return.
  if (IsWindow(window)) SendSize(*wnd);
  if (IsWindow(window)) SendMove(*wnd);
  if (IsWindow(window) && create.style & WS_VISIBLE) ShowWindow(window, SW_SHOW);
  return IsWindow(window) ? window : nullptr;
}

// The first pass goes from parent to children. The list is copied as handles and each is looked up
// anew, since a WM_DESTROY handler may destroy siblings.
void SendDestroy(Wnd& wnd) {
  wnd.destroying = true;
  SendMessage(wnd.handle, WM_DESTROY);
  for (const HWND child : HandlesOf(wnd.children))
    if (const auto found = FindWnd(child); found && !found->destroying) SendDestroy(*found);
}

// The second pass goes from children to parent. If a child's WM_DESTROY handler destroys the
// parent, the nested call finishes both, and the outer one stops at the check below, so
// WM_NCDESTROY is sent once.
void Finish(Wnd& wnd) {
  for (const HWND child : HandlesOf(wnd.children))
    if (const auto found = FindWnd(child)) Finish(*found);
  if (!IsWindow(wnd.handle)) return;  // a handler has destroyed it meanwhile
  if (!wnd.isMessageOnly) RemoveFromInput(wnd);
  SendMessage(wnd.handle, WM_NCDESTROY);
  Unlink(wnd);
  wnd.queue->RemoveWindow(wnd.handle);
  wnd.host.reset();
  // Comes last, so that the handle still works in the WM_NCDESTROY handler.
  Table().Remove(wnd.handle);
}

void DestroyOwned(const Wnd& owner) {
  for (const HWND window : HandlesOf(TopLevelWindows()))
    if (const auto found = FindWnd(window); found && found->owner == &owner) DestroyWindow(window);
}
}  // namespace

std::shared_ptr<Wnd> FindWnd(HWND window) {
  return Table().Find(window);
}

std::vector<HWND> HandlesOf(const std::vector<Wnd*>& windows) {
  std::vector<HWND> handles;
  for (const Wnd* wnd : windows) handles.push_back(wnd->handle);
  return handles;
}

std::vector<Wnd*>& TopLevelWindows() {
  static auto& windows = *new std::vector<Wnd*>;
  return windows;
}

HWND CreateWindowEx(const CREATESTRUCT& create, WindowAttach attach, void* context) {
  WNDCLASS windowClass;
  if (!GetClassInfo(create.hInstance, create.lpszClass, &windowClass)) return nullptr;
  const bool isMessageWindow = create.hwndParent == HWND_MESSAGE;
  if (!isMessageWindow && create.hwndParent && !IsWindow(create.hwndParent)) return nullptr;
  if (create.style & WS_CHILD && (isMessageWindow || !create.hwndParent)) return nullptr;
  // A message-only window is made on the calling thread and takes that thread's queue; the others
  // are made on the window thread.
  if (isMessageWindow) return Create(create, windowClass, attach, context);
  HWND made = nullptr;
  MessageQueue::OfWindowThread()->mailbox->Run([&] { made = Create(create, windowClass, attach, context); });
  return made;
}

BOOL DestroyWindow(HWND window) {
  return OnWindowThread(window, [](Wnd& wnd) {
    if (wnd.destroying) return FALSE;
    // Set before any message goes out, so that a handler that destroys the window again gets
    // FALSE.
    wnd.destroying = true;
    if (!wnd.isMessageOnly) {
      HideQuietly(wnd);  // also if it was never shown: it may be active all the same
      DestroyOwned(wnd);
    }
    SendDestroy(wnd);
    Finish(wnd);
    return TRUE;
  });
}

BOOL IsWindow(HWND window) {
  return FindWnd(window) != nullptr;
}
