/*
 * Turns key messages into moves and presses among the controls of a dialog, and supplies the
 * window procedure of the dialog class. IsDialogMessage climbs to the outermost dialog, then
 * passes a key press to HandleKey or a character to GoToMnemonic. The list of controls is built
 * anew for each search, so controls may come and go between keys. Tab moves the focus by
 * WM_NEXTDLGCTL, which DialogProc answers, and presses end as WM_COMMAND or BM_CLICK. The id that
 * Enter presses is kept as a property of the dialog window.
 */
#include "platform/controls/dialog_keys.h"

#include <algorithm>
#include <cwchar>
#include <cwctype>
#include <map>
#include <vector>

#include "platform/controls/look.h"
#include "platform/window/input.h"

namespace {

// Visible and enabled. The dialog itself may still be hidden.
bool IsUsable(HWND control) {
  return GetWindowStyle(control) & WS_VISIBLE && IsWindowEnabled(control);
}

// Adds the controls below `parent` in the order of their creation. Containers with WS_EX_CONTROLPARENT are replaced by
// what they hold.
void Collect(HWND parent, std::vector<HWND>& controls) {
  for (HWND child = GetWindow(parent, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT)) {
    if (GetWindowExStyle(child) & WS_EX_CONTROLPARENT) {
      // A hidden or disabled container is left out with all it holds. Plain controls are listed in
      // any state; Next and GoToMnemonic check those themselves.
      if (IsUsable(child)) Collect(child, controls);
    } else {
      controls.push_back(child);
    }
  }
}

std::vector<HWND> ControlsOf(HWND dialog) {
  std::vector<HWND> controls;
  Collect(dialog, controls);
  return controls;
}

UINT CodeOf(HWND control) {
  return control ? static_cast<UINT>(SendMessage(control, WM_GETDLGCODE)) : 0;
}
bool IsPushButton(HWND control) {
  return CodeOf(control) & (DLGC_DEFPUSHBUTTON | DLGC_UNDEFPUSHBUTTON);
}

// The first usable control after (or before) `from`; at the end the search goes on at the other end. Null if there is
// none.
template <class Wanted>
HWND Next(const std::vector<HWND>& controls, HWND from, bool previous, Wanted wanted) {
  const int count = static_cast<int>(controls.size());
  // `from` may be a window inside a listed control, so IsChild finds the control that holds it.
  const auto at = std::find_if(controls.begin(), controls.end(), [&](HWND c) { return c == from || IsChild(c, from); });
  const bool known = from && at != controls.end();
  // Without a known start the search begins just outside the list: -1 steps forward to 0, and
  // `count` steps back to count - 1.
  int index = known ? static_cast<int>(at - controls.begin()) : previous ? count : -1;
  // The last of the `count` steps returns to the start, so a sole usable control is its own
  // successor. An empty list skips the loop and with it a modulo by zero.
  for (int step = 0; step < count; ++step) {
    // Adding `count` keeps the remainder from going negative: with 3 controls, going back from 0
    // gives (0 - 1 + 3) % 3 = 2.
    index = (index + (previous ? -1 : 1) + count) % count;
    const HWND control = controls[static_cast<size_t>(index)];
    if (IsUsable(control) && wanted(control)) return control;
  }
  return nullptr;
}

// A dialog inside another one that lets Tab into it shares the keys of the outermost dialog.
HWND OutermostDialog(HWND dialog) {
  while (GetWindowStyle(dialog) & WS_CHILD && GetWindowExStyle(dialog) & WS_EX_CONTROLPARENT)
    dialog = GetParent(dialog);
  return dialog;
}

HWND FindControl(HWND dialog, int id) {
  for (const HWND control : ControlsOf(dialog))
    if (GetDlgCtrlID(control) == id) return control;
  return nullptr;
}

void Press(HWND dialog, int id) {
  const HWND button = FindControl(dialog, id);
  // A disabled button swallows the key. If no control has the id, the command still reaches the
  // dialog, so Escape works without a cancel button.
  if (button && !IsWindowEnabled(button)) return;
  SendMessage(button ? GetParent(button) : dialog, WM_COMMAND, MAKEWPARAM(id, BN_CLICKED),
              reinterpret_cast<LPARAM>(button));
}

// The id that Enter presses when no push button has the focus; 0: none. Only dialogs are asked: for other windows the
// same number may be a message of their own.
int DefaultId(HWND dialog) {
  wchar_t className[8] = {};
  // A longer name is cut to 7 characters, which still differs from the 6 of DIALOG_CLASS.
  GetClassName(dialog, className, 8);
  if (wcscmp(className, DIALOG_CLASS) != 0) return 0;
  const auto answer = static_cast<DWORD>(SendMessage(dialog, DM_GETDEFID));
  // A dialog that never got DM_SETDEFID answers 0 here, and Enter then means IDOK.
  return HIWORD(answer) == DC_HASDEFID ? LOWORD(answer) : static_cast<int>(IDOK);
}

void PressDefault(HWND dialog) {
  const HWND focus = GetFocus();
  if (IsPushButton(focus) && IsChild(dialog, focus)) {
    SendMessage(focus, BM_CLICK);
  } else if (const int id = DefaultId(dialog)) {
    Press(dialog, id);
  }
}

// Goes to the control whose text marks `character` with an "&": presses a button, or focuses the control after a label.
bool GoToMnemonic(HWND dialog, wchar_t character) {
  const std::vector<HWND> controls = ControlsOf(dialog);
  for (const HWND control : controls) {
    const CString text = GetWindowText(control);
    const int at = text.Find(L'&');
    if (at < 0 || at + 1 >= text.GetLength() || !IsUsable(control)) continue;
    if (std::towlower(static_cast<wint_t>(text.GetAt(at + 1))) != std::towlower(static_cast<wint_t>(character)))
      continue;
    const UINT code = CodeOf(control);
    if (code & DLGC_BUTTON) {
      SetFocus(control);
      SendMessage(control, BM_CLICK);
    } else if (code & DLGC_STATIC) {
      const HWND next = Next(controls, control, false, [](HWND c) { return GetWindowStyle(c) & WS_TABSTOP; });
      SendMessage(dialog, WM_NEXTDLGCTL, reinterpret_cast<WPARAM>(next), TRUE);
    } else {
      continue;
    }
    return true;
  }
  return false;
}

// Focuses a control as a key does: all of its text is selected.
void Focus(HWND control) {
  if (!control) return;
  SetFocus(control);
  // A multi-line edit does not report DLGC_HASSETSEL, so it keeps its selection.
  if (CodeOf(control) & DLGC_HASSETSEL) SendMessage(control, EM_SETSEL, 0, -1);
}

const wchar_t* const kDefaultId = L"DefaultId";

LRESULT DialogProc(HWND dialog, UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case DM_SETDEFID: {
      // The id is in the low word and DC_HASDEFID in the high word, so DM_GETDEFID can return the
      // value unchanged. The flag tells a stored id 0, where Enter presses nothing, from no stored
      // id.
      SetProp(dialog, kDefaultId, reinterpret_cast<HANDLE>(uintptr_t{MAKELONG(wParam, DC_HASDEFID)}));
      for (const HWND control : ControlsOf(dialog))
        if (IsPushButton(control)) InvalidateRect(control, nullptr, TRUE);
      return TRUE;
    }
    case DM_GETDEFID:
      return reinterpret_cast<LRESULT>(GetProp(dialog, kDefaultId));
    case WM_NEXTDLGCTL:
      Focus(lParam ? reinterpret_cast<HWND>(wParam) : GetNextDlgTabItem(dialog, GetFocus(), wParam != 0));
      return 0;
    case WM_CLOSE:
      PostMessage(dialog, WM_COMMAND, IDCANCEL);
      return 0;
    case WM_ERASEBKGND: {
      const auto brush =
          reinterpret_cast<HBRUSH>(SendMessage(dialog, WM_CTLCOLORDLG, wParam, reinterpret_cast<LPARAM>(dialog)));
      if (!brush) return FALSE;
      RECT client;
      GetClientRect(dialog, &client);
      FillRect(reinterpret_cast<HDC>(wParam), &client, brush);
      return TRUE;
    }
    case WM_CTLCOLORDLG: {
      static std::map<COLORREF, HBRUSH> backgrounds;  // one for each skin
      // A brush is made once for each colour and kept, so whoever receives it must not delete it.
      HBRUSH& background = backgrounds[look::kCard];
      if (!background) background = CreateSolidBrush(look::kCard);
      return reinterpret_cast<LRESULT>(background);
    }
    default:
      return DefWindowProc(dialog, message, wParam, lParam);
  }
}

