#include "controls/base/look_config.h"

#include <algorithm>

#include "controls/util/settings.h"
#include "platform/files/files.h"
#include "platform/xml/stream.h"

namespace controls {

COLORREF ParseRGBString(const CString& text) {
  int parts[3] = {};
  int start = 0;
  for (int& part : parts) {
    const CString number = text.Tokenize(L"{} ,\t\r\n", start);
    if (start < 0) break;
    part = _wtoi(number);
  }
  return RGB(parts[0], parts[1], parts[2]);
}

namespace {
CConfigParser* active = nullptr;
}

struct CConfigParser::Value {
  Value(const wchar_t* name, CString& text) : name(name), text(&text) {}
  Value(const wchar_t* name, int& number) : name(name), number(&number) {}

  bool IsPresent() const { return text ? !text->IsEmpty() : *number != 0; }
  void Set(const CString& content) const {
    if (text) {
      *text = content;
    } else {
      *number = _wtoi(content);
    }
  }

  const wchar_t* name;
  CString* text = nullptr;
  int* number = nullptr;
};

// An element of the file: the values that must all be read before it closes, and optional ones.
struct CConfigParser::Section {
  const wchar_t* name;
  std::vector<Value> needed, optional;

  const Value* Find(const CString& value) const {
    for (const auto* values : {&needed, &optional})
      for (const Value& one : *values)
        if (value == one.name) return &one;
    return nullptr;
  }
  bool IsFull() const { return std::all_of(needed.begin(), needed.end(), std::mem_fn(&Value::IsPresent)); }
};

// If several elements are open, the first one gets the value.
std::vector<CConfigParser::Section> CConfigParser::Sections(Records& r) {
  return {
      {L"ZoltStatic",
       {{L"FontSize", r.zoltStatic.nFontSize}, {L"FontType", r.zoltStatic.strFontType}},
       {{L"FontColor", r.zoltStatic.strFontColor}}},
      {L"BaseDialog", {{L"BackgroundColor", r.baseDialog.strBackgroundColor}}, {}},
      {L"TabDialog", {{L"BackgroundColor", r.tabDialog.strBackgroundColor}}, {}},
      {L"ImageEdit_SLIDER_BK", {{L"BackgroundColor", r.sliderBk.strBackgroundColor}}, {}},
      {L"ShinningDialog", {{L"ShinningColor", r.shinningDlg.strShinningColor}}, {}},
      {L"MyListBox",
       {{L"SelectedBgColor", r.myListBox.strSelectedBgColor},
        {L"SelectedTextColor", r.myListBox.strSelectedTextColor},
        {L"NormalBgColor", r.myListBox.strNormalBgColor},
        {L"NormalTextColor", r.myListBox.strNormalTextColor},
        {L"DividingLineColor", r.myListBox.strDividingLineColor}},
       {}},
      {L"DropButton",
       {{L"ButtonFrame", r.dropButton.strButtonFrame},
        {L"ButtonText", r.dropButton.strButtonText},
        {L"FontType", r.dropButton.strFontType},
        {L"FontSize", r.dropButton.nFontSize}},
       {}},
      {L"ThemeName",
       {{L"FontSize", r.themeName.nFontSize},
        {L"FontType", r.themeName.strFontType},
        {L"FontColor", r.themeName.strFontColor}},
       {}},
      {L"DropList",
       {{L"SelectedBgColor", r.dropList.strSelectedBgColor},
        {L"SelectedTextColor", r.dropList.strSelectedTextColor},
        {L"NormalBgColor", r.dropList.strNormalBgColor},
        {L"NormalTextColor", r.dropList.strNormalTextColor},
        {L"FontSize", r.dropList.nFontSize},
        {L"FontType", r.dropList.strFontType},
        {L"SelectorFrameColor", r.dropList.strSelectorFrameColor}},
       {}},
      {L"CategoryTreeCtrl",
       {{L"FontColor", r.categoryTree.strFontColor},
        {L"FontSize", r.categoryTree.nFontSize},
        {L"FontType", r.categoryTree.strFontType},
        {L"SelectedColor", r.categoryTree.strSelectedColor},
        {L"UnSelectedColor", r.categoryTree.strUnSelectedColor},
        {L"RootColor", r.categoryTree.strRootColor},
        {L"ChildColor", r.categoryTree.strChildColor},
        {L"ItemHeight", r.categoryTree.nItemHeight},
        {L"ChildRectColor", r.categoryTree.strChildRectColor},
        {L"RootRectColor", r.categoryTree.strRootRectColor},
        {L"RectColor", r.categoryTree.strRectColor}},
       {}},
      {L"CScrollBar",
       {{L"TriangleXSpace", r.scrollBar.nTriangleXSpace},
        {L"TriangleXLength", r.scrollBar.nTriangleXLength},
        {L"TriangleYSpace", r.scrollBar.nTriangleYSpace},
        {L"TriangleYLength", r.scrollBar.nTriangleYLength}},
       {{L"ShadowColor", r.scrollBar.strShadowColor}}},
      {L"SysBtn", {{L"ShadowColor", r.sysBtn.strShadowColor}}, {}},
  };
}

CConfigParser& CConfigParser::operator=(const CConfigParser& other) {
  records_ = other.records_;
  return *this;
}

void CConfigParser::SetCongfigPath(const CString& name) {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  path_ = folder + L"\\" + (name.IsEmpty() ? L"config1.xml" : name.GetString());
}

void CConfigParser::ClearAll() {
  records_ = {};
  path_.Empty();
}

bool CConfigParser::ParseConfigXml() {
  std::string bytes;
  if (path_.IsEmpty() || !ReadWholeFile(path_, bytes)) return false;

  const std::vector<Section> sections = Sections(records_);
  CString awaited;  // the element whose text comes next
  XmlEvents events;
  events.start = [&](const CString& name, const XmlAttributes&) {
    awaited = name;
    for (size_t i = 0; i < sections.size(); ++i)
      if (name == sections[i].name) open_.set(i);
  };
  events.end = [&](const CString&) { awaited.Empty(); };
  events.text = [&](const CString& text) {
    for (size_t i = 0; i < sections.size(); ++i) {
      if (!open_[i]) continue;
      if (const Value* value = sections[i].Find(awaited)) value->Set(text);
      if (sections[i].IsFull()) open_.reset(i);
      return;
    }
  };
  return ReadXmlStream(bytes, events);
}

void CConfigParser::SetThemePtr(CConfigParser* look) {
  active = look;
}

CConfigParser* CConfigParser::GetThemePtr() {
  static CConfigParser empty;
  return active ? active : &empty;
}

}  // namespace controls
