/*
 * Writes small archives, often changes some of their bytes, and checks what a reader then lists,
 * extracts or refuses. Each test gets a new folder with the same few input files. Archives with
 * unusual names or very long lists are made by writing a plain one and patching its bytes, so
 * these tests depend on the layout of zip headers. Both helpers for this write to the same
 * "one.zip", and a later call replaces the result of an earlier one.
 */
#include "platform/archive/archive.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <cstring>
#include <filesystem>

#include "platform/archive/testing/make_compressible.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/base/bytes.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

using testing::ElementsAre;

const std::string kPng = "\x89PNG\r\n" + std::string(5000, 'p');

class Archive : public testing::Test {
 protected:
  // One file of each kind: a picture that is stored, text that compresses well, an empty hidden
  // file and a folder without files.
  Archive() {
    folder.Write(L"in\\res\\主题 1.png", kPng);
    folder.Write(L"in\\res\\b\\x.xml", std::string(5000, 'x'));
    folder.Write(L"in\\.hidden", "");
    std::filesystem::create_directory(ToMachinePath(folder / L"in\\empty"));
  }

  // A zip file with one stored entry; its checksum and offsets are right.
  CString WriteOneEntry(const char* name) {
    // The entry is first written under a name of "#" characters that is as long as the real one.
    // Swapping names of equal length moves no offset, and the checksum covers only the content.
    // The content starts like an archive, so it is stored.
    ArchiveWriter writer(folder / L"one.zip");
    std::string other(strlen(name), '#');
    EXPECT_TRUE(writer.AddBytes(FromUtf8(other), "PK\3\4 stored"));
    EXPECT_TRUE(writer.Finish());
    std::string bytes = folder.Read(L"one.zip");
    // The name stands both before the content and in the list at the end, so each occurrence is
    // replaced.
    for (size_t at = 0; (at = bytes.find(other, at)) != std::string::npos;) bytes.replace(at, other.size(), name);
    return folder.Write(L"one.zip", bytes);
  }

  // The bytes of an archive with `count` empty files, which all have the same name.
  std::string MakeMany(size_t count, size_t nameLength = 1) {
    // Repeats the list record of a single empty file, so all records point to the same place in
    // the archive. The list still starts where it did; only its length and the number of files in
    // the end record need new values.
    ArchiveWriter writer(folder / L"one.zip");
    EXPECT_TRUE(writer.AddBytes(CString(L'x', static_cast<int>(nameLength)), "") && writer.Finish());
    const std::string one = folder.Read(L"one.zip");
    const size_t list = one.find("PK\1\2"), end = one.find("PK\5\6");
    std::string many = one.substr(0, list);
    for (size_t i = 0; i < count; ++i) many.append(one, list, end - list);
    const std::string length = ToLittle(static_cast<uint32_t>(many.size() - list));
    many += one.substr(end);
    many.replace(many.size() - 14, 4, 4, '\xFF');  // the number of files: more than the field can hold
    // The end record has 22 bytes. The length of the list is at offset 12, which is 10 bytes
    // before the end; the two counts of files are the 4 bytes before it.
    return many.replace(many.size() - 10, 4, length);
  }

  // Must be declared before the path below, which is built from it.
  const TestFolder folder;
  const CString zip = folder / L"a.zip";
};

TEST_F(Archive, KeepsAFolder) {
  ASSERT_TRUE(WriteArchive(folder / L"in", zip));
  ArchiveReader reader(zip);
  std::vector<CString> names;
  for (const ArchiveEntry& entry : reader.GetEntries()) names.push_back(entry.name);
  EXPECT_THAT(names, ElementsAre(L".hidden", L"res/b/x.xml", L"res/主题 1.png"));
  EXPECT_GT(folder.Read(L"a.zip").size(), kPng.size()) << "pictures are stored";
  // The picture has 5006 bytes. The 5000 bytes of text must therefore shrink, along with all
  // headers, to less than 1000.
  EXPECT_LT(folder.Read(L"a.zip").size(), kPng.size() + 1000) << "the rest is compressed";

  ASSERT_TRUE(reader.ExtractAll(folder / L"out"));
  EXPECT_EQ(folder.Read(L"out\\res\\主题 1.png"), kPng);
  EXPECT_EQ(folder.Read(L"out\\res\\b\\x.xml"), std::string(5000, 'x'));
  EXPECT_TRUE(PathFileExists(folder / L"out\\.hidden"));
}

