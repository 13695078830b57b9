#include "model/morvane/shell/theme_changes.h"

namespace morvane {

void ThemeChanges::Begin() {
  *this = {};
}

void ThemeChanges::Saved() {
  changed_.clear();
  hasBeenSaved_ = true;
}

void ThemeChanges::Changed(const CString& what) {
  changed_.insert(what);
}

void ThemeChanges::Undone(const CString& what) {
  if (hasBeenSaved_) {
    changed_.insert(what);
  } else {
    changed_.erase(what);
  }
}

}  // namespace morvane
