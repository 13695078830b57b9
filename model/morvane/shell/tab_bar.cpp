#include "model/morvane/shell/tab_bar.h"

#include "controls/base/caption.h"
#include "controls/base/mem_dc.h"
#include "controls/base/messages.h"

using controls::PictureId;

namespace morvane {

BEGIN_MESSAGE_MAP(CTabBarWnd, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

void CTabBarWnd::SetItems(std::vector<CString> captions, const TabLook& look, int width) {
  captions_ = std::move(captions);
  look_ = look;
  width_ = width;
  selected_ = captions_.empty() ? -1 : 0;
  shared_ = (static_cast<int>(captions_.size()) + 1) * PictureId(look_.tab[kRest]).Get().GetWidth() >= width_;
}

void CTabBarWnd::SetWidth(int width) {
  width_ = width;
  MoveWindow(CRect(CPoint(), GetSize()));
  Invalidate(FALSE);
}

// --- Places

CSize CTabBarWnd::GetSize() const {
  const CImage tab = PictureId(look_.tab[kRest]).Get();
  const int count = static_cast<int>(captions_.size());
  if (shared_) return {width_, tab.GetHeight()};
  const int ends = PictureId(look_.leftEnd[kRest]).Get().GetWidth() + PictureId(look_.rightEnd[kRest]).Get().GetWidth();
  const int lines = (count - 1) * (PictureId(look_.line).Get().GetWidth() - 1);
  return {count * tab.GetWidth() + ends + lines, tab.GetHeight()};
}

// Tabs have the width of their picture while one more would fit; otherwise they share the strip.
CRect CTabBarWnd::GetTab(int index) const {
  const CImage tab = PictureId(look_.tab[kRest]).Get();
  const int end = PictureId(look_.leftEnd[kRest]).Get().GetWidth();
  const int count = static_cast<int>(captions_.size());
  if (!shared_)
    return {end + index * tab.GetWidth(), 0, end + (index + 1) * tab.GetWidth(), tab.GetHeight()};
  const int share = (width_ - 2 * end) / count;
  const int right = index == count - 1 ? width_ - end : end + (index + 1) * share;
  return {end + index * share, 0, right, tab.GetHeight()};
}

int CTabBarWnd::HitTest(CPoint point) const {
  for (int i = 0; i < static_cast<int>(captions_.size()); ++i)
    if (GetTab(i).PtInRect(point)) return i;
  return -1;
}

// --- Mouse

void CTabBarWnd::Repaint(int index) {
  if (index < 0) return;
  CRect tab = GetTab(index);
  if (index == 0) tab.left = 0;
  if (index == static_cast<int>(captions_.size()) - 1) tab.right = width_;
  InvalidateRect(tab, FALSE);
}

void CTabBarWnd::SetHovered(int index) {
  if (index == hovered_) return;
  Repaint(std::exchange(hovered_, index));
  Repaint(hovered_);
}

void CTabBarWnd::OnLButtonDown(UINT flags, CPoint point) {
  pressed_ = HitTest(point);
  CZoltWnd::OnLButtonDown(flags, point);
}

void CTabBarWnd::OnLButtonUp(UINT, CPoint point) {
  const int released = HitTest(point);
  if (std::exchange(pressed_, -1) != released || released < 0 || released == selected_) return;
  Repaint(std::exchange(selected_, released));
  Repaint(selected_);
  GetParent()->PostMessage(WM_CTRL_SELCHANGE, static_cast<WPARAM>(selected_));
}

void CTabBarWnd::OnMouseMove(UINT, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  SetHovered(HitTest(point));
}

void CTabBarWnd::OnMouseLeave() {
  tracker_.OnMouseLeave();
  SetHovered(-1);
}

// --- Drawing

CTabBarWnd::State CTabBarWnd::GetState(int index) const {
  return index == selected_ ? kSelected : index == hovered_ ? kHover : kRest;
}

void CTabBarWnd::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  controls::GdiHelper::TileDraw(&dc, PictureId(look_.ground).Get(), client);

  const int count = static_cast<int>(captions_.size());
  const CImage line = PictureId(look_.line).Get();
  for (int i = 0; i < count; ++i) {
    const State state = GetState(i);
    CRect tab = GetTab(i);
    PictureId(look_.tab[state]).Get().Draw(dc, tab);
    if (i == 0) PictureId(look_.leftEnd[state]).Get().Draw(dc, 0, 0);
    if (i == count - 1) PictureId(look_.rightEnd[state]).Get().Draw(dc, tab.right, 0);
    if (i < count - 1) line.Draw(dc, tab.right, 0);
    tab.OffsetRect(0, 2);
    DrawCaption(&dc, captions_[static_cast<size_t>(i)], controls::GetSharedFont(look_.fontHeight),
                state == kRest ? look_.text : look_.textSelected, tab, controls::kCentred);
  }
}

}  // namespace morvane
