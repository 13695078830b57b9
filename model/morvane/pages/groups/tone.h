// The tone of an incoming call: to be heard, changed and taken back.
#pragma once

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/widgets/animated_picture.h"

namespace morvane {

// The phone keeps it, not the theme's items: the first tone of the page's screen.
class CTabToneDlg : public CItemPage {
  DECLARE_DYNCREATE(CTabToneDlg)

 public:
  CTabToneDlg() : CItemPage(GetPageTable(L"CTabToneDlg")) {}
  BOOL OnInitDialog() override;
  void LoadSections() override;
  void RefreshTonePage();  // silence; also when the page is hidden

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnDestroy();
  afx_msg LRESULT OnMciNotify(WPARAM how, LPARAM);  // a MIDI tone has come to its end
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  void OnPlay();
  void OnBrowse();
  void OnReset();
  void OnToneSelChange();

  void TakeTone();                 // the phone's, as it is now
  bool PlayTone();                 // false: it is no good
  void Keep(const CString& path);  // and the theme is unsaved
  void ShowState();

  CXMLToneInfo m_tone;    // without an id the phone has none, and every button is dead
  CString m_openingPath;  // with which the page opened
  std::string m_openingBytes;
  CString m_name;  // that is shown; empty for a tone that cannot be heard
  bool m_isPlaying = false;
  CVQPicture2 m_picture;
};

}  // namespace morvane
