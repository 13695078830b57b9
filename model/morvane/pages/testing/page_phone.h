// A phone and a theme that have everything the item pages edit: made from the pages' own tables.
#pragma once

#include "model/morvane/import/file_group.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {

class PagePhone {
 public:
  static constexpr int kWidth = 60, kHeight = 40;  // of all pictures

  PagePhone() : m_phone(MakeScreens()) {
    std::string map;
    FileGroup files;
    ForEachRow([&](const PageTable&, const PageRow& row, const CString& key) {
      if (row.kind == PageRow::color) return;
      const std::string name = ToUtf8(key);
      map += "<control controlName='" + name + "' imageID='" + ToUtf8(row.imageId) + "' moduleName='phone' name='" +
             name + ".png' screenType='Vertical'><Path>theme\\phone\\</Path></control>";
    });
    m_phone.WriteData(L"ControlMap.xml", "<Root><image>" + map + "</image></Root>");
    ReloadControlMap();
    ForEachRow([&](const PageTable&, const PageRow& row, const CString& key) {
      if (row.kind != PageRow::color)
        files.Write(GetItemPathInWorkTree(key), PngOf(MakePicture(kWidth, kHeight, 0xFF8090A0)));
    });
    files.Commit();
  }

  // Pictures are the phone's own, colours are 10,20,30.
  static CVQThemeManager MakeTheme() {
    CTMTheme theme;
    ForEachRow([&](const PageTable&, const PageRow& row, const CString& key) {
      const int at = key.Find(L'_');
      CTMCompDetails entry{L"",         key.Left(at),       key.Mid(at + 1), CControlDetails::kColor,
                           row.section, CColor{L"10,20,30"}};
      VqCompImage image;
      image.path = GetItemPathInWorkTree(key);
      if (row.kind == PageRow::image) entry.type = CControlDetails::kImage, entry.detail = image;
      if (row.kind == PageRow::filler) {
        entry.type = CControlDetails::kFiller;
        entry.detail = CUIFilledArea{L"UI_FILLED_AREA_TYPE_BITMAP", L"", L"", L"", L"", L"", L"", image.path};
      }
      theme.entries.push_back(entry);
    });
    return CVQThemeManager({theme});
  }

 private:
  template <class Work>
  static void ForEachRow(const Work& work) {
    for (const PageTable& table : GetPageTables())
      for (const PageRow& row : table.rows)
        for (const CString& key : CStringHelper::Split(row.keys, L",")) work(table, row, key);
  }

  static std::string MakeScreens() {
    std::string screens;
    for (const PageTable& table : GetPageTables()) {
      screens += "<SCREEN SCRID='" + ToUtf8(table.screen) + "'><CONTROLSET NAME='COMMON_CONTROL_SET'>";
      std::map<int, std::string> controls;
      for (const PageRow& row : table.rows) {
        if (row.controlType == 0) continue;
        controls[row.controlType] += "<IMAGE imageid='" + ToUtf8(row.imageId) + "' path='' width='60' height='40'" +
                                     " maxsize='50000' style='131200'/>";
      }
      for (const auto& [type, images] : controls)
        screens += "<CONTROL NAME='" + ToUtf8(GetControlTypeName(type)) + "'>" + images + "</CONTROL>";
      screens += "</CONTROLSET></SCREEN>";
    }
    return screens;
  }

  const TestPhone m_phone;
};

}  // namespace morvane
