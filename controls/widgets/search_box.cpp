/*
 * Builds a search field from a painted picture and a transparent edit control on top of it. The
 * edit sends its parent each text that differs from the last one; the box answers by repainting,
 * as it does when the edit gains or loses the focus. OnPaint then decides from focus and text
 * whether to show the frame, the hint or neither.
 */
#include "controls/widgets/search_box.h"

#include <utility>

#include "controls/base/caption.h"
#include "controls/base/erase_before_paint.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/library.h"
#include "controls/base/messages.h"
#include "platform/controls/look.h"

namespace controls {

namespace {
constexpr UINT kEdit = 8800, kPicture = 7202, kHint = 32804;
constexpr int kFontHeight = 18;
}  // namespace

BEGIN_MESSAGE_MAP(CSearchEdit, CEdit)
  ON_WM_CREATE()
  ON_WM_CTLCOLOR_REFLECT()
  ON_CONTROL_REFLECT(EN_CHANGE, &CSearchEdit::OnEnChange)
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CSearchBox, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
  ON_WM_SETFOCUS()
  ON_CONTROL(EN_SETFOCUS, kEdit, &CSearchBox::OnEditFocus)
  ON_CONTROL(EN_KILLFOCUS, kEdit, &CSearchBox::OnEditFocus)
  ON_MESSAGE(WM_SEARCH_TEXT_CHANGED, &CSearchBox::OnEditText)
END_MESSAGE_MAP()

// --- CSearchEdit

int CSearchEdit::OnCreate(CREATESTRUCT* create) {
  if (CEdit::OnCreate(create) == -1) return -1;
  SetFont(GetSharedFont(kFontHeight));
  return 0;
}

// Ignores Ctrl+Shift, which switches input methods.
BOOL CSearchEdit::PreTranslateMessage(MSG* message) {
  const bool isShift = message->message == WM_KEYDOWN && message->wParam == VK_SHIFT;
  // A negative GetKeyState means that the key is down. TRUE swallows the Shift press before the
  // edit sees it.
  return (isShift && GetKeyState(VK_CONTROL) < 0) || CEdit::PreTranslateMessage(message);
}

// No background, or its corners would cover the round end of the field.
HBRUSH CSearchEdit::CtlColor(CDC* dc, UINT) {
  dc->SetBkMode(TRANSPARENT);
  dc->SetTextColor(RGB(255, 0, 0));
  return static_cast<HBRUSH>(GetStockObject(NULL_BRUSH));
}

void CSearchEdit::OnEnChange() {
  CString text = ::GetWindowText(m_hWnd);
  // text_ is replaced before the message is sent, so a handler that changes the text again is
  // compared with the current one. Setting the same text twice is reported once.
  if (std::exchange(text_, text) == text) return;
  GetParent()->SendMessage(WM_SEARCH_TEXT_CHANGED, reinterpret_cast<WPARAM>(&text));
}

// --- CSearchBox

int CSearchBox::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  CRect client;
  GetClientRect(client);
  // Leaves the left 25 pixels to the picture. In a box of 188 x 25 the edit spans 25 to 186 across
  // and 4 to 24 down.
  edit_.Create(WS_CHILD | WS_VISIBLE | ES_AUTOHSCROLL, CRect(25, 4, client.right - 2, client.bottom - 1), this, kEdit);
  return 0;
}

void CSearchBox::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  PictureId(kPicture).Get().Draw(dc, 0, 0);
  CRect client;
  GetClientRect(client);
  if (GetFocus() == &edit_) {
    look::Draw(dc, client, {CLR_INVALID, look::kAccent, client.Height() / 2.0, 2});
  } else if (GetEditText().IsEmpty()) {
    CRect hint;
    // The edit's own text rectangle, converted to the box's coordinates, puts the hint where typed
    // text would begin.
    edit_.GetRect(hint);
    edit_.MapWindowPoints(this, hint);
    DrawCaption(&dc, LoadDllString(kHint), GetSharedFont(kFontHeight), look::kQuiet, hint, DT_SINGLELINE);
  }
}

}  // namespace controls
