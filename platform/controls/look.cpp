/*
 * Draws the plates, rows, icons, text and background fade that controls share, with colours from
 * one palette. Shapes are painted by Qt into a transparent picture, which Paint blends into the
 * device context, while text goes directly to DrawText. The public colours are references into the
 * palette, so SetPalette changes them for all later drawing; what is already on the screen keeps
 * its old colours until it is painted again.
 */
#include "platform/controls/look.h"

#include <QImage>
#include <QPainter>
#include <algorithm>
#include <cwchar>
#include <functional>
#include <utility>

#include "platform/gdi/paint.h"

using namespace look;

namespace {

// The first skin's colours, until another one is set.
struct Palette {
  COLORREF paper = RGB(0xF4, 0xF5, 0xF9);
  COLORREF card = RGB(0xFF, 0xFF, 0xFF);
  COLORREF soft = RGB(0xEC, 0xEF, 0xF6);
  COLORREF line = RGB(0xDF, 0xE3, 0xEC);
  COLORREF edge = RGB(0xC6, 0xCD, 0xDD);
  COLORREF thumb = RGB(0xBC, 0xC4, 0xD8);
  COLORREF ink = RGB(0x1E, 0x1E, 0x1E);
  COLORREF text = RGB(0x5A, 0x5A, 0x5A);
  COLORREF quiet = RGB(0x76, 0x76, 0x76);
  COLORREF faint = RGB(0xA9, 0xAE, 0xBB);
  COLORREF accent = RGB(0x4C, 0x63, 0xD9);
  COLORREF accentHover = RGB(0x63, 0x78, 0xE6);
  COLORREF accentPress = RGB(0x3A, 0x4D, 0xB8);
  COLORREF accentDeep = RGB(0x3A, 0x4D, 0xB8);
  COLORREF accentSoft = RGB(0xE4, 0xE8, 0xFB);
  COLORREF pressSoft = RGB(0xD3, 0xDA, 0xF8);
  COLORREF sky = RGB(0xE6, 0xE9, 0xFC);
  COLORREF icon = RGB(0x6B, 0x72, 0x89);
  COLORREF warm = RGB(0xD9, 0x50, 0x3C);
};
// Initialised at compile time, so code that runs during start-up can already read the colours.
constinit Palette palette;

// Links the names in a skin to the fields. They are not always alike: "sky-low" sets sky and
// "sign" sets icon.
constexpr std::pair<const wchar_t*, COLORREF Palette::*> names[] = {
    {L"paper", &Palette::paper},
    {L"card", &Palette::card},
    {L"soft", &Palette::soft},
    {L"line", &Palette::line},
    {L"edge", &Palette::edge},
    {L"thumb", &Palette::thumb},
    {L"ink", &Palette::ink},
    {L"text", &Palette::text},
    {L"quiet", &Palette::quiet},
    {L"faint", &Palette::faint},
    {L"accent", &Palette::accent},
    {L"accent-hover", &Palette::accentHover},
    {L"accent-press", &Palette::accentPress},
    {L"accent-deep", &Palette::accentDeep},
    {L"accent-soft", &Palette::accentSoft},
    {L"press-soft", &Palette::pressSoft},
    {L"sky-low", &Palette::sky},
    {L"sign", &Palette::icon},
    {L"warm", &Palette::warm},
};

// The result is opaque. CLR_INVALID would turn into white here, so callers test for it first.
QColor ToQt(COLORREF colour) {
  return QColor(GetRValue(colour), GetGValue(colour), GetBValue(colour));
}

// Calls `draw` with a transparent picture of the rectangle's size, and blends that over what is there.
void Paint(HDC dc, const CRect& rect, const std::function<void(QPainter&)>& draw) {
  if (rect.IsRectEmpty()) return;
  QImage image(rect.Width(), rect.Height(), QImage::Format_ARGB32_Premultiplied);
  // A new QImage holds arbitrary memory; without this, it would show wherever `draw` paints
  // nothing.
  image.fill(0);
  {
    // The inner block ends the painter before the pixels are read, so that all drawing has reached
    // the image.
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    draw(painter);
  }
  // At 32 bits a pixel the rows of a QImage have no padding, so each is exactly as many words long
  // as the image is wide.
  const gdi::PixelView pixels{reinterpret_cast<const uint32_t*>(image.constBits()), image.width(), image.height(),
                              image.width()};
  gdi::PaintPixels(dc, rect, pixels, CRect(0, 0, image.width(), image.height()));
}

// Without a background nothing is filled, and without a left colour the fill is plain. With both,
// it runs from `left` at the left edge to `background` at `width`.
QBrush BackgroundOf(const Plate& plate, int width) {
  if (plate.background == CLR_INVALID) return Qt::NoBrush;
  if (plate.left == CLR_INVALID) return ToQt(plate.background);
  QLinearGradient background(0, 0, width, 0);
  background.setColorAt(0, ToQt(plate.left));
  background.setColorAt(1, ToQt(plate.background));
  return background;
}

// Each icon on a square of 16: its lines from point to point, and whether they enclose a filled shape.
using Stroke = std::vector<QPointF>;
struct IconShape {
  Icon icon;
  std::vector<Stroke> strokes;
  bool filled = false;
};
const IconShape& ShapeOf(Icon icon) {
  // Built at the first call and never freed, so the references handed out stay valid even while
  // the program exits.
  static const auto& all = *new std::vector<IconShape>{
      {Icon::kTick, {{{3.5, 8.5}, {6.7, 11.7}, {12.5, 5}}}},
      {Icon::kDot, {{{8, 8}, {8, 8.01}}}},
      {Icon::kCross, {{{4, 4}, {12, 12}}, {{12, 4}, {4, 12}}}},
      {Icon::kBang, {{{8, 3}, {8, 9}}, {{8, 12.5}, {8, 12.6}}}},
      {Icon::kQuestion,
       {{{5.5, 5.8},
         {5.7, 4.5},
         {6.7, 3.4},
         {8, 3.1},
         {9.3, 3.4},
         {10.3, 4.5},
         {10.4, 5.8},
         {9.7, 7},
         {8.5, 8},
         {8, 9.2}},
        {{8, 12.5}, {8, 12.6}}}},
      {Icon::kInformation, {{{8, 7.5}, {8, 12.5}}, {{8, 4}, {8, 4.1}}}},
      {Icon::kUp, {{{4, 10}, {8, 6}, {12, 10}}}},
      {Icon::kDown, {{{4, 6}, {8, 10}, {12, 6}}}},
      {Icon::kUpwards, {{{8, 13}, {8, 3.5}}, {{3.8, 7.5}, {8, 3.3}, {12.2, 7.5}}}},
      {Icon::kFolder, {{{2, 12.5}, {2, 4}, {6, 4}, {7.5, 5.5}, {14, 5.5}, {14, 12.5}}}, true},
      {Icon::kFile, {{{4, 2.5}, {9, 2.5}, {12, 5.5}, {12, 13.5}, {4, 13.5}}}, true},
      {Icon::kPicture, {{{2.5, 3}, {13.5, 3}, {13.5, 13}, {2.5, 13}}}, true},
  };
  // The search result is used directly, so a new Icon needs an entry in this list before it is
  // drawn.
  return *std::find_if(all.begin(), all.end(), [icon](const IconShape& shape) { return shape.icon == icon; });
}

}  // namespace

