/*
 * Checks the XML classes from outside, mostly by loading a short text, changing or searching it,
 * and comparing names, texts or saved bytes. The cases cover XPath, building and moving elements,
 * nodes that outlive their document, encodings, faults with their lines, deep nesting and parallel
 * reading. Tests with files work in a TestFolder of their own.
 */
#include "platform/xml/document.h"

#include <gmock/gmock.h>

#include <thread>

#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

using testing::ElementsAre;

// The declaration names gb2312, but LoadXml takes wide text and ignores that. Three tests rely on
// the content: models a and b in the first size, and a again in the second.
constexpr const wchar_t* kPhone =
    LR"(<?xml version="1.0" encoding="gb2312"?>
<!-- phones -->
<PHONE>
  <LCDSIZE width="1080" height="1920">
    <PHONEMODEL model="a" style="">first <b>and</b> second</PHONEMODEL>
    <!-- old --><PHONEMODEL model="b" style="x"/>
  </LCDSIZE>
  <LCDSIZE width="540" height="960"><PHONEMODEL model="a"/></LCDSIZE>
</PHONE>)";

// The list is a copy but shares its cursor, so a second call with the same list would return
// nothing. GetItem still works afterwards.
std::vector<CString> NamesOf(XmlNodeList list) {
  std::vector<CString> names;
  while (const XmlNode node = list.NextNode()) names.push_back(node.GetName() + L":" + node.GetAttribute(L"model"));
  return names;
}

TEST(Xml, FindsByXPath) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(kPhone));
  // The second start node shows that a path with a leading "/" ignores where it starts, while a
  // relative one sees only what lies below.
  const XmlNode root = document.GetRoot(), size = root.SelectSingleNode(L"LCDSIZE[@width='540']");
  const struct {
    XmlNode from;
    const wchar_t* path;
    std::vector<CString> found;
  } cases[] = {
      {root, L"/PHONE/LCDSIZE/PHONEMODEL", {L"PHONEMODEL:a", L"PHONEMODEL:b", L"PHONEMODEL:a"}},
      {size, L"/PHONE/LCDSIZE[1]/PHONEMODEL", {L"PHONEMODEL:a", L"PHONEMODEL:b"}},
      {size, L"PHONEMODEL", {L"PHONEMODEL:a"}},
      {root,
       L"/PHONE/LCDSIZE[@width='1080' and @height='1920']/PHONEMODEL[@model='b'and @style='x']",
       {L"PHONEMODEL:b"}},
      {root, L"LCDSIZE/PHONEMODEL[@model='c']", {}},
      {root, L"PHONEMODEL", {}},
  };
  for (const auto& c : cases) EXPECT_EQ(NamesOf(c.from.SelectNodes(c.path)), c.found) << ToUtf8(c.path);
  EXPECT_TRUE(root.SelectNodes(L"none")) << "nothing found is no failure";
  // The apostrophe in "it's" ends the string early, so the path has wrong syntax and the list is
  // false.
  EXPECT_FALSE(root.SelectNodes(L"a[@b='it's']"));
  EXPECT_EQ(document.GetElementsByTagName(L"PHONEMODEL").GetLength(), 3);
}

TEST(Xml, ReportsTextsAttributesAndComments) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(kPhone));
  const XmlNodeList children = document.GetRoot().SelectSingleNode(L"LCDSIZE").GetChildren();
  EXPECT_THAT(NamesOf(children), ElementsAre(L"PHONEMODEL:a", L"#comment:", L"PHONEMODEL:b"));
  // The text is joined from three nodes, the middle one inside the nested element.
  EXPECT_STREQ(children.GetItem(0).GetText(), L"first and second");

  // A value set beforehand shows that a failed call leaves it alone.
  CString value = L"as before";
  EXPECT_FALSE(children.GetItem(1).GetAttribute(L"model", value));
  EXPECT_FALSE(children.GetItem(2).GetAttribute(L"missing", value));
  EXPECT_STREQ(value, L"as before");
  EXPECT_TRUE(children.GetItem(0).GetAttribute(L"style", value)) << "empty is not missing";
  EXPECT_STREQ(value, L"");
}

