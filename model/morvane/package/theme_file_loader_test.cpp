/*
 * Builds theme packages with altered bytes or documents and checks what the editor makes of them.
 * The fixture saves a good package, unpacks it and then opens a different theme, so that every
 * test starts with something to lose. Most tests derive x.theme from the unpacked content or from
 * the good package's bytes and open it. The result is either a refusal, after which a snapshot of
 * folders and texts must be the same as before, or an open theme that lacks only the bad pictures.
 * The theme's state is global, so the order of steps within a test matters.
 */
#include "model/morvane/package/theme_file_loader.h"

#include <gmock/gmock.h>

#include "model/morvane/import/item_pictures.h"
#include "model/morvane/package/limits.h"
#include "model/morvane/package/testing/theme.h"
#include "platform/archive/archive.h"
#include "platform/archive/testing/make_compressible.h"
#include "platform/files/tree.h"
#include "platform/testing/memory.h"
#include "platform/testing/renamings.h"
#include "platform/testing/writes.h"

using namespace morvane;
using testing::HasSubstr;
using testing::Not;

namespace {

// The readable text lets tests find a picture among a package's raw bytes and replace part of it
// there.
const std::string kDock = "\x89PNG the dock of the package", kWallpaper = "\x89PNG the wallpaper of the package";
const std::string kOpen = "\x89PNG a picture of the open theme";

// Changes the first occurrence only. A failed ASSERT leaves just this function, so the caller goes
// on with the unchanged text, but the test is marked as failed.
void Replace(std::string& text, const std::string& from, const std::string& to) {
  const size_t at = text.find(from);
  ASSERT_NE(at, std::string::npos) << from;
  text.replace(at, from.size(), to);
}

// Opens hostile packages while another theme with changes is open.
class ThemeOfAStranger : public testing::Test {
 protected:
  // The good package must be saved and unpacked before StartNew, because the second theme takes
  // the place of the first.
  ThemeOfAStranger() {
    m_theme.ChangePicture(L"dock_id", kDock);
    m_theme.ChangePicture(L"zolt_default_wallpaper_id", kWallpaper);
    SetThemeColorValue(L"date_text_color", L"0xFF102030");
    GetPackageState().author = L"a stranger";
    SaveThemeFile(m_good);
    ArchiveReader(m_good).ExtractAll(m_theme / L"content");

    m_theme.StartNew();
    m_theme.SelectSize(L"1080", L"1920");
    m_theme.ChangePicture(L"clock_id", kOpen);
    GetPackageState().author = L"the user";
    SaveThemeFile(m_theme / L"open.theme");
    EXPECT_TRUE(m_theme.Open(m_theme / L"open.theme"));
    // Drops the messages of the preparation, so that a test which compares the messages sees only
    // its own.
    m_theme.TakeMessages();
  }

