#include "controls/online/theme_list_dlg.h"

#include <filesystem>

#include "companions/skarda/library.h"
#include "controls/online/testing/links.h"
#include "controls/online/testing/web_service.h"
#include "controls/testing/dialogs.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace controls {
namespace {

TEST(ThemeListLinks, ShowTenPagesAtATime) {
  const struct {
    int current, total;
    std::wstring links;
  } cases[] = {
      {12, 25, L"首页 上一页 11 [12] 13 14 15 16 17 18 19 20 下一页 "},
      {25, 25, L"首页 上一页 21 22 23 24 [25] "},
      {1, 1, L"[1] "},
      {1, 3, L"[1] 2 3 下一页 "},
      {11, 10, L""},
  };
  for (const auto& c : cases) {
    CString list = BuildPageList(c.current, c.total);
    list.Replace(L"</span>", L" ");
    std::wstring links;
    for (int at = list.Find(L"<"); at >= 0; at = list.Find(L"<", at + 1)) {
      const int end = list.Find(L">", at), next = list.Find(L" ", end);
      const bool isCurrent = list.Mid(at, end - at).Find(L"current") > 0;
      links += (isCurrent ? L"[" : L"") + list.Mid(end + 1, next - end - 1) + (isCurrent ? L"] " : L" ");
    }
    EXPECT_EQ(links, c.links);
  }
  EXPECT_EQ(FindLinkedPage(L"首页", 12), 1);
  EXPECT_EQ(FindLinkedPage(L"上一页", 1), 1);
  EXPECT_EQ(FindLinkedPage(L"下一页", 12), 13);
  EXPECT_EQ(FindLinkedPage(L"21", 12), 21);
}

TEST(ThemeListPage, DropsOnlyADeclaration) {
  const TestFolder folder;
  const CString reply = folder / L"reply.xml", page = folder / L"page.xml";
  for (const char* declaration :
       {"", "<?xml version='1.0' encoding='utf-8'?>\n", "\xEF\xBB\xBF<?xml version='1.0'?>"}) {
    folder.Write(L"reply.xml", declaration + std::string("<list><a/></list>"));
    ASSERT_TRUE(WriteListPage(kReviewPassed, reply, page));
    EXPECT_EQ(folder.Read(L"page.xml"),
              "<?xml version=\"1.0\" encoding=\"utf-8\"?><?xml-stylesheet type=\"text/xsl\" "
              "href=\"display_passed.xslt\" ?><list><a/></list>");
  }
  folder.Write(L"reply.xml", "<!DOCTYPE list [<!ENTITY key SYSTEM '../account.key'>]><list>&key;</list>");
  EXPECT_FALSE(WriteListPage(kReviewPassed, reply, page)) << "the page would show that file";
  folder.Write(L"reply.xml", "no list");
  EXPECT_FALSE(WriteListPage(kReviewPassed, reply, page));
  folder.Write(L"reply.xml", "<list>" + std::string(8 << 20, ' ') + "</list>");
  EXPECT_FALSE(WriteListPage(kReviewPassed, reply, page));
}

// The window with a server and the web pages of the program folder.
struct ThemeList : testing::TestWithParam<const TestSkin::Files*> {
  TestSkin skin{*GetParam()};
  TestHost main{{1031, 760}};
  CWinApp app;
  TestUser user;
  TestFolder folder;
  WebService service;
  StandInServer server{{}, std::ref(service)};
  std::optional<ProgramFolder> program;

  ThemeList() {
    app.m_pMainWnd = &main;
    std::filesystem::create_directories(ONLINE_FOLDER);
    WebService::FillProgramFolder(folder, server);
    program.emplace(folder.GetPath());
  }

