// How each kind of element looks.
#include <algorithm>

#include "companions/skarda/window.h"
#include "platform/picture/bands.h"

using skin::Kind;

namespace skin {
namespace {

struct Edges {
  int left = 0, top = 0, right = 0, bottom = 0;
};

Edges ReadEdges(const CString& text) {
  int at = 0;
  const auto next = [&] { return at < 0 ? 0 : _wtoi(text.Tokenize(L", ", at)); };
  Edges edges;
  edges.left = next(), edges.top = next(), edges.right = next(), edges.bottom = next();
  return edges;
}

// In its own size without `keep`, in the middle; else stretched between the edges that keep theirs.
void DrawPicture(CDC& dc, const CImage& picture, const CString& keep, const CRect& rect) {
  if (picture.IsNull()) return;
  const int width = picture.GetWidth(), height = picture.GetHeight();
  if (keep.IsEmpty()) {
    picture.Draw(dc, rect.left + (rect.Width() - width) / 2, rect.top + (rect.Height() - height) / 2);
    return;
  }
  const Edges edges = ReadEdges(keep);
  for (const BandPiece& piece :
       StretchBands(KeepEnds(width, edges.left, edges.right), KeepEnds(height, edges.top, edges.bottom), rect))
    picture.Draw(dc, piece.to, piece.from);
}

UINT ReadAlign(const CString& align, Kind kind) {
  const bool button = kind == Kind::Button || kind == Kind::Tab;
  const UINT across = align.Find(L"center") >= 0 || (button && align.Find(L"left") < 0) ? DT_CENTER
                      : align.Find(L"right") >= 0                                       ? DT_RIGHT
                                                                                        : DT_LEFT;
  return across | DT_NOPREFIX;
}

// Each line by itself, so that the lines as a whole stand in the middle unless they should begin at the top.
void DrawLines(CDC& dc, const CString& text, CRect rect, const Look& look, Kind kind) {
  const CString align = look.Value(L"align");
  const UINT across = ReadAlign(align, kind);
  CRect whole = rect;
  dc.DrawText(text, &whole, across | DT_CALCRECT);
  if (align.Find(L"top") < 0) rect.top += (rect.Height() - whole.Height()) / 2;
  dc.DrawText(text, &rect, across | DT_NOCLIP);
}

void DrawLabel(CDC& dc, const duPlugin& element, const Look& look, CRect rect) {
  const CString& text =
      element.kind == Kind::Caption && element.text.IsEmpty() ? element.window.Root().text : element.text;
  if (text.IsEmpty()) return;
  const State state = element.GetState();
  const Edges pad = ReadEdges(look.Value(L"pad", state));
  rect.DeflateRect(pad.left, pad.top, pad.right, pad.bottom);
  CFont* before = dc.SelectObject(CFont::FromHandle(element.window.GetFont(element)));
  dc.SetBkMode(TRANSPARENT);
  dc.SetTextColor(GetColour(look.Value(L"text", state), RGB(51, 51, 51)));
  DrawLines(dc, text, rect, look, element.kind);
  dc.SelectObject(before);
}

void DrawGround(CDC& dc, const duPlugin& element, const Look& look, const CRect& rect) {
  const State state = element.GetState();
  const CString ground = look.Value(L"ground", state), frame = look.Value(L"frame", state);
  if (!ground.IsEmpty() || element.kind == Kind::Window) dc.FillSolidRect(&rect, GetColour(ground, RGB(255, 255, 255)));
  if (!frame.IsEmpty()) {
    const CBrush brush(GetColour(frame, RGB(200, 200, 200)));
    dc.FrameRect(&rect, &brush);
  }
}

// The way that the thumb has come, and the thumb.
void DrawSlider(CDC& dc, const duPlugin& element, const Look& look, const CRect& rect) {
  const State state = element.GetState();
  const CImage& groove = element.window.GetPicture(look.Value(L"picture", state));
  const CRect thumb = element.Thumb();
  if (element.kind == Kind::Slider) {
    CRect line = rect;
    line.top += (rect.Height() - groove.GetHeight()) / 2;
    line.bottom = line.top + groove.GetHeight();
    DrawPicture(dc, groove, look.Value(L"keep"), line);
    const int began = element.from > 0 ? element.Thumb(element.from).CenterPoint().x : rect.left;
    line.left = std::min(began, thumb.CenterPoint().x);
    line.right = std::max(began, thumb.CenterPoint().x);
    DrawPicture(dc, element.window.GetPicture(look.Value(L"way", state)), look.Value(L"keep"), line);
    DrawPicture(dc, element.window.GetPicture(look.Value(L"thumb", state)), L"", thumb);
  } else {
    DrawPicture(dc, groove, look.Value(L"keep"), rect);
    DrawPicture(dc, element.window.GetPicture(look.Value(L"thumb", state)), look.Value(L"keep"), thumb);
  }
}

void DrawContent(CDC& dc, const duPlugin& element) {
  const CRect view = element.View();
  const CPoint scrolled = element.Scrolled();
  const CImage& picture = element.window.GetPicture(element.picture);
  const int saved = dc.SaveDC();
  dc.IntersectClipRect(&view);
  if (!picture.IsNull()) picture.Draw(dc, view.left - scrolled.x, view.top - scrolled.y);
  dc.RestoreDC(saved);
}

void DrawSelf(CDC& dc, const duPlugin& element, const CRect& rect) {
  const Look& look = element.window.GetLook(element);
  DrawGround(dc, element, look, rect);
  if (element.kind == Kind::Slider || element.kind == Kind::Bar) {
    DrawSlider(dc, element, look, rect);
    return;
  }
  if (element.kind == Kind::Scroll) {
    DrawContent(dc, element);
    return;
  }
  const CString own = element.picture.IsEmpty() ? look.Value(L"picture", element.GetState()) : element.picture;
  const CImage& picture = element.window.GetPicture(own);
  const bool marks = element.kind == Kind::Check || element.kind == Kind::Radio;
  CRect place = rect;
  if (marks) place.right = place.left + picture.GetWidth();  // the words stand right of it
  DrawPicture(dc, picture, look.Value(L"keep"), place);
  if (element.kind != Kind::Window) DrawLabel(dc, element, look, rect);  // its caption shows the title
}

}  // namespace

void DrawElement(CDC& dc, const duPlugin& element, const CRect& area) {
  if (!element.IsVisible()) return;
  const CRect rect = element.Rect();
  if ((rect & area).IsRectEmpty()) return;
  DrawSelf(dc, element, rect);
  const int saved = element.kind == Kind::Scroll ? dc.SaveDC() : 0;
  if (saved) {
    const CRect view = element.View();
    dc.IntersectClipRect(&view);
  }
  for (const auto& child : element.children)
    if (child->kind != Kind::Bar) DrawElement(dc, *child, area);
  if (saved) dc.RestoreDC(saved);
  for (const auto& child : element.children)
    if (child->kind == Kind::Bar) DrawElement(dc, *child, area);
}

CSize MeasureText(const duPlugin& element) {
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  CFont* before = dc.SelectObject(CFont::FromHandle(element.window.GetFont(element)));
  CRect rect;
  dc.DrawText(element.text, &rect, DT_CALCRECT | DT_NOPREFIX);
  dc.SelectObject(before);
  return rect.Size();
}

}  // namespace skin
