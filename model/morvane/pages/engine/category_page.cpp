/*
 * Builds a tabbed page from a table of page classes and finds the tab that serves a given screen.
 * The pages are created once and owned here, while the window, its sheet and its strip can be made
 * anew around them. OnInitDialog fills sheet and strip from the same list, so both have the same
 * order. Whenever the screen changes, the preview is told the id that the selected page reports.
 */
#include "model/morvane/pages/engine/category_page.h"

#include <algorithm>

#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CCategoryPage, CCategoryDialogBase)

CCategoryPage::CCategoryPage(std::span<const CategoryTab> tabs) {
  for (const CategoryTab& tab : tabs) {
    // The cast is unchecked, so each class in the table must derive from CItemPage.
    std::unique_ptr<CItemPage> page(static_cast<CItemPage*>(tab.page()->CreateObject()));
    m_pages.push_back({LoadResString(tab.title), std::move(page), tab.anyScreen});
  }
}

void CCategoryPage::Attach(CVQThemeManager* manager, CWnd* preview) {
  m_preview = preview;
  for (const Tab& tab : m_pages) tab.page->Attach(manager, preview);
}

BOOL CCategoryPage::OnInitDialog() {
  constexpr int kWidth = 620;
  m_sheet.ResetPageNumber(), m_tabs.ClearTabItem();  // left from the page's former window
  CCategoryDialogBase::OnInitDialog();
  m_sheet.Create(WS_VISIBLE, CRect(0, kTabsHeight, kWidth, kTabsHeight), this, kSheetId);
  controls::tagTabInfo look = controls::kCategoryTabs;
  look.nStripWidth = kWidth, look.nTabHeight = kTabsHeight;
  m_tabs.InitTabInfo(look);
  m_tabs.Create(WS_VISIBLE, CRect(0, 0, kWidth, kTabsHeight), this, kTabsId);
  m_tabs.SetTabSheet(&m_sheet);
  m_sheet.SetButtonTab(&m_tabs);
  // Comes before AddPage: dropping a tab destroys its page, and the sheet gets plain pointers.
  DropTabs();
  for (const Tab& tab : m_pages) m_sheet.AddPage(tab.title, tab.page.get(), tab.page->GetDialog());
  m_tabs.AddTabItems(GetTitles());
  m_sheet.CreatePages();
  return TRUE;
}

// Removes the tabs of screens that the phone lacks.
void CCategoryPage::DropTabs() {
  // Without any screen on the phone the tab goes. If the phone has only the second screen of a
  // page, the tab stays only with anyScreen.
  std::erase_if(m_pages, [](const Tab& tab) {
    const std::vector<CString> screens = tab.page->GetTable().GetScreens();
    const auto first = std::find_if(screens.begin(), screens.end(), CScreenManager::HasScreen);
    return first == screens.end() || (first != screens.begin() && !tab.anyScreen);
  });
}

std::vector<CString> CCategoryPage::GetTitles() const {
  std::vector<CString> titles;
  for (const Tab& tab : m_pages) titles.push_back(tab.title);
  return titles;
}

BOOL CCategoryPage::PreTranslateMessage(MSG* message) {
  const bool closes = message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE);
  return closes || CCategoryDialogBase::PreTranslateMessage(message);
}

// The result points into m_pages and is valid only until that list changes.
const CCategoryPage::Tab* CCategoryPage::FindTab(const CString& screen) const {
  const auto tab = std::find_if(m_pages.begin(), m_pages.end(),
                                [&screen](const Tab& each) { return each.page->ContainsScreen(screen); });
  return tab == m_pages.end() ? nullptr : &*tab;
}

bool CCategoryPage::ContainsScreen(const CString& id) const {
  return FindTab(id) != nullptr;
}

void CCategoryPage::ShowScreen(const CString& id) {
  const Tab* const tab = FindTab(id);
  if (!tab) return;
  // The page switches first, because the notification below asks the selected page for its screen.
  tab->page->ShowScreen(id);
  m_sheet.SetCurrentSelDlg(tab->title);
  NotifyCurrentScreen(m_sheet.GetIndexOfCurDlg(tab->title));
}

CString CCategoryPage::GetScreenId() const {
  const auto* const page = static_cast<const CItemPage*>(m_sheet.GetCurrentSelDlgWnd());
  return page ? page->GetScreenId() : CString();
}

void CCategoryPage::NotifyCurrentScreen(int) {
  const CString screen = GetScreenId();
  // The string is local. SendMessage returns after the receiver is done, so the address is good
  // during the call but must not be kept.
  if (m_preview) m_preview->SendMessage(WM_CATEGORY_SCREEN, reinterpret_cast<WPARAM>(&screen));
}

}  // namespace morvane
