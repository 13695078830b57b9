// Colours and fonts of the controls, as a skin's look configuration has them.
#pragma once

#include <bitset>
#include <vector>

#include "platform/base/text.h"

namespace controls {

// Colours are texts of three numbers: red, green, blue, with commas, blanks or braces between them.
COLORREF ParseRGBString(const CString& text);

struct zoltStaticConfig {
  CString strFontColor;
  int nFontSize = 0;
  CString strFontType;
};
struct baseDialogConfig {
  CString strBackgroundColor;
};
struct tabDialogConfig {
  CString strBackgroundColor;
};
struct typIMAGE_EDIT_SLIDER_BK {
  CString strBackgroundColor;
};
struct myListBoxConfig {
  CString strSelectedBgColor, strSelectedTextColor, strNormalBgColor, strNormalTextColor, strDividingLineColor;
};
struct dropButtonConfig {
  CString strButtonText, strButtonFrame, strFontType;
  int nFontSize = 0;
};
struct dropListConfig {
  CString strSelectedBgColor, strSelectedTextColor, strNormalBgColor, strNormalTextColor, strFontType,
      strSelectorFrameColor;
  int nFontSize = 0;
};
struct shinningDlgConfig {
  CString strShinningColor;
};
struct CategoryTreeCtrlConfig {
  CString strFontColor;
  int nFontSize = 0;
  CString strFontType, strSelectedColor, strUnSelectedColor, strRootColor, strChildColor;
  int nItemHeight = 0;
  CString strChildRectColor, strRootRectColor, strRectColor;
};
struct CSrollBarConfig {
  int nTriangleXSpace = 0, nTriangleXLength = 0, nTriangleYSpace = 0, nTriangleYLength = 0;
  CString strShadowColor;
};
struct themeNameConfig {
  CString strFontColor;
  int nFontSize = 0;
  CString strFontType;
};
struct CSysBtnConfig {
  CString strShadowColor;
};

// Reads the file of a skin: elements named like the records below hold elements named like their fields. An element
// stays open until its record is full, so one that lacks a value takes it from the next.
class CConfigParser {
 public:
  CConfigParser() = default;
  CConfigParser(const CConfigParser&) = default;
  CConfigParser& operator=(const CConfigParser& other);  // the records; the path stays

  void SetCongfigPath(const CString& name);  // in the program folder; empty: config1.xml
  void ClearAll();                           // the path, too
  bool ParseConfigXml();                     // adds to what is there; false when the file is missing or damaged

  zoltStaticConfig GetZoltStaticInfo() const { return records_.zoltStatic; }
  baseDialogConfig GetBaseDlgInfo() const { return records_.baseDialog; }
  tabDialogConfig GetTabDlgInfo() const { return records_.tabDialog; }
  typIMAGE_EDIT_SLIDER_BK GetSliderBkInfo() const { return records_.sliderBk; }
  myListBoxConfig GetMyListBoxInfo() const { return records_.myListBox; }
  dropButtonConfig GetDropButtonInfo() const { return records_.dropButton; }
  dropListConfig GetDropListInfo() const { return records_.dropList; }
  shinningDlgConfig GetShinningDlgInfo() const { return records_.shinningDlg; }
  CategoryTreeCtrlConfig GetCategoryTreeCtrlInfo() const { return records_.categoryTree; }
  CSrollBarConfig GetCSrollBarConfig() const { return records_.scrollBar; }
  themeNameConfig GetThemeNameInfo() const { return records_.themeName; }
  CSysBtnConfig GetSysBtn() const { return records_.sysBtn; }

  // The look that all controls have. Never null: until one is set it is an empty one.
  static void SetThemePtr(CConfigParser* look);
  static CConfigParser* GetThemePtr();

 private:
  struct Records {
    zoltStaticConfig zoltStatic;
    baseDialogConfig baseDialog;
    tabDialogConfig tabDialog;
    typIMAGE_EDIT_SLIDER_BK sliderBk;
    myListBoxConfig myListBox;
    dropButtonConfig dropButton;
    dropListConfig dropList;
    shinningDlgConfig shinningDlg;
    CategoryTreeCtrlConfig categoryTree;
    CSrollBarConfig scrollBar;
    themeNameConfig themeName;
    CSysBtnConfig sysBtn;
  };
  struct Value;
  struct Section;
  static std::vector<Section> Sections(Records& records);

  CString path_;
  Records records_;
  std::bitset<12> open_;  // sections that still lack a value
};

}  // namespace controls
