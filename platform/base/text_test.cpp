/*
 * Pins down the text functions through their public interface, mostly with tables of inputs and
 * expected results. Formatting results pass through `ToUtf8`, so those tests depend on that
 * conversion too. The encoding tests check exact bytes, the replacement of invalid input and the
 * buffer rules of the code page functions. Characters beyond 16 bits are expected to take one
 * wchar_t.
 */
#include "platform/base/text.h"

#include <gtest/gtest.h>

namespace {

// Returns UTF-8, so that expectations can be plain literals and failures print readably.
template <class... Values>
std::string Formatted(const wchar_t* format, const Values&... values) {
  CString text;
  text.Format(format, values...);
  return ToUtf8(text);
}

TEST(Format, PrintsEachValueByItsOwnType) {
  const CString name = L"主题";
  const wchar_t* none = nullptr;
  EXPECT_EQ(Formatted(L"%s|%s|%s", L"wide", name, none), "wide|主题|(null)");
  EXPECT_EQ(Formatted(L"%S %s", "narrow 字", std::string("bytes")), "narrow 字 bytes");
  EXPECT_EQ(Formatted(L"%02d:%02d", 7, 12), "07:12");
  EXPECT_EQ(Formatted(L"%d %ld %lld %u", -5, int32_t{-5}, int64_t{-5000000000}, size_t{5000000000}),
            "-5 -5 -5000000000 5000000000");
  // -1 is an int here, so it shows eight digits, not sixteen.
  EXPECT_EQ(Formatted(L"0x%08X %x %#x", 0xABCu, -1, 255), "0x00000ABC ffffffff 0xff");
  // 2.345 is stored slightly above its decimal value and rounds up; -1.25 is exact, and the tie
  // goes to the even digit, -1.2.
  EXPECT_EQ(Formatted(L"%.2f %5.1f|%f|%-6.1f|%06.1f", 2.345, -1.25, 0.5, 1.0, -1.5),
            "2.35  -1.2|0.500000|1.0   |-001.5");
  EXPECT_EQ(Formatted(L"%d%% %c%5s|%-5s|%.2s", 50, L'中', L"ab", L"cd", L"xyz"), "50% 中   ab|cd   |xy");
  EXPECT_EQ(Formatted(L"%+d % d %.3d", 5, 5, 5), "+5  5 005");
}

TEST(Format, SurvivesWrongFormats) {
  // The second conversion has no value and prints nothing, but the text before it stays.
  EXPECT_EQ(Formatted(L"%s and %d", L"only one"), "only one and ");
  EXPECT_EQ(Formatted(L"%s %d", 7, L"seven"), "7 seven");
  EXPECT_EQ(Formatted(L"100%"), "100%");
  EXPECT_EQ(Formatted(L"%q", 1), "%q");
  // The width is limited to 9999, so a broken format cannot ask for a huge string.
  EXPECT_EQ(Formatted(L"%99999999999d", 1).size(), 9999u);
  CString self = L"a";
  // The target is also the source of both values, which works only if it is assigned after
  // formatting has finished.
  self.Format(L"%s%s", self, self);
  EXPECT_STREQ(self, L"aa");
}

TEST(String, CutsToWhatIsThere) {
  const CString text = L"abcdef";
  const struct {
    CString got;
    const wchar_t* expected;
  } cases[] = {
      {text.Left(2), L"ab"}, {text.Left(-1), L""},        {text.Left(99), L"abcdef"}, {text.Right(2), L"ef"},
      {text.Right(-1), L""}, {text.Right(99), L"abcdef"}, {text.Mid(4), L"ef"},       {text.Mid(4, 1), L"e"},
      {text.Mid(99), L""},   {text.Mid(-3, 2), L"ab"},
  };
  for (const auto& c : cases) EXPECT_STREQ(c.got, c.expected);
}

TEST(String, TrimsFindsAndReplaces) {
  // U+3000 is the ideographic space: it must go at the end, while the plain space between the
  // characters stays.
  EXPECT_STREQ(CString(L" \t\u3000中 文\r\n").Trim(), L"中 文");
  EXPECT_STREQ(CString(L" \t ").Trim(), L"");
  EXPECT_STREQ(CString(L"//a/b/").Trim(L"/"), L"a/b");
  EXPECT_STREQ(CString(L"///").TrimRight(L"/"), L"");
  EXPECT_STREQ(CString(L"///").TrimLeft(L"/"), L"");

  CString text = L"a.b.c";
  EXPECT_EQ(text.Find(L'.'), 1);
  EXPECT_EQ(text.Find(L".c", 2), 3);
  EXPECT_EQ(text.Find(L"x"), -1);
  // A start beyond the end counts as not found.
  EXPECT_EQ(text.Find(L'a', 99), -1);
  EXPECT_EQ(text.ReverseFind(L'.'), 3);
  // The new text contains the old one, so this would not end if the search went over inserted text
  // again.
  EXPECT_EQ(text.Replace(L".", L".."), 2);
  EXPECT_STREQ(text, L"a..b..c");
  EXPECT_EQ(text.Remove(L'.'), 4);
  EXPECT_EQ(text.Insert(1, L"中"), 4);
  EXPECT_EQ(text.Delete(0, 99), 0);
}

TEST(String, TokenizeSkipsEmptyPieces) {
  const struct {
    const wchar_t* text;
    std::vector<CString> pieces;
  } cases[] = {
      {L"a,b;c", {L"a", L"b", L"c"}}, {L",,a,,b,", {L"a", L"b"}}, {L"", {}}, {L",;", {}}, {L"中文", {L"中文"}},
  };
  for (const auto& c : cases) {
    std::vector<CString> pieces;
    int start = 0;
    const CString text = c.text;
    // `start` tells the end, not an empty piece: it is still valid when the last piece is
    // returned.
    for (CString piece = text.Tokenize(L",;", start); start != -1; piece = text.Tokenize(L",;", start)) {
      pieces.push_back(piece);
    }
    EXPECT_EQ(pieces, c.pieces) << ToUtf8(text);
  }
}

TEST(String, ComparesWithoutCaseInAnyLocale) {
  EXPECT_EQ(CString(L"ÀBC中.PNG").CompareNoCase(L"àbc中.png"), 0);
  // The zero at the end of "a" is compared with b, so the shorter text comes first.
  EXPECT_LT(CString(L"a").CompareNoCase(L"AB"), 0);
  EXPECT_GT(CString(L"b").CompareNoCase(L"AB"), 0);
  EXPECT_GT(CString(L"a").Compare(L"A"), 0);
  EXPECT_STREQ(CString(L"Éa中").MakeUpper(), L"ÉA中");
}

TEST(Numbers, AreReadToTheFirstOtherCharacter) {
  const struct {
    const wchar_t* text;
    int number;
  } cases[] = {
      {L"12", 12},
      {L" -7px", -7},
      {L"+3", 3},
      {L"", 0},
      {L"px", 0},
      {L"2147483648", INT32_MAX},
      {L"-99999999999999999999", INT32_MIN},
  };
  // The last two rows lie outside int and must stop at its limits, not wrap around.
  for (const auto& c : cases) EXPECT_EQ(_wtoi(c.text), c.number) << ToUtf8(c.text);
}

TEST(Utf8, ReplacesWhatIsNoText) {
  const struct {
    const char* bytes;
    const wchar_t* text;
  } cases[] = {
      {"a\xE4\xB8\xAD\xF0\x9F\x98\x80", L"a中😀"},
      {"\xC0\xAFx", L"\xFFFD\xFFFDx"},          // overlong
      {"\xED\xA0\x80", L"\xFFFD\xFFFD\xFFFD"},  // half of a surrogate pair
      {"a\xE4\xB8", L"a\xFFFD\xFFFD"},          // cut short
      {"\xF5z", L"\xFFFDz"},
  };
  // Each invalid byte gives its own U+FFFD, and the valid x or z behind it must survive.
  for (const auto& c : cases) EXPECT_STREQ(FromUtf8(c.bytes), c.text) << c.bytes;
  EXPECT_EQ(ToUtf8(L"a中😀"), cases[0].bytes);
  // Half of a surrogate pair has no UTF-8 form, so the three bytes of U+FFFD are expected.
  EXPECT_EQ(ToUtf8(std::wstring(1, static_cast<wchar_t>(0xD800))), "\xEF\xBF\xBD");
}

TEST(CodePages, CountTheBytesOfEachCharacter) {
  // The second byte in the last row, 0x46, is also the ASCII letter F, so reading must take both
  // bytes as one character.
  const struct {
    UINT page;
    const wchar_t* text;
    const char* bytes;
  } cases[] = {
      {CP_ACP, L"a中", "a\xE4\xB8\xAD"},
      {CP_UTF8, L"a中", "a\xE4\xB8\xAD"},
      {CP_GBK, L"a中文", "a\xD6\xD0\xCE\xC4"},
      {CP_GBK, L"镕", "\xE9\x46"},
  };
  for (const auto& c : cases) {
    char bytes[16] = {};
    // Target size 0 only asks for the length, so the null target is never written.
    const int size = WideCharToMultiByte(c.page, 0, c.text, -1, nullptr, 0);
    // The length -1 includes the final zero, hence one more than strlen.
    EXPECT_EQ(size, static_cast<int>(strlen(c.bytes)) + 1);
    EXPECT_EQ(WideCharToMultiByte(c.page, 0, c.text, -1, bytes, sizeof bytes), size);
    EXPECT_STREQ(bytes, c.bytes);
    // One byte too few must fail as a whole, not cut the text.
    EXPECT_EQ(WideCharToMultiByte(c.page, 0, c.text, -1, bytes, size - 1), 0) << "too small";

    wchar_t text[16] = {};
    EXPECT_EQ(MultiByteToWideChar(c.page, 0, c.bytes, -1, text, 16), static_cast<int>(wcslen(c.text)) + 1);
    EXPECT_STREQ(text, c.text);
  }
  BOOL missed = FALSE;
  // The zeros end the string for the comparison below: with an explicit length of 2, the
  // conversion adds no final zero.
  char bytes[8] = {};
  // The emoji has no code in page 936. It counts as one character and is replaced by a single `*`,
  // so two bytes result.
  EXPECT_EQ(WideCharToMultiByte(CP_GBK, 0, L"😀x", 2, bytes, sizeof bytes, "*", &missed), 2);
  EXPECT_STREQ(bytes, "*x");
  EXPECT_TRUE(missed);
}

}  // namespace
