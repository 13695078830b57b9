// Phones for tests. Each sets the module's paths.
#pragma once

#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/testing/folder.h"

namespace morvane {

// A module in a temporary folder, with a phone of 1080 x 1920 and 540 x 960 pixels, or of one other size.
class TestPhone {
 public:
  // The content of <PHONEMODEL>, for both sizes or for each.
  explicit TestPhone(const std::string& both) : TestPhone(both, both) {}
  TestPhone(const std::string& large, const std::string& small)
      : TestPhone({{CSize(1080, 1920), "large", large}, {CSize(540, 960), "small", small}}) {}
  TestPhone(const std::string& only, CSize size) : TestPhone({{size, "large", only}}) {}

  ~TestPhone() {
    CScreenManager::ReleaseModelXmls();
    ReleaseControlMap();
    ReleaseColorTables();
  }

  CString WriteData(const wchar_t* file, std::string_view bytes) const {
    return m_folder.Write(CString(L"Resource\\VQT\\DataFiles\\") + file, bytes);
  }

 private:
  struct Model {
    CSize size;
    std::string folder, content;
  };
  explicit TestPhone(const std::vector<Model>& models) {
    SetModuleFolder(m_folder.GetPath());
    std::string resolutions, sizes;
    for (const auto& [size, folder, content] : models) {
      const std::string area = " width='" + std::to_string(size.cx) + "' height='" + std::to_string(size.cy) + "'";
      resolutions +=
          "<RESOLUTION" + area + " drawable_directory='" + folder + "' drawable_land_directory='" + folder + "-land'/>";
      sizes += "<LCDSIZE" + area + "><PHONEMODEL model='morvane' filepath='" + folder +
               ".xml' ctrMapFilePath='ControlMap.xml' main_menu_style='plain'/>" +
               (sizes.empty() ? "<MENUSTYLE><STYLE style='plain'/></MENUSTYLE>" : "") + "</LCDSIZE>";
      WriteData(FromUtf8((folder + ".xml").c_str()),
                "<LCDSIZE" + area + "><PHONEMODEL model='morvane'>" + content + "</PHONEMODEL></LCDSIZE>");
    }
    WriteData(L"ScreenXML.txt", "<PHONE><SCREENRESOLUTION>" + resolutions + "</SCREENRESOLUTION>" + sizes + "</PHONE>");
    CScreenManager::LoadPhoneConfig();
    const CSize first = models.front().size;
    CScreenManager::SetCurrentModel(std::to_wstring(first.cx), std::to_wstring(first.cy), L"morvane");
  }

  const TestFolder m_folder;
};

// Uses the shipped phone at its first size. Do not change its files.
inline bool UseDefaultPhone() {
  const CString folder = ToInnerPath(PHONE_FOLDER);
  SetModuleFolder(folder.Left(folder.Find(L"\\Resource\\VQT")));
  if (!CScreenManager::LoadPhoneConfig()) return false;
  const _screenResolution& first = CScreenManager::GetResolutionList().GetCurrent();
  CScreenManager::SetCurrentModel(first.width, first.height, L"morvane");
  return ReloadControlMap() && LoadColorTables();
}

}  // namespace morvane
