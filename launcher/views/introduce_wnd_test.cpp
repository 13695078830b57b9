// The introduction, and when it is shown. Saves pictures in build/<preset>/online/.
#include "launcher/views/introduce_wnd.h"

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "controls/util/settings.h"
#include "launcher/base/commands.h"
#include "launcher/views/frame_view_set.h"
#include "model/model_list.h"
#include "platform/database/database.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;
namespace fs = std::filesystem;

namespace {

// The introduction appears only while the model list is empty, so the fixture works on a copy of
// the database and deletes its model there.
struct Introduction : controls::DialogTest {
  Introduction() {
    fs::copy(fs::path(PROGRAM_FOLDER) / "phoneList.db", ToMachinePath(folder.GetPath()));
    CModelListTable().DeleteModel(L"morvane");
    // The smallest frame size, at which the introduction stands at (21, 88) without an extra
    // shift.
    main.MoveWindow(0, 0, 1031, 760);
  }
  // This body runs before the members are destroyed, so the database is closed before its folder
  // object goes.
  ~Introduction() override { CDbSQLite::Close(); }

  static void SetPage(const wchar_t* name) {
    controls::CFileOperate::WriteIniFileInfo(L"Config", L"ReadIntroduce", name);
  }
  int Count(UINT message) {
    // Posted messages reach main.notices only when they are pumped. The list is not emptied, so
    // counts add up over a test.
    PumpMessages();
    return static_cast<int>(std::ranges::count(main.notices, message, &controls::TestHost::Notice::message));
  }

  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
};

}  // namespace

TEST_F(Introduction, ReadsThePageThatWasReached) {
  const std::pair<const wchar_t*, int> cases[] = {
      {L"", 0}, {L"nothing", 0}, {L"WelcomePage", 0}, {L"settingpage", 2}, {L"LastPage", 4}};
  for (const auto& [name, page] : cases) {
    SetPage(name);
    EXPECT_EQ(CIntroduceWnd::ReadPageSetting(), page) << ToUtf8(name);
  }
}

TEST_F(Introduction, LeadsToTheModuleManager) {
  FrameViewSet views(main);
  views.ShowNextView();
  // The place of the introduction in the main window plus the place of the button in the
  // introduction.
  const CRect button(CPoint(21 + 779, 88 + 476), CSize(170, 90));
  // Must not turn the page; the first round of the loop still expects page 0.
  Click(main, button.TopLeft() + CPoint(-5, 40));  // beside it
  for (int page = 0; page < 4; ++page) {
    EXPECT_EQ(CIntroduceWnd::ReadPageSetting(), page);
    EXPECT_EQ(Count(WM_INTRODUCTION_DONE), 0);
    // The fourth click stores LastPage, and only then is the end announced.
    Click(main, button.CenterPoint());
  }
  EXPECT_EQ(CIntroduceWnd::ReadPageSetting(), 4);
  EXPECT_EQ(Count(WM_INTRODUCTION_DONE), 1);
  views.ShowNextView();
  EXPECT_EQ(Count(WM_OPEN_MODULE_MANAGER), 1);

  // Without a model the setting goes back from 4 to 2 and the introduction opens again. The count
  // further down shows that this asked for no second module manager.
  views.OnModuleManagerClosed();
  EXPECT_EQ(CIntroduceWnd::ReadPageSetting(), 2) << "still without a model";
  ModelRow row;
  row.model = L"first";
  ASSERT_TRUE(CModelListTable().InsertModel(row));
  // Now that a model exists, the introduction window is destroyed and none is created.
  views.OnModuleManagerClosed();
  EXPECT_EQ(Count(WM_OPEN_MODULE_MANAGER), 1);
  EXPECT_FALSE(main.GetWindow(GW_CHILD)) << "nothing stands over the editor";
}

TEST_F(Introduction, Looks) {
  fs::create_directories(ONLINE_FOLDER);
  const std::pair<const char*, COLORREF> papers[] = {{"night", RGB(244, 245, 249)}, {"morning", RGB(250, 246, 238)}};
  for (const auto& [name, paper] : papers) {
    main.SetBackground(paper);
    for (const wchar_t* page : {L"WelcomePage", L"ChangeModelPage", L"SettingPage", L"ThemeUploadPage"}) {
      SetPage(page);
      // A new set in each round drops the previous window, so the next one opens at the page just
      // stored. Two backgrounds with four pages give eight pictures.
      FrameViewSet views(main);
      views.ShowNextView();
      PumpMessages();
      SavePicture(main, ONLINE_FOLDER "/" + std::string(name) + "-introduction-" + ToUtf8(page) + ".png");
    }
  }
}
