/*
 * Turns a sound file that the user picks into a tone of the theme. ImportTone runs the steps in
 * order: ask for the path, look for a fault by the extension, let the page refuse, copy. A fault
 * skips the later steps and becomes the one message shown.
 */
#include "model/morvane/pages/import/tone_import.h"

#include "model/morvane/pages/import/page_services.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/message_box.h"
#include "platform/files/file.h"
#include "platform/files/tree.h"

namespace morvane {
namespace {

enum : UINT { kWrongType = 10081, kCannotOpen = 10082, kCannotRead = 10083, kCorrupted = 10085 };
constexpr int kMaxMidiKB = 1024;

CString FindFaultInWave(const CString& path) {
  constexpr size_t kHead = 20, kForm = 8;  // after the form's name and size
  if (!CFile().Open(path, CFile::modeRead)) return LoadResString(kCannotOpen);
  // The form's name starts at byte 8, so these 20 bytes hold all of "WAVEfmt". A head of 4 bytes
  // such as "RIFF" ends before the search begins, which then finds nothing and counts as
  // corrupted.
  const std::string head = ReadFileHead(path, kHead);
  if (head.empty()) return LoadResString(kCannotRead);
  return head.find("WAVEfmt", kForm) == std::string::npos ? LoadResString(kCorrupted) : CString();
}

CString FindFaultInMidi(const CString& path) {
  FileInfo file;
  CString fault;
  // 1024 * 1024 = 1048576 bytes still pass, one more does not. If the size cannot be read, there
  // is no fault here; the copy fails later and ImportTone reports that.
  if (GetFileInfo(path, file) && file.size > kMaxMidiKB * 1024)
    fault.Format(L"Tone size can't be greater than %d KB.", kMaxMidiKB);
  return fault;
}

// Returns the message on a tone that cannot be used. Empty if it can.
CString FindFault(const CString& path, const CString& extension) {
  if (extension.CompareNoCase(L".wav") == 0) return FindFaultInWave(path);
  if (extension.CompareNoCase(L".mid") == 0) return FindFaultInMidi(path);
  return extension.CompareNoCase(L".mp3") == 0 ? CString() : LoadResString(kWrongType);
}

// Returns the path of the copy. Empty on failure.
CString CopyToneFile(const CString& path, const CString& extension) {
  const DWORD attributes = GetFileAttributes(path);
  // CopyFile passes the read-only attribute on, and the next import could not overwrite a
  // read-only copy.
  if (attributes != INVALID_FILE_ATTRIBUTES && attributes & FILE_ATTRIBUTE_READONLY)
    SetFileAttributes(path, FILE_ATTRIBUTE_ARCHIVE);  // the chosen file itself becomes writable
  const CString& folder = GetModulePaths().temp;
  const CString copy = folder + L"Incoming_call_tone" + extension;
  return CreateDirectoryPath(folder) && CopyFile(path, copy, FALSE) ? copy : CString();
}

}  // namespace

CString ImportTone(CWnd* page, const std::function<bool(const CString& path)>& takes) {
  const CString path = GetPageServices().chooseTone(page);
  if (path.IsEmpty()) return {};
  CString extension, copy;
  _wsplitpath(path, nullptr, nullptr, nullptr, &extension);
  CString fault = FindFault(path, extension);
  // The page sees the chosen path before anything is copied. A refusal ends without a message from
  // here.
  if (fault.IsEmpty() && takes && !takes(path)) return {};
  if (fault.IsEmpty()) copy = CopyToneFile(path, extension);
  if (fault.IsEmpty() && copy.IsEmpty()) fault = LoadResString(kCannotOpen);
  if (!fault.IsEmpty()) GetPageServices().ask(fault, MB_OK | MB_ICONINFORMATION);
  return copy;
}

}  // namespace morvane
