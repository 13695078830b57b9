/*
 * Opens the real windows behind the questions that a page puts to the user. GetPageServices hands
 * out one shared table of functions, and callers such as ImportTone go through it. A cancelled
 * dialog comes back as an empty path or an empty optional.
 */
#include "model/morvane/pages/import/page_services.h"

#include "controls/base/messages.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/pages/widgets/font_dialog.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/classes/file_dialog.h"

namespace morvane {
namespace {

CString LetEdit(const CString& path, const PictureNeeds& needs, CWnd* page) {
  return EditPicture(path, needs, PickerRequest().pattern, [page](const CString& draft, HWND editor) {
    // SendMessage returns after the page has handled the message, so the address of the draft is
    // good for that long and no longer.
    page->SendMessage(WM_IMAGE_EDIT_REDRAW, reinterpret_cast<WPARAM>(&draft), reinterpret_cast<LPARAM>(editor));
  });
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
  // Made at the first call and handed out by reference: a replaced function stays in force until
  // the old one is put back.
  static PageServices services{PickPicture, LetEdit, ChooseFont, ChooseTone, Ask};
  return services;
}

}  // namespace morvane