const bool registered = [] {
  WNDCLASS dialog;
  dialog.style = CS_DBLCLKS;
  dialog.lpfnWndProc = DialogProc;
  dialog.lpszClassName = DIALOG_CLASS;
  return RegisterClass(dialog);
}();

BOOL HandleKey(HWND dialog, const MSG& message) {
  // The control gets the message itself, so it can claim single keys: a multi-line edit with
  // ES_WANTRETURN claims Enter alone.
  const UINT code =
      static_cast<UINT>(SendMessage(message.hwnd, WM_GETDLGCODE, message.wParam, reinterpret_cast<LPARAM>(&message)));
  if (code & DLGC_WANTALLKEYS) return FALSE;
  switch (message.wParam) {
    case VK_TAB:
      if (code & DLGC_WANTTAB || GetKeyState(VK_CONTROL) < 0) return FALSE;
      SendMessage(dialog, WM_NEXTDLGCTL, GetKeyState(VK_SHIFT) < 0, FALSE);
      return TRUE;
    case VK_LEFT:
    case VK_UP:
    case VK_RIGHT:
    case VK_DOWN: {
      if (code & DLGC_WANTARROWS) return FALSE;
      const bool previous = message.wParam == VK_LEFT || message.wParam == VK_UP;
      const HWND next = GetNextDlgGroupItem(dialog, message.hwnd, previous);
      Focus(next);
      // The arrows choose a radio button as they reach it; other controls only get the focus.
      if (CodeOf(next) & DLGC_RADIOBUTTON) SendMessage(next, BM_CLICK);
      return TRUE;
    }
    case VK_RETURN:
      PressDefault(dialog);
      return TRUE;
    case VK_ESCAPE:
      Press(dialog, IDCANCEL);
      return TRUE;
    default:
      return FALSE;
  }
}

}  // namespace

