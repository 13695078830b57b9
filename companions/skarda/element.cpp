#include "companions/skarda/element.h"

#include <algorithm>

#include "companions/skarda/window.h"

using skin::Kind;

namespace {

// One direction of a place whose parent has grown from `was` to `now`.
void Follow(LONG& low, LONG& high, int was, int now, bool holdsLow, bool holdsHigh) {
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
    : window(window),
      parent(parent),
      kind(style.kind),
      name(style.name),
      text(style.text),
      look(style.look),
      picture(style.picture),
      shows(style.shows),
      hidden(style.hidden),
      disabled(style.disabled),
      checked(style.checked),
      upright(style.upright),
      maximum(style.maximum),
      from(style.from),
      value(style.value),
      place_(style.at),
      within_(parent ? parent->place_.Size() : style.at.Size()),
      hold_(style.hold) {
  for (const skin::ElementStyle& child : style.children)
    children.push_back(std::make_unique<duPlugin>(window, this, child));
}

duPlugin::duPlugin(duPlugin* parent, const duPlugin& model)
    : window(parent->window),
      parent(parent),
      kind(model.kind),
      name(model.name),
      text(model.text),
      look(model.look),
      picture(model.picture),
      shows(model.shows),
      hidden(model.hidden),
      disabled(model.disabled),
      checked(model.checked),
      upright(model.upright),
      maximum(model.maximum),
      from(model.from),
      value(model.value),
      place_(model.place_),
      within_(model.within_),
      hold_(model.hold_) {
  for (const auto& child : model.children) children.push_back(std::make_unique<duPlugin>(this, *child));
}

duPlugin* duPlugin::AddCopy(const duPlugin& model, const duPlugin* reference, int index) {
  auto copy = std::make_unique<duPlugin>(this, model);
  copy->name.Format(L"%s%d", model.name, index);
  const auto below = std::ranges::find_if(children, [&](const auto& child) { return child.get() == reference; });
  return children.insert(below == children.end() ? below : below + 1, std::move(copy))->get();
}

duPlugin* duPlugin::Find(const wchar_t* wanted) {
  if (name == wanted) return this;
  for (const auto& child : children)
    if (duPlugin* found = child->Find(wanted)) return found;
  return nullptr;
}

CRect duPlugin::Rect() const {
  if (!parent) return window.ClientRect();
  const CRect around = parent->Rect();
  if (kind == Kind::Bar) {
    const CRect view = parent->View();
    return upright ? CRect(around.right - place_.Width(), around.top, around.right, view.bottom)
                   : CRect(around.left, around.bottom - place_.Height(), view.right, around.bottom);
  }
  CRect rect = place_;
  Follow(rect.left, rect.right, within_.cx, around.Width(), hold_ & skin::HoldLeft, hold_ & skin::HoldRight);
  Follow(rect.top, rect.bottom, within_.cy, around.Height(), hold_ & skin::HoldTop, hold_ & skin::HoldBottom);
  rect.OffsetRect(around.TopLeft());
  if (parent->kind == Kind::Scroll) rect.OffsetRect(-parent->Scrolled().x, -parent->Scrolled().y);
  return rect;
}

void duPlugin::SetRect(const CRect& rect) {
  if (!parent) return;
  const CRect around = parent->Rect();
  place_ = rect;
  place_.OffsetRect(-around.left, -around.top);
  within_ = around.Size();
}

bool duPlugin::IsVisible() const {
  if (kind == Kind::Bar && parent->GetBar(upright) != this) return false;
  return !hidden && (!parent || parent->IsVisible());
}

bool duPlugin::IsAnswering() const {
  static constexpr Kind answering[] = {Kind::Button, Kind::Check, Kind::Radio,  Kind::Tab,
                                       Kind::Slider, Kind::Bar,   Kind::Caption};
  return !disabled && IsVisible() && std::ranges::count(answering, kind);
}

skin::State duPlugin::GetState() const {
  return {checked, disabled, window.Pressed() == this && window.Hovered() == this, window.Hovered() == this};
}

CSize duPlugin::Content() const {
  const CImage& shown = window.GetPicture(picture);
  CSize size(shown.GetWidth(), shown.GetHeight());
  for (const auto& child : children) {
    if (child->kind == Kind::Bar) continue;
    size.cx = std::max(size.cx, child->place_.right);
    size.cy = std::max(size.cy, child->place_.bottom);
  }
  return size;
}

duPlugin* duPlugin::GetBar(bool wanted) const {
  const CSize content = Content(), room = Rect().Size();
  if (wanted ? content.cy <= room.cy : content.cx <= room.cx) return nullptr;
  for (const auto& child : children)
    if (child->kind == Kind::Bar && child->upright == wanted) return child.get();
  return nullptr;
}

CRect duPlugin::View() const {
  CRect view = Rect();
  if (const duPlugin* bar = GetBar(true)) view.right -= bar->place_.Width();
  if (const duPlugin* bar = GetBar(false)) view.bottom -= bar->place_.Height();
  return view;
}

CPoint duPlugin::Scrolled() const {
  const duPlugin *down = GetBar(true), *across = GetBar(false);
  return {across ? std::min(across->value, across->Range()) : 0, down ? std::min(down->value, down->Range()) : 0};
}

int duPlugin::Range() const {
  if (kind != Kind::Bar) return maximum;
  const CSize content = parent->Content(), view = parent->View().Size();
  return std::max(0, upright ? content.cy - view.cy : content.cx - view.cx);
}

CRect duPlugin::Thumb(int at) const {
  const CRect track = Rect();
  const int length = upright ? track.Height() : track.Width();
  CSize size;
  if (kind == Kind::Bar) {
    const int thumb = std::min(length, std::max(shortestThumb, MulDiv(length, length, length + Range())));
    size = upright ? CSize(track.Width(), thumb) : CSize(thumb, track.Height());
  } else {
    const CImage& picture = window.GetPicture(window.GetLook(*this).Value(L"thumb"));
    size = picture.IsNull() ? CSize(track.Height(), track.Height()) : CSize(picture.GetWidth(), picture.GetHeight());
  }
  const int way = length - (upright ? size.cy : size.cx);
  const int gone = Range() > 0 ? MulDiv(way, std::min(at, Range()), Range()) : 0;
  const CPoint corner = upright ? CPoint(track.left + (track.Width() - size.cx) / 2, track.top + gone)
                                : CPoint(track.left + gone, track.top + (track.Height() - size.cy) / 2);
  return {corner, size};
}

void duPlugin::MoveThumb(CPoint topLeft) {
  const CRect track = Rect(), thumb = Thumb();
  const int way = upright ? track.Height() - thumb.Height() : track.Width() - thumb.Width();
  const int at = upright ? topLeft.y - track.top : topLeft.x - track.left;
  value = way > 0 ? std::clamp(MulDiv(Range(), at, way), 0, Range()) : 0;
}
