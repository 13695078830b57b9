// The value that a reset restores. It is the one that the page found, until another theme is open: then the page finds
// a value that it has not written itself, and that value becomes the one to restore.
#pragma once

#include "platform/base/text.h"

namespace morvane {

class OriginalValue {
 public:
  explicit OriginalValue(const CString& value = L"") : m_original(value), m_present(value) {}

  const CString& Get() const { return m_original; }
  void SetWritten(const CString& value) { m_present = value; }
  bool Update(const CString& found) {  // true if another theme is open
    if (found == m_present) return false;
    m_original = m_present = found;
    return true;
  }

 private:
  CString m_original, m_present;
};

}  // namespace morvane
