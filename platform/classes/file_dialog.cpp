/*
 * Settles where a file dialog begins, which path the typed name stands for and whether that path
 * is accepted, while a FileBrowser holds the controls. Both ways of opening go through Prepare,
 * which picks the folder and builds that browser. The getters only cut up path_, and OnFileNameOK
 * judges what GetFinalPath makes of it.
 */
#include "platform/classes/file_dialog.h"

#include <cstdlib>
#include <map>

#include "platform/classes/controls.h"
#include "platform/classes/file_browser.h"
#include "platform/files/files.h"

IMPLEMENT_DYNAMIC(CFileDialog, CDialog)

namespace {
std::map<CString, CString> lastFolders;  // by purpose; for the UI thread only

CString Home() {
  const char* home = std::getenv("HOME");
  const CString folder = ToInnerPath(home ? home : "");
  return folder.IsEmpty() ? CString(L"C:\\") : folder;
}

bool IsFolder(const CString& path) {
  FileInfo info;
  return GetFileInfo(path, info) && info.IsFolder();
}
bool IsFile(const CString& path) {
  FileInfo info;
  return GetFileInfo(path, info) && !info.IsFolder();
}
}  // namespace

CFileDialog::CFileDialog(BOOL open, const wchar_t* extension, const wchar_t* fileName, DWORD flags,
                         const wchar_t* filter, CWnd* parent)
    : open_(open), flags_(flags), filter_(filter), extension_(extension), owner_(parent), path_(fileName) {
  // GetFinalPath puts in the dot itself, so ".png" and "png" must come out alike here.
  extension_.TrimLeft(L".");
}

CFileDialog::~CFileDialog() = default;

void CFileDialog::SetTemplate(UINT id, HINSTANCE module) {
  templateId_ = id, templateModule_ = module;
}
void CFileDialog::SetInitialFolder(const wchar_t* folder) {
  folder_ = folder;
}
void CFileDialog::SetPurpose(const wchar_t* purpose) {
  purpose_ = purpose;
}

// Without a template of the caller the object has an empty window.
bool CFileDialog::GetTemplate(DialogTemplate& dialog) const {
  if (!templateId_) return true;
  return ReadDialog(GetResource(templateModule_, MAKEINTRESOURCE(templateId_), RT_DIALOG), dialog);
}

void CFileDialog::Prepare() {
  // The folder of a given file name wins over SetInitialFolder; then come the last folder for the
  // purpose and the home folder. All but the last are tested, since a remembered folder may be
  // gone.
  if (const CString folder = GetFolderPath(); IsFolder(folder)) folder_ = folder;
  if (!IsFolder(folder_)) folder_ = lastFolders[purpose_];
  if (!IsFolder(folder_)) folder_ = Home();
  browser_ = std::make_unique<FileBrowser>(*this);
}

INT_PTR CFileDialog::DoModal() {
  Prepare();
  return browser_->DoModal();
}

void CFileDialog::StoreFolder() const {
  lastFolders[purpose_] = GetFolderPath();
}

CWnd* CFileDialog::CreateChild(CWnd* parent, POINT at) {
  Prepare();
  return browser_->CreateChild(parent, at);
}

BOOL CFileDialog::OnFileNameOK() {
  const CString path = GetFinalPath();
  CString text;
  if (open_ && !IsFile(path)) {
    text.Format(L"找不到文件“%s”。\n请检查文件名。", ToShownPath(path));
    browser_->MessageBox(text, L"打开", MB_OK | MB_ICONEXCLAMATION);
    return TRUE;
  }
  if (open_ || !(flags_ & OFN_OVERWRITEPROMPT) || !IsFile(path)) return FALSE;
  text.Format(L"文件“%s”已经存在。\n要替换它吗？", ToShownPath(path));
  // "No" is the default button and whatever is not IDYES returns TRUE, so a hasty Enter keeps both
  // the file and the dialog.
  return browser_->MessageBox(text, L"另存为", MB_YESNO | MB_ICONEXCLAMATION | MB_DEFBUTTON2) != IDYES;
}

// An existing file may be named without its extension. A new name gets one if it has none; "version 1.0" has none.
CString CFileDialog::GetFinalPath() const {
  // Looks for a character that is no digit: "0" has none and neither has an empty extension, but
  // "mp3" passes.
  const bool hasExtension = GetFileExt().find_first_not_of(L"0123456789") != CString::npos;
  if (open_ ? IsFile(path_) : hasExtension) return path_;
  for (const CString& extension : {typeExtension_, extension_}) {
    const CString whole = path_ + L"." + extension;
    // Saving takes the first extension there is, the file type's before the caller's; opening
    // takes one only if that file exists.
    if (!extension.IsEmpty() && (!open_ || IsFile(whole))) return whole;
  }
  return path_;
}

CString CFileDialog::GetPathName() const {
  return path_;
}
CString CFileDialog::GetFileName() const {
  return NameOf(path_);
}
CString CFileDialog::GetFileTitle() const {
  const CString name = GetFileName();
  // The last dot counts: "b.c.theme" gives "b.c", and ".theme" gives an empty title.
  const int dot = name.ReverseFind(L'.');
  return dot < 0 ? name : name.Left(dot);
}
CString CFileDialog::GetFileExt() const {
  const CString name = GetFileName();
  const int dot = name.ReverseFind(L'.');
  return dot < 0 ? CString() : name.Mid(dot + 1);
}
CString CFileDialog::GetFolderPath() const {
  return FolderOf(path_);
}
CString CFileDialog::GetFilter() const {
  return filter_;
}
