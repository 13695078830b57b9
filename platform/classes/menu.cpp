/*
 * Shows a popup menu in a window of its own and waits until the user has chosen or given up.
 * TrackPopupMenu hands the items to a MenuWindow, whose Choose runs a message loop; mouse capture
 * and a message filter bring the input there although the focus stays where it was. Mouse and key
 * handlers only move selected_ or call Close, which ends that loop. An item with empty text is a
 * dividing line: it is lower, and neither mouse nor arrow keys can select it.
 */
#include "platform/classes/menu.h"

#include <algorithm>
#include <utility>

#include "platform/classes/app.h"
#include "platform/controls/look.h"

namespace {

constexpr int kItemHeight = 27, kLineHeight = 9, kEdge = 5, kTextEdge = 12, kMinWidth = 126, kCorner = 8;

// While it is open it captures the mouse, and handles the keys before the window with the focus gets them.
class MenuWindow final : public CWnd {
 public:
  MenuWindow(const std::vector<CMenu::Item>& items, CPoint at, CWnd* owner);
  int Choose();  // returns the chosen item, or -1

 private:
  afx_msg void OnPaint();
  afx_msg void OnMouseMove(UINT flags, CPoint point) { Select(ItemAt(point)); }
  afx_msg void OnButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  DECLARE_MESSAGE_MAP()

  CSize Measure() const;
  CRect RectOf(int index) const;
  int ItemAt(CPoint point) const;  // -1 for none that can be chosen
  void Select(int index);
  void SelectNext(int step);
  void Close(int choice);
  static BOOL HandleKey(MSG* message, void* context);

