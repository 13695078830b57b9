// The skins that the user can choose, from themeList.xml in the program folder.
#pragma once

#include "platform/base/collections.h"
#include "platform/base/text.h"

namespace controls {

struct themeNode {
  CString strDescription;  // the name that the user sees
  CString strXmlPath;      // its look configuration, in the program folder
  CString strResourceDll;  // its library, in the program folder
};

class ThemeInfoList : public CList<themeNode> {
 public:
  int SetXmlPath(const CString& path);  // an absolute path; 0 if the file cannot be read
  bool ParseThemeListXml();             // adds to the list; false if the file is missing or damaged

 private:
  CString path_;
};

}  // namespace controls
