/*
 * Lets the user choose a colour by palette, by a field of hue and saturation, by a lightness bar
 * or by three numbers, and keeps these in step. Every input sets `tone_` and then calls Show,
 * which stores the colour, updates the number fields and invalidates the drawn part. OnPaint draws
 * from `colour_` and `tone_` alone. Show also causes change notifications from the fields it
 * writes, and `showing_` keeps these from being taken for input.
 */
#include "platform/classes/color_dialog.h"

#include <QColor>
#include <algorithm>

#include "platform/controls/look.h"
#include "platform/controls/spin_button.h"
#include "platform/gdi/paint.h"

IMPLEMENT_DYNAMIC(CColorDialog, CTitledDialog)

BEGIN_MESSAGE_MAP(CColorDialog, CTitledDialog)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_CONTROL_RANGE(EN_CHANGE, kRed, kBlue, &CColorDialog::OnNumberChanged)
END_MESSAGE_MAP()

namespace {

constexpr int kMargin = 20, kTop = 56, kCell = 26, kColumns = 8;
const CRect kSpectrum(248, kTop, 448, kTop + 176), kLightness(460, kTop, 476, kTop + 176);
// Each row builds on the one above: the numbers are at 56 + 192 = 248, the buttons at 298, and the
// height is 348.
constexpr int kNumbers = kTop + 192, kButtons = kNumbers + 50, kWidth = 496, kHeight = kButtons + 50;

// Forty colours make five rows of eight, the last ending at y = 182. A sixth row would reach into
// the preview, which starts at 198.
constexpr COLORREF kBasic[] = {
    RGB(0, 0, 0),       RGB(102, 102, 102), RGB(153, 153, 153), RGB(204, 204, 204), RGB(229, 229, 229),
    RGB(245, 245, 245), RGB(255, 255, 255), RGB(87, 60, 42),    RGB(176, 32, 32),   RGB(217, 80, 60),
    RGB(232, 126, 44),  RGB(245, 190, 65),  RGB(116, 168, 58),  RGB(11, 152, 75),   RGB(22, 136, 133),
    RGB(38, 100, 140),  RGB(255, 0, 0),     RGB(255, 128, 0),   RGB(255, 255, 0),   RGB(0, 255, 0),
    RGB(0, 255, 255),   RGB(0, 128, 255),   RGB(0, 0, 255),     RGB(255, 0, 255),   RGB(250, 205, 200),
    RGB(252, 224, 195), RGB(253, 243, 200), RGB(219, 240, 208), RGB(205, 238, 236), RGB(208, 226, 250),
    RGB(222, 218, 250), RGB(248, 214, 236), RGB(76, 99, 217),   RGB(91, 63, 178),   RGB(142, 68, 173),
    RGB(194, 60, 130),  RGB(43, 51, 96),    RGB(30, 60, 60),    RGB(70, 30, 60),    RGB(110, 80, 30),
};

// Index 9 is column 1 of row 1, so its corner is (46, 82). Cells are 22 pixels wide with gaps of
// 4, and a click in a gap hits none.
CRect CellOf(int index) {
  const CPoint corner(kMargin + index % kColumns * kCell, kTop + index / kColumns * kCell);
  return {corner, CSize(kCell - 4, kCell - 4)};
}

// Creates a picture by calling `colourAt` for each pixel.
template <class ColourAt>
void DrawPixels(HDC dc, const CRect& rect, ColourAt colourAt) {
  std::vector<uint32_t> words;
  words.reserve(static_cast<size_t>(rect.Width()) * static_cast<size_t>(rect.Height()));
  for (int y = 0; y < rect.Height(); ++y) {
    for (int x = 0; x < rect.Width(); ++x) {
      // Dividing by the size less one makes the last pixel exactly 1: in a width of 200, x = 199
      // gives 199 / 199. The rectangle must therefore be at least 2 pixels wide and high.
      const COLORREF colour =
          colourAt(static_cast<double>(x) / (rect.Width() - 1), static_cast<double>(y) / (rect.Height() - 1));
      // A COLORREF has red in its lowest byte, while these words have blue there, so the parts are
      // moved one by one.
      words.push_back(0xFF000000u | uint32_t{GetRValue(colour)} << 16 | uint32_t{GetGValue(colour)} << 8 |
                      GetBValue(colour));
    }
  }
  gdi::PaintPixels(dc, rect, {words.data(), rect.Width(), rect.Height(), rect.Width()},
                   CRect(0, 0, rect.Width(), rect.Height()));
}

}  // namespace

