// Saves pictures of the web account's windows in both skins, in build/<preset>/online/.
#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "controls/util/settings.h"
#include "launcher/account/account_binding.h"
#include "launcher/account/login_dlg.h"
#include "launcher/account/upload_check_dlg.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;
using controls::CNecessaryItemNumber;
using controls::CTabSheetWndNecessaryItemNumber;
using controls::TabSheetNumbers;
using controls::TestSkin;

namespace {

class OnlinePages : public testing::TestWithParam<const TestSkin::Files*> {
 protected:
  OnlinePages() {
    std::filesystem::create_directories(ONLINE_FOLDER);
    app_.m_pMainWnd = &main_;
    main_.MoveWindow(10, 10, 620, 420);
  }
  void Save(HWND window, const std::string& name) {
    PumpMessages();
    SavePicture(window, std::string(ONLINE_FOLDER "/") + ToUtf8(GetParam()->name) + "-" + name + ".png");
  }
  void Show(CDialog& dialog, const std::function<void()>& look) {
    user_.When([&] { return dialog.m_hWnd && dialog.IsWindowVisible(); },
               [&, look] {
                 look();
                 dialog.EndDialog(IDCANCEL);
               });
    dialog.DoModal();
  }

  TestSkin skin_{*GetParam()};
  controls::TestHost main_{{620, 420}, RGB(231, 231, 231)};
  CWinApp app_;
  controls::TestUser user_;
};

// The data that the editor module returns for a theme.
struct Numbers {
  explicit Numbers(std::vector<std::pair<const wchar_t*, std::vector<int>>> sizes) {
    constexpr const wchar_t* kSheets[] = {L"桌面", L"下拉栏", L"组件", L"电话本", L"短信"};
    for (const auto& [name, counts] : sizes) {
      auto& sheets = *arrays.emplace_back(std::make_unique<TabSheetNumbers>());
      int sum = 0;
      for (size_t i = 0; i < counts.size(); sum += counts[i++]) {
        CTabSheetWndNecessaryItemNumber sheet(kSheets[i], counts[i], nullptr);
        sheets.Add(sheet);
      }
      all.Add(CNecessaryItemNumber(name, sum, counts.empty() ? nullptr : &sheets));
    }
  }
  std::vector<std::unique_ptr<TabSheetNumbers>> arrays;
  CUploadCheckDlg::Numbers all;
};

TEST_P(OnlinePages, Login) {
  const TestFolder folder;
  const ProgramFolder program(folder.GetPath());
  for (const bool canRegister : {false, true}) {
    controls::CFileOperate::WriteIniFileInfo(L"url", L"RegistUrl", canRegister ? L"https://example.com/" : L"");
    CLoginDlg dialog(&main_);
    Show(dialog, [&] {
      TypeText(L"xiaoyu");
      Save(dialog, "login");
      PressKey(VK_TAB);
      TypeText(L"12345678");
      PumpMessages();
      Save(dialog, canRegister ? "login-password" : "login-without-registration");
      EXPECT_EQ(IsPluginVisible(GetPluginByName(dialog, L"login_bottom_tip_2")), canRegister);
    });
  }
}

TEST_P(OnlinePages, UploadCheck) {
  const struct {
    const char* name;
    std::vector<std::pair<const wchar_t*, std::vector<int>>> sizes;
    bool mayUpload;
  } cases[] = {
      {"upload-incomplete", {{L"1920*1080", {8, 3, 1, 2, 4}}, {L"960*540", {9, 3, 1, 2, 4}}}, false},
      {"upload-complete", {{L"1920*1080", {0, 0, 0, 0, 0}}, {L"960*540", {9, 3, 0, 2, 4}}}, true},
      {"upload-second-complete", {{L"1920*1080", {1, 0, 0, 0, 0}}, {L"960*540", {0, 0, -1, 0, 0}}}, true},
      {"upload-without-theme", {}, false},
  };
  for (const auto& c : cases) {
    Numbers numbers(c.sizes);
    CUploadCheckDlg dialog(&main_, c.sizes.empty() ? nullptr : &numbers.all);
    Show(dialog, [&] {
      Save(dialog, c.name);
      int boxes = 0;
      user_.When(controls::FindMessageBox, [&] { ++boxes, PressKey(VK_RETURN); });
      controls::ClickOn(dialog, L"upload_button");
      PumpMessages();
      user_.ClearSteps();
      EXPECT_EQ(boxes, c.mayUpload) << c.name;
    });
  }
}

TEST_P(OnlinePages, AccountButton) {
  AccountBinding account(main_);
  account.Create();
  account.Place(620);
  Save(main_, "unbound");
  account.OnLoginResult(L"xiaoyu");
  Save(main_, "bound");
  account.OnAccountButton();
  PumpUntil([] { return false; }, 500);
  SavePicture(GetActiveWindow(), std::string(ONLINE_FOLDER "/") + ToUtf8(GetParam()->name) + "-menu.png");
}

INSTANTIATE_TEST_SUITE_P(All, OnlinePages, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });

}  // namespace
