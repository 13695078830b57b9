/*
 * Implements a button that opens a list of entries and shows the chosen one as its text. A click
 * reaches CListWnd::Toggle, which sizes the popup, unrolls it and gives the focus to the list
 * inside. Mouse and keyboard choices all end in CListWnd::Choose, which closes the popup and calls
 * OnSelectionChange; that sets the button's text and posts WM_CTRL_SELCHANGE. Leaving the list in
 * another way restores the entry chosen before. The entries live in the list box, so they can be
 * added only after Create.
 */
#include "controls/widgets/drop_button.h"

#include <algorithm>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/closing_press.h"
#include "controls/base/dialog_place.h"
#include "controls/base/look_config.h"
#include "controls/base/messages.h"
#include "controls/base/nine_patch.h"
#include "controls/widgets/list_scroll_bar.h"
#include "controls/widgets/unrolling_wnd.h"
#include "platform/controls/look.h"

namespace controls {

// --- The open list

// Draws a frame around the entry under the mouse.
class CDropList : public CListBox {
 public:
  // Drawing, hit testing and the popup's height all count on this one value.
  static constexpr int kRowHeight = 24;

  explicit CDropList(CListWnd& owner) : owner_(owner) {}
  void DrawItem(DRAWITEMSTRUCT* item) override;
  void MeasureItem(MEASUREITEMSTRUCT* item) override { item->itemHeight = kRowHeight; }

 protected:
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnKeyDown(UINT key, UINT repeat, UINT flags);
  // Lets Return and Escape reach OnKeyDown; a dialog would otherwise take them for its default and
  // cancel buttons.
  afx_msg UINT OnGetDlgCode() { return DLGC_WANTALLKEYS; }
  afx_msg void OnKillFocus(CWnd* next);
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  DECLARE_MESSAGE_MAP()

 private:
  int RowAt(CPoint point) const;  // −1: none

  CListWnd& owner_;
  // −1 until the mouse has been over an entry, and again once the list has lost the focus.
  int hovered_ = -1;
  CBrush background_;
};

class CListWnd : public UnrollingWnd {
 public:
  explicit CListWnd(CDropButton& button) : button_(button) {}
  BOOL Create();
  void Toggle();
  void Choose(int index);
  void Close();  // without choosing an entry
  void LoseFocus(CWnd* next);

  CDropList list{*this};

 protected:
  // The default handling of WM_CLOSE would destroy the window, which is needed again for the next
  // opening.
  afx_msg void OnClose() { Close(); }
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CRect PlaceOfButton() const;

  CDropButton& button_;
  // Declared after `list`, because members are initialised in this order and the bar takes the
  // list.
  CMyVertScrollBarInDllForListBox bar_{list};
  int former_ = -1;  // the chosen entry before the list opened
  ClosingPress closingPress_;
};

BEGIN_MESSAGE_MAP(CListWnd, UnrollingWnd)
  ON_WM_CLOSE()
  ON_WM_PAINT()
END_MESSAGE_MAP()

BOOL CListWnd::Create() {
  // LBS_HASSTRINGS makes the owner-drawn list keep the texts itself, which GetText and FindString
  // need.
  constexpr DWORD kList = WS_CHILD | WS_VISIBLE | LBS_NOTIFY | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS;
  return UnrollingWnd::Create(&button_) && list.Create(kList, CRect(), this, 4) &&
         bar_.Create(WS_CHILD, CRect(), this, 5);
}

CRect CListWnd::PlaceOfButton() const {
  CRect place;
  button_.GetWindowRect(place);
  return place;
}

void CListWnd::Toggle() {
  if (IsWindowVisible()) return Close();
  // A press on the button takes the focus from the open list and so closes it. The click that
  // follows must not open it again.
  if (closingPress_.HandleClick()) return;
  constexpr int kHighest = 146, kStep = 8, kBarStrip = 15;
  const CRect button = PlaceOfButton();
  const int rows = list.GetCount() * CDropList::kRowHeight;
  // Three entries take 72 pixels and give a height of 76. Seven would take 168 and get 146, as
  // does an empty list.
  const CSize size(button.Width(), rows > 0 && rows < kHighest ? rows + 4 : kHighest);

  former_ = list.GetCurSel();
  list.MoveWindow(1, 1, size.cx - 2, size.cy - 2);
  const bool needsBar = bar_.isNeeded();
  // Makes room for the bar: with a button 150 wide the list shrinks from 148 to 134 and ends at
  // 135, and the bar begins at 136.
  if (needsBar) list.MoveWindow(1, 1, size.cx - 1 - kBarStrip, size.cy - 2);
  bar_.MoveWindow(size.cx - kBarStrip + 1, 2, bar_.kWidth, size.cy - 4);
  bar_.ShowWindow(needsBar ? SW_SHOWNA : SW_HIDE);
  Unroll(button, !button_.dropDown_, size, kStep);
  // The list needs the focus to receive keys, and losing it is what closes the popup.
  list.SetFocus();
}

void CListWnd::Choose(int index) {
  if (index < 0 || index >= list.GetCount()) return;
  // former_ has to change before Close, which selects former_ again and would undo the choice. An
  // index out of range has been turned away above, so −1 from a failed search changes nothing.
  list.SetCurSel(former_ = index);
  Close();
  button_.OnSelectionChange(index);
}

void CListWnd::Close() {
  if (!IsWindowVisible()) return;
  list.SetCurSel(former_);
  // Read before hiding, which can move the focus. When another window already has it, the button
  // does not take it back.
  const bool hadFocus = GetFocus() == &list;
  ShowWindow(SW_HIDE);
  // This makes the list lose the focus, but the popup is hidden by now, so LoseFocus returns at
  // once.
  if (hadFocus) button_.SetFocus();
}

void CListWnd::LoseFocus(CWnd* next) {
  if (!IsWindowVisible()) return;
  closingPress_.OnFocusLost(next, PlaceOfButton());
  Close();
}

void CListWnd::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  // The whole area gets the edge colour first and the inside is painted over it, which leaves a
  // frame one pixel wide. The list begins at (1, 1) and does not cover it.
  dc.FillSolidRect(client, look::kEdge);
  client.DeflateRect(1, 1);
  dc.FillSolidRect(client, look::kCard);
}

