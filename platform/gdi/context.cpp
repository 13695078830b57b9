/*
 * Keeps the device contexts behind the HDC handles: their selected tools, colours, coordinates and
 * clip. Public functions look the context up, hold it by a shared pointer during the call, and
 * change its `now`, which SaveDC and RestoreDC copy to and from a stack. Surface, origin and limit
 * lie outside that state. The effective clip is computed in advance from surface, limit, origin
 * and the caller's own clip, so whoever changes one of these must call UpdateClip afterwards.
 */
#include "platform/gdi/context.h"

#include <utility>

#include "platform/base/handles.h"
#include "platform/gdi/metrics.h"

using namespace gdi;

namespace {
HandleTable<Context>& Contexts() {
  static auto* contexts = new HandleTable<Context>(3);  // never destroyed: threads may draw until the very end
  return *contexts;
}

template <class Kind>
Selected<Kind> Stock(int what) {
  const HGDIOBJ handle = GetStockObject(what);
  return {handle, Find<Kind>(handle)};
}

template <class Kind>
HGDIOBJ Select(Selected<Kind>& place, HGDIOBJ handle, const std::shared_ptr<Tool>& tool) {
  const HGDIOBJ former = place.handle;
  // The new pointer leads to the Kind inside the tool but shares ownership of the whole tool, so
  // deleting the handle while it is selected leaves drawing intact. The caller has checked that
  // the tool holds this Kind; otherwise the pointer would be null.
  place = {handle, std::shared_ptr<const Kind>(tool, std::get_if<Kind>(tool.get()))};
  return former;
}

// Only memory contexts hold a bitmap; the others belong to a window or a picture.
HGDIOBJ SelectBitmap(Context& context, HGDIOBJ handle, const Bitmap& bitmap) {
  const HGDIOBJ former = context.now.bitmap;
  // CreateSurfaceDC leaves the handle null, which is how such contexts refuse a bitmap.
  if (!former) return nullptr;
  context.now.bitmap = handle;
  // Many contexts hold the stock bitmap at once under the same handle. Each gets a fresh surface
  // of one pixel, so that they don't draw on a common one.
  context.surface = handle == GetStockObject(kStockBitmap) ? std::make_shared<Surface>(1, 1) : bitmap.surface;
  context.limit = Shape(CRect(0, 0, context.surface->Width(), context.surface->Height()));
  context.UpdateClip();
  return former;
}

POINT Replace(POINT& place, int x, int y) {
  return std::exchange(place, POINT{x, y});
}
}  // namespace

Context::Context(std::shared_ptr<Surface> surface, POINT origin, Shape limit)
    : surface(std::move(surface)), origin(origin), limit(std::move(limit)) {
  now.pen = Stock<Pen>(BLACK_PEN);
  now.brush = Stock<Brush>(WHITE_BRUSH);
  now.font = Stock<LOGFONT>(SYSTEM_FONT);
  // Comes last, as it reads the members set above. In this body `surface` and `limit` would mean
  // the parameters, which have already been moved from.
  UpdateClip();
}

// With the window origin at 2, 1 and the viewport at 0, 0, the caller's point 3, 1 becomes 1, 0.
CPoint Context::ToDevice(POINT point) const {
  return {point.x - now.window.x + now.viewport.x, point.y - now.window.y + now.viewport.y};
}
CPoint Context::ToSurface(POINT point) const {
  return ToDevice(point) + origin;
}
CRect Context::ToSurface(const RECT& rect) const {
  return {ToSurface(POINT{rect.left, rect.top}), ToSurface(POINT{rect.right, rect.bottom})};
}

// The own clip is in device coordinates, so it is moved by the origin before it is cut with the
// rest. Viewport and window play no part, which is why SetPoint needs no update. The limit is
// always applied, so no own clip can extend it.
void Context::UpdateClip() {
  clip_ = limit & Shape(CRect(0, 0, surface->Width(), surface->Height()));
  if (!now.ownClip) return;
  Shape own = *now.ownClip;
  own.Offset(origin.x, origin.y);
  clip_ = clip_ & own;
}

std::shared_ptr<Context> gdi::FindContext(HDC dc) {
  return Contexts().Find(dc);
}

