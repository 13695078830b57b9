// Menus that open below a button, with sub-menus beside their items.
#pragma once

#include <memory>
#include <vector>

#include "controls/base/closing_press.h"
#include "controls/widgets/unrolling_wnd.h"

namespace controls {

// One level of a menu. When an item is chosen, the whole menu hides, and then the level's owner gets WM_COMMAND. The
// menu also hides when it loses the focus.
class CMenuWnd : public UnrollingWnd {
  DECLARE_DYNAMIC(CMenuWnd)

 public:
  BOOL Create(CWnd* owner, CMenuWnd* parent, int width);  // hidden; `width` 0: the usual one

  // Adds an item at the end; `position` has no effect. An item with a sub-menu sends no command.
  void AddItem(int position, const CString& text, UINT command, CMenuWnd* subMenu = nullptr);
  // Changes the first item that begins with `oldText`, ignoring case.
  void ModifyItemString(const CString& oldText, const CString& newText);
  void SetGray(int index, int gray);

  // Opens below `anchor`, in screen coordinates, or beside it if `side` is 1.
  void ScanDownDisplay(const RECT* anchor, int side);
  void HideMenuWnd();  // also hides its open sub-menus
  ClosingPress& GetClosingPress() { return closingPress_; }

  // One rectangle that all menus share: the place of the menu button on the screen.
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
  int ItemAt(CPoint point) const;  // −1: none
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
  // Adds a level. DisplayMenu shows the first one. Null if its window cannot be created.
  CMenuWnd* CreateMenu(CWnd* owner, CMenuWnd* parent, int width);
  CMenuWnd* GetMenuWnd(int index) const;  // null if there is no such level
  void ModifyItemWnd(int index, const CString& oldText, const CString& newText);

  void DisplayMenu(const RECT* button);  // `button`: in screen coordinates; hides the menu if it is open
  void HideMenu();

 private:
  std::vector<std::unique_ptr<CMenuWnd>> levels_;
};

}  // namespace controls