  // The good package with another media.xml.
  CString Pack(const std::string& from, const std::string& to) {
    // Each call starts from the unpacked document, which Pack leaves alone, so changes of earlier
    // calls don't add up.
    std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
    Replace(media, from, to);
    return Pack(media);
  }
  // Takes every file but media.xml from the content folder, so whatever a test writes there gets
  // into the package too. The result is always x.theme, so a second call replaces the first
  // package.
  CString Pack(const std::string& media) {
    m_theme.GetFolder().Write(L"changed\\media.xml", media);
    ArchiveWriter package(m_theme / L"x.theme");
    for (const CString& file : ListDirectoryTree(m_theme / L"content")) {
      if (file != L"media.xml") package.AddFile(file, m_theme / L"content\\" + file);
    }
    EXPECT_TRUE(package.AddFile(L"media.xml", m_theme / L"changed\\media.xml") && package.Finish());
    return m_theme / L"x.theme";
  }
  // A package with that many tiny pictures, of which the phone shows the last; if they `pretend`, each claims nearly
  // the largest size.
  CString PackMany(ULONGLONG pictures, bool pretend) {
    std::string entries;
    ArchiveWriter writer(m_theme / L"x.theme");
    // With three pictures the entries are x for 0.png, x for 1.png and dock_id for 2.png.
    for (ULONGLONG i = 0; i < pictures; ++i) {
      const std::string name = std::to_string(i) + ".png";
      writer.AddBytes(L"picture\\res\\drawable-hdpi\\" + FromUtf8(name), "x");
      entries += (i + 1 < pictures ? "<x" : "<dock_id") +
                 (" res_type='image' res_module='picture' directory_name='drawable-hdpi' file_name='" + name + "'/>");
    }
    std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
    // The good package's own entries stay in the document, but their files are not in this
    // archive, so the dock can only come from the new entries.
    Replace(media, "</media>", entries + "</media>");
    writer.AddBytes(L"themeInfo.xml", "<x/>");
    writer.AddBytes(L"media.xml", media);
    EXPECT_TRUE(writer.Finish());
    std::string bytes = m_theme.GetFolder().Read(L"x.theme");
    // Walks through the archive's list at its end. In an entry there, the unpacked size is at byte
    // 24 and the name at byte 46. The four bytes, lowest first, are 0x03D00000, or 63,963,136. The
    // length 4 is given because the text starts with zero bytes, and the XML files keep their true
    // sizes.
    for (size_t at = 0; pretend && (at = bytes.find("PK\1\2", at)) != std::string::npos; ++at) {
      if (bytes.compare(at + 46, 7, "picture") == 0) bytes.replace(at + 24, 4, {"\0\0\xD0\3", 4});
    }
    return m_theme.GetFolder().Write(L"x.theme", bytes);
  }
  // Adds a compressed module that has the dock's picture.
  void PutCompressedModule(const CString& name) {
    // A module is an archive inside the package. It is built outside the content folder, since
    // Pack would otherwise take the raw one in as well.
    ArchiveWriter writer(m_theme / L"module");
    EXPECT_TRUE(writer.AddBytes(L"res\\drawable-xxhdpi\\dock.9.png", kDock) && writer.Finish());
    m_theme.GetFolder().Write(L"content\\" + name, MakeCompressible(m_theme.GetFolder().Read(L"module")));
  }
  // The good package with other bytes.
  CString Patch(const std::function<void(std::string& bytes)>& change) {
    // The good package itself is not changed. A change should keep the length of the bytes,
    // because the archive's list refers to its entries by their offsets.
    std::string bytes;
    ReadWholeFile(m_good, bytes);
    change(bytes);
    return m_theme.GetFolder().Write(L"x.theme", bytes);
  }

  // The state that a refused package must not change: the working folders and the theme's texts.
  std::vector<std::wstring> Snapshot() {
    const ModulePaths& paths = GetModulePaths();
    const PackageState& theme = GetPackageState();
    // The files are recorded with path and content, so a moved, lost or rewritten one shows as a
    // difference, not just a changed number of files.
    std::vector<std::wstring> all = {theme.author, theme.summary, theme.versionCode, theme.packageName,
                                     theme.savedThemePath};
    for (const CString& folder : {paths.packageTemp, paths.openTemp, paths.extracted}) {
      for (const CString& file : ListDirectoryTree(folder)) {
        std::string bytes;
        ReadWholeFile(folder + file, bytes);
        all.push_back(folder + file + L"=" + FromUtf8(bytes));
      }
    }
    for (const auto& size : CScreenManager::GetResolutionList().GetResolutions()) {
      all.push_back(size.GetKey() + (size.IsInUse() ? L"+" : L"-"));
    }
    return all;
  }
  void ExpectRefused(const CString& package, const std::string& why) {
    // Callers pass a finished package, so the snapshot is taken after the package was built and
    // shows only what opening it does.
    const auto before = Snapshot();
    EXPECT_FALSE(m_theme.Open(package)) << why;
    EXPECT_EQ(Snapshot(), before) << why;
  }

