// The program folder, the settings, and versions of programs and libraries.
#pragma once

#include "platform/base/text.h"

namespace controls {

// Results are 1 for success and 0 for failure. Without a file, the settings are those of the suite: Ostrele.ini in the
// program folder.
class CFileOperate {
 public:
  static int GetExeFolder(CString& folder);  // without a last "\"

  // Return whether the file can be opened. Both create a missing file; CheckPathByRecreate empties an existing one.
  static int CheckPathByCreate(const CString& path);
  static int CheckPathByRecreate(const CString& path);

  // Reads at most 259 characters. An empty value counts as missing.
  static int ReadIniFileInfo(const CString& section, const CString& key, CString& value, const CString& file = {});
  static int WriteIniFileInfo(const CString& section, const CString& key, const CString& value,
                              const CString& file = {});

  // `buffer` holds 260 bytes. A null value removes the key.
  static bool ReadIniFileInfoA(const char* section, const char* key, char* buffer, const char* file = nullptr);
  static bool WriteIniFileInfoA(const char* section, const char* key, const char* value, const char* file = nullptr);
};

// The file of the program or of one library, and its folder. Also reads versions.
class CModuleInfo {
 public:
  void SetCurrentMode(HINSTANCE module);  // null: the program. Later calls have no effect.
  CString GetCurrentModeName() const { return path_; }
  CString GetMoudleDir() const;  // without a last "\"
  CString GetVersion();          // of the suite, from the settings
  // Empty if there is no such file; "1.0.1.0" if the file has no version.
  static CString GetFileVersion(const wchar_t* path);

 private:
  CString path_, version_;
};

}  // namespace controls
