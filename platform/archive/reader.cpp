#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unzip.h>

#include <algorithm>
#include <cstring>
#include <unordered_map>

#include "platform/archive/archive.h"
#include "platform/base/bytes.h"
#include "platform/files/names.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/system.h"
#include "platform/files/tree.h"

namespace {

constexpr size_t kPiece = 1 << 18;
constexpr std::string_view kEndMark = "PK\5\6";
constexpr size_t kEndSize = 22;  // without a comment
constexpr size_t kMaxComment = 0xFFFF;

// The limits for a package and all archives in it together. Millions of names can be compressed to a few kilobytes, so
// without limits a small file could cost minutes and gigabytes of memory.
struct Allowance {
  ULONGLONG archives = 500;          // archives that are opened in the package
  ULONGLONG files = 100'000;         // files that they list together
  ULONGLONG names = 10'000'000;      // bytes of the names of all these files
  ULONGLONG unpacked = 256'000'000;  // bytes of compressed archives, which are unpacked into memory
};

// False if less than `count` is left. Later requests then get nothing, or each could still use up the rest.
bool Spend(ULONGLONG& left, ULONGLONG count) {
  const bool isEnough = count <= left;
  left = isEnough ? left - count : 0;
  return isEnough;
}

// The bytes of an archive: a whole file, or a part of one.
class Source {
 public:
  Source(int opened, off_t start, off_t length) : file(opened), start(start), length(length) {}

  // Returns fewer bytes at the end, and none beyond it.
  off_t Read(void* bytes, size_t size, off_t at) const {
    if (at < 0 || at > length) return 0;
    return std::max<ssize_t>(pread(file, bytes, std::min(size, static_cast<size_t>(length - at)), start + at), 0);
  }

  // Reads small pieces from a buffer, since headers are read number by number.
  off_t ReadNext(void* bytes, size_t size) {
    constexpr size_t kBuffer = 4096;
    if (size > kBuffer) return Advance(Read(bytes, size, position));
    if (position < bufferStart_ || position + static_cast<off_t>(size) > bufferStart_ + bufferLength_) {
      // Allocated at the first read, since a package can name thousands of archives that do not open.
      buffer_.resize(kBuffer);
      bufferStart_ = position;
      bufferLength_ = Read(buffer_.data(), kBuffer, position);
    }
    const off_t count = std::min(static_cast<off_t>(size), bufferStart_ + bufferLength_ - position);
    memcpy(bytes, buffer_.data() + (position - bufferStart_), static_cast<size_t>(count));
    return Advance(count);
  }

  const OpenedFile file;
  const off_t start, length;
  off_t position = 0;

 private:
  off_t Advance(off_t count) {
    position += count;
    return count;
  }

  std::string buffer_;
  off_t bufferStart_ = 0, bufferLength_ = 0;
};

std::unique_ptr<Source> OpenSource(const wchar_t* path) {
  const int file = OpenRegularFile(ToMachinePath(path));
  struct stat status;
  return std::make_unique<Source>(file, 0, fstat(file, &status) == 0 ? status.st_size : 0);
}

// The functions through which minizip reads the archive.
zlib_filefunc64_def ReadingFrom(Source& source) {
  zlib_filefunc64_def functions = {};
  functions.opaque = &source;
  functions.zopen64_file = [](void* opaque, const void*, int) { return opaque; };
  functions.zread_file = [](void* opaque, void*, void* bytes, uLong size) -> uLong {
    return static_cast<uLong>(static_cast<Source*>(opaque)->ReadNext(bytes, size));
  };
  functions.ztell64_file = [](void* opaque, void*) {
    return static_cast<ZPOS64_T>(static_cast<Source*>(opaque)->position);
  };
  functions.zseek64_file = [](void* opaque, void*, ZPOS64_T offset, int origin) -> long {
    auto& source = *static_cast<Source*>(opaque);
    const off_t from[] = {0, source.position, source.length};  // SEEK_SET, SEEK_CUR, SEEK_END
    source.position = from[origin] + static_cast<off_t>(offset);
    return 0;
  };
  functions.zclose_file = [](void*, void*) { return 0; };
  functions.zerror_file = [](void*, void*) { return 0; };
  return functions;
}

enum class Directory { kMissing, kEmpty, kWhole };

// Missing if the archive was cut off. The last end mark may then be that of an archive stored inside: it counts the
// place of its list from its own start, which does not fit the file.
Directory CheckDirectory(const Source& source) {
  const auto length = static_cast<size_t>(source.length);
  std::string tail(std::min(length, kEndSize + kMaxComment), 0);
  const size_t start = length - tail.size();
  source.Read(tail.data(), tail.size(), static_cast<off_t>(start));
  const size_t end = tail.rfind(kEndMark);
  if (end == std::string::npos || tail.size() - end < kEndSize) return Directory::kMissing;
  const uint32_t size = ReadLittle<uint32_t>(tail, end + 12), offset = ReadLittle<uint32_t>(tail, end + 16);
  if (offset == UINT32_MAX) return Directory::kWhole;  // the real offset is in a longer field, which minizip reads
  if (ULONGLONG{offset} + size != start + end) return Directory::kMissing;
  return size == 0 ? Directory::kEmpty : Directory::kWhole;
}

// Old archives have their names in the Chinese code page.
CString DecodeName(const std::string& bytes, bool utf8) {
  CString name = FromUtf8(bytes);
  if (!utf8 && ToUtf8(name) != bytes) name = FromGbk(bytes);
  name.Replace(L'\\', L'/');
  return name;
}

}  // namespace

