#include "controls/util/temp_image.h"

#include <atomic>

#include "controls/util/settings.h"
#include "platform/base/clock.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"

namespace controls {

CString MakeTempPath(const wchar_t* ending) {
  static std::atomic<int> count = 0;  // several threads may call this at once
  CString folder, name;
  CFileOperate::GetExeFolder(folder);
  folder += L"\\temp\\";
  if (!CreateDirectoryPath(folder)) return {};
  SYSTEMTIME now;
  GetLocalTime(&now);
  do {
    name.Format(L"imageStaticTemp%d%d%d%d%s", now.wDay, now.wHour, now.wMinute, ++count, ending);
  } while (PathFileExists(folder + name));
  return folder + name;
}

}  // namespace controls
