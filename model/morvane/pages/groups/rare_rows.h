// Kinds of rows that only one or two tables have. The tables name them without "Row".
#pragma once

#include "model/morvane/pages/engine/row_kinds.h"

namespace morvane {

// Asks for a picture again after each choice.
class AskAgainRow : public ItemRow {
 public:
  using ItemRow::ItemRow;

 protected:
  bool Edit(Offer offer) override;
};

// The reset removes the picture. Its button is invisible.
class RemovablePictureRow : public ItemRow {
 public:
  RemovablePictureRow(CItemPage& page, const PageRow& about);

 protected:
  void Reset() override;
};

// Shows the phone's own picture, which the theme's picture covers.
class CoveredPictureRow : public ItemRow {
 public:
  CoveredPictureRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;

 private:
  const ScreenPicture m_covered;
};

// Is visible if the phone draws a background of its own behind this list.
class ListBackgroundRow : public ItemRow {
 public:
  ListBackgroundRow(CItemPage& page, const PageRow& about);
};

// The background of a sub-menu's list. Phones of 128 x 128 have another item for it.
class SubMenuBackgroundRow : public ListBackgroundRow {
 public:
  SubMenuBackgroundRow(CItemPage& page, const PageRow& about);

 protected:
  int GetControlType() const override;
};

// Is visible if the phone has a bar for date and time above its input box, with the row's text.
class DateBarRow : public ItemRow {
 public:
  DateBarRow(CItemPage& page, const PageRow& about);
};

}  // namespace morvane
