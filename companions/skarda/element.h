// An element of an attached window: what the style says of it, and what has become of it.
#pragma once

#include <memory>
#include <vector>

#include "companions/skarda/skarda.h"
#include "companions/skarda/style.h"

class SkinWindow;

class duPlugin {
 public:
  duPlugin(SkinWindow& window, duPlugin* parent, const skin::ElementStyle& style);
  duPlugin(duPlugin* parent, const duPlugin& model);

  SkinWindow& window;
  duPlugin* parent;
  skin::Kind kind;
  CString name, text, look, picture, shows;
  bool hidden, disabled, checked;
  const bool upright;
  const int maximum, from;
  int value;                                        // a slider's position; how far a bar has scrolled
  std::vector<std::unique_ptr<duPlugin>> children;  // bottom first
  HWND hosted = nullptr;

  duPlugin* Find(const wchar_t* wanted);  // here or below
  template <class Visit>
  void ForEach(const Visit& visit) {  // this one, then those below
    visit(*this);
    for (const auto& child : children) child->ForEach(visit);
  }

  // A copy named model + index, above `reference` (null: on top).
  duPlugin* AddCopy(const duPlugin& model, const duPlugin* reference, int index);

  CRect Rect() const;  // in the window's client area
  void SetRect(const CRect& rect);
  bool IsVisible() const;    // with all its parents
  bool IsAnswering() const;  // to the mouse: visible, enabled and of a kind that does
  skin::State GetState() const;

  // Scroll areas: the part that shows the content, and how far it has moved up and left.
  CRect View() const;
  CSize Content() const;
  CPoint Scrolled() const;

  // Sliders and bars: `value` runs from 0 to Range, and its thumb along the element.
  int Range() const;
  CRect Thumb() const { return Thumb(value); }
  CRect Thumb(int at) const;
  void MoveThumb(CPoint topLeft);  // to the value whose thumb stands there

 private:
  duPlugin* GetBar(bool wanted) const;  // of a scroll area; null when everything is seen
  CRect place_;                         // in the parent, when that was `within_` large
  CSize within_;
  unsigned hold_;
};
