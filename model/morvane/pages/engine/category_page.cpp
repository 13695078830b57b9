#include "model/morvane/pages/engine/category_page.h"

#include <algorithm>
#include <numeric>

#include "controls/base/caption.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CCategoryPage, CCategoryDialogBase)

namespace {

constexpr controls::tagTabInfo kLook = {.nStripWidth = 620,
                                        .nTabHeight = CCategoryDialogBase::kTabsHeight,
                                        .nTabNormalPic = 9249,
                                        .nTabHoverPic = 9247,
                                        .nTabSelectedPic = 9248,
                                        .nBackgroundPic = 9253,
                                        .nLeftEdgeNormalPic = 9253,
                                        .nLeftEdgeHoverPic = 9254,
                                        .nLeftEdgeSelectedPic = 9256,
                                        .nRightEdgeNormalPic = 9257,
                                        .nRightEdgeHoverPic = 9259,
                                        .nRightEdgeSelectedPic = 9259,
                                        .nSeparatorPic = 9260};

}  // namespace

CCategoryPage::CCategoryPage(std::span<const CategoryTab> tabs) {
  for (const CategoryTab& tab : tabs) {
    std::unique_ptr<CItemPage> page(static_cast<CItemPage*>(tab.page()->CreateObject()));
    m_pages.push_back({LoadResString(tab.title), std::move(page)});
  }
}

void CCategoryPage::Attach(CVQThemeManager* manager, CWnd* preview) {
  m_preview = preview;
  for (const Tab& tab : m_pages) tab.page->Attach(tab.page->GetTable().screen, manager, preview);
}

BOOL CCategoryPage::CreateIn(CWnd* parent) {
  DialogTemplate empty;
  empty.style = WS_CHILD;
  return CreateIndirect(empty, parent);
}

BOOL CCategoryPage::OnInitDialog() {
  CCategoryDialogBase::OnInitDialog();
  m_sheet.Create(WS_VISIBLE, CRect(0, kTabsHeight, kLook.nStripWidth, kTabsHeight), this, kSheetId);
  m_tabs.InitTabInfo(kLook);
  m_tabs.Create(WS_VISIBLE, CRect(0, 0, kLook.nStripWidth, kTabsHeight), this, kTabsId);
  m_tabs.SetTabSheet(&m_sheet);
  m_sheet.SetButtonTab(&m_tabs);
  AddTabs();
  m_sheet.CreatePages();
  RefreshCurrentScreen();
  return TRUE;
}

// Only those whose screen the phone has.
void CCategoryPage::AddTabs() {
  const std::vector<CString> screens = CScreenManager::LoadScreenList();
  std::erase_if(m_pages, [&screens](const Tab& tab) {
    return std::none_of(screens.begin(), screens.end(), [&tab](const CString& screen) {
      return screen.CompareNoCase(tab.page->GetTable().screen) == 0;
    });
  });

  const auto getWidth = [](const Tab& tab) {
    return static_cast<int>(controls::MeasureCaption(tab.title, controls::GetSharedFont(22)).cx);
  };
  const int widths = std::accumulate(m_pages.begin(), m_pages.end(), 0,
                                     [&](int sum, const Tab& tab) { return sum + getWidth(tab) + 40; });
  const int room = widths > kLook.nStripWidth ? 20 : 40;
  for (const Tab& tab : m_pages) {
    m_sheet.AddPage(tab.title, tab.page.get(), tab.page->GetTable().dialog);
    m_tabs.AddTabItem(tab.title, kLook.nStripWidth / (getWidth(tab) + room));
  }
}

BOOL CCategoryPage::PreTranslateMessage(MSG* message) {
  const bool closes = message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE);
  return closes || CCategoryDialogBase::PreTranslateMessage(message);
}

const CCategoryPage::Tab* CCategoryPage::FindTab(const CString& screen) const {
  const auto tab = std::find_if(m_pages.begin(), m_pages.end(), [&screen](const Tab& each) {
    return screen.CompareNoCase(each.page->GetTable().screen) == 0;
  });
  return tab == m_pages.end() ? nullptr : &*tab;
}

bool CCategoryPage::ContainsScreen(const CString& id) const {
  return FindTab(id) != nullptr;
}

void CCategoryPage::ShowScreen(const CString& id) {
  const Tab* const tab = FindTab(id);
  if (!tab) return;
  m_sheet.SetCurrentSelDlg(tab->title);
  NotifyCurrentScreen(m_sheet.GetIndexOfCurDlg(tab->title));
}

void CCategoryPage::RefreshCurrentScreen() {
  if (const auto* page = static_cast<const CItemPage*>(m_sheet.GetCurrentSelDlgWnd())) m_screen = page->GetScreenId();
}

void CCategoryPage::NotifyCurrentScreen(int) {
  RefreshCurrentScreen();
  if (m_preview) m_preview->SendMessage(WM_CATEGORY_SCREEN, reinterpret_cast<WPARAM>(&m_screen));
}

}  // namespace morvane
