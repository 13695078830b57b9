// The steps with which a designer changes an item of the theme: importing a picture or colour, editing it, undoing the
// change. A step that fails or is cancelled changes nothing; all others are reported to the editor. Undoing the last
// change makes the theme saved again.
#pragma once

#include <optional>

#include "model/morvane/import/picture_import.h"
#include "model/morvane/themedata/editor_layout.h"
#include "model/morvane/themedata/theme_data.h"

namespace morvane {

// An item may have several ids, "a;b", one for each file. Its cell uses the first. An item without ids gets an empty
// one.
std::vector<CString> SplitIds(const CString& ids);

class CThemeItemOperator {
 public:
  explicit CThemeItemOperator(CThemeData& data) : m_data(data) {}

  // `size` is the size that the phone needs. Each function shows at most one message, and returns false if nothing has
  // changed.
  bool ImportImage(const CEditControlWndInfo& item, CSize size);
  bool EditCurrentImage(const CEditControlWndInfo& item, CSize size);
  bool ResetImage(const CEditControlWndInfo& item);
  bool ImportColour(const CEditControlWndInfo& item);
  bool ResetColour(const CEditControlWndInfo& item);

  // The same with a file that is already chosen.
  bool ImportImageFile(const CString& path, const CEditControlWndInfo& item, CSize size, bool withoutEditor = true);

 private:
  CString FitByHand(const CString& path, const CString& id, const PictureNeeds& needs);
  bool Store(const CEditControlWndInfo& item, std::optional<std::string_view> bytes);  // see StorePicture
  void ShowImage(const CString& id, const CString& path);

  CThemeData& m_data;
};

}  // namespace morvane
