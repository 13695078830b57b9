#include "model/morvane/emulator/text_renderer.h"

#include <gtest/gtest.h>

#include "model/morvane/emulator/date_texts.h"
#include "model/morvane/themedata/drawing_state.h"
#include "platform/gdi/testing/canvas.h"
#include "platform/testing/clock.h"

namespace morvane {
namespace {

const TextStyle kBlack{L"255,0,0,0", L"255,255,255,255", {L"20", L"0"}};

CRect DrawnBy(const std::function<void(HDC)>& draw) {
  const Canvas canvas(200, 60);
  draw(canvas);
  return canvas.Ink();
}

CRect DrawnText(const CString& text, int alignment = kTextLeft, const CTextFont& font = kBlack.font) {
  return DrawnBy([&](HDC dc) {
    CTextRenderer().DrawAlignedText(dc, {0, 0, 200, 60}, alignment, text, {kBlack.color, {}, font});
  });
}

TEST(TextRenderer, AlignmentPlacesTheText) {
  const struct {
    int alignment;
    const char* place;
  } cases[] = {{0, "middle center"}, {1, "middle right"}, {2, "middle left"},   {3, "top center"},
               {4, "top right"},     {5, "top left"},     {6, "bottom center"}, {7, "bottom right"},
               {8, "bottom left"},   {9, "top center"},   {10, "nowhere"},      {-1, "nowhere"}};
  for (const auto& c : cases) {
    const CRect ink = DrawnText(L"Hg", c.alignment);
    const int x = ink.CenterPoint().x, y = ink.CenterPoint().y;
    std::string place = std::string(y < 20   ? "top "
                                    : y < 40 ? "middle "
                                             : "bottom ") +
                        (x < 50    ? "left"
                         : x < 150 ? "center"
                                   : "right");
    if (ink.IsRectEmpty()) place = "nowhere";
    EXPECT_EQ(place, c.place) << c.alignment;
  }
}

TEST(TextRenderer, AmpersandIsACharacterInTheMiddleOnly) {
  for (int alignment : {0, 1, 2, 3, 4, 5, 6, 7, 8}) {
    const bool isCharacter = alignment == kTextCenter || alignment == kTextLeft;
    EXPECT_EQ(DrawnText(L"&&", alignment).Width() > DrawnText(L"&", kTextCenter).Width(), isCharacter) << alignment;
  }
}

TEST(TextRenderer, FontIsNamedOrMeasuredInPixels) {
  SetPhoneSetup({{}, {{L"1", L"Arial", L"40"}, {L"plain", L"Arial", L"20"}}});
  const auto height = [](const CTextFont& font) { return DrawnText(L"H", kTextLeft, font).Height(); };
  EXPECT_EQ(height({L"1"}), height({L"40"}));
  EXPECT_EQ(height({L"20"}), height({L"plain"}));
  EXPECT_GT(height({L"1"}), height({L"20"}));
  EXPECT_GT(height({L"no number"}), 0);

  // Only a phone font can be underlined.
  EXPECT_GT(height({L"plain", L"0", L"0", L"1"}), height({L"plain", L"0"}));
  EXPECT_EQ(height({L"20", L"0", L"0", L"1"}), height({L"20", L"0"}));
  SetPhoneSetup({});
}

TEST(TextRenderer, LongTextsAreShortenedOrWrapped) {
  const auto shortened = [](int width, const CString& text) {
    return DrawnBy([&](HDC dc) { CTextRenderer().DrawEllipsisText(dc, {0, 0, width, 60}, 2, text, kBlack); });
  };
  EXPECT_EQ(shortened(200, L"Hagebutte"), shortened(199, L"Hagebutte"));
  const CRect cut = shortened(60, L"Hagebutte");
  EXPECT_LE(cut.right, 60);
  EXPECT_GT(cut.right, 40);
  EXPECT_FALSE(shortened(8, L"Hagebutte").IsRectEmpty()) << "dots alone";

  const auto wrapped = [](int alignment) {
    return DrawnBy([&](HDC dc) {
      CTextRenderer().DrawWrappedText(dc, {0, 0, 60, 20}, alignment, L"Hagebutte und Tee", kBlack);
    });
  };
  EXPECT_GT(wrapped(kTextTopLeft).bottom, 40) << "may go on below its rectangle";
  EXPECT_TRUE(wrapped(kTextLeft).IsRectEmpty());
}

TEST(TextRenderer, SelectionStaysWithinTheText) {
  const auto background = [](int start, int length, const CString& text) {
    const Canvas canvas(200, 60);
    const TextStyle red{L"255,255,0,0", {}, kBlack.font};
    CTextRenderer().DrawSelectedText(canvas, {0, 0, 200, 60}, kTextLeft, text, red,
                                     {L"255,0,0,255", L"255,0,0,255", start, length});
    CRect blue;
    for (int x = 0; x < 200; ++x)
      if (canvas.At(x, 30) == 0xFF0000FF) blue = blue | CRect(x, 30, x + 1, 31);
    return blue;
  };
  EXPECT_EQ(background(1, 2, L"HHHH").Width(), background(0, 2, L"HHHH").Width());
  EXPECT_EQ(background(2, 99, L"HHHH"), background(2, 2, L"HHHH"));
  EXPECT_TRUE(background(9, 1, L"HHHH").IsRectEmpty());
  EXPECT_TRUE(background(0, 4, L"").IsRectEmpty());
  EXPECT_EQ(background(1, 1, CString(L'H', 99)).right, 200) << "the text is too wide: up to the edge";
}

TEST(TextRenderer, CaretStandsAfterOrInTheText) {
  const auto caret = [](TextCaret::Place place, const CString& text) {
    return DrawnBy([&](HDC dc) {
      CTextRenderer renderer;
      renderer.SetCaret({L"255,0,0,0", 10, place});
      renderer.DrawAlignedText(dc, {10, 10, 100, 50}, kTextTopLeft, text, {L"255,0,0,0", {}, kBlack.font});
    });
  };
  EXPECT_EQ(caret(TextCaret::kAfterText, L"").Height(), caret(TextCaret::kBeforeLastCharacter, L"").Height());
  EXPECT_NEAR(caret(TextCaret::kBeforeLastCharacter, L"").left, 10, 1);
  EXPECT_GT(caret(TextCaret::kAfterText, L"HH").right, caret(TextCaret::kBeforeLastCharacter, L"HH").right);
  EXPECT_NEAR(caret(TextCaret::kAtRightEdge, L"").right, 100, 1);
}

TEST(TextRenderer, OutlineLiesAroundTheCharacters) {
  const auto ink = [](bool outline) {
    return DrawnBy([&](HDC dc) {
      CTextRenderer().SetOutline(outline).DrawAlignedText(dc, {20, 0, 200, 60}, kTextTopLeft, L"H", kBlack);
    });
  };
  CRect around = ink(false);
  around.InflateRect(1, 1);
  EXPECT_EQ(ink(true), around);
}

TEST(TextRenderer, SourcesShowTheDate) {
  SetTestClock(CTime(2015, 3, 8, 9, 5, 0));
  const CTime now = CTime::GetCurrentTime();
  EXPECT_EQ(FormatClock(now), L"09:05");
  EXPECT_EQ(FormatDate(now, L':'), L"2015:03:08(日)");
  EXPECT_EQ(FormatMonthName(now), L"MAR");

  const auto drawn = [](const wchar_t* source, const wchar_t* value = L"") {
    return DrawnBy([&](HDC dc) {
      CTextRenderer().DrawSource(dc, {0, 0, 200, 20}, kTextCenter, {L"", value, source}, kBlack);
    });
  };
  const struct {
    const wchar_t *source, *text;
  } cases[] = {{L"Current_Time_Digital", L"09:05"},
               {L"current_date_style_2", L"2015/03/08(日)"},
               {L"current_day_style_3", L"(日)"},
               {L"unknown", L""}};
  for (const auto& c : cases) EXPECT_EQ(drawn(c.source), drawn(L"CONSTANT", c.text)) << ToUtf8(c.source);
  SetTestClock({});
}

TEST(TextRenderer, SourcesShowTheTheme) {
  const CRect place(10, 10, 110, 90);
  const auto drawn = [&](const wchar_t* source) {
    return DrawnBy([&](HDC dc) { CTextRenderer().DrawSource(dc, place, kTextCenter, {L"", L"", source}, kBlack); });
  };
  EXPECT_TRUE(drawn(L"theme_author_name").IsRectEmpty());
  SetThumbnailTexts({L"Hagebutte und Tee", L"HHHHHHHHHHHHHHHHHHHH"});
  EXPECT_EQ(drawn(L"theme_author_name"), DrawnBy([&](HDC dc) {
              CTextRenderer().DrawWrappedText(dc, place, kTextTopLeft, L"Hagebutte und Tee", kBlack);
            }));
  EXPECT_EQ(drawn(L"theme_author_description"), DrawnBy([&](HDC dc) {
              CTextRenderer().DrawEllipsisText(dc, place, kTextCenter, L"HHHHHHHHHHHHHHHHHHHH", kBlack);
            }));
  SetThumbnailTexts({});
}

}  // namespace
}  // namespace morvane
