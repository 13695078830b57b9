// For test programs without windows: drawing shows no messages.
#include "controls/base/library.h"
#include "controls/dialogs/zolt_message_box.h"

CString controls::LoadDllString(UINT) {
  return {};
}

CString controls::GetMessageCaption() {
  return {};
}
