/*
 * Checks where text lands, how it is measured and where it breaks, mostly with tables of cases.
 * Placement is judged by the box of painted pixels on a canvas, since exact glyphs depend on the
 * font; measuring goes through the fixture's own context or directly through a `Typeface`. Several
 * tests tie the two together, so that measured text has the size and the breaks of drawn text.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/gdi/font.h"
#include "platform/gdi/objects.h"
#include "platform/gdi/testing/canvas.h"

namespace {
class Text : public testing::Test {
 protected:
  Text() { dc_.CreateCompatibleDC(nullptr); }

  void UseFont(int height, const wchar_t* face = L"Arial") {
    font_.CreateFont(height, 0, 0, 0, FW_NORMAL, 0, 0, 0, 1, 0, 0, 0, 0, face);
    dc_.SelectObject(&font_);
  }

  // The font is declared before the context that selects it, so it is destroyed after it.
  CFont font_;
  CDC dc_;
};

// The edges of the rectangle that the text touches: l, r or c, and t, b or m; "lr" if it fills the width.
std::string Where(const CRect& ink, const CRect& rect) {
  if (ink.IsRectEmpty()) return "";
  // These are the gaps between ink and rectangle. Glyphs don't fill their cells, so a few pixels
  // count as touching, and more at the top and bottom than at the sides. Ink from 12 to 30 in a
  // rectangle from 10 to 130 has gaps of 2 and 100, which gives "l".
  const int left = ink.left - rect.left, right = rect.right - ink.right;
  const int top = ink.top - rect.top, bottom = rect.bottom - ink.bottom;
  std::string where = std::string(left < 4 ? "l" : "") + (right < 4 ? "r" : "");
  if (where.empty()) where = std::abs(left - right) < 4 ? "c" : "?";
  return where + (top < 8 ? "t" : bottom < 8 ? "b" : std::abs(top - bottom) < 6 ? "m" : "?");
}

TEST_F(Text, LiesWhereItsFlagsSay) {
  const struct {
    const wchar_t* text;
    UINT flags;
    const char* where;
  } cases[] = {
      {L"", DT_LEFT, ""},
      {L"Hg", DT_LEFT, "lt"},
      {L"Hg", DT_CENTER | DT_SINGLELINE, "ct"},
      {L"中文 abc", DT_CENTER | DT_VCENTER | DT_SINGLELINE, "cm"},
      {L"&xg", DT_RIGHT | DT_BOTTOM | DT_SINGLELINE, "rb"},
      {L"Hg", DT_RIGHT | DT_VCENTER, "rt"},  // these two need a single line
      {L"Hg", DT_CENTER | DT_BOTTOM, "ct"},
      {L"Hg\nHg", DT_CENTER | DT_VCENTER, "ct"},
      {L"far too wide for this rectangle", DT_VCENTER | DT_SINGLELINE, "lrm"},
      {L"far too wide for this rectangle", DT_CENTER | DT_SINGLELINE, "lrt"},
      {L"far too wide for this rectangle", DT_END_ELLIPSIS | DT_SINGLELINE, "lt"},
  };
  for (const auto& c : cases) {
    Canvas canvas(140, 120);
    // With an opaque background the whole cell would count as ink, not just the glyphs.
    SetBkMode(canvas, TRANSPARENT);
    CRect rect(10, 10, 130, 110);
    DrawText(canvas, c.text, -1, rect, c.flags);
    EXPECT_EQ(Where(canvas.Ink(), rect), c.where) << CString(c.text).GetString() << " " << c.flags;
    EXPECT_EQ(canvas.Ink() & rect, canvas.Ink()) << "output is clipped to the rectangle";
  }
}

TEST_F(Text, AmpersandsMarkCharacters) {
  const struct {
    const wchar_t* text;
    UINT flags;
    const wchar_t* characters;
  } cases[] = {
      {L"a&&b", 0, L"a&b"},
      {L"&ab", 0, L"ab"},
      {L"ab&", 0, L"ab"},
      {L"a&&b", DT_NOPREFIX, L"a&&b"},
  };
  UseFont(20);
  for (const auto& c : cases) {
    CRect rect;
    // The marked text must measure exactly like the characters that remain of it.
    dc_.DrawText(c.text, rect, DT_CALCRECT | c.flags);
    EXPECT_EQ(rect.Size(), dc_.GetTextExtent(c.characters)) << CString(c.text).GetString();
  }
  // Both draw "ooo", so only the underline can make them differ.
  Canvas plain(40, 24), marked(40, 24);
  CRect rect(0, 0, 40, 24);
  DrawText(plain, L"ooo", -1, rect, DT_LEFT);
  DrawText(marked, L"o&oo", -1, rect, DT_LEFT);
  EXPECT_NE(plain.Text(), marked.Text());
}

TEST_F(Text, BreaksIntoLines) {
  const struct {
    const wchar_t* text;
    int width;
    UINT flags;
    int lines;
  } cases[] = {
      {L"one two three", 300, DT_WORDBREAK, 1},
      {L"one two three", 70, DT_WORDBREAK, 2},
      {L"one two three", 70, 0, 1},
      {L"one\ntwo\r\n\nfour\n", 300, 0, 4},
      {L"one\ntwo", 300, DT_SINGLELINE | DT_WORDBREAK, 1},
      {L"主题名称和说明", 70, DT_WORDBREAK, 2},
      {L"Theme主题", 60, DT_WORDBREAK, 2},
      {L"immeasurable", 50, DT_WORDBREAK, 1},
      {L"immeasurable", 50, DT_WORDBREAK | DT_EDITCONTROL, 3},
      {L"an immeasurable word", 50, DT_WORDBREAK, 3},
      {L"", 50, DT_WORDBREAK, 0},
  };
  UseFont(20);
  for (const auto& c : cases) {
    // The rectangle starts one pixel high, so its bottom must come from the measured text. Its
    // corner isn't at 0, 0, which shows that it stays in place.
    CRect rect(5, 7, 5 + c.width, 8);
    const int height = dc_.DrawText(c.text, rect, DT_CALCRECT | c.flags);
    EXPECT_EQ(height, c.lines * 20) << CString(c.text).GetString() << " " << c.width;
    EXPECT_EQ(rect.TopLeft(), CPoint(5, 7));
    EXPECT_EQ(rect.bottom, 7 + height);

    // The first call may have widened the rectangle to its widest word or narrowed it to its
    // widest line. Measuring again at that width must change nothing.
    CRect again = rect;
    dc_.DrawText(c.text, again, DT_CALCRECT | c.flags);
    EXPECT_EQ(again, rect) << "drawn into the result, it breaks at the same places";
  }
}

// Tabs reach to the next tab stop; accents and joined characters have no width of their own.
TEST_F(Text, AsManyCharactersFitAsAreDrawn) {
  UseFont(20);
  const gdi::Typeface face(LOGFONT{.lfHeight = 20});
  for (const std::wstring text :
       {L"plain text", L"ab\tcd\te", L"a\u0301e\u0301i\u0301o\u0301u\u0301", L"مكتب جديد", L"\u200B\u200Bab"}) {
    for (size_t count = 1; count <= text.size(); ++count) {
      const int width = face.Width(text.substr(0, count));
      // More than `count` may fit, since an accent that follows adds no width. What does fit must
      // not be wider than the room given.
      const size_t fitting = face.Fit(text, width);
      EXPECT_GE(fitting, count) << ToUtf8(text);
      EXPECT_LE(face.Width(text.substr(0, fitting)), width) << ToUtf8(text);
    }
    Canvas canvas(300, 20);
    SetBkMode(canvas, TRANSPARENT);
    SelectObject(canvas, font_);
    TextOut(canvas, 0, 0, text.data(), static_cast<int>(text.size()));
    // Ties measuring to drawing: the ink must end about where the measured width says.
    EXPECT_NEAR(canvas.Ink().right, face.Width(text), 3) << ToUtf8(text);
  }
}

// A theme from a stranger may have them in its description.
TEST_F(Text, CharactersWithoutWidthAreMeasuredInNoTime) {
  const gdi::Typeface face(LOGFONT{.lfHeight = 20});
  for (const wchar_t character : {L'\u0301', L'\u200B'}) {
    // All 20,000 fit on one line. Only the result is checked; slow measuring would show in the
    // running time.
    const std::wstring text(20'000, character);
    EXPECT_EQ(gdi::BreakLines(text, face, 300).size(), 1u);
  }
}

// The width is given in whole Chinese characters. In the first case seven would fit, but the
// eighth is a comma that may not begin a line, so 格 moves down with it and six remain.
TEST_F(Text, ChineseMarksStayWithTheirWords) {
  const struct {
    const wchar_t* text;
    int characters;  // number of characters that fit on a line
    std::vector<std::wstring_view> lines;
  } cases[] = {
      {L"名字不能有空格，也不能有引号或尖括号", 7, {L"名字不能有空", L"格，也不能有引", L"号或尖括号"}},
      {L"“桌面”（壁纸）。", 4, {L"“桌面”", L"（壁", L"纸）。"}},
      {L"他说：“好！”", 4, {L"他说：", L"“好！”"}},
      {L"！！！！！", 2, {L"！！", L"！！", L"！"}},
  };
  const gdi::Typeface face(LOGFONT{.lfHeight = 20});
  for (const auto& c : cases) EXPECT_EQ(gdi::BreakLines(c.text, face, c.characters * face.Width(L"中")), c.lines);

  // The size that is measured for a message must have room for them, too.
  CRect rect(0, 0, 1, 1);
  // One pixel is too narrow for anything, so the rectangle grows to the widest word, which
  // includes the comma.
  dc_.DrawText(L"Theme，然后", rect, DT_CALCRECT | DT_WORDBREAK);
  EXPECT_EQ(rect.Width(), dc_.GetTextExtent(L"Theme，").cx);
}

// The width of a Chinese character shows the size of the font.
TEST_F(Text, SizeFollowsFromTheHeightOfTheCell) {
  const struct {
    const wchar_t* face;
    int cell, size;
  } cases[] = {
      {L"微软雅黑", 17, 11}, {L"微软雅黑", 20, 13}, {L"微软雅黑", 22, 15},  {L"微软雅黑", 38, 26},
      {L"Arial", 14, 12},    {L"Arial", 0, 14},     {L"nobody's", -14, 12},
  };
  for (const auto& c : cases) {
    UseFont(c.cell, c.face);
    const CSize size = dc_.GetTextExtent(L"中");
    EXPECT_EQ(size.cx, c.size) << CString(c.face).GetString() << " " << c.cell;
    // The sign of the height makes no difference here, and 0 stands for a cell of 16.
    EXPECT_EQ(size.cy, c.cell == 0 ? 16 : std::abs(c.cell));
  }
}

TEST_F(Text, ALineStandsStillWhenAnotherScriptJoinsIt) {
  CRect rect(0, 0, 100, 30);
  Canvas latin(100, 30), mixed(100, 30);
  for (Canvas* canvas : {&latin, &mixed}) SetBkMode(*canvas, TRANSPARENT);
  DrawText(latin, L"ABC", -1, rect, DT_LEFT);
  DrawText(mixed, L"ABC中", -1, rect, DT_LEFT);
  // Only the columns of "ABC" are compared. They would differ if the font used for 中 moved the
  // baseline.
  const int width = dc_.GetTextExtent(L"ABC").cx;
  for (int y = 0; y < 30; ++y)
    for (int x = 0; x < width; ++x) ASSERT_EQ(latin.At(x, y), mixed.At(x, y)) << x << " " << y;
}

TEST_F(Text, ThreadsDrawTheSameWithOneFont) {
  UseFont(18, L"微软雅黑");
  // Each call has canvases of its own; the font is what the threads share. One row of pixels
  // through the middle stands for the picture.
  const auto draw = [this] {
    std::string all;
    for (int i = 0; i < 50; ++i) {
      Canvas canvas(120, 20);
      SelectObject(canvas, font_);
      CRect rect(0, 0, 120, 20);
      DrawText(canvas, L"主题名称 Theme", -1, rect, DT_SINGLELINE | DT_CENTER);
      for (int x = 0; x < 120; ++x) all += std::to_string(canvas.At(x, 10)) + " ";
    }
    return all;
  };
  std::string others[3];
  {
    std::vector<std::jthread> threads;
    for (std::string& result : others) threads.emplace_back([&] { result = draw(); });
    const std::string mine = draw();
    // Joins the threads, so that their results are complete before they are read.
    threads.clear();
    // Comparing inside EXPECT_TRUE keeps these very long strings out of a failure's output.
    for (const std::string& result : others) EXPECT_TRUE(result == mine);
  }
}
}  // namespace
