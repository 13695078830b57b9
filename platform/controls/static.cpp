// STATIC: a label. With SS_NOTIFY it can be clicked.
#include "platform/controls/control.h"

using namespace standard;

namespace {

// A label whose style decides how its text is aligned and wrapped, and whether the mouse notices
// it.
class Static final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  void Paint(HDC dc) override;
  DWORD Kind() const { return Style() & SS_TYPEMASK; }
};

const bool registered = Register<Static>(L"STATIC");

LRESULT Static::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_GETDLGCODE:
      return DLGC_STATIC;
    case WM_NCHITTEST:
      // Without SS_NOTIFY the mouse goes through to the window beneath, so the label gets no
      // clicks to report.
      return Style() & SS_NOTIFY ? HTCLIENT : HTTRANSPARENT;
    case WM_LBUTTONDOWN:
      Notify(STN_CLICKED);
      return 0;
    case WM_SETTEXT: {
      // Now: the UI thread may be waiting for the worker that has set this text.
      const LRESULT result = Control::Handle(message, wParam, lParam);
      UpdateWindow(window);
      return result;
    }
    default:
      return Control::Handle(message, wParam, lParam);
  }
}

void Static::Paint(HDC dc) {
  const CRect client = Client();
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, look::kText);
  // The default colour is set before this call, so that the parent can replace it. Without a brush
  // the background stays as it is.
  if (const HBRUSH background = ApplyParentColours(dc, WM_CTLCOLORSTATIC)) FillRect(dc, &client, background);

  UINT format = Kind() == SS_CENTER ? DT_CENTER : Kind() == SS_RIGHT ? DT_RIGHT : DT_LEFT;
  // DT_VCENTER works for single lines only, so SS_CENTERIMAGE gives up wrapping.
  format |= Style() & SS_CENTERIMAGE ? DT_VCENTER | DT_SINGLELINE : DT_WORDBREAK;
  if (Style() & SS_NOPREFIX) format |= DT_NOPREFIX;
  // Comes after the parent's colours, so that a disabled label is faint whatever they are.
  if (!IsEnabled()) SetTextColor(dc, look::kFaint);
  CRect area = client;
  DrawText(dc, Text(), -1, area, format);
}

}  // namespace
