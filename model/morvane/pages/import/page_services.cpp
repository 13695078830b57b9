#include "model/morvane/pages/import/page_services.h"

#include <algorithm>

#include "controls/base/messages.h"
#include "controls/dialogs/picker.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "model/morvane/pages/widgets/font_dialog.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/classes/file_dialog.h"

namespace morvane {
namespace {

constexpr wchar_t kFilter[] = L"Image files (*.bmp;*.jpg;*.png)|*.bmp;*.jpg;*.png||";

std::optional<PickedValue> Pick(const PickerRequest& request, CWnd* page) {
  using Picker = controls::CContainerDlgNew;
  controls::CTransparentDlg host;
  if (request.files) {
    host.SetContainerDlg(request.colors ? Picker::kFileAndColour : Picker::kFile, TRUE, request.size, request.maxBytes,
                         TRUE, L"bmp", L"", OFN_HIDEREADONLY, kFilter, page, true);
  } else {
    host.SetColorDialog(request.color, page, 0, true);
  }
  if (host.DoModal() != IDOK) return {};
  const Picker& picker = *host.GetContainerDlgNew();
  if (!request.files || picker.GetButtonStyle() == 1) return PickedValue{{}, picker.GetColor()};
  return PickedValue{picker.GetFilePath(), {}};
}

CString EditPicture(const CString& path, const PictureNeeds& needs, CWnd* page) {
  const CSize kPreviewSize(243, 432);  // of the phone in the picture editor
  controls::CImageEditTransparentBgDlg backdrop(nullptr);
  const int maxBytes = static_cast<int>(std::min<size_t>(needs.maxBytes, INT_MAX));
  backdrop.SetImageEditDlg(nullptr, path, kFilter, needs.size, kPreviewSize, maxBytes);
  backdrop.GetImageEditDlg()->SetRedrawScreemFunction(page, [](void* self, CString* draft, HWND editor) {
    static_cast<CWnd*>(self)->SendMessage(WM_IMAGE_EDIT_REDRAW, reinterpret_cast<WPARAM>(draft),
                                          reinterpret_cast<LPARAM>(editor));
  });
  return backdrop.DoModal() == IDOK ? backdrop.GetImageEditDlg()->GetImagePath() : CString();
}

std::optional<CTextFont> ChooseFont(const CTextFont& font, CWnd* page) {
  CFontDlg dialog(CScreenManager::LoadFontInfo(), font, page);
  if (dialog.DoModal() != IDOK) return {};
  return dialog.GetFont();
}

CString ChooseTone(CWnd* page) {
  constexpr wchar_t kTones[] = L"Tone files (*.mid;*.wav;*.mp3)|*.mid;*.wav;*.mp3||";
  CFileDialog dialog(TRUE, nullptr, nullptr, OFN_OVERWRITEPROMPT, kTones, page);
  return dialog.DoModal() == IDOK ? dialog.GetPathName() : CString();
}

int Ask(const CString& text, UINT type) {
  return static_cast<int>(controls::ZoltMessageBox(text, controls::GetMessageCaption(), type));
}

}  // namespace

PageServices& GetPageServices() {
  static PageServices services{Pick, EditPicture, ChooseFont, ChooseTone, Ask};
  return services;
}

}  // namespace morvane
