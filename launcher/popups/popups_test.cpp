// Behaviour and looks of the launcher's pop-ups and small controls. The pictures are in build/check/manager/.
#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "launcher/base/commands.h"
#include "launcher/popups/popup_dlg.h"
#include "launcher/popups/progress_ctrl.h"
#include "launcher/popups/small_controls.h"
#include "launcher/popups/version_info_wnd.h"
#include "launcher/popups/warning_dlgs.h"
#include "launcher/popups/wrapped_text.h"
#include "platform/testing/test_window.h"

using namespace tavrix;
using controls::TestHost;
using controls::TestSkin;
using controls::TestUser;

namespace {

constexpr DWORD kChild = WS_CHILD | WS_VISIBLE, kButton = kChild | BS_OWNERDRAW;

bool IsDialogOpen(const TestHost& main) {
  const HWND active = GetActiveWindow();
  return active && active != main.m_hWnd;
}

// A pop-up with the progress of a download.
class Download : public CZoltPopupDlg {
 public:
  using CZoltPopupDlg::CZoltPopupDlg;
  CZoltProgressCtrl progress;
  CString events;

 protected:
  BOOL OnInitDialog() override {
    CZoltPopupDlg::OnInitDialog();
    progress.Create(kChild, CRect(30, 130, 433, 145), this, 9102);
    progress.SetTotal(13107200);
    progress.SetPos(35);
    return TRUE;
  }
  LRESULT OnPauseDownload() override { return events += L"pause ", 0; }
  LRESULT OnResumeDownload() override { return events += L"continue ", 0; }
};

struct Popups : controls::DialogTest {
  bool IsOpen() const { return IsDialogOpen(main); }
};

}  // namespace

TEST_F(Popups, AnswerTheKeyboardAndTheMouse) {
  const struct {
    CZoltMsgDlg::Style style;
    std::function<void()> act;
    CZoltMsgDlg::Answer answer;
  } cases[] = {
      {CZoltMsgDlg::kConfirm, [] { PressKey(VK_RETURN); }, CZoltMsgDlg::kConfirmed},
      {CZoltMsgDlg::kConfirm, [] { PressKey(VK_ESCAPE); }, CZoltMsgDlg::kConfirmed},
      {CZoltMsgDlg::kConfirm,
       [] {
         Click(GetActiveWindow(), {241, 135});
       },
       CZoltMsgDlg::kConfirmed},
      {CZoltMsgDlg::kYesNo, [] { PressKey(VK_RETURN); }, CZoltMsgDlg::kYes},
      {CZoltMsgDlg::kYesNo, [] { PressKey(VK_ESCAPE); }, CZoltMsgDlg::kNo},
      {CZoltMsgDlg::kYesNo,
       [] {
         Click(GetActiveWindow(), {135, 135});
       },
       CZoltMsgDlg::kYes},
      {CZoltMsgDlg::kYesNo,
       [] {
         Click(GetActiveWindow(), {347, 135});
       },
       CZoltMsgDlg::kNo},
      {CZoltMsgDlg::kYesNo, [] { CloseByDesktop(GetActiveWindow()); }, CZoltMsgDlg::kNo},
  };
  for (const auto& c : cases) {
    user.When([&] { return IsOpen(); }, c.act);
    EXPECT_EQ(CZoltMsgDlg(&main).ShowMessage(L"是否取消下载？", c.style), c.answer) << &c - cases;
  }
}

TEST_F(Popups, PauseAndContinueADownload) {
  Download dialog(&main);
  const CPoint button(441, 181);
  user.When([&] { return IsOpen(); }, [&] { PressKey(VK_ESCAPE), Click(dialog, button); })
      .Then([&] { Click(dialog, button); })
      .Then([&] {
        dialog.progress.SetState(CZoltProgressCtrl::kWithoutButtons);
        Click(dialog, button);
        dialog.EndDialog(IDOK);
      });
  dialog.DoModal();
  EXPECT_EQ(dialog.events, L"pause continue ");
}

TEST(ProgressText, HasKilobytesUpToOneMegabyte) {
  const struct {
    uint64_t total;
    int percent;
    const wchar_t* text;
  } cases[] = {{0, 40, L"0.00Kb/0.00Kb"},
               {1048576, 50, L"512.00Kb/1024.00Kb"},
               {1048577, 100, L"1.00M/1.00M"},
               {5ull << 30, 50, L"2560.00M/5120.00M"}};
  for (const auto& c : cases) {
    CZoltProgressCtrl control;
    control.SetTotal(c.total);
    control.SetPos(c.percent);
    EXPECT_EQ(control.SizeText(), c.text);
  }
}

TEST(WrappedText, BreaksWhereTheNextCharacterDoesNotFit) {
  CFont* const font = controls::GetSharedFont(19);
  const int width = controls::MeasureCaption(L"字字字字", font).cx;
  const struct {
    const wchar_t* text;
    std::vector<CString> lines;
  } cases[] = {{L"", {L""}},
               {L"字字字字", {L"字字字字"}},
               {L"字字字字字", {L"字字字字", L"字"}},
               {L"字字 字字字", {L"字字 字", L"字字"}},
               {L"字\n\n字字字字字", {L"字", L"", L"字字字字", L"字"}}};
  for (const auto& c : cases) EXPECT_EQ(WrapText(c.text, font, width), c.lines);
  EXPECT_EQ(WrapText(L"字字", font, 1).size(), 2u) << "a character that is too wide is a line of its own";
}

