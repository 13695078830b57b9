// What a designer does to an item of the theme: import a picture or a colour, edit it again, take it back. A step that
// fails or is cancelled leaves everything as it was.
#pragma once

#include <memory>
#include <optional>

#include "model/morvane/themedata/editor_layout.h"
#include "model/morvane/themedata/theme_data.h"
#include "platform/picture/gdiplus.h"

namespace morvane {

// An item may stand for several files: "a;b". Cells know it by the first id.
std::vector<CString> SplitIds(const CString& ids);

class CThemeItemOperator {
 public:
  explicit CThemeItemOperator(CThemeData& data) : m_data(data) {}

  // `size` is what the phone needs. Each shows its own messages, at most one, and is false when nothing has changed.
  bool ImportImage(const CEditControlWndInfo& item, CSize size);
  bool EditCurrentImage(const CEditControlWndInfo& item, CSize size);
  bool ResetImage(const CEditControlWndInfo& item);
  bool ImportColour(const CEditControlWndInfo& item);
  bool ResetColour(const CEditControlWndInfo& item);

  // The same without the question for a file.
  bool ImportImageFile(const CString& path, const CEditControlWndInfo& item, CSize size, bool withoutEditor = true);

 private:
  CString EditPicture(const CString& path, const CEditControlWndInfo& item, CSize size);
  bool ChangeFiles(const CEditControlWndInfo& item, std::optional<std::string_view> bytes);  // see ItemPicture
  void ShowImage(const CString& id, const CString& path);
  void ShowInEditor(const CString& path, HWND editor);

  CThemeData& m_data;
  CString m_edited;                           // the item whose picture is open in the picture editor
  std::unique_ptr<Gdiplus::Bitmap> m_screen;  // the phone, as the picture editor shows it
};

}  // namespace morvane
