// Packs a folder into an archive.
#pragma once

#include "platform/archive/archive.h"

// Adds the whole folder, then finishes the archive; if the first step fails, the second is
// skipped.
inline bool WriteArchive(const wchar_t* folder, const wchar_t* archive, const ArchiveProgress& progress = {},
                         bool flushed = true) {
  ArchiveWriter writer(archive, progress);
  return writer.AddFolder(folder) && writer.Finish(flushed);
}
