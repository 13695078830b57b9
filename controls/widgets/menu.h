// Menus that unroll below a button, with further levels beside their items.
#pragma once

#include <memory>
#include <vector>

#include "controls/base/closing_press.h"
#include "controls/widgets/unrolling_wnd.h"

namespace controls {

// One level. With a chosen item the whole menu hides, as it does when the focus leaves it; then the level's owner gets
// WM_COMMAND.
class CMenuWnd : public UnrollingWnd {
  DECLARE_DYNAMIC(CMenuWnd)

 public:
  BOOL Create(CWnd* owner, CMenuWnd* parent, int width);  // hidden; a width of 0 is the usual one

  // Items stand in the order in which they come; `position` is the item's place. One with a sub-menu has no command.
  void AddItem(int position, const CString& text, UINT command, CMenuWnd* subMenu = nullptr);
  // Of the first item that begins so, in any letter case.
  void ModifyItemString(const CString& oldText, const CString& newText);
  void SetGray(int index, int gray);

  void ScanDownDisplay(const RECT* anchor, int side);  // unrolls below the rectangle on the screen, or beside it (1)
  void HideMenuWnd();                                  // with all levels that were opened from here
  ClosingPress& GetClosingPress() { return closingPress_; }

  // A note for all menus: where the button stands on the screen.
  static void SetPopRect(CRect button);
  static void GetPopRect(RECT* button);

 protected:
  afx_msg void OnPaint();
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnKillFocus(CWnd* next);
  DECLARE_MESSAGE_MAP()

 private:
  struct Item {
    CString text;
    UINT command;
    CMenuWnd* subMenu;
    bool gray = false;
  };

  CMenuWnd* Root() { return parent_ ? parent_->Root() : this; }
  int FullHeight() const;
  CRect RectOf(int index) const;
  int ItemAt(CPoint point) const;  // −1 beside the items
  void DrawItem(CDC* dc, int index) const;
  void OpenSubMenu(int index);

  std::vector<Item> items_;
  HWND owner_ = nullptr;
  CMenuWnd *parent_ = nullptr, *open_ = nullptr;
  int width_ = 120;
  int hovered_ = -1;
  CRect anchor_;
  ClosingPress closingPress_;
};

class TMenu {
 public:
  // The first one is what DisplayMenu shows. Null when its window cannot be created.
  CMenuWnd* CreateMenu(CWnd* owner, CMenuWnd* parent, int width);
  CMenuWnd* GetMenuWnd(int index) const;  // null beyond the last one
  void ModifyItemWnd(int index, const CString& oldText, const CString& newText);

  void DisplayMenu(const RECT* button);  // on the screen; hides the menu when it is there already
  void HideMenu();

 private:
  std::vector<std::unique_ptr<CMenuWnd>> levels_;
};

}  // namespace controls