  TestTheme m_theme;
  // Must stand below m_theme, as members are initialised in the order of their declaration and
  // this path is made from it.
  const CString m_good = m_theme / L"good.theme";
};

}  // namespace

// Each row makes one change to a document that is otherwise good, so a refusal can only come from
// that change. Two rows alter nothing but the case of letters, so these values must match exactly.
TEST_F(ThemeOfAStranger, WhatIsNotForThisEditorIsRefused) {
  const struct {
    const char *from, *to;
  } cases[] = {
      {"zolt_quenlo", "Zolt_Quenlo"},
      {"5.0.0.0", "5.0.0.1"},
      {"5.0.0.0", "6"},
      {"\"full\"", "\"Full\""},
      {"1920x1080", "1x1"},
      {"<resolution name", "<resolution size"},
      {"deviceinfo", "device"},
      {"VersionCode", "x"},
      {"PackageName", "x"},
      {"<media", "<"},
      {"<media", "<x><media"},
  };
  for (const auto& c : cases) ExpectRefused(Pack(c.from, c.to), c.to);
  ExpectRefused(m_theme / L"missing", "missing");
  ExpectRefused(m_theme.GetFolder().Write(L"x.theme", "no archive"), "no archive");
  // An archive holds a file's name twice, in front of its data and in the list at the end, so both
  // are replaced. The new name is as long as the old one and the offsets stay right.
  ExpectRefused(Patch([](std::string& bytes) {
                  for (int i = 0; i < 2; ++i) Replace(bytes, "themeInfo.xml", "themeinfo.xml");
                }),
                "without themeInfo.xml");
  EXPECT_TRUE(m_theme.Open(Pack("5.0.0.0", "10.0.0.0"))) << "versions are compared as text";

  SaveThemeFile(m_theme / L"after.theme");
  EXPECT_TRUE(m_theme.Open(m_theme / L"after.theme"));
}

TEST_F(ThemeOfAStranger, ARefusedOneLeavesTheOpenThemeWhole) {
  ExpectRefused(Pack("5.0.0.0", "6"), "newer");
  // An undo takes the picture from one working folder into the other, so both must have survived
  // the refusal. FALSE lets the copy overwrite the file.
  CopyFile(GetItemPathInOpenTemp(L"clock_id"), GetItemPathInPackageTemp(L"clock_id"), FALSE);  // an undo
  SaveThemeFile(m_theme / L"after.theme");
  // Starting anew first makes sure that the picture can only come from the saved package.
  m_theme.StartNew();
  m_theme.SelectSize(L"1080", L"1920");
  EXPECT_TRUE(m_theme.Open(m_theme / L"after.theme"));
  EXPECT_EQ(m_theme.GetPicture(L"clock_id"), kOpen);
}

TEST_F(ThemeOfAStranger, ACutOneIsRefused) {
  std::string whole;
  ReadWholeFile(m_good, whole);
  // Part 0 is an empty file. A package of 1000 bytes would be cut to 0, 40, 80 and so on up to
  // 960, and below to 999. An archive has its list at the end, so even the smallest cut damages
  // it.
  for (size_t part = 0; part < 25; ++part) {
    ExpectRefused(m_theme.GetFolder().Write(L"x.theme", whole.substr(0, whole.size() * part / 25)), "cut");
  }
  ExpectRefused(m_theme.GetFolder().Write(L"x.theme", whole.substr(0, whole.size() - 1)), "cut at the end");
}

