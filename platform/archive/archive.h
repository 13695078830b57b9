// Zip archives. Pictures and archives, recognised by their first bytes, are stored; all other files are compressed.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/base/text.h"

// Called with the number of bytes done so far; returns false to cancel.
using ArchiveProgress = std::function<bool(ULONGLONG done)>;

// Writes an archive of at most 4 GB. `Finish` replaces the target; without it the old file stays.
class ArchiveWriter {
 public:
  explicit ArchiveWriter(const wchar_t* archive, ArchiveProgress progress = {});
  // An archive inside `outer`, to which nothing else can be added until this one is finished.
  ArchiveWriter(ArchiveWriter& outer, const wchar_t* name);
  ~ArchiveWriter();

  bool AddFile(const wchar_t* name, const wchar_t* file);
  bool AddBytes(const wchar_t* name, std::string_view bytes);
  // Adds all files below the folder, as "b/x.png". An empty folder gives an empty archive.
  bool AddFolder(const wchar_t* folder, const wchar_t* prefix = L"");
  // False if anything failed or `progress` has cancelled; the old target then stays. `flushed = false` does not wait
  // for the disk: for archives that can be made again.
  bool Finish(bool flushed = true);

 private:
  struct State;
  std::unique_ptr<State> state_;
};

struct ArchiveEntry {
  CString name;  // folders are separated by "/"
  ULONGLONG size = 0;
};

// Reads an archive. Names may be given with "\" or "/". Damaged files, and names that lead out of the target folder,
// are refused and leave no file. Programs stay executable; no other rights are restored.
class ArchiveReader {
 public:
  explicit ArchiveReader(const wchar_t* archive);
  // An archive inside `outer`: read where it lies, or from memory if it is compressed. A package and all archives
  // inside it share one limit for the number of files, and one for memory.
  ArchiveReader(const ArchiveReader& outer, const wchar_t* name);
  ~ArchiveReader();

  bool IsOpen() const;
  const std::vector<ArchiveEntry>& GetEntries() const;  // without folders
  const ArchiveEntry* Find(const wchar_t* name) const;
  // Ignores case if there is no exact match; null if several entries then match.
  const ArchiveEntry* FindInAnyCase(const wchar_t* name) const;

  // Extracts a file to its stored path below `folder`, or directly into `folder`. GetLastError is ERROR_CRC if the
  // archive is damaged.
  bool Extract(const wchar_t* name, const wchar_t* folder, bool withStoredPath, const ArchiveProgress& progress = {});
  bool ExtractAll(const wchar_t* folder, const ArchiveProgress& progress = {});
  bool Read(const wchar_t* name, std::string& bytes, ULONGLONG most);  // refuses files longer than `most`

 private:
  struct State;
  std::unique_ptr<State> state_;
};
