/*
 * Downloads the listed files one after another on a worker thread, then replaces the program's
 * files in one step. The worker stores its progress under a lock and posts a message; the window's
 * thread copies the progress and updates the controls. Cancelling just stops the transfer: the
 * worker's last message closes the dialog, and OnDestroy waits for the thread.
 */
#include "model/morvane/download/pellor_dlg.h"

#include <utility>

#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/files/files.h"
#include "platform/files/replace_with_backup.h"
#include "platform/files/tree.h"
#include "platform/net/download.h"
#include "platform/thread/thread.h"

namespace morvane {
namespace {

// The names after kCancel count on from 1636, so the lines are 1637 and 1638 and the bars 1639 and
// 1640. A name inserted between them would shift the rest away from the template.
enum : UINT { kTemplate = 1199, kCancel = 1636, kOverallLine, kFileLine, kOverallBar, kFileBar };
enum : UINT { kTitleText = 160, kOverallText = 161, kFileText = 162 };
enum : UINT { kShowTexts = 0x464, kShowPositions = 0x465, kEnded = 0x466 };

}  // namespace

BEGIN_MESSAGE_MAP(CPellorDlg, CTitledDialog)
  ON_WM_DESTROY()
  ON_COMMAND(kCancel, &CPellorDlg::OnCancel)
  ON_MESSAGE(kShowTexts, &CPellorDlg::OnShowTexts)
  ON_MESSAGE(kShowPositions, &CPellorDlg::OnShowPositions)
  ON_MESSAGE(kEnded, &CPellorDlg::OnEnded)
END_MESSAGE_MAP()

CPellorDlg::CPellorDlg(std::vector<UpdateFileEntry> files, CWnd* parent)
    : CTitledDialog(kTemplate, parent), files_(std::move(files)) {}

void CPellorDlg::DoDataExchange(CDataExchange* exchange) {
  DDX_Control(exchange, kOverallLine, overallLine_);
  DDX_Control(exchange, kFileLine, fileLine_);
  DDX_Control(exchange, kOverallBar, overallBar_);
  DDX_Control(exchange, kFileBar, fileBar_);
}

BOOL CPellorDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  SetWindowText(LoadResString(kTitleText));
  SetDlgItemText(kCancel, LoadResString(kCancel));
  for (CStatic* line : {&overallLine_, &fileLine_}) line->SetWindowText(L"");
  // Started last, when the window can receive messages and the controls are attached.
  thread_ = CreateThread([this] { Work(); });
  return TRUE;
}

// Stops the worker, which then closes the dialog.
void CPellorDlg::OnCancel() {
  control_.Stop();
  if (!thread_) CTitledDialog::OnCancel();
}

LRESULT CPellorDlg::OnEnded(WPARAM, LPARAM) {
  // The base class is called directly, because the dialog's own OnCancel does not close it while
  // thread_ is set.
  CTitledDialog::OnCancel();
  return 0;
}

void CPellorDlg::OnDestroy() {
  control_.Stop();
  if (thread_) {
    // This wait cannot block the worker, which posts its messages and does not wait for an answer.
    // It also makes isUpdated_ final before DoModal returns.
    WaitForSingleObject(thread_, INFINITE);
    CloseHandle(std::exchange(thread_, nullptr));
  }
  CTitledDialog::OnDestroy();
}

// --- Messages from the worker

CPellorDlg::Progress CPellorDlg::GetProgress() const {
  const std::lock_guard guard(lock_);
  return progress_;
}

LRESULT CPellorDlg::OnShowTexts(WPARAM, LPARAM) {
  const Progress progress = GetProgress();
  overallLine_.SetWindowText(progress.overallText);
  fileLine_.SetWindowText(progress.fileText);
  return 0;
}

LRESULT CPellorDlg::OnShowPositions(WPARAM, LPARAM) {
  const Progress progress = GetProgress();
  fileBar_.SetPos(progress.filePercent);
  overallBar_.SetPos(progress.overallPercent);
  return 0;
}

// --- The worker's thread

void CPellorDlg::Work() {
  const CString folder = GetModulePaths().temp;
  CreateDirectoryPath(folder);
  std::vector<NewFile> arrived;
  while (arrived.size() < files_.size()) {
    const UpdateFileEntry& file = files_[arrived.size()];
    if (!Download(arrived.size(), folder + file.id)) break;
    arrived.push_back({folder + file.id, file.localPath});
  }
  // The second condition catches a stop that came just after the last file had arrived.
  const bool areAllThere = arrived.size() == files_.size() && !control_.IsStopped();
  isUpdated_ = areAllThere && ReplaceWithBackup(arrived, Backups::kKeep, GetModulePaths().data + L"replaced.txt");
  if (!isUpdated_) {
    for (const NewFile& file : arrived) DeleteFile(file.source);
  }
  PostMessage(kEnded);
}

bool CPellorDlg::Download(size_t index, const CString& target) {
  const int count = static_cast<int>(files_.size()), number = static_cast<int>(index) + 1;
  {
    const std::lock_guard guard(lock_);
    progress_.overallText.Format(kOverallText, number, count);
    progress_.fileText.Format(kFileText, files_[index].id);
    progress_.filePercent = 0;
  }
  PostMessage(kShowTexts);
  PostMessage(kShowPositions);
  // -1 is no percentage, so even a first report of 0 is posted. Later reports with an unchanged
  // percentage are dropped.
  int shown = -1;
  const auto progress = [&](ULONGLONG received, ULONGLONG length) {
    // A length of 0 leaves the bar at 0.
    const int percent = length ? static_cast<int>(received * 100 / length) : 0;
    if (std::exchange(shown, percent) == percent) return;
    {
      const std::lock_guard guard(lock_);
      progress_.filePercent = percent;
      // Files count equally, whatever their size: the second of four at 50 percent gives (100 +
      // 50) / 4 = 37.
      progress_.overallPercent = ((number - 1) * 100 + percent) / count;
    }
    PostMessage(kShowPositions);
  };
  return DownloadFile(files_[index].address, target, progress, control_) == NetResult::kComplete;
}

}  // namespace morvane
