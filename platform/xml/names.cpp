/*
 * A name passes if its first character lies in a range of kStart and the others in either table,
 * both ends of a range included.
 */
#include "platform/xml/names.h"

#include <algorithm>

namespace {

struct Range {
  char32_t first, last;
};
constexpr Range kStart[] = {
    {':', ':'},       {'A', 'Z'},       {'_', '_'},       {'a', 'z'},         {0xC0, 0xD6},     {0xD8, 0xF6},
    {0xF8, 0x2FF},    {0x370, 0x37D},   {0x37F, 0x1FFF},  {0x200C, 0x200D},   {0x2070, 0x218F}, {0x2C00, 0x2FEF},
    {0x3001, 0xD7FF}, {0xF900, 0xFDCF}, {0xFDF0, 0xFFFD}, {0x10000, 0xEFFFF},
};
constexpr Range kLater[] = {{'-', '.'}, {'0', '9'}, {0xB7, 0xB7}, {0x300, 0x36F}, {0x203F, 0x2040}};

template <size_t N>
bool IsIn(const Range (&ranges)[N], wchar_t character) {
  // Where wchar_t has 16 bits, a character above 0xFFFF comes as two surrogates, which lie in no
  // range, so its name is refused.
  const auto code = static_cast<char32_t>(character);
  return std::any_of(ranges, ranges + N, [=](const Range& r) { return code >= r.first && code <= r.last; });
}

}  // namespace

bool IsXmlName(std::wstring_view name) {
  // Tested first, since an empty view has no name[0].
  return !name.empty() && IsIn(kStart, name[0]) &&
         std::all_of(name.begin(), name.end(), [](wchar_t c) { return IsIn(kStart, c) || IsIn(kLater, c); });
}
