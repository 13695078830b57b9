// The names that the phone's description gives to controls and control sets, as numbers.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// `ControlType::STRING` and the others
namespace ControlType {
enum : int {
#define X(name, code) name = code,
#include "model/morvane/emulator/control_types.inc"
#undef X
};
}  // namespace ControlType

namespace ControlSetKind {
enum : int {
  INFO_BAR = 2,
  MULTITAP_BAR = 3,
  BASE_CONTROL_SET = 7,
  INPUT_BOX_CONTROL_SET = 21,
  BAR_CONTROL_SET = 27,
  MULTILINE_INPUTBOX = 101,
  BASIC_CONTROL_SET = 106,
  MENU_CONTROL_SET = 113,
  MENU_BKG_PNG_CONTROL_SET = 114,
  MATRIX_PNG_MENU_CONTROL_SET = 141,
  PAGE_PNG_MENU_CONTROL_SET = 142,
  LOCKSCREEN_CONTROL_SET = 278,
  COMMON_CONTROL_SET = 279,
};
}  // namespace ControlSetKind

// Names are known letter by letter; an unknown one is 0.
int GetControlTypeByName(const CString& name);
int GetControlSetKindByName(const CString& name);
CString GetControlTypeName(int type);  // empty for an unknown one

}  // namespace morvane
