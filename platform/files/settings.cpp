/*
 * Reads a settings file into a list of lines, each with its exact bytes beside its meaning, so
 * that a change touches one line and the others go back as they were. Lookups find the section,
 * then the key within it, and copy the value out, cut to the caller's buffer. A write holds its
 * FileReplacement from before the reading until `Commit`. The functions for `char` convert their
 * texts and share the same code.
 */
#include "platform/files/settings.h"

#include <algorithm>
#include <vector>

#include "platform/files/files.h"
#include "platform/files/replace.h"

namespace {

// A line of the file, with its line break, and its meaning.
struct Line {
  // Only this is written back; the other fields serve the search.
  std::string bytes;
  enum { kOther, kSection, kKey } kind = kOther;
  CString name, value;
};

CString Unquoted(CString value) {
  // A lone quote is no pair, hence `last > 0`, which also keeps an empty value from being indexed.
  const int last = value.GetLength() - 1;
  const bool quoted = last > 0 && value[0] == value[last] && (value[0] == L'"' || value[0] == L'\'');
  return quoted ? value.Mid(1, last - 1) : value;
}

Line ReadLine(std::string bytes) {
  Line line{std::move(bytes)};
  CString text = FromUtf8(line.bytes);
  // A byte order mark would otherwise hide a "[" at the start of the file. It stays in `bytes`.
  text.TrimLeft(L"\xFEFF").Trim();
  const int equals = text.Find(L'=');
  if (text.Find(L'[') == 0) {
    line.kind = Line::kSection;
    line.name = text.Mid(1, text.Find(L']') - 1).Trim();
  } else if (text.Find(L';') != 0 && equals >= 0) {
    // The first "=" divides the line: a=b=c gives the key a and the value b=c.
    line.kind = Line::kKey;
    line.name = text.Left(equals).Trim();
    line.value = Unquoted(text.Mid(equals + 1).Trim());
  }
  return line;
}

// A missing file has no lines. False if the file exists but cannot be read.
bool ReadLines(const wchar_t* file, std::vector<Line>& lines) {
  std::string bytes;
  if (!ReadWholeFile(file, bytes)) return GetLastError() == ERROR_FILE_NOT_FOUND;
  for (size_t from = 0; from < bytes.size();) {
    // Without a final line break `find` gives npos, and the minimum makes `to` the size of the
    // file.
    const size_t to = std::min(bytes.find('\n', from), bytes.size() - 1) + 1;
    lines.push_back(ReadLine(bytes.substr(from, to - from)));
    from = to;
  }
  return true;
}

using Place = std::vector<Line>::iterator;

struct Section {
  bool found = false;
  Place begin, end;  // the lines below the section's name
};

Section FindSection(std::vector<Line>& lines, CString name) {
  name.Trim();
  const auto isSection = [](const Line& line) { return line.kind == Line::kSection; };
  const Place head = std::find_if(lines.begin(), lines.end(), [&](const Line& line) {
    return isSection(line) && line.name.CompareNoCase(name) == 0;
  });
  // An empty range at the end, so that FindKey needs no special case.
  if (head == lines.end()) return {false, head, head};
  return {true, head + 1, std::find_if(head + 1, lines.end(), isSection)};
}

// Returns `section.end` if the key is missing. That may be the next section's head, so compare
// with it and not with `lines.end()`. Of duplicate keys the first counts.
Place FindKey(const Section& section, CString key) {
  key.Trim();
  return std::find_if(section.begin, section.end,
                      [&](const Line& line) { return line.kind == Line::kKey && line.name.CompareNoCase(key) == 0; });
}

// Keeps a text with line breaks from adding lines of its own to the file.
std::string FirstLine(const wchar_t* text) {
  const std::string bytes = ToUtf8(text);
  return bytes.substr(0, bytes.find_first_of("\r\n"));
}

std::string LineEnd(const std::vector<Line>& lines) {
  return !lines.empty() && lines[0].bytes.ends_with("\r\n") ? "\r\n" : "\n";
}

void SetValue(std::vector<Line>& lines, const wchar_t* section, const wchar_t* key, const std::string& value) {
  const std::string end = LineEnd(lines);
  if (!lines.empty() && !lines.back().bytes.ends_with('\n')) lines.back().bytes += end;
  Section place = FindSection(lines, section);
  if (!place.found) {
    lines.push_back({"[" + FirstLine(section) + "]" + end, Line::kSection});
    // `push_back` may move the lines in memory, which makes the old iterators invalid.
    place = {true, lines.end(), lines.end()};
  }
  const Place line = FindKey(place, key);
  if (line != place.end) {
    // The key keeps its spelling and indentation, but blanks and quotes after "=" go: `Name = "x"`
    // set to y becomes `Name =y`.
    line->bytes = line->bytes.substr(0, line->bytes.find('=') + 1) + value + end;
    return;
  }
  // After the last line that is not blank, so that blank lines still separate the sections.
  Place last = place.end;
  while (last != place.begin && (last - 1)->bytes.find_first_not_of(" \t\r\n") == std::string::npos) --last;
  lines.insert(last, {FirstLine(key) + "=" + value + end});
}

// The largest length up to `count` that cuts no character in two.
size_t Cut(const std::wstring&, size_t count) {
  return count;
}
// Steps back from continuation bytes: in "aé" (61 C3 A9) a count of 2 becomes 1.
size_t Cut(const std::string& utf8, size_t count) {
  while (count > 0 && count < utf8.size() && (utf8[count] & 0xC0) == 0x80) --count;
  return count;
}

template <class Text, class Character>
DWORD CopyOut(const Text& text, Character* value, DWORD size) {
  // `size - 1` would wrap around for 0, and there is no room even for the zero.
  if (size == 0) return 0;
  const size_t count = Cut(text, std::min<size_t>(text.size(), size - 1));
  std::copy_n(text.begin(), count, value);
  value[count] = 0;
  return static_cast<DWORD>(count);
}

CString Find(const wchar_t* section, const wchar_t* key, const wchar_t* fallback, const wchar_t* file) {
  std::vector<Line> lines;
  // A file that cannot be read leaves no lines, so the fallback is returned.
  ReadLines(file, lines);
  const Section place = FindSection(lines, section);
  const Place line = FindKey(place, key);
  return line == place.end ? CString(fallback) : line->value;
}

}  // namespace

