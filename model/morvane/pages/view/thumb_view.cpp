/*
 * Lays out, draws and saves the strip's pictures. A change only marks pictures as stale and starts
 * a timer; each tick then draws one stale picture that is in view, and painting merely copies what
 * is finished. Places are not stored but computed from index, window size and `m_position`, which
 * has to agree with the scroll bar. Clicks and arrow keys go through `Pick`, which notifies the
 * owner, while `SelectScreen` changes the current screen silently, so the owner can call it in
 * reply without a loop.
 */
#include "model/morvane/pages/view/thumb_view.h"

#include <algorithm>
#include <utility>

#include "controls/base/messages.h"
#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/menu.h"
#include "platform/controls/look.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

// The margin is at both ends of the row, the gap between two pictures. The last value is the
// height left free above and below a picture together, which leaves space for the enlarged one
// under the mouse.
constexpr int kMargin = 10, kGap = 14, kAroundHeight = 40;
constexpr COLORREF kCurrent = RGB(11, 152, 75);
constexpr UINT_PTR kDrawing = 1;
constexpr UINT kPause = 20;  // ms; lets phone and page be drawn first

enum : UINT { kSaved = 6007, kNotSaved = 6008, kSaveScreen = 32794, kSaveAllScreens = 32795 };
constexpr wchar_t kFilter[] = L"JPG File (*.jpg)|*.jpg||";

CString GetNumberedFile(const CString& folder, size_t number) {
  return folder + L"\\" + CString(std::to_wstring(number)) + L".jpg";
}

}  // namespace

BEGIN_MESSAGE_MAP(CThumbView, CThumbWnd)
  ON_WM_SIZE()
  ON_WM_TIMER()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
  ON_WM_LBUTTONDOWN()
  ON_MOUSE_MESSAGE(WM_RBUTTONUP, OnRButtonUp)
  ON_WM_KEYDOWN()
  ON_MESSAGE(WM_HSCROLLBAR_NOTIFY, &CThumbView::OnScroll)
  ON_COMMAND(kSaveScreen, &CThumbView::OnSaveScreen)
  ON_COMMAND(kSaveAllScreens, &CThumbView::OnSaveAllScreens)
END_MESSAGE_MAP()

// --- Screens

void CThumbView::SetScreens(const std::vector<CString>& screens) {
  m_thumbs.clear();
  for (const CString& screen : screens) m_thumbs.push_back({screen});
  m_current = m_position = 0;
  // The old index could lie beyond the new list, and `DrawThumbs` uses it unchecked.
  m_hovered = -1;
  UpdateBar();
  Redraw(true);
}

int CThumbView::IndexOfScreen(const CString& screenId) const {
  const auto found =
      std::ranges::find_if(m_thumbs, [&](const Thumb& thumb) { return thumb.screenId.CompareNoCase(screenId) == 0; });
  return found == m_thumbs.end() ? 0 : static_cast<int>(found - m_thumbs.begin());
}

CString CThumbView::ScreenIdAt(int index) const {
  return index >= 0 && index < static_cast<int>(m_thumbs.size()) ? m_thumbs[static_cast<size_t>(index)].screenId
                                                                 : CString();
}

int CThumbView::GetScreenData(const CString& screenId) const {
  const int index = IndexOfScreen(screenId);
  // Index 0 also stands for a screen that the strip lacks. Comparing the ids again keeps such a
  // screen from getting the first one's value.
  return ScreenIdAt(index).CompareNoCase(screenId) == 0 ? m_thumbs[static_cast<size_t>(index)].selectedIndex : 0;
}

void CThumbView::SetScreenData(const CString& screenId, int selectedIndex) {
  const int index = IndexOfScreen(screenId);
  if (ScreenIdAt(index).CompareNoCase(screenId) != 0) return;
  Thumb& thumb = m_thumbs[static_cast<size_t>(index)];
  // `exchange` returns the former index, so only a real change marks the picture. With `|=`, a
  // mark that is already set survives.
  thumb.isStale |= std::exchange(thumb.selectedIndex, selectedIndex) != selectedIndex;
  Redraw(false);
}

void CThumbView::SelectScreen(const CString& screenId) {
  m_current = IndexOfScreen(screenId);
  ShowCurrent();
}

void CThumbView::Pick(int index) {
  // A copy of the id, whose address stays valid during `SendMessage`, even if the owner changes
  // the list. An index of -1 gives an empty id and ends here, so a click beside the pictures does
  // nothing.
  const CString screen = ScreenIdAt(index);
  if (screen.IsEmpty()) return;
  m_current = index;
  ShowCurrent();
  if (m_owner) m_owner->SendMessage(WM_THUMB_SELECTED, reinterpret_cast<WPARAM>(&screen));
}

