#include "model/morvane/shell/theme_edit_wnd.h"

#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/frame.h"
#include "model/morvane/shell/theme_info_editor.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CThemeEditWnd, CTabWndContainer)
  ON_WM_PAINT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CThemeEditTabSheetWnd, CTabWndContainer)
  ON_WM_PAINT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CThemeEditCategoryWnd, CZoltScrollWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
END_MESSAGE_MAP()

namespace {

constexpr TabLook kSheets = {{7184, 9294, 7185},
                             {{7187, 9295, 7189}, {7188, 9296, 7186}, 7035, 7190, 22, 2},
                             RGB(137, 137, 137),
                             RGB(30, 30, 30)};
constexpr TabLook kCategories = {
    {9249, 9247, 9248}, {{9253, 9254, 9256}, {9257, 9259, 9259}, 7035, 9260, 20, 2}, RGB(92, 93, 95), RGB(11, 152, 75)};
constexpr wchar_t kThemeInfo[] = L"主题信息";  // the category that has a page of its own
constexpr UINT kModule = 62002;
constexpr int kModuleHeight = 314;    // until its cells are created
constexpr int kLeft = 9, kRight = 8;  // margins of a module; at the right there is the scroll bar

template <class Records>
std::vector<CString> GetNames(const Records& records) {
  std::vector<CString> names;
  for (const auto& record : records) names.push_back(record.name);
  return names;
}

}  // namespace

// --- All sheets

void CThemeEditWnd::InitTabBar(CTabBarWnd& bar) {
  CRect client;
  GetClientRect(client);
  bar.SetItems(GetNames(GetTabSheets()), kSheets, client.Width());
}

std::vector<std::unique_ptr<controls::CZoltWnd>> CThemeEditWnd::CreatePageObjects() {
  std::vector<std::unique_ptr<CZoltWnd>> pages;
  for (const CTabSheetWndInfo& sheet : GetTabSheets())
    pages.push_back(std::make_unique<CThemeEditTabSheetWnd>(sheet.name));
  return pages;
}

CRect CThemeEditWnd::GetPageRect(const CRect& client, int barHeight) const {
  return {client.left + 1, client.top + barHeight, client.right - 1, client.bottom - 2};
}

void CThemeEditWnd::OnPageActivated() {
  if (auto* sheet = static_cast<CThemeEditTabSheetWnd*>(GetPage(GetCurrentPage()))) sheet->ShowScreen();
}

void CThemeEditWnd::OnPaint() {
  PaintFrame(this, 9271);
}

// --- One sheet

void CThemeEditTabSheetWnd::InitTabBar(CTabBarWnd& bar) {
  CRect client;
  GetClientRect(client);
  bar.SetItems(GetNames(m_categories), kCategories, client.Width());
}

std::vector<std::unique_ptr<controls::CZoltWnd>> CThemeEditTabSheetWnd::CreatePageObjects() {
  std::vector<std::unique_ptr<CZoltWnd>> pages;
  for (const CThemeEditCategoryWndInfo& category : m_categories) {
    if (category.name == kThemeInfo) {
      pages.push_back(std::make_unique<CThemeInfoEditor>());
    } else {
      pages.push_back(std::make_unique<CThemeEditCategoryWnd>(category));
    }
  }
  return pages;
}

CRect CThemeEditTabSheetWnd::GetPageRect(const CRect& client, int barHeight) const {
  return {client.left, client.top + barHeight + 15, client.right - 5, client.bottom};
}

void CThemeEditTabSheetWnd::ShowScreen() {
  const auto current = static_cast<size_t>(GetCurrentPage());
  if (current >= m_categories.size() || !GetEditor()) return;
  ::SendMessage(GetEditor()->GetWindow(), WM_SHOW_SCREEN, reinterpret_cast<WPARAM>(&m_categories[current].scrId));
}

void CThemeEditTabSheetWnd::OnPaint() {
  PaintFrame(this, 9272, {1, 0, 0, 1});
}

// --- One category

int CThemeEditCategoryWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltScrollWnd::OnCreate(create) == -1) return -1;
  for (const CEditModuleWndInfo& module : GetEditModules(m_info.tabSheet, m_info.name)) {
    m_modules.push_back(std::make_unique<CEditModuleWnd>(module));
    m_modules.back()->Create(WS_VISIBLE, CRect(kLeft, 0, create->cx - kRight, kModuleHeight), this, kModule);
  }
  PlaceModules(create->cx);
  return 0;
}

void CThemeEditCategoryWnd::PlaceModules(int width) {
  int top = GetOffset();
  for (const auto& module : m_modules) {
    const int inside = width - kLeft - kRight;
    module->MoveWindow(kLeft, top, inside, module->GetWantedHeight());
    const int height = module->GetWantedHeight();  // another width may change the number of rows
    module->MoveWindow(kLeft, top, inside, height);
    top += height;
  }
}

void CThemeEditCategoryWnd::OnSize(UINT type, int cx, int cy) {
  PlaceModules(cx);
  CZoltScrollWnd::OnSize(type, cx, cy);
}

}  // namespace morvane
