// An element of an attached window: its description in the style, and its current state.
#pragma once

#include <memory>
#include <vector>

#include "companions/skarda/skarda.h"
#include "companions/skarda/style.h"

class SkinWindow;

class duPlugin : public skin::Element {
 public:
  duPlugin(SkinWindow& window, duPlugin* parent, const skin::ElementStyle& style);
  duPlugin(duPlugin* parent, const duPlugin& model);

  SkinWindow& window;
  duPlugin* const parent;
  std::vector<std::unique_ptr<duPlugin>> children;  // bottom first
  std::vector<CString> entries;                     // of a combo box
  HWND hosted = nullptr;

  duPlugin* Find(const wchar_t* wanted);  // here or below
  template <class Visit>
  void ForEach(const Visit& visit) {  // this element, then those below
    visit(*this);
    for (const auto& child : children) child->ForEach(visit);
  }

  // A copy named model + index, above `reference` (null: on top).
  duPlugin* AddCopy(const duPlugin& model, const duPlugin* reference, int index);

  CRect Rect() const;  // in the coordinates of the window's client area
  void SetRect(const CRect& rect);
  bool IsVisible() const;    // with all its parents
  bool IsAnswering() const;  // reacts to the mouse: visible, enabled, and of a kind that can
  skin::State GetState() const;

  // Scroll areas: the part that shows the content, and how far it has moved up and left.
  CRect View() const;
  CSize Scrolled() const;

  // Sliders and bars: `value` runs from 0 to Range, and its thumb along the element.
  bool Slides() const { return kind == skin::Kind::Slider || kind == skin::Kind::Bar; }
  int Range() const;
  CRect Thumb() const { return Thumb(value); }
  CRect Thumb(int value) const;
  int ValueOf(CPoint thumb) const;  // the value that puts the thumb's corner there

 private:
  CPoint Origin() const;  // the point from which the places of its children are measured
  CSize Content() const;
  duPlugin* GetBar(bool isVertical) const;  // of a scroll area; null if it is not needed

  CSize within_;  // the parent's size for which `at` was written
};
