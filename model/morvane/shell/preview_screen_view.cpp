/*
 * Shows one screen of the theme inside a picture of a phone and lets the user leaf through the
 * screens. SetLcdSize loads the list of screens, and SetCurrentScreen, which Step also ends in,
 * picks one and invalidates its area. OnPaint then draws it into a canvas of the phone's own size
 * and shrinks that to fit. Pressing and releasing the mouse on a strip beside the phone steps back
 * or forward. On the first screen a button offers to replace the theme's thumbnail.
 */
#include "model/morvane/shell/preview_screen_view.h"

#include <algorithm>

#include "controls/base/mem_dc.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/shell/ask_for_picture.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/message_box.h"
#include "platform/picture/orientation.h"

using controls::PictureId;

namespace morvane {

namespace {

enum : UINT { kLabel = 1001, kName = 1002, kReupload = 1003 };
enum : UINT { kBackground = 7035, kPhone = 7193, kLeftStrip = 7051, kRightStrip = 7054 };

// 243 by 432 pixels, which is 9:16, so a 1080 by 1920 screen shrinks without distortion.
const CRect kScreen(35, 40, 278, 472);
const CPoint kPhoneCorner(26, 30);
// `kStripTop` is the y of the strips' lower edge: HitTest subtracts the picture's height from it
// to get the top.
constexpr int kDistance = 20, kStripTop = 255;
constexpr int kLongestName = 12;

const wchar_t* const kThumbnail = L"thumbnail_id";
const CSize kThumbnailSize(276, 456);
// 400 KiB.
constexpr int kThumbnailBytes = 409600;

}  // namespace

BEGIN_MESSAGE_MAP(CPreviewScreenView, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONDBLCLK()
  ON_WM_LBUTTONUP()
  ON_COMMAND(kReupload, &CPreviewScreenView::OnReuploadThumbnail)
END_MESSAGE_MAP()

int CPreviewScreenView::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  for (controls::ZoltStatic* text : {&m_label, &m_name}) text->InitFont(controls::kFontFace, 22, RGB(98, 98, 98));
  m_label.Create(LoadResString(48), WS_CHILD | WS_VISIBLE, CRect(33, 5, 108, 26), this, kLabel);
  m_name.Create(L"", WS_CHILD | WS_VISIBLE, CRect(108, 5, create->cx, 26), this, kName);
  const COLORREF text = RGB(92, 92, 92);
  // Created without WS_VISIBLE, because SetCurrentScreen decides whether it shows.
  m_reuploadButton.Create(L"", WS_CHILD | BS_OWNERDRAW, CRect(120, create->cy - 35, create->cx, create->cy), this,
                          kReupload);
  m_reuploadButton.InitButton(9335, 9335, 9334, L"重新上传", controls::kFontFace, text, text, 20);
  return 0;
}

// --- Screens

void CPreviewScreenView::SetLcdSize(const CLCDSize& size) {
  // An incomplete size is ignored, and the present screens stay.
  if (size.width.IsEmpty() || size.height.IsEmpty() || size.model.IsEmpty()) return;
  // The old canvas has the size of the former phone, so it cannot be kept for the new one.
  m_canvas.Destroy();
  m_screens = CScreenManager::LoadScreenList();
  // The list must be loaded by now, since the empty id stands for its first entry.
  SetCurrentScreen(L"");
}

bool CPreviewScreenView::IsFirstScreen() const {
  return !m_screens.empty() && m_screen.CompareNoCase(m_screens.front()) == 0;
}

void CPreviewScreenView::SetCurrentScreen(const CString& screenId, int selectedIndex) {
  m_selectedIndex = selectedIndex;
  // With an empty list the id stays empty, and OnPaint draws just the background and the phone.
  m_screen = screenId.IsEmpty() && !m_screens.empty() ? m_screens.front() : screenId;
  RepaintScreen();
  // The editor window sets the size once before this window exists. The screen is remembered then,
  // but there is no button to show yet.
  if (m_hWnd) m_reuploadButton.ShowWindow(IsFirstScreen() ? SW_SHOW : SW_HIDE);
}

void CPreviewScreenView::Step(int by) {
  // From now on the left strip reacts as well, see OnLButtonDown.
  m_hasStepped = true;
  const int count = static_cast<int>(m_screens.size());
  if (count == 0) return;
  const auto at = std::ranges::find_if(m_screens, [&](const CString& id) { return id.CompareNoCase(m_screen) == 0; });
  // If the current id is not in the list, `at` is the end and the remainder turns the index into
  // 0, the first screen.
  const int index = static_cast<int>(at - m_screens.begin()) % count;
  // Adding `count` keeps the sum from going negative: with 5 screens, one step back from index 0
  // gives (0 - 1 + 5) % 5 = 4, the last one.
  SetCurrentScreen(m_screens[static_cast<size_t>((index + by + count) % count)]);
}

void CPreviewScreenView::SetThemeName(const CString& name) {
  m_name.SetWndText(name.GetLength() < kLongestName ? name : name.Left(kLongestName) + L"...");
}

void CPreviewScreenView::RepaintScreen() {
  // Leaves the background and the phone around the screen valid, so they need no repaint.
  if (m_hWnd) InvalidateRect(&kScreen);
}

// --- Drawing

void CPreviewScreenView::DrawScreen(HDC dc) {
  m_creator.DrawScreen(dc, m_screen, m_selectedIndex);
}

void CPreviewScreenView::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  controls::GdiHelper::TileDraw(&dc, PictureId(kBackground).Get(), client);
  PictureId(kPhone).Get().Draw(dc, kPhoneCorner.x, kPhoneCorner.y);
  if (m_screens.empty()) return;

