/*
 * Runs a dialog page from a table of radio buttons, groups and rows. OnInitDialog binds the
 * controls and makes the rows, LoadSections gives the theme's items to the rows whose state is on,
 * and OnCommand offers clicks to the radio buttons first and then to the rows. While a row is
 * being edited, m_edited gets the drafts of the picker or the picture editor, and the preview is
 * notified after them. The screen id follows from the radio button whose state is on, so
 * UpdateScreenId has to run after such a state changes.
 */
#include "model/morvane/pages/engine/item_page.h"

#include <algorithm>
#include <map>

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "controls/widgets/group_box.h"
#include "model/morvane/pages/widgets/old_button.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CItemPage, CBaseDialog)

BEGIN_MESSAGE_MAP(CItemPage, CBaseDialog)
  ON_WM_DRAWITEM()
  ON_MESSAGE(WM_IMAGE_EDIT_REDRAW, &CItemPage::OnImageEditRedraw)
  ON_MESSAGE(WM_PREVIEW_ITEM_SELECTED, &CItemPage::OnPreviewItemSelected)
END_MESSAGE_MAP()

BOOL CItemPage::OnInitDialog() {
  m_rows.clear(), m_controls.clear();  // left from the page's former window
  CBaseDialog::OnInitDialog();
  for (const PageRadio& radio : m_table.radios)
    if (radio.start) radio.state.TurnOn();
  UpdateScreenId();
  // This can call ShowScreen and so LoadSections. The rows are not made yet, so that only the
  // visibility of the controls and the radio buttons are brought up to date.
  EnableScreenRadios();
  for (const int id : m_table.groups) {
    auto group = std::make_unique<controls::CGroupBox>();
    group->CreateFormGroupBox(static_cast<UINT>(id), this);
    m_controls.push_back(std::move(group));
  }
  for (const PageRow& row : m_table.rows) {
    BindText(row.caption, 20, RGB(47, 65, 12));
    BindText(row.size, 17, RGB(146, 146, 146));
    if (row.make) m_rows.push_back(row.make(*this, row));
  }
  ShowStates();
  ApplyScreenEditRules();
  return TRUE;
}

void CItemPage::BindText(int id, int height, COLORREF color) {
  if (auto* const text = BindControl<controls::ZoltStatic>(id)) text->InitFont(controls::kFontFace, height, color);
}

CWnd* CItemPage::GetControlByKey(const CString& key, ValuePart part) {
  for (const auto& row : m_rows)
    if (CWnd* const field = row->GetField(key, part)) return field;
  return nullptr;
}

void CItemPage::LoadSections() {
  if (!m_hWnd) return;  // the page was closed, perhaps while its picker was open
  std::map<CString, ThemeItems> categories;
  for (const auto& row : m_rows) {
    if (!row->GetAbout().state.IsOn()) continue;
    // GetItems runs once for a category: three rows of the same category share a single list.
    const auto [category, isNew] = categories.try_emplace(row->GetAbout().category);
    if (isNew) category->second = GetItems(category->first);
    row->Show(category->second);
  }
  ShowStates();
}

void CItemPage::HighlightAtPoint(CPoint screen) {
  for (const auto& row : m_rows)
    if (row->Highlight(screen)) return;
}

COLORREF CItemPage::GetBackgroundColor() const {
  return m_table.isOld ? RGB(174, 211, 230) : CBaseDialog::GetBackgroundColor();
}

void CItemPage::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  constexpr UINT kFont = 1284, kImage = 1286, kReset = 1293;  // texts
  for (const PageRow& row : m_table.rows) {
    if (!m_table.isOld || (id != row.button && id != row.reset)) continue;
    return DrawOldButton(*item, id == row.reset ? kReset : row.kind == PageRow::font ? kFont : kImage);
  }
  CBaseDialog::OnDrawItem(id, item);
}

CString CItemPage::FormatColor(COLORREF color) const {
  CString text;
  text.Format(m_table.colorFormat, GetRValue(color), GetGValue(color), GetBValue(color));
  return text;
}

// --- States and screens