TEST(Xml, CopiesOfAListShareOneCursor) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(L"<a><b/><c/></a>"));
  XmlNodeList list = document.GetRoot().GetChildren(), copy = list;
  EXPECT_STREQ(list.NextNode().GetName(), L"b");
  EXPECT_STREQ(copy.NextNode().GetName(), L"c");
  // The copy has taken the second of the two children, so this list is at its end, too.
  EXPECT_FALSE(list.NextNode());
}

TEST(Xml, IsBuiltPieceByPiece) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(L"<media/>"));
  XmlNode info = document.CreateElement(L"resolutionInfo"), size = document.CreateElement(L"尺寸");
  EXPECT_TRUE(size.SetAttribute(L"name", L"a\"<&>\n二"));
  EXPECT_FALSE(size.SetAttribute(L"two words", L""));
  EXPECT_TRUE(info.AppendChild(size));
  EXPECT_EQ(document.GetElementsByTagName(L"尺寸").GetLength(), 0) << "not in its place yet";
  // The path would match the two new elements and their holder as well; only the root may be
  // counted.
  EXPECT_EQ(document.GetRoot().SelectNodes(L"//*").GetLength(), 1);
  EXPECT_EQ(document.GetBytes(), "<media />\n");

  EXPECT_TRUE(document.GetRoot().AppendChild(info));
  // `size` already lies inside `info`, so this move would make a circle.
  EXPECT_FALSE(size.AppendChild(info)) << "not into itself";
  EXPECT_TRUE(size.SetText(L"text & more")) << "still the same element";
  // Writing and loading again proves that quotes, brackets, ampersands and the line break are
  // escaped on the way out and restored on the way in.
  const std::string bytes = document.GetBytes();
  ASSERT_TRUE(document.LoadBytes(bytes));
  const XmlNode read = document.GetRoot().SelectSingleNode(L"resolutionInfo/尺寸");
  EXPECT_STREQ(read.GetAttribute(L"name"), L"a\"<&>\n二");
  EXPECT_STREQ(read.GetText(), L"text & more");

  // Each of these would break the tag or begins with a character that cannot start a name.
  for (const wchar_t* name : {L"", L"1a", L"two words", L"a'b", L"a/b", L"<", L"-"}) {
    EXPECT_FALSE(document.CreateElement(name)) << ToUtf8(name);
  }
}

// Pasted texts may contain such characters, and a strict reader refuses the whole document for one.
TEST(Xml, CharactersThatNoDocumentCanHoldAreLeftOut) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(L"<a/>"));
  XmlNode root = document.GetRoot();
  EXPECT_TRUE(root.SetAttribute(L"b", L"one\vtwo\tthree"));
  // Only the escape character itself goes; the "[0m" after it is ordinary text and stays.
  EXPECT_TRUE(root.SetText(L"\x1B[0m一\n二\xFFFF"));
  EXPECT_STREQ(root.GetAttribute(L"b"), L"onetwo\tthree");
  EXPECT_STREQ(root.GetText(), L"[0m一\n二");
}

TEST(Xml, WhatIsHeldOutlivesItsPlace) {
  // Declared outside the block, so that it is still there when the document is gone.
  XmlNode child;
  {
    XmlDocument document;
    ASSERT_TRUE(document.LoadXml(L"<a><b>old</b><c/></a>"));
    child = document.GetRoot().SelectSingleNode(L"b");
    // This displaces the held element. It is parked with its text and no longer appears in the
    // output.
    EXPECT_TRUE(document.GetRoot().SetText(L"new"));
    EXPECT_EQ(document.GetBytes(), "<a>new</a>\n");
  }
  EXPECT_STREQ(child.GetText(), L"old");
}

