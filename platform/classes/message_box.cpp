/*
 * Shows a message box as a modal dialog that is laid out around its text. Both forms of
 * AfxMessageBox end in MessageBox, which runs a MessageDialog. Its OnInitDialog measures the text
 * and the captions, creates the controls and sizes the window; OnPaint later draws the icon in the
 * rectangle that was set there. The id of a button is also the result of the dialog, so
 * GetMessageBoxButtons settles both what is shown and what a click returns.
 */
#include "platform/classes/message_box.h"

#include <algorithm>

#include "platform/base/shorten.h"
#include "platform/classes/app.h"
#include "platform/classes/titled_dialog.h"
#include "platform/controls/look.h"
#include "platform/files/path.h"

namespace {

const wchar_t* CaptionOf(int button) {
  switch (button) {
    case IDCANCEL:
      return L"取消";
    case IDYES:
      return L"是(&Y)";
    case IDNO:
      return L"否(&N)";
    case IDABORT:
      return L"放弃(&A)";
    case IDRETRY:
      return L"重试(&R)";
    case IDIGNORE:
      return L"忽略(&I)";
    case IDTRYAGAIN:
      return L"重试(&T)";
    case IDCONTINUE:
      return L"继续(&C)";
    default:
      return L"确定";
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
  CRect icon_;
};

// IDCANCEL also lies in the range from IDOK to IDCONTINUE. The first entry that fits is taken, so
// its own entry has to stand before the range, or OnCancel would be passed over.
BEGIN_MESSAGE_MAP(MessageDialog, CTitledDialog)
  ON_WM_PAINT()
  ON_COMMAND(IDCANCEL, &MessageDialog::OnCancel)
  ON_COMMAND_RANGE(IDOK, IDCONTINUE, &MessageDialog::OnButton)
END_MESSAGE_MAP()

CSize Measure(const CString& text, int width) {
  const HDC dc = CreateCompatibleDC(nullptr);
  SelectObject(dc, look::DefaultFont());
  CRect rect(0, 0, width, 0);
  // DT_CALCRECT draws nothing and fits the rectangle to the text instead. With DT_NOPREFIX an
  // ampersand counts as a character, in button captions too.
  DrawText(dc, text, -1, rect, DT_CALCRECT | DT_WORDBREAK | DT_NOPREFIX);
  DeleteDC(dc);
  return rect.Size();
}

BOOL MessageDialog::OnInitDialog() {
  constexpr int kEdge = 24, kGap = 20, kIcon = 32, kButtonHeight = 30, kMinButton = 84, kMaxText = 420, kMinWidth = 300;
  SetWindowText(caption_);

  const std::vector<int> buttons = GetMessageBoxButtons(type_);
  int buttonWidth = kMinButton;
  // All buttons get the width of the widest caption plus 20 on both sides, but at least 84.
  for (const int id : buttons) buttonWidth = std::max<int>(buttonWidth, Measure(CaptionOf(id), 0).cx + 2 * kGap);
  // There is one gap fewer than there are buttons: three of the least width take 3 * 104 - 20 =
  // 292.
  const int row = static_cast<int>(buttons.size()) * (buttonWidth + kGap) - kGap;

  const int textLeft = type_ & MB_ICONMASK ? kEdge + kIcon + 16 : kEdge;
  const int top = kHeading + 12;
  CRect desk;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &desk, 0);
  // Takes the margins, the heading, the icon and the button row off the work area. The rest is the
  // limit against which Shorten tests the text, so that the buttons stay on the screen.
  desk.DeflateRect(textLeft, top, kEdge, kEdge + kButtonHeight + kEdge);
  const CString shown = Shorten(text_, [&](const CString& shorter) {
    const CSize size = Measure(shorter, kMaxText);
    return size.cx <= desk.Width() && size.cy <= desk.Height();
  });
  const CSize text = Measure(shown, kMaxText);
  // A text 100 wide beside an icon needs 72 + 100 + 24 = 196 and a single button 84 + 48 = 132, so
  // that box gets the least width, 300.
  const int width = std::max({textLeft + int{text.cx} + kEdge, row + 2 * kEdge, kMinWidth});
  const int textHeight = std::max<int>(text.cy, type_ & MB_ICONMASK ? kIcon : 0);
  const int buttonTop = top + textHeight + kEdge;
  icon_ = CRect(kEdge, top, kEdge + kIcon, top + kIcon);

  // A text lower than the icon is centred beside it: one 16 high starts (32 - 16) / 2 = 8 further
  // down.
  const int textTop = top + (textHeight - text.cy) / 2;
  Add(L"STATIC", shown, SS_NOPREFIX, CRect(textLeft, textTop, textLeft + text.cx, textTop + text.cy), -1);
  int left = (width - row) / 2;
  for (const int id : buttons) {
    const CRect place({left, buttonTop}, CSize(buttonWidth, kButtonHeight));
    Add(L"BUTTON", CaptionOf(id), WS_TABSTOP | BS_PUSHBUTTON, place, id);
    left += buttonWidth + kGap;
  }
  CTitledDialog::OnInitDialog();
  Resize({width, buttonTop + kButtonHeight + kEdge});

  // MB_DEFBUTTON3 gives 0x200 / 0x100 = 2, the third button. A number past the end falls back to
  // the last one; the list is never empty, so the subtraction cannot wrap.
  const size_t first = std::min<size_t>((type_ & MB_DEFMASK) / MB_DEFBUTTON2, buttons.size() - 1);
  SetDefID(static_cast<UINT>(buttons[first]));
  GetDlgItem(buttons[first])->SetFocus();
  // FALSE says that the focus is already set; TRUE would let the dialog choose another control.
  return FALSE;
}

// For Escape and the close button. They do nothing if the user has to choose.
void MessageDialog::OnCancel() {
  // With MB_YESNO there is no such button and the type is not MB_OK, so the box stays open.
  if (::GetDlgItem(m_hWnd, IDCANCEL)) {
    EndDialog(IDCANCEL);
  } else if ((type_ & MB_TYPEMASK) == MB_OK) {
    EndDialog(IDOK);
  }
}

void MessageDialog::OnPaint() {
  const struct {
    UINT type;
    look::Icon icon;
    COLORREF colour;
  } icons[] = {
      {MB_ICONHAND, look::Icon::kCross, look::kWarm},
      {MB_ICONQUESTION, look::Icon::kQuestion, look::kAccent},
      {MB_ICONEXCLAMATION, look::Icon::kBang, look::kAmber},
      {MB_ICONINFORMATION, look::Icon::kInformation, look::kAccent},
  };
  // Needed even if no icon is drawn: it validates the window, which would otherwise keep getting
  // WM_PAINT.
  CPaintDC dc(this);
  for (const auto& entry : icons) {
    if (entry.type != (type_ & MB_ICONMASK)) continue;
    // The coloured ground comes first, because the sign is drawn over it in the same rectangle.
    look::Draw(dc, icon_, {entry.colour, CLR_INVALID, icon_.Width() / 2.0, 1});
    look::Draw(dc, icon_, entry.icon, look::kCard, 20);
  }
}

}  // namespace

