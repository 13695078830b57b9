// A phone and a theme that have everything the item pages edit: made from the pages' own tables.
#pragma once

#include <map>
#include <set>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {

class PagePhone {
 public:
  static constexpr int kWidth = 60, kHeight = 40;  // of all pictures; fillers are nine-patches

  PagePhone() : m_phone(MakeScreens()) {
    std::string map;
    for (const Picture& picture : GetPictures()) {
      map += "<control controlName='" + ToUtf8(picture.key) + "' imageID='" + ToUtf8(picture.imageId) +
             "' moduleName='phone' name='" + ToUtf8(picture.key) + ".png' screenType='Vertical'>" +
             "<Path>theme\\phone\\</Path></control>";
    }
    m_phone.WriteData(L"ControlMap.xml", "<Root><image>" + map + "</image></Root>");
    ReloadControlMap();
    for (const Picture& picture : GetPictures()) {
      const CString path = GetItemPathInWorkTree(picture.key);
      CreateDirectoryPath(path.Left(path.ReverseFind(L'\\')));
      ReplaceWholeFile(path, PngOf(MakePicture(kWidth, kHeight, PickColor(picture.key))), false);
    }
  }

  // A page that has no screen of its own gets one of its name.
  static CString GetScreen(const PageTable& table) { return *table.screen ? table.screen : table.name; }

  // All that it shows, each for one state.
  static std::vector<CString> GetScreens(const PageTable& table) {
    return *table.screen ? table.GetScreens() : std::vector<CString>{table.name};
  }

  // Pictures are the phone's own, colours are 10,20,30.
  static CVQThemeManager MakeTheme(std::span<const PageTable> tables = GetPageTables()) {
    CTMTheme theme;
    std::set<CString> keys;
    const auto add = [&](const CString& section, const CString& key, PageRow::Kind kind) {
      if (!keys.insert(key).second) return;
      const int at = key.Find(L'_');
      CTMCompDetails entry{L"", key.Left(at), key.Mid(at + 1), CControlDetails::kColor, section, CColor{L"10,20,30"}};
      VqCompImage image;
      image.path = GetItemPathInWorkTree(key);
      if (kind == PageRow::image) entry.type = CControlDetails::kImage, entry.detail = image;
      if (kind == PageRow::integer) entry.type = CControlDetails::kInteger, entry.detail = CString_List{L"", L"6"};
      if (kind == PageRow::font) entry.type = CControlDetails::kFont, entry.detail = CTextFont{};
      if (kind == PageRow::filler) {
        entry.type = CControlDetails::kFiller;
        entry.detail = CUIFilledArea{L"UI_FILLED_AREA_TYPE_BITMAP", L"", L"", L"", L"", L"", L"", image.path};
      }
      theme.entries.push_back(entry);
    };
    for (const PageTable& table : tables)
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

  // Neighbours on a screen rarely look alike.
  static uint32_t PickColor(const CString& key) {
    static constexpr uint32_t kColors[] = {0xFF7FA8D8, 0xFF8CC4A4, 0xFFE3B778, 0xFFD9918B,
                                           0xFFA99BD4, 0xFF78BFC4, 0xFFC7C27B, 0xFFD79FC1};
    return kColors[std::hash<std::wstring>()(key) % std::size(kColors)];
  }

  // Without these sizes menus and texts stay empty.
  static constexpr const char* kSizes = R"(
    <CONFIGINFO><MENUCONFIG>
      <MENUTYPE MENUNAME="List_main_menu" MENUIMGWIDTH="144" MENUIMGHEIGHT="144" MENUIMGTOPALIGN="36" MENUIMGLEFTALIGN="48"/>
      <MENUTYPE MENUNAME="list_sub_menu" MENUIMGWIDTH="96" MENUIMGHEIGHT="160" MENUIMGTOPALIGN="0" MENUIMGLEFTALIGN="48"/>
      <MENUTYPE MENUNAME="land_main_menu" MENUIMGWIDTH="200" MENUIMGHEIGHT="160" MENUIMGTOPALIGN="120" MENUIMGLEFTALIGN="150"/>
      <MENUTYPE MENUNAME="matrix_main_menu" MENUIMGWIDTH="208" MENUIMGHEIGHT="160" MENUIMGTOPALIGN="126" MENUIMGLEFTALIGN="48"/>
      <MENUTYPE MENUNAME="matrix_sub_menu" MENUIMGWIDTH="280" MENUIMGHEIGHT="160" MENUIMGTOPALIGN="36" MENUIMGLEFTALIGN="60"/>
    </MENUCONFIG><SCROLLBARCONFIG WIDTH="24" BUTTON_HEIGHT="900" BUTTON_HEIGHT_SMALL="600"/></CONFIGINFO>
    <FONTINFO><FONT NAME="0" TYPE="Arial" SIZE="46"/><FONT NAME="1" TYPE="Arial" SIZE="54"/></FONTINFO>)";

