// BUTTON: push buttons, check boxes, radio buttons, group boxes, and buttons that their owner draws.
#include "platform/controls/control.h"
#include "platform/controls/dialog_keys.h"

using namespace standard;

namespace {

class Button final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  void Paint(HDC dc) override;
  void PaintPush(HDC dc, const CRect& client);
  void PaintCheck(HDC dc, const CRect& client);
  void PaintGroup(HDC dc, const CRect& client);

  DWORD Kind() const { return Style() & BS_TYPEMASK; }
  bool IsPush() const { return Kind() == BS_PUSHBUTTON || Kind() == BS_DEFPUSHBUTTON; }
  bool IsRadio() const { return Kind() == BS_RADIOBUTTON || Kind() == BS_AUTORADIOBUTTON; }
  bool IsCheck() const { return Kind() == BS_CHECKBOX || Kind() == BS_AUTOCHECKBOX || IsRadio(); }

  void Press(bool down);
  void Hover(bool inside);
  void Track(CPoint point);
  void Release(bool click);
  void Click();
  void SetCheck(int check);
  void UncheckOthers() const;
  void ShowDefault() const;

  int check_ = BST_UNCHECKED;
  bool pressed_ = false;   // looks pressed
  bool tracking_ = false;  // the mouse button or the space bar went down here
  bool hovered_ = false;
  HBITMAP bitmap_ = nullptr;
};

const bool registered = Register<Button>(L"BUTTON");

LRESULT Button::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_GETDLGCODE:
      if (IsPush()) return DLGC_BUTTON | (Kind() == BS_DEFPUSHBUTTON ? DLGC_DEFPUSHBUTTON : DLGC_UNDEFPUSHBUTTON);
      if (IsRadio()) return DLGC_BUTTON | DLGC_RADIOBUTTON;
      return Kind() == BS_GROUPBOX ? DLGC_STATIC : DLGC_BUTTON;
    case WM_NCHITTEST:
      if (Kind() == BS_GROUPBOX) return HTTRANSPARENT;
      break;

    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
      tracking_ = true;
      SetCapture(window);
      if (!HasFocus() && !(Style() & BS_NOFOCUS)) SetFocus(window);
      if (GetCapture() == window) Press(true);
      return 0;
    case WM_MOUSEMOVE:
      Track(CPoint(lParam));
      return 0;
    case WM_MOUSELEAVE:
      Hover(false);
      return 0;
    case WM_LBUTTONUP:
      Release(Client().PtInRect(CPoint(lParam)));
      return 0;
    case WM_CAPTURECHANGED:
      tracking_ = false;
      Press(false);
      return 0;

    case WM_KEYDOWN:
      if (wParam != VK_SPACE) break;
      if (HIWORD(lParam) & KF_REPEAT) return 0;  // a held space bar is one click
      tracking_ = true;
      Press(true);
      return 0;
    case WM_KEYUP:
      if (wParam == VK_SPACE) Release(true);
      return 0;
    case WM_SETFOCUS:
      ShowDefault();
      return 0;
    case WM_KILLFOCUS:
      if (tracking_) Release(false);
      ShowDefault();
      return 0;

    case BM_CLICK:
      Click();
      return 0;
    case BM_GETCHECK:
      return check_;
    case BM_SETCHECK:
      SetCheck(static_cast<int>(wParam));
      return 0;
    case BM_GETSTATE:
      return check_ | (pressed_ ? BST_PUSHED : 0) | (HasFocus() ? BST_FOCUS : 0);
    case BM_SETIMAGE: {
      const HBITMAP former = std::exchange(bitmap_, reinterpret_cast<HBITMAP>(lParam));
      Repaint();
      return reinterpret_cast<LRESULT>(former);
    }
    default:
      break;
  }
  return Control::Handle(message, wParam, lParam);
}

void Button::Press(bool down) {
  if (std::exchange(pressed_, down) != down) Repaint();
}

void Button::Hover(bool inside) {
  if (std::exchange(hovered_, inside) == inside) return;
  if (inside) {
    TRACKMOUSEEVENT request;
    request.dwFlags = TME_LEAVE;
    request.hwndTrack = window;
    TrackMouseEvent(&request);
  }
  Repaint();
}

void Button::Track(CPoint point) {
  const bool inside = Client().PtInRect(point);
  Hover(inside);
  if (tracking_ && GetCapture() == window) Press(inside);
}

void Button::Release(bool click) {
  if (!std::exchange(tracking_, false)) return;
  Press(false);
  if (GetCapture() == window) ReleaseCapture();
  if (click) Click();
}

void Button::Click() {
  if (Kind() == BS_AUTOCHECKBOX) SetCheck(check_ ? BST_UNCHECKED : BST_CHECKED);
  if (Kind() == BS_AUTORADIOBUTTON) {
    UncheckOthers();
    SetCheck(BST_CHECKED);
  }
  Notify(BN_CLICKED);
}

// `GetNextDlgGroupItem` skips hidden and disabled buttons, so it may never return this one.
void Button::UncheckOthers() const {
  const HWND first = GetNextDlgGroupItem(Parent(), window, FALSE);
  HWND other = first;
  while (other && other != window) {
    SendMessage(other, BM_SETCHECK, BST_UNCHECKED);
    other = GetNextDlgGroupItem(Parent(), other, FALSE);
    if (other == first) return;
  }
}

void Button::SetCheck(int check) {
  if (std::exchange(check_, check) != check) Repaint();
}

