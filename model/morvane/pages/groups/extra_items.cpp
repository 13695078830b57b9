#include "model/morvane/pages/groups/extra_items.h"

#include <algorithm>

#include "controls/base/messages.h"
#include "model/morvane/pages/engine/item_edit.h"
#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/pages/widgets/old_button.h"
#include "model/morvane/themedata/control_map.h"
#include "platform/files/files.h"
#include "platform/picture/nine_patch.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CTabExtraCompDlg, CItemPage)

BEGIN_MESSAGE_MAP(CTabExtraCompDlg, CItemPage)
  ON_WM_DRAWITEM()
  ON_MESSAGE(WM_CTRL_SELCHANGE, &CTabExtraCompDlg::OnSelChange)
END_MESSAGE_MAP()

namespace {

enum : int { kText = 1006, kLabel = 1158, kNames = 1160, kGroup, kCaption, kImport, kSample };
constexpr wchar_t kCategory[] = L"UNKNOWN";
constexpr UINT kImage = 1286;

// A new picture must be like the one at this path.
PictureNeeds GetNeeds(const CString& path) {
  PictureNeeds needs;
  std::string bytes;
  const SharedPixels picture = GetFilePicture(path);
  if (!picture || !ReadWholeFile(path, bytes)) return needs;
  needs.kind = KindOfPictureName(path);
  needs.isNinePatch = HasNinePatchChunk(bytes);
  const int marks = needs.isNinePatch ? 2 : 0;
  needs.size = {picture->width + marks, picture->height + marks};
  return needs;
}

void Capitalize(CString& text, int at) {
  if (at < text.GetLength() && text[at] >= L'a' && text[at] <= L'z') text[at] += L'A' - L'a';
}

}  // namespace

CTabExtraCompDlg::Title CTabExtraCompDlg::MakeTitle(const CString& itemName) {
  const int last = itemName.ReverseFind(L'_');
  Title title{itemName.Left(std::max(last, 0)), itemName.Mid(last + 1).MakeLower()};
  Capitalize(title.caption, 0);
  Capitalize(title.group, 0);
  for (int i = 0; i < title.group.GetLength(); ++i)
    if (title.group[i] == L'_') Capitalize(title.group, i + 1);
  title.group.Replace(L"_", L" ");
  return title;
}

BOOL CTabExtraCompDlg::OnInitDialog() {
  CItemPage::OnInitDialog();
  m_group.CreateFormGroupBox(kGroup, this);
  m_names.CreateFormButton(kNames, this, TRUE);
  m_sample.SubclassDlgItem(kSample, this);
  for (auto [id, text] : {std::pair(kLabel, &m_label), {kCaption, &m_caption}}) {
    text->SubclassDlgItem(static_cast<UINT>(id), this);
    text->InitFont(controls::kFontFace, 20, RGB(47, 65, 12));
  }
  if (m_pThemeManager && !m_pThemeManager->HasComponent(m_pThemeManager->GetThemeName()))
    m_pThemeManager->SetThemeName(m_pThemeManager->GetFirstComponentName());
  for (const CControlDetails& item : GetItems(kCategory))
    if (item.type != CControlDetails::kFont) m_names.AddString(item.name);
  m_names.SetCurSel(0);
  SelectItem();
  return TRUE;
}

LRESULT CTabExtraCompDlg::OnSelChange(WPARAM, LPARAM) {
  SelectItem();
  return 0;
}

void CTabExtraCompDlg::SelectItem() {
  m_names.GetWindowText(m_name);
  const Title title = MakeTitle(m_name);
  m_group.SetWindowText(title.group);
  m_group.Invalidate();
  m_caption.SetWindowText(title.caption);
  LoadSections();
}

void CTabExtraCompDlg::LoadSections() {
  if (!m_hWnd) return;
  const ThemeItems items = GetItems(kCategory);
  const CControlDetails* const item = FindItem(items, m_name);
  const int type = item ? item->type : CControlDetails::kFont;
  const bool isFiller = type == CControlDetails::kFiller, isImage = type == CControlDetails::kImage;
  const auto* const text = item ? item->GetValue<CString_List>() : nullptr;
  const auto show = [this](int id, bool isShown) {
    CWnd* const control = GetDlgItem(id);
    if (control && control->IsWindowVisible() != isShown) control->ShowWindow(isShown ? SW_SHOW : SW_HIDE);
  };
  show(kImport, isFiller || isImage);
  show(kSample, isFiller || type == CControlDetails::kColor);
  show(kText, text != nullptr);
  CString shown;
  GetDlgItemText(kText, shown);
  if (text && shown != text->value) SetDlgItemText(kText, text->value);
  if (text || isImage || !item) return;
  if (!m_sample.ShowPicture(GetItemImagePath(items, m_name))) m_sample.ShowColor(GetItemColor(items, m_name));
}

void CTabExtraCompDlg::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  if (id == kImport) return DrawOldButton(*item, kImage);
  CItemPage::OnDrawItem(id, item);
}

BOOL CTabExtraCompDlg::OnCommand(WPARAM wParam, LPARAM lParam) {
  const int id = LOWORD(wParam), code = HIWORD(wParam);
  if (code != BN_CLICKED || (id != kSample && id != kImport)) return CItemPage::OnCommand(wParam, lParam);
  if (!m_name.IsEmpty()) id == kSample ? PickItemColor() : ImportPicture();
  return TRUE;
}

void CTabExtraCompDlg::PickItemColor() {
  const ThemeItems items = GetItems(kCategory);
  PickerRequest request;
  request.colors = true, request.color = GetItemColor(items, m_name);
  const std::optional<PickedValue> picked = GetPageServices().pick(request, this);
  if (!picked || picked->color == request.color) return;
  const COLORREF color = *picked->color;
  CString text;
  text.Format(L"%u,%u,%u,", GetRValue(color), GetGValue(color), GetBValue(color));
  ItemEdit(*m_pThemeManager, kCategory, {m_name}).Apply(text + GetItemAlpha(items, m_name), ValuePart::kFillColor);
  LoadSections();
}

void CTabExtraCompDlg::ImportPicture() {
  const auto entry = FindPictureInControlMap(m_name);
  const CString present = GetItemImagePath(GetItems(kCategory), m_name);
  const PictureNeeds needs = GetNeeds(present.IsEmpty() ? GetItemPathInWorkTree(m_name) : present);
  PickerRequest request;
  request.files = true, request.size = needs.size;
  const std::optional<PickedValue> picked = entry ? GetPageServices().pick(request, this) : std::nullopt;
  const std::string bytes = picked ? MakeItemPicture(*picked, needs, this) : std::string();
  const CString path = bytes.empty() ? CString() : StoreItemPicture(entry->imageID, bytes);
  if (path.IsEmpty()) return;
  ItemEdit(*m_pThemeManager, kCategory, {m_name}).Apply(path, ValuePart::kBitmapPath);
  LoadSections();
}

}  // namespace morvane
