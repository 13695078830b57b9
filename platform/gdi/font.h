// A font as text is measured and drawn with it. Its line is as high as was asked for, whatever the face.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/gdi/dc.h"

class QFont;

namespace gdi {

// The height of a line whose letters have this size.
int LineHeight(const wchar_t* face, double pixels);

class Typeface {
 public:
  explicit Typeface(const LOGFONT& font);
  ~Typeface();

  // Made once for each thread, and kept.
  static std::shared_ptr<const Typeface> For(const LOGFONT& font);

  int Height() const { return height_; }
  int Ascent() const { return ascent_; }
  int Width(std::wstring_view text) const;              // of one line
  size_t Fit(std::wstring_view text, int width) const;  // how many letters of it have room
  const QFont& Qt() const { return *qt_; }

 private:
  int Measure(std::wstring_view text) const;
  int LetterWidth(wchar_t letter) const;
  int Behind(int x, wchar_t letter) const;
  std::pair<size_t, int> FitJoined(std::wstring_view text, int width) const;  // how many, and their width

  int height_, ascent_;
  std::unique_ptr<QFont> qt_;
  mutable std::unordered_map<wchar_t, int> widths_;
};

// The lines of a text in an edit, as DrawText breaks them with DT_EDITCONTROL: each a piece of `text` without the
// blanks behind it. A line break at the end begins one more, empty line.
std::vector<std::wstring_view> BreakLines(std::wstring_view text, const Typeface& face, int width);

}  // namespace gdi
