/*
 * Gives edit and static controls a font, colours and, for CFontEdit, a number kept within limits.
 * The fonts are set in OnCreate, so they depend on WM_CREATE and on the height known by then.
 * Colours are applied when Windows asks for them through the reflected WM_CTLCOLOR messages, so
 * the setters only store them and repaint.
 */
#include "controls/widgets/font_edit.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/messages.h"

namespace controls {

BEGIN_MESSAGE_MAP(CFontEdit, CEdit)
  ON_WM_CREATE()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CFontStatic, CStatic)
  ON_WM_CREATE()
  ON_WM_CTLCOLOR_REFLECT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CCommonEdit, CEdit)
  ON_WM_CTLCOLOR_REFLECT()
  ON_CONTROL_REFLECT(EN_CHANGE, &CCommonEdit::OnEnChange)
END_MESSAGE_MAP()

int CFontEdit::OnCreate(CREATESTRUCT* create) {
  if (CEdit::OnCreate(create) == -1) return -1;
  SetFont(GetSharedFont(fontHeight_, FW_NORMAL, L"宋体"));
  return 0;
}

void CFontEdit::SetWindowDigit(int value) {
  // With limits of 10 and 400, 5 becomes 10 and 900 becomes 400.
  value_ = value < lower_ ? lower_ : std::min(value, upper_);
  CString text;
  text.Format(L"%d%%", value_);
  SetWindowText(text);
}

int CFontEdit::GetWindowDigit() {
  CString text;
  GetWindowText(text);
  const bool hasSign = text.Right(1) == L"%";
  if (hasSign) text = text.Left(text.GetLength() - 1);
  // Only one "%" was removed, so "50%%" fails here, as do "-5" and "5 0".
  if (text.find_first_not_of(L"0123456789") != CString::npos) {
    // Puts the last number back into the field, moved into the limits in case they have changed
    // since.
    SetWindowDigit(value_);
    return value_;
  }
  const int typed = _wtoi(text);  // a number too large for an int becomes the largest int
  // Text that is already valid is not written again. An empty field gives 0 and goes on to the
  // limits below.
  if (hasSign && typed > lower_ && typed <= upper_) return value_ = typed;
  SetWindowDigit(typed);
  return value_;
}

int CFontStatic::OnCreate(CREATESTRUCT* create) {
  if (CStatic::OnCreate(create) == -1) return -1;
  SetFont(GetSharedFont(fontHeight_, FW_NORMAL, L"Times New Roman"));
  return 0;
}

void CFontStatic::SetBkColor(COLORREF colour) {
  background_.CreateSolidBrush(colour);
  if (m_hWnd) Invalidate();
}

HBRUSH CFontStatic::CtlColor(CDC* dc, UINT) {
  dc->SetBkMode(TRANSPARENT);
  // Windows paints with this brush after the return, so it has to be a member and not a local.
  return background_;
}

void CCommonEdit::SetTextColor(COLORREF colour) {
  text_ = colour;
  if (m_hWnd) Invalidate();
}

void CCommonEdit::SetBkgColor(COLORREF colour) {
  background_.CreateSolidBrush(colour);
  if (m_hWnd) Invalidate();
}

HBRUSH CCommonEdit::CtlColor(CDC* dc, UINT) {
  dc->SetTextColor(text_);
  dc->SetBkMode(TRANSPARENT);
  return background_;
}

void CCommonEdit::OnEnChange() {
  // Sent, not posted: the parent has handled the change before typing goes on.
  GetParent()->SendMessage(WM_EDIT_TEXT_CHANGED, static_cast<WPARAM>(GetDlgCtrlID()));
}

}  // namespace controls