TEST_F(ThemeOfAStranger, PicturesThatLeadElsewhereOrAreMissingStayOut) {
  // The wallpaper has the same directory_name, so the folder is matched together with the dock's
  // file name to change the dock's entry and no other.
  const std::string file = "file_name=\"dock.9.png\"", module = "res_module=\"com.android.launcher\"",
                    folder = "directory_name=\"drawable-xxhdpi\" " + file;
  // The rows cover steps to a parent with either slash, a drive, empty names, names that are not
  // there, and files of the package that are no module.
  const std::pair<std::string, std::string> cases[] = {
      {file, "file_name=\"..\\..\\x\""},
      {file, "file_name=\"../x\""},
      {file, "file_name=\"C:\\x\""},
      {file, "file_name=\"..\""},
      {file, "file_name=\"\""},
      {file, "file_name=\"missing.png\""},
      {module, "res_module=\"..\""},
      {module, "res_module=\"a\\b\""},
      {module, "res_module=\"missing\""},
      {module, "res_module=\"media.xml\""},
      {module, "res_module=\"icon_launch.png\""},
      {module, "res_module=\"\""},
      {folder, "directory_name=\"..\" " + file},
      {folder, "directory_name=\"\" " + file},
  };
  for (const auto& [from, to] : cases) {
    const CString package = Pack(from, to);
    // Counted after packing, which writes files itself. A picture unpacked to a wrong place in the
    // test's folder would raise the number, while fewer files are fine.
    const auto before = ListDirectoryTree(m_theme.GetFolder().GetPath()).size();
    ThemeFileLoader loader;
    ASSERT_TRUE(OpenThemeFile(package, loader)) << to;
    ASSERT_EQ(loader.GetScreenXmlDiffList().size(), 1u) << to;
    EXPECT_EQ(std::get<VqCompImage>(loader.GetScreenXmlDiffList()[0]).imageid, L"zolt_default_wallpaper_id");
    EXPECT_LE(ListDirectoryTree(m_theme.GetFolder().GetPath()).size(), before) << to;
  }
}

TEST_F(ThemeOfAStranger, ADamagedPictureStaysOut) {
  // Both texts have eight bytes, so sizes and offsets still fit and only the checksum can reveal
  // the damage.
  const CString package = Patch([](std::string& bytes) { Replace(bytes, "the dock", "a duck!!"); });
  m_theme.SelectSize(L"1080", L"1920");
  ASSERT_TRUE(m_theme.Open(package));
  EXPECT_NE(m_theme.GetPicture(L"dock_id"), kDock);
  EXPECT_EQ(m_theme.GetPicture(L"zolt_default_wallpaper_id"), kWallpaper);
}

TEST_F(ThemeOfAStranger, ModulesMayBeCompressed) {
  // The module replaces the plain one of the same name, and the document is packed as it was.
  PutCompressedModule(L"com.android.launcher");
  ASSERT_TRUE(m_theme.Open(Pack(m_theme.GetFolder().Read(L"content\\media.xml"))));
  EXPECT_EQ(m_theme.GetPicture(L"dock_id"), kDock);
}

TEST_F(ThemeOfAStranger, ModulesThatAreTogetherEnormousStayOut) {
  std::string pictures;
  for (const std::string module : {"m1", "m2"}) {
    PutCompressedModule(FromUtf8(module));
    pictures +=
        "<x res_type='image' res_module='" + module + "' directory_name='drawable-xxhdpi' file_name='dock.9.png'/>";
  }
  const CString package = Pack("</media>", pictures + "</media>");
  ThemeFileLoader loader;
  ASSERT_TRUE(loader.Load(package));
  // Two pictures are the good package's own and two come from m1 and m2, so the modules are
  // accepted while they tell their true sizes.
  EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u + 2u);

  std::string bytes = m_theme.GetFolder().Read(L"x.theme");
  // The list follows the data, so the last "m1" is in the list, and the search back from it finds
  // the start of its entry. The new size is 0x0F424000, or 256,000,000 bytes.
  const size_t first = bytes.rfind("PK\1\2", bytes.rfind("m1"));  // in the archive's list
  bytes.replace(first + 24, 4, {"\0\x40\x42\x0F", 4});
  ASSERT_TRUE(loader.Load(m_theme.GetFolder().Write(L"x.theme", bytes)));
  // Neither m1 nor m2 gets in, though m2 still tells its true size. The loader is the one used
  // above, so this also shows that Load drops the four pictures of the call before.
  EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u) << "the first says that it has 256 MB";
}

