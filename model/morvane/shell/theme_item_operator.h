// What a designer does to an item of the theme: import a picture or a colour, edit it again, take it back. A step that
// fails or is cancelled leaves everything as it was; any other makes the theme unsaved.
#pragma once

#include <optional>

#include "model/morvane/import/picture_import.h"
#include "model/morvane/themedata/editor_layout.h"
#include "model/morvane/themedata/theme_data.h"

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
  CString FitByHand(const CString& path, const CString& id, const PictureNeeds& needs);
  bool Store(const CEditControlWndInfo& item, std::optional<std::string_view> bytes);  // see StorePicture
  void ShowImage(const CString& id, const CString& path);

  CThemeData& m_data;
};

}  // namespace morvane
