// Shows the pages of theme items in a window, with a phone and a theme that have all their items:
//
//   item_pages [-morning] [CLASS]
//
// With the name of a page's class it shows that page and the phone.
#include <algorithm>
#include <cstdio>

#include "controls/testing/skin.h"
#include "model/morvane/pages/pages.h"
#include "model/morvane/pages/testing/arrangement.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "platform/classes/app.h"
#include "platform/controls/look.h"

namespace morvane {
namespace {

// Works in one of two ways: `all_` holds the whole arrangement, or `preview_` and `page_` show a
// phone and a single page. The constructor decides by whether a class name was given.
class Frame : public CFrameWnd {
 public:
  explicit Frame(const CString& pageClass) {
    theme_.RefreshAllScreens();
    CRect area;
    SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
    const CSize size(1031, 760);
    // Centres the window: in a work area of 1920 x 1040 the corner is at (444, 140).
    const CPoint corner((area.Width() - size.cx) / 2, (area.Height() - size.cy) / 2);
    Create(nullptr, L"Item pages", WS_POPUP | WS_MINIMIZEBOX, CRect(corner, size));
    if (pageClass.IsEmpty()) {
      all_ = std::make_unique<Arrangement>(this, &theme_, CScreenManager::LoadScreenList());
    } else {
      // The name must belong to a table. `InitInstance()` checks this before it makes the frame.
      ShowPage(GetPageTable(pageClass));
    }
  }

 protected:
  // Fills the whole client area itself and returns TRUE, which tells Windows that nothing is left
  // to erase.
  afx_msg BOOL OnEraseBkgnd(CDC* dc) {
    CRect client;
    GetClientRect(client);
    dc->FillSolidRect(client, look::kPaper);
    return TRUE;
  }
  afx_msg LRESULT OnRefresh(WPARAM, LPARAM) {
    preview_.RepaintScreen();
    return 0;
  }
  // `screen` is the address of the sender's `CString`, so the message has to be sent, not posted:
  // the string must still exist when this runs. Two messages of the map lead here.
  afx_msg LRESULT OnShowItem(WPARAM screen, LPARAM item) {
    preview_.SetCurrentScreen(*reinterpret_cast<const CString*>(screen), static_cast<int>(item));
    return 0;
  }
  DECLARE_MESSAGE_MAP()

 private:
  // Shows the phone, and the page beside it, cut to the height of the window.
  void ShowPage(const PageTable& table) {
    const CString screen = PagePhone::GetScreen(table);
    ShowPhone(preview_, this);
    preview_.SetCurrentScreen(screen);
    page_ = MakeItemPage(table.name);
    // `Attach()` goes before `Create()`, because creating a dialog runs its `OnInitDialog()` at
    // once, and by then the page should know its screen and theme.
    page_->Attach(screen, &theme_, this);
    page_->Create(table.dialog, this);
    CRect page, client;
    // A client rectangle starts at 0,0, so `right` and `bottom` are the width and the height.
    page_->GetClientRect(page);
    GetClientRect(client);
    const CPoint corner(340, 50);
    // In a client area 760 high the limit is 760 - 50 - 10 = 700: a page of 900 is cut to 700, one
    // of 500 keeps its height.
    page_->SetWindowPos(nullptr, corner.x, corner.y, page.right, std::min(page.bottom, client.bottom - corner.y - 10),
                        SWP_NOZORDER | SWP_SHOWWINDOW);
  }

  // The order of the members matters. The phone is set up before the theme is made, and both
  // outlive the windows and the page, which are given the theme's address.
  const PagePhone phone_;
  CVQThemeManager theme_ = PagePhone::MakeTheme();
  std::unique_ptr<Arrangement> all_;
  CPreviewScreenView preview_;
  std::unique_ptr<CItemPage> page_;
};

BEGIN_MESSAGE_MAP(Frame, CFrameWnd)
  ON_WM_ERASEBKGND()
  ON_MESSAGE(WM_REFRESH_SCREEN_PREVIEW, &Frame::OnRefresh)
  ON_MESSAGE(WM_SWITCH_PREVIEW_SCREEN, &Frame::OnShowItem)
  ON_MESSAGE(WM_SHOW_PREVIEW_ITEM, &Frame::OnShowItem)
END_MESSAGE_MAP()

class ItemPages : public CWinApp {
 public:
  BOOL InitInstance() override {
    const bool morning = !m_arguments.empty() && m_arguments[0] == L"-morning";
    // Removed, so that the class name, if there is one, is the first argument in either case.
    if (morning) m_arguments.erase(m_arguments.begin());
    const CString page = m_arguments.empty() ? CString() : m_arguments[0];
    const auto isAsked = [&page](const PageTable& table) { return page == table.name; };
    // An empty name is valid and means all pages.
    if (!page.IsEmpty() && std::ranges::none_of(GetPageTables(), isAsked)) {
      std::fprintf(stderr, "There is no page %s. All are in model/morvane/pages/tables/pages.txt.\n",
                   ToUtf8(page).c_str());
      // MFC then skips the message loop and goes to `ExitInstance()`, where the missing skin leads
      // to exit code 1.
      return FALSE;
    }
    // Made before the frame, so that the skin is in place when the windows are created.
    skin_ = std::make_unique<controls::TestSkin>(morning ? controls::TestSkin::kMorning : controls::TestSkin::kNight);
    // Not deleted here: an MFC frame window deletes itself once its window is destroyed.
    auto* const frame = new Frame(page);
    m_pMainWnd = frame;
    frame->ShowWindow(SW_SHOW);
    return TRUE;
  }
  int ExitInstance() override {
    if (!skin_) return 1;  // the page is unknown
    skin_.reset();
    return CWinApp::ExitInstance();
  }

 private:
  std::unique_ptr<controls::TestSkin> skin_;
};

}  // namespace
}  // namespace morvane

// The constructor of `CWinApp` registers the program, and `AfxWinMain()` finds it that way, so the
// object must exist first.
int main(int argc, char** argv) {
  morvane::ItemPages program;
  return AfxWinMain(argc, argv);
}
