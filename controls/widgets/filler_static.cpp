/*
 * Shows either a colour swatch or a picture in a static control, and switches between the two by
 * resizing its own window. SetColor drops the picture and shrinks the field to the swatch;
 * SetImage loads a picture and restores the size kept by SetColor. OnPaint picks the drawing by
 * whether a picture is held, and the mouse handlers only feed the tracker that DrawImage asks for
 * the highlight.
 */
#include "controls/widgets/filler_static.h"

#include <utility>

#include "controls/base/dialog_place.h"
#include "controls/base/look_config.h"
#include "controls/base/picture_sequence.h"

namespace controls {

IMPLEMENT_DYNCREATE(CFillerStatic, CStatic)

BEGIN_MESSAGE_MAP(CFillerStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEHOVER()
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

namespace {

// Shared by all fields. A change repaints nothing; each field follows at its next paint.
bool isSmartPhone = false;

const CSize kSwatch(20, 20);

// A negative edge enlarges the rectangle, as CreateFromStatic does with -3.
CRect Inside(CRect rect, int edge) {
  rect.DeflateRect(edge, edge);
  return rect;
}

CString FileToShow(const CString& path) {
  const CString kind = path.Right(4);
  if (kind.CompareNoCase(L".psa") == 0) return CDLTPSAManager().ExtractFirstFrame(path);
  // Cuts off only "seq" and keeps the dot: "x.seq" becomes "x.png".
  if (kind.CompareNoCase(L".seq") == 0) return path.Left(path.GetLength() - 3) + L"png";
  return path;
}

void FillFramed(CDC* dc, const CRect& rect, COLORREF background, COLORREF frame) {
  dc->FillSolidRect(rect, frame);
  dc->FillSolidRect(Inside(rect, 1), background);
}

}  // namespace

void CFillerStatic::SetSmartPhoneFlag(bool on) {
  isSmartPhone = on;
}

int CFillerStatic::CreateFromStatic(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  return place && Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, Inside(place->rect, -3), dialog, id);
}

int CFillerStatic::SetColor(COLORREF colour) {
  if (!enabled_) return 1;
  picture_ = {};
  colour_ = colour;
  if (!m_hWnd) return 1;
  CRect client;
  GetClientRect(client);
  // A field that is already a swatch keeps the stored size, so several colours in a row do not
  // replace it with 20 x 20.
  if (client.Size() != kSwatch) pictureSize_ = client.Size();
  Resize(kSwatch);
  return 1;
}

int CFillerStatic::SetImage(const CString& path) {
  if (!enabled_) return 1;
  picture_ = NinePatch::FromFile(FileToShow(path));
  // The exchange empties the stored size, so a second picture does not resize the field again. If
  // loading fails, the size stays and the last colour is shown.
  if (m_hWnd && !picture_.IsNull() && pictureSize_ != CSize()) Resize(std::exchange(pictureSize_, {}));
  if (m_hWnd) Invalidate();
  return !picture_.IsNull();
}

void CFillerStatic::Resize(CSize size) {
  SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  // Needed when the size stays the same, as from one colour to the next, since SetWindowPos then
  // repaints nothing.
  Invalidate();
}

void CFillerStatic::DisableFiller() {
  // Picture and colour are given up for good: after EnableFiller the field stays grey until a new
  // one is set.
  picture_ = {};
  colour_ = RGB(237, 237, 237);
  SetEnabled(false);
}

void CFillerStatic::EnableFiller() {
  SetEnabled(true);
}

void CFillerStatic::SetEnabled(bool enabled) {
  status_ = enabled_ = enabled;
  if (!m_hWnd) return;
  EnableWindow(enabled);
  Invalidate();  // EnableWindow does not repaint if the owner has called it before
}

void CFillerStatic::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  picture_.IsNull() ? DrawColor(&dc, client) : DrawImage(&dc, client);
}

void CFillerStatic::DrawColor(CDC* dc, const CRect& client) const {
  constexpr COLORREF kNone = RGB(0, 0, 255);
  // For a swatch of 20 x 20 this leaves 14 x 14, and the colour itself fills the inner 12 x 12.
  const CRect field = Inside(client, 3);
  FillFramed(dc, client, RGB(255, 255, 255), RGB(239, 212, 157));
  if (enabled_) {
    dc->FillSolidRect(field.left, field.top, field.Width() - 1, 1, RGB(122, 122, 122));
    dc->FillSolidRect(field.left, field.top, 1, field.Height() - 1, RGB(122, 122, 122));
  }
  dc->FillSolidRect(Inside(field, 1), colour_ == kNone && !isSmartPhone ? RGB(243, 243, 243) : colour_);
}

void CFillerStatic::DrawImage(CDC* dc, const CRect& client) const {
  if (tracker_.IsOver()) {
    FillFramed(dc, client, RGB(225, 225, 225), RGB(114, 154, 57));
  } else {
    dc->FillSolidRect(client, ParseRGBString(CConfigParser::GetThemePtr()->GetBaseDlgInfo().strBackgroundColor));
  }
  // The 3 pixels left around the picture carry the highlight. They equal the enlargement in
  // CreateFromStatic, so the picture covers the template control's original area.
  picture_.Draw(*dc, Inside(client, 3));
}

void CFillerStatic::OnMouseMove(UINT flags, CPoint point) {
  // Windows posts WM_MOUSEHOVER and WM_MOUSELEAVE only to a window that has asked for them, so the
  // tracker needs the handle.
  tracker_.OnMouseMove(m_hWnd);
  CStatic::OnMouseMove(flags, point);
}

void CFillerStatic::OnMouseHover(UINT, CPoint) {
  tracker_.OnMouseHover();
  Invalidate();
}

void CFillerStatic::OnMouseLeave() {
  tracker_.OnMouseLeave();
  Invalidate();
}

}  // namespace controls
