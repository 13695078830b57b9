// One XML document at a time, or none. Results are 1 for success and 0 for failure. Copies share the document.
#pragma once

#include <optional>

#include "platform/xml/document.h"

namespace controls {

class CXmlCommonManager {
 public:
  // These three do nothing while there is a document. After a failed load an empty one stays.
  int CreateEmptyDocument();
  int ReadXmlFile(const wchar_t* path);
  int LoadXml(const wchar_t* text);
  int WriteXmlFile(const wchar_t* path) const;
  void ReleaseDocument() { document_.reset(); }
  int HasDocument() const { return document_.has_value(); }

  // From `context`, or from the root element without one.
  int SelectNodes(const XmlNode& context, const wchar_t* xpath, XmlNodeList& nodes) const;
  int SelectSingleNode(const XmlNode& context, const wchar_t* xpath, XmlNode& node) const;
  int GetTotalNodesOfType(const wchar_t* name, XmlNodeList& nodes, int* count = nullptr) const;
  int CreateElement(const wchar_t* name, XmlNode& element);                                      // without a place yet
  int AddNewAttribute(const XmlNode& element, const wchar_t* name, const wchar_t* value) const;  // replaces an old one

  // The attributes of an element are reached through the element.
  static int AddAttribute(XmlNode element, const wchar_t* name, const wchar_t* value);        // new or changed
  static int SetAttributeValue(XmlNode element, const wchar_t* name, const wchar_t* value);   // only one that is there
  static int GetAttributeValue(const XmlNode& element, const wchar_t* name, CString& value);  // unchanged without it
  static int AddChild(XmlNode parent, const XmlNode& child, XmlNode& added);
  static int GetNextNode(XmlNodeList nodes, XmlNode& node);  // 0 at the end
  static CString GetNodeName(const XmlNode& node) { return node.GetName(); }

 private:
  std::optional<XmlDocument> document_;
};

}  // namespace controls