HDC CreateSurfaceDC(std::shared_ptr<Surface> surface, POINT origin, HRGN clip) {
  if (!surface) return nullptr;
  // Has to read the size before the surface is moved into the context below.
  Shape limit = clip ? GetRegionShape(clip) : Shape(CRect(0, 0, surface->Width(), surface->Height()));
  return Contexts().Add<HDC>(std::make_shared<Context>(std::move(surface), origin, std::move(limit)));
}

HDC CreateCompatibleDC(HDC) {
  auto context = std::make_shared<Context>(std::make_shared<Surface>(1, 1), POINT{}, Shape(CRect(0, 0, 1, 1)));
  // A handle that isn't null marks this as a memory context, to which SelectBitmap may give
  // another surface.
  context->now.bitmap = GetStockObject(kStockBitmap);
  return Contexts().Add<HDC>(std::move(context));
}

BOOL DeleteDC(HDC dc) {
  // Removes the table's reference only; a call still using the context in another thread keeps it
  // alive until it ends.
  return Contexts().Remove(dc) != nullptr;
}

int SaveDC(HDC dc) {
  const auto context = FindContext(dc);
  if (!context) return 0;
  context->saved.push_back(context->now);
  return static_cast<int>(context->saved.size());
}

BOOL RestoreDC(HDC dc, int saved) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const int count = static_cast<int>(context->saved.size());
  // A positive number is the level that SaveDC returned, a negative one counts back from the
  // latest. With three saved states, -1 gives index 2 and 1 gives index 0. The restored state and
  // those after it are dropped.
  const int index = saved < 0 ? count + saved : saved - 1;
  if (index < 0 || index >= count) return FALSE;
  const ContextState& state = context->saved[static_cast<size_t>(index)];
  // Surface and limit are not part of the saved state, so a different bitmap must be selected
  // again to bring them back. This has to happen before `now` is overwritten, because the
  // comparison needs the present handle.
  if (const auto bitmap = Find<Bitmap>(state.bitmap); bitmap && state.bitmap != context->now.bitmap)
    SelectBitmap(*context, state.bitmap, *bitmap);
  context->now = state;
  // Only now, as `state` refers to an element that this destroys.
  context->saved.resize(static_cast<size_t>(index));
  context->UpdateClip();
  return TRUE;
}

int GetDeviceCaps(HDC, int what) {
  switch (what) {
    case LOGPIXELSX:
    case LOGPIXELSY:
      return 96;
    case BITSPIXEL:
      return 32;
    case HORZRES:
      return GetSystemMetrics(SM_CXSCREEN);
    case VERTRES:
      return GetSystemMetrics(SM_CYSCREEN);
  }
  return 0;
}

HGDIOBJ SelectObject(HDC dc, HGDIOBJ object) {
  const auto context = FindContext(dc);
  const auto tool = FindTool(object);
  if (!context || !tool) return nullptr;
  ContextState& now = context->now;
  if (std::get_if<Pen>(tool.get())) return Select(now.pen, object, tool);
  if (std::get_if<Brush>(tool.get())) return Select(now.brush, object, tool);
  if (std::get_if<LOGFONT>(tool.get())) return Select(now.font, object, tool);
  if (const Bitmap* bitmap = std::get_if<Bitmap>(tool.get())) return SelectBitmap(*context, object, *bitmap);
  // Whatever is left is treated as a region. As in Windows, the result is then the kind of the
  // clip in place of a former handle.
  return reinterpret_cast<HGDIOBJ>(static_cast<intptr_t>(SelectClipRgn(dc, static_cast<HRGN>(object))));
}

// --- Colours and modes

int SetBkMode(HDC dc, int mode) {
  const auto context = FindContext(dc);
  return context ? std::exchange(context->now.backgroundMode, mode) : 0;
}
COLORREF SetBkColor(HDC dc, COLORREF colour) {
  const auto context = FindContext(dc);
  // Black is 0, so a failure needs a value that is no colour.
  return context ? std::exchange(context->now.backgroundColour, colour) : CLR_INVALID;
}
COLORREF GetBkColor(HDC dc) {
  const auto context = FindContext(dc);
  return context ? context->now.backgroundColour : CLR_INVALID;
}
COLORREF SetTextColor(HDC dc, COLORREF colour) {
  const auto context = FindContext(dc);
  return context ? std::exchange(context->now.textColour, colour) : CLR_INVALID;
}
COLORREF GetTextColor(HDC dc) {
  const auto context = FindContext(dc);
  return context ? context->now.textColour : CLR_INVALID;
}
int SetStretchBltMode(HDC dc, int mode) {
  const auto context = FindContext(dc);
  return context ? std::exchange(context->now.stretchMode, mode) : 0;
}

