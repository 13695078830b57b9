/*
 * Breaks a text into lines and converts between positions in it and pixels. Update has to come
 * first, since the other methods measure with the text, typeface and frame it stores. Scrolling is
 * part of each conversion: topLine_ shifts lines vertically, and scrolled_ shifts a single line
 * sideways. Show changes them until a position is visible.
 */
#include "platform/controls/edit_layout.h"

#include <algorithm>
#include <climits>
#include <cwchar>

#include "platform/window/messages.h"

using namespace standard;

namespace {
constexpr int kCaretWidth = 1;
}

void EditLayout::Update(const CString& text, std::shared_ptr<const gdi::Typeface> face, const Frame& frame) {
  text_ = text;
  face_ = std::move(face);
  frame_ = frame;
  BreakLines();
  // The new text may have fewer lines, so the old top line is brought back into range.
  ScrollTo(topLine_);
}

void EditLayout::BreakLines() {
  const std::wstring_view text = text_;
  const int length = text_.GetLength();
  lines_.clear();
  if (!(frame_.style & ES_MULTILINE)) {
    lines_.push_back({0, length});
    return;
  }
  const int width = frame_.style & ES_AUTOHSCROLL ? INT_MAX : frame_.area.Width() - kCaretWidth;
  for (const std::wstring_view line : gdi::BreakLines(text, *face_, width)) {
    const int begin = static_cast<int>(line.data() - text.data());
    if (!lines_.empty()) lines_.back().end = begin;
    lines_.push_back({begin, length});
  }
  for (Line& line : lines_) {
    while (line.end > line.begin && std::wcschr(L"\r\n", text[static_cast<size_t>(line.end) - 1])) --line.end;
  }
}

std::wstring_view EditLayout::TextOf(const Line& line) const {
  return std::wstring_view(text_).substr(static_cast<size_t>(line.begin), static_cast<size_t>(line.end - line.begin));
}

int EditLayout::LineOf(int position) const {
  // Searches from the end, so a position shared by two lines belongs to the lower one.
  int line = Count() - 1;
  while (line > 0 && At(line).begin > position) --line;
  return line;
}

bool EditLayout::GoesOn(int line) const {
  return line + 1 < Count() && At(line + 1).begin == At(line).end;
}

int EditLayout::Left(const Line& line) const {
  const int room = frame_.area.Width() - kCaretWidth - face_->Width(TextOf(line));
  if (room > 0 && frame_.style & ES_RIGHT) return frame_.area.left + room;
  return frame_.area.left - scrolled_;
}

CRect EditLayout::Caret(int position) const {
  CRect caret = RectBetween(LineOf(position), position, position);
  caret.right += kCaretWidth;
  return caret;
}

CRect EditLayout::RectBetween(int line, int begin, int end) const {
  const Line& on = At(line);
  const int left = Left(on);
  const auto x = [&](int position) {
    const int characters = std::clamp(position, on.begin, on.end) - on.begin;
    return left + face_->Width(TextOf(on).substr(0, static_cast<size_t>(characters)));
  };
  return {x(begin), Top(line), x(end), Top(line) + face_->Height()};
}

int EditLayout::PositionAt(CPoint point) const {
  const int row = topLine_ + (point.y - frame_.area.top) / face_->Height();
  const Line& line = At(std::clamp(row, 0, Count() - 1));
  const std::wstring_view text = TextOf(line);
  const int x = point.x - Left(line);
  const size_t character = face_->Fit(text, x);
  if (character == text.size()) return line.end;
  const int left = face_->Width(text.substr(0, character)), right = face_->Width(text.substr(0, character + 1));
  // Chooses the nearer edge: for a character from 10 to 18, x = 15 gives 5 > 3 and the position
  // after it.
  return line.begin + static_cast<int>(character) + (x - left > right - x);
}

void EditLayout::Show(int position) {
  if (frame_.style & ES_MULTILINE) {
    const int line = LineOf(position);
    ScrollTo(std::clamp(topLine_, line - LinesPerPage() + 1, line));
    return;
  }
  const CRect& area = frame_.area;
  const CRect caret = Caret(position);
  if (caret.left < area.left) scrolled_ -= area.left - caret.left;
  if (caret.right > area.right) scrolled_ += caret.right - area.right;
  scrolled_ = std::clamp(scrolled_, 0, std::max(0, face_->Width(text_) + kCaretWidth - area.Width()));
}
