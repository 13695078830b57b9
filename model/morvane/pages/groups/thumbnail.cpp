/*
 * Fills the author and description fields and writes each edit straight back. OnInitDialog first
 * has LoadThemeInfo put the phone's texts into the shared ThumbnailTexts, then InitField shows
 * what is stored there, so that order matters. The texts live in that store, not in the dialog, so
 * the next window starts from them.
 */
#include "model/morvane/pages/groups/thumbnail.h"

#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CTabThemeMiniatureIconlDlg, CItemPage)

ThumbnailRow::ThumbnailRow(CItemPage& page, const PageRow& about) : ScreenRow(page, about) {
  // One path for all rows: empty at first, so the first row without a package entry sets it, and
  // replaced only when its file is gone.
  static CString first;
  if (FindPictureByImageId(m_imageId)) return;
  if (!PathFileExists(first)) first = m_picture.GetPath();
  m_picture.SetOriginal(first);
}

namespace {
constexpr UINT kAuthor = 3017, kDescription = 1797;
}

BOOL CTabThemeMiniatureIconlDlg::OnInitDialog() {
  CItemPage::OnInitDialog();
  LoadThemeInfo();
  InitField(m_author, kAuthor, 12, &ThumbnailTexts::author);
  InitField(m_description, kDescription, 8, &ThumbnailTexts::description);
  return TRUE;
}

void CTabThemeMiniatureIconlDlg::LoadThemeInfo() {
  // The package's own texts stand, even when they are empty.
  if (GetPackageState().themeInfoFromPackage) return;
  ThumbnailTexts texts = GetThumbnailTexts();
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(GetScreenId()).controlSets) {
    if (set.kind != ControlSetKind::BASIC_CONTROL_SET) continue;
    for (const CControl& control : set.controlList) {
      if (control.type != ControlType::STRING || control.strings.empty()) continue;
      const CString_List& text = control.strings.front();
      if (text.id == L"THEME_AUTHOR_NAME" && texts.author.IsEmpty()) texts.author = text.value;
      if (text.id == L"THEME_AUTHOR_DESCRIPTION" && texts.description.IsEmpty()) texts.description = text.value;
    }
  }
  SetThumbnailTexts(texts);
}

void CTabThemeMiniatureIconlDlg::InitField(CThemeInfoEdit& edit, UINT id, UINT length, CString ThumbnailTexts::*text) {
  edit.SubclassDlgItem(id, this);
  edit.SetLimitText(length);
  edit.SetWindowText(GetThumbnailTexts().*text);
  // Reads the texts anew on each change, since the other field may have stored its own meanwhile.
  edit.onChange = [this, text](const CString& typed) {
    ThumbnailTexts texts = GetThumbnailTexts();
    texts.*text = typed;
    SetThumbnailTexts(texts);
    NotifyPreview();
  };
}

}  // namespace morvane
