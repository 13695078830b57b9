#include "controls/util/temp_image.h"

#include "controls/util/settings.h"
#include "platform/base/clock.h"
#include "platform/files/files.h"

namespace controls {

CString GetTempImagePath(const wchar_t* ending) {
  CString folder, name;
  CFileOperate::GetExeFolder(folder);
  folder += L"\\temp\\";
  CreateDirectory(folder);
  SYSTEMTIME now;
  GetLocalTime(&now);
  do {
    name.Format(L"imageStaticTemp%d%d%d%d%s", now.wDay, now.wHour, now.wMinute, now.wMilliseconds++, ending);
  } while (PathFileExists(folder + name));
  return folder + name;
}

}  // namespace controls
