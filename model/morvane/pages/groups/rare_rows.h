// Rows that a single table or two have. The tables name them without "Row".
#pragma once

#include "model/morvane/pages/engine/row_kinds.h"

namespace morvane {

// After the picture or colour it asks for a picture again.
class AskAgainRow : public ItemRow {
 public:
  using ItemRow::ItemRow;

 protected:
  bool Edit(Offer offer) override;
};

// Its reset removes the picture. The button is never seen.
class RemovablePictureRow : public ItemRow {
 public:
  RemovablePictureRow(CItemPage& page, const PageRow& about);

 protected:
  void Reset() override;
};

// Shows the picture of the phone's screen, which the theme's covers.
class CoveredPictureRow : public ItemRow {
 public:
  CoveredPictureRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;

 private:
  const ScreenPicture m_covered;
};

// Is seen if the phone draws a background of its own behind this list.
class ListBackgroundRow : public ItemRow {
 public:
  ListBackgroundRow(CItemPage& page, const PageRow& about);
};

// That of a sub-menu. Phones of 128 x 128 have another item for it.
class SubMenuBackgroundRow : public ListBackgroundRow {
 public:
  SubMenuBackgroundRow(CItemPage& page, const PageRow& about);

 protected:
  int GetControlType() const override;
};

// Is seen if the phone has a bar for date and time above its input box.
class DateBarRow : public ItemRow {
 public:
  DateBarRow(CItemPage& page, const PageRow& about);
};

}  // namespace morvane
