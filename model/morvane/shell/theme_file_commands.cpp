// New, Open, Save and Save As of the editor window: questions, file dialogs, and checks of the disk space.
#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/package/folders.h"
#include "model/morvane/package/save_theme.h"
#include "model/morvane/shell/quillon_wnd.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/app.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

using controls::CVQFileDialog;

namespace morvane {
namespace {

constexpr int kNeededSpace = 50;  // megabytes that must be free
const wchar_t* const kLabel = L"Quenlo";

int Ask(const CString& text, UINT type) {
  return controls::ZoltMessageBox(text, controls::GetMessageCaption(), type);
}

// Shows a message if fewer than `needed` megabytes are free; it names the folder and asks for `shown`.
bool CheckDiskSpace(const CString& path, const wchar_t* folderName, int needed = kNeededSpace + 1,
                    int shown = kNeededSpace) {
  if (GetDiskFreeSpaceMB(path) >= needed) return true;
  CString text;
  text.Format(L"%s目录磁盘剩余空间应该预留至少%dM给ririv!", folderName, shown);
  Ask(text, MB_ICONINFORMATION);
  return false;
}

CString PickThemeToSave() {
  const CString present = GetPackageState().savedThemePath;
  const CString name = present.IsEmpty() ? NormalizeThemeFileName(LoadResString(138)) : NameOf(present);
  CVQFileDialog dialog(FALSE, kLabel, nullptr, name, OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT,
                       L"Theme File(*.theme)|*.theme||", L"theme", true);
  return dialog.DoModal() == IDOK ? NormalizeThemeFileName(dialog.GetPathName()) : CString();
}

}  // namespace

CString PickThemeToOpen() {
  CVQFileDialog dialog(TRUE, kLabel, L"theme", GetPackageState().savedThemePath,
                       OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT | OFN_FILEMUSTEXIST, L"Theme File (*.theme)|*.theme||",
                       L"theme", true);
  return dialog.DoModal() == IDOK ? dialog.GetPathName() : CString();
}

bool CQuillonWnd::CheckSaveTheme() {
  if (IsThemeSaved()) return true;
  const int answer = Ask(LoadResString(10072), MB_YESNOCANCEL | MB_ICONQUESTION);
  if (answer == IDYES) SaveThemeFile();
  return answer == IDNO || (answer == IDYES && IsThemeSaved());
}

bool CQuillonWnd::NewThemeFile(bool force) {
  const bool isNew = GetPackageState().savedThemePath.IsEmpty() && m_changes.IsUntouched();
  if (!force && (isNew || !CheckSaveTheme())) return false;
  if (!ApplyTheme(CScreenManager::GetCurrentLCDSize(), nullptr)) return false;
  ClearTheme();
  return true;
}

void CQuillonWnd::ClearTheme() {
  GetPackageState().savedThemePath.Empty();
  GetPackageState().openedPictures.clear();
  ResetVersionCodeAndPackageName();
  CScreenManager::GetResolutionList().ResetStates();
  DeleteWorkingFolders();
  // If the phone could not be read, its documents still have the pictures and colours of the former theme.
  CScreenManager::MoveImagePaths(GetModulePaths().packageTemp, GetModulePaths().theme);
  LoadThemeColors({});
  Refresh();
}

void CQuillonWnd::OpenThemeFile() {
  const CString path = PickThemeToOpen();
  if (path.IsEmpty()) return;
  if (ToMachinePath(path) == ToMachinePath(GetPackageState().savedThemePath)) {
    Ask(LoadResString(10066), MB_ICONINFORMATION);
    return;
  }
  if (CheckSaveTheme()) OpenThemeFile(path);
}

bool CQuillonWnd::OpenThemeFile(const CString& path) {
  const CWaitCursor wait;
  if (!morvane::OpenThemeFile(path, m_loader)) {
    const int needed = std::max(kNeededSpace, m_loader.GetRequiredDiskSpace());
    if (CheckDiskSpace(GetModulePaths().packageTemp, L"安装", needed + 1, needed))
      Ask(LoadResString(10059), MB_ICONERROR);
    return false;
  }
  if (!ApplyTheme(CScreenManager::GetCurrentLCDSize(), &m_loader)) {
    m_changes.Saved();  // so that 新建 loads the phone again, without a question
    ClearTheme();
    return false;
  }
  const CString resolution = m_loader.GetResolution();
  if (const int x = resolution.Find(L'x'); x > 0) SwitchResolution(resolution.Left(x), resolution.Mid(x + 1));
  CScreenManager::GetResolutionList().ResetModifiedCounts();
  Refresh();
  return true;
}

void CQuillonWnd::SaveThemeFile() {
  const CString path = GetPackageState().savedThemePath;
  if (path.IsEmpty()) {
    SaveThemeAs();
    return;
  }
  if (IsThemeSaved() && PathFileExists(path)) return;
  if (!CheckDiskSpace(GetModulePaths().packageTemp, L"安装") || !CheckDiskSpace(path, L"保存")) return;
  if (!PathFileExists(path)) {
    if (!ReplaceWholeFile(path, "")) {
      Ask(L"Unable to save theme to the file", MB_ICONERROR);
      return;
    }
    DeleteFile(path);  // an empty theme file would be worse than none
  }
  morvane::SaveThemeFile(path);
}

void CQuillonWnd::SaveThemeAs() {
  if (m_changes.IsUntouched() || !CheckDiskSpace(GetModulePaths().packageTemp, L"安装")) return;
  const CString path = PickThemeToSave();
  if (!path.IsEmpty() && CheckDiskSpace(path, L" 保存", kNeededSpace)) morvane::SaveThemeFile(path);
}

}  // namespace morvane
