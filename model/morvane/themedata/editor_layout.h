// The contents of the edit pane, read from the editor's layout file: tab sheets, their categories, edit modules and
// items.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

struct CTabSheetWndInfo {
  CString name;
};

struct CThemeEditCategoryWndInfo {
  CString name, tabSheet;
  CString scrId;  // the phone's screen that shows it
};

struct CEditModuleWndInfo {
  CString name, tabSheet, category;
  bool necessary = false;
};

struct CEditControlWndInfo {
  CString name;
  CString style;  // "image" or "color"
  CString id;     // "a;b" if one picture is used for two items
  CString scrId;
  CString imgFormat;   // of an image
  int imgMaxSize = 0;  // in bytes
  CString tabSheet, category, editModule;
  bool necessary = false;
};

bool LoadEditorLayout(const CString& path);
void CloseEditorLayout();

// In the order of the file; empty for unknown names.
std::vector<CTabSheetWndInfo> GetTabSheets();
std::vector<CThemeEditCategoryWndInfo> GetCategories(const CString& tabSheet);
std::vector<CEditModuleWndInfo> GetEditModules(const CString& tabSheet, const CString& category);
std::vector<CEditControlWndInfo> GetEditModuleItems(const CString& tabSheet, const CString& category,
                                                    const CString& editModule);

}  // namespace morvane
