/*
 * Saves themes through SaveThemeFile and checks the archive, the messages and the editor's state
 * afterwards. The first tests save, start anew and open the file again to compare. Those of the
 * ThemeSave fixture disturb a save over an existing file, by failing writes, lost pictures, a
 * closed wait window or a killed process, and expect the old file unchanged unless the save
 * succeeds.
 */
#include "model/morvane/package/save_theme.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <thread>

#include "model/morvane/package/testing/theme.h"
#include "model/morvane/themedata/editor_state.h"
#include "platform/archive/archive.h"
#include "platform/files/tree.h"
#include "platform/testing/renamings.h"
#include "platform/testing/writes.h"
#include "platform/thread/thread.h"
#include "platform/xml/document.h"

using namespace morvane;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

// The messages as the user sees them: the theme was saved, and the theme's data is lost or damaged
// so that it cannot be saved.
const wchar_t kSaved[] = L"主题文件保存成功!";
const wchar_t kFailed[] = L"主题数据丢失或损坏\n\n不能保存主题文件!";
const std::string kPicture = "\x89PNG a picture";

std::vector<CString> NamesIn(const ArchiveReader& archive) {
  std::vector<CString> names;
  for (const ArchiveEntry& entry : archive.GetEntries()) names.push_back(entry.name);
  return names;
}

XmlNode ReadXml(const CString& package, const wchar_t* name) {
  std::string bytes;
  XmlDocument document;
  EXPECT_TRUE(ArchiveReader(package).Read(name, bytes, 1'000'000));
  EXPECT_TRUE(document.LoadBytes(bytes));
  return document.GetRoot();
}

// Lets unzip test the whole archive, as a check that does not depend on the program's own reader;
// exit code 0 means no errors.
bool IsWhole(const CString& package) {
  return system(("unzip -tqq '" + ToUtf8(ToShownPath(package)) + "'").c_str()) == 0;
}

}  // namespace

TEST(ThemeFile, ComesBackAsItWasSaved) {
  TestTheme theme;
  const CString file = theme / L"我的(Quenlo).theme";
  const CString author = L"安 <Ann>", summary = L"two lines:\n\"quotes\" & more";
  theme.ChangePicture(L"dock_id", kPicture);
  EXPECT_TRUE(SetThemeColorValue(L"date_text_color", L"0xFF102030"));
  GetPackageState().author = author;
  GetPackageState().summary = summary;
  // Clears the counters, so that the flush expected below can come only from this save.
  renamings = {};
  SaveThemeFile(file);
  EXPECT_GT(renamings.flushed, 0) << "a power cut must not take it";
  EXPECT_THAT(theme.TakeMessages(), ElementsAre(kSaved));
  EXPECT_TRUE(theme.IsSaved());
  EXPECT_EQ(GetPackageState().savedThemePath, file);
  const CString packageName = GetPackageName();

  EXPECT_TRUE(IsWhole(file));
  const ArchiveReader package(file);
  const auto names = NamesIn(package);
  for (const wchar_t* name : {L"themeInfo.xml", L"media.xml", L"icon_launch.png", L"android", L"com.android.mms",
                              L"picture/res/drawable-xxhdpi/wallpaper.png"}) {
    EXPECT_THAT(names, Contains(name));
  }
  EXPECT_THAT(names, Not(Contains(L"picture/res/drawable-hdpi/wallpaper.png"))) << "nothing has that size";
  ArchiveReader launcher(package, L"com.android.launcher");
  std::string colors;
  EXPECT_TRUE(launcher.Read(L"assets/colors.xml", colors, 1'000'000));
  EXPECT_THAT(colors, testing::HasSubstr(">0xFF102030<"));

  // Starts anew and checks that picture and colour are gone; otherwise the comparison after Open
  // could pass on leftovers.
  theme.StartNew();
  theme.SelectSize(L"1080", L"1920");
  EXPECT_NE(theme.GetPicture(L"dock_id"), kPicture);
  EXPECT_NE(GetColorByName(L"date_text_color"), L"0xFF102030");
  ASSERT_TRUE(theme.Open(file));
  EXPECT_EQ(theme.GetPicture(L"dock_id"), kPicture);
  EXPECT_EQ(GetColorByName(L"date_text_color"), L"0xFF102030");
  EXPECT_EQ(GetPackageState().author, author);
  EXPECT_EQ(GetPackageState().summary, summary);

  // Saves the opened theme once more. The version continues from the one that Open read, hence 2
  // below, and the package name must stay the same.
  SaveThemeFile(file);
  const XmlNode info = ReadXml(file, L"themeInfo.xml"), media = ReadXml(file, L"media.xml");
  EXPECT_EQ(info.SelectSingleNode(L"Summary").GetText(), summary);
  EXPECT_EQ(info.SelectSingleNode(L"VersionCode").GetText(), L"2");
  EXPECT_EQ(media.SelectSingleNode(L"deviceinfo").GetAttribute(L"VersionCode"), L"2");
  EXPECT_EQ(media.SelectSingleNode(L"deviceinfo").GetAttribute(L"PackageName"), packageName);
  const XmlNodeList sizes = info.SelectNodes(L"resolutionInfo/resolution");
  ASSERT_EQ(sizes.GetLength(), 1);
  EXPECT_EQ(sizes.GetItem(0).GetAttribute(L"name"), L"1920*1080");
  EXPECT_EQ(media.SelectNodes(L"*[@res_type='image']").GetLength(), 1) << "the phone's own travel unlisted";
}

