// Colours and fonts of the controls, from the look configuration of a skin.
#pragma once

#include <bitset>
#include <vector>

#include "platform/base/text.h"

namespace controls {

// Reads three numbers, red, green and blue, with commas, blanks or braces between them.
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

// Reads the look configuration of a skin; the names of its elements are in look_config.cpp. An element that lacks a
// value may take it away from a later element.
class CConfigParser {
 public:
  CConfigParser() = default;
  CConfigParser(const CConfigParser&) = default;
  CConfigParser& operator=(const CConfigParser& other);  // copies the records, not the path

  void SetCongfigPath(const CString& name);  // in the program folder; empty: config1.xml
  void ClearAll();                           // clears the records and the path
  bool ParseConfigXml();                     // keeps values that the file lacks; false if it is missing or damaged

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

  // The configuration that all controls use. Never null: an empty one until it is set.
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
  std::bitset<12> open_;  // the elements of the file that still lack a value
};

}  // namespace controls
