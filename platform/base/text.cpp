/*
 * Formats, edits and converts text in which one wchar_t holds a whole code point. `FormatText`
 * walks the format string: `ReadForm` parses a conversion into a `Form`, `FormatOne` picks a
 * formatter by the value's own type, and `Pad` brings the result to its width. Encodings meet in
 * wide text: UTF-8 is computed character by character, code page 936 is looked up in tables. The
 * two code page functions convert the whole source first and let `HandOver` deal with the caller's
 * buffer. The tables are the only shared state; they are built on first use and only read
 * afterwards.
 */
#include "platform/base/text.h"

#include <iconv.h>

#include <QChar>
#include <algorithm>
#include <array>
#include <charconv>
#include <climits>
#include <cwchar>
#include <ostream>
#include <vector>

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// Uses Qt's Unicode tables, so the result does not depend on the locale. One character gives one
// character, which lets the callers convert in place.
wchar_t Lower(wchar_t character) {
  return static_cast<wchar_t>(QChar::toLower(static_cast<char32_t>(character)));
}
wchar_t Upper(wchar_t character) {
  return static_cast<wchar_t>(QChar::toUpper(static_cast<char32_t>(character)));
}
bool IsSpace(wchar_t character) {
  return QChar::isSpace(static_cast<char32_t>(character));
}
bool IsDigit(wchar_t character) {
  return character >= L'0' && character <= L'9';
}

// ---- Formatting

// A conversion such as %-08.3lx: flags, width, precision, and the character that ends it.
struct Form {
  bool left = false, plus = false, blank = false, zeros = false, prefix = false;
  size_t width = 0;
  // -1 means that the format gave none, which differs from 0: integers may be padded with zeros
  // only without a precision.
  int precision = -1;
  bool wide = false;  // shows all 64 bits of a negative number
  wchar_t character = 0;
};

// Moves `at` behind the digits. The limit applies at each step, so the largest intermediate value
// is 9999 * 10 + 9 and a long row of digits cannot overflow.
int ReadNumber(const wchar_t*& at) {
  int number = 0;
  for (; IsDigit(*at); ++at) number = std::min(number * 10 + (*at - L'0'), 9999);
  return number;
}

// Expects `at` just behind the percent sign and leaves it behind the conversion. If the format
// ends too early, `character` stays 0.
Form ReadForm(const wchar_t*& at) {
  Form form;
  for (;; ++at) {
    if (*at == L'-')
      form.left = true;
    else if (*at == L'+')
      form.plus = true;
    else if (*at == L' ')
      form.blank = true;
    else if (*at == L'0')
      form.zeros = true;
    else if (*at == L'#')
      form.prefix = true;
    else
      break;
  }
  form.width = static_cast<size_t>(ReadNumber(at));
  // A point without digits gives precision 0, because `ReadNumber` then reads nothing.
  if (*at == L'.') form.precision = ReadNumber(++at);
  // The test for the final zero is needed because wcschr also finds the terminator of its list;
  // without it the loop would run past the end of the format.
  for (; *at && wcschr(L"hlLqjztwI", *at); ++at) {
    if (*at == L'l' && at[1] == L'l') form.wide = true;
    // Moves to the 4 of I64; the loop's own step then passes it.
    if (*at == L'I' && at[1] == L'6' && at[2] == L'4') form.wide = true, at += 2;
  }
  form.character = *at;
  // Stays on the final zero, so that the loop in `FormatText` still sees the end.
  if (*at) ++at;
  return form;
}

std::wstring Widen(const char* from, const char* to) {
  return std::wstring(from, to);
}