HWND GetNextDlgTabItem(HWND dialog, HWND from, BOOL previous) {
  return Next(ControlsOf(dialog), from, previous, [](HWND control) { return GetWindowStyle(control) & WS_TABSTOP; });
}

HWND GetNextDlgGroupItem(HWND dialog, HWND from, BOOL previous) {
  const std::vector<HWND> controls = ControlsOf(dialog);
  auto first = std::find(controls.begin(), controls.end(), from);
  if (first == controls.end()) return nullptr;
  // Starts one past `from`, so that its own WS_GROUP does not end the group at once. If A and C
  // are marked in A B C D, starting from B gives the range A B. Without marks the whole list is
  // one group.
  auto last = first + 1;
  const auto beginsGroup = [](HWND control) { return GetWindowStyle(control) & WS_GROUP; };
  while (first != controls.begin() && !beginsGroup(*first)) --first;
  while (last != controls.end() && !beginsGroup(*last)) ++last;
  return Next({first, last}, from, previous, [](HWND control) { return !(CodeOf(control) & DLGC_STATIC); });
}

BOOL IsDialogMessage(HWND dialog, const MSG* message) {
  if (message->hwnd != dialog && !IsChild(dialog, message->hwnd)) return FALSE;
  dialog = OutermostDialog(dialog);
  if (message->message == WM_KEYDOWN) return HandleKey(dialog, *message);
  if (message->message != WM_CHAR && message->message != WM_SYSCHAR) return FALSE;
  const UINT wantsCharacters = DLGC_WANTCHARS | DLGC_WANTALLKEYS;
  // A typed character is a mnemonic only if the focused control does not want characters, and a
  // space never is. An "o" in an edit stays text, while Alt+O arrives as WM_SYSCHAR and passes
  // this test.
  if (message->message == WM_CHAR && (message->wParam <= L' ' || CodeOf(message->hwnd) & wantsCharacters)) return FALSE;
  return GoToMnemonic(dialog, static_cast<wchar_t>(message->wParam));
}

bool IsDefaultButton(HWND button) {
  const HWND focus = GetFocus();
  // A focused push button in the same top-level window takes Enter for itself, as in PressDefault,
  // so the stored id does not count meanwhile.
  if (IsPushButton(focus) && GetTopLevelWindow(focus) == GetTopLevelWindow(button)) return focus == button;
  return DefaultId(OutermostDialog(GetParent(button))) == GetDlgCtrlID(button);
}
