// The questions of a page to the user. Each is a function that opens a window, so that tests can answer instead.
#pragma once

#include <functional>
#include <optional>

#include "model/morvane/shell/ask_for_picture.h"
#include "model/morvane/themedata/screen_records.h"

namespace morvane {

struct PageServices {
  std::function<std::optional<PickedValue>(const PickerRequest& request, CWnd* page)> pick;  // PickPicture
  // Returns the path of the edited picture. Empty if the user cancels. The page draws each draft on the phone:
  // WM_IMAGE_EDIT_REDRAW with const CString*, its path, and the editor's window.
  std::function<CString(const CString& path, const PictureNeeds& needs, CWnd* page)> editPicture;
  std::function<std::optional<CTextFont>(const CTextFont& font, CWnd* page)> chooseFont;  // nothing if cancelled
  std::function<CString(CWnd* page)> chooseTone;           // a sound file; empty if cancelled
  std::function<int(const CString& text, UINT type)> ask;  // shows a message, and returns the pressed button
};
PageServices& GetPageServices();

}  // namespace morvane