// Takes the magnitude only; a sign is the caller's business. The buffer is large enough for the
// longest case, 2^64 - 1 in octal with 22 digits.
std::wstring Digits(uint64_t number, const Form& form) {
  const int base = wcschr(L"xXp", form.character) ? 16 : form.character == L'o' ? 8 : 10;
  char buffer[24];
  std::wstring digits = Widen(buffer, std::to_chars(buffer, std::end(buffer), number, base).ptr);
  if (form.character == L'X' || form.character == L'p')
    std::transform(digits.begin(), digits.end(), digits.begin(), Upper);
  // Precision is the least number of digits: 5 with %.3d gives 005. Precision 0 still shows a zero
  // as 0, because to_chars writes at least one digit.
  const size_t least = form.precision < 0 ? 1 : static_cast<size_t>(form.precision);
  if (digits.size() < least) digits.insert(0, least - digits.size(), L'0');
  if (form.prefix && base == 16 && number != 0) digits.insert(0, form.character == L'X' ? L"0X" : L"0x");
  return digits;
}

// Expects a number without its sign. The largest double has 309 digits before the point, so with
// the point and at most 100 decimals it needs 410 of the 512 characters.
std::wstring RealDigits(double number, const Form& form) {
  const auto kind = wcschr(L"eE", form.character)   ? std::chars_format::scientific
                    : wcschr(L"gG", form.character) ? std::chars_format::general
                                                    : std::chars_format::fixed;
  std::array<char, 512> buffer;
  const int precision = std::min(form.precision < 0 ? 6 : form.precision, 100);
  return Widen(buffer.data(), std::to_chars(buffer.data(), buffer.data() + buffer.size(), number, kind, precision).ptr);
}

// Keeps the sign apart so that zeros go between it and the digits: -1.5 with %06.1f has four
// characters, and two zeros make it -001.5. Left alignment wins over zeros, and text is filled
// with blanks only.
std::wstring Pad(std::wstring sign, std::wstring body, const Form& form, bool number) {
  const size_t length = sign.size() + body.size();
  const size_t missing = form.width > length ? form.width - length : 0;
  if (form.left) return sign + body + std::wstring(missing, L' ');
  if (form.zeros && number) return sign + std::wstring(missing, L'0') + body;
  return std::wstring(missing, L' ') + sign + body;
}

std::wstring Sign(bool negative, const Form& form) {
  return negative ? L"-" : form.plus ? L"+" : form.blank ? L" " : L"";
}

std::wstring FormatReal(double value, const Form& form) {
  return Pad(Sign(value < 0, form), RealDigits(value < 0 ? -value : value, form), form, true);
}

std::wstring FormatInteger(const FormatValue& value, const Form& form) {
  const auto number = static_cast<int64_t>(value.number);
  const bool isSigned = value.kind == FormatValue::kSigned;
  // These forms show the bits and never get a sign. The narrow case keeps the lower 32 bits, so -1
  // with %u prints 4294967295.
  if (wcschr(L"xXoup", form.character)) {
    // A negative int has eight hexadecimal digits.
    const bool narrow = isSigned && !form.wide && number < 0 && number >= INT32_MIN;
    return Pad(L"", Digits(narrow ? static_cast<uint32_t>(number) : value.number, form), form, true);
  }
  const bool negative = isSigned && number < 0;
  // Subtracting in unsigned arithmetic also gives the right magnitude for the smallest int64_t,
  // whose negation does not fit the signed type. A precision turns zero padding off, as in printf.
  return Pad(Sign(negative, form), Digits(negative ? 0 - value.number : value.number, form), form, form.precision < 0);
}

std::wstring FormatString(const FormatValue& value, const Form& form) {
  std::wstring text = value.narrow.empty() ? std::wstring(value.text) : FromUtf8(value.narrow);
  // Cuts after the conversion from UTF-8, so the precision counts characters, not bytes, and
  // cannot split one.
  if (form.precision >= 0) text.resize(std::min(text.size(), static_cast<size_t>(form.precision)));
  return Pad(L"", std::move(text), form, false);
}

