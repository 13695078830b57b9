// The desktop's window under a top-level window: its events come in here, the composed picture goes out.
#pragma once

#include "platform/gdi/shape.h"

class QWidget;
struct Wnd;

// Without one, Qt can neither order windows nor cut them nor grab the mouse, and says so each time.
bool HasScreen();

class Host {
 public:
  explicit Host(Wnd& wnd);
  ~Host();

  void Show();  // without activating it
  void Hide();
  void Minimize();
  void Restore();
  void Place();                // where the window's rectangle says
  CRect DesktopPlace() const;  // where the desktop has it
  void Raise();
  void Activate();
  bool IsActive() const;
  bool StartMove();  // the desktop moves it with the mouse; false when nobody there does that
  void CaptureMouse(bool on);

  void UpdateTitle();
  void UpdateIcon();
  void UpdateShape();
  void UpdateOpacity(double share = 1);  // of the window's own
  void SetCursor(HCURSOR cursor);
  static void UpdateInputMethod();  // another window has the focus, or its caret has moved
  static void ResetInputMethod();   // it forgets what it composes

  void AddDirty(const RECT& screen);
  void Flush();  // shows what is dirty, at once

  QWidget* GetWidget() const;

 private:
  class Widget;
  Wnd& wnd_;
  Widget* widget_;
};
