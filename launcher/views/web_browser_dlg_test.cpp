#include "launcher/views/web_browser_dlg.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;

namespace {

// The same colour as #0ac81e in the served page; both must change together.
constexpr COLORREF kSite = RGB(10, 200, 30);

struct ThemeLibrary : controls::DialogTest {
  controls::TestHost frame{{1027, 629}};
  std::string title = "ZOLT 主题库";
  int status = 200;
  StandInServer::Manner manner = StandInServer::kWhole;
  // The handler reads title, status and manner at each request, so a test can change them between
  // two loads. They are declared before the server, and so outlive it.
  StandInServer server{{}, [this](const StandInServer::Request& request) {
                         if (request.path == "/away") return StandInServer::Reply{404, "There is no such page"};
                         return StandInServer::Reply{.status = status,
                                                     .body = "<title>" + title +
                                                             "</title><body style='background:#0ac81e'>" +
                                                             "<a href='/away' style='position:fixed;inset:0'></a>",
                                                     .manner = manner};
                       }};
  TestFolder folder;
  std::optional<ProgramFolder> program;
  CWebBrowserDlg library;

  ThemeLibrary() {
    folder.Write(L"Ostrele.ini", "[url]\nThemeLibraryHost=" + ToUtf8(server.GetAddress()) + "\n");
    program.emplace(folder.GetPath());
  }
  void Show() { library.Show(&frame, CRect(0, 0, 1027, 629)); }
  bool ShowsSite() {
    return PumpUntil([&] { return LookAt(frame, 500, 300) == kSite; });
  }
  bool Offers(UINT button) {
    return PumpUntil([&] { return IsWindowVisible(GetDlgItem(library, static_cast<int>(button))); });
  }
  // Compares the whole path, so requests for /away or for the other skin are not counted.
  int CountPages(const std::string& skin) const {
    const auto requests = server.GetRequests();
    return static_cast<int>(std::count_if(requests.begin(), requests.end(), [&](const auto& request) {
      return request.path == "/?q=service/gettheme&code=zoltthmedit&skin=" + skin;
    }));
  }
  void Save(const char* name) {
    std::filesystem::create_directories(ONLINE_FOLDER);
    SavePicture(frame, std::string(ONLINE_FOLDER "/library-") + name + ".png");
  }
};

// Repeats the number from web_browser_dlg.cpp, where it is local to the file.
constexpr UINT kRetry = 1025;

TEST_F(ThemeLibrary, IsRecognisedByTheTitleOfItsPage) {
  title = "brand-less";
  Show();
  PumpMessages();
  Save("loading");
  ASSERT_TRUE(Offers(kRetry));
  Save("failed");
  const struct {
    const char* title;
    int status;
    bool isLibrary;
  } cases[] = {{"ZOLT 主题库", 404, false}, {"", 200, false}, {"ZOLT 主题库", 200, true}};
  for (const auto& c : cases) {
    title = c.title, status = c.status;
    // Hits the retry button. The click sets the loading state at once, so the button must be gone
    // right after it.
    Click(library, {560, 590});
    EXPECT_FALSE(IsWindowVisible(GetDlgItem(library, kRetry)));
    EXPECT_TRUE(c.isLibrary ? ShowsSite() : Offers(kRetry)) << c.title << c.status;
  }
  // Four loads were started, one by Show and three by clicks.
  EXPECT_GE(CountPages("1"), 3) << "the engine may start for longer than the first page is waited for";

  // The window is visible, so a new skin number loads the page without a click.
  library.SetPageSkin(2);
  EXPECT_TRUE(ShowsSite());
  EXPECT_EQ(CountPages("2"), 1);
  // With the server gone, the next load has to end in the failed state.
  server.End();
  library.SetPageSkin(1);
  EXPECT_TRUE(Offers(kRetry));
}

TEST_F(ThemeLibrary, ReturnsToItsFirstPage) {
  Show();
  ASSERT_TRUE(ShowsSite());
  EXPECT_TRUE(PumpUntil([&] {
    // The link covers the whole page, so a click at this point leads to /away.
    Click(library, {500, 300});  // the page may not react to the first clicks
    return server.GetRequests().back().path == "/away";
  }));
  // The answer for /away has no coloured background, so the pixel changes once it is shown.
  EXPECT_TRUE(PumpUntil([&] { return LookAt(frame, 500, 300) != kSite; }));
  library.Hide();
  Show();
  EXPECT_TRUE(ShowsSite());
}

TEST_F(ThemeLibrary, WaitsEightSecondsForASilentServer) {
  manner = StandInServer::kSilent;
  Show();
  // The request has arrived, so the first load is still waiting when the window is hidden.
  EXPECT_TRUE(PumpUntil([&] { return CountPages("1") == 1; }, kPatience));
  library.Hide();
  EXPECT_FALSE(IsWindowVisible(library));
  Show();
  EXPECT_FALSE(IsWindowVisible(GetDlgItem(library, kRetry)));
  // No page comes, so the button can return only through the time limit of the second load.
  EXPECT_TRUE(Offers(kRetry));
}

TEST_F(ThemeLibrary, WithoutAServerShowsAMessage) {
  folder.Write(L"Ostrele.ini", "[url]\nThemeLibraryHost=\n");
  // The box opens while Offers pumps messages and then waits for an answer, so the key press is
  // arranged before Show.
  user.When(controls::FindMessageBox, [&] {
    EXPECT_EQ(controls::GetMessageText(controls::FindMessageBox()), L"还没有设置服务器\n");
    PressKey(VK_RETURN);
  });
  Show();
  EXPECT_TRUE(Offers(kRetry));
}

}  // namespace