  // Only a reference, so the menu must live and stay unchanged while the window is open.
  const std::vector<CMenu::Item>& items_;
  // selected_ is the highlighted row, and after Close the result.
  int width_ = 0, selected_ = -1;
  bool open_ = true;
};

BEGIN_MESSAGE_MAP(MenuWindow, CWnd)
  ON_WM_PAINT()
  ON_WM_MOUSEMOVE()
  ON_MOUSE_MESSAGE(WM_LBUTTONDOWN, OnButtonDown)
  ON_MOUSE_MESSAGE(WM_RBUTTONDOWN, OnButtonDown)
  ON_WM_LBUTTONUP()
END_MESSAGE_MAP()

MenuWindow::MenuWindow(const std::vector<CMenu::Item>& items, CPoint at, CWnd* owner) : items_(items) {
  const CSize size = Measure();
  width_ = size.cx;
  CRect work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  // A menu that would pass the right edge opens to the left of the point: at x = 1900 with a width
  // of 126 and an edge at 1920 it begins at 1774. The vertical direction works alike, and the
  // maximum keeps the beginning on the screen.
  if (at.x + size.cx > work.right) at.x = std::max(at.x - size.cx, work.left);
  if (at.y + size.cy > work.bottom) at.y = std::max(at.y - size.cy, work.top);
  CreateEx(WS_EX_TOPMOST | WS_EX_TOOLWINDOW, nullptr, L"", WS_POPUP, CRect(at, size), owner, 0);
  // The region leaves out its right and bottom edge, hence the + 1. The rounding is given as a
  // diameter, twice the radius.
  SetWindowRgn(CreateRoundRectRgn(0, 0, size.cx + 1, size.cy + 1, 2 * kCorner, 2 * kCorner), FALSE);
}

CSize MenuWindow::Measure() const {
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  ::SelectObject(dc, look::DefaultFont());
  int width = kMinWidth;
  for (const CMenu::Item& item : items_)
    width = std::max<int>(width, dc.GetTextExtent(item.text).cx + 2 * (kEdge + kTextEdge));
  // width_ is still 0 here, but only the bottom is used. Text, line and text give 5 + 27 + 9 + 27
  // + 5 = 73.
  return {width, RectOf(static_cast<int>(items_.size()) - 1).bottom + kEdge};
}

CRect MenuWindow::RectOf(int index) const {
  CRect rect(kEdge, kEdge, width_ - kEdge, kEdge);
  for (int i = 0; i <= index; ++i) {
    rect.top = rect.bottom;
    rect.bottom += items_[static_cast<size_t>(i)].text.IsEmpty() ? kLineHeight : kItemHeight;
  }
  return rect;
}

int MenuWindow::ItemAt(CPoint point) const {
  for (int i = 0; i < static_cast<int>(items_.size()); ++i)
    if (RectOf(i).PtInRect(point) && !items_[static_cast<size_t>(i)].text.IsEmpty()) return i;
  return -1;
}

void MenuWindow::Select(int index) {
  if (std::exchange(selected_, index) != index) Invalidate();
}

void MenuWindow::SelectNext(int step) {
  const int count = static_cast<int>(items_.size());
  // With nothing selected, going down starts at -1 and reaches row 0; going up has to start at 0
  // so that it wraps to the last row and not to the one before it.
  int index = selected_ < 0 && step < 0 ? 0 : selected_;
  do {
    index = (index + step + count) % count;
  } while (items_[static_cast<size_t>(index)].text.IsEmpty());
  Select(index);
}

void MenuWindow::OnButtonDown(UINT, CPoint point) {
  CRect client;
  GetClientRect(client);
  // The capture also delivers clicks outside the window, and these close the menu. A press inside
  // does nothing yet; the release chooses.
  if (!client.PtInRect(point)) Close(-1);
}

void MenuWindow::OnLButtonUp(UINT, CPoint point) {
  if (const int index = ItemAt(point); index >= 0) Close(index);
}

void MenuWindow::Close(int choice) {
  selected_ = choice;
  open_ = false;
  PostMessage(WM_NULL);  // wakes the loop in `Choose`
}

BOOL MenuWindow::HandleKey(MSG* message, void* context) {
  // This range covers releases and characters as well. They are swallowed too, so that the window
  // with the focus sees nothing of the typing.
  if (message->message < WM_KEYDOWN || message->message > WM_SYSCHAR) return FALSE;
  auto& menu = *static_cast<MenuWindow*>(context);
  const bool pressed = message->message == WM_KEYDOWN || message->message == WM_SYSKEYDOWN;
  // Only presses carry key codes worth comparing: as a character, "&" has the same number as
  // VK_UP.
  switch (pressed ? message->wParam : 0) {
    case VK_UP:
      menu.SelectNext(-1);
      break;
    case VK_DOWN:
      menu.SelectNext(1);
      break;
    case VK_RETURN:
      if (menu.selected_ >= 0) menu.Close(menu.selected_);
      break;
    case VK_ESCAPE:
      menu.Close(-1);
      break;
  }
  return TRUE;
}

int MenuWindow::Choose() {
  // Taken before the menu appears. SW_SHOWNA does not activate it, so a different active window
  // later means that the user went elsewhere.
  const HWND active = ::GetActiveWindow();
  ShowWindow(SW_SHOWNA);
  SetCapture();
  ::SetCursor(::LoadCursor(nullptr, IDC_ARROW));
  AddMessageFilter(HandleKey, this);
  // Another program or window may come to the front, or the program may end.
  while (open_ && ::GetCapture() == m_hWnd && ::GetActiveWindow() == active && AfxPumpMessage()) {
  }
  // The filter holds a pointer to this object, so it has to go before the object does.
  RemoveMessageFilter(HandleKey, this);
  // If the loop ended without Close, the highlighted row was not chosen and does not count.
  return open_ ? -1 : selected_;
}

void MenuWindow::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, look::kCard);
  look::Draw(dc, client, {look::kCard, look::kEdge, kCorner});
  ::SelectObject(dc, look::DefaultFont());
  for (int i = 0; i < static_cast<int>(items_.size()); ++i) {
    CRect rect = RectOf(i);
    const CString& text = items_[static_cast<size_t>(i)].text;
    if (text.IsEmpty()) {
      dc.FillSolidRect(rect.left + kEdge, rect.CenterPoint().y, rect.Width() - 2 * kEdge, 1, look::kLine);
      continue;
    }
    if (i == selected_) look::Draw(dc, rect, {look::kAccentSoft, CLR_INVALID, 6});
    // Moved only after the highlight is drawn, which thus spans the row while the text is
    // indented.
    rect.left += kTextEdge;
    look::Draw(dc, rect, text, i == selected_ ? look::kInk : look::kText, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
  }
}

}  // namespace

BOOL CMenu::CreatePopupMenu() {
  // TRUE only the first time; AppendMenu refuses items before that.
  return !std::exchange(created_, true);
}

BOOL CMenu::AppendMenu(UINT flags, UINT_PTR command, const wchar_t* text) {
  if (!created_) return FALSE;
  items_.push_back({static_cast<UINT>(command), flags & MF_SEPARATOR || !text ? L"" : text});
  return TRUE;
}

BOOL CMenu::TrackPopupMenu(UINT flags, int x, int y, CWnd* owner) const {
  const auto canBeChosen = [](const Item& item) { return !item.text.IsEmpty(); };
  if (std::none_of(items_.begin(), items_.end(), canBeChosen)) return FALSE;
  // The window object is gone at the end of this statement, before the command is sent on.
  const int chosen = MenuWindow(items_, {x, y}, owner).Choose();
  if (chosen < 0) return FALSE;
  const UINT command = items_[static_cast<size_t>(chosen)].command;
  // With TPM_RETURNCMD a command of 0 would look like no choice; without it, `owner` must not be
  // null.
  return flags & TPM_RETURNCMD ? static_cast<BOOL>(command) : owner->PostMessage(WM_COMMAND, command);
}
