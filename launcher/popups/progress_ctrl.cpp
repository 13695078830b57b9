#include "launcher/popups/progress_ctrl.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr UINT kContinueButton = 6002, kPauseButton = 6003;

// A bar of three skin pictures; the middle one is repeated.
const struct Bar {
  PictureId left, middle, right;
  void Draw(CDC* dc, const CRect& place) const {
    const CImage first = left.Get(), last = right.Get();
    const CRect between(place.left + first.GetWidth(), place.top, place.right - last.GetWidth(), place.bottom);
    first.Draw(*dc, place.left, place.top);
    GdiHelper::TileDraw(dc, middle.Get(), between);
    last.Draw(*dc, between.right, place.top);
  }
  CSize GetMinSize() const { return {left.Get().GetWidth() + right.Get().GetWidth(), left.Get().GetHeight()}; }
} kTrack = {164, 204, 165}, kFilled = {167, 169, 168};

}  // namespace

BEGIN_MESSAGE_MAP(CZoltProgressCtrl, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_COMMAND(kPauseButton, &CZoltProgressCtrl::OnPauseButton)
  ON_COMMAND(kContinueButton, &CZoltProgressCtrl::OnContinueButton)
END_MESSAGE_MAP()

int CZoltProgressCtrl::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  const CSize size(422, 69);
  SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOZORDER | SWP_NOMOVE);
  const CRect place(size.cx - 27, size.cy - 26, size.cx - 5, size.cy - 9);
  pause_.Create(L"", WS_CHILD | BS_OWNERDRAW, place, this, kPauseButton);
  pause_.SetImages(7850, 7851, 7851);
  continue_.Create(L"", WS_CHILD | BS_OWNERDRAW, place, this, kContinueButton);
  continue_.SetImages(7852, 7853, 7853);
  SetState(state_);
  return 0;
}

void CZoltProgressCtrl::SetState(State state) {
  state_ = state;
  if (!m_hWnd) return;
  pause_.ShowWindow(state == kRunning ? SW_SHOW : SW_HIDE);
  continue_.ShowWindow(state == kPaused ? SW_SHOW : SW_HIDE);
}

void CZoltProgressCtrl::SetPos(int percent) {
  percent_ = std::clamp(percent, 0, 100);
  if (m_hWnd) Invalidate();
}

void CZoltProgressCtrl::OnPauseButton() {
  GetParent()->SendMessage(WM_PROGRESS_PAUSE);
  SetState(kPaused);
}

void CZoltProgressCtrl::OnContinueButton() {
  GetParent()->SendMessage(WM_PROGRESS_RESUME);
  SetState(kRunning);
}

CString CZoltProgressCtrl::SizeText() const {
  constexpr double kMega = 1 << 20;
  const uint64_t total = total_;
  const double all = static_cast<double>(total), done = all * percent_ / 100;
  CString text;
  if (total <= kMega) {
    text.Format(L"%.2fKb/%.2fKb", done / 1024, all / 1024);
  } else {
    text.Format(L"%.2fM/%.2fM", done / kMega, all / kMega);
  }
  return text;
}

void CZoltProgressCtrl::DrawBar(CDC* dc, const CRect& bar) const {
  kTrack.Draw(dc, bar);
  if (!percent_) return;
  CRect filled = bar;
  filled.DeflateRect(2, 1);
  filled.right = filled.left + std::max<int>(filled.Width() * percent_ / 100, kFilled.GetMinSize().cx);
  kFilled.Draw(dc, filled);
}

void CZoltProgressCtrl::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  client.DeflateRect(5, 0);
  DrawBar(&dc, CRect(client.left, 25, client.right, 25 + kTrack.GetMinSize().cy));

  CFont* const font = GetSharedFont(22);
  constexpr COLORREF kText = RGB(118, 118, 118);
  CString percent;
  percent.Format(L"%d%%", percent_);
  DrawCaption(&dc, SizeText(), font, kText, CRect(client.left, 0, client.left + 250, 23), DT_LEFT);
  DrawCaption(&dc, percent, font, kText, CRect(client.right - 200, 0, client.right, 23), DT_RIGHT);
}

}  // namespace tavrix
