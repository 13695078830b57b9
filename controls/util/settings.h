// Where the suite runs, and its settings.
#pragma once

#include "platform/base/text.h"

namespace controls {

// Results are 1 for success and 0 for failure. Without a file, the settings are those of the suite: Ostrele.ini in the
// program folder.
class CFileOperate {
 public:
  static int GetExeFolder(CString& folder);  // without a last "\"

  // Whether a file can be opened there. Both create a missing one; the second empties one that exists.
  static int CheckPathByCreate(const CString& path);
  static int CheckPathByRecreate(const CString& path);

  // At most 259 letters arrive. An empty value counts as a missing one.
  static int ReadIniFileInfo(const CString& section, const CString& key, CString& value, const CString& file = {});
  static int WriteIniFileInfo(const CString& section, const CString& key, const CString& value,
                              const CString& file = {});

  // `buffer` holds 260 bytes. A null value removes the key.
  static bool ReadIniFileInfoA(const char* section, const char* key, char* buffer, const char* file = nullptr);
  static bool WriteIniFileInfoA(const char* section, const char* key, const char* value, const char* file = nullptr);
};

// The file of the program or of one library, and versions.
class CModuleInfo {
 public:
  void SetCurrentMode(HINSTANCE module);  // null: the program. The first call counts.
  CString GetCurrentModeName() const { return path_; }
  CString GetMoudleDir() const;  // without a last "\"
  CString GetVersion();          // of the suite, from the settings
  // Empty without such a file; "1.0.1.0" when the file tells none.
  static CString GetFileVersion(const wchar_t* path);

 private:
  CString path_, version_;
};

}  // namespace controls
