/*
 * Shows a screen of the phone, stretched to the window, and lets the mouse act as a finger on it.
 * A press looks up the control under the point and remembers what it will do; moving drags a seek
 * thumb, and Release carries out the rest. Mouse points go through ToPhone first, since the
 * controls are placed in the phone's pixels. The handlers change only the state and call
 * Invalidate, and OnPaint draws from that state.
 */
#include "model/morvane/pages/view/emulator.h"

#include <utility>

#include "controls/base/mem_dc.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/screen_vocabulary.h"

namespace morvane {
namespace {

CRect GetPlace(const XmlNode& coordinate) {
  const auto number = [&](const wchar_t* name) { return _wtoi(coordinate.GetAttribute(name)); };
  return {CPoint(number(L"valx"), number(L"valy")), CSize(number(L"width"), number(L"height"))};
}

}  // namespace

BEGIN_MESSAGE_MAP(CEmulator, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

CEmulator::CEmulator(CXMLManager screenList, const CString& firstScreen)
    : m_screenList(std::move(screenList)), m_screen(firstScreen) {}

void CEmulator::OnPaint() {
  CPaintDC window(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&window, &client);
  // Release clears m_press, so the offset of the current screen is put in again at each paint.
  m_press.thumbOffset = m_thumbOffsets[m_screen];
  m_creator.SetPress(m_press);
  DrawPhonePicture(m_creator, m_screen, 0, m_canvas);
  dc.SetStretchBltMode(HALFTONE);
  (IsLandscape(m_screen) ? TurnClockwise(m_canvas) : m_canvas).StretchBlt(dc, client);
}

CPoint CEmulator::ToPhone(CPoint point) const {
  CRect client;
  GetClientRect(client);
  const CSize lcd = GetPhoneSetup()->lcdSize;
  // The lower limit of 1 avoids a division by zero when the window has no area.
  const CPoint upright(point.x * lcd.cx / std::max(client.Width(), 1), point.y * lcd.cy / std::max(client.Height(), 1));
  // Undoes the clockwise turn of OnPaint. With an LCD of 320 by 240, the corner (0,0) becomes
  // (0,319), the bottom left of the picture before the turn.
  return IsLandscape(m_screen) ? CPoint(upright.y, lcd.cx - 1 - upright.x) : upright;
}

XmlNode CEmulator::FindControl(CPoint phone) const {
  for (const XmlNode& screen : m_screenList.SelectNodes(L"/SCREENLIST/SCREEN")) {
    if (screen.GetAttribute(L"scrid") != m_screen) continue;
    for (const XmlNode& control : screen.SelectNodes(L"CONTROL")) {
      const XmlNode coordinate = control.SelectSingleNode(L"COORDINATE");
      // Where controls overlap, the first in the list wins.
      if (coordinate && GetPlace(coordinate).PtInRect(phone)) return control;
    }
  }
  return {};
}

void CEmulator::OnLButtonDown(UINT flags, CPoint point) {
  CZoltWnd::OnLButtonDown(flags, point);
  const XmlNode control = FindControl(ToPhone(point));
  if (!control) return;
  m_nextScreen = control.SelectSingleNode(L"NEXTSCREEN").GetAttribute(L"scrid");
  const CString name = control.GetAttribute(L"name");
  // A control with neither a next screen nor a name doesn't react.
  if (m_nextScreen.IsEmpty() && name.IsEmpty()) return;

  // With the capture, moves and the release arrive even when the mouse has left the window.
  SetCapture();
  m_press.rect = GetPlace(control.SelectSingleNode(L"COORDINATE"));
  m_press.texts[0] = control.GetAttribute(L"select_color");
  m_press.texts[1] = control.GetAttribute(L"secondLine_select_color");
  if (GetControlTypeByName(name) == ControlType::SEEK_THUMB) {
    m_thumb = control.SelectSingleNode(L"COORDINATE");
    m_dragStart = ToPhone(point).x;
    m_thumbStart = m_thumbOffsets[m_screen];
  }
  Invalidate(FALSE);
}

void CEmulator::OnMouseMove(UINT, CPoint point) {
  if (!m_thumb) return;
  // Counts from the start of the drag, not from the last move. With a start offset of 10, a press
  // at 50 and the mouse at 65, it asks for 25.
  m_thumbOffsets[m_screen] =
      CCategoryScreenCreator::DragSeekThumb(m_screen, m_thumbStart + ToPhone(point).x - m_dragStart);
  Invalidate(FALSE);
}

void CEmulator::OnLButtonUp(UINT, CPoint) {
  if (GetCapture() == this) ReleaseCapture();
  Release();
}

// Ends the press like a release of the button, including the change of screen.
void CEmulator::OnKillFocus(CWnd*) {
  Release();
}

void CEmulator::Release() {
  if (XmlNode thumb = std::exchange(m_thumb, {})) {  // moves the area that can be tapped along with the thumb
    // Must run before m_screen changes, as the offset belongs to the old screen. A left edge of
    // 100 with an offset that went from 10 to 25 becomes 115.
    const int left = GetPlace(thumb).left + m_thumbOffsets[m_screen] - m_thumbStart;
    thumb.SetAttribute(L"valx", CString(std::to_wstring(left)));
  }
  const CString next = std::exchange(m_nextScreen, {});
  // The text "NULL" means that the control leads nowhere, so the screen stays.
  if (!next.IsEmpty() && next != L"NULL") m_screen = next;
  m_press = {};
  Invalidate(FALSE);
}

}  // namespace morvane