TEST_F(Archive, GivesOneEntryByEitherName) {
  ASSERT_TRUE(WriteArchive(folder / L"in", zip));
  ArchiveReader reader(zip);
  EXPECT_TRUE(reader.Extract(L"res\\b\\x.xml", folder / L"with", true));
  EXPECT_TRUE(reader.Extract(L"res/b/x.xml", folder / L"without", false));
  // A folder is no entry, even if there are files below it.
  EXPECT_FALSE(reader.Extract(L"res\\b", folder / L"with", true));
  EXPECT_TRUE(PathFileExists(folder / L"with\\res\\b\\x.xml"));
  EXPECT_TRUE(PathFileExists(folder / L"without\\x.xml"));
  std::string bytes;
  EXPECT_TRUE(reader.Read(L"res\\b\\x.xml", bytes, 5000));
  EXPECT_EQ(bytes, std::string(5000, 'x'));
  // The limit is compared with the listed size of 5000 before anything is unpacked.
  EXPECT_FALSE(reader.Read(L"res\\b\\x.xml", bytes, 4999));
}

TEST_F(Archive, FindsTheOnlyMatchIgnoringCase) {
  ArchiveWriter writer(zip);
  for (const wchar_t* name : {L"res/One.png", L"res/two.PNG", L"RES/two.png", L"three.png", L"Three.png"}) {
    ASSERT_TRUE(writer.AddBytes(name, "x"));
  }
  ASSERT_TRUE(writer.Finish());
  const ArchiveReader reader(zip);
  // "Res/Two.png" fits two entries once case is ignored, so neither is returned. An exact name
  // wins even if others differ from it only in case, as with "Three.png".
  const std::pair<const wchar_t*, const wchar_t*> cases[] = {
      {L"res\\one.png", L"res/One.png"}, {L"Res/Two.png", L""}, {L"res/two.PNG", L"res/two.PNG"},
      {L"Three.png", L"Three.png"},      {L"THREE.png", L""},   {L"four.png", L""},
  };
  for (const auto& [name, found] : cases) {
    const ArchiveEntry* entry = reader.FindInAnyCase(name);
    EXPECT_EQ(entry ? entry->name : CString(), found) << ToUtf8(name);
  }
  EXPECT_FALSE(reader.Find(L"res\\one.png"));
}

// The list of such an archive has length 0. The reader treats that as an open archive without
// entries, and not as one that was cut off.
TEST_F(Archive, AnEmptyFolderIsAValidOne) {
  ASSERT_TRUE(WriteArchive(folder / L"in\\empty", zip));
  ArchiveReader reader(zip);
  EXPECT_TRUE(reader.IsOpen());
  EXPECT_TRUE(reader.GetEntries().empty());
  EXPECT_TRUE(reader.ExtractAll(folder / L"out"));
  EXPECT_FALSE(WriteArchive(folder / L"missing", zip));
}

TEST_F(Archive, AFailedOrCancelledOneLeavesTheOldFile) {
  // The comma writes the old file first, so that it is among the names.
  const auto before = (folder.Write(L"a.zip", "old"), folder.GetNames());
  const auto never = [](ULONGLONG) { return false; };
  // Cancels as soon as 5006 bytes are done, when part of the archive may already be written.
  const auto halfway = [](ULONGLONG done) { return done < kPng.size(); };
  EXPECT_FALSE(WriteArchive(folder / L"in", zip, never));
  EXPECT_FALSE(WriteArchive(folder / L"in", zip, halfway));
  int writes = 0;
  // Each round lets writing fail one step later than the round before, until the archive is
  // completed. The old content and the names are checked at the start of each round, and so after
  // each failure.
  for (bool written = false; !written; ++writes) {
    EXPECT_EQ(folder.Read(L"a.zip"), "old");
    EXPECT_EQ(folder.GetNames(), before);
    FailFromWrite(writes + 1);
    written = WriteArchive(folder / L"in", zip);
    FailFromWrite(0);
  }
  // At least five different points of failure were tried.
  EXPECT_GT(writes, 5);
  EXPECT_EQ(folder.GetNames(), before);

  ArchiveReader reader(zip);
  EXPECT_FALSE(reader.Extract(L"res/主题 1.png", folder / L"out", false, never));
  EXPECT_TRUE(ListFolder(folder / L"out").empty());
}

