// Checks that the shipped files of the phone agree with each other. Without this, a fault would only be noticed by a
// designer: a theme that cannot be saved, a cell without its red frame, a program that ends at its start.

#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <set>

#include "platform/files/files.h"
#include "platform/gdi/dc.h"
#include "platform/picture/nine_patch.h"
#include "platform/testing/folder.h"
#include "platform/xml/document.h"

namespace {

// kTheme is built from kPhone, so their order matters: globals of one file are initialised from
// top to bottom.
const CString kPhone = FromUtf8(PHONE_FOLDER) + L"/";
const CString kTheme = kPhone + L"UTFiles/theme/";

// A failed load is recorded but does not end the test. The caller gets the document anyway and
// goes on with its own checks.
XmlDocument Load(const CString& name) {
  XmlDocument document;
  EXPECT_TRUE(document.Load(kPhone + L"DataFiles/" + name)) << ToUtf8(name);
  return document;
}

std::vector<XmlNode> Select(const XmlDocument& document, const wchar_t* xpath) {
  const XmlNodeList nodes = document.GetRoot().SelectNodes(xpath);
  return {nodes.begin(), nodes.end()};
}

// Text that does not begin with a number gives 0, so a broken attribute shows up as a failed
// comparison.
int Number(const XmlNode& node, const wchar_t* attribute) {
  return _wtoi(node.GetAttribute(attribute));
}

// The documents of the two phones, by the folder of their pictures.
std::map<CString, XmlDocument> LoadPhones() {
  const XmlDocument all = Load(L"ScreenXML.txt");
  std::map<CString, XmlDocument> phones;
  for (const XmlNode& resolution : Select(all, L"/PHONE/SCREENRESOLUTION/RESOLUTION")) {
    CString path;
    // The size joins the two halves of ScreenXML.txt. A RESOLUTION of 1080 by 1920 leads to the
    // first PHONEMODEL below the LCDSIZE of the same width and height, and its filepath names the
    // document in DataFiles.
    path.Format(L"/PHONE/LCDSIZE[@width='%s' and @height='%s']/PHONEMODEL", resolution.GetAttribute(L"width"),
                resolution.GetAttribute(L"height"));
    const CString file = all.GetRoot().SelectSingleNode(path).GetAttribute(L"filepath");
    // Two resolutions with the same folder would overwrite each other here, which the count below
    // then reports.
    phones[resolution.GetAttribute(L"drawable_directory")] = Load(file);
  }
  EXPECT_EQ(phones.size(), 2u);
  return phones;
}

// A set drops order and repetitions. Comparing two results therefore tells which values occur, not
// how often or where.
std::set<CString> Attributes(const XmlDocument& document, const wchar_t* xpath, const wchar_t* attribute) {
  std::set<CString> values;
  for (const XmlNode& node : Select(document, xpath)) values.insert(node.GetAttribute(attribute));
  return values;
}

// The loop ends when Tokenize makes start negative, its sign that no part is left; what that last
// call returns is not stored.
std::vector<CString> Split(const CString& ids) {
  std::vector<CString> all;
  int start = 0;
  for (CString id = ids.Tokenize(L";", start); start >= 0; id = ids.Tokenize(L";", start)) all.push_back(id);
  return all;
}

// All files below a folder, by their paths relative to it.
std::vector<CString> FilesBelow(const CString& folder, const CString& from = L"") {
  // `from` is empty or ends with a slash, because names are appended to it directly. For a folder
  // a that holds b.png, the inner call gets "a/" and returns "a/b.png". Folders themselves are not
  // listed, so an empty one leaves no trace.
  std::vector<CString> files;
  for (const FileInfo& entry : ListFolder(folder + from)) {
    if (!entry.IsFolder()) {
      files.push_back(from + entry.name);
      continue;
    }
    for (const CString& file : FilesBelow(folder, from + entry.name + L"/")) files.push_back(file);
  }
  return files;
}

}  // namespace

