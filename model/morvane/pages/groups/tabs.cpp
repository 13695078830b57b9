#include "model/morvane/pages/groups/tabs.h"

#include "controls/base/messages.h"
#include "controls/widgets/my_list_box.h"
#include "model/morvane/pages/import/page_pictures.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CTabBarDlg1, CItemPage)

// --- The number of tabs

int TabCountRow::GetTabCount() const {
  constexpr int kSevenTabs = 1;  // the value of `TabPreviewCount` for seven tabs
  const int shown = GetPreviewSwitches().TabPreviewCount;
  switch (m_about.controlType) {
    case ControlType::TAB_BG_FOR_TAB3:
      return 3;
    case ControlType::TAB_BG_FOR_TAB4:
      return 4;
    case ControlType::TAB_BG_FOR_TAB5:
      return 5;
    case ControlType::TAB_BG_FOR_TAB7:
    case ControlType::TAB7_HILIT:
      return kSevenTabs;
    case ControlType::TAB_COMM_HILIT:
      return shown == kSevenTabs ? 3 : shown;
    default:
      return shown;
  }
}

bool TabCountRow::OnCommand(int id, int code) {
  if (id != m_about.value || code != BN_CLICKED) return ScreenRow::OnCommand(id, code);
  if (GetTabCount() == GetPreviewSwitches().TabPreviewCount) return true;
  OnEdited();
  m_page.NotifyPreview();
  return true;
}

void TabCountRow::OnEdited() {
  SwitchState{&PreviewSwitches::TabPreviewCount, GetTabCount()}.TurnOn();
}

void TabCountRow::Reset() {
  ScreenRow::Reset();
  OnEdited();
}

// --- The titles of the applications

TabPictureRow::TabPictureRow(CItemPage& page, const PageRow& about)
    : ItemRow(page, about),
      m_phones(page.GetScreenId(), about.controlType, true),
      m_original(GetItemImagePath(GetItems(), about.keys)) {
  m_imageId = m_phones.GetImageId();
  if (m_imageId.IsEmpty()) m_keys.clear();
}

void TabPictureRow::Show(const ThemeItems& items) {
  if (!m_edit) m_original.Update(GetItemImagePath(items, m_about.keys));
  HasItem(items, m_about.keys) ? ItemRow::Show(items) : ShowPicture(m_phones.GetPath());
}

void TabPictureRow::OnEdited() {
  m_original.SetWritten(GetItemImagePath(GetItems(), m_about.keys));
}

void TabPictureRow::Reset() {
  if (m_keys.empty()) return;
  const CString original = m_original.Get();
  const bool isColor = original.IsEmpty();
  const CString value = isColor ? GetItemColorText(GetItems(), m_about.keys) : RestorePictureFile(m_imageId, original);
  if (value.IsEmpty()) return;
  Write(m_keys, value, isColor ? ValuePart::kFillColor : ValuePart::kBitmapPath);
  OnEdited();
}

BEGIN_MESSAGE_MAP(CTabBarDlg1, CItemPage)
  ON_MESSAGE(WM_CTRL_SELCHANGE, &CTabBarDlg1::OnApplicationChosen)
END_MESSAGE_MAP()

namespace {

constexpr int kApplications = 1553, kTabs = 1004;

constexpr struct {
  const wchar_t* name;
  int firstTab, tabs;
} kTabsOf[] = {
    {L"设置", 0, 5}, {L"工具箱", 5, 3}, {L"通话记录", 8, 4}, {L"电话本", 12, 4}, {L"文件管理", 16, 3}, {L"短信", 19, 3},
};

}  // namespace

BOOL CTabBarDlg1::OnInitDialog() {
  SwitchState{&PreviewSwitches::TabTitle, 0}.TurnOn();
  CItemPage::OnInitDialog();
  BindControl<controls::CMyListBox>(kTabs);
  LoadTabTitles();
  if (!m_applications.CreateFormButton(kApplications, this, 0)) {
    GetPageServices().ask(L"标签屏初始化失败", MB_OK);
    return FALSE;
  }
  for (const auto& application : kTabsOf) m_applications.AddString(application.name);
  m_applications.SetCurSel(0);  // its notice fills the list of tabs
  return TRUE;
}

void CTabBarDlg1::LoadTabTitles() {
  m_titles.clear();
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(m_csScreenId).controlSets) {
    if (set.kind != ControlSetKind::BASE_CONTROL_SET) continue;
    for (const CControl& control : set.controlList)
      if (control.type == ControlType::TITLE)
        for (const CString_List& title : control.strings) m_titles.push_back(title.value);
  }
  m_titles.resize(GetTable().rows.size());
}

LRESULT CTabBarDlg1::OnApplicationChosen(WPARAM application, LPARAM) {
  const auto& [name, firstTab, count] = kTabsOf[application];
  auto& tabs = *static_cast<CListBox*>(GetDlgItem(kTabs));
  tabs.ResetContent();
  for (int tab = firstTab; tab < firstTab + count; ++tab) tabs.AddString(m_titles[static_cast<size_t>(tab)]);
  tabs.SetCurSel(0);
  ChooseTab(firstTab);
  return 0;
}

void CTabBarDlg1::ChooseTab(int tab) {
  SwitchState{&PreviewSwitches::TabTitle, tab}.TurnOn();
  LoadSections();
  SendToPreview(WM_SHOW_PREVIEW_ITEM, tab);
}

BOOL CTabBarDlg1::OnCommand(WPARAM wParam, LPARAM lParam) {
  if (wParam != MAKEWPARAM(kTabs, LBN_SELCHANGE)) return CItemPage::OnCommand(wParam, lParam);
  const int tab = static_cast<CListBox*>(GetDlgItem(kTabs))->GetCurSel();
  if (tab >= 0) ChooseTab(kTabsOf[m_applications.GetCurSel()].firstTab + tab);
  return TRUE;
}

}  // namespace morvane
