/*
 * Checks the two directions of theme conversion against each other. CXMLThemeGenerator writes an
 * item as an entry of the theme document and puts its files into the package folder;
 * CFileRegeneration makes items from the attributes of such entries and the pictures in a package.
 * The fixture builds a phone whose control map covers the keys in kWritten. The reader works on
 * one entry at a time: attributes are set first, then the item is regenerated, and the results
 * gather in its list.
 */
#include <gtest/gtest.h>

#include "model/morvane/converters/file_regeneration.h"
#include "model/morvane/converters/xml_theme_generator.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/testing/phone.h"

namespace morvane {
namespace {

const ThemeKey kWritten[] = {
#include "model/morvane/converters/written_keys.inc"
};
const ThemeKey kRead[] = {
#include "model/morvane/converters/regenerated_keys.inc"
};

// Alpha comes first in the hex form and last in the text form. A color without alpha counts as
// opaque, so "255,0,16" returns with 255 added. An alpha below 16 takes one digit: 15 gives
// "0xf010203", with seven digits instead of eight. Parts that are out of range or not numbers
// become 0.
TEST(ConvertedColors, ColorsAsHexAndBack) {
  const struct {
    const wchar_t *color, *hex, *back;
  } cases[] = {
      {L"255,0,16", L"0xffff0010", L"255,0,16,255"},
      {L"1,2,3,255", L"0xff010203", L"1,2,3,255"},
      {L"1,2,3,16", L"0x10010203", L"1,2,3,16"},
      {L"1,2,3,15", L"0xf010203", L"1,2,3,15"},
      {L"1,2,3,0", L"0x0010203", L"1,2,3,0"},
      {L"256,-1,x", L"0xff000000", L"0,0,0,255"},
      {L"", L"0xff000000", L"0,0,0,255"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(CXMLThemeGenerator::ColorToHex(c.color), c.hex);
    EXPECT_EQ(CFileRegeneration::HexToColorText(c.hex), c.back);
  }
  EXPECT_EQ(CFileRegeneration::HexToColorText(L"0xFF102030"), L"16,32,48,0");  // capital letters count as 0
  // Six digits are still read with alpha first: 10 is alpha 16, 20 and 30 give 32 and 48, and
  // there is no fourth part.
  EXPECT_EQ(CFileRegeneration::HexToColorText(L"0x102030"), L"32,48,16");
  EXPECT_EQ(CFileRegeneration::HexToColorText(L"f"), L"");
}

// A phone with one module, whose map has every key that can be written.
struct Converters : testing::Test {
  const TestPhone phone{"<SCREENLIST/>"};
  const ModulePaths& paths = GetModulePaths();
  CXMLManager document;

  // Makes the map and the phone's colors.xml from kWritten. In this form of the map a color has
  // its file in moduleName and its module in name, the other way round from a picture;
  // APhoneOfTodayIsWrittenTheOldWay uses a form where both kinds agree.
  Converters() {
    std::string pictures, colors, values;
    for (const ThemeKey& key : kWritten) {
      const std::string name = ToUtf8(key.key);
      const bool isColor = key.kind == CControlDetails::kColor;
      (isColor ? colors : pictures) +=
          "<control controlName='" + name + "' screenType='Vertical' " +
          (isColor ? "moduleName='colors.xml' name='com.a'" : "moduleName='com.a' name='") +
          (isColor ? "" : name + ".png'") + "><Path>com.a\\</Path></control>";
      if (isColor) values += "<color name='" + name + "'>0</color>";
    }
    phone.WriteData(L"ControlMap.xml", "<Root><image>" + pictures + "</image><color>" + colors + "</color></Root>");
    phone.WriteData(L"..\\UTFiles\\com.a\\colors.xml", "<resources>" + values + "</resources>");
    EXPECT_TRUE(ReloadControlMap());
    document.LoadXml(L"<theme/>");
  }

  CControlDetails MakeItem(const ThemeKey& key) const {
    // Alpha 9 takes a single hex digit, so the round trip also covers the short form of a color.
    if (key.kind == CControlDetails::kColor) return MakeColorItem(key.key, L"10,20,30,9");
    if (key.kind == CControlDetails::kImage) return {key.key, key.kind, VqCompImage()};
    CUIFilledArea filler;
    filler.type = L"UI_FILLED_AREA_TYPE_BITMAP_STR";
    filler.bitmapPath = paths.phoneConfig;  // any existing file
    return {key.key, key.kind, filler};
  }

  static CFileRegeneration::Attributes GetAttributes(const XmlNode& entry) {
    CFileRegeneration::Attributes attributes;
    for (const wchar_t* name : {L"res_module", L"file_name", L"screen_type", L"value"})
      if (entry.HasAttribute(name)) attributes.push_back({name, entry.GetAttribute(name)});
    return attributes;
  }

  // Fillers lie in the package itself, images in the archive of their module.
  CString WritePackage() const {
    const CString path = paths.temp + L"old.theme";
    ArchiveWriter package(path);
    ArchiveWriter module(package, L"com.a");
    for (const ThemeKey& key : kWritten) {
      // The bytes of a picture are the name of its key, so a picture that ends up under the wrong
      // key is noticed.
      if (key.kind == CControlDetails::kImage) module.AddBytes(CString(L"large/") + key.key + L".png", ToUtf8(key.key));
    }
    // The module's archive is itself an entry of the package, so it is finished before the fillers
    // are added beside it.
    EXPECT_TRUE(module.Finish());
    for (const ThemeKey& key : kWritten) {
      if (key.kind == CControlDetails::kFiller)
        package.AddBytes(CString(L"com.a/large/") + key.key + L".png", ToUtf8(key.key));
    }
    EXPECT_TRUE(package.Finish());
    return path;
  }
};

TEST_F(Converters, WhatBothKnowComesBackAsItWas) {
  CXMLThemeGenerator writer(&document);
  CreateDirectory(paths.temp);
  CFileRegeneration reader(WritePackage());
  size_t both = 0;
  for (const ThemeKey& key : kWritten) {
    SCOPED_TRACE(ToUtf8(key.key));
    CControlDetails item = MakeItem(key);
    ASSERT_EQ(writer.WriteItem(key.kind, key.key, item), kDone);
    const XmlNode entry = *(document.GetRoot().GetChildren().end() - 1);
    ASSERT_EQ(entry.GetName(), key.key);

    // A key may be written without being known to the reader, which must then refuse it and add no
    // item.
    const bool isRead = std::any_of(std::begin(kRead), std::end(kRead), [&](const ThemeKey& other) {
      return other.kind == key.kind && CString(other.key) == key.key;
    });
    reader.SetAttributes(GetAttributes(entry));
    ASSERT_EQ(reader.RegenerateItem(key.kind, key.key), isRead ? kDone : kFailed);
    if (!isRead) continue;
    // The variable counts the keys read so far; each of them must have added exactly one item.
    ASSERT_EQ(reader.GetRegeneratedItems().size(), ++both);
    const CControlDetails& back = reader.GetRegeneratedItems().back();
    EXPECT_EQ(back.name, item.name);
    EXPECT_EQ(back.type, item.type);
    std::string bytes;
    if (const CColor* color = back.GetValue<CColor>()) {
      EXPECT_EQ(*color, *item.GetValue<CColor>());
    } else if (const CUIFilledArea* filler = back.GetValue<CUIFilledArea>()) {
      EXPECT_EQ(filler->type, item.GetValue<CUIFilledArea>()->type);
      EXPECT_TRUE(ReadWholeFile(filler->bitmapPath, bytes));
    } else {
      EXPECT_TRUE(ReadWholeFile(back.GetValue<VqCompImage>()->path, bytes));
    }
    EXPECT_EQ(bytes, key.kind == CControlDetails::kColor ? "" : ToUtf8(key.key));
  }
  // The number of keys in both lists, to be changed along with them. It also shows that the loop
  // did not pass over keys that should be read.
  EXPECT_EQ(both, 251u);
  CXMLManager colors;
  ASSERT_TRUE(colors.Load(paths.packageTemp + L"com.a\\asset\\colors.xml"));
  // From "10,20,30,9": alpha 9 as one digit, then 0a, 14 and 1e.
  EXPECT_EQ(colors.SelectSingleNode(L"/resources/color[@name='candidate_color']").GetText(), L"0x90a141e");
  EXPECT_TRUE(PathFileExists(paths.packageTemp + L"com.a\\large\\title_filler.png"));
}

TEST_F(Converters, WhatCannotBeWrittenIsLeftOut) {
  CXMLThemeGenerator writer(&document);
  CControlDetails filler = MakeItem({CControlDetails::kFiller, L"title_filler"});
  EXPECT_EQ(writer.WriteItem(CControlDetails::kImage, L"title_filler", filler), kFailed);  // known as a filler only
  filler.GetValue<CUIFilledArea>()->bitmapPath = L"C:\\gone.png";
  EXPECT_EQ(writer.WriteItem(CControlDetails::kFiller, L"title_filler", filler), kFailed);
  // The failed write changes the item itself: a filler whose bitmap is gone becomes one of the
  // color type.
  EXPECT_EQ(filler.GetValue<CUIFilledArea>()->type, L"UI_FILLED_AREA_TYPE_COLOR_STR");
  EXPECT_EQ(document.GetRoot().GetChildren().GetLength(), 0);
}

TEST_F(Converters, CopiesThePicturesOfAllSizes) {
  // Without a document no entry is written; what counts here are the copied files.
  CXMLThemeGenerator copier;
  CControlDetails item = MakeItem({CControlDetails::kImage, L"add_image"});
  const auto copy = [&] { return copier.WriteItem(CControlDetails::kImage, L"add_image", item); };
  EXPECT_EQ(copy(), kFailed);
  phone.WriteData(L"..\\UTFiles\\com.a\\large\\add_image.png", "new");
  EXPECT_EQ(copy(), kFailed);  // the small one is missing
  phone.WriteData(L"..\\UTFiles\\com.a\\small\\add_image.png", "new");
  phone.WriteData(L"PackgeTemp\\com.a\\large\\add_image.png", "chosen");
  // The large picture exists twice now, the small one once. The one already chosen for the package
  // wins over the phone's own, and the missing small one is filled in from the phone.
  EXPECT_EQ(copy(), kDone);
  std::string bytes;
  EXPECT_TRUE(ReadWholeFile(paths.packageTemp + L"com.a\\large\\add_image.png", bytes));
  EXPECT_EQ(bytes, "chosen");
  EXPECT_TRUE(ReadWholeFile(paths.packageTemp + L"com.a\\small\\add_image.png", bytes));
  EXPECT_EQ(bytes, "new");
}

// The map and folders of today's phone differ from those of the older format, but the written entries are the same.
TEST_F(Converters, APhoneOfTodayIsWrittenTheOldWay) {
  // Here the module lies below theme, its pictures below res and its colors in assets. The package
  // must still get com.a\large and com.a\asset, and res_module must name com.a without theme.
  phone.WriteData(L"ControlMap.xml", R"(<Root>
    <image><control controlName='add_image' moduleName='com.a' name='add.png' screenType='Vertical'>
      <Path>theme\com.a\</Path></control></image>
    <color><control controlName='candidate_color' moduleName='com.a' name='colors.xml'>
      <Path>theme\com.a\</Path></control></color></Root>)");
  ASSERT_TRUE(ReloadControlMap());
  const CString module = L"..\\UTFiles\\theme\\com.a\\";
  phone.WriteData(module + L"assets\\colors.xml", "<resources><color name='candidate_color'>0</color></resources>");
  for (const wchar_t* const size : {L"large", L"small"})
    phone.WriteData(module + L"res\\" + size + L"\\add.png", "own");
  phone.WriteData(L"PackgeTemp\\com.a\\res\\large\\add.png", "chosen");

  CControlDetails image = MakeItem({CControlDetails::kImage, L"add_image"});
  EXPECT_EQ(CXMLThemeGenerator().WriteItem(CControlDetails::kImage, L"add_image", image), kDone);
  const auto read = [&](const wchar_t* size) {
    std::string bytes;
    ReadWholeFile(paths.packageTemp + L"com.a\\" + size + L"\\add.png", bytes);
    return bytes;
  };
  EXPECT_EQ(read(L"large"), "chosen");
  EXPECT_EQ(read(L"small"), "own");

  CControlDetails color = MakeItem({CControlDetails::kColor, L"candidate_color"});
  EXPECT_EQ(CXMLThemeGenerator(&document).WriteItem(CControlDetails::kColor, L"candidate_color", color), kDone);
  const XmlNode entry = document.GetRoot().SelectSingleNode(L"candidate_color");
  EXPECT_EQ(entry.GetAttribute(L"res_module"), L"com.a");
  EXPECT_EQ(entry.GetAttribute(L"file_name"), L"colors.xml");
  CXMLManager colors;
  ASSERT_TRUE(colors.Load(paths.packageTemp + L"com.a\\asset\\colors.xml"));
  EXPECT_EQ(colors.SelectSingleNode(L"/resources/color").GetText(), L"0x90a141e");
}

TEST_F(Converters, ABadNameLeavesOutItsItemOnly) {
  CreateDirectory(paths.temp);
  CFileRegeneration reader(WritePackage());
  // Names that are not plain, a file that is not in the package and a module without an archive
  // each fail. The two good cases come last to show that the same reader still works after the
  // failures.
  const struct {
    CControlDetails::Type kind;
    const wchar_t *module, *file;
    EntryResult result;
  } cases[] = {
      {CControlDetails::kImage, L"..", L"add_image.png", kFailed},
      {CControlDetails::kImage, L"com.a", L"a/b", kFailed},
      {CControlDetails::kFiller, L"com.a", L"..", kFailed},
      {CControlDetails::kFiller, L"com.a", L"gone.png", kFailed},
      {CControlDetails::kImage, L"com.gone", L"add_image.png", kFailed},
      {CControlDetails::kFiller, L"com.a", L"title_filler.png", kDone},
      {CControlDetails::kImage, L"com.a", L"add_image.png", kDone},
  };
  for (const auto& c : cases) {
    // The capitals in RES_MODULE check that attribute names ignore case.
    reader.SetAttributes({{L"RES_MODULE", c.module}, {L"file_name", c.file}, {L"screen_type", L"Vertical"}});
    EXPECT_EQ(reader.RegenerateItem(c.kind, c.kind == CControlDetails::kImage ? L"add_image" : L"title_filler"),
              c.result);
  }
  EXPECT_EQ(reader.GetRegeneratedItems().size(), 2u);
}

TEST_F(Converters, AThemeForAnotherPhoneChangesNothing) {
  const struct {
    const wchar_t *model, *version, *style;
    bool fits;
  } cases[] = {
      {L"other", L"5.0.0.0", L"plain", false},
      {L"morvane", L"5.0.0.1", L"plain", false},
      {L"morvane", L"5.0.0.0", L"round", false},
      {L"MORVANE", L"", L"plain", true},
      {L"morvane", L"", L"", true},  // older ones do not name it
  };
  for (const auto& c : cases) {
    // This file and the color item made below show whether the old state survives: a theme that
    // fits clears both, a mismatch leaves both.
    const CString kept = phone.WriteData(L"PackgeTemp\\a.png", "x");
    CFileRegeneration reader;
    reader.SetAttributes({{L"value", L"0xff102030"}});
    reader.RegenerateItem(CControlDetails::kColor, L"candidate_color");
    reader.SetAttributes({{L"model_ID", c.model}, {L"EditorVersion", c.version}, {L"theme_style", c.style}});
    reader.ReadThemeInfo();
    EXPECT_EQ(reader.IsThemeMismatch(), !c.fits);
    // The size is filled in only for a mismatch, with the phone's current one.
    EXPECT_EQ(reader.GetLcdSize().width, c.fits ? L"" : L"1080");
    EXPECT_EQ(reader.GetRegeneratedItems().empty(), c.fits);
    EXPECT_EQ(PathFileExists(kept), !c.fits);
    EXPECT_EQ(GetMainMenuStyle(), L"plain");
  }
}

}  // namespace
}  // namespace morvane
