#include "model/morvane/pages/widgets/hint.h"

#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"

namespace morvane {
namespace {

constexpr UINT kBackground = 7048;
constexpr int kWidth = 200, kFontHeight = 20;
constexpr COLORREF kText = RGB(92, 92, 92);
constexpr UINT kFormat = DT_WORDBREAK | DT_EDITCONTROL;
constexpr int kLeft = 10, kTop = 7, kRight = 5, kBottom = 9;  // around the text

// Where something of this length begins: behind a place, or before it if it would not fit.
int Beside(int from, int to, int length, int end) {
  return to + length < end ? to : from - length;
}

}  // namespace

BEGIN_MESSAGE_MAP(CPopupText, CWnd)
  ON_WM_PAINT()
  ON_WM_NCHITTEST()
END_MESSAGE_MAP()

void CPopupText::Show(const CWnd& control, const CString& text) {
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  dc.SelectObject(controls::GetSharedFont(kFontHeight));
  CRect measured(0, 0, kWidth - kLeft - kRight, 0);
  dc.DrawText(text, measured, kFormat | DT_CALCRECT);
  const CSize size(kWidth, measured.Height() + kTop + kBottom);

  const CWnd* const parent = control.GetParent();
  CRect place, room;
  control.GetWindowRect(place);
  parent->GetClientRect(room);
  parent->ScreenToClient(place);
  CPoint corner(Beside(place.left, place.right, size.cx, room.right),
                Beside(place.top, place.bottom, size.cy, room.bottom));

  CWnd* const top = FromHandle(GetTopLevelWindow(control));
  parent->MapWindowPoints(top, &corner, 1);
  CreateEx(WS_EX_TOOLWINDOW, AfxRegisterWndClass(0), text, WS_CHILD, CRect(corner, size), top, 0);
  SetWindowPos(&wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
}

void CPopupText::Hide() {
  if (m_hWnd) DestroyWindow();
}

void CPopupText::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  const CImage background = controls::PictureId(kBackground).Get();
  controls::CPatchNine::DrawPatchNinePng(dc, &background, 0, 0, client.Width(), client.Height(), true);
  client.DeflateRect(kLeft, kTop, kRight, 0);
  CString text;
  GetWindowText(text);
  controls::DrawCaption(&dc, text, controls::GetSharedFont(kFontHeight), kText, client, kFormat);
}

}  // namespace morvane
