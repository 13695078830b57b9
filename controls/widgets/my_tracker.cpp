/*
 * Lets the user move and resize a rectangle with the mouse. Hit tests turn a point into a handle
 * code, which picks a cursor or starts a drag. TrackHandle then runs a message loop of its own
 * until the drag ends, and changes m_rect in place through pointers to its edges. The rectangle
 * may be inverted, with a negative width or height: handle codes name the edges of m_rect, and
 * NormalizeHit turns them into the places seen on the screen. The cursors are shared by all
 * trackers.
 */
#include "controls/widgets/my_tracker.h"

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <utility>

#include "platform/window/queue.h"

namespace controls {

namespace {

// If no library has the cursor, the system's is used.
HCURSOR LoadTrackerCursor(UINT id) {
  static constexpr struct {
    UINT id;
    const wchar_t* const& desktop;
  } kCursors[] = {
      {30983, IDC_SIZENWSE}, {30984, IDC_SIZENESW}, {30985, IDC_SIZENS},  {30986, IDC_SIZEWE},
      {30987, IDC_SIZEALL},  {30988, IDC_SIZEALL},  {8066, IDC_SIZENWSE}, {8067, IDC_SIZENESW},
      {8068, IDC_SIZEALL},   {8069, IDC_SIZEWE},    {8070, IDC_SIZENS},
  };
  const wchar_t* name = MAKEINTRESOURCE(id);
  if (const HINSTANCE module = AfxFindResourceHandle(name, RT_GROUP_CURSOR)) {
    if (const HCURSOR cursor = ::LoadCursor(module, name)) return cursor;
  }
  for (const auto& each : kCursors)
    if (each.id == id) return ::LoadCursor(nullptr, each.desktop);
  return nullptr;
}

constexpr int kOutsideMiddle = 9;  // used only in the table of cursors

struct Cursors {
  HCURSOR vertical, horizontal, falling, rising, move, outside;

