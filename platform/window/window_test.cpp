/*
 * Takes one window through its life: registers a class, creates a visible pop-up, fills a red
 * square in WM_PAINT, looks at two pixels, saves a picture and destroys the window.
 */
#include "platform/window/window.h"

#include <gtest/gtest.h>

#include "platform/gdi/dc.h"
#include "platform/testing/driver.h"

TEST(Window, Smoke) {
  WNDCLASS c;
  c.lpszClassName = L"smoke";
  c.lpfnWndProc = [](HWND h, UINT m, WPARAM w, LPARAM l) -> LRESULT {
    if (m == WM_PAINT) {
      PAINTSTRUCT p;
      HDC dc = BeginPaint(h, &p);
      HBRUSH b = CreateSolidBrush(RGB(255, 0, 0));
      CRect r(10, 10, 50, 50);
      FillRect(dc, &r, b);
      DeleteObject(b);
      EndPaint(h, &p);
      return 0;
    }
    return DefWindowProc(h, m, w, l);
  };
  RegisterClass(c);
  CREATESTRUCT s;
  s.lpszClass = L"smoke";
  s.style = WS_POPUP | WS_VISIBLE;
  s.cx = 200, s.cy = 100;
  HWND h = CreateWindowEx(s);
  ASSERT_TRUE(h);
  EXPECT_EQ(LookAt(h, 20, 20), RGB(255, 0, 0));
  // This point lies outside the square, which begins at 10, 10, so the background shows.
  EXPECT_EQ(LookAt(h, 5, 5), GetSysColor(COLOR_BTNFACE));
  SavePicture(h, "/tmp/smoke.png");
  DestroyWindow(h);
}
