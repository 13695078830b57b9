// Reads an XML text from start to end and reports what it meets, without keeping a document.
#pragma once

#include <functional>

#include "platform/base/text.h"

class QXmlStreamAttributes;

class XmlAttributes {
 public:
  explicit XmlAttributes(const QXmlStreamAttributes& attributes) : attributes_(attributes) {}
  CString operator[](const char* name) const;  // empty when it is missing

 private:
  const QXmlStreamAttributes& attributes_;
};

struct XmlEvents {
  std::function<void(const CString& name, const XmlAttributes& attributes)> start;
  std::function<void(const CString& name)> end;
  std::function<void(const CString& text)> text;  // once for each stretch between two tags, blank ones too
};

// False at the first fault; what stood before it has been reported. A text that declares entities is refused.
bool ReadXmlStream(std::string_view utf8, const XmlEvents& events);
