#include "launcher/manager/module_list.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kListFrame = 8017, kTitle = 8019, kHeading = 8021, kOpened = 244, kFolded = 257;
constexpr COLORREF kBackground = RGB(238, 238, 238), kText = RGB(118, 118, 118);
constexpr UINT kCommonList = 9165, kModelList = 9166, kRow = 105;
constexpr UINT WM_RELAYOUT_LIST = WM_USER + 0x0E;

int HeadingHeight() {
  return kHeading.Get().GetHeight();
}

}  // namespace

void DrawModuleListTitle(CDC* dc, CPoint corner) {
  const struct {
    UINT text;
    int width;
  } columns[] = {
      {kTextComponents, 114}, {kTextVersion, 203}, {kTextSize, 130}, {kTextRequirements, 290}, {kTextOperations, 242}};
  const CImage background = kTitle.Get();
  background.Draw(*dc, corner.x, corner.y);
  CRect place(corner, CSize(0, background.GetHeight()));
  for (const auto& column : columns) {
    place.right = place.left + column.width;
    DrawCaption(dc, LoadAppString(column.text), GetSharedFont(23), kText, place, kCentred);
    place.left = place.right;
  }
}

// --- CModuleInfoListWnd

BEGIN_MESSAGE_MAP(CModuleInfoListWnd, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
END_MESSAGE_MAP()

bool CModuleInfoListWnd::SetModels(const std::vector<CModelInfor>& records, CWnd* page, UINT id) {
  const auto isSame = [](const std::unique_ptr<CModuleInfoWnd>& row, const CModelInfor& record) {
    return row->GetRecord().model == record.model;
  };
  if (std::equal(rows_.begin(), rows_.end(), records.begin(), records.end(), isSame)) {
    for (size_t i = 0; i < rows_.size(); ++i) rows_[i]->SetRecord(records[i]);
    return false;
  }
  rows_.clear();
  isCollapsed_ = false;
  if (m_hWnd) DestroyWindow();
  if (records.empty()) return true;
  Create(WS_VISIBLE, CRect(), page, id);
  for (const CModelInfor& record : records) {
    rows_.push_back(std::make_unique<CModuleInfoWnd>(record, &record != &records.back()));
    rows_.back()->Create(0, CRect(0, 0, 0, CModuleInfoWnd::kHeight), page, kRow);
  }
  return true;
}

// Folded rows lie behind the heading, so that the page does not scroll to them.
int CModuleInfoListWnd::PlaceBelow(int top, int width) {
  if (!m_hWnd) return top;
  const int height = HeadingHeight();
  MoveWindow(0, top, width, height);
  top += height;
  for (const auto& row : rows_) {
    row->MoveWindow(1, isCollapsed_ ? top - CModuleInfoWnd::kHeight : top, width - 1, CModuleInfoWnd::kHeight);
    if (!isCollapsed_) top += CModuleInfoWnd::kHeight;
  }
  return top;
}

void CModuleInfoListWnd::ShowRowsWithin(const CRect& area) {
  for (const auto& row : rows_) {
    CRect place;
    row->GetWindowRect(place);
    const bool isVisible = !isCollapsed_ && place.top < area.bottom && place.bottom > area.top;
    row->ShowWindow(isVisible ? SW_SHOWNA : SW_HIDE);
  }
}

void CModuleInfoListWnd::OnLButtonDown(UINT flags, CPoint point) {
  CZoltWnd::OnLButtonDown(flags, point);
  isCollapsed_ = !isCollapsed_;
  Invalidate();
  GetParent()->SendMessage(WM_RELAYOUT_LIST);
}

void CModuleInfoListWnd::OnPaint() {
  CPaintDC dc(this);
  CRect place;
  GetClientRect(place);
  kHeading.Get().Draw(dc, 0, 0);
  const CImage arrow = (isCollapsed_ ? kFolded : kOpened).Get();
  arrow.Draw(dc, 5, (place.Height() - arrow.GetHeight()) / 2);
  place.left = arrow.GetWidth() + 10;
  DrawCaption(&dc, LoadAppString(heading_), GetSharedFont(20), kText, place, DT_SINGLELINE | DT_VCENTER);
}

// --- CModuleInfoListContainerWnd

BEGIN_MESSAGE_MAP(CModuleInfoListContainerWnd, CZoltScrollWnd)
  ON_WM_SIZE()
  ON_WM_ERASEBKGND()
  ON_MESSAGE(WM_RELAYOUT_LIST, &CModuleInfoListContainerWnd::OnRelayoutList)
  ON_MESSAGE(WM_VSCROLLBAR_NOTIFY, &CModuleInfoListContainerWnd::OnVerScroll)
END_MESSAGE_MAP()

BOOL CModuleInfoListContainerWnd::PreCreateWindow(CREATESTRUCT& create) {
  const CImage frame = kListFrame.Get();
  create.cx = frame.GetWidth() - 2;
  create.cy = frame.GetHeight() - 1;
  return CZoltScrollWnd::PreCreateWindow(create);
}

BOOL CModuleInfoListContainerWnd::OnEraseBkgnd(CDC* dc) {
  CRect client;
  GetClientRect(client);
  dc->FillSolidRect(client, kBackground);
  return TRUE;
}

// Rows and scroll position stay while the models are the same.
void CModuleInfoListContainerWnd::ShowModels(const ModuleRecords::View& view) {
  const bool hasOtherCommon = common_.SetModels(view.common, this, kCommonList);
  const bool hasOtherModels = models_.SetModels(view.models, this, kModelList);
  if (hasOtherCommon || hasOtherModels) clear();
  OnRelayoutList(0, 0);
}

LRESULT CModuleInfoListContainerWnd::OnRelayoutList(WPARAM, LPARAM) {
  const int width = GetClientRc().Width();
  models_.PlaceBelow(common_.PlaceBelow(GetOffset(), width), width);
  CRect client;
  GetClientRect(client);
  SendMessage(WM_SIZE, 0, MAKELPARAM(client.right, client.bottom));  // updates the scroll bar
  return 0;
}

void CModuleInfoListContainerWnd::OnSize(UINT type, int cx, int cy) {
  CZoltScrollWnd::OnSize(type, cx, cy);
  ShowRowsInView();
}

LRESULT CModuleInfoListContainerWnd::OnVerScroll(WPARAM code, LPARAM) {
  CZoltScrollWnd::OnVerScroll(code, 0);
  ShowRowsInView();
  return 0;
}

// Hides rows out of sight, so that they are not painted: each painted one keeps a picture of itself, which is slow with
// many models.
void CModuleInfoListContainerWnd::ShowRowsInView() {
  CRect area;
  GetWindowRect(area);
  common_.ShowRowsWithin(area);
  models_.ShowRowsWithin(area);
}

template <class Work>
void CModuleInfoListContainerWnd::ForEachRow(Work work) const {
  for (const CModuleInfoListWnd* list : {&common_, &models_})
    for (const auto& row : list->GetRows()) work(*row);
}

CModuleInfoWnd* CModuleInfoListContainerWnd::FindRow(HWND window) const {
  CModuleInfoWnd* found = nullptr;
  ForEachRow([&](CModuleInfoWnd& row) { found = row.m_hWnd == window ? &row : found; });
  return found;
}

CModuleInfoWnd* CModuleInfoListContainerWnd::FindRow(const CString& model) const {
  CModuleInfoWnd* found = nullptr;
  ForEachRow([&](CModuleInfoWnd& row) {
    const CModelInfor& record = row.GetRecord();
    if (!found && record.isInstalled && IsUpgradable(record) && record.model.CompareNoCase(model) == 0) found = &row;
  });
  return found;
}

void CModuleInfoListContainerWnd::ReloadPictures() {
  ForEachRow([](CModuleInfoWnd& row) { row.ReloadPicture(); });
}

}  // namespace tavrix
