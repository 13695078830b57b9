// settings SHIPPED OWN VERSION: the user's own settings get the keys that they lack, and the version of this build.
#include "platform/files/settings.h"

#include "platform/files/files.h"

int main(int, char** arguments) {
  // Returned for a missing key, so that a key that is present but empty still counts as present.
  constexpr const wchar_t* kMissing = L"\x01";
  const CString shipped = ToInnerPath(arguments[1]), own = ToInnerPath(arguments[2]);
  // TRUE makes CopyFile fail if the target exists, so the user's settings are not overwritten
  // here.
  if (!PathFileExists(own) && !CopyFile(shipped, own, TRUE)) return 1;

  std::string bytes;
  ReadWholeFile(shipped, bytes);
  const CString text = FromUtf8(bytes);
  CString section;
  int at = 0;
  // Tokenize skips empty lines and sets `at` to -1 after the last one.
  for (CString line = text.Tokenize(L"\n", at); at >= 0; line = text.Tokenize(L"\n", at)) {
    const int equals = line.Find(L'=');
    // "[Main]" has 6 characters, so Mid(1, 4) gives "Main".
    if (line[0] == L'[') section = line.Mid(1, line.GetLength() - 2);
    if (line[0] == L';' || equals < 0) continue;
    const CString key = line.Left(equals);
    CString value = line.Mid(equals + 1);
    value.Replace(L"@VERSION@", FromUtf8(arguments[3]));
    wchar_t present[4096];
    GetPrivateProfileString(section, key, kMissing, present, std::size(present), own);
    // CurrentVersion is the one key whose existing value is replaced; for others the user's value
    // stays.
    const bool isOurs = key == L"CurrentVersion" && value != present;
    if ((isOurs || present == CString(kMissing)) && !WritePrivateProfileString(section, key, value, own)) return 1;
  }
}
