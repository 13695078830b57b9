#include "model/morvane/shell/theme_edit_ctrl_wnd.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/mem_dc.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/shell/frame.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/controls/look.h"
#include "platform/picture/pixels.h"

using controls::DrawCaption;
using controls::GetSharedFont;

namespace morvane {

namespace {
enum : UINT { kDelete = 62005, kEdit = 62006 };
}

BEGIN_MESSAGE_MAP(CThemeEditCtrlWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEHOVER()
  ON_WM_MOUSELEAVE()
  ON_COMMAND(kDelete, &CThemeEditCtrlWnd::OnDelete)
  ON_COMMAND(kEdit, &CThemeEditCtrlWnd::OnEdit)
END_MESSAGE_MAP()

namespace {

enum : UINT { kBackground = 9283, kCard = 9275, kCardHover = 9274, kChanged = 9277, kChangedHover = 9276 };

constexpr int kCardWidth = 88, kCardHeight = 109;
const CRect kThumb(19, 20, 82, 83), kName(13, 88, 87, 109), kSize(3, 109, 97, 125), kFormat(8, 125, 92, 141);
const CRect kClickable(kThumb.left - 8, kThumb.top - 10, kThumb.right + 7, kThumb.bottom + 23);
const CSize kButton(36, 26);
const CPoint kFirstButton(14, 25);
const wchar_t* const kIcon = L"icon_launch_id";  // the same file for all sizes of the phone
constexpr COLORREF kText = RGB(98, 98, 98), kLine = RGB(223, 227, 236), kDusk = RGB(108, 117, 146);
constexpr int kNameFont = 18, kDetailFont = 17;

CSize GetPictureSize(const CString& path) {
  const SharedPixels picture = GetFilePicture(path);
  return picture ? CSize(picture->width, picture->height) : CSize();
}

// True if the picture is hardly visible on the white card, like white icons and nearly transparent panes.
bool IsPaleOnWhite(const Pixels& picture) {
  constexpr uint64_t kVisible = 24;  // of 255, on average
  const int step = std::max(1, std::max(picture.width, picture.height) / 64);
  uint64_t covered = 0, darkness = 0;
  for (int y = 0; y < picture.height; y += step)
    for (int x = 0; x < picture.width; x += step) {
      const uint32_t word = picture.Row(y)[x], alpha = word >> 24, green = word >> 8 & 0xFF;
      covered += alpha > 0;
      darkness += alpha - (picture.premultiplied ? green : green * alpha / 255);
    }
  return darkness < covered * kVisible;
}

}  // namespace

CThemeEditCtrlWnd::CThemeEditCtrlWnd(CThemeData& data, CThemeItemOperator& items, const CEditControlWndInfo& info)
    : m_data(data),
      m_items(items),
      m_info(info),
      m_key(SplitIds(info.id).front()),
      m_replacedByTheme(IsReplacedByTheme()) {
  m_strClassName = L"ThemeEditCtrlWnd";
  m_data.Attach(this);
  if (IsImage()) {
    m_imagePath = m_data.GetImagePath(m_key);
  } else {
    m_colour = m_data.GetColor(m_key);
  }
}

CThemeEditCtrlWnd::~CThemeEditCtrlWnd() {
  if (m_tracker.IsOver()) SetSelectedItemName(L"");
  m_data.Detach(this);
}

bool CThemeEditCtrlWnd::IsReplacedByTheme() const {
  if (!GetEditor()) return false;
  const ThemeFileLoader& theme = GetEditor()->GetLoader();
  if (!IsImage())
    return std::ranges::any_of(theme.GetControlDetailsList(),
                               [&](const auto& item) { return item.name.CompareNoCase(m_key) == 0; });
  const CString resolution = CScreenManager::GetResolutionList().GetCurrent().GetKey();
  return std::ranges::any_of(theme.GetScreenXmlDiffList(), [&](const CScreenXmlDiff& item) {
    const auto* image = std::get_if<VqCompImage>(&item);
    const bool isShown = image && (image->resolution == L"ALL" || image->resolution.CompareNoCase(resolution) == 0);
    return isShown && image->imageid.CompareNoCase(m_key) == 0;
  });
}

// The size of the current picture, or of the phone's own if that cannot be read; includes the frame of a nine-patch.
CSize CThemeEditCtrlWnd::GetImageSize() const {
  CSize size = GetPictureSize(m_imagePath);
  if (size.cx == 0) size = GetPictureSize(GetItemPathInWorkTree(m_key));
  const int frame = m_info.imgFormat.CompareNoCase(L"9.png") == 0 ? 2 : 0;
  return {size.cx + frame, size.cy + frame};
}

int CThemeEditCtrlWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  CFont* former = dc.SelectObject(GetSharedFont(kNameFont));
  CRect name = kName;
  dc.DrawText(m_info.name, &name, DT_CALCRECT | DT_WORDBREAK | DT_CENTER | DT_EDITCONTROL);
  dc.SelectObject(former);
  if (name.Height() > kName.Height()) {
    m_extraHeight = name.Height() - (kName.Height() - 1);
    SetWindowPos(nullptr, 0, 0, create->cx, create->cy + m_extraHeight, SWP_NOMOVE | SWP_NOZORDER);
  }

  const DWORD style = WS_CHILD | BS_OWNERDRAW;
  CRect place(kFirstButton, kButton);
  if (IsImage() && m_info.imgFormat.CompareNoCase(L"9.png") != 0) {
    m_editButton.Create(L"", style, place, this, kEdit);
    place.OffsetRect(kButton.cx, 0);
  }
  m_deleteButton.Create(L"", style, place, this, kDelete);

  if (IsNecessaryImage() && GetEditor()) {
    const CString names[] = {m_info.tabSheet, m_info.category};
    ::SendMessage(GetEditor()->GetWindow(), WM_NECESSARY_ITEM_REGISTER, reinterpret_cast<WPARAM>(names));
    if (m_replacedByTheme) CountNecessary(kOneFewer);  // the theme has it at this size only
  }
  return 0;
}

bool CThemeEditCtrlWnd::Update(const CString& key, const CString& value) {
  if (key != m_key) return false;
  if (IsImage()) {
    m_imagePath = value;
  } else {
    m_colour = CStringHelper::StringToColor(CStringHelper::HexToRgbString(value));
  }
  Invalidate();
  return true;
}

// --- Changes

void CThemeEditCtrlWnd::OnLButtonDown(UINT flags, CPoint point) {
  if (kClickable.PtInRect(point)) Import();
  CZoltWnd::OnLButtonDown(flags, point);
}

void CThemeEditCtrlWnd::Import() {
  SetSelectedItemName(L"");  // the picture editor shows the phone, too
  if (IsImage() ? m_items.ImportImage(m_info, GetImageSize()) : m_items.ImportColour(m_info)) SetChanged(true);
}

void CThemeEditCtrlWnd::OnEdit() {
  SetSelectedItemName(L"");
  if (m_items.EditCurrentImage(m_info, GetImageSize())) SetChanged(true);
  ShowButtons(false);
}

void CThemeEditCtrlWnd::OnDelete() {
  if (IsImage() ? m_items.ResetImage(m_info) : m_items.ResetColour(m_info)) SetChanged(false);
  ShowButtons(false);
}

void CThemeEditCtrlWnd::SetChanged(bool changed) {
  if (std::exchange(m_changed, changed) != changed) UpdateCounts(changed);
  Invalidate();
}

void CThemeEditCtrlWnd::UpdateCounts(bool replaced) {
  if (m_key != kIcon) CScreenManager::GetResolutionList().GetCurrent().modifiedCount += replaced ? 1 : -1;
  if (IsNecessaryImage() && !m_replacedByTheme && GetEditor()) CountNecessary(replaced ? kOneFewer : kOneMore);
}

void CThemeEditCtrlWnd::CountNecessary(NecessaryChange change) {
  const CString names[] = {m_info.tabSheet, m_info.category};
  ::SendMessage(GetEditor()->GetWindow(), WM_NECESSARY_ITEM_COUNT, reinterpret_cast<WPARAM>(names), change);
  GetParent()->GetParent()->SendMessage(WM_NECESSARY_ITEM_COUNT, change);
}

// --- Mouse

// Shows the buttons at once, not only on hover: otherwise a quick click would hit the cell and ask for a new picture.
void CThemeEditCtrlWnd::OnMouseMove(UINT flags, CPoint point) {
  if (m_changed) ShowButtons(true);
  m_tracker.OnMouseMove(m_hWnd);
  CZoltWnd::OnMouseMove(flags, point);
}

void CThemeEditCtrlWnd::OnMouseHover(UINT, CPoint) {
  if (m_tracker.IsOver()) return;
  m_tracker.OnMouseHover();
  ShowOnPhone();
  Invalidate(FALSE);
}

// The mouse has left the cell itself, or one of its buttons.
void CThemeEditCtrlWnd::OnMouseLeave() {
  const bool wasOver = m_tracker.IsOver();
  m_tracker.OnMouseLeave();
  CPoint pointer;
  GetCursorPos(&pointer);
  CWnd* const under = WindowFromPoint(pointer);
  if (under == this || (under && IsChild(under))) {
    // The mouse is still over the cell. A button that has appeared below it may have come before WM_MOUSEHOVER.
    return wasOver ? m_tracker.OnMouseHover() : OnMouseHover(0, pointer);
  }
  ShowButtons(false);
  SetSelectedItemName(L"");
  // Another cell will mark its own item at once; painting the phone in between would flicker.
  if (GetEditor() && !dynamic_cast<CThemeEditCtrlWnd*>(under)) GetEditor()->RepaintPhone();
  Invalidate(FALSE);
}

void CThemeEditCtrlWnd::ShowOnPhone() {
  if (!GetEditor()) return;
  ::SendMessage(GetEditor()->GetWindow(), WM_SHOW_SCREEN, reinterpret_cast<WPARAM>(&m_info.scrId));
  SetSelectedItemName(m_key);
  GetEditor()->RepaintPhone();
}

void CThemeEditCtrlWnd::ShowButtons(bool show) {
  for (CWnd* button : {static_cast<CWnd*>(&m_deleteButton), static_cast<CWnd*>(&m_editButton)})
    if (button->m_hWnd) button->ShowWindow(show ? SW_SHOW : SW_HIDE);
}

// --- Drawing

void CThemeEditCtrlWnd::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  const CRect card(0, 0, kCardWidth, kCardHeight + m_extraHeight);
  const bool hover = m_tracker.IsOver();
  DrawFrame(dc, kBackground, client);
  DrawFrame(dc, hover ? kCardHover : kCard, card);
  DrawContent(&dc);
  DrawTexts(&dc);
  if (m_changed || m_replacedByTheme) DrawFrame(dc, hover ? kChangedHover : kChanged, card);
}

