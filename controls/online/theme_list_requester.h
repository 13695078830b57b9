// Gets the list of uploaded themes from the web service, and deletes themes. Blocks: call it with RunExchange of
// exchange.h.
#pragma once

#include "platform/base/text.h"
#include "platform/net/control.h"

namespace controls {

enum ThemeReview { kReviewPending, kReviewPassed, kReviewNotPassed };

class CThemeListRequester {
 public:
  // True if the service has succeeded. Stores the reply in `replyFile`; if that is empty, sets it to a new path in the
  // folder temp.
  bool RequestThemeStatusList(const CString& address, ThemeReview approved, int page, int count, CString& replyFile,
                              const TransferControl& control = {}) const;
  bool RequestDeleteTheme(const CString& address, const CString& themeId, CString& replyFile,
                          const TransferControl& control = {}) const;

  static CString MakeReplyFilePath();  // empty if the folder temp cannot be created
  static CString ReadXmlNodeText(const CString& file, const CString& xpath);  // empty if there is no such node
};

}  // namespace controls
