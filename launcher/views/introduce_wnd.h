// The introduction: four pages that explain phone models to a new user. The settings store the page that was reached.
#pragma once

#include <vector>

#include "platform/classes/wnd.h"
#include "platform/picture/image.h"

namespace tavrix {

class CIntroduceWnd : public CWnd {
 public:
  static constexpr SIZE kSize{969, 592};
  // kLastPage is no page: the introduction is over.
  enum Page { kWelcomePage, kChangeModelPage, kSettingPage, kThemeUploadPage, kLastPage };

  static int ReadPageSetting();

  BOOL Open(CWnd* frame, CPoint corner);
  // After the last page the window hides, and posts WM_INTRODUCTION_DONE to its parent.
  void SetPage(int page);

  CRect GetButtonPlace() const;  // without its movement to and fro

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
