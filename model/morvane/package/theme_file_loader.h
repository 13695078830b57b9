// Opens a theme's file. It may come from a stranger: what it says is checked before it is used.
#pragma once

#include "model/morvane/themedata/control_details.h"
#include "model/morvane/themedata/phone_records.h"

namespace morvane {

// What an opened theme brought, until the editor has taken it over. Its pictures are in the working folders then.
class ThemeFileLoader {
 public:
  bool Load(const CString& path);  // false changes nothing of the open theme
  void Clear();

  const ThemeItems& GetControlDetailsList() const { return m_colorItems; }
  const std::vector<CScreenXmlDiff>& GetScreenXmlDiffList() const { return m_imageItems; }
  // Of the sizes in the package the one that the editor shows best: "1920x1080", or empty when it names none.
  CString GetResolution() const { return m_resolution; }
  // How many millions of bytes the last one takes on the disk, if it was refused for want of room; else 0.
  int GetNeededRoom() const { return m_neededRoom; }

 private:
  ThemeItems m_colorItems;
  std::vector<CScreenXmlDiff> m_imageItems;
  CString m_resolution;
  int m_neededRoom = 0;
};

// Loads it and makes it the current file.
bool OpenThemeFile(const CString& path, ThemeFileLoader& loader);

}  // namespace morvane
