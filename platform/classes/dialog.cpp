/*
 * Builds dialog windows from templates and runs them, modal or modeless. Both ways meet in
 * CreateFrom, which makes a hidden window, adds the controls and then sends WM_INITDIALOG, so that
 * a dialog is complete before it shows. DoModal and CreateIndirect hand the work to the window
 * thread's mailbox. RunModal then pumps messages until EndDialog sets `ended_`, the window is gone
 * or the pump stops.
 */
#include "platform/classes/dialog.h"

#include <cwchar>
#include <map>

#include "platform/classes/app.h"
#include "platform/controls/dialog_keys.h"
#include "platform/controls/look.h"
#include "platform/gdi/font.h"
#include "platform/window/message_queue.h"

IMPLEMENT_DYNAMIC(CDialog, CWnd)

BEGIN_MESSAGE_MAP(CDialog, CWnd)
  ON_MESSAGE(WM_INITDIALOG, &CDialog::HandleInitDialog)
  ON_COMMAND(IDOK, &CDialog::OnOK)
  ON_COMMAND(IDCANCEL, &CDialog::OnCancel)
END_MESSAGE_MAP()

namespace {

bool LoadTemplate(const wchar_t* name, DialogTemplate& dialog) {
  return ReadDialog(GetResource(AfxFindResourceHandle(name, RT_DIALOG), name, RT_DIALOG), dialog);
}

HWND DefaultOwner() {
  const CWnd* main = AfxGetMainWnd();
  return main ? GetLastActivePopup(main->m_hWnd) : GetActiveWindow();
}

// The font of a template, whose size is in points. Fonts are never deleted, since there are only a few. A template that
// names the system's own face gets the font of all other controls.
HFONT FontOf(const DialogTemplate& dialog) {
  const CString& face = dialog.fontName;
  // Eight characters are compared, so "MS Shell Dlg" and "MS Shell Dlg 2" both match.
  if (face.IsEmpty() || face.Left(8) == L"MS Shell" || face == L"MS Sans Serif") return look::DefaultFont();
  static auto& fonts = *new std::map<std::pair<CString, int>, HFONT>;
  // The first request for a face and size inserts a null handle, which the last line fills through
  // the reference. If creation fails, the null stays and the next call tries again.
  HFONT& font = fonts[{face, dialog.fontSize}];
  if (font) return font;
  LOGFONT description;
  wcsncpy(description.lfFaceName, face, std::size(description.lfFaceName) - 1);
  // Points become pixels at 96 per inch: 9 points are 9 * 96 / 72 = 12 pixels.
  description.lfHeight = gdi::LineHeight(face, dialog.fontSize * 96 / 72.0);
  return font = CreateFontIndirect(&description);
}

// Place and size are rounded separately.
CRect PlaceOf(const DialogItem& item) {
  // Equal widths thus give equal pixels wherever the item is. With x 5 and width 5 the width is
  // 7.5, rounded to 8; converting the right edge instead would give 15 - 8 = 7.
  return {DialogToPixels(CRect(item.x, item.y, 0, 0)).TopLeft(),
          DialogToPixels(CRect(0, 0, item.width, item.height)).Size()};
}

HWND AddControl(HWND dialog, const DialogItem& item, HFONT font) {
  const CRect rect = PlaceOf(item);
  CREATESTRUCT create;
  create.hInstance = AfxGetInstanceHandle();
  create.hwndParent = dialog;
  // For a child window the menu field carries the control's number.
  create.hMenu = reinterpret_cast<HMENU>(static_cast<intptr_t>(item.id));
  create.style = item.style | WS_CHILD;
  create.dwExStyle = item.exStyle;
  create.lpszClass = item.className;
  create.lpszName = item.text;
  create.x = rect.left, create.y = rect.top, create.cx = rect.Width(), create.cy = rect.Height();
  const HWND control = CreateWindowEx(create);
  if (control) SendMessage(control, WM_SETFONT, reinterpret_cast<WPARAM>(font), FALSE);
  // The control is asked whether it is a button, because the low style bits mean other things
  // elsewhere: the value of BS_DEFPUSHBUTTON is ES_CENTER in an edit.
  if (control && SendMessage(control, WM_GETDLGCODE) & DLGC_BUTTON && (item.style & BS_TYPEMASK) == BS_DEFPUSHBUTTON) {
    SendMessage(dialog, DM_SETDEFID, static_cast<WPARAM>(item.id));
  }
  return control;
}

}  // namespace

CRect DialogToPixels(const RECT& units) {
  // MulDiv rounds to the nearest pixel: 100 units down are 162.5 pixels and become 163.
  return {MulDiv(units.left, 6, 4), MulDiv(units.top, 13, 8), MulDiv(units.right, 6, 4), MulDiv(units.bottom, 13, 8)};
}

CDialog::CDialog(const wchar_t* name, CWnd* parent) : parent_(parent) {
  // `name` may be a number packed into a pointer, so this test has to come before it is read as
  // text.
  if (IS_INTRESOURCE(name)) {
    id_ = static_cast<UINT>(reinterpret_cast<uintptr_t>(name));
  } else {
    name_ = name;
  }
}

bool CDialog::GetTemplate(DialogTemplate& dialog) const {
  return LoadTemplate(name_.IsEmpty() ? MAKEINTRESOURCE(id_) : name_.c_str(), dialog);
}

