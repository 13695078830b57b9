// For tests of archives inside archives.
#pragma once

#include "platform/base/bytes.h"

// Adds a byte in front of an archive, which stays valid. `ArchiveWriter` then does not recognise it, and compresses it
// as other programs do.
inline std::string MakeCompressible(std::string archive) {
  archive.insert(0, "-");
  const auto addOne = [&](size_t place) {
    archive.replace(place, 4, ToLittle(ReadLittle<uint32_t>(archive, place) + 1));
  };
  for (size_t entry = 0; (entry = archive.find("PK\1\2", entry)) != archive.npos; ++entry) addOne(entry + 42);
  addOne(archive.rfind("PK\5\6") + 16);
  return archive;
}
