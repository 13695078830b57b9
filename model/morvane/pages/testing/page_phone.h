// A phone and a theme that have everything the item pages edit: made from the pages' own tables.
#pragma once

#include <map>
#include <set>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"
#include "model/morvane/import/file_group.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {

class PagePhone {
 public:
  static constexpr int kWidth = 60, kHeight = 40;  // of all pictures; fillers are nine-patches

  PagePhone() : m_phone(MakeScreens()) {
    std::string map;
    FileGroup files;
    for (const Picture& picture : GetPictures()) {
      map += "<control controlName='" + ToUtf8(picture.key) + "' imageID='" + ToUtf8(picture.imageId) +
             "' moduleName='phone' name='" + ToUtf8(picture.key) + ".png' screenType='Vertical'>" +
             "<Path>theme\\phone\\</Path></control>";
    }
    m_phone.WriteData(L"ControlMap.xml", "<Root><image>" + map + "</image></Root>");
    ReloadControlMap();
    const std::string png = PngOf(MakePicture(kWidth, kHeight, 0xFF8090A0));
    for (const Picture& picture : GetPictures()) files.Write(GetItemPathInWorkTree(picture.key), png);
    files.Commit();
  }

  // A page that has no screen of its own gets one of its name.
  static CString GetScreen(const PageTable& table) { return *table.screen ? table.screen : table.name; }

  // All that it shows, each for one state.
  static std::set<CString> GetScreens(const PageTable& table) {
    std::set<CString> screens = {GetScreen(table)};
    for (const PageRadio& radio : table.radios)
      if (*radio.screen) screens.insert(radio.screen);
    return screens;
  }

  // Pictures are the phone's own, colours are 10,20,30.
  static CVQThemeManager MakeTheme() {
    CTMTheme theme;
    std::set<CString> keys;
    const auto add = [&](const CString& section, const CString& key, PageRow::Kind kind) {
      if (!keys.insert(key).second) return;
      const int at = key.Find(L'_');
      CTMCompDetails entry{L"", key.Left(at), key.Mid(at + 1), CControlDetails::kColor, section, CColor{L"10,20,30"}};
      VqCompImage image;
      image.path = GetItemPathInWorkTree(key);
      if (kind == PageRow::image) entry.type = CControlDetails::kImage, entry.detail = image;
      if (kind == PageRow::font) entry.type = CControlDetails::kFont, entry.detail = CTextFont{};
      if (kind == PageRow::filler) {
        entry.type = CControlDetails::kFiller;
        entry.detail = CUIFilledArea{L"UI_FILLED_AREA_TYPE_BITMAP", L"", L"", L"", L"", L"", L"", image.path};
      }
      theme.entries.push_back(entry);
    };
    for (const PageTable& table : GetPageTables())
      for (const PageRow& row : table.rows)
        for (const CString& key : CStringHelper::Split(row.keys, L",")) add(row.section, key, row.kind);
    for (const CString& icon : SplitKeys(kLauncherIcons)) add(Section::MainMenu, GetIconKey(icon), PageRow::image);
    return CVQThemeManager({theme});
  }

 private:
  struct Picture {
    CString key, imageId;
  };
  static CString GetIconKey(const CString& icon) { return L"ic_launcher_" + icon + L"_image"; }
  static CString GetIconId(const CString& icon) { return (L"ic_launcher_" + icon + L"_img_id").MakeUpper(); }

  static std::vector<Picture> GetPictures() {
    std::vector<Picture> pictures;
    for (const PageTable& table : GetPageTables()) {
      for (const PageRow& row : table.rows) {
        const CString type = GetControlTypeName(row.controlType);
        if (row.kind == PageRow::screen) pictures.push_back({type, type});
        if (row.kind != PageRow::filler && row.kind != PageRow::image) continue;
        for (const CString& key : CStringHelper::Split(row.keys, L",")) pictures.push_back({key, row.imageId});
      }
    }
    for (const CString& icon : SplitKeys(kLauncherIcons)) pictures.push_back({GetIconKey(icon), GetIconId(icon)});
    return pictures;
  }

  static std::string MakeImage(const CString& id, bool isNinePatch) {
    return "<IMAGE imageid='" + ToUtf8(id) + "' path='theme\\phone\\res\\large\\" + ToUtf8(id) +
           ".png' width='60' height='40' maxsize='50000' style='" + (isNinePatch ? "128" : "131200") + "'/>";
  }

  static std::string MakeScreens() {
    std::string screens;
    for (const PageTable& table : GetPageTables()) {
      std::map<int, std::string> controls[3];  // by their set
      for (const PageRow& row : table.rows) {
        const CString type = GetControlTypeName(row.controlType);
        if (row.kind == PageRow::screen) controls[1][row.controlType] += MakeImage(type, false);
        if (row.kind == PageRow::filler || row.kind == PageRow::image)
          controls[0][row.controlType] += MakeImage(row.imageId, row.kind == PageRow::filler);
        if (row.kind != PageRow::launcherIcons) continue;
        for (const CString& icon : SplitKeys(kLauncherIcons))
          controls[2][row.controlType] += MakeImage(GetIconId(icon), false);
        for (const char* const text : {"one", "two", "three"})
          controls[2][row.controlType] += std::string("<STRING value='") + text + "'/>";
      }
      std::string inside;
      const char* const sets[] = {"COMMON_CONTROL_SET", "BASE_CONTROL_SET", "MENU_CONTROL_SET"};
      for (int i = 0; i < 3; ++i) {
        inside += std::string("<CONTROLSET NAME='") + sets[i] + "'>";
        for (const auto& [type, content] : controls[i])
          inside += "<CONTROL NAME='" + ToUtf8(GetControlTypeName(type)) + "'>" + content + "</CONTROL>";
        inside += "</CONTROLSET>";
      }
      for (const CString& screen : GetScreens(table))
        screens += "<SCREEN SCRID='" + ToUtf8(screen) + "'>" + inside + "</SCREEN>";
    }
    return screens;
  }

  const TestPhone m_phone;
};

}  // namespace morvane
