#include "model/morvane/pages/engine/item_page.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "model/morvane/pages/engine/item_edit.h"
#include "model/morvane/pages/import/item_pictures_import.h"
#include "model/morvane/pages/widgets/hint.h"
#include "model/morvane/pages/widgets/old_button.h"
#include "model/morvane/pictures/picture_budget.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CItemPage, CBaseDialog)

BEGIN_MESSAGE_MAP(CItemPage, CBaseDialog)
  ON_WM_DRAWITEM()
  ON_MESSAGE(WM_IMAGE_EDIT_REDRAW, &CItemPage::OnImageEditRedraw)
  ON_MESSAGE(WM_PREVIEW_ITEM_SELECTED, &CItemPage::OnPreviewItemSelected)
END_MESSAGE_MAP()

namespace {

void SetShown(CWnd* control, bool shown) {
  if (control && ((control->GetStyle() & WS_VISIBLE) != 0) != shown) control->ShowWindow(shown ? SW_SHOW : SW_HIDE);
}

bool IsUnder(const CWnd& control, CPoint screen) {
  CRect rect;
  if (!control.m_hWnd || !control.IsWindowVisible()) return false;
  control.GetWindowRect(rect);
  return rect.PtInRect(screen);
}

void SetNeeds(PickerRequest& request, const PictureNeeds& needs) {
  request.size = needs.size;
  if (needs.maxBytes < INT_MAX) request.maxBytes = static_cast<int>(needs.maxBytes);
}

bool IsForThisPhone(const PageRow& row) {
  if (!row.tiny && !row.notTiny) return true;
  const CLCDSize size = CScreenManager::GetCurrentLCDSize();
  return row.tiny == (size.width == L"128" && size.height == L"128");
}

// Some phones draw a list on the ground of its screen.
bool HasGround(const CString& screenId, int list) {
  constexpr int kNone = 2;
  const std::optional<CControl> control = CScreenManager::LoadControl(screenId, GetControlTypeName(list));
  return control && !(control->style & kNone);
}

void Take(CWnd& control, int id, CWnd* page) {
  if (id) control.SubclassDlgItem(static_cast<UINT>(id), page);
}

}  // namespace

// --- Controls

CItemPage::Row::Row(const PageRow& about)
    : about(about), keys(CStringHelper::Split(about.keys, L",")), imageId(about.imageId) {
  if (about.kind == PageRow::color) {
    value = std::make_unique<ItemField>();
    button = std::make_unique<controls::ZoltImportButton>();
  } else {
    auto field = std::make_unique<WithHint<ItemField>>();
    auto import = std::make_unique<ZoltImportButtonForSmartPhone>();
    field->SetNavigationKeyItem(about.navigation);
    import->SetNavigationKeyItem(about.navigation);
    value = std::move(field), button = std::move(import);
  }
}

BOOL CItemPage::OnInitDialog() {
  m_rows.clear(), m_texts.clear(), m_groups.clear();  // of a window that was destroyed
  CBaseDialog::OnInitDialog();
  for (const PageRadio& radio : m_table.radios)
    if (radio.start) radio.state.TurnOn();
  TakeScreen();
  OfferScreens();
  for (const int group : m_table.groups) m_groups[group].CreateFormGroupBox(static_cast<UINT>(group), this);
  for (const PageRow& about : m_table.rows)
    if (IsForThisPhone(about)) Bind(*m_rows.emplace_back(std::make_unique<Row>(about)));
  ShowStates();
  ApplyScreenEditRules();
  return TRUE;
}

void CItemPage::Bind(Row& row) {
  const PageRow& about = row.about;
  BindText(about.caption, 20, RGB(47, 65, 12));
  BindText(about.size, 17, RGB(146, 146, 146));
  TakeControls(row);
  if (about.ground && !HasGround(m_csScreenId, about.controlType)) HideRow(about.keys);
  if (about.tick) row.tick = std::make_unique<BorderTick>(about, *row.value, m_pThemeManager, this);
  if (about.kind == PageRow::launcherIcons) FillIcons(row);
  if (about.kind != PageRow::screen && !about.phonesOwn && !about.ofControl) return;
  row.picture.emplace(m_csScreenId, about.controlType, !about.ownScreen);
  if (!about.phonesOwn) row.imageId = row.picture->GetImageId();
  if (row.imageId.IsEmpty()) row.keys.clear();
}

