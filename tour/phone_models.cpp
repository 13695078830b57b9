// Phone models: shows, installs, upgrades, changes and removes them.
#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "platform/files/path.h"
#include "tour/model_offer.h"
#include "tour/tour.h"

namespace fs = std::filesystem;

namespace {

// Points in the launcher's window, from its corner.
const CPoint kTitleBar(560, 80), kMenu(919, 76), kMenuModules(919, 103), kMenuChange(919, 133), kNew(45, 50);
const CPoint kTextColour(374, 620), kIvory(296, 327), kConfirmColour(650, 601);
const CRect kStartPage(210, 284, 490, 564), kPhone(40, 204, 277, 628);
// Offsets from the launcher's corner, like the points above. The second entry is dorvane's while
// morvane and dorvane are the installed models, which the steps "change" and "damaged" rely on.
const CPoint kFirstModel(714, 180), kSecondModel(814, 180);  // in the drop-down of models
// Points in the module manager.
const CPoint kManager(22, 70), kCloseManager(969, 19), kNumber(47, 52), kField(800, 52), kEmptyHeading(300, 15);
const CPoint kInstallButton(802, 42), kUninstallButton(911, 42), kDetails(480, 78);  // from the corner of a model's row
const CRect kRowButtons(750, 20, 960, 62);
// The rows in the order in which the manager lists them. OnRow multiplies the value by the height
// of a row, so a new model must go in at its place in the list.
enum Row { kMorvane, kDorvane, kNorvane, kSelvane, kTilvane, kUlvane };
// Points in the pop-ups, and the corner of a pop-up.
const CPoint kPopup(274, 302), kPauseButton(441, 161), kClosePopup(453, 18), kLater(38, 122), kConfirm(241, 175);

// Reads the bytes unchanged. A file that cannot be opened gives an empty string, not an error.
std::string ReadFile(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

// Drives the launcher by mouse and keyboard against a local server, and judges it by window
// titles, pixels and files. Points are given from the launcher's corner and turned into screen
// points by On, which needs frame_ to be up to date.
class PhoneWalk : public Tour {
 public:
  // Prepares everything the launcher reads at its start: the offer on the server, a copy of the
  // program folder and settings that lead to the server. The server must exist before the settings
  // are written, as they are made from it.
  PhoneWalk() : Tour("phone_models"), served_(GetFolder() + "/server") {
    // Requests to the local server must not go through a proxy set in the environment.
    setenv("no_proxy", "127.0.0.1", 1);
    // Files of an earlier run would otherwise still be on offer.
    fs::remove_all(served_);
    fs::create_directories(served_);
    WriteModelOffer(ToInnerPath(served_));
    server_ =
        std::make_unique<StandInServer>(ToInnerPath(served_), [this](const auto& request) { return Answer(request); });
    CopyProgramFolder();
    const fs::path settings = fs::path(GetProgramFolder()) / "Ostrele.ini";
    std::string text = ReadFile(settings);
    // The server's settings go in front of the existing key. If the key is missing, find returns
    // npos and insert throws, so the walk ends here and not with a launcher that asks elsewhere.
    text.insert(text.find("DownloadHost="), GetServerSettings(*server_));  // the first value of a key is used
    // The temporary stream is closed at the end of the statement, so the file is complete before a
    // launcher can read it.
    std::ofstream(settings) << text;
    StartWindowManager();
  }

  CPoint On(CPoint place) const { return frame_.TopLeft() + place; }
  CRect On(CRect place) const { return place + frame_.TopLeft(); }
  // Rows are 90 high, and the first begins 128 below the manager's corner. For kNorvane, row 2,
  // the corner is (22 + 6, 70 + 128 + 180) = (28, 378) from the launcher's corner, and its install
  // button is at (830, 420).
  CPoint OnRow(Row row, CPoint place) const { return On(kManager) + CPoint(6, 128 + 90 * row) + place; }
  // Covers both buttons of a row. It has the same size for each row, so the pixels of two rows can
  // be compared directly.
  CRect Buttons(Row row) const { return kRowButtons + OnRow(row, {}); }

  // Keeps the language of the environment: without one, the desktop's tools cannot read Chinese titles.
  void Launch() { launcher_ = Start({"env", "SUITE_QUICK=1", GetProgramFolder() + "/Tavrix"}); }
  // Starts the launcher and takes its place on the screen. WaitForStartPage comes last because it
  // looks at a part of frame_.
  void Open() {
    Launch();
    frame_ = WaitForWindow("Velmora");
    WaitForStartPage();
  }
  void Quit() const {
    PressKey("alt+F4");
    WaitForSuccess(launcher_);
  }
  // Counts colours, as the pictures of a loaded start page have far more of them than an empty or
  // half drawn one. It also serves after a change of model, when the page is built again.
  void WaitForStartPage() const {
    WaitFor("the start page", [&] { return CountColours(On(kStartPage)) > 1000; });
  }
  void Choose(CPoint item) const {
    OpenMenu(On(item), [&] { Click(On(kMenu)); });
    Click(On(item));
  }
  // Returns as soon as the window is there, which can be before its rows. Steps that use a row
  // call WaitForRows next.
  void OpenManager() const {
    Choose(kMenuModules);
    WaitForWindow("组件管理");
  }
  // Looks at the last row of the enum, so that the rows above it have had their turn as well.
  void WaitForRows() const {
    WaitFor("the rows", [&] { return CountColours(Buttons(kUlvane)) > 20; });
  }
  void CloseManager() const {
    Click(On(kManager) + kCloseManager);
    WaitFor("the end of the manager", [&] { return !IsManagerOpen(); });
  }
  bool IsManagerOpen() const { return !FindWindow("组件管理").IsRectEmpty(); }

  // Whether a pop-up is open: it has a grey lower part, and stands in the middle of the manager.
  bool HasPopup() const { return (Look().Row(On(kPopup).y + 200)[On(kPopup).x + 15] & 0xFFFFFF) == 0xE7E7E7; }
  void ClickPopup(CPoint place) const { Click(On(kPopup) + place); }
  void WaitForPopup() const {
    WaitFor("a pop-up", [&] { return HasPopup(); });
  }
  void WaitForNoPopup() const {
    WaitFor("the manager without pop-ups", [&] { return !HasPopup(); });
  }
  // Waits for the window with this title, answers it, and waits until it has gone, so that the
  // next key or click cannot land in it.
  void Confirm(const std::string& message, const char* key = "Return") const {
    WaitForWindow(message);
    PressKey(key);
    WaitFor("the end of: " + message, [&] { return FindWindow(message).IsRectEmpty(); });
  }
  // Parks the mouse on an empty spot. A button under the mouse may look different, which would
  // spoil comparisons of pixels.
  void RestMouse() const { MoveMouse(On(kManager) + kEmptyHeading); }
  std::vector<uint32_t> GetButtonPixels(Row row) const {
    RestMouse();
    return GetPixels(Buttons(row));
  }

  // Checks that each installed model has its folder, and that no temporary files are left.
  void ExpectInstalled(const std::string& models) {
    const fs::path suite = GetProgramFolder(), list = fs::path(GetFolder()) / "installed.txt";
    // The paths are passed as $0 and $1 and not pasted into the command, so spaces in them do no
    // harm.
    const pid_t query =
        Desktop::Start({"sh", "-c", "sqlite3 \"$0\" 'SELECT model FROM modelList ORDER BY model' > \"$1\"",
                        suite / "phoneList.db", list});
    Expect(WaitForEnd(query) == 0, "the list of models can be read");
    std::string folders;
    // sqlite3 ends each row with a line break, so the expected text needs one after each model,
    // the last included: "dorvane\nmorvane\n".
    Expect(ReadFile(list) == models, "installed are " + models + "not " + ReadFile(list));
    std::vector<std::string> names;
    // An empty folder does not count as an installed model.
    for (const auto& entry : fs::directory_iterator(suite / "model"))
      if (entry.is_directory() && !fs::is_empty(entry)) names.push_back(entry.path().filename());
    // A directory is read in no particular order, while the expected list is sorted.
    std::sort(names.begin(), names.end());
    for (const std::string& name : names) folders += name + "\n";
    Expect(folders == models, "folders are there for " + models + "not for " + folders);
    for (const auto& entry : fs::recursive_directory_iterator(suite / "model")) {
      const std::string extension = entry.path().extension();
      Expect(extension != ".zip" && extension != ".bak", "nothing is left over: " + entry.path().string());
    }
  }
  // Looks for the model's library among the files mapped into the launcher. This works with
  // launcher_ because env replaces itself with the program and keeps the process id.
  bool IsLoaded(const std::string& model) const {
    return ReadFile("/proc/" + std::to_string(launcher_) + "/maps").find(model + ".dll") != std::string::npos;
  }

  // How /ulvane.zip is sent. Answer reads it at each request, so a step can change it while the
  // server runs; it is atomic because requests may be answered on another thread.
  std::atomic<StandInServer::Manner> ulvane_ = StandInServer::kSlow;
  std::unique_ptr<StandInServer> server_;
  pid_t launcher_ = 0;
  // The launcher's window on the screen. It must be set anew whenever the launcher starts again or
  // moves, or all clicks miss.
  CRect frame_;

 private:
  // Picks the manner of sending for two archives: dorvane's is always slow, so that its progress
  // can be watched and paused, and ulvane's follows ulvane_. Other requests get an empty optional,
  // which means no special reply.
  std::optional<StandInServer::Reply> Answer(const StandInServer::Request& request) const {
    const bool isSlow = request.path == "/dorvane.zip";
    if (!isSlow && request.path != "/ulvane.zip") return {};
    return StandInServer::Reply{200, ReadFile(served_ + request.path), "",
                                isSlow ? StandInServer::kSlow : ulvane_.load()};
  }

  const std::string served_;
};

}  // namespace

// One launcher and one folder serve the whole test, and each step starts from what the one before
// left behind: dorvane stays installed, the manager open or closed. Steps cannot be reordered or
// left out.
TEST(Tour, PhoneModels) {
  PhoneWalk walk;
  std::vector<uint32_t> install, all;

  walk.Step("manager", [&] {
    walk.Open();
    walk.OpenManager();
    walk.WaitForRows();
    // The look of a row that offers only installation. Later steps compare with it to see that a
    // model is not, or no longer, installed.
    install = walk.GetButtonPixels(kNorvane);
    Tour::Expect(walk.GetButtonPixels(kTilvane) == install, "models that are not installed look alike");
    Tour::Expect(walk.GetButtonPixels(kMorvane) != install, "morvane can be upgraded and removed");
  });

  // The left part of the rows, without the buttons: it ends 750 from the manager's corner, and the
  // buttons begin at 6 + 750 = 756. It is computed once, so it holds only until the window moves.
  const CRect rows = walk.On(CRect(kManager + CPoint(10, 130), CSize(740, 500)));
  // Does the work and waits until the rows look different. The mouse rests at the same spot for
  // both pictures, so its own effect does not count as a change.
  const auto changes = [&](const std::string& what, const std::function<void()>& work) {
    walk.RestMouse();
    const auto before = walk.GetPixels(rows);
    work();
    walk.RestMouse();
    Tour::WaitFor(what, [&] { return walk.GetPixels(rows) != before; });
  };
  // Needs the picture that "search" stores in all, so it cannot be used before that.
  const auto comeBack = [&] { Tour::WaitFor("all models", [&] { return walk.GetPixels(rows) == all; }); };

  walk.Step("search", [&] {
    sleep(1);  // until the pictures of the phones have arrived
    all = walk.GetPixels(rows);
    walk.Click(walk.On(kManager) + kField);
    walk.Type("NORV");
    changes("norvane alone", [&] { walk.PressKey("Return"); });
    walk.SavePicture(walk.GetFolder() + "/02 search, found.png");
    walk.PressKey("Escape");
    comeBack();
  });

  walk.Step("upgradable", [&] {
    changes("morvane alone", [&] { walk.Click(walk.On(kManager) + kNumber); });
    walk.SavePicture(walk.GetFolder() + "/03 upgradable, found.png");
    // The same number switches the filter off again.
    walk.Click(walk.On(kManager) + kNumber);
    walk.RestMouse();
    comeBack();
  });

  walk.Step("requirements", [&] {
    changes("the pop-up", [&] { walk.Click(walk.OnRow(kNorvane, kDetails)); });
    walk.SavePicture(walk.GetFolder() + "/04 requirements, open.png");
    walk.Click(walk.On(kManager) + kEmptyHeading);
    comeBack();
  });

  walk.Step("too new", [&] {
    changes("the warning", [&] { walk.Click(walk.OnRow(kNorvane, kInstallButton)); });
    walk.SavePicture(walk.GetFolder() + "/05 too new, warning.png");
    walk.PressKey("Escape");
    comeBack();
    // The refused installation must leave the row as it was.
    Tour::Expect(walk.GetButtonPixels(kNorvane) == install, "nothing has changed");
  });

  walk.Step("install, later", [&] {
    walk.Click(walk.OnRow(kDorvane, kInstallButton));
    walk.WaitForPopup();
    const CRect bar(walk.On(kPopup) + CPoint(30, 110), CSize(420, 40));
    // Whether the bar changes within 1.5 seconds from now. Each call takes a new first picture, so
    // it can be asked again after a pause.
    const auto moves = [&] {
      const auto before = walk.GetPixels(bar);
      return Desktop::WaitUntil([&] { return walk.GetPixels(bar) != before; }, 1500);
    };
    Tour::WaitFor("progress", moves);
    walk.ClickPopup(kPauseButton);
    // Gives the bar time to draw what had arrived before the pause.
    usleep(500'000);
    Tour::Expect(!moves(), "the bar stands still while paused");
    walk.SavePicture(walk.GetFolder() + "/06 install, paused.png");
    walk.ClickPopup(kPauseButton);
    Tour::Expect(moves(), "it goes on");
    walk.WaitForWindow("已完成ZOLT dorvaneririv的安装");
    // Chosen before confirming, so the launcher keeps its present model. The step "install, now"
    // leaves it out and gets the new model at once.
    walk.ClickPopup(kLater);
    walk.SavePicture(walk.GetFolder() + "/06 install, later.png");
    walk.ClickPopup(kConfirm);
    walk.WaitForNoPopup();
    walk.ExpectInstalled("dorvane\nmorvane\n");
  });

  walk.Step("cancel", [&] {
    walk.Click(walk.OnRow(kUlvane, kInstallButton));
    walk.WaitForPopup();
    sleep(1);
    walk.ClickPopup(kClosePopup);
    walk.Confirm("是否取消下载？");
    // The slow download would still be running, so the dialog may not wait for its end.
    Tour::Expect(Desktop::WaitUntil([&] { return !walk.HasPopup(); }, 1000), "the dialog is gone at once");
    Tour::Expect(walk.GetButtonPixels(kUlvane) == install, "it can be installed");
  });

  walk.Step("broken", [&] {
    // From here on the transfer of ulvane breaks off on the way, which must give a message of its
    // own, different from that for selvane's faulty download.
    walk.ulvane_ = StandInServer::kCut;
    walk.Click(walk.OnRow(kUlvane, kInstallButton));
    walk.Confirm("网络连接已断开!");
    walk.WaitForNoPopup();
    walk.Click(walk.OnRow(kSelvane, kInstallButton));
    walk.Confirm("文件下载出错");
    walk.WaitForNoPopup();
    for (const Row row : {kUlvane, kSelvane}) Tour::Expect(walk.GetButtonPixels(row) == install, "it can be installed");
    walk.ExpectInstalled("dorvane\nmorvane\n");
  });

  walk.Step("upgrade", [&] {
    walk.CloseManager();
    walk.Click(walk.On(kNew));
    Tour::WaitFor("the editor", [&] { return walk.CountColours(walk.On(kPhone)) > 3000; });
    // Changes a colour in the editor, so that there is unsaved work when the upgrade begins and
    // the launcher has to ask about it.
    for (const CPoint place : {kTextColour, kIvory, kConfirmColour}) {
      sleep(1);
      walk.Click(walk.On(place));
    }
    sleep(1);
    walk.OpenManager();
    walk.WaitForRows();
    // The question appears here. It is recognised by changed pixels, and the picture before must
    // be taken ahead of the click.
    const CRect middle = walk.On(CRect(480, 340, 550, 420));
    const auto before = walk.GetPixels(middle);
    walk.Click(walk.OnRow(kMorvane, kInstallButton));
    Tour::WaitFor("the question", [&] { return walk.GetPixels(middle) != before; });
    walk.SavePicture(walk.GetFolder() + "/09 upgrade, question.png");
    walk.PressKey("n");
    walk.Confirm("更新完毕");
    Tour::WaitFor("the end of the manager", [&] { return !walk.IsManagerOpen(); });
    walk.WaitForStartPage();
    // The upgrade must have replaced the files themselves, so they are compared byte for byte with
    // those on offer.
    for (const std::string file : {"new.png", "new.txt"}) {
      const std::string fresh = walk.GetProgramFolder() + "/model/morvane/Resource/" + file;
      Tour::Expect(ReadFile(fresh) == ReadFile(walk.GetFolder() + "/server/" + file), file + " is the new one");
    }
    walk.ExpectInstalled("dorvane\nmorvane\n");
  });

  walk.Step("change", [&] {
    walk.Choose(kMenuChange);
    usleep(500'000);
    walk.MoveMouse(walk.On(kSecondModel));
    usleep(300'000);
    walk.SavePicture(walk.GetFolder() + "/10 change, menu.png");
    walk.Click(walk.On(kSecondModel));
    // Both halves matter: the new library is mapped, and the old one has been let go.
    Tour::WaitFor("dorvane", [&] { return walk.IsLoaded("dorvane") && !walk.IsLoaded("morvane"); });
    walk.WaitForStartPage();
  });

  walk.Step("install, now", [&] {
    walk.OpenManager();
    walk.WaitForRows();
    walk.Click(walk.OnRow(kTilvane, kInstallButton));
    walk.WaitForWindow("已完成ZOLT tilvaneririv的安装");
    walk.ClickPopup(kConfirm);
    Tour::WaitFor("tilvane", [&] { return walk.IsLoaded("tilvane") && !walk.IsManagerOpen(); });
    walk.WaitForStartPage();
  });

  walk.Step("remove", [&] {
    walk.OpenManager();
    walk.WaitForRows();
    walk.Click(walk.OnRow(kTilvane, kUninstallButton));
    walk.Confirm("需要卸载tilvane的所有组件吗？");
    walk.Confirm("已成功将tilvane组件卸载!");
    Tour::WaitFor("the button", [&] { return walk.GetButtonPixels(kTilvane) == install; });
    walk.ExpectInstalled("dorvane\nmorvane\n");
    walk.CloseManager();
    // The removed model was the one in use. Which of the two others takes its place is left open.
    Tour::WaitFor("another model", [&] { return walk.IsLoaded("morvane") || walk.IsLoaded("dorvane"); });
    walk.WaitForStartPage();
  });

  walk.Step("move", [&] {
    walk.OpenManager();
    walk.WaitForRows();
    const CPoint by(-100, 50);
    const CRect frame = walk.frame_, manager = walk.FindWindow("组件管理");
    walk.Drag(walk.On(CPoint(560, 30)), walk.On(CPoint(560, 30)) + by);
    // Also renews frame_, so that later clicks find the window at its new place.
    const auto isThere = [&] {
      walk.frame_ = walk.FindWindow("Velmora");
      // The window manager may move the window by a pixel.
      const CSize off = walk.frame_.TopLeft() - (frame.TopLeft() + by);
      return std::abs(off.cx) <= 1 && std::abs(off.cy) <= 1;
    };
    Tour::WaitFor("the main window at its new place", isThere);
    usleep(500'000);
    Tour::Expect(isThere(), "it stops with the mouse");
    // Uses the distance the window really moved, not the one asked for. If it went by (-99, 50),
    // the manager must have done so too.
    const CRect along = manager + CPoint(walk.frame_.left - frame.left, walk.frame_.top - frame.top);
    Tour::Expect(walk.FindWindow("组件管理") == along, "the manager comes along");
  });

  walk.Step("offline", [&] {
    walk.PressKey("alt+F4");
    walk.CloseManager();
    walk.Quit();
    // The server stops only after the launcher has ended, so the next start finds no server at
    // all.
    walk.server_->End();
    walk.Open();
    walk.OpenManager();
    walk.WaitForWindow("无法连接服务器，请检查您的网络连接");
    walk.SavePicture(walk.GetFolder() + "/14 offline, message.png");
    walk.Confirm("无法连接服务器，请检查您的网络连接");
  });

  walk.Step("online again", [&] {
    walk.CloseManager();
    // The settings are not written again, so the server has to come back where the running
    // launcher expects it.
    walk.server_->Start();
    walk.OpenManager();
    walk.WaitForRows();
  });

  walk.Step("damaged", [&] {
    walk.CloseManager();
    walk.Choose(kMenuChange);
    usleep(500'000);
    // Makes dorvane the model in use, so that the next start tries to load the library damaged
    // below.
    walk.Click(walk.On(kSecondModel));
    Tour::WaitFor("dorvane", [&] { return walk.IsLoaded("dorvane"); });
    walk.WaitForStartPage();
    walk.Quit();
    // Done after Quit, because cutting a file that is still mapped would crash the program that
    // uses it.
    fs::resize_file(walk.GetProgramFolder() + "/model/dorvane/dorvane.dll", 0);
    // Open would not do here: the message comes before the main window, and without a model there
    // is no start page to wait for.
    walk.Launch();
    walk.WaitForWindow("Tavrix");
    usleep(300'000);
    walk.SavePicture(walk.GetFolder() + "/16 damaged, message.png");
    walk.PressKey("Return");
    walk.frame_ = walk.WaitForWindow("Velmora");
    walk.Click(walk.On(kNew));  // without a model there is no such button
  });

  walk.Step("mended", [&] {
    walk.OpenManager();
    walk.WaitForRows();
    // Removal must work although the library is empty; the fresh installation then brings back a
    // model that loads.
    walk.Click(walk.OnRow(kDorvane, kUninstallButton));
    walk.Confirm("需要卸载dorvane的所有组件吗？");
    walk.Confirm("已成功将dorvane组件卸载!");
    Tour::WaitFor("the button", [&] { return walk.GetButtonPixels(kDorvane) == install; });
    walk.Click(walk.OnRow(kDorvane, kInstallButton));
    walk.WaitForWindow("已完成ZOLT dorvaneririv的安装");
    walk.ClickPopup(kConfirm);
    Tour::WaitFor("dorvane", [&] { return walk.IsLoaded("dorvane") && !walk.IsManagerOpen(); });
    walk.WaitForStartPage();
    walk.ExpectInstalled("dorvane\nmorvane\n");
  });
}
