#include "controls/util/help.h"

#include "controls/util/settings.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/process/process.h"

namespace controls {

void OpenHelp() {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  const CString page = folder + L"\\introduce.html";
  OpenDocument(page, [page] { AfxMessageBox(L"无法打开浏览器，请手动打开帮助文件：\n" + ToShownPath(page)); });
}

}  // namespace controls
