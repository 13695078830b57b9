// Zip archives. Pictures and archives, known by their first bytes, are stored; the rest is deflated.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/base/text.h"

// Told the bytes done so far; false cancels.
using ArchiveProgress = std::function<bool(ULONGLONG done)>;

// Writes an archive of at most 4 GB. The target is replaced by `Finish`, whole, and stays as it was without it.
class ArchiveWriter {
 public:
  explicit ArchiveWriter(const wchar_t* archive, ArchiveProgress progress = {});
  // One that is stored in another, which takes nothing else until this one is finished.
  ArchiveWriter(ArchiveWriter& outer, const wchar_t* name);
  ~ArchiveWriter();

  bool AddFile(const wchar_t* name, const wchar_t* file);
  bool AddBytes(const wchar_t* name, std::string_view bytes);
  // Every file below it, in the order of its listing, as "b/x.png". An empty folder gives an empty archive.
  bool AddFolder(const wchar_t* folder, const wchar_t* prefix = L"");
  // False when anything failed or was cancelled, for which there is time until the target is replaced. An archive that
  // can be made again need not wait for the disk.
  bool Finish(bool flushed = true);

 private:
  struct State;
  std::unique_ptr<State> state_;
};

struct ArchiveEntry {
  CString name;  // folders are divided by "/"
  ULONGLONG size = 0;
};

// Reads an archive. Names may be given with "\" or "/". Whatever is damaged, cut short or leads out of the target
// folder is refused, and leaves no file. A program stays one that can be executed; other rights do not come along.
class ArchiveReader {
 public:
  explicit ArchiveReader(const wchar_t* archive);
  // An archive inside `outer`: read where it lies, or from memory if it is compressed. All archives inside a package
  // share the limits of what they may hold.
  ArchiveReader(const ArchiveReader& outer, const wchar_t* name);
  ~ArchiveReader();

  bool IsOpen() const;
  const std::vector<ArchiveEntry>& GetEntries() const;  // without folders
  const ArchiveEntry* Find(const wchar_t* name) const;
  const ArchiveEntry* FindInAnyCase(const wchar_t* name) const;  // the exact name, else the only one that is like it

  // Below `folder` at its stored path, or directly in `folder`. GetLastError is ERROR_CRC when the archive is at fault.
  bool Extract(const wchar_t* name, const wchar_t* folder, bool withStoredPath, const ArchiveProgress& progress = {});
  bool ExtractAll(const wchar_t* folder, const ArchiveProgress& progress = {});
  bool Read(const wchar_t* name, std::string& bytes, ULONGLONG most);  // refuses what is longer

 private:
  struct State;
  std::unique_ptr<State> state_;
};
