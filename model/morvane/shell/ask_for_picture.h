// Lets the designer choose and edit a picture, and stores it in the theme. `import/` converts it in between.
#pragma once

#include <functional>
#include <optional>

#include "model/morvane/import/picture_import.h"
#include "platform/classes/wnd.h"

namespace morvane {

struct PickerRequest {
  bool files = false, colors = false;  // what can be chosen: one or both
  COLORREF color = 0;                  // selected at the start
  CSize size{-1, -1};                  // the needed size of a picture; -1: any
  int maxBytes = -1;
  const wchar_t* pattern = L"*.bmp;*.jpg;*.png";
};
struct PickedValue {
  CString path;
  std::optional<COLORREF> color;  // set if a colour was chosen, not a file
};
// Returns the chosen file or colour; nothing if cancelled. `owner` gets WM_PICKER_COLOR_CHANGE for every colour that is
// tried.
std::optional<PickedValue> PickPicture(const PickerRequest& request, CWnd* owner = nullptr);

// Opens the picture editor. Returns the edited file's path; empty if cancelled. `show` is called with every draft: it
// shows the draft on the phone and calls `ShowPhoneInEditor`.
using ShowDraft = std::function<void(const CString& draft, HWND editor)>;
CString EditPicture(const CString& path, const PictureNeeds& needs, const wchar_t* pattern, ShowDraft show);
void ShowPhoneInEditor(HWND editor, const std::function<void(HDC)>& drawPhone);

// Gives all these items the picture, or without bytes their original ones (see `ItemPicture`), and notifies the editor.
// Returns the paths; none on failure.
std::vector<CString> StorePicture(const std::vector<CString>& ids, std::optional<std::string_view> bytes);

}  // namespace morvane
