// A page in a tab: it edits theme items, or holds pages that do.
#pragma once

#include "model/morvane/pages/theme/theme_manager.h"
#include "platform/classes/dialog.h"

namespace morvane {

class ScreenPage {
 public:
  virtual ~ScreenPage() = default;

  virtual UINT GetDialog() const = 0;  // the number of its template
  virtual void Attach(CVQThemeManager* manager,
                      CWnd* preview) = 0;  // call it before Create; both must outlive the page

  // The screen of the phone that the page edits now.
  virtual CString GetScreenId() const = 0;
  virtual bool ContainsScreen(const CString& id) const = 0;
  virtual void ShowScreen(const CString& id) = 0;  // must be one that the page contains
};

}  // namespace morvane