TEST_F(ThemeOfAStranger, ADamagedModuleTakesNoOtherWithIt) {
  // These bytes are no archive. m1 is named before m2 in the document, and m2 must still give its
  // picture.
  m_theme.GetFolder().Write(L"content\\m1", std::string(3'000'000, 'x'));
  PutCompressedModule(L"m2");
  const std::string pictures =
      "<x res_type='image' res_module='m1' directory_name='drawable-xxhdpi' file_name='dock.9.png'/>"
      "<x res_type='image' res_module='m2' directory_name='drawable-xxhdpi' file_name='dock.9.png'/>";
  ThemeFileLoader loader;
  ASSERT_TRUE(loader.Load(Pack("</media>", pictures + "</media>")));
  EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u + 1u);
}

TEST_F(ThemeOfAStranger, AFullDiskRefusesIt) {
  // Each round lets one more write succeed until the package opens, so the opening is broken off
  // at every write it makes. Only a success ends the loop.
  for (int write = 1;; ++write) {
    const auto before = Snapshot();
    FailFromWrite(write);
    ThemeFileLoader loader;
    const bool opened = OpenThemeFile(m_good, loader);
    // Writing must work again before the results are checked and the next round begins.
    FailFromWrite(0);
    if (opened) {
      EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u);
      // Shows that at least two rounds were refused, as the test would otherwise pass without
      // having checked a refusal.
      EXPECT_GT(write, 2);
      break;
    }
    EXPECT_EQ(Snapshot(), before);
  }
}

TEST_F(ThemeOfAStranger, FoldersThatCannotBeMovedRefuseIt) {
  int failures = 0;
  // Goes on to a later failure each round until the package opens. The successful round is counted
  // too, so a result above 4 means at least four refusals.
  for (bool opened = false; !opened; ++failures) {
    const auto before = Snapshot();
    renamings = {.fails = failures + 1};
    ThemeFileLoader loader;
    opened = OpenThemeFile(m_good, loader);
    // Reset before the snapshot and the next round, so that the failure touches only the opening.
    renamings = {};
    if (!opened) {
      EXPECT_EQ(Snapshot(), before) << failures;
    }
  }
  EXPECT_GT(failures, 4);
}

TEST_F(ThemeOfAStranger, PicturesCannotPretendToBeLarge) {
  const auto pretend = [](std::string& bytes) {
    for (const auto& [picture, name] : {std::pair(kDock, "dock.9.png"), std::pair(kWallpaper, "wallpaper.png")}) {
      // From the picture's data the search goes forward to its name in the list that follows, then
      // back to the start of that entry. The new size is 0xFFFFFFF0, 16 bytes short of 4 GB.
      const size_t entry = bytes.rfind("PK\1\2", bytes.find(name, bytes.find(picture)));  // in the archive's list
      bytes.replace(entry + 24, 4, "\xF0\xFF\xFF\xFF");
    }
  };
  ThemeFileLoader loader;
  ASSERT_TRUE(OpenThemeFile(Patch(pretend), loader));
  EXPECT_TRUE(loader.GetScreenXmlDiffList().empty());
}

TEST_F(ThemeOfAStranger, ModulesThatAreNotThereTakeNoMemory) {
  std::string pictures;
  // Every entry names a module of its own, m0 to m3999, so nothing kept for one can serve another.
  for (int i = 0; i < 4000; ++i) {
    pictures += "<x res_type=\"image\" res_module=\"m" + std::to_string(i) +
                "\" directory_name=\"drawable-hdpi\" file_name=\"x\"/>";
  }
  const CString package = Pack("</media>", pictures + "</media>");
  // Read after packing, so that the memory for building the package doesn't count.
  const long before = GetMostMemory();
  ThemeFileLoader loader;
  EXPECT_TRUE(OpenThemeFile(package, loader));
  EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u);
  EXPECT_LT(GetMostMemory() - before, 100'000);
}