struct ArchiveReader::State {
  State(std::unique_ptr<Source> archive, std::shared_ptr<Allowance> shared)
      : source(std::move(archive)), allowance(std::move(shared)), directory(CheckDirectory(*source)) {
    if (directory != Directory::kWhole) return;
    zlib_filefunc64_def functions = ReadingFrom(*source);
    zip = unzOpen2_64("", &functions);
    if (!zip) directory = Directory::kMissing;
    for (int more = unzGoToFirstFile(zip); more == UNZ_OK && IsOpen(); more = unzGoToNextFile(zip)) AddEntry();
  }
  ~State() {
    if (zip) unzClose(zip);
  }

  bool IsOpen() const { return directory != Directory::kMissing; }

  void Refuse() {
    directory = Directory::kMissing;
    entries.clear(), numbers.clear(), numbersInAnyCase.clear();
  }

  void AddEntry() {
    unz_file_info64 info = {};
    unz64_file_pos place = {};
    unzGetCurrentFileInfo64(zip, &info, nullptr, 0, nullptr, 0, nullptr, 0);
    // Entries that together are longer than the file share bytes, which would be unpacked once for each.
    if (!Spend(unclaimed, info.compressed_size)) return Refuse();
    if (!Spend(allowance->files, 1) || !Spend(allowance->names, info.size_filename)) return Refuse();
    std::string name(info.size_filename, 0);
    if (unzGetCurrentFileInfo64(zip, &info, name.data(), name.size(), nullptr, 0, nullptr, 0) != UNZ_OK) return;
    if (name.ends_with('/')) folders.push_back(DecodeName(name, info.flag & 1 << 11));
    if (name.empty() || name.ends_with('/') || unzGetFilePos64(zip, &place) != UNZ_OK) return;
    entries.push_back({DecodeName(name, info.flag & 1 << 11), info.uncompressed_size});
    places.push_back(place);
    numbers.emplace(entries.back().name, entries.size() - 1);
    const auto [like, isNew] = numbersInAnyCase.emplace(CString(entries.back().name).MakeLower(), entries.size() - 1);
    if (!isNew) like->second = kSeveral;
  }

  const ArchiveEntry* Find(const wchar_t* name) const {
    CString wanted = name;
    wanted.Replace(L'\\', L'/');
    const auto found = numbers.find(wanted);
    return found == numbers.end() ? nullptr : &entries[found->second];
  }
  const ArchiveEntry* FindInAnyCase(const wchar_t* name) const {
    if (const ArchiveEntry* exact = Find(name)) return exact;
    CString wanted = name;
    wanted.Replace(L'\\', L'/');
    const auto found = numbersInAnyCase.find(wanted.MakeLower());
    return found == numbersInAnyCase.end() || found->second == kSeveral ? nullptr : &entries[found->second];
  }

  bool GoTo(const ArchiveEntry& entry) {
    unz64_file_pos place = places[static_cast<size_t>(&entry - entries.data())];
    return unzGoToFilePos64(zip, &place) == UNZ_OK;
  }

  // Passes the content to `take` in pieces. True if all of it came and its checksum is right.
  template <class Take>
  bool Unpack(const ArchiveEntry& entry, const Take& take) {
    SetLastError(ERROR_CRC);
    if (!GoTo(entry) || unzOpenCurrentFile(zip) != UNZ_OK) return false;
    std::string piece(std::clamp<ULONGLONG>(entry.size, 1, kPiece), 0);
    ULONGLONG length = 0;
    int count = 0;
    while ((count = unzReadCurrentFile(zip, piece.data(), static_cast<unsigned>(piece.size()))) > 0) {
      length += static_cast<ULONGLONG>(count);
      if (!take(std::string_view(piece.data(), static_cast<size_t>(count)))) break;
    }
    return unzCloseCurrentFile(zip) == UNZ_OK && count == 0 && length == entry.size;
  }

  // The rights to execute the current entry. Its other rights are ignored, since they come from strangers.
  unsigned GetExecuteBits() const {
    unz_file_info64 info = {};
    unzGetCurrentFileInfo64(zip, &info, nullptr, 0, nullptr, 0, nullptr, 0);
    const auto mode = static_cast<mode_t>(info.external_fa >> 16);
    return S_ISREG(mode) ? mode & 0111 : 0;
  }