// Each file must name the size it was made for. The large theme has no changed picture, so its
// size gets in only because a save marks the current one when none is in use.
TEST(ThemeFile, NamesItsOwnSizesOnly) {
  TestTheme theme;
  const CString large = theme / L"large.theme", small = theme / L"small.theme";
  GetPackageState().author = L"only this is new";
  SaveThemeFile(large);
  theme.StartNew();
  theme.SelectSize(L"540", L"960");
  theme.ChangePicture(L"dock_id", kPicture);
  SaveThemeFile(small);

  // Opening the large theme marks its size as edited. Loading the small one must clear that mark,
  // or the next save would name both sizes.
  ASSERT_TRUE(theme.Open(large));
  ThemeFileLoader loader;
  ASSERT_TRUE(OpenThemeFile(small, loader));
  EXPECT_EQ(loader.GetResolution(), L"960x540");
  SaveThemeFile(small);
  const XmlNodeList sizes = ReadXml(small, L"media.xml").SelectNodes(L"resolutionInfo/resolution");
  ASSERT_EQ(sizes.GetLength(), 1);
  EXPECT_EQ(sizes.GetItem(0).GetAttribute(L"name"), L"960x540");
}

// The program may be on a USB stick or a network disk.
TEST(ThemeFile, KeepsItsPicturesWhileAFolderOfThePhoneIsAway) {
  TestTheme theme;
  theme.ChangePicture(L"dock_id", kPicture);
  const std::filesystem::path work = ToMachinePath(GetModulePaths().workTree), phone = PHONE_FOLDER "/UTFiles/theme";
  std::filesystem::remove(work);  // a link to the whole phone
  // Rebuilds the work tree with the picture folder alone, so the folders of the other modules are
  // absent during the save.
  std::filesystem::create_directories(work / "theme");
  copy(phone / "picture", work / "theme/picture", std::filesystem::copy_options::recursive);
  SaveThemeFile(theme / L"x.theme");
  EXPECT_THAT(theme.TakeMessages(), ElementsAre(kSaved));

  theme.StartNew();
  ASSERT_TRUE(theme.Open(theme / L"x.theme"));
  EXPECT_EQ(theme.GetPicture(L"dock_id"), kPicture);
}

// An empty folder among the working pictures must not disturb a save, and previews land under
// picture/res. A preview callback that returns false fails the whole save.
TEST(ThemeFile, PackagesPreviewsAndStrayFolders) {
  TestTheme theme;
  CreateDirectoryPath(GetModulePaths().packageTemp + L"of an undone import\\res");
  GetEditorServices().savePreviewImages = [](const CString& folder) {
    return CreateDirectoryPath(folder + L"drawable-xxhdpi") &&
           ReplaceWholeFile(folder + L"drawable-xxhdpi\\preview_desktop.png", kPicture);
  };
  SaveThemeFile(theme / L"x.theme");
  EXPECT_THAT(theme.TakeMessages(), ElementsAre(kSaved));
  EXPECT_THAT(NamesIn(ArchiveReader(theme / L"x.theme")), Contains(L"picture/res/drawable-xxhdpi/preview_desktop.png"));
  GetEditorServices().savePreviewImages = [](const CString&) { return false; };
  SaveThemeFile(theme / L"x.theme");
  EXPECT_THAT(theme.TakeMessages(), ElementsAre(kFailed));
}

