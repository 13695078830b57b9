// The strip of tabs above the editor's pages. One is always selected.
#pragma once

#include "controls/widgets/tab_row.h"

namespace morvane {

struct TabLook {
  controls::TabPictures tab;
  controls::TabRowLook row;
  COLORREF text, textSelected;  // `textSelected` is also used under the mouse
};

class CTabBarWnd : public controls::CTabRow {
 public:
  CTabBarWnd() { m_strClassName = L"TabBarWnd"; }

  // `width` is the available width; few tabs take less. Selects the first tab.
  void SetItems(const std::vector<CString>& captions, const TabLook& look, int width);
  void SetWidth(int width);  // when the available width has changed; only tabs that fill the strip adapt
  CSize GetSize() const { return size_; }
  int GetSelected() const { return selected_; }

 protected:
  void OnPicked(int index) override;  // posted to the parent as WM_CTRL_SELCHANGE
  CaptionColours GetCaptionColours(State state) const override { return {state == kRest ? text_ : textSelected_}; }

 private:
  void Arrange(int width);

  COLORREF text_ = 0, textSelected_ = 0;
  CSize size_;
  bool shared_ = false;  // the tabs fill the available width, instead of having the width of their picture
};

}  // namespace morvane
