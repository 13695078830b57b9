/*
 * Loads small documents from a file and from text, and checks what is refused and what a syntax
 * error reports. The message is caught by a function placed in the shared editor services.
 */
#include "model/morvane/themedata/xml_manager.h"

#include <gtest/gtest.h>

#include <thread>

#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/screen_read_lock.h"
#include "platform/files/files.h"
#include "platform/testing/folder.h"

using namespace morvane;

TEST(ThemeXml, HoldsOneDocumentThatMayBeChanged) {
  const TestFolder folder;
  const CString path = folder.Write(L"a.xml", "<a><b/></a>");
  CXMLManager xml;
  EXPECT_FALSE(xml.Save(path));
  EXPECT_FALSE(xml.SelectNodes(L"b"));
  ASSERT_TRUE(xml.Load(path));
  EXPECT_FALSE(xml.LoadXml(L"<other/>")) << "one is held";
  EXPECT_EQ(xml.SelectSingleNode(L"b"), xml.SelectSingleNode(L"/a/b"));
  EXPECT_TRUE(xml.SelectNodes(L"c")) << "none is an answer, too";

  // Without this, the refusals below would only show that a document is already held.
  xml.Close();
  SetFileAttributes(path, FILE_ATTRIBUTE_READONLY);
  EXPECT_FALSE(xml.Load(path));
  EXPECT_FALSE(xml.Load(folder / L"missing.xml"));
  EXPECT_FALSE(xml.IsLoaded());
}

TEST(ThemeXml, AMessageLetsOthersRead) {
  bool othersRead = false;
  GetEditorServices().messageBox = [&](const CString& text, const CString& caption, UINT) {
    EXPECT_EQ(caption, L"Error Parse XML");
    // 28 characters, a line break, 7 for the line number, a break and 8 more make 45.
    EXPECT_EQ(text.Left(45), L"Syntax Error in XML Document\nLine: 2\nError: S");
    std::thread([&] {
      const ScreenReadLock lock;
      othersRead = true;
    }).join();
  };
  CXMLManager xml;
  {
    const ScreenReadLock outer, inner;
    EXPECT_FALSE(xml.LoadXml(L"<a>\n</b>"));
  }
  // The function refers to local variables of this test, so it must not stay in the shared
  // services.
  GetEditorServices() = {};
  EXPECT_TRUE(othersRead);
  EXPECT_FALSE(xml.IsLoaded());
}
