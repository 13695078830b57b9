// Any page of theme items: makes the controls of its table, shows the items, and answers every button.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "controls/widgets/caption_button.h"
#include "controls/widgets/group_box.h"
#include "controls/widgets/my_list_box.h"
#include "controls/widgets/zolt_static.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/pages/dialogs/base_dialog.h"
#include "model/morvane/pages/engine/border_tick.h"
#include "model/morvane/pages/engine/item_field.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/engine/screen_page.h"
#include "model/morvane/pages/engine/screen_picture.h"
#include "model/morvane/pages/import/page_services.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

class CItemPage : public CBaseDialog, public ScreenPage {
  DECLARE_DYNAMIC(CItemPage)

 public:
  explicit CItemPage(const PageTable& table) : m_table(table) {}
  const PageTable& GetTable() const { return m_table; }

  using CBaseDialog::Attach;
  void Attach(CVQThemeManager* manager, CWnd* preview) override;
  UINT GetDialog() const override { return m_table.dialog; }
  CString GetScreenId() const override { return m_csScreenId; }
  bool ContainsScreen(const CString& id) const override;
  void ShowScreen(const CString& id) override;  // in its state; the preview does not hear of it

  BOOL OnInitDialog() override;
  CWnd* GetControlByKey(const CString& key, ValuePart part) override;
  void LoadSections() override;

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  void RedrawSample(COLORREF color) override;
  void HighlightAtPoint(CPoint screen) override;
  COLORREF GetGround() const override;
  virtual int GetControlType(const PageRow& row) const { return row.controlType; }
  void HideRow(const wchar_t* key);                           // this phone has no use for it
  virtual void OnScreenPictureChanged(const PageRow& row) {}  // comes before the preview hears of it
  ScreenPicture* FindScreenPicture(int controlType);
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg LRESULT OnImageEditRedraw(WPARAM draft, LPARAM editor);
  afx_msg LRESULT OnPreviewItemSelected(WPARAM icon, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  struct Row {
    explicit Row(const PageRow& about);
    const PageRow& about;
    std::vector<CString> keys;  // of a list of icons: the selected one's, or none
    CString imageId;
    std::optional<ScreenPicture> picture;  // in place of an item
    FoundValue found;                      // the path of an item's picture, where it goes back to that
    std::shared_ptr<ItemField> value;      // pictures have a hint here, and on the button
    std::shared_ptr<controls::ZoltImportButton> button;
    controls::ZoltDeleteButton reset;
    std::unique_ptr<BorderTick> tick;
    controls::CMyListBox icons;
    int icon = 0;  // the selected one
  };
  struct NewValue {
    CString text;
    ValuePart part;
  };
  void Bind(Row& row);
  void TakeControls(Row& row);
  void BindText(int id, int height, COLORREF color);
  void FillIcons(Row& row);
  void OfferScreens();

  void ShowStates();
  void Show(Row& row, const ThemeItems& section);
  void TakeIcon(Row& row);

  void Edit(Row& row, Offer offer);
  // These four tell whether the phone looks different now.
  bool EditItems(const Row& row, Offer offer);
  bool EditPicture(Row& row);
  bool EditParts(const Row& row);
  bool EditFont(const Row& row);
  std::optional<NewValue> AskForValue(const Row& row, Offer offer);
  void Remember(Row& row);  // what was written into the theme
  void Reset(Row& row);
  void Choose(const PageRadio& radio);
  void TakeScreen();
  void ChooseIcon(Row& row, int icon);
  CString Format(COLORREF color) const;

  const PageTable& m_table;
  std::vector<std::unique_ptr<Row>> m_rows;
  std::map<int, controls::ZoltStatic> m_texts;  // several rows may share a caption
  std::map<int, controls::CGroupBox> m_groups;
  std::function<void(const CString& value, ValuePart part)> m_try;  // while the designer chooses
  CCategoryScreenCreator m_creator;
};

}  // namespace morvane
