#include <fcntl.h>
#include <sys/stat.h>
#include <zip.h>

#include <algorithm>

#include "platform/archive/archive.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/system.h"

namespace {

constexpr std::string_view kArchiveSign = "PK\3\4";
constexpr size_t kPiece = 1 << 18;
constexpr uLong kUtf8Names = 1 << 11;
constexpr uLong kVersion = 20;

// Pictures and archives: deflating them again takes ten times as long and saves nothing.
bool IsPacked(std::string_view start) {
  constexpr std::string_view signs[] = {"\x89PNG", "\xFF\xD8\xFF", "GIF8", kArchiveSign, "PK\5\6"};
  return std::any_of(std::begin(signs), std::end(signs),
                     [&](std::string_view sign) { return start.starts_with(sign); });
}

zip_fileinfo InfoOf(CTime time) {
  const auto part = [](int value) { return static_cast<uInt>(std::max(value, 0)); };
  zip_fileinfo info = {};
  info.tmz_date = {part(time.GetSecond()), part(time.GetMinute()),    part(time.GetHour()),
                   part(time.GetDay()),    part(time.GetMonth() - 1), part(time.GetYear())};
  return info;
}

// Where an archive goes: into a file, or into another archive. The archive library goes back to the header of an entry
// when the entry has ended, so an inner archive is passed on entry by entry.
class Target {
 public:
  using Take = std::function<bool(std::string_view bytes)>;
  explicit Target(const wchar_t* path) : file_(std::make_unique<FileReplacement>(path)) {}
  explicit Target(Take outer) : outer_(std::move(outer)) {}

  bool IsOpen() const { return file_ ? file_->IsOpen() : !failed_; }
  ULONGLONG GetPosition() const { return file_ ? file_->GetPosition() : position_; }
  void Seek(ULONGLONG position) {
    position_ = position;
    if (file_) file_->Seek(position);
  }
  void Write(const char* bytes, size_t size) {
    if (file_) return void(file_->Write(bytes, size));
    entry_.replace(static_cast<size_t>(position_ - passedOn_), size, bytes, size);
    position_ += size;
  }
  void PassOn() {
    if (entry_.empty()) return;
    failed_ = failed_ || !outer_(entry_);
    passedOn_ += entry_.size();
    entry_.clear();
  }
  bool Commit(bool flushed, const std::function<bool()>& isWanted) { return file_->Commit(flushed, isWanted); }

 private:
  const std::unique_ptr<FileReplacement> file_;
  const Take outer_;
  std::string entry_;
  ULONGLONG passedOn_ = 0, position_ = 0;
  bool failed_ = false;
};

// The archive library writes through these. It is never told of a failure, because it loses memory then; the target
// remembers it.
zlib_filefunc64_def WritingInto(Target& target) {
  zlib_filefunc64_def functions = {};
  functions.opaque = &target;
  functions.zopen64_file = [](void* opaque, const void*, int) { return opaque; };
  functions.zwrite_file = [](void* opaque, void*, const void* bytes, uLong size) {
    static_cast<Target*>(opaque)->Write(static_cast<const char*>(bytes), size);
    return size;
  };
  functions.ztell64_file = [](void* opaque, void*) -> ZPOS64_T { return static_cast<Target*>(opaque)->GetPosition(); };
  functions.zseek64_file = [](void* opaque, void*, ZPOS64_T offset, int origin) -> long {
    static_cast<Target*>(opaque)->Seek(offset);  // always counted from the start
    return 0;
  };
  functions.zclose_file = [](void*, void*) { return 0; };
  functions.zerror_file = [](void*, void*) { return 0; };
  return functions;
}

}  // namespace

struct ArchiveWriter::State {
  template <class Place>
  State(Place place, ArchiveProgress progress) : target(std::move(place)), tell(std::move(progress)) {
    if (!target.IsOpen()) return;
    zlib_filefunc64_def functions = WritingInto(target);
    zip = zipOpen2_64("", APPEND_STATUS_CREATE, nullptr, &functions);
  }
  ~State() { Close(); }

  bool Close() {
    const bool closed = zip && zipClose(zip, nullptr) == ZIP_OK;
    zip = nullptr;
    target.PassOn();
    return closed;
  }

