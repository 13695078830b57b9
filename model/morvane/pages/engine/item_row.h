// A row of an item page: items of the theme that share a picture or a colour, with the controls to change them. This is
// the ordinary row; the other kinds derive from it.
#pragma once

#include <optional>

#include "model/morvane/pages/engine/item_edit.h"
#include "model/morvane/pages/engine/item_field.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/import/page_services.h"

namespace morvane {

class CItemPage;

class ItemRow {
 public:
  ItemRow(CItemPage& page, const PageRow& about);
  ItemRow(const ItemRow&) = delete;
  ItemRow& operator=(const ItemRow&) = delete;
  virtual ~ItemRow() = default;

  const PageRow& GetAbout() const { return m_about; }
  ItemField* GetField(const CString& key, ValuePart part) const;  // null if the field shows another item
  bool Highlight(CPoint screen) const;  // marks the item on the phone; false: another row is at this point

  virtual void Show(const ThemeItems& items);  // `items`: all of the row's category
  virtual bool OnCommand(int id, int code);    // false: the command is for another row
  virtual void SelectIcon(int icon) {}         // the user has clicked an icon on the phone

  // While a picker is open, the phone shows what is selected there.
  virtual void PreviewColor(const CString& color);
  virtual void PreviewPicture(const CString& path);

 protected:
  virtual bool Edit(Offer offer);  // true if the phone has to be redrawn
  virtual void Reset();
  virtual void OnEdited() {}  // called after each edit that was not cancelled
  virtual int GetControlType() const { return m_about.controlType; }
  virtual const CString& GetShownKey() const { return m_keys.front(); }  // of the item in the field

  void Hide() const;
  void ShowPicture(const CString& path);  // clears the field if there is no such file
  ThemeItems GetItems() const;            // of the row's category
  void Write(const std::vector<CString>& keys, const CString& value, ValuePart part);

  // These return nothing if the user cancels, or if nothing changes.
  CString AskForColor();
  CString AskForPicture(Offer offer);                                 // the path of the stored picture
  std::string AskForPicture(Offer offer, const PictureNeeds& needs);  // the file itself

  CItemPage& m_page;
  PageRow m_about;
  std::vector<CString> m_keys;
  CString m_imageId;
  ItemField* m_field = nullptr;    // null for rows with a button only
  std::optional<ItemEdit> m_edit;  // while a picker is open
};

// The tables use it to name the class of a row.
template <class Row>
std::unique_ptr<ItemRow> MakeRow(CItemPage& page, const PageRow& about) {
  return std::make_unique<Row>(page, about);
}

}  // namespace morvane
