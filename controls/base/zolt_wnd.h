// The base of the controls that draw themselves.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

class CZoltWnd : public CWnd {
  DECLARE_DYNAMIC(CZoltWnd)

 public:
  // Both register the window class if it is new. True if the window was created.
  bool Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);  // a child
  bool CreateEX(DWORD exStyle, DWORD style, const RECT& rect, CWnd* parent, UINT id);

 protected:
  CString m_strClassName = L"ZoltWnd";  // derived classes may set their own before the window is created

  bool RegisterWindowClass(const CString& name);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);  // takes the keyboard focus
  DECLARE_MESSAGE_MAP()
};

}  // namespace controls
