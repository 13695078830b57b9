// Reads an XML text from start to end and reports its elements and texts, without storing a document.
#pragma once

#include <functional>

#include "platform/base/text.h"

class QXmlStreamAttributes;

class XmlAttributes {
 public:
  explicit XmlAttributes(const QXmlStreamAttributes& attributes) : attributes_(attributes) {}
  CString operator[](const char* name) const;  // empty if it is missing

 private:
  const QXmlStreamAttributes& attributes_;
};

struct XmlEvents {
  std::function<void(const CString& name, const XmlAttributes& attributes)> start;
  std::function<void(const CString& name)> end;
  std::function<void(const CString& text)> text;  // called once for each text between two tags, also for blank ones
};

// `document`: in UTF-8, UTF-16 or UTF-32. False at the first error; everything before it has been reported. Refuses a
// document that declares entities, or has a tag that is longer, with the text behind it, than 64 K characters.
bool ReadXmlStream(std::string_view document, const XmlEvents& events);
