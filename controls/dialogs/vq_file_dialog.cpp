/*
 * Checks the chosen name before the file dialog may close. OnFileNameOK picks the check for
 * opening or saving; TRUE keeps the dialog open, and Refuse returns it after its message, so a
 * check can end with the refusal. The rules for names come from file_name_rules.h.
 */
#include "controls/dialogs/vq_file_dialog.h"

#include "controls/base/library.h"
#include "controls/dialogs/file_name_rules.h"
#include "controls/dialogs/zolt_message_box.h"
#include "platform/files/file.h"
#include "platform/files/files.h"

namespace controls {

namespace {

bool CanBeRead(const CString& path) {
  return CFile().Open(path, CFile::modeRead);
}

CString SaveCaption() {
  return LoadDllString(64016);
}

BOOL Refuse(const CString& text, const CString& caption) {
  ZoltMessageBox(text, caption, MB_OK | MB_ICONINFORMATION);
  return TRUE;
}

BOOL RefuseCharacters() {
  return Refuse(LoadDllString(6010), SaveCaption());
}

}  // namespace

CVQFileDialog::CVQFileDialog(int open, const CString& label, const wchar_t* defaultExtension, const wchar_t* fileName,
                             DWORD flags, const wchar_t* filter, const CString& enforcedExtension, bool enforce,
                             CWnd* parent)
    : CFileDialog(open, defaultExtension, fileName, flags, filter, parent),
      open_(open),
      enforce_(enforce),
      label_(label),
      extension_(enforcedExtension) {
  if (GetFilter().Find(L"*.theme") >= 0) SetPurpose(L"themes");
}

BOOL CVQFileDialog::OnFileNameOK() {
  return open_ ? CheckFileNameOnOpen() : CheckFileNameOnSaveAs();
}

BOOL CVQFileDialog::CheckFileNameOnOpen() {
  if (HasForbiddenCharacter(GetFileTitle())) return RefuseCharacters();
  // With `enforce` the path that is tested has the enforced extension, so a name typed without it
  // is found too.
  if (CanBeRead(enforce_ ? PathToOpen(GetPathName(), extension_) : GetFinalPath())) return FALSE;
  return Refuse(LoadDllString(6009), L"Open");
}

BOOL CVQFileDialog::CheckFileNameOnSaveAs() {
  const LabelledName file =
      enforce_ ? PathToSave(GetPathName(), label_, extension_)
               : LabelledName{GetFileTitle(), GetFinalPath(), CountNameBytes(GetFileTitle()), kLongestName};
  if (HasForbiddenCharacter(file.name)) return RefuseCharacters();
  // The length is counted in bytes, not characters. The message names file.longest, which equals
  // kLongestName when nothing is enforced.
  if (file.length > kLongestName) {
    CString text;
    text.Format(LoadDllString(64038), file.longest);
    return Refuse(text, SaveCaption());
  }
  // FALSE, which accepts the name, if no such file exists or the user agrees to replace it.
  return PathFileExists(file.path) && !AskToReplace(GetReplaceQuestion(file.path), SaveCaption());
}

}  // namespace controls