namespace {

// A saved theme with unsaved changes.
class ThemeSave : public testing::Test {
 protected:
  // The members are initialised first, so the file already exists, empty, and is then overwritten
  // by a real save. The callback is replaced only after that save, which keeps m_saved false until
  // a test's own save succeeds.
  ThemeSave() {
    SaveThemeFile(m_file);
    ReadWholeFile(m_file, m_old);
    m_theme.TakeMessages();
    m_theme.ChangePicture(L"dock_id", kPicture);
    GetPackageState().savedThemePath = L"before";
    GetEditorServices().setThemeSaved = [this](bool saved) { m_saved = saved; };
  }

  // File and path are the old ones, the changes are still unsaved, and there are no temporary files.
  void ExpectNothingHappened() {
    std::string bytes;
    ReadWholeFile(m_file, bytes);
    // Compares inside EXPECT_TRUE, since EXPECT_EQ would print both archives on a failure.
    EXPECT_TRUE(bytes == m_old);
    EXPECT_EQ(GetPackageState().savedThemePath, L"before");
    EXPECT_FALSE(m_saved);
    ExpectNothingBeside();
    EXPECT_TRUE(ListFolder(GetModulePaths().staging).empty());
  }
  // The folder holds x.theme alone; a temporary file left by a save would be a second entry.
  void ExpectNothingBeside() { EXPECT_EQ(ListFolder(m_theme / L"saved").size(), 1u); }

  TestTheme m_theme;
  const CString m_file = m_theme.GetFolder().Write(L"saved\\x.theme", "");
  std::string m_old;
  bool m_saved = false;
};

// A waiting window that the user closes at the n-th write, or just as the save ends.
class TestWait : public SaveWait {
 public:
  // Holds the n-th write until the cancel flag is set, so the cancel strikes at exactly that write
  // and not some time later.
  explicit TestWait(int n) {
    SetWriteWatcher([this, n] {
      if (++m_writes != n) return;
      m_isClosed = true;
      while (!IsPackingCancelled()) std::this_thread::yield();
    });
  }
  ~TestWait() override { SetWriteWatcher(nullptr); }

  // Returns false even if the worker has ended by itself, which plays a user who closes the window
  // too late. The worker has settled its outcome by then, so the save still counts.
  bool Run(HANDLE worker) override {
    ResumeThread(worker);
    while (!m_isClosed && WaitForSingleObject(worker, 1) == WAIT_TIMEOUT) {
    }
    return false;
  }
  void End() override {}

 private:
  int m_writes = 0;
  // Atomic because the watcher sets it during a write while Run polls it on the waiting thread.
  std::atomic<bool> m_isClosed = false;
};

}  // namespace

TEST_F(ThemeSave, AFullDiskLeavesTheOldFile) {
  int failures = 0;
  // The steps grow with the count: 1, 2, 3, 4, 6, 8, 11, 14, 18, 23, 29. This tries each early
  // write and still reaches the end of a long save soon. More than ten failures means that even
  // the 29th write came before the end.
  for (int write = 1; !m_saved; write += 1 + write / 4, ++failures) {
    FailFromWrite(write);
    SaveThemeFile(m_file);
    FailFromWrite(0);
    if (m_saved) break;
    EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kFailed)) << write;
    ExpectNothingHappened();
  }
  EXPECT_GT(failures, 10);
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kSaved));
  EXPECT_TRUE(IsWhole(m_file));

  // A missing target folder is a failure too; the save is not expected to create it.
  SaveThemeFile(m_theme / L"no folder\\x.theme");
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kFailed));
}

