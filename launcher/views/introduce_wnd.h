// Four pages that lead a new user to the phone models. The settings keep the page that he has reached.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"
#include "platform/picture/image.h"

namespace tavrix {

class CIntroduceWnd : public CWnd {
 public:
  static constexpr SIZE kSize{969, 592};
  enum Page { kWelcomePage, kChangeModelPage, kSettingPage, kThemeUploadPage, kLastPage };  // the last one: seen

  static int ReadPageSetting();

  // The button moves to and fro while the window is there.
  BOOL Open(CWnd* frame, CPoint corner);
  // Beyond the pages it hides, and tells its parent with WM_INTRODUCTION_DONE.
  void SetPage(int page);

  CRect GetButtonPlace() const;  // at rest

 protected:
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  CPoint GetPageCorner() const;

  CImage background_, next_, finish_;
  std::vector<CImage> pages_;
  int page_ = kWelcomePage, shift_ = 0;
};

}  // namespace tavrix
