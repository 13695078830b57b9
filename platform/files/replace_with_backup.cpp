#include "platform/files/replace_with_backup.h"

#include <algorithm>

#include "platform/files/files.h"
#include "platform/files/tree.h"

namespace {

CString BackupOf(const CString& target) {
  return target + L".bak";
}

bool Remove(const CString& file) {
  if (!PathFileExists(file)) return true;
  SetFileAttributes(file, 0);  // a read-only one, too
  return DeleteFile(file);
}

// To another disk, too.
bool Move(const CString& from, const CString& to) {
  return MoveFile(from, to) || (CopyFile(from, to, TRUE) && Remove(from));
}

struct Step {
  const NewFile& file;
  bool replaces;  // an old file
};

bool PutIn(const Step& step) {
  const auto& [source, target] = step.file;
  if (!step.replaces) return CreateDirectoryPath(target.Left(target.ReverseFind(L'\\'))) && Move(source, target);

  const CString backup = BackupOf(target);
  if (GetFileAttributes(target) & FILE_ATTRIBUTE_DIRECTORY || !Remove(backup) || !Move(target, backup)) return false;
  if (Move(source, target)) return true;
  Move(backup, target);
  return false;
}

void TakeOut(const Step& step) {
  Move(step.file.target, step.file.source);
  if (step.replaces) Move(BackupOf(step.file.target), step.file.target);
}

}  // namespace

bool ReplaceWithBackup(const std::vector<NewFile>& files, Backups backups) {
  std::vector<Step> done;
  for (const NewFile& file : files) {
    const Step step{file, PathFileExists(file.target) != FALSE};
    const bool again = std::any_of(done.begin(), done.end(), [&](const Step& other) {
      return other.file.target.CompareNoCase(file.target) == 0;  // its backup would be lost
    });
    if (!again && PutIn(step)) {
      done.push_back(step);
      continue;
    }
    for (; !done.empty(); done.pop_back()) TakeOut(done.back());
    return false;
  }
  for (const Step& step : done)
    if (step.replaces && backups == Backups::kRemove) Remove(BackupOf(step.file.target));
  return true;
}
