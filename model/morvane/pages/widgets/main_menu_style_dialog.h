// Switches the phone to another style of its main menu. That starts a new theme, so the open one can be saved before.
#pragma once

#include "model/morvane/pages/widgets/style_tile.h"
#include "model/morvane/shell/quillon_wnd.h"
#include "platform/classes/titled_dialog.h"

namespace morvane {

class CChangeMainMenuStyleDlg : public CTitledDialog {
 public:
  explicit CChangeMainMenuStyleDlg(CQuillonWnd& editor, CWnd* parent = nullptr);

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override;
  afx_msg void OnPicture(UINT id);
  afx_msg void OnRadio(UINT id);
  DECLARE_MESSAGE_MAP()

 private:
  static constexpr size_t kStyles = 2;
  void LoadPictures();
  void LoadNames();
  void ShowChoice();
  bool SwitchStyle();  // false: the theme was not saved, or the new one cannot be loaded

  CQuillonWnd& m_editor;
  const CString m_starting;
  CString m_chosen;
  CString m_names[kStyles];  // as the phone's documents spell them; empty if the phone lacks the style
  CMenuSelectorStc m_pictures[kStyles];
};

}  // namespace morvane
