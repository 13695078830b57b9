// A font, for measuring and drawing text. Its line has exactly the height that was asked for, whatever the face.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/gdi/dc.h"

class QFont;

namespace gdi {

// The height of a line in which the characters have this size.
int LineHeight(const wchar_t* face, double pixels);

class Typeface {
 public:
  explicit Typeface(const LOGFONT& font);
  ~Typeface();

  // Created once for each thread and font, and cached.
  static std::shared_ptr<const Typeface> For(const LOGFONT& font);

  int Height() const { return height_; }
  int Ascent() const { return ascent_; }
  int Width(std::wstring_view text) const;              // of one line
  size_t Fit(std::wstring_view text, int width) const;  // how many of its characters fit
  const QFont& Qt() const { return *qt_; }

 private:
  int Measure(std::wstring_view text) const;
  int CharacterWidth(wchar_t character) const;
  int After(int x, wchar_t character) const;
  // Returns how many characters fit, and their width.
  std::pair<size_t, int> FitJoined(std::wstring_view text, int width) const;

  int height_, ascent_;
  std::unique_ptr<QFont> qt_;
  mutable std::unordered_map<wchar_t, int> widths_;
};

// The lines of a text in an edit field, broken as DrawText does with DT_EDITCONTROL. Each is a part of `text`, without
// the blanks at which it was broken. A line break at the end begins one more, empty line.
std::vector<std::wstring_view> BreakLines(std::wstring_view text, const Typeface& face, int width);

}  // namespace gdi
