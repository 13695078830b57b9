// For programs without windows. A drawing never says anything.
#include "controls/base/library.h"
#include "platform/classes/message_box.h"

int AfxMessageBox(const wchar_t*, UINT, UINT) {
  return 0;
}

CString controls::LoadDllString(UINT) {
  return {};
}
