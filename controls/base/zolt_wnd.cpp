/*
 * Creates the window of a self-drawn control in two steps: the class named in m_strClassName is
 * registered if needed, then the window is made from it.
 */
#include "controls/base/zolt_wnd.h"

#include "platform/classes/app.h"

namespace controls {

IMPLEMENT_DYNAMIC(CZoltWnd, CWnd)

BEGIN_MESSAGE_MAP(CZoltWnd, CWnd)
  ON_WM_LBUTTONDOWN()
END_MESSAGE_MAP()

bool CZoltWnd::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  return CreateEX(0, style | WS_CHILD, rect, parent, id);
}

bool CZoltWnd::CreateEX(DWORD exStyle, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  RegisterWindowClass(m_strClassName);
  return CWnd::CreateEx(exStyle, m_strClassName, nullptr, style, rect, parent, id);
}

bool CZoltWnd::RegisterWindowClass(const CString& name) {
  WNDCLASS windowClass;
  // The second control of the same class ends here, since a class name can be registered only once
  // in a module.
  if (GetClassInfo(AfxGetInstanceHandle(), name, &windowClass)) return true;
  windowClass.style = CS_DBLCLKS | CS_HREDRAW | CS_VREDRAW;
  windowClass.lpfnWndProc = ::DefWindowProc;
  windowClass.hInstance = AfxGetInstanceHandle();
  windowClass.hCursor = LoadCursor(nullptr, IDC_ARROW);
  windowClass.lpszClassName = name;
  // A failure throws, so callers of Create get an exception here and not false.
  if (!RegisterClass(windowClass)) AfxThrowResourceException();
  return true;
}

void CZoltWnd::OnLButtonDown(UINT flags, CPoint point) {
  SetFocus();
  CWnd::OnLButtonDown(flags, point);
}

}  // namespace controls
