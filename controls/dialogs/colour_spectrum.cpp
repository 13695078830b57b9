/*
 * Keeps one colour both as a COLORREF and as hue, saturation and luminosity, and lets the user
 * change it on a field and a bar. The mouse handlers turn a point into values through PartAt and
 * PickAt, the keys change the values directly, and both ways go through SetHSL, which derives the
 * colour, places the marks and asks for a repaint. The parent is told afterwards, so it can read
 * the new values while it handles the message. The window must exist before a colour is set, as
 * the marks are placed from the client area.
 */
#include "controls/dialogs/colour_spectrum.h"

#include <algorithm>

#include "platform/controls/look.h"

namespace controls {

const UINT WM_XCOLORPICKER_SELCHANGE = RegisterWindowMessage(L"WM_XCOLORPICKER_SELCHANGE");
const UINT WM_XCOLORPICKER_SELENDOK = RegisterWindowMessage(L"WM_XCOLORPICKER_SELENDOK");

BEGIN_MESSAGE_MAP(CXColorSpectrumCtrl, CWnd)
  ON_WM_GETDLGCODE()
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_WM_LBUTTONDBLCLK()
  ON_WM_KEYDOWN()
  ON_WM_SETFOCUS()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

namespace {
constexpr int kAbove = 11;  // space above and below the spectrum, into which the bar's arrow reaches

// Covers the corners with a ring in the background colour around the rectangle.
void RoundCorners(CDC* dc, CRect rect, int radius) {
  constexpr int kRing = 4;
  // Adding the ring's width to the radius keeps its inner edge at `radius`: for 8, the outer edge
  // gets 12.
  rect.InflateRect(kRing, kRing);
  look::Draw(*dc, rect, {CLR_INVALID, GetSysColor(COLOR_WINDOW), radius + kRing * 1.0, kRing});
}
}  // namespace

BOOL CXColorSpectrumCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id, COLORREF colour) {
  if (!CWnd::Create(nullptr, L"", style, rect, parent, id)) return FALSE;
  SetRGB(colour);
  return TRUE;
}

// --- Layout

CRect CXColorSpectrumCtrl::Spectrum() const {
  CRect client;
  GetClientRect(client);
  // The 59 pixels on the right hold a gap of 20, the bar of 23 and the arrow, which ends 14 pixels
  // beyond the bar.
  return {0, kAbove, client.right - 59, client.bottom - kAbove};
}

CRect CXColorSpectrumCtrl::Bar() const {
  const CRect spectrum = Spectrum();
  return {spectrum.right + 20, spectrum.top, spectrum.right + 43, spectrum.bottom};
}

// The bar includes its arrow.
CXColorSpectrumCtrl::Part CXColorSpectrumCtrl::PartAt(CPoint point) const {
  const CRect bar = Bar(), around(bar.left, bar.top - 8, bar.right + 14, bar.bottom + 8);
  return Spectrum().PtInRect(point) ? Part::kSpectrum : around.PtInRect(point) ? Part::kBar : Part::kNone;
}

void CXColorSpectrumCtrl::MoveMarks() {
  const CRect area = Spectrum();
  // The end of a scale would fall one pixel outside: in an area 240 wide, hue 239 gives 240, which
  // is held at 239. `cross_` is in client coordinates, `arrow_` counts from the top of the area.
  cross_.x = std::min<int>(area.Width() * hue_ / kMaxHue, area.right - 1);
  cross_.y = std::min<int>(area.bottom - saturation_ * area.Height() / kMaxSaturation, area.bottom - 1);
  arrow_ = std::clamp<int>(area.Height() - area.Height() * luminosity_ / kMaxLuminosity, 0, area.Height() - 1);
  Invalidate(FALSE);
}

// --- Values

void CXColorSpectrumCtrl::SetRGB(COLORREF colour) {
  BYTE hue, saturation, luminosity;
  RGBtoHSLBytes(colour, &hue, &saturation, &luminosity);
  // The colour is kept as given and not derived from the rounded values: RGB(255, 0, 1) has hue
  // 239, which would come back as RGB(255, 0, 6).
  colour_ = colour, hue_ = hue, saturation_ = saturation, luminosity_ = luminosity;
  MoveMarks();
}

