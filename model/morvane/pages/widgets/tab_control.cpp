#include "model/morvane/pages/widgets/tab_control.h"

#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"

using controls::PictureId;

namespace morvane {

namespace {
constexpr controls::TabPictures kTab = {9249, 9247, 9248};
constexpr COLORREF kText = RGB(92, 93, 95), kSelectedText = RGB(11, 152, 75);
constexpr int kAroundTitle = 40;
}  // namespace

CZoltTabControl::CZoltTabControl() {
  look_ = {{9253, 9254, 9256}, {9257, 9259, 9259}, 9253, 9260, 20, 2};
}

void CZoltTabControl::AddPage(const CString& title, CWnd* page) {
  const int width = controls::MeasureCaption(title, controls::GetSharedFont(look_.fontHeight)).cx + kAroundTitle;
  const int left = tabs_.empty() ? PictureId(look_.leftEnd[kRest]).Get().GetWidth() : tabs_.back().place.right;
  tabs_.push_back({title, CRect(left, 0, left + width, PictureId(kTab[kRest]).Get().GetHeight()), kTab});
  m_pages.push_back(page);
  const int index = static_cast<int>(m_pages.size()) - 1;
  ShowPage(index, index == selected_);
  if (m_hWnd) Invalidate();
}

void CZoltTabControl::ShowPage(int index, bool isShown) {
  if (CWnd* const page = m_pages[static_cast<size_t>(index)]) page->ShowWindow(isShown ? SW_SHOW : SW_HIDE);
}

void CZoltTabControl::Select(int index) {
  if (index == selected_ || index < 0 || index >= static_cast<int>(m_pages.size())) return;
  ShowPage(selected_, false);
  CTabRow::Select(index);
  ShowPage(selected_, true);
}

void CZoltTabControl::OnPicked(int index) {
  Select(index);
  GetParent()->PostMessage(WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
}

CRect CZoltTabControl::GetItemRect(int index) const {
  return index >= 0 && index < static_cast<int>(tabs_.size()) ? tabs_[static_cast<size_t>(index)].place : CRect();
}

CRect CZoltTabControl::GetEdgeRect() const {
  if (tabs_.empty()) return {};
  const int end = PictureId(look_.rightEnd[kRest]).Get().GetWidth();
  const CRect& last = tabs_.back().place;
  return {0, last.top, last.right + end, last.bottom};
}

CZoltTabControl::CaptionColours CZoltTabControl::GetCaptionColours(State state) const {
  return {state == kSelected ? kSelectedText : kText, m_bEmbossedText ? RGB(245, 245, 245) : CLR_INVALID};
}

}  // namespace morvane
