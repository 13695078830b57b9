// Names for the numbers in pellor.rc and pellor_cn.rc: both have all of them.
#pragma once

enum UpdaterResource : unsigned {
  kUpdateDialog = 102,
  kUpdaterIcon = 128,
  kDialogTitle,
  kCheckingText,
  kDownloadingText,
  kDownloadDetail,
  kInstallingText,
  kInstallDetail,
  kNoManifestText,
  kDamagedManifestText,
  kBadManifestText,
  kNothingNewText,
  kCancelledText,
  kDownloadFailedText,
  kCompleteText,
  kOkText,
  kCancelText,
  kProxyText,
  kNotInstalledText,
  kProgressBar = 1000,
  kStatusLine,
  kDetailLine,
};
