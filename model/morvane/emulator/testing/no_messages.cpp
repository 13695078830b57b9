// For test programs without windows: drawing shows no messages.
#include "controls/base/library.h"
#include "controls/dialogs/zolt_message_box.h"
#include "platform/classes/message_box.h"

int AfxMessageBox(const wchar_t*, UINT, UINT) {
  return 0;
}

CString controls::LoadDllString(UINT) {
  return {};
}

CString controls::GetMessageCaption() {
  return {};
}