// Rows of different states may share a caption.
void CItemPage::ShowStates() {
  std::map<int, bool> controls;
  for (const PageRow& row : m_table.rows) {
    if (!row.state.which) continue;
    // A control shared by a row that is on and one that is off gets false | true, and so stays
    // seen.
    for (const int id : {row.caption, row.value, row.button, row.reset, row.size}) controls[id] |= row.state.IsOn();
  }
  for (const auto& [id, isSeen] : controls) {
    CWnd* const control = GetDlgItem(id);
    // Tests the style rather than IsWindowVisible, which is also false while the page itself is
    // hidden.
    if (control && ((control->GetStyle() & WS_VISIBLE) != 0) != isSeen) control->ShowWindow(isSeen ? SW_SHOW : SW_HIDE);
  }
  for (const PageRadio& radio : m_table.radios) {
    const bool isOn = radio.state.IsOn();
    // Sent only on a difference, so that a reload without changes doesn't touch the buttons.
    if ((IsDlgButtonChecked(radio.id) != 0) != isOn) SendDlgItemMessage(radio.id, BM_SETCHECK, isOn);
  }
}

void CItemPage::Choose(const PageRadio& radio) {
  if (radio.state.IsOn()) return;
  radio.state.TurnOn();
  // A radio button without a screen leaves the id alone, and below it refreshes the preview
  // instead of switching its screen.
  if (*radio.screen) UpdateScreenId();
  LoadSections();
  *radio.screen ? void(SendToPreview(WM_SWITCH_PREVIEW_SCREEN)) : NotifyPreview();
}

// Some pages have a screen for each state.
void CItemPage::UpdateScreenId() {
  for (const PageRadio& radio : m_table.radios)
    if (*radio.screen && radio.state.IsOn()) m_csScreenId = radio.screen;
}

// Disables the radio buttons of screens that the phone lacks, and starts with a screen that it has.
void CItemPage::EnableScreenRadios() {
  for (const PageRadio& radio : m_table.radios) {
    if (!*radio.screen) continue;
    const bool isThere = CScreenManager::HasScreen(radio.screen);
    GetDlgItem(radio.id)->EnableWindow(isThere);
    // Once a screen that exists is shown, the second test fails, so later radio buttons don't
    // change it.
    if (isThere && !CScreenManager::HasScreen(m_csScreenId)) ShowScreen(radio.screen);
  }
}

void CItemPage::Attach(CVQThemeManager* manager, CWnd* preview) {
  Attach(m_table.screen, manager, preview);
  // The states may already call for another screen than m_table.screen, so the id is set again
  // from them.
  UpdateScreenId();
}

bool CItemPage::ContainsScreen(const CString& id) const {
  return std::ranges::any_of(m_table.GetScreens(), [&id](const CString& each) { return !id.CompareNoCase(each); });
}

void CItemPage::ShowScreen(const CString& id) {
  // An id that matches no radio button changes no state, and the page stays on its screen.
  for (const PageRadio& radio : m_table.radios)
    if (*radio.screen && id.CompareNoCase(radio.screen) == 0) radio.state.TurnOn();
  UpdateScreenId();
  if (m_hWnd) LoadSections();
}

// --- What the user does

BOOL CItemPage::OnCommand(WPARAM wParam, LPARAM lParam) {
  const int id = LOWORD(wParam), code = HIWORD(wParam);
  // While a row is being edited, neither the radio buttons nor the rows answer, so a second picker
  // can't be opened from here.
  if (!m_pThemeManager || m_edited) return CBaseDialog::OnCommand(wParam, lParam);
  for (const PageRadio& radio : m_table.radios)
    if (id == radio.id && code == BN_CLICKED) return Choose(radio), TRUE;
  for (const bool isOn : {true, false})  // where rows share a control, the one that is seen answers
    for (const auto& row : m_rows)
      if (row->GetAbout().state.IsOn() == isOn && row->OnCommand(id, code)) return TRUE;
  return CBaseDialog::OnCommand(wParam, lParam);
}

void CItemPage::RedrawSample(COLORREF color) {
  if (!m_edited) return;
  m_edited->PreviewColor(FormatColor(color));
  NotifyPreview();
}

LRESULT CItemPage::OnImageEditRedraw(WPARAM draft, LPARAM editor) {
  // The message carries the address of the sender's string. It must be sent, not posted, as a
  // posted one could arrive after the string is gone.
  const CString& path = *reinterpret_cast<const CString*>(draft);
  if (path.IsEmpty() || !m_edited) return 0;
  m_edited->PreviewPicture(path);
  NotifyPreview();
  ShowPhoneInEditor(reinterpret_cast<HWND>(editor), [this](HDC dc) { m_creator.DrawScreen(dc, m_csScreenId); });
  return 0;
}

LRESULT CItemPage::OnPreviewItemSelected(WPARAM icon, LPARAM) {
  for (const auto& row : m_rows) row->SelectIcon(static_cast<int>(icon));
  return 0;
}

}  // namespace morvane
