// The phone, the pages of theme items and the small pictures of all screens, arranged in one window.
#pragma once

#include "model/morvane/pages/view/tab_view.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/testing/driver.h"

namespace morvane {

// The size of the phone is set for the screen creator before the preview exists. The preview's
// window is 300 x 545 whatever that size is.
inline void ShowPhone(CPreviewScreenView& preview, CWnd* parent) {
  const CLCDSize size = CScreenManager::GetCurrentLCDSize();
  CCategoryScreenCreator::SetLcdSize(size.width, size.height, size.model);
  preview.Create(WS_VISIBLE, CRect(10, 50, 310, 595), parent, 1);
  preview.SetLcdSize(size);
}

// `view` gets the addresses of `preview` and `thumbs`. As the last member it is built after them
// and destroyed before them.
struct Arrangement {
  Arrangement(CWnd* parent, CVQThemeManager* manager, const std::vector<CString>& screens)
      : view(manager, &preview, &thumbs) {
    ShowPhone(preview, parent);
    thumbs.Create(WS_VISIBLE, CRect(10, 600, 1010, 755), parent, 2);
    thumbs.SetScreens(screens);
    tabs.Create(WS_VISIBLE, CRect(10, 5, 1010, 45), parent, 3);
    // 1000 is the width of the tab strip, from 10 to 1010.
    view.CreateTabs(tabs, 1000);
    view.Create(WS_VISIBLE, CRect(340, 50, 960, 595), parent, 4);
    view.CreatePages();
    // Handles the waiting messages, so that the windows have settled when the constructor returns.
    PumpMessages();
  }

  CPreviewScreenView preview;
  CThumbView thumbs;
  controls::CZoltTab tabs;
  CTabView view;
};

}  // namespace morvane
