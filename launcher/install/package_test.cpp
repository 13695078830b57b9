/*
 * Runs the install steps against a test server and a folder of its own, and compares the outcome
 * and the names left on disk. The fixture puts old files into model a, which is installed again
 * and again, and a DLL into model morvane, which has to survive whatever happens to its neighbour.
 * Install chains the steps and stops at the first that does not complete.
 */
#include "launcher/install/package.h"

#include <gtest/gtest.h>

#include "launcher/install/removal.h"
#include "launcher/testing/model_server.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/files/replace.h"
#include "platform/testing/writes.h"

namespace tavrix {
namespace {

struct Package : testing::Test, ModelServer {
  Package() {
    served.Write(L"in\\a.dll", std::string(5000, 'a'));
    served.Write(L"in\\res\\b.png", "\x89PNG\r\n, and pixels");  // is stored, not compressed
    WriteArchive(served / L"in", served / L"a.zip");
    folder.Write(L"model\\morvane\\morvane.dll", "m");
    folder.Write(L"model\\a\\old\\x", "left by another install");
  }

  Outcome Install(const CString& address, const TransferControl& control = {}) {
    const auto info = PrepareModuleDownload(address, L"a");
    if (!info) return kFolderFailed;
    Outcome outcome = EmptyModelFolder(*info, control);
    if (outcome == kComplete) outcome = DownloadPackage(*info, {}, control);
    if (outcome == kComplete) outcome = UnzipPackage(*info);
    return outcome;
  }
  std::vector<CString> Names() const { return NamesOf(L"a"); }
};

// What model a holds after a failure, when it was not touched, and after a whole install.
const std::vector<CString> kNothing, kOld = {L"old", L"old\\x"}, kNew = {L"a.dll", L"res", L"res\\b.png"};

// The first case succeeds, so the next one also shows that the files of an earlier install are
// cleared when a download fails. An address without the digest at its end is refused, too.
TEST_F(Package, IsInstalledWholeOrLeavesNothing) {
  const std::string whole = served.Read(L"a.zip");
  const struct {
    CString address;
    Outcome outcome;
    std::vector<CString> names;
  } cases[] = {
      {AddressOf(L"a.zip"), kComplete, kNew},
      {AddressOf(L"a.zip", L"/cut"), kConnectionLost, kNothing},
      {AddressOf(L"a.zip", L"/404"), kDownloadFailed, kNothing},
      {AddressOf(L"a.zip", L"/without-length"), kDownloadFailed, kNothing},
      {server.GetAddress() + L"/in/a.dll" + AddressOf(L"a.zip").Right(72), kDownloadFailed,
       kNothing},  // the digest of another file
      {server.GetAddress() + L"/a.zip", kDownloadFailed, kNothing},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(Install(c.address), c.outcome) << ToUtf8(c.address);
    EXPECT_EQ(Names(), c.names) << ToUtf8(c.address);
  }

  // AddressOf is called again after each change of the package, so the download succeeds and the
  // trouble is met only when unpacking.
  served.Write(L"a.zip", "no archive");
  EXPECT_EQ(Install(AddressOf(L"a.zip")), kPackageDamaged);
  EXPECT_EQ(Names(), kNothing);
  std::string damaged = whole;
  // Flips one bit of a file's content; the archive still opens, but extraction fails. The search
  // works because the fixture's picture is stored uncompressed.
  damaged[damaged.find("pixels")] ^= 1;
  served.Write(L"a.zip", damaged);
  EXPECT_EQ(Install(AddressOf(L"a.zip")), kUnpackFailed);
  EXPECT_EQ(Names(), kNothing);
  ArchiveWriter writer(served / L"a.zip");
  writer.AddBytes(L"a.dll", "a");
  // This entry would land in the folder of the other model. The whole package is refused, and
  // a.dll, which comes before it, must not stay either.
  writer.AddBytes(L"..\\morvane\\morvane.dll", "x");
  writer.Finish();
  EXPECT_EQ(Install(AddressOf(L"a.zip")), kUnpackFailed);
  EXPECT_EQ(Names(), kNothing);
  EXPECT_EQ(folder.Read(L"model\\morvane\\morvane.dll"), "m");
}

TEST_F(Package, AFullDiskIsReportedAndLeavesNothing) {
  int writes = 0;
  // Lets writing fail from the first write on, then from the second, and so on, until an install
  // completes without reaching the failing write. The limit of 50 ends the loop if none does.
  for (Outcome outcome = kCancelled; outcome != kComplete && writes < 50; ++writes) {
    FailFromWrite(writes + 1);
    outcome = Install(AddressOf(L"a.zip"));
    FailFromWrite(0);
    EXPECT_TRUE(outcome == kComplete || outcome == kDownloadFailed || outcome == kUnpackFailed) << outcome;
    EXPECT_EQ(Names(), outcome == kComplete ? kNew : kNothing);
  }
  // At least three rounds means that at least two different points of failure were tried.
  EXPECT_GT(writes, 2);
}

TEST_F(Package, WithoutAConnectionNothingIsEmptied) {
  // A stopped control gives kCancelled although the server can be reached. Both attempts must
  // leave the old files.
  TransferControl stopped;
  stopped.Stop();
  EXPECT_EQ(Install(AddressOf(L"a.zip"), stopped), kCancelled);
  server.End();
  EXPECT_EQ(Install(AddressOf(L"a.zip")), kNoConnection);
  EXPECT_EQ(Names(), kOld);
}

TEST_F(Package, NeedsAFolderOfItsOwn) {
  folder.Write(L"model\\file", "x");
  const auto before = folder.GetNames();
  // The last name is plain, but belongs to a file; the others are empty, are dots, or contain a
  // separator or a drive.
  for (const wchar_t* model : {L"", L".", L"..", L"a/b", L"a\\b", L"C:x", L"file"}) {
    EXPECT_FALSE(PrepareModuleDownload(L"", model)) << ToUtf8(model);
    EXPECT_FALSE(RemoveModelFolder(model)) << ToUtf8(model);
    EXPECT_EQ(folder.GetNames(), before) << ToUtf8(model);
  }
}

TEST_F(Package, IsRecordedAsTheCatalogueSays) {
  CModelInfor model{.model = L"a", .version = L"old", .newestVersion = L"1.0.1", .newestProductVersion = L"1.0.1.2"};
  model.phones = {{L"A1", L"2.0"}, {L"B2", L"3"}};
  EXPECT_EQ(RecordInstall(model), kComplete);
  CModelInfor recorded;
  // The model was recorded as a, so this finds it whatever the case of the letter.
  ASSERT_TRUE(CModelListTable().GetModelInfo(L"A", recorded));
  EXPECT_EQ(recorded.version, L"1.0.1");
  EXPECT_EQ(recorded.productVersion, L"1.0.1.2");
  EXPECT_EQ(recorded.phones.size(), 2u);
  // Recording a model does not make it the current one.
  EXPECT_EQ(CModelListTable().GetCurrentModel(), L"");
}

TEST_F(Package, IsRemovedButForReadOnlyFiles) {
  using Progress = std::vector<std::pair<size_t, size_t>>;
  for (int round = 0; round < 2; ++round) {
    folder.Write(L"model\\a\\x", "x");
    folder.Write(L"model\\a\\b\\c\\y", "y");
    Progress progress;
    EXPECT_TRUE(RemoveModelFolder(L"A", [&](size_t deleted, size_t found) { progress.push_back({deleted, found}); }));
    // Files are counted, not folders. The first round finds x, b\c\y and the fixture's old\x,
    // which makes 3; the second finds only the two written again.
    EXPECT_EQ(progress, round == 0 ? Progress({{1, 3}, {2, 3}, {3, 3}}) : Progress({{1, 2}, {2, 2}}));
    EXPECT_FALSE(PathFileExists(folder / L"model\\a"));
  }
  SetFileAttributes(folder.Write(L"model\\a\\b\\keep", "x"), FILE_ATTRIBUTE_READONLY);
  folder.Write(L"model\\a\\c\\y", "y");
  EXPECT_FALSE(RemoveModelFolder(L"a"));
  // One file that cannot be deleted keeps its own folder, but does not stop the removal of the
  // rest.
  EXPECT_EQ(Names(), std::vector<CString>({L"b", L"b\\keep"}));
  EXPECT_EQ(folder.Read(L"model\\morvane\\morvane.dll"), "m");
}

TEST_F(Package, AKilledDownloadIsRemovedByTheNextStart) {
  CreateDirectory(folder / L"model\\b");
  // Stays unfinished while RemoveHalfPackages runs, and so stands for the download of a killed
  // launcher.
  FileReplacement half(folder / L"model\\b\\b.zip");
  ASSERT_TRUE(half.Write("PK", 2));
  RemoveHalfPackages();
  EXPECT_FALSE(PathFileExists(folder / L"model\\b"));
  // Model a has no half package, so its files stay.
  EXPECT_EQ(Names(), kOld);
}

}  // namespace
}  // namespace tavrix
