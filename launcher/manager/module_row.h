// The row of a phone model in the module manager: picture, versions, size, supported phones, and buttons.
#pragma once

#include "controls/base/zolt_wnd.h"
#include "controls/widgets/image_button.h"
#include "launcher/popups/small_controls.h"
#include "model/model_list.h"

namespace tavrix {

// Posted to the module manager. wParam: a RowCommand, lParam: window handle of the row, which may be destroyed by then.
constexpr UINT WM_ROW_COMMAND = WM_USER + 0x1B;
enum RowCommand : UINT {
  kInstallModel = 1010,
  kUpgradeModel = 1016,
  kUninstallModel,
  kShowRequirements = 8014,
  kShowUpgradeNotes,
};

class CModuleInfoWnd : public controls::CZoltWnd {
 public:
  static constexpr int kHeight = 90;

  CModuleInfoWnd(const CModelInfor& record, bool hasSeparator) : record_(record), hasSeparator_(hasSeparator) {}

  const CModelInfor& GetRecord() const { return record_; }
  void SetRecord(const CModelInfor& record);
  void SetButtonText(RowCommand button, UINT text);  // during an install or removal
  void ReloadPicture();

  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  void CreateControls();
  void AddButton(controls::CZoltButton& button, int left, UINT text, RowCommand command);
  void AddLink(CTitleStatic& link, CPoint corner, UINT text, RowCommand command);
  void DrawPhone(CDC* dc) const;
  void DrawVersions(CDC* dc, const CRect& column) const;
  void DrawRequirements(CDC* dc) const;

  CModelInfor record_;
  const bool hasSeparator_;
  CImage phone_;
  std::vector<CString> requirements_;  // wrapped lines
  controls::CZoltButton install_, uninstall_;
  CTitleStatic details_, notes_;
};

}  // namespace tavrix
