#include "controls/dialogs/colour_popup.h"

#include <algorithm>
#include <array>
#include <utility>

#include "controls/base/messages.h"
#include "platform/controls/look.h"

namespace controls {

BEGIN_MESSAGE_MAP(CColourPopup, CStatic)
  ON_WM_NCHITTEST()
  ON_WM_PAINT()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
END_MESSAGE_MAP()

namespace {

constexpr int kColumns = 8, kBox = 20, kMargin = 6, kStep = kBox + kMargin;

constexpr COLORREF kBasic[] = {
    RGB(0, 0, 0),       RGB(165, 42, 0),    RGB(0, 64, 64),     RGB(0, 85, 0),      RGB(0, 0, 94),
    RGB(0, 0, 139),     RGB(75, 0, 130),    RGB(40, 40, 40),    RGB(139, 0, 0),     RGB(255, 104, 32),
    RGB(139, 139, 0),   RGB(0, 147, 0),     RGB(56, 142, 142),  RGB(0, 0, 255),     RGB(123, 123, 192),
    RGB(102, 102, 102), RGB(255, 0, 0),     RGB(255, 173, 91),  RGB(50, 205, 50),   RGB(60, 179, 113),
    RGB(127, 255, 212), RGB(125, 158, 192), RGB(128, 0, 128),   RGB(127, 127, 127), RGB(255, 192, 203),
    RGB(255, 215, 0),   RGB(255, 255, 0),   RGB(0, 255, 0),     RGB(64, 224, 208),  RGB(192, 255, 255),
    RGB(72, 0, 72),     RGB(192, 192, 192), RGB(255, 228, 225), RGB(210, 180, 140), RGB(255, 255, 224),
    RGB(152, 251, 152), RGB(175, 238, 238), RGB(104, 131, 139), RGB(230, 230, 250), RGB(255, 255, 255),
};

std::array<COLORREF, 16> custom = [] {
  std::array<COLORREF, 16> colours;
  colours.fill(RGB(255, 255, 255));
  return colours;
}();

}  // namespace

std::span<const COLORREF> GetBasicColours() {
  return kBasic;
}
std::span<COLORREF> GetCustomColours() {
  return custom;
}

void CColourPopup::Layout() {
  const int rows = (Count() + kColumns - 1) / kColumns;
  SetWindowPos(nullptr, 0, 0, 2 * kMargin + kColumns * kStep, 2 * kMargin + rows * kStep,
               SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  const auto found = std::find(colours_.begin(), colours_.end(), picked_);
  Select(found == colours_.end() ? -1 : static_cast<int>(found - colours_.begin()));
}

void CColourPopup::Select(int index) {
  selected_ = index;
  Invalidate();
}

CRect CColourPopup::GetCell(int index) const {
  const CPoint corner(kMargin + index % kColumns * kStep, kMargin + index / kColumns * kStep);
  return {corner, CSize(kBox, kBox)};
}

// A cell includes the gap to its left.
int CColourPopup::CellAt(CPoint point) const {
  const int column = point.x / kStep, index = point.y / kStep * kColumns + column;
  return point.x >= 0 && point.y >= 0 && column < kColumns && index < Count() ? index : -1;
}

// --- Mouse and keys

void CColourPopup::Highlight(int index) {
  if (std::exchange(hot_, index) != index) Invalidate();
}

void CColourPopup::OnMouseMove(UINT, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  Highlight(CellAt(point));
}

void CColourPopup::OnMouseLeave() {
  tracker_.OnMouseLeave();
  Highlight(-1);
}

void CColourPopup::Pick(int index) {
  if (index < 0) return;
  Select(index);
  picked_ = colours_[static_cast<size_t>(index)];
  GetParent()->SendMessage(WM_COLOURGRID_PICK, picked_);
}

// The arrow keys move through the grid, the space bar picks a colour. The page handles the other keys.
BOOL CColourPopup::PreTranslateMessage(MSG* message) {
  if (message->message != WM_KEYDOWN) return FALSE;
  const int last = Count() - 1, at = hot_;
  switch (message->wParam) {
    case VK_SPACE:
      Pick(at);
      return TRUE;
    case VK_LEFT:
      Highlight(at > 0 ? at - 1 : last);
      return TRUE;
    case VK_RIGHT:
      Highlight(at < last ? at + 1 : 0);
      return TRUE;
    case VK_UP:
      Highlight(at >= kColumns ? at - kColumns : last);
      return TRUE;
    case VK_DOWN:
      Highlight(at >= 0 && at + kColumns <= last ? at + kColumns : 0);
      return TRUE;
    default:
      return FALSE;
  }
}

// --- Painting

void CColourPopup::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, GetSysColor(COLOR_WINDOW));
  for (int i = 0; i < Count(); ++i) {
    const CRect cell = GetCell(i);
    CRect ring = cell;
    ring.InflateRect(3, 3);
    if (i == selected_ || i == hot_) {
      look::Draw(dc, ring, {CLR_INVALID, i == selected_ ? look::kAccent : look::kEdge, 8, 2});
    }
    look::Draw(dc, cell, {colours_[static_cast<size_t>(i)], look::kEdge, 5, 1});
  }
}

}  // namespace controls
