// Checks that documents, pictures and the editor's cells of the shipped phone agree with each other.
#include <gtest/gtest.h>

#include <set>

#include "model/morvane/themedata/editor_layout.h"
#include "model/morvane/themedata/phone_document.h"
#include "model/morvane/themedata/testing/phone.h"
#include "model/morvane/themedata/xml_manager.h"
#include "platform/base/bytes.h"
#include "platform/picture/nine_patch.h"

using namespace morvane;

namespace {

// The layout that SetUp loads sits in one variable shared by the whole program, so TearDown closes
// it; otherwise the next test would still see it. The ASSERTs in SetUp keep a test body from
// running without a phone or a layout.
class ThemePhone : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(UseDefaultPhone());
    ASSERT_TRUE(LoadEditorLayout(GetModulePaths().editorLayout));
  }
  void TearDown() override { CloseEditorLayout(); }

  static std::vector<_screenResolution> Sizes() { return CScreenManager::GetResolutionList().GetResolutions(); }

  // The resolution's width and height are set first, then the model's document is chosen by the
  // key of the same resolution. Tests that compare sizes call this at the start of each round,
  // because the screens and picture paths they read depend on the current size.
  static void SelectSize(const _screenResolution& size) {
    CScreenManager::SetCurrentScreen(size.width, size.height, L"morvane");
    CScreenManager::SelectModelXml(size.GetKey());
  }

  // "image" or "color"
  static std::vector<ControlMapEntry> ControlMap(const CString& kind) {
    // An incomplete control is reported and left out, so the loops of the callers still run over
    // the rest. Entries are looked up by controlName, which is why imageID must hold the same
    // text.
    std::vector<ControlMapEntry> entries;
    CXMLManager map;
    map.Load(GetModulePaths().controlMap);
    for (const XmlNode& control : map.SelectNodes(L"/Root/" + kind + L"/control")) {
      const CString id = control.GetAttribute(L"controlName");
      const auto entry = kind == L"image" ? FindPictureInControlMap(id) : FindColorInControlMap(id);
      EXPECT_TRUE(entry) << "incomplete: " << ToUtf8(id);
      EXPECT_EQ(control.GetAttribute(L"imageID"), id);
      if (entry) entries.push_back(*entry);
    }
    return entries;
  }

  // Walks sheets, categories, modules and items by name. Each lookup takes the first element with
  // that name, so two sheets called "a" would give the first one's items twice and the second
  // one's never. TheEditorFindsItsPagesByName checks that this cannot happen.
  static std::vector<CEditControlWndInfo> LayoutItems() {
    std::vector<CEditControlWndInfo> all;
    for (const auto& sheet : GetTabSheets()) {
      for (const auto& category : GetCategories(sheet.name)) {
        for (const auto& module : GetEditModules(sheet.name, category.name)) {
          const auto items = GetEditModuleItems(sheet.name, category.name, module.name);
          all.insert(all.end(), items.begin(), items.end());
        }
      }
    }
    return all;
  }

  // The images of all screens at the current size.
  static std::vector<VqCompImage> AllImages() {
    // Pictures hang on two levels, directly on a control set and on its controls, and both are
    // collected. A picture used on several screens appears several times.
    std::vector<VqCompImage> all;
    for (const CString& id : CScreenManager::LoadScreenList()) {
      const CScreen screen = CScreenManager::LoadScreenDetails(id);
      for (const CControlSet& set : screen.controlSets) {
        all.insert(all.end(), set.images.begin(), set.images.end());
        for (const CControl& control : set.controlList) {
          all.insert(all.end(), control.images.begin(), control.images.end());
        }
      }
    }
    return all;
  }

  // Splits an item's "a;b" into its ids.
  static std::vector<CString> Ids(const CEditControlWndInfo& item) {
    std::vector<CString> ids;
    int at = 0;
    // Tokenize sets `at` to -1 only when no token is left, so the last id is still added. "a;b"
    // gives "a" and "b"; an empty text gives no ids.
    for (CString id = item.id.Tokenize(L";", at); at >= 0; id = item.id.Tokenize(L";", at)) ids.push_back(id);
    return ids;
  }
};

// A PNG starts with 8 bytes of signature, then 4 of chunk length and 4 of chunk type. The header's
// width therefore starts at byte 16 and its height at byte 20, both big-endian. The text must hold
// at least 24 bytes.
CSize SizeOfPng(const std::string& png) {
  return CSize(ReadBig<uint32_t>(png, 16), ReadBig<uint32_t>(png, 20));
}

// A set drops repeated names, so a smaller set means that some name occurs twice. Upper and lower
// case count as different here.
void ExpectDifferent(std::vector<CString> names) {
  for (const CString& name : names) EXPECT_EQ(name.Find(L'\''), -1) << ToUtf8(name);
  const std::set<std::wstring> different(names.begin(), names.end());
  EXPECT_EQ(different.size(), names.size());
}

}  // namespace

