// The window "组件管理", in which the user finds, installs, upgrades and removes phone models.
#pragma once

#include <optional>

#include "controls/widgets/check_base.h"
#include "controls/widgets/search_box.h"
#include "launcher/manager/catalogue_worker.h"
#include "launcher/manager/module_commands.h"
#include "launcher/manager/module_list.h"

namespace tavrix {

// Its parent is the main window, which gets WM_MODULE_MANAGER_CLOSED after the manager has closed.
class CModuleManageWnd : public controls::CZoltWnd {
 public:
  // `upgradeTarget` is upgraded as soon as the catalogue is loaded, if that has a newer version.
  CModuleManageWnd(EditorHost& editor, VersionRelation& relation, const CString& upgradeTarget = {});

  static CPoint GetCornerOver(const CWnd& frame);  // the manager's place on the screen
  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnDestroy();
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);

  afx_msg void OnCloseButton() { SendMessage(WM_CLOSE); }
  afx_msg void OnMinimise() { GetParent()->SendMessage(WM_SYSCOMMAND, SC_MINIMIZE); }
  afx_msg void OnSearch();
  afx_msg void OnBack();
  afx_msg void OnOnlyInstalled() { ToggleFilter(ModuleRecords::kOnlyInstalled); }
  afx_msg void OnOnlyUpgradable() { ToggleFilter(ModuleRecords::kOnlyUpgradable); }

  afx_msg LRESULT OnCatalogue(WPARAM, LPARAM);
  afx_msg LRESULT OnPhonePicture(WPARAM, LPARAM);
  afx_msg LRESULT OnRowCommand(WPARAM command, LPARAM row);
  DECLARE_MESSAGE_MAP()

 private:
  void CreateControls();
  void ToggleFilter(ModuleRecords::Filter filter);
  void RefreshCurrentView();
  void DrawStatistics(CDC* dc);
  void DrawSearchCaption(CDC* dc) const;

  void StartUpgrade();  // of `upgradeTarget_`
  ModuleCommands::Next Run(RowCommand command, CModuleInfoWnd& row);
  void ShowDetails(RowCommand command, const CModuleInfoWnd& row);
  void AskToRetry();

  VersionRelation& relation_;
  ModuleCommands commands_;
  CString upgradeTarget_;
  std::optional<CatalogueWorker> worker_;
  ModuleRecords records_;

  CModuleInfoListContainerWnd list_;
  controls::CImageButton close_, minimise_;
  controls::CZoltButton search_, back_;
  controls::CSearchBox field_;
  controls::CCheckBase onlyInstalled_, onlyUpgradable_;
  CRect countLink_;
};

}  // namespace tavrix
