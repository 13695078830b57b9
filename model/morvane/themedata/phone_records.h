// The phone's configuration, without its screens. Sizes are decimal texts.
#pragma once

#include <variant>
#include <vector>

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

// A screen size for which a theme can have pictures.
struct _screenResolution {
  CString width, height;
  CString drawable_directory, drawable_land_directory;
  int modifiedCount = 0;  // items changed since New or Open; a negative number counts as changed, too
  // In use even without changed items: the opened package names this size, or a save found no size in use.
  bool edited = false;

  bool IsInUse() const { return modifiedCount != 0 || edited; }
  bool HasFolder(const CString& name) const { return drawable_directory == name || drawable_land_directory == name; }
  // "1920x1080": height first
  CString GetKey(const wchar_t* separator = L"x") const { return height + separator + width; }
};

class CScreenResolutionList {
 public:
  std::vector<_screenResolution>& GetResolutions() { return m_resolutions; }
  _screenResolution& GetCurrent();                                  // an empty record if there is none
  void SelectCurrent(const CString& width, const CString& height);  // changes nothing if there is no such size

  bool IsFolderInUse(const CString& folder) const;  // case-sensitive
  void ResetStates();                               // for a new theme
  void ResetModifiedCounts();                       // for an opened theme: its sizes stay in use

 private:
  friend class CScreenManager;
  std::vector<_screenResolution> m_resolutions;
  size_t m_current = 0;
  _screenResolution m_none;
};

struct CXMLPhoneModel {
  CString model;
  CString imgpath;
  CString filepath, ctrMapFilePath;  // its documents, in the folder of the phone's configuration
  CString main_menu_style;
  CString LOAD_ALWAYS, LOAD_ON_DEMAND;
};

struct CLCDSize {
  CString height, width, model;
  std::vector<CXMLPhoneModel> phoneModels;
};

// A picture or tone of an opened theme, in place of the phone's own.
using CScreenXmlDiff = std::variant<VqCompImage, CXMLToneInfo>;

// The phone's layout settings. Members are named like the attributes that fill them.
struct CXMLMenuConfig {
  CString MENUNAME;
  CString MENUIMGWIDTH, MENUIMGHEIGHT;
  CString MENUIMGTOPALIGN, MENUIMGLEFTALIGN;
  CString TAG_MENUPAGEIMGWIDTH, TAG_MENUPAGEIMGHEIGHT;
};
struct CXMLButtonConfig {
  CString LSKWIDTH, RSKWIDTH, MSKWIDTH;
};
struct CXMLTitleBarConfig {
  CString IMGWIDTH, STCUTWIDTH, IMGLEFTALIGN, TXTLEFTALIGN;
};
struct CXMLStatusBarConfig {
  CString IMGWIDTH, IMGHEIGHT, IMGLEFTALIGN, IMGSPACING;
};
struct CXMLImageDeltaConfig {
  CString widthDelta, heightDelta;  // how much an imported picture's size may differ
};
struct CXMLImageCustBufferConfig {
  CString LOAD_ALWAYS = L"-1", LOAD_ON_DEMAND = L"-1";
};
struct CXMLScrollBarConfig {
  CString WIDTH = L"0", BUTTON_HEIGHT = L"0", BUTTON_HEIGHT_SMALL;
};
struct CXMLScreenLockConfig {
  CString COUNT;
  std::vector<CString> names;
};
struct CXMLConfigInfo {
  std::vector<CXMLMenuConfig> menuConfigs;
  std::vector<CXMLButtonConfig> buttonConfigs;
  CXMLStatusBarConfig statusBarConfig;
  CXMLTitleBarConfig titleBarConfig;
  CXMLImageDeltaConfig imageDeltaConfig;
  CXMLImageCustBufferConfig imageCustBufferConfig;
  CXMLScrollBarConfig scrollBarConfig;
  CXMLScreenLockConfig screenLockConfig;
};

}  // namespace morvane