// --- Places

CSize CThumbView::GetThumbSize() const {
  CRect room;
  GetThumbRect(room);
  const CSize lcd = GetPhoneSetup()->lcdSize;
  // With a phone of 1080 x 1920 and a room 136 high, the height is 136 - 40 = 96 and the width
  // 1080 * 96 / 1920 = 54. The lower limits of 1 prevent empty pictures and a division by zero.
  const int height = std::max(room.Height() - kAroundHeight, 1);
  return {std::max<int>(lcd.cx * height / std::max<int>(lcd.cy, 1), 1), height};
}

int CThumbView::GetStep() const {
  return GetThumbSize().cx + kGap;
}

CRect CThumbView::GetPlace(int index) const {
  CRect room;
  GetThumbRect(room);
  const CSize size = GetThumbSize();
  // With pictures 54 wide the step is 68, so number 2 starts 10 + 2 * 68 = 146 right of the room's
  // edge, less the scroll position.
  const CPoint corner(room.left + kMargin + index * GetStep() - m_position, room.top + (room.Height() - size.cy) / 2);
  return {corner, size};
}

bool CThumbView::IsInView(int index) const {
  CRect room;
  GetThumbRect(room);
  const CRect place = GetPlace(index);
  // A picture that is only partly visible counts too.
  return place.right > room.left && place.left < room.right;
}

int CThumbView::HitTest(CPoint point) const {
  for (int i = 0; i < static_cast<int>(m_thumbs.size()); ++i) {
    if (GetPlace(i).PtInRect(point)) return i;
  }
  return -1;
}

// --- Scrolling

void CThumbView::UpdateBar() {
  if (!m_hWnd) return;
  CRect room;
  GetThumbRect(room);
  controls::ZScrollInfo info;
  // Each picture brings a gap, but the last one needs none, hence the subtraction. Ten pictures of
  // width 54 need 20 - 14 + 10 * 68 = 686.
  info.m_nMax = 2 * kMargin - kGap + static_cast<int>(m_thumbs.size()) * GetStep();
  info.m_nPage = room.Width();
  info.m_nLinesInPage = std::max(room.Width() / GetStep(), 1);
  info.MoveTo(m_position);
  // Taken back from `info`, so that the pictures and the bar use the same position.
  m_position = info.m_nPos;
  m_wndHScroll.SetScrollInfo(&info, true);
  m_wndHScroll.ShowWindow(info.GetLimit() > 0 ? SW_SHOWNA : SW_HIDE);
}

void CThumbView::OnSize(UINT type, int cx, int cy) {
  // Must be read before the base class handles the new size. Only another picture size makes the
  // drawn pictures useless; a wider strip just shows more of them.
  const CSize former = GetThumbSize();
  CThumbWnd::OnSize(type, cx, cy);
  UpdateBar();
  if (GetThumbSize() != former) Redraw(true);
}

LRESULT CThumbView::OnScroll(WPARAM, LPARAM) {
  controls::ZScrollInfo info;
  m_wndHScroll.GetScrollInfo(&info);
  OnScrollPosChanged(0, info.m_nPos);
  return 0;
}

void CThumbView::OnScrollPosChanged(int, int position) {
  m_position = position;
  CPoint pointer;
  GetCursorPos(&pointer);
  ScreenToClient(&pointer);
  // Scrolling moves the pictures under a resting mouse, so another one may be below it now.
  if (m_tracker.IsOver()) SetHovered(HitTest(pointer));
  Redraw(false);
}

void CThumbView::ShowCurrent() {
  CRect room;
  GetThumbRect(room);
  const CRect place = GetPlace(m_current);
  // Scrolls no further than needed. In a room from 0 to 300, a picture from 282 to 336 adds 336 -
  // 300 + 10 = 46 to the position and then ends at 290, one margin before the edge.
  if (place.left < room.left + kMargin) m_position -= room.left + kMargin - place.left;
  if (place.right > room.right - kMargin) m_position += place.right - room.right + kMargin;
  UpdateBar();
  Redraw(false);
}

// --- Drawing

void CThumbView::Redraw(bool allScreens) {
  // The marks are set even without a window, so nothing is lost before it is created.
  for (Thumb& thumb : m_thumbs) thumb.isStale |= allScreens;
  if (!m_hWnd) return;
  // Setting the same timer again restarts its pause, so several changes in quick succession lead
  // to one round of drawing.
  SetTimer(kDrawing, kPause);
  Invalidate(FALSE);
}

