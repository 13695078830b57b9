#include "launcher/popups/wrapped_text.h"

namespace tavrix {

std::vector<CString> WrapText(const CString& text, CFont* font, int width) {
  if (text.Find(L'\n') < 0 && controls::MeasureCaption(text, font).cx <= width) return {text};
  std::vector<CString> lines(1);
  for (const wchar_t character : text) {
    const CString longer = lines.back() + character;
    if (character == L'\n') {
      lines.emplace_back();
    } else if (lines.back().IsEmpty() || controls::MeasureCaption(longer, font).cx <= width) {
      lines.back() = longer;
    } else {
      lines.push_back(longer.Right(1));
    }
  }
  return lines;
}

}  // namespace tavrix
