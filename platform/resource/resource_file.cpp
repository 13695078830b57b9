/*
 * Indexes compiled resources and reads their contents. The constructor walks the entries and
 * records where their data lies; Find turns a type and name into a place, and At turns that into
 * bytes. Nothing is copied, so the source bytes must outlive the index. The reader's position
 * never passes the end, which its subtractions rely on.
 */
#include "platform/resource/resource_file.h"

#include <algorithm>

namespace {

// Every entry begins with a header: the lengths of its data and of itself, then type and name.
constexpr size_t kSmallestHeader = 32;

CString NumberName(uintptr_t number) {
  return L"#" + std::to_wstring(number);
}

// Yields the same form as ReadName with MakeUpper, "#6" or capitals, so that keys match.
CString Name(const wchar_t* name) {
  return IS_INTRESOURCE(name) ? NumberName(reinterpret_cast<uintptr_t>(name)) : CString(name).MakeUpper();
}

std::wstring Key(const CString& type, const CString& name) {
  return type + L"/" + name;
}

}  // namespace

bool ResourceFile::IsResourceFile(ResourceBytes file) {
  constexpr BYTE kFirstEntry[] = {0, 0, 0, 0, kSmallestHeader, 0, 0, 0, 0xFF, 0xFF, 0, 0, 0xFF, 0xFF, 0, 0};
  return file.size() >= kSmallestHeader && std::equal(std::begin(kFirstEntry), std::end(kFirstEntry), file.begin());
}

ResourceFile::ResourceFile(ResourceBytes file) {
  while (file.size() >= kSmallestHeader) {
    ResourceReader reader(file);
    const size_t data_size = reader.Read<DWORD>();
    const size_t header_size = reader.Read<DWORD>();
    // The header is checked first, so the subtraction cannot wrap; adding the two sizes instead
    // could overflow.
    if (header_size < kSmallestHeader || header_size > file.size() || data_size > file.size() - header_size) return;

    const CString type = reader.ReadName().MakeUpper();
    const CString name = reader.ReadName().MakeUpper();
    // The first of two equal keys wins, and entries without data get no place.
    if (data_size > 0 && places_.emplace(Key(type, name), resources_.size() + 1).second) {
      resources_.push_back(file.subspan(header_size, data_size));
    }
    // Entries start at multiples of 4: 32 + 5 bytes advance by 40. The last may lack its padding.
    file = file.subspan(std::min((header_size + data_size + 3) & ~size_t{3}, file.size()));
  }
}

size_t ResourceFile::Find(const wchar_t* name, const wchar_t* type) const {
  const auto found = places_.find(Key(Name(type), Name(name)));
  return found == places_.end() ? 0 : found->second;
}

ResourceBytes ResourceFile::At(size_t place) const {
  // Place 0 wraps to the largest size_t and so gives empty bytes.
  return place - 1 < resources_.size() ? resources_[place - 1] : ResourceBytes();
}

void ResourceReader::Skip(size_t count) {
  position_ += std::min(count, bytes_.size() - position_);
}

void ResourceReader::Align() {
  // From position 6 this skips 2, from 8 nothing.
  Skip(-position_ & 3);
}

CString ResourceReader::ReadText(size_t length) {
  CString text;
  while (length-- > 0 && ok_) {
    wchar_t character = Read<WORD>();
    if (character >= 0xD800 && character < 0xDC00 && length > 0) {  // the first half of a pair
      // D83D and DE00 become 1F600. The pair uses up two units of the length.
      character = 0x10000 + ((character - 0xD800) << 10) + (Read<WORD>() & 0x3FF);
      --length;
    }
    text += character;
  }
  return text;
}

CString ResourceReader::ReadText() {
  const size_t start = position_;
  size_t length = 0;
  while (Read<WORD>() != 0) ++length;
  const size_t end = position_;
  position_ = start;
  CString text = ReadText(length);
  position_ = end;
  return text;
}

CString ResourceReader::ReadName() {
  const size_t start = position_;
  if (Read<WORD>() == 0xFFFF) return NumberName(Read<WORD>());
  position_ = start;
  return ReadText();
}
