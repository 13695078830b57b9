// The base of the standard controls: an object for each window of their classes.
#pragma once

#include <memory>
#include <utility>

#include "platform/base/text.h"
#include "platform/controls/look.h"
#include "platform/controls/owner_draw.h"
#include "platform/window/input.h"
#include "platform/window/queue.h"
#include "platform/window/window.h"

namespace standard {

class Control {
 public:
  explicit Control(HWND window) : window(window) {}
  Control(const Control&) = delete;
  Control& operator=(const Control&) = delete;
  virtual ~Control() = default;

  // Derived classes pass on all messages that they do not handle themselves.
  virtual LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam);

  const HWND window;

 protected:
  virtual void Paint(HDC dc) = 0;  // `dc` already has the control's font

  HWND Parent() const { return GetParent(window); }
  int Id() const { return GetDlgCtrlID(window); }
  DWORD Style() const { return GetWindowStyle(window); }
  CString Text() const { return GetWindowText(window); }
  CRect Client() const;
  HFONT Font() const { return font_ ? font_ : look::DefaultFont(); }
  bool IsEnabled() const { return IsWindowEnabled(window); }
  bool HasFocus() const { return GetFocus() == window; }
  void Repaint() const { InvalidateRect(window, nullptr, TRUE); }

  // Call it when the mouse is pressed. False if that has opened another window, which has the mouse now.
  bool CaptureAndFocus() const;

  // A field draws its border itself, with round corners and in the accent's colour while it has the focus. This removes
  // the border's style from the window, so that everything is client area.
  void UseOwnFrame();
  bool IsFramed() const { return framed_; }
  // Paints background and border. `usual` is the colour of the background if there is no brush.
  void PaintField(HDC dc, HBRUSH background, COLORREF usual = look::kCard) const;

  // Sends WM_COMMAND to the parent. The control may be gone afterwards.
  void Notify(UINT code) const;
  // Sends WM_DRAWITEM to the parent, for a control or an item that its owner draws.
  void LetOwnerDraw(DRAWITEMSTRUCT item, bool selected) const;
  // Lets the parent set text colour and background mode. Returns its brush for the background; null: none is drawn.
  HBRUSH ApplyParentColours(HDC dc, UINT message) const;

 private:
  HFONT font_ = nullptr;
  bool framed_ = false;
};

using MakeControl = std::shared_ptr<Control> (*)(HWND window);
LRESULT ControlProcedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam, MakeControl make);

// Registers a window class whose windows are objects of class `Kind`.
template <class Kind>
bool Register(const wchar_t* name) {
  WNDCLASS windowClass;
  windowClass.style = CS_DBLCLKS;
  windowClass.lpszClassName = name;
  windowClass.lpfnWndProc = [](HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    return ControlProcedure(window, message, wParam, lParam,
                            [](HWND window) -> std::shared_ptr<Control> { return std::make_shared<Kind>(window); });
  };
  return RegisterClass(windowClass);
}

}  // namespace standard
