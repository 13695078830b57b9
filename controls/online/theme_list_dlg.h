// Shows the themes that the user has uploaded, by the state of their review. The user can delete them.
//
//   CThemeListContainerDlg(frame).DoModal();
#pragma once

#include <array>
#include <memory>

#include "controls/dialogs/transparent_parent_dlg.h"
#include "controls/online/theme_list_requester.h"
#include "platform/web/web_window.h"

namespace controls {

// The links below a list: pages 1 to 10, 11 to 20 and so on. Empty if there is nothing to link.
CString BuildPageList(int current, int total);
// The page of a link with this text.
int FindLinkedPage(const CString& link, int current);

// Writes a reply as an XML page for the style sheets in the same folder. False if the reply is not valid.
bool WriteListPage(ThemeReview tab, const CString& replyFile, const CString& pageFile);

// The web page inside the window.
class CThemeListDlg : public CWebWindow {
 public:
  CThemeListDlg();
  void ShowTab(ThemeReview tab);  // at the page that was shown there last

  BOOL PreTranslateMessage(MSG* message) override;  // Escape closes the window, Enter does nothing

 private:
  void OnPageLoaded(bool succeeded, const CString& title) override;
  void OnPageClick(const PageClick& click) override;

  bool LoadThemeList();
  void ReloadThemeList();
  void ShowPageList(const CString& counts);
  bool DeleteTheme(const CString& id);
  void ConfirmAndDeleteTheme(const CString& id, const CString& name);
  int& Page() { return pages_[tab_]; }

  const CThemeListRequester requester_{};
  CString listAddress_, deleteAddress_, listPage_, offlinePage_;
  ThemeReview tab_ = kReviewPending;
  std::array<int, 3> pages_{1, 1, 1};  // the current page of each tab
  int themes_ = 0;                     // on the page; 0 until it is loaded, and until then clicks have no effect
  bool showsList_ = false;
};

class CThemeListContainerDlg : public CTransparentParentDlg {
 public:
  explicit CThemeListContainerDlg(CWnd* parent = nullptr);
  ~CThemeListContainerDlg() override;

 private:
  class Window;
  CWnd* GetWindowOnShade() override;
  BOOL OnInitDialog() override;

  std::unique_ptr<Window> window_;
};

}  // namespace controls
