// A phone of 480 x 800 and a theme that have everything the item pages edit: made from the pages' own tables.
#pragma once

#include <map>
#include <set>

#include "controls/widgets/filler_static.h"
#include "model/morvane/pages/testing/phone_pictures.h"
#include "model/morvane/pages/testing/phone_screen.h"
#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

namespace morvane {

// Sets up the phone's files in the work tree: screens, control map, pictures and tone.
// `MakeTheme()` is static and only names paths in that tree, so a `PagePhone` should exist while
// its pictures are in use.
class PagePhone {
 public:
  // The screens are written into `m_phone` before the body runs; the body adds the files that
  // belong to them.
  PagePhone() : m_phone(MakeScreens(), CSize(480, 800)) {
    const std::map<CString, Picture> pictures = GetPictures();
    // One element for each id, not for each picture: a key that two rows show under different ids
    // gets two elements with the same file.
    std::string map;
    for (const auto& [key, picture] : pictures)
      for (const CString& id : picture.ids)
        map += "<control controlName='" + ToUtf8(key) + "' imageID='" + ToUtf8(id) + "' moduleName='phone' name='" +
               ToUtf8(key) + ".png' screenType='Vertical'><Path>theme\\phone\\</Path></control>";
    m_phone.WriteData(L"ControlMap.xml", "<Root><image>" + map + "</image></Root>");
    // Loads the map just written, so that what follows works with the new entries.
    ReloadControlMap();
    // One folder is enough, as the entries of the map share one path. There is a first picture in
    // any case, since `GetPictures()` starts with the sky.
    const CString first = GetItemPathInWorkTree(pictures.begin()->first);
    CreateDirectoryPath(FolderOf(first));
    for (const auto& [key, picture] : pictures)
      ReplaceWholeFile(GetItemPathInWorkTree(key), GetPhonePicture(key, picture.size), false);
    WriteTone();
    controls::CFillerStatic::SetSmartPhoneFlag(true);  // as the module does
  }
  // The flag is static and would otherwise outlast the phone. Of two phones alive at once, the
  // first to go would clear it for the other.
  ~PagePhone() { controls::CFillerStatic::SetSmartPhoneFlag(false); }

  // A page without a screen in its table gets one with the page's name.
  static CString GetScreen(const PageTable& table) { return *table.screen ? table.screen : table.name; }

  // All screens of a page, one for each state.
  static std::vector<CString> GetScreens(const PageTable& table) {
    return *table.screen ? table.GetScreens() : std::vector<CString>{table.name};
  }

  // Pictures are the phone's own, colours are 10,20,30. Items whose row keeps the transparency get 10,20,30,40.
  static CVQThemeManager MakeTheme(std::span<const PageTable> tables = GetPageTables()) {
    // Gathers one entry for each key of the given tables, then adds keys that are needed besides
    // the rows.
    CTMTheme theme;
    // The first row with a key decides its category and colour. If a later row names the key again
    // and keeps the transparency, the entry still has 10,20,30.
    std::set<CString> keys;
    const auto add = [&](const CString& category, const CString& key, bool isTransparent = false) {
      if (keys.insert(key).second)
        theme.entries.push_back(MakeEntry(category, key, isTransparent ? L"10,20,30,40" : L"10,20,30"));
    };
    for (const PageTable& table : tables)
      for (const PageRow& row : table.rows)
        for (const CString& key : CStringHelper::Split(row.keys, L",")) add(row.category, key, row.alpha);
    for (const CString& icon : SplitKeys(kLauncherIcons)) add(ItemCategory::MainMenu, GetLauncherIconKey(icon));
    for (const CString& key : SplitKeys(PhoneScreen::kTextsWithStates)) add(ItemCategory::ListMenu, key);
    // Adds to the theme directly, past the check for repeated keys.
    AddItemsWithoutScreen(theme);
    return CVQThemeManager({theme});
  }

 private:
  // The end of the key is the kind of the item.
  static CTMCompDetails MakeEntry(const CString& category, const CString& key, const CString& color) {
    // `zolt_btn_text_color` has the kind `color`, the part after the last underscore.
    const CString path = GetItemPathInWorkTree(key), kind = key.Mid(key.ReverseFind(L'_') + 1);
    const int at = key.Find(L'_');
    // The key is split at its first underscore: `zolt` and `btn_text_color`. The entry starts as a
    // colour and stays one unless its kind is among those below.
    CTMCompDetails entry{L"", key.Left(at), key.Mid(at + 1), CControlDetails::kColor, category, CColor{color}};
    if (kind == L"integer") entry.type = CControlDetails::kInteger, entry.detail = CString_List{L"", L"6"};
    if (kind == L"font") entry.type = CControlDetails::kFont, entry.detail = CTextFont{};
    if (kind == L"filler") {
      constexpr wchar_t kType[] = L"UI_FILLED_AREA_SINGLE_BORDER|UI_FILLED_AREA_TYPE_BITMAP",
                        kNoBorder[] = L"0,0,255,0";
      entry.type = CControlDetails::kFiller;
      // The filler is a bitmap, so it needs the path of its picture, like an image.
      entry.detail = CUIFilledArea{kType, L"", kNoBorder, L"", L"", L"", L"", path};
    }
    if (kind == L"image") {
      VqCompImage image;
      image.path = path;
      entry.type = CControlDetails::kImage, entry.detail = image;
    }
    return entry;
  }

