#include "controls/dialogs/picker.h"

#include "controls/base/library.h"
#include "controls/base/look_config.h"
#include "controls/base/messages.h"

namespace controls {

namespace {

constexpr UINT kEmptyPopup = 8262;
enum : UINT { kColourTab = 11001, kFileTab, kClose = 11004 };
constexpr int kBand = 46, kRound = 16;

}  // namespace

BEGIN_MESSAGE_MAP(CContainerDlgNew, CDialog)
  ON_WM_CLOSE()
  ON_BN_CLICKED(kClose, &CContainerDlgNew::OnClose)
  ON_MESSAGE(WM_PICKER_SELOK, &CContainerDlgNew::OnSelOk)
  ON_MESSAGE(WM_PICKER_SELCANCEL, &CContainerDlgNew::OnSelCancel)
  ON_MESSAGE(WM_PICKER_COLOR_CHANGE, &CContainerDlgNew::OnColorChange)
  ON_MESSAGE(WM_FILEBROWSE_OK, &CContainerDlgNew::OnFileSelOk)
  ON_MESSAGE(WM_FILEBROWSE_CANCEL, &CContainerDlgNew::OnSelCancel)
  ON_WM_ERASEBKGND()
  ON_WM_NCHITTEST()
  ON_WM_SIZE()
END_MESSAGE_MAP()

CContainerDlgNew::CContainerDlgNew(const PictureRequest& request, CWnd* owner)
    : mode_(kFile), owner_(owner), request_(request) {}

CContainerDlgNew::CContainerDlgNew(COLORREF colour, CWnd* owner, bool allowTransparent)
    : mode_(kColour),
      owner_(owner),
      colour_(colour),
      colourPage_(std::make_unique<CTabCustom>(colour, allowTransparent)) {}

// --- Opening

bool CContainerDlgNew::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kEmptyPopup), dialog);
}

BOOL CContainerDlgNew::CreateIn(CWnd* host) {
  DialogTemplate dialog;
  return GetTemplate(dialog) && CreateIndirect(dialog, host);
}

BOOL CContainerDlgNew::OnInitDialog() {
  CDialog::OnInitDialog();
  CreateTab();
  CreateCloseButton();
  if (mode_ == kColour) {
    if (colourPage_->Create(this)) ShowPage(colourPage_.get());
  } else if (filePage_.Create(*this, {0, kBand}, request_)) {
    ShowPage(filePage_.GetPage());
  }
  return FALSE;
}

void CContainerDlgNew::CreateTab() {
  const bool file = mode_ == kFile;
  tab_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(0, 0, 120, kBand), this, file ? kFileTab : kColourTab);
  tab_.InitButton(9205, 9206, 9204, LoadDllString(file ? 64011 : 64012), L"微软雅黑", RGB(92, 92, 92),
                  RGB(255, 255, 255), 22);
  tab_.SetHoverStyle(1);
  tab_.SetTextShadow(1);
  tab_.SetBackground(RGB(238, 238, 238));
  tab_.SetSelectOutside(1);
}

void CContainerDlgNew::CreateCloseButton() {
  closeButton_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(0, 0, 40, 20), this, kClose);
  closeButton_.SetImages(9270, 9269, 9268);
  closeButton_.SetBackground(ParseRGBString(CConfigParser::GetThemePtr()->GetSysBtn().strShadowColor));
}

// The picker is as large as its page and the band above it.
void CContainerDlgNew::ShowPage(CWnd* page) {
  CRect size;
  page->GetClientRect(size);
  SetWindowPos(nullptr, 0, 0, size.Width(), size.Height() + kBand, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  page->SetWindowPos(nullptr, 0, kBand, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
}

// --- The end

// The page with the focus has seen the keys before.
BOOL CContainerDlgNew::PreTranslateMessage(MSG* message) {
  if (message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE)) {
    return End(IDCANCEL), TRUE;
  }
  return CDialog::PreTranslateMessage(message);
}

LRESULT CContainerDlgNew::OnSelOk(WPARAM colour, LPARAM) {
  colour_ = static_cast<COLORREF>(colour);
  End(IDOK);
  return 1;
}

void CContainerDlgNew::End(int result) {
  CWnd* host = GetParent();
  EndDialog(result);
  if (hosted_) host->SendMessage(WM_COMMAND, static_cast<WPARAM>(result));
}

LRESULT CContainerDlgNew::OnColorChange(WPARAM, LPARAM colour) {
  if (owner_) owner_->SendMessage(WM_PICKER_COLOR_CHANGE, 0, colour);
  return 1;
}

// --- The band

BOOL CContainerDlgNew::OnEraseBkgnd(CDC* dc) {
  CRect client;
  GetClientRect(client);
  dc->FillSolidRect(client, GetSysColor(COLOR_WINDOW));
  PictureId(9205).Get().Draw(*dc, 0, 0, client.Width(), kBand);
  if (mode_ == kFile) PictureId(9263).Get().Draw(*dc, 120, 0);
  return TRUE;
}

// Every free spot of it moves the picker.
LRESULT CContainerDlgNew::OnNcHitTest(CPoint) {
  return HTCAPTION;
}

void CContainerDlgNew::OnSize(UINT, int cx, int cy) {
  SetWindowRgn(CreateRoundRectRgn(0, 0, cx + 1, cy + 1, kRound, kRound), TRUE);
  if (!closeButton_.m_hWnd) return;
  closeButton_.SetWindowPos(nullptr, cx - 40, 0, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// --- The host

void CTransparentDlg::SetContainerDlg(UINT, int open, const CSize& requiredSize, const int& maxFileSize, int check,
                                      const wchar_t* defaultExtension, const wchar_t* fileName, DWORD,
                                      const wchar_t* filter, CWnd* owner, bool) {
  Host(std::make_unique<CContainerDlgNew>(
      PictureRequest{open, requiredSize, maxFileSize, check, defaultExtension, fileName, filter}, owner));
}

void CTransparentDlg::SetColorDialog(COLORREF colour, CWnd* owner, UINT, bool allowTransparent) {
  Host(std::make_unique<CContainerDlgNew>(colour, owner, allowTransparent));
}

void CTransparentDlg::Host(std::unique_ptr<CContainerDlgNew> picker) {
  picker_ = std::move(picker);
  picker_->SetShadow(1);
}

BOOL CTransparentDlg::OnInitDialog() {
  CTransparentParentDlg::OnInitDialog();
  picker_->CreateIn(this);
  return FALSE;
}

}  // namespace controls
