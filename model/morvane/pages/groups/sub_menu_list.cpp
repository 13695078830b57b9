#include "model/morvane/pages/groups/sub_menu_list.h"

#include <algorithm>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/pages/engine/item_edit.h"
#include "model/morvane/pictures/picture_budget.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CSubMenuListDlg, CItemPage)

BEGIN_MESSAGE_MAP(CSubMenuListDlg, CItemPage)
  ON_BN_CLICKED(kApplySoftKey, &CSubMenuListDlg::ApplyLskToRsk)
  ON_EN_UPDATE(kScrollBarWidth, &CSubMenuListDlg::OnWidthTyped)
  ON_CONTROL(EN_KILLFOCUS, kScrollBarWidth, &CSubMenuListDlg::CheckScrollBarWidth)
END_MESSAGE_MAP()

BOOL CSubMenuListDlg::OnInitDialog() {
  m_apply.Create(L"应用左软件设置", WS_CHILD, CRect(), this, kApplySoftKey);
  m_edit.SubclassDlgItem(kScrollBarWidth, this);
  CItemPage::OnInitDialog();
  LoadSections();
  return TRUE;
}

void CSubMenuListDlg::LoadSections() {
  CItemPage::LoadSections();
  m_apply.EnableWindow(!IsRskSameAsLsk());
}

// --- Soft keys

namespace {

// Finds the right key's item that matches an item of the left key. Null if there is none, or for other items.
const CControlDetails* FindTwin(const ThemeItems& items, const CString& name) {
  if (name.Left(3).CompareNoCase(L"LSK") != 0) return nullptr;
  const CString twin = L"RSK" + name.Mid(3);
  const auto found = std::find_if(items.begin(), items.end(),
                                  [&](const CControlDetails& item) { return item.name.CompareNoCase(twin) == 0; });
  return found == items.end() ? nullptr : &*found;
}

template <class Value>
bool Differ(const CControlDetails& item, const CControlDetails& other) {
  const auto *value = item.GetValue<Value>(), *otherValue = other.GetValue<Value>();
  return value && otherValue && !(*value == *otherValue);
}

}  // namespace

bool CSubMenuListDlg::IsRskSameAsLsk() const {
  const ThemeItems items = GetItems(ItemCategory::ButtonBar);
  return std::none_of(items.begin(), items.end(), [&items](const CControlDetails& left) {
    const CControlDetails* const right = FindTwin(items, left.name);
    return right &&
           (Differ<CUIFilledArea>(left, *right) || Differ<CColor>(left, *right) || Differ<CString_List>(left, *right));
  });
}

void CSubMenuListDlg::ApplyLskToRsk() {
  const ThemeItems items = GetItems(ItemCategory::ButtonBar);
  ThemeItems copies;
  bool isWhole = true;
  for (const CControlDetails& left : items) {
    const CControlDetails* const right = FindTwin(items, left.name);
    if (!right || right->value.index() != left.value.index()) continue;
    const auto* const filler = left.GetValue<CUIFilledArea>();
    if (!filler && !left.GetValue<CColor>()) continue;
    if (filler && !ReserveSoftKeyPicture(*filler, GetFilledAreaIdByFiller(right->name))) {
      isWhole = false;
      continue;
    }
    copies.push_back({right->name, right->type, left.value});
  }
  if (!copies.empty()) m_pThemeManager->UpdateItems(ItemCategory::ButtonBar, copies);
  constexpr UINT kOverflow = 10084;
  if (!isWhole) GetPageServices().ask(LoadResString(kOverflow), MB_ICONINFORMATION);
  NotifyPreview();
  SetFocus();
}

// Whether the phone has memory for the picture. A colour needs none.
bool CSubMenuListDlg::ReserveSoftKeyPicture(const CUIFilledArea& filler, const CString& filledArea) const {
  CString load;
  if (const auto bar = CScreenManager::LoadControl(GetScreenId(), L"BUTTON_BAR"))
    for (const VqCompImage& image : bar->images)
      if (image.imageid.CompareNoCase(filledArea) == 0) load = image.loadtype;
  const auto reserve = [&](auto& budget) {
    FileInfo file;
    if (filler.type.Find(L"UI_FILLED_AREA_TYPE_BITMAP") < 0) return budget.ReleaseImage(filledArea), true;
    GetFileInfo(filler.bitmapPath, file);
    return budget.ReserveImage(filledArea, static_cast<int>(file.size));
  };
  if (load.CompareNoCase(L"ALWAYS") == 0) return reserve(GetLoadAlways());
  if (load.CompareNoCase(L"ONDEMAND") == 0) return reserve(GetLoadOnDemand());
  return true;
}

// --- The width of the scroll bar

BOOL CSubMenuListDlg::PreTranslateMessage(MSG* message) {
  const bool isEnter = message->message == WM_KEYDOWN && message->wParam == VK_RETURN;
  if (isEnter && GetFocus() == &m_edit) CheckScrollBarWidth();
  return CItemPage::PreTranslateMessage(message);
}

void CSubMenuListDlg::OnWidthTyped() {
  CString text;
  m_edit.GetWindowText(text);
  const int maxWidth = _wtoi(CScreenManager::GetCurrentLCDSize().width) / 2, width = _wtoi(text);
  if (width < 0 || width > maxWidth) RefuseWidth(L"For current LCD size width can't be more than %d!", maxWidth);
}

void CSubMenuListDlg::CheckScrollBarWidth() {
  constexpr int kMinWidth = 3;
  CString text;
  m_edit.GetWindowText(text);
  if (text == m_width || !m_pThemeManager) return;
  if (_wtoi(text) < kMinWidth) return RefuseWidth(L"Width can't be less than %d!", kMinWidth);
  m_width = text;
  ItemEdit(*m_pThemeManager, ItemCategory::ScrollBar, {L"scrollbar_integer"}).Apply(text, ValuePart::kFillColor);
  NotifyPreview();
}

void CSubMenuListDlg::RefuseWidth(const wchar_t* message, int limit) {
  m_edit.SetWindowText(m_width);  // first: the message takes the focus, and the width is checked again
  CString text;
  text.Format(message, limit);
  GetPageServices().ask(text, MB_OK);
  m_edit.SetFocus();
  m_edit.SetSel(0, -1);
}

}  // namespace morvane
