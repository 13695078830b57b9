#include "platform/controls/control.h"

#include <unordered_map>

using namespace standard;

namespace {
// For the UI thread only.
std::unordered_map<HWND, std::shared_ptr<Control>>& Controls() {
  static auto& controls = *new std::unordered_map<HWND, std::shared_ptr<Control>>;
  return controls;
}
}  // namespace

LRESULT standard::ControlProcedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam, MakeControl make) {
  auto& entry = Controls()[window];
  if (!entry) entry = make(window);
  const std::shared_ptr<Control> control = entry;  // a handler may destroy its own window
  const LRESULT result = control->Handle(message, wParam, lParam);
  if (message == WM_NCDESTROY) Controls().erase(window);
  return result;
}

LRESULT Control::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_PAINT: {
      PAINTSTRUCT paint;
      const HDC dc = BeginPaint(window, &paint);
      SelectObject(dc, Font());
      Paint(dc);
      EndPaint(window, &paint);
      return 0;
    }
    case WM_ERASEBKGND:
      return TRUE;  // Paint also draws the background
    case WM_SETFONT:
      font_ = reinterpret_cast<HFONT>(wParam);
      if (LOWORD(lParam)) Repaint();
      return 0;
    case WM_GETFONT:
      return reinterpret_cast<LRESULT>(font_);
    case WM_SETTEXT: {
      const LRESULT result = DefWindowProc(window, message, wParam, lParam);
      Repaint();
      return result;
    }
    case WM_ENABLE:
      Repaint();
      return 0;
    default:
      return DefWindowProc(window, message, wParam, lParam);
  }
}

CRect Control::Client() const {
  CRect client;
  GetClientRect(window, client);
  return client;
}

bool Control::CaptureAndFocus() const {
  SetCapture(window);
  SetFocus(window);
  return GetCapture() == window;
}

void Control::UseOwnFrame() {
  framed_ = Style() & WS_BORDER || GetWindowExStyle(window) & WS_EX_CLIENTEDGE;
  SetWindowStyle(window, Style() & ~WS_BORDER);
  SetWindowExStyle(window, GetWindowExStyle(window) & ~WS_EX_CLIENTEDGE);
}

void Control::PaintField(HDC dc, HBRUSH background, COLORREF usual) const {
  const CRect client = Client();
  if (background) {
    CRect inside = client;
    if (framed_) inside.DeflateRect(1, 1);
    FillRect(dc, inside, background);
  }
  const COLORREF plain = background ? CLR_INVALID : IsEnabled() ? usual : look::kSoft;
  if (framed_) {
    const bool focused = HasFocus();
    look::Draw(dc, client, {plain, focused ? look::kAccent : look::kEdge, 6, focused ? 2.0 : 1.0});
  } else if (!background) {
    look::Draw(dc, client, {plain, CLR_INVALID, 0, 1});
  }
}

void Control::Notify(UINT code) const {
  SendMessage(Parent(), WM_COMMAND, MAKEWPARAM(Id(), code), reinterpret_cast<LPARAM>(window));
}

void Control::LetOwnerDraw(DRAWITEMSTRUCT item, bool selected) const {
  item.CtlID = static_cast<UINT>(Id());
  item.itemAction = ODA_DRAWENTIRE;
  if (selected) item.itemState |= ODS_SELECTED;
  if (HasFocus() && item.CtlType != ODT_LISTBOX) item.itemState |= ODS_FOCUS;
  if (!IsEnabled()) item.itemState |= ODS_DISABLED;
  item.hwndItem = window;
  const int saved = SaveDC(item.hDC);
  SendMessage(Parent(), WM_DRAWITEM, item.CtlID, reinterpret_cast<LPARAM>(&item));
  RestoreDC(item.hDC, saved);
}

HBRUSH Control::ApplyParentColours(HDC dc, UINT message) const {
  return reinterpret_cast<HBRUSH>(
      SendMessage(Parent(), message, reinterpret_cast<WPARAM>(dc), reinterpret_cast<LPARAM>(window)));
}
