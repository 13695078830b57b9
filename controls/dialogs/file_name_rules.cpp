/*
 * Turns the text typed into a file dialog into a full path for opening or saving, and words the
 * question asked before a file is replaced. The functions keep no state. Opening and saving share
 * one default extension.
 */
#include "controls/dialogs/file_name_rules.h"

#include <algorithm>

#include "controls/base/library.h"
#include "platform/files/path.h"

namespace controls {

namespace {

// The default is the extension of old themes.
CString Known(const CString& extension) {
  return extension.IsEmpty() ? CString(L"med") : extension;
}

}  // namespace

bool HasForbiddenCharacter(const CString& name) {
  return name.FindOneOf(L"\\>~") >= 0;
}

CString PathToOpen(const CString& typed, const CString& extension) {
  CString given;
  // Only the part from the last dot on is compared, so a.b.theme counts as having the extension
  // .theme.
  _wsplitpath(typed, nullptr, nullptr, nullptr, &given);
  for (const CString& known : {Known(extension), CString(L"med"), CString(L"medx"), CString(L"theme")})
    if (given.CompareNoCase(L"." + known) == 0) return typed;
  return typed + L"." + Known(extension);
}

int CountNameBytes(const CString& name) {
  return WideCharToMultiByte(CP_GBK, 0, name, name.GetLength(), nullptr, 0);
}

LabelledName PathToSave(const CString& typed, const CString& label, const CString& extension) {
  CString drive, folder, name, given;
  _wsplitpath(typed, &drive, &folder, &name, &given);
  const CString wanted = L"." + Known(extension), mark = L"(" + label + L")";
  // With the wanted extension theme, "version 1.0" splits into "version 1" and ".0". The ".0" goes
  // back to the name, and the path ends in "version 1.0(Quenlo).theme".
  if (given.CompareNoCase(wanted) != 0) name += given;  // no extension, as in "version 1.0"
  if (name.Right(mark.GetLength()).CompareNoCase(mark) != 0) name += mark;
  // The length includes the mark, while the longest name leaves room for it: "(Quenlo)" takes 8
  // bytes, so 40 - 8 = 32 remain.
  return {name, drive + folder + name + wanted, CountNameBytes(name), kLongestName - CountNameBytes(mark)};
}

CString GetReplaceQuestion(const CString& path) {
  CString text = ToShownPath(path) + LoadDllString(6011);
  const int length = text.GetLength();
  if (length > 60) {
    text.Insert(length / 3, L"\n");
    text.Insert(length * 2 / 3, L"\n");
  } else if (length > 40) {
    text.Insert(length / 2, L"\n");
  }
  return text + LoadDllString(6012);
}

}  // namespace controls
