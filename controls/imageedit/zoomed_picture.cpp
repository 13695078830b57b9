/*
 * Draws the visible part of a scaled picture from a copy that is already halved as often as the
 * target size allows. Draw picks that copy through GetVersionFor, maps the visible part back to
 * its pixels on each axis, and leaves the remaining scaling to GDI+. Copies stay in the map until
 * Set or Clear.
 */
#include "controls/imageedit/zoomed_picture.h"

#include <cmath>

#include "platform/picture/scale.h"

namespace controls {

namespace {

// For one axis: the whole pixels of the picture that cover `begin` to `end`, and where they are drawn.
struct AxisMapping {
  int from, fromEnd, to, toEnd;

  AxisMapping(int picture, int placeBegin, int placeEnd, int begin, int end) {
    const double ratio = static_cast<double>(picture) / (placeEnd - placeBegin);
    // Rounds outwards to whole source pixels and then places exactly these. With 100 pixels drawn
    // from 0 to 400, the part from 10 to 50 needs pixels 2 to 13, drawn from 8 to 52.
    from = static_cast<int>(std::floor((begin - placeBegin) * ratio));
    fromEnd = std::min(picture, static_cast<int>(std::ceil((end - placeBegin) * ratio)));
    to = placeBegin + static_cast<int>(std::lround(from / ratio));
    toEnd = placeBegin + static_cast<int>(std::lround(fromEnd / ratio));
  }
};

}  // namespace

const Gdiplus::Bitmap& ZoomedPicture::GetVersionFor(CSize size) {
  const SharedPixels whole = versions_.at(0).GetPixels();
  // 1000 x 800 drawn at 200 x 200 gives 2: 250 x 200 still suffices, 125 x 100 does not. Both
  // sides of `size` must be positive, which Draw ensures.
  int halvings = 0;
  while (whole->width >> (halvings + 1) >= size.cx && whole->height >> (halvings + 1) >= size.cy) ++halvings;
  // Set stores key 0, so there is a predecessor.
  const auto larger = std::prev(versions_.upper_bound(halvings));  // the version itself, or the next larger one
  if (larger->first == halvings) return larger->second;
  const SharedPixels pixels = larger->second.GetPixels();
  const CSize smaller(whole->width >> halvings, whole->height >> halvings);
  const auto version = std::make_shared<Pixels>(Scale(*pixels, CRect(0, 0, pixels->width, pixels->height), smaller));
  return versions_.emplace(halvings, version).first->second;
}

void ZoomedPicture::Draw(Gdiplus::Graphics& graphics, const CRect& place, const CRect& area) {
  const CRect seen = place & area;
  if (versions_.empty() || seen.IsRectEmpty()) return;
  const Gdiplus::Bitmap& picture = GetVersionFor(place.Size());
  const AxisMapping x(static_cast<int>(picture.GetWidth()), place.left, place.right, seen.left, seen.right);
  const AxisMapping y(static_cast<int>(picture.GetHeight()), place.top, place.bottom, seen.top, seen.bottom);
  graphics.SetInterpolationMode(Gdiplus::InterpolationModeHighQualityBicubic);
  graphics.DrawImage(&picture, Gdiplus::Rect{x.to, y.to, x.toEnd - x.to, y.toEnd - y.to}, x.from, y.from,
                     x.fromEnd - x.from, y.fromEnd - y.from);
}

}  // namespace controls
