#include <memory>

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"
#include "controls/base/hover.h"
#include "controls/base/nine_patch.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/testing/tabs.h"
#include "controls/widgets/button_list.h"
#include "controls/widgets/scroll_wnd.h"
#include "platform/testing/bench.h"

using namespace controls;

namespace {

const CSize kPage(688, 580);
constexpr int kCells = 300, kPerRow = 7, kCellWidth = 97, kCellHeight = 143;

// Draws a cell of the editor: a card, a picture of 63 x 63 pixels, two lines of text.
void DrawCell(CDC* dc, CPoint at, bool hovered) {
  static const CImage icon = [] {
    CImage icon;
    icon.Create(63, 63, 24);
    return icon;
  }();
  NinePatch::FromMarks(PictureId(hovered ? 9274 : 9275).Get()).Draw(*dc, CRect(at, CSize(88, 107)));
  icon.Draw(*dc, at.x + 18, at.y + 18);
  CRect line(at + CPoint(0, 107), CSize(kCellWidth, 18));
  DrawCaption(dc, L"大小：144*144", GetSharedFont(17), RGB(98, 98, 98), line, kCentred);
  line.OffsetRect(0, 17);
  DrawCaption(dc, L"格式：png", GetSharedFont(17), RGB(98, 98, 98), line, kCentred);
}

struct Cell : CZoltWnd {
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_PAINT) {
      EraseBeforePaint(this);
      CPaintDC dc(this);
      DrawCell(&dc, {0, 0}, hover.IsOver());
      return 0;
    }
    if (message == WM_MOUSEMOVE) hover.OnMouseMove(m_hWnd);
    if (message == WM_MOUSEHOVER) hover.OnMouseHover(), Invalidate();
    if (message == WM_MOUSELEAVE) hover.OnMouseLeave(), Invalidate();
    return CZoltWnd::WindowProc(message, wParam, lParam);
  }
  HoverTracker hover;
};

CPoint PlaceOf(int cell) {
  return {cell % kPerRow * kCellWidth, cell / kPerRow * kCellHeight};
}

struct Page : CZoltScrollWnd {
  explicit Page(CWnd* parent) : cells(kCells) {
    Create(0, CRect(CPoint(300, 150), CSize(kPage.cx, kPage.cy - 1)), parent, 5);
    for (int i = 0; i < kCells; ++i) {
      cells[static_cast<size_t>(i)].Create(WS_VISIBLE, CRect(PlaceOf(i), CSize(kCellWidth, kCellHeight)), this, 10 + i);
    }
    MoveWindow(CRect(CPoint(300, 150), kPage));
    ShowWindow(SW_SHOW);
    PumpMessages();
  }
  std::vector<Cell> cells;
};

// Shared by all benchmarks. Created by the first one, since no window can be created earlier.
struct Shared {
  TestSkin skin;
  TestHost frame{{1031, 760}};
  CButtonListCtrl bar;
  std::unique_ptr<Page> page;
  CImage canvas;  // for drawing without windows
  bool turn = false;

  Shared() {
    canvas.Create(1031, 760, 24);
    bar.SetBkgImg(7176, 1);
    bar.Create(nullptr, nullptr, 0, CRect(), &frame, 9);
    for (int i = 0; i < 5; ++i) bar.AddButton(1, 9291, 9292, 9293, 9322, L"新建\n");
    bar.MoveWindow(20, 33, bar.GetWidth(), bar.GetHeight());
  }
  static Shared& Get() {
    static Shared& shared = *new Shared;
    return shared;
  }
  static Page& GetPage() {
    if (!Get().page) Get().page = std::make_unique<Page>(&Get().frame);
    return *Get().page;
  }
  static bool Alternate() { return Get().turn = !Get().turn; }
  template <class Work>
  static void DrawBare(Work work) {
    CImage& canvas = Get().canvas;
    work(CDC::FromHandle(canvas.GetDC()));
    canvas.ReleaseDC();
  }
};

void DrawPage() {
  Shared::DrawBare([](CDC* dc) {
    for (int i = 0; PlaceOf(i).y < kPage.cy; ++i) DrawCell(dc, PlaceOf(i), false);
  });
}

const Bench barHover(
    "button bar: the mouse goes to the next button",
    [] {
      MoveMouse(Shared::Get().bar, {Shared::Alternate() ? 5 : 95, 20});
    },
    "both buttons, one bare painter",
    [] {
      Shared::DrawBare([](CDC* dc) {
        for (const UINT id : {9291, 9292}) {
          PictureId(id).Get().Draw(*dc, 0, 0);
          DrawCaption(dc, L"新建", GetSharedFont(20), 0, CRect(0, 0, 50, 54), DT_CENTER | DT_BOTTOM | DT_SINGLELINE);
        }
      });
    });

const Bench creation(
    "page of 300 cells: made, shown and destroyed", [] { Page(&Shared::Get().frame); }, "the visible cells, bare",
    DrawPage);

const Bench step(
    "page of 300 cells: a page further",
    [] {
      Click(Shared::GetPage().GetVertScrollCtrl(), {3, Shared::Alternate() ? kPage.cy - 2 : 1});
    },
    "the visible cells, bare", DrawPage);

const Bench cellHover(
    "page of 300 cells: the mouse goes to the next cell",
    [] {
      Cell& cell = Shared::GetPage().cells[Shared::Alternate() ? 1 : 2];
      MoveMouse(cell, {30, 30});
      cell.SendMessage(WM_MOUSEHOVER);  // sent here because the real one comes a millisecond later
      PumpMessages();
    },
    "two cells, bare",
    [] {
      Shared::DrawBare([](CDC* dc) {
        DrawCell(dc, {0, 0}, false);
        DrawCell(dc, {0, 0}, true);
      });
    });

// Two tabs with 100 controls each.
struct Sheets {
  TestHost frame{{700, 600}};
  Tabs tabs{&frame, {10, 10}, 300, {L"拨号", L"通话"}};
  std::vector<ZoltStatic> labels{200};

  Sheets() {
    for (size_t i = 0; i < labels.size(); ++i) {
      const int cell = static_cast<int>(i / 2);
      labels[i].Create(L"大小", WS_CHILD | WS_VISIBLE, CRect(CPoint(cell % 10 * 60, cell / 10 * 48), CSize(56, 26)),
                       tabs.pages[i % 2].get());
    }
    tabs.sheet.MoveWindow(10, 50, 620, 480);
    tabs.sheet.SetRect();
  }
  static Sheets& Get() {
    Shared::Get();  // creates the skin
    static Sheets& sheets = *new Sheets;
    return sheets;
  }
};

const Bench otherTab(
    "tab: the other page, with 100 controls",
    [] {
      Click(Sheets::Get().tabs.strip, {Shared::Alternate() ? 250 : 50, 20});
    },
    "that page painted again",
    [] {
      CDialog* page = Sheets::Get().tabs.sheet.GetCurrentSelDlgWnd();
      page->RedrawWindow(nullptr, nullptr, RDW_INVALIDATE | RDW_ERASE | RDW_ALLCHILDREN | RDW_UPDATENOW);
    });

}  // namespace