TEST_F(Archive, NothingLeadsOutOfTheTargetFolder) {
  for (const char* name : {"../x", "..\\x", "/x", "C:\\x", "C:x", "a/../../x", "a/..", "\\\\host\\x"}) {
    const CString archive = WriteOneEntry(name);
    const auto before = folder.GetNames();
    ArchiveReader reader(archive);
    // Such names are still listed; only extracting is refused.
    ASSERT_EQ(reader.GetEntries().size(), 1u) << name;
    EXPECT_FALSE(reader.ExtractAll(folder / L"in\\empty")) << name;
    EXPECT_FALSE(reader.Extract(FromUtf8(name), folder / L"in\\empty", true)) << name;
    // Here the file would be called just "x" in most cases, but the whole stored name is checked,
    // not only the part that is used.
    EXPECT_FALSE(reader.Extract(FromUtf8(name), folder / L"in\\empty", false)) << name;
    EXPECT_EQ(folder.GetNames(), before) << name;
  }
  EXPECT_TRUE(ArchiveReader(WriteOneEntry("a..b/..x")).ExtractAll(folder / L"out")) << "dots alone are no harm";
}

TEST_F(Archive, EmptyFoldersComeAlong) {
  // The slash at the end makes this a folder, so the content of the entry is never unpacked.
  EXPECT_TRUE(ArchiveReader(WriteOneEntry("a/empty/")).ExtractAll(folder / L"out"));
  EXPECT_TRUE(PathFileExists(folder / L"out\\a\\empty"));
  EXPECT_FALSE(ArchiveReader(WriteOneEntry("../empty/")).ExtractAll(folder / L"out"));
  EXPECT_FALSE(PathFileExists(folder / L"empty"));
}

TEST_F(Archive, RestoresOnlyTheRightToExecute) {
  // Of a regular file only the three execute bits are kept and added to 0644: 0100700 has 0100 of
  // them, which gives 0744. Links and entries without a file type get none.
  const struct {
    unsigned stored, unpacked;
  } cases[] = {
      {0100755, 0755}, {0100700, 0744}, {0104755, 0755},  // set-user-id
      {0100000, 0644}, {0120777, 0644},                   // a link
      {0, 0644},
  };
  // The expected rights hold for this mask only: 0666 without 022 is 0644.
  const mode_t before = umask(022);
  for (const auto& c : cases) {
    WriteOneEntry("run.sh");
    std::string bytes = folder.Read(L"one.zip");
    // The attributes start at offset 38 of a list record, and their upper 16 bits, at offset 40,
    // hold the Unix mode.
    const size_t mode = bytes.find("PK\1\2") + 40;
    bytes.replace(mode, 2, ToLittle<uint16_t>(c.stored));
    EXPECT_TRUE(ArchiveReader(folder.Write(L"one.zip", bytes)).ExtractAll(folder / L"out"));
    const auto unpacked = std::filesystem::status(ToMachinePath(folder / L"out\\run.sh")).permissions();
    EXPECT_EQ(static_cast<unsigned>(unpacked), c.unpacked) << std::oct << c.stored;
    DeleteFile(folder / L"out\\run.sh");
  }
  umask(before);
}

TEST_F(Archive, ReadsNamesOfOldChineseSystems) {
  WriteOneEntry("\xD6\xF7\xCC\xE2\\x.png");
  std::string bytes = folder.Read(L"one.zip");
  // The flags are at offset 6 of the header before the content, which starts the file, and at
  // offset 8 of the list record. Bit 11 is in the second byte of each. Without it, a name that is
  // not valid UTF-8 is read as GBK.
  for (const size_t flags : {size_t{6}, bytes.find("PK\1\2") + 8}) bytes[flags + 1] = 0;  // removes the flag for UTF-8
  ArchiveReader reader(folder.Write(L"one.zip", bytes));
  ASSERT_TRUE(reader.Extract(L"主题\\x.png", folder / L"out", true));
  EXPECT_EQ(folder.Read(L"out\\主题\\x.png"), "PK\3\4 stored");
}

TEST_F(Archive, OneDamagedByteIsNoticed) {
  ASSERT_TRUE(WriteArchive(folder / L"in", zip));
  std::string bytes = folder.Read(L"a.zip");
  // The picture is stored, so its bytes can be found in the archive and one bit of them changed;
  // the checksum then no longer fits.
  bytes[bytes.find(std::string(100, 'p')) + 1000] ^= 1;
  folder.Write(L"a.zip", bytes);
  ArchiveReader reader(zip);
  EXPECT_FALSE(reader.Extract(L"res\\主题 1.png", folder / L"out", false));
  EXPECT_TRUE(reader.Extract(L"res\\b\\x.xml", folder / L"out", false)) << "the others are whole";
  EXPECT_EQ(ListFolder(folder / L"out").size(), 1u);
}