// Rows of different states may have the same ones.
void CItemPage::TakeControls(Row& row) {
  const PageRow& about = row.about;
  const auto first =
      std::find_if(m_rows.begin(), m_rows.end(), [&](const auto& each) { return each->about.value == about.value; });
  if (about.value && first->get() != &row) {
    row.value = (*first)->value, row.button = (*first)->button;
    return;
  }
  const bool isField = about.kind == PageRow::integer || about.kind == PageRow::text;
  if (!isField) Take(*row.value, about.value, this);
  Take(row.icons, about.list, this);
  if (!m_table.isOld) {  // else the page draws them
    Take(*row.button, about.button, this);
    Take(row.reset, about.reset, this);
  }
  row.button->StayShown();
  row.reset.StayShown();
}

void CItemPage::BindText(int id, int height, COLORREF color) {
  if (id == 0 || m_texts.contains(id)) return;
  Take(m_texts[id], id, this);
  m_texts[id].InitFont(controls::kFontFace, height, color);
}

// The texts of the last such menu on the screen. Without any the row is not seen.
void CItemPage::FillIcons(Row& row) {
  std::vector<CString_List> texts;
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(m_csScreenId).controlSets) {
    if (set.kind != ControlSetKind::MENU_CONTROL_SET) continue;
    for (const CControl& control : set.controlList)
      if (control.type == GetControlType(row.about)) texts = control.strings;
  }
  for (const CString_List& text : texts) row.icons.AddString(text.value);
  row.icons.SetCurSel(0);
  if (!texts.empty()) return;
  const PageRow& about = row.about;
  for (const int id : {about.value, about.button, about.reset, about.size, about.list, about.group})
    SetShown(GetDlgItem(id), false);
}

// Of those that a page shows by turns, the phone may lack some: their radio buttons are grey.
void CItemPage::OfferScreens() {
  for (const PageRadio& radio : m_table.radios) {
    if (!*radio.screen) continue;
    const bool isThere = CScreenManager::HasScreen(radio.screen);
    GetDlgItem(radio.id)->EnableWindow(isThere);
    if (isThere && !CScreenManager::HasScreen(m_csScreenId)) ShowScreen(radio.screen);
  }
}

CWnd* CItemPage::GetControlByKey(const CString& key, ValuePart part) {
  const auto row = std::find_if(m_rows.begin(), m_rows.end(), [&](const auto& each) {
    return !each->keys.empty() && each->keys.front() == key &&
           (each->about.part == ValuePart::kBorderColor) == (part == ValuePart::kBorderColor);
  });
  return row == m_rows.end() ? nullptr : (*row)->value.get();
}

// --- What is seen

void CItemPage::LoadSections() {
  std::map<CString, ThemeItems> sections;
  for (const auto& row : m_rows) {
    const auto [section, isNew] = sections.try_emplace(row->about.section);
    if (isNew) section->second = GetSection(section->first);
    Show(*row, section->second);
  }
  ShowStates();
}

void CItemPage::Show(Row& row, const ThemeItems& section) {
  const PageRow& about = row.about;
  if (row.tick && !m_try) row.tick->Follow();
  if (about.ofControl && !m_try && !row.keys.empty()) row.found.Follow(GetItemImagePath(section, row.keys.front()));
  if (!about.state.IsOn() || !row.value->m_hWnd) return;
  if (about.kind == PageRow::launcherIcons) TakeIcon(row);
  const CString key = row.keys.empty() ? CString() : about.cut[0] ? row.keys.back() : row.keys.front();
  const bool isThere = std::any_of(section.begin(), section.end(),
                                   [&](const CControlDetails& item) { return item.name.CompareNoCase(key) == 0; });
  const bool isPhones = row.picture && !(about.ofControl && isThere);
  if (!isThere && !isPhones) return row.value->ShowNothing();
  if (about.part == ValuePart::kBorderColor) return row.value->ShowColor(GetItemColor(section, key, about.part));
  if (row.value->ShowPicture(isPhones ? row.picture->GetPath() : GetItemImagePath(section, key))) return;
  const bool hasColor = !isPhones && (about.kind == PageRow::filler || about.kind == PageRow::color);
  hasColor ? row.value->ShowColor(GetItemColor(section, key)) : row.value->ShowNothing();
}

