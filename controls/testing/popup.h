// A pop-up like the launcher's, and how one sees it flash.
#pragma once

#include "controls/dialogs/shinning_dlg.h"
#include "platform/controls/look.h"
#include "platform/testing/driver.h"

namespace controls {

// Round, with a ground of its own, like the launcher's pop-ups.
class Popup : public CShinningDlg {
 public:
  using CShinningDlg::CShinningDlg;

 private:
  BOOL OnInitDialog() override {
    CShinningDlg::OnInitDialog();
    SetWindowPos(nullptr, 0, 0, 200, 94, SWP_NOMOVE | SWP_NOZORDER);
    SetWindowRgn(CreateRoundRectRgn(0, 0, 201, 95, 20, 20), FALSE);
    CenterWindow();
    return TRUE;
  }
  BOOL DrawGround(CDC* dc) {
    CRect client;
    GetClientRect(client);
    look::DrawSky(*dc, client, 44);
    return TRUE;
  }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    return message == WM_ERASEBKGND ? DrawGround(MessageDC(wParam)) : CShinningDlg::WindowProc(message, wParam, lParam);
  }
};

inline std::function<bool()> IsOpen(const CDialog& dialog) {
  return [&dialog] { return dialog.m_hWnd && dialog.IsWindowVisible(); };
}

inline bool IsLit(HWND dialog) {
  return LookAt(dialog, 100, 0) == look::kAccent;
}

// How often the frame of a dialog lights up until it has been dark for a while.
inline int CountFrames(HWND dialog) {
  int frames = 0;
  bool wasLit = false;
  while (PumpUntil([&] { return IsLit(dialog) != wasLit; }, 250)) frames += wasLit = !wasLit;
  return frames;
}

}  // namespace controls
