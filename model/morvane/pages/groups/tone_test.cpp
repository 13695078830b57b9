/*
 * Drives the tone page with clicks and reads its state back as one short text. Open builds a phone
 * and a page on it, Press clicks a button and lets the messages run, and See and GetPath tell what
 * the user sees and what the theme holds. Message boxes and the tone chooser are replaced by
 * functions that use the fixture's members, so a test must set chosen before it presses Browse.
 */
#include "model/morvane/pages/groups/tone.h"

#include <gtest/gtest.h>

#include "controls/testing/gallery.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "model/morvane/themedata/editor_services.h"
#include "platform/sound/sound.h"
#include "platform/sound/testing/tones.h"

namespace morvane {
namespace {

// Counts on from 1024, so kReset is 1027; the values must match those in tone.cpp.
enum : int { kPlay = 1024, kBrowse, kStop, kReset, kCaption = 1142 };

struct TonePage : testing::Test {
  TonePage() {
    GetEditorServices().setThemeSaved = [this](bool saved) { isSaved = saved; };
    GetPageServices().ask = [this](const CString& text, UINT) { return message = text, IDOK; };
    GetPageServices().chooseTone = [this](CWnd*) { return chosen; };
  }
  // The installed functions hold a pointer to this fixture, so they must be gone before it is.
  ~TonePage() override {
    GetPageServices() = services;
    GetEditorServices() = {};
  }

  void Open(const CString& path) {
    // Assigning alone would make the new phone while the old one still exists.
    phone.reset();
    phone = std::make_unique<TestPhone>(
        "<SCREEN SCRID='MMI_SCRCATEGORY52_ID'><CONTROLSET NAME='BASIC_CONTROL_SET'><CONTROL NAME='AUDIO_CONTROL'>" +
        (path.IsEmpty() ? "" : "<TONE ToneId='7' ToneString='calls' TonePath='" + ToUtf8(path) + "'/>") +
        "</CONTROL></CONTROLSET></SCREEN>");
    page = std::make_unique<CTabToneDlg>();
    page->Attach(nullptr, nullptr);
    ASSERT_TRUE(page->Create(page->GetDialog(), &host));
    page->ShowWindow(SW_SHOW);
  }
  void Press(int button) {
    // Cleared, so that a test does not take the message of an earlier press for a new one.
    message = L"";
    PumpMessages();
    Click(page->GetDlgItem(button)->m_hWnd, {5, 5});
    PumpMessages();
  }
  // The letters of the enabled buttons, and the shown name.
  CString See() const {
    // "PBR calm.wav" means that Play, Browse and Reset are enabled and Stop is not. A hidden
    // caption adds nothing, not even the space.
    CString state, name;
    for (const auto& [button, letter] : {std::pair(kPlay, L"P"), {kStop, L"S"}, {kBrowse, L"B"}, {kReset, L"R"}})
      if (page->GetDlgItem(button)->IsWindowEnabled()) state += letter;
    page->GetDlgItemText(kCaption, name);
    return page->GetDlgItem(kCaption)->IsWindowVisible() ? state + L" " + name : state;
  }
  CString GetPath() const {
    return CScreenManager::LoadScreenDetails(page->GetScreenId()).controlSets[0].controlList[0].tones[0].TonePath;
  }

