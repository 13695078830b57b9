/*
 * Paints a row of picture tabs and follows the mouse over them. A completed click only calls
 * OnPicked; the selection changes through Select. Painting derives each tab's look from selected_
 * and hovered_, so a change to either repaints the tab that had the state and the one that gets
 * it.
 */
#include "controls/widgets/tab_row.h"

#include <utility>

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/look_config.h"

namespace controls {

BEGIN_MESSAGE_MAP(CTabRow, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

// --- Mouse

int CTabRow::HitTest(CPoint point) const {
  for (size_t i = 0; i < tabs_.size(); ++i)
    if (tabs_[i].place.PtInRect(point)) return static_cast<int>(i);
  return -1;
}

// The ends of the row show the state of the tab beside them, so they are repainted with it.
void CTabRow::Repaint(int index) {
  // Callers may pass -1 for no tab. The check also ensures that front and back below have a tab to
  // return.
  if (!m_hWnd || index < 0 || index >= static_cast<int>(tabs_.size())) return;
  const Tab& tab = tabs_[static_cast<size_t>(index)];
  CRect client, part = tab.place;
  GetClientRect(client);
  // The tabs are compared by address. A single tab is both first and last, so the whole width is
  // repainted.
  if (&tab == &tabs_.front()) part.left = 0;
  if (&tab == &tabs_.back()) part.right = client.right;
  InvalidateRect(part, FALSE);
}

void CTabRow::Select(int index) {
  // Repaint only marks the area. Both tabs are painted later, when selected_ already has its new
  // value.
  Repaint(std::exchange(selected_, index));
  Repaint(selected_);
}

void CTabRow::SetHovered(int index) {
  if (index == hovered_) return;
  Repaint(std::exchange(hovered_, index));
  Repaint(hovered_);
}

void CTabRow::OnLButtonDown(UINT flags, CPoint point) {
  pressed_ = HitTest(point);
  CZoltWnd::OnLButtonDown(flags, point);
}

void CTabRow::OnLButtonUp(UINT, CPoint point) {
  const int released = HitTest(point);
  // Press and release must hit the same tab: pressing tab 1 and releasing over tab 2 picks
  // nothing. Two misses are equal at -1, hence the test for 0, and the selected tab is not picked
  // again.
  if (std::exchange(pressed_, -1) == released && released >= 0 && released != selected_) OnPicked(released);
}

void CTabRow::OnMouseMove(UINT, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  SetHovered(HitTest(point));
}

void CTabRow::OnMouseLeave() {
  tracker_.OnMouseLeave();
  SetHovered(-1);
}

// --- Drawing

CTabRow::CaptionColours CTabRow::GetCaptionColours(State) const {
  return {ParseRGBString(CConfigParser::GetThemePtr()->GetThemeNameInfo().strFontColor)};
}

void CTabRow::PaintBackground(CDC* dc) const {
  CRect client;
  GetClientRect(client);
  GdiHelper::TileDraw(dc, PictureId(look_.background).Get(), client);
}

CTabRow::State CTabRow::GetState(const Tab& tab) const {
  // The index comes from the address, so tab must be an element of tabs_ and not a copy.
  const auto index = &tab - tabs_.data();
  // Selection outranks hovering.
  return index == selected_ ? kSelected : index == hovered_ ? kHover : kRest;
}

void CTabRow::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  PaintBackground(&dc);
  for (const Tab& tab : tabs_) {
    const State state = GetState(tab);
    const CRect& place = tab.place;
    PictureId(tab.pictures[state]).Get().Draw(dc, place);
    if (&tab == &tabs_.front()) PictureId(look_.leftEnd[state]).Get().Draw(dc, 0, place.top);
    if (&tab == &tabs_.back()) PictureId(look_.rightEnd[state]).Get().Draw(dc, place.right, place.top);
  }
  CFont* const font = GetSharedFont(look_.fontHeight);
  // A second pass puts captions and lines above all the pictures, so the next tab cannot cover
  // them.
  for (const Tab& tab : tabs_) {
    const CaptionColours colours = GetCaptionColours(GetState(tab));
    const CRect place = tab.place + CPoint(0, look_.captionShift);
    if (colours.shadow != CLR_INVALID)
      DrawCaption(&dc, tab.caption, font, colours.shadow, place + CPoint(0, 1), kCentred);
    DrawCaption(&dc, tab.caption, font, colours.text, place, kCentred);
    // Lines stand between tabs, so the last tab has none.
    if (&tab != &tabs_.back()) PictureId(look_.line).Get().Draw(dc, tab.place.right, tab.place.top);
  }
}

}  // namespace controls
