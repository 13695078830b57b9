// The main window. It draws its own background, buttons and menus. The user drags its upper part to move it, and its
// edges to size it. The editor module's window is below the buttons.
#pragma once

#include "controls/widgets/button_list.h"
#include "controls/widgets/image_button.h"
#include "controls/widgets/menu.h"
#include "controls/widgets/my_tracker.h"
#include "launcher/account/account_binding.h"
#include "launcher/base/commands.h"
#include "launcher/frame/change_menu.h"
#include "launcher/frame/skins.h"
#include "launcher/manager/aid_wnd.h"
#include "launcher/manager/module_manager.h"
#include "launcher/module/editor_host.h"
#include "launcher/update/auto_update_checker.h"
#include "launcher/views/frame_view_set.h"
#include "launcher/views/web_browser_dlg.h"

namespace tavrix {

class CMainFrame : public CFrameWnd {
  DECLARE_DYNAMIC(CMainFrame)

 public:
  CMainFrame();
  ~CMainFrame() override;

  CRect GetEditorRect() const;  // place of the editor module's windows

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnClose();
  afx_msg void OnDestroy();

  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg void OnPaint();
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnMove(int x, int y);
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnGetMinMaxInfo(MINMAXINFO* info);
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);

  afx_msg void OnCloseButton() { SendMessage(WM_CLOSE); }
  afx_msg void OnMinimise();
  afx_msg void OnModuleCommand(UINT id);
  afx_msg void OnMainMenu();
  afx_msg void OnModules() { SendMessage(WM_OPEN_MODULE_MANAGER); }
  afx_msg void OnChangeModelMenu() { SendMessage(WM_SHOW_CHANGE_MODEL_MENU); }
  afx_msg void OnSkinsMenu() { ShowPopUp(&CMainFrame::FillSkinsMenu); }
  afx_msg void OnMoreMenu() { ShowPopUp(&CMainFrame::FillMoreMenu); }
  afx_msg void OnHideMenu() { menu_.HideMenu(); }
  afx_msg void OnSkin(UINT id);
  afx_msg void OnAbout();
  afx_msg void OnHelp();
  afx_msg void OnSuiteUpdate();
  afx_msg void OnAccount() { account_.OnAccountButton(); }
  afx_msg void OnUnbindAccount() { account_.OnUnbind(); }
  afx_msg void OnSwitchAccount() { account_.OnSwitch(); }
  afx_msg void OnUpload();
  afx_msg void OnMyThemes();
  afx_msg void OnThemeLibrary();
  afx_msg void OnBackToEditor() { ShowLibrary(false); }

  afx_msg LRESULT OnChangeModel(WPARAM path, LPARAM model);
  afx_msg LRESULT OnModelUninstalled(WPARAM model, LPARAM);
  afx_msg LRESULT OnReloadModule(WPARAM, LPARAM);
  afx_msg LRESULT OnStartSuiteUpdate(WPARAM, LPARAM) { return OnSuiteUpdate(), 0; }
  afx_msg LRESULT OnConfirmModelChange(WPARAM model, LPARAM);
  afx_msg LRESULT OnOpenModuleManager(WPARAM model, LPARAM);
  afx_msg LRESULT OnModuleManagerClosed(WPARAM, LPARAM);
  afx_msg LRESULT OnIntroductionDone(WPARAM, LPARAM) { return views_.Hide(), OnOpenModuleManager(0, 0); }
  afx_msg LRESULT OnShowChangeModelMenu(WPARAM, LPARAM);
  afx_msg LRESULT OnNewTheme(WPARAM, LPARAM);
  afx_msg LRESULT OnStartedAgain(WPARAM, LPARAM);
  afx_msg LRESULT OnEditorCreated(WPARAM, LPARAM);
  afx_msg LRESULT OnAccountLoginResult(WPARAM user, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  // Lets the user drag the window's edges. The window changes its size during the drag.
  class Edges : public controls::CMyTracker {
    void DrawTrackerRect(const RECT*, CWnd*, CDC*, CWnd*) override {}
    void OnChangedRect(const CRect& old) override;
  };

  // True while a modal dialog is open. The editor module may wait in it, so models and skins must not change.
  bool HasDialog() const;
  // True also while the module manager is open: then only the manager may change models.
  bool IsBusy() const;
  bool SizeByEdges(CPoint point);
  void CreateTitleButtons();
  void CreateMenus();
  void FillSkinsMenu(controls::CMenuWnd* menu);
  void FillMoreMenu(controls::CMenuWnd* menu);
  void ShowPopUp(void (CMainFrame::*fill)(controls::CMenuWnd*));
  void ShowLibrary(bool show);  // the online theme library, in place of the editor
  void RebuildButtonBar();      // buttons for what the editor module can do; in the theme library the way back
  void PlaceTitleButtons();

  Skins skins_;
  EditorHost editor_{*this, skins_.GetLook()};
  CAutoUpdateChecker updates_;
  Edges edges_;
  controls::CImageButton close_, minimise_, menuButton_, libraryButton_, back_;
  controls::CButtonListCtrl bar_;
  CModleChangeMenuWnd changeMenu_;
  AccountBinding account_{*this};
  FrameViewSet views_{*this};
  std::unique_ptr<VersionRelation> relation_;  // made when the module manager first opens
  std::unique_ptr<CModuleManageAidWnd> shade_;
  std::unique_ptr<CModuleManageWnd> manager_;  // exists, like the shade, until WM_MODULE_MANAGER_CLOSED
  CWebBrowserDlg library_;
  bool isLibraryShown_ = false;
  controls::TMenu menu_, popUp_;
  controls::CMenuWnd* skinsMenu_ = nullptr;  // a submenu of `menu_`
};

}  // namespace tavrix
