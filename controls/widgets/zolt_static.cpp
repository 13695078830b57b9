/*
 * Draws one line of text with its own font and colour, aligned according to the window's static
 * styles.
 */
#include "controls/widgets/zolt_static.h"

#include "controls/base/erase_before_paint.h"

namespace controls {

IMPLEMENT_DYNCREATE(ZoltStatic, CStatic)

BEGIN_MESSAGE_MAP(ZoltStatic, CStatic)
  ON_WM_PAINT()
END_MESSAGE_MAP()

void ZoltStatic::InitFont(const CString& face, int height, COLORREF colour, bool underline) {
  // The font is shared, so it is not deleted here.
  font_ = GetSharedFont(height, FW_NORMAL, face, underline);
  colour_ = colour;
  if (m_hWnd) Invalidate();
}

void ZoltStatic::SetWndText(const CString& text) {
  text_ = text;
  if (m_hWnd) Invalidate();
}

void ZoltStatic::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  CString text = text_;
  if (text.IsEmpty()) GetWindowText(text);

  // The types are numbers, not single bits, so they are masked and compared as a whole.
  // SS_CENTERIMAGE is a real flag and can be tested directly.
  const DWORD style = GetStyle(), kind = style & SS_TYPEMASK;
  UINT format = DT_SINGLELINE | DT_NOPREFIX;  // names from the user may contain "&"
  if (kind == SS_RIGHT) format |= DT_RIGHT;
  if (kind == SS_CENTER) format |= DT_CENTER;
  // DT_VCENTER takes effect only together with DT_SINGLELINE, which is set above.
  if (style & SS_CENTERIMAGE) format |= DT_VCENTER;
  CRect client;
  GetClientRect(client);
  DrawCaption(&dc, text, font_, colour_, client, format);
}

}  // namespace controls
