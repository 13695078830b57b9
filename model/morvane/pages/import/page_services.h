// What a page asks the designer. The windows stand behind functions, so that a test can answer in their place.
#pragma once

#include <functional>
#include <optional>

#include "model/morvane/import/picture_import.h"
#include "model/morvane/themedata/screen_records.h"
#include "platform/classes/wnd.h"

namespace morvane {

struct PickerRequest {
  bool files = false, colors = false;  // either or both
  COLORREF color = 0;                  // to begin with
  CSize size{-1, -1};                  // of a picture; -1: any
  int maxBytes = -1;
};
struct PickedValue {
  CString path;
  std::optional<COLORREF> color;  // in place of a file
};

struct PageServices {
  // Nothing when the designer gave up. The page hears of every colour that he tries: WM_PICKER_COLOR_CHANGE.
  std::function<std::optional<PickedValue>(const PickerRequest& request, CWnd* page)> pick;
  // The finished picture's path; empty when he gave up. The page draws each draft on the phone: WM_IMAGE_EDIT_REDRAW
  // with const CString*, its path, and the editor's window.
  std::function<CString(const CString& path, const PictureNeeds& needs, CWnd* page)> editPicture;
  std::function<std::optional<CTextFont>(const CTextFont& font, CWnd* page)> chooseFont;  // nothing when he gave up
  std::function<CString(CWnd* page)> chooseTone;           // a sound file; empty when he gave up
  std::function<int(const CString& text, UINT type)> ask;  // a message, and the button that he chose
};
PageServices& GetPageServices();

}  // namespace morvane
