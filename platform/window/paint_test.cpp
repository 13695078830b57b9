/*
 * Paints small windows in plain colours and checks single pixels of the result. The fixture holds
 * a red top-level window, and the tests put children or popups on it whose handlers fill all or
 * part of their area. What a child leaves unpainted shows its parent, which is how the tests tell
 * cleared pixels from old ones. Several tests call PumpMessages first, so that the initial
 * painting is done before they invalidate an area or replace a handler.
 */
#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

using Answer = std::optional<LRESULT>;

namespace {
constexpr DWORD kChild = WS_CHILD | WS_VISIBLE;
constexpr COLORREF kRed = RGB(255, 0, 0), kGreen = RGB(0, 255, 0), kBlue = RGB(0, 0, 255);

class Painting : public testing::Test {
 protected:
  Painting() { parent.PaintWith(kRed); }
  // 200 by 100 pixels, with its corner at (50, 40) of the screen.
  TestWindow parent{WS_POPUP | WS_VISIBLE, {50, 40, 250, 140}};
};

// Paints `part` of a window; the rest stays transparent.
TestWindow::Handler PaintsPart(const CRect& part, COLORREF colour) {
  // Captures copies, because the handler is used long after this call has returned.
  return [=](HWND window, UINT message, WPARAM, LPARAM) -> Answer {
    if (message != WM_PAINT) return {};
    PAINTSTRUCT paint;
    Fill(BeginPaint(window, &paint), part, colour);
    EndPaint(window, &paint);
    return 0;
  };
}
}  // namespace

TEST_F(Painting, ChildShowsItsParentWhereItPaintsNothing) {
  const TestWindow empty(kChild, {10, 10, 50, 50}, parent);
  // Its corner is at (15, 15) of the parent, and it paints only up to (25, 25). So (16, 16) is
  // blue, while (30, 30) lies in both children but shows the parent.
  const TestWindow dot(kChild, {5, 5, 25, 25}, empty, PaintsPart({0, 0, 10, 10}, kBlue));
  EXPECT_EQ(LookAt(parent, 12, 12), kRed);
  EXPECT_EQ(LookAt(parent, 16, 16), kBlue);
  EXPECT_EQ(LookAt(parent, 30, 30), kRed);
}

// A label without a background of its own: a new text must leave no trace of the old one.
TEST_F(Painting, InvalidatedAreaStartsClearOnlyWithErase) {
  TestWindow label(kChild, {10, 10, 50, 50}, parent, PaintsPart({0, 0, 10, 10}, kBlue));
  const struct {
    BOOL erase;
    COLORREF oldPlace;
  } cases[] = {{FALSE, kBlue}, {TRUE, kRed}};
  for (const auto& c : cases) {
    label.handler = PaintsPart({0, 0, 10, 10}, kBlue);
    InvalidateRect(label, nullptr, TRUE);
    // The blue square must be on the surface before the handler changes, or there would be no old
    // pixels to look for.
    PumpMessages();
    label.handler = PaintsPart({20, 20, 30, 30}, kGreen);
    // Without erasing, the blue square stays beside the new green one. With it the old place turns
    // transparent, and the red parent shows.
    InvalidateRect(label, nullptr, c.erase);
    EXPECT_EQ(LookAt(label, 25, 25), kGreen);
    EXPECT_EQ(LookAt(label, 5, 5), c.oldPlace);
  }
}

TEST_F(Painting, IsClippedToWhatWasInvalid) {
  // Without this the whole window would still be invalid, and the blue would not be limited to
  // `area`.
  PumpMessages();
  parent.handler = PaintsPart({0, 0, 200, 100}, kBlue);
  const CRect area(10, 10, 20, 20);
  InvalidateRect(parent, &area, FALSE);
  EXPECT_EQ(LookAt(parent, 15, 15), kBlue);
  // The right and bottom edges of a rectangle are exclusive, so (20, 20) is the first point
  // outside.
  EXPECT_EQ(LookAt(parent, 20, 20), kRed);
}

TEST_F(Painting, HandlerThatDrawsNothingMakesTheWindowValid) {
  PumpMessages();
  // Answers WM_PAINT without calling BeginPaint, so DispatchPaint itself has to drop the invalid
  // area.
  parent.handler = [](HWND, UINT message, WPARAM, LPARAM) { return message == WM_PAINT ? Answer(0) : Answer(); };
  parent.seen.clear();
  InvalidateRect(parent, nullptr, TRUE);
  PumpMessages();
  EXPECT_EQ(parent.Count(WM_PAINT), 1);
}

TEST_F(Painting, DrawingOutsideStaysUntilTheNextInvalidation) {
  PumpMessages();
  const HDC dc = GetDC(parent);
  Fill(dc, {10, 10, 20, 20}, kBlue);
  ReleaseDC(parent, dc);
  EXPECT_EQ(LookAt(parent, 15, 15), kBlue);
  const CRect elsewhere(50, 50, 60, 60);
  // Erases and repaints only its own rectangle, so the blue at (15, 15) survives until the whole
  // window is invalidated.
  InvalidateRect(parent, &elsewhere, TRUE);
  EXPECT_EQ(LookAt(parent, 15, 15), kBlue);
  InvalidateRect(parent, nullptr, TRUE);
  EXPECT_EQ(LookAt(parent, 15, 15), kRed);
}

// Some buttons copy the background from their parent.
TEST_F(Painting, ReadingAContextGivesItsWindowAndWhatLiesUnderIt) {
  const TestWindow middle(kChild, {10, 10, 90, 90}, parent, PaintsPart({0, 0, 10, 10}, kGreen));
  TestWindow inner(kChild, {0, 0, 5, 5}, middle);
  inner.PaintWith(kBlue);
  PumpMessages();
  const HDC dc = GetDC(middle);
  // The blue child covers this point on the screen, but a context reads only its own window and
  // what lies under it.
  EXPECT_EQ(GetPixel(dc, 2, 2), kGreen);  // not its child
  EXPECT_EQ(GetPixel(dc, 50, 50), kRed);  // its parent
  ReleaseDC(middle, dc);
}

