/*
 * Keeps the registry of window classes behind one lock, under lower-cased names, and copies
 * entries out so that callers hold no reference into the map.
 */
#include <map>
#include <mutex>

#include "platform/window/wnd.h"

namespace {
std::mutex lock;

// A null or empty name gives the key "window". Case does not matter, so "Button" and "BUTTON"
// collide.
CString KeyOf(const wchar_t* name) {
  CString key = name && *name ? name : L"Window";
  return key.MakeLower();
}

std::map<CString, WNDCLASS>& Classes() {
  static auto& classes = *new std::map<CString, WNDCLASS>;
  return classes;
}
}  // namespace

BOOL RegisterClass(const WNDCLASS& windowClass) {
  std::lock_guard guard(lock);
  if (Classes().emplace(KeyOf(windowClass.lpszClassName), windowClass).second) return TRUE;
  SetLastError(ERROR_ALREADY_EXISTS);
  return FALSE;
}

BOOL GetClassInfo(HINSTANCE, const wchar_t* name, WNDCLASS* found) {
  std::lock_guard guard(lock);
  const auto at = Classes().find(KeyOf(name));
  if (at == Classes().end()) return FALSE;
  if (found) *found = at->second;
  return TRUE;
}

int GetClassName(HWND window, wchar_t* name, int size) {
  const auto wnd = FindWnd(window);
  if (!wnd || size <= 0) return 0;
  // `size` counts the terminating null: "Button" with size 4 gives "But" and returns 3.
  const CString text = wnd->windowClass.lpszClassName.Left(size - 1);
  std::copy_n(text.c_str(), text.size() + 1, name);
  return text.GetLength();
}