TEST_F(Popups, WarningsAreConfirmedOrNot) {
  const struct {
    const wchar_t* element;
    INT_PTR result;
  } cases[] = {{L"confirm_button", IDOK}, {L"cancel_button", IDCANCEL}, {L"close_button", IDCANCEL}};
  for (const auto& c : cases) {
    main.notices.clear();
    user.When([&] { return IsOpen(); },
              [&] {
                EXPECT_TRUE(main.notices.empty()) << "the update begins when the dialog is gone";
                controls::ClickOn(GetActiveWindow(), c.element);
              });
    EXPECT_EQ(CDllUpdateWarnDlg(true, &main).DoModal(), c.result);
    PumpMessages();
    const TestHost::Notice update{WM_START_SUITE_UPDATE, 0};
    EXPECT_EQ(std::count(main.notices.begin(), main.notices.end(), update), c.result == IDOK);
  }
}

TEST_F(Popups, VersionsOpenBelowTheRowOrAboveIt) {
  CRect screen;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &screen, 0);
  const struct {
    CPoint corner;
    int top;
  } cases[] = {{{40, 60}, 60}, {{40, screen.bottom - 100}, screen.bottom - 100 - 25 - 313}};
  for (const auto& c : cases) {
    CVersionInfoWnd dialog(&main, c.corner, CVersionInfoWnd::kRequirements, {L"Quenlo A1:2.1.0"});
    user.When([&] { return IsOpen(); },
              [&] {
                CRect place;
                dialog.GetWindowRect(place);
                EXPECT_EQ(place.TopLeft(), CPoint(40, c.top));
                Click(main, {390, 290});  // beside it
              });
    EXPECT_EQ(dialog.DoModal(), IDOK);
  }
}

// --- Looks

class ModuleManagerPopups : public testing::TestWithParam<const TestSkin::Files*> {
 protected:
  ModuleManagerPopups() {
    std::filesystem::create_directories(PICTURES_FOLDER);
    app_.m_pMainWnd = &main_;
    main_.MoveWindow(10, 10, 620, 420);
  }
  void Save(HWND window, const std::string& name) {
    PumpMessages();
    SavePicture(window, std::string(PICTURES_FOLDER "/") + ToUtf8(GetParam()->name) + "-" + name + ".png");
  }
  void Show(CDialog& dialog, const std::string& name) {
    user_.When([&] { return dialog.m_hWnd && dialog.IsWindowVisible(); },
               [&, name] {
                 Save(dialog, name);
                 dialog.EndDialog(IDOK);
               });
    dialog.DoModal();
  }

  TestSkin skin_{*GetParam()};
  TestHost main_{{620, 420}, RGB(231, 231, 231)};
  CWinApp app_;
  TestUser user_;
};

TEST_P(ModuleManagerPopups, Dialogs) {
  const std::pair<CZoltMsgDlg::Style, const wchar_t*> boxes[] = {
      {CZoltMsgDlg::kConfirm, L"无法连接服务器，请检查您的网络连接"},
      {CZoltMsgDlg::kYesNo, L"需要卸载norvane的所有组件吗？"}};
  for (const auto& [style, text] : boxes) {
    user_.When([&] { return IsDialogOpen(main_); },
               [&, style = style] {
                 Save(GetActiveWindow(), style == CZoltMsgDlg::kYesNo ? "question" : "message");
                 PressKey(VK_ESCAPE);
               });
    CZoltMsgDlg(&main_).ShowMessage(text, style);
  }
  Download download(&main_);
  Show(download, "download");

  std::vector<CString> phones;
  for (const wchar_t* phone :
       {L"A1", L"A1 青春版", L"A2", L"A2 大屏版", L"B1", L"B1 双卡版", L"B2", L"B2 大屏版", L"C1", L"C1 双卡版", L"C2"})
    phones.push_back(L"Quenlo " + CString(phone) + L":2.1.0");
  CVersionInfoWnd versions(&main_, {20, 20}, CVersionInfoWnd::kRequirements, phones);
  Show(versions, "requirements");
  CVersionInfoWnd notes(&main_, {20, 20}, CVersionInfoWnd::kUpgradeNotes,
                        {L"1. 新增锁屏时钟的三种样式，可以在编辑页里直接预览", L"2. 更清晰的图标"});
  Show(notes, "notes");

  CDllUpdateWarnDlg install(true, &main_);
  Show(install, "needs-suite");
  CChangeModelWarnDlg change(&main_, L"norvane");
  Show(change, "change-model");
  CAutoUpdateForDllFailDlg failed(&main_);
  Show(failed, "upgrade-failed");
}

TEST_P(ModuleManagerPopups, Controls) {
  CZoltRadionButton clear, chosen;
  clear.Create(L"", kButton, CRect(20, 20, 36, 36), &main_, 1);
  chosen.SetCheck(true);
  chosen.Create(L"", kButton, CRect(60, 20, 76, 36), &main_, 2);
  CTitleStatic title;
  title.SetTitle(L"查看升级信息", L"微软雅黑", RGB(111, 176, 1), 18);
  title.Create(L"", kChild | SS_NOTIFY, CRect(100, 20, 190, 42), &main_, 3);
  CSetFontEdit edit;
  edit.Create(kChild | WS_BORDER, CRect(210, 16, 340, 42), &main_, 4);
  edit.SetWindowText(L"norvane");
  CZoltProgressCtrl bars[4];
  for (int i = 0; i < 4; ++i) {
    bars[i].SetTotal(i ? 700000 : 0);
    bars[i].SetPos(i * 50 - i / 3 * 50);
    bars[i].Create(kChild, CRect(20, 60 + i * 80, 100, 100 + i * 80), &main_, 10 + i);
  }
  bars[2].SetState(CZoltProgressCtrl::kPaused);
  bars[3].SetState(CZoltProgressCtrl::kWithoutButtons);
  Save(main_, "controls");
}

INSTANTIATE_TEST_SUITE_P(All, ModuleManagerPopups, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });
