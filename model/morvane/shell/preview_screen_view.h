// The phone beside the edit pane: one of its screens, drawn from the open theme, with the theme's name above it.
#pragma once

#include "controls/base/zolt_wnd.h"
#include "controls/widgets/image_button.h"
#include "controls/widgets/zolt_static.h"
#include "model/morvane/emulator/phone_picture.h"

namespace morvane {

class CPreviewScreenView : public controls::CZoltWnd {
 public:
  CPreviewScreenView() { m_strClassName = L"zoltVQTPreviewClass"; }

  void SetLcdSize(const CLCDSize& size);  // also shows the first screen
  // An empty id means the first screen. `selectedIndex` is the current row, text or picture of its controls.
  void SetCurrentScreen(const CString& screenId, int selectedIndex = 0);
  void ShowNextScreen() { Step(1); }
  void ShowPreviousScreen() { Step(-1); }
  void SetThemeName(const CString& name);
  void RepaintScreen();

  void DrawScreen(HDC dc);  // in the phone's own size

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonDblClk(UINT flags, CPoint point) { OnLButtonDown(flags, point); }  // two quick steps
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnReuploadThumbnail();
  DECLARE_MESSAGE_MAP()

 private:
  void Step(int by);
  int HitTest(CPoint point) const;  // -1: the strip to the left of the phone, 1: the one to its right, 0: neither
  bool IsFirstScreen() const;

  std::vector<CString> m_screens;
  CString m_screen;
  int m_selectedIndex = 0;
  int m_pressed = 0;
  bool m_hasStepped = false;  // false: the strip that leads back does nothing yet
  CImage m_canvas;            // as large as the phone's screen
  CCategoryScreenCreator m_creator;
  controls::ZoltStatic m_label, m_name;
  controls::CZoltButton m_reuploadButton;
};

}  // namespace morvane
