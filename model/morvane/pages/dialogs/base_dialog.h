// The base of all pages that edit a screen of the phone, with the phone beside them.
#pragma once

#include "model/morvane/pages/dialogs/scroll_dialog.h"
#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/pages/theme/theme_manager.h"

// To the window that shows the phone. wParam: const CString*, the screen.
enum : UINT {
  WM_CATEGORY_SCREEN = 1026,         // another page was chosen
  WM_SHOW_PREVIEW_ITEM = 1027,       // lParam: another icon was selected
  WM_SWITCH_PREVIEW_SCREEN = 1028,   // the page goes on with this screen, or marks something else on it
  WM_REFRESH_SCREEN_PREVIEW = 1031,  // the theme looks different now

  WM_PREVIEW_ITEM_SELECTED = 1030,  // to the page; wParam: the icon that was clicked on the phone
};

namespace morvane {

class CBaseDialog : public CScrollDialog {
  DECLARE_DYNAMIC(CBaseDialog)

 public:
  // Comes before Create. Without a theme the page shows nothing; without a preview nobody is told. Both outlive it.
  void Attach(const CString& screenId, CVQThemeManager* manager, CWnd* preview);
  CString GetScreenId() const { return m_csScreenId; }

  // The control that shows an item, or its border; null when there is none.
  virtual CWnd* GetControlByKey(const CString& key, ValuePart part) { return nullptr; }
  // Shows the theme as it is now. Every painting does it: what has not changed must stay untouched.
  virtual void LoadSections() {}
  void NotifyPreview();  // reads the page first
  void TellPreview(UINT message, LPARAM lParam = 0);
  ThemeItems GetSection(const CString& section) const;

  // The phone marks what belongs to the row under that point of the screen; 0, 0: nothing.
  void HighlightItemAtPoint(CPoint screen);

  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;  // Enter and Escape leave a page open

 protected:
  virtual void RedrawSample(COLORREF color) {}  // a colour is being tried in the picker
  virtual void HighlightAtPoint(CPoint screen) {}
  void ApplyScreenEditRules();  // what the phone does not let a theme change is hidden or disabled

  afx_msg void OnPaint();
  afx_msg LRESULT OnColorChange(WPARAM, LPARAM color);
  DECLARE_MESSAGE_MAP()

  CString m_csScreenId;
  CVQThemeManager* m_pThemeManager = nullptr;

 private:
  CWnd* m_preview = nullptr;
  bool m_hasHighlight = false;
};

}  // namespace morvane