TEST_F(Archive, OneWithinAnotherIsWrittenAndReadWhereItLies) {
  ArchiveWriter writer(zip);
  {
    ArchiveWriter within(writer, L"inner");
    // Refused while the inner archive is unfinished, yet the outer one can still be completed
    // afterwards.
    EXPECT_FALSE(writer.AddBytes(L"too early", ""));
    EXPECT_TRUE(within.AddFolder(folder / L"in") && within.Finish());
  }
  ASSERT_TRUE(writer.AddBytes(L"text", "PK") && writer.Finish());
  std::string bytes = folder.Read(L"a.zip");
  // Damages a picture of the inner archive. That archive must open all the same, which shows that
  // it is read in place: unpacking it as a whole would fail at its checksum.
  bytes[bytes.find(std::string(100, 'p'))] ^= 1;
  folder.Write(L"a.zip", bytes);

  ArchiveReader outer(zip);
  EXPECT_TRUE(outer.Read(L"text", bytes, 100));
  EXPECT_EQ(bytes, "PK");
  ArchiveReader inner(outer, L"inner");
  ASSERT_TRUE(inner.IsOpen());
  EXPECT_TRUE(inner.Read(L"res/b/x.xml", bytes, 5000));
  EXPECT_EQ(bytes, std::string(5000, 'x'));
  EXPECT_FALSE(inner.Read(L"res/主题 1.png", bytes, 6000)) << "damaged";
  for (const wchar_t* name : {L"text", L"missing"}) EXPECT_FALSE(ArchiveReader(outer, name).IsOpen());

  ArchiveWriter abandoned(zip);
  // The inner writer is destroyed without having finished, and this makes the outer one fail.
  EXPECT_TRUE(ArchiveWriter(abandoned, L"inner").AddFolder(folder / L"in"));
  EXPECT_FALSE(abandoned.Finish());
}

TEST_F(Archive, OneWithinAnotherMayBeCompressed) {
  ASSERT_TRUE(WriteArchive(folder / L"in", folder / L"inner.zip"));
  const std::string inner = MakeCompressible(folder.Read(L"inner.zip"));
  ArchiveWriter writer(zip);
  ASSERT_TRUE(writer.AddBytes(L"inner", inner) && writer.Finish());
  std::string package = folder.Read(L"a.zip"), bytes;
  // Shows that the inner archive really was compressed; otherwise it would be read in place and
  // the other way would go untested.
  EXPECT_LT(package.size(), inner.size() / 2);
  ASSERT_TRUE(ArchiveReader(ArchiveReader(zip), L"inner").Read(L"res/主题 1.png", bytes, 6000));
  EXPECT_EQ(bytes, kPng);

  package[package.find("PK\1\2") / 2] ^= 1;
  // The changed bit lies in the compressed data. Unpacking into memory fails, and the reader gets
  // an empty source.
  EXPECT_FALSE(ArchiveReader(ArchiveReader(folder.Write(L"a.zip", package)), L"inner").IsOpen());
}

TEST_F(Archive, ACutOneIsRefusedWhereverItIsCut) {
  // The inner archive has its own end mark.
  ASSERT_TRUE(WriteArchive(folder / L"in\\res\\b", folder / L"in\\inner"));
  // The inner archive is stored as it is, so after a cut its end mark can be the last one. Its
  // offsets count from its own start and do not fit the longer file, by which the reader tells it
  // apart.
  ASSERT_TRUE(WriteArchive(folder / L"in", zip));
  const std::string whole = folder.Read(L"a.zip");
  // Near the end of the file every length is tried.
  const auto step = [&](size_t length) { return length + 800 > whole.size() ? 1 : 7; };
  for (size_t length = 0; length < whole.size(); length += step(length)) {
    ASSERT_FALSE(ArchiveReader(folder.Write(L"cut.zip", whole.substr(0, length))).IsOpen()) << length;
  }
  EXPECT_TRUE(ArchiveReader(folder.Write(L"cut.zip", whole)).IsOpen());
  EXPECT_FALSE(ArchiveReader(folder / L"missing").IsOpen());
  EXPECT_FALSE(ArchiveReader(folder.GetPath()).IsOpen());
  // Opening a pipe that nobody writes to would normally wait forever, so the reader must refuse it
  // without waiting.
  ASSERT_EQ(mkfifo(ToMachinePath(folder / L"pipe").c_str(), 0600), 0);
  EXPECT_FALSE(ArchiveReader(folder / L"pipe").IsOpen());
}

