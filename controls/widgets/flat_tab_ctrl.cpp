/*
 * Lays out a row of tabs and paints a frame of tiled pictures around the page area below it.
 * AddTabItem places each tab at the right of the former one and sets the tab height, from which
 * GetClientRect2 and PaintBackground both derive where the page begins. OnSize gives every child
 * window this page area, while choosing a tab only calls OnSelectedChanged, where a derived class
 * can switch pages.
 */
#include "controls/widgets/flat_tab_ctrl.h"

#include <algorithm>
#include <utility>

#include "controls/base/gdi_helper.h"

namespace controls {

IMPLEMENT_DYNCREATE(CFlatTabCtrl, CZoltWnd)

BEGIN_MESSAGE_MAP(CFlatTabCtrl, CTabRow)
  ON_WM_SIZE()
END_MESSAGE_MAP()

namespace {
// The values run on from 7036, so kTopLeft is 7037 and kLeft 7044; a name inserted between them
// would shift the pictures after it.
enum : UINT {
  kTopLine = 7036,  // the next eight: the frame of the page, clockwise
  kTopLeft,
  kTop,
  kTopRight,
  kRight,
  kBottomRight,
  kBottom,
  kBottomLeft,
  kLeft,
};
constexpr int kEdge = 6, kRowWidth = 653;
}  // namespace

CFlatTabCtrl::CFlatTabCtrl() {
  m_strClassName = L"zoltVQTTabCtrlClass";
  look_ = {{9301, 9301, 9302}, {9303, 9303, 9304}, 7035, 9305};
}

int CFlatTabCtrl::AddTabItem(UINT normal, UINT hover, UINT selected, const CString& text, int count) {
  // Without a picture the former height stays. The last picture found decides where the page
  // begins, for all tabs.
  if (const CImage picture = PictureId(normal).Get(); !picture.IsNull()) tabHeight_ = picture.GetHeight();
  const int left = tabs_.empty() ? kEdge : tabs_.back().place.right;
  // The width is rounded down: with a `count` of 4 each tab gets 653 / 4 = 163 pixels, so they
  // start at 6, 169, 332 and 495. A `count` of 0 is taken as 1.
  tabs_.push_back({text, CRect(left, 0, left + kRowWidth / std::max(count, 1), tabHeight_), {normal, hover, selected}});
  if (m_hWnd) Invalidate();
  return static_cast<int>(tabs_.size()) - 1;
}

void CFlatTabCtrl::SetCurSel(int index) {
  // Picking the current tab again must not call OnSelectedChanged. Clicks arrive here too, through
  // OnPicked.
  if (index == selected_) return;
  const int former = selected_;
  Select(index);
  OnSelectedChanged(former, index);
}

void CFlatTabCtrl::GetClientRect2(RECT* page) const {
  const CImage first = PictureId(kTopLeft).Get(), last = PictureId(kBottomRight).Get();
  GetClientRect(page);
  // With tabs 50 high and corners of 8 x 8, a client area of 400 x 300 gives a page from (8, 58)
  // to (392, 292).
  page->left += first.GetWidth(), page->top += tabHeight_ + first.GetHeight();
  page->right -= last.GetWidth(), page->bottom -= last.GetHeight();
}

void CFlatTabCtrl::OnSize(UINT type, int cx, int cy) {
  CTabRow::OnSize(type, cx, cy);
  CRect page;
  GetClientRect2(page);
  // Hidden pages are sized as well and stay hidden. A child added later gets its place only with
  // the next WM_SIZE.
  for (HWND child = ::GetWindow(m_hWnd, GW_CHILD); child; child = ::GetWindow(child, GW_HWNDNEXT))
    ::SetWindowPos(child, nullptr, page.left, page.top, page.Width(), page.Height(), SWP_NOACTIVATE | SWP_NOZORDER);
}

void CFlatTabCtrl::PaintBackground(CDC* dc) const {
  CTabRow::PaintBackground(dc);
  CRect client;
  GetClientRect(client);
  client.top = tabHeight_;
  const auto draw = [&](UINT picture, int left, int top, int right, int bottom) {
    GdiHelper::TileDraw(dc, PictureId(picture).Get(), CRect(left, top, right, bottom));
  };
  const auto size = [](UINT picture) {
    const CImage image = PictureId(picture).Get();
    return CSize(image.GetWidth(), image.GetHeight());
  };
  // The edges lie between the corners.
  const int left = client.left + size(kTopLeft).cx, right = client.right - size(kTopRight).cx;
  // The right column is as wide as kTopRight and the bottom row as high as kBottomLeft, but
  // GetClientRect2 measures kBottomRight. The page meets the frame only if these sizes agree.
  const int top = client.top + size(kTopLeft).cy, bottom = client.bottom - size(kBottomLeft).cy;
  draw(kTopLeft, client.left, client.top, left, top);
  draw(kTop, left, client.top, right, client.top + size(kTop).cy);
  draw(kTopRight, right, client.top, client.right, top);
  draw(kRight, client.right - size(kRight).cx, top, client.right, bottom);
  draw(kBottomRight, right, bottom, client.right, client.bottom);
  draw(kBottom, left, bottom, right, client.bottom);
  draw(kBottomLeft, client.left, bottom, left, client.bottom);
  draw(kLeft, client.left, top, client.left + size(kLeft).cx, bottom);
  // Comes last, as it runs over both upper corners and the top edge.
  draw(kTopLine, client.left, client.top, client.right, client.top + size(kTopLine).cy);
}

}  // namespace controls