// Otherwise the phone's own picture would silently replace a missing one.
TEST_F(ThemeSave, AMissingPictureFailsIt) {
  const auto loseDock = [] { DeleteFile(GetItemPathInPackageTemp(L"dock_id")); };
  const auto loseAll = [] { DeleteWorkingFolders(); };
  // Loses one file, then all working folders, then the control map. Each round first changes the
  // picture again, so that there is something to lose.
  const std::function<void()> losses[] = {loseDock, loseAll, ReleaseControlMap};
  for (const auto& lose : losses) {
    m_theme.ChangePicture(L"dock_id", kPicture);
    lose();
    SaveThemeFile(m_file);
    EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kFailed));
    ExpectNothingHappened();
  }
}

TEST_F(ThemeSave, APictureThatCannotBeReadToItsEndFailsIt) {
  m_theme.ChangePicture(L"dock_id", kPicture + std::string(600'000, ' '));
  const std::string dock = ToMachinePath(GetItemPathInPackageTemp(L"dock_id"));
  // Shortens the picture by a byte at every write, so its length changes during the save. A
  // package with a shortened picture must not replace the old file.
  SetWriteWatcher([&] { std::filesystem::resize_file(dock, std::filesystem::file_size(dock) - 1); });
  SaveThemeFile(m_file);
  SetWriteWatcher(nullptr);
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kFailed));
  ExpectNothingHappened();
}

TEST_F(ThemeSave, WhatCouldNotBeOpenedAgainIsNotWritten) {
  GetPackageState().summary = CString(L'x', 5'000'000);
  SaveThemeFile(m_file);
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kFailed));
  ExpectNothingHappened();
}

TEST_F(ThemeSave, AReadOnlyFileStays) {
  SetFileAttributes(m_file, FILE_ATTRIBUTE_READONLY);
  SaveThemeFile(m_file);
  // The text says that the file is read-only and cannot be changed. SaveThemeFile returns without
  // a message of its own, so this one comes from IsFileReadOnly.
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(L"文件为只读，不能修改或覆盖!"));
  ExpectNothingHappened();
}

TEST_F(ThemeSave, ClosingTheWaitCancelsAtAnyMoment) {
  int cancelled = 0;
  // Moves the cancel further into the save each round, until the write number lies beyond the last
  // write and the save succeeds. A cancelled save shows no message at all.
  for (int write = 1;; write += 1 + write / 4, ++cancelled) {
    GetEditorServices().createSaveWait = [=](const CString& name) {
      EXPECT_EQ(name, L"x.theme");
      return std::make_unique<TestWait>(write);
    };
    SaveThemeFile(m_file);
    if (m_saved) break;
    EXPECT_THAT(m_theme.TakeMessages(), ElementsAre()) << write;
    ExpectNothingHappened();
  }
  EXPECT_GT(cancelled, 10);
  EXPECT_THAT(m_theme.TakeMessages(), ElementsAre(kSaved)) << "it was too late";
  EXPECT_TRUE(IsWhole(m_file));
}

TEST_F(ThemeSave, AKilledOneLeavesTheOldFileOrTheNewOne) {
  int killed = 0;
  for (int write = 1, status = 1; status != 0; write += 1 + write / 4, ++killed) {
    // The child works on its own copy of the theme in memory, so the parent's theme state is the
    // same for every round.
    const pid_t program = fork();
    if (program == 0) {
      SetWriteWatcher([left = write]() mutable {
        if (--left == 0) raise(SIGKILL);
      });
      SaveThemeFile(m_file);
      // Leaves without running exit handlers or the rest of the test, which belong to the parent.
      _exit(0);
    }
    waitpid(program, &status, 0);
    std::string bytes;
    ReadWholeFile(m_file, bytes);
    // Status 0 means that the child finished before its write number came up, so the file must be
    // a whole archive. After a kill it must still hold the old bytes.
    EXPECT_TRUE(status == 0 ? IsWhole(m_file) : bytes == m_old) << write;
  }
  EXPECT_GT(killed, 10);

  // The killed saves may have left files behind. A save of an empty theme must list no pictures
  // from them and leave x.theme alone in its folder.
  m_theme.StartNew();
  SaveThemeFile(m_file);
  EXPECT_EQ(ReadXml(m_file, L"media.xml").SelectNodes(L"*[@res_type='image']").GetLength(), 0);
  ExpectNothingBeside();
}
