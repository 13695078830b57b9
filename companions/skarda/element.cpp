/*
 * Keeps the tree of a window's elements and works out places, scrolling and thumbs from it. No
 * rectangle is stored as a result: `Rect` starts from `at` and asks the parents up to the window
 * each time, so a new window size or scroll value takes effect with the next call. Scroll areas
 * and their bars depend on each other: the area's content and view give a bar its range, and the
 * bar's value moves the area's children.
 */
#include "companions/skarda/element.h"

#include <algorithm>

#include "companions/skarda/window.h"

using skin::Kind;

namespace {

// Moves or stretches one direction of a place after the parent's size has changed from `was` to `now`.
void AdjustToParent(LONG& low, LONG& high, int was, int now, bool holdsLow, bool holdsHigh) {
  // If the parent grows from 100 to 140, a place from 10 to 30 becomes 10 to 70 when both sides
  // are held, stays when only the low one is, moves to 50 to 70 when only the high one is, and to
  // 30 to 50 when neither is.
  const int grown = now - was;
  if (holdsLow && holdsHigh) {
    high += grown;
  } else if (!holdsLow) {
    const int step = holdsHigh ? grown : grown / 2;
    low += step, high += step;
  }
}

constexpr int shortestThumb = 24;

}  // namespace

duPlugin::duPlugin(SkinWindow& window, duPlugin* parent, const skin::ElementStyle& style)
    : skin::Element(style), window(window), parent(parent), within_(parent ? parent->at.Size() : at.Size()) {
  // Children keep a pointer to this object, so it must stay at its address; `unique_ptr` sees to
  // that when the vector grows.
  for (const skin::ElementStyle& child : style.children)
    children.push_back(std::make_unique<duPlugin>(window, this, child));
}

// Copies the description, the current state in it and the entries, but not `hosted`, which stays
// null. The window is that of the new parent.
duPlugin::duPlugin(duPlugin* parent, const duPlugin& model)
    : skin::Element(model), window(parent->window), parent(parent), entries(model.entries), within_(model.within_) {
  for (const auto& child : model.children) children.push_back(std::make_unique<duPlugin>(this, *child));
}

duPlugin* duPlugin::AddCopy(const duPlugin& model, const duPlugin* reference, int index) {
  // Finished before `children` changes, so the model may itself be one of them. Only the top of
  // the copy gets a new name; elements below keep theirs, so look for them from the copy.
  auto copy = std::make_unique<duPlugin>(this, model);
  copy->name.Format(L"%s%d", model.name, index);
  const auto below = std::ranges::find_if(children, [&](const auto& child) { return child.get() == reference; });
  return children.insert(below == children.end() ? below : below + 1, std::move(copy))->get();
}

duPlugin* duPlugin::Find(const wchar_t* wanted) {
  if (name == wanted) return this;
  // The first match counts, and children are searched from the bottom up.
  for (const auto& child : children)
    if (duPlugin* found = child->Find(wanted)) return found;
  return nullptr;
}

CRect duPlugin::Rect() const {
  if (!parent) return window.ClientRect();
  const CRect around = parent->Rect();
  if (kind == Kind::Bar) {
    // Only the thickness of a bar comes from `at`. Each bar ends where the view does, which leaves
    // the corner free when both are shown.
    const CRect view = parent->View();
    return vertical ? CRect(around.right - at.Width(), around.top, around.right, view.bottom)
                    : CRect(around.left, around.bottom - at.Height(), view.right, around.bottom);
  }
  CRect rect = at;
  AdjustToParent(rect.left, rect.right, within_.cx, around.Width(), hold & skin::HoldLeft, hold & skin::HoldRight);
  AdjustToParent(rect.top, rect.bottom, within_.cy, around.Height(), hold & skin::HoldTop, hold & skin::HoldBottom);
  return rect + parent->Origin();
}

CPoint duPlugin::Origin() const {
  const CPoint corner = Rect().TopLeft();
  return kind == Kind::Scroll ? corner - Scrolled() : corner;
}

void duPlugin::SetRect(const CRect& rect) {
  if (!parent) return;
  const CPoint origin = parent->Origin();
  // The reverse of `Rect`. With `within_` set to the parent's present size, nothing has grown, and
  // `Rect` returns this place until the parent changes.
  at = rect + CPoint(-origin.x, -origin.y);
  within_ = parent->Rect().Size();
}

bool duPlugin::IsVisible() const {
  if (kind == Kind::Bar && parent->GetBar(vertical) != this) return false;
  return !hidden && (!parent || parent->IsVisible());
}

