// What was clicked on a page of the program folder: the innermost element there with an id, a class or data.
#pragma once

#include <functional>
#include <map>

#include "platform/base/text.h"

struct PageClick {
  CString id, className, text;
  std::map<CString, CString> data;  // of its attributes "data-…": {"name", "…"}
  enum Kind { kSingle, kDouble, kRight } kind = kSingle;
};
