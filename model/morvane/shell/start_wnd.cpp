#include "model/morvane/shell/start_wnd.h"

#include "companions/skarda/skarda.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CStartWnd, CWnd)

BEGIN_MESSAGE_MAP(CStartWnd, CWnd)
  ON_WM_CREATE()
END_MESSAGE_MAP()

int CStartWnd::OnCreate(CREATESTRUCT* create) {
  if (CWnd::OnCreate(create) == -1) return -1;
  WindowManager_Attach(skins_, m_hWnd, L"Start_Window");
  return 0;
}

}  // namespace morvane