// `tone_` is computed from `colour_`, which works because `colour_` is declared first and so
// initialised first.
CColorDialog::CColorDialog(COLORREF initial, DWORD flags, CWnd* parent)
    : CTitledDialog(0u, parent), colour_(flags & CC_RGBINIT ? initial : RGB(0, 0, 0)), tone_(ToneOf(colour_)) {}

CColorDialog::Tone CColorDialog::ToneOf(COLORREF colour) {
  const QColor value(GetRValue(colour), GetGValue(colour), GetBValue(colour));
  // QColor reports a hue of -1 for greys, which becomes 0 here to stay in the range of Tone.
  return {std::max<double>(value.hslHueF(), 0), value.hslSaturationF(), value.lightnessF()};
}

COLORREF CColorDialog::ColourOf(const Tone& tone) {
  const QColor value = QColor::fromHslF(static_cast<float>(tone.hue), static_cast<float>(tone.saturation),
                                        static_cast<float>(tone.lightness));
  return RGB(value.red(), value.green(), value.blue());
}

BOOL CColorDialog::OnInitDialog() {
  SetWindowText(L"颜色");
  int left = kSpectrum.left;
  // Each group takes 18 + 40 + 16 + 4 = 78 pixels, so the three edits start at x = 266, 344 and
  // 422.
  for (const UINT id : {kRed, kGreen, kBlue}) {
    constexpr int kLabel = 18, kField = 40, kSpin = 16;
    const auto next = [&](int width) {
      const CRect place(left, kNumbers, left + width, kNumbers + 30);
      left += width;
      return place;
    };
    Add(L"STATIC", id == kRed ? L"红" : id == kGreen ? L"绿" : L"蓝", SS_CENTERIMAGE, next(kLabel), -1);
    const HWND edit = Add(L"EDIT", L"0", WS_BORDER | WS_TABSTOP | ES_NUMBER, next(kField), static_cast<int>(id));
    ::SendMessage(edit, EM_LIMITTEXT, 3, 0);
    // UDS_AUTOBUDDY binds the arrows to the window created just before them, so this must directly
    // follow the edit.
    const HWND spin = Add(UPDOWN_CLASS, L"", UDS_AUTOBUDDY | UDS_SETBUDDYINT | UDS_ARROWKEYS, next(kSpin), -1);
    ::SendMessage(spin, UDM_SETRANGE32, 0, 255);
    left += 4;
  }
  Add(L"BUTTON", L"确定", WS_TABSTOP | BS_DEFPUSHBUTTON, CRect(kWidth - 216, kButtons, kWidth - 122, kButtons + 30),
      IDOK);
  Add(L"BUTTON", L"取消", WS_TABSTOP, CRect(kWidth - 114, kButtons, kWidth - kMargin, kButtons + 30), IDCANCEL);
  SetDefID(IDOK);
  Resize({kWidth, kHeight});
  // Needs the three edits, which it reads and writes, so it comes after the loop that adds them.
  Show(colour_);
  return CTitledDialog::OnInitDialog();
}

void CColorDialog::Show(COLORREF colour) {
  colour_ = colour;
  // Writing a field calls OnNumberChanged while the others still hold old values. Going from black
  // to (255, 128, 0), it would read (255, 0, 0) after the first field and take that as the new
  // colour.
  showing_ = true;
  const UINT parts[] = {GetRValue(colour), GetGValue(colour), GetBValue(colour)};
  for (UINT i = 0; i < 3; ++i) {
    // A field that already has the right value is left alone, so typing is not disturbed: an
    // emptied field counts as 0 and stays empty.
    if (GetDlgItemInt(static_cast<int>(kRed + i)) != parts[i]) SetDlgItemInt(static_cast<int>(kRed + i), parts[i]);
  }
  showing_ = false;
  // Reaches 8 pixels above the spectrum because the mark can stick out by 6, and stops short of
  // the number fields.
  InvalidateRect(CRect(0, kTop - 8, kWidth, kNumbers - 4));
}

void CColorDialog::OnNumberChanged(UINT) {
  if (showing_) return;
  // Three digits allow up to 999. An entry of 300 counts as 255, and Show then writes 255 into the
  // field.
  const auto part = [&](UINT id) { return std::min(GetDlgItemInt(static_cast<int>(id)), 255u); };
  const COLORREF colour =
      RGB(static_cast<int>(part(kRed)), static_cast<int>(part(kGreen)), static_cast<int>(part(kBlue)));
  tone_ = ToneOf(colour);
  Show(colour);
}

