#include "platform/archive/testing/write_archive.h"

#include <random>

#include "platform/testing/bench.h"
#include "platform/testing/folder.h"

namespace {

// 60 MB of pictures in two folders. In one they are recognised by their first bytes and stored; in the other they are
// not, and so compressed.
struct Pictures {
  TestFolder folder;

  Pictures() {
    std::mt19937_64 random(1);
    std::string bytes(3'750'000, 0);
    for (int i = 0; i < 16; ++i) {
      for (size_t at = 0; at + 8 <= bytes.size(); at += 8) reinterpret_cast<uint64_t&>(bytes[at]) = random();
      CString name;
      name.Format(L"known\\%d.png", i);
      folder.Write(name, "\x89PNG\r\n\x1A\n" + bytes);
      name.Format(L"unknown\\%d.png", i);
      folder.Write(name, "\x89---\r\n\x1A\n" + bytes);
    }
  }
  void Pack(const wchar_t* name) const { WriteArchive(folder / name, folder / L"x.zip", {}, false); }
};

const Pictures& GetPictures() {
  static const Pictures pictures;
  return pictures;
}

const Bench archive(
    "archive of 60 MB of PNG", [] { GetPictures().Pack(L"known"); }, "the same, all compressed",
    [] { GetPictures().Pack(L"unknown"); });

}  // namespace
