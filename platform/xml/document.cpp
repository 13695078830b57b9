/*
 * Wraps pugixml for documents that are shared by handles. A handle is a shared pointer to XmlData
 * and a raw node pointer, so the tree lives as long as any handle. The load functions start with
 * fresh data and end in Parse, which also refuses a second root and too deep nesting. New and
 * displaced nodes are parked below `loose`, which child lists, searches and output leave out. Text
 * is UTF-8 inside the tree and wide outside.
 */
#include "platform/xml/document.h"

#include <algorithm>
#include <pugixml.hpp>

#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/xml/names.h"

// Elements that are not inserted yet lie in `loose`, which is part of the document so that they can be moved. Removed
// ones go there, too, since an XmlNode may still refer to them.
struct XmlData {
  pugi::xml_document document;
  pugi::xml_node loose;

  // Creates the holder at its first use. That changes the tree, so functions that only read use
  // the field `loose` instead, and several threads can run them at once.
  pugi::xml_node Loose() {
    if (!loose) loose = document.append_child("loose");
    return loose;
  }
  // The holder is an element at the top level, too. Without the comparison it would pass for the
  // root of a document that has none.
  pugi::xml_node Root() const {
    return document.find_child(
        [this](pugi::xml_node node) { return node.type() == pugi::node_element && node != loose; });
  }
  bool IsLoose(pugi::xml_node node) const {
    while (node && node != loose) node = node.parent();
    // Without a holder the loop ends at an empty node, which would equal the empty `loose`; the
    // first test prevents that.
    return loose && node == loose;
  }
};

namespace {

constexpr int kMaxLevels = 100;  // our documents have 10; with a million levels a search takes minutes
// By default pugixml drops declarations, comments, processing instructions and doctypes, and a
// saved document would lose them.
constexpr unsigned kKeep =
    pugi::parse_default | pugi::parse_declaration | pugi::parse_comments | pugi::parse_pi | pugi::parse_doctype;

// Removes characters that XML does not allow.
std::string ToXml(const wchar_t* text) {
  CString allowed = text;
  std::erase_if(allowed, [](wchar_t character) {
    const bool isControl = character < L' ' && character != L'\t' && character != L'\n' && character != L'\r';
    return isControl || character == 0xFFFE || character == 0xFFFF;
  });
  return ToUtf8(allowed);
}

bool HasText(pugi::xml_node node) {
  return node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata;
}

// The node after `node` in the order of the document, inside `top`.
pugi::xml_node Next(pugi::xml_node node, pugi::xml_node top) {
  // Goes down first, then to the next sibling, then up until a parent has one. Stopping at `top`
  // keeps the walk from running on into the siblings of `top`.
  if (node.first_child()) return node.first_child();
  while (node != top && !node.next_sibling()) node = node.parent();
  return node == top ? pugi::xml_node() : node.next_sibling();
}

// Counts the line breaks before the offset: offset 8 in "<a>\n<b>\n</a>" has two before it, so the
// line is 3. The clamp covers the -1 that pugixml gives for an unknown place.
int LineAt(std::string_view bytes, ptrdiff_t offset) {
  const auto end = bytes.begin() + std::clamp<ptrdiff_t>(offset, 0, static_cast<ptrdiff_t>(bytes.size()));
  return 1 + static_cast<int>(std::count(bytes.begin(), end, '\n'));
}

bool Fail(XmlError* error, int line, int code, const char* reason) {
  if (error) *error = {line, code, CString(reason)};
  return false;
}

// True if the declaration names a Chinese encoding, as in old files.
bool IsGbk(std::string_view bytes) {
  // Looks at the declaration alone, so that "gbk" further down in the text does not count. Without
  // "?>" the head is the whole input.
  const std::string_view head = bytes.substr(0, std::min(bytes.find("?>"), bytes.size()));
  if (!head.starts_with("<?xml")) return false;
  CString text = FromUtf8(head);
  text.MakeLower();
  return text.Find(L"gb2312") >= 0 || text.Find(L"gbk") >= 0 || text.Find(L"gb18030") >= 0;
}

bool HasMoreLevelsThan(int levels, pugi::xml_node node) {
  // Called with 100 for the root, it reaches 0 at a node on level 101 and goes no deeper, so the
  // recursion stays short for any input. Texts and comments count as levels, too.
  return levels == 0 || node.find_child([=](pugi::xml_node child) { return HasMoreLevelsThan(levels - 1, child); });
}

bool Parse(pugi::xml_document& document, std::string_view bytes, pugi::xml_encoding encoding, XmlError* error) {
  const pugi::xml_parse_result result = document.load_buffer(bytes.data(), bytes.size(), kKeep, encoding);
  if (!result) return Fail(error, LineAt(bytes, result.offset), result.status, result.description());
  const pugi::xml_node root = document.document_element();
  // pugixml accepts several elements at the top level, but XML allows one. Comments and the like
  // may follow the root.
  for (pugi::xml_node node = root.next_sibling(); node; node = node.next_sibling()) {
    if (node.type() != pugi::node_element) continue;
    return Fail(error, LineAt(bytes, node.offset_debug()), pugi::status_no_document_element,
                "More than one root element");
  }
  if (HasMoreLevelsThan(kMaxLevels, root)) {
    return Fail(error, LineAt(bytes, root.offset_debug()), pugi::status_internal_error, "Too many levels");
  }
  // The declaration must name UTF-8, since that is how the document is stored and saved.
  const auto isDeclaration = [](pugi::xml_node node) { return node.type() == pugi::node_declaration; };
  // Calls on empty pugixml nodes and attributes do nothing, so a document without a declaration or
  // encoding gets none here.
  document.find_child(isDeclaration).attribute("encoding").set_value("UTF-8");
  return true;
}

struct StringWriter : pugi::xml_writer {
  std::string bytes;
  void write(const void* data, size_t size) override { bytes.append(static_cast<const char*>(data), size); }
};

}  // namespace

