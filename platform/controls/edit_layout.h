// Where the characters of an edit are: its lines, and how far they are scrolled. Positions lie between characters.
#pragma once

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/text.h"
#include "platform/gdi/font.h"

namespace standard {

class EditLayout {
 public:
  struct Line {
    int begin, end;  // without its line break
  };
  struct Frame {
    CRect area;
    DWORD style = 0;  // ES_…
  };

  void Update(const CString& text, std::shared_ptr<const gdi::Typeface> face, const Frame& frame);

  int Count() const { return static_cast<int>(lines_.size()); }
  const Line& At(int line) const { return lines_[static_cast<size_t>(line)]; }
  std::wstring_view TextOf(const Line& line) const;
  int LineOf(int position) const;
  bool GoesOn(int line) const;  // true if the next line belongs to the same paragraph

  int Top(int line) const { return frame_.area.top + (line - topLine_) * face_->Height(); }
  int Left(const Line& line) const;
  CRect Caret(int position) const;
  CRect RectBetween(int line, int begin, int end) const;  // the part of the line between two positions
  int PositionAt(CPoint point) const;                     // the position nearest to the point

  int TopLine() const { return topLine_; }
  int LastTopLine() const { return std::max(0, Count() - LinesPerPage()); }
  int LinesPerPage() const { return std::max(1, frame_.area.Height() / face_->Height()); }
  void ScrollTo(int line) { topLine_ = std::clamp(line, 0, LastTopLine()); }
  void Show(int position);  // scrolls until the position is visible

 private:
  void BreakLines();

  CString text_;
  std::shared_ptr<const gdi::Typeface> face_;
  Frame frame_;
  std::vector<Line> lines_;
  int topLine_ = 0;
  int scrolled_ = 0;  // how many pixels are hidden at the left, if there is only one line
};

}  // namespace standard
