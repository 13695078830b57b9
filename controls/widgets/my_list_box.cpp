/*
 * Draws the rows of an owner-drawn list and keeps a second window behind it, which carries the
 * border and the scroll bar. The first painting creates that window; from then on painting,
 * moving, sizing and showing all lead to PlaceFrame, which acts only if the place or the
 * visibility differs. The frame is a sibling of the list, not its child, so the list must move,
 * hide and destroy it.
 */
#include "controls/widgets/my_list_box.h"

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"
#include "controls/base/look_config.h"
#include "platform/controls/look.h"

namespace controls {

BEGIN_MESSAGE_MAP(CMyListBox, CListBox)
  ON_WM_PAINT()
  ON_WM_MOVE()
  ON_WM_SIZE()
  ON_WM_SHOWWINDOW()
  ON_WM_DESTROY()
  ON_WM_CTLCOLOR_REFLECT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CMyListBox::Frame, CWnd)
  ON_WM_PAINT()
  ON_WM_NCHITTEST()
END_MESSAGE_MAP()

namespace {
constexpr int kRowHeight = 20, kEdge = 3;
}

// --- Rows

// Lists from a dialog template were measured before they became a CMyListBox.
void CMyListBox::PreSubclassWindow() {
  SetItemHeight(0, kRowHeight);
}

void CMyListBox::MeasureItem(MEASUREITEMSTRUCT* item) {
  item->itemHeight = kRowHeight;
}

HBRUSH CMyListBox::CtlColor(CDC*, UINT) {
  background_.CreateSolidBrush(ParseRGBString(CConfigParser::GetThemePtr()->GetMyListBoxInfo().strNormalBgColor));
  return background_;
}

void CMyListBox::DrawItem(DRAWITEMSTRUCT* item) {
  const int index = static_cast<int>(item->itemID);
  // An empty list with the focus asks for item −1, which has no text to read.
  if (index < 0 || index >= GetCount()) return;
  const myListBoxConfig look = CConfigParser::GetThemePtr()->GetMyListBoxInfo();
  const bool selected = item->itemState & ODS_SELECTED;
  CDC* const dc = CDC::FromHandle(item->hDC);
  CRect row = item->rcItem;
  row.DeflateRect(1, 0);
  dc->FillSolidRect(row, ParseRGBString(selected ? look.strSelectedBgColor : look.strNormalBgColor));

  CString text;
  GetText(index, text);
  DrawCaption(dc, text, GetSharedFont(18),
              ParseRGBString(selected ? look.strSelectedTextColor : look.strNormalTextColor),
              CRect(row.left + 6, row.top, row.right, row.bottom), DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);

  const COLORREF line = ParseRGBString(look.strDividingLineColor);
  // Each line lies at the top of the lower row, so neighbours share one; the last row adds its own
  // at the bottom.
  if (index > 0) dc->FillSolidRect(row.left, row.top, row.Width(), 1, line);
  if (index == GetCount() - 1) dc->FillSolidRect(row.left, row.bottom - 1, row.Width(), 1, line);
}

// --- Frame and bar

void CMyListBox::PlaceFrame(bool visible) {
  if (!frame_.m_hWnd) {
    frame_.Create(AfxRegisterWndClass(0), L"", WS_CHILD, CRect(), GetParent(), 0xFFFF);
    bar_.Create(WS_CHILD, CRect(), &frame_, 1);
  }
  CRect place, former;
  GetWindowRect(place);
  // Relative to the frame, in which the list begins at (3, 3). For a list of 100 by 60, the bar is
  // at (103, 1) and 64 high, in a frame of 117 by 66.
  const CRect bar(CPoint(kEdge + place.Width(), kEdge - 2), CSize(bar_.kWidth, place.Height() + 4));
  const bool needsBar = bar_.isNeeded();
  place.InflateRect(kEdge, kEdge, kEdge + (needsBar ? bar_.kWidth : 0), kEdge);
  frame_.GetWindowRect(former);
  // Both are still in screen coordinates here. A bar that appears or disappears changes the width,
  // so it is noticed too.
  if (place == former && visible == bool(frame_.GetStyle() & WS_VISIBLE)) return;

  GetParent()->ScreenToClient(place);
  bar_.MoveWindow(bar);
  bar_.ShowWindow(needsBar ? SW_SHOWNA : SW_HIDE);
  // Inserting the frame after the list puts it behind the list.
  frame_.SetWindowPos(this, place.left, place.top, place.Width(), place.Height(),
                      SWP_NOACTIVATE | (visible ? SWP_SHOWWINDOW : SWP_HIDEWINDOW));
}

void CMyListBox::Frame::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  look::Draw(dc, client, {look::kCard, look::kEdge, 5, 1});
}

// The list is also painted after each change of its rows, when it may need a scroll bar.
void CMyListBox::OnPaint() {
  CListBox::OnPaint();
  PlaceFrame(true);
  // Scrolling leaves the frame as it is, so PlaceFrame returns early and the bar has to be redrawn
  // here.
  bar_.Invalidate();
}

void CMyListBox::OnMove(int x, int y) {
  CListBox::OnMove(x, y);
  if (frame_.m_hWnd) PlaceFrame(GetStyle() & WS_VISIBLE);
}

void CMyListBox::OnSize(UINT type, int cx, int cy) {
  CListBox::OnSize(type, cx, cy);
  if (frame_.m_hWnd) PlaceFrame(GetStyle() & WS_VISIBLE);
}

void CMyListBox::OnShowWindow(BOOL show, UINT why) {
  CListBox::OnShowWindow(show, why);
  // WM_SHOWWINDOW arrives before WS_VISIBLE changes, so `show` counts here, not the style.
  if (frame_.m_hWnd) PlaceFrame(show);
}

void CMyListBox::OnDestroy() {
  frame_.DestroyWindow();
  CListBox::OnDestroy();
}

}  // namespace controls