TEST_F(Painting, ChildShownAgainReadsTheNewPixelsOfItsParent) {
  const auto copiesParent = [](HWND window, UINT message, WPARAM, LPARAM) -> Answer {
    if (message != WM_PAINT) return {};
    PAINTSTRUCT paint;
    const HDC target = BeginPaint(window, &paint), source = GetDC(GetParent(window));
    // (10, 10) is the button's place in the parent, so it copies exactly the pixels that it
    // covers.
    BitBlt(target, 0, 0, 20, 20, source, 10, 10, SRCCOPY);
    ReleaseDC(GetParent(window), source);
    EndPaint(window, &paint);
    return 0;
  };
  const TestWindow button(kChild, {10, 10, 30, 30}, parent, copiesParent);
  EXPECT_EQ(LookAt(button, 5, 5), kRed);
  ShowWindow(button, SW_HIDE);
  parent.PaintWith(kGreen);
  // The parent turns green while the button is hidden. The button must then paint anew when it is
  // shown, since its old pixels are a red copy.
  PumpMessages();
  ShowWindow(button, SW_SHOW);
  EXPECT_EQ(LookAt(button, 5, 5), kGreen);
}

TEST_F(Painting, BorderBelongsToTheWindowNotToItsClientArea) {
  TestWindow framed(kChild | WS_BORDER, {10, 10, 30, 30}, parent);
  framed.PaintWith(kBlue);
  CRect client;
  GetClientRect(framed, &client);
  // The border takes one pixel on each side: 20 - 2 = 18.
  EXPECT_EQ(client, CRect(0, 0, 18, 18));
  EXPECT_EQ(LookAt(framed, 0, 0), GetSysColor(COLOR_WINDOWFRAME));
  // LookAt counts from the corner of the window, border included, so (1, 1) is the first client
  // pixel.
  EXPECT_EQ(LookAt(framed, 1, 1), kBlue);
  EXPECT_EQ(LookAt(framed, 19, 19), GetSysColor(COLOR_WINDOWFRAME));
}

TEST_F(Painting, RegionCutsAWindow) {
  TestWindow child(kChild, {10, 10, 50, 50}, parent);
  child.PaintWith(kBlue);
  // The region is 20 pixels wide, so x = 19 still belongs to the child and x = 20 shows the
  // parent.
  SetWindowRgn(child, CreateRectRgn(0, 0, 20, 40), TRUE);
  EXPECT_EQ(LookAt(child, 19, 5), kBlue);
  EXPECT_EQ(LookAt(child, 20, 5), kRed);
}

// A dark shade over the main window, with a dialog above it.
TEST_F(Painting, LayeredPopupShadesItsOwners) {
  TestWindow dialog(WS_POPUP | WS_VISIBLE, {100, 60, 140, 100}, parent);
  dialog.PaintWith(RGB(255, 255, 255));
  CRect whole;
  GetWindowRect(parent, &whole);
  {
    TestWindow shade(WS_POPUP, whole, dialog, {}, WS_EX_LAYERED);
    shade.PaintWith(RGB(0, 0, 0));
    SetLayeredWindowAttributes(shade, 0, 100, LWA_ALPHA);
    ShowWindow(shade, SW_SHOW);
    // Black with an opacity of 100 out of 255 leaves 255 - 100 = 155 of a full channel. Red is
    // read from the red parent, blue from the white dialog.
    EXPECT_NEAR(GetRValue(LookAt(parent, 5, 5)), 155, 1);
    EXPECT_NEAR(GetBValue(LookAt(dialog, 5, 5)), 155, 1);
    // The shade belongs to the dialog, which belongs to the parent. It covered the parent exactly
    // and must still do so after the move.
    MoveWindow(parent, 0, 0, 200, 100);
    CRect moved;
    GetWindowRect(shade, &moved);
    EXPECT_EQ(moved, CRect(0, 0, 200, 100));
  }
  // The shade is destroyed at the end of the block, so the parent has its full colour again.
  EXPECT_EQ(LookAt(parent, 5, 5), kRed);
}

TEST_F(Painting, ScreenCanBeRead) {
  PumpMessages();
  const HDC screen = GetDC(nullptr);
  // Screen coordinates: the parent's corner is at (50, 40), so this is its point (10, 10).
  EXPECT_EQ(GetPixel(screen, 60, 50), kRed);
  EXPECT_EQ(GetDeviceCaps(screen, HORZRES), GetSystemMetrics(SM_CXSCREEN));
  ReleaseDC(nullptr, screen);
}

TEST_F(Painting, AnimationIsForTopLevelWindowsOnly) {
  setenv("SUITE_QUICK", "1", 1);
  const TestWindow child(WS_CHILD, {0, 0, 50, 50}, parent), popup(WS_POPUP, {0, 0, 50, 50}, parent);
  // A child is refused and stays hidden; the popup below is shown, and hidden again with AW_HIDE.
  EXPECT_FALSE(AnimateWindow(child, 2000, AW_BLEND));
  EXPECT_FALSE(IsWindowVisible(child));
  EXPECT_TRUE(AnimateWindow(popup, 2000, AW_BLEND));
  EXPECT_TRUE(IsWindowVisible(popup));
  EXPECT_TRUE(AnimateWindow(popup, 2000, AW_BLEND | AW_HIDE));
  EXPECT_FALSE(IsWindowVisible(popup));
}
