/*
 * Turns the XML file of skins into list entries while the stream is read. A start tag chooses the
 * field for the next text, and the end of a Theme adds the entry.
 */
#include "controls/base/skins_list.h"

#include "platform/files/file.h"
#include "platform/xml/stream.h"

namespace controls {

int ThemeInfoList::SetXmlPath(const CString& path) {
  path_ = path;
  return CFile().Open(path, CFile::modeRead);
}

bool ThemeInfoList::ParseThemeListXml() {
  std::string bytes;
  if (path_.IsEmpty() || !ReadWholeFile(path_, bytes)) return false;

  themeNode skin;
  CString* awaited = nullptr;  // gets the next text
  XmlEvents events;
  events.start = [&](const CString& name, const XmlAttributes&) {
    // A field that this theme lacks stays empty instead of keeping the last theme's value.
    if (name == L"Theme") skin = {};
    awaited = name == L"Desciption"    ? &skin.strDescription
              : name == L"XmlPath"     ? &skin.strXmlPath
              : name == L"ResourceDll" ? &skin.strResourceDll
                                       : nullptr;
  };
  events.text = [&](const CString& text) {
    if (awaited) *awaited = text;
  };
  events.end = [&](const CString& name) {
    // Otherwise the white space after an end tag would overwrite the field.
    awaited = nullptr;
    if (name == L"Theme") AddTail(skin);
  };
  return ReadXmlStream(bytes, events);
}

}  // namespace controls