XmlNode::XmlNode(std::shared_ptr<XmlData> data, pugi::xml_node_struct* node) : data_(std::move(data)), node_(node) {
  // An empty node holds no document, so all empty nodes are equal and none keeps a tree alive.
  if (!node_) data_ = nullptr;
}

bool XmlNode::IsElement() const {
  return pugi::xml_node(node_).type() == pugi::node_element;
}

CString XmlNode::GetName() const {
  const pugi::xml_node node(node_);
  switch (node.type()) {
    case pugi::node_document:
      return L"#document";
    case pugi::node_pcdata:
      return L"#text";
    case pugi::node_cdata:
      return L"#cdata-section";
    case pugi::node_comment:
      return L"#comment";
    default:
      return FromUtf8(node.name());
  }
}

CString XmlNode::GetText() const {
  const pugi::xml_node top(node_);
  // A text or comment without children gives its own value; an element without children has none
  // and gives an empty string.
  if (!top.first_child()) return FromUtf8(top.value());
  std::string text;
  for (pugi::xml_node node = top; node; node = Next(node, top)) {
    if (HasText(node)) text += node.value();
  }
  return FromUtf8(text);
}

bool XmlNode::SetText(const wchar_t* text) {
  pugi::xml_node node(node_);
  const std::string value = ToXml(text);
  if (!IsElement()) return node.set_value(value.c_str());
  pugi::xml_node only = node.first_child();
  // A single text child is reused, so an XmlNode that refers to it sees the new text. Any other
  // content is parked before one new text takes its place.
  if (!only || !HasText(only) || only.next_sibling()) {
    while (node.first_child()) data_->Loose().append_move(node.first_child());
    only = node.append_child(pugi::node_pcdata);
  }
  return only.set_value(value.c_str());
}

XmlNodeList XmlNode::GetChildren() const {
  std::vector<XmlNode> children;
  for (const pugi::xml_node child : pugi::xml_node(node_)) {
    if (child != data_->loose) children.push_back({data_, child.internal_object()});
  }
  // An element without children gives a list that is true and has length 0; an empty node gives a
  // list that is false.
  return node_ ? XmlNodeList(std::move(children)) : XmlNodeList();
}

bool XmlNode::GetAttribute(const wchar_t* name, CString& value) const {
  const pugi::xml_attribute attribute = pugi::xml_node(node_).attribute(ToUtf8(name).c_str());
  // Declarations have attributes in pugixml as well, but here only elements do. `value` stays as
  // it was on failure.
  if (!attribute || !IsElement()) return false;
  value = FromUtf8(attribute.value());
  return true;
}

CString XmlNode::GetAttribute(const wchar_t* name) const {
  CString value;
  GetAttribute(name, value);
  return value;
}

bool XmlNode::HasAttribute(const wchar_t* name) const {
  CString value;
  return GetAttribute(name, value);
}

bool XmlNode::SetAttribute(const wchar_t* name, const wchar_t* value) {
  // pugixml would write a wrong name as it is, and the saved document could not be read again.
  if (!IsElement() || !IsXmlName(name)) return false;
  const std::string key = ToUtf8(name);
  pugi::xml_node node(node_);
  pugi::xml_attribute attribute = node.attribute(key.c_str());
  if (!attribute) attribute = node.append_attribute(key.c_str());
  return attribute.set_value(ToXml(value).c_str());
}

XmlNode XmlNode::AppendChild(const XmlNode& child) {
  pugi::xml_node node(node_);
  if (!child || (node.type() == pugi::node_document && data_->Root())) return {};  // only one root element
  // append_move gives an empty node if `child` belongs to another document or contains this node,
  // and that becomes an empty XmlNode.
  return {data_, node.append_move(pugi::xml_node(child.node_)).internal_object()};
}

ptrdiff_t XmlNode::GetOffset() const {
  // For an element this is the place of its name, after the "<". It is -1 for one made by
  // CreateElement.
  return pugi::xml_node(node_).offset_debug();
}

XmlNode XmlNode::SelectSingleNode(const wchar_t* xpath) const {
  return SelectNodes(xpath).GetItem(0);
}

