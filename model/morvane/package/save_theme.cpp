/*
 * Runs the save on a worker thread while the calling thread shows the wait window. The worker
 * gathers the content in a map, writes it as an archive with a nested archive for each module, and
 * returns an Outcome as its exit code. A cancel travels through one shared flag, which the archive
 * writer polls through ShouldContinue. The calling thread turns the exit code into a message and
 * into the editor's saved state.
 */
#include "model/morvane/package/save_theme.h"

#include <algorithm>

#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/package/folders.h"
#include "model/morvane/package/package_content.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/archive/archive.h"
#include "platform/classes/message_box.h"
#include "platform/files/path.h"
#include "platform/files/tree.h"
#include "platform/process/memory.h"
#include "platform/thread/thread.h"

namespace morvane {
namespace {

enum Outcome : DWORD { kSaved, kCancelled, kFailed = 10 };

bool ShouldContinue(ULONGLONG) {
  return !IsPackingCancelled();
}

// Adds the pictures that show the theme before it is installed.
bool AddPreviews(PackageContent& content, const CString& folder) {
  const auto& save = GetEditorServices().savePreviewImages;
  if (!save) return true;
  if (!CreateDirectoryPath(folder) || !save(folder)) return false;
  for (const CString& file : ListDirectoryTree(folder)) content[L"picture\\res\\" + file] = {folder + file, {}};
  return true;
}

// The module whose archive holds the file; empty for files that the package holds directly.
CString GetModuleOf(const CString& place) {
  // Find gives -1 for "media.xml", and max turns that into an empty name;
  // "com.android.mms\res\a.png" gives "com.android.mms".
  const CString module = place.Left(std::max(place.Find(L'\\'), 0));
  return module.CompareNoCase(L"picture") == 0 ? CString() : module;
}

bool AddFile(ArchiveWriter& archive, const CString& place, const PackedFile& file) {
  return file.path.IsEmpty() ? archive.AddBytes(place, file.bytes) : archive.AddFile(place, file.path);
}

// Relies on the map's order: places that start with the same module and backslash are neighbours,
// so one pass fills each nested archive once. The inner loop moves the same iterator on.
bool WriteContent(const PackageContent& content, const CString& target) {
  ArchiveWriter package(target, ShouldContinue);
  for (auto file = content.begin(); file != content.end();) {
    const CString module = GetModuleOf(file->first);
    if (module.IsEmpty()) {
      if (!AddFile(package, file->first, file->second)) return false;
      ++file;
      continue;
    }
    ArchiveWriter archive(package, module);
    for (; file != content.end() && GetModuleOf(file->first).CompareNoCase(module) == 0; ++file) {
      // The added 1 drops the backslash too: "com.android.mms\res\a.png" becomes "res\a.png".
      if (!AddFile(archive, file->first.Mid(module.GetLength() + 1), file->second)) return false;
    }
    if (!archive.Finish()) return false;
  }
  return package.Finish();
}

bool WritePackage(const CString& target) {
  const CString staging = GetModulePaths().staging;
  PackageContent content;
  DeleteDirectoryTree(staging, false);
  const bool written = CreateDirectoryPath(staging) && AddThemeFiles(content) && AddThemeInfo(content) &&
                       AddPreviews(content, staging + L"picture\\res\\") && WriteContent(content, target);
  // Comes after WriteContent because the content holds the previews as paths into this folder, not
  // as bytes.
  DeleteDirectoryTree(staging, false);
  return written;
}

// Lives on the stack of SaveWhileWaiting, which must therefore wait for the worker before it
// returns.
struct Save {
  CString target;
  std::unique_ptr<SaveWait> wait;
};

DWORD RunSave(void* parameter) {
  const Save& save = *static_cast<Save*>(parameter);
  const bool written = WritePackage(save.target);
  // The flag is asked only after a failure, so a cancel that arrives once the package is complete
  // still counts as saved.
  const Outcome outcome = written ? kSaved : IsPackingCancelled() ? kCancelled : kFailed;
  if (save.wait) save.wait->End();
  return outcome;
}

// Closing the window only asks the worker to stop; the worker's exit code is the result.
DWORD SaveWhileWaiting(const CString& target) {
  const auto& createWait = GetEditorServices().createSaveWait;
  Save save = {target, createWait ? createWait(NameOf(target)) : nullptr};
  SetPackingCancelled(false);
  // Starts suspended, so that Run decides when the work begins. The flag is cleared before, or an
  // earlier cancel would stop this save.
  const HANDLE worker = CreateThread(RunSave, &save, CREATE_SUSPENDED);
  if (save.wait) SetPackingCancelled(!save.wait->Run(worker));
  ResumeThread(worker);  // if the window has not done it
  WaitForSingleObject(worker, INFINITE);
  SetPackingCancelled(false);
  DWORD outcome = kFailed;
  GetExitCodeThread(worker, &outcome);
  CloseHandle(worker);
  return outcome;
}

}  // namespace

void SaveThemeFile(const CString& path) {
  if (IsFileReadOnly(path)) return;

  // A package must name a size, or it could not be opened again.
  CScreenResolutionList& sizes = CScreenManager::GetResolutionList();
  const std::vector<_screenResolution>& all = sizes.GetResolutions();
  const bool namesNone = std::none_of(all.begin(), all.end(), [](const auto& size) { return size.IsInUse(); });
  // Marks the current size just for this save; the mark is taken back below if nothing gets saved.
  if (namesNone) sizes.GetCurrent().edited = true;

  const DWORD outcome = SaveWhileWaiting(path);
  _heapmin();  // the preview pictures were large, and are no longer needed
  if (outcome == kSaved) {
    // Set before the callbacks, so that updateThemeName can already read the new path.
    GetPackageState().savedThemePath = path;
    const EditorServices& editor = GetEditorServices();
    if (editor.updateThemeName) editor.updateThemeName();
    if (editor.setThemeSaved) editor.setThemeSaved(true);
    ShowMessage(LoadResString(10065), controls::GetMessageCaption(), MB_ICONINFORMATION);
    return;
  }
  if (namesNone) sizes.GetCurrent().edited = false;
  if (outcome == kFailed) ShowMessage(LoadResString(10060), controls::GetMessageCaption(), MB_ICONERROR);
}

}  // namespace morvane
