/*
 * Shows one module of the edit pane: a title that counts replaced pictures, and below it the rows
 * of cells. During creation the module makes the title, then the container with its cells, gives
 * the title the number of pictures and takes the height that the cells asked for. Later changes
 * arrive as WM_NECESSARY_ITEM_COUNT and go on to the title, and a new width lays the cells out
 * again.
 */
#include "model/morvane/shell/edit_module_wnd.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/mem_dc.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/frame.h"

using controls::DrawCaption;
using controls::GetSharedFont;

namespace morvane {

BEGIN_MESSAGE_MAP(CEditModuleWndTitle, CZoltWnd)
  ON_WM_PAINT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CThemeEditCtrlContainer, CZoltScrollWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_WM_SIZE()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CEditModuleWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_WM_PAINT()
  ON_MESSAGE(WM_NECESSARY_ITEM_COUNT, &CEditModuleWnd::OnNecessaryItemCount)
END_MESSAGE_MAP()

namespace {

enum : UINT { kTitle = 14567, kContainer = 62003, kCell = 23456 };
constexpr int kTitleHeight = 28;

}  // namespace

// --- The title

void CEditModuleWndTitle::SetCount(int pictures, bool onlyPictures) {
  // m_replaced stays as it is, so a change reported before the total is known remains counted.
  m_total = pictures;
  m_onlyPictures = onlyPictures;
}

void CEditModuleWndTitle::UpdateCount(NecessaryChange change) {
  // The change is about pictures still to be replaced, so one more of them means one fewer
  // replaced.
  if (change == kOneMore) --m_replaced;
  if (change == kOneFewer) ++m_replaced;
  Invalidate();
}

CString CEditModuleWndTitle::GetRemark() const {
  if (!m_necessary) return L"（建议更换）";
  // Tested before the comparison with m_total, so 0 of 0 does not read as all replaced. With 5
  // pictures and 2 replaced, the last case says that 3 are left.
  if (m_replaced <= 0) return m_onlyPictures ? L"（必须更换）" : L"（必须更换，颜色可以选择更换）";
  if (m_replaced == m_total) return L"（所有图像已全部更换）";
  CString remark;
  remark.Format(L"（还剩%d个图像没有更换）", m_total - m_replaced);
  return remark;
}

void CEditModuleWndTitle::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  DrawFrame(dc, 9280, client);
  client.OffsetRect(10, 0);
  CFont* font = GetSharedFont(22);
  DrawCaption(&dc, m_title, font, RGB(92, 93, 95), client, DT_SINGLELINE | DT_BOTTOM);
  client.OffsetRect(controls::MeasureCaption(m_title, font).cx + 5, 0);
  DrawCaption(&dc, GetRemark(), GetSharedFont(20), RGB(43, 91, 130), client, DT_SINGLELINE | DT_BOTTOM);
}

// --- The cells

int CThemeEditCtrlContainer::CountNecessaryImages() const {
  return static_cast<int>(std::ranges::count_if(m_cells, [](const auto& cell) { return cell->IsNecessaryImage(); }));
}

int CThemeEditCtrlContainer::OnCreate(CREATESTRUCT* create) {
  if (CZoltScrollWnd::OnCreate(create) == -1) return -1;
  const CRect first(0, 0, CThemeEditCtrlWnd::kWidth, CThemeEditCtrlWnd::kHeight);
  for (CEditControlWndInfo& item : GetEditModuleItems(m_info.tabSheet, m_info.category, m_info.name)) {
    item.necessary = m_info.necessary;
    m_cells.push_back(std::make_unique<CThemeEditCtrlWnd>(m_data, m_items, item));
    m_cells.back()->Create(WS_VISIBLE, first, this, kCell);
  }
  // Placed now, with the width from the create data, so that the module can read the wanted height
  // as soon as Create returns.
  PlaceCells(create->cx);
  return 0;
}

// Puts as many cells in a row as fit. A name of several lines makes its row higher.
void CThemeEditCtrlContainer::PlaceCells(int width) {
  // The layout starts at the scroll offset, so it keeps the scroll position; heights are bottom
  // minus top, which removes the offset again.
  const int top = GetOffset();
  int x = 0, y = top, bottom = top, rows = 1;
  m_wantedHeight = 0;
  for (const auto& cell : m_cells) {
    CRect size;
    cell->GetClientRect(size);
    // Without x > 0, a cell wider than the window would leave an empty row before it.
    if (x > 0 && x + size.Width() > width) {
      // The height is recorded when the third row begins: with cells of 100 by 143 and a width of
      // 250, the fifth cell opens row 3 and records 286. Later rows leave it alone.
      if (++rows > 2 && m_wantedHeight == 0) m_wantedHeight = bottom - top;
      x = 0, y = bottom;
    }
    cell->SetWindowPos(nullptr, x, y, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    x += size.Width();
    bottom = std::max(bottom, y + size.Height());
  }
  if (m_wantedHeight == 0) m_wantedHeight = bottom - top;
}

void CThemeEditCtrlContainer::OnSize(UINT type, int cx, int cy) {
  PlaceCells(cx);
  CZoltScrollWnd::OnSize(type, cx, cy);
}

void CThemeEditCtrlContainer::OnPaint() {
  PaintFrame(this, 9282);
}

// --- The module

CEditModuleWnd::CEditModuleWnd(const CEditModuleWndInfo& info)
    : m_necessary(info.necessary), m_title(info), m_container(info) {
  m_strClassName = L"EditModuleWnd";
}

int CEditModuleWnd::GetWantedHeight() const {
  return kTitleHeight + m_container.GetWantedHeight();
}

int CEditModuleWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  m_title.Create(WS_VISIBLE, CRect(0, 0, create->cx, kTitleHeight), this, kTitle);
  m_container.Create(WS_VISIBLE, CRect(0, kTitleHeight, create->cx, create->cy), this, kContainer);
  if (m_necessary) m_title.SetCount(m_container.CountNecessaryImages(), m_container.EndsWithPicture());
  // The container has laid out its cells by now, so its height is known; OnSize then fits the
  // container to the new size.
  SetWindowPos(nullptr, 0, 0, create->cx, GetWantedHeight(), SWP_NOMOVE | SWP_NOZORDER);
  return 0;
}

void CEditModuleWnd::OnSize(UINT, int cx, int cy) {
  // The container is created last, so its handle shows that both children exist.
  if (!m_container.m_hWnd) return;
  m_title.MoveWindow(0, 0, cx, kTitleHeight);
  m_container.MoveWindow(0, kTitleHeight, cx, cy - kTitleHeight);
}

void CEditModuleWnd::OnPaint() {
  PaintFrame(this, 9281);
}

LRESULT CEditModuleWnd::OnNecessaryItemCount(WPARAM change, LPARAM) {
  if (m_necessary) m_title.UpdateCount(static_cast<NecessaryChange>(change));
  return 1;
}

}  // namespace morvane
