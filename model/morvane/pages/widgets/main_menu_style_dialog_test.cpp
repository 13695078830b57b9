#include "model/morvane/pages/widgets/main_menu_style_dialog.h"

#include "model/morvane/shell/testing/editor.h"
#include "model/morvane/themedata/editor_state.h"

namespace morvane {
namespace {

constexpr int kDesktop = 8104, kRavik = 8105;

struct MainMenuStyleDialog : WithEditor {
  void AddRavik() const {  // to the phone, which has one style only
    std::string config;
    ASSERT_TRUE(ReadWholeFile(GetModulePaths().phoneConfig, config));
    for (const std::string element : {"<PHONEMODEL ", "<STYLE "}) {
      for (size_t at = config.find(element); at != config.npos; at = config.find(element, at)) {
        std::string other = config.substr(at, config.find("/>", at) + 2 - at);
        const std::string style = "\"desktop\"";
        other.replace(other.find(style), style.size(), "\"Ravik\"");
        config.insert(at, other);
        at += 2 * other.size();
      }
    }
    ReplaceWholeFile(GetModulePaths().phoneConfig, config, false);
    const CString folder = GetModulePaths().module;
    UseDefaultPhone();  // so that this one is read anew
    SetModuleFolder(folder);
    ASSERT_TRUE(CScreenManager::LoadPhoneConfig());
  }

  static CQuillonWnd& GetEditorWnd() { return *CStartWnd::GetEditorWindow(); }
};

TEST_F(MainMenuStyleDialog, StartsANewThemeAndLosesNone) {
  AddRavik();
  ButtonNew();
  enum File { kNoFile, kChosen, kGivenUp };
  const struct {
    const char* what;
    int style;
    bool isChanged;
    int answer;  // to the question; 0: there is none
    File file;
    bool switches, isSaved;
  } cases[] = {
      {"the same style", kDesktop, true, 0, kNoFile, false, false},
      {"a saved theme", kRavik, false, 0, kNoFile, true, true},
      {"without saving", kRavik, true, IDNO, kNoFile, true, true},
      {"the save is given up", kRavik, true, IDYES, kGivenUp, false, false},
      {"with saving", kRavik, true, IDYES, kChosen, true, true},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    SetMainMenuStyle(L"desktop");
    GetEditorWnd().NewThemeFile(true);
    if (c.isChanged) GetEditorWnd().OnThemeChanged(L"icon_phone_id");
    CChangeMainMenuStyleDlg dialog(GetEditorWnd());
    const auto isOpen = [&] { return GetActiveWindow() == dialog.m_hWnd; };
    const auto isQuestion = [] { return GetDlgItem(GetActiveWindow(), IDYES) != nullptr; };
    user.When(isOpen, [&] {
      Click(GetDlgItem(dialog.m_hWnd, c.style), {5, 5});
      Click(GetDlgItem(dialog.m_hWnd, IDOK), {5, 5});
    });
    if (c.answer) user.When(isQuestion, [&] { Click(GetDlgItem(GetActiveWindow(), c.answer), {5, 5}); });
    const auto isFileDialog = [=] { return GetActiveWindow() && !isOpen() && !isQuestion(); };
    if (c.file == kGivenUp) user.When(isFileDialog, [] { PressKey(VK_ESCAPE); });
    if (c.file == kChosen) {
      user.When(isFileDialog, [&] {
        PressKey('A', kControl);
        TypeText(ToShownPath(theme / L"x"));
        PressKey(VK_RETURN);
      });
      user.When(controls::FindMessageBox, [] { PressKey(VK_RETURN); });
    }
    if (c.file == kGivenUp) user.When(isOpen, [] { PressKey(VK_ESCAPE); });  // it has stayed
    EXPECT_EQ(dialog.DoModal(), c.file == kGivenUp ? IDCANCEL : IDOK);

    EXPECT_EQ(GetMainMenuStyle(), c.switches ? L"Ravik" : L"desktop");
    EXPECT_EQ(GetEditorWnd().IsThemeSaved(), c.isSaved);
    EXPECT_EQ(PathFileExists(theme / L"x(Quenlo).theme") != 0, c.file == kChosen);
  }
}

TEST_F(MainMenuStyleDialog, OffersOnlyWhatThePhoneHas) {
  ButtonNew();
  CChangeMainMenuStyleDlg dialog(GetEditorWnd());
  user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
            [&] {
              EXPECT_TRUE(dialog.IsDlgButtonChecked(kDesktop));
              for (const int other : {kRavik, 2022}) {
                EXPECT_FALSE(dialog.GetDlgItem(other)->IsWindowEnabled());
                Click(GetDlgItem(dialog.m_hWnd, other), {5, 5});
              }
              EXPECT_TRUE(dialog.IsDlgButtonChecked(kDesktop));
              PressKey(VK_RETURN);
            });
  EXPECT_EQ(dialog.DoModal(), IDOK);
  EXPECT_EQ(GetMainMenuStyle(), L"desktop");
}

}  // namespace
}  // namespace morvane
