// The whole theme on one sheet: zoomed in two steps, for each size of the phone, and exported as a picture.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/dialog.h"
#include "platform/picture/image.h"

namespace morvane {

class CThemePreviewDialog : public CDialog {
 public:
  explicit CThemePreviewDialog(duWindowManager* skins, CWnd* parent = nullptr);

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  LRESULT OnClose(duPlugin*, uintptr_t, uintptr_t) { return EndDialog(IDCANCEL), 0; }
  LRESULT OnResolution(duPlugin* button, uintptr_t, uintptr_t);
  LRESULT OnMagnify(duPlugin*, uintptr_t, uintptr_t) { return Zoom(m_level + 1), 0; }
  LRESULT OnReduce(duPlugin*, uintptr_t, uintptr_t) { return Zoom(m_level - 1), 0; }
  LRESULT OnExport(duPlugin*, uintptr_t, uintptr_t);

  void Draw(const CString& resolution);
  void Zoom(int level);
  duPlugin* Find(const wchar_t* name) const { return GetPluginByName(m_hWnd, name); }

  duWindowManager* const m_skins;
  CImage m_sheet;  // in full size
  CRect m_place;   // place of the sheet at level 0
  int m_level = 0;
};

}  // namespace morvane
