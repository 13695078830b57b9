// Numbers for the names of controls and control sets in the phone's description.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// `ControlType::STRING`, `ControlSetKind::COMMON_CONTROL_SET` and all the others
namespace ControlType {
enum : int {
#define X(name, code) name = code,
#include "model/morvane/themedata/control_types.inc"
#undef X
};
}  // namespace ControlType

namespace ControlSetKind {
enum : int {
#define X(name, code) name = code,
#include "model/morvane/themedata/control_set_kinds.inc"
#undef X
};
}  // namespace ControlSetKind

// Names are case-sensitive; an unknown one is 0.
int GetControlTypeByName(const CString& name);
int GetControlSetKindByName(const CString& name);
CString GetControlTypeName(int type);  // empty for an unknown number

}  // namespace morvane
