// Writes the items of a theme in the older resource format: as entries of an XML document (see theme_entries.h), or by
// copying their files.
#pragma once

#include "model/morvane/converters/theme_entries.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {

class CXMLThemeGenerator {
 public:
  // Adds entries below the document's root. Without a document it copies the files of the items into the package's
  // folder instead.
  explicit CXMLThemeGenerator(CXMLManager* themeResourceDoc = nullptr) : m_themeResourceDoc(themeResourceDoc) {}

  // The keys are those of written_keys.inc. A filler whose picture no longer exists becomes a colour, and is not
  // written.
  EntryResult WriteItem(CControlDetails::Type kind, const CString& key, CControlDetails& item);

  // Converts "255,0,16" and "255,0,16,255" to "0xffff0010": here alpha comes last. An alpha below 16 gets one digit.
  static CString ColorToHex(const CString& color);

 private:
  EntryResult WriteFillerItem(CControlDetails& item, const CString& key);
  EntryResult WriteImageEntry(const CString& key);
  EntryResult WriteColorEntry(const CControlDetails& item, const CString& key);
  EntryResult CopyPictures(const ControlMapEntry& picture) const;

  struct Attribute {
    const wchar_t* name;
    CString value;
  };
  EntryResult AppendEntry(const CString& key, std::initializer_list<Attribute> attributes);

  CXMLManager* const m_themeResourceDoc;
};

}  // namespace morvane