void CXColorSpectrumCtrl::SetHSL(int hue, int luminosity, int saturation) {
  hue_ = std::clamp(hue, 0, kMaxHue);
  saturation_ = std::clamp(saturation, 0, kMaxSaturation);
  luminosity_ = std::clamp(luminosity, 0, kMaxLuminosity);
  colour_ = HSLtoRGB(hue_, saturation_, luminosity_);
  MoveMarks();
}

void CXColorSpectrumCtrl::PickAt(Part part, CPoint point) {
  const CRect area = Spectrum();
  const int fromTop = std::clamp<int>(point.y - area.top, 0, area.Height() - 1);
  // The top row gives 240 and the bottom row 0: with a height of 201, row 50 gives 150 * 240 / 200
  // = 180. A point on the bar's arrow may lie above or below the area, hence the clamp before.
  const int height = (area.Height() - fromTop - 1) * 240 / (area.Height() - 1);
  if (part == Part::kSpectrum) {
    SetHSL(point.x * kMaxHue / (area.Width() - 1), luminosity_, height);
    // SetHSL has placed the mark from rounded values, which can be a pixel off: in a width of 480,
    // x = 101 gives hue 50, and that gives x = 100. The mark is put back under the mouse.
    cross_ = point;
  } else {
    SetHSL(hue_, height, saturation_);
    arrow_ = fromTop;
  }
  NotifyParent(WM_XCOLORPICKER_SELCHANGE);
}

void CXColorSpectrumCtrl::NotifyParent(UINT message) const {
  GetParent()->SendMessage(message, colour_, GetDlgCtrlID());
}

// --- Mouse and keys

void CXColorSpectrumCtrl::OnLButtonDown(UINT, CPoint point) {
  const Part part = PartAt(point);
  // Must come before MoveFocus, because OnSetFocus chooses a part by the Shift key and would
  // override the clicked one.
  SetFocus();
  if (part == Part::kNone) return;
  MoveFocus(part);
  dragged_ = part;
  PickAt(part, point);
}

void CXColorSpectrumCtrl::OnMouseMove(UINT flags, CPoint point) {
  // The mouse is not captured, so the button may have been released outside the window without
  // OnLButtonUp being called.
  if (!(flags & MK_LBUTTON)) dragged_ = Part::kNone;
  if (dragged_ != Part::kNone && PartAt(point) == dragged_) PickAt(dragged_, point);
}

void CXColorSpectrumCtrl::OnLButtonDblClk(UINT, CPoint point) {
  if (PartAt(point) != Part::kNone) NotifyParent(WM_XCOLORPICKER_SELENDOK);
}

void CXColorSpectrumCtrl::OnKeyDown(UINT key, UINT repeats, UINT flags) {
  const bool shift = GetKeyState(VK_SHIFT) < 0, bar = focus_ == Part::kBar;
  if (key == VK_TAB) {
    // Tab goes from the field to the bar and Shift+Tab back. In the other two cases the focus
    // leaves the control, which the dialog does not do by itself because OnGetDlgCode asks for the
    // Tab key.
    if (bar == shift) return MoveFocus(bar ? Part::kSpectrum : Part::kBar);
    GetParent()->PostMessage(WM_NEXTDLGCTL, shift);
    return;
  }
  const int step = GetKeyState(VK_CONTROL) < 0 ? 1 : shift ? 10 : 5;
  int hue = hue_, luminosity = luminosity_, saturation = saturation_;
  // The vertical keys change luminosity on the bar and saturation on the field, through this one
  // name.
  int& height = bar ? luminosity : saturation;
  switch (key) {
    case VK_LEFT:
    case VK_RIGHT:
      if (bar) return;
      hue += key == VK_LEFT ? -step : step;
      break;
    case VK_UP:
      height += step;
      break;
    case VK_DOWN:
      height -= step;
      break;
    case VK_HOME:
      bar ? luminosity = kMaxLuminosity : hue = 0;
      break;
    case VK_END:
      bar ? luminosity = 0 : hue = kMaxHue;
      break;
    case VK_PRIOR:
      height = 240;
      break;
    case VK_NEXT:
      height = 0;
      break;
    default:
      return CWnd::OnKeyDown(key, repeats, flags);
  }
  // Steps may overshoot, as SetHSL limits them: hue 237 plus 5 is 242 and becomes 239.
  SetHSL(hue, luminosity, saturation);
  NotifyParent(WM_XCOLORPICKER_SELCHANGE);
}

