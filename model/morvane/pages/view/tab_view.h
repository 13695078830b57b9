// The pages of theme items, a tab for each category of screens. Page, phone and small pictures always show the same
// screen, whichever of them the user clicks.
#pragma once

#include <memory>

#include "model/morvane/pages/dialogs/category_dialog_base.h"
#include "model/morvane/pages/engine/screen_page.h"
#include "model/morvane/pages/view/thumb_view.h"
#include "model/morvane/shell/preview_screen_view.h"

namespace morvane {

// To the tab view. wParam: const CString*, the screen. Pages send 1027 and 1028 under other names, see `base_dialog.h`;
// the strip's message is in `thumb_view.h`.
enum : UINT {
  WM_SCREEN_DATA = 1027,     // lParam: which row, text or picture is the current one there
  WM_SCREEN_CHANGED = 1028,  // this screen looks different now
  WM_SCREEN_ASKED = 1029,    // show this screen and the page that edits it
};

class CTabView : public CSubTabView {
 public:
  // All three must outlive this window, which becomes the strip's owner and gets its notices.
  CTabView(CVQThemeManager* manager, CPreviewScreenView* preview, CThumbView* thumbs);
  ~CTabView() override;

  // The strip of its tabs runs across `width`.
  void CreateTabs(controls::CZoltTab& tabs, int width);
  void CreatePages() override;
  void SwitchDlg(int index) override;

  CString GetPageScreen() const;  // the screen of the current page
  CThumbView* GetThumbView() const { return m_thumbs; }

 protected:
  afx_msg LRESULT OnThumbSelected(WPARAM screen, LPARAM);
  afx_msg LRESULT OnCategoryScreen(WPARAM screen, LPARAM);
  afx_msg LRESULT OnScreenData(WPARAM screen, LPARAM selectedIndex);
  afx_msg LRESULT OnScreenChanged(WPARAM screen, LPARAM);
  afx_msg LRESULT OnRefreshScreenPreview(WPARAM screen, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void ShowScreen(const CString& screen);  // on the phone and in the strip
  void ShowPageOf(const CString& screen);

  CVQThemeManager* const m_manager;
  CPreviewScreenView* const m_preview;
  CThumbView* const m_thumbs;
  std::vector<std::unique_ptr<ScreenPage>> m_screenPages;  // in the order of the tabs
};

}  // namespace morvane
