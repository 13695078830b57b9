#include "controls/util/xml_manager.h"

namespace controls {

int CXmlCommonManager::CreateEmptyDocument() {
  if (document_) return 0;
  document_.emplace();
  return 1;
}

int CXmlCommonManager::ReadXmlFile(const wchar_t* path) {
  return path && *path && CreateEmptyDocument() && document_->Load(path);
}

int CXmlCommonManager::LoadXml(const wchar_t* text) {
  return text && *text && CreateEmptyDocument() && document_->LoadXml(text);
}

int CXmlCommonManager::WriteXmlFile(const wchar_t* path) const {
  return document_ && document_->Save(path);
}

int CXmlCommonManager::SelectNodes(const XmlNode& context, const wchar_t* xpath, XmlNodeList& nodes) const {
  if (!context && !document_) return 0;
  nodes = (context ? context : document_->GetRoot()).SelectNodes(xpath);
  return nodes ? 1 : 0;
}

int CXmlCommonManager::SelectSingleNode(const XmlNode& context, const wchar_t* xpath, XmlNode& node) const {
  XmlNodeList nodes;
  SelectNodes(context, xpath, nodes);
  node = nodes.GetItem(0);
  return node ? 1 : 0;
}

int CXmlCommonManager::GetTotalNodesOfType(const wchar_t* name, XmlNodeList& nodes, int* count) const {
  if (!document_) return 0;
  nodes = document_->GetElementsByTagName(name);
  if (count) *count = nodes.GetLength();
  return 1;
}

int CXmlCommonManager::CreateElement(const wchar_t* name, XmlNode& element) {
  element = document_ ? document_->CreateElement(name) : XmlNode();
  return element ? 1 : 0;
}

int CXmlCommonManager::AddNewAttribute(const XmlNode& element, const wchar_t* name, const wchar_t* value) const {
  return document_ && name && value && AddAttribute(element, name, value);
}

int CXmlCommonManager::AddAttribute(XmlNode element, const wchar_t* name, const wchar_t* value) {
  return element.SetAttribute(name, value);
}

int CXmlCommonManager::SetAttributeValue(XmlNode element, const wchar_t* name, const wchar_t* value) {
  return element.HasAttribute(name) && element.SetAttribute(name, value);
}

int CXmlCommonManager::GetAttributeValue(const XmlNode& element, const wchar_t* name, CString& value) {
  return element.GetAttribute(name, value);
}

int CXmlCommonManager::AddChild(XmlNode parent, const XmlNode& child, XmlNode& added) {
  added = parent.AppendChild(child);
  return added ? 1 : 0;
}

int CXmlCommonManager::GetNextNode(XmlNodeList nodes, XmlNode& node) {
  node = nodes.NextNode();
  return node ? 1 : 0;
}

}  // namespace controls