TEST_F(Archive, RefusesEntriesThatShareTheirBytes) {
  ArchiveWriter writer(zip);
  ASSERT_TRUE(writer.AddBytes(L"1", kPng) && writer.AddBytes(L"2", "") && writer.AddBytes(L"3", "") && writer.Finish());
  std::string bytes = folder.Read(L"a.zip");
  const size_t list = bytes.find("PK\1\2"), length = 46 + 1;  // length of an entry with a name of one character
  // Records 2 and 3 become copies of record 1 under their own names. Together they claim three
  // times 5006 bytes, more than the file has, so the reader drops the whole list, including the
  // first entry.
  for (const char name : {'2', '3'}) {
    const size_t entry = list + length * static_cast<size_t>(name - '1');
    bytes.replace(entry, length, bytes, list, length);
    bytes[entry + length - 1] = name;
  }
  const ArchiveReader reader(folder.Write(L"a.zip", bytes));
  EXPECT_FALSE(reader.IsOpen());
  EXPECT_TRUE(reader.GetEntries().empty());
  for (const wchar_t* name : {L"1", L"2", L"3"}) EXPECT_FALSE(reader.FindInAnyCase(name));
}

TEST_F(Archive, DoesNotListEmptyFilesWithoutEnd) {
  // Both numbers are above 65,535, the most that the 16-bit field can hold. The limit is 100,000
  // files; beyond it the list is empty, not shortened.
  for (const size_t count : {70'000u, 200'000u}) {
    const CString many = folder.Write(L"many.zip", MakeMany(count));
    EXPECT_EQ(ArchiveReader(many).GetEntries().size(), count < 100'000 ? count : 0);
  }
}

TEST_F(Archive, ArchivesInsideAPackageShareItsLimits) {
  // 60,000 and 30,000 files stay below the limit of 100,000, but 60,000 and 50,000 do not. A first
  // archive with 200,000 uses up all that is left, so even a single file is then refused. With
  // names of 1,000 bytes the limit of 10,000,000 bytes counts: 9,000 names fit, 11,000 do not.
  const struct {
    size_t first, second, nameLength;
    bool opensFirst, opensSecond;
  } cases[] = {
      {60'000, 30'000, 1, true, true},   {60'000, 50'000, 1, true, false},   {200'000, 1, 1, false, false},
      {5'000, 4'000, 1'000, true, true}, {5'000, 6'000, 1'000, true, false},
  };
  for (const auto& c : cases) {
    ArchiveWriter writer(zip);
    // The first archive is stored and the second compressed, so both ways of opening must draw on
    // the same limits.
    EXPECT_TRUE(writer.AddBytes(L"1", MakeMany(c.first, c.nameLength)) &&
                writer.AddBytes(L"2", MakeCompressible(MakeMany(c.second, c.nameLength))) && writer.Finish());
    const ArchiveReader package(zip), first(package, L"1"), second(package, L"2");
    EXPECT_EQ(first.IsOpen(), c.opensFirst) << c.first;
    EXPECT_EQ(second.IsOpen(), c.opensSecond) << c.second;
    EXPECT_TRUE(ArchiveReader(folder / L"one.zip").IsOpen()) << "another package has limits of its own";
  }

  ArchiveWriter writer(zip);
  EXPECT_TRUE(writer.AddBytes(L"1", MakeMany(1)) && writer.Finish());
  const ArchiveReader package(zip);
  int opened = 0;
  while (opened < 10'000 && ArchiveReader(package, L"1").IsOpen()) ++opened;
  // Each attempt counts, even though the reader before it is already gone. The limit is 500.
  EXPECT_LT(opened, 10'000) << "thousands of archives take minutes";
}

TEST_F(Archive, NoDamageDoesHarm) {
  ASSERT_TRUE(WriteArchive(folder / L"in\\res\\b", zip));
  const std::string whole = folder.Read(L"a.zip");
  for (size_t at = 0; at < whole.size(); ++at) {
    // Some bytes do not matter to the reader, so it is left open whether a file can be read. What
    // is read must be complete, and a failure must leave nothing in the string.
    for (const char value : {'\0', '\xFF'}) {
      std::string bytes = whole;
      bytes[at] = value;
      ArchiveReader reader(folder.Write(L"b.zip", bytes));
      for (const ArchiveEntry& entry : reader.GetEntries()) {
        std::string content;
        const bool read = reader.Read(entry.name, content, 1 << 20);
        EXPECT_EQ(content, read ? std::string(5000, 'x') : "");
      }
    }
  }
}

}  // namespace
