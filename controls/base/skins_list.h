// The skins that a user can choose, as themeList.xml in the program folder names them.
#pragma once

#include "platform/base/collections.h"
#include "platform/base/text.h"

namespace controls {

struct themeNode {
  CString strDescription;  // what the user reads
  CString strXmlPath;      // its look configuration, in the program folder
  CString strResourceDll;  // its library, in the program folder
};

class ThemeInfoList : public CList<themeNode> {
 public:
  int SetXmlPath(const CString& path);  // the whole path; 0 when the file cannot be read
  bool ParseThemeListXml();             // adds to the list; false when the file is missing or damaged

 private:
  CString path_;
};

}  // namespace controls
