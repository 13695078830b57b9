/*
 * Turns the layout document into plain records, level by level. LoadEditorLayout opens it, and
 * each getter then searches it anew, following the names of sheet, category and module down from
 * the root. Nothing is cached, so the getters return empty lists once the layout is closed. Tables
 * of attributes decide which elements are complete enough to be listed.
 */
#include "model/morvane/themedata/editor_layout.h"

#include "model/morvane/themedata/attributes.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {
namespace {

// The one open layout. Nothing here locks it.
CXMLManager layout;

// An element that lacks one of these attributes is skipped; `kImageItem` counts for images only.
const AttributeOf<CTabSheetWndInfo> kTabSheet[] = {{L"name", Text<&CTabSheetWndInfo::name>}};
const AttributeOf<CThemeEditCategoryWndInfo> kCategory[] = {
    {L"name", Text<&CThemeEditCategoryWndInfo::name>},
    {L"scrId", Text<&CThemeEditCategoryWndInfo::scrId>},
};
// A module without Necessity is not listed, yet GetEditModuleItems still finds it by name. The
// attribute must be there, but only "1" makes the module necessary.
const AttributeOf<CEditModuleWndInfo> kEditModule[] = {
    {L"name", Text<&CEditModuleWndInfo::name>},
    {L"Necessity", [](CEditModuleWndInfo& module, const CString& value) { module.necessary = value == L"1"; }},
};
const AttributeOf<CEditControlWndInfo> kItem[] = {
    {L"name", Text<&CEditControlWndInfo::name>},
    {L"style", Text<&CEditControlWndInfo::style>},
    {L"id", Text<&CEditControlWndInfo::id>},
    {L"scrId", Text<&CEditControlWndInfo::scrId>},
};
const AttributeOf<CEditControlWndInfo> kImageItem[] = {
    {L"imgFormat", Text<&CEditControlWndInfo::imgFormat>},
    {L"imgMaxSize", Number<&CEditControlWndInfo::imgMaxSize>},
};

// Returns the first child with exactly this name. If there is none, the empty node lets the next
// lookup run and find nothing, so unknown names need no check by the callers.
XmlNode FindChild(const XmlNode& parent, const wchar_t* element, const CString& name) {
  for (const XmlNode& child : parent.SelectNodes(element)) {
    if (child.HasAttribute(L"name") && child.GetAttribute(L"name") == name) return child;
  }
  return {};
}
XmlNode FindTabSheet(const CString& tabSheet) {
  return FindChild(layout.SelectSingleNode(L"/ThemeEditWnd"), L"TabSheetWnd", tabSheet);
}
XmlNode FindCategory(const CString& tabSheet, const CString& category) {
  return FindChild(FindTabSheet(tabSheet), L"CategoryWnd", category);
}

}  // namespace

// The old layout is closed first, so it does not stay in use when the new one cannot be loaded.
bool LoadEditorLayout(const CString& path) {
  CloseEditorLayout();
  return layout.Load(path);
}

void CloseEditorLayout() {
  layout.Close();
}

std::vector<CTabSheetWndInfo> GetTabSheets() {
  std::vector<CTabSheetWndInfo> tabSheets;
  for (const XmlNode& child : layout.SelectNodes(L"/ThemeEditWnd/TabSheetWnd")) {
    CTabSheetWndInfo info;
    if (ReadAttributes(child, kTabSheet, info)) tabSheets.push_back(info);
  }
  return tabSheets;
}

std::vector<CThemeEditCategoryWndInfo> GetCategories(const CString& tabSheet) {
  std::vector<CThemeEditCategoryWndInfo> categories;
  for (const XmlNode& child : FindTabSheet(tabSheet).GetChildren()) {
    CThemeEditCategoryWndInfo info;
    // The element does not repeat its parents' names, so they are filled in from the arguments;
    // callers need them to look up the next level.
    info.tabSheet = tabSheet;
    if (ReadAttributes(child, kCategory, info)) categories.push_back(info);
  }
  return categories;
}

std::vector<CEditModuleWndInfo> GetEditModules(const CString& tabSheet, const CString& category) {
  std::vector<CEditModuleWndInfo> modules;
  for (const XmlNode& child : FindCategory(tabSheet, category).GetChildren()) {
    CEditModuleWndInfo info;
    info.tabSheet = tabSheet, info.category = category;
    if (ReadAttributes(child, kEditModule, info)) modules.push_back(info);
  }
  return modules;
}

std::vector<CEditControlWndInfo> GetEditModuleItems(const CString& tabSheet, const CString& category,
                                                    const CString& editModule) {
  const XmlNode module = FindChild(FindCategory(tabSheet, category), L"EditModuleWnd", editModule);
  std::vector<CEditControlWndInfo> items;
  for (const XmlNode& child : module.GetChildren()) {
    CEditControlWndInfo info;
    info.tabSheet = tabSheet, info.category = category, info.editModule = editModule;
    info.necessary = module.HasAttribute(L"Necessity");  // any value counts here, even "0"
    if (!ReadAttributes(child, kItem, info)) continue;
    // Only the exact style "image" needs a format and a size. An item with the style "Image" is
    // kept without them, while an image that lacks one is dropped.
    if (info.style != L"image" || ReadAttributes(child, kImageItem, info)) items.push_back(info);
  }
  return items;
}

}  // namespace morvane
