// The editor window as its panes and cells see it. They include this, never the window itself.
#pragma once

#include "model/morvane/package/theme_file_loader.h"
#include "platform/gdi/dc.h"
#include "platform/window/messages.h"

namespace morvane {

class Editor {
 public:
  // Hears WM_SHOW_SCREEN, WM_NECESSARY_ITEM_REGISTER and WM_NECESSARY_ITEM_COUNT.
  virtual HWND GetWindow() const = 0;

  virtual const ThemeFileLoader& GetLoader() const = 0;  // what the opened theme replaces

  // Every change of the theme is told here. `what` is an item's id, or a name of its own for what is no item.
  virtual void ThemeChanged(const CString& what) = 0;
  virtual void ThemeRestored(const CString& what) = 0;  // a change was undone

  // The phone's screen on the left
  virtual void RepaintPhone() = 0;
  virtual void DrawPhone(HDC dc) = 0;  // what it shows now, in its own size

 protected:
  ~Editor() = default;
};

// Null while there is no editor window. Known before its window exists: cells register while it is being created.
Editor* GetEditor();
void SetEditor(Editor* editor);

// To the editor window
enum : UINT {
  WM_SHOW_SCREEN = 1179,              // sent; wParam: const CString*, the screen's id
  WM_NECESSARY_ITEM_REGISTER = 1180,  // sent; wParam: const CString[2], sheet and category
  WM_NECESSARY_ITEM_COUNT = 1181,     // the same; lParam: NecessaryChange
};

// How many pictures that a theme needs are still to be replaced. The window of a cell's module gets the message, too,
// with the change in wParam.
enum NecessaryChange : int { kOneMore = 1, kOneFewer = 2 };

}  // namespace morvane
