// A strip of tabs and its sheet, with the look of the editor's categories.
#pragma once

#include <memory>

#include "controls/widgets/tab_sheet.h"
#include "controls/widgets/zolt_static.h"
#include "platform/window/queue.h"

namespace controls {

// An empty page, a child of its sheet.
struct Page : CDialog {
  explicit Page(CWnd* sheet, const wchar_t* text = L"") {
    DialogTemplate empty;
    empty.style = WS_CHILD;
    CreateIndirect(empty, sheet);
    label.Create(text, WS_CHILD | WS_VISIBLE, CRect(14, 16, 200, 46), this);
  }
  ZoltStatic label;
};

// A strip with its sheet below.
struct Tabs {
  Tabs(CWnd* parent, CPoint corner, int width, const std::vector<const wchar_t*>& names) {
    tagTabInfo info = kCategoryTabs;
    info.nStripWidth = width;
    strip.InitTabInfo(info);
    strip.Create(WS_VISIBLE, CRect(corner, CSize(width, 40)), parent, 1);
    sheet.Create(WS_VISIBLE, CRect(corner + CPoint(0, 40), CSize(width, 56)), parent, 2);
    strip.SetTabSheet(&sheet);
    sheet.SetButtonTab(&strip);
    for (const wchar_t* name : names) {
      pages.push_back(std::make_unique<Page>(&sheet, name));
      sheet.AddPage(name, pages.back().get(), 0);
      strip.AddTabItem(name, static_cast<int>(names.size()));
    }
    sheet.SetRect();
  }
  std::vector<bool> Shown() const {  // whether each page is shown
    std::vector<bool> shown;
    for (const auto& page : pages) shown.push_back(page->IsWindowVisible());
    return shown;
  }

  CZoltTab strip;
  CVQTabSheet sheet;
  std::vector<std::unique_ptr<Page>> pages;
};

}  // namespace controls
