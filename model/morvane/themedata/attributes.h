// Fills a record from the attributes of an XML element. A table says which attribute fills which member:
//
//   const AttributeOf<CXMLButtonConfig> kButton[] = {{L"LSKWIDTH", Text<&CXMLButtonConfig::LSKWIDTH>}, ...};
#pragma once

#include <vector>

#include "platform/xml/document.h"

namespace morvane {

template <class Record>
struct AttributeOf {
  const wchar_t* name;
  void (*store)(Record& record, const CString& value);
};

template <auto member, class Record>
void Text(Record& record, const CString& value) {
  record.*member = value;
}
template <auto member, class Record>
void TrimmedAs(Record& record, const CString& value) {
  record.*member = CString(value).Trim();
}
template <auto member, class Record>
void Number(Record& record, const CString& value) {
  record.*member = _wtoi(value);
}

// If an attribute is missing, its member stays unchanged; true if none is missing.
template <class Record, size_t count>
bool ReadAttributes(const XmlNode& element, const AttributeOf<Record> (&table)[count], Record& record) {
  bool complete = true;
  for (const AttributeOf<Record>& attribute : table) {
    CString value;
    if (element.GetAttribute(attribute.name, value)) {
      attribute.store(record, value);
    } else {
      complete = false;
    }
  }
  return complete;
}

// Reads a record from each child element with this name.
template <class Record, size_t count>
std::vector<Record> ReadChildren(const XmlNode& parent, const wchar_t* name,
                                 const AttributeOf<Record> (&table)[count]) {
  std::vector<Record> records;
  for (const XmlNode& child : parent.SelectNodes(name)) ReadAttributes(child, table, records.emplace_back());
  return records;
}

}  // namespace morvane
