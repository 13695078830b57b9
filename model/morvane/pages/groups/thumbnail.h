// The small picture by which people choose a theme, and what it says of the theme.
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
  void LoadThemeInfo();  // the phone's own texts, if nobody has written any
  void Take(CThemeInfoEdit& edit, UINT id, UINT length, CString ThumbnailTexts::*text);

  CThemeInfoEdit m_author, m_description;
};

}  // namespace morvane
