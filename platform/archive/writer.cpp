/*
 * Writes archives in the ZIP format: entries of header and content, then a list of all entries. A
 * header first goes out with zeros for checksum and lengths, and is overwritten once the content
 * is through. An archive inside another shares its `Output` and writes straight into the outer
 * one's last entry, so the outer writer is blocked until the inner one has finished. Each archive
 * sums up its own bytes in `written`, because an inner archive is the content of an outer entry. A
 * failure sticks: later calls to add or finish return false.
 */
#include <sys/stat.h>
#include <zlib.h>

#include <algorithm>
#include <utility>

#include "platform/archive/archive.h"
#include "platform/base/bytes.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/system.h"

namespace {

// 256 KiB, the most that is read from a file at a time.
constexpr size_t kPiece = 1 << 18;

// True for pictures and archives: compressing them again takes ten times as long and saves nothing.
bool IsPacked(std::string_view start) {
  // The last two are archives: one that starts with an entry, and an empty one, which starts with
  // its end record.
  constexpr std::string_view marks[] = {"\x89PNG", "\xFF\xD8\xFF", "GIF8", "PK\3\4", "PK\5\6"};
  return std::any_of(std::begin(marks), std::end(marks),
                     [&](std::string_view mark) { return start.starts_with(mark); });
}

// Checksum and length of bytes that come in pieces.
struct Sum {
  uLong crc = 0;
  ULONGLONG length = 0;

  void Add(std::string_view bytes) {
    if (bytes.empty()) return;  // for a null pointer zlib would start a new checksum
    crc = crc32_z(crc, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    length += bytes.size();
  }
  // Appends a sum made elsewhere without seeing its bytes again; for this zlib needs the length of
  // the second part.
  void Add(const Sum& next) {
    crc = crc32_combine(crc, next.crc, static_cast<z_off_t>(next.length));
    length += next.length;
  }
};

class Deflater {
 public:
  // Negative window bits give a bare deflate stream without zlib's own header and checksum, as ZIP
  // entries require.
  Deflater() { deflateInit2(&stream_, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY); }
  ~Deflater() { deflateEnd(&stream_); }

  // Passes on what is compressed so far; an empty piece ends the stream.
  template <class Take>
  bool Pack(std::string_view bytes, const Take& take) {
    char packed[1 << 14];
    stream_.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream_.avail_in = static_cast<uInt>(bytes.size());
    // A full buffer may mean that more output is waiting, so this repeats until room is left.
    // `take` can therefore get an empty piece.
    do {
      stream_.next_out = reinterpret_cast<Bytef*>(packed);
      stream_.avail_out = sizeof packed;
      deflate(&stream_, bytes.empty() ? Z_FINISH : Z_NO_FLUSH);
      if (!take(std::string_view(packed, sizeof packed - stream_.avail_out))) return false;
    } while (stream_.avail_out == 0);
    return true;
  }

 private:
  z_stream stream_ = {};
};

constexpr auto Short = ToLittle<uint16_t>;
constexpr auto Long = ToLittle<uint32_t>;

// Date in the upper 16 bits, clock in the lower, seconds halved to fit 5 bits. 2024-02-29 23:05:09
// gives date 44 << 9 | 2 << 5 | 29 = 0x585D and clock 23 << 11 | 5 << 5 | 4 = 0xB8A4. Years before
// 1980 make the date negative, which becomes 0.
ULONGLONG PackTime(CTime time) {
  const int date = (time.GetYear() - 1980) << 9 | time.GetMonth() << 5 | time.GetDay();
  const int clock = time.GetHour() << 11 | time.GetMinute() << 5 | time.GetSecond() / 2;
  return static_cast<ULONGLONG>(std::max(date, 0)) << 16 | static_cast<ULONGLONG>(clock);
}

struct Entry {
  std::string name;
  bool deflated;
  CTime time;
  // Counted from the start of its own archive, not of the file.
  ULONGLONG place;  // of its header
  Sum content = {}, packed = {};