// If the conversion does not fit the value's type, the type decides, so that the result is readable.
std::wstring FormatOne(const FormatValue& value, Form form) {
  // Text comes first, so that it is printed as text whatever the conversion says: L"seven" with %d
  // gives seven.
  if (value.kind == FormatValue::kText) return FormatString(value, form);
  if (form.character == L'c') return Pad(L"", std::wstring(1, static_cast<wchar_t>(value.number)), form, false);
  if (value.kind == FormatValue::kReal) {
    // A real number in an integer conversion is rounded, not cut off: 2.7 with %d prints 3.
    if (wcschr(L"diuxXo", form.character)) form.precision = 0;
    return FormatReal(value.real, form);
  }
  // Pointers get 16 hexadecimal digits in capitals, filled up with zeros, whatever the format asks
  // for.
  if (value.kind == FormatValue::kPointer) form.character = L'p', form.precision = 16;
  // Integers in a real conversion become doubles, so 5 with %.1f prints 5.0. The signed view is
  // needed, or -5 would show as a huge number.
  if (wcschr(L"fFeEgG", form.character)) {
    const auto number = static_cast<int64_t>(value.number);
    return FormatReal(
        value.kind == FormatValue::kSigned ? static_cast<double>(number) : static_cast<double>(value.number), form);
  }
  return FormatInteger(value, form);
}

// ---- Encodings

void AppendUtf8(std::string& bytes, char32_t character) {
  const auto add = [&](char32_t byte) { bytes.push_back(static_cast<char>(byte)); };
  // UTF-8 has no form for halves of surrogate pairs or for values above U+10FFFF.
  if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = kReplacement;
  if (character < 0x80) return add(character);
  if (character < 0x800) return add(0xC0 | character >> 6), add(0x80 | (character & 0x3F));
  if (character < 0x10000) {
    // For example U+4E2D: the top four bits give E4, the middle six B8 and the last six AD.
    return add(0xE0 | character >> 12), add(0x80 | (character >> 6 & 0x3F)), add(0x80 | (character & 0x3F));
  }
  add(0xF0 | character >> 18), add(0x80 | (character >> 12 & 0x3F));
  add(0x80 | (character >> 6 & 0x3F)), add(0x80 | (character & 0x3F));
}

// Removes a character from the start of `bytes` and returns it; each wrong byte gives one U+FFFD.
char32_t TakeUtf8(std::string_view& bytes) {
  // `bytes` must not be empty.
  const auto first = static_cast<BYTE>(bytes[0]);
  // The first byte tells the length. 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could
  // only start overlong forms, and from 0xF5 on the result would exceed U+10FFFF.
  const size_t length = first < 0x80                    ? 1
                        : first >= 0xC2 && first < 0xE0 ? 2
                        : first >= 0xE0 && first < 0xF0 ? 3
                        : first >= 0xF0 && first < 0xF5 ? 4
                                                        : 0;
  // Drops one byte only, so that the next call can find a valid character starting right behind
  // it.
  const auto fail = [&] { return bytes.remove_prefix(1), kReplacement; };
  if (length == 0 || length > bytes.size()) return fail();
  // Removes the length marker from the first byte: for three bytes the mask is 0x0F, which turns
  // 0xE4 into 4.
  char32_t character = length == 1 ? first : first & (0x7F >> length);
  for (size_t i = 1; i < length; ++i) {
    if ((static_cast<BYTE>(bytes[i]) & 0xC0) != 0x80) return fail();
    character = character << 6 | (static_cast<BYTE>(bytes[i]) & 0x3F);
  }
  // The smallest character that needs each length. Lower results are overlong: E0 80 AF would
  // decode to 0x2F, which takes one byte.
  constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
  if (character < least[length] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) return fail();
  bytes.remove_prefix(length);
  return character;
}

// Converts to and from code page 936: ASCII takes one byte, all others two.
class Gbk {
 public:
  Gbk() {
    // Naming the byte order keeps iconv from writing a byte order mark and lets `Add` receive the
    // result directly in a char32_t.
    const iconv_t converter = iconv_open("UTF-32LE", "CP936");
    // The tables then stay zero, and characters beyond ASCII count as unknown in both directions.
    if (converter == reinterpret_cast<iconv_t>(-1)) return;
    for (int lead = 0x81; lead < 0xFF; ++lead) {
      for (int trail = 0x40; trail < 0xFF; ++trail) Add(converter, lead, trail);
    }
    iconv_close(converter);
  }

