#include "launcher/base/program.h"

#include "controls/util/settings.h"
#include "platform/classes/app.h"

namespace tavrix {

CString LoadAppString(UINT id) {
  CString text;
  text.LoadString(AfxGetInstanceHandle(), id);
  return text;
}

CString GetProgramFolder() {
  CString folder;
  controls::CFileOperate::GetExeFolder(folder);
  return folder;
}

}  // namespace tavrix
