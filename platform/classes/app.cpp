/*
 * Takes a program from its start to its exit code. AfxWinMain sets up the platform, gives the
 * arguments to the application object and lets it loop over messages. Each message is first
 * offered to PreTranslateMessage and goes on to the window procedure only if that did not use it.
 * The object enters itself in a global pointer when constructed, which must happen before
 * AfxWinMain, as that dereferences the pointer.
 */
#include "platform/classes/app.h"

#include "platform/qt/start.h"

IMPLEMENT_DYNAMIC(CWinApp, CCmdTarget)

BEGIN_MESSAGE_MAP(CWinApp, CCmdTarget)
END_MESSAGE_MAP()

namespace {
CWinApp* theApp = nullptr;

// Handles one message. FALSE for WM_QUIT, which sets the exit code.
BOOL Pump(int& exitCode) {
  MSG message;
  if (!GetMessage(&message)) {
    exitCode = static_cast<int>(message.wParam);
    return FALSE;
  }
  AfxHandleMessage(&message);
  return TRUE;
}
}  // namespace

CWinApp::CWinApp() {
  theApp = this;
}
CWinApp::~CWinApp() {
  // Leaves the pointer alone if another application object has replaced this one since.
  if (theApp == this) theApp = nullptr;
}

int CWinApp::Run() {
  while (Pump(exitCode_)) {
  }
  return ExitInstance();
}

int CWinApp::ExitInstance() {
  return exitCode_;
}

BOOL CWinApp::PreTranslateMessage(MSG* message) {
  return AfxPreTranslateMessage(message);
}

HCURSOR CWinApp::LoadCursor(UINT id) const {
  const wchar_t* name = MAKEINTRESOURCE(id);
  return ::LoadCursor(AfxFindResourceHandle(name, RT_GROUP_CURSOR), name);
}
HICON CWinApp::LoadIcon(UINT id) const {
  const wchar_t* name = MAKEINTRESOURCE(id);
  return ::LoadIcon(AfxFindResourceHandle(name, RT_GROUP_ICON), name);
}

int AfxWinMain(int argc, char** argv) {
  // Lives until the function returns, so the platform is still there during ExitInstance.
  const Platform platform(argc, argv);
  CWinApp& app = *AfxGetApp();
  app.m_hInstance = AfxGetInstanceHandle();
  // Qt has removed its own options from argv, so we stop at its new end.
  for (int i = 1; i < argc && argv[i]; ++i) app.m_arguments.push_back(FromUtf8(argv[i]));
  if (app.InitInstance()) return app.Run();
  // No message loop runs on this path, so a window that InitInstance made before it failed is
  // destroyed here.
  if (app.m_pMainWnd) app.m_pMainWnd->DestroyWindow();
  return app.ExitInstance();
}

CWinApp* AfxGetApp() {
  return theApp;
}
CWnd* AfxGetMainWnd() {
  return theApp ? theApp->m_pMainWnd : nullptr;
}
HINSTANCE AfxGetInstanceHandle() {
  return GetModuleHandle(nullptr);
}

BOOL AfxPumpMessage() {
  int exitCode = 0;
  if (Pump(exitCode)) return TRUE;
  PostQuitMessage(exitCode);  // the message loops around this one must end as well
  return FALSE;
}

void AfxHandleMessage(MSG* message) {
  if (theApp ? theApp->PreTranslateMessage(message) : AfxPreTranslateMessage(message)) return;
  TranslateMessage(message);
  DispatchMessage(message);
}

BOOL AfxPreTranslateMessage(MSG* message) {
  // The walk also ends after the topmost window, because IsWindowEnabled is FALSE for null. A
  // message without a window skips the loop in the same way.
  for (HWND window = message->hwnd; IsWindowEnabled(window); window = GetParent(window)) {
    CWnd* object = CWnd::FromHandlePermanent(window);
    if (object && object->PreTranslateMessage(message)) return TRUE;
  }
  return FALSE;
}

CWaitCursor::CWaitCursor() : former_(SetCursor(LoadCursor(nullptr, IDC_WAIT))) {}
CWaitCursor::~CWaitCursor() {
  SetCursor(former_);
}