void CColorDialog::OnLButtonDown(UINT, CPoint point) {
  for (int i = 0; i < static_cast<int>(std::size(kBasic)); ++i) {
    if (!CellOf(i).PtInRect(point)) continue;
    tone_ = ToneOf(kBasic[i]);
    return Show(kBasic[i]);
  }
  dragged_ = kSpectrum.PtInRect(point) ? Part::kSpectrum : kLightness.PtInRect(point) ? Part::kLightness : Part::kNone;
  if (dragged_ == Part::kNone) return;
  // With the capture, moves outside the dialog still arrive, and Pick clamps them to the edge.
  SetCapture();
  Pick(point);
}

void CColorDialog::OnMouseMove(UINT, CPoint point) {
  // The capture alone tells whether a drag is going on, as `dragged_` keeps its last value after
  // the button is released.
  if (GetCapture() == this) Pick(point);
}

void CColorDialog::OnLButtonUp(UINT, CPoint) {
  if (GetCapture() == this) ReleaseCapture();
}

void CColorDialog::Pick(CPoint point) {
  const auto share = [](int value, int from, int to) {
    // From 56 to 232, y = 56 gives 0 and y = 231 gives 175 / 175 = 1. Points beyond either end are
    // clamped.
    return std::clamp((value - from) / (to - from - 1.0), 0.0, 1.0);
  };
  // Serves both parts, since the spectrum and the lightness bar have the same top and bottom.
  const double down = share(point.y, kSpectrum.top, kSpectrum.bottom);
  if (dragged_ == Part::kSpectrum) {
    tone_.hue = share(point.x, kSpectrum.left, kSpectrum.right);
    tone_.saturation = 1 - down;
    // In black and white a new hue would not be visible.
    if (tone_.lightness <= 0 || tone_.lightness >= 1) tone_.lightness = 0.5;
  } else {
    tone_.lightness = 1 - down;
  }
  // `tone_` is not derived again from the rounded colour, so dragging the lightness to black and
  // back keeps the hue.
  Show(ColourOf(tone_));
}

void CColorDialog::OnPaint() {
  CPaintDC dc(this);
  for (int i = 0; i < static_cast<int>(std::size(kBasic)); ++i) {
    const bool chosen = kBasic[i] == colour_;
    if (chosen) {
      CRect ring = CellOf(i);
      ring.InflateRect(2, 2);
      look::Draw(dc, ring, {CLR_INVALID, look::kAccent, 7, 2});
    }
    look::Draw(dc, CellOf(i), {kBasic[i], look::kLine, 5, 1});
  }
  look::Draw(dc, preview_, {colour_, look::kLine, 8, 1});

  // The spectrum is drawn at a fixed lightness of 0.5, whatever is chosen, while the bar beside it
  // uses the current hue and saturation.
  DrawPixels(dc, kSpectrum, [](double x, double y) { return ColourOf({x, 1 - y, 0.5}); });
  DrawPixels(dc, kLightness, [&](double, double y) { return ColourOf({tone_.hue, tone_.saturation, 1 - y}); });
  // The inverse of `share` in Pick: a share of 1 in the spectrum's width gives 248 + 199 = 447,
  // its last column.
  const auto at = [](double share, int from, int to) { return from + static_cast<int>(share * (to - from - 1)); };
  const CPoint mark(at(tone_.hue, kSpectrum.left, kSpectrum.right),
                    at(1 - tone_.saturation, kSpectrum.top, kSpectrum.bottom));
  // Two rings in different colours, one inside the other, so that the mark stands out on more
  // backgrounds than one ring would.
  look::Draw(dc, CRect(mark.x - 6, mark.y - 6, mark.x + 7, mark.y + 7), {CLR_INVALID, look::kInk, 7, 3});
  look::Draw(dc, CRect(mark.x - 5, mark.y - 5, mark.x + 6, mark.y + 6), {CLR_INVALID, look::kCard, 6, 1.5});
  const int level = at(1 - tone_.lightness, kLightness.top, kLightness.bottom);
  look::Draw(dc, CRect(kLightness.left - 3, level - 3, kLightness.right + 3, level + 4),
             {look::kCard, look::kInk, 3, 1});
}
