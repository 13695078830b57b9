// The application object, the message loop, and what a program asks about itself.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"
#include "platform/resource/resource.h"

// One object of a derived class for each program, made before `main`, which then returns AfxWinMain(argc, argv).
class CWinApp : public CCmdTarget {
  DECLARE_DYNAMIC(CWinApp)

 public:
  HINSTANCE m_hInstance = nullptr;  // the program itself
  std::vector<CString> m_arguments;
  CWnd* m_pMainWnd = nullptr;  // when it is destroyed the program ends

  CWinApp();
  ~CWinApp() override;

  virtual BOOL InitInstance() { return TRUE; }  // FALSE: end at once
  virtual int Run();                            // messages until WM_QUIT; then ExitInstance
  virtual int ExitInstance();                   // the exit code
  virtual BOOL PreTranslateMessage(MSG* message);

  HCURSOR LoadCursor(UINT id) const;
  HICON LoadIcon(UINT id) const;

 protected:
  DECLARE_MESSAGE_MAP()

 private:
  int exitCode_ = 0;
};

int AfxWinMain(int argc, char** argv);

CWinApp* AfxGetApp();  // null in a program without one
CWnd* AfxGetMainWnd();
HINSTANCE AfxGetInstanceHandle();  // the program, also when a library asks

// Takes and handles one message; waits for it. FALSE for WM_QUIT, which then reaches the loop outside as well. Everyone
// who has a loop of his own calls this.
BOOL AfxPumpMessage();
// What a loop does with a message that it has taken: PreTranslateMessage, then the window procedure.
void AfxHandleMessage(MSG* message);
// Asks PreTranslateMessage of the target, then of its parents and owners, up to a disabled one: what is meant for a
// dialog is nothing for the windows below it. TRUE: the message is used up.
BOOL AfxPreTranslateMessage(MSG* message);

// The pointer shows that the program is busy, as long as this lives.
class CWaitCursor {
 public:
  CWaitCursor();
  ~CWaitCursor();

 private:
  HCURSOR former_;
};
