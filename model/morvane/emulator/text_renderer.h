// Writes on the phone's screen.
#pragma once

#include <optional>

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

// Where a text stands in its rectangle: in the middle of its height, at its top or at its bottom.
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
  CTextFont font;  // its name is that of a phone font, or a height in pixels
};

struct TextCaret {
  enum Place { kBehindText, kAtRightEdge, kBeforeLastLetter };

  CString color;
  int top = 0;
  Place place = kBehindText;
};

// Letters with a ground and a colour of their own.
struct SelectedPart {
  CString groundColor, color;
  int start = 0, length = 0;
};

class CTextRenderer {
 public:
  CTextRenderer& SetOutline(bool outline);  // one pixel around each letter
  void SetCaret(const TextCaret& caret);

  // One line. Other alignments than those above draw nothing.
  void DrawAlignedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style);
  // Ends in "..." when it is too long. No caret.
  void DrawEllipsisText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style) const;
  // As many lines as it takes, from the top. Only with an alignment at the top or bottom. No caret.
  void DrawWrappedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style) const;
  void DrawSelectedText(HDC dc, const CRect& rect, int alignment, const CString& text, const TextStyle& style,
                        const SelectedPart& selected);

  // What the record's source says: its own value, or the date in one of several forms. An unknown source draws nothing.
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
