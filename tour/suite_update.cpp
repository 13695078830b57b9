// The suite updates itself, with the real launcher, the real updater, and a server on this machine.
#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <filesystem>

#include "platform/archive/testing/write_archive.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/settings.h"
#include "platform/net/testing/stand_in_server.h"
#include "tour/model_offer.h"
#include "tour/tour.h"

namespace fs = std::filesystem;

namespace {

// Points in the launcher's window, from its corner.
const CPoint kNew(45, 50), kMenu(919, 76), kMenuModules(919, 103), kMenuMore(919, 193), kAbout(1050, 193),
    kSuiteUpdate(1050, 253), kTextColour(374, 620), kGold(271, 301), kConfirm(650, 601), kDoNotSave(514, 444);
const CRect kPhone(40, 204, 277, 628), kMiddle(480, 340, 550, 420);
// In the module manager: the buttons of the last row, and the button that installs norvane.
const CRect kLastButtons(778, 668, 988, 710);
const CPoint kInstallNorvane(830, 420);
// In the dialog that offers the update, and in the updater's window.
const CPoint kNow(103, 429), kLater(275, 429), kCancel(373, 174);

// Patterns for window titles: without a language, Chinese titles arrive in another encoding.
constexpr char kQuestion[] = ".+Velmora.+", kUpdater[] = "ZOLT - .+";
// Serves both as a folder below served_ and as a path in the offered addresses. It is joined to
// both as it stands, so it needs the slash at each end.
constexpr char kServed[] = "/d/files/skineditor/VQTM_SMART_PHONE/";

// Holds what the steps share: the server, the packed version 1.1.0, the launcher's process number
// and the place of its window. The destructor removes the helper folders, but the program folder
// and the pictures stay.
class Walk : public Tour {
 public:
  Walk() : Tour("suite_update") {
    prctl(PR_SET_CHILD_SUBREAPER, 1);  // also wait for the updater and the next launcher, which are no direct children
    StartWindowManager();
    CopyProgramFolder();
    std::ofstream(fs::path(GetProgramFolder()) / "notes.txt") << "mine\n";
    // Needs the finished copy: CopyProgramFolder deletes the folder, and with it any settings
    // written earlier.
    WritePrivateProfileString(L"url", L"DownloadHost", server_.GetAddress(), Inner("/Ostrele.ini"));
    WritePrivateProfileString(L"url", L"InternetCheck", server_.GetAddress() + L"/online", Inner("/Ostrele.ini"));
    fs::remove_all(served_);
    fs::create_directories(served_);
    WriteModelOffer(ToInnerPath(served_));
    // Pack creates the folder into which Offer writes the manifest, so it comes first, and both
    // come after served_ is cleared.
    Pack();
    Offer("/slow");
  }
  ~Walk() {
    fs::remove_all(Former());
    fs::remove_all(Packages());
    fs::remove_all(served_);
  }

  CString Inner(const std::string& name) const { return ToInnerPath(GetProgramFolder() + name); }
  fs::path Former() const { return GetFolder() + "/former"; }
  fs::path Packages() const { return GetFolder() + "/packages"; }

  void KeepFormer() const {
    fs::remove_all(Former());
    fs::copy(GetProgramFolder(), Former(), fs::copy_options::recursive);
  }
  // Packs the new version: every program and library is one byte longer, and the first skin is a copy of the second.
  void Pack() const {
    const fs::path suite = Packages(), built = PROGRAM_FOLDER;
    fs::remove_all(suite);
    fs::create_directories(suite / "more/of/it");
    std::ofstream(suite / "more/of/it/new.txt") << "new\n";
    for (const fs::directory_entry& file : fs::directory_iterator(built)) {
      const std::string name = file.path().filename();
      const bool isUsers =
          name == "Ostrele.ini" || name == "phoneList.db" || name == "account.key" || name == "suite.lock";
      if (!file.is_regular_file() || isUsers) continue;
      fs::copy(file, suite / name);
      // A byte after its end does not keep an ELF file from loading, but changes its content and
      // hash. Tavrix gets one because its name has no dot, a library because it ends in .so;
      // config1.xml gets none.
      if (name.ends_with(".so") || name.find('.') == name.npos) std::ofstream(suite / name, std::ios::app) << '\n';
    }
    fs::copy(built / "resourceMorning.dll", suite / "resourceDll.dll", fs::copy_options::overwrite_existing);
    fs::copy(built / "config2.xml", suite / "config1.xml", fs::copy_options::overwrite_existing);

    const fs::path target = served_ + kServed;
    fs::create_directories(target);
    EXPECT_TRUE(WriteArchive(ToInnerPath(suite.string()), ToInnerPath((target / "suite.zip").string())));
    // Added only after suite.zip is written, so that the model travels in its own archive alone.
    fs::create_directories(suite / "model/morvane");
    fs::copy(built / "model/morvane/morvane.dll", suite / "model/morvane");
    std::ofstream(suite / "model/morvane/morvane.dll", std::ios::app) << '\n';
    EXPECT_TRUE(
        WriteArchive(ToInnerPath((suite / "model/morvane").string()), ToInnerPath((target / "morvane.zip").string())));
  }
  // Replaces the manifest. `manner` goes only before the path of the package: "/slow" gives
  // {address}/slow, then kServed and suite.zip, while the hash and the model keep the plain path.
  // The placeholders in braces are written as they stand.
  void Offer(const std::string& manner) const {
    const std::string at = kServed;
    std::ofstream(served_ + kServed + "manifest.xml")
        << "<Suite version=\"1.1.0\"><notes>修正了保存大图片时的停顿。\n选择颜色时，手机预览马上跟着变。</notes>"
        << "<package url=\"{address}" << manner << at << "suite.zip#sha256={sha256:" << at << "suite.zip}\"/>"
        << "<module model=\"morvane\" version=\"1.1.0\" url=\"{address}" << at << "morvane.zip#sha256={sha256:" << at
        << "morvane.zip}\"/></Suite>";
  }