int GetStretchBltMode(HDC dc) {
  const auto context = FindContext(dc);
  return context ? context->now.stretchMode : 0;
}

// --- Clip and coordinates

int GetClipBox(HDC dc, RECT* box) {
  const auto context = FindContext(dc);
  if (!context) return ERROR_REGION;
  const Shape& clip = context->Clip();
  // The caller's point 0, 0 on the surface. Subtracting it brings the box back to the caller's
  // coordinates: with the origin at 2, 1 the box 2, 1, 5, 3 becomes 0, 0, 3, 2.
  const CPoint zero = context->ToSurface(POINT{});
  *box = clip.Box();
  if (clip.IsEmpty()) return NULLREGION;
  OffsetRect(box, -zero.x, -zero.y);
  return clip.Rects().size() == 1 ? SIMPLEREGION : COMPLEXREGION;
}

// Without a value the own clip is lifted and the limit alone applies; an empty shape, by contrast,
// blocks all drawing.
static int SetClip(Context& context, std::optional<Shape> clip) {
  context.now.ownClip = std::move(clip);
  context.UpdateClip();
  return context.Clip().IsEmpty() ? NULLREGION : context.Clip().Rects().size() == 1 ? SIMPLEREGION : COMPLEXREGION;
}

int SelectClipRgn(HDC dc, HRGN region) {
  const auto context = FindContext(dc);
  if (!context) return ERROR_REGION;
  if (!region) return SetClip(*context, std::nullopt);
  const auto shape = Find<Shape>(region);
  // The shape is copied, so the caller may change or delete the region afterwards.
  return shape ? SetClip(*context, *shape) : ERROR_REGION;
}

// The clip in device coordinates: the context's own, or else all that it may change.
static Shape CurrentClip(const Context& context) {
  Shape clip = context.Clip();
  clip.Offset(-context.origin.x, -context.origin.y);
  return clip;
}
static Shape DeviceRect(const Context& context, int left, int top, int right, int bottom) {
  return Shape(CRect(context.ToDevice(POINT{left, top}), context.ToDevice(POINT{right, bottom})));
}

int IntersectClipRect(HDC dc, int left, int top, int right, int bottom) {
  const auto context = FindContext(dc);
  if (!context) return ERROR_REGION;
  // Starts from the present clip, so repeated calls can only shrink it: 0, 0, 3, 3 and then 2, 1,
  // 9, 9 leave 2, 1, 3, 3.
  return SetClip(*context, CurrentClip(*context) & DeviceRect(*context, left, top, right, bottom));
}
int ExcludeClipRect(HDC dc, int left, int top, int right, int bottom) {
  const auto context = FindContext(dc);
  if (!context) return ERROR_REGION;
  return SetClip(*context, CurrentClip(*context) - DeviceRect(*context, left, top, right, bottom));
}

// `place` selects which point of the state to replace. The clip needs no update, because it is
// kept in device coordinates and stays where it is when an origin moves.
static BOOL SetPoint(HDC dc, POINT ContextState::*place, int x, int y, POINT* former) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const POINT old = Replace(context->now.*place, x, y);
  if (former) *former = old;
  return TRUE;
}
BOOL SetViewportOrgEx(HDC dc, int x, int y, POINT* former) {
  return SetPoint(dc, &ContextState::viewport, x, y, former);
}
BOOL SetWindowOrgEx(HDC dc, int x, int y, POINT* former) {
  return SetPoint(dc, &ContextState::window, x, y, former);
}
BOOL MoveToEx(HDC dc, int x, int y, POINT* former) {
  // Stored as given, in the caller's coordinates, without conversion to the device.
  return SetPoint(dc, &ContextState::at, x, y, former);
}
