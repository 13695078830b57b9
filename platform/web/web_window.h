// A window that shows a web page. The engine is a library of its own: it is loaded with the first page.
//
// A page from the web sees nothing of this machine, and its links into new windows open in the user's browser. Only a
// page of the program folder can tell the program something: what is clicked there.
#pragma once

#include <deque>
#include <memory>

#include "platform/classes/wnd.h"
#include "platform/web/page_click.h"
#include "platform/window/text_input.h"

class WebPage;

// A text as a script may have it, with its quotes.
CString ToScriptText(const CString& text);

class CWebWindow : public CWnd {
 public:
  CWebWindow();
  ~CWebWindow() override;
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id = 0);

  // http or https. Whatever the former page does, it is gone.
  void Navigate(const CString& address);
  void ShowFile(const CString& path);  // a page of the program folder
  void Stop();                         // ends the page
  void SetStyle(const CString& css);   // overrides the style sheets of the current page and of all that follow

  // `answer` gets the value of its last expression as text, a little later; never after the window's end.
  void RunScript(const CString& script, std::function<void(const CString& value)> answer = {});

 protected:
  virtual void OnPageLoaded(bool succeeded, const CString& title) {}  // the title that the page gives itself
  virtual void OnPageClick(const PageClick& click) {}

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  DECLARE_MESSAGE_MAP()

 private:
  class Ears;
  WebPage* GetPage();  // null when there is no engine
  void Open(const std::function<void(WebPage& page)>& open);
  void Later(std::function<void()> work);
  void PlacePage();
  void OnPageDrawn();
  bool TakeInput(UINT message, WPARAM wParam, LPARAM lParam);
  void TakeKeyDown(int key);

  std::unique_ptr<Ears> ears_;
  std::unique_ptr<WebPage> page_;
  std::deque<std::function<void()>> events_;  // of the page, each with a message that waits
  bool isDrawn_ = false;                      // one of them tells so
  CString style_;
  bool failed_ = false;
};
