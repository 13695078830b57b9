// An archive for tests of archives within archives.
#pragma once

#include "platform/base/bytes.h"

// With another first byte, so that a writer does not know what it is and compresses it, as other programs do.
inline std::string MakeCompressible(std::string archive) {
  archive.insert(0, "-");
  const auto move = [&](size_t place) {
    archive.replace(place, 4, ToLittle(ReadLittle<uint32_t>(archive, place) + 1));
  };
  for (size_t entry = 0; (entry = archive.find("PK\1\2", entry)) != archive.npos; ++entry) move(entry + 42);
  move(archive.rfind("PK\5\6") + 16);
  return archive;
}
