// Behaviour and looks of the dialogs. The pictures are in build/check/manager/.
#include "launcher/install/install_dlgs.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "launcher/install/install_complete_dlg.h"
#include "launcher/testing/model_server.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/thread/thread.h"

using controls::TestSkin;
using controls::operator==;

namespace tavrix {
namespace {

// The close button is hit inside the rectangle from AddCloseButton, x 443 to 478 and y 10 to 29.
// Change them together.
const CPoint kPauseButton(441, 161), kCloseButton(453, 18);

// Serves a package with one DLL, and leaves a stray file in the model's folder, which shows later
// whether the folder was emptied.
struct InstallDialogs : controls::DialogTest, ModelServer {
  InstallDialogs() {
    served.Write(L"in\\a.dll", std::string(50000, 'a'));
    WriteArchive(served / L"in", served / L"a.zip");
    folder.Write(L"model\\a\\old", "x");
  }
  // The handle is tested first: without a window it is null, and so can be the active window, and
  // the two would compare equal.
  static bool IsOpen(const CWnd& dialog) { return dialog.m_hWnd && GetActiveWindow() == dialog.m_hWnd; }
  // A message box or question is open over the dialog.
  static bool IsAsked(const CWnd& dialog) {
    return dialog.m_hWnd && GetActiveWindow() && GetActiveWindow() != dialog.m_hWnd;
  }