TEST(Xml, KeepsDeclarationAndCommentsAsUtf8) {
  const TestFolder folder;
  // The bytes are GBK, two for each Chinese character. The saved file must hold the same
  // characters in UTF-8 and name that encoding.
  const std::string gbk = "<?xml version=\"1.0\" encoding=\"gb2312\"?><!--\xD6\xF7--><a>\xCC\xE2</a>";
  XmlDocument document;
  ASSERT_TRUE(document.Load(folder.Write(L"a.xml", gbk)));
  ASSERT_TRUE(document.Save(folder / L"b.xml"));
  EXPECT_EQ(folder.Read(L"b.xml"), "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<!--主-->\n<a>题</a>\n");

  FailFromWrite(1);
  // The target is the file that was loaded. When writing fails, it must still hold all its old
  // bytes, not a part of the new ones.
  EXPECT_FALSE(document.Save(folder / L"a.xml"));
  FailFromWrite(0);
  EXPECT_EQ(folder.Read(L"a.xml"), gbk);
}

TEST(Xml, ExpandsAndFetchesNothing) {
  XmlDocument document;
  const CString bomb =
      LR"(<!DOCTYPE a [<!ENTITY x "boom"><!ENTITY y "&x;&x;"><!ENTITY z SYSTEM "file:///etc/passwd">]>
    <a b="&y;">&x;&z;&lt;&#65;</a>)";
  ASSERT_TRUE(document.LoadXml(bomb));
  // Entities that the document declares stay as written, also the one that names a file. The
  // built-in "&lt;" and the character number 65 become "<" and "A".
  EXPECT_STREQ(document.GetRoot().GetText(), L"&x;&z;<A");
  EXPECT_STREQ(document.GetRoot().GetAttribute(L"b"), L"&y;");
}

TEST(Xml, AFaultHasLineAndReason) {
  const TestFolder folder;
  const struct {
    const char* bytes;
    int line;
  } cases[] = {
      {"<a>\n<b>\n</a>", 3}, {"<a>\n  <b x=1/>\n</a>", 2}, {"<a/>\n<b/>", 2}, {"", 1}, {"no tags", 1}, {"<a>\n\n", 2},
  };
  for (const auto& c : cases) {
    XmlDocument document;
    XmlError error;
    EXPECT_FALSE(document.Load(folder.Write(L"x", c.bytes), &error)) << c.bytes;
    EXPECT_EQ(error.line, c.line) << c.bytes;
    EXPECT_NE(error.code, 0);
    EXPECT_FALSE(error.reason.IsEmpty());
    // A failed load leaves no root, even where the first lines were good.
    EXPECT_FALSE(document.GetRoot());
  }
  XmlDocument document;
  EXPECT_FALSE(document.Load(folder / L"missing"));
}

TEST(Xml, AMillionLevelsAreRefused) {
  // 100 levels are the most that is accepted and 101 the fewest refused. A million would exhaust
  // the stack if the check followed them all down.
  for (const int levels : {100, 101, 1'000'000}) {
    std::string bytes;
    for (int i = 0; i < levels; ++i) bytes += "<a>";
    for (int i = 0; i < levels; ++i) bytes += "</a>";
    XmlDocument document;
    XmlError error;
    EXPECT_EQ(document.LoadBytes(bytes, &error), levels == 100) << levels;
    EXPECT_EQ(error.reason.IsEmpty(), levels == 100) << levels;
  }
}

TEST(Xml, IsReadByThreeThreadsAtOnce) {
  XmlDocument document;
  ASSERT_TRUE(document.LoadXml(kPhone));
  // Parks an element before the threads start, so that every search has to filter and every output
  // has to skip the holder. The threads themselves only read.
  document.CreateElement(L"loose");
  const std::string bytes = document.GetBytes();
  std::vector<std::thread> readers;
  for (int i = 0; i < 3; ++i) {
    readers.emplace_back([&] {
      for (int round = 0; round < 500; ++round) {
        // Two of the three models are "a". Each call builds its own list, so no cursor is shared
        // between threads.
        EXPECT_EQ(document.GetRoot().SelectNodes(L"//PHONEMODEL[@model='a']").GetLength(), 2);
        EXPECT_EQ(document.GetBytes(), bytes);
      }
    });
  }
  for (std::thread& reader : readers) reader.join();
}

}  // namespace