  wchar_t Character(BYTE lead, BYTE trail) const { return characters_[static_cast<size_t>(lead << 8 | trail)]; }
  // 0 means that there is no two-byte code. The lower bound matters where wchar_t is signed.
  WORD Code(wchar_t character) const {
    return character >= 0 && character < 0x10000 ? codes_[static_cast<size_t>(character)] : 0;
  }

 private:
  void Add(iconv_t converter, int lead, int trail) {
    char bytes[] = {static_cast<char>(lead), static_cast<char>(trail)};
    char32_t character = 0;
    char *from = bytes, *to = reinterpret_cast<char*>(&character);
    size_t left = sizeof bytes, room = sizeof character;
    // Accepts a pair only if it gives exactly one character that fits the tables' 16-bit index.
    if (iconv(converter, &from, &left, &to, &room) == static_cast<size_t>(-1) || room != 0 || character > 0xFFFF) {
      // Resets the converter, so that a refused pair does not affect the next one.
      iconv(converter, nullptr, nullptr, nullptr, nullptr);
      return;
    }
    const auto code = static_cast<WORD>(lead << 8 | trail);
    characters_[code] = static_cast<wchar_t>(character);
    // Several codes may stand for one character. The pairs arrive in ascending order, so the
    // lowest code is kept for writing while all of them can be read.
    if (codes_[character] == 0) codes_[character] = code;
  }

  // Indexed by the two-byte code, and `codes_` by the character; 0 marks an empty entry in both.
  std::vector<wchar_t> characters_ = std::vector<wchar_t>(0x10000);
  std::vector<WORD> codes_ = std::vector<WORD>(0x10000);
};

const Gbk& GetGbk() {
  static const Gbk gbk;
  return gbk;
}

// Sets `missed` but never clears it, so the caller must start with false. A final zero within
// `text` is copied like other ASCII.
std::string ToGbk(std::wstring_view text, char unknown, bool& missed) {
  std::string bytes;
  for (const wchar_t character : text) {
    const WORD code = GetGbk().Code(character);
    if (character >= 0 && character < 0x80) {
      bytes.push_back(static_cast<char>(character));
    } else if (code != 0) {
      bytes.push_back(static_cast<char>(HIBYTE(code)));
      bytes.push_back(static_cast<char>(LOBYTE(code)));
    } else {
      bytes.push_back(unknown);
      missed = true;
    }
  }
  return bytes;
}

// Copies the result of a conversion, as text.h describes it for the two code page functions.
template <class Text, class Character>
int HandOver(const Text& result, Character* target, int size) {
  const int length = static_cast<int>(result.size());
  // Comes before the size check and leaves `target` alone, so it may be null when only the length
  // is asked for.
  if (size == 0) return length;
  // Nothing is written if the result does not fit whole.
  if (length > size) return 0;
  std::copy(result.begin(), result.end(), target);
  return length;
}

}  // namespace

std::wstring FormatText(const wchar_t* format, const FormatValue* values, size_t count) {
  // The values may be views into the string that receives the result, so the text is built apart
  // from it.
  std::wstring result;
  size_t next = 0;
  while (*format) {
    if (*format != L'%') {
      result.push_back(*format++);
      continue;
    }
    const wchar_t* start = format++;
    const Form form = ReadForm(format);
    if (form.character == L'%') {
      result.push_back(L'%');
    } else if (form.character == 0 || !wcschr(L"diuxXocCsSfFeEgGp", form.character)) {
      // An unknown or unfinished conversion is copied as it stands and uses up no value.
      result.append(start, format);
    } else if (next < count) {
      // Without a value left, a conversion prints nothing.
      result += FormatOne(values[next++], form);
    }
  }
  return result;
}

CString::CString(const char* utf8) : CString(FromUtf8(utf8 ? utf8 : "")) {}

