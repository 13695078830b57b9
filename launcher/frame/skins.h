// The skins that the user can choose, and the one that the suite wears.
#pragma once

#include "controls/base/look_config.h"
#include "controls/base/skins_list.h"

namespace tavrix {

class Skins {
 public:
  Skins();  // in the look of config1.xml
  Skins(const Skins&) = delete;
  Skins& operator=(const Skins&) = delete;
  ~Skins();

  void LoadList();  // the list; without one there is nothing to choose
  int GetCount() const { return list_.GetCount(); }
  CString GetName(int index) const { return list_.GetAt(list_.FindIndex(index)).strDescription; }

  // Controls and skinned windows follow. False: it cannot be loaded, and all stays as it was.
  bool Apply(int index);
  int GetCurrent() const { return current_; }  // −1 before the first one
  bool IsDefaultSkin() const { return isDefaultSkin_; }
  void SaveChoice() const;

  controls::CConfigParser& GetLook() { return look_; }  // its address stays

 private:
  controls::ThemeInfoList list_;
  controls::CConfigParser look_;
  int current_ = -1;
  bool isDefaultSkin_ = true;
};

}  // namespace tavrix