TEST_F(ThemeOfAStranger, MoreThanTheDiskHoldsIsRefusedAtOnce) {
  const CString package = PackMany(3, true);
  ThemeFileLoader loader;
  // No write can succeed from here on, so the required space has to come from the sizes in the
  // archive's list.
  FailFromWrite(1);
  EXPECT_FALSE(loader.Load(package));
  FailFromWrite(0);
  // Three times 63,963,136 bytes, twice, is 383,778,816, which gives 384 when rounded up to whole
  // megabytes.
  EXPECT_EQ(loader.GetRequiredDiskSpace(), 384) << "64 MB for each, in both working folders";
  // A load that fails for another reason must not leave the old number standing.
  EXPECT_FALSE(loader.Load(m_theme / L"missing"));
  EXPECT_EQ(loader.GetRequiredDiskSpace(), 0);
}

TEST_F(ThemeOfAStranger, MoreThanAnyPhoneHoldsIsRefusedAtOnce) {
  // Four pictures claim 255,852,544 bytes together. No write is made to fail here, unlike in the
  // test above.
  ExpectRefused(PackMany(4, true), "too large");
}

TEST_F(ThemeOfAStranger, MorePicturesThanAnyPhoneHasAreRefusedAtOnce) {
  // These pictures have their true size of one byte, so it is their number that counts and not
  // their size.
  ExpectRefused(PackMany(10'000, false), "too many");
}

TEST_F(ThemeOfAStranger, AnEnormousPictureStaysOut) {
  const wchar_t* const wallpaper = L"content\\picture\\res\\drawable-xxhdpi\\wallpaper.png";
  const std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
  // The first is a GIF header of 13 bytes that claims 32767 x 32767 pixels, so it is tiny as a
  // file and enormous as a picture. The second is large as a file. The length 13 keeps the zero
  // bytes at the end.
  const std::string cases[] = {{"GIF89a\xFF\x7F\xFF\x7F\0\0\0", 13}, std::string(70'000'000, 0)};
  for (const std::string& picture : cases) {
    m_theme.GetFolder().Write(wallpaper, picture);
    ThemeFileLoader loader;
    ASSERT_TRUE(OpenThemeFile(Pack(media), loader));
    ASSERT_EQ(loader.GetScreenXmlDiffList().size(), 1u);
    EXPECT_EQ(std::get<VqCompImage>(loader.GetScreenXmlDiffList()[0]).imageid, L"dock_id");
  }
}

TEST_F(ThemeOfAStranger, PicturesThatAreTogetherEnormousStayOut) {
  // The bytes A0 0F are 0x0FA0, which is 4000, for width and height.
  const std::string large = "GIF89a\xA0\x0F\xA0\x0F" + std::string(3, 0);  // 4000 x 4000
  std::string pictures;
  for (const char* name : {"1.png", "2.png", "3.png", "4.png", "5.png"}) {
    m_theme.GetFolder().Write(L"content\\picture\\res\\drawable-xxhdpi\\" + FromUtf8(name), large);
    pictures += std::string("<x res_type='image' res_module='picture' directory_name='drawable-xxhdpi' file_name='") +
                name + "'/>";
  }
  ThemeFileLoader loader;
  ASSERT_TRUE(loader.Load(Pack("</media>", pictures + "</media>")));
  // Each picture has 16 million pixels. Four of the five get in, which makes 64 million, and the
  // fifth would make 80 million.
  EXPECT_EQ(loader.GetScreenXmlDiffList().size(), 2u + 4u);
}

// In the documents of a saved theme, a quotation mark takes six bytes.
TEST_F(ThemeOfAStranger, WithAMillionQuotationMarksItCanStillBeSaved) {
  // Single quotes around the value allow plain quotation marks in it, so the package's document is
  // much smaller than the saved one, where they take about 6 MB.
  const std::string quotes = "'" + std::string(1'000'000, '"') + "'";
  // In the first row, the old package name becomes the value of an extra attribute x, which keeps
  // the document well formed.
  const std::pair<std::string, std::string> cases[] = {
      {"PackageName=", "PackageName=" + quotes + " x="},
      {"\"0xFF102030\"", quotes},
      {"\"a stranger\"", quotes},
  };
  for (const auto& [from, to] : cases) {
    ASSERT_TRUE(m_theme.Open(Pack(from, to))) << from;
    SaveThemeFile(m_theme / L"after.theme");
    // The one message says that the theme file was saved, and no other may come with it.
    EXPECT_THAT(m_theme.TakeMessages(), testing::ElementsAre(L"主题文件保存成功!")) << from;
    EXPECT_TRUE(m_theme.Open(m_theme / L"after.theme")) << from;
  }
}

TEST_F(ThemeOfAStranger, ItsTextsAreCutToWhatTheFieldsTake) {
  const std::string text(20'000, 'x');
  ASSERT_TRUE(m_theme.Open(Pack("a stranger", text)));
  // The exact length shows that the text was cut, neither dropped nor taken whole.
  EXPECT_EQ(GetPackageState().author.GetLength(), kMaxThemeText);
}

// The theme was made for a phone with more pictures.
TEST_F(ThemeOfAStranger, PicturesThatThisPhoneLacksAreKept) {
  const wchar_t* const place = L"picture\\res\\drawable-xxhdpi\\unknown.png";
  m_theme.GetFolder().Write(L"content\\" + CString(place), kDock);
  CString package = Pack("file_name=\"wallpaper.png\"", "file_name=\"unknown.png\"");
  // The first round opens the changed package and the later ones open what was saved before, so a
  // loss that comes only with a second or third save is found too.
  for (int save = 1; save <= 3; ++save) {
    ASSERT_TRUE(m_theme.Open(package));
    SaveThemeFile(package = m_good);
    std::string bytes;
    EXPECT_TRUE(ArchiveReader(m_good).Read(place, bytes, 1000)) << save;
    EXPECT_EQ(bytes, kDock) << save;
  }
}

// The theme was made for a phone that keeps the wallpaper in other files, one of them for landscape.
TEST_F(ThemeOfAStranger, APictureThatWasReplacedOrResetDoesNotComeBack) {
  const wchar_t* const id = L"zolt_default_wallpaper_id";
  const std::pair<const wchar_t*, std::string> files[] = {
      {L"picture\\res\\drawable-xxhdpi\\wallpaper_old.png", kDock},
      {L"picture\\res\\drawable-land-xxhdpi\\wallpaper_old.png", kWallpaper}};
  // The two files differ in content, so the picture shown later tells which of them was chosen.
  for (const auto& [place, picture] : files) m_theme.GetFolder().Write(L"content\\" + CString(place), picture);
  std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
  Replace(media, "file_name=\"wallpaper.png\"", "file_name=\"wallpaper_old.png\"");
  Replace(media, "</media>",
          "<zolt_default_wallpaper_id res_type='image' res_module='picture' directory_name='drawable-land-xxhdpi' "
          "file_name='wallpaper_old.png'/></media>");

  const auto replace = [&] { m_theme.ChangePicture(id, kOpen); };
  const auto takeBack = [&] {
    // No value for the item means that its picture is taken back. The path returned has to be
    // passed on to the screens by the caller.
    const std::vector<CString> paths = ChangeItemPictures({{id, std::nullopt}});
    ASSERT_EQ(paths.size(), 1u);
    CScreenManager::SetImagePath(id, paths[0]);
  };
  // The rows build on each other, as each starts with the theme that the row before has saved and
  // opened. So the last one checks that a replacement outlasts a save without changes.
  const struct {
    const char* change;
    std::vector<std::function<void()>> steps;
    const std::string& chosen;
  } saves[] = {{"none", {}, kWallpaper},
               {"taken back", {replace, takeBack}, kDock},
               {"replaced", {replace}, kOpen},
               {"none after it", {}, kOpen}};
  ASSERT_TRUE(m_theme.Open(Pack(media)));
  for (const auto& save : saves) {
    for (const auto& step : save.steps) step();
    SaveThemeFile(m_good);
    ASSERT_TRUE(m_theme.Open(m_good));
    EXPECT_EQ(m_theme.GetPicture(id), save.chosen) << save.change;
    // Both of the package's own files must stay in it unchanged, whichever picture the phone
    // shows.
    for (const auto& [place, picture] : files) {
      std::string bytes;
      EXPECT_TRUE(ArchiveReader(m_good).Read(place, bytes, 1000)) << save.change << ": " << ToUtf8(place);
      EXPECT_EQ(bytes, picture) << save.change;
    }
  }
}

TEST_F(ThemeOfAStranger, WithAsManyOfThemAsAllowedItCanStillBeChangedAndOpenedAgain) {
  m_theme.SelectSize(L"540", L"960");
  ASSERT_TRUE(m_theme.Open(PackMany(kMaxPictures, false)));
  // The user's picture comes on top of the largest number allowed, and the saved package must
  // still not be refused for it.
  m_theme.ChangePicture(L"clock_id", kOpen);
  SaveThemeFile(m_good);
  ASSERT_TRUE(m_theme.Open(m_good));
  EXPECT_EQ(m_theme.GetPicture(L"clock_id"), kOpen);
  EXPECT_EQ(m_theme.GetPicture(L"dock_id"), "x");
}

TEST_F(ThemeOfAStranger, LetterCaseAndBlanksDoNotCount) {
  std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
  // The files in the package keep their names, so only the document's spelling differs from them.
  Replace(media, "file_name=\"dock.9.png\"", "file_name=\"Dock.9.PNG\"");
  Replace(media, "res_module=\"com.android.launcher\"", "res_module=\"COM.android.launcher\"");
  Replace(media, "value=\"0xFF102030\"", "value=\" 0xFF102030 \"");
  ASSERT_TRUE(m_theme.Open(Pack(media)));
  EXPECT_EQ(m_theme.GetPicture(L"dock_id"), kDock);
  EXPECT_EQ(GetColorByName(L"date_text_color"), L"0xFF102030");

  // Saved and opened once more, because the document written by the editor must lead to the
  // picture as well.
  SaveThemeFile(m_good);
  m_theme.StartNew();
  ASSERT_TRUE(m_theme.Open(m_good));
  EXPECT_EQ(m_theme.GetPicture(L"dock_id"), kDock);
}

TEST_F(ThemeOfAStranger, EntitiesStayAsTheyAre) {
  // The file has to exist, or a reader that follows the second entity would find nothing and the
  // test could not notice it.
  m_theme.GetFolder().Write(L"secret", "a secret");
  for (const std::string entity : {"\"a secret\"", "SYSTEM \"../secret\""}) {
    const std::string type = "<!DOCTYPE media [<!ENTITY x " + entity + ">]>";
    std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
    Replace(media, "a stranger", "&x;");
    ASSERT_TRUE(m_theme.Open(Pack(type + media)));
    // The author stays the four characters of the reference, with neither the entity's text nor
    // the file's content in their place.
    EXPECT_EQ(GetPackageState().author, L"&x;");
  }
}

TEST_F(ThemeOfAStranger, OddNumbersAndKeysAreTaken) {
  std::string media = m_theme.GetFolder().Read(L"content\\media.xml");
  // The number doesn't fit into 32 bits and is saved as the largest int, 2147483647.
  Replace(media, "VersionCode=\"1\"", "VersionCode=\"99999999999\"");
  Replace(media, "<date_text_color", "<DATE_text_color");
  ASSERT_TRUE(m_theme.Open(Pack(media)));
  EXPECT_EQ(GetColorByName(L"date_text_color"), L"0xFF102030");
  SaveThemeFile(m_good);
  std::string saved;
  ArchiveReader(m_good).Read(L"media.xml", saved, 1'000'000);
  EXPECT_THAT(saved, HasSubstr("VersionCode=\"2147483647\""));
  // The key is found despite its capitals and is saved in the editor's own spelling.
  EXPECT_THAT(saved, HasSubstr("<date_text_color"));
}
