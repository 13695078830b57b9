#include <filesystem>

#include "companions/skarda/library.h"
#include "controls/base/messages.h"
#include "controls/dialogs/picker.h"
#include "controls/online/html_control.h"
#include "controls/online/material_reply.h"
#include "controls/online/minify_preview_dlg.h"
#include "controls/online/picture_saver.h"
#include "controls/online/testing/links.h"
#include "controls/online/testing/web_service.h"
#include "controls/testing/dialogs.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/picture/testing/photo.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace controls {
namespace {

std::string Png(int width, int height, uint32_t colour) {
  Pixels pixels{.width = width, .height = height, .depth = 32, .alpha = true};
  pixels.words.assign(static_cast<size_t>(width) * height, colour);
  return EncodePicture(pixels, PictureKind::kPng);
}

std::string Record(const std::string& path, const std::string& size = "144*144") {
  return "<data><imageId>7</imageId><themeId>1</themeId><imageTag>图标</imageTag><imageDemension>" + size +
         "</imageDemension><imageFilesize>2048</imageFilesize><imageExtname>PNG</imageExtname><imagePath>" + path +
         "</imagePath></data>";
}

// The record in more elements, as another server may write it.
std::string Wrapped(const std::string& path) {
  std::string record = Record(path);
  record.replace(record.find("<data>"), 6, "<image><names>").replace(record.find("</data>"), 7, "</image>");
  return record.insert(record.find("<imageTag>"), "</names>");
}

TEST(Material, ReadsWholeRecordsOnly) {
  const TestFolder folder;
  const std::string head = "<themeeditor><info><status>1</status><allPage>25</allPage></info>";
  const struct {
    std::string body;
    size_t images;
  } cases[] = {
      {head + Record("http://a/?b=1&amp;c=2") + Record("http://a/2") + "</themeeditor>", 2},
      {head + Record("http://a/?b=1&amp;c=2") + Record("") + "</themeeditor>", 1},
      {head + "<data>" + Record("") + Record("http://a/?b=1&amp;c=2") + "</data></themeeditor>", 1},
      {head + "<data>" + Wrapped("http://a/?b=1&amp;c=2") + Wrapped("") + Wrapped("http://a/2") +
           "</data></themeeditor>",
       2},
      {head + Record("</imagePath><themeId>1</themeId><imagePath>http://a/?b=1&amp;c=2") + "</themeeditor>", 1},
      {head + "</themeeditor>", 0},
      {head + Record("http://a/1"), 0},
      {"not found", 0},
  };
  for (const auto& c : cases) {
    const MaterialReply reply = ParseServerReply(folder.Write(L"reply.xml", c.body));
    ASSERT_EQ(reply.images.size(), c.images) << c.body;
    if (reply.images.empty()) continue;
    EXPECT_EQ(reply.images[0].imagePath, L"http://a/?b=1&c=2");
    EXPECT_EQ(reply.allPage, 25);
  }
}

TEST(Material, FitsPictures) {
  const struct {
    const wchar_t* text;
    CSize small, large;
  } cases[] = {{L"300*100", {80, 26}, {115, 38}},
               {L"100*300", {26, 80}, {38, 115}},
               {L"1000*1", {80, 2}, {115, 2}},
               {L"x", {80, 80}, {115, 115}},
               {L"0*0", {80, 80}, {115, 115}}};
  for (const auto& c : cases) {
    EXPECT_EQ(FitPicture(ParseDimension(c.text), 80), c.small);
    EXPECT_EQ(FitPicture(ParseDimension(c.text), 115), c.large);
  }
  EXPECT_EQ(FormatFileSize(L"0"), L"未知");
  EXPECT_EQ(FormatFileSize(L"500"), L"500字节");
  EXPECT_EQ(FormatFileSize(L"2048"), L"2.00KB");
  EXPECT_EQ(GetViewRect({640, 590}, {2000, 1000}), CRect(CPoint(20, 145), CSize(600, 300)));
  EXPECT_EQ(GetViewRect({600, 500}, {2000, 1000}), CRect(CPoint(20, 110), CSize(560, 280)));
}

TEST(Material, LinksItsPages) {
  const struct {
    int current, total, first, last;
    bool before, after;
  } cases[] = {{5, 25, 1, 9, true, true},
               {12, 25, 10, 19, true, true},
               {25, 25, 20, 25, true, false},
               {1, 1, 1, 1, false, false},
               {20, 20, 20, 20, true, false}};
  for (const auto& c : cases) {
    const CString strip = BuildPageStrip(c.current, c.total);
    const auto has = [&](const std::wstring& text) { return strip.Find(L">" + CString(text) + L"<") >= 0; };
    EXPECT_EQ(has(L"首页"), c.before);
    EXPECT_EQ(has(L"下一页"), c.after);
    EXPECT_TRUE(has(std::to_wstring(c.first)) && has(std::to_wstring(c.last)));
    EXPECT_FALSE(has(std::to_wstring(c.first - 1)) || has(std::to_wstring(c.last + 1)));
  }
  EXPECT_EQ(BuildPageStrip(1, 0), L"");
}

TEST(Material, SavesInTheFormatOfTheName) {
  const TestFolder folder;
  const std::string png = Png(20, 10, 0xFF102030);
  const CString source = folder.Write(L"a.png", png);
  EXPECT_EQ(SavePictureAs(source, folder / L"b.PNG"), 1);
  EXPECT_EQ(folder.Read(L"b.PNG"), png);
  EXPECT_EQ(SavePictureAs(source, source), 1);
  EXPECT_EQ(folder.Read(L"a.png"), png);
  EXPECT_EQ(SavePictureAs(source, folder / L"c.jpg"), 1);
  EXPECT_EQ(folder.Read(L"c.jpg").substr(0, 2), "\xFF\xD8");
  EXPECT_EQ(SavePictureAs(source, folder / L"d.xyz"), 0);
  EXPECT_FALSE(PathFileExists(folder / L"d.xyz"));
  const SharedPixels wide = MakePicture(40, 10, 0xFF102030, false);
  EXPECT_EQ(SavePictureAs(folder.Write(L"photo.jpg", PhotoOf(wide, 6)), folder / L"e.jpg"), 1);
  EXPECT_EQ(GetFilePicture(folder / L"e.jpg")->width, 40) << "upright";
  EXPECT_EQ(GetExt(L"gif", L"").Left(3), L"GIF");
  EXPECT_EQ(GetExt(L"", L"a.JPEG").Left(4), L"JPEG");
}

TEST(Material, ReportsTheUsedPictureToTheServer) {
  struct : CHtmlControl::Listener {
    void OnSelectionChanged(bool) override {}
    void OnUse() override {}
    void OnPages(int, int) override {}
  } listener;
  const TestSkin skin;
  const TestFolder folder;
  const StandInServer server;
  std::optional<CHtmlControl> grid(listener);
  CInternetOperate().LoadUrlByPost(server.GetAddress() + L"/silent/", folder / L"reply", L"imageid=1", 2, nullptr);
  grid.reset();
  EXPECT_TRUE(CInternetOperate::m_pResponseData) << "the report goes on behind the picker's end";
  CInternetOperate::ClearData();
}

// The picker with a server for the online material. Points are in the picker's window.
struct MaterialPage : testing::TestWithParam<const TestSkin::Files*> {
  static constexpr POINT kFirst{78, 184}, kSecond{215, 184}, kRightSize{292, 76}, kOtherSize{410, 76};
  static constexpr POINT kPreview{60, 663}, kConfirm{380, 663};

