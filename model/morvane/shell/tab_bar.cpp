#include "model/morvane/shell/tab_bar.h"

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"

using controls::PictureId;

namespace morvane {

void CTabBarWnd::SetItems(const std::vector<CString>& captions, const TabLook& look, int width) {
  look_ = look.row;
  text_ = look.text, textSelected_ = look.textSelected;
  tabs_.clear();
  for (const CString& caption : captions) tabs_.push_back({caption, {}, look.tab});
  selected_ = tabs_.empty() ? -1 : 0;
  shared_ = (static_cast<int>(tabs_.size()) + 1) * PictureId(look.tab[kRest]).Get().GetWidth() >= width;
  Arrange(width);
}

void CTabBarWnd::SetWidth(int width) {
  Arrange(width);
  MoveWindow(CRect(CPoint(), size_));
  Invalidate(FALSE);
}

// Tabs have the width of their picture as long as one more would fit; otherwise they share the strip.
void CTabBarWnd::Arrange(int width) {
  size_ = {};
  if (tabs_.empty()) return;
  const CImage tab = PictureId(tabs_[0].pictures[kRest]).Get();
  const int count = static_cast<int>(tabs_.size());
  const int left = PictureId(look_.leftEnd[kRest]).Get().GetWidth();
  const int right = PictureId(look_.rightEnd[kRest]).Get().GetWidth();
  const int each = shared_ ? (width - 2 * left) / count : tab.GetWidth();
  int x = left;
  for (Tab& item : tabs_) {
    item.place = CRect(x, 0, x + each, tab.GetHeight());
    x += each;
  }
  if (shared_) tabs_.back().place.right = width - left;
  const int lines = (count - 1) * (PictureId(look_.line).Get().GetWidth() - 1);
  size_ = {shared_ ? width : x + right + lines, tab.GetHeight()};
}

void CTabBarWnd::OnPicked(int index) {
  Select(index);
  GetParent()->PostMessage(WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
}

}  // namespace morvane