  std::string GetHeader() const { return "PK\3\4" + GetFields() + name; }
  std::string GetListEntry() const {
    const std::string attributes(10, 0);
    return "PK\1\2" + Short(kVersion) + GetFields() + attributes + Long(place) + name;
  }

 private:
  static constexpr int kVersion = 20, kUtf8Names = 1 << 11;
  // The part that header and list entry have in common. Its size is fixed, so a header keeps its
  // length when checksum and lengths are filled in later.
  std::string GetFields() const {
    return Short(kVersion) + Short(kUtf8Names) + Short(deflated ? Z_DEFLATED : 0) + Long(PackTime(time)) +
           Long(content.crc) + Long(packed.length) + Long(content.length) + Short(name.size()) + Short(0);
  }
};

// The file into which an archive and the archives inside it are written.
struct Output {
  Output(const wchar_t* path, ArchiveProgress progress) : file(path), progress(std::move(progress)) {}

  FileReplacement file;
  const ArchiveProgress progress;
  ULONGLONG done = 0;
  std::string piece = std::string(kPiece, 0);  // buffer for a piece of a file

  // Counts the bytes of inner archives too, but not rewritten headers, which go to `file`
  // directly. A progress function that returns false stops the work like a failed write.
  bool Write(std::string_view bytes) {
    done += bytes.size();
    return file.Write(bytes.data(), bytes.size()) && (!progress || progress(done));
  }
};

}  // namespace

struct ArchiveWriter::State {
  std::shared_ptr<Output> output;
  State* outer = nullptr;  // the archive whose last entry is this one
  // Reads `output`, so it must be declared after it. For an inner archive this is the place right
  // behind the outer entry's header, so that header must be written before the state is made.
  const ULONGLONG start = output->file.GetPosition();
  std::vector<Entry> entries = {};
  Sum written = {};  // without the last entry, until that is complete
  bool failed = !output->file.IsOpen();

  bool Begin(const wchar_t* name, bool deflated, CTime time) {
    CString stored = name;
    stored.Replace(L'\\', L'/');
    // `written` holds all complete entries at this point, so its length is the place of the new
    // header.
    entries.push_back({ToUtf8(stored), deflated, time, written.length});
    return output->Write(entries.back().GetHeader());
  }

  // Writes the header again, now that checksum and lengths are known.
  bool End() {
    const Entry& entry = entries.back();
    const ULONGLONG end = output->file.GetPosition();
    const std::string header = entry.GetHeader();
    // Header before content, as in the file: the checksum depends on the order, even though the
    // final header is written last.
    written.Add(header);
    written.Add(entry.packed);
    // The format has 32 bits for places and lengths. `written` includes the packed content, so its
    // limit covers that length too. The last `Seek` returns to the end, where the next entry goes.
    return written.length <= UINT32_MAX && entry.content.length <= UINT32_MAX &&
           output->file.Seek(start + entry.place) && output->file.Write(header.data(), header.size()) &&
           output->file.Seek(end);
  }

  // `next` returns the content in pieces; an empty piece is the last.
  template <class Next>
  bool Add(const wchar_t* name, CTime time, const Next& next) {
    // The first piece is fetched before the header is written, as it decides whether the entry is
    // deflated.
    std::string_view bytes = next();
    if (!Begin(name, !IsPacked(bytes), time)) return false;
    Entry& entry = entries.back();
    if (entry.deflated) {
      Deflater deflater;
      const auto write = [&](std::string_view packed) {
        entry.packed.Add(packed);
        return output->Write(packed);
      };
      // The empty piece must reach `Pack` as well, since it ends the stream. An empty file takes
      // this way with a single round.
      for (;; bytes = next()) {
        entry.content.Add(bytes);
        if (!deflater.Pack(bytes, write)) return false;
        if (bytes.empty()) break;
      }
    } else {
      for (; !bytes.empty(); bytes = next()) {
        entry.content.Add(bytes);
        if (!output->Write(bytes)) return false;
      }
      entry.packed = entry.content;
    }
    return End();
  }

