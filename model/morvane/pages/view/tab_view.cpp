#include "model/morvane/pages/view/tab_view.h"

#include "controls/base/caption.h"
#include "model/morvane/pages/tables/pages.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

// In the order of their tabs.
const struct {
  UINT title;
  const CRuntimeClass* page;
} kCategories[] = {{61467, RUNTIME_CLASS(CTabDialScreenDlg)}};

constexpr int kTabHeight = 40, kAroundTitle = 20;

const CString& ToScreen(WPARAM screen) {
  return *reinterpret_cast<const CString*>(screen);
}

}  // namespace

BEGIN_MESSAGE_MAP(CTabView, CSubTabView)
  ON_MESSAGE(WM_THUMB_SELECTED, &CTabView::OnThumbSelected)
  ON_MESSAGE(WM_CATEGORY_SCREEN, &CTabView::OnCategoryScreen)
  ON_MESSAGE(WM_SCREEN_DATA, &CTabView::OnScreenData)
  ON_MESSAGE(WM_SCREEN_CHANGED, &CTabView::OnScreenChanged)
  ON_MESSAGE(WM_REFRESH_SCREEN_PREVIEW, &CTabView::OnRefreshScreenPreview)
END_MESSAGE_MAP()

CTabView::CTabView(CVQThemeManager* manager, CPreviewScreenView* preview, CThumbView* thumbs)
    : m_manager(manager), m_preview(preview), m_thumbs(thumbs) {
  thumbs->SetOwner(this);
}

CTabView::~CTabView() = default;

void CTabView::CreateTabs(controls::CZoltTab& tabs, int width) {
  tabs.InitTabInfo({.nStripWidth = width,
                    .nTabHeight = kTabHeight,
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
  for (const auto& category : kCategories) {
    const CString title = LoadResString(category.title);
    const int titleWidth = controls::MeasureCaption(title, controls::GetSharedFont(22)).cx;
    tabs.AddTabItem(title, width / (titleWidth + kAroundTitle));
  }
  tabs.SetTabSheet(this);
  SetButtonTab(&tabs);
}

void CTabView::CreatePages() {
  for (const auto& category : kCategories) {
    std::unique_ptr<CCategoryPage> page(static_cast<CCategoryPage*>(category.page->CreateObject()));
    page->Attach(m_manager, this);
    page->CreateIn(this);
    AddPage(LoadResString(category.title), page.get(), category.title);
    m_categories.push_back(std::move(page));
  }
  SetRect();
  if (!m_categories.empty()) ShowScreen(m_categories.front()->GetCurrentScreen());
}

void CTabView::SwitchDlg(int index) {
  CSubTabView::SwitchDlg(index);
  if (index >= 0 && index < static_cast<int>(m_categories.size()))
    ShowScreen(m_categories[static_cast<size_t>(index)]->GetCurrentScreen());
}

void CTabView::ShowScreen(const CString& screen) {
  if (screen.IsEmpty()) return;  // the phone has none of this category
  m_preview->SetCurrentScreen(screen, m_thumbs->GetScreenData(screen));
  m_thumbs->SelectScreen(screen);
}

void CTabView::ShowPageOf(const CString& screen) {
  for (size_t i = 0; i < m_categories.size(); ++i) {
    if (!m_categories[i]->ContainsScreen(screen)) continue;
    SetCurrentSelDlg(pages_[i].name);
    m_categories[i]->ShowScreen(screen);
    return;
  }
}

LRESULT CTabView::OnThumbSelected(WPARAM screen, LPARAM) {
  const CString chosen = ToScreen(screen);
  ShowPageOf(chosen);
  ShowScreen(chosen);  // also when no page has it
  return 0;
}

LRESULT CTabView::OnCategoryScreen(WPARAM screen, LPARAM) {
  ShowScreen(ToScreen(screen));
  return 0;
}

LRESULT CTabView::OnScreenData(WPARAM screen, LPARAM selectedIndex) {
  m_thumbs->SetScreenData(ToScreen(screen), static_cast<int>(selectedIndex));
  ShowScreen(ToScreen(screen));
  return 0;
}

LRESULT CTabView::OnScreenChanged(WPARAM screen, LPARAM) {
  ShowScreen(ToScreen(screen));
  m_thumbs->SetRedrawFlag(true);
  m_thumbs->Redraw(false);
  return 0;
}

// A colour may be seen on every screen.
LRESULT CTabView::OnRefreshScreenPreview(WPARAM screen, LPARAM) {
  ShowScreen(ToScreen(screen));
  m_thumbs->Redraw(true);
  return 0;
}

}  // namespace morvane