  // Members are initialised before the constructor's body runs, so this copy holds the functions
  // from before they were replaced.
  const PageServices services = GetPageServices();
  controls::TestSkin skin;
  controls::TestHost host{{640, 300}};
  const TestFolder folder;
  const CString calm = folder.Write(L"calm.wav", WaveOf(2000));
  std::unique_ptr<TestPhone> phone;
  std::unique_ptr<CTabToneDlg> page;
  CString chosen, message;
  bool isSaved = true;
};

TEST_F(TonePage, PlaysUntilItIsStoppedOrHidden) {
  Open(calm);
  EXPECT_EQ(See(), L"PBR calm.wav");
  Press(kPlay);
  EXPECT_EQ(See(), L"S Playing - calm.wav");
  Press(kStop);
  EXPECT_EQ(See(), L"PBR calm.wav");
  page->SendMessage(MM_MCINOTIFY, MCI_NOTIFY_SUCCESSFUL);  // the notice comes late
  // A wrong repeat would start after 20 ms, well within the 100 ms watched here.
  EXPECT_FALSE(PumpUntil([this] { return See() != L"PBR calm.wav"; }, 100));
  Press(kPlay);
  page->ShowWindow(SW_HIDE);
  page->ShowWindow(SW_SHOW);
  EXPECT_EQ(See(), L"PBR calm.wav");
  EXPECT_TRUE(isSaved);

  Press(kPlay);
  // With the file gone the repeat fails in OnTimer, which keeps the name and so leaves Play
  // enabled. The next press then meets the check in OnPlay.
  DeleteFile(calm);
  page->SendMessage(MM_MCINOTIFY, MCI_NOTIFY_SUCCESSFUL);  // the tone starts again
  EXPECT_TRUE(PumpUntil([this] { return See() == L"PBR calm.wav"; }));
  Press(kPlay);
  EXPECT_EQ(message, L"File not found!");
}

TEST_F(TonePage, TakesAnotherToneAndGivesTheFirstOneBack) {
  const CString kept = L"Incoming_call_tone.";
  // The file large.mid is one byte over the limit, so it is refused before anything is applied, as
  // is a.txt. But broken.wav is imported and fails only when played, so it leaves an empty path
  // and an unsaved theme.
  const struct {
    const wchar_t* file;
    std::string bytes;
    const wchar_t *message, *seen, *path;  // empty: no tone; null: unchanged
  } cases[] = {
      {L"new.wav", WaveOf(3000), L"", L"S Playing - Incoming_call_tone.wav", L"wav"},
      {L"new.mid", kMidi, L"", L"S Playing - Incoming_call_tone.mid", L"mid"},
      {L"new.mp3", "any", L"MP3 files are supported on the phone but \ncan't be played/verified on the current tool!",
       L"BR Incoming_call_tone.mp3", L"mp3"},
      {L"large.mid", std::string(102'401, 'x'), L"Mid File size exceed 100 KB!", L"PBR calm.wav", nullptr},
      {L"a.txt", "text", L"File type error!", L"PBR calm.wav", nullptr},
      {L"broken.wav", "RIFFsizeWAVEfmt 1234 and so on", L"Tone file corrupted!", L"BR", L""},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(ToUtf8(c.file));
    Open(calm);
    isSaved = true;
    chosen = folder.Write(c.file, c.bytes);
    Press(kBrowse);
    EXPECT_EQ(message, c.message);
    EXPECT_EQ(See(), c.seen);
    EXPECT_EQ(GetPath(), !c.path ? calm : *c.path ? GetModulePaths().temp + kept + c.path : CString());
    EXPECT_EQ(isSaved, !c.path);
    // Reset is disabled while a tone plays, so Stop has to come first.
    Press(kStop);
    Press(kReset);
    EXPECT_EQ(See(), L"PBR calm.wav");
    EXPECT_EQ(GetPath(), calm);
  }
  chosen = L"";
  Press(kBrowse);
  EXPECT_EQ(See() + message, L"PBR calm.wav") << "cancelled";
}

// All imported tones have the same path.
TEST_F(TonePage, AnImportedToneComesBackAfterTheNext) {
  const std::string first = WaveOf(2500);
  for (const CString ending : {L"mp3", L"wav"}) {
    Open(calm);
    chosen = folder.Write(L"first." + ending, first);
    Press(kBrowse);
    page->DestroyWindow();  // while the tone plays
    // The second window reads the imported file as its opening tone and forgets that it was
    // imported. An mp3 then has no name, and Reset is disabled until the next import.
    ASSERT_TRUE(page->Create(page->GetDialog(), &host));
    page->ShowWindow(SW_SHOW);
    EXPECT_EQ(See(), ending == L"wav" ? L"PBR Incoming_call_tone.wav" : L"B");
    chosen = folder.Write(L"next." + ending, WaveOf(3000));
    Press(kBrowse);
    Press(kStop);
    Press(kReset);
    std::string bytes;
    // Both imports have the same path, so only the bytes show that the first one is back.
    EXPECT_TRUE(ReadWholeFile(GetPath(), bytes) && bytes == first) << ToUtf8(ending);
  }

  // Bypasses the page, so that LoadSections finds a path other than the one in m_tone.
  CScreenManager::SetTonePath(page->GetScreenId(), L"7", calm);
  page->LoadSections();
  EXPECT_EQ(See(), L"PBR calm.wav") << "that of another theme";
}

TEST_F(TonePage, OpensWhateverThePhoneHas) {
  Open(L"");
  EXPECT_EQ(See(), L"") << "no tone";
  Open(folder / L"a.mp3");
  EXPECT_EQ(See(), L"B") << "it cannot be heard here";
}

const controls::GalleryEntry tonePage(L"CTabToneDlg", [](controls::Gallery& gallery) {
  const PagePhone phone;
  CTabToneDlg page;
  page.Attach(nullptr, nullptr);
  page.Create(page.GetDialog(), &gallery.host());
  page.SetWindowPos(nullptr, 360, 160, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
  // The high word is 0, which is BN_CLICKED, so OnCommand takes this for a click on Play.
  page.SendMessage(WM_COMMAND, kPlay);
  gallery.Show(L"playing", page);
});

}  // namespace
}  // namespace morvane
