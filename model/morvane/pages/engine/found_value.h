// What a page found in the theme, and goes back to. A value that the page has not written itself came with another
// theme: from then on it goes back to that.
#pragma once

#include "platform/base/text.h"

namespace morvane {

class FoundValue {
 public:
  explicit FoundValue(const CString& value = L"") : m_first(value), m_known(value) {}

  const CString& GetFirst() const { return m_first; }
  void Know(const CString& written) { m_known = written; }
  bool Follow(const CString& present) {  // true when it came with another theme
    if (present == m_known) return false;
    m_first = m_known = present;
    return true;
  }

 private:
  CString m_first, m_known;
};

}  // namespace morvane
