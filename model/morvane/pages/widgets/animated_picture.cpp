#include "model/morvane/pages/widgets/animated_picture.h"

#include <algorithm>

#include "platform/controls/look.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CVQPicture2, CStatic)
  ON_WM_PAINT()
  ON_WM_TIMER()
END_MESSAGE_MAP()

void CVQPicture2::SetMainMenu(const CUIFilledArea& background, CPoint cell) {
  m_mainMenu = background;
  m_cell = cell;
}

void CVQPicture2::SetScreen(const CString& screenId, int selectedIndex) {
  m_screenId = screenId;
  m_selectedIndex = selectedIndex;
}

void CVQPicture2::FillBackground(COLORREF color) {
  m_clrBack = color;
  DrawCanvas();
}

bool CVQPicture2::LoadPicture(const wchar_t* path) {
  m_player.Stop();
  return Draw(m_picture.Load(path));
}

bool CVQPicture2::LoadFromMemory(ResourceBytes bytes) {
  m_player.Stop();
  return Draw(m_picture.Load(bytes));
}

void CVQPicture2::UnLoad() {
  m_player.Stop();
  m_picture.Clear();
  DrawCanvas();
}

bool CVQPicture2::Draw(int loaded) {
  if (m_bAnimate && m_hWnd) m_player.Play(m_hWnd, &m_picture);
  DrawCanvas();
  return loaded != 0;
}

CSize CVQPicture2::GetCanvasSize() const {
  CSize size;
  m_picture.GetImageSize(&size);
  return size;
}

void CVQPicture2::OnTimer(UINT_PTR id) {
  if (m_player.OnTimer(id)) DrawCanvas();
}

// --- The canvas: background, picture and screen, in the picture's own size

void CVQPicture2::DrawCanvas() {
  const CSize size = GetCanvasSize();
  m_canvas.Destroy();
  m_drawnOn = look::kCard;
  if (!m_picture.IsNull() && m_canvas.Create(size.cx, size.cy, 24)) {
    const HDC dc = m_canvas.GetDC();
    DrawBackground(dc, size);
    Gdiplus::Graphics(dc).DrawImage(m_picture.GetImage(), 0, 0);
    if (!m_screenId.IsEmpty()) m_creator.DrawScreen(dc, m_screenId, m_selectedIndex, true);
    m_canvas.ReleaseDC();
  }
  if (m_hWnd) Invalidate();
}

void CVQPicture2::DrawBackground(HDC dc, CSize size) const {
  const bool isOnMenu = !m_mainMenu.type.IsEmpty();
  const COLORREF color = isOnMenu ? CColor{m_mainMenu.fillColor}.GetRGB() : m_clrBack;
  CDC::FromHandle(dc)->FillSolidRect(CRect(CPoint(), size), color == CLR_INVALID ? look::kCard : color);
  if (m_mainMenu.type.Find(L"UI_FILLED_AREA_TYPE_BITMAP") < 0) return;
  const Gdiplus::Image background(m_mainMenu.bitmapPath);
  Gdiplus::Graphics(dc).DrawImage(&background, -m_cell.x, -m_cell.y);
}

void CVQPicture2::OnPaint() {
  if (m_drawnOn != look::kCard) DrawCanvas();  // the skin has changed
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, m_clrBack == CLR_INVALID ? look::kCard : m_clrBack);
  if (m_canvas.IsNull()) return;
  CSize from(m_canvas.GetWidth(), m_canvas.GetHeight()), to = from;
  if (m_bFitInWindow) {
    const float scale = std::min(static_cast<float>(client.Width()) / static_cast<float>(from.cx),
                                 static_cast<float>(client.Height()) / static_cast<float>(from.cy));
    to = CSize(static_cast<int>(static_cast<float>(from.cx) * scale),
               static_cast<int>(static_cast<float>(from.cy) * scale));
  } else {
    from = to = CSize(std::min<int>(from.cx, client.Width()), std::min<int>(from.cy, client.Height()));
  }
  const CPoint corner((client.Width() - to.cx) / 2, (client.Height() - to.cy) / 2);
  m_canvas.Draw(dc, CRect(corner, to), CRect(CPoint(), from));
}

}  // namespace morvane
