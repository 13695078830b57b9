#include "platform/controls/edit_text.h"

#include <algorithm>
#include <cwctype>

using namespace standard;

EditText::Letter EditText::KindAt(int position) const {
  if (position < 0 || position >= Length()) return Letter::kBreak;
  const wchar_t letter = text_.GetAt(position);
  if (letter == L'\r' || letter == L'\n') return Letter::kBreak;
  if (std::iswspace(static_cast<wint_t>(letter))) return Letter::kBlank;
  const bool joins = letter >= 0x80 || letter == L'_' || std::iswalnum(static_cast<wint_t>(letter));
  return joins ? Letter::kWord : Letter::kSign;
}

void EditText::Set(const CString& text) {
  text_ = text;
  anchor_ = caret_ = 0;
  past_.clear();
  typing_ = false;
}

void EditText::Select(int anchor, int caret) {
  anchor_ = std::clamp(anchor, 0, Length());
  caret_ = std::clamp(caret, 0, Length());
  typing_ = false;
}

void EditText::SelectWord(int position) {
  const bool atEnd = KindAt(position) == Letter::kBreak;
  if (atEnd && KindAt(position - 1) == Letter::kBreak) return MoveTo(position, false);  // an empty line
  const int begin = WordBefore(atEnd ? position : position + 1);
  Select(begin, WordBehind(begin));
}

void EditText::Remember() {
  constexpr size_t kMostSteps = 100;
  past_.push_back({text_, anchor_, caret_});
  if (past_.size() > kMostSteps) past_.erase(past_.begin());
}

void EditText::Insert(const CString& text, bool typed) {
  if (!typed || !typing_) Remember();
  const int begin = Begin();
  text_.replace(static_cast<size_t>(begin), static_cast<size_t>(End() - begin), text);
  anchor_ = caret_ = begin + text.GetLength();
  typing_ = typed;
}

void EditText::Delete(int from, int to) {
  if (from == to) return;
  Remember();
  text_.Delete(from, to - from);
  anchor_ = caret_ = from;
  typing_ = false;
}

bool EditText::Undo() {
  if (past_.empty()) return false;
  text_ = past_.back().text, anchor_ = past_.back().anchor, caret_ = past_.back().caret;
  past_.pop_back();
  typing_ = false;
  return true;
}

int EditText::Before(int position) const {
  if (position <= 0) return 0;
  const bool wholeBreak = position >= 2 && text_.GetAt(position - 2) == L'\r' && text_.GetAt(position - 1) == L'\n';
  return position - (wholeBreak ? 2 : 1);
}

int EditText::Behind(int position) const {
  if (position >= Length()) return Length();
  const bool wholeBreak = text_.Mid(position, 2) == L"\r\n";
  return position + (wholeBreak ? 2 : 1);
}

int EditText::WordBefore(int position) const {
  const int from = position;
  while (KindAt(position - 1) == Letter::kBlank) --position;
  const Letter kind = KindAt(position - 1);
  if (kind == Letter::kBreak) return position < from ? position : Before(position);
  while (KindAt(position - 1) == kind) --position;
  return position;
}

int EditText::WordBehind(int position) const {
  const Letter kind = KindAt(position);
  if (kind == Letter::kBreak) return Behind(position);
  while (KindAt(position) == kind) ++position;
  while (KindAt(position) == Letter::kBlank) ++position;
  return position;
}
