// The contents of a style file: fonts, looks, and windows as trees of elements. README.md explains its words.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/base/geometry.h"
#include "platform/gdi/objects.h"

namespace skin {

enum class Kind { Window, Group, Text, Picture, Button, Check, Radio, Tab, Slider, Scroll, Bar, Place, Caption, Combo };

// Widths of four margins, written as "left,top,right,bottom".
struct Edges {
  int left = 0, top = 0, right = 0, bottom = 0;
};
Edges ReadEdges(const CString& text);

struct State {
  bool checked = false, disabled = false, pressed = false, hovered = false;
};

// The values of a look, as written. A value can be given for a state: `text.checked.hover`, `text.checked`,
// `text.hover`, `text`; the first one that exists is used.
class Look {
 public:
  void Set(const CString& key, const CString& value) { values_[key] = value; }
  CString Value(const wchar_t* key, State state = {}) const;  // empty if there is none

 private:
  std::map<CString, CString> values_;
};

// The edges of its parent to which an element keeps its distance. Two opposite ones stretch it; without any it stays in
// the middle.
enum : unsigned { HoldLeft = 1, HoldTop = 2, HoldRight = 4, HoldBottom = 8 };

struct Element {
  Kind kind = Kind::Group;
  CString name, text, look, picture;
  CString shows;  // the group that a tab button opens
  CRect at;       // in the parent
  unsigned hold = HoldLeft | HoldTop;
  bool hidden = false, disabled = false, checked = false;
  bool vertical = false;         // for a bar
  int maximum = 100, value = 0;  // for a slider; a bar's value is how far it has scrolled
  int from = 0;                  // the value at which the filled part begins
};

struct ElementStyle : Element {
  std::vector<ElementStyle> children;
};

struct WindowStyle : ElementStyle {
  // True: the window gets the size of `at`. False: `at` is only the size for which the places are written.
  bool sized = false;
  int corner = 0;  // radius of the window's corners
};

struct Style {
  std::map<CString, WindowStyle> windows;
  std::map<CString, Look> looks;
  std::map<CString, LOGFONT> fonts;
  std::map<CString, CString> pictures;  // by name: a number of the skin library, or a file
};

// Nothing if it cannot be read; the log gives the reason.
std::optional<Style> ReadStyle(const wchar_t* path);

}  // namespace skin