TEST(Phone, EachResolutionNamesItsPhone) {
  const XmlDocument all = Load(L"ScreenXML.txt");
  // The style is taken from the first match, and the phones of all resolutions must then offer
  // that same style.
  const CString style = all.GetRoot().SelectSingleNode(L"/PHONE/LCDSIZE/MENUSTYLE/STYLE").GetAttribute(L"style");
  std::set<CString> folders, controlMaps;
  for (const XmlNode& resolution : Select(all, L"/PHONE/SCREENRESOLUTION/RESOLUTION")) {
    const CString width = resolution.GetAttribute(L"width"), height = resolution.GetAttribute(L"height");
    CString path;
    path.Format(L"/PHONE/LCDSIZE[@width='%s' and @height='%s']/PHONEMODEL[@model='morvane' and @main_menu_style='%s']",
                width, height, style);
    const XmlNode model = all.GetRoot().SelectSingleNode(path);
    // Fatal, because the following lines read the attributes of this node.
    ASSERT_TRUE(model) << ToUtf8(path);
    controlMaps.insert(model.GetAttribute(L"ctrMapFilePath"));
    // The phone's own document must repeat the size and the model that ScreenXML.txt used to point
    // to it.
    path.Format(L"/LCDSIZE[@width='%s' and @height='%s']/PHONEMODEL[@model='morvane']", width, height);
    EXPECT_TRUE(Load(model.GetAttribute(L"filepath")).GetRoot().SelectSingleNode(path)) << ToUtf8(path);
    folders.insert(resolution.GetAttribute(L"drawable_directory"));
    folders.insert(resolution.GetAttribute(L"drawable_land_directory"));
  }
  // Two resolutions with an upright and a landscape folder each make four names. If any two were
  // shared, the set would be smaller.
  EXPECT_EQ(folders.size(), 4u);
  // A switch of the size does not load another map.
  EXPECT_EQ(controlMaps, std::set<CString>{L"ControlMap.xml"});
}

// Walks through the colours and images of the map together, so an id must be unique across both
// kinds.
TEST(Phone, ControlMapSaysWhereEveryItemIsKept) {
  std::set<CString> ids, files;
  for (const XmlNode& control : Select(Load(L"ControlMap.xml"), L"/Root/*/control")) {
    const CString id = control.GetAttribute(L"controlName"), module = control.GetAttribute(L"moduleName");
    const CString name = control.GetAttribute(L"name");
    const std::string label = ToUtf8(id);
    EXPECT_TRUE(XmlDocument().CreateElement(id)) << label << " is no name of an element, and a package needs it as one";
    EXPECT_TRUE(ids.insert(id).second) << label;
    EXPECT_EQ(control.GetAttribute(L"imageID"), id);
    for (const wchar_t* attribute : {L"moduleName", L"name", L"screenType"}) {
      EXPECT_TRUE(control.HasAttribute(attribute)) << label;
    }
    // An item without a module lies directly in "theme\"; one with module "m" lies in "theme\m\".
    EXPECT_EQ(control.SelectSingleNode(L"Path").GetText(), module.IsEmpty() ? L"theme\\" : L"theme\\" + module + L"\\");
    // Colours are left out of this check, since several of them can be entries of one XML file in
    // their module.
    if (control.SelectSingleNode(L"..").GetName() == L"image") {
      EXPECT_TRUE(files.insert(module + L"/" + name).second) << label << " shares its file: a save would lose one";
    }
  }
  for (const wchar_t* id : {L"zolt_default_wallpaper_id", L"status_bar_id", L"thumbnail_id", L"icon_launch_id"})
    EXPECT_TRUE(ids.count(id)) << ToUtf8(id);
  for (const wchar_t* reserved : {L"deviceinfo", L"devicetheme", L"resolutionInfo"}) EXPECT_FALSE(ids.count(reserved));
}

// Follows a colour through three places: colors.xml lists it, ControlMap.xml gives its module and
// file, and that file below assets must have an entry of the same name. The sets are compared for
// equality, so a colour that stands in just one of the two lists fails as well.
TEST(Phone, EveryColourIsKeptByItsModule) {
  const XmlDocument map = Load(L"ControlMap.xml");
  const auto colours = Attributes(Load(L"colors.xml"), L"//color", L"name");
  EXPECT_EQ(Attributes(map, L"/Root/color/control", L"controlName"), colours);
  for (const XmlNode& control : Select(map, L"/Root/color/control")) {
    XmlDocument assets;
    const CString file = control.GetAttribute(L"moduleName") + L"/assets/" + control.GetAttribute(L"name");
    ASSERT_TRUE(assets.Load(kTheme + file)) << ToUtf8(file);
    const CString key = control.GetAttribute(L"controlName");
    EXPECT_TRUE(assets.GetRoot().SelectSingleNode(L"/resources/color[@name='" + key + L"']")) << ToUtf8(key);
  }
}

