#include "model/morvane/pages/engine/item_page.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "model/morvane/pages/dialogs/item_pictures_import.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CItemPage, CBaseDialog)

BEGIN_MESSAGE_MAP(CItemPage, CBaseDialog)
  ON_MESSAGE(WM_IMAGE_EDIT_REDRAW, &CItemPage::OnImageEditRedraw)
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

}  // namespace

// --- Controls

BOOL CItemPage::OnInitDialog() {
  CBaseDialog::OnInitDialog();
  for (const int group : m_table.groups) m_groups[group].CreateFormGroupBox(static_cast<UINT>(group), this);
  for (const PageRow& about : m_table.rows) {
    Row& row = *m_rows.emplace_back(std::make_unique<Row>(about));
    BindText(about.caption, 20, RGB(47, 65, 12));
    BindText(about.size, 17, RGB(146, 146, 146));
    if (about.value) row.value.SubclassDlgItem(static_cast<UINT>(about.value), this);
    if (about.button) row.button.SubclassDlgItem(static_cast<UINT>(about.button), this);
    if (about.reset) row.reset.SubclassDlgItem(static_cast<UINT>(about.reset), this);
    row.button.StayShown();
    row.reset.StayShown();
  }
  for (const PageRadio& radio : m_table.radios)
    if (radio.start) radio.state.TurnOn();
  ShowStates();
  return TRUE;
}

void CItemPage::BindText(int id, int height, COLORREF color) {
  if (id == 0 || m_texts.contains(id)) return;
  m_texts[id].SubclassDlgItem(static_cast<UINT>(id), this);
  m_texts[id].InitFont(controls::kFontFace, height, color);
}

CWnd* CItemPage::GetControlByKey(const CString& key, ValuePart part) {
  const auto row =
      std::find_if(m_rows.begin(), m_rows.end(), [&](const auto& each) { return each->keys.front() == key; });
  return row == m_rows.end() || part == ValuePart::kBorderColor ? nullptr : &(*row)->value;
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
  const CString& key = row.keys.front();
  const bool isThere = std::any_of(section.begin(), section.end(),
                                   [&](const CControlDetails& item) { return item.name.CompareNoCase(key) == 0; });
  if (!isThere || row.value.ShowPicture(GetItemImagePath(section, key))) return;
  if (row.about.kind != PageRow::image) row.value.ShowColor(GetItemColor(section, key));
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

void CItemPage::HighlightAtPoint(CPoint screen) {
  for (const auto& row : m_rows) {
    if (!IsUnder(row->value, screen) && !IsUnder(row->button, screen)) continue;
    if (row->about.kind == PageRow::color) return SetSelectedItemName(row->keys.front());
    return SetSelectedControlType(row->about.controlType);
  }
}

// --- What the designer does

BOOL CItemPage::OnCommand(WPARAM wParam, LPARAM lParam) {
  const int id = LOWORD(wParam);
  if (HIWORD(wParam) != BN_CLICKED || !m_pThemeManager || m_edit) return CBaseDialog::OnCommand(wParam, lParam);
  for (const PageRadio& radio : m_table.radios)
    if (id == radio.id) return Choose(radio), TRUE;
  for (const auto& row : m_rows) {
    if (id == row->about.value || id == row->about.button) return Edit(*row), TRUE;
    if (id == row->about.reset) return Reset(*row), TRUE;
  }
  return CBaseDialog::OnCommand(wParam, lParam);
}

void CItemPage::Choose(const PageRadio& radio) {
  if (radio.state.IsOn()) return;
  radio.state.TurnOn();
  NotifyPreview();
}

void CItemPage::Edit(const Row& row) {
  {
    ItemEdit edit(*m_pThemeManager, row.about.section, row.keys);
    m_edit = &edit;
    const std::optional<NewValue> value = AskForValue(row);
    m_edit = nullptr;
    if (value) edit.Keep(value->text, value->part);
    if (!value && !edit.HasTried()) return;
  }
  NotifyPreview();
}

std::optional<CItemPage::NewValue> CItemPage::AskForValue(const Row& row) {
  const PageRow& about = row.about;
  PickerRequest request;
  request.files = about.kind != PageRow::color, request.colors = about.kind != PageRow::image;
  request.color = GetItemColor(GetSection(about.section), row.keys.front());
  PictureNeeds needs;
  if (request.files) {
    needs = GetPictureNeeds(m_csScreenId, about.imageId, about.controlType);
    request.size = needs.size;
    if (needs.maxBytes < INT_MAX) request.maxBytes = static_cast<int>(needs.maxBytes);
  }
  const std::optional<PickedValue> picked = GetPageServices().pick(request, this);
  if (!picked) return {};
  if (!request.files) return NewValue{Format(*picked->color), ValuePart::kFillColor};
  const std::string bytes = MakeItemPicture(*picked, needs, this);
  const CString path = bytes.empty() ? CString() : StoreItemPicture(about.imageId, bytes);
  if (path.IsEmpty()) return {};
  return NewValue{path, ValuePart::kBitmapPath};
}

void CItemPage::Reset(const Row& row) {
  for (const CString& key : row.keys) {
    const CString path = RestoreDefaultImage(key);
    if (!path.IsEmpty()) ItemEdit(*m_pThemeManager, row.about.section, {key}).Keep(path, ValuePart::kBitmapPath);
  }
  NotifyPreview();
}

CString CItemPage::Format(COLORREF color) const {
  CString text;
  text.Format(m_table.colorFormat, GetRValue(color), GetGValue(color), GetBValue(color));
  return text;
}

// --- While he chooses

void CItemPage::RedrawSample(COLORREF color) {
  if (!m_edit) return;
  m_edit->Try(Format(color), ValuePart::kFillColor);
  NotifyPreview();
}

LRESULT CItemPage::OnImageEditRedraw(WPARAM draft, LPARAM editor) {
  const CString& path = *reinterpret_cast<const CString*>(draft);
  if (path.IsEmpty() || !m_edit) return 0;
  m_edit->Try(path, ValuePart::kBitmapPath);
  NotifyPreview();
  const CSize size = GetPhoneSetup()->lcdSize;
  if (!m_screen) m_screen = std::make_unique<Gdiplus::Bitmap>(size.cx, size.cy, Gdiplus::PixelFormat24bppRGB);
  Gdiplus::Graphics graphics(m_screen.get());
  const HDC dc = graphics.GetHDC();
  m_creator.DrawScreen(dc, m_csScreenId);
  graphics.ReleaseHDC(dc);
  ::SendMessage(reinterpret_cast<HWND>(editor), WM_IMAGE_EDIT_REDRAW_DONE, reinterpret_cast<WPARAM>(m_screen.get()), 0);
  return 0;
}

}  // namespace morvane
