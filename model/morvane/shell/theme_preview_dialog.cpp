#include "model/morvane/shell/theme_preview_dialog.h"

#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/emulator/preview_images.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/app.h"
#include "platform/files/tree.h"
#include "platform/picture/codec.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CThemePreviewDialog, CDialog)
  ON_WM_SHOWWINDOW()
  ON_WM_MOUSEMOVE()
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CThemePreviewDialog::OnDirectUiNotify)
END_MESSAGE_MAP()

namespace {

constexpr UINT kTemplate = 1063;
constexpr int kHighestLevel = 2, kSteps = 4;  // each level adds a quarter of the whole sheet
const wchar_t* const kWindow = L"theme_preview_dialog";
const wchar_t* const kLayout = L"theme_preview_layout";

struct Bar {
  const wchar_t *element, *look, *lookUnderMouse;
};
constexpr Bar kBars[] = {{L"toolbox_v_scrollbar", L"leak_listboxex_scrollbar", L"leak_listboxex_scrollbar_pressed"},
                         {L"toolbox_h_scrollbar", L"toolbox_horz_scrollbar", L"toolbox_horz_scrollbar_pressed"}};

CImage Scale(const CImage& picture, CSize size) {
  CImage scaled;
  scaled.Create(size.cx, size.cy, 24);
  const HDC dc = scaled.GetDC();
  SetStretchBltMode(dc, HALFTONE);
  picture.StretchBlt(dc, 0, 0, size.cx, size.cy);
  scaled.ReleaseDC();
  return scaled;
}

}  // namespace

CThemePreviewDialog::CThemePreviewDialog(duWindowManager* skins, CWnd* parent)
    : CDialog(kTemplate, parent), m_skins(skins) {}

BOOL CThemePreviewDialog::OnInitDialog() {
  CDialog::OnInitDialog();
  if (!WindowManager_Attach(m_skins, m_hWnd, kWindow)) return FALSE;
  m_place = GetPluginRect(Find(kLayout));
  const CString current = CScreenManager::GetResolutionList().GetCurrent().GetKey();
  for (const wchar_t* name : {L"switch_radio_button_1", L"switch_radio_button_2"})
    if (GetPluginText(Find(name)) == current) CheckPlugin(Find(name), true);
  Draw(current);
  return TRUE;
}

void CThemePreviewDialog::OnShowWindow(BOOL show, UINT why) {
  CRect frame;
  if (show && AfxGetMainWnd()) {
    AfxGetMainWnd()->GetWindowRect(frame);
    MoveWindow(frame);
  }
  CDialog::OnShowWindow(show, why);
}

LRESULT CThemePreviewDialog::OnDirectUiNotify(WPARAM element, LPARAM event) {
  using Self = CThemePreviewDialog;
  static constexpr duAnswer<Self> answers[] = {{L"theme_preview_dialog_close_button", DU_CLICK, &Self::OnClose},
                                               {L"switch_radio_button_*", DU_RADIO_CHOSEN, &Self::OnResolution},
                                               {L"magnify_button", DU_CLICK, &Self::OnMagnify},
                                               {L"reduce_button", DU_CLICK, &Self::OnReduce},
                                               {L"export_button", DU_CLICK, &Self::OnExport}};
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

void CThemePreviewDialog::OnMouseMove(UINT flags, CPoint point) {
  for (const Bar& bar : kBars) {
    CRect rect = GetPluginRect(Find(bar.element));
    rect.InflateRect(0, 2);
    SetPluginLook(Find(bar.element), rect.PtInRect(point) ? bar.lookUnderMouse : bar.look);
  }
  CDialog::OnMouseMove(flags, point);
}

// --- The sheet

LRESULT CThemePreviewDialog::OnResolution(duPlugin* button, uintptr_t, uintptr_t) {
  Draw(GetPluginText(button));
  return 0;
}

void CThemePreviewDialog::Draw(const CString& resolution) {
  const CWaitCursor wait;
  m_sheet = DrawPreviewSheet(resolution);
  Zoom(0);
}

void CThemePreviewDialog::Zoom(int level) {
  if (level < 0 || level > kHighestLevel) return;
  m_level = level;
  const CString file = GetModulePaths().temp + L"imageStaticTemp.png";
  const CSize size(m_place.Width() + m_sheet.GetWidth() / kSteps * level,
                   m_place.Height() + m_sheet.GetHeight() / kSteps * level);
  if (!m_sheet.IsNull() && CreateDirectoryPath(GetModulePaths().temp) &&
      WritePicture(file, Scale(m_sheet, size).GetPixels(), PictureKind::kPng, Effort::kDraft))
    SetNamedPicture(m_skins, L"themePreviewImg", file);

  // Room for the vertical bar beside the sheet
  CRect place = m_place;
  if (level > 0) place.right += GetPluginRect(Find(kBars[0].element)).Width();
  SetPluginRect(Find(kLayout), place);
  UpdateScrollArea(Find(kLayout));
  EnablePlugin(Find(L"magnify_button"), level < kHighestLevel);
  EnablePlugin(Find(L"reduce_button"), level > 0);
}

LRESULT CThemePreviewDialog::OnExport(duPlugin*, uintptr_t, uintptr_t) {
  constexpr UINT kSaved = 6007, kFailed = 6008;
  controls::CVQFileDialog dialog(FALSE, L"", L"png", L"zolt_theme_preview.png",
                                 OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT, L"PNG File (*.png)|*.png||", L"", false);
  if (dialog.DoModal() != IDOK) return 0;
  const bool isSaved = m_sheet.Save(dialog.GetPathName());
  controls::ZoltMessageBox(LoadResString(isSaved ? kSaved : kFailed), controls::GetMessageCaption(), MB_OK);
  return 0;
}

}  // namespace morvane
