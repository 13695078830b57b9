// Any page of theme items: makes the controls of its table, and shows one state of the phone. Its rows do the rest.
#pragma once

#include <memory>

#include "controls/widgets/zolt_static.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/pages/dialogs/base_dialog.h"
#include "model/morvane/pages/engine/item_row.h"
#include "model/morvane/pages/engine/screen_page.h"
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
  void ShowScreen(const CString& id) override;  // switches the page to this screen, without notifying the preview

  BOOL OnInitDialog() override;
  CWnd* GetControlByKey(const CString& key, ValuePart part) override;
  void LoadSections() override;

  // For the page's rows
  CVQThemeManager* GetTheme() const { return m_pThemeManager; }
  CString FormatColor(COLORREF color) const;
  void SetEditedRow(ItemRow* row) { m_edited = row; }  // gets previews until it is set to null

  // Returns the control as an object of this class. Rows of different states may share it. Null for the id 0.
  template <class Control>
  Control* BindControl(int id) {
    if (id == 0) return nullptr;
    if (auto* const control = dynamic_cast<Control*>(GetDlgItem(id))) return control;
    auto control = std::make_unique<Control>();
    control->SubclassDlgItem(static_cast<UINT>(id), this);
    Control* const bound = control.get();
    m_controls.push_back(std::move(control));
    return bound;
  }

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  void RedrawSample(COLORREF color) override;
  void HighlightAtPoint(CPoint screen) override;
  COLORREF GetBackgroundColor() const override;
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg LRESULT OnImageEditRedraw(WPARAM draft, LPARAM editor);
  afx_msg LRESULT OnPreviewItemSelected(WPARAM icon, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void BindText(int id, int height, COLORREF color);
  void EnableScreenRadios();
  void ShowStates();
  void Choose(const PageRadio& radio);
  void UpdateScreenId();

  const PageTable& m_table;
  std::vector<std::unique_ptr<ItemRow>> m_rows;  // destroyed after the controls, whose last commands they get
  std::vector<std::unique_ptr<CWnd>> m_controls;
  ItemRow* m_edited = nullptr;  // the row for which a picker is open
  CCategoryScreenCreator m_creator;
};

}  // namespace morvane
