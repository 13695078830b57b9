// The text of an edit with its selection and its undo steps: everything that needs no window.
#pragma once

#include <algorithm>
#include <vector>

#include "platform/base/text.h"

namespace standard {

// Positions lie between characters. A line break counts as one or two characters, "\n" or "\r\n", and is never split.
class EditText {
 public:
  const CString& Get() const { return text_; }
  void Set(const CString& text);  // clears the undo steps; the caret goes to the start

  int Caret() const { return caret_; }
  int Begin() const { return std::min(anchor_, caret_); }  // of the selection
  int End() const { return std::max(anchor_, caret_); }
  bool HasSelection() const { return anchor_ != caret_; }
  CString Selected() const { return text_.Mid(Begin(), End() - Begin()); }
  void Select(int anchor, int caret);
  void SelectWord(int position);  // with the blanks after it
  void MoveTo(int position, bool select) { Select(select ? anchor_ : position, position); }

  // Replaces the selection. Characters typed one after the other are undone together, until the step ends.
  void Insert(const CString& text, bool typed = false);
  void Delete(int from, int to);
  void EndStep() { typing_ = false; }
  bool Undo();

  int Before(int position) const;  // the previous and the next place where the caret may stand
  int After(int position) const;
  int WordBefore(int position) const;  // a line break is a word of its own
  int WordAfter(int position) const;

 private:
  struct State {
    CString text;
    int anchor, caret;
  };
  enum class Kind { kBreak, kBlank, kWord, kPunctuation };

  int Length() const { return text_.GetLength(); }
  Kind KindAt(int position) const;  // beyond both ends: kBreak
  void AddUndoStep();               // for Undo to restore

  CString text_;
  int anchor_ = 0, caret_ = 0;
  std::vector<State> undoSteps_;
  bool typing_ = false;
};

}  // namespace standard
