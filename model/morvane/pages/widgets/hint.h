// What an item page shows about a control while the mouse is over it: the control's item is marked on the phone, and a
// hint appears beside the control.
#pragma once

#include "controls/widgets/caption_button.h"
#include "controls/widgets/filler_static.h"
#include "model/morvane/pages/dialogs/base_dialog.h"

namespace morvane {

// Lies above all other controls of the top-level window, and lets the mouse through.
class CPopupText : public CWnd {
 public:
  // At the control's lower right corner, or on the other side if the parent has no space there.
  void Show(const CWnd& control, const CString& text);
  void Hide();

 protected:
  afx_msg void OnPaint();
  afx_msg LRESULT OnNcHitTest(CPoint) { return HTTRANSPARENT; }
  DECLARE_MESSAGE_MAP()
};

// Any control, whose item is marked on the phone.
template <class Control>
class WithHighlight : public Control {
 public:
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    const LRESULT result = Control::WindowProc(message, wParam, lParam);
    if (message != WM_MOUSEHOVER && message != WM_MOUSELEAVE) return result;
    CPoint mouse;
    if (message == WM_MOUSEHOVER) GetCursorPos(&mouse);
    if (auto* page = DYNAMIC_DOWNCAST(CBaseDialog, this->GetParent())) page->HighlightItemAtPoint(mouse);
    return result;
  }
};

// The same, with a hint about the item.
template <class Control>
class WithHint : public WithHighlight<Control> {
 public:
  // True: the hint says that only phones with navigation keys show the item. False: it is about pictures that stretch.
  void SetNavigationKeyItem(bool isOne) { m_bNavigationKeyItem = isOne; }

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    const LRESULT result = WithHighlight<Control>::WindowProc(message, wParam, lParam);
    if (message == WM_MOUSEMOVE && !m_hint.m_hWnd) {
      m_hint.Show(*this, m_bNavigationKeyItem ? L"此编辑项在手机有导航键时可以看到"
                                              : L"此编辑项若有拉伸效果,可在图片编辑中设置拉伸区域");
    }
    if (message == WM_MOUSELEAVE || message == WM_DESTROY) m_hint.Hide();
    return result;
  }

 private:
  CPopupText m_hint;
  bool m_bNavigationKeyItem = false;
};

using ZoltImportButtonForSmartPhone = WithHint<controls::ZoltImportButton>;
using CFillerStaticForSmartPhone = WithHint<controls::CFillerStatic>;

}  // namespace morvane
