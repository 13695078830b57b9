// The desktop's window for a top-level window: it gets the events and shows the composed picture.
#pragma once

#include "platform/gdi/shape.h"

class QWidget;
struct Wnd;

// False if Qt draws only into memory, as in tests: then there is no desktop to ask for its scale or its pixels.
bool HasScreen();

class Host {
 public:
  explicit Host(Wnd& wnd);
  ~Host();

  void Show();  // without activating it
  void Hide();
  void Minimize();
  void Restore();
  void Place();                // moves it to the window's rectangle
  CRect DesktopPlace() const;  // its real place on the desktop
  void Raise();
  void Activate();
  bool IsActive() const;
  bool StartMove();  // lets the desktop move it with the mouse; false if the desktop cannot
  void CaptureMouse(bool on);

  void UpdateTitle();
  void UpdateIcon();
  void UpdateShape();
  void UpdateOpacity(double share = 1);  // relative to the window's own opacity
  void SetCursor(HCURSOR cursor);
  static void UpdateInputMethod();  // call it when the focus or the caret has moved
  static void ResetInputMethod();   // the input method drops the text that it is composing

  void AddDirty(const RECT& screen);  // marks an area, in screen coordinates, to be shown again
  void Flush();                       // shows the dirty area at once

  QWidget* GetWidget() const;

 private:
  class Widget;
  Wnd& wnd_;
  Widget* widget_;
};