  bool AddFile(const wchar_t* name, const wchar_t* path) {
    const OpenedFile file(OpenRegularFile(ToMachinePath(path)));
    struct stat status;
    if (fstat(file, &status) != 0) return false;
    auto left = static_cast<size_t>(status.st_size);
    const auto next = [&] {
      std::string& piece = output->piece;
      // A failed read counts as 0 bytes and ends the entry like the end of the file, but `left`
      // then stays above 0 and `AddFile` returns false. Bytes added to the file after `fstat` are
      // not read. The view points into the shared buffer and holds only until the next call.
      const ssize_t count = std::max<ssize_t>(read(file, piece.data(), std::min(left, piece.size())), 0);
      left -= static_cast<size_t>(count);
      return std::string_view(piece.data(), static_cast<size_t>(count));
    };
    return Add(name, CTime(status.st_mtime), next) && left == 0;
  }

  bool AddFolder(const CString& folder, const CString& prefix) {
    for (const FileInfo& file : ListFolder(folder)) {
      const CString path = folder + L"\\" + file.name, name = prefix + file.name;
      // Links to folders are passed over without an error. A folder gets no entry of its own, so
      // an empty one leaves no trace.
      if (file.IsFolder() ? !file.IsLink() && !AddFolder(path, name + L"/") : !AddFile(name, path)) return false;
    }
    return true;
  }

  // Writes the list of entries at the end of the archive.
  bool WriteList() {
    std::string list;
    for (const Entry& entry : entries) list += entry.GetListEntry();
    const std::string count = Short(entries.size());
    list += "PK\5\6" + Long(0) + count + count + Long(list.size()) + Long(written.length) + Short(0);
    // Only now, because the line before stores `written.length` as the place where the list
    // begins.
    written.Add(list);
    // The count has 16 bits, and the format reserves 65535, so 65534 entries are the most.
    return entries.size() < UINT16_MAX && output->Write(list);
  }
};

ArchiveWriter::ArchiveWriter(const wchar_t* archive, ArchiveProgress progress)
    : state_(new State{std::make_shared<Output>(archive, std::move(progress))}) {}

ArchiveWriter::ArchiveWriter(ArchiveWriter& outer, const wchar_t* name) {
  // The new state keeps a plain pointer to this one, so the outer writer must outlive the inner
  // one's `Finish`.
  State& around = *outer.state_;
  const bool begun = !around.failed && around.Begin(name, false, CTime::GetCurrentTime());
  state_.reset(new State{around.output, &around});
  state_->failed = !begun;
  around.failed = true;  // stays true until `Finish`
}

ArchiveWriter::~ArchiveWriter() = default;

bool ArchiveWriter::AddFile(const wchar_t* name, const wchar_t* file) {
  if (!state_->failed) state_->failed = !state_->AddFile(name, file);
  return !state_->failed;
}

bool ArchiveWriter::AddBytes(const wchar_t* name, std::string_view bytes) {
  // Hands out all bytes at the first call and an empty view at the next, which ends the entry.
  const auto next = [&] { return std::exchange(bytes, {}); };
  if (!state_->failed) state_->failed = !state_->Add(name, CTime::GetCurrentTime(), next);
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
  if (state.failed || !state.WriteList()) return false;
  if (!state.outer) {
    Output& output = *state.output;
    return output.file.Commit(flushed, [&] { return !output.progress || output.progress(output.done); });
  }
  Entry& entry = state.outer->entries.back();
  // The entry is stored undeflated, so both sums are that of the whole inner archive, list
  // included. `End` then completes the outer header, and success unblocks the outer writer.
  entry.content = entry.packed = state.written;
  state.outer->failed = !state.outer->End();
  return !state.outer->failed;
}
