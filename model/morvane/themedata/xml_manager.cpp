/*
 * Keeps at most one XML document and passes queries, new elements and saving on to it. Both ways
 * of loading parse into a local document and keep it only after success; a syntax error is shown
 * in a message. With nothing loaded, saving fails and node queries start from an empty node.
 */
#include "model/morvane/themedata/xml_manager.h"

#include "model/morvane/themedata/editor_services.h"
#include "platform/classes/message_box.h"
#include "platform/files/file.h"

namespace morvane {
namespace {

bool CanBeChanged(const wchar_t* path) {
  CFile file;
  // A missing file fails the first test already: its attributes come back as 0xFFFFFFFF, which
  // includes the read-only bit. The file is closed again on return, before the document is loaded.
  return !(GetFileAttributes(path) & FILE_ATTRIBUTE_READONLY) && file.Open(path, CFile::modeReadWrite);
}

void ShowSyntaxError(const XmlError& error) {
  CString text;
  text.Format(L"Syntax Error in XML Document\nLine: %d\nError: %s(%d)", error.line, error.reason, error.code);
  ShowMessage(text, L"Error Parse XML", MB_OK);
}

}  // namespace

bool CXMLManager::Load(const wchar_t* path) {
  if (IsLoaded() || !CanBeChanged(path)) return false;
  XmlDocument document;
  XmlError error;
  // The comma shows the message first and then makes false the result.
  if (!document.Load(path, &error)) return ShowSyntaxError(error), false;
  m_document = document;
  return true;
}

bool CXMLManager::LoadXml(const wchar_t* text) {
  if (IsLoaded() || !*text) return false;
  XmlDocument document;
  XmlError error;
  if (!document.LoadXml(text, &error)) return ShowSyntaxError(error), false;
  m_document = document;
  return true;
}

bool CXMLManager::Save(const wchar_t* path) const {
  return m_document && m_document->Save(path);
}

XmlNode CXMLManager::GetRoot() const {
  return m_document ? m_document->GetRoot() : XmlNode();
}

XmlNode CXMLManager::SelectSingleNode(const wchar_t* xpath) const {
  return GetRoot().SelectSingleNode(xpath);
}

XmlNodeList CXMLManager::SelectNodes(const wchar_t* xpath) const {
  return GetRoot().SelectNodes(xpath);
}

XmlNodeList CXMLManager::GetElementsByTagName(const wchar_t* name) const {
  return m_document ? m_document->GetElementsByTagName(name) : XmlNodeList();
}

XmlNode CXMLManager::CreateElement(const wchar_t* name) {
  return m_document ? m_document->CreateElement(name) : XmlNode();
}

}  // namespace morvane