// The row stands for the selected icon, if the launcher has so many.
void CItemPage::TakeIcon(Row& row) {
  const auto style = GetThemeStyle();
  const VqCompImage* const icon = At(style->launcherIcons, row.about.firstIcon + row.icon);
  row.keys.clear();
  if (!icon || row.icons.GetCount() == 0) return;
  row.keys = {icon->itemName};
  row.imageId = icon->imageid;
}

void CItemPage::ShowStates() {
  std::map<int, bool> shown;  // rows that exclude each other may share a caption
  for (const auto& row : m_rows) {
    const PageRow& about = row->about;
    if (!about.state.which) continue;
    for (const int id : {about.caption, about.value, about.button, about.reset, about.size})
      shown[id] |= about.state.IsOn();
  }
  for (const auto& [id, isShown] : shown) SetShown(GetDlgItem(id), isShown);
  for (const PageRadio& radio : m_table.radios) {
    const bool isOn = radio.state.IsOn();
    if ((IsDlgButtonChecked(radio.id) != 0) != isOn) SendDlgItemMessage(radio.id, BM_SETCHECK, isOn);
  }
}

void CItemPage::HideRow(const wchar_t* key) {
  for (const auto& row : m_rows) {
    const PageRow& about = row->about;
    if (CString(about.keys) != key) continue;
    for (const int id : {about.caption, about.value, about.button, about.reset, about.size})
      SetShown(GetDlgItem(id), false);
  }
}

ScreenPicture* CItemPage::FindScreenPicture(int controlType) {
  for (const auto& row : m_rows)
    if (row->picture && row->about.controlType == controlType) return &*row->picture;
  return nullptr;
}

void CItemPage::HighlightAtPoint(CPoint screen) {
  for (const auto& row : m_rows) {
    if (!row->about.state.IsOn() || !IsUnder(*row->value, screen)) continue;
    if (row->about.kind == PageRow::color) return SetSelectedItemName(row->keys.front());
    return SetSelectedControlType(row->about.controlType);
  }
}

COLORREF CItemPage::GetGround() const {
  return m_table.isOld ? RGB(174, 211, 230) : CBaseDialog::GetGround();
}

void CItemPage::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  constexpr UINT kFont = 1284, kImage = 1286, kReset = 1293;  // texts
  for (const auto& row : m_rows) {
    const PageRow& about = row->about;
    if (!m_table.isOld || (id != about.button && id != about.reset)) continue;
    return DrawOldButton(*item, id == about.reset ? kReset : about.kind == PageRow::font ? kFont : kImage);
  }
  CBaseDialog::OnDrawItem(id, item);
}

// --- What the designer does

BOOL CItemPage::OnCommand(WPARAM wParam, LPARAM lParam) {
  const int id = LOWORD(wParam), code = HIWORD(wParam);
  if (!m_pThemeManager || m_try) return CBaseDialog::OnCommand(wParam, lParam);
  for (const PageRadio& radio : m_table.radios)
    if (id == radio.id && code == BN_CLICKED) return Choose(radio), TRUE;
  for (const auto& row : m_rows) {
    const PageRow& about = row->about;
    if (row->value.use_count() > 1 && !about.state.IsOn()) continue;  // its controls are another row's now
    if (id == about.list && code == LBN_SELCHANGE) return ChooseIcon(*row, row->icons.GetCurSel()), TRUE;
    if (code != BN_CLICKED) continue;
    const Offer offer = id == about.value ? about.onValue : id == about.button ? about.onButton : Offer::nothing;
    if (offer != Offer::nothing) return Edit(*row, offer), TRUE;
    if (id == about.reset) return Reset(*row), TRUE;
    if (!row->tick || id != about.tick) continue;
    CBaseDialog::OnCommand(wParam, lParam);  // turns it
    row->tick->Switch();
    return NotifyPreview(), TRUE;
  }
  return CBaseDialog::OnCommand(wParam, lParam);
}

void CItemPage::Choose(const PageRadio& radio) {
  if (radio.state.IsOn()) return;
  radio.state.TurnOn();
  if (!*radio.screen) return NotifyPreview();
  TakeScreen();
  LoadSections();
  TellPreview(WM_SWITCH_PREVIEW_SCREEN);
}

// Some pages have a screen for each state.
void CItemPage::TakeScreen() {
  for (const PageRadio& radio : m_table.radios)
    if (*radio.screen && radio.state.IsOn()) m_csScreenId = radio.screen;
}

