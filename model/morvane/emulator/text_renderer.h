// Draws texts on the phone's screen.
#pragma once

#include <optional>

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

// The place of a text in its rectangle: in the middle of its height, at the top or at the bottom.
enum TextAlignment : int {
  kTextCenter = 0,
  kTextRight = 1,
  kTextLeft = 2,
  kTextTopCenter = 3,
  kTextTopRight = 4,
  kTextTopLeft = 5,
  kTextBottomCenter = 6,
  kTextBottomRight = 7,
  kTextBottomLeft = 8,
  kTextLinesAtTop = 9,  // may have line breaks; for DrawAlignedText only
};

// Colours are texts, "255,16,32,48".
struct TextStyle {
  CString color, outlineColor;
  CTextFont font;  // `font.name` names a phone font, or is a height in pixels
};

struct TextCaret {
  enum Place { kAfterText, kAtRightEdge, kBeforeLastCharacter };

  CString color;
  int top = 0;
  Place place = kAfterText;
};

// Selected characters with their own background and colour.
struct SelectedPart {
  CString backgroundColor, color;
  int start = 0, length = 0;
};

class CTextRenderer {
 public:
  CTextRenderer& SetOutline(bool outline);  // one pixel around each character
  void SetCaret(const TextCaret& caret);

  // Draws one line, or more with `kTextLinesAtTop`. Alignments that are not listed above draw nothing.
  void DrawAlignedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style);
  // Draws one line, which ends in "..." if it is too long. No caret.
  void DrawEllipsisText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style) const;
  // Breaks the text into lines. Alignments in the middle of the height draw nothing. No caret.
  void DrawWrappedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style) const;
  void DrawSelectedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style,
                        const SelectedPart& selected);

  // Draws the text that the record's source names: its own value, a date or time, or what the thumbnail says about the
  // theme. "constant_empty" fills the rectangle; an unknown source draws nothing.
  void DrawSource(HDC dc, const CRect& rect, int alignment, const CString_List& record, const TextStyle& style);
  void DrawSourceSelected(HDC dc, const CRect& rect, int alignment, const CString_List& record, const TextStyle& style,
                          const SelectedPart& selected);

 private:
  void Write(HDC dc, const CString& text, const CRect& rect, UINT format, const TextStyle& style) const;
  void DrawCaret(HDC dc, const CRect& rect, const CString& text);

  bool m_outline = false;
  std::optional<TextCaret> m_caret;
};

}  // namespace morvane
