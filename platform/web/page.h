// The interface of the web engine's library. Only `CWebWindow` calls it, on the UI thread.
#pragma once

#include "platform/web/page_click.h"
#include "platform/window/input.h"

class WebPage {
 public:
  // Called from inside the engine, so it may only store the event and must handle it later.
  struct Listener {
    virtual ~Listener() = default;
    virtual void NotePageDrawn() = 0;
    virtual void NotePageLoaded(bool succeeded, const CString& title) = 0;
    virtual void NotePageClick(PageClick click) = 0;
  };
  struct Mouse {
    UINT message;  // WM_MOUSEMOVE, WM_LBUTTONDOWN …
    CPoint at;     // on the page
    int wheel = 0;
  };

  virtual ~WebPage() = default;
  virtual void Open(const CString& address) = 0;
  virtual void OpenFile(const CString& path) = 0;
  virtual void SetStyle(const CString& css) = 0;
  virtual void RunScript(const CString& script, std::function<void(const CString&)> answer) = 0;

  virtual void Show(bool show) = 0;
  virtual void Place(const CRect& screen) = 0;
  virtual void Draw(HDC dc) = 0;

  virtual void SendMouse(const Mouse& mouse) = 0;
  virtual void SendKey(int key, const CString& text, bool down) = 0;
  virtual void SetFocused(bool focused) = 0;
  virtual void SendText(const CString& text) = 0;  // from an input method
  virtual bool CanCompose() const = 0;             // true if the page's field with the focus accepts composed text
  virtual void ShowPreedit(const CString& text, int caret) = 0;
  virtual CRect GetCaretRect() const = 0;
  virtual const wchar_t* GetCursor() const = 0;  // IDC_…
};

// The only exported function of the library.
extern "C" [[gnu::visibility("default")]] WebPage* CreateWebPage(WebPage::Listener& listener);
