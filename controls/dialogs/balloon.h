// Balloons, with a tail that points at something. They leave the keyboard where it is.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// One warning at a time, about a control. Goes with the next key or click.
struct XBalloonMsg {
  static void Show(const CString& text, const CString& caption, HWND control);
  static void Destroy();
};

// The common part of all balloons.
class BalloonWnd : public CWnd {
 protected:
  static constexpr int kTail = 12, kTailAt = 30;  // how long it is; where it begins when there is room on the screen

  BOOL Open(CPoint tip, CSize body, HWND owner);  // where the tail ends, on the screen
  void DrawBackground(CDC* dc) const;

 private:
  CSize body_;
  POINT tail_[3];
};

// A text for some seconds, above a place. A click anywhere else closes it earlier.
class CBalloonTipDlg : public BalloonWnd {
 public:
  ~CBalloonTipDlg() override { RemoveMessageFilter(OnMessage, this); }
  virtual BOOL Create(HWND parent, CRect anchor,
                      const CString& text);  // on the screen; it stands on the upper left corner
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
