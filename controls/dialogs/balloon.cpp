#include "controls/dialogs/balloon.h"

#include <algorithm>
#include <memory>

#include "controls/base/caption.h"
#include "platform/classes/wnd.h"
#include "platform/controls/look.h"

namespace controls {

namespace {

constexpr int kEdge = 14, kSign = 18, kHead = 22, kTail = 12, kTailAt = 30, kRound = 16;

class Balloon : public CWnd {
 public:
  Balloon(const CString& text, const CString& caption, HWND control);
  ~Balloon() override { RemoveMessageFilter(Watch, this); }

 private:
  static BOOL Watch(MSG* message, void*);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

  const CString text_, caption_;
  CSize body_;
  POINT tail_[3];
};

std::unique_ptr<Balloon> balloon;

BEGIN_MESSAGE_MAP(Balloon, CWnd)
  ON_WM_PAINT()
END_MESSAGE_MAP()

// Above the control, with the tail in its middle.
Balloon::Balloon(const CString& text, const CString& caption, HWND control) : text_(text), caption_(caption) {
  const CSize line = MeasureCaption(text, GetSharedFont(20)), title = MeasureCaption(caption, GetSharedFont(20));
  body_ = {std::max(line.cx, title.cx + kSign + 8) + 2 * kEdge, kHead + line.cy + 2 * kEdge - 6};

  CRect place, work;
  ::GetWindowRect(control, place);
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  const CPoint tip = place.CenterPoint();
  const int left = std::clamp<int>(tip.x - kTailAt, work.left, std::max(work.left, work.right - body_.cx));
  const int foot = std::clamp<int>(tip.x - left, kRound, body_.cx - kRound - kTail);
  tail_[0] = {foot, body_.cy - 1}, tail_[1] = {foot + kTail, body_.cy - 1}, tail_[2] = {tip.x - left, body_.cy + kTail};

  CreateEx(WS_EX_TOPMOST, nullptr, L"", WS_POPUP, left, tip.y - body_.cy - kTail, body_.cx, body_.cy + kTail,
           GetTopLevelWindow(control), nullptr);
  CRgn shape, tail;
  shape.CreateRoundRectRgn(0, 0, body_.cx + 1, body_.cy + 1, kRound, kRound);
  tail.CreatePolygonRgn(tail_, 3, WINDING);
  shape.CombineRgn(&shape, &tail, RGN_OR);
  SetWindowRgn(static_cast<HRGN>(shape.Detach()), TRUE);
  ShowWindow(SW_SHOWNOACTIVATE);
  AddMessageFilter(Watch, this);
}

void Balloon::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, look::kCard);
  look::Draw(dc, CRect(CPoint(), body_), {look::kCard, look::kEdge, kRound / 2.0, 1});
  CPen pen(PS_SOLID, 1, look::kEdge);
  dc.SelectObject(&pen);
  dc.FillSolidRect(tail_[0].x + 1, body_.cy - 1, kTail - 1, 1, look::kCard);
  dc.MoveTo(tail_[0]);
  dc.LineTo(tail_[2]);
  dc.LineTo(tail_[1]);

  const CRect sign(CPoint(kEdge, kEdge - 4), CSize(kSign, kSign));
  look::Draw(dc, sign, {look::kAmber, CLR_INVALID, kSign / 2.0, 1});
  look::Draw(dc, sign, look::Sign::kBang, look::kCard, 12);
  const CRect head(sign.right + 8, sign.top, body_.cx, sign.bottom), line(kEdge, kEdge - 4 + kHead, body_.cx, body_.cy);
  DrawCaption(&dc, caption_, GetSharedFont(20), look::kInk, head, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
  DrawCaption(&dc, text_, GetSharedFont(20), look::kText, line, DT_NOPREFIX);
}

// Keys that lead elsewhere only close the balloon. All others go on to their window.
BOOL Balloon::Watch(MSG* message, void*) {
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

}  // namespace controls