  // --- Actions of the user

  void Open() {
    launcher_ = StartLauncher();
    WaitForLauncher();
  }
  // Also renews frame_, on which clicks and captures depend, so it belongs after each start that
  // opens a new window. More than 100 colours in the phone's area mean that its picture is drawn.
  void WaitForLauncher() {
    frame_ = WaitForWindow("Velmora");
    WaitFor("the start page", [&] { return CountColours(kPhone + frame_.TopLeft()) > 100; });
  }
  void Click(CPoint place) const { Tour::Click(frame_.TopLeft() + place); }
  void ClickIn(const char* window, CPoint place) const { Tour::Click(WaitForWindow(window).TopLeft() + place); }
  // Runs `work`, and waits until `area` looks different.
  void ExpectChange(const std::string& what, const CRect& area, const std::function<void()>& work) const {
    // The capture must precede `work`, or a quick change would be missed. The wait ends at the
    // first difference, perhaps in the middle of an animation, so steps that need a resting
    // picture sleep afterwards.
    const CRect place = area + frame_.TopLeft();
    const auto before = GetPixels(place);
    work();
    WaitFor(what, [&] { return GetPixels(place) != before; });
  }
  // OpenMenu takes points on the screen and Click points in the window, hence the corner in some
  // calls. The first wait ends when the entry at kMenuMore rests, the second when the submenu
  // under the mouse shows `item`.
  void ChooseInMore(CPoint item) const {
    const CPoint corner = frame_.TopLeft();
    OpenMenu(corner + kMenuMore, [&] { Click(kMenu); });
    OpenMenu(corner + item, [&] { MoveMouse(corner + kMenuMore); });
    Click(item);
  }
  void AskForUpdate() const {
    ChooseInMore(kSuiteUpdate);
    WaitForWindow(kQuestion);
  }
  void WaitUntilGone(const char* window) const {
    WaitFor(std::string("the end of ") + window, [&] { return FindWindow(window).IsRectEmpty(); });
  }

  bool IsUpdaterRunning() const {
    for (const fs::directory_entry& process : fs::directory_iterator("/proc")) {
      std::error_code none;
      // The link exe names the program file of a process. Entries that are no process, or may not
      // be read, give an empty path and do not match. Comparing the beginning also works when
      // Linux appends " (deleted)" because the running file was replaced.
      if (fs::read_symlink(process.path() / "exe", none).string().starts_with(GetProgramFolder() + "/Pellor"))
        return true;
    }
    return false;
  }
  CString GetSetting(const wchar_t* key) const {
    wchar_t value[64];
    GetPrivateProfileString(L"Config", key, L"", value, 64, Inner("/Ostrele.ini"));
    return value;
  }
  // Call it after the updater has ended, while nothing writes to the folder any more. It needs the
  // copy from KeepFormer and the packages as Pack left them.
  void CheckFiles() {
    const pid_t check = Start({CHECK_UPDATE, GetProgramFolder(), Former(), Packages()});
    Expect(WaitForEnd(check, 20000) == 0, "all files are as they should be");
  }

  // The launcher that the walk itself started last. The one that the updater starts is not
  // recorded, so the last step waits for its window to go and not for a process.
  pid_t launcher_ = 0;
  CRect frame_;

 private:
  // Must stay before server_, which is built from it: members are initialised in the order of
  // declaration.
  const std::string served_ = GetFolder() + "/served";
  StandInServer server_{ToInnerPath(served_)};
};

}  // namespace

