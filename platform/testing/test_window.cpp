/*
 * Creates a real window whose messages all pass through one static procedure. A window property
 * leads from there to the object, which records the message and offers it to the test's handler;
 * what the handler leaves unanswered gets the default handling.
 */
#include "platform/testing/test_window.h"

#include <algorithm>

namespace {

constexpr wchar_t kSelf[] = L"TestWindow";  // the property that leads from a window to its object

}  // namespace

TestWindow::TestWindow(DWORD style, const CRect& rect, HWND parent, Handler handler, DWORD exStyle)
    : handler(std::move(handler)) {
  WNDCLASS windowClass;
  windowClass.lpszClassName = L"TestWindow";
  windowClass.style = CS_DBLCLKS;
  windowClass.lpfnWndProc = Procedure;
  // The class is shared by all test windows, so only the first one registers it.
  if (!GetClassInfo(nullptr, windowClass.lpszClassName, nullptr)) RegisterClass(windowClass);

  CREATESTRUCT create;
  create.lpszClass = windowClass.lpszClassName;
  create.style = style;
  create.dwExStyle = exStyle;
  create.hwndParent = parent;
  create.x = rect.left, create.y = rect.top, create.cx = rect.Width(), create.cy = rect.Height();
  // Sets the property that `Procedure` reads without a check, so this must happen before the first
  // message arrives.
  const auto attach = [](HWND window, void* self) {
    static_cast<TestWindow*>(self)->window_ = window;
    SetProp(window, kSelf, self);
  };
  window_ = CreateWindowEx(create, attach, this);
}

TestWindow::~TestWindow() {
  // Messages sent during destruction must not reach the handler, because the variables it refers
  // to may be gone already.
  handler = {};
  DestroyWindow(window_);
}

LRESULT TestWindow::Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  const auto self = static_cast<TestWindow*>(GetProp(window, kSelf));
  self->seen.push_back(message);
  const Handler handler = self->handler;  // it may be replaced while it runs
  if (handler)
    if (const auto answer = handler(window, message, wParam, lParam)) return *answer;
  return DefWindowProc(window, message, wParam, lParam);
}

int TestWindow::Count(UINT message) const {
  return static_cast<int>(std::count(seen.begin(), seen.end(), message));
}

void TestWindow::PaintWith(COLORREF colour) {
  handler = [=](HWND window, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
    if (message != WM_PAINT) return std::nullopt;
    PAINTSTRUCT paint;
    BeginPaint(window, &paint);
    Fill(paint.hdc, paint.rcPaint, colour);
    EndPaint(window, &paint);
    return 0;
  };
  // Without this, the new colour would not show until something else caused a repaint.
  InvalidateRect(window_, nullptr, TRUE);
}

void Fill(HDC dc, const CRect& rect, COLORREF colour) {
  const HBRUSH brush = CreateSolidBrush(colour);
  FillRect(dc, rect, brush);
  DeleteObject(brush);
}
