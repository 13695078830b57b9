// The list of skins, and the skin that the suite shows now.
#pragma once

#include "controls/base/look_config.h"
#include "controls/base/skins_list.h"

namespace tavrix {

class Skins {
 public:
  Skins();  // starts with the look of config1.xml
  Skins(const Skins&) = delete;
  Skins& operator=(const Skins&) = delete;
  ~Skins();

  void LoadList();  // from themeList.xml; without that file there is no choice
  int GetCount() const { return list_.GetCount(); }
  CString GetName(int index) const { return list_.GetAt(list_.FindIndex(index)).strDescription; }

  // Controls and skinned windows use the new skin. False: it cannot be loaded, and nothing has changed.
  bool Apply(int index);
  int GetCurrent() const { return current_; }  // −1 before the first Apply
  bool IsDefaultSkin() const { return isDefaultSkin_; }
  void SaveChoice() const;  // stores in the settings whether it is the default skin

  // Always the same object: controls and editor modules get a pointer to it.
  controls::CConfigParser& GetLook() { return look_; }

 private:
  controls::ThemeInfoList list_;
  controls::CConfigParser look_;
  int current_ = -1;
  bool isDefaultSkin_ = true;
};

}  // namespace tavrix
