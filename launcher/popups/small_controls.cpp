#include "launcher/popups/small_controls.h"

namespace tavrix {

// --- CZoltRadionButton

void CZoltRadionButton::PreSubclassWindow() {
  SetCheck(checked_);
}

void CZoltRadionButton::SetCheck(bool checked) {
  checked_ = checked;
  const controls::PictureId picture = checked ? 7105 : 7106;
  SetImages(picture, picture, picture);
  if (m_hWnd) Invalidate();
}

// --- CTitleStatic

BEGIN_MESSAGE_MAP(CTitleStatic, ZoltStatic)
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

void CTitleStatic::SetTitle(const CString& text, const CString& face, COLORREF colour, int fontHeight) {
  InitFont(face, fontHeight, colour, true);
  SetWndText(text);
}

BOOL CTitleStatic::OnSetCursor(CWnd*, UINT, UINT) {
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

// --- CSetFontEdit

BEGIN_MESSAGE_MAP(CSetFontEdit, CEdit)
  ON_WM_CREATE()
END_MESSAGE_MAP()

int CSetFontEdit::OnCreate(CREATESTRUCT* create) {
  if (CEdit::OnCreate(create) == -1) return -1;
  SetFont(controls::GetSharedFont(20));
  return 0;
}

}  // namespace tavrix
