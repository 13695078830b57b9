// The first start without a phone model, and all that the suite does on the web, with a server on this machine.
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

#include "controls/imageedit/testing/pictures.h"
#include "controls/online/testing/web_service.h"
#include "model/model_list.h"
#include "platform/files/path.h"
#include "platform/files/settings.h"
#include "tour/tour.h"

namespace fs = std::filesystem;
using controls::WebService;

namespace {

// Points in the launcher's window, from its corner.
const CPoint kClose(1006, 13), kAccount(875, 12), kBesideBar(560, 80), kNew(45, 50), kBack(115, 53);
const CPoint kMenu(919, 76), kMenuSkins(919, 163), kNightSkin(1050, 163), kMorningSkin(1050, 193);
const CRect kWindow(0, 0, 1030, 759), kView(80, 130, 940, 660), kName(700, 0, 892, 24), kMiddle(480, 340, 550, 420);

// The introduction, and the manager after it.
const CRect kNextButton(800, 564, 970, 654);
const CPoint kCloseManager(991, 89);

const CPoint kUserField(548, 362);  // in the login dialog

// The uploaded themes, and the links to other pages below their list.
const CPoint kPending(195, 142), kPassed(285, 142), kNextOfFirst(562, 640), kNextOfSecond(612, 640),
    kDeleteThird(845, 264);
// `kLinks` is a single row of pixels across the page links, so an index into its pixels is also a
// distance from its left edge.
const CRect kList(155, 170, 875, 660), kThirdName(165, 252, 300, 278), kLinks(155, 640, 875, 641);

// The editor.
const CPoint kTextColour(374, 620), kIvory(296, 327), kConfirmColour(650, 601), kFirstCell(374, 310),
    kSecondCell(471, 310);
const CRect kStartPage(210, 284, 490, 564), kPhone(40, 204, 277, 628);

// The theme library: its first two cards, an area on a card beside the name, and the button to try again.
const CPoint kLibrary(984, 76), kSearchField(515, 145), kFirstTheme(32, 200), kSecondTheme(231, 200), kCard(195, 436);
const CRect kRetry(555, 699, 587, 731);
// These have no alpha byte, since `ColourAt` removes it before they are compared.
constexpr uint32_t kTint = 0xE3DCF4, kNightCard = 0xFFFFFF, kMorningCard = 0xFFFDF9;

// The upload check: the number in its first line, and the other numbers.
const CRect kFirstNumber(385, 318, 409, 338), kOtherNumbers(310, 348, 720, 460);

// The online material.
const CPoint kMaterial(377, 104), kCategory(243, 156), kAnimals(238, 241), kSecondPage(515, 689);
const CRect kPicture(374, 229, 444, 299);

// Drives the launcher against a web service in this same process, so a test can see the requests
// it sent and switch the service's behaviour while it runs. The settings are written before the
// first `Open`, and `Open` has to come before anything that clicks, because it finds the window's
// corner.
class OnlineWalk : public Tour {
 public:
  OnlineWalk() : Tour("online") {
    // The walk deletes a model and changes settings, so it works on a copy of the program's
    // folder.
    CopyProgramFolder();
    std::istringstream settings(WebService::GetSettings(server_) + "InternetCheck=" + ToUtf8(server_.GetAddress()));
    // The key ends at the first `=` and the value at the line's end, so a value may itself contain
    // `=`. The last line needs no line break.
    for (std::string key, value; std::getline(settings, key, '=') && std::getline(settings, value);)
      WritePrivateProfileString(L"url", FromUtf8(key), FromUtf8(value), Inner("/Ostrele.ini"));
    StartWindowManager();
    WaitForEnd(Start({"xmodmap", "-e", "keycode 248 = U591C"}));  // a key for 夜, which the password contains
  }

  CString Inner(const std::string& name) const { return ToInnerPath(GetProgramFolder() + name); }
  // A missing key and an empty value both give an empty string. The buffer holds 259 characters
  // and the terminator, and longer values are cut.
  CString Setting(const wchar_t* section, const wchar_t* key) const {
    wchar_t value[260];
    GetPrivateProfileString(section, key, L"", value, std::size(value), Inner("/Ostrele.ini"));
    return value;
  }

