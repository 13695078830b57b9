// A click on a page of the program folder: the innermost clicked element that has an id, a class or data.
#pragma once

#include <functional>
#include <map>

#include "platform/base/text.h"

struct PageClick {
  CString id, className, text;
  std::map<CString, CString> data;  // its attributes "data-…", as {"name", "…"}
  enum Kind { kSingle, kDouble, kRight } kind = kSingle;
};
