/*
 * Changes a string at a selection given by two positions, and keeps whole copies of earlier states
 * for undo. Insert and Delete store the state before they alter it, and Undo puts the latest one
 * back. While typing_ is set, typed characters join the step already stored; selecting, deleting
 * or undoing ends that. The word functions rest on KindAt, which reports a break outside the text,
 * so their loops stop at both ends.
 */
#include "platform/controls/edit_text.h"

#include <algorithm>
#include <cwctype>

using namespace standard;

EditText::Kind EditText::KindAt(int position) const {
  if (position < 0 || position >= Length()) return Kind::kBreak;
  const wchar_t character = text_.GetAt(position);
  if (character == L'\r' || character == L'\n') return Kind::kBreak;
  if (std::iswspace(static_cast<wint_t>(character))) return Kind::kBlank;
  // Everything from 0x80 on that is not a space joins a word, so a run of Chinese characters
  // counts as one.
  const bool joins = character >= 0x80 || character == L'_' || std::iswalnum(static_cast<wint_t>(character));
  return joins ? Kind::kWord : Kind::kPunctuation;
}

void EditText::Set(const CString& text) {
  text_ = text;
  anchor_ = caret_ = 0;
  undoSteps_.clear();
  typing_ = false;
}

void EditText::Select(int anchor, int caret) {
  anchor_ = std::clamp(anchor, 0, Length());
  caret_ = std::clamp(caret, 0, Length());
  typing_ = false;
}

void EditText::SelectWord(int position) {
  const bool atEnd = KindAt(position) == Kind::kBreak;
  if (atEnd && KindAt(position - 1) == Kind::kBreak) return MoveTo(position, false);  // an empty line
  // Starting one further finds the word that contains the position: in "one two", 4 leads to
  // WordBefore(5) = 4 and the selection 4 to 7. The blank at 3 belongs to the word before it and
  // selects 0 to 4.
  const int begin = WordBefore(atEnd ? position : position + 1);
  Select(begin, WordAfter(begin));
}

void EditText::AddUndoStep() {
  constexpr size_t kMaxSteps = 100;
  undoSteps_.push_back({text_, anchor_, caret_});
  if (undoSteps_.size() > kMaxSteps) undoSteps_.erase(undoSteps_.begin());
}

void EditText::Insert(const CString& text, bool typed) {
  if (!typed || !typing_) AddUndoStep();
  const int begin = Begin();
  text_.replace(static_cast<size_t>(begin), static_cast<size_t>(End() - begin), text);
  anchor_ = caret_ = begin + text.GetLength();
  typing_ = typed;
}

void EditText::Delete(int from, int to) {
  // Needs from <= to. An empty range stores no step, so a key that deletes nothing costs no undo.
  if (from == to) return;
  AddUndoStep();
  text_.Delete(from, to - from);
  anchor_ = caret_ = from;
  typing_ = false;
}

bool EditText::Undo() {
  if (undoSteps_.empty()) return false;
  text_ = undoSteps_.back().text, anchor_ = undoSteps_.back().anchor, caret_ = undoSteps_.back().caret;
  undoSteps_.pop_back();
  typing_ = false;
  return true;
}

int EditText::Before(int position) const {
  if (position <= 0) return 0;
  const bool wholeBreak = position >= 2 && text_.GetAt(position - 2) == L'\r' && text_.GetAt(position - 1) == L'\n';
  return position - (wholeBreak ? 2 : 1);
}

int EditText::After(int position) const {
  if (position >= Length()) return Length();
  const bool wholeBreak = text_.Mid(position, 2) == L"\r\n";
  return position + (wholeBreak ? 2 : 1);
}

int EditText::WordBefore(int position) const {
  const int from = position;
  while (KindAt(position - 1) == Kind::kBlank) --position;
  const Kind kind = KindAt(position - 1);
  // Blanks at the start of a line are a step of their own; only directly behind a break is the
  // break itself crossed.
  if (kind == Kind::kBreak) return position < from ? position : Before(position);
  while (KindAt(position - 1) == kind) --position;
  return position;
}

int EditText::WordAfter(int position) const {
  const Kind kind = KindAt(position);
  if (kind == Kind::kBreak) return After(position);
  while (KindAt(position) == kind) ++position;
  while (KindAt(position) == Kind::kBlank) ++position;
  return position;
}