// Accepts three shapes of path: icon_launch.png at the top, module/assets/file.xml, and
// module/res/folder/picture. The folder has to be the drawable_directory of a phone, so a picture
// in a landscape folder fails too.
TEST(Phone, ThemeFolderHoldsWhatASaveCanPack) {
  std::set<CString> folders;
  for (const auto& [folder, phone] : LoadPhones()) folders.insert(folder);
  for (const CString& file : FilesBelow(kTheme)) {
    const std::string label = ToUtf8(file);
    std::vector<CString> parts;
    int start = 0;
    for (CString part = file.Tokenize(L"/", start); start >= 0; part = file.Tokenize(L"/", start))
      parts.push_back(part);
    if (file == L"icon_launch.png") continue;
    if (file.Right(4) == L".xml") {
      EXPECT_TRUE(parts.size() == 3 && parts[1] == L"assets") << label;
      continue;
    }
    // Fatal, because parts[1] to parts[3] are read next.
    ASSERT_EQ(parts.size(), 4u) << label;
    EXPECT_EQ(parts[1], L"res") << label;
    EXPECT_TRUE(folders.count(parts[2])) << label;
    EXPECT_NE(parts[3].Left(8), L"preview_") << label << ": a save writes its previews there";
  }
}

TEST(Phone, BothPhonesShowTheSame) {
  const auto phones = LoadPhones();
  // The first and the last entry are the two phones as long as the map holds exactly two.
  const XmlDocument &one = phones.begin()->second, &other = phones.rbegin()->second;
  for (const XmlDocument* phone : {&one, &other}) {
    EXPECT_TRUE(Select(*phone, L"//BACKGROUNDIMG").empty());  // opening a theme does not change such a picture
    // The theme information has to be the first screen in document order.
    EXPECT_EQ(Select(*phone, L"//SCREEN")[0].GetAttribute(L"SCRID"), L"MMI_SCRCATEGORY_THEME_INFO_ID");
    for (const XmlNode& screen : Select(*phone, L"//SCREEN")) {
      // SelectSingleNode gives the first match in document order. So the wallpaper must come
      // before the other images of a screen and have the full size stated in the root element.
      const XmlNode first = screen.SelectSingleNode(L"CONTROLSET/IMAGE");
      EXPECT_EQ(first.GetAttribute(L"imageid"), L"zolt_default_wallpaper_id");
      EXPECT_EQ(first.GetAttribute(L"width"), phone->GetRoot().GetAttribute(L"width"));
      EXPECT_EQ(first.GetAttribute(L"height"), phone->GetRoot().GetAttribute(L"height"));
    }
  }
  // These compare names and words but not positions, so an item may lie elsewhere on the other
  // phone without failing here.
  EXPECT_EQ(Attributes(one, L"//SCREEN", L"SCRID"), Attributes(other, L"//SCREEN", L"SCRID"));
  EXPECT_EQ(Attributes(one, L"//IMAGE", L"imageid"), Attributes(other, L"//IMAGE", L"imageid"));
  EXPECT_EQ(Attributes(one, L"//STRING", L"value"), Attributes(other, L"//STRING", L"value"));
}