  // --- The launcher's window
  CPoint On(CPoint place) const { return frame_.TopLeft() + place; }
  CRect On(CRect place) const { return place + frame_.TopLeft(); }
  // Hides the method of `Tour`: points are counted from the launcher's corner here, not from that
  // of the screen. A point that has already gone through `On` must not be passed to it.
  void Click(CPoint place) const { Tour::Click(On(place)); }
  void RestMouse() const { MoveMouse(On(kBesideBar)); }  // moves it where it changes nothing
  // Drops the alpha byte, so that the result can be compared with colours of six digits.
  uint32_t ColourAt(CPoint place) const { return GetPixels(CRect(On(place), CSize(1, 1)))[0] & 0xFFFFFF; }
  // Takes pictures a quarter of a second apart until two are equal. The first is compared with an
  // empty one, so there are at least two. An area that keeps moving never comes to rest, so it
  // needs `GetPixels` instead.
  std::vector<uint32_t> GetPixelsAtRest(const CRect& place) const {
    RestMouse();
    std::vector<uint32_t> seen, before;
    WaitFor("rest", [&] {
      before = std::exchange(seen, GetPixels(On(place)));
      usleep(250'000);
      return seen == before;
    });
    return seen;
  }
  // Runs `work`, and waits until `place` looks different.
  void ExpectChange(const std::string& what, const CRect& place, const std::function<void()>& work) const {
    // The picture before is taken at rest, and the mouse is moved away after `work`. Otherwise an
    // animation that is still running, or a highlight under the pointer, could pass for the
    // change.
    const auto before = GetPixelsAtRest(place);
    work();
    RestMouse();
    WaitFor(what, [&] { return GetPixels(On(place)) != before; });
  }

  // Presses `key` until the dialog has closed: at first it may not have the focus.
  void Answer(const std::string& title, const std::string& key) const {
    WaitForWindow(title);
    // The key is pressed again after a second at the earliest. Pressed faster, it could reach the
    // window behind a dialog that is already closing.
    WaitFor("the end of " + title, [&] {
      PressKey(key);
      return WaitUntil([&] { return FindWindow(title).IsRectEmpty(); }, 1000);
    });
  }
  // Sets both the process and the corner, so after a restart the other methods follow the new
  // window. Whoever still needs the former process has to keep its number first.
  void Open() {
    launcher_ = Start({"env", "SUITE_QUICK=1", GetProgramFolder() + "/Tavrix"});
    frame_ = WaitForWindow("Velmora");
  }
  void Close() const {
    Click(kClose);
    WaitForSuccess(launcher_);
  }
  // Linux lists the files mapped into a process here, so the name shows up once the library is
  // loaded. This works because `env` replaces itself with the launcher and keeps the process
  // number.
  bool HasWebEngine() const {
    std::ifstream maps("/proc/" + std::to_string(launcher_) + "/maps");
    return std::string(std::istreambuf_iterator<char>(maps), {}).find("WebEngine") != std::string::npos;
  }

  // --- The introduction
  void InstallModel() const {
    // Brings back the list with `morvane`. The copy already has a phoneList.db, and without
    // `overwrite_existing` the call would throw.
    fs::copy(PROGRAM_FOLDER "/phoneList.db", GetProgramFolder(), fs::copy_options::overwrite_existing);
  }
  // Many colours show that a page is drawn, but not which one. That comes from the setting, in
  // which the launcher records its place in the introduction. It is empty at the first start.
  void WaitForPage(const wchar_t* name) const {
    WaitFor("the page", [&] { return CountColours(On(kView)) > 5000; });
    Expect(Setting(L"Config", L"ReadIntroduce") == name, "it is the right page");
  }
  void ClickNext() const {
    Click(kNextButton.CenterPoint());
    usleep(500'000);
  }

  // --- The server
  int Count(const std::string& path) const {
    // Compares the whole path, with its query if it has one, and counts from the beginning. A test
    // that wants new requests has to compare with an earlier count.
    const auto requests = server_.GetRequests();
    return static_cast<int>(std::ranges::count(requests, path, &StandInServer::Request::path));
  }
  // An earlier request counts as well. If the same form has been sent before, this returns at once
  // and proves nothing new.
  void WaitForRequest(const std::string& form) const {
    WaitFor("the request " + form, [&] {
      return std::ranges::any_of(server_.GetRequests(), [&](auto& request) { return request.body.starts_with(form); });
    });
  }

  // --- The account
  void OpenLogin() {
    // Keeps the middle of the window before the dialog covers it. `Bind` compares with this
    // picture, so it has to follow `OpenLogin`.
    middle_ = GetPixelsAtRest(kMiddle);
    Click(kAccount);
    WaitForWindow("绑定账号");
  }
  bool IsLoginOpen() const { return !FindWindow("绑定账号").IsRectEmpty(); }
  // Selects the old content of each field before typing, so it can be repeated after a failed
  // attempt without adding to what is there.
  void LogIn(const std::string& password) const {
    Click(kUserField);
    PressKey("ctrl+a");
    Type(WebService::kUser);
    PressKey("Tab");
    PressKey("ctrl+a");
    Type(password);
    PressKey("Return");
  }
  // Tries again until the dialog has closed: for a second after a failed login, a hint covers it, and keys are lost.
  void Bind() const {
    // Gives each attempt three seconds. There may be more than one, so the number of logins is not
    // fixed afterwards and has to be read from the server.
    WaitFor("the end of the login", [&] {
      LogIn(WebService::kPassword);
      return WaitUntil([&] { return !IsLoginOpen(); }, 3000);
    });
    RestMouse();
    WaitFor("the window", [&] { return GetPixels(On(kMiddle)) == middle_; });
  }
  // In the order of the menu, from the top, since `Choose` works out the place from the value:
  // `kUnbind` is 30 pixels below the account's button, `kMyThemes` 120.
  enum AccountItem { kUnbind, kSwitch, kUpload, kMyThemes };
  void Choose(AccountItem item) const {
    const CPoint place = kAccount + CPoint(0, 30 + 30 * item);
    OpenMenu(On(place), [&] { Click(kAccount); });
    Click(place);
  }

  // --- The uploaded themes
  // The left edge of the current page's link; −1 if there is none.
  int FindCurrentLink() const {
    constexpr uint32_t kAccent = 0xFF4C63D9;
    const auto row = GetPixels(On(kLinks));
    const auto found = std::ranges::find(row, kAccent);
    return found == row.end() ? -1 : static_cast<int>(found - row.begin());
  }
  // Runs `work`, which opens another page, and waits for it.
  void ChangePage(const std::string& form, const std::function<void()>& work) const {
    // The request alone is not enough, as the same form may have been sent before, so the link has
    // to move too. While a page loads there may be no link, hence the test for −1. `work` must
    // lead to a page whose link stands elsewhere, or this waits in vain. If no list was open
    // before, any link will do.
    const int before = FindCurrentLink();
    work();
    WaitForRequest(form);
    WaitFor("another page", [&] { return FindCurrentLink() >= 0 && FindCurrentLink() != before; });
  }

  // --- The theme library
  void ChooseSkin(CPoint skin) const {
    // The first menu opens with a click, the second when the pointer rests on its entry.
    OpenMenu(On(kMenuSkins), [&] { Click(kMenu); });
    OpenMenu(On(skin), [&] { MoveMouse(On(kMenuSkins)); });
    Click(skin);
    RestMouse();
  }
  // Looks at two points: the tint of the first card shows that the themes are there, the colour
  // beside the name shows which skin they are drawn in.
  bool ShowsLibrary(uint32_t card) const { return ColourAt(kFirstTheme) == kTint && ColourAt(kCard) == card; }
  // A few colours at the button's place could also belong to the library itself, so the night
  // library is ruled out.
  bool OffersRetry() const { return CountColours(On(kRetry)) > 5 && !ShowsLibrary(kNightCard); }
  // On a busy machine the page may time out: then it is loaded again.
  void WaitForLibrary(uint32_t card) const {
    // The button is tried within the wait, so a page that times out several times is loaded again
    // each time.
    WaitFor("the theme library", [&] {
      if (!ShowsLibrary(card) && OffersRetry()) Click(kRetry.CenterPoint());
      return ShowsLibrary(card);
    });
  }

  // --- The upload check
  // The pixels of its first number, and those of all others.
  std::pair<std::vector<uint32_t>, std::vector<uint32_t>> GetUploadCheckPixels() const {
    // The whole window has to look the same afterwards, so the check can be opened before and
    // after a change and the two results compared.
    const auto before = GetPixelsAtRest(kWindow);
    ExpectChange("the upload check", kMiddle, [&] { Choose(kUpload); });
    const auto first = GetPixelsAtRest(kFirstNumber), others = GetPixels(On(kOtherNumbers));
    SavePicture(GetFolder() + "/17 upload check, open.png");
    PressKey("Escape");
    WaitFor("the window", [&] { return GetPixels(On(kWindow)) == before; });
    return {first, others};
  }

  // Has to stand before `server_`, which takes a reference to it: members are created in this
  // order and destroyed in the reverse one, so the service outlives the server.
  WebService service_{ToInnerPath(ICONS)};
  StandInServer server_{{}, std::ref(service_)};
  pid_t launcher_ = 0;
  CRect frame_;
  std::vector<uint32_t> middle_;  // the middle of the window before the login
};

// Fails if a file below `folder` contains `secret`.
void ExpectNowhere(const std::string& secret, const std::string& folder) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    std::ifstream in(entry.path(), std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(in), {});
    Tour::Expect(bytes.find(secret) == std::string::npos, "no password in " + entry.path().string());
  }
}

}  // namespace