// --- Creation

BOOL CDialog::Create(const wchar_t* name, CWnd* parent) {
  DialogTemplate dialog;
  return LoadTemplate(name, dialog) && CreateIndirect(dialog, parent);
}

BOOL CDialog::CreateIndirect(const DialogTemplate& dialog, CWnd* parent) {
  if (!parent) parent = AfxGetMainWnd();
  BOOL created = FALSE;
  MessageQueue::OfWindowThread()->mailbox->Run([&] {
    created = CreateFrom(dialog, parent ? parent->m_hWnd : nullptr);
    if (created && dialog.style & WS_VISIBLE) ShowWindow(SW_SHOW);
  });
  return created;
}

BOOL CDialog::CreateFrom(const DialogTemplate& dialog, HWND parent) {
  const CRect place = PlaceOf(dialog);
  const wchar_t* className = dialog.className.IsEmpty() ? DIALOG_CLASS : dialog.className.c_str();
  if (!CreateEx(dialog.exStyle, className, dialog.text, dialog.style & ~WS_VISIBLE, place.left, place.top,
                place.Width(), place.Height(), parent, nullptr)) {
    return FALSE;
  }
  // Kept in a local, since a WM_INITDIALOG handler may destroy the window and `m_hWnd` can't be
  // relied on afterwards.
  const HWND window = m_hWnd;
  const HFONT font = FontOf(dialog);
  SendMessage(WM_SETFONT, reinterpret_cast<WPARAM>(font), FALSE);
  for (const DialogItem& item : dialog.items) {
    // One control that can't be made fails the whole dialog, and the half-built window is removed.
    if (!AddControl(window, item, font)) return DestroyWindow(), FALSE;
  }

  CRect before, after;
  // Compared after WM_INITDIALOG: a handler that moved, resized or showed the window keeps its
  // placement, otherwise it is centred.
  GetWindowRect(before);
  const HWND first = ::GetNextDlgTabItem(window, nullptr, FALSE);
  const bool takesFocus = SendMessage(WM_INITDIALOG, reinterpret_cast<WPARAM>(first)) != 0;
  if (!IsWindow(window)) return FALSE;
  if (GetStyle() & WS_CHILD) return TRUE;
  GetWindowRect(after);
  if (before == after && !IsWindowVisible()) CenterWindow();
  // Sent as a message rather than set with SetFocus, so that the default button follows the focus.
  if (takesFocus) SendMessage(WM_NEXTDLGCTL, reinterpret_cast<WPARAM>(first), TRUE);
  return TRUE;
}

LRESULT CDialog::HandleInitDialog(WPARAM, LPARAM) {
  return OnInitDialog();
}

BOOL CDialog::OnInitDialog() {
  UpdateData(FALSE);
  return TRUE;
}

// --- The modal loop

INT_PTR CDialog::DoModal() {
  int result = -1;
  MessageQueue::OfWindowThread()->mailbox->Run([&] { result = RunModal(); });
  return result;
}

int CDialog::RunModal() {
  DialogTemplate dialog;
  if (!GetTemplate(dialog)) return -1;
  dialog.style = (dialog.style & ~WS_CHILD) | WS_POPUP;
  const HWND owner = parent_ && parent_->m_hWnd ? GetTopLevelWindow(parent_->m_hWnd) : DefaultOwner();

  result_ = -1;
  ended_ = false;
  // Set after the two resets, because EndDialog looks at `modal_` first: a result it stores from
  // another thread can't be overwritten by them.
  modal_ = true;
  // An owner that was already disabled, say by an outer dialog, must not be enabled at the end.
  const bool ownerWasEnabled = owner && ::IsWindowEnabled(owner);
  if (ownerWasEnabled) ::EnableWindow(owner, FALSE);
  if (CreateFrom(dialog, owner)) {
    const HWND window = m_hWnd;
    if (!ended_) ShowWindow(SW_SHOW);
    while (!ended_ && IsWindow(window) && AfxPumpMessage()) {
    }
  }
  // The owner is enabled before the dialog goes; otherwise the desktop could activate another program.
  if (ownerWasEnabled) ::EnableWindow(owner, TRUE);
  DestroyWindow();
  modal_ = false;
  return result_;
}

void CDialog::EndDialog(int result) {
  const HWND window = m_hWnd;
  if (!modal_) {
    ::ShowWindow(window, SW_HIDE);
    return;
  }
  // Stored before `ended_`, so that the loop finds the new result once it sees the flag.
  result_ = result;
  ended_ = true;
  ::PostMessage(window, WM_NULL);  // wakes the modal loop; if another thread has called, this object may be gone now
}

void CDialog::OnOK() {
  if (UpdateData(TRUE)) EndDialog(IDOK);
}
void CDialog::OnCancel() {
  EndDialog(IDCANCEL);
}

BOOL CDialog::PreTranslateMessage(MSG* message) {
  return IsDialogMessage(m_hWnd, message);
}

// --- Data exchange

void DDX_Control(CDataExchange* exchange, int id, CWnd& control) {
  // UpdateData may run many times; a member that is already attached is left alone.
  if (!control.m_hWnd && !control.SubclassDlgItem(static_cast<UINT>(id), exchange->m_pDlgWnd)) exchange->Fail();
}
