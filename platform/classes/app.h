// The application object and the message loop.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"
#include "platform/resource/resource.h"

// Each program has one global object of a derived class; its `main` returns AfxWinMain(argc, argv).
class CWinApp : public CCmdTarget {
  DECLARE_DYNAMIC(CWinApp)

 public:
  HINSTANCE m_hInstance = nullptr;  // the program itself
  std::vector<CString> m_arguments;
  CWnd* m_pMainWnd = nullptr;  // the program ends when this window is destroyed

  CWinApp();
  ~CWinApp() override;

  virtual BOOL InitInstance() { return TRUE; }  // FALSE ends the program at once
  virtual int Run();                            // handles messages until WM_QUIT, then calls ExitInstance
  virtual int ExitInstance();                   // returns the exit code
  virtual BOOL PreTranslateMessage(MSG* message);

  HCURSOR LoadCursor(UINT id) const;
  HICON LoadIcon(UINT id) const;

 protected:
  DECLARE_MESSAGE_MAP()

 private:
  int exitCode_ = 0;
};

int AfxWinMain(int argc, char** argv);

CWinApp* AfxGetApp();  // null if the program has none
CWnd* AfxGetMainWnd();
HINSTANCE AfxGetInstanceHandle();  // the program's, also if a library calls this

// Waits for one message and handles it. FALSE for WM_QUIT, which then ends the message loop around the caller's, too.
// Every message loop calls this.
BOOL AfxPumpMessage();
// Handles a message that a loop has already fetched: PreTranslateMessage, then the window procedure.
void AfxHandleMessage(MSG* message);
// Calls PreTranslateMessage of the target, then of its parents and owners. Stops at a disabled window: keys for a
// dialog are not for the windows below it. TRUE: the message was used.
BOOL AfxPreTranslateMessage(MSG* message);

// Shows the busy pointer as long as it exists.
class CWaitCursor {
 public:
  CWaitCursor();
  ~CWaitCursor();

 private:
  HCURSOR former_;
};