TEST(Tour, Online) {
  OnlineWalk walk;

  // --- Without a phone model

  CModelListTable(walk.Inner("/phoneList.db")).DeleteModel(L"morvane");
  // The model was deleted before the launcher starts, which is why the introduction appears
  // instead of the start page.
  walk.Step("introduction", [&] {
    walk.Open();
    walk.WaitForPage(L"");
    // Two changes in a row show that the button keeps moving. A single one could be the end of the
    // page's first drawing.
    for (int i = 0; i < 2; ++i) {
      const auto before = walk.GetPixels(walk.On(kNextButton));
      Tour::WaitFor("the button's move", [&] { return walk.GetPixels(walk.On(kNextButton)) != before; });
    }
  });

  // Two pages further on, the launcher is closed and started again. It has to continue at the
  // recorded page, not at the beginning.
  walk.Step("resumed", [&] {
    walk.ClickNext();
    walk.ClickNext();
    walk.Close();
    walk.Open();
    walk.WaitForPage(L"SettingPage");
  });

  // The introduction ends in the manager. Closing that without installing a model leads back to
  // the last page, since there is still nothing to work with.
  walk.Step("its end", [&] {
    walk.ClickNext();
    walk.ClickNext();
    walk.WaitForWindow("组件管理");
    walk.Answer("还没有设置服务器", "Return");
    walk.Click(kCloseManager);
    Tour::WaitFor("the end of the manager", [&] { return walk.FindWindow("组件管理").IsRectEmpty(); });
    walk.WaitForPage(L"SettingPage");
  });

  // --- The account

  walk.Step("wrong password", [&] {
    // The list is replaced while the launcher is closed, so the next start finds the model.
    walk.Close();
    walk.InstallModel();
    walk.Open();
    Tour::WaitFor("the start page", [&] { return walk.CountColours(walk.On(kStartPage)) > 1000; });
    walk.OpenLogin();
    walk.LogIn("wrong");
    // Exactly one login has reached the server by now. The check that the dialog stays follows
    // this, so it cannot pass merely because there has been no answer yet.
    Tour::WaitFor("the login", [&] { return walk.Count("/login") == 1; });
    usleep(300'000);  // while the hint is shown
    Tour::Expect(walk.IsLoginOpen(), "the dialog is still there");
  });

  std::string cookie;
  walk.Step("bound", [&] {
    walk.Bind();
    // The session's number is the count of logins, read after `Bind`, which may have needed
    // several. The line break belongs to the text, so that a session 2 is not found in a session
    // 21.
    cookie = "Cookie: SESS=" + std::to_string(walk.Count("/login")) + "\r\n";
    Tour::Expect(!walk.Setting(L"autoLogin", L"Password").IsEmpty(), "the account is kept");
  });
  // The window's top with the name of the bound account. Later steps compare with it to see
  // whether the account is still bound.
  const auto name = walk.GetPixelsAtRest(kName);

  // --- The uploaded themes

  walk.Step("my themes", [&] {
    // Has to come before the library is first opened, because that page needs the web engine.
    Tour::Expect(!walk.HasWebEngine(), "without a page there is no web engine");
    walk.ChangePage("approved=0&page=1&", [&] { walk.Choose(OnlineWalk::kMyThemes); });
  });

  walk.Step("paging", [&] {
    walk.ChangePage("approved=1&page=1&", [&] { walk.Click(kPassed); });
    walk.ChangePage("approved=1&page=2&", [&] { walk.Click(kNextOfFirst); });
    walk.ChangePage("approved=1&page=3&", [&] { walk.Click(kNextOfSecond); });
    // Kept to show that each list remembers its own page: after a visit to the pending themes, the
    // passed ones must open at page 3 again, with the same content.
    const auto third = walk.GetPixelsAtRest(kList);
    walk.ChangePage("approved=0&page=1&", [&] { walk.Click(kPending); });
    walk.ChangePage("approved=1&page=3&", [&] { walk.Click(kPassed); });
    Tour::WaitFor("the third page", [&] { return walk.GetPixels(walk.On(kList)) == third; });
  });

  walk.Step("delete", [&] {
    walk.ChangePage("approved=0&page=1&", [&] { walk.Click(kPending); });
    const auto third = walk.GetPixelsAtRest(kThirdName);
    walk.Click(kDeleteThird);
    walk.WaitForWindow("删除主题文件");
    walk.SavePicture(walk.GetFolder() + "/08 delete, question.png");
    walk.Answer("删除主题文件", "Return");
    // The link shows that a list is there again. Without that test, the blank page while it loads
    // would already count as a change.
    Tour::WaitFor("the list without it",
                  [&] { return walk.FindCurrentLink() >= 0 && walk.GetPixels(walk.On(kThirdName)) != third; });
  });

  walk.Step("server gone", [&] {
    // With the server gone, the list has to say so, and unbinding has to fail with a message. The
    // name must still be there afterwards, so a failed log-out does not lose the account.
    walk.server_.End();
    walk.ExpectChange("the page that says so", kLinks, [&] { walk.Click(kPassed); });
    walk.SavePicture(walk.GetFolder() + "/09 server gone, list.png");
    walk.ExpectChange("the window", kWindow, [&] { walk.PressKey("Escape"); });
    walk.Choose(OnlineWalk::kUnbind);
    walk.WaitForWindow("提示");
    walk.SavePicture(walk.GetFolder() + "/09 server gone, message.png");
    walk.Answer("提示", "Return");
    walk.RestMouse();
    Tour::WaitFor("the name", [&] { return walk.GetPixels(walk.On(kName)) == name; });
  });

  walk.Step("switch", [&] {
    walk.server_.Start();
    const int before = walk.Count("/login");
    walk.Choose(OnlineWalk::kSwitch);
    // Leaving the dialog without a new login must bring the former account back. The launcher does
    // so with a login of its own, which is why the count has to rise.
    walk.Answer("绑定账号", "Escape");
    walk.RestMouse();
    Tour::WaitFor("a login by itself", [&] { return walk.Count("/login") > before; });
    Tour::WaitFor("the name", [&] { return walk.GetPixels(walk.On(kName)) == name; });
  });

  // --- The theme library

  std::vector<uint32_t> editor;
  walk.Step("library", [&] {
    walk.Click(kNew);
    Tour::WaitFor("the editor", [&] { return walk.CountColours(walk.On(kPhone)) > 3000; });
    // Changes a colour, so the editor differs from a new theme. The picture of it is compared in
    // the step "back", to show that the library leaves the work alone.
    for (const CPoint place : {kTextColour, kIvory, kConfirmColour})
      walk.ExpectChange("the colour", kWindow, [&] { walk.Click(place); });
    editor = walk.GetPixelsAtRest(kWindow);
    // A silent service holds the page in its loading state long enough to look at it. Going back
    // and opening the library again then starts a fresh load that gets its answer.
    walk.service_.isSilent = true;
    walk.ExpectChange("the loading picture", kView, [&] { walk.Click(kLibrary); });
    walk.SavePicture(walk.GetFolder() + "/11 library, loading.png");
    walk.service_.isSilent = false;
    walk.Click(kBack);
    walk.Click(kLibrary);
    walk.WaitForLibrary(kNightCard);
    walk.Click(kSearchField);
    walk.Type("3.2");
    // With one theme left, the second card is gone and the page's background shows in its place.
    Tour::WaitFor("one theme", [&] { return walk.ColourAt(kSecondTheme) == 0xF4F5F9; });
  });

  walk.Step("link", [&] {
    walk.Click(kFirstTheme);
    walk.RestMouse();
    Tour::WaitFor("another page", [&] { return !walk.ShowsLibrary(kNightCard); });
    walk.SavePicture(walk.GetFolder() + "/12 link, where it leads.png");
    walk.Click(kBack);
    walk.Click(kLibrary);
    walk.WaitForLibrary(kNightCard);
  });

  // The question shades the page below. Escape must keep the window open and bring the library
  // back unshaded.
  walk.Step("question", [&] {
    walk.PressKey("alt+F4");
    Tour::WaitFor("the shade", [&] { return walk.ColourAt(kFirstTheme) != kTint; });
    walk.SavePicture(walk.GetFolder() + "/13 question, asked.png");
    walk.Answer("ririv", "Escape");
    walk.WaitForLibrary(kNightCard);
  });

  walk.Step("second skin", [&] {
    walk.ChooseSkin(kMorningSkin);
    walk.WaitForLibrary(kMorningCard);
    // The path includes the query, so this counts just the requests that name the second skin.
    Tour::Expect(walk.Count("/?q=service/gettheme&code=zoltthmedit&skin=2") > 0, "the server knows the skin");
  });

  walk.Step("no library", [&] {
    // Changing the skin makes the page load again, this time without an answer it can use. The
    // library has to be back before the click on the button, or the second attempt would fail as
    // well.
    walk.service_.hasLibrary = false;
    walk.ChooseSkin(kNightSkin);
    Tour::WaitFor("the failure", [&] { return walk.OffersRetry(); });
    walk.SavePicture(walk.GetFolder() + "/15 no library, failure.png");
    walk.service_.hasLibrary = true;
    walk.Click(kRetry.CenterPoint());
    walk.WaitForLibrary(kNightCard);
  });

  walk.Step("back", [&] {
    walk.Click(kBack);
    Tour::WaitFor("the editor as it was", [&] { return walk.GetPixelsAtRest(kWindow) == editor; });
  });

  // --- Pictures

  walk.Step("upload check", [&] {
    // The numbers are compared as pictures, before and after one icon is added. The first must
    // change and the others must not.
    const auto [first, others] = walk.GetUploadCheckPixels();
    const CString icon = ToInnerPath(walk.GetFolder() + "/icon.png");
    WritePicture(icon, controls::TransparentIcon(144), PictureKind::kPng);
    walk.ExpectChange("the picker", kMiddle, [&] { walk.Click(kFirstCell); });
    walk.ExpectChange("the new icon", kPhone, [&] {
      // The launcher reads the typed path itself, so it is given in the form that the machine
      // uses.
      walk.Type(ToMachinePath(icon));
      walk.PressKey("Return");
    });
    const auto [firstNow, othersNow] = walk.GetUploadCheckPixels();
    Tour::Expect(firstNow != first && othersNow == others, "one icon fewer is missing, and nothing else has changed");
  });

  walk.Step("material", [&] {
    const auto phone = walk.GetPixelsAtRest(kPhone);
    walk.ExpectChange("the picker", kMiddle, [&] { walk.Click(kSecondCell); });
    walk.Click(kMaterial);
    Tour::WaitFor("the pictures", [&] { return walk.CountColours(walk.On(kPicture)) > 100; });
    // Kept to tell the second page from the first. The count of colours below is needed too, since
    // an empty place would also differ from this picture.
    const auto first = walk.GetPixels(walk.On(kPicture));
    walk.OpenMenu(walk.On(kAnimals), [&] { walk.Click(kCategory); });
    walk.Click(kAnimals);
    walk.WaitForRequest("tag=动物&deme=144*144&ext=所有格式&page=1&");
    walk.Click(kSecondPage);
    Tour::WaitFor("the second page", [&] {
      return walk.CountColours(walk.On(kPicture)) > 100 && walk.GetPixels(walk.On(kPicture)) != first;
    });
    walk.SavePicture(walk.GetFolder() + "/18 material, second page.png");
    walk.DoubleClick(walk.On(kPicture.CenterPoint()));
    walk.WaitForRequest("imageid=13&");
    walk.RestMouse();
    // The name is visible again once the picker has closed, and only then is the phone compared.
    Tour::WaitFor("the window", [&] { return walk.GetPixels(walk.On(kName)) == name; });
    Tour::WaitFor("the picture on the phone", [&] { return walk.GetPixels(walk.On(kPhone)) != phone; });
  });

  // --- The end

  walk.Step("unbound", [&] {
    walk.Choose(OnlineWalk::kUnbind);
    Tour::WaitFor("the end of the account", [&] { return walk.Setting(L"autoLogin", L"Password").IsEmpty(); });
    Tour::Expect(walk.Setting(L"autoLogin", L"UserName").IsEmpty(), "the name is forgotten, too");
  });

  walk.Step("closed and started again at once", [&] {
    walk.OpenLogin();
    walk.Bind();
    const int before = walk.Count("/logout");
    // The log-out gets no answer, so the former process is still busy when the next one starts.
    // Both use the same folder, and the former one still has to end without an error.
    walk.service_.isSilent = true;  // the log-out waits for the server
    walk.Click(kClose);
    // Declines the question about the changed theme. The window has to vanish at once, although
    // its process is still waiting for the server.
    walk.Answer("ririv", "n");
    Tour::WaitFor("the end of the window", [&] { return walk.FindWindow("Velmora").IsRectEmpty(); });
    // `Open` overwrites `launcher_`, so the process to wait for is kept here.
    const pid_t former = walk.launcher_;
    walk.Open();
    Tour::WaitForSuccess(former);
    Tour::Expect(walk.Count("/logout") == before + 1, "the server has seen the log-out");
    walk.Close();
  });

  // Runs after the last launcher has closed, so that what it writes at its end is searched as
  // well.
  ExpectNowhere(WebService::kPassword, walk.GetProgramFolder());
  // The lists were all requested during the first bound session, so one cookie fits them all. A
  // later step that opens a list after another login would need its own.
  for (const auto& request : walk.server_.GetRequests()) {
    if (request.path == "/themes")
      Tour::Expect(request.headers.find(cookie) != std::string::npos, "lists have the login's cookie");
    if (request.path == "/logout")
      Tour::Expect(request.headers.find("Cookie:") == std::string::npos, "the log-out has none");
  }
}
