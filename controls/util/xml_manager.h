// Holds one XML document or none. Results are 1 for success and 0 for failure. Copies share the document.
#pragma once

#include <optional>

#include "platform/xml/document.h"

namespace controls {

class CXmlCommonManager {
 public:
  // CreateEmptyDocument, ReadXmlFile and LoadXml fail while there is a document. A failed load leaves an empty
  // document.
  int CreateEmptyDocument();
  int ReadXmlFile(const wchar_t* path);
  int LoadXml(const wchar_t* text);
  int WriteXmlFile(const wchar_t* path) const;
  void ReleaseDocument() { document_.reset(); }
  int HasDocument() const { return document_.has_value(); }

  // SelectNodes and SelectSingleNode search from `context`, or from the root element if it is null.
  int SelectNodes(const XmlNode& context, const wchar_t* xpath, XmlNodeList& nodes) const;
  int SelectSingleNode(const XmlNode& context, const wchar_t* xpath, XmlNode& node) const;
  int GetTotalNodesOfType(const wchar_t* name, XmlNodeList& nodes, int* count = nullptr) const;
  int CreateElement(const wchar_t* name, XmlNode& element);  // not yet part of the document
  int AddNewAttribute(const XmlNode& element, const wchar_t* name, const wchar_t* value) const;  // replaces an old one

  // --- For single elements
  static int AddAttribute(XmlNode element, const wchar_t* name, const wchar_t* value);  // adds or changes it
  // Changes only an existing attribute.
  static int SetAttributeValue(XmlNode element, const wchar_t* name, const wchar_t* value);
  // `value` is unchanged if there is no such attribute.
  static int GetAttributeValue(const XmlNode& element, const wchar_t* name, CString& value);
  static int AddChild(XmlNode parent, const XmlNode& child, XmlNode& added);
  static int GetNextNode(XmlNodeList nodes, XmlNode& node);  // 0 at the end
  static CString GetNodeName(const XmlNode& node) { return node.GetName(); }

 private:
  std::optional<XmlDocument> document_;
};

}  // namespace controls
