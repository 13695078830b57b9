// Asks the web service for the themes that the user has uploaded, and to delete one. Blocks: see exchange.h.
#pragma once

#include "platform/base/text.h"
#include "platform/net/control.h"

namespace controls {

enum ThemeReview { kReviewPending, kReviewPassed, kReviewNotPassed };

class CThemeListRequester {
 public:
  // True when the service has done what it was asked for. Its reply lies in `replyFile`, which gets a new name below
  // temp\ when it is empty.
  bool RequestThemeStatusList(const CString& address, ThemeReview approved, int page, int count, CString& replyFile,
                              const TransferControl& control = {}) const;
  bool RequestDeleteTheme(const CString& address, const CString& themeId, CString& replyFile,
                          const TransferControl& control = {}) const;

  static CString MakeReplyFilePath();                                         // empty when it has no place
  static CString ReadXmlNodeText(const CString& file, const CString& xpath);  // empty without such a node
};

}  // namespace controls
