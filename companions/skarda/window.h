// The skin of a native window: draws it, and handles its input. Lives as long as the native window.
#pragma once

#include <memory>

#include "companions/skarda/element.h"
#include "companions/skarda/library.h"
#include "platform/window/window.h"

// A loaded style.
class duWindowManager {
 public:
  skin::Style style;
  CString folder;
  std::map<CString, CImage> files;  // pictures that `SetNamedPicture` has replaced, by name

  HFONT GetFont(const CString& name);

 private:
  std::map<CString, CFont> fonts_;
};

class SkinWindow : public std::enable_shared_from_this<SkinWindow> {
 public:
  static bool Attach(duWindowManager& manager, HWND window, const skin::WindowStyle& style);
  static std::shared_ptr<SkinWindow> Find(HWND window);
  static void RepaintAll();
  // For a style that will be deleted: its windows stay open, but are no longer drawn by it.
  static void DetachAll(const duWindowManager& manager);

  duPlugin& Root() { return *root_; }
  HWND Handle() const { return handle_; }
  CRect ClientRect() const;
  duPlugin* Hovered() const { return hovered_; }
  duPlugin* Pressed() const { return pressed_; }

  const skin::Look& GetLook(const duPlugin& element) const;
  const CImage& GetPicture(const CString& name) const;  // `name` is a number, or a name from the style
  HFONT GetFont(const duPlugin& element) const;

  void Repaint(const duPlugin& element);
  void PlaceHosted(duPlugin& element);           // moves the native windows below it to their placeholders
  void Choose(duPlugin& element, bool checked);  // also updates its neighbours

 private:
  SkinWindow(duWindowManager& manager, HWND window, const skin::WindowStyle& style);
  static LRESULT Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam);
  LRESULT Answer(UINT message, WPARAM wParam, LPARAM lParam);
  void Shape();  // applies the round corners
  void Paint();

  duPlugin* HitTest(duPlugin& element, CPoint point) const;
  void Hover(duPlugin* element);
  void Press(CPoint point);
  void Drag(CPoint point);
  void Release(CPoint point);
  void LoseMouse();
  void Slide(duPlugin& element, int value);
  void Wheel(CPoint screen, int turned);
  void DropDown(duPlugin& combo);
  void Notify(duPlugin& element, duEvent code, uintptr_t first = 0);  // the window may be gone afterwards

  duWindowManager* manager_;
  HWND handle_;
  WNDPROC former_;
  int corner_;
  std::unique_ptr<duPlugin> root_;
  duPlugin *hovered_ = nullptr, *pressed_ = nullptr;
  CSize grip_;  // from the thumb's corner to the pointer
};

namespace skin {
// Draws the part of the element, and of those below it, that lies in `area`.
void DrawElement(CDC& dc, const duPlugin& element, const CRect& area);
CSize MeasureText(const duPlugin& element);
}  // namespace skin
