// Phones for tests. Each puts the module's paths into place.
#pragma once

#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/testing/folder.h"

namespace morvane {

// A module folder of its own, with a phone of 1080 x 1920 and 540 x 960 pixels.
class TestPhone {
 public:
  // What stands in <PHONEMODEL>, for both sizes or for each.
  explicit TestPhone(const std::string& both) : TestPhone(both, both) {}
  TestPhone(const std::string& large, const std::string& small) {
    SetModuleFolder(m_folder.GetPath());
    WriteData(L"ScreenXML.txt", R"(<PHONE>
      <SCREENRESOLUTION>
        <RESOLUTION width="1080" height="1920" drawable_directory="large" drawable_land_directory="large-land"/>
        <RESOLUTION width="540" height="960" drawable_directory="small" drawable_land_directory="small-land"/>
      </SCREENRESOLUTION>
      <LCDSIZE width="1080" height="1920">
        <PHONEMODEL model="morvane" filepath="large.xml" ctrMapFilePath="ControlMap.xml" main_menu_style="plain"/>
        <MENUSTYLE><STYLE style="plain"/></MENUSTYLE>
      </LCDSIZE>
      <LCDSIZE width="540" height="960">
        <PHONEMODEL model="morvane" filepath="small.xml" ctrMapFilePath="ControlMap.xml" main_menu_style="plain"/>
      </LCDSIZE>
    </PHONE>)");
    WriteData(L"large.xml", R"(<LCDSIZE width="1080" height="1920"><PHONEMODEL model="morvane">)" + large +
                                "</PHONEMODEL></LCDSIZE>");
    WriteData(L"small.xml",
              R"(<LCDSIZE width="540" height="960"><PHONEMODEL model="morvane">)" + small + "</PHONEMODEL></LCDSIZE>");
    CScreenManager::LoadPhoneConfig();
    CScreenManager::SetCurrentModel(L"1080", L"1920", L"morvane");
  }
  ~TestPhone() {
    CScreenManager::ReleaseModelXmls();
    ReleaseControlMap();
    ReleaseColorTables();
  }

  CString WriteData(const wchar_t* file, std::string_view bytes) const {
    return m_folder.Write(CString(L"Resource\\VQT\\DataFiles\\") + file, bytes);
  }

 private:
  const TestFolder m_folder;
};

// The phone as it is shipped, at its first size. Its files are only read.
inline bool UseDefaultPhone() {
  const CString folder = ToInnerPath(PHONE_FOLDER);
  SetModuleFolder(folder.Left(folder.Find(L"\\Resource\\VQT")));
  if (!CScreenManager::LoadPhoneConfig()) return false;
  const _screenResolution& first = CScreenManager::GetResolutionList().GetCurrent();
  CScreenManager::SetCurrentModel(first.width, first.height, L"morvane");
  return ReloadControlMap() && LoadColorTables();
}

}  // namespace morvane
