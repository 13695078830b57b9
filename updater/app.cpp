/*
 * Runs the updater as one modal dialog between LOG_Init and LOG_Free; without the required
 * arguments no window opens, and without a language library the resource handle stays unchanged.
 */
#include "updater/app.h"

#include "companions/quorle/log.h"
#include "updater/pellor_dlg.h"

namespace pellor {

BOOL CPellorApp::InitInstance() {
  LOG_Init();
  LOG_Info(L">>>>>>Pellor application started.");
  const CUpdateCmdLine line(m_arguments);
  if (line.IsComplete()) {
    const HMODULE texts = line.m_strLang.IsEmpty() ? nullptr : LoadLibrary(line.m_strLang);
    if (texts) AfxSetResourceHandle(texts);
    CPellorDlg dialog(line);
    m_pMainWnd = &dialog;
    dialog.DoModal();
    m_pMainWnd = nullptr;
  }
  LOG_Free();
  return FALSE;
}

}  // namespace pellor
