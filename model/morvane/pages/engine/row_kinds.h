// Kinds of rows that follow from a key or a word in the tables.
#pragma once

#include "controls/widgets/my_list_box.h"
#include "model/morvane/pages/engine/item_row.h"
#include "model/morvane/pages/engine/original_value.h"
#include "model/morvane/pages/engine/screen_picture.h"
#include "model/morvane/pages/widgets/check.h"

namespace morvane {

class FontRow : public ItemRow {
 public:
  using ItemRow::ItemRow;

 protected:
  bool Edit(Offer offer) override;
};

// One picture that is cut into a part for each item. The field shows the last part.
class PartsRow : public ItemRow {
 public:
  using ItemRow::ItemRow;

 protected:
  bool Edit(Offer offer) override;
  const CString& GetShownKey() const override { return m_keys.back(); }
};

// A list of the launcher's icons, and the picture of the selected one.
class LauncherIconsRow : public ItemRow {
 public:
  LauncherIconsRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;
  bool OnCommand(int id, int code) override;
  void SelectIcon(int icon) override;

 protected:
  int GetControlType() const override;

 private:
  controls::CMyListBox& m_icons;
  int m_icon = 0;  // the selected one
};

// A picture of the phone's own screen, which is no item of the theme.
class ScreenRow : public ItemRow {
 public:
  ScreenRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;
  void PreviewPicture(const CString& path) override { m_picture.SetPath(path); }

 protected:
  bool Edit(Offer offer) override;
  void Reset() override { m_picture.Reset(); }

  ScreenPicture m_picture;
};

// The colour of a border that can be off, with a check box. Pure blue stands for no border; the next tick restores the
// former colour.
class BorderRow : public ItemRow {
 public:
  BorderRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;
  bool OnCommand(int id, int code) override;

 protected:
  void Reset() override;  // restores a filler's border only
  void OnEdited() override;

 private:
  CString GetColor() const;
  void SetColor(const CString& color);
  void ShowTick();

  CCheck m_tick;
  OriginalValue m_original;
  CString m_color;  // for the next tick
};

}  // namespace morvane
