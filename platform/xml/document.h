// XML documents in memory: load, find with XPath, change, save. Reading changes nothing in a document, so that several
// threads may read one at once. Nothing is ever fetched, and no entities but the five of XML are expanded.
#pragma once

#include <memory>
#include <vector>

#include "platform/base/text.h"

namespace pugi {
struct xml_node_struct;
}
struct XmlData;
class XmlNodeList;

// A place in a document, which it keeps alive. An empty node answers every question with nothing.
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

  // False when it is missing; an empty one is there.
  bool GetAttribute(const wchar_t* name, CString& value) const;
  CString GetAttribute(const wchar_t* name) const;
  bool HasAttribute(const wchar_t* name) const;
  bool SetAttribute(const wchar_t* name, const wchar_t* value);  // creates a missing one

  // As the last child. An element that had another place leaves it. Empty when it cannot stand there.
  XmlNode AppendChild(const XmlNode& child);

  ptrdiff_t GetOffset() const;  // in the bytes that it was loaded from

  // The path starts here, or at the top of the document when it begins with "/".
  XmlNode SelectSingleNode(const wchar_t* xpath) const;
  XmlNodeList SelectNodes(const wchar_t* xpath) const;

 private:
  friend class XmlDocument;
  friend class XmlNodeList;
  XmlNode(std::shared_ptr<XmlData> data, pugi::xml_node_struct* node);

  std::shared_ptr<XmlData> data_;
  pugi::xml_node_struct* node_ = nullptr;
};

// Nodes in document order with one cursor, which all copies of the list share.
class XmlNodeList {
 public:
  XmlNodeList() = default;
  explicit operator bool() const { return nodes_ != nullptr; }  // false after an impossible request
  int GetLength() const;
  XmlNode GetItem(int index) const;
  XmlNode NextNode();  // empty at the end

  // All nodes, wherever the cursor stands.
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
  int line = 0;  // from 1; 0 when the file cannot be read
  int code = 0;
  CString reason;
};

// Copies share the document.
class XmlDocument {
 public:
  XmlDocument();

  // In place of what was there; empty after a failure.
  bool Load(const wchar_t* path, XmlError* error = nullptr);
  bool LoadXml(std::wstring_view text, XmlError* error = nullptr);
  bool LoadBytes(std::string_view bytes, XmlError* error = nullptr);

  // As UTF-8, with the declaration and comments that were loaded.
  bool Save(const wchar_t* path) const;
  std::string GetBytes() const;

  XmlNode GetRoot() const;  // the root element
  XmlNodeList GetElementsByTagName(const wchar_t* name) const;
  XmlNode CreateElement(const wchar_t* name);  // without a place yet; empty for a name that XML does not allow

 private:
  std::shared_ptr<XmlData> data_;
};
