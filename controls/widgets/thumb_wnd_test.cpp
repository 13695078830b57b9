/*
 * Checks the layout and the redraw flags of the strip with a small derived class that draws
 * numbered plates. Its scrolling runs in a circle: the bar notifies the strip, WindowProc reads
 * the new position from the bar, and the repaint draws the plates shifted by it.
 */
#include "controls/widgets/thumb_wnd.h"

#include <gtest/gtest.h>

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "controls/testing/gallery.h"

using namespace controls;

namespace {

// A strip of ten numbered plates that scroll with the bar.
class Plates : public CThumbWnd {
 public:
  using CThumbWnd::m_bRedraw;
  Plates(CWnd* parent, const CRect& place) {
    // Has to come first: the size that the window gets on creation determines the rectangle read
    // below.
    Create(WS_VISIBLE, place, parent, 1);
    CRect room;
    GetThumbRect(room);
    ZScrollInfo info;
    // One line is one plate. The gallery's strip, 620 wide, has 596 pixels of room for a range of
    // 800, so a page holds 7 whole plates.
    info.m_nMax = kCount * kStep, info.m_nPage = room.Width(), info.m_nLinesInPage = room.Width() / kStep;
    m_wndHScroll.SetScrollInfo(&info, true);
  }
  void Resize(int width) { SetWindowPos(nullptr, 0, 0, width, 200, SWP_NOMOVE | SWP_NOZORDER); }
  CHorzScrollBarInDll& bar() { return m_wndHScroll; }

 protected:
  static constexpr int kCount = 10, kWidth = 68, kStep = 80;

  void DrawThumbs(HDC, HDC buffer, const RECT* thumbs) override {
    CDC* dc = CDC::FromHandle(buffer);
    // Scrolling moves the plates to the left: at position 80 the second one stands where the first
    // one was.
    CRect plate(CPoint(thumbs->left - position_, thumbs->top + 10), CSize(kWidth, 110));
    for (int i = 1; i <= kCount; ++i, plate.OffsetRect(kStep, 0)) {
      CString number;
      number.Format(L"%d", i);
      dc->FillSolidRect(plate, RGB(60 + 8 * i, 70, 170));
      DrawCaption(dc, number, GetSharedFont(28), RGB(255, 255, 255), plate, kCentred);
    }
  }
  void OnScrollPosChanged(int, int position) override {
    position_ = position;
    Invalidate();
  }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_HSCROLLBAR_NOTIFY) {
      ZScrollInfo info;
      // The position comes from the bar itself, so the parameters of the message don't matter.
      m_wndHScroll.GetScrollInfo(&info);
      OnScrollPosChanged(0, info.m_nPos);
    }
    return CThumbWnd::WindowProc(message, wParam, lParam);
  }

 private:
  int position_ = 0;
};

}  // namespace

TEST(ThumbnailStrip, LeavesRoomForItsBar) {
  const TestSkin skin;
  TestHost host({1250, 300});
  Plates strip(&host, CRect(10, 10, 1210, 210));
  CRect bar, room;
  strip.bar().GetWindowRect(bar);
  strip.ScreenToClient(bar);
  strip.GetThumbRect(room);
  // The bar takes the lowest 26 of 200 pixels, and the room ends 4 pixels above it.
  EXPECT_EQ(bar, CRect(0, 174, 1200, 200));
  EXPECT_EQ(room, CRect(12, 4, 1188, 170));
}

TEST(ThumbnailStrip, DrawsAnewWhenItsWindowIsMaximisedOrRestored) {
  const TestSkin skin;
  TestHost host({1250, 300});
  Plates strip(&host, CRect(10, 10, 1210, 210));
  // Only a change between exactly 1022 and a greater width counts; 1022 to 1000 does not.
  const struct {
    int from, to;
    bool anew;
  } cases[] = {{1022, 1100, true}, {1100, 1022, true}, {1000, 1100, false}, {1100, 1050, false}, {1022, 1000, false}};
  for (const auto& c : cases) {
    strip.Resize(c.from);
    // Cleared after the first resize, as that one may raise the flag itself, such as from 1100 to
    // 1022 between the first two cases.
    strip.SetRedrawFlag(false);
    strip.Resize(c.to);
    EXPECT_EQ(strip.m_bRedraw, c.anew) << c.from << " to " << c.to;
  }
  strip.SetRedrawFlag(true);
  // m_bRedraw is set at this point, but the getter reports the other flag.
  EXPECT_FALSE(strip.GetRedrawFlag());
  strip.SetNeedDrawAllScreenFlag(true);
  EXPECT_TRUE(strip.GetRedrawFlag());
}

namespace {

const GalleryEntry strip(L"CThumbWnd", [](Gallery& gallery) {
  Plates strip(&gallery.host(), CRect(CPoint(370, Gallery::kCard.y), CSize(620, 170)));
  gallery.Show(L"start", strip);
  strip.bar().LineRight();
  gallery.Show(L"in the middle", strip);
});

}  // namespace
