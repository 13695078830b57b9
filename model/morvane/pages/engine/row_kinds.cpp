#include "model/morvane/pages/engine/row_kinds.h"

#include <algorithm>
#include <numeric>

#include "controls/base/look_config.h"
#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

bool FontRow::Edit(Offer) {
  ThemeItems items = GetItems();
  const auto item = std::ranges::find_if(
      items, [this](const CControlDetails& each) { return each.name.CompareNoCase(m_keys.front()) == 0; });
  CTextFont* const font = item == items.end() ? nullptr : item->GetValue<CTextFont>();
  const auto chosen = GetPageServices().chooseFont(font ? *font : CTextFont(), &m_page);
  if (!font || !chosen) return false;
  *font = *chosen;
  m_page.GetTheme()->UpdateItems(m_about.category, {*item});
  return true;
}

// --- PartsRow

bool PartsRow::Edit(Offer offer) {
  const std::span heights = std::span(m_about.cut).subspan(1);
  PictureNeeds needs;
  needs.size = {m_about.cut[0], std::accumulate(heights.begin(), heights.end(), 0)};
  needs.maxBytes = GetPictureNeeds(m_page.GetScreenId(), m_imageId, GetControlType()).maxBytes;
  const std::string whole = AskForPicture(offer, needs);
  if (whole.empty()) return false;
  const std::vector<CString> paths = StorePictureParts(whole, m_keys, heights);
  for (size_t i = 0; i < paths.size(); ++i) Write({m_keys[i]}, paths[i], ValuePart::kBitmapPath);
  return !paths.empty();
}

// --- LauncherIconsRow

// Lists the texts of the screen's last menu of this type, or hides the row if there are none.
LauncherIconsRow::LauncherIconsRow(CItemPage& page, const PageRow& about)
    : ItemRow(page, about), m_icons(*page.BindControl<controls::CMyListBox>(about.list)) {
  std::vector<CString_List> texts;
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(page.GetScreenId()).controlSets) {
    if (set.kind != ControlSetKind::MENU_CONTROL_SET) continue;
    for (const CControl& control : set.controlList)
      if (control.type == GetControlType()) texts = control.strings;
  }
  for (const CString_List& text : texts) m_icons.AddString(text.value);
  m_icons.SetCurSel(0);
  if (texts.empty()) Hide();
}

// In landscape the phone has another menu for the first icons.
int LauncherIconsRow::GetControlType() const {
  const bool isLandscape = GetPreviewSwitches().MainMenuLandscape == 1;
  return m_about.controlType == ControlType::MATRIX_MENU && isLandscape ? ControlType::LAND_MAIN_MENU
                                                                        : m_about.controlType;
}

void LauncherIconsRow::Show(const ThemeItems& items) {
  const auto style = GetThemeStyle();
  const VqCompImage* const icon = At(style->launcherIcons, m_about.firstIcon + m_icon);
  m_keys.clear();
  if (icon && m_icons.GetCount() > 0) m_keys = {icon->itemName}, m_imageId = icon->imageid;
  ItemRow::Show(items);
}

bool LauncherIconsRow::OnCommand(int id, int code) {
  if (id != m_about.list || code != LBN_SELCHANGE) return ItemRow::OnCommand(id, code);
  SelectIcon(m_icons.GetCurSel());
  return true;
}

void LauncherIconsRow::SelectIcon(int icon) {
  if (icon == m_icon || icon < 0 || icon >= m_icons.GetCount()) return;
  m_icon = icon;
  if (m_icons.GetCurSel() != icon) m_icons.SetCurSel(icon);
  m_page.LoadSections();
  m_page.SendToPreview(WM_SHOW_PREVIEW_ITEM, icon);
}

// --- ScreenRow

ScreenRow::ScreenRow(CItemPage& page, const PageRow& about)
    : ItemRow(page, about), m_picture(page.GetScreenId(), about.controlType, !about.ownScreen) {
  m_imageId = m_picture.GetImageId();
}

void ScreenRow::Show(const ThemeItems&) {
  ShowPicture(m_picture.GetPath());
}

bool ScreenRow::Edit(Offer offer) {
  if (m_imageId.IsEmpty()) return false;
  const CString former = m_picture.GetPath(), path = AskForPicture(offer);
  if (!path.IsEmpty()) {
    m_picture.Apply(path);
    OnEdited();
    return true;
  }
  if (m_picture.GetPath() == former) return false;
  m_picture.SetPath(former);
  return true;
}

// --- BorderRow

namespace {

bool IsNone(const CString& color) {
  return controls::ParseRGBString(color) == RGB(0, 0, 255);
}

}  // namespace

BorderRow::BorderRow(CItemPage& page, const PageRow& about)
    : ItemRow(page, about), m_original(GetColor()), m_color(m_original.Get()) {
  m_tick.CreateFromDlgItem(static_cast<UINT>(about.tick), &page);
  ShowTick();
}

CString BorderRow::GetColor() const {
  return GetItemColorText(GetItems(), m_keys.front(), m_about.part);
}

void BorderRow::SetColor(const CString& color) {
  Write(m_keys, color, m_about.part);
  m_original.SetWritten(GetColor());
}

void BorderRow::ShowTick() {
  const bool hasBorder = !IsNone(GetColor());
  m_tick.SetOn(hasBorder);
  m_field->SetUsable(hasBorder);
}

void BorderRow::Show(const ThemeItems& items) {
  if (!m_edit && m_original.Update(GetColor())) {
    m_color = m_original.Get();
    ShowTick();
  }
  ItemRow::Show(items);
}

bool BorderRow::OnCommand(int id, int code) {
  if (id != m_about.tick || code != BN_CLICKED) return ItemRow::OnCommand(id, code);
  const bool hasBorder = !m_tick.GetCheck();
  m_tick.SetOn(hasBorder);
  m_field->SetUsable(hasBorder);
  if (!hasBorder) SetColor(m_about.part == ValuePart::kBorderColor ? L"0,0,255,0" : L"0,0,255");
  if (hasBorder && !IsNone(m_color)) SetColor(m_color);  // without a former colour the user has to choose one
  m_page.NotifyPreview();
  return true;
}

void BorderRow::OnEdited() {
  m_color = GetColor();
  m_original.SetWritten(m_color);
}

void BorderRow::Reset() {
  if (m_about.part == ValuePart::kBorderColor && m_tick.GetCheck()) SetColor(m_color = m_original.Get());
  ShowTick();
}

}  // namespace morvane
