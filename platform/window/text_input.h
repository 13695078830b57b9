// How a window takes text that an input method composes. What is committed comes as WM_CHAR, one for each character.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

// A part of the text being composed. All of it is underlined; the part that is being converted is highlighted too.
struct PreeditPart {
  int start = 0, length = 0;
  bool highlighted = false;
};

class TextInput {
 public:
  virtual ~TextInput() = default;
  // Not a password: an input method shows openly what it composes.
  virtual bool TakesComposedText() const = 0;
  // The text being composed, to be shown at the caret without becoming part of the window's text. Empty: none any more.
  virtual void ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) = 0;
  // Where the caret stands, in client coordinates: the list of candidates opens there.
  virtual CRect GetCaretRect() const = 0;
};

// The input method is on while a window has the focus whose text input takes composed text. The window does not own the
// input; null takes it away.
void SetTextInput(HWND window, TextInput* input);
// The caret has moved without a key or click.
void UpdateTextInput(HWND window);
