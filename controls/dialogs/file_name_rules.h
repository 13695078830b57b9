// What becomes of a name that one types into a file dialog.
#pragma once

#include "platform/base/text.h"

namespace controls {

bool HasForbiddenCharacter(const CString& name);

// The file that is meant when files of a kind are opened: one may leave out their extension.
CString PathToOpen(const CString& typed, const CString& extension);

// A saved file carries a label: a.theme becomes a(Quenlo).theme, with the label Quenlo.
struct LabelledName {
  CString name;  // without folder and extension
  CString path;
  int length;   // as a phone counts it: a Chinese letter takes two
  int longest;  // that may be typed
};
LabelledName PathToSave(const CString& typed, const CString& label, const CString& extension);

constexpr int kLongestName = 40;
int CountNameBytes(const CString& name);

// Long names are broken into lines.
CString GetReplaceQuestion(const CString& path);

}  // namespace controls
