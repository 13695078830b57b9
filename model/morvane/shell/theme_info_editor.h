// The page about the theme itself: its icon, its author and its summary.
#pragma once

#include <functional>

#include "controls/widgets/zolt_static.h"
#include "model/morvane/shell/theme_edit_ctrl_wnd.h"

namespace morvane {

// Shows a hint while it is empty, and refuses characters that the theme's files cannot store.
class CThemeInfoEdit : public CEdit {
 public:
  CString hint;
  std::function<void(const CString& text)> onChange;  // gets the hint while the field is empty
  std::function<void()> onFocus;                      // the field got or lost the focus
  CWnd* next = nullptr;                               // gets the focus after the Tab key

 protected:
  afx_msg void OnTextChange();
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  afx_msg void OnChar(UINT character, UINT repeats, UINT flags);
  afx_msg void OnKeyDown(UINT key, UINT repeats, UINT flags);
  afx_msg void OnSetFocus(CWnd* former);
  afx_msg void OnKillFocus(CWnd* next);
  DECLARE_MESSAGE_MAP()

 private:
  CBrush m_background{RGB(245, 245, 245)};
};

// The field with its frame.
class CThemeInfoEditBox : public controls::CZoltWnd {
 public:
  CThemeInfoEditBox() { m_strClassName = L"ThemeInfoEditBox"; }
  // `text` is the theme's own string: the field shows it, and writes every change into it.
  void SetTexts(CString& text, const CString& hint, const CString& name);
  static void ChainByTab(CThemeInfoEditBox& one, CThemeInfoEditBox& other);  // the Tab key leads from each to the other

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CThemeInfoEdit m_edit;
};

class CThemeInfoEditor : public controls::CZoltWnd {
 public:
  CThemeInfoEditor();

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  controls::ZoltStatic m_labels[3];
  CThemeInfoEditBox m_author, m_summary;
  CThemeData m_data;
  CThemeItemOperator m_items{m_data};
  CThemeEditCtrlWnd m_icon;
};

}  // namespace morvane