void CItemPage::Attach(CVQThemeManager* manager, CWnd* preview) {
  Attach(m_table.screen, manager, preview);
  TakeScreen();
}

bool CItemPage::ContainsScreen(const CString& id) const {
  const std::vector<CString> screens = m_table.GetScreens();
  return std::any_of(screens.begin(), screens.end(), [&id](const CString& each) { return !id.CompareNoCase(each); });
}

void CItemPage::ShowScreen(const CString& id) {
  for (const PageRadio& radio : m_table.radios)
    if (*radio.screen && id.CompareNoCase(radio.screen) == 0) radio.state.TurnOn();
  TakeScreen();
  if (m_hWnd) LoadSections();
}

void CItemPage::ChooseIcon(Row& row, int icon) {
  if (icon == row.icon || icon < 0 || icon >= row.icons.GetCount()) return;
  row.icon = icon;
  if (row.icons.GetCurSel() != icon) row.icons.SetCurSel(icon);
  LoadSections();
  TellPreview(WM_SHOW_PREVIEW_ITEM, icon);
}

LRESULT CItemPage::OnPreviewItemSelected(WPARAM icon, LPARAM) {
  for (const auto& row : m_rows)
    if (row->about.kind == PageRow::launcherIcons) ChooseIcon(*row, static_cast<int>(icon));
  return 0;
}

void CItemPage::Edit(Row& row, Offer offer) {
  const PageRow& about = row.about;
  const bool hasChanged = about.cut[0]                    ? EditParts(row)
                          : about.kind == PageRow::screen ? EditPicture(row)
                          : about.kind == PageRow::font   ? EditFont(row)
                                                          : EditItems(row, offer);
  if (row.tick) row.tick->Remember();
  Remember(row);
  if (hasChanged) NotifyPreview();
  if (row.about.twice && EditItems(row, Offer::picture)) NotifyPreview();
}

bool CItemPage::EditItems(const Row& row, Offer offer) {
  if (row.keys.empty()) return false;
  ItemEdit edit(*m_pThemeManager, row.about.section, row.keys);
  m_try = [&](const CString& value, ValuePart part) {
    const bool isColor = part == ValuePart::kFillColor;
    if (isColor && row.about.previewed == 0) return;
    edit.Try(value, isColor ? row.about.part : part, isColor ? row.about.previewed : INT_MAX);
  };
  const std::optional<NewValue> value = AskForValue(row, offer);
  m_try = nullptr;
  if (value) edit.Keep(value->text, value->part);
  return value || edit.HasTried();
}

bool CItemPage::EditPicture(Row& row) {
  ScreenPicture& picture = *row.picture;
  if (picture.GetImageId().IsEmpty()) return false;
  const CString former = picture.GetPath();
  m_try = [&picture](const CString& path, ValuePart) { picture.Show(path); };
  const std::optional<NewValue> value = AskForValue(row, Offer::picture);
  m_try = nullptr;
  const bool hasTried = picture.GetPath() != former;
  if (value) picture.Keep(value->text), OnScreenPictureChanged(row.about);
  if (!value && hasTried) picture.Show(former);
  return value || hasTried;
}

bool CItemPage::EditFont(const Row& row) {
  ThemeItems items = GetSection(row.about.section);
  const auto item = std::find_if(items.begin(), items.end(), [&row](const CControlDetails& each) {
    return each.name.CompareNoCase(row.keys.front()) == 0;
  });
  CTextFont* const font = item == items.end() ? nullptr : item->GetValue<CTextFont>();
  const auto chosen = GetPageServices().chooseFont(font ? *font : CTextFont(), this);
  if (!font || !chosen) return false;
  *font = *chosen;
  m_pThemeManager->UpdateItems(row.about.section, {*item});
  return true;
}

