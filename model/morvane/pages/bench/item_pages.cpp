// Measures how long a designer waits on the pages of theme items. The reference is the painting of the phone beside
// them, which is a part of each wait.
#include <stdexcept>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/morvane/pages/import/page_services.h"
#include "model/morvane/pages/testing/arrangement.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "platform/testing/bench.h"

using namespace morvane;

namespace {

// The phone and its pages. Measures the page of the pop-ups, which has the most rows.
class Desk {
 public:
  static Desk& Get() {
    static Desk& desk = *new Desk;
    return desk;
  }

  void OpenPopups() const {
    tabs_->SetCurSel(kPopups - 1);
    Click(*tabs_, popupsTab_);
    PumpMessages();
  }
  // The time from the preview of a colour until page and phone are painted. The small pictures are drawn later, when
  // the program is idle.
  double MeasureColour() {
    constexpr int kTitle = 1245;
    double time = 0;
    GetPageServices().pick = [&](const PickerRequest&, CWnd* page) {
      time = MeasureAlone([&] {
        page->SendMessage(WM_PICKER_COLOR_CHANGE, 0, ++colour_);
        page->UpdateWindow();
        all_.preview.UpdateWindow();
      });
      return std::optional<PickedValue>();
    };
    sheet_->GetCurrentSelDlgWnd()->SendMessage(WM_COMMAND, kTitle);
    return time;
  }
  void PaintPhone() {
    all_.preview.RepaintScreen();
    all_.preview.UpdateWindow();
  }

 private:
  static constexpr int kPopups = 2;

  Desk() {
    theme_.RefreshAllScreens();
    all_.view.SetCurrentSelDlg(L"组件");
    CWnd* const category = all_.view.GetCurrentSelDlgWnd();
    sheet_ = static_cast<CSubTabView*>(category->GetDlgItem(CCategoryDialogBase::kSheetId));
    tabs_ = static_cast<controls::CZoltTab*>(category->GetDlgItem(CCategoryDialogBase::kTabsId));
    while (tabs_->HitTest(popupsTab_) != kPopups)
      if (++popupsTab_.x > 1000) throw std::runtime_error("the tab of the popups is not there");
    if (!PumpUntil([this] { return all_.thumbs.IsUpToDate(); }))
      throw std::runtime_error("the small pictures do not come");
    OpenPopups();
  }

  const controls::TestSkin skin_;
  controls::TestHost host_{{1031, 760}};
  const PagePhone phone_;
  CVQThemeManager theme_ = PagePhone::MakeTheme();
  Arrangement all_{&host_, &theme_, CScreenManager::LoadScreenList()};
  CSubTabView* sheet_;
  controls::CZoltTab* tabs_;
  CPoint popupsTab_{0, 10};
  int colour_ = 0;
};

const Bench tab(
    "item page: a click on its tab", [] { Desk::Get().OpenPopups(); }, "the phone alone",
    [] { Desk::Get().PaintPhone(); });
const BenchFigure colour(
    "item page: a colour is being chosen", "ms", [] { return Desk::Get().MeasureColour(); },
    "the phone alone (aim: 1.5 times)", [] { return MeasureAlone([] { Desk::Get().PaintPhone(); }); });

}  // namespace
