// Draws each kind of element.
#include <algorithm>

#include "companions/skarda/window.h"
#include "platform/picture/bands.h"

namespace skin {
namespace {

// For elements whose pictures the skin library lacks.
constexpr COLORREF kPlainText = RGB(51, 51, 51), kPlainEdge = RGB(170, 170, 170);

// An element's own picture is used in every state; only without one does the look choose by state.
CString PictureOf(const duPlugin& element) {
  if (!element.picture.IsEmpty()) return element.picture;
  return element.window.GetLook(element).Value(L"picture", element.GetState());
}

// True if a picture is missing behind the element's text, which then gets a colour that is readable without it.
bool IsPictureMissing(const duPlugin& element) {
  // The parents count too, since their pictures lie behind this element. An element that names no
  // picture is not missing one.
  for (const duPlugin* each = &element; each; each = each->parent)
    if (const CString name = PictureOf(*each); !name.IsEmpty() && element.window.GetPicture(name).IsNull()) return true;
  return false;
}

// Draws one element without its children. Rectangle and state are taken once, at construction, so
// a `Painter` serves for a single drawing and must not outlive the element.
class Painter {
 public:
  Painter(CDC& dc, const duPlugin& element)
      : dc_(dc),
        element_(element),
        rect_(element.Rect()),
        look_(element.window.GetLook(element)),
        state_(element.GetState()) {}
  void Draw();

 private:
  CString Value(const wchar_t* key) const { return look_.Value(key, state_); }
  const CImage& Picture(const wchar_t* key) const { return element_.window.GetPicture(Value(key)); }

  void DrawBackground();
  void DrawFace();
  void DrawLabel();
  void DrawSlider();
  void DrawBar();
  void DrawPicture(const CImage& picture, const CRect& rect, bool stretched = true);

