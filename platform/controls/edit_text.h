// The text of an edit with its selection and its past: everything that needs no window.
#pragma once

#include <algorithm>
#include <vector>

#include "platform/base/text.h"

namespace standard {

// Positions lie between letters. A line break counts as the letters it has, "\r\n" or "\n", and is never split.
class EditText {
 public:
  const CString& Get() const { return text_; }
  void Set(const CString& text);  // forgets the past; the caret goes to the start

  int Caret() const { return caret_; }
  int Begin() const { return std::min(anchor_, caret_); }  // of the selection
  int End() const { return std::max(anchor_, caret_); }
  bool HasSelection() const { return anchor_ != caret_; }
  CString Selected() const { return text_.Mid(Begin(), End() - Begin()); }
  void Select(int anchor, int caret);
  void SelectWord(int position);  // with the blanks behind it
  void MoveTo(int position, bool select) { Select(select ? anchor_ : position, position); }

  // Replaces the selection. Letters typed one after the other are undone together, until the step ends.
  void Insert(const CString& text, bool typed = false);
  void Delete(int from, int to);
  void EndStep() { typing_ = false; }
  bool Undo();

  int Before(int position) const;  // the neighbouring places where the caret may stand
  int Behind(int position) const;
  int WordBefore(int position) const;  // a line break is a word of its own
  int WordBehind(int position) const;

 private:
  struct State {
    CString text;
    int anchor, caret;
  };
  enum class Letter { kBreak, kBlank, kWord, kSign };

  int Length() const { return text_.GetLength(); }
  Letter KindAt(int position) const;  // beyond both ends: kBreak
  void Remember();                    // for Undo

  CString text_;
  int anchor_ = 0, caret_ = 0;
  std::vector<State> past_;
  bool typing_ = false;
};

}  // namespace standard
