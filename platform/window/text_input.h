// How a window shows text that an input method composes. Committed text arrives as WM_CHAR, one for each character.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

// A part of the text being composed. All parts are underlined; the one that is being converted is also highlighted.
struct PreeditPart {
  int start = 0, length = 0;
  bool highlighted = false;
};

class TextInput {
 public:
  virtual ~TextInput() = default;
  // False in read-only fields, and for passwords, since an input method shows what is typed.
  virtual bool CanCompose() const = 0;
  // The text being composed, to be shown at the caret but not yet part of the window's text. Empty: it has ended.
  virtual void ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) = 0;
  // The caret in client coordinates, where the input method opens its list.
  virtual CRect GetCaretRect() const = 0;
};

// Sets how a window takes composed text; null: not at all. The input method is on while the focused window's
// `CanCompose` is true. The window does not own `input`.
void SetTextInput(HWND window, TextInput* input);
// Call it when the caret has moved without a key or click.
void UpdateTextInput(HWND window);
