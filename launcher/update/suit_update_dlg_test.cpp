// Saves pictures of the question in build/check/updater/, beside those of the updater itself.
#include "launcher/update/suit_update_dlg.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "launcher/base/resource.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;
using controls::TestSkin;

namespace {

// The literal is joined to PICTURES_FOLDER and steps from there to the neighbouring folder.
constexpr char kPictures[] = PICTURES_FOLDER "/../updater/";

const CString kShort = L"修正了保存大图片时的停顿。\n选择颜色时，手机预览马上跟着变。";
// Blank lines and many paragraphs, with "\n" alone as line end, which the dialog must turn into
// "\r\n" itself.
const CString kLong =
    L"这一版的重点是点九图片和在线组件。\n\n图片编辑\n· 可以自己标出图片里能拉伸的部分，旁边马上看到三种拉伸效果。\n"
    L"· 竖着拍的照片会自动转正。\n· 撤销现在也包括裁剪框的位置。\n\n手机组件\n· "
    L"安装和升级时显示进度，可以暂停，也可以取消。\n"
    L"· 新增两款机型：norvane 和 tilvane。\n· 没有网络时，已经安装的组件照常使用。\n\n修正\n· 保存大图片时不再停顿。\n"
    L"· 选择颜色时，手机预览马上跟着变。";

// Runs once for each skin. The app gets the test window as its main window, because MFC takes that
// as the owner of a dialog for which no parent was named.
struct UpdaterQuestion : testing::TestWithParam<const TestSkin::Files*> {
  TestSkin skin{*GetParam()};
  controls::TestHost main;
  CWinApp app;
  controls::TestUser user;
  UpdaterQuestion() { app.m_pMainWnd = &main; }
};

TEST_P(UpdaterQuestion, HasRoomForShortAndLongNotes) {
  // Skin and kind of notes are both in the file name, so that two skins with two texts give four
  // pictures.
  const std::string name = std::string(kPictures) + "question, " + ToUtf8(GetParam()->name);
  std::filesystem::create_directories(kPictures);
  for (const bool atStart : {true, false}) {
    // DoModal returns only when the dialog is closed, so the user's steps must be arranged before
    // it. The notes field in the active window tells that the dialog is there.
    user.When([] { return GetDlgItem(GetActiveWindow(), kFoundNotes) != nullptr; },
              [&] {
                const HWND dialog = GetActiveWindow();
                SavePicture(dialog, name + (atStart ? ", at the start.png" : ", long notes.png"));
                EXPECT_EQ(IsWindowVisible(GetDlgItem(dialog, kDoNotRemind)) != FALSE, atStart);
                // Escape ends the dialog with IDCANCEL, the result expected below.
                PressKey(VK_ESCAPE);
              });
    EXPECT_EQ(CSuitUpdateDlg(L"1.0.0", {L"1.1.0", atStart ? kShort : kLong}, atStart).DoModal(), IDCANCEL);
  }
}

INSTANTIATE_TEST_SUITE_P(Skins, UpdaterQuestion, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });

TEST(SuitUpdateDlg, TheUserMayNotWantToBeReminded) {
  const TestFolder folder;
  const ProgramFolder program(folder.GetPath());
  controls::TestUser user;
  user.When([] { return GetDlgItem(GetActiveWindow(), kFoundNotes) != nullptr; },
            [&] {
              // The first click sets the check mark and stores 0, the second removes it and stores
              // 1. SendMessage returns after the click was handled, so the file can be read
              // straight away.
              for (const std::string written : {"0", "1"}) {
                SendMessage(GetDlgItem(GetActiveWindow(), kDoNotRemind), BM_CLICK, 0, 0);
                EXPECT_EQ(folder.Read(L"Ostrele.ini"), "[Config]\nAutoUpdate=" + written + "\n");
              }
              PressKey(VK_ESCAPE);
            });
  CSuitUpdateDlg(L"1.0.0", {L"1.1.0", L""}, true).DoModal();
}

}  // namespace
