/*
 * Works out where the controls of a page stand, from calls in the order of the table's rows. Begin
 * claims the height of a row and moves `bottom_`, InRow centres a control in the row, and Add
 * stores it and guards the ids. Hidden controls and tick boxes claim no height and stand where the
 * next row may go. TakeControls closes the open group and hands the list over.
 */
#include "model/morvane/pages/maker/layout.h"

#include <algorithm>
#include <utility>

namespace pages {
namespace {

// All controls of a row have the same height, so that they are rounded to the same pixels.
constexpr int kRow = 30, kRadioRow = 20, kHeight = 15;
constexpr int kCaption = 19, kValue = 125, kButton = 229, kReset = 267, kSize = 309;
constexpr int kCaptionWidth = 99, kValueWidth = 93, kButtonWidth = 32, kSizeWidth = 73;

// A height of 15 in a row of 30 starts 7 below the row's top, and so does 16, as the half is
// rounded down.
QRect InRow(int top, int left, int width, int height = kHeight, int row = kRow) {
  return {left, top + (row - height) / 2, width, height};
}

// An estimate in dialog units: "ab中" gives 5 + 5 + 9 = 19.
int MeasureText(const QString& text) {
  int width = 0;
  for (const QChar character : text) width += character.unicode() < 0x2E80 ? 5 : 9;
  return width;
}

}  // namespace

// Only equal captions may share an id.
void Layout::Add(const draw::Row& row, const Control& control) {
  for (const Control& other : controls_) {
    if (other.id != control.id) continue;
    if (other.kind == control.kind && other.text == control.text && other.place.left() == control.place.left()) return;
    row.Fail(QString("control %1 has another job already").arg(control.id));
  }
  controls_.push_back(control);
}

int Layout::Begin(int height, const QString& state) {
  // Any row claimed here ends a run of radio buttons. AddRadio sets the value again after its own
  // call.
  radioRight_ = 0;
  if (state.isEmpty()) {
    states_.clear();
    return std::exchange(bottom_, bottom_ + height);
  }
  if (states_.isEmpty()) statesBegin_ = bottom_;
  // A new state starts where the run of state rows began. From 52, two rows of state A take 52 and
  // 82, the first row of B takes 52 again, and the next row without a state goes to 112, below the
  // longest.
  const int top = states_.value(state, statesBegin_);
  states_[state] = top + height;
  bottom_ = std::max(bottom_, top + height);
  return top;
}

void Layout::CloseGroup() {
  if (group_ < 0) return;
  // A group at 7 with one row of 30 below its own 15 has its rows end at 52. The box gets its
  // bottom at 54, a height of 48, and the next row starts at 59.
  controls_[group_].place.setBottom(bottom_ + 2);
  bottom_ += 2 + 5;
  group_ = -1;
}

void Layout::AddGroup(const draw::Row& row, int id) {
  CloseGroup();
  const int top = Begin(15);
  Add(row, {id, "BUTTON", row["caption"], "BS_GROUPBOX", QRect(8, top, 383, 0)});
  group_ = static_cast<int>(controls_.size()) - 1;
}

void Layout::AddRadio(const draw::Row& row, int id, bool hidden) {
  if (hidden) {
    Add(row,
        {id, "BUTTON", row["caption"], "BS_AUTORADIOBUTTON | NOT WS_VISIBLE", InRow(bottom_, kCaption, kCaptionWidth)});
    return;
  }
  // With captions of 18 units the first button is 35 wide, from 19 to 54, and the next one starts
  // at 75 in the same row. WS_GROUP at the first makes the buttons of the run switch each other
  // off.
  const bool isFirst = radioRight_ == 0;
  const int left = isFirst ? kCaption : radioRight_ + 21;
  if (isFirst) radioTop_ = Begin(kRadioRow);
  const int width = 17 + MeasureText(row["caption"]);
  Add(row, {id, "BUTTON", row["caption"], QString("BS_AUTORADIOBUTTON") + (isFirst ? " | WS_GROUP" : ""),
            InRow(radioTop_, left, width, kHeight, kRadioRow)});
  radioRight_ = left + width;
}

void Layout::AddItem(const draw::Row& row, const std::vector<int>& ids, const QString& state, bool hidden) {
  int top = hidden ? bottom_ : Begin(ids[5] ? 3 * kRow : kRow, state);
  if (ids[5]) {  // the list's frame and scroll bar need room, too
    Add(row, {ids[5], "LISTBOX", "", "LBS_NOTIFY | LBS_OWNERDRAWFIXED | LBS_HASSTRINGS",
              InRow(top, kCaption + 2, 83, 74, 3 * kRow)});
    top += kRow;  // the picture is beside the middle of the list
  }
  const QString shown = hidden ? " | NOT WS_VISIBLE" : "";  // as in all resource scripts
  const QString size = row["size"].isEmpty() ? "" : "(" + row["size"] + ")";
  const bool isNumber = row["key"].endsWith("_integer");
  const Control value = isNumber ? Control{ids[1], "EDIT", "", "ES_AUTOHSCROLL | ES_NUMBER | WS_BORDER" + shown,
                                           InRow(top, kValue, 43, 16)}
                                 : Control{ids[1], "STATIC", "", "SS_NOTIFY" + shown, InRow(top, kValue, kValueWidth)};
  // Without a value the caption may use its place, too: 229 - 19 - 5 = 205 units, which leaves 5
  // before the button.
  const int captionWidth = ids[1] ? kCaptionWidth : kButton - kCaption - 5;
  const Control controls[] = {
      {ids[0], "STATIC", row["caption"], "SS_NOPREFIX | SS_CENTERIMAGE" + shown, InRow(top, kCaption, captionWidth)},
      value,
      {ids[2], "BUTTON", "导入", "BS_OWNERDRAW" + shown, InRow(top, kButton, kButtonWidth)},
      {ids[3], "BUTTON", "恢复", "BS_OWNERDRAW" + shown, InRow(top, kReset, kButtonWidth)},
      {ids[4], "STATIC", size, "SS_NOPREFIX | SS_CENTERIMAGE" + shown, InRow(top, kSize, kSizeWidth)},
  };
  for (const Control& control : controls)
    if (control.id) Add(row, control);
}

void Layout::AddEdit(const draw::Row& row, const std::vector<int>& ids) {
  const int top = Begin(kRow);
  // Unlike in AddItem, an id of 0 is not skipped, and two of them would clash in Add.
  Add(row, {ids[0], "STATIC", row["caption"], "SS_NOPREFIX | SS_CENTERIMAGE", InRow(top, kCaption, kCaptionWidth)});
  Add(row, {ids[1], "EDIT", "", "ES_AUTOHSCROLL | WS_BORDER | WS_TABSTOP", InRow(top, kValue, kValueWidth, 16)});
  Add(row, {ids[4], "STATIC", row["size"], "SS_NOPREFIX | SS_CENTERIMAGE", InRow(top, kSize, kSizeWidth)});
}

void Layout::AddTick(const draw::Row& row, int id) {
  // Does not move `bottom_`, so it has to come before the item whose row it shares.
  Add(row, {id, "BUTTON", "", "BS_AUTOCHECKBOX", InRow(bottom_, kButton, 11, 10)});
}

// As wide as a list with its frame.
void Layout::AddDropButton(const draw::Row& row, int id) {
  Add(row, {id, "BUTTON", "", "BS_OWNERDRAW", InRow(Begin(kRow), kCaption, 87, 17)});
}

std::vector<Control> Layout::TakeControls() {
  // Must happen before GetHeight is asked, as closing the last group adds 7 units to `bottom_`.
  CloseGroup();
  return std::move(controls_);
}

}  // namespace pages
