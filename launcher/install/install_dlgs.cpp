/*
 * Runs the long steps of an install, upgrade or removal behind a progress bar. Each dialog creates
 * its controls in OnInitDialog, does its job in Work and paints its state in DrawTexts. Work hands
 * progress on through PostBytes or PostProgress; the values that it changes and DrawTexts reads
 * are atomic.
 */
#include "launcher/install/install_dlgs.h"

#include "controls/base/caption.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/install/removal.h"
#include "launcher/install/upgrade.h"
#include "platform/files/files.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr UINT kProgress = 9102, kCloseButton = 9202, kRemovalProgress = 1004;
constexpr int kMiddle = 110;  // of the background picture
// Ends at y = 110, where the bars of the install and unzip dialogs begin.
const CRect kHeading(30, kMiddle - 50, 473, kMiddle);

void DrawLine(CDC* dc, const CString& text, int fontHeight, const CRect& place = kHeading, UINT format = DT_LEFT) {
  // DT_NOPREFIX keeps an ampersand in a model name from turning into an underline.
  DrawCaption(dc, text, GetSharedFont(fontHeight), RGB(118, 118, 118), place, format | DT_NOPREFIX);
}

template <class... Values>
CString FormatText(UINT id, const Values&... values) {
  CString text;
  text.Format(LoadAppString(id), values...);
  return text;
}

}  // namespace

// --- CTransferDlg

BEGIN_MESSAGE_MAP(CTransferDlg, CWorkDlg)
  ON_COMMAND(kCloseButton, &CTransferDlg::OnCloseButton)
END_MESSAGE_MAP()

void CTransferDlg::AddProgress(int top, CZoltProgressCtrl::State state) {
  progress_.SetState(state);
  progress_.Create(WS_CHILD | WS_VISIBLE, CRect(30, top, 433, top + 15), this, kProgress);
}

void CTransferDlg::AddCloseButton() {
  close_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(443, 10, 478, 29), this, kCloseButton);
  close_.SetImages(7848, 7849, 7849);
}

void CTransferDlg::PostBytes(ULONGLONG done, ULONGLONG all) {
  progress_.SetTotal(all);
  PostProgress(done, all);
}

// --- CModleInstallDlg

BOOL CModleInstallDlg::OnInitDialog() {
  AddProgress(kMiddle, CZoltProgressCtrl::kRunning);
  AddCloseButton();
  return CTransferDlg::OnInitDialog();
}

Outcome CModleInstallDlg::Work(const TransferControl& control) {
  const Outcome outcome = EmptyModelFolder(info_, control);
  if (outcome != kComplete) return outcome;
  // The flag changes before the post, so a repaint that follows it already shows the download
  // text.
  isTidying_ = false;
  PostProgress(0, 0);
  return DownloadPackage(
      info_, [this](ULONGLONG done, ULONGLONG all) { PostBytes(done, all); }, control);
}

Outcome CModleInstallDlg::Run() {
  // The work can complete although the user has confirmed a cancel. Then the result is turned into
  // a cancel, and the package must go, because no later step would remove it.
  const Outcome outcome = CTransferDlg::Run();
  if (outcome != kComplete || !IsCancelled()) return outcome;
  DeleteFile(info_.package);  // the download ended while the question was open
  return kCancelled;
}

void CModleInstallDlg::DrawTexts(CDC* dc) {
  DrawLine(dc, isTidying_ ? LoadAppString(kTidying) : FormatText(kDownloading, info_.model), 24);
}

// --- CZipDlg

BOOL CZipDlg::OnInitDialog() {
  AddProgress(kMiddle, CZoltProgressCtrl::kWithoutButtons);
  return CTransferDlg::OnInitDialog();
}

Outcome CZipDlg::Work(const TransferControl&) {
  return UnzipPackage(info_, [this](ULONGLONG done, ULONGLONG all) { PostBytes(done, all); });
}

void CZipDlg::DrawTexts(CDC* dc) {
  DrawLine(dc, FormatText(kInstalling, info_.model), 28, kHeading, DT_CENTER);
}

// --- CPellorDlg

BOOL CPellorDlg::OnInitDialog() {
  AddProgress(kMiddle + 20, CZoltProgressCtrl::kRunning);
  AddCloseButton();
  return CTransferDlg::OnInitDialog();
}

Outcome CPellorDlg::Work(const TransferControl& control) {
  CModelManifest manifest;
  const Outcome outcome = FindUpgrade(model_, manifest, control);
  // Leaves here with kUpToDate, too; file_ is then still 0.
  if (outcome != kComplete) return outcome;
  // Is set before the first notification sets file_, so that DrawTexts has the number of files as
  // soon as it needs it.
  files_ = static_cast<int>(manifest.files.size());
  const auto notify = [this](size_t file, ULONGLONG done, ULONGLONG all) {
    // The index counts from 0, the text from 1: index 0 of 3 files is shown as file 1.
    file_ = static_cast<int>(file) + 1;
    PostBytes(done, all);
  };
  return ReplaceModelFiles(manifest.files, notify, control);
}

void CPellorDlg::DrawTexts(CDC* dc) {
  DrawLine(dc, FormatText(kUpgrading, model_), 28);
  // Before the first notification there is no current file, so the line is left out. The atomics
  // need load(), as they cannot pass through the variable arguments of Format.
  if (file_) DrawLine(dc, FormatText(kFileOfFiles, file_.load(), files_.load()), 20, CRect(33, 100, 473, 125));
}

// --- CUnInstallMoudleDlg

BOOL CUnInstallMoudleDlg::OnInitDialog() {
  progress_.Create(WS_CHILD | WS_VISIBLE, CRect(30, kMiddle + 20, 453, kMiddle + 34), this, kRemovalProgress);
  return CWorkDlg::OnInitDialog();
}

Outcome CUnInstallMoudleDlg::Work(const TransferControl&) {
  // A folder that is not wholly removed gives kCancelled, which is not the number of a message.
  return RemoveModelFolder(model_, [this](size_t deleted, size_t found) { PostProgress(deleted, found); }) ? kComplete
                                                                                                           : kCancelled;
}

void CUnInstallMoudleDlg::DrawTexts(CDC* dc) {
  DrawLine(dc, FormatText(kRemoving, model_), 23);
}

}  // namespace tavrix
