#include "controls/base/picture_sequence.h"

#include <optional>
#include <vector>

#include "controls/util/settings.h"
#include "platform/base/bytes.h"
#include "platform/files/file.h"
#include "platform/files/replace.h"

namespace controls {

namespace {

constexpr size_t kHeader = 14, kLengthBytes = 3;
constexpr ULONGLONG kLongestFrame = 0xFFFFFF;

std::string ReadPart(CFile& file, size_t length) {
  std::string part(length, 0);
  part.resize(file.Read(part.data(), static_cast<UINT>(length)));
  return part;
}

// The size of each frame in bytes. Nothing if the file has another format or ends too early.
std::optional<std::vector<size_t>> MeasureFrames(CFile& file) {
  const std::string header = ReadPart(file, kHeader);
  if (header.size() < kHeader || header[0] != 1 || header.compare(5, 5, std::string("\0\0\0\x27\1", 5)) != 0) return {};
  std::vector<size_t> lengths;
  for (int i = ReadLittle<uint8_t>(header, 1); i > 0; --i) {
    const std::string length = ReadPart(file, kLengthBytes);
    if (length.size() < kLengthBytes) return {};
    lengths.push_back(ReadLittle<uint32_t>(length));
    if (file.Seek(static_cast<LONGLONG>(lengths.back()), CFile::current) > file.GetLength()) return {};
  }
  return lengths;
}

CString FrameFolder() {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  return folder + L"\\Sequence\\";
}

}  // namespace

CString CDLTPSAManager::FramePath(const CString& sequence, int frame) {
  CString name, path;
  _wsplitpath(sequence, nullptr, nullptr, &name, nullptr);
  path.Format(L"%s%s%d.png", FrameFolder(), name, frame);
  return path;
}

int CDLTPSAManager::GetFrameCount(const CString& path) const {
  return ReadLittle<uint8_t>(ReadFileHead(path, kHeader), 1);
}
int CDLTPSAManager::GetDuration(const CString& path) const {
  return ReadLittle<uint16_t>(ReadFileHead(path, kHeader), 2);
}
int CDLTPSAManager::GetLoopCount(const CString& path) const {
  return static_cast<int8_t>(ReadLittle<uint8_t>(ReadFileHead(path, kHeader), 4));
}
CSize CDLTPSAManager::GetPSAResolution(const CString& path) const {
  const std::string header = ReadFileHead(path, kHeader);
  return {ReadLittle<uint16_t>(header, 10), ReadLittle<uint16_t>(header, 12)};
}

bool CDLTPSAManager::ParseSequenceImage(const CString& path) const try {
  CreateDirectory(FrameFolder());
  CFile file;
  if (!file.Open(path, CFile::modeRead)) return false;
  const auto lengths = MeasureFrames(file);
  if (!lengths) return false;
  file.Seek(kHeader, CFile::begin);
  int frame = 0;
  for (const size_t length : *lengths) {
    file.Seek(kLengthBytes, CFile::current);
    if (!ReplaceWholeFile(FramePath(path, frame++), ReadPart(file, length), false)) return false;
  }
  return true;
} catch (const CFileException&) {
  return false;
}

CString CDLTPSAManager::ExtractFirstFrame(const CString& path) const {
  return ParseSequenceImage(path) && GetFrameCount(path) > 0 ? FramePath(path, 0) : CString();
}

CString CDLTPSAManager::CreatPngSeqFile(const CString& path) const {
  const CString whole = path.Right(4).CompareNoCase(L".psa") == 0 ? path : path + L".psa";
  constexpr auto Byte = ToLittle<uint8_t>;
  constexpr auto Short = ToLittle<uint16_t>;
  const std::string header = Byte(1) + Byte(m_nFrameCount) + Short(m_nDuration) + Byte(m_nLoopCount) +
                             std::string("\0\0\0\x27\1", 5) + Short(m_sizeResolution.cx) + Short(m_sizeResolution.cy);
  return ReplaceWholeFile(whole, header) ? whole : CString();
}

bool CDLTPSAManager::WriteToFile(const CString& sequence, const CString& png) const try {
  FileInfo picture;
  std::string frame;
  if (!GetFileInfo(png, picture) || picture.size > kLongestFrame || !ReadWholeFile(png, frame)) return false;
  CFile file;
  if (!file.Open(sequence, CFile::modeReadWrite)) return false;
  const ULONGLONG former = file.Seek(0, CFile::end);
  const std::string length = ToLittle<uint32_t>(frame.size()).substr(0, kLengthBytes);
  try {
    file.Write(length.data(), static_cast<UINT>(length.size()));
    file.Write(frame.data(), static_cast<UINT>(frame.size()));
  } catch (const CFileException&) {
    file.SetLength(former);
    return false;
  }
  return true;
} catch (const CFileException&) {
  return false;
}

}  // namespace controls