// Draws the whole picture in the thumbnail's place, never enlarged.
void CThemeEditCtrlWnd::DrawContent(CDC* dc) const {
  if (!IsImage()) {
    CRect inside = kThumb;
    dc->FillSolidRect(&kThumb, kLine);  // otherwise white would not be visible
    inside.DeflateRect(1, 1);
    dc->FillSolidRect(&inside, m_colour);
    return;
  }
  const SharedPixels picture = GetFilePicture(m_imagePath);
  if (!picture) return;
  const CSize size(picture->width, picture->height);
  const double scale = std::min({1.0, double(kThumb.Width()) / size.cx, double(kThumb.Height()) / size.cy});
  const CSize shown(static_cast<int>(size.cx * scale), static_cast<int>(size.cy * scale));
  const CPoint corner(kThumb.left + (kThumb.Width() - shown.cx) / 2, kThumb.top + (kThumb.Height() - shown.cy) / 2);
  if (IsPaleOnWhite(*picture)) {
    CRect background(corner, shown);
    background.InflateRect(3, 3);
    look::Draw(*dc, background, {kDusk, CLR_INVALID, 7, 1});
  }
  CNinePatchDrawer::DrawFile(*dc, m_imagePath, CRect(corner, shown));
}

void CThemeEditCtrlWnd::DrawTexts(CDC* dc) const {
  CFont* nameFont = GetSharedFont(kNameFont);
  CRect name = kName;
  name.bottom += m_extraHeight;
  if (m_tracker.IsOver()) {
    DrawCaption(dc, IsImage() ? L"点击上传" : L"导入颜色", nameFont, RGB(255, 255, 255), name, controls::kCentred);
  } else {
    DrawCaption(dc, m_info.name, nameFont, kText, name,
                m_extraHeight ? DT_CENTER | DT_WORDBREAK | DT_EDITCONTROL : controls::kCentred);
  }
  if (!IsImage()) return;
  const CSize size = GetImageSize();
  CString details[2];
  details[0].Format(L"大小：%d*%d", size.cx, size.cy);
  details[1].Format(L"格式：%s", m_info.imgFormat);
  const CRect places[] = {kSize, kFormat};
  for (int i = 0; i < 2; ++i)
    DrawCaption(dc, details[i], GetSharedFont(kDetailFont), kText, places[i] + CPoint(0, m_extraHeight),
                controls::kCentred | DT_NOCLIP);
}

}  // namespace morvane