XmlNodeList XmlNode::SelectNodes(const wchar_t* xpath) const {
  if (!node_ || !xpath) return {};
  try {
    const pugi::xml_node context(node_);
    pugi::xpath_node_set found = context.select_nodes(ToUtf8(xpath).c_str());
    // XPath results may come in another order, but the list promises document order, and
    // SelectSingleNode relies on it to take the first.
    found.sort();
    const bool mayBeLoose = data_->loose.first_child() && !data_->IsLoose(context);
    std::vector<XmlNode> nodes;
    for (const pugi::xpath_node& match : found) {
      const pugi::xml_node node = match.node();
      // A match of an attribute has no node and is skipped.
      if (node && node != data_->loose && !(mayBeLoose && data_->IsLoose(node))) {
        nodes.push_back({data_, node.internal_object()});
      }
    }
    return XmlNodeList(std::move(nodes));
  } catch (const pugi::xpath_exception&) {
    // pugixml throws for a path with wrong syntax. The list is then false, unlike the list of a
    // search that found nothing.
    return {};
  }
}

struct XmlNodeList::Nodes {
  std::vector<XmlNode> all;
  size_t next = 0;
};

XmlNodeList::XmlNodeList(std::vector<XmlNode> nodes) : nodes_(new Nodes{std::move(nodes)}) {}

int XmlNodeList::GetLength() const {
  return nodes_ ? static_cast<int>(nodes_->all.size()) : 0;
}
XmlNode XmlNodeList::GetItem(int index) const {
  return index >= 0 && index < GetLength() ? nodes_->all[static_cast<size_t>(index)] : XmlNode();
}
XmlNode XmlNodeList::NextNode() {
  return nodes_ && nodes_->next < nodes_->all.size() ? nodes_->all[nodes_->next++] : XmlNode();
}
std::vector<XmlNode>::const_iterator XmlNodeList::begin() const {
  // Default iterators are equal, so a loop over a false list ends at once.
  return nodes_ ? nodes_->all.begin() : std::vector<XmlNode>::const_iterator();
}
std::vector<XmlNode>::const_iterator XmlNodeList::end() const {
  return nodes_ ? nodes_->all.end() : std::vector<XmlNode>::const_iterator();
}

XmlDocument::XmlDocument() : data_(std::make_shared<XmlData>()) {}

bool XmlDocument::Load(const wchar_t* path, XmlError* error) {
  std::string bytes;
  if (ReadWholeFile(path, bytes)) return LoadBytes(bytes, error);
  *this = XmlDocument();
  return Fail(error, 0, pugi::status_file_not_found, "File was not found or cannot be read");
}

// Fresh data replaces the old instead of clearing it, so nodes and copies of the document from
// before keep the old content.
bool XmlDocument::LoadXml(std::wstring_view text, XmlError* error) {
  *this = XmlDocument();
  const bool good = Parse(data_->document, ToUtf8(text), pugi::encoding_utf8, error);
  // Parse may fail after the tree is filled, as with too many levels, so the content must be
  // dropped here.
  if (!good) *this = XmlDocument();
  return good;
}

bool XmlDocument::LoadBytes(std::string_view bytes, XmlError* error) {
  *this = XmlDocument();
  // pugixml cannot decode GBK, so such bytes are converted first. For others it detects UTF-8,
  // UTF-16 or UTF-32 itself.
  const bool good = IsGbk(bytes) ? Parse(data_->document, ToUtf8(FromGbk(bytes)), pugi::encoding_utf8, error)
                                 : Parse(data_->document, bytes, pugi::encoding_auto, error);
  if (!good) *this = XmlDocument();
  return good;
}

bool XmlDocument::Save(const wchar_t* path) const {
  return ReplaceWholeFile(path, GetBytes());
}

std::string XmlDocument::GetBytes() const {
  StringWriter writer;
  // Nodes are printed one by one to leave out the holder. This also adds no declaration, which
  // saving the whole document would do.
  for (const pugi::xml_node node : data_->document) {
    if (node != data_->loose) node.print(writer, "  ", pugi::format_indent, pugi::encoding_utf8);
  }
  // A member is not moved by a plain return; without std::move the bytes would be copied.
  return std::move(writer.bytes);
}

XmlNode XmlDocument::GetRoot() const {
  return {data_, data_->Root().internal_object()};
}

XmlNodeList XmlDocument::GetElementsByTagName(const wchar_t* name) const {
  const std::string wanted = ToUtf8(CString(name));
  const pugi::xml_node root = data_->Root();
  std::vector<XmlNode> found;
  // Begins at the root, which can match as well, so parked elements are not found. Without a root
  // the loop does not run.
  for (pugi::xml_node node = root; node; node = Next(node, root)) {
    if (node.type() == pugi::node_element && wanted == node.name()) found.push_back({data_, node.internal_object()});
  }
  return XmlNodeList(std::move(found));
}

XmlNode XmlDocument::CreateElement(const wchar_t* name) {
  if (!IsXmlName(CString(name))) return {};
  // A pugixml node cannot exist outside a document, so the element starts in the holder until
  // AppendChild moves it.
  return {data_, data_->Loose().append_child(ToUtf8(name).c_str()).internal_object()};
}
