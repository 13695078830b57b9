// One XML document. Nodes are described in platform/xml/document.h.
#pragma once

#include <optional>

#include "platform/xml/document.h"

namespace morvane {

class CXMLManager {
 public:
  // False if a document is already loaded, if the file is missing or read-only, and, after a message, if it is no valid
  // XML.
  bool Load(const wchar_t* path);
  bool LoadXml(const wchar_t* text);
  bool Save(const wchar_t* path) const;
  bool IsLoaded() const { return m_document.has_value(); }
  void Close() { m_document.reset(); }

  // The path starts at the root element, or at the document if it begins with "/".
  XmlNode SelectSingleNode(const wchar_t* xpath) const;
  XmlNodeList SelectNodes(const wchar_t* xpath) const;
  XmlNodeList GetElementsByTagName(const wchar_t* name) const;
  XmlNode GetRoot() const;
  XmlNode CreateElement(const wchar_t* name);  // not inserted yet; empty if `name` is invalid or no document is loaded

 private:
  std::optional<XmlDocument> m_document;
};

}  // namespace morvane