  TestSkin skin{*GetParam()};
  TestHost main{{1031, 760}};
  CWinApp app;
  TestUser user;
  const TestFolder folder, icons;
  WebService service{icons.GetPath()};
  StandInServer server{{}, std::ref(service)};
  std::optional<ProgramFolder> program;
  CTransparentDlg shade;
  CWnd* picker = nullptr;

  MaterialPage() {
    app.m_pMainWnd = &main;
    icons.Write(L"icon_00.png", "no picture");
    for (const char character : std::string("abcdefghijklm"))  // the last two are on the second page
      icons.Write(L"icon_" + CString(static_cast<wchar_t>(character)) + L".png",
                  Png(144, 144, character < 'l' ? 0xFF0AC81E : 0xFFC80A1E));
    WebService::FillProgramFolder(folder, server);
    program.emplace(folder.GetPath());
    shade.SetContainerDlg(CContainerDlgNew::kFile, TRUE, {144, 144}, -1, 0, L"png", L"", 0, L"PNG (*.png)|*.png||",
                          nullptr, false);
    picker = shade.GetContainerDlgNew();
    std::filesystem::create_directories(ONLINE_FOLDER);
  }

  int CurrentLink() const { return FindCurrentLink(*picker, {0, 602}, 567); }
  size_t CountRequests(const std::string& page) const {
    return static_cast<size_t>(std::ranges::count_if(
        server.GetRequests(), [&](const auto& request) { return request.body.find(page) != std::string::npos; }));
  }
  bool Has(POINT at, const wchar_t* colour) const { return LookAt(*picker, at.x, at.y) == skin::GetColour(colour, 0); }
  void Save(HWND window, const std::string& name) const {
    SavePicture(window, ONLINE_FOLDER "/" + ToUtf8(GetParam()->name) + "-material" + name + ".png");
  }
};

TEST_P(MaterialPage, GivesThePickerAPicture) {
  constexpr POINT kCloud{253, 310}, kFrame{259, 290};  // icons on the pages without pictures
  server.End();
  user.When([&] { return picker->m_hWnd && picker->GetDlgItem(11003); },
            [&] {
              Click(picker->GetDlgItem(11003)->m_hWnd, {20, 20});
            });
  user.When([&] { return Has(kCloud, L"faint"); },
            [&] {
              Save(*picker, "-offline");
              server.Start();
              Click(*picker, kOtherSize);
            });
  user.When([&] { return Has(kFrame, L"faint"); },
            [&] {
              Save(*picker, "-nothing");
              Click(*picker, kRightSize);
            });
  int first = 0;
  user.When([&] { return (first = CurrentLink()) > 0; },
            [&] {
              service.isSilent = true;
              Click(*picker, {first + 74, 610});  // the next page, which is the last one
            });
  user.When([&] { return CountRequests("&page=2&") == 1; },
            [&] {
              service.isSilent = false;
              Click(*picker, {first + 74, 610});
            });
  user.When([&] { return CurrentLink() > first && LookAt(*picker, kSecond.x, kSecond.y) == RGB(200, 10, 30); },
            [&] {
              service.isSilent = true;
              Click(*picker, kOtherSize);
            });
  user.When([&] { return CurrentLink() == 0 && LookAt(*picker, kSecond.x, kSecond.y) != RGB(200, 10, 30); },
            [&] {
              service.isSilent = false;
              Click(*picker, kRightSize);
            });
  user.When([&] { return LookAt(*picker, kSecond.x, kSecond.y) == RGB(10, 200, 30); },
            [&] {
              DoubleClick(*picker, kFirst);  // this picture never arrives
              PumpMessages();
              Click(*picker, kSecond);
            });
  user.When([&] { return Has(kConfirm, L"accent"); },
            [&] {
              Save(*picker, "");
              Click(*picker, kPreview);
            });
  user.When([] { return GetPluginByName(GetActiveWindow(), L"Minify_Preview_Window") != nullptr; },
            [&] {
              Save(GetActiveWindow(), "-preview");
              PressKey(VK_ESCAPE);
            });
  user.When([&] { return GetActiveWindow() == picker->m_hWnd; }, [&] { Click(*picker, kSecond, VK_RBUTTON); });
  user.When(
      [] {
        CRect menu;
        GetWindowRect(GetActiveWindow(), menu);
        return menu.Height() == 92;
      },
      [&] {
        Save(GetActiveWindow(), "-menu");
        Click(GetActiveWindow(), {20, 45});  // the second item of the menu
      });
  user.When([] { return GetPluginByName(GetActiveWindow(), L"Minify_Preview_Window") != nullptr; },
            [] { PressKey(VK_ESCAPE); });
  user.When([&] { return GetActiveWindow() == picker->m_hWnd; }, [&] { DoubleClick(*picker, kSecond); });
  ASSERT_EQ(shade.DoModal(), IDOK);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetButtonStyle(), 0u);
  std::string chosen;
  EXPECT_TRUE(ReadWholeFile(shade.GetContainerDlgNew()->GetFilePath(), chosen));
  EXPECT_EQ(chosen, Png(144, 144, 0xFF0AC81E));
  EXPECT_TRUE(PumpUntil([&] { return server.GetRequests().back().body.starts_with("imageid=1&code="); }));
}

INSTANTIATE_TEST_SUITE_P(OnlinePages, MaterialPage, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& each) { return ToUtf8(each.param->name); });

}  // namespace
}  // namespace controls
