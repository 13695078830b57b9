/*
 * Limits the size of files for this process, so that WriteFile fails halfway as on a full disk.
 */
#include "skins/draw/file.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <QFile>
#include <QTemporaryDir>
#include <csignal>

#include "skins/draw/fault.h"

// An incomplete file must not stay: the next build would use it.
TEST(WriteFile, AFullDiskStopsTheBuildAndLeavesNoHalfFile) {
  const QTemporaryDir folder;
  const QString file = folder.filePath("picture.png");
  rlimit former;
  getrlimit(RLIMIT_FSIZE, &former);
  // Room for 4 of the 6 bytes. The hard limit stays, so the former one can be restored.
  const rlimit small{4, former.rlim_max};
  // By default this signal would end the process; ignored, it leaves write to report the error.
  const auto handler = std::signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &small);
  EXPECT_THROW(draw::WriteFile(file, "longer"), draw::Fault);
  setrlimit(RLIMIT_FSIZE, &former);
  std::signal(SIGXFSZ, handler);
  EXPECT_FALSE(QFile::exists(file));
}
