#include "controls/dialogs/file_name_rules.h"

#include <algorithm>

#include "controls/base/library.h"
#include "platform/files/path.h"

namespace controls {

namespace {

// Without one, themes of an old kind are meant.
CString Known(const CString& extension) {
  return extension.IsEmpty() ? CString(L"med") : extension;
}

// "C:\a\b.c.theme" in "C:\a\", "b.c" and "theme"
struct Parts {
  CString folder, name, extension;
};
Parts Split(const CString& path) {
  const int cut = path.ReverseFind(L'\\') + 1;
  const CString file = path.Mid(cut);
  const int dot = file.ReverseFind(L'.');
  if (dot < 0) return {path.Left(cut), file, {}};
  return {path.Left(cut), file.Left(dot), file.Mid(dot + 1)};
}

}  // namespace

bool HasForbiddenLetter(const CString& name) {
  return name.FindOneOf(L"\\>~") >= 0;
}

CString PathToOpen(const CString& typed, const CString& extension) {
  const CString given = Split(typed).extension;
  for (const CString& known : {Known(extension), CString(L"med"), CString(L"medx"), CString(L"theme")})
    if (given.CompareNoCase(known) == 0) return typed;
  return typed + L"." + Known(extension);
}

int CountNameBytes(const CString& name) {
  return WideCharToMultiByte(CP_GBK, 0, name, name.GetLength(), nullptr, 0);
}

LabelledName PathToSave(const CString& typed, const CString& label, const CString& extension) {
  Parts parts = Split(typed);
  if (parts.extension.CompareNoCase(Known(extension)) != 0) parts.name = typed.Mid(parts.folder.GetLength());
  const CString mark = L"(" + label + L")";
  if (parts.name.Right(mark.GetLength()).CompareNoCase(mark) != 0) parts.name += mark;
  return {parts.name, parts.folder + parts.name + L"." + Known(extension), CountNameBytes(parts.name),
          kLongestName - CountNameBytes(mark)};
}

CString AskToReplace(const CString& path) {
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
