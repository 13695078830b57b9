// Edits a theme's thumbnail, and the author and description that it shows.
#pragma once

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/engine/row_kinds.h"
#include "model/morvane/shell/theme_info_editor.h"

namespace morvane {

// If packages cannot hold the thumbnail, later windows of this page also reset it to the first picture that was found,
// while its file exists.
class ThumbnailRow : public ScreenRow {
 public:
  ThumbnailRow(CItemPage& page, const PageRow& about);
};

class CTabThemeMiniatureIconlDlg : public CItemPage {
  DECLARE_DYNCREATE(CTabThemeMiniatureIconlDlg)

 public:
  CTabThemeMiniatureIconlDlg() : CItemPage(GetPageTable(L"CTabThemeMiniatureIconlDlg")) {}
  BOOL OnInitDialog() override;

 private:
  void LoadThemeInfo();  // uses the phone's own texts while the user has written none
  void InitField(CThemeInfoEdit& edit, UINT id, UINT length, CString ThumbnailTexts::*text);

  CThemeInfoEdit m_author, m_description;
};

}  // namespace morvane
