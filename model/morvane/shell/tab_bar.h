// The strip of tabs above the editor's pages. One is always selected.
#pragma once

#include "controls/widgets/tab_row.h"

namespace morvane {

struct TabLook {
  controls::TabPictures tab;
  controls::TabRowLook row;
  COLORREF text, textSelected;  // the second one under the mouse, too
};

class CTabBarWnd : public controls::CTabRow {
 public:
  CTabBarWnd() { m_strClassName = L"TabBarWnd"; }

  // `width` is the room for the strip; few tabs take less. Selects the first one.
  void SetItems(const std::vector<CString>& captions, const TabLook& look, int width);
  void SetWidth(int width);  // of the room, later on. Tabs that share the strip go on sharing it.
  CSize GetSize() const { return size_; }
  int GetSelected() const { return selected_; }

 protected:
  void OnPicked(int index) override;  // posted to the parent as WM_CTRL_SELCHANGE
  Ink GetInk(State state) const override { return {state == kRest ? text_ : textSelected_}; }

 private:
  void Arrange(int width);

  COLORREF text_ = 0, textSelected_ = 0;
  CSize size_;
  bool shared_ = false;  // the tabs fill the room, instead of having the width of their picture
};

}  // namespace morvane