std::vector<int> GetMessageBoxButtons(UINT type) {
  // Flags for the icon and the default button are masked out. MB_OK and values without a case,
  // such as 7, give the single OK button.
  switch (type & MB_TYPEMASK) {
    case MB_OKCANCEL:
      return {IDOK, IDCANCEL};
    case MB_ABORTRETRYIGNORE:
      return {IDABORT, IDRETRY, IDIGNORE};
    case MB_YESNOCANCEL:
      return {IDYES, IDNO, IDCANCEL};
    case MB_YESNO:
      return {IDYES, IDNO};
    case MB_RETRYCANCEL:
      return {IDRETRY, IDCANCEL};
    case MB_CANCELTRYCONTINUE:
      return {IDCANCEL, IDTRYAGAIN, IDCONTINUE};
    default:
      return {IDOK};
  }
}

int MessageBox(HWND owner, const wchar_t* text, const wchar_t* caption, UINT type) {
  return static_cast<int>(MessageDialog(owner, text, caption, type).DoModal());
}

int AfxMessageBox(const wchar_t* text, UINT type, UINT) {
  const CWnd* main = AfxGetMainWnd();
  const CString caption = main ? GetWindowText(main->m_hWnd) : NameOf(GetModuleFileName(nullptr));
  return MessageBox(nullptr, text, caption, type);
}

int AfxMessageBox(UINT textId, UINT type, UINT help) {
  CString text;
  text.LoadString(textId);
  return AfxMessageBox(text, type, help);
}
