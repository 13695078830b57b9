/*
 * Shows a row of picture buttons with captions and sends the parent a WM_COMMAND for a click.
 * AddButton fixes size and base position, RectOf adds the margin of the current style, and
 * painting and hit-testing both go through it. The mouse handlers keep two indexes, hovered and
 * pressed, with -1 for none; Hover and Press change them and repaint the buttons concerned.
 */
#include "controls/widgets/button_list.h"

#include <utility>

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"
#include "platform/classes/app.h"

namespace controls {

IMPLEMENT_DYNCREATE(CButtonListCtrl, CZoltWnd)

BEGIN_MESSAGE_MAP(CButtonListCtrl, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_SETCURSOR()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
  ON_WM_DESTROY()
END_MESSAGE_MAP()

namespace {
constexpr int kGap = 40;  // between two buttons
constexpr UINT kBackground = 7141;
const CSize kWithoutPicture(50, 52);
}  // namespace

CButtonListCtrl::CButtonListCtrl() {
  m_strClassName = L"zoltVQTBtnListClass_In_Controls_DLL";
  // Reaches beyond this list: MFC's later resource lookups in this module state use the handle set
  // here.
  AfxSetResourceHandle(AfxGetInstanceHandle());
}

// Both names are ignored, and the window is made visible whatever the style says.
BOOL CButtonListCtrl::Create(const wchar_t*, const wchar_t*, DWORD style, const RECT& rect, CWnd* parent, UINT id,
                             void*) {
  return CZoltWnd::Create(style | WS_VISIBLE, rect, parent, id);
}

int CButtonListCtrl::AddButton(UINT command, UINT normal, UINT hover, UINT pressed, UINT disabled,
                               const wchar_t* text) {
  const CImage picture = PictureId(normal).Get();
  const CSize size = picture.IsNull() ? kWithoutPicture : CSize(picture.GetWidth(), picture.GetHeight());
  // Leaves out the style's margin, which RectOf adds, so a later change of style moves buttons
  // already added. Pictures 50 wide give 0, 90 and 180.
  const int left = buttons_.empty() ? 0 : buttons_.back().left + buttons_.back().size.cx + kGap;
  const CString whole = text;
  // Keeps what stands before the last line break: "Open\nOpen a file" gives "Open". A text without
  // a break gives an empty caption.
  const CString caption = whole.Left(whole.ReverseFind(L'\n'));
  buttons_.push_back({command, normal, hover, pressed, disabled, caption, size, left});
  return GetButtonCount() - 1;
}

void CButtonListCtrl::SetBtnState(UINT index, UINT state) {
  // The index is unsigned, so a -1 passed in becomes a huge number and is refused here too.
  if (index >= buttons_.size()) return;
  buttons_[index].isDisabled = state == kDisabled;
  Repaint(static_cast<int>(index));
}

int CButtonListCtrl::GetWidth() const {
  const int count = GetButtonCount();
  // Counts a gap after the last button as well: three buttons 50 wide with a margin of 10 give 2 *
  // 10 + 3 * 90 = 290, though the last one ends at 250.
  return count ? (count - 1) * Style().nHMargin + count * (GetButtonWidth() + kGap) : 0;
}

int CButtonListCtrl::GetHeight() const {
  return buttons_.empty() ? 0 : GetButtonHeight() + Style().nTextExtraHeight;
}

void CButtonListCtrl::SetBtnsStyle(int which, ButtonListCtrlStyle style) {
  if (which != 0 && which != 1) return;
  // Style 0 keeps the default font height whatever the caller asks for; style 1 takes the given
  // one.
  if (which == 0) style.nFontHeight = ButtonListCtrlStyle().nFontHeight;
  styles_[which] = style;
  if (m_hWnd) Invalidate();
}

COLORREF CButtonListCtrl::GetTextColorAndTextStyle(Button_Config which, Button_State state) const {
  const ButtonListCtrlStyle& style = styles_[which];
  return state == kNormal ? style.clrNormalText : state == kHover ? style.clrHoverText : style.clrPressedText;
}

void CButtonListCtrl::SetButtonConfig(int style) {
  style_ = style ? kStyle1 : kStyle0;
  if (m_hWnd) Invalidate();
}

void CButtonListCtrl::SetShadowflag(bool shadow) {
  // Clears both marks, so that no button stays drawn as pressed or hovered while ButtonAt finds
  // none.
  Press(-1);
  Hover(-1);
  shadow_ = shadow;
}

void CButtonListCtrl::SetBkgImg(UINT, int flag) {
  parentShows_ = flag != 0;
}

CRect CButtonListCtrl::RectOf(int index) const {
  const Button& button = buttons_[static_cast<size_t>(index)];
  // With a margin of 10 the base positions 0, 90 and 180 become 0, 100 and 200. The index must be
  // valid; it is not checked.
  return CRect(CPoint(button.left + index * Style().nHMargin, 0), button.size);
}

// The picture's rectangle made larger to the right and below. The caption is drawn at its bottom
// edge, so the extra height moves it down from the picture.
CRect CButtonListCtrl::CaptionRectOf(int index) const {
  CRect rect = RectOf(index);
  rect.right += Style().nTextExtraWidth;
  rect.bottom += Style().nTextExtraHeight;
  return rect;
}

int CButtonListCtrl::ButtonAt(CPoint point) const {
  // Only the picture's rectangle reacts to the mouse, not the extra room of the caption.
  for (int i = 0; i < GetButtonCount(); ++i)
    if (RectOf(i).PtInRect(point)) return shadow_ || buttons_[static_cast<size_t>(i)].isDisabled ? -1 : i;
  return -1;
}

void CButtonListCtrl::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  if (buttons_.empty()) return;
  CRect client;
  GetClientRect(client);
  if (!parentShows_) PictureId(kBackground).Get().Draw(dc, client);
  for (int i = 0; i < GetButtonCount(); ++i)
    if (!((RectOf(i) | CaptionRectOf(i)) & CRect(dc.m_ps.rcPaint)).IsRectEmpty()) DrawButton(&dc, i);
}

void CButtonListCtrl::DrawButton(CDC* dc, int index) const {
  const Button& button = buttons_[static_cast<size_t>(index)];
  const PictureId* picture = &button.normal;
  Button_State state = kNormal;
  // Disabled goes before pressed, and pressed before hovered. A disabled button has its own
  // picture, but its caption keeps the normal colour.
  if (button.isDisabled) {
    picture = &button.disabled;
  } else if (index == pressed_) {
    picture = &button.pressed, state = kPressed;
  } else if (index == hovered_) {
    picture = &button.hover, state = kHover;
  }
  const COLORREF colour = GetTextColorAndTextStyle(style_, state);
  const CRect rect = RectOf(index);
  picture->Get().Draw(*dc, rect.left, rect.top);
  DrawCaption(dc, button.caption, GetSharedFont(Style().nFontHeight), colour, CaptionRectOf(index),
              DT_CENTER | DT_BOTTOM | DT_SINGLELINE);
}

void CButtonListCtrl::Repaint(int index) {
  // Accepts -1, so Hover and Press can pass the old and the new index without checking either.
  if (m_hWnd && index >= 0 && index < GetButtonCount()) InvalidateRect(RectOf(index) | CaptionRectOf(index));
}

void CButtonListCtrl::Hover(int index) {
  // The mouse moves many times over one button; without this each move would repaint it.
  if (hovered_ == index) return;
  Repaint(std::exchange(hovered_, index));
  Repaint(index);
}

void CButtonListCtrl::Press(int index) {
  if (pressed_ == index) return;
  Repaint(std::exchange(pressed_, index));
  Repaint(index);
}

void CButtonListCtrl::OnMouseMove(UINT flags, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  Hover(ButtonAt(point));
  CZoltWnd::OnMouseMove(flags, point);
}

void CButtonListCtrl::OnMouseLeave() {
  tracker_.OnMouseLeave();
  Hover(-1);
  // The list does not capture the mouse, so a release outside may never arrive; forgetting the
  // press here keeps it from counting later.
  Press(-1);
}

void CButtonListCtrl::OnLButtonDown(UINT flags, CPoint point) {
  Press(ButtonAt(point));
  CZoltWnd::OnLButtonDown(flags, point);
}

void CButtonListCtrl::OnLButtonUp(UINT, CPoint point) {
  // A click needs press and release on the same button. It is worked out before the marks are
  // cleared below.
  const int clicked = pressed_ == ButtonAt(point) ? pressed_ : -1;
  Hover(-1);
  Press(-1);
  // Comes last, because SendMessage returns only after the parent's handler, which may change or
  // destroy the list.
  if (clicked >= 0) GetParent()->SendMessage(WM_COMMAND, buttons_[static_cast<size_t>(clicked)].command);
}

BOOL CButtonListCtrl::OnSetCursor(CWnd*, UINT, UINT) {
  if (!shadow_) SetCursor(LoadCursor(nullptr, hovered_ >= 0 ? IDC_HAND : IDC_ARROW));
  return TRUE;
}

void CButtonListCtrl::OnDestroy() {
  // The indexes must go with the buttons they point to, so that a window created again starts with
  // an empty row.
  buttons_.clear();
  hovered_ = pressed_ = -1;
  tracker_ = {};
  CZoltWnd::OnDestroy();
}

}  // namespace controls
