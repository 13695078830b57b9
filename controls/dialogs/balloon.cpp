#include "controls/dialogs/balloon.h"

#include <algorithm>
#include <memory>

#include "controls/base/caption.h"
#include "platform/controls/look.h"

namespace controls {

namespace {
constexpr int kRound = 16;
}

BOOL BalloonWnd::Open(CPoint tip, CSize body, HWND owner) {
  CRect work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  const int left = std::clamp<int>(tip.x - kTailAt, work.left, std::max(work.left, work.right - body.cx));
  const int foot = std::clamp<int>(tip.x - left, kRound, body.cx - kRound - kTail);
  body_ = body;
  const int low = body.cy - 1;
  tail_[0] = {foot, low}, tail_[1] = {foot + kTail, low}, tail_[2] = {tip.x - left, low + kTail};

  if (!CreateEx(WS_EX_TOPMOST, nullptr, L"", WS_POPUP, left, tip.y - body.cy - kTail, body.cx, body.cy + kTail,
                GetTopLevelWindow(owner), nullptr)) {
    return FALSE;
  }
  CRgn shape, tail;
  shape.CreateRoundRectRgn(0, 0, body.cx + 1, body.cy + 1, kRound, kRound);
  // The tail, one pixel larger for its outline.
  const POINT around[] = {tail_[0], {foot + kTail + 2, low}, {tail_[2].x, low + kTail + 2}};
  tail.CreatePolygonRgn(around, 3, WINDING);
  shape.CombineRgn(&shape, &tail, RGN_OR);
  SetWindowRgn(static_cast<HRGN>(shape.Detach()), TRUE);
  ShowWindow(SW_SHOWNOACTIVATE);
  return TRUE;
}

void BalloonWnd::DrawBackground(CDC* dc) const {
  CRect client;
  GetClientRect(client);
  dc->FillSolidRect(client, look::kCard);
  look::Draw(*dc, CRect(CPoint(), body_), {look::kCard, look::kEdge, kRound / 2.0, 1});
  CPen pen(PS_SOLID, 1, look::kEdge);
  CPen* const former = dc->SelectObject(&pen);
  dc->FillSolidRect(tail_[0].x + 1, body_.cy - 1, kTail - 1, 1, look::kCard);
  dc->MoveTo(tail_[0]);
  dc->LineTo(tail_[2]);
  dc->LineTo(tail_[1]);
  dc->SelectObject(former);
}

// --- Warnings

namespace {

constexpr int kEdge = 14, kIcon = 18, kHead = 22;

class Balloon : public BalloonWnd {
 public:
  Balloon(const CString& text, const CString& caption, HWND control);
  ~Balloon() override { RemoveMessageFilter(OnMessage, this); }

 private:
  static BOOL OnMessage(MSG* message, void*);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

  const CString text_, caption_;
};

std::unique_ptr<Balloon> balloon;

BEGIN_MESSAGE_MAP(Balloon, BalloonWnd)
  ON_WM_PAINT()
END_MESSAGE_MAP()

// Opens above the control; the tail ends in its middle.
Balloon::Balloon(const CString& text, const CString& caption, HWND control) : text_(text), caption_(caption) {
  const CSize line = MeasureCaption(text, GetSharedFont(20)), title = MeasureCaption(caption, GetSharedFont(20));
  CRect place;
  ::GetWindowRect(control, place);
  Open(place.CenterPoint(), {std::max(line.cx, title.cx + kIcon + 8) + 2 * kEdge, kHead + line.cy + 2 * kEdge - 6},
       control);
  AddMessageFilter(OnMessage, this);
}

void Balloon::OnPaint() {
  CPaintDC dc(this);
  DrawBackground(&dc);
  CRect client;
  GetClientRect(client);
  const CRect icon(CPoint(kEdge, kEdge - 4), CSize(kIcon, kIcon));
  look::Draw(dc, icon, {look::kAmber, CLR_INVALID, kIcon / 2.0, 1});
  look::Draw(dc, icon, look::Icon::kBang, look::kCard, 12);
  const CRect head(icon.right + 8, icon.top, client.right, icon.bottom),
      line(kEdge, kEdge - 4 + kHead, client.right, client.bottom);
  DrawCaption(&dc, caption_, GetSharedFont(20), look::kInk, head, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
  DrawCaption(&dc, text_, GetSharedFont(20), look::kText, line, DT_NOPREFIX);
}

// Every key but Shift, Ctrl and Alt closes the balloon. Tab, Enter, Escape, arrow and function keys do nothing else.
BOOL Balloon::OnMessage(MSG* message, void*) {
  switch (message->message) {
    case WM_KEYDOWN: {
      const WPARAM key = message->wParam;
      if (key == VK_SHIFT || key == VK_CONTROL || key == VK_MENU) return FALSE;
      XBalloonMsg::Destroy();
      return key == VK_TAB || key == VK_RETURN || key == VK_ESCAPE || (key >= VK_LEFT && key <= VK_DOWN) ||
             (key >= VK_F1 && key <= VK_F12);
    }
    case WM_LBUTTONDOWN:
    case WM_RBUTTONDOWN:
    case WM_MBUTTONDOWN:
    case WM_MOUSEWHEEL:
      XBalloonMsg::Destroy();
      return FALSE;
    default:
      return FALSE;
  }
}

}  // namespace

void XBalloonMsg::Show(const CString& text, const CString& caption, HWND control) {
  Destroy();
  if (!text.IsEmpty() && IsWindow(control)) balloon = std::make_unique<Balloon>(text, caption, control);
}

void XBalloonMsg::Destroy() {
  balloon.reset();
}

// --- Tips

BEGIN_MESSAGE_MAP(CBalloonTipDlg, BalloonWnd)
  ON_WM_PAINT()
  ON_WM_TIMER()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

BOOL CBalloonTipDlg::Create(HWND parent, CRect anchor, const CString& text) {
  constexpr int kWidth = 185, kHeight = 100;
  text_ = text;
  if (!Open(anchor.TopLeft() + CSize(kTailAt, 0), {kWidth, kHeight - kTail}, parent)) return FALSE;
  SetLiveTime(liveTime_);
  AddMessageFilter(OnMessage, this);
  return TRUE;
}

void CBalloonTipDlg::SetLiveTime(DWORD milliseconds) {
  liveTime_ = milliseconds;
  if (m_hWnd) SetTimer(1, milliseconds);
}

void CBalloonTipDlg::OnPaint() {
  CPaintDC dc(this);
  DrawBackground(&dc);
  CRect place;
  GetClientRect(place);
  place.DeflateRect(45, 20, 45, 25);
  DrawCaption(&dc, text_, GetSharedFont(18), RGB(118, 118, 118), place, DT_CENTER | DT_WORDBREAK | DT_NOPREFIX);
}

BOOL CBalloonTipDlg::OnMessage(MSG* message, void* context) {
  auto* const balloon = static_cast<CBalloonTipDlg*>(context);
  const bool isPress = message->message == WM_LBUTTONDOWN || message->message == WM_NCLBUTTONDOWN;
  if (isPress && balloon->m_hWnd && message->hwnd != balloon->m_hWnd) balloon->DestroyWindow();
  return FALSE;
}

}  // namespace controls