DWORD GetPrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* fallback, wchar_t* value,
                              DWORD size, const wchar_t* file) {
  return CopyOut(Find(section, key, fallback, file), value, size);
}

DWORD GetPrivateProfileString(const char* section, const char* key, const char* fallback, char* value, DWORD size,
                              const char* file) {
  return CopyOut(ToUtf8(Find(FromUtf8(section), FromUtf8(key), CString(fallback), FromUtf8(file))), value, size);
}

BOOL WritePrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* value, const wchar_t* file) {
  FileReplacement target(file);  // opened first, so that no other writer changes the file while we read the old lines
  std::vector<Line> lines;
  if (!target.IsOpen() || !ReadLines(file, lines)) return FALSE;
  if (value) {
    SetValue(lines, section, key, FirstLine(value));
  } else {
    const Section place = FindSection(lines, section);
    const Place line = FindKey(place, key);
    // Nothing to remove is a success. Without `Commit` the file stays untouched.
    if (line == place.end) return TRUE;
    lines.erase(line);
  }
  // Results need no check here: a failed write makes `Commit` return false.
  for (const Line& line : lines) target.Write(line.bytes.data(), line.bytes.size());
  return target.Commit();
}

BOOL WritePrivateProfileString(const char* section, const char* key, const char* value, const char* file) {
  // Null must stay null, since an empty text would write "key=" instead of removing the key.
  return WritePrivateProfileString(FromUtf8(section), FromUtf8(key), value ? FromUtf8(value).c_str() : nullptr,
                                   FromUtf8(file));
}
