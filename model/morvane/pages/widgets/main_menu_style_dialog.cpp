#include "model/morvane/pages/widgets/main_menu_style_dialog.h"

#include <algorithm>

#include "model/morvane/shell/module.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

enum : UINT { kTemplate = 8103, kFirstPicture = 2021, kLastPicture, kFirstRadio = 8104, kLastRadio };
constexpr const wchar_t* kKnown[] = {L"desktop", L"Ravik"};

CString GetPicturePath(const wchar_t* style) {
  return GetModulePaths().data + style + L".jpg";
}

// For every size there must be a phone model with this style.
bool IsOnPhone(const CString& style) {
  const std::vector<CLCDSize> sizes = CScreenManager::LoadLCDSizes();
  return std::all_of(sizes.begin(), sizes.end(), [&style](const CLCDSize& size) {
    return std::any_of(size.phoneModels.begin(), size.phoneModels.end(),
                       [&style](const CXMLPhoneModel& phone) { return phone.main_menu_style == style; });
  });
}

}  // namespace

BEGIN_MESSAGE_MAP(CChangeMainMenuStyleDlg, CTitledDialog)
  ON_COMMAND_RANGE(kFirstPicture, kLastPicture, &CChangeMainMenuStyleDlg::OnPicture)
  ON_COMMAND_RANGE(kFirstRadio, kLastRadio, &CChangeMainMenuStyleDlg::OnRadio)
END_MESSAGE_MAP()

CChangeMainMenuStyleDlg::CChangeMainMenuStyleDlg(CQuillonWnd& editor, CWnd* parent)
    : CTitledDialog(kTemplate, parent), m_editor(editor), m_starting(GetMainMenuStyle()), m_chosen(m_starting) {}

BOOL CChangeMainMenuStyleDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  for (UINT i = 0; i < kStyles; ++i) m_pictures[i].SubclassDlgItem(kFirstPicture + i, this);
  LoadPictures();
  LoadNames();
  ShowChoice();
  return TRUE;
}

// Loads all pictures or none.
void CChangeMainMenuStyleDlg::LoadPictures() {
  for (const wchar_t* const style : kKnown)
    if (!PathFileExists(GetPicturePath(style))) return;
  for (size_t i = 0; i < kStyles; ++i) m_pictures[i].SetImage(GetPicturePath(kKnown[i]));
}

void CChangeMainMenuStyleDlg::LoadNames() {
  for (UINT i = 0; i < kStyles; ++i) {
    for (const MainMenuStyle& each : GetMainMenuStyleList()) {
      if (each.style.CompareNoCase(kKnown[i]) != 0 || !IsOnPhone(each.style)) continue;
      m_names[i] = each.style;
      m_pictures[i].SetText(each.description);
      SetDlgItemText(kFirstRadio + i, each.description);
    }
    m_pictures[i].EnableWindow(!m_names[i].IsEmpty());
    GetDlgItem(kFirstRadio + i)->EnableWindow(!m_names[i].IsEmpty());
  }
}

void CChangeMainMenuStyleDlg::ShowChoice() {
  for (UINT i = 0; i < kStyles; ++i) {
    const bool isChosen = m_chosen.CompareNoCase(kKnown[i]) == 0;
    m_pictures[i].SetSelected(isChosen);
    SendDlgItemMessage(kFirstRadio + i, BM_SETCHECK, isChosen);
  }
}

void CChangeMainMenuStyleDlg::OnPicture(UINT id) {
  m_chosen = m_names[id - kFirstPicture];
  ShowChoice();
}

void CChangeMainMenuStyleDlg::OnRadio(UINT id) {
  m_chosen = m_names[id - kFirstRadio];
  ShowChoice();
}

void CChangeMainMenuStyleDlg::OnOK() {
  if (m_chosen.CompareNoCase(m_starting) == 0 || SwitchStyle()) CTitledDialog::OnOK();
}

bool CChangeMainMenuStyleDlg::SwitchStyle() {
  const CModuleResourceGuard resources;
  if (!m_editor.IsThemeSaved() && AfxMessageBox(L"切换主菜单模式前，是否保存当前模式的主题？", MB_YESNO) == IDYES) {
    m_editor.SaveThemeAs();
    if (!m_editor.IsThemeSaved()) return false;
  }
  SetMainMenuStyle(m_chosen);
  if (m_editor.NewThemeFile(true)) return true;
  SetMainMenuStyle(m_starting);
  return false;
}

}  // namespace morvane