  bool Begin(const wchar_t* name, std::string_view start, ULONGLONG size, CTime time) {
    target.PassOn();
    CString stored = name;
    stored.Replace(L'\\', L'/');
    const zip_fileinfo info = InfoOf(time);
    return zipOpenNewFileInZip4_64(zip, ToUtf8(stored).c_str(), &info, nullptr, 0, nullptr, 0, nullptr,
                                   IsPacked(start) ? 0 : Z_DEFLATED, Z_DEFAULT_COMPRESSION, 0, -MAX_WBITS,
                                   DEF_MEM_LEVEL, Z_DEFAULT_STRATEGY, nullptr, 0, kVersion, kUtf8Names,
                                   size >= UINT32_MAX) == ZIP_OK;
  }
  bool Write(std::string_view bytes) {
    done += bytes.size();
    return zipWriteInFileInZip(zip, bytes.data(), static_cast<unsigned>(bytes.size())) == ZIP_OK && target.IsOpen() &&
           (!tell || tell(done));
  }
  bool End() { return zipCloseFileInZip(zip) == ZIP_OK && target.IsOpen(); }

  bool AddFile(const wchar_t* name, const wchar_t* path) {
    const OpenedFile file(open(ToMachinePath(path).c_str(), O_RDONLY | O_CLOEXEC));
    struct stat status;
    if (!zip || fstat(file, &status) != 0) return false;
    auto left = static_cast<size_t>(status.st_size);
    const auto next = [&] {
      const ssize_t count = read(file, piece.data(), std::min(left, piece.size()));
      left -= count > 0 ? static_cast<size_t>(count) : 0;
      return std::string_view(piece.data(), count > 0 ? static_cast<size_t>(count) : 0);
    };
    std::string_view bytes = next();
    if (!Begin(name, bytes, static_cast<ULONGLONG>(status.st_size), CTime(status.st_mtime))) return false;
    for (; !bytes.empty(); bytes = next()) {
      if (!Write(bytes)) return false;
    }
    return left == 0 && End();
  }

  bool AddFolder(const CString& folder, const CString& prefix) {
    for (const FileInfo& file : ListFolder(folder)) {
      const CString path = folder + L"\\" + file.name, name = prefix + file.name;
      if (file.IsFolder() ? !file.IsLink() && !AddFolder(path, name + L"/") : !AddFile(name, path)) return false;
    }
    return true;
  }

  Target target;
  State* outer = nullptr;
  ArchiveProgress tell;
  zipFile zip = nullptr;
  std::string piece = std::string(kPiece, 0);  // of a file on its way
  ULONGLONG done = 0;
  bool failed = false;
};

ArchiveWriter::ArchiveWriter(const wchar_t* archive, ArchiveProgress progress)
    : state_(std::make_unique<State>(archive, std::move(progress))) {}

ArchiveWriter::ArchiveWriter(ArchiveWriter& outer, const wchar_t* name) {
  State& entry = *outer.state_;
  const auto passOn = [&entry](std::string_view bytes) { return entry.Write(bytes); };
  state_ = std::make_unique<State>(Target::Take(passOn), ArchiveProgress());
  state_->outer = &entry;
  state_->failed = entry.failed || !entry.zip || !entry.Begin(name, kArchiveSign, 0, CTime::GetCurrentTime());
  entry.failed = true;  // until `Finish`
}

ArchiveWriter::~ArchiveWriter() = default;

bool ArchiveWriter::AddFile(const wchar_t* name, const wchar_t* file) {
  if (!state_->failed) state_->failed = !state_->AddFile(name, file);
  return !state_->failed;
}

bool ArchiveWriter::AddBytes(const wchar_t* name, std::string_view bytes) {
  if (!state_->failed) {
    state_->failed = !state_->zip || !state_->Begin(name, bytes, bytes.size(), CTime::GetCurrentTime()) ||
                     !state_->Write(bytes) || !state_->End();
  }
  return !state_->failed;
}

bool ArchiveWriter::AddFolder(const wchar_t* folder, const wchar_t* prefix) {
  FileInfo info;
  if (!state_->failed) {
    state_->failed = !GetFileInfo(folder, info) || !info.IsFolder() || !state_->AddFolder(folder, prefix);
  }
  return !state_->failed;
}

bool ArchiveWriter::Finish(bool flushed) {
  State& state = *state_;
  if (state.failed || !state.Close()) return false;
  if (!state.outer) return state.target.Commit(flushed, [&] { return !state.tell || state.tell(state.done); });
  state.outer->failed = !state.target.IsOpen() || !state.outer->End();
  return !state.outer->failed;
}

bool WriteArchive(const wchar_t* folder, const wchar_t* archive, const ArchiveProgress& progress, bool flushed) {
  ArchiveWriter writer(archive, progress);
  return writer.AddFolder(folder) && writer.Finish(flushed);
}
