#include "platform/classes/titled_dialog.h"

#include "platform/controls/look.h"

namespace {
constexpr int kClose = 0xF060, kCloseSize = 28, kRound = 20;
}

IMPLEMENT_DYNAMIC(CTitledDialog, CDialog)

BEGIN_MESSAGE_MAP(CTitledDialog, CDialog)
  ON_WM_ERASEBKGND()
  ON_WM_NCHITTEST()
  ON_WM_SIZE()
  ON_WM_DRAWITEM()
  ON_COMMAND(kClose, &CTitledDialog::OnCancel)
END_MESSAGE_MAP()

bool CTitledDialog::GetTemplate(DialogTemplate& dialog) const {
  if (!CDialog::GetTemplate(dialog)) dialog.style = WS_POPUP;
  dialog.style &= ~WS_CAPTION;  // the dialog draws its own
  return true;
}

BOOL CTitledDialog::OnInitDialog() {
  if (Heading()) Add(L"BUTTON", L"", BS_OWNERDRAW, CRect(), kClose);
  PlaceCloseButton();
  return CDialog::OnInitDialog();
}

HWND CTitledDialog::Add(const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect, int id) {
  CREATESTRUCT create;
  create.hwndParent = m_hWnd;
  create.hMenu = reinterpret_cast<HMENU>(static_cast<intptr_t>(id));
  create.style = style | WS_CHILD | WS_VISIBLE;
  create.lpszClass = className;
  create.lpszName = text;
  create.x = rect.left, create.y = rect.top;
  create.cx = rect.right - rect.left, create.cy = rect.bottom - rect.top;
  return CreateWindowEx(create);
}

void CTitledDialog::Resize(CSize size) {
  SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  CenterWindow();
}

void CTitledDialog::EnableCloseButton(bool isEnabled) {
  ::EnableWindow(::GetDlgItem(m_hWnd, kClose), isEnabled);
}

void CTitledDialog::PlaceCloseButton() {
  constexpr int kMargin = (kHeading - kCloseSize) / 2;
  CRect client;
  GetClientRect(client);
  ::MoveWindow(::GetDlgItem(m_hWnd, kClose), client.right - kCloseSize - kMargin, kMargin, kCloseSize, kCloseSize);
}

void CTitledDialog::OnSize(UINT, int cx, int cy) {
  if (Heading()) SetWindowRgn(CreateRoundRectRgn(0, 0, cx + 1, cy + 1, kRound, kRound), TRUE);
  PlaceCloseButton();
}

BOOL CTitledDialog::OnEraseBkgnd(CDC* dc) {
  CRect client;
  GetClientRect(client);
  if (!Heading()) {
    look::Draw(*dc, client, {look::kCard, CLR_INVALID, 0, 1});
    return TRUE;
  }
  look::DrawSky(*dc, client, kHeading);
  look::Draw(*dc, client, {CLR_INVALID, look::kEdge, kRound / 2.0, 1});
  CString title;
  GetWindowText(title);
  dc->SelectObject(CFont::FromHandle(look::TitleFont()));
  look::Draw(*dc, CRect(20, 0, client.right - kHeading, kHeading), title, look::kInk,
             DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX | DT_END_ELLIPSIS);
  return TRUE;
}

// The heading can be dragged to move the dialog.
LRESULT CTitledDialog::OnNcHitTest(CPoint screen) {
  ScreenToClient(&screen);
  return screen.y < Heading() ? HTCAPTION : HTCLIENT;
}

void CTitledDialog::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  if (id != kClose) return CDialog::OnDrawItem(id, item);
  const bool disabled = item->itemState & ODS_DISABLED;
  const bool warm = !disabled && item->itemState & (ODS_SELECTED | ODS_HOTLIGHT);
  if (warm) look::Draw(item->hDC, item->rcItem, {look::kWarm, CLR_INVALID, 6, 1});
  look::Draw(item->hDC, item->rcItem, look::Icon::kCross,
             disabled ? look::kFaint
             : warm   ? look::kCard
                      : look::kIcon,
             16);
}
