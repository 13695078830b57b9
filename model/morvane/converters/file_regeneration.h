// Reads the items of a theme back from the older resource format: from its entries, and from the pictures in its
// package. Neither can be trusted.
#pragma once

#include <set>
#include <utility>

#include "model/morvane/converters/theme_entries.h"
#include "platform/archive/archive.h"

namespace morvane {

class CFileRegeneration {
 public:
  // Without a package only colours can be read, and pictures of modules that were unpacked before.
  explicit CFileRegeneration(const wchar_t* package = nullptr);

  // The attributes of the entry that the next call reads. Names ignore case.
  using Attributes = std::vector<std::pair<CString, CString>>;
  void SetAttributes(Attributes attributes) { m_attributes = std::move(attributes); }

  // The keys are those of regenerated_keys.inc. Adds at most one item.
  EntryResult RegenerateItem(CControlDetails::Type kind, const CString& key);
  const ThemeItems& GetRegeneratedItems() const { return m_regeneratedItems; }

  // Reads for which phone and editor the theme was made. If it fits, its menu style is set, and working folders and
  // items are emptied; else `IsThemeMismatch` is true, and `GetLcdSize` the current size.
  void ReadThemeInfo();
  bool IsThemeMismatch() const { return m_bThemeMismatch; }
  const CLCDSize& GetLcdSize() const { return m_lcdSize; }

  // Converts "0xffff0010" to "255,0,16,255": here alpha comes last.
  static CString HexToColorText(CString hex);

 private:
  struct Picture {
    CString module, file, screenType;
  };
  CString GetAttribute(const wchar_t* name) const;
  bool GetPicture(Picture& picture) const;  // false if its names are missing, or lead out of the folder
  EntryResult RegenerateColorItem(const CString& key);
  EntryResult RegenerateFillerItem(const CString& key);
  EntryResult RegenerateImageItem(const CString& key);

  bool ExtractFromTheme(const CString& name, const CString& folder, bool withStoredPath);
  bool UnpackModule(const CString& module);

  ArchiveReader m_sourceArchive;
  const bool m_bFromArchive;
  Attributes m_attributes;
  std::set<CString> m_unpackedModules;
  ThemeItems m_regeneratedItems;
  bool m_bThemeMismatch = false;
  CLCDSize m_lcdSize;
};

}  // namespace morvane
