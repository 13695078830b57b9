// What a page asks the designer. The windows stand behind functions, so that a test can answer in their place.
#pragma once

#include <functional>
#include <optional>

#include "model/morvane/shell/ask_for_picture.h"
#include "model/morvane/themedata/screen_records.h"

namespace morvane {

struct PageServices {
  std::function<std::optional<PickedValue>(const PickerRequest& request, CWnd* page)> pick;  // PickPicture
  // The finished picture's path; empty when he gave up. The page draws each draft on the phone: WM_IMAGE_EDIT_REDRAW
  // with const CString*, its path, and the editor's window.
  std::function<CString(const CString& path, const PictureNeeds& needs, CWnd* page)> editPicture;
  std::function<std::optional<CTextFont>(const CTextFont& font, CWnd* page)> chooseFont;  // nothing when he gave up
  std::function<CString(CWnd* page)> chooseTone;           // a sound file; empty when he gave up
  std::function<int(const CString& text, UINT type)> ask;  // a message, and the button that he chose
};
PageServices& GetPageServices();

}  // namespace morvane