bool duPlugin::IsAnswering() const {
  static constexpr Kind answering[] = {Kind::Button, Kind::Check, Kind::Radio,   Kind::Tab,
                                       Kind::Slider, Kind::Bar,   Kind::Caption, Kind::Combo};
  return !disabled && IsVisible() && std::ranges::count(answering, kind);
}

skin::State duPlugin::GetState() const {
  // An element looks pressed only while the mouse is still over it.
  return {checked, disabled, window.Pressed() == this && window.Hovered() == this, window.Hovered() == this};
}

CSize duPlugin::Content() const {
  const CImage& shown = window.GetPicture(picture);
  CSize size(shown.GetWidth(), shown.GetHeight());
  // Bars are left out because they are placed by the view, which itself depends on this size.
  for (const auto& child : children) {
    if (child->kind == Kind::Bar) continue;
    size.cx = std::max(size.cx, child->at.right);
    size.cy = std::max(size.cy, child->at.bottom);
  }
  return size;
}

// A bar takes room, which may make the other bar necessary, too.
duPlugin* duPlugin::GetBar(bool isVertical) const {
  duPlugin *across = nullptr, *down = nullptr;
  for (const auto& child : children)
    if (child->kind == Kind::Bar) (child->vertical ? down : across) = child.get();
  // With room for 100 by 100, content of 95 by 120 and bars 10 thick, the vertical bar leaves a
  // width of 90, so the horizontal one is needed as well. The bars' `at` is used because their
  // `Rect` would call this method again without end.
  const CSize content = Content(), room = Rect().Size();
  const int below = across && content.cx > room.cx ? across->at.Height() : 0;
  const int beside = down && content.cy > room.cy ? down->at.Width() : 0;
  if (isVertical) return content.cy > room.cy - below ? down : nullptr;
  return content.cx > room.cx - beside ? across : nullptr;
}

CRect duPlugin::View() const {
  CRect view = Rect();
  if (const duPlugin* bar = GetBar(true)) view.right -= bar->at.Width();
  if (const duPlugin* bar = GetBar(false)) view.bottom -= bar->at.Height();
  return view;
}

CSize duPlugin::Scrolled() const {
  const duPlugin *down = GetBar(true), *across = GetBar(false);
  // A value may exceed the range after the window has grown or the content has shrunk.
  return {across ? std::min(across->value, across->Range()) : 0, down ? std::min(down->value, down->Range()) : 0};
}

int duPlugin::Range() const {
  if (kind != Kind::Bar) return maximum;
  const CSize content = parent->Content(), view = parent->View().Size();
  return std::max(0, vertical ? content.cy - view.cy : content.cx - view.cx);
}

CRect duPlugin::Thumb(int value) const {
  const CRect track = Rect();
  const int length = vertical ? track.Height() : track.Width();
  CSize size;
  if (kind == Kind::Bar) {
    // The thumb's share of the track is that of the view in the content: a track of 200 with a
    // range of 600 gives 200 * 200 / 800 = 50. Long content would make it tiny, hence the lower
    // limit.
    const int thumb = std::min(length, std::max(shortestThumb, MulDiv(length, length, length + Range())));
    size = vertical ? CSize(track.Width(), thumb) : CSize(thumb, track.Height());
  } else {
    const CImage& picture = window.GetPicture(window.GetLook(*this).Value(L"thumb"));
    size = picture.IsNull() ? CSize(track.Height(), track.Height()) : CSize(picture.GetWidth(), picture.GetHeight());
  }
  const int travel = length - (vertical ? size.cy : size.cx);
  // With a travel of 150 and a range of 600, the value 300 moves the thumb by 75.
  const int moved = Range() > 0 ? MulDiv(travel, std::min(value, Range()), Range()) : 0;
  const CPoint corner = vertical ? CPoint(track.left + (track.Width() - size.cx) / 2, track.top + moved)
                                 : CPoint(track.left + moved, track.top + (track.Height() - size.cy) / 2);
  return {corner, size};
}

int duPlugin::ValueOf(CPoint thumb) const {
  const CRect track = Rect(), now = Thumb();
  // In that example 301 also gives 75, which would turn back into 300. A thumb that has not moved
  // therefore keeps its value.
  if (vertical ? thumb.y == now.top : thumb.x == now.left) return value;  // a pixel may stand for several values
  const int travel = vertical ? track.Height() - now.Height() : track.Width() - now.Width();
  const int moved = vertical ? thumb.y - track.top : thumb.x - track.left;
  // The mouse may drag the thumb beyond the ends. Without any travel, the only value is 0.
  return travel > 0 ? std::clamp(MulDiv(Range(), moved, travel), 0, Range()) : 0;
}
