/*
 * Builds maps from name to number out of the same lists that make the enums in the header, so both
 * agree.
 */
#include "model/morvane/themedata/screen_vocabulary.h"

#include <algorithm>
#include <string_view>
#include <unordered_map>

namespace morvane {
namespace {

using Codes = std::unordered_map<std::wstring_view, int>;

// The empty wide literal in front makes the quoted name wide as well. The views refer to literals,
// which live as long as the program.
#define X(name, code) {L"" #name, code},
const Codes controlTypes = {
#include "model/morvane/themedata/control_types.inc"
};
const Codes controlSetKinds = {
#include "model/morvane/themedata/control_set_kinds.inc"
};
#undef X

int FindCode(const Codes& codes, const CString& name) {
  const auto found = codes.find(name);
  return found == codes.end() ? 0 : found->second;
}

}  // namespace

int GetControlTypeByName(const CString& name) {
  return FindCode(controlTypes, name);
}

int GetControlSetKindByName(const CString& name) {
  return FindCode(controlSetKinds, name);
}

CString GetControlTypeName(int type) {
  // The map is keyed by name, so this walks through it; if two names shared a number, the hash
  // order would decide which is returned.
  const auto found = std::find_if(controlTypes.begin(), controlTypes.end(),
                                  [type](const auto& entry) { return entry.second == type; });
  return found == controlTypes.end() ? CString() : CString(found->first);
}

}  // namespace morvane
