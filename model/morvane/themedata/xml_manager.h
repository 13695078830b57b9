// One XML document. Nodes and their attributes speak for themselves (platform/xml/document.h).
#pragma once

#include <optional>

#include "platform/xml/document.h"

namespace morvane {

class CXMLManager {
 public:
  // False when a document is held already, when the file is missing or may not be written, and, after a message, when
  // it is no proper XML.
  bool Load(const wchar_t* path);
  bool LoadXml(const wchar_t* text);
  bool Save(const wchar_t* path) const;
  bool IsLoaded() const { return m_document.has_value(); }
  void Close() { m_document.reset(); }

  // From the root element; a path that begins with "/" from the document.
  XmlNode SelectSingleNode(const wchar_t* xpath) const;
  XmlNodeList SelectNodes(const wchar_t* xpath) const;
  XmlNodeList GetElementsByTagName(const wchar_t* name) const;
  XmlNode GetRoot() const;
  XmlNode CreateElement(const wchar_t* name);  // without a place yet; empty for an impossible name

 private:
  std::optional<XmlDocument> m_document;
};

}  // namespace morvane