// The size of a default picture is the size that a designer's picture gets.
TEST(Phone, EveryPictureIsThereAtBothSizes) {
  std::map<CString, std::vector<SharedPixels>> pictures;
  for (const auto& [folder, phone] : LoadPhones()) {
    // An image may appear on several screens. Its file and size are checked at each place, but the
    // picture is kept once per phone, which gives two entries per id in the end.
    std::set<CString> seen;
    for (const XmlNode& image : Select(phone, L"//IMAGE")) {
      const CString path = image.GetAttribute(L"path"), id = image.GetAttribute(L"imageid");
      std::string file;
      ASSERT_TRUE(ReadWholeFile(kPhone + L"UTFiles/" + path, file)) << ToUtf8(path);
      const SharedPixels picture = DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
      ASSERT_TRUE(picture) << ToUtf8(path);
      const bool stretches = path.Right(6) == L".9.png";
      // The chunk and the file name must agree in both directions: a .9.png without a chunk fails,
      // and so does a plain .png with one.
      EXPECT_EQ(HasNinePatchChunk(file), stretches) << ToUtf8(path);
      const bool single = id == L"thumbnail_id" || id == L"icon_launch_id";
      // A nine-patch is stretched to its place, and the two single pictures have one size for both
      // phones. For these the width and height in the document may differ from the file's.
      if (!stretches && !single) {
        EXPECT_EQ(picture->width, Number(image, L"width")) << ToUtf8(path);
        EXPECT_EQ(picture->height, Number(image, L"height")) << ToUtf8(path);
      }
      if (seen.insert(id).second) pictures[id].push_back(picture);
    }
  }
  for (const auto& [id, both] : pictures) {
    ASSERT_EQ(both.size(), 2u) << ToUtf8(id);
    // Comparing the larger width with the smaller makes the order of the phones irrelevant. Widths
    // of 540 and 1080 fit factor 2; a single picture of 276 on both phones fits factor 1.
    const int factor = id == L"thumbnail_id" || id == L"icon_launch_id" ? 1 : 2;
    EXPECT_EQ(std::max(both[0]->width, both[1]->width), factor * std::min(both[0]->width, both[1]->width))
        << ToUtf8(id);
  }
  EXPECT_EQ(pictures[L"thumbnail_id"][0]->width, 276);
  EXPECT_EQ(pictures[L"thumbnail_id"][0]->height, 456);
}

// Starts from the editor's cells and checks that their ids have a file in the map, that this file
// suits the cell's format, and that both phones show the item on the cell's screen. At the end the
// ids of the colour cells must be exactly those in colors.xml, so no colour is out of the
// designer's reach.
TEST(Phone, EveryCellChangesWhatItsScreenShows) {
  const XmlDocument editor = Load(L"ThemeEditWndInfo.xml"), map = Load(L"ControlMap.xml");
  const auto phones = LoadPhones();
  std::set<CString> colours;
  for (const XmlNode& item : Select(editor, L"//EditModuleWnd/*")) {
    const bool isImage = item.GetAttribute(L"style") == L"image";
    const CString name = item.GetAttribute(L"name"), screen = item.GetAttribute(L"scrId");
    const std::vector<CString> ids = Split(item.GetAttribute(L"id"));
    ASSERT_FALSE(ids.empty()) << ToUtf8(name);
    for (const CString& id : ids) {
      const CString control = L"/Root/*/control[@controlName='" + id + L"']";
      // An id that the map does not know gives an empty name too, so the assertion below covers
      // both cases.
      const CString file = map.GetRoot().SelectSingleNode(control).GetAttribute(L"name");
      ASSERT_FALSE(file.IsEmpty()) << ToUtf8(id);
      if (!isImage) colours.insert(id);
      if (!isImage) continue;
      const CString format = item.GetAttribute(L"imgFormat");
      // One character more than the format, to include the dot: "png" compares the last 4
      // characters with ".png", "9.png" the last 6 with ".9.png".
      EXPECT_EQ(file.Right(format.GetLength() + 1), L"." + format);
      // Needed besides the line above, because "a.9.png" also ends with ".png" and would pass for
      // a cell of format "png".
      EXPECT_EQ(format == L"9.png", file.Right(6) == L".9.png") << ToUtf8(id);
    }
    for (const auto& [folder, phone] : phones) {
      const CString on = L"//SCREEN[@SCRID='" + screen + L"']";
      // The first id of a cell stands for it on the screen. Further ids need an entry in the map
      // but are not looked for here.
      const CString what = isImage ? L"//IMAGE[@imageid='" + ids[0] + L"']" : L"//STRING[@color='" + ids[0] + L"']";
      const XmlNode shown = phone.GetRoot().SelectSingleNode(on + what);
      ASSERT_TRUE(shown) << ToUtf8(name) << " would get no red frame on " << ToUtf8(screen);
      FileInfo info;
      // imgMaxSize is compared with the file's size as it is, so it counts bytes, unlike `largest`
      // in the phone's tables. A file whose information cannot be read is passed over here;
      // EveryPictureIsThereAtBothSizes reads the same paths and fails for it.
      if (isImage && GetFileInfo(kPhone + L"UTFiles/" + shown.GetAttribute(L"path"), info)) {
        EXPECT_LE(info.size, static_cast<ULONGLONG>(Number(item, L"imgMaxSize"))) << ToUtf8(name);
      }
    }
  }
  EXPECT_EQ(colours, Attributes(Load(L"colors.xml"), L"//color", L"name"));
}

