#include "launcher/app.h"

#include <cstdio>

#include "companions/skarda/skarda.h"
#include "controls/base/skin.h"
#include "launcher/account/account_binding.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/frame/main_frame.h"
#include "launcher/install/package.h"
#include "launcher/install/upgrade.h"
#include "launcher/splash/splash_dlg.h"
#include "platform/base/clock.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/tree.h"
#include "platform/thread/thread.h"

namespace tavrix {
namespace {

// Removes an update whose updater was killed before it took effect. Moves the folder away first: half deleted, it could
// look like an update that has taken effect.
void RemoveAbandonedUpdate() {
  const CString left = GetProgramFolder() + L"\\update", gone = GetProgramFolder() + L"\\temp\\update";
  if (PathFileExists(left + L"\\stand_in")) MoveFile(left, gone);
  DeleteDirectoryTree(gone, true);
}

// Invisible. When the user starts the suite again, it brings the running one to the front: the main window, or a
// message that is open before there is one.
class StartedAgainWnd : public CWnd {
 public:
  StartedAgainWnd() { CreateEx(0, nullptr, L"", WS_POPUP, CRect(), nullptr, 0); }

 protected:
  afx_msg LRESULT OnStartedAgain(WPARAM, LPARAM) {
    if (CWnd* const frame = AfxGetMainWnd()) return frame->SendMessage(WM_STARTED_AGAIN);
    CWnd* top = GetWindow(GW_HWNDFIRST);
    while (top && !top->IsWindowVisible()) top = top->GetNextWindow();
    return top && top->SetForegroundWindow();
  }
  DECLARE_MESSAGE_MAP()
};

BEGIN_MESSAGE_MAP(StartedAgainWnd, CWnd)
  ON_MESSAGE(WM_STARTED_AGAIN, &StartedAgainWnd::OnStartedAgain)
END_MESSAGE_MAP()

}  // namespace

BOOL CTavrixApp::InitInstance() {
  if (!BecomeFirst() || !TakeProgramFolder()) return FALSE;
  startedAgain_ = std::make_unique<StartedAgainWnd>();
  instance_->AnswerCalls([window = startedAgain_->m_hWnd] { PostMessage(window, WM_STARTED_AGAIN); });
  controls::CResourceHandle::SetResourceHandle(AfxLoadLibrary(L"resourceDll.dll"));

  const CString style = GetProgramFolder() + L"\\skin\\skin-Tavrix\\config.xml";
  if (!PathFileExists(style)) {
    AfxMessageBox(L"config.xml 文件不存在 ，Tavrix中");
    return FALSE;
  }
  windowManager_ = LoadStyleW(style);
  controls::CLoadSkarda::SetWinManager(windowManager_);
  if (!windowManager_) {
    std::fprintf(stderr, "Tavrix: %s is damaged, log/Tavrix.log says where\n", ToMachinePath(style).c_str());
    AfxMessageBox(LoadAppString(kStyleDamaged) + L"\n" + ToShownPath(style));
    return FALSE;
  }

  auto* frame = new CMainFrame;  // deletes itself
  CSplashDialog([&]() -> CWnd* {
    if (!frame->Create(nullptr, LoadAppString(kWindowTitle))) return nullptr;
    m_pMainWnd = frame;
    return frame;
  }).DoModal();
  return m_pMainWnd != nullptr;
}

// False when another launcher already runs on this display, which then comes to the front. Waits for one that is just
// fading out.
bool CTavrixApp::BecomeFirst() {
  constexpr DWORD kLongestFade = 1500, kStep = 20;  // milliseconds
  if (instance_->IsFirst()) return true;
  instance_->CallFirst();
  for (const DWORD start = GetTickCount(); !instance_->IsFirst() && GetTickCount() - start < kLongestFade;) {
    Sleep(kStep);
    instance_.emplace("Tavrix");
  }
  return instance_->IsFirst();
}

// Locks the program folder, and removes what a crash has left there. False after a message that says why: while that is
// open, a new start can already succeed.
bool CTavrixApp::TakeProgramFolder() {
  const CString folder = GetProgramFolder();
  const FolderState state = folderLock_.Take(ToMachinePath(folder), FolderUse::kWork);
  if (state != FolderState::kOurs) instance_.reset();
  switch (state) {
    case FolderState::kOurs:
      RemoveAbandonedUpdate();
      UndoKilledUpgrade();
      RemoveHalfPackages();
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
  if (windowManager_) ReleaseStyle(windowManager_);
  windowManager_ = nullptr;
  // Before the log-out, which may take two seconds: the suite can be started again meanwhile.
  folderLock_.Release();
  instance_.reset();
  startedAgain_.reset();
  LogOutAtEnd();
  return CWinApp::ExitInstance();
}

}  // namespace tavrix