  bool Extract(const ArchiveEntry& entry, const CString& folder, const CString& name, const ArchiveProgress& progress,
               ULONGLONG& done) {
    if (!StaysInside(name)) return false;
    CString path = folder + L"\\" + name;
    path.Replace(L'/', L'\\');
    CreateDirectoryPath(FolderOf(path));
    FileReplacement file(path);
    const auto write = [&](std::string_view bytes) {
      done += bytes.size();
      return file.Write(bytes.data(), bytes.size()) && (!progress || progress(done));
    };
    if (!file.IsOpen() || !Unpack(entry, write)) return false;
    file.MakeExecutable(GetExecuteBits());
    return file.Commit(false);
  }

  static bool CreateBelow(const CString& folder, CString name) {
    name.Replace(L'/', L'\\');
    return CreateDirectoryPath(folder + L"\\" + name.TrimRight(L"\\"));
  }

  // Opens an archive inside this one: in place if it is stored, otherwise unpacked into memory. An empty source if it
  // cannot be read.
  std::unique_ptr<Source> OpenArchive(const ArchiveEntry* entry) {
    auto none = std::make_unique<Source>(-1, 0, 0);
    if (!entry || !Spend(allowance->archives, 1) || !GoTo(*entry)) return none;
    const auto size = static_cast<off_t>(entry->size);
    unz_file_info64 info = {};
    unzGetCurrentFileInfo64(zip, &info, nullptr, 0, nullptr, 0, nullptr, 0);
    if (info.compression_method == 0) {
      if (unzOpenCurrentFile(zip) != UNZ_OK) return none;
      const auto start = static_cast<off_t>(unzGetCurrentFileZStreamPos64(zip));
      unzCloseCurrentFile(zip);
      return std::make_unique<Source>(fcntl(source->file, F_DUPFD_CLOEXEC, 0), source->start + start,
                                      std::clamp<off_t>(source->length - start, 0, size));
    }
    if (!Spend(allowance->unpacked, entry->size)) return none;
    auto memory = std::make_unique<Source>(memfd_create("archive", MFD_CLOEXEC), 0, size);
    const auto write = [&](std::string_view bytes) { return WriteBytes(memory->file, bytes.data(), bytes.size()); };
    return Unpack(*entry, write) ? std::move(memory) : std::move(none);
  }

  std::unique_ptr<Source> source;
  std::shared_ptr<Allowance> allowance;
  ULONGLONG unclaimed = static_cast<ULONGLONG>(source->length);  // bytes of the file that no entry has claimed yet
  Directory directory;
  unzFile zip = nullptr;
  std::vector<ArchiveEntry> entries;
  std::vector<CString> folders;                      // folders with their own entry, such as empty ones
  std::vector<unz64_file_pos> places;                // of each entry
  std::unordered_map<std::wstring, size_t> numbers;  // the first entry of each name
  std::unordered_map<std::wstring, size_t> numbersInAnyCase;
  static constexpr size_t kSeveral = SIZE_MAX;
};

ArchiveReader::ArchiveReader(const wchar_t* archive)
    : state_(std::make_unique<State>(OpenSource(archive), std::make_shared<Allowance>())) {}

ArchiveReader::ArchiveReader(const ArchiveReader& outer, const wchar_t* name)
    : state_(std::make_unique<State>(outer.state_->OpenArchive(outer.Find(name)), outer.state_->allowance)) {}

ArchiveReader::~ArchiveReader() = default;

bool ArchiveReader::IsOpen() const {
  return state_->IsOpen();
}
const std::vector<ArchiveEntry>& ArchiveReader::GetEntries() const {
  return state_->entries;
}
const ArchiveEntry* ArchiveReader::Find(const wchar_t* name) const {
  return state_->Find(name);
}

const ArchiveEntry* ArchiveReader::FindInAnyCase(const wchar_t* name) const {
  return state_->FindInAnyCase(name);
}

bool ArchiveReader::Extract(const wchar_t* name, const wchar_t* folder, bool withStoredPath,
                            const ArchiveProgress& progress) {
  const ArchiveEntry* entry = Find(name);
  if (!entry) return false;
  ULONGLONG done = 0;
  const CString target = withStoredPath ? entry->name : NameOf(entry->name);
  return StaysInside(entry->name) && state_->Extract(*entry, folder, target, progress, done);
}

bool ArchiveReader::ExtractAll(const wchar_t* folder, const ArchiveProgress& progress) {
  if (!IsOpen()) return false;
  for (const CString& name : state_->folders)
    if (!StaysInside(name)) return false;
  for (const ArchiveEntry& entry : GetEntries())
    if (!StaysInside(entry.name)) return false;

  for (const CString& name : state_->folders)
    if (!State::CreateBelow(folder, name)) return false;
  ULONGLONG done = 0;
  for (const ArchiveEntry& entry : GetEntries())
    if (!state_->Extract(entry, folder, entry.name, progress, done)) return false;
  return true;
}

bool ArchiveReader::Read(const wchar_t* name, std::string& bytes, ULONGLONG most) {
  bytes.clear();
  const ArchiveEntry* entry = Find(name);
  const bool whole = entry && entry->size <= most && state_->Unpack(*entry, [&](std::string_view piece) {
    bytes += piece;
    return true;
  });
  if (!whole) bytes.clear();
  return whole;
}
