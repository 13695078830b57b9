// XML documents in memory: load, find with XPath, change, save. Several threads may read a document at once. No other
// files are loaded, and no entities are expanded but the five of XML.
#pragma once

#include <memory>
#include <vector>

#include "platform/base/text.h"

namespace pugi {
struct xml_node_struct;
}
struct XmlData;
class XmlNodeList;

// A node of a document, which it keeps alive. All functions of an empty node return nothing.
class XmlNode {
 public:
  XmlNode() = default;
  explicit operator bool() const { return node_ != nullptr; }
  bool operator==(const XmlNode&) const = default;

  bool IsElement() const;
  CString GetName() const;  // "#text" and "#comment" for these
  CString GetText() const;  // all text below it
  bool SetText(const wchar_t* text);
  XmlNodeList GetChildren() const;  // comments too

  // False if it is missing; an empty attribute exists.
  bool GetAttribute(const wchar_t* name, CString& value) const;
  CString GetAttribute(const wchar_t* name) const;
  bool HasAttribute(const wchar_t* name) const;
  bool SetAttribute(const wchar_t* name, const wchar_t* value);  // creates a missing one

  // Makes `child` the last child, moving it from its old place. Returns an empty node if that is impossible, as for a
  // node of another document.
  XmlNode AppendChild(const XmlNode& child);

  ptrdiff_t GetOffset() const;  // the node's place in the bytes from which the document was loaded, as UTF-8

  // The path starts at this node, or at the top of the document if it begins with "/".
  XmlNode SelectSingleNode(const wchar_t* xpath) const;
  XmlNodeList SelectNodes(const wchar_t* xpath) const;

 private:
  friend class XmlDocument;
  friend class XmlNodeList;
  XmlNode(std::shared_ptr<XmlData> data, pugi::xml_node_struct* node);

  std::shared_ptr<XmlData> data_;
  pugi::xml_node_struct* node_ = nullptr;
};

// Nodes in document order, with a cursor that all copies of the list share.
class XmlNodeList {
 public:
  XmlNodeList() = default;
  explicit operator bool() const { return nodes_ != nullptr; }  // false if the XPath was wrong or the node empty
  int GetLength() const;
  XmlNode GetItem(int index) const;
  XmlNode NextNode();  // empty at the end

  // All nodes, independent of the cursor.
  std::vector<XmlNode>::const_iterator begin() const;
  std::vector<XmlNode>::const_iterator end() const;

 private:
  friend class XmlNode;
  friend class XmlDocument;
  struct Nodes;
  explicit XmlNodeList(std::vector<XmlNode> nodes);
  std::shared_ptr<Nodes> nodes_;
};

struct XmlError {
  int line = 0;  // from 1; 0 if the file cannot be read
  int code = 0;
  CString reason;
};

// Copies share the document.
class XmlDocument {
 public:
  XmlDocument();

  // Replaces the content; the document is empty after a failure.
  bool Load(const wchar_t* path, XmlError* error = nullptr);
  bool LoadXml(std::wstring_view text, XmlError* error = nullptr);
  bool LoadBytes(std::string_view bytes, XmlError* error = nullptr);

  // Writes UTF-8, with the declaration and comments that were loaded.
  bool Save(const wchar_t* path) const;
  std::string GetBytes() const;

  XmlNode GetRoot() const;  // the root element
  XmlNodeList GetElementsByTagName(const wchar_t* name) const;
  XmlNode CreateElement(const wchar_t* name);  // not inserted yet; empty for a name that XML does not allow

 private:
  std::shared_ptr<XmlData> data_;
};