  // What a page edits stands on its screens from the top down, a menu in the upper half.
  class Screen {
   public:
    explicit Screen(const PageTable& table) {
      for (const PageRow& row : table.rows) Add(row);
      for (auto& [control, content] : m_menus)  // a menu's own pictures are found there
        if (const auto same = m_controls.extract(control)) content = same.mapped() + content;
    }

    std::string Write() const {
      const int count = static_cast<int>(m_own.size() + m_controls.size() + m_texts.size());
      const int step = std::min(200, (m_menus.empty() ? 1900 : 940) / std::max(count, 1));
      int top = 10;
      const auto writeSet = [&](const char* name, const Controls& controls, int height) {
        std::string set = std::string("<CONTROLSET NAME='") + name + "'>";
        for (const auto& [control, content] : controls) {
          set += "<CONTROL NAME='" + ToUtf8(control.second) + "'><COORDINATE valx='40' valy='" + std::to_string(top) +
                 "' width='1000' height='" + std::to_string(height * 9 / 10) + "'/>" + content + "</CONTROL>";
          top += height;
        }
        return set + "</CONTROLSET>";
      };
      const auto writePopup = [&] {
        std::string set = "<CONTROLSET NAME='BASE_CONTROL_SET'>";
        for (const auto& [control, height] : m_popup) {
          set += "<CONTROL NAME='" + ToUtf8(control) + "'><COORDINATE valx='40' valy='" + std::to_string(top) +
                 "' width='1000' height='" + std::to_string(height * 2) + "'/></CONTROL>";
          top += height * 2;
        }
        return set + "</CONTROLSET>";
      };
      // A menu draws the ground of the screen, too.
      std::string sets = writeSet("MENU_CONTROL_SET", m_menus, 960);
      return sets + writeSet("BASE_CONTROL_SET", m_controls, step) + writeSet("BASE_CONTROL_SET", m_own, step) +
             writePopup() + writeSet("BASIC_CONTROL_SET", m_texts, std::min(step, 90));
    }

   private:
    using Controls = std::map<std::pair<int, CString>, std::string>;  // by place and name

    // No two are of the same size in bytes, so that a question for one says which it is.
    std::string MakeImage(const CString& id, bool isNinePatch) {
      return "<IMAGE imageid='" + ToUtf8(id) + "' path='theme\\phone\\res\\large\\" + ToUtf8(id) +
             ".png' width='60' height='40' maxsize='" + std::to_string(50000 + m_images++) + "' style='" +
             (isNinePatch ? "128" : "131200") + "'/>";
    }

    void Add(const PageRow& row) {
      const CString type = GetControlTypeName(row.controlType);
      const std::pair<int, CString> control(row.controlType, type);
      if (row.kind == PageRow::screen) m_own[control] += MakeImage(type, false);
      if (row.kind == PageRow::filler || row.kind == PageRow::image)
        m_controls[control] += MakeImage(row.imageId, row.kind == PageRow::filler);
      if (row.kind == PageRow::color) {
        for (const CString& key : CStringHelper::Split(row.keys, L","))
          m_texts[{static_cast<int>(m_texts.size()), L"STRING"}] =
              "<STRING id='" + ToUtf8(key) + "' source='constant' value='Text'/>";
      }
      if (row.cut[0] && row.kind == PageRow::image) {
        const std::vector<CString> keys = CStringHelper::Split(row.keys, L",");
        for (size_t i = 0; i < keys.size(); ++i)
          m_popup.emplace_back(keys[i].Left(keys[i].ReverseFind(L'_')).MakeUpper(), row.cut[i + 1]);
      }
      if (row.kind != PageRow::launcherIcons) return;
      for (const CString& icon : SplitKeys(kLauncherIcons)) m_menus[control] += MakeImage(GetIconId(icon), false);
      for (const char* const text : {"one", "two", "three"})
        m_menus[control] += std::string("<STRING value='") + text + "'/>";
    }

    Controls m_controls, m_own, m_texts, m_menus;
    std::vector<std::pair<CString, int>> m_popup;  // parts of one picture, without a gap: control and height
    int m_images = 0;
  };

  static std::string MakeScreens() {
    std::string screens = kSizes;
    for (const PageTable& table : GetPageTables()) {
      const std::string inside = Screen(table).Write();
      for (const CString& screen : GetScreens(table))
        screens += "<SCREEN SCRID='" + ToUtf8(screen) + "'>" + inside + "</SCREEN>";
    }
    return screens;
  }

  const TestPhone m_phone;
};

}  // namespace morvane