  DrawPhonePicture(m_creator, m_screen, m_selectedIndex, m_canvas);
  // HALFTONE averages pixels while shrinking. Other modes drop rows and columns, which harms small
  // text.
  dc.SetStretchBltMode(HALFTONE);
  // The area on the phone is upright, so a landscape screen is turned to fill it.
  if (IsLandscape(m_screen)) {
    TurnClockwise(m_canvas).StretchBlt(dc, kScreen);
  } else {
    m_canvas.StretchBlt(dc, kScreen);
  }
}

// --- The strips beside the phone

int CPreviewScreenView::HitTest(CPoint point) const {
  const CImage left = PictureId(kLeftStrip).Get(), right = PictureId(kRightStrip).Get();
  const int top = kStripTop - left.GetHeight();
  // The strips lie 20 pixels off the screen: the left one ends at x 15 (35 - 20), the right one
  // starts at x 298 (278 + 20).
  const CRect before(CPoint(kScreen.left - left.GetWidth() - kDistance, top), CSize(left.GetWidth(), left.GetHeight()));
  const CRect behind(CPoint(kScreen.right + kDistance, top), CSize(right.GetWidth(), right.GetHeight()));
  return before.PtInRect(point) ? -1 : behind.PtInRect(point) ? 1 : 0;
}

void CPreviewScreenView::OnLButtonDown(UINT flags, CPoint point) {
  m_pressed = HitTest(point);
  if (m_pressed < 0 && !m_hasStepped) m_pressed = 0;
  // With the capture, the button-up message arrives even if the mouse has left the window by then.
  if (m_pressed != 0) SetCapture();
  CZoltWnd::OnLButtonDown(flags, point);
}

void CPreviewScreenView::OnLButtonUp(UINT, CPoint point) {
  if (GetCapture() == this) ReleaseCapture();
  const int pressed = std::exchange(m_pressed, 0);
  // Steps only if the button is released on the strip where it was pressed, so the user can cancel
  // by sliding off.
  if (pressed != 0 && pressed == HitTest(point)) Step(pressed);
}

// --- The theme's thumbnail

void CPreviewScreenView::OnReuploadThumbnail() {
  const SharedPixels present = GetFilePicture(CScreenManager::GetImagePath(kThumbnail));
  // A replacement must match the thumbnail that is there now. The fixed size applies only if none
  // can be read.
  const CSize size = present ? CSize(present->width, present->height) : kThumbnailSize;
  const std::optional<PickedValue> file = PickPicture({.files = true, .size = size, .maxBytes = kThumbnailBytes});
  if (!file) return;
  const SharedPixels picked = GetUprightPicture(file->path);
  // The picture must match exactly; it is not scaled to fit.
  if (!picked || picked->width != size.cx || picked->height != size.cy) {
    controls::ZoltMessageBox(L"请按要求尺寸导入图片", controls::GetMessageCaption(), 0);
    return;
  }
  const ImportedPicture picture = ImportPicture(file->path, {PictureKind::kPng, false, size, kThumbnailBytes});
  // Nothing is stored if the conversion gave no bytes. Both failures end here, and the general
  // text is used when the conversion left no message.
  if (picture.bytes.empty() || StorePicture({kThumbnail}, picture.bytes).empty()) {
    const CString message = picture.message.IsEmpty() ? CString(L"后台转换图像失败！") : picture.message;
    controls::ZoltMessageBox(message, controls::GetMessageCaption(), MB_ICONERROR);
    return;
  }
  RepaintScreen();
}

}  // namespace morvane
