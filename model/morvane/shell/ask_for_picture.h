// The way of a picture from the designer into the theme. Between the windows that ask him and the step that stores it,
// `import/` makes of it what the phone needs.
#pragma once

#include <functional>
#include <optional>

#include "model/morvane/import/picture_import.h"
#include "platform/classes/wnd.h"

namespace morvane {

struct PickerRequest {
  bool files = false, colors = false;  // either or both
  COLORREF color = 0;                  // to begin with
  CSize size{-1, -1};                  // of a picture; -1: any
  int maxBytes = -1;
  const wchar_t* pattern = L"*.bmp;*.jpg;*.png";
};
struct PickedValue {
  CString path;
  std::optional<COLORREF> color;  // in place of a file
};
// What he has chosen; nothing when he gave up. The owner hears of every colour that he tries: WM_PICKER_COLOR_CHANGE.
std::optional<PickedValue> PickPicture(const PickerRequest& request, CWnd* owner = nullptr);

// Lets him fit a picture by hand. Tells the path of his own; empty when he gave up. `show` hears of every draft on the
// way: it takes it into the theme, and answers with ShowPhoneInEditor.
using ShowDraft = std::function<void(const CString& draft, HWND editor)>;
CString EditPicture(const CString& path, const PictureNeeds& needs, const wchar_t* pattern, ShowDraft show);
void ShowPhoneInEditor(HWND editor, const std::function<void(HDC)>& drawPhone);

// All these items have the picture from now on, phone and editor know it, and the theme is unsaved. Without bytes they
// go back to what they were, see ItemPicture. Tells the paths; none when nothing has changed.
std::vector<CString> StorePicture(const std::vector<CString>& ids, std::optional<std::string_view> bytes);

}  // namespace morvane
