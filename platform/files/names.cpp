/*
 * Judges the text alone, without looking at the disk.
 */
#include "platform/files/names.h"

bool IsPlainName(const CString& name) {
  return !name.IsEmpty() && name != L"." && name != L".." && name.FindOneOf(L"/\\:") < 0;
}

bool StaysInside(const CString& path) {
  // A colon at index 1 follows a drive letter, as in "C:/a.png".
  if (path.IsEmpty() || path[0] == L'/' || path.Find(L':') == 1) return false;
  int start = 0;
  for (CString part = path.Tokenize(L"/", start); start != -1; part = path.Tokenize(L"/", start)) {
    if (part == L"." || part == L"..") return false;
  }
  return true;
}