// The focus decides which button Enter presses, so other buttons may have to look different now.
void Button::ShowDefault() const {
  for (HWND other = GetWindow(Parent(), GW_CHILD); other; other = GetWindow(other, GW_HWNDNEXT))
    if (SendMessage(other, WM_GETDLGCODE) & (DLGC_DEFPUSHBUTTON | DLGC_UNDEFPUSHBUTTON)) {
      InvalidateRect(other, nullptr, TRUE);
    }
  Repaint();
}

void Button::Paint(HDC dc) {
  const CRect client = Client();
  if (Kind() == BS_OWNERDRAW) {
    ApplyParentColours(dc, WM_CTLCOLORBTN);
    DRAWITEMSTRUCT item;
    item.CtlType = ODT_BUTTON;
    item.hDC = dc;
    item.rcItem = client;
    if (hovered_) item.itemState = ODS_HOTLIGHT;
    LetOwnerDraw(item, pressed_);
  } else if (Kind() == BS_GROUPBOX) {
    PaintGroup(dc, client);
  } else if (IsCheck()) {
    PaintCheck(dc, client);
  } else {
    PaintPush(dc, client);
  }
}

// A button with round ends. Only the one that Enter presses is filled.
void Button::PaintPush(HDC dc, const CRect& client) {
  const double round = client.Height() / 2.0;
  const bool filled = IsDefaultButton(window);
  look::Plate plate = {look::kCard, look::kEdge, round, 1};
  COLORREF text = look::kText;
  if (!IsEnabled()) {
    plate = {look::kSoft, CLR_INVALID, round, 1}, text = look::kFaint;
  } else if (filled) {
    const COLORREF background = pressed_ ? look::kAccentPress : hovered_ ? look::kAccentHover : look::kAccent;
    plate = {background, CLR_INVALID, round, 1}, text = look::kCard;
  } else if (pressed_) {
    plate = {look::kAccentPress, CLR_INVALID, round, 1}, text = look::kCard;
  } else if (hovered_) {
    plate = {look::kAccentSoft, look::kAccentHover, round, 1}, text = look::kAccentDeep;
  }
  look::Draw(dc, client, plate);
  if (HasFocus() && IsEnabled()) {
    const CRect ring(client.left + 2, client.top + 2, client.right - 2, client.bottom - 2);
    look::Draw(dc, ring, {CLR_INVALID, filled ? look::kCard : look::kAccentHover, round - 2, 1});
  }

  if (bitmap_) {
    BITMAP size;
    GetObject(bitmap_, sizeof size, &size);
    const HDC memory = CreateCompatibleDC(dc);
    SelectObject(memory, bitmap_);
    BitBlt(dc, (client.Width() - size.bmWidth) / 2, (client.Height() - size.bmHeight) / 2, size.bmWidth, size.bmHeight,
           memory, 0, 0, SRCCOPY);
    DeleteDC(memory);
    return;
  }
  // Chinese characters stand a little below the middle of their cell.
  look::Draw(dc, client + CPoint(0, -1), Text(), text, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

void Button::PaintCheck(HDC dc, const CRect& client) {
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, look::kText);
  if (const HBRUSH background = ApplyParentColours(dc, WM_CTLCOLORSTATIC)) FillRect(dc, &client, background);

  constexpr int kBox = 16;
  const int top = (client.Height() - kBox) / 2;
  const CRect box(client.left, top, client.left + kBox, top + kBox);
  const double radius = IsRadio() ? kBox / 2.0 : 4;
  const bool ticked = check_ == BST_CHECKED;
  const COLORREF accent = pressed_ ? look::kAccentPress : hovered_ ? look::kAccentHover : look::kAccent;
  if (!IsEnabled()) {
    look::Draw(dc, box, {look::kSoft, look::kLine, radius, 1});
  } else if (ticked) {
    look::Draw(dc, box, {accent, CLR_INVALID, radius, 1});
  } else {
    look::Draw(dc, box,
               {pressed_ ? look::kPressSoft : look::kCard, hovered_ || HasFocus() ? accent : look::kEdge, radius, 1});
  }
  if (ticked) {
    const COLORREF icon = IsEnabled() ? look::kCard : look::kFaint;
    look::Draw(dc, box, IsRadio() ? look::Icon::kDot : look::Icon::kTick, icon, kBox);
  }

  CRect text = client;
  text.left = box.right + 8;
  const COLORREF colour = IsEnabled() ? GetTextColor(dc) : look::kFaint;
  look::Draw(dc, text + CPoint(0, -1), Text(), colour, DT_VCENTER | DT_SINGLELINE);
}

void Button::PaintGroup(HDC dc, const CRect& client) {
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, look::kQuiet);
  ApplyParentColours(dc, WM_CTLCOLORSTATIC);
  const CString title = Text();
  SIZE size;
  GetTextExtentPoint32(dc, title, title.GetLength(), &size);
  CRect frame = client;
  frame.top += size.cy / 2;

  // The border leaves room for the title.
  const int saved = SaveDC(dc);
  constexpr int kIndent = 12, kGap = 4;
  if (size.cx > 0) ExcludeClipRect(dc, kIndent - kGap, 0, kIndent + size.cx + kGap, size.cy);
  look::Draw(dc, frame, {CLR_INVALID, look::kLine, 8, 1});
  RestoreDC(dc, saved);
  CRect text(kIndent, 0, client.right - kIndent, size.cy);
  look::Draw(dc, text, title, GetTextColor(dc), DT_SINGLELINE);
}

}  // namespace
