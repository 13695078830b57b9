#include "launcher/frame/change_menu.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/nine_patch.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/module/editor_module.h"
#include "model/model_list.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kBackground = 7858;
constexpr UINT kCloseButton = 9112;
constexpr int kWidth = 388, kColumns = 3, kColumn = 100, kRow = 30;
const CPoint kFirst(74, 45);  // place of the first name
constexpr COLORREF kText = RGB(118, 118, 118), kLine = RGB(225, 225, 225);
constexpr UINT kMiddle = DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX;

CFont* NameFont(bool hovered = false) {
  return GetSharedFont(20, FW_NORMAL, kFontFace, hovered);
}

}  // namespace

BEGIN_MESSAGE_MAP(CModleChangeMenuWnd, CWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_WM_MOUSEMOVE()
  ON_WM_SETCURSOR()
  ON_WM_LBUTTONDOWN()
  ON_WM_KILLFOCUS()
  ON_COMMAND(kCloseButton, &CModleChangeMenuWnd::OnCloseButton)
END_MESSAGE_MAP()

// --- Places

std::vector<CPoint> LayoutGroup(const std::vector<int>& widths, CPoint corner) {
  std::vector<CPoint> places;
  int slot = 0;
  for (const int width : widths) {
    const bool isWide = width > kColumn, isLast = slot % kColumns == kColumns - 1;
    const int first = isWide && isLast ? slot + 1 : slot;
    places.emplace_back(corner.x + kColumn * (first % kColumns), corner.y + kRow * (first / kColumns));
    slot = first + (isWide ? 2 : 1);
  }
  return places;
}

void CModleChangeMenuWnd::BuildMenu() {
  groups_.clear();
  hovered_ = {};
  bottom_ = kFirst.y;
  std::vector<CString> models, common;
  for (const CModelInfor& info : CModelListTable().LoadInstalledModels())
    (info.isCommon ? common : models).push_back(info.model);
  AddGroup(kTextComponents, models);
  AddGroup(kTextCommon, common);
}

void CModleChangeMenuWnd::AddGroup(UINT label, const std::vector<CString>& models) {
  if (models.empty()) return;
  std::vector<int> widths;
  for (const CString& model : models) widths.push_back(MeasureCaption(model, NameFont()).cx);
  const std::vector<CPoint> corners = LayoutGroup(widths, {kFirst.x, bottom_});
  Group& group = groups_.emplace_back(label);
  for (size_t i = 0; i < models.size(); ++i)
    group.models.push_back({models[i], CRect(corners[i], CSize(widths[i], kRow))});
  bottom_ = group.models.back().place.bottom;
}

// --- Start and end

void CModleChangeMenuWnd::Open(CWnd* frame) {
  if (m_hWnd) return;
  CRect place;
  frame->GetWindowRect(place);
  const CRect corner(CPoint(place.right - 411, place.top + 120), CSize());
  CreateEx(0, AfxRegisterWndClass(CS_SAVEBITS), L"", WS_POPUP, corner, frame, 0);
  ShowWindow(SW_SHOW);
  SetFocus();
}

BOOL CModleChangeMenuWnd::PreCreateWindow(CREATESTRUCT& create) {
  BuildMenu();
  create.cx = kWidth;
  create.cy = std::max(bottom_ - kFirst.y + 63, kBackground.Get().GetHeight());
  return CWnd::PreCreateWindow(create);
}

int CModleChangeMenuWnd::OnCreate(CREATESTRUCT* create) {
  constexpr int kRound = 20;
  if (CWnd::OnCreate(create) == -1) return -1;
  // Only the lower corners are round.
  SetWindowRgn(CreateRoundRectRgn(0, -kRound, create->cx + 1, create->cy + 1, kRound, kRound), FALSE);
  close_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(), this, kCloseButton);
  close_.SetImages(7120, 7121, 7121);
  const CSize size(close_.GetImageWidth(), close_.GetImageHeight());
  close_.MoveWindow(CRect(CPoint(create->cx - 3 - size.cx, 10), size));
  return 0;
}

void CModleChangeMenuWnd::OnKillFocus(CWnd* next) {
  CWnd::OnKillFocus(next);
  if (next != &close_) Close();
}

void CModleChangeMenuWnd::Close() {
  ShowWindow(SW_HIDE);
  PostMessage(WM_CLOSE);
}

// --- Mouse

const CModleChangeMenuWnd::PhoneModelInfor* CModleChangeMenuWnd::FindAt(CPoint point) const {
  for (const Group& group : groups_)
    for (const PhoneModelInfor& info : group.models)
      if (info.place.PtInRect(point)) return &info;
  return nullptr;
}

void CModleChangeMenuWnd::OnMouseMove(UINT flags, CPoint point) {
  const PhoneModelInfor* const info = FindAt(point);
  const CRect under = info ? info->place : CRect();
  if (under != hovered_) {
    InvalidateRect(hovered_);
    InvalidateRect(under);
    hovered_ = under;
  }
  CWnd::OnMouseMove(flags, point);
}

BOOL CModleChangeMenuWnd::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  CPoint mouse;
  GetCursorPos(&mouse);
  ScreenToClient(&mouse);
  if (!FindAt(mouse)) return CWnd::OnSetCursor(under, hit, message);
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

void CModleChangeMenuWnd::OnLButtonDown(UINT, CPoint point) {
  const PhoneModelInfor* const info = FindAt(point);
  if (!info) return;
  chosenModel_ = info->model;
  chosenPath_ = GetModelDllPath(chosenModel_);
  GetParent()->PostMessage(WM_CHANGE_MODEL, reinterpret_cast<WPARAM>(chosenPath_.GetString()),
                           reinterpret_cast<LPARAM>(chosenModel_.GetString()));
  Close();
}

// --- Painting

void CModleChangeMenuWnd::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  const CImage background = kBackground.Get();
  CPatchNine::DrawPatchNinePng(dc, &background, 0, 0, client.right, client.bottom, true);
  DrawCaption(&dc, LoadAppString(kTextChooseComponent), NameFont(), kText, CRect(0, 0, client.right, 39), kCentred);

  for (const Group& group : groups_) {
    const CRect first = group.models.front().place;
    if (&group != &groups_.front()) dc.FillSolidRect(17, first.top, client.right - 34, 1, kLine);
    DrawCaption(&dc, LoadAppString(group.label), NameFont(), kText, CRect(19, first.top, first.left, first.bottom),
                kMiddle);
    for (const PhoneModelInfor& info : group.models)
      DrawCaption(&dc, info.model, NameFont(info.place == hovered_), kText, info.place, kMiddle);
  }
}

}  // namespace tavrix
