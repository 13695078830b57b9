// The one place that hears of every change of the theme, and knows whether something would be lost.
#pragma once

#include <set>

#include "platform/base/text.h"

namespace morvane {

// Unsaved means changed since the last New, Open or finished save. Only while there was no save yet do changes that
// were all undone count as none: afterwards the file holds what the undo took back.
class ThemeChanges {
 public:
  void Begin();  // after New and Open
  void Saved();

  // `what` is the id of an item, or a name for what is none: author, summary, thumbnail.
  void Changed(const CString& what);
  void Undone(const CString& what);

  bool IsSaved() const { return changed_.empty(); }
  bool IsUntouched() const { return IsSaved() && !hasBeenSaved_; }  // neither changed nor saved since New or Open

 private:
  std::set<CString> changed_;
  bool hasBeenSaved_ = false;
};

}  // namespace morvane
