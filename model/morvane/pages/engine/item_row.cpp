#include "model/morvane/pages/engine/item_row.h"

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/pages/widgets/hint.h"
#include "model/morvane/pictures/picture_budget.h"
#include "model/morvane/themedata/drawing_state.h"

namespace morvane {
namespace {

// Controls of pictures show a hint.
template <class Control>
Control* BindControl(CItemPage& page, const PageRow& row, int id) {
  if (row.kind == PageRow::color) return page.BindControl<WithHighlight<Control>>(id);
  auto* const control = page.BindControl<WithHint<Control>>(id);
  if (control) control->SetNavigationKeyItem(row.navigation);
  return control;
}

}  // namespace

ItemRow::ItemRow(CItemPage& page, const PageRow& about)
    : m_page(page),
      m_about(about),
      m_keys(CStringHelper::Split(about.keys, L",")),
      m_imageId(about.imageId),
      m_field(BindControl<ItemField>(page, about, about.value)) {
  if (page.GetTable().isOld) return;  // the page draws its buttons
  controls::RowButton* const buttons[] = {BindControl<controls::ZoltImportButton>(page, about, about.button),
                                          page.BindControl<controls::ZoltDeleteButton>(about.reset)};
  for (controls::RowButton* const button : buttons)
    if (button) button->StayShown();
}

ThemeItems ItemRow::GetItems() const {
  return m_page.GetItems(m_about.category);
}

ItemField* ItemRow::GetField(const CString& key, ValuePart part) const {
  const bool isBorder = m_about.part == ValuePart::kBorderColor;
  const bool shows = !m_keys.empty() && GetShownKey() == key && isBorder == (part == ValuePart::kBorderColor);
  return shows ? m_field : nullptr;
}

// --- What the page shows

void ItemRow::Hide() const {
  for (const int id :
       {m_about.caption, m_about.value, m_about.button, m_about.reset, m_about.size, m_about.list, m_about.group})
    if (CWnd* const control = m_page.GetDlgItem(id)) control->ShowWindow(SW_HIDE);
}

void ItemRow::Show(const ThemeItems& items) {
  if (!m_field) return;
  const CString key = m_keys.empty() ? CString() : GetShownKey();
  if (m_about.part != ValuePart::kBorderColor && m_field->ShowPicture(GetItemImagePath(items, key))) return;
  const bool canHaveColor = m_about.kind == PageRow::filler || m_about.kind == PageRow::color;
  const bool hasColor = canHaveColor && HasItem(items, key);
  hasColor ? m_field->ShowColor(GetItemColor(items, key, m_about.part)) : m_field->ShowNothing();
}

void ItemRow::ShowPicture(const CString& path) {
  if (!m_field->ShowPicture(path)) m_field->ShowNothing();
}

bool ItemRow::Highlight(CPoint screen) const {
  const auto isAtPoint = [&](int id) {
    CRect place;
    const CWnd* const control = m_page.GetDlgItem(id);
    if (!control || !control->IsWindowVisible()) return false;
    control->GetWindowRect(place);
    return place.PtInRect(screen) != 0;
  };
  if (!m_about.state.IsOn() || !(isAtPoint(m_about.value) || isAtPoint(m_about.button))) return false;
  m_about.kind == PageRow::color ? SetSelectedItemName(m_keys.front()) : SetSelectedControlType(m_about.controlType);
  return true;
}

// --- What the user changes

bool ItemRow::OnCommand(int id, int code) {
  if (code != BN_CLICKED) return false;
  const Offer offer = id == m_about.value ? m_about.onValue : id == m_about.button ? m_about.onButton : Offer::nothing;
  if (offer != Offer::nothing) {
    m_page.SetEditedRow(this);
    const bool hasChanged = Edit(offer);
    m_page.SetEditedRow(nullptr);
    if (hasChanged) m_page.NotifyPreview();
    return true;
  }
  if (id != m_about.reset) return false;
  Reset();
  m_page.NotifyPreview();
  return true;
}

bool ItemRow::Edit(Offer offer) {
  if (m_keys.empty()) return false;
  m_edit.emplace(*m_page.GetTheme(), m_about.category, m_keys);
  const bool isColor = offer == Offer::color;
  const CString value = isColor ? AskForColor() : AskForPicture(offer);
  if (!value.IsEmpty()) m_edit->Apply(value, isColor ? m_about.part : ValuePart::kBitmapPath);
  const bool hasChanged = !value.IsEmpty() || m_edit->HasPreviewed();
  m_edit.reset();
  if (!value.IsEmpty()) OnEdited();
  return hasChanged;
}

void ItemRow::PreviewColor(const CString& color) {
  if (m_edit && m_about.previewed > 0) m_edit->Preview(color, m_about.part, m_about.previewed);
}

void ItemRow::PreviewPicture(const CString& path) {
  if (m_edit) m_edit->Preview(path, ValuePart::kBitmapPath);
}

CString ItemRow::AskForColor() {
  const ThemeItems items = GetItems();  // before a preview changes the transparency
  PickerRequest request;
  request.colors = true;
  request.color = GetItemColor(items, m_keys.front(), m_about.part);
  const std::optional<PickedValue> picked = GetPageServices().pick(request, &m_page);
  if (!picked) return {};
  // The colour with which the picker begins may be chosen, too, in place of a picture.
  const bool hadPicture = m_about.part != ValuePart::kBorderColor && !GetItemImagePath(items, m_keys.front()).IsEmpty();
  if (picked->color == request.color && !(hadPicture && m_edit->HasPreviewed())) return {};
  ReleaseBudgetImage(m_imageId);  // the colour replaces the picture
  const CString color = m_page.FormatColor(*picked->color);
  return m_about.alpha ? color + L"," + GetItemAlpha(items, m_keys.front()) : color;
}

CString ItemRow::AskForPicture(Offer offer) {
  const PictureNeeds needs = GetPictureNeeds(m_page.GetScreenId(), m_imageId, GetControlType());
  const std::string bytes = AskForPicture(offer, needs);
  return bytes.empty() ? CString() : StoreItemPicture(m_imageId, bytes);
}

std::string ItemRow::AskForPicture(Offer offer, const PictureNeeds& needs) {
  PickerRequest request;
  request.files = true;
  request.size = needs.size;
  if (needs.maxBytes < INT_MAX) request.maxBytes = static_cast<int>(needs.maxBytes);
  request.colors = offer == Offer::both;
  if (request.colors) request.color = GetItemColor(GetItems(), m_keys.front(), m_about.part);
  const std::optional<PickedValue> picked = GetPageServices().pick(request, &m_page);
  return picked ? MakeItemPicture(*picked, needs, &m_page) : std::string();
}

void ItemRow::Write(const std::vector<CString>& keys, const CString& value, ValuePart part) {
  ItemEdit(*m_page.GetTheme(), m_about.category, keys).Apply(value, part);
}

void ItemRow::Reset() {
  if (m_about.part == ValuePart::kBorderColor) return;  // the item's picture is not the border's
  std::vector<CString> keys = m_keys;
  if (*m_about.alsoReset) keys.emplace_back(m_about.alsoReset);
  for (const CString& key : keys) {
    const CString path = RestoreDefaultImage(key);
    if (!path.IsEmpty()) Write({key}, path, ValuePart::kBitmapPath);
  }
}

}  // namespace morvane
