// Rules for the names that the user types into a file dialog.
#pragma once

#include "platform/base/text.h"

namespace controls {

bool HasForbiddenCharacter(const CString& name);

// The path of the file to open: adds `extension` (if empty: med), unless a known one was typed.
CString PathToOpen(const CString& typed, const CString& extension);

// A saved file carries a label: a.theme becomes a(Quenlo).theme, with the label Quenlo.
struct LabelledName {
  CString name;  // without folder and extension
  CString path;
  int length;   // in bytes, as phones count: a Chinese character has two
  int longest;  // the longest name that may be typed, in bytes
};
LabelledName PathToSave(const CString& typed, const CString& label, const CString& extension);

constexpr int kLongestName = 40;
int CountNameBytes(const CString& name);

// The question whether to replace the file, with line breaks in a long name.
CString GetReplaceQuestion(const CString& path);

}  // namespace controls
