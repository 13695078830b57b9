// A window that shows a web page. The engine is a library of its own: it is loaded with the first page.
//
// A web page cannot read files of this machine, and its links into new windows open in the user's browser. Clicks are
// reported to the program, by OnPageClick, only for pages of the program folder.
#pragma once

#include <deque>
#include <memory>

#include "platform/classes/wnd.h"
#include "platform/web/page_click.h"
#include "platform/window/text_input.h"

class WebPage;

// A text as a literal for scripts, with its quotes.
CString ToScriptText(const CString& text);

class CWebWindow : public CWnd {
 public:
  CWebWindow();
  ~CWebWindow() override;
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id = 0);

  // http or https. The former page is closed first, even if it hangs.
  void Navigate(const CString& address);
  void ShowFile(const CString& path);  // a page of the program folder
  void Stop();                         // closes the page
  void SetStyle(const CString& css);   // overrides the style sheets of this page and all later ones

  // `answer` gets the value of the last expression as text, a little later; it is not called after the window is
  // destroyed.
  void RunScript(const CString& script, std::function<void(const CString& value)> answer = {});

 protected:
  virtual void OnPageLoaded(bool succeeded, const CString& title) {}  // the title that the page gives itself
  virtual void OnPageClick(const PageClick& click) {}

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  DECLARE_MESSAGE_MAP()

 private:
  class PageListener;
  WebPage* GetPage();  // null if there is no engine
  void Open(const std::function<void(WebPage& page)>& open);
  void PostEvent(std::function<void()> work);
  void PlacePage();
  void OnPageDrawn();
  bool HandleInput(UINT message, WPARAM wParam, LPARAM lParam);
  void SendKeyDown(int key);

  std::unique_ptr<PageListener> listener_;
  std::unique_ptr<WebPage> page_;
  std::deque<std::function<void()>> events_;  // of the page, each with a posted WM_PAGE_EVENT
  bool isDrawn_ = false;                      // `events_` holds one for a new picture
  CString style_;
  bool failed_ = false;
};
