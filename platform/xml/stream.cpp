#include "platform/xml/stream.h"

#include <expat.h>

#include <memory>

namespace {

class Stream {
 public:
  explicit Stream(const XmlEvents& events) : events_(events), parser_(XML_ParserCreate("UTF-8"), XML_ParserFree) {
    XML_SetUserData(parser_.get(), this);
    XML_SetElementHandler(
        parser_.get(),
        [](void* self, const char* name, const char** attributes) {
          const XmlEvents& events = Get(self).TellText();
          if (events.start) events.start(FromUtf8(name), XmlAttributes(attributes));
        },
        [](void* self, const char* name) {
          const XmlEvents& events = Get(self).TellText();
          if (events.end) events.end(FromUtf8(name));
        });
    XML_SetCharacterDataHandler(parser_.get(), [](void* self, const char* bytes, int length) {
      Get(self).text_.append(bytes, static_cast<size_t>(length));
    });
    XML_SetEntityDeclHandler(parser_.get(),
                             [](void* self, auto...) { XML_StopParser(Get(self).parser_.get(), XML_FALSE); });
  }

  bool Read(std::string_view bytes) {
    return XML_Parse(parser_.get(), bytes.data(), static_cast<int>(bytes.size()), XML_TRUE) == XML_STATUS_OK;
  }

 private:
  static Stream& Get(void* self) { return *static_cast<Stream*>(self); }

  // The text before a tag is complete when the tag comes.
  const XmlEvents& TellText() {
    if (events_.text && !text_.empty()) events_.text(FromUtf8(text_));
    text_.clear();
    return events_;
  }

  const XmlEvents& events_;
  std::unique_ptr<XML_ParserStruct, void (*)(XML_Parser)> parser_;
  std::string text_;
};

}  // namespace

CString XmlAttributes::operator[](std::string_view name) const {
  for (const char** pair = pairs_; *pair; pair += 2)
    if (*pair == name) return FromUtf8(pair[1]);
  return {};
}

bool ReadXmlStream(std::string_view utf8, const XmlEvents& events) {
  return Stream(events).Read(utf8);
}
