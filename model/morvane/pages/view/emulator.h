// A phone screen that reacts to taps: they lead to the next screen, or drag the thumb of a bar.
#pragma once

#include <map>

#include "controls/base/zolt_wnd.h"
#include "model/morvane/emulator/phone_picture.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {

class CEmulator : public controls::CZoltWnd {
 public:
  // Describes the areas that can be tapped, in the phone's pixels:
  //
  //   <SCREENLIST><SCREEN scrid="A"><CONTROL name="TITLE" select_color="" secondLine_select_color="">
  //     <COORDINATE valx="0" valy="0" width="9" height="9"/><NEXTSCREEN scrid="B"/></CONTROL></SCREEN></SCREENLIST>
  CEmulator(CXMLManager screenList, const CString& firstScreen);
  CString GetCurrentScreen() const { return m_screen; }

 protected:
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnKillFocus(CWnd* next);
  DECLARE_MESSAGE_MAP()

 private:
  CPoint ToPhone(CPoint point) const;
  XmlNode FindControl(CPoint phone) const;
  void Release();  // ends the tap

  CXMLManager m_screenList;
  CString m_screen, m_nextScreen;
  std::map<CString, int> m_thumbOffsets;  // of each screen's thumb
  PressState m_press;
  XmlNode m_thumb;  // while it is dragged
  int m_dragStart = 0, m_thumbStart = 0;
  CCategoryScreenCreator m_creator;
  CImage m_canvas;
};

}  // namespace morvane