// Bound once to fields of the one palette object. This works because SetPalette assigns to that
// object and never puts another in its place.
const COLORREF &look::kPaper = palette.paper, &look::kCard = palette.card, &look::kSoft = palette.soft,
               &look::kLine = palette.line, &look::kEdge = palette.edge, &look::kThumb = palette.thumb,
               &look::kInk = palette.ink, &look::kText = palette.text, &look::kQuiet = palette.quiet,
               &look::kFaint = palette.faint, &look::kAccent = palette.accent,
               &look::kAccentHover = palette.accentHover, &look::kAccentPress = palette.accentPress,
               &look::kAccentDeep = palette.accentDeep, &look::kAccentSoft = palette.accentSoft,
               &look::kPressSoft = palette.pressSoft, &look::kSky = palette.sky, &look::kIcon = palette.icon,
               &look::kWarm = palette.warm;

void look::SetPalette(const std::map<CString, COLORREF>& colours) {
  // Starts from the first skin's colours, so a name that is absent from the map gets its default
  // and not the colour of the skin before. Unknown names are ignored.
  palette = {};
  for (const auto& [name, colour] : names)
    if (const auto found = colours.find(name); found != colours.end()) palette.*colour = found->second;
}

void look::Draw(HDC dc, const RECT& rect, const Plate& plate) {
  const CRect area = rect;
  Paint(dc, area, [&](QPainter& painter) {
    const bool framed = plate.border != CLR_INVALID;
    // A pen paints half its thickness on each side of the outline. Moving the shape inwards by
    // that half keeps the border in the picture: thickness 2 in a width of 100 gives an inset of 1
    // and a shape 98 wide.
    const double inset = framed ? plate.thickness / 2 : 0;
    painter.setPen(framed ? QPen(ToQt(plate.border), plate.thickness) : QPen(Qt::NoPen));
    painter.setBrush(BackgroundOf(plate, area.Width()));
    const QRectF shape(inset, inset, area.Width() - 2 * inset, area.Height() - 2 * inset);
    // At most half the shorter side, so a very large radius gives round ends: a shape of 40 by 20
    // gets 10.
    const double radius = std::min({plate.radius, shape.width() / 2, shape.height() / 2});
    painter.drawRoundedRect(shape, radius, radius);
  });
}