  // The trouble is a part of the address by which the test server chooses how to misbehave. The
  // result is dereferenced at once, which needs a plain model name and a folder that can be made.
  ModuleDownloadInfo Prepare(const wchar_t* trouble = L"") const {
    return *PrepareModuleDownload(AddressOf(L"a.zip", trouble), L"a");
  }
};

// Takes one dialog through a pause, a declined cancel, a resumed download and a confirmed cancel.
// The steps are only queued here; they are carried out while Run is showing the dialog.
TEST_F(InstallDialogs, APausedDownloadStaysSoUntilItIsContinuedOrCancelled) {
  CModleInstallDlg dialog(Prepare(L"/slow"), &main);
  const auto bar = [&] { return Look(dialog, CRect(0, 110, 483, 150)); };
  // True when the picture of the bar stays the same for 400 ms.
  const auto stands = [&] {
    const Surface before = bar();
    return !PumpUntil([&] { return !(bar() == before); }, 400);
  };
  std::optional<Surface> paused;
  DWORD cancelled = 0;
  // The first request is the connection check and the second the package, so with two of them the
  // download has begun.
  user.When([&] { return IsOpen(dialog) && server.GetRequests().size() == 2; }, [&] { Click(dialog, kPauseButton); })
      .Then([&] {
        while (!stands()) {
        }  // a progress message may still come
        paused.emplace(bar());
        Click(dialog, kCloseButton);
      })
      .When([&] { return IsAsked(dialog); }, [] { PressKey(VK_ESCAPE); })
      .When([&] { return IsOpen(dialog); },
            [&] {
              // Declining the question must not resume the download: the bar neither moves nor
              // differs from the picture taken before the question.
              EXPECT_TRUE(stands());
              EXPECT_TRUE(bar() == *paused);
              Click(dialog, kPauseButton);
              EXPECT_TRUE(PumpUntil([&] { return !(bar() == *paused); }));
              Click(dialog, kCloseButton);
            })
      .When([&] { return IsAsked(dialog); },
            [&] {
              cancelled = GetTickCount();
              PressKey(VK_RETURN);
            });
  EXPECT_EQ(dialog.Run(), kCancelled);
  // If the last step was not reached, cancelled is still 0 and the difference is the whole tick
  // count, so this check normally fails as well.
  EXPECT_LT(GetTickCount() - cancelled, kAtOnce);
  EXPECT_TRUE(NamesOf(L"a").empty());
}

TEST_F(InstallDialogs, AFailureIsShownOnce) {
  // A transfer that breaks off and one that the server refuses have different outcomes, and so
  // different messages.
  const struct {
    const wchar_t* trouble;
    Outcome outcome;
  } cases[] = {{L"/cut", kConnectionLost}, {L"/404", kDownloadFailed}};
  for (const auto& c : cases) {
    CModleInstallDlg dialog(Prepare(c.trouble), &main);
    int boxes = 0;
    user.When([&] { return IsAsked(dialog); }, [&] { ++boxes, PressKey(VK_RETURN); });
    EXPECT_EQ(dialog.Run(), c.outcome);
    EXPECT_EQ(boxes, 1);
  }
}

TEST_F(InstallDialogs, ASilentServerCanBeLeftAtOnce) {
  const std::string address = ToUtf8(server.GetAddress());
  for (const char* check :
       {"/online", "/silent/online"}) {  // the server does not send the package, or does not answer the check before it
    // Sends the connection check to the test server, so that the check itself can be made to hang.
    folder.Write(L"Ostrele.ini", "[url]\nInternetCheck=" + address + check + "\n");
    CModleInstallDlg dialog(Prepare(L"/silent"), &main);
    // The request at which the dialog hangs. If the check is answered, that is the package;
    // otherwise it is the check, and the package is not asked for.
    const std::string last = std::string(check) == "/online" ? "/silent/a.zip" : check;
    DWORD cancelled = 0;
    user.When(
            [&] { return IsOpen(dialog) && !server.GetRequests().empty() && server.GetRequests().back().path == last; },
            [&] { Click(dialog, kCloseButton); })
        .When([&] { return IsAsked(dialog); }, [&] { cancelled = GetTickCount(), PressKey(VK_RETURN); });
    EXPECT_EQ(dialog.Run(), kCancelled);
    EXPECT_LT(GetTickCount() - cancelled, kAtOnce);
  }
}

// The server ends while the question is open, so the transfer has failed before the user answers.
// A confirmed cancel hides that failure; a declined one lets it be shown, once.
TEST_F(InstallDialogs, NoFailureIsShownAfterACancel) {
  for (const bool isWanted : {true, false}) {
    CModleInstallDlg dialog(Prepare(L"/slow"), &main);
    // Earlier rounds may have left requests in the list, so the step waits for two more than there
    // were.
    const size_t before = server.GetRequests().size();
    int boxes = 0;
    user.When([&] { return IsOpen(dialog) && server.GetRequests().size() == before + 2; },
              [&] { Click(dialog, kCloseButton); })
        .When([&] { return IsAsked(dialog); }, [&] { server.End(), PressKey(isWanted ? VK_RETURN : VK_ESCAPE); })
        .When([&] { return IsAsked(dialog); }, [&] { ++boxes, PressKey(VK_RETURN); });
    EXPECT_EQ(dialog.Run(), isWanted ? kCancelled : kConnectionLost);
    EXPECT_EQ(boxes, !isWanted);
    // After a confirmed cancel the third step is still waiting. Left in place, it would answer the
    // question of the next round.
    user.ClearSteps();
    server.Start();
  }
}

// The stages build on each other: the upgrade replaces the DLL that the install unpacked, and the
// removal deletes the result.
TEST_F(InstallDialogs, InstallUpgradeAndRemoveAModel) {
  const ModuleDownloadInfo info = Prepare();
  EXPECT_EQ(CModleInstallDlg(info, &main).Run(), kComplete);
  EXPECT_EQ(CZipDlg(info, &main).Run(), kComplete);
  // Neither the stray file nor the package itself may be left beside the DLL.
  EXPECT_EQ(NamesOf(L"a"), std::vector<CString>({L"a.dll"}));

  served.Write(L"new", "new");
  WriteDocument(L"phoneList.xml", "<list/>");
  WriteDocument(L"modleManifest.xml", "<list><phone name='a'><file id='1'><version>1</version><location>" +
                                          ToUtf8(AddressOf(L"new")) +
                                          "</location><localPath>a\\a.dll</localPath></file></phone></list>");
  EXPECT_EQ(CPellorDlg(L"a", &main).Run(), kComplete);
  EXPECT_EQ(folder.Read(L"model\\a\\a.dll"), "new");
  // The manifest does not name model b, so there is nothing to fetch; the dialog says so in a box
  // that Enter closes.
  CPellorDlg newest(L"b", &main);
  user.When([&] { return IsAsked(newest); }, [] { PressKey(VK_RETURN); });
  EXPECT_EQ(newest.Run(), kUpToDate);

  EXPECT_EQ(CUnInstallMoudleDlg(L"a", &main).Run(), kComplete);
  EXPECT_FALSE(PathFileExists(folder / L"model\\a"));
}

TEST_F(InstallDialogs, AModelIsUsedNowUnlessTheUserChoosesLater) {
  // The first two points lie on the texts, the third on a radio button: (200, 125) is inside
  // kLaterPlace, and (38, 123) inside the button at x 30 to 46, y 115 to 131.
  const CPoint now(60, 70), later(200, 125), laterButton(38, 123), confirm(240, 178);
  const struct {
    std::function<void(HWND)> act;
    bool isNow;
  } cases[] = {
      {[&](HWND dialog) { Click(dialog, confirm); }, true},
      {[&](HWND dialog) { Click(dialog, later), Click(dialog, confirm); }, false},
      {[&](HWND dialog) { Click(dialog, laterButton), Click(dialog, confirm); }, false},
      {[&](HWND dialog) { Click(dialog, later), Click(dialog, now), Click(dialog, confirm); }, true},
      {[&](HWND dialog) { Click(dialog, now), PressKey(VK_ESCAPE); }, false},
  };
  for (const auto& c : cases) {
    CModelInstallCompleteDlg dialog(L"a", &main);
    user.When([&] { return IsOpen(dialog); }, [&] { c.act(dialog); });
    // The pointer difference prints the index of the failing case, from 0.
    EXPECT_EQ(dialog.AskToUseNow(), c.isNow) << &c - cases;
  }
}

// --- Looks

// Never finishes its work, so that a picture can be taken.
template <class Dialog>
class Still : public Dialog {
 public:
  using Dialog::Dialog;

