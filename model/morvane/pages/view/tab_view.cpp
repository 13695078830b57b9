/*
 * Builds the tabs and pages from one table and keeps page, phone and strip on the same screen.
 * Notices from the strip and the pages arrive as messages whose wParam points to a screen id. They
 * end in `ShowScreen`, which updates phone and strip; a notice that may need another page goes
 * through `ShowPageOf` first. `CreateTabs` and `CreatePages` read the same table, so titles and
 * pages match by position.
 */
#include "model/morvane/pages/view/tab_view.h"

#include "model/morvane/pages/pages.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

// Gives every page class a function of the same type, so that the table can hold them as plain
// pointers.
template <class Page>
std::unique_ptr<ScreenPage> Make() {
  return std::make_unique<Page>();
}

// The pages, in the order of their tabs.
const struct {
  UINT title;
  std::unique_ptr<ScreenPage> (*make)();
} kPages[] = {
    {61456, Make<CTabThemeIconDlg>}, {146, Make<CTabSubLCDDlg>},  {151, Make<CTabIdleDlg>},
    {111, Make<CTabMainMenuDlg>},    {112, Make<CTabSubMenuDlg>}, {141, Make<CSubMenuInlineListDlg>},
    {106, Make<CTabBarDlg>},         {107, Make<CTabScreenDlg>},  {61467, Make<CTabDialScreenDlg>},
    {108, Make<CIlineeditDlg>},      {109, Make<CTabToneDlg>},    {61462, Make<CTabConDlg>},
};

const CString& ToScreen(WPARAM screen) {
  return *reinterpret_cast<const CString*>(screen);
}

}  // namespace

BEGIN_MESSAGE_MAP(CTabView, CSubTabView)
  ON_MESSAGE(WM_THUMB_SELECTED, &CTabView::OnThumbSelected)
  ON_MESSAGE(WM_CATEGORY_SCREEN, &CTabView::OnCategoryScreen)
  ON_MESSAGE(WM_SCREEN_DATA, &CTabView::OnScreenData)
  ON_MESSAGE(WM_SCREEN_CHANGED, &CTabView::OnScreenChanged)
  ON_MESSAGE(WM_SCREEN_ASKED, &CTabView::OnThumbSelected)
  ON_MESSAGE(WM_REFRESH_SCREEN_PREVIEW, &CTabView::OnRefreshScreenPreview)
END_MESSAGE_MAP()

CTabView::CTabView(CVQThemeManager* manager, CPreviewScreenView* preview, CThumbView* thumbs)
    : m_manager(manager), m_preview(preview), m_thumbs(thumbs) {
  thumbs->SetOwner(this);
}

CTabView::~CTabView() = default;

void CTabView::CreateTabs(controls::CZoltTab& tabs, int width) {
  tabs.InitTabInfo({.nStripWidth = width,
                    .nTabHeight = 40,
                    .nTabNormalPic = 7184,
                    .nTabHoverPic = 9294,
                    .nTabSelectedPic = 7185,
                    .nBackgroundPic = 7035,
                    .nLeftEdgeNormalPic = 7187,
                    .nLeftEdgeHoverPic = 9295,
                    .nLeftEdgeSelectedPic = 7189,
                    .nRightEdgeNormalPic = 7188,
                    .nRightEdgeHoverPic = 9296,
                    .nRightEdgeSelectedPic = 7186,
                    .nSeparatorPic = 7190});
  std::vector<CString> titles;
  for (const auto& page : kPages) titles.push_back(LoadResString(page.title));
  tabs.AddTabItems(titles);
  tabs.SetTabSheet(this);
  SetButtonTab(&tabs);
}

void CTabView::CreatePages() {
  for (const auto& each : kPages) {
    std::unique_ptr<ScreenPage> page = each.make();
    page->Attach(m_manager, this);
    // The base class gets the page as a dialog, while `m_screenPages` owns it. The raw pointer
    // must be taken before the move below empties `page`.
    AddPage(LoadResString(each.title), dynamic_cast<CDialog*>(page.get()), page->GetDialog());
    m_screenPages.push_back(std::move(page));
  }
  CSubTabView::CreatePages();
  ShowScreen(GetPageScreen());
}

void CTabView::SwitchDlg(int index) {
  CSubTabView::SwitchDlg(index);
  ShowScreen(GetPageScreen());
}

CString CTabView::GetPageScreen() const {
  // A page is both a dialog and a `ScreenPage`, so the cast goes across from one base to the
  // other. It gives null if no page is open.
  const auto* const page = dynamic_cast<const ScreenPage*>(GetCurrentSelDlgWnd());
  return page ? page->GetScreenId() : CString();
}

// For a page without a screen, the strip's current one stays.
void CTabView::ShowScreen(const CString& screen) {
  const CString shown = screen.IsEmpty() ? m_thumbs->GetCurrentScreen() : screen;
  auto* const tone = dynamic_cast<CTabToneDlg*>(GetCurrentSelDlgWnd());
  // A tone page that stays open while another screen is shown is refreshed, which ends a tone that
  // still plays.
  if (tone && shown.CompareNoCase(tone->GetScreenId()) != 0) tone->RefreshTonePage();
  m_preview->SetCurrentScreen(shown, m_thumbs->GetScreenData(shown));
  m_thumbs->SelectScreen(shown);
}

void CTabView::ShowPageOf(const CString& screen) {
  // The first page that contains the screen wins. `m_screenPages` and `pages_` must keep the same
  // order, since the index found in one is used in the other.
  for (size_t i = 0; i < m_screenPages.size(); ++i) {
    if (!m_screenPages[i]->ContainsScreen(screen)) continue;
    SetCurrentSelDlg(pages_[i].name);
    m_screenPages[i]->ShowScreen(screen);
    return;
  }
}

LRESULT CTabView::OnThumbSelected(WPARAM screen, LPARAM) {
  // A copy, so that the id stays the same while pages are switched, whatever happens to the
  // sender's string.
  const CString chosen = ToScreen(screen);
  ShowPageOf(chosen);
  ShowScreen(chosen);  // also if no page edits the screen
  return 0;
}

LRESULT CTabView::OnCategoryScreen(WPARAM screen, LPARAM) {
  ShowScreen(ToScreen(screen));
  return 0;
}

LRESULT CTabView::OnScreenData(WPARAM screen, LPARAM selectedIndex) {
  // The row must be stored first, because `ShowScreen` reads it back from the strip for the phone.
  m_thumbs->SetScreenData(ToScreen(screen), static_cast<int>(selectedIndex));
  ShowScreen(ToScreen(screen));
  return 0;
}

LRESULT CTabView::OnScreenChanged(WPARAM screen, LPARAM) {
  // Makes the screen the strip's current one before the flag is set, as the flag concerns the
  // current picture only.
  ShowScreen(ToScreen(screen));
  m_thumbs->SetRedrawFlag(true);
  m_thumbs->Redraw(false);
  return 0;
}

// Any screen may show the changed colour.
LRESULT CTabView::OnRefreshScreenPreview(WPARAM screen, LPARAM) {
  ShowScreen(ToScreen(screen));
  m_thumbs->Redraw(true);
  return 0;
}

}  // namespace morvane
