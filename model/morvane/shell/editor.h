// The interface of the editor window for its panes and cells, which never include the window itself.
#pragma once

#include "model/morvane/package/theme_file_loader.h"
#include "platform/gdi/dc.h"
#include "platform/window/messages.h"

namespace morvane {

class Editor {
 public:
  // Gets WM_SHOW_SCREEN, WM_NECESSARY_ITEM_REGISTER and WM_NECESSARY_ITEM_COUNT.
  virtual HWND GetWindow() const = 0;

  virtual const ThemeFileLoader& GetLoader() const = 0;  // the pictures and colours of the opened theme

  // Call it after a change of the theme, with the item's id or a name such as "author".
  virtual void OnThemeChanged(const CString& what) = 0;
  virtual void OnChangeUndone(const CString& what) = 0;  // a change was undone

  // The phone's screen on the left
  virtual void RepaintPhone() = 0;
  virtual void DrawPhone(HDC dc) = 0;  // the current screen, in the phone's own size

 protected:
  ~Editor() = default;
};

// Null if there is no editor window. Set before the window exists, since cells register while it is being created.
Editor* GetEditor();
void SetEditor(Editor* editor);

// Messages to the editor window
enum : UINT {
  WM_SHOW_SCREEN = 1179,              // sent; wParam: const CString*, the screen's id
  WM_NECESSARY_ITEM_REGISTER = 1180,  // sent; wParam: const CString[2], sheet and category
  WM_NECESSARY_ITEM_COUNT = 1181,     // the same; lParam: NecessaryChange
};

// A change to the number of pictures that must still be replaced. The window of the cell's module also gets the
// message, with the change in wParam.
enum NecessaryChange : int { kOneMore = 1, kOneFewer = 2 };

}  // namespace morvane
