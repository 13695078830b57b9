#include "platform/xml/stream.h"

#include <gtest/gtest.h>

namespace {

TEST(XmlStream, ReportsTagsAndWholeTextsUntilAFault) {
  const struct {
    const char* bytes;
    bool good;
    const wchar_t* reported;
  } cases[] = {
      {"<a y='0' x='一'><b>主 &amp; 题\n2</b></a>", true, L"<a一><b>'主 & 题\n2'</b></a>"},
      {"<p:a x='1'/>", true, L"<p:a1></p:a>"},
      {"<a><b> </b><c></a>", false, L"<a><b>' '</b><c>"},
      {"", false, L""},
      {"<!DOCTYPE a [<!ENTITY x 'boom'>]><a>&x;</a>", false, L""},
      {"<!DOCTYPE a [<!ENTITY x SYSTEM 'file:///etc/passwd'>]><a>&x;</a>", false, L""},
  };
  for (const auto& c : cases) {
    CString reported;
    const XmlEvents events = {
        .start = [&](const CString& name,
                     const XmlAttributes& attributes) { reported += L"<" + name + attributes["x"] + L">"; },
        .end = [&](const CString& name) { reported += L"</" + name + L">"; },
        .text = [&](const CString& text) { reported += L"'" + text + L"'"; }};
    EXPECT_EQ(ReadXmlStream(c.bytes, events), c.good) << c.bytes;
    EXPECT_STREQ(reported, c.reported);
  }
}

}  // namespace
