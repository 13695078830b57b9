/*
 * Shows chains of pop-up levels whose life depends on the keyboard focus. A level takes the focus
 * when it unrolls, and hovering over an item with a sub-menu opens the next level in the same way.
 * When the focus goes to a window outside the chain, everything from the root down hides.
 * Releasing the button on a plain item hides the chain and then sends the item's command. TMenu
 * owns the levels and decides at each click of the button whether to open or close the first one.
 */
#include "controls/widgets/menu.h"

#include <algorithm>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/look_config.h"

namespace controls {

IMPLEMENT_DYNAMIC(CMenuWnd, CWnd)

BEGIN_MESSAGE_MAP(CMenuWnd, UnrollingWnd)
  ON_WM_PAINT()
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

namespace {

constexpr int kItemHeight = 30, kFrame = 1;
constexpr UINT kArrow = 7102;
constexpr COLORREF kGray = RGB(193, 193, 193);

CRect popRect;

void DrawFrame(CDC* dc, const CRect& rect, const CString& colour) {
  CBrush brush(ParseRGBString(colour));
  dc->FrameRect(rect, &brush);
}

}  // namespace

BOOL CMenuWnd::Create(CWnd* owner, CMenuWnd* parent, int width) {
  if (width) width_ = width;
  owner_ = owner->m_hWnd;
  parent_ = parent;
  return UnrollingWnd::Create(owner);
}

void CMenuWnd::AddItem(int, const CString& text, UINT command, CMenuWnd* subMenu) {
  items_.push_back({text, command, subMenu});
}

void CMenuWnd::ModifyItemString(const CString& oldText, const CString& newText) {
  const auto found = std::find_if(items_.begin(), items_.end(), [&](const Item& item) {
    // Compares only the beginning: "ON" finds "one". An empty `oldText` finds the first item.
    return item.text.Left(oldText.GetLength()).CompareNoCase(oldText) == 0;
  });
  if (found == items_.end()) return;
  found->text = newText;
  Invalidate();
}

void CMenuWnd::SetGray(int index, int gray) {
  if (index < 0 || index >= static_cast<int>(items_.size())) return;
  items_[static_cast<size_t>(index)].gray = gray != 0;
  Invalidate();
}

int CMenuWnd::FullHeight() const {
  // Three items need 3 * 30 + 2 * 1 = 92 pixels.
  return static_cast<int>(items_.size()) * kItemHeight + 2 * kFrame;
}

CRect CMenuWnd::RectOf(int index) const {
  // Item 2 covers y from 61 up to, but not including, 91.
  return CRect(CPoint(kFrame, kFrame + index * kItemHeight), CSize(width_ - 2 * kFrame, kItemHeight));
}

int CMenuWnd::ItemAt(CPoint point) const {
  for (int i = 0; i < static_cast<int>(items_.size()); ++i)
    if (RectOf(i).PtInRect(point)) return i;
  return -1;
}

void CMenuWnd::SetPopRect(CRect button) {
  popRect = button;
}

void CMenuWnd::GetPopRect(RECT* button) {
  *button = popRect;
}

// --- Showing and hiding

void CMenuWnd::ScanDownDisplay(const RECT* anchor, int side) {
  if (items_.empty()) return;
  constexpr int kStep = kItemHeight / 2;
  open_ = nullptr;
  anchor_ = *anchor;
  Unroll(*anchor, side != 0, {width_, FullHeight()}, kStep);
  // Without the focus, the menu would get no WM_KILLFOCUS, and a click elsewhere would leave it
  // open.
  SetFocus();
}

void CMenuWnd::HideMenuWnd() {
  hovered_ = -1;
  ShowWindow(SW_HIDE);
  // Hiding a window that has the focus can lead through OnKillFocus back into this method. open_
  // is therefore cleared before the call, so that the inner run does not hide the same sub-menu
  // again.
  if (open_) std::exchange(open_, nullptr)->HideMenuWnd();
}

void CMenuWnd::OnKillFocus(CWnd* next) {
  CWnd::OnKillFocus(next);
  CMenuWnd* const root = Root();
  auto* level = DynamicDownCast<CMenuWnd>(next);
  // The focus has only moved to another level of the same menu, as when a sub-menu opens.
  if (level && level->Root() == root) return;
  // The root keeps the record, whichever level had the focus, because DisplayMenu asks only the
  // first level.
  if (root->IsWindowVisible()) root->closingPress_.OnFocusLost(next, root->anchor_);
  root->HideMenuWnd();  // also if the desktop has closed the first level: the others are still open
}

void CMenuWnd::OpenSubMenu(int index) {
  CMenuWnd* const subMenu = items_[static_cast<size_t>(index)].subMenu;
  // Also true if neither the former item nor this one has a sub-menu: both pointers are null.
  if (subMenu == open_) return;
  if (open_) {
    SetFocus();  // first: else the whole menu would lose the focus, and hide
    std::exchange(open_, nullptr)->HideMenuWnd();
  }
  if (!subMenu) return;
  CRect item = RectOf(index);
  ClientToScreen(item);
  subMenu->ScanDownDisplay(item, 1);
  open_ = subMenu;
}

// --- Items

void CMenuWnd::OnMouseMove(UINT, CPoint point) {
  const int index = ItemAt(point);
  // Between the items and the frame nothing changes, so the last item stays selected and its
  // sub-menu open.
  if (index < 0 || index == hovered_) return;
  hovered_ = index;
  Invalidate();
  OpenSubMenu(index);
}

void CMenuWnd::OnLButtonUp(UINT, CPoint point) {
  const int index = ItemAt(point);
  if (index < 0) return;
  // A copy, because hiding runs message handlers, and a reference would dangle if one of them
  // added an item.
  const Item item = items_[static_cast<size_t>(index)];
  // The menu stays open: a sub-menu has already opened on hovering, and a grey item does nothing.
  if (item.subMenu || item.gray) return;
  // Hide first: else a message box of the command would belong to the menu, and leave the menu's owner enabled.
  Root()->HideMenuWnd();
  ::SendMessage(owner_, WM_COMMAND, item.command, 0);
}

void CMenuWnd::OnPaint() {
  CPaintDC dc(this);
  CRect frame(0, 0, width_, FullHeight());
  DrawFrame(&dc, frame, CConfigParser::GetThemePtr()->GetMyListBoxInfo().strDividingLineColor);
  for (int i = 0; i < static_cast<int>(items_.size()); ++i) DrawItem(&dc, i);
}

void CMenuWnd::DrawItem(CDC* dc, int index) const {
  const dropListConfig look = CConfigParser::GetThemePtr()->GetDropListInfo();
  const Item& item = items_[static_cast<size_t>(index)];
  const bool selected = index == hovered_ && !item.gray;
  CRect rect = RectOf(index);
  dc->FillSolidRect(rect, ParseRGBString(selected ? look.strSelectedBgColor : look.strNormalBgColor));
  if (selected) DrawFrame(dc, rect, look.strSelectorFrameColor);

  if (item.subMenu) {
    const CImage arrow = PictureId(kArrow).Get();
    const int height = std::min(arrow.GetHeight(), kItemHeight);
    // Shrinks a picture that is too high, keeping its proportions: 20 by 60 becomes 10 by 30. An
    // empty picture gets width 0 instead of a division by zero.
    const int width = height ? arrow.GetWidth() * height / arrow.GetHeight() : 0;
    arrow.Draw(*dc, rect.right - 5 - width, rect.top + (kItemHeight - height) / 2, width, height);
  }
  const COLORREF text = ParseRGBString(selected ? look.strSelectedTextColor : look.strNormalTextColor);
  rect.left += 4;
  DrawCaption(dc, item.text, GetSharedFont(look.nFontSize, FW_NORMAL, look.strFontType), item.gray ? kGray : text, rect,
              DT_SINGLELINE | DT_VCENTER);
}

// --- TMenu

CMenuWnd* TMenu::CreateMenu(CWnd* owner, CMenuWnd* parent, int width) {
  auto level = std::make_unique<CMenuWnd>();
  if (!level->Create(owner, parent, width)) return nullptr;
  // The vector holds pointers, so the returned address stays valid when more levels are added.
  return levels_.emplace_back(std::move(level)).get();
}

CMenuWnd* TMenu::GetMenuWnd(int index) const {
  return index >= 0 && index < static_cast<int>(levels_.size()) ? levels_[static_cast<size_t>(index)].get() : nullptr;
}

void TMenu::ModifyItemWnd(int index, const CString& oldText, const CString& newText) {
  if (CMenuWnd* level = GetMenuWnd(index)) level->ModifyItemString(oldText, newText);
}

void TMenu::DisplayMenu(const RECT* button) {
  if (levels_.empty()) return;
  if (levels_[0]->IsWindowVisible()) {
    levels_[0]->HideMenuWnd();
  } else if (!levels_[0]->GetClosingPress().HandleClick()) {
    levels_[0]->ScanDownDisplay(button, 0);
  }
}

void TMenu::HideMenu() {
  if (!levels_.empty()) levels_[0]->HideMenuWnd();
}

}  // namespace controls
