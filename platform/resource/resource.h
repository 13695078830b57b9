// Numbered texts, pictures and dialogs, embedded in every program and library. Names of types ignore case.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/base/text.h"
#include "platform/resource/module.h"

// Passes a number to functions that take a name or a number.
inline const wchar_t* MAKEINTRESOURCE(UINT id) {
  return reinterpret_cast<const wchar_t*>(static_cast<uintptr_t>(id & 0xFFFF));
}
inline bool IS_INTRESOURCE(const wchar_t* name) {
  return reinterpret_cast<uintptr_t>(name) <= 0xFFFF;
}

inline const wchar_t* const RT_CURSOR = MAKEINTRESOURCE(1);
inline const wchar_t* const RT_BITMAP = MAKEINTRESOURCE(2);
inline const wchar_t* const RT_ICON = MAKEINTRESOURCE(3);
inline const wchar_t* const RT_DIALOG = MAKEINTRESOURCE(5);
inline const wchar_t* const RT_STRING = MAKEINTRESOURCE(6);
inline const wchar_t* const RT_RCDATA = MAKEINTRESOURCE(10);
inline const wchar_t* const RT_GROUP_CURSOR = MAKEINTRESOURCE(12);
inline const wchar_t* const RT_GROUP_ICON = MAKEINTRESOURCE(14);

// The module that is searched first when a call names none.
HINSTANCE AfxGetResourceHandle();
void AfxSetResourceHandle(HINSTANCE module);
// The module that has this resource: the current one, or else the first of the other loaded libraries. The current one
// if none has it.
HINSTANCE AfxFindResourceHandle(const wchar_t* name, const wchar_t* type);

// Empty if the resource does not exist. Valid until the module is unloaded.
using ResourceBytes = std::span<const BYTE>;
ResourceBytes GetResource(HINSTANCE module, const wchar_t* name, const wchar_t* type);

// A dialog as its resource script describes it, in dialog units.
struct DialogItem {
  DWORD style = 0, exStyle = 0;
  int x = 0, y = 0, width = 0, height = 0;
  int id = 0;
  CString className, text;  // BUTTON, EDIT, STATIC, LISTBOX, SCROLLBAR, COMBOBOX, or as written
};
struct DialogTemplate : DialogItem {
  CString fontName;
  int fontSize = 0;
  std::vector<DialogItem> items;
};
bool ReadDialog(ResourceBytes bytes, DialogTemplate& dialog);