 protected:
  Outcome Work(const TransferControl& control) override {
    // Shows 8 of 20 MB, which is 40 percent. The removal dialog has no PostBytes, hence the test
    // of the base class; this-> is needed because the base depends on the template parameter.
    if constexpr (std::is_base_of_v<CTransferDlg, Dialog>) this->PostBytes(8 << 20, 20 << 20);
    while (!control.IsStopped()) Sleep(10);
    return kCancelled;
  }
};

struct ModuleManagerInstall : testing::Test {
  // Saves a picture of the dialog after `time` ms.
  void Show(CDialog& dialog, const std::string& name, DWORD time = 0) {
    const DWORD start = GetTickCount();
    // The time lets a real download move its bar before the picture is taken.
    user.When([&, start, time] { return dialog.m_hWnd && dialog.IsWindowVisible() && GetTickCount() - start > time; },
              [&] {
                // Handles waiting messages first, so that outstanding paints are in the picture.
                PumpMessages();
                SavePicture(dialog, PICTURES_FOLDER "/" + ToUtf8(skin->files.name) + "-" + name + ".png");
                dialog.EndDialog(IDOK);
              });
    dialog.DoModal();
  }

  TestSkin night{TestSkin::kNight}, morning{TestSkin::kMorning};
  TestSkin* skin = nullptr;
  controls::TestHost main{{620, 420}, RGB(231, 231, 231)};
  CWinApp app;
  controls::TestUser user;
  ModelServer models;
};

TEST_F(ModuleManagerInstall, Dialogs) {
  std::filesystem::create_directories(PICTURES_FOLDER);
  app.m_pMainWnd = &main;
  // Only bytes, not an archive: the unzip dialog appears below as a Still and does not open it.
  // Sent slowly, 3 MB should last longer than the 1500 ms before a picture.
  models.served.Write(L"dorvane.zip", std::string(3 << 20, 'x'));
  const CString address = models.AddressOf(L"dorvane.zip", L"/slow");
  models.WriteDocument(L"phoneList.xml", "<list/>");
  models.WriteDocument(L"modleManifest.xml", "<list><phone name='morvane'><file id='1'><version>1</version><location>" +
                                                 ToUtf8(address) +
                                                 "</location><localPath>morvane\\a</localPath></file></phone></list>");
  const ModuleDownloadInfo info = *PrepareModuleDownload(address, L"dorvane");
  for (TestSkin* each : {&night, &morning}) {
    skin = each;
    // Comes before the dialogs are made, so that they are built with this skin.
    skin->Use();
    CModleInstallDlg download(info, &main);
    Show(download, "install", 1500);
    CPellorDlg upgrade(L"morvane", &main);
    Show(upgrade, "upgrade", 1500);
    // Still replaces Work, so isTidying_ keeps its first value, true, and the tidying text is
    // drawn.
    Still<CModleInstallDlg> tidying(info, &main);
    Show(tidying, "tidying");
    Still<CZipDlg> zip(info, &main);
    Show(zip, "unzip");
    Still<CUnInstallMoudleDlg> removal(L"tilvane", &main);
    Show(removal, "remove");
    CModelInstallCompleteDlg complete(L"dorvane", &main);
    Show(complete, "installed");
  }
}

}  // namespace
}  // namespace tavrix
