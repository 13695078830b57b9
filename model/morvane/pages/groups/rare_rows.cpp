#include "model/morvane/pages/groups/rare_rows.h"

#include <algorithm>

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

bool AskAgainRow::Edit(Offer offer) {
  if (ItemRow::Edit(offer)) m_page.NotifyPreview();
  return ItemRow::Edit(Offer::picture);
}

RemovablePictureRow::RemovablePictureRow(CItemPage& page, const PageRow& about) : ItemRow(page, about) {
  page.GetDlgItem(about.reset)->ShowWindow(SW_HIDE);
}

void RemovablePictureRow::Reset() {
  Write(m_keys, L"", ValuePart::kBitmapPath);
}

CoveredPictureRow::CoveredPictureRow(CItemPage& page, const PageRow& about)
    : ItemRow(page, about), m_covered(page.GetScreenId(), about.controlType, true) {}

void CoveredPictureRow::Show(const ThemeItems&) {
  ShowPicture(m_covered.GetPath());
}

// --- Backgrounds of lists

ListBackgroundRow::ListBackgroundRow(CItemPage& page, const PageRow& about) : ItemRow(page, about) {
  constexpr int kNone = 2;  // a style
  const auto list = CScreenManager::LoadControl(page.GetScreenId(), GetControlTypeName(about.controlType));
  if (!list || list->style & kNone) Hide();
}

namespace {

PageRow ForThisPhone(PageRow about) {
  const CLCDSize size = CScreenManager::GetCurrentLCDSize();
  if (size.width == L"128" && size.height == L"128")
    about.keys = L"list_background_filler", about.category = ItemCategory::ListMenu;
  return about;
}

}  // namespace

SubMenuBackgroundRow::SubMenuBackgroundRow(CItemPage& page, const PageRow& about)
    : ListBackgroundRow(page, ForThisPhone(about)) {}

// Where the list has no line of hints, its background belongs to another control.
int SubMenuBackgroundRow::GetControlType() const {
  const bool isThere = CScreenManager::LoadControl(m_page.GetScreenId(), L"LIST_SUB_MENU_NO_HINT").has_value();
  return isThere ? ControlType::LIST_SUB_MENU_NO_HINT : m_about.controlType;
}

// --- Date and time

DateBarRow::DateBarRow(CItemPage& page, const PageRow& about) : ItemRow(page, about) {
  const auto bar = CScreenManager::LoadControl(page.GetScreenId(), L"DATE_TIME_BAR");
  const auto isShown = [&about](const CString_List& text) {
    return CString(about.keys) == L"datetime_bar_" + CString(text.id).MakeLower() + L"_text_color";
  };
  const bool isBackground = CString(about.keys) == L"datetime_bar_background_color";
  if (!bar || (!isBackground && std::ranges::none_of(bar->strings, isShown))) Hide();
}

}  // namespace morvane