  HCURSOR Of(int hit) const {
    // In the order of the handle codes: corners clockwise from the top left, sides clockwise from
    // the top, the middle, and kOutsideMiddle. Opposite handles share a cursor. hitNothing is −1,
    // so callers must sort it out first.
    const HCURSOR table[] = {falling,    rising,   falling,    rising, vertical,
                             horizontal, vertical, horizontal, move,   outside};
    return table[hit];
  }
};

Cursors& SharedCursors() {
  static Cursors cursors = {LoadTrackerCursor(30985), LoadTrackerCursor(30986), LoadTrackerCursor(30983),
                            LoadTrackerCursor(30984), LoadTrackerCursor(30987), LoadTrackerCursor(30988)};
  return cursors;
}

CRect Normalized(CRect rect) {
  rect.NormalizeRect();
  return rect;
}

std::optional<CPoint> MouseOn(CWnd* window, UINT hitTest) {
  if (hitTest != HTCLIENT) return {};
  CPoint point;
  GetCursorPos(&point);
  window->ScreenToClient(&point);
  return point;
}

// Thin diagonals, 4 pixels apart.
void Hatch(CDC* dc, const CRect& rect) {
  constexpr int kGap = 4;
  const int saved = dc->SaveDC();
  dc->IntersectClipRect(rect);
  dc->SelectStockObject(BLACK_PEN);
  // Along each line x + y is constant. Rounding to a multiple of 4 ties the pattern to the
  // coordinates and not to the rectangle: left + top = 30 gives 28 − 1 = 27, and so does 29.
  const int first = (rect.left + rect.top) / kGap * kGap - 1;
  for (int sum = first; sum < rect.right + rect.bottom; sum += kGap) {
    dc->MoveTo(sum - rect.top, rect.top);
    dc->LineTo(sum - rect.bottom, rect.bottom);
  }
  dc->RestoreDC(saved);
}

}  // namespace

void CMyTracker::GetTrueRect(RECT* rect) const {
  *rect = Normalized(m_rect);
}

// --- Handles

int CMyTracker::NormalizeHit(int hit) const {
  // Each table swaps the codes that change places when one direction is inverted. With both
  // inverted, the top left handle goes 0 → 1 → 2, to the bottom right.
  static constexpr int kLeftRight[] = {1, 0, 3, 2, 4, 7, 6, 5}, kTopBottom[] = {3, 2, 1, 0, 6, 5, 4, 7};
  // Neither code is an index of the tables: −1 lies before them, and 8 after their last entry.
  if (hit == hitNothing || hit == hitMiddle) return hit;
  if (m_rect.Width() < 0) hit = kLeftRight[hit];
  if (m_rect.Height() < 0) hit = kTopBottom[hit];
  return hit;
}

int CMyTracker::GetHandleSize(const RECT* rect) const {
  if (m_nStyle & resizeOutside) return m_nHandleSize;
  const CRect of = rect ? *rect : m_rect;
  const int shorter = std::min(std::abs(of.Width()), std::abs(of.Height()));
  // Handles inside the rectangle must not overlap: with a handle size of 8, a rectangle of 40 by
  // 10 gets handles of 5.
  return std::min(m_nHandleSize, shorter / 2);
}

UINT CMyTracker::GetHandleMask() const {
  // A side needs room for three handles and more than 4 pixels besides: with a handle size of 6,
  // at least 23 pixels. Corners are always in the mask.
  const auto hasRoom = [this](int length) { return std::abs(length) - 3 * m_nHandleSize > 4; };
  UINT mask = 1 << hitTopLeft | 1 << hitTopRight | 1 << hitBottomRight | 1 << hitBottomLeft;
  if (hasRoom(m_rect.Width())) mask |= 1 << hitTop | 1 << hitBottom;
  if (hasRoom(m_rect.Height())) mask |= 1 << hitRight | 1 << hitLeft;
  return mask;
}

void CMyTracker::GetHandleRect(int hit, CRect* rect) const {
  CRect around = Normalized(m_rect);
  if (m_nStyle & (solidLine | dottedLine)) around.InflateRect(1, 1);
  const int size = GetHandleSize();
  if (m_nStyle & resizeOutside) {
    // With a size of 6, handles on the border move out by 2 pixels, the others by 5.
    const int out = m_nStyle & handlesOnBorder ? size - size / 2 - 1 : size - 1;
    around.InflateRect(out, out);
  }
  // The right and bottom positions are reduced by the handle's size, since the table below holds
  // the top left corners of the handles.
  const int left = around.left, top = around.top, right = around.right - size, bottom = around.bottom - size;
  const int middleX = left + (around.Width() - size) / 2, middleY = top + (around.Height() - size) / 2;
  const CPoint corners[] = {{left, top},    {right, top},     {right, bottom},   {left, bottom},
                            {middleX, top}, {right, middleY}, {middleX, bottom}, {left, middleY}};
  *rect = CRect(corners[NormalizeHit(hit)], CSize(size, size));
}

void CMyTracker::Draw(CDC* dc) const {
  const CRect rect = Normalized(m_rect);
  const int saved = dc->SaveDC();
  // The rectangle is in device pixels, so origins set by the caller must not shift it.
  dc->SetViewportOrg(0, 0);
  dc->SetWindowOrg(0, 0);

  CPen white(PS_SOLID, 1, RGB(255, 255, 255)), dotted(PS_DOT, 1, RGB(0, 128, 255));
  dc->SelectStockObject(NULL_BRUSH);
  // In the transparent background mode, the gaps of the dotted pen show the white line beneath,
  // which keeps the frame visible on dark ground.
  for (CPen* pen : {&white, &dotted}) {
    dc->SelectObject(pen);
    dc->Rectangle(rect);
  }
  if (m_nStyle & hatchInside) Hatch(dc, CRect(rect.left + 1, rect.top + 1, rect.right - 1, rect.bottom - 1));
  for (int hit = hitTopLeft; HasHandles() && hit < hitMiddle; ++hit) {
    if (!(GetHandleMask() & 1u << hit)) continue;
    CRect handle;
    GetHandleRect(hit, &handle);
    dc->FillSolidRect(handle, m_clrRect);
  }
  // Also takes the pens out of the device context before their destructors run: GDI does not
  // delete a pen that is still selected.
  dc->RestoreDC(saved);
}

// --- Hit tests

int CMyTracker::HitTest(CPoint point) const {
  constexpr int kReach = 5;
  CRect zone = Normalized(m_rect);
  zone.InflateRect(kReach, kReach);
  if (!zone.PtInRect(point)) return hitNothing;
  // Without handles, the rectangle can be gripped up to 5 pixels outside its edges.
  return HasHandles() ? HitTestHandles(point) : hitMiddle;
}

int CMyTracker::HitTestHandles(CPoint point) const {
  // Corners have the lowest codes, so they win where handles overlap.
  for (int hit = hitTopLeft; hit < hitMiddle; ++hit) {
    CRect handle;
    GetHandleRect(hit, &handle);
    if (GetHandleMask() & 1u << hit && handle.PtInRect(point)) return hit;
  }
  return m_nStyle & hatchedBorder || Normalized(m_rect).PtInRect(point) ? hitMiddle : hitNothing;
}

int CMyTracker::HitTestForNoHandle(CPoint point) const {
  return Normalized(m_rect).PtInRect(point) ? HitTestHandlesForNoHandle(point) : hitNothing;
}

int CMyTracker::HitTestHandlesForNoHandle(CPoint point) const {
  constexpr int kBand = 3;
  const auto isNear = [](int a, int b) { return std::abs(a - b) <= kBand; };
  // Corners come first because they lie in two bands at once. Beyond them, a point within 3 pixels
  // of an edge grips that edge: y = 12 grips a top at 10.
  const int corner = HitTestHandles(point);
  if (corner >= hitTopLeft && corner <= hitBottomLeft) return corner;
  const CRect rect = Normalized(m_rect);
  return isNear(point.y, rect.top)      ? hitTop
         : isNear(point.y, rect.bottom) ? hitBottom
         : isNear(point.x, rect.left)   ? hitLeft
         : isNear(point.x, rect.right)  ? hitRight
                                        : hitNothing;
}

void CMyTracker::SetResizeCursor(UINT vertical, UINT horizontal, UINT falling, UINT rising, UINT move) {
  // Replaces the cursors of all trackers. The one for the outside has no parameter and is kept.
  SharedCursors() = {LoadTrackerCursor(vertical), LoadTrackerCursor(horizontal), LoadTrackerCursor(falling),
                     LoadTrackerCursor(rising),   LoadTrackerCursor(move),       SharedCursors().outside};
}

BOOL CMyTracker::SetCursor(CWnd* window, UINT hitTest) const {
  const auto mouse = MouseOn(window, hitTest);
  // The cursor depends on the visible place: with a negative width, the top left handle appears at
  // the right and needs the rising diagonal.
  int hit = mouse ? NormalizeHit(HitTestHandles(*mouse)) : hitNothing;
  if (hit == hitNothing) return FALSE;
  // The point is on the hatched border around the rectangle, not inside it.
  if (hit == hitMiddle && m_nStyle & hatchedBorder && !m_rect.PtInRect(*mouse)) hit = kOutsideMiddle;
  ::SetCursor(SharedCursors().Of(hit));
  return TRUE;
}

BOOL CMyTracker::SetCursorForNoHandle(CWnd* window, UINT hitTest) const {
  const auto mouse = MouseOn(window, hitTest);
  const int hit = mouse ? NormalizeHit(HitTestHandlesForNoHandle(*mouse)) : hitNothing;
  if (hit == hitNothing) return FALSE;
  ::SetCursor(SharedCursors().Of(hit));
  return TRUE;
}

// --- Dragging

BOOL CMyTracker::Track(CWnd* window, CPoint point, BOOL allowInvert, CWnd* clipTo) {
  const int hit = HitTestHandles(point);
  if (hit == hitNothing) return FALSE;
  m_bAllowInvert = allowInvert;
  return TrackHandle(hit, window, point, clipTo);
}

BOOL CMyTracker::TrackForNoHandle(CWnd* window, CPoint point, BOOL allowInvert, CWnd* clipTo) {
  const int hit = HitTestHandlesForNoHandle(point);
  if (hit == hitNothing) return FALSE;
  m_bAllowInvert = allowInvert;
  return TrackHandle(hit, window, point, clipTo);
}

BOOL CMyTracker::TrackRubberBand(CWnd* window, CPoint point, BOOL allowInvert) {
  m_bAllowInvert = allowInvert;
  // The former rectangle is lost even if the drag is cancelled: TrackHandle then goes back to this
  // empty one.
  m_rect = CRect(point, CSize());
  return TrackHandle(hitBottomRight, window, point, nullptr);
}

// Returns pointers to the edges that a handle moves, and their positions; in a direction that it does not move, the
// middle of the rectangle.
void CMyTracker::GetModifyPointers(int hit, int** x, int** y, int* startX, int* startY) {
  // A move follows the top left corner; TrackHandle restores the size afterwards.
  if (hit == hitMiddle) hit = hitTopLeft;
  *x = hit == hitTopLeft || hit == hitBottomLeft || hit == hitLeft      ? &m_rect.left
       : hit == hitTopRight || hit == hitBottomRight || hit == hitRight ? &m_rect.right
                                                                        : nullptr;
  *y = hit == hitTopLeft || hit == hitTopRight || hit == hitTop            ? &m_rect.top
       : hit == hitBottomLeft || hit == hitBottomRight || hit == hitBottom ? &m_rect.bottom
                                                                           : nullptr;
  if (startX) *startX = *x ? **x : m_rect.left + std::abs(m_rect.Width()) / 2;
  if (startY) *startY = *y ? **y : m_rect.top + std::abs(m_rect.Height()) / 2;
}

void CMyTracker::AdjustRect(int hit, RECT*) {
  if (hit == hitMiddle) return;
  const auto keep = [this](int* moved, int& low, int& high, int min) {
    const int length = high - low;
    // Without inversion the signed length counts, so an edge dragged past its opposite stops at
    // the minimum. With left 10, right dragged to 5 and a minimum of 8, right becomes 18. With
    // inversion allowed, the length −5 becomes −8, and right becomes 2.
    if (!moved || (m_bAllowInvert ? std::abs(length) : length) >= min) return;
    const int signedMin = m_bAllowInvert && length < 0 ? -min : min;
    *moved = moved == &low ? high - signedMin : low + signedMin;
  };
  int *x, *y;
  GetModifyPointers(hit, &x, &y);
  keep(x, m_rect.left, m_rect.right, m_sizeMin.cx);
  keep(y, m_rect.top, m_rect.bottom, m_sizeMin.cy);
}

BOOL CMyTracker::TrackHandle(int hit, CWnd* window, CPoint point, CWnd* clipTo) {
  if (::GetCapture()) return FALSE;
  const CRect before = m_rect;
  const HWND handle = window->m_hWnd;
  window->SetCapture();
  // The drag frame is drawn by inverting pixels. Painting that is still pending would change them
  // under the frame, and erasing would then leave traces.
  window->UpdateWindow();
  if (clipTo) clipTo->UpdateWindow();
  const HWND canvas = clipTo ? clipTo->m_hWnd : handle;
  const HDC painted = ::GetDC(canvas);
  CDC* const dc = CDC::FromHandle(painted);

  int *x, *y;
  CPoint start;
  GetModifyPointers(hit, &x, &y, &start.x, &start.y);
  // Keeps the distance between mouse and edge, so that the edge does not jump at the first move. A
  // press at (103, 52) on a corner at (100, 50) gives (3, 2), and the mouse at (120, 60) then puts
  // the corner at (117, 58).
  const CSize grip = point - start;
  const auto follow = [&](CPoint mouse) {
    if (x) *x = mouse.x - grip.cx;
    if (y) *y = mouse.y - grip.cy;
    // Only the top left corner has moved so far; the bottom right one follows from the size at the
    // start.
    if (hit == hitMiddle) m_rect = CRect(m_rect.TopLeft(), before.Size());
    AdjustRect(hit, m_rect);
  };
  bool drawn = false;
  const auto draw = [&](const CRect& rect, bool erase, bool last) {
    m_bErase = erase;
    m_bFinalErase = last;
    // Before the first frame there is nothing to erase.
    if (!erase || drawn) DrawTrackerRect(rect, clipTo, dc, window);
  };

  // Also ends when another window takes the capture.
  for (bool dragging = true; dragging && ::GetCapture() == handle;) {
    MSG message;
    if (!GetMessage(&message)) PostQuitMessage(static_cast<int>(message.wParam));  // for the outer message loops
    if (!IsWindow(handle)) {
      // The message is for another window: a log-out has closed this one, perhaps with the tracker.
      DispatchMessage(&message);
      break;
    }
    const CRect old = m_rect;
    switch (message.message) {
      case WM_MOUSEMOVE:
        follow(CPoint(message.lParam));
        // The limits of AdjustRect can hold the rectangle still while the mouse moves.
        if (m_rect == old) break;
        draw(old, true, false);
        OnChangedRect(old);
        draw(m_rect, false, false);
        drawn = true;
        break;
      case WM_LBUTTONUP:
        follow(CPoint(message.lParam));
        draw(old, true, true);
        OnChangedRect(old);
        // The window still gets its button release, while it has the capture.
        if (message.hwnd == handle) DispatchMessage(&message);
        dragging = false;
        break;
      case WM_KEYDOWN:
        if (message.wParam != VK_ESCAPE) break;
        [[fallthrough]];
      case WM_RBUTTONDOWN:
      case WM_QUIT:
        // The result is FALSE then, as the rectangle equals `before`. The frame is erased after
        // the loop.
        m_rect = before;
        dragging = false;
        break;
      default:
        DispatchMessage(&message);
    }
  }
  // A final erase sets m_sizeLast to zero, so a frame that the button release has already removed
  // is not inverted again.
  if (IsWindow(handle) && m_sizeLast != CSize()) draw(m_rect, true, true);  // the frame is still there
  ::ReleaseDC(canvas, painted);
  // The window was destroyed during the drag, and this tracker may be, too: touch no member.
  if (!IsWindow(handle)) return FALSE;
  if (::GetCapture() == handle) ReleaseCapture();
  // A click without a drag changes nothing, even if AdjustRect has just enlarged a rectangle below
  // the minimum.
  if (!drawn) m_rect = before;
  m_bErase = m_bFinalErase = FALSE;
  return m_rect != before;
}

void CMyTracker::DrawTrackerRect(const RECT* rect, CWnd* clipTo, CDC* dc, CWnd* window) {
  CRect frame = Normalized(*rect);
  // The device context belongs to clipTo, whose client area may begin elsewhere.
  if (clipTo) window->MapWindowPoints(clipTo, frame);
  int thickness = m_bFinalErase ? 0 : 1;
  if (!m_bFinalErase && m_nStyle & hatchedBorder) {
    // The frame grows outwards by the width of the border: a handle size of 8 gives 7 pixels, and
    // its inner edge stays on the rectangle.
    thickness = std::max(1, GetHandleSize(frame) - 1);
    frame.InflateRect(thickness, thickness);
  }
  const CSize size(thickness, thickness);
  // A plain erase draws nothing. The next drawing passes the last frame along, and DrawDragRect
  // replaces old by new in one step, without flicker. In a final erase the new frame has thickness
  // 0, so only the old one is removed.
  if (m_bFinalErase || !m_bErase) dc->DrawDragRect(frame, size, m_rectLast, m_sizeLast);
  m_rectLast = frame;
  m_sizeLast = size;
}

}  // namespace controls
