#include "model/morvane/emulator/components/scroll_bar.h"

#include <algorithm>

#include "model/morvane/emulator/rect_renderer.h"
#include "platform/gdi/objects.h"

namespace morvane {
namespace {

constexpr const wchar_t kWhite[] = L"255,255,255,255";

void DrawColumn(HDC dc, int x, int top, int bottom) {
  MoveToEx(dc, x, top, nullptr);
  LineTo(dc, x, bottom + 1);
}

// The ends of the thumb become wider towards its middle.
void DrawThumb(HDC dc, const CRect& bar) {
  constexpr int kTaper = 10;
  CRect thumb = bar;
  thumb.DeflateRect(1, 1);
  if (thumb.Width() < 5 || thumb.Height() < 5) return;
  if (thumb.Width() % 2 == 0) --thumb.right;
  const CBrush brush(RGB(255, 255, 255));
  if (thumb.Width() == 5) {
    FillRect(dc, &thumb, brush);
    return;
  }

  const int saved = SaveDC(dc);
  SelectObject(dc, GetStockObject(WHITE_PEN));
  const int left = thumb.left, top = thumb.top, right = thumb.right - 1, bottom = thumb.bottom - 1;
  for (const int x : {left, right}) DrawColumn(dc, x, top, bottom);
  for (const int y : {top, bottom}) {
    const CRect edge(left + 2, y, right - 1, y + 1);
    FillRect(dc, &edge, brush);
  }
  const int inner = thumb.Width() - 2, lit = thumb.Width() >= 9 ? 3 : 2;  // number of columns at the bright side
  for (int i = 1; i <= inner; ++i) {
    const int step = std::min(i <= inner - lit ? i : inner + 1 - i, kTaper + 1);
    DrawColumn(dc, left + i, top + kTaper - step, bottom - kTaper + step);
  }
  for (const int x : {left + 1, right - 1}) {
    for (const int y : {top + 1, bottom - 1}) SetPixel(dc, x, y, RGB(255, 255, 255));
  }
  RestoreDC(dc, saved);
}

// Draws two lines that meet in the middle of the square. `up` is 1, or -1 to point down.
void DrawChevrons(HDC dc, const CRect& square, int up) {
  const int middle = square.left + square.Width() / 2;
  const int base = up > 0 ? square.bottom : square.top, tip = up > 0 ? square.top : square.bottom;
  for (const int offset : {0, 3}) {
    const CPoint top(middle, tip + up * (2 + offset));
    CLineRender::DrawLine(dc, {square.left + 2, base - up * (6 - offset)}, top, kWhite);
    CLineRender::DrawLine(dc, top, {square.right - 2, base - up * (5 - offset)}, kWhite);
  }
}

CRect GetArrowButton(const CRect& bar, bool atTop) {
  const int size = bar.Width();
  CRect square = bar;
  (atTop ? square.bottom : square.top) = atTop ? bar.top + size : bar.bottom - size;
  square.DeflateRect(1, 1);
  return square;
}

// Draws the buttons, and returns the area between them for the thumb.
CRect DrawArrowButtons(HDC dc, CRect bar, int gap) {
  for (const bool atTop : {true, false}) {
    const CRect button = GetArrowButton(bar, atTop);
    CRectRenderer::DrawAlphaRect(dc, button, kWhite, 0, 70);
    DrawChevrons(dc, button, atTop ? 1 : -1);
  }
  bar.DeflateRect(0, bar.Width() + gap);
  return bar;
}

void DrawTrack(HDC dc, const CRect& bar) {
  CRectRenderer::DrawAlphaBorder(dc, bar, kWhite, 70);
  CRectRenderer::DrawSolidRect(dc, bar, kWhite, 0);
}

void DrawFullTrack(HDC dc, CRect bar, bool arrows) {
  if (arrows) {
    for (const bool atTop : {true, false}) CRectRenderer::DrawAlphaBorder(dc, GetArrowButton(bar, atTop), kWhite, 70);
    bar = DrawArrowButtons(dc, bar, 1);
    CRect inner = bar;
    inner.DeflateRect(1, 1);
    CRectRenderer::DrawAlphaBorder(dc, inner, kWhite, 70);
  } else {
    DrawTrack(dc, bar);
    bar.InflateRect(1, 1);
  }
  DrawThumb(dc, bar);
}

void DrawOutlinedTrack(HDC dc, CRect bar, bool arrows, int gap, int percent = 60) {
  if (arrows) bar = DrawArrowButtons(dc, bar, gap);
  CRectRenderer::DrawAlphaBorder(dc, bar, kWhite, percent);
  if (arrows) CRectRenderer::DrawOutlineRect(dc, bar, kWhite, 0);
  DrawThumb(dc, bar);
}

}  // namespace

int GetScrollBarWidth(const PhoneSetup& phone) {
  return _wtoi(phone.config.scrollBarConfig.WIDTH);
}

void DrawScrollBar(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kArrows = 0x2, kFull = 0x100, kSized = 0x400, kShort = 0x1000;
  const CXMLScrollBarConfig& config = screen.phone->config.scrollBarConfig;
  const int width = GetScrollBarWidth(*screen.phone), style = control.style;
  const int button = _wtoi(config.BUTTON_HEIGHT), smallButton = _wtoi(config.BUTTON_HEIGHT_SMALL);
  if (width <= 0) return;
  const HDC dc = screen.dc;
  CRect bar = control.GetRect();
  bar.left = bar.right - width + 1;
  bar.top += 2;
  const bool arrows = style & kArrows;

  if (style == 0 || style == 10) {
    DrawTrack(dc, bar);
    bar.InflateRect(1, 1);
    bar.bottom -= bar.Height() * 2 / 5;
    if (style == 0) DrawThumb(dc, bar);
  } else if (!(style & kSized)) {
    return;
  } else if (style & kShort) {
    bar.bottom = bar.top + std::min(bar.Height(), smallButton - 20);
    if (arrows) bar.bottom = bar.top + std::max(bar.Height(), button - 25);
    DrawOutlinedTrack(dc, bar, arrows, 3);
  } else if (style & kFull) {
    DrawFullTrack(dc, bar, arrows);
  } else if (style == 0x2404) {
    bar.bottom = bar.top + std::min(bar.Height(), smallButton) - bar.Width();
    DrawOutlinedTrack(dc, bar, false, 0);
  } else if (style == 0x240C) {
    bar.bottom = bar.top + button / 2 + 20;
    DrawOutlinedTrack(dc, bar, false, 0, 80);
  } else {
    bar.bottom = bar.top + button;
    DrawOutlinedTrack(dc, bar, arrows, 4);
  }
}

}  // namespace morvane
