// The base of all pages that edit a screen of the phone, with the phone beside them.
#pragma once

#include "model/morvane/pages/dialogs/scroll_dialog.h"
#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/pages/theme/theme_manager.h"

// To the window that shows the phone. wParam: const CString*, the screen.
enum : UINT {
  WM_CATEGORY_SCREEN = 1026,         // another page was chosen
  WM_SHOW_PREVIEW_ITEM = 1027,       // another icon, tab or tone was selected; lParam: its index
  WM_SWITCH_PREVIEW_SCREEN = 1028,   // the page has switched to this screen, or highlights something else on it
  WM_REFRESH_SCREEN_PREVIEW = 1031,  // the theme looks different now

  WM_PREVIEW_ITEM_SELECTED = 1030,  // to the page; wParam: the icon that was clicked on the phone
};

namespace morvane {

class CBaseDialog : public CScrollDialog {
  DECLARE_DYNAMIC(CBaseDialog)

 public:
  // Call it before Create. Both pointers may be null, and must outlive the page.
  void Attach(const CString& screenId, CVQThemeManager* manager, CWnd* preview);
  CString GetScreenId() const { return m_csScreenId; }

  // Returns the control that shows an item, or its border. Null if there is none.
  virtual CWnd* GetControlByKey(const CString& key, ValuePart part) { return nullptr; }
  // Updates the controls from the theme. Runs on every WM_PAINT, so it must not touch what is unchanged.
  virtual void LoadSections() {}
  void NotifyPreview();  // updates page and preview; does nothing without a preview
  void SendToPreview(UINT message, LPARAM lParam = 0);
  ThemeItems GetItems(const CString& category) const;

  // Marks on the phone what belongs to the row at this point of the screen. 0, 0 marks nothing.
  void HighlightItemAtPoint(CPoint screen);

  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;  // Enter and Escape do not close a page

 protected:
  virtual void RedrawSample(COLORREF color) {}  // the picker shows this colour, but it is not chosen yet
  virtual void HighlightAtPoint(CPoint screen) {}
  void ApplyScreenEditRules();  // hides or disables what the phone does not let a theme change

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
