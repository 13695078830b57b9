// The page of the online theme library, in place of the editor. Loaded anew each time it is shown, so that the user
// always gets back to the first page.
#pragma once

#include "controls/widgets/image_button.h"
#include "platform/web/web_window.h"

namespace tavrix {

class CWebBrowserDlg : public CWnd {
 public:
  void Show(CWnd* frame, const CRect& place);
  void Hide();

  void SetPageSkin(int skin);  // 1 for the default skin, 2 for others; loads the page anew

 private:
  enum State { kLoading, kFailed, kLoaded };

  // The web page itself. Until it is loaded, a picture is shown in its place.
  class Page : public CWebWindow {
   public:
    explicit Page(CWebBrowserDlg& owner) : owner_(owner) {}

   private:
    void OnPageLoaded(bool succeeded, const CString& title) override { owner_.CheckPage(succeeded, title); }
    CWebBrowserDlg& owner_;
  };

  void CheckPage(bool succeeded, CString title);
  void SetState(State state);
  void Retry();
  void Load();
  CRect GetPicturePlace() const;

  afx_msg void OnPaint();
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

  State state_ = kLoading;
  int skin_ = 1;
  Page page_{*this};
  controls::CImageButton retry_;
};

}  // namespace tavrix