void look::DrawRow(HDC dc, const RECT& rect, bool selected, bool hovered, bool focused) {
  // Selection outranks hovering. A focused row with neither still gets its border, around no fill.
  const COLORREF background = selected ? kAccentSoft : hovered ? kSoft : CLR_INVALID;
  if (background != CLR_INVALID || focused) Draw(dc, rect, {background, focused ? kAccent : CLR_INVALID, 6, 1});
}

void look::Draw(HDC dc, const RECT& rect, Icon icon, COLORREF colour, int size) {
  const CPoint middle = CRect(rect).CenterPoint();
  // The icon is centred on the rectangle but not limited by it, so a larger size reaches beyond
  // its edges.
  const CRect square({middle.x - size / 2, middle.y - size / 2}, CSize(size, size));
  Paint(dc, square, [&](QPainter& painter) {
    painter.scale(size / 16.0, size / 16.0);
    const IconShape& shape = ShapeOf(icon);
    // Widths are in units of the 16 grid, which the scale enlarges. 24 / size therefore gives
    // lines of 1.5 pixels at any size: at 32 it is 0.75, doubled. The outline of a filled shape
    // grows with the icon instead, and the dot is a tiny line whose round caps make it a disc.
    const double width = icon == Icon::kDot ? 6 : shape.filled ? 1.5 : 24.0 / size;
    painter.setPen(QPen(ToQt(colour), width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    if (shape.filled) painter.setBrush(ToQt(colour));
    for (const Stroke& stroke : shape.strokes) {
      const int count = static_cast<int>(stroke.size());
      shape.filled ? painter.drawPolygon(stroke.data(), count) : painter.drawPolyline(stroke.data(), count);
    }
    if (icon != Icon::kPicture) return;
    // White hills on the filled frame, drawn last to lie on top of it.
    const QPointF hills[] = {{3.5, 12}, {6.3, 8}, {8.2, 10.4}, {10, 8.2}, {12.5, 12}};
    painter.setPen(Qt::NoPen);
    painter.setBrush(Qt::white);
    painter.drawPolygon(hills, 5);
  });
}

void look::Draw(HDC dc, const RECT& rect, const wchar_t* text, COLORREF colour, UINT format) {
  const int mode = SetBkMode(dc, TRANSPARENT);
  const COLORREF former = SetTextColor(dc, colour);
  // DrawText may write to its rectangle, depending on the format, so it gets a copy. Mode and
  // colour are restored afterwards for the caller's own drawing.
  RECT area = rect;
  DrawText(dc, text, -1, &area, format);
  SetTextColor(dc, former);
  SetBkMode(dc, mode);
}

void look::DrawSky(HDC dc, const RECT& rect, int height) {
  const CRect area = rect;
  Paint(dc, area, [&](QPainter& painter) {
    // The fade covers `height`, not the rectangle: a shorter rectangle shows only its upper part,
    // and a taller one goes on in kCard.
    QLinearGradient fade(0, 0, 0, height);
    fade.setColorAt(0, ToQt(kSky));
    fade.setColorAt(1, ToQt(kCard));
    painter.fillRect(0, 0, area.Width(), area.Height(), fade);
  });
}

namespace {
HFONT MakeFont(int height) {
  LOGFONT font;
  font.lfHeight = height;
  // The name must fit the fixed array of LOGFONT, including its terminator.
  std::wcscpy(font.lfFaceName, L"微软雅黑");
  return CreateFontIndirect(&font);
}
}  // namespace

HFONT look::DefaultFont() {
  // Made at the first call and shared by all callers from then on, so none of them may delete it.
  // TitleFont works the same way.
  static const HFONT font = MakeFont(18);
  return font;
}
HFONT look::TitleFont() {
  static const HFONT font = MakeFont(20);
  return font;
}
