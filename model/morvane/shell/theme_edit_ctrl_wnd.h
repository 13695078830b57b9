// A cell of the edit pane: one picture or colour of the theme. A click replaces it; two small buttons edit it again, or
// undo the change. While the mouse is over it, the phone marks its place.
#pragma once

#include "controls/base/zolt_wnd.h"
#include "controls/widgets/caption_button.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/theme_item_operator.h"

namespace morvane {

class CThemeEditCtrlWnd : public controls::CZoltWnd, public CObserver {
 public:
  static constexpr int kWidth = 97, kHeight = 143;

  CThemeEditCtrlWnd(CThemeData& data, CThemeItemOperator& items, const CEditControlWndInfo& info);
  ~CThemeEditCtrlWnd() override;

  bool IsNecessaryImage() const { return IsImage() && m_info.necessary; }
  bool Update(const CString& key, const CString& value) override;

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnDelete();
  afx_msg void OnEdit();
  DECLARE_MESSAGE_MAP()

 private:
  bool IsImage() const { return m_info.style.CompareNoCase(L"image") == 0; }
  bool IsReplacedByTheme() const;
  CSize GetImageSize() const;  // the size that a new picture must have
  void Import();
  void SetChanged(bool changed);
  void UpdateCounts(bool replaced);  // for the phone's size and for the necessary items
  void CountNecessary(NecessaryChange change);
  void ShowOnPhone();
  void ShowButtons(bool show);
  void DrawContent(CDC* dc) const;
  void DrawTexts(CDC* dc) const;

  CThemeData& m_data;
  CThemeItemOperator& m_items;
  const CEditControlWndInfo m_info;
  const CString m_key;  // the first id
  CString m_imagePath;
  COLORREF m_colour = 0;

  bool m_changed = false;        // since this cell was created
  const bool m_replacedByTheme;  // the opened theme has a picture for it
  int m_extraHeight = 0;         // for a name of more than one line
  controls::HoverTracker m_tracker;
  controls::CCtrlWndDelButton m_deleteButton;
  controls::CCtrlWndImpButton m_editButton;
};

}  // namespace morvane
