#include "launcher/app.h"

#include <cstdio>

#include "companions/skarda/skarda.h"
#include "controls/base/skin.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/frame/main_frame.h"
#include "launcher/install/upgrade.h"
#include "launcher/splash/splash_dlg.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/tree.h"

namespace tavrix {
namespace {

// What an updater has left that was killed before its update counted. It leaves its place at once: half of it could
// look like an update that has begun.
void RemoveLeftUpdate() {
  const CString left = GetProgramFolder() + L"\\update", gone = GetProgramFolder() + L"\\temp\\update";
  if (PathFileExists(left + L"\\stand_in")) MoveFile(left, gone);
  DeleteDirectoryTree(gone, true);
}

}  // namespace

BOOL CTavrixApp::InitInstance() {
  if (!instance_.IsFirst()) {
    instance_.CallFirst();
    return FALSE;
  }
  if (!TakeProgramFolder()) return FALSE;
  controls::CResourceHandle::SetResourceHandle(AfxLoadLibrary(L"resourceDll.dll"));

  const CString style = GetProgramFolder() + L"\\skin\\skin-Tavrix\\config.xml";
  if (!PathFileExists(style)) {
    AfxMessageBox(L"config.xml 文件不存在 ，Tavrix中");
    return FALSE;
  }
  skins_ = LoadStyleW(style);
  controls::CLoadSkarda::SetWinManager(skins_);
  if (!skins_) {
    std::fprintf(stderr, "Tavrix: %s is damaged, log/Tavrix.log says where\n", ToMachinePath(style).c_str());
    return FALSE;
  }

  auto* frame = new CMainFrame;  // deletes itself
  CSplashDialog([&]() -> CWnd* {
    if (!frame->Create(nullptr, LoadAppString(kWindowTitle))) return nullptr;
    m_pMainWnd = frame;
    return frame;
  }).DoModal();
  if (!m_pMainWnd) return FALSE;
  instance_.AnswerCalls([window = frame->m_hWnd] { PostMessage(window, WM_STARTED_AGAIN); });
  return TRUE;
}

// Before anything works there. False: the user was told why not.
bool CTavrixApp::TakeProgramFolder() {
  const CString folder = GetProgramFolder();
  switch (folderLock_.Take(ToMachinePath(folder), FolderUse::kWork)) {
    case FolderState::kOurs:
      RemoveLeftUpdate();
      TakeBackKilledUpgrade();
      return true;
    case FolderState::kAtWork:
      AfxMessageBox(LoadAppString(kAlreadyRuns));
      break;
    case FolderState::kBeingUpdated:
      AfxMessageBox(LoadAppString(kBeingUpdated));
      break;
    case FolderState::kNotWritable:
      AfxMessageBox(LoadAppString(kCannotWrite) + L"\n" + ToShownPath(folder));
      break;
  }
  return false;
}

int CTavrixApp::ExitInstance() {
  if (skins_) ReleaseStyle(skins_);
  skins_ = nullptr;
  return CWinApp::ExitInstance();
}

}  // namespace tavrix
