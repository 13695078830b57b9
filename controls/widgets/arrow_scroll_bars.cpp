/*
 * Gives three skinned scroll bars their pictures, wheel steps and small differences in behaviour.
 * Each constructor hands CSkinScrollBar one of the constant looks below, and the base class does
 * the shared painting, moving and notifying. The horizontal bar also draws a grip over the base's
 * thumb and runs a timer while the thumb is held; one of the vertical bars can hide its parent
 * when it loses the focus.
 */
#include "controls/widgets/arrow_scroll_bars.h"

#include "controls/base/look_config.h"
#include "controls/base/messages.h"

namespace controls {

// Creation through the runtime class calls the constructor without arguments, so each constructor
// has to supply its look itself.
IMPLEMENT_DYNCREATE(CVertScrollBarInDll, CZoltWnd)
IMPLEMENT_DYNCREATE(CVertScrollBarForOstrel, CZoltWnd)
IMPLEMENT_DYNCREATE(CHorzScrollBarInDll, CZoltWnd)

BEGIN_MESSAGE_MAP(CVertScrollBarInDll, CSkinScrollBar)
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CHorzScrollBarInDll, CSkinScrollBar)
  ON_WM_LBUTTONDOWN()
  ON_WM_TIMER()
END_MESSAGE_MAP()

namespace {
// `wheelUnits` divides the wheel's delta: a notch of 120 moves this bar by 120 / 20 = 6, kSmall by
// 120 / 6 = 20 and kHorizontal by 120 / 1 = 120.
constexpr ScrollBarLook kVertical = {.vertical = true,
                                     .notice = WM_VSCROLLBAR_NOTIFY,
                                     .wheelUnits = 20,
                                     .firstArrow = {7080, 7079, 7078},
                                     .lastArrow = {7083, 7082, 7081},
                                     .groove = 7084,
                                     .head = {7085, 7088},
                                     .body = {7087, 7090},
                                     .tail = {7086, 7089},
                                     .thumbAcross = 7,
                                     .bodyFrom = -5,
                                     .bodyTo = 10};
constexpr ScrollBarLook kSmall = {.vertical = true,
                                  .notice = WM_OSTREL_VSCROLLBAR_NOTIFY,
                                  .wheelUnits = 6,
                                  .firstArrow = {7117, 7118, 7119},
                                  .lastArrow = {7107, 7108, 7109},
                                  .groove = 7114,
                                  .head = {7110, 7111},
                                  .body = {7115, 7116},
                                  .tail = {7112, 7113},
                                  .thumbAcross = 3,
                                  .bodyFrom = 6,
                                  .bodyTo = -4,
                                  .glows = true};
constexpr ScrollBarLook kHorizontal = {.notice = WM_HSCROLLBAR_NOTIFY,
                                       .wheelUnits = 1,
                                       .firstArrow = {7066, 7067, 7065},
                                       .lastArrow = {7069, 7070, 7068},
                                       .groove = 7071,
                                       .head = {7073, 7075},
                                       .body = {7074, 7077},
                                       .tail = {7072, 7076},
                                       .thumbAcross = 8};

CSrollBarConfig GetSkinLook() {
  return CConfigParser::GetThemePtr()->GetCSrollBarConfig();
}
}  // namespace

// --- Vertical

CVertScrollBarInDll::CVertScrollBarInDll() : CSkinScrollBar(kVertical) {
  m_strClassName = L"ZoltVerScroll";
}

// The Y length is a margin on the right here, not a width: with an arrow 22 wide, a space of 4 and
// a length of 3 the area runs from x = 4 to 19.
CRect CVertScrollBarInDll::GetArrowArea(CSize arrow) const {
  const CSrollBarConfig look = GetSkinLook();
  return {look.nTriangleYSpace, 0, arrow.cx - look.nTriangleYLength, arrow.cy};
}

void CVertScrollBarInDll::OnKillFocus(CWnd* next) {
  CSkinScrollBar::OnKillFocus(next);
  if (hides_) GetParent()->ShowWindow(SW_HIDE);
}

CVertScrollBarForOstrel::CVertScrollBarForOstrel() : CSkinScrollBar(kSmall) {
  m_strClassName = L"ZoltVerScroll_ForOstrel";
}

// --- Horizontal

CHorzScrollBarInDll::CHorzScrollBarInDll() : CSkinScrollBar(kHorizontal) {
  m_strClassName = L"zoltVQTHScrollClassInDll";
}

// Unlike in the vertical bar, the length is the width of the area: a space of 4 and a length of 6
// give x = 4 to 10.
CRect CHorzScrollBarInDll::GetArrowArea(CSize arrow) const {
  constexpr int kMargin = 5;
  const CSrollBarConfig look = GetSkinLook();
  return {look.nTriangleXSpace, kMargin, look.nTriangleXSpace + look.nTriangleXLength, arrow.cy - kMargin};
}

// Draws three grip lines on the thumb if the skin's thumb is high enough for them.
void CHorzScrollBarInDll::Paint(CDC* dc) const {
  CSkinScrollBar::Paint(dc);
  CRect grip = GetThumb();
  const int middle = grip.left + grip.Width() / 2;
  // One pixel more goes at the bottom because the shadow lines below are shifted down by one. A
  // thumb of 11 pixels or less leaves no height for the grip.
  grip.DeflateRect(0, 5, 0, 6);
  if (grip.Height() <= 0) return;
  const COLORREF shadow = ParseRGBString(GetSkinLook().strShadowColor);
  for (const int x : {middle - 6, middle, middle + 6}) {
    dc->FillSolidRect(CRect(x, grip.top, x + 1, grip.bottom), RGB(255, 255, 255));
    dc->FillSolidRect(CRect(x + 1, grip.top + 1, x + 2, grip.bottom + 1), shadow);
  }
}

void CHorzScrollBarInDll::OnLButtonDown(UINT flags, CPoint point) {
  // The base class goes first, because it decides whether the press has caught the thumb.
  CSkinScrollBar::OnLButtonDown(flags, point);
  if (IsDragged()) SetTimer(1, 100);
}

// Nothing stops the timer at the release: the first tick that finds no drag kills it without
// notifying. A new press before that tick restarts the same timer, as the id is 1 again.
void CHorzScrollBarInDll::OnTimer(UINT_PTR id) {
  IsDragged() ? Notify(SB_THUMBTRACK) : void(KillTimer(id));
}

}  // namespace controls
