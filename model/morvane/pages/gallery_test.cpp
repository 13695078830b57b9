#include "controls/testing/gallery.h"

#include <set>

#include "model/morvane/pages/pages.h"
#include "model/morvane/pages/testing/page_phone.h"

using controls::Gallery;
using controls::GalleryEntry;

namespace morvane {
namespace {

constexpr POINT kCorner{360, 160};

const GalleryEntry pages(L"CItemPage", [](Gallery& gallery) {
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  theme.RefreshAllScreens();
  const auto setHeight = [&gallery](int height) {
    gallery.host().SetWindowPos(nullptr, 0, 0, 1031, height, SWP_NOMOVE | SWP_NOZORDER);
  };
  std::set<UINT> dialogs;  // two pages may share one
  for (const PageTable& table : GetPageTables()) {
    if (!dialogs.insert(table.dialog).second) continue;
    const auto page = MakeItemPage(table.name);
    page->Attach(PagePhone::GetScreen(table), &theme, nullptr);
    page->Create(table.dialog, &gallery.host());
    CRect client;
    page->GetClientRect(client);
    setHeight(kCorner.y + client.Height() + 40);
    page->SetWindowPos(nullptr, kCorner.x, kCorner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
    PumpMessages();
    gallery.Show(table.name, *page);
  }
  setHeight(760);
  SetPreviewSwitches({});
  ReleaseThemeStyle();
});

const GalleryEntry oldButton(L"DrawOldButton", [](Gallery& gallery) {
  constexpr int kFont = 1277;
  CTabSubLCDDlg page;
  page.Create(page.GetDialog(), &gallery.host());
  page.SetWindowPos(nullptr, kCorner.x, kCorner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
  CWnd& button = *page.GetDlgItem(kFont);
  gallery.Show(L"normal", button);
  MoveMouse(button, {5, 5});
  PressMouse();
  gallery.Show(L"pressed", button);
  ReleaseMouse();
  gallery.MoveMouseAway();
  button.EnableWindow(FALSE);
  gallery.Show(L"disabled", button);
});

const GalleryEntry categories(L"CCategoryPage", [](Gallery& gallery) {
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  theme.RefreshAllScreens();
  for (const CRuntimeClass* const each :
       {RUNTIME_CLASS(CTabThemeIconDlg), RUNTIME_CLASS(CTabSubMenuDlg), RUNTIME_CLASS(CTabScreenDlg),
        RUNTIME_CLASS(CTabMainMenuDlg), RUNTIME_CLASS(CTabInputBoxDlg), RUNTIME_CLASS(CTabDialScreenDlg),
        RUNTIME_CLASS(CTabBarDlg), RUNTIME_CLASS(CTabIdleDlg), RUNTIME_CLASS(CTabPopUpDlg),
        RUNTIME_CLASS(CTabConDlg)}) {
    const std::unique_ptr<CCategoryPage> page(static_cast<CCategoryPage*>(each->CreateObject()));
    page->Attach(&theme, nullptr);
    page->Create(page->GetDialog(), &gallery.host());
    page->MoveWindow(CRect(kCorner, CSize(620, 330)));
    page->ShowWindow(SW_SHOW);
    PumpMessages();
    gallery.Show(FromUtf8(each->m_lpszClassName), *page);
  }
  SetPreviewSwitches({});
  ReleaseThemeStyle();
});

}  // namespace
}  // namespace morvane