TEST(Phone, EditorIsSortedAsItsProgramExpects) {
  const XmlDocument editor = Load(L"ThemeEditWndInfo.xml");
  std::vector<CString> sheets;
  for (const XmlNode& sheet : Select(editor, L"/ThemeEditWnd/TabSheetWnd")) {
    sheets.push_back(sheet.GetAttribute(L"name"));
    // A sheet needs at least one module that must be changed, in any of its categories.
    EXPECT_TRUE(sheet.SelectSingleNode(L"CategoryWnd/EditModuleWnd[@Necessity='1']")) << ToUtf8(sheets.back());
  }
  // A vector and not a set, since the order of the sheets counts as well as their names.
  EXPECT_EQ(sheets, (std::vector<CString>{L"桌面", L"下拉栏", L"组件", L"电话本", L"短信"}));
  EXPECT_EQ(Select(editor, L"//CategoryWnd")[0].GetAttribute(L"scrId"), L"MMI_SCRCATEGORY_DESKTOP_ID");
  EXPECT_TRUE(
      editor.GetRoot().SelectSingleNode(L"//CategoryWnd[@name='主题信息' and @scrId='MMI_SCRCATEGORY_THEME_INFO_ID']"));

  // Selects the elements that have child elements. Names must differ among the children of one
  // parent; the same name below another parent is allowed.
  for (const XmlNode& parent : Select(editor, L"//*[*]")) {
    std::set<CString> names;
    for (const XmlNode& child : parent.GetChildren()) {
      const CString name = child.GetAttribute(L"name");
      EXPECT_TRUE(names.insert(name).second) << ToUtf8(name) << " is there twice";
      EXPECT_EQ(name.Find(L'\''), -1) << ToUtf8(name);  // it would end the XPath that searches for the name
    }
  }
}

// The phone cuts a text off at the edge of its place.
TEST(Phone, TextsFitTheirPlaces) {
  // A memory context is enough to measure text, so no window is needed.
  HDC dc = CreateCompatibleDC(nullptr);
  for (const auto& [folder, phone] : LoadPhones()) {
    for (const XmlNode& text : Select(phone, L"//STRING")) {
      LOGFONT font;
      // A positive lfHeight asks for the height of the character's cell, which is what the size of
      // a text means here. A negative one would ask for the height without internal leading and
      // give larger letters.
      font.lfHeight = Number(text, L"size");
      font.lfWeight = FW_BOLD;
      CString(L"Arial").copy(font.lfFaceName, 31);
      HGDIOBJ former = SelectObject(dc, CreateFontIndirect(&font));
      const CString words = text.GetAttribute(L"value");
      SIZE size;
      GetTextExtentPoint32(dc, words, words.GetLength(), &size);
      // The inner call puts the former font back and returns the one made above. A font must not
      // be deleted while it is selected.
      DeleteObject(SelectObject(dc, former));

      std::vector<int> rect;
      int start = 0;
      const CString place = text.GetAttribute(L"rect");
      for (CString part = place.Tokenize(L",", start); start >= 0; part = place.Tokenize(L",", start))
        rect.push_back(_wtoi(part));
      ASSERT_EQ(rect.size(), 4u) << ToUtf8(words);
      // The rect is given as left, top, width and height, so the last two parts are the room for
      // the text.
      EXPECT_LE(size.cx, rect[2]) << ToUtf8(words) << " in " << ToUtf8(folder);
      EXPECT_LE(size.cy, rect[3]) << ToUtf8(words);
    }
  }
  DeleteDC(dc);
}

// The build regards the phone as finished if this file is new.
TEST(Phone, ItsMapIsWrittenLast) {
  const TestFolder folder;
  // Writing a file to this path makes a folder named ThemeEditWndInfo.xml, so the program cannot
  // create its file of that name and has to fail there. ScreenXML.txt is written by then, while a
  // ControlMap.xml would prove that the map came too early.
  folder.Write(L"DataFiles\\ThemeEditWndInfo.xml\\in the way", "");
  const std::string make = "\"" MAKE_PHONE "\" \"" DEFAULT_PHONE "\" \"" + ToMachinePath(folder.GetPath()) + "\"";
  EXPECT_NE(std::system(make.c_str()), 0);
  EXPECT_TRUE(PathFileExists(folder / L"DataFiles\\ScreenXML.txt"));
  EXPECT_FALSE(PathFileExists(folder / L"DataFiles\\ControlMap.xml"));
}
