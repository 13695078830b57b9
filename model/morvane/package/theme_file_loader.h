// Opens a theme's file. It may come from a stranger, so its content is checked before it is used.
#pragma once

#include "model/morvane/themedata/control_details.h"
#include "model/morvane/themedata/phone_records.h"

namespace morvane {

// Reads a package, puts its pictures into the working folders, and keeps their paths and its colours until the editor
// has applied them.
class ThemeFileLoader {
 public:
  bool Load(const CString& path);  // if it returns false, the open theme is unchanged
  void Clear();

  const ThemeItems& GetControlDetailsList() const { return m_colorItems; }
  const std::vector<CScreenXmlDiff>& GetScreenXmlDiffList() const { return m_imageItems; }
  // The package's size that the editor should show, as "1920x1080"; empty if it names none.
  CString GetResolution() const { return m_resolution; }
  // Megabytes that the last package needs on the disk, if it was refused for lack of space; else 0.
  int GetRequiredDiskSpace() const { return m_requiredDiskSpace; }

 private:
  ThemeItems m_colorItems;
  std::vector<CScreenXmlDiff> m_imageItems;
  CString m_resolution;
  int m_requiredDiskSpace = 0;
};

// Loads the file and makes it the current one.
bool OpenThemeFile(const CString& path, ThemeFileLoader& loader);

}  // namespace morvane
