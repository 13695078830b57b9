// What stands in a tab: a page of theme items, or one that holds several.
#pragma once

#include "model/morvane/pages/theme/theme_manager.h"
#include "platform/classes/dialog.h"

namespace morvane {

class ScreenPage {
 public:
  virtual ~ScreenPage() = default;

  virtual UINT GetDialog() const = 0;                                // the number of its template
  virtual void Attach(CVQThemeManager* manager, CWnd* preview) = 0;  // comes before Create; both outlive it

  // It edits one screen of the phone at a time.
  virtual CString GetScreenId() const = 0;
  virtual bool ContainsScreen(const CString& id) const = 0;
  virtual void ShowScreen(const CString& id) = 0;  // one that it contains
};

}  // namespace morvane