int CString::Find(const wchar_t* text, int start) const {
  // A failed search returns npos, which becomes -1 as an int. A start beyond the end is simply not
  // found.
  return start < 0 ? -1 : static_cast<int>(find(text, static_cast<size_t>(start)));
}
int CString::Find(wchar_t character, int start) const {
  return start < 0 ? -1 : static_cast<int>(find(character, static_cast<size_t>(start)));
}
int CString::ReverseFind(wchar_t character) const {
  return static_cast<int>(rfind(character));
}
int CString::FindOneOf(const wchar_t* characters) const {
  return static_cast<int>(find_first_of(characters));
}

CString CString::Left(int count) const {
  return Mid(0, count);
}
CString CString::Right(int count) const {
  return Mid(GetLength() - std::clamp(count, 0, GetLength()));
}
CString CString::Mid(int first) const {
  return Mid(first, GetLength());
}
CString CString::Mid(int first, int count) const {
  // substr throws if it starts beyond the end, hence the clamp. A negative `first` does not
  // shorten the count: `Mid(-3, 2)` of abcdef is ab.
  const int from = std::clamp(first, 0, GetLength());
  return substr(static_cast<size_t>(from), static_cast<size_t>(std::max(count, 0)));
}

CString& CString::Trim() {
  return TrimRight().TrimLeft();
}
CString& CString::TrimLeft() {
  erase(begin(), std::find_if_not(begin(), end(), IsSpace));
  return *this;
}
CString& CString::TrimRight() {
  // base() points just behind the last character to keep; if all are blank it is the beginning,
  // and everything goes.
  erase(std::find_if_not(rbegin(), rend(), IsSpace).base(), end());
  return *this;
}
CString& CString::Trim(const wchar_t* characters) {
  return TrimRight(characters).TrimLeft(characters);
}
CString& CString::TrimLeft(const wchar_t* characters) {
  // The position found equals the number of characters to remove. If all of them match it is npos,
  // which empties the text.
  erase(0, find_first_not_of(characters));
  return *this;
}
CString& CString::TrimRight(const wchar_t* characters) {
  // If all characters match, npos + 1 wraps to 0 and the whole text is erased.
  erase(find_last_not_of(characters) + 1);
  return *this;
}

CString& CString::MakeLower() {
  std::transform(begin(), end(), begin(), Lower);
  return *this;
}
CString& CString::MakeUpper() {
  std::transform(begin(), end(), begin(), Upper);
  return *this;
}

int CString::Replace(const wchar_t* from, const wchar_t* to) {
  // Copies, because the arguments may point into this string, which changes below.
  const std::wstring old = from, fresh = to ? to : L"";
  // An empty text is found at every position, so the loop would not end.
  if (old.empty()) return 0;
  int count = 0;
  // Continues behind the inserted text; otherwise replacing a point by two points would find its
  // own result again.
  for (size_t at = 0; (at = find(old, at)) != npos; at += fresh.size(), ++count) replace(at, old.size(), fresh);
  return count;
}
int CString::Replace(wchar_t from, wchar_t to) {
  const auto count = std::count(begin(), end(), from);
  std::replace(begin(), end(), from, to);
  return static_cast<int>(count);
}
int CString::Remove(wchar_t character) {
  return static_cast<int>(std::erase(static_cast<std::wstring&>(*this), character));
}
int CString::Delete(int first, int count) {
  // A negative `first` counts as 0 without reducing `count`.
  if (first < GetLength() && count > 0) erase(static_cast<size_t>(std::max(first, 0)), static_cast<size_t>(count));
  return GetLength();
}
int CString::Insert(int index, const wchar_t* text) {
  insert(static_cast<size_t>(std::clamp(index, 0, GetLength())), text);
  return GetLength();
}

CString CString::Tokenize(const wchar_t* characters, int& start) const {
  const size_t from = start < 0 ? npos : find_first_not_of(characters, static_cast<size_t>(start));
  if (from == npos) {
    start = -1;
    return {};
  }
  const size_t to = std::min(find_first_of(characters, from), size());
  // For the last part this is size() + 1, not -1, so the caller still sees that part as valid; the
  // next call finds nothing there. With "a,b" the starts are 2, 4 and then -1.
  start = static_cast<int>(to) + 1;
  return substr(from, to - from);
}

