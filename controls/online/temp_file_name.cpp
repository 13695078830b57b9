/*
 * Makes the folder if needed, then joins it to a name built from the local time; no file is
 * created.
 */
#include "controls/online/temp_file_name.h"

#include "platform/base/clock.h"
#include "platform/files/tree.h"

CString controls::MakeFolderTempFileName(const CString& folder, const CString& extension) {
  if (!CreateDirectoryPath(folder)) return {};
  SYSTEMTIME now;
  GetLocalTime(&now);
  CString name;
  name.Format(L"TempFile%d%d%d%d%d.%s", now.wYear, now.wDay, now.wHour, now.wMinute, now.wMilliseconds, extension);
  return folder + name;
}
