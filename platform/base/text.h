// Text: `CString`, its formatting, and conversions between encodings.
#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/base/types.h"

// One value for `CString::Format` and the log. Numbers keep their own type, so "%d" and "%ld" print either width.
struct FormatValue {
  enum Kind { kSigned, kUnsigned, kReal, kText, kPointer };

  template <class T>
  FormatValue(const T& value) {
    using V = std::decay_t<T>;
    if constexpr (std::is_enum_v<V>) {
      Set(static_cast<int64_t>(value));
    } else if constexpr (std::is_floating_point_v<V>) {
      kind = kReal, real = static_cast<double>(value);
    } else if constexpr (std::is_integral_v<V> && std::is_signed_v<V>) {
      Set(static_cast<int64_t>(value));
    } else if constexpr (std::is_integral_v<V>) {
      kind = kUnsigned, number = static_cast<uint64_t>(value);
    } else if constexpr (std::is_same_v<V, const wchar_t*> || std::is_same_v<V, wchar_t*>) {
      const wchar_t* wide = value;
      kind = kText, text = wide ? wide : L"(null)";
    } else if constexpr (std::is_convertible_v<const T&, std::wstring_view>) {
      kind = kText, text = value;
    } else if constexpr (std::is_same_v<V, const char*> || std::is_same_v<V, char*>) {
      const char* bytes = value;
      kind = kText, narrow = bytes ? bytes : "(null)";
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
      kind = kText, narrow = value;
    } else {
      kind = kPointer, number = reinterpret_cast<uintptr_t>(static_cast<const void*>(value));
    }
  }

  Kind kind = kSigned;
  uint64_t number = 0;
  double real = 0;
  std::wstring_view text;
  std::string_view narrow;  // UTF-8; used if `text` is empty

 private:
  void Set(int64_t value) { kind = kSigned, number = static_cast<uint64_t>(value); }
};

// The printf forms %d %i %u %x %X %o %c %s %S %f %e %g %p %%, with flags, width and precision. Length modifiers are
// ignored, except that "%llx" shows all 64 bits of a negative number. Does not depend on the locale.
std::wstring FormatText(const wchar_t* format, const FormatValue* values, size_t count);

class CString : public std::wstring {
 public:
  CString() = default;
  CString(const std::wstring& text) : std::wstring(text) {}
  CString(std::wstring&& text) noexcept : std::wstring(std::move(text)) {}
  CString(std::wstring_view text) : std::wstring(text) {}
  CString(const wchar_t* text) : std::wstring(text ? text : L"") {}
  CString(const wchar_t* text, int length) : std::wstring(text, static_cast<size_t>(length)) {}
  explicit CString(wchar_t character, int count = 1) : std::wstring(static_cast<size_t>(count), character) {}
  explicit CString(const char* utf8);

  operator const wchar_t*() const { return c_str(); }
  const wchar_t* GetString() const { return c_str(); }
  int GetLength() const { return static_cast<int>(size()); }
  bool IsEmpty() const { return empty(); }
  void Empty() { clear(); }
  wchar_t GetAt(int index) const { return (*this)[static_cast<size_t>(index)]; }

  // Positions are -1 if nothing is found.
  int Find(const wchar_t* text, int start = 0) const;
  int Find(wchar_t character, int start = 0) const;
  int ReverseFind(wchar_t character) const;
  int FindOneOf(const wchar_t* characters) const;

  // Counts may reach beyond the end of the text.
  CString Left(int count) const;
  CString Right(int count) const;
  CString Mid(int first) const;
  CString Mid(int first, int count) const;

  CString& Trim();  // white space at both ends
  CString& TrimLeft();
  CString& TrimRight();
  CString& Trim(const wchar_t* characters);
  CString& TrimLeft(const wchar_t* characters);
  CString& TrimRight(const wchar_t* characters);
  CString& MakeLower();
  CString& MakeUpper();
  // Return how many they have replaced or removed.
  int Replace(const wchar_t* from, const wchar_t* to);
  int Replace(wchar_t from, wchar_t to);
  int Remove(wchar_t character);
  // Return the new length.
  int Delete(int first, int count = 1);
  int Insert(int index, const wchar_t* text);

  // Returns the next part between any of `characters`, and moves `start` behind it. Skips empty parts. If there is
  // none, `start` becomes -1.
  CString Tokenize(const wchar_t* characters, int& start) const;

  int Compare(const wchar_t* other) const;
  int CompareNoCase(const wchar_t* other) const;

  template <class... Values>
  void Format(const wchar_t* format, const Values&... values) {
    const FormatValue all[] = {FormatValue(0), FormatValue(values)...};
    *this = FormatText(format, all + 1, sizeof...(values));
  }
  template <class... Values>
  void Format(UINT formatId, const Values&... values) {
    CString format;
    format.LoadString(formatId);
    Format(format.c_str(), values...);
  }

  // Loads a text from the current resource module, or else from the other loaded libraries. FALSE and empty if none has
  // it.
  BOOL LoadString(UINT id);
  BOOL LoadString(HINSTANCE module, UINT id);
};

void PrintTo(const CString& text, std::ostream* out);  // for the messages of failed tests

inline CString operator+(const CString& a, const CString& b) {
  return CString(static_cast<const std::wstring&>(a) + static_cast<const std::wstring&>(b));
}
inline CString operator+(const CString& a, const wchar_t* b) {
  return CString(static_cast<const std::wstring&>(a) + b);
}
inline CString operator+(const wchar_t* a, const CString& b) {
  return CString(a + static_cast<const std::wstring&>(b));
}
inline CString operator+(const CString& a, wchar_t b) {
  return CString(static_cast<const std::wstring&>(a) + b);
}

// Files and other programs get UTF-8. Bytes that are not UTF-8 become U+FFFD.
std::string ToUtf8(std::wstring_view text);
CString FromUtf8(std::string_view bytes);
CString FromGbk(std::string_view bytes);  // old files of Chinese systems

constexpr UINT CP_ACP = 0;  // the program's "ANSI" code page: UTF-8
constexpr UINT CP_UTF8 = 65001;
constexpr UINT CP_GBK = 936;

// Return the length of the result, or 0 on failure. A `length` of -1 converts up to the final zero and includes it.
// With a target size of 0 they only return the length that is needed.
int WideCharToMultiByte(UINT codePage, DWORD flags, const wchar_t* text, int length, char* target, int targetSize,
                        const char* defaultChar = nullptr, BOOL* usedDefault = nullptr);
int MultiByteToWideChar(UINT codePage, DWORD flags, const char* bytes, int length, wchar_t* target, int targetSize);

// Reads leading blanks, a sign and digits. 0 without digits; numbers that are too large give the limits of int.
int _wtoi(const wchar_t* text);
int _wcsicmp(const wchar_t* a, const wchar_t* b);
