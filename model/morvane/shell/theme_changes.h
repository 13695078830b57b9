// Knows which changes of the theme are not saved. All of them are reported here.
#pragma once

#include <set>

#include "platform/base/text.h"

namespace morvane {

// Until the first save after New or Open, undoing every change makes the theme count as saved. Later it does not: the
// file may have what was undone.
class ThemeChanges {
 public:
  void Begin();  // after New and Open
  void Saved();

  // `what` is the id of an item, or a name such as author, summary or thumbnail.
  void Changed(const CString& what);
  void Undone(const CString& what);

  bool IsSaved() const { return changed_.empty(); }
  bool IsUntouched() const { return IsSaved() && !hasBeenSaved_; }  // neither changed nor saved since New or Open

 private:
  std::set<CString> changed_;
  bool hasBeenSaved_ = false;
};

}  // namespace morvane
