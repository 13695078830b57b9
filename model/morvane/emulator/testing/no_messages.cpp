// For programs without windows. A drawing never says anything.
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
