#include "platform/classes/message_box.h"

#include <algorithm>

#include "platform/classes/app.h"
#include "platform/classes/titled_dialog.h"
#include "platform/controls/look.h"

namespace {

struct Button {
  int id;
  const wchar_t* text;
};
constexpr Button kOk = {IDOK, L"确定"}, kCancel = {IDCANCEL, L"取消"}, kYes = {IDYES, L"是(&Y)"},
                 kNo = {IDNO, L"否(&N)"}, kAbort = {IDABORT, L"放弃(&A)"}, kRetry = {IDRETRY, L"重试(&R)"},
                 kIgnore = {IDIGNORE, L"忽略(&I)"}, kTryAgain = {IDTRYAGAIN, L"重试(&T)"},
                 kContinue = {IDCONTINUE, L"继续(&C)"};

std::vector<Button> ButtonsOf(UINT type) {
  switch (type & MB_TYPEMASK) {
    case MB_OKCANCEL:
      return {kOk, kCancel};
    case MB_ABORTRETRYIGNORE:
      return {kAbort, kRetry, kIgnore};
    case MB_YESNOCANCEL:
      return {kYes, kNo, kCancel};
    case MB_YESNO:
      return {kYes, kNo};
    case MB_RETRYCANCEL:
      return {kRetry, kCancel};
    case MB_CANCELTRYCONTINUE:
      return {kCancel, kTryAgain, kContinue};
    default:
      return {kOk};
  }
}

class MessageDialog final : public CTitledDialog {
 public:
  MessageDialog(HWND owner, const CString& text, const CString& caption, UINT type)
      : CTitledDialog(0u, CWnd::FromHandle(owner)), text_(text), caption_(caption), type_(type) {}

 private:
  BOOL OnInitDialog() override;
  void OnCancel() override;
  afx_msg void OnButton(UINT id) { EndDialog(static_cast<int>(id)); }
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

  const CString text_, caption_;
  const UINT type_;
  CRect sign_;
};

BEGIN_MESSAGE_MAP(MessageDialog, CTitledDialog)
  ON_WM_PAINT()
  ON_COMMAND(IDCANCEL, &MessageDialog::OnCancel)
  ON_COMMAND_RANGE(IDOK, IDCONTINUE, &MessageDialog::OnButton)
END_MESSAGE_MAP()

CSize Measure(const CString& text, int width) {
  const HDC dc = CreateCompatibleDC(nullptr);
  SelectObject(dc, look::DefaultFont());
  CRect rect(0, 0, width, 0);
  DrawText(dc, text, -1, rect, DT_CALCRECT | DT_WORDBREAK | DT_NOPREFIX);
  DeleteDC(dc);
  return rect.Size();
}

BOOL MessageDialog::OnInitDialog() {
  constexpr int kEdge = 24, kGap = 20, kSign = 32, kButtonHeight = 30, kLeastButton = 84, kWidest = 420, kLeast = 300;
  SetWindowText(caption_);

  const std::vector<Button> buttons = ButtonsOf(type_);
  int buttonWidth = kLeastButton;
  for (const Button& button : buttons) buttonWidth = std::max<int>(buttonWidth, Measure(button.text, 0).cx + 2 * kGap);
  const int row = static_cast<int>(buttons.size()) * (buttonWidth + kGap) - kGap;

  const CSize text = Measure(text_, kWidest);
  const int textLeft = type_ & MB_ICONMASK ? kEdge + kSign + 16 : kEdge;
  const int width = std::max({textLeft + int{text.cx} + kEdge, row + 2 * kEdge, kLeast});
  const int top = kHeading + 12;
  const int textHeight = std::max<int>(text.cy, type_ & MB_ICONMASK ? kSign : 0);
  const int buttonTop = top + textHeight + kEdge;
  sign_ = CRect(kEdge, top, kEdge + kSign, top + kSign);

  const int textTop = top + (textHeight - text.cy) / 2;
  Add(L"STATIC", text_, SS_NOPREFIX, CRect(textLeft, textTop, textLeft + text.cx, textTop + text.cy), -1);
  int left = (width - row) / 2;
  for (const Button& button : buttons) {
    const CRect place({left, buttonTop}, CSize(buttonWidth, kButtonHeight));
    Add(L"BUTTON", button.text, WS_TABSTOP | BS_PUSHBUTTON, place, button.id);
    left += buttonWidth + kGap;
  }
  CTitledDialog::OnInitDialog();
  Resize({width, buttonTop + kButtonHeight + kEdge});

  const size_t first = std::min<size_t>((type_ & MB_DEFMASK) / MB_DEFBUTTON2, buttons.size() - 1);
  SetDefID(static_cast<UINT>(buttons[first].id));
  GetDlgItem(buttons[first].id)->SetFocus();
  return FALSE;
}

// Escape and the close button: nothing where a choice must be made.
void MessageDialog::OnCancel() {
  if (::GetDlgItem(m_hWnd, IDCANCEL)) {
    EndDialog(IDCANCEL);
  } else if ((type_ & MB_TYPEMASK) == MB_OK) {
    EndDialog(IDOK);
  }
}

void MessageDialog::OnPaint() {
  const struct {
    UINT icon;
    look::Sign sign;
    COLORREF colour;
  } icons[] = {
      {MB_ICONHAND, look::Sign::kCross, look::kWarm},
      {MB_ICONQUESTION, look::Sign::kQuestion, look::kAccent},
      {MB_ICONEXCLAMATION, look::Sign::kBang, look::kAmber},
      {MB_ICONINFORMATION, look::Sign::kInformation, look::kAccent},
  };
  CPaintDC dc(this);
  for (const auto& entry : icons) {
    if (entry.icon != (type_ & MB_ICONMASK)) continue;
    look::Draw(dc, sign_, {entry.colour, CLR_INVALID, sign_.Width() / 2.0, 1});
    look::Draw(dc, sign_, entry.sign, look::kCard, 20);
  }
}

}  // namespace

int MessageBox(HWND owner, const wchar_t* text, const wchar_t* caption, UINT type) {
  return static_cast<int>(MessageDialog(owner, text, caption, type).DoModal());
}

int AfxMessageBox(const wchar_t* text, UINT type, UINT) {
  const CWnd* main = AfxGetMainWnd();
  const CString program = GetModuleFileName(nullptr);
  const CString caption = main ? GetWindowText(main->m_hWnd) : program.Mid(program.ReverseFind(L'\\') + 1);
  return MessageBox(nullptr, text, caption, type);
}

int AfxMessageBox(UINT textId, UINT type, UINT help) {
  CString text;
  text.LoadString(textId);
  return AfxMessageBox(text, type, help);
}