  // The picture of one key, which is also the name of its file.
  struct Picture {
    CSize size;
    std::set<CString> ids;  // under which the pages find the picture
  };
  // Collects the pictures by key, with the ids and the size for each. The constructor draws and
  // maps them.
  static std::map<CString, Picture> GetPictures() {
    std::map<CString, Picture> pictures = {{kSky, {CSize(480, 800), {kSky}}}};
    for (const CString& icon : SplitKeys(kLauncherIcons))
      pictures[GetLauncherIconKey(icon)] = {CSize(81, 84), {GetLauncherIconId(icon)}};
    for (const wchar_t* const key : kPicturesWithoutScreen) pictures[key] = {CSize(60, 40), {key}};
    for (const PageTable& table : GetPageTables()) {
      for (const PageRow& row : table.rows) {
        const CString type = GetControlTypeName(row.controlType);
        // Such a row has its picture under the name of its control type. `PhoneScreen` builds the
        // path from the same name.
        if (row.kind == PageRow::screen) pictures[type] = {GetPictureSize(row), {GetImageId(row)}};
        if (row.kind != PageRow::filler && row.kind != PageRow::image) continue;
        const std::vector<CString> keys = CStringHelper::Split(row.keys, L",");
        for (const CString& key : keys) {
          // Creates an empty picture when the key is met first; later rows add their ids to it.
          Picture& picture = pictures[key];
          picture.ids.insert(GetImageId(row));
          // A row with this key alone always sets the size; a row with several keys does so only
          // while the picture has one id. Say a shared row gives 100 x 50 under a first id: that
          // is taken. A row of its own with 60 x 40 and a second id replaces it. A further shared
          // row then changes nothing.
          if (keys.size() == 1 || picture.ids.size() == 1) picture.size = GetPictureSize(row);
        }
      }
    }
    return pictures;
  }

  // Static, because it runs while `m_phone` is still being initialised. The sizes of menus, scroll
  // bars and fonts come first, then the screens of each table, one for each state.
  static std::string MakeScreens() {
    // Without these sizes menus and texts stay empty.
    std::string screens = R"(
      <CONFIGINFO><MENUCONFIG>
        <MENUTYPE MENUNAME="List_main_menu" MENUIMGWIDTH="64" MENUIMGHEIGHT="64" MENUIMGTOPALIGN="16" MENUIMGLEFTALIGN="20"/>
        <MENUTYPE MENUNAME="list_sub_menu" MENUIMGWIDTH="48" MENUIMGHEIGHT="72" MENUIMGTOPALIGN="0" MENUIMGLEFTALIGN="20"/>
        <MENUTYPE MENUNAME="land_main_menu" MENUIMGWIDTH="81" MENUIMGHEIGHT="84" MENUIMGTOPALIGN="60" MENUIMGLEFTALIGN="60"/>
        <MENUTYPE MENUNAME="matrix_main_menu" MENUIMGWIDTH="81" MENUIMGHEIGHT="84" MENUIMGTOPALIGN="46" MENUIMGLEFTALIGN="31"/>
        <MENUTYPE MENUNAME="matrix_sub_menu" MENUIMGWIDTH="130" MENUIMGHEIGHT="60" MENUIMGTOPALIGN="16" MENUIMGLEFTALIGN="22"/>
      </MENUCONFIG><SCROLLBARCONFIG WIDTH="15" BUTTON_HEIGHT="400" BUTTON_HEIGHT_SMALL="260"/></CONFIGINFO>
      <FONTINFO><FONT NAME="0" TYPE="Arial" SIZE="20"/><FONT NAME="1" TYPE="Arial" SIZE="24"/></FONTINFO>)";
    for (const PageTable& table : GetPageTables())
      for (const CString& screen : GetScreens(table)) screens += PhoneScreen(table, screen).Write();
    return screens;
  }

  const TestPhone m_phone;
};

}  // namespace morvane