  CDC& dc_;
  const duPlugin& element_;
  const CRect rect_;
  const Look& look_;
  const State state_;
};

void Painter::Draw() {
  DrawBackground();
  switch (element_.kind) {
    case Kind::Slider:
      return DrawSlider();
    case Kind::Bar:
      return DrawBar();
    // `DrawElement` draws the content, since it has to be clipped and moved.
    case Kind::Scroll:
      return;
    case Kind::Window:
      return DrawFace();  // its caption shows the title
    default:
      DrawFace();
      DrawLabel();
  }
}

void Painter::DrawBackground() {
  const CString background = Value(L"ground");
  // A window is filled even without a colour, in white, so that no old pixels remain. Other
  // elements without one let their parent show through.
  if (!background.IsEmpty() || element_.kind == Kind::Window)
    dc_.FillSolidRect(&rect_, GetColour(background, RGB(255, 255, 255)));
}

void Painter::DrawFace() {
  const CString name = PictureOf(element_);
  if (name.IsEmpty()) return;
  const CImage& picture = element_.window.GetPicture(name);
  if (picture.IsNull() && element_.kind == Kind::Picture) return;  // a missing ornament is no problem
  CRect place = rect_;
  // Without a picture the box is a square as high as the element: 20 by 20 for a height of 20.
  if (element_.kind == Kind::Check || element_.kind == Kind::Radio)  // the text stands to the right of the picture
    place.right = place.left + (picture.IsNull() ? place.Height() : picture.GetWidth());
  DrawPicture(picture, place);
  // Keeps the checked state visible without a picture: a box of 20 by 20 gets a filled square of
  // 14 by 14.
  if (picture.IsNull() && element_.checked) {
    place.DeflateRect(3, 3);
    dc_.FillSolidRect(&place, kPlainEdge);
  }
}

// Without `keep` the picture is drawn in its own size, in the middle. With `keep` it is stretched, except for its
// edges.
void Painter::DrawPicture(const CImage& picture, const CRect& rect, bool stretched) {
  const int width = picture.GetWidth(), height = picture.GetHeight();
  const CString keep = stretched ? Value(L"keep") : CString();
  if (picture.IsNull()) {
    const CBrush brush(kPlainEdge);
    dc_.FrameRect(&rect, &brush);
  } else if (keep.IsEmpty()) {
    // A picture 20 wide in a place 50 wide starts 15 from the left. One that is larger than the
    // place sticks out on both sides.
    picture.Draw(dc_, rect.left + (rect.Width() - width) / 2, rect.top + (rect.Height() - height) / 2);
  } else {
    const Edges edges = ReadEdges(keep);
    for (const BandPiece& piece :
         StretchBands(KeepEnds(width, edges.left, edges.right), KeepEnds(height, edges.top, edges.bottom), rect))
      picture.Draw(dc_, piece.to, piece.from);
  }
}

void Painter::DrawLabel() {
  // A caption without a text of its own shows the title, which is the root's text.
  const bool isTitle = element_.kind == Kind::Caption && element_.text.IsEmpty();
  const CString& text = isTitle ? element_.window.Root().text : element_.text;
  if (text.IsEmpty()) return;
  const Edges pad = ReadEdges(Value(L"pad"));
  CRect rect = rect_;
  rect.DeflateRect(pad.left, pad.top, pad.right, pad.bottom);

  const CString align = Value(L"align");
  const bool centred = element_.kind == Kind::Button || element_.kind == Kind::Tab;
  // The words may stand anywhere in the value, so "top right" sets both directions. If none is
  // given for this one, buttons and tabs are centred and the rest starts at the left.
  const UINT across = align.Find(L"center") >= 0  ? DT_CENTER
                      : align.Find(L"right") >= 0 ? DT_RIGHT
                      : align.Find(L"left") >= 0  ? DT_LEFT
                      : centred                   ? DT_CENTER
                                                  : DT_LEFT;
  CFont* before = dc_.SelectObject(CFont::FromHandle(element_.window.GetFont(element_)));
  dc_.SetBkMode(TRANSPARENT);
  dc_.SetTextColor(IsPictureMissing(element_) ? kPlainText : GetColour(Value(L"text"), kPlainText));
  // `DT_CALCRECT` draws nothing but changes its rectangle to the size of the text, so it gets a
  // copy.
  CRect lines = rect;
  dc_.DrawText(text, &lines, DT_CALCRECT | DT_NOPREFIX);
  // Text 16 high in a place 40 high moves down by 12. Text higher than the place moves up instead,
  // and `DT_NOCLIP` still shows all of it.
  if (align.Find(L"top") < 0) rect.top += (rect.Height() - lines.Height()) / 2;
  dc_.DrawText(text, &rect, across | DT_NOPREFIX | DT_NOCLIP);
  // The caller goes on using `dc`, so it gets its font back.
  dc_.SelectObject(before);
}

// Draws the track, its filled part, and the thumb.
void Painter::DrawSlider() {
  const CImage &track = Picture(L"picture"), &filled = Picture(L"way");
  // At least 2 high, so that a track without a picture still shows as a line.
  const int height = std::max(track.GetHeight(), 2), middle = element_.Thumb().CenterPoint().x;
  CRect line(CPoint(rect_.left, rect_.top + (rect_.Height() - height) / 2), CSize(rect_.Width(), height));
  DrawPicture(track, line);
  // The filled part begins at the thumb's place for `from`, or at the left edge if `from` is 0.
  // The value may lie below `from`: with centres at 50 for `from` and 30 for the value, 30 to 50
  // is filled.
  const int began = element_.from > 0 ? element_.Thumb(element_.from).CenterPoint().x : rect_.left;
  line.left = std::min(began, middle);
  line.right = std::max(began, middle);
  // Checked here because `DrawPicture` would draw a frame in place of a missing picture.
  if (!filled.IsNull()) DrawPicture(filled, line);
  DrawPicture(Picture(L"thumb"), element_.Thumb(), false);
}

void Painter::DrawBar() {
  DrawPicture(Picture(L"picture"), rect_);
  // Unlike a slider's thumb, this one may be stretched, since its length depends on the content.
  DrawPicture(Picture(L"thumb"), element_.Thumb());
}

}  // namespace

// Draws an element and then its children, bottom first. If it is hidden or outside `area`, its
// children are skipped with it.
void DrawElement(CDC& dc, const duPlugin& element, const CRect& area) {
  if (!element.IsVisible() || (element.Rect() & area).IsRectEmpty()) return;
  Painter(dc, element).Draw();
  const int saved = dc.SaveDC();
  if (element.kind == Kind::Scroll) {
    const CRect view = element.View();
    // With the view at (10, 10) and 30 scrolled down, the picture starts at (10, -20), so its row
    // 30 appears at the top of the view.
    const CPoint corner = view.TopLeft() - element.Scrolled();
    dc.IntersectClipRect(&view);
    element.window.GetPicture(element.picture).Draw(dc, corner.x, corner.y);
  }
  for (const auto& child : element.children)
    if (child->kind != Kind::Bar) DrawElement(dc, *child, area);
  dc.RestoreDC(saved);
  // Bars come after `RestoreDC` because they lie beside the view, where the clipping would cut
  // them off. This also puts them above the other children.
  for (const auto& child : element.children)
    if (child->kind == Kind::Bar) DrawElement(dc, *child, area);
}

// Uses the font and line breaking of `DrawLabel`, so the size fits what that draws. The look's
// `pad` is not included.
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