bool CItemPage::EditParts(const Row& row) {
  const PageRow& about = row.about;
  const std::span heights = std::span(about.cut).subspan(1);
  PictureNeeds needs;
  needs.size = {about.cut[0], std::accumulate(heights.begin(), heights.end(), 0)};
  needs.maxBytes = GetPictureNeeds(m_csScreenId, row.imageId, GetControlType(about)).maxBytes;
  PickerRequest request;
  request.files = true;
  SetNeeds(request, needs);
  m_try = [](const CString&, ValuePart) {};  // the phone stays as it is: a draft is not cut yet
  const std::optional<PickedValue> picked = GetPageServices().pick(request, this);
  const std::string whole = picked ? MakeItemPicture(*picked, needs, this) : std::string();
  m_try = nullptr;
  if (whole.empty()) return false;
  const std::vector<CString> paths = StorePictureParts(whole, row.keys, heights);
  for (size_t i = 0; i < paths.size(); ++i)
    ItemEdit(*m_pThemeManager, about.section, {row.keys[i]}).Keep(paths[i], ValuePart::kBitmapPath);
  return !paths.empty();
}

std::optional<CItemPage::NewValue> CItemPage::AskForValue(const Row& row, Offer offer) {
  const PageRow& about = row.about;
  PickerRequest request;
  request.files = offer != Offer::color, request.colors = offer != Offer::picture;
  if (request.colors) request.color = GetItemColor(GetSection(about.section), row.keys.front(), about.part);
  const CString alpha = about.alpha ? L"," + GetItemAlpha(GetSection(about.section), row.keys.front()) : CString();
  PictureNeeds needs;
  if (request.files) {
    needs = GetPictureNeeds(m_csScreenId, row.imageId, GetControlType(about));
    SetNeeds(request, needs);
  }
  const std::optional<PickedValue> picked = GetPageServices().pick(request, this);
  if (!picked) return {};
  if (!request.files) {
    if (picked->color == request.color) return {};
    ReleaseBudgetImage(row.imageId);  // the colour comes in place of the picture
    return NewValue{Format(*picked->color) + alpha, about.part};
  }
  const std::string bytes = MakeItemPicture(*picked, needs, this);
  const CString path = bytes.empty() ? CString() : StoreItemPicture(row.imageId, bytes);
  if (path.IsEmpty()) return {};
  return NewValue{path, ValuePart::kBitmapPath};
}

void CItemPage::Remember(Row& row) {
  if (row.about.ofControl && !row.keys.empty())
    row.found.Know(GetItemImagePath(GetSection(row.about.section), row.keys.front()));
}

void CItemPage::Reset(Row& row) {
  const PageRow& about = row.about;
  if (about.kind == PageRow::screen) {
    row.picture->Reset();
    OnScreenPictureChanged(about);
  }
  if (about.clear) ItemEdit(*m_pThemeManager, about.section, row.keys).Keep(L"", ValuePart::kBitmapPath);
  if (row.tick) row.tick->Reset();
  const bool wasColor = about.ofControl && !row.keys.empty() && row.found.GetFirst().IsEmpty();
  const CString color = wasColor ? GetItemColorText(GetSection(about.section), row.keys.front()) : CString();
  if (!color.IsEmpty()) ItemEdit(*m_pThemeManager, about.section, row.keys).Keep(color, ValuePart::kFillColor);

  std::vector<CString> keys = row.keys;  // that get the phone's own picture
  if (about.part == ValuePart::kBorderColor || about.clear) keys.clear();
  if (*about.alsoReset) keys.emplace_back(about.alsoReset);
  for (const CString& key : keys) {
    const CString path =
        about.ofControl ? RestorePictureFile(row.imageId, row.found.GetFirst()) : RestoreDefaultImage(key);
    if (!path.IsEmpty()) ItemEdit(*m_pThemeManager, about.section, {key}).Keep(path, ValuePart::kBitmapPath);
  }
  Remember(row);
  NotifyPreview();
}

CString CItemPage::Format(COLORREF color) const {
  CString text;
  text.Format(m_table.colorFormat, GetRValue(color), GetGValue(color), GetBValue(color));
  return text;
}

// --- While he chooses

void CItemPage::RedrawSample(COLORREF color) {
  if (!m_try) return;
  m_try(Format(color), ValuePart::kFillColor);
  NotifyPreview();
}

LRESULT CItemPage::OnImageEditRedraw(WPARAM draft, LPARAM editor) {
  const CString& path = *reinterpret_cast<const CString*>(draft);
  if (path.IsEmpty() || !m_try) return 0;
  m_try(path, ValuePart::kBitmapPath);
  NotifyPreview();
  ShowPhoneInEditor(reinterpret_cast<HWND>(editor), [this](HDC dc) { m_creator.DrawScreen(dc, m_csScreenId); });
  return 0;
}

}  // namespace morvane