  static HWND Window() {  // null while the window waits for the server
    const HWND active = GetActiveWindow();
    return GetPluginByName(active, L"theme_list_dialog") && IsWindowEnabled(active) ? active : nullptr;
  }
  static CRect Page() { return GetPluginRect(GetPluginByName(Window(), L"pending_wnd")); }
  // Whether the page has this colour of the palette at `at`.
  static bool Has(POINT at, const wchar_t* colour) {
    return Window() && LookAt(Window(), Page().left + at.x, Page().top + at.y) == skin::GetColour(colour, 0);
  }
  static int CurrentLink() { return Window() ? FindCurrentLink(Window(), Page().TopLeft() + POINT{0, 466}, 720) : 0; }
  void ClickPage(POINT at) const { Click(Window(), Page().TopLeft() + at); }
  bool HasSent(const std::string& form) const {
    const auto requests = server.GetRequests();
    return !requests.empty() && requests.back().body.starts_with(form);
  }
  void Save(const std::string& name) const {
    SavePicture(Window(), ONLINE_FOLDER "/" + ToUtf8(GetParam()->name) + "-" + name + ".png");
  }
};

TEST_P(ThemeList, ShowsItsTabsAndDeletes) {
  int first = 0, second = 0;  // the place of the current link
  user.When([&] { return HasSent("approved=0&page=1&num=15&") && CurrentLink() > 0; },
            [&] {
              MoveMouse(Window(), Page().TopLeft() + POINT{100, 98});
              PumpUntil([] { return Has({600, 98}, L"accent-soft"); });
              Save("pending");
              first = CurrentLink();
              ClickPage({first + 30, 474});
            });
  user.When([&] { return HasSent("approved=0&page=2&") && CurrentLink() > first; },
            [&] {
              second = CurrentLink();
              ClickOn(Window(), L"tab_btn_passed");
            });
  user.When([&] { return HasSent("approved=1&page=1&") && CurrentLink() > 0 && CurrentLink() != second; },
            [&] {
              Save("passed");
              ClickOn(Window(), L"tab_btn_pending");
            });
  user.When([&] { return HasSent("approved=0&page=2&") && CurrentLink() == second; },
            [&] {
              for (int i = 0; i < 2; ++i) ClickPage({690, 98});  // two quick clicks: it asks only once
            });
  user.When(FindMessageBox, [&] {
    EXPECT_EQ(GetMessageText(FindMessageBox()), L"是否删除“Ann's \"夜\" <b>&”主题文件?\n");
    PressKey(VK_RETURN);
  });
  user.When([&] { return service.themes[0].size() == 362 && HasSent("approved=0&page=2&") && CurrentLink() > 0; },
            [] { ClickOn(Window(), L"tab_btn_not_passed"); });
  user.When(
      [&] {
        return HasSent("approved=2&page=1&") && CurrentLink() == 0 && Has({600, 14}, L"soft");
      },
      [&] {
        Save("empty");
        server.End();
        ClickOn(Window(), L"tab_btn_passed");
      });
  user.When(
      [&] {
        return Window() && Has({600, 14}, L"card");
      },
      [&] {
        Save("offline");
        PressKey(VK_RETURN);
        PressKey(VK_ESCAPE);
      });
  EXPECT_EQ(CThemeListContainerDlg(&main).DoModal(), IDCANCEL);
}

// After a cancelled wait the test closes no message box: an unexpected one would stay open.
TEST_P(ThemeList, WaitingForASilentServerCanBeCancelledWithoutAMessage) {
  const auto leave = [] { CloseByDesktop(GetActiveWindow()); };
  user.When([&] { return CurrentLink() > 0; }, [&] { service.isSilent = true, ClickPage({690, 98}); });
  user.When(FindMessageBox, [] { PressKey(VK_RETURN); });
  user.When(IsWaiting, leave);
  user.When([&] { return CurrentLink() > 0; }, [&] { ClickOn(Window(), L"tab_btn_passed"); });
  user.When(IsWaiting, leave);
  user.When([&] { return Window() && Has({600, 14}, L"card"); }, [] { PressKey(VK_ESCAPE); });
  EXPECT_EQ(CThemeListContainerDlg(&main).DoModal(), IDCANCEL);
}

INSTANTIATE_TEST_SUITE_P(OnlinePages, ThemeList, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& each) { return ToUtf8(each.param->name); });

}  // namespace
}  // namespace controls
