/*
 * Puts either a picture file or a plain colour into a static control and sizes the control to it.
 * At most one of m_picture and m_color is set, and both unset means that the field is empty. The
 * setters compare with them to skip needless work, and Resize centres the new size on the place
 * that was measured before the change.
 */
#include "model/morvane/pages/engine/item_field.h"

#include <algorithm>

namespace morvane {

BEGIN_MESSAGE_MAP(ItemField, CFillerStatic)
  ON_WM_PAINT()
  ON_WM_DESTROY()
END_MESSAGE_MAP()

namespace {

const CSize kMaxSize(134, 34), kSwatch(20, 20);
constexpr int kMinSide = 14, kFrame = 3;

// Keeps the picture's proportions. With an even height the field can be in the middle of its row.
CSize Fit(const Pixels& picture) {
  // The 1.0 keeps small pictures from being enlarged. A picture of 268x51 gets the scale 0.5, so
  // 134x25, cut to 134x24, and with the frame 140x30.
  const double scale =
      std::min({1.0, double{1} * kMaxSize.cx / picture.width, double{1} * kMaxSize.cy / picture.height});
  const int width = std::max(kMinSide, static_cast<int>(picture.width * scale));
  const int height = std::max(kMinSide, static_cast<int>(picture.height * scale)) & ~1;
  return {width + 2 * kFrame, height + 2 * kFrame};
}

CRect GetPlace(const CWnd& control) {
  CRect rect;
  control.GetWindowRect(rect);
  control.GetParent()->ScreenToClient(rect);
  return rect;
}

}  // namespace

bool ItemField::ShowPicture(const CString& path) {
  const SharedPixels picture = path.IsEmpty() ? nullptr : GetFilePicture(path);
  if (!picture) return false;
  if (picture == m_picture) return true;
  const CRect before = GetPlace(*this);
  if (!SetImage(path)) return false;
  m_picture = picture, m_color = CLR_INVALID;
  Resize(Fit(*picture), before);
  return true;
}

void ItemField::SetUsable(bool isUsable) {
  if (isUsable == GetStatus()) return;
  isUsable ? EnableFiller() : DisableFiller();
  // Forgets the content, so that the next call shows it anew even if it is the same as before.
  m_color = CLR_INVALID, m_picture = nullptr;
}

void ItemField::ShowColor(COLORREF color) {
  if (color == m_color || !GetStatus()) return;
  const CRect before = GetPlace(*this);
  SetColor(color);
  m_picture = nullptr, m_color = color;
  Resize(kSwatch, before);
}

void ItemField::ShowNothing() {
  if (!m_picture && m_color == CLR_INVALID) return;
  m_picture = nullptr, m_color = CLR_INVALID;
  Invalidate();
}

void ItemField::Resize(CSize size, const CRect& before) {
  const int top = before.top + (before.Height() - size.cy) / 2;
  SetWindowPos(nullptr, before.left, top, size.cx, size.cy, SWP_NOZORDER | SWP_NOACTIVATE);
}

void ItemField::OnPaint() {
  // CPaintDC marks the window as painted. Without it Windows would send WM_PAINT again and again.
  if (GetStatus() && !m_picture && m_color == CLR_INVALID) return void(CPaintDC(this));
  CFillerStatic::OnPaint();
}

void ItemField::OnDestroy() {
  m_picture = nullptr, m_color = CLR_INVALID;
  CFillerStatic::OnDestroy();
}

}  // namespace morvane
