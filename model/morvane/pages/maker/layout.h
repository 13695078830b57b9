// Places the rows of a page below each other. Rows of different states have the same place.
#pragma once

#include <QMap>
#include <QRect>
#include <QString>
#include <vector>

#include "skins/draw/table.h"

namespace pages {

struct Control {
  int id;
  QString kind, text, style;  // as in a resource script
  QRect place;                // in dialog units: 4 are 6 pixels across, 8 are 13 down
};

class Layout {
 public:
  void AddGroup(const draw::Row& row, int id);
  void AddRadio(const draw::Row& row, int id, bool hidden);
  // The ids of caption, value, button, reset, size and list; 0: none. Without a state the row is always visible.
  void AddItem(const draw::Row& row, const std::vector<int>& ids, const QString& state, bool hidden);

  void AddEdit(const draw::Row& row, const std::vector<int>& ids);  // in place of a value; no list
  void AddTick(const draw::Row& row, int id);                       // in the next row, at the place of a button
  void AddDropButton(const draw::Row& row, int id);                 // in a row of its own

  std::vector<Control> TakeControls();  // call it last
  int GetHeight() const { return bottom_ + 7; }

 private:
  void Add(const draw::Row& row, const Control& control);
  int Begin(int height, const QString& state = {});  // the top of the next row
  void CloseGroup();

  std::vector<Control> controls_;
  int bottom_ = 7;             // of the rows so far
  int statesBegin_ = 0;        // the top of the rows that depend on a state
  QMap<QString, int> states_;  // the top of the next row for each state
  int group_ = -1;             // the group box that is still open, as its index in `controls_`
  int radioRight_ = 0;         // of the last radio button, if the next one may stand beside it
  int radioTop_ = 0;
};

}  // namespace pages