int CString::Compare(const wchar_t* other) const {
  return compare(other);
}
int CString::CompareNoCase(const wchar_t* other) const {
  return _wcsicmp(c_str(), other);
}

void PrintTo(const CString& text, std::ostream* out) {
  *out << '"' << ToUtf8(text) << '"';
}

std::string ToUtf8(std::wstring_view text) {
  std::string bytes;
  bytes.reserve(text.size());
  for (const wchar_t character : text) AppendUtf8(bytes, static_cast<char32_t>(character));
  return bytes;
}

CString FromUtf8(std::string_view bytes) {
  std::wstring text;
  text.reserve(bytes.size());
  while (!bytes.empty()) text.push_back(static_cast<wchar_t>(TakeUtf8(bytes)));
  return text;
}

CString FromGbk(std::string_view bytes) {
  std::wstring text;
  for (size_t i = 0; i < bytes.size(); ++i) {
    const auto lead = static_cast<BYTE>(bytes[i]);
    if (lead < 0x80) {
      text.push_back(lead);
      continue;
    }
    // A lead byte at the very end has no partner and becomes U+FFFD.
    const wchar_t character = i + 1 < bytes.size() ? GetGbk().Character(lead, static_cast<BYTE>(bytes[i + 1])) : 0;
    text.push_back(character ? character : static_cast<wchar_t>(kReplacement));
    // After an unknown pair only the lead byte is used up, so an ASCII character behind it
    // survives.
    if (character) ++i;
  }
  return text;
}

int WideCharToMultiByte(UINT codePage, DWORD, const wchar_t* text, int length, char* target, int targetSize,
                        const char* defaultChar, BOOL* usedDefault) {
  if (usedDefault) *usedDefault = FALSE;
  if (!text || length == 0) return 0;
  // Adding 1 takes the final zero into the source, so it is converted and counted like the rest.
  const std::wstring_view source(text, length < 0 ? wcslen(text) + 1 : static_cast<size_t>(length));
  // Every code page but 936 is treated as UTF-8. `usedDefault` stays FALSE here, even if U+FFFD
  // replaces something.
  if (codePage != CP_GBK) return HandOver(ToUtf8(source), target, targetSize);
  bool missed = false;
  const std::string bytes = ToGbk(source, defaultChar ? *defaultChar : '?', missed);
  if (usedDefault) *usedDefault = missed;
  return HandOver(bytes, target, targetSize);
}

int MultiByteToWideChar(UINT codePage, DWORD, const char* bytes, int length, wchar_t* target, int targetSize) {
  if (!bytes || length == 0) return 0;
  const std::string_view source(bytes,
                                length < 0 ? std::char_traits<char>::length(bytes) + 1 : static_cast<size_t>(length));
  if (codePage == CP_GBK) return HandOver(FromGbk(source), target, targetSize);
  return HandOver(FromUtf8(source), target, targetSize);
}

int _wtoi(const wchar_t* text) {
  while (IsSpace(*text)) ++text;
  const bool negative = *text == L'-';
  if (*text == L'-' || *text == L'+') ++text;
  int64_t number = 0;
  // The limit is one above INT_MAX, so that the negative side can reach INT_MIN. Applied at each
  // digit, it also keeps the 64-bit number from overflowing.
  for (; IsDigit(*text); ++text) number = std::min<int64_t>(number * 10 + (*text - L'0'), int64_t{INT_MAX} + 1);
  return static_cast<int>(negative ? -number : std::min<int64_t>(number, INT_MAX));
}

int _wcsicmp(const wchar_t* a, const wchar_t* b) {
  // Checking the end of `a` is enough: if `b` ends first, its zero differs from the character in
  // `a`.
  for (; *a && Lower(*a) == Lower(*b); ++a, ++b) {
  }
  // At the end of a text its zero takes part, so a beginning sorts before the longer text.
  return Lower(*a) - Lower(*b);
}
