// A pop-up like those of the launcher, which counts its flashes.
#pragma once

#include "controls/dialogs/shinning_dlg.h"
#include "platform/controls/look.h"
#include "platform/testing/driver.h"

namespace controls {

// Whether the frame of a flashing dialog is drawn now.
inline bool IsLit(HWND dialog) {
  return LookAt(dialog, 100, 0) == look::kAccent;
}

// Has round corners and its own background, like the launcher's pop-ups.
class Popup : public CShinningDlg {
 public:
  using CShinningDlg::CShinningDlg;

  // Waits for the end of the flashing, and returns how often the frame has lit up since the last call.
  int CountFrames() {
    while (PumpUntil([this, seen = frames_] { return frames_ != seen; }, 600)) {
    }
    return std::exchange(frames_, 0);
  }

 private:
  BOOL OnInitDialog() override {
    CShinningDlg::OnInitDialog();
    SetWindowPos(nullptr, 0, 0, 200, 94, SWP_NOMOVE | SWP_NOZORDER);
    SetWindowRgn(CreateRoundRectRgn(0, 0, 201, 95, 20, 20), FALSE);
    CenterWindow();
    return TRUE;
  }
  BOOL DrawBackground(CDC* dc) {
    CRect client;
    GetClientRect(client);
    look::DrawSky(*dc, client, 44);
    return TRUE;
  }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_ERASEBKGND) return DrawBackground(MessageDC(wParam));
    if (message != WM_TIMER) return CShinningDlg::WindowProc(message, wParam, lParam);
    const auto isLit = [this] { return CClientDC(this).GetPixel(100, 0) == look::kAccent; };
    const bool wasDark = !isLit();
    const LRESULT result = CShinningDlg::WindowProc(message, wParam, lParam);
    frames_ += wasDark && isLit();
    return result;
  }

  int frames_ = 0;
};

inline std::function<bool()> IsOpen(const CDialog& dialog) {
  return [&dialog] { return dialog.m_hWnd && dialog.IsWindowVisible(); };
}

}  // namespace controls