// --- The entries of the list

BEGIN_MESSAGE_MAP(CDropList, CListBox)
  ON_WM_MOUSEMOVE()
  ON_WM_LBUTTONUP()
  ON_WM_KEYDOWN()
  ON_WM_GETDLGCODE()
  ON_WM_KILLFOCUS()
  ON_WM_CTLCOLOR_REFLECT()
END_MESSAGE_MAP()

HBRUSH CDropList::CtlColor(CDC*, UINT) {
  background_.CreateSolidBrush(ParseRGBString(CConfigParser::GetThemePtr()->GetDropListInfo().strNormalBgColor));
  return background_;
}

void CDropList::DrawItem(DRAWITEMSTRUCT* item) {
  const int index = static_cast<int>(item->itemID);
  // Windows can ask for item −1 when an owner-drawn list is empty.
  if (index < 0 || index >= GetCount()) return;
  const dropListConfig look = CConfigParser::GetThemePtr()->GetDropListInfo();
  const bool selected = item->itemState & ODS_SELECTED;
  CDC* const dc = CDC::FromHandle(item->hDC);
  CRect row = item->rcItem;
  dc->FillSolidRect(row, ParseRGBString(selected ? look.strSelectedBgColor : look.strNormalBgColor));
  if (index == hovered_) {
    CBrush frame(look::kAccentHover);
    dc->FrameRect(row, &frame);
  }
  CString text;
  GetText(index, text);
  row.left += 4;
  DrawCaption(dc, text, GetSharedFont(look.nFontSize, FW_NORMAL, look.strFontType),
              ParseRGBString(selected ? look.strSelectedTextColor : look.strNormalTextColor), row,
              DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
}

int CDropList::RowAt(CPoint point) const {
  CRect client;
  GetClientRect(client);
  // With entry 2 at the top, y = 50 gives 2 + 50 / 24 = 4. The space below the last entry gives a
  // number too high and so −1.
  const int row = GetTopIndex() + point.y / kRowHeight;
  return client.PtInRect(point) && row < GetCount() ? row : -1;
}

// Only a click changes the selection, not the mouse over a row.
void CDropList::OnMouseMove(UINT, CPoint point) {
  const int row = RowAt(point);
  // Over empty space the frame stays on the last entry the mouse was on.
  if (row >= 0 && std::exchange(hovered_, row) != row) Invalidate();
}

void CDropList::OnLButtonUp(UINT flags, CPoint point) {
  // Asked before the base class releases the capture. A release without a press in the list, such
  // as one begun on the button, chooses nothing.
  const bool wasPressedHere = GetCapture() == this;
  CListBox::OnLButtonUp(flags, point);
  if (wasPressedHere) owner_.Choose(RowAt(point));
}

void CDropList::OnKeyDown(UINT key, UINT repeat, UINT flags) {
  // The arrow keys move the selection within the open list, and Return makes it final. Escape goes
  // back to former_.
  if (key == VK_RETURN) return owner_.Choose(GetCurSel());
  if (key == VK_ESCAPE) return owner_.Close();
  CListBox::OnKeyDown(key, repeat, flags);
}

void CDropList::OnKillFocus(CWnd* next) {
  CListBox::OnKillFocus(next);
  hovered_ = -1;
  owner_.LoseFocus(next);
}

// --- The button

BEGIN_MESSAGE_MAP(CDropButton, CImageButton)
  ON_WM_MOVE()
  ON_WM_DESTROY()
  ON_WM_KEYDOWN()
  ON_WM_GETDLGCODE()
END_MESSAGE_MAP()

CDropButton::CDropButton() : listWnd_(std::make_unique<CListWnd>(*this)) {}
// Stands here because unique_ptr needs the full definition of CListWnd to delete it.
CDropButton::~CDropButton() = default;

BOOL CDropButton::Create(CRect rect, CWnd* parent, int id, int dropDown) {
  dropDown_ = dropDown != 0;
  // The button comes first, since the popup is created with the button's window.
  return CButton::Create(L"", WS_CHILD | WS_VISIBLE | WS_TABSTOP | BS_OWNERDRAW, rect, parent, static_cast<UINT>(id)) &&
         listWnd_->Create();
}

BOOL CDropButton::CreateFormButton(UINT id, CWnd* dialog, int dropDown) {
  const auto place = TakeDialogPlace(dialog, id);
  return place && Create(place->rect, dialog, static_cast<int>(id), dropDown);
}

void CDropButton::AddString(const wchar_t* text) {
  listWnd_->list.AddString(text);
}
int CDropButton::InsertString(int index, const wchar_t* text) {
  return listWnd_->list.InsertString(index, text);
}
int CDropButton::DeleteString(int index) {
  return listWnd_->list.DeleteString(index);
}
int CDropButton::FindString(int after, const wchar_t* text) const {
  return listWnd_->list.FindString(after, text);
}
int CDropButton::GetCount() const {
  return listWnd_->list.GetCount();
}
int CDropButton::GetCurSel() const {
  return listWnd_->list.GetCurSel();
}
CListBox* CDropButton::GetList() const {
  return &listWnd_->list;
}

// Takes the same path as a click on an entry, so the parent is notified too, even if the entry was
// chosen already.
int CDropButton::SetCurSel(int index) {
  const int former = GetCurSel();
  listWnd_->Choose(index);
  return former;
}

int CDropButton::SelectString(int after, const wchar_t* text) {
  const int index = FindString(after, text);
  listWnd_->Choose(index);
  // Without a match this is LB_ERR, and the selection stays.
  return index;
}

void CDropButton::OnSelectionChange(int index) {
  CString text;
  listWnd_->list.GetText(index, text);
  // The window text is where DrawState finds the caption.
  SetWindowText(text);
  Invalidate();
  GetParent()->PostMessage(WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
}

BOOL CDropButton::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  if (message == WM_COMMAND && HIWORD(wParam) == BN_CLICKED) listWnd_->Toggle();
  return CImageButton::OnChildNotify(message, wParam, lParam, result);
}

// Closes the list, or it would stay at the old place.
void CDropButton::OnMove(int x, int y) {
  CImageButton::OnMove(x, y);
  listWnd_->Close();
}

void CDropButton::OnDestroy() {
  listWnd_->DestroyWindow();  // it belongs to the main window, which may live on
  CImageButton::OnDestroy();
}

// The up and down keys choose an entry without opening the list.
void CDropButton::OnKeyDown(UINT key, UINT repeat, UINT flags) {
  if (key == VK_UP && GetCurSel() > 0) return void(SetCurSel(GetCurSel() - 1));
  // With nothing chosen GetCurSel is −1, so the first entry follows. After the last entry Choose
  // ignores the index.
  if (key == VK_DOWN) return void(SetCurSel(GetCurSel() + 1));
  CImageButton::OnKeyDown(key, repeat, flags);
}

void CDropButton::DrawState(CDC* dc, const CRect& client, State state) {
  constexpr UINT kFace = 7104, kArrowAside = 7102, kArrowDown = 7103;
  const dropButtonConfig style = CConfigParser::GetThemePtr()->GetDropButtonInfo();
  NinePatch::FromMarks(PictureId(kFace).Get()).Draw(*dc, client);
  if (state != State::kNormal) look::Draw(*dc, client, {CLR_INVALID, look::kAccentHover, 5.5, 1});

  const CImage arrow = PictureId(dropDown_ ? kArrowDown : kArrowAside).Get();
  // An arrow higher than the button is squeezed to its height. Otherwise it is centred: 12 pixels
  // in 30 begin at 9.
  const int height = std::min(arrow.GetHeight(), client.Height()), left = client.left + 5;
  arrow.Draw(*dc, left, (client.Height() - height) / 2, arrow.GetWidth(), height);

  CString text;
  GetWindowText(text);
  DrawCaption(dc, text, GetSharedFont(style.nFontSize, FW_NORMAL, style.strFontType),
              ParseRGBString(style.strButtonText),
              CRect(left + arrow.GetWidth() + 8, client.top, client.right, client.bottom),
              DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX | DT_END_ELLIPSIS);
}

}  // namespace controls
