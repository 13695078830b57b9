// Plays, changes and resets the tone of an incoming call.
#pragma once

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/widgets/animated_picture.h"

namespace morvane {

// The tone is no item of the theme: it is the first tone of the page's screen.
class CTabToneDlg : public CItemPage {
  DECLARE_DYNCREATE(CTabToneDlg)

 public:
  CTabToneDlg() : CItemPage(GetPageTable(L"CTabToneDlg")) {}
  BOOL OnInitDialog() override;
  void LoadSections() override;
  void RefreshTonePage();  // stops the tone; also called when the page is hidden

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnDestroy();
  afx_msg LRESULT OnMciNotify(WPARAM how, LPARAM);  // a MIDI tone has ended
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  void OnPlay();
  void OnBrowse();
  void OnReset();
  void OnToneSelChange();

  void LoadTone();                      // gets the phone's current tone
  bool PlayTone();                      // false: the file is damaged or no tone
  void ApplyTone(const CString& path);  // and marks the theme as unsaved
  void ShowState();

  CXMLToneInfo m_tone;    // without an id the phone has no tone, and all buttons are disabled
  CString m_openingPath;  // the path when the page opened
  std::string m_openingBytes;
  bool m_hasImported = false;  // since the page opened. The path does not tell: all imported tones have the same one.
  CString m_name;              // the shown name; empty for a tone that cannot be played
  bool m_isPlaying = false;
  CVQPicture2 m_picture;
};

}  // namespace morvane