bool CThumbView::IsUpToDate() const {
  for (int i = 0; i < static_cast<int>(m_thumbs.size()); ++i) {
    if (m_thumbs[static_cast<size_t>(i)].isStale && IsInView(i)) return false;
  }
  return true;
}

// Draws one picture at a time, so that the program never blocks.
void CThumbView::OnTimer(UINT_PTR id) {
  if (id != kDrawing) return CThumbWnd::OnTimer(id);
  // Requests left in the flags become marks here, and `exchange` clears them so that they count
  // once. The index is checked because the strip may be empty.
  if (std::exchange(m_bRedraw, false) && m_current < static_cast<int>(m_thumbs.size()))
    m_thumbs[static_cast<size_t>(m_current)].isStale = true;
  if (std::exchange(m_bDrawAllScreen, false)) {
    for (Thumb& thumb : m_thumbs) thumb.isStale = true;
  }
  for (int i = 0; i < static_cast<int>(m_thumbs.size()); ++i) {
    Thumb& thumb = m_thumbs[static_cast<size_t>(i)];
    // Stale pictures out of view keep their mark. Scrolling calls `Redraw`, which starts the timer
    // again, and they are drawn once they come into view.
    if (!thumb.isStale || !IsInView(i)) continue;
    DrawThumb(thumb);
    Invalidate(FALSE);
    return;
  }
  // Reached only when no visible picture is stale; after drawing one, the return above leaves the
  // timer running for the next.
  KillTimer(kDrawing);
}

void CThumbView::DrawThumb(Thumb& thumb) {
  thumb.isStale = false;
  // Draws in the phone's size on the shared canvas and shrinks the result. A landscape screen is
  // turned first, because all places in the strip have the phone's upright shape.
  DrawPhonePicture(m_creator, thumb.screenId, thumb.selectedIndex, m_canvas);
  const CSize size = GetThumbSize();
  thumb.picture.Create(size.cx, size.cy, 24);
  const HDC dc = thumb.picture.GetDC();
  SetStretchBltMode(dc, HALFTONE);
  (IsLandscape(thumb.screenId) ? TurnClockwise(m_canvas) : m_canvas).StretchBlt(dc, CRect(CPoint(), size));
  thumb.picture.ReleaseDC();
}

void CThumbView::DrawThumbs(HDC, HDC buffer, const RECT*) {
  const auto draw = [&](int index, CRect place, COLORREF frame) {
    const CImage& picture = m_thumbs[static_cast<size_t>(index)].picture;
    SetStretchBltMode(buffer, HALFTONE);
    if (!picture.IsNull()) picture.Draw(buffer, place);
    // The frame lies around the picture, not on it. `CLR_INVALID` stands for no frame.
    place.InflateRect(3, 3);
    if (frame != CLR_INVALID) look::Draw(buffer, place, {CLR_INVALID, frame, 0, 2});
  };
  for (int i = 0; i < static_cast<int>(m_thumbs.size()); ++i) {
    if (IsInView(i)) draw(i, GetPlace(i), i == m_current ? kCurrent : CLR_INVALID);
  }
  // The picture under the mouse is drawn again, larger and last, so that it covers its neighbours.
  // A size of 54 x 96 becomes 66 x 116.
  if (m_hovered < 0) return;
  CRect place = GetPlace(m_hovered);
  place.InflateRect(6, 10);
  draw(m_hovered, place, m_hovered == m_current ? kCurrent : look::kAccent);
}

// --- Mouse and keys

void CThumbView::SetHovered(int index) {
  if (std::exchange(m_hovered, index) != index) Invalidate(FALSE);
}

void CThumbView::OnMouseMove(UINT, CPoint point) {
  m_tracker.OnMouseMove(m_hWnd);
  m_tracker.OnMouseHover();  // at once, since the wheel may turn before WM_MOUSEHOVER comes
  SetHovered(HitTest(point));
}

void CThumbView::OnMouseLeave() {
  m_tracker.OnMouseLeave();
  SetHovered(-1);
}

void CThumbView::OnLButtonDown(UINT flags, CPoint point) {
  CThumbWnd::OnLButtonDown(flags, point);
  Pick(HitTest(point));
}

