/*
 * Feeds small documents to ReadXmlStream and joins the reported events to one string, so that
 * their order, the limits of texts and the place where reading stops are compared together.
 * Further tests cover the encodings and the limit for long tags.
 */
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
    // Adds the value of x without its name: <a y='0' x='一'> becomes <a一>, and a tag without x just
    // its name.
    const XmlEvents events = {
        .start = [&](const CString& name,
                     const XmlAttributes& attributes) { reported += L"<" + name + attributes["x"] + L">"; },
        .end = [&](const CString& name) { reported += L"</" + name + L">"; },
        .text = [&](const CString& text) { reported += L"'" + text + L"'"; }};
    EXPECT_EQ(ReadXmlStream(c.bytes, events), c.good) << c.bytes;
    EXPECT_STREQ(reported, c.reported);
  }
}

TEST(XmlStream, RecognisesTheEncoding) {
  CString read;
  const XmlEvents events = {.start = [&](const CString&, const XmlAttributes& attributes) { read = attributes["x"]; }};
  for (const std::u16string text : {u"\uFEFF<a x='一'/>", u"<a x='一'/>"}) {
    // Otherwise the value from the first round could pass for that of the second.
    read.Empty();
    // The view counts bytes, two for each char16_t. The second text has no byte order mark, so its
    // first "<" must reveal the encoding.
    EXPECT_TRUE(ReadXmlStream({reinterpret_cast<const char*>(text.data()), 2 * text.size()}, events));
    EXPECT_EQ(read, L"一");
  }
  // In UTF-8, 0xD6 needs a following byte from 0x80 to 0xBF, which 0xF7 is not.
  EXPECT_FALSE(ReadXmlStream("<a x='\xD6\xF7'/>", events)) << "GBK";
}

// With some more of them one tag would take minutes.
TEST(XmlStream, RefusesATagWithTensOfThousandsOfAttributes) {
  std::string tag = "<a";
  // Together about 89,000 characters, above the limit of 65,536.
  for (int i = 0; i < 10'000; ++i) tag += " x" + std::to_string(i) + "=''";
  EXPECT_FALSE(ReadXmlStream(tag + "/>", {}));
}

}  // namespace
