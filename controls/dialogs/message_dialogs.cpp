/*
 * Shows a short message in a skinned window that fits its text. The base class opens the dialog,
 * attaches the skin, sizes the window and centres it; the derived classes add only the way it
 * ends, by a button or by a timer. The text is kept in the object, so it can be set before the
 * window exists and is still there for the system's message box if the skin fails.
 */
#include "controls/dialogs/message_dialogs.h"

#include <algorithm>

#include "controls/base/library.h"
#include "controls/base/skin.h"
#include "platform/base/shorten.h"
#include "platform/classes/app.h"

namespace controls {

namespace {
constexpr UINT kMessageBox = 32780, kMessageHint = 32787;
// The id of the timer, not its duration.
constexpr UINT_PTR kStopTimer = 2000;
}  // namespace

// --- CDuMessageDialog

CDuMessageDialog::CDuMessageDialog(UINT id, const wchar_t* skinWindow, const CString& text, CWnd* parent)
    : CDialog(id, parent), id_(id), skinWindow_(skinWindow), text_(text), parent_(parent) {}

bool CDuMessageDialog::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(id_), dialog);
}

// Without a skin the dialog cannot open: show the system's message box.
INT_PTR CDuMessageDialog::DoModal() {
  // The result is negative if the dialog could not be created, or if OnInitDialog ended it with
  // -1. The system's box has only an OK button, so callers still get a result they know.
  const INT_PTR result = CDialog::DoModal();
  return result < 0 ? ::MessageBox(nullptr, text_, L"", MB_OK) : result;
}

BOOL CDuMessageDialog::OnInitDialog() {
  CDialog::OnInitDialog();
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, skinWindow_)) return EndDialog(-1), FALSE;
  SetMessageText(text_);
  return TRUE;
}

void CDuMessageDialog::SetMessageText(const wchar_t* text) {
  // Stored before the test for a window: a text set early is shown later by OnInitDialog.
  text_ = text;
  if (!m_hWnd) return;
  duPlugin* place = Element(L"message_text_static");
  CRect window, workArea;
  GetWindowRect(window);
  SystemParametersInfo(SPI_GETWORKAREA, 0, &workArea, 0);
  // Measuring also puts the text into its element. Only the missing room is added: if a text needs
  // 260 of a room of 200, a window of 300 grows to 360. A shorter text never makes the window
  // smaller.
  const auto sizeFor = [&](const CString& text) {  // the window's size for a text
    SetPluginText(place, text);
    const CSize needed = GetPluginTextExtent(place), room = GetPluginRect(place).Size();
    return CSize(window.Width() + std::max(0, int{needed.cx - room.cx}),
                 window.Height() + std::max(0, int{needed.cy - room.cy}));
  };
  // The outer call measures the chosen text once more, because the last text tried by Shorten need
  // not be the one it returns. This also leaves the right text in the element.
  const CSize size = sizeFor(Shorten(text_, [&](const CString& shorter) {
    const CSize size = sizeFor(shorter);
    return size.cx <= workArea.Width() && size.cy <= workArea.Height();
  }));
  SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  // Has to follow the resizing, which keeps the upper left corner in place and so moves the
  // centre.
  CenterDuWindow();
}

void CDuMessageDialog::CenterDuWindow() {
  CenterWindow(parent_ ? parent_ : AfxGetMainWnd());
}

// --- CMessageBoxDialog

BEGIN_MESSAGE_MAP(CMessageBoxDialog, CDuMessageDialog)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CMessageBoxDialog::OnDirectUiNotify)
END_MESSAGE_MAP()

CMessageBoxDialog::CMessageBoxDialog(const CString& text, CWnd* parent)
    : CDuMessageDialog(kMessageBox, L"message_box_dialog", text, parent) {}

LRESULT CMessageBoxDialog::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CMessageBoxDialog> answers[] = {
      {L"affirm_button", DU_CLICK, &CMessageBoxDialog::OnOkBtnClick},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

// --- CMessageHintDialog

BEGIN_MESSAGE_MAP(CMessageHintDialog, CDuMessageDialog)
  ON_WM_TIMER()
END_MESSAGE_MAP()

CMessageHintDialog::CMessageHintDialog(const CString& text, const CString& icon, CWnd* parent)
    : CDuMessageDialog(kMessageHint, L"message_hint_dialog", text, parent), icon_(icon) {}

BOOL CMessageHintDialog::OnInitDialog() {
  const BOOL result = CDuMessageDialog::OnInitDialog();
  SetHintIcon(icon_);
  // A time of 0 starts no timer, and the hint waits for the user.
  if (stopTime_) SetTimer(kStopTimer, static_cast<UINT>(stopTime_), nullptr);
  return result;
}

void CMessageHintDialog::SetHintIcon(const wchar_t* name) {
  SetPluginPicture(Element(L"icon_button"), name);
}

void CMessageHintDialog::OnTimer(UINT_PTR id) {
  if (id != kStopTimer) return CDuMessageDialog::OnTimer(id);
  // A window timer repeats until it is stopped.
  KillTimer(kStopTimer);
  EndDialog(IDOK);
}

}  // namespace controls
