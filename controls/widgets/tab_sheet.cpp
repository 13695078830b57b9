/*
 * Lays out the tabs of a strip and keeps the page that the sheet shows in step with the selected
 * tab. A selection made through SetCurSel is sent to the sheet at once, which switches pages in
 * SwitchDlg; a click also posts a notice to the parent. The two windows share nothing but an
 * index, so tabs and pages have to be added in the same order. InitTabInfo comes before the tabs,
 * because each tab takes its size and pictures from the stored info when it is added.
 */
#include "controls/widgets/tab_sheet.h"

#include <algorithm>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"

namespace controls {

IMPLEMENT_DYNCREATE(CZoltTab, CZoltWnd)

BEGIN_MESSAGE_MAP(CVQTabSheet, CZoltWnd)
  ON_MESSAGE(WM_TABSHEET_SELECT, &CVQTabSheet::OnSelectedChanged)
END_MESSAGE_MAP()

// --- The strip

void CZoltTab::InitTabInfo(const tagTabInfo& info) {
  info_ = info;
  const auto pictures = [](int normal, int hover, int selected) {
    return TabPictures{static_cast<UINT>(normal), static_cast<UINT>(hover), static_cast<UINT>(selected)};
  };
  look_.leftEnd = pictures(info.nLeftEdgeNormalPic, info.nLeftEdgeHoverPic, info.nLeftEdgeSelectedPic);
  look_.rightEnd = pictures(info.nRightEdgeNormalPic, info.nRightEdgeHoverPic, info.nRightEdgeSelectedPic);
  look_.background = static_cast<UINT>(info.nBackgroundPic);
  look_.line = static_cast<UINT>(info.nSeparatorPic);
}

// The right end stands for both, so this width stays free on the left even if only the right end
// has a picture.
int CZoltTab::GetEndWidth() const {
  return PictureId(look_.rightEnd[kRest]).Get().GetWidth();
}

int CZoltTab::AddTabItem(const CString& text, int count) {
  // Whole pixels only: a strip of 600 with ends of 10 gives (600 - 20) / 3 = 193 per tab, and one
  // pixel is left over. A count of 0 is taken as 1.
  AddTab(text, (info_.nStripWidth - 2 * GetEndWidth()) / std::max(count, 1));
  return static_cast<int>(tabs_.size()) - 1;
}

void CZoltTab::AddTabItems(const std::vector<CString>& texts) {
  constexpr int kMaxAround = 40, kMinAround = 20, kSmallestFont = 18;
  const auto getWidth = [this](const CString& text) {
    return static_cast<int>(MeasureCaption(text, GetSharedFont(look_.fontHeight)).cx);
  };
  // The padding that each tab gets beside its text. It measures anew at each call, as the loop
  // below changes the font height, and is negative if the texts alone exceed the room.
  const auto getAround = [&] {
    int room = info_.nStripWidth - 2 * GetEndWidth();
    for (const CString& text : texts) room -= getWidth(text);
    return room / std::max(static_cast<int>(texts.size()), 1);
  };
  while (getAround() < kMinAround && look_.fontHeight > kSmallestFont) --look_.fontHeight;
  // With 280 pixels of room and texts of 40 and 60, each tab could get 90, which is cut to 40, so
  // the tabs become 80 and 100 wide. If the smallest font is still too wide, 0 keeps the tabs from
  // being narrower than their texts.
  const int around = std::clamp(getAround(), 0, kMaxAround);
  for (const CString& text : texts) AddTab(text, getWidth(text) + around);
}

void CZoltTab::AddTab(const CString& text, int width) {
  const int left = tabs_.empty() ? GetEndWidth() : tabs_.back().place.right;
  tabs_.push_back({text,
                   CRect(left, 0, left + width, info_.nTabHeight),
                   {static_cast<UINT>(info_.nTabNormalPic), static_cast<UINT>(info_.nTabHoverPic),
                    static_cast<UINT>(info_.nTabSelectedPic)}});
  // Tabs may be added before the window is created; there is nothing to repaint then.
  if (m_hWnd) Invalidate();
}

void CZoltTab::ClearTabItem() {
  tabs_.clear();
  if (m_hWnd) Invalidate();
}

void CZoltTab::SetCurSel(int index) {
  if (index == selected_) return;
  Select(index);
  // Sent, not posted, so the page has changed by the time SetCurSel returns.
  if (sheet_) sheet_->SendMessage(WM_TABSHEET_SELECT, static_cast<WPARAM>(index));
}

void CZoltTab::OnPicked(int index) {
  SetCurSel(index);
  // Posted, so the parent handles it after the page has changed. SetCurSel does not do this
  // itself, which keeps selections made by code from being reported as clicks.
  GetParent()->PostMessage(WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
}

CTabRow::CaptionColours CZoltTab::GetCaptionColours(State state) const {
  if (!textShadow_) return CTabRow::GetCaptionColours(state);
  if (state == kRest) return {CTabRow::GetCaptionColours(state).text, RGB(245, 245, 245)};
  return {RGB(255, 255, 255), RGB(50, 100, 40)};
}

// --- The sheet

int CVQTabSheet::AddPage(const CString& name, CDialog* page, UINT number) {
  constexpr size_t kMaxPages = 16;
  if (pages_.size() == kMaxPages) return 0;
  // Just the pointer is stored, so the dialog has to outlive its entry here.
  pages_.push_back({name, page, number});
  return 1;
}

// Leaves the dialogs themselves as they are. Index 0 counts as shown again, which fits the page
// that SetRect shows.
void CVQTabSheet::ResetPageNumber() {
  pages_.clear();
  current_ = 0;
}

// Asks the strip, not current_. Null without a strip, or if the strip has a tab for which there is
// no page.
const CVQTabSheet::Page* CVQTabSheet::GetSelected() const {
  const int index = tabs_ ? tabs_->GetCurSel() : -1;
  return index >= 0 && index < static_cast<int>(pages_.size()) ? &pages_[static_cast<size_t>(index)] : nullptr;
}

CString CVQTabSheet::GetCurrentSelDlg() const {
  const Page* page = GetSelected();
  return page ? page->name : CString();
}

CDialog* CVQTabSheet::GetCurrentSelDlgWnd() const {
  const Page* page = GetSelected();
  return page ? page->dialog : nullptr;
}

// If several pages have the same name, the first one is found.
int CVQTabSheet::Find(const CString& name) const {
  const auto page =
      std::find_if(pages_.begin(), pages_.end(), [&](const Page& each) { return !each.name.CompareNoCase(name); });
  return page == pages_.end() ? -1 : static_cast<int>(page - pages_.begin());
}

int CVQTabSheet::GetIndexOfCurDlg(const CString& name) const {
  return std::max(Find(name), 0);
}

void CVQTabSheet::SetCurrentSelDlg(const CString& name) {
  // Goes through the strip, so that tab and page change together. An unknown name leaves both
  // alone.
  if (const int index = Find(name); tabs_ && index >= 0) tabs_->SetCurSel(index);
}

LRESULT CVQTabSheet::OnSelectedChanged(WPARAM index, LPARAM) {
  SwitchDlg(static_cast<int>(index));
  return 1;
}

void CVQTabSheet::SwitchDlg(int index) {
  if (index < 0 || index >= static_cast<int>(pages_.size()) || index == current_) return;
  // The former index is valid too: it is 0 or has passed the check above, and ResetPageNumber sets
  // it back when it empties the list.
  const int former = std::exchange(current_, index);
  pages_[static_cast<size_t>(former)].dialog->ShowWindow(SW_HIDE);
  pages_[static_cast<size_t>(index)].dialog->ShowWindow(SW_SHOW);
}

void CVQTabSheet::SetRect() {
  CRect client;
  GetClientRect(client);
  for (const Page& page : pages_) {
    // The first page is recognised by its address, so the loop has to use references, not copies.
    const UINT show = &page == &pages_.front() ? SWP_SHOWWINDOW : SWP_HIDEWINDOW;
    page.dialog->SetWindowPos(&wndTop, 0, 0, client.Width(), client.Height(), SWP_NOACTIVATE | show);
  }
}

}  // namespace controls
