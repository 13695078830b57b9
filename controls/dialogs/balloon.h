// Balloons with a tail that points at a control. They open without taking the keyboard focus.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// A warning about a control. There is one at a time; it closes with the next key or click.
struct XBalloonMsg {
  static void Show(const CString& text, const CString& caption, HWND control);
  static void Destroy();
};

// The base of all balloons.
class BalloonWnd : public CWnd {
 protected:
  // Length of the tail; its distance from the left edge, if the screen has room.
  static constexpr int kTail = 12, kTailAt = 30;

  BOOL Open(CPoint tip, CSize body, HWND owner);  // `tip`: the end of the tail, in screen coordinates
  void DrawBackground(CDC* dc) const;

 private:
  CSize body_;
  POINT tail_[3];
};

// Shows a text for some seconds above a control. A click elsewhere closes it earlier.
class CBalloonTipDlg : public BalloonWnd {
 public:
  ~CBalloonTipDlg() override { RemoveMessageFilter(OnMessage, this); }
  // `anchor`: in screen coordinates; the tail ends on its upper edge, kTailAt from the left.
  virtual BOOL Create(HWND parent, CRect anchor, const CString& text);
  void SetLiveTime(DWORD milliseconds);

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id) { DestroyWindow(); }
  afx_msg void OnKillFocus(CWnd* next) { DestroyWindow(); }
  DECLARE_MESSAGE_MAP()

 private:
  static BOOL OnMessage(MSG* message, void* balloon);

  CString text_;
  DWORD liveTime_ = 3000;
};

}  // namespace controls