TEST_F(ThemePhone, EachSizeHasItsDocument) {
  const CLCDSize first = CScreenManager::GetCurrentLCDSize();
  for (const _screenResolution& size : Sizes()) {
    CScreenManager::SetCurrentModel(size.width, size.height, L"morvane");  // ends the program if one is missing
    EXPECT_EQ(CScreenManager::GetCurrentLCDSize().width, size.width);
    EXPECT_FALSE(CScreenManager::LoadScreenList().empty());
    EXPECT_EQ(CScreenManager::LoadFontInfo().size(), 5u);
    EXPECT_EQ(CScreenManager::LoadConfigInfo().buttonConfigs.size(), 1u);
  }
}

// An item lies in "theme\", followed by its module's name and "\". The launch icon is the
// exception: it lies in "theme\" itself and has neither a module nor, as a picture, a screen type.
TEST_F(ThemePhone, ControlMapSaysWhereEachItemLies) {
  std::set<std::wstring> files;
  for (const wchar_t* kind : {L"image", L"color"}) {
    for (const ControlMapEntry& entry : ControlMap(kind)) {
      const bool atTop = entry.controlName == L"icon_launch_id";
      EXPECT_EQ(entry.path, atTop ? CString(L"theme\\") : L"theme\\" + entry.moduleName + L"\\");
      EXPECT_EQ(entry.moduleName.IsEmpty(), atTop);
      // Several colours may share one file of their module, so the check for unique files below is
      // for pictures only.
      if (CString(kind) == L"color") continue;
      EXPECT_EQ(entry.screenType.IsEmpty(), atTop) << ToUtf8(entry.controlName);
      // The module is part of the key because two modules may each have a picture of the same
      // name; only the same file in the same module counts as a duplicate.
      EXPECT_TRUE(files.insert(entry.moduleName + L"\\" + entry.name).second) << "two ids for " << ToUtf8(entry.name);
    }
  }
}

// Checks both directions: each id in the layout must be in the control map, and each id in the map
// must have a cell in the layout, apart from the two pictures of the theme page.
TEST_F(ThemePhone, AnItemHasOneIdEverywhere) {
  CXMLManager names;
  // CreateElement needs a document, so a minimal one is loaded. It serves to try whether each id
  // can be an element name; an id with a space, for example, cannot.
  names.LoadXml(L"<media/>");
  std::set<std::wstring> inLayout;
  for (const CEditControlWndInfo& item : LayoutItems()) {
    for (const CString& id : Ids(item)) {
      inLayout.insert(id);
      // Any style other than "image" is looked up as a colour, so a misspelt style shows up here
      // as an unknown id.
      EXPECT_TRUE(item.style == L"image" ? FindPictureInControlMap(id) : FindColorInControlMap(id)) << ToUtf8(id);
    }
  }
  for (const wchar_t* kind : {L"image", L"color"}) {
    for (const ControlMapEntry& entry : ControlMap(kind)) {
      EXPECT_TRUE(names.CreateElement(entry.controlName)) << "no name for XML: " << ToUtf8(entry.controlName);
      for (const wchar_t* taken : {L"deviceinfo", L"devicetheme", L"resolutionInfo"})
        EXPECT_NE(entry.controlName, taken);
      const bool onThemePage = entry.controlName == L"thumbnail_id" || entry.controlName == L"icon_launch_id";
      EXPECT_TRUE(onThemePage || inLayout.contains(entry.controlName)) << "no cell: " << ToUtf8(entry.controlName);
    }
  }
}

TEST_F(ThemePhone, AColourHasOneKeyEverywhere) {
  CXMLManager colors;
  ASSERT_TRUE(colors.Load(GetModulePaths().colors));
  std::set<std::wstring> keys;
  for (const XmlNode& color : colors.SelectNodes(L"color")) keys.insert(color.GetAttribute(L"name"));
  const std::vector<ControlMapEntry> entries = ControlMap(L"color");
  // Equal counts, together with the lookup of each entry below, mean that both documents name the
  // same colours, as long as the map lists no id twice.
  EXPECT_EQ(entries.size(), keys.size());
  for (const ControlMapEntry& entry : entries) {
    EXPECT_TRUE(keys.contains(entry.controlName)) << ToUtf8(entry.controlName);
    CXMLManager assets;
    // The entry's name is the file in the module's assets folder, and its id is the key inside
    // that file. Without the file there is nothing to search, so the test ends here.
    ASSERT_TRUE(assets.Load(GetModulePaths().theme + entry.moduleName + L"\\assets\\" + entry.name));
    EXPECT_TRUE(assets.SelectSingleNode(L"/resources/color[@name='" + entry.controlName + L"']"))
        << ToUtf8(entry.controlName);
  }
}