void CThumbView::OnRButtonUp(UINT, CPoint point) {
  const int index = HitTest(point);
  if (index < 0) return;
  // Makes the clicked picture the current one, which is the one that `OnSaveScreen` saves.
  Pick(index);
  CMenu menu;
  menu.CreatePopupMenu();
  for (const UINT command : {kSaveScreen, kSaveAllScreens}) {
    menu.AppendMenu(MF_STRING, command, LoadResString(command));
  }
  ClientToScreen(&point);
  menu.TrackPopupMenu(TPM_LEFTBUTTON, point.x, point.y, this);
}

BOOL CThumbView::PreTranslateMessage(MSG* message) {
  const bool isArrow = message->message == WM_KEYDOWN && (message->wParam == VK_LEFT || message->wParam == VK_RIGHT);
  const bool isWheel = message->message == WM_MOUSEWHEEL && m_wndHScroll.IsWindowVisible();
  const bool isForBar = message->hwnd == m_wndHScroll.m_hWnd;
  // Arrow keys meant for the bar go to the strip, and the wheel goes to the bar if it is visible
  // and the message was for another window. `SendMessage` calls the window procedure directly, so
  // the message does not come through here again.
  if (isForBar ? !isArrow : !isWheel) return CThumbWnd::PreTranslateMessage(message);
  CWnd& taker = isForBar ? static_cast<CWnd&>(*this) : m_wndHScroll;
  taker.SendMessage(message->message, message->wParam, message->lParam);
  return TRUE;
}

void CThumbView::OnKeyDown(UINT key, UINT repeat, UINT flags) {
  const int count = static_cast<int>(m_thumbs.size());
  // Both directions wrap round. Adding `count` keeps the sum from being negative: with 5 screens,
  // left from 0 gives (0 + 5 - 1) % 5 = 4. The check of `count` also prevents a division by zero.
  if (count && key == VK_LEFT) return Pick((m_current + count - 1) % count);
  if (count && key == VK_RIGHT) return Pick((m_current + 1) % count);
  CThumbWnd::OnKeyDown(key, repeat, flags);
}

// --- Saving

bool CThumbView::SaveScreen(int index, const CString& path) {
  if (index < 0 || index >= static_cast<int>(m_thumbs.size())) return false;
  const Thumb& thumb = m_thumbs[static_cast<size_t>(index)];
  // Draws anew in full size, as the strip's own picture is small and may be stale.
  DrawPhonePicture(m_creator, thumb.screenId, thumb.selectedIndex, m_canvas);
  // The ending is compared without regard to case: "a.JPG" stays, while "a.png" becomes
  // "a.png.jpg".
  return m_canvas.Save(path.Right(4).CompareNoCase(L".jpg") == 0 ? path : path + L".jpg");
}

bool CThumbView::SaveAllScreens(const CString& folder) {
  for (size_t i = 0; i < m_thumbs.size(); ++i) {
    // Stops at the first failure; files written until then remain. An empty strip counts as a
    // failure, too.
    if (!SaveScreen(static_cast<int>(i), GetNumberedFile(folder, i + 1))) return false;
  }
  return !m_thumbs.empty();
}

void CThumbView::ShowSaveResult(bool isSaved) {
  controls::ZoltMessageBox(LoadResString(isSaved ? kSaved : kNotSaved), controls::GetMessageCaption(), MB_OK, this);
}

void CThumbView::OnSaveScreen() {
  controls::CVQFileDialog dialog(FALSE, L"", L"jpg", nullptr,
                                 OFN_OVERWRITEPROMPT | OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT, kFilter, L"", false,
                                 this);
  if (dialog.DoModal() == IDOK) ShowSaveResult(SaveScreen(m_current, dialog.GetPathName()));
}

// The user chooses the file of the first picture. The others are saved beside it.
void CThumbView::OnSaveAllScreens() {
  // The dialog does not ask about overwriting, since the question below covers all files at once.
  // Only the folder of the choice is used; the names are numbers from 1 on.
  controls::CVQFileDialog dialog(FALSE, L"", L"jpg", L"1.jpg", OFN_HIDEREADONLY, kFilter, L"", false, this);
  if (dialog.DoModal() != IDOK) return;
  const CString folder = dialog.GetFolderPath();
  bool isTaken = false;
  // Looks at every name before the first file is written, so a refusal leaves the folder as it
  // was.
  for (size_t i = 1; i <= m_thumbs.size(); ++i) isTaken |= PathFileExists(GetNumberedFile(folder, i)) != FALSE;
  const wchar_t question[] = L"文件夹中已有同名图片。\n要替换它们吗？";
  if (isTaken && !controls::AskToReplace(question, controls::GetMessageCaption())) return;
  ShowSaveResult(SaveAllScreens(folder));
}

}  // namespace morvane