void CXColorSpectrumCtrl::MoveFocus(Part part) {
  focus_ = part;
  Invalidate(FALSE);
}
void CXColorSpectrumCtrl::OnSetFocus(CWnd*) {
  // Shift held down is taken as coming backwards with Shift+Tab, so the last part, the bar, gets
  // the focus first.
  MoveFocus(GetKeyState(VK_SHIFT) < 0 ? Part::kBar : Part::kSpectrum);
}
void CXColorSpectrumCtrl::OnKillFocus(CWnd*) {
  MoveFocus(Part::kNone);
}

// --- Painting

// Always drawn at half luminosity, where all hues can be told apart.
const CImage& CXColorSpectrumCtrl::GetField() {
  const CSize size = Spectrum().Size();
  // The field depends on nothing but its size, so the slow loop over its pixels is not repeated
  // when the colour changes.
  if (field_.GetWidth() == size.cx && field_.GetHeight() == size.cy) return field_;
  field_.Create(size.cx, size.cy, 24);
  for (int y = 0; y < size.cy; ++y)
    for (int x = 0; x < size.cx; ++x)
      field_.SetPixel(x, y, HSLtoRGB(240.0 * x / (size.cx - 1), 240.0 * (size.cy - 1 - y) / (size.cy - 1), 120));
  return field_;
}

void CXColorSpectrumCtrl::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  // OnEraseBkgnd erases nothing, so the whole client area is filled here. The marks are drawn
  // after the field and its corners, which would otherwise cover them.
  dc.FillSolidRect(client, GetSysColor(COLOR_WINDOW));
  GetField().BitBlt(dc, 0, kAbove);
  RoundCorners(&dc, Spectrum(), 8);
  DrawCross(&dc);
  DrawBar(&dc);
  DrawArrow(&dc);
}

void CXColorSpectrumCtrl::DrawCross(CDC* dc) const {
  const COLORREF dark = GetSysColor(COLOR_WINDOWTEXT), light = GetSysColor(COLOR_WINDOW);
  const bool focused = focus_ == Part::kSpectrum;
  const int saved = dc->SaveDC();
  // Near an edge the rings would reach out of the field. RestoreDC lifts the clipping again,
  // without which the bar and arrow would not appear.
  dc->IntersectClipRect(Spectrum());
  const auto ring = [&](int radius, COLORREF colour, double thickness) {
    const CRect place(cross_.x - radius, cross_.y - radius, cross_.x + radius + 1, cross_.y + radius + 1);
    look::Draw(*dc, place, {CLR_INVALID, colour, radius + 0.5, thickness});
  };
  ring(9, focused ? light : dark, 1);
  ring(8, focused ? dark : light, 2.5);
  dc->RestoreDC(saved);
}

void CXColorSpectrumCtrl::DrawBar(CDC* dc) const {
  const CRect bar = Bar();
  for (int i = 0; i < bar.Height(); ++i) {
    dc->FillSolidRect(bar.left, bar.bottom - 1 - i, bar.Width(), 1,
                      HSLtoRGB(hue_, saturation_, 240.0 * i / (bar.Height() - 1)));
  }
  RoundCorners(dc, bar, 6);
}

void CXColorSpectrumCtrl::DrawArrow(CDC* dc) const {
  constexpr int kWidth = 10, kHalf = 8;
  const CRect bar = Bar();
  const CPoint tip(bar.right + 4, bar.top + arrow_);
  const POINT corners[] = {tip, {tip.x + kWidth, tip.y - kHalf}, {tip.x + kWidth, tip.y + kHalf}};
  const bool focused = focus_ == Part::kBar;
  CPen pen(PS_SOLID, 1, GetSysColor(COLOR_WINDOWTEXT));
  CBrush brush(GetSysColor(focused ? COLOR_WINDOWTEXT : COLOR_BTNSHADOW));
  // The local pen and brush must be out of the DC before they are destroyed, which RestoreDC sees
  // to.
  const int saved = dc->SaveDC();
  dc->SelectObject(&pen);
  dc->SelectObject(&brush);
  dc->Polygon(corners, 3);
  dc->RestoreDC(saved);
}

}  // namespace controls