// Each step begins with the windows and files that the one before left, so none can be moved or
// dropped alone. The offer is found, put off, held up by an unsaved theme, cancelled during the
// download, and at last installed.
TEST(Tour, SuiteUpdate) {
  Walk walk;
  walk.Step("found", [&] {
    walk.Open();
    Tour::WaitFor("what the server says", [&] { return walk.GetSetting(L"LastVersion") == L"1.1.0"; });
    walk.PressKey("alt+F4");
    Tour::WaitForSuccess(walk.launcher_);
  });

  walk.Step("asked", [&] {
    // Open() would wait for the start page, but here the question comes first and is answered in
    // the next step.
    walk.launcher_ = walk.StartLauncher();
    walk.WaitForWindow(kQuestion);
    usleep(300'000);
  });
  walk.Step("later", [&] {
    walk.ClickIn(kQuestion, kLater);
    walk.WaitForLauncher();
  });

  walk.Step("unsaved", [&] {
    walk.ExpectChange("the editor", kPhone, [&] { walk.Click(kNew); });
    usleep(500'000);
    walk.ExpectChange("the colours", kMiddle, [&] { walk.Click(kTextColour); });
    walk.ExpectChange("the new colour", kPhone, [&] {
      walk.Click(kGold);
      walk.Click(kConfirm);
    });
    walk.AskForUpdate();
    usleep(300'000);
  });
  walk.Step("what about the theme", [&] {
    walk.ExpectChange("a question", kMiddle, [&] {
      walk.ClickIn(kQuestion, kNow);
      walk.WaitUntilGone(kQuestion);
    });
    usleep(300'000);
  });
  walk.Step("stay", [&] {
    walk.PressKey("Escape");
    usleep(500'000);
    Tour::Expect(Walk::IsRunning(walk.launcher_) && !walk.IsUpdaterRunning(), "the launcher is there, and no updater");
  });

  walk.Step("download", [&] {
    walk.AskForUpdate();
    walk.ClickIn(kQuestion, kNow);
    walk.WaitUntilGone(kQuestion);
    usleep(300'000);
    walk.Click(kDoNotSave);
    walk.WaitForWindow(kUpdater);
    Tour::WaitForSuccess(walk.launcher_);
    sleep(4);
  });
  walk.Step("cancelled", [&] {
    walk.ClickIn(kUpdater, kCancel);
    Tour::WaitFor("the end of what was fetched", [&] { return !fs::exists(walk.GetProgramFolder() + "/update"); });
    Tour::Expect(walk.GetSetting(L"CurrentVersion") == L"1.0.0", "it is the old version");
  });

  walk.Step("again", [&] {
    walk.PressKey("Return");
    Tour::WaitFor("the end of the updater", [&] { return !walk.IsUpdaterRunning(); });
    // Copied between two runs: the updater has ended, so nothing changes meanwhile, and the
    // launcher that leads to the real update has not started yet.
    walk.KeepFormer();
    walk.Offer("");
    walk.launcher_ = walk.StartLauncher();
    walk.ClickIn(kQuestion, kNow);
    walk.WaitForWindow(kUpdater);
    Tour::WaitFor("the new version", [&] { return walk.GetSetting(L"CurrentVersion") == L"1.1.0"; });
    Tour::WaitForSuccess(walk.launcher_);
    usleep(1'500'000);
  });
  walk.Step("new", [&] {
    walk.WaitForLauncher();
    Tour::WaitFor("the end of the updater", [&] { return !walk.IsUpdaterRunning(); });
    walk.CheckFiles();
  });
  walk.Step("about it", [&] {
    walk.ChooseInMore(kAbout);
    usleep(500'000);
  });
  walk.Step("newest", [&] {
    walk.PressKey("Escape");
    walk.ExpectChange("a message", kMiddle, [&] { walk.ChooseInMore(kSuiteUpdate); });
    sleep(1);
  });
  walk.Step("for a model", [&] {
    walk.PressKey("Return");
    usleep(300'000);
    walk.Click(kMenu);
    usleep(300'000);
    walk.Click(kMenuModules);
    sleep(2);  // wait until the manager covers the start page
    Tour::WaitFor("the rows", [&] { return walk.CountColours(kLastButtons + walk.frame_.TopLeft()) > 20; });
    walk.ExpectChange("a warning", kMiddle, [&] { walk.Click(kInstallNorvane); });
    usleep(500'000);
    // Step saves one picture, at its end, so the warning needs its own. The 13 is the number of
    // this step and has to change when a step is added before it.
    walk.SavePicture(walk.GetFolder() + "/13 for a model, warning.png");
    walk.ExpectChange("the message", kMiddle, [&] { walk.PressKey("Return"); });
    sleep(1);
  });
  walk.Step("the end", [&] {
    for (const char* key : {"Return", "alt+F4"}) {  // closes the message, and then the manager
      walk.PressKey(key);
      usleep(500'000);
    }
    walk.PressKey("alt+F4");
    walk.WaitUntilGone("Velmora");
  });
}
