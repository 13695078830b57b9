// The places of the module's files. Folders end with "\".
#pragma once

#include "platform/base/text.h"

namespace morvane {

struct ModulePaths {
  explicit ModulePaths(const CString& moduleFolder);

  CString module;  // the only folder without "\" at the end
  CString resources = module + L"\\Resource\\";

  // The files from which a package is made.
  CString workTree = resources + L"VQT\\UTFiles\\";
  CString theme = workTree + L"theme\\";  // the phone's own theme

  // The module's documents.
  CString data = resources + L"VQT\\DataFiles\\";
  CString phoneConfig = data + L"ScreenXML.txt";
  CString controlMap = data + L"ControlMap.xml";
  CString colors = data + L"colors.xml";
  CString themeInfo = data + L"ThemeInfo.xml";  // template of the `themeInfo.xml` in each package
  CString editorLayout = data + L"ThemeEditWndInfo.xml";
  CString media = data + L"media.txt";  // the media.xml of the last save

  // Working folders.
  CString temp = data + L"Temp\\";
  CString staging = temp + L"zipTemp\\";         // the package that is being saved
  CString extracted = temp + L"ExtractTmp\\";    // the package that is being opened
  CString packageTemp = data + L"PackgeTemp\\";  // the open theme's own files, as in its package
  CString openTemp = data + L"OpenTemp\\";       // the files of the opened package, for undo
};

// Set when the module is loaded; tests set it to a folder of their own.
const ModulePaths& GetModulePaths();
void SetModuleFolder(const CString& folder);

}  // namespace morvane