TEST_F(ThemePhone, EverySizeHasItsOwnFolders) {
  std::vector<CString> folders;
  for (const _screenResolution& size : Sizes()) {
    folders.push_back(size.drawable_directory);
    folders.push_back(size.drawable_land_directory);
  }
  // Both folders of each size go into one list, so a name may be shared neither by two sizes nor
  // by the upright and the landscape folder of one size.
  ExpectDifferent(folders);
  for (const FileInfo& module : ListFolder(GetModulePaths().theme)) {
    // Files directly in the theme folder, where the launch icon belongs, are no modules and have
    // no "res" folder to check.
    if (!module.IsFolder()) continue;
    const CString path = GetModulePaths().theme + module.name;
    for (const FileInfo& folder : ListFolder(path + L"\\res")) {
      EXPECT_NE(std::find(folders.begin(), folders.end(), folder.name), folders.end()) << ToUtf8(folder.name);
      for (const FileInfo& file : ListFolder(path + L"\\res\\" + folder.name)) {
        EXPECT_NE(file.name.Right(4).CompareNoCase(L".xml"), 0) << "it would be packed to the wrong place";
      }
    }
  }
}

// The list of the size that is current at the start is the reference. Comparing whole lists makes
// the order of the screens count too, not just which ones there are.
TEST_F(ThemePhone, BothSizesShowTheSameScreens) {
  const std::vector<CString> screens = CScreenManager::LoadScreenList();
  EXPECT_EQ(screens[0], L"MMI_SCRCATEGORY_THEME_INFO_ID");
  for (const _screenResolution& size : Sizes()) {
    SelectSize(size);
    EXPECT_EQ(CScreenManager::LoadScreenList(), screens);
    for (const CString& id : screens) {
      EXPECT_EQ(CScreenManager::LoadScreenDetails(id).backgroundid, L"") << "an opened theme would not change it";
    }
  }
}

TEST_F(ThemePhone, PicturesAreAsLargeAsTheScreensSay) {
  for (const _screenResolution& size : Sizes()) {
    SelectSize(size);
    for (const VqCompImage& image : AllImages()) {
      std::string file;
      // The checks below read bytes from inside the file, so an unreadable picture ends the test
      // instead of being counted as one more mismatch.
      ASSERT_TRUE(ReadWholeFile(image.path, file)) << ToUtf8(image.path);
      const bool ninePatch = image.path.Right(6) == L".9.png";
      // Name and content must agree both ways: a ".9.png" without the chunk fails, and so does a
      // plain picture that has one.
      EXPECT_EQ(HasNinePatchChunk(file), ninePatch) << ToUtf8(image.path);
      const bool oneForBothSizes = image.imageid == L"thumbnail_id" || image.imageid == L"icon_launch_id";
      if (ninePatch || oneForBothSizes) continue;  // these are stretched
      EXPECT_EQ(SizeOfPng(file), CSize(_wtoi(image.width), _wtoi(image.height))) << ToUtf8(image.path);
    }
  }
}

TEST_F(ThemePhone, PicturesPassAsWhatADesignerMayChoose) {
  for (const _screenResolution& size : Sizes()) {
    SelectSize(size);
    for (const CEditControlWndInfo& item : LayoutItems()) {
      if (item.style != L"image") continue;
      for (const CString& id : Ids(item)) {
        const CString path = GetItemPathInWorkTree(id);
        // The path that the current phone document gives and the one worked out from the control
        // map must be the same, or the editor would show one file and change another.
        EXPECT_EQ(CScreenManager::GetImagePath(id), path);
        // For the format "png" the last four characters must be ".png". A nine-patch picture
        // ending in ".9.png" passes as well.
        EXPECT_EQ(path.Right(item.imgFormat.GetLength() + 1), L"." + item.imgFormat);
        FileInfo info;
        EXPECT_TRUE(GetFileInfo(path, info)) << ToUtf8(path);
        // The limit is an int while file sizes are unsigned, so it is widened before the
        // comparison. A picture of exactly the largest size is allowed.
        EXPECT_GE(static_cast<ULONGLONG>(item.imgMaxSize), info.size) << ToUtf8(path);
      }
    }
  }
}

TEST_F(ThemePhone, TheEditorFindsItsPagesByName) {
  const std::vector<CString> screens = CScreenManager::LoadScreenList();
  const auto namesOf = [](const auto& records) {
    std::vector<CString> names;
    for (const auto& record : records) names.push_back(record.name);
    return names;
  };
  // Names need to differ only among siblings: two categories may both have a module "icons", since
  // a module is found through its sheet and category.
  ExpectDifferent(namesOf(GetTabSheets()));
  for (const auto& sheet : GetTabSheets()) {
    const auto categories = GetCategories(sheet.name);
    ExpectDifferent(namesOf(categories));
    for (const auto& category : categories) {
      EXPECT_NE(std::find(screens.begin(), screens.end(), category.scrId), screens.end()) << ToUtf8(category.scrId);
      ExpectDifferent(namesOf(GetEditModules(sheet.name, category.name)));
    }
  }
  for (const CEditControlWndInfo& item : LayoutItems()) {
    EXPECT_NE(std::find(screens.begin(), screens.end(), item.scrId), screens.end()) << ToUtf8(item.scrId);
  }
}
