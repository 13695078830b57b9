#include "controls/util/xml_manager.h"

#include <gtest/gtest.h>

#include "platform/testing/folder.h"

namespace controls {
namespace {

TEST(XmlManager, HoldsOneDocumentUntilItIsReleased) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.xml", "<status><theme id='7'>ok</theme></status>");
  CXmlCommonManager xml;
  EXPECT_FALSE(xml.HasDocument());
  EXPECT_FALSE(xml.ReadXmlFile(folder / L"missing"));
  EXPECT_TRUE(xml.HasDocument()) << "an empty one";
  EXPECT_FALSE(xml.ReadXmlFile(file));
  xml.ReleaseDocument();
  ASSERT_TRUE(xml.ReadXmlFile(file));
  EXPECT_FALSE(xml.LoadXml(L"<other/>"));

  XmlNode node;
  ASSERT_TRUE(xml.SelectSingleNode({}, L"/status/theme[@id='7']", node));
  EXPECT_STREQ(node.GetText(), L"ok");
  EXPECT_FALSE(xml.SelectSingleNode({}, L"/status/none", node));
}

TEST(XmlManager, CopiesShareTheDocument) {
  CXmlCommonManager xml;
  ASSERT_TRUE(xml.LoadXml(L"<a/>"));
  const CXmlCommonManager copy = xml;
  XmlNode root, element, added;
  ASSERT_TRUE(xml.SelectSingleNode({}, L"/a", root));
  ASSERT_TRUE(xml.CreateElement(L"b", element));
  EXPECT_FALSE(CXmlCommonManager::SetAttributeValue(element, L"x", L"1")) << "not there yet";
  EXPECT_TRUE(CXmlCommonManager::AddAttribute(element, L"x", L"1"));
  EXPECT_TRUE(CXmlCommonManager::SetAttributeValue(element, L"x", L"2"));
  EXPECT_TRUE(xml.AddNewAttribute(element, L"y", L"1"));
  EXPECT_TRUE(xml.AddNewAttribute(element, L"y", L"3"));
  EXPECT_EQ(element.GetAttribute(L"y"), L"3");
  EXPECT_FALSE(CXmlCommonManager().AddNewAttribute(element, L"z", L"1")) << "without a document";
  ASSERT_TRUE(CXmlCommonManager::AddChild(root, element, added));

  XmlNodeList nodes;
  int count = 0;
  ASSERT_TRUE(copy.GetTotalNodesOfType(L"b", nodes, &count));
  EXPECT_EQ(count, 1);
  CString value;
  ASSERT_TRUE(CXmlCommonManager::GetNextNode(nodes, added));
  EXPECT_TRUE(CXmlCommonManager::GetAttributeValue(added, L"x", value));
  EXPECT_STREQ(value, L"2");
  EXPECT_FALSE(CXmlCommonManager::GetNextNode(nodes, added));
}

}  // namespace
}  // namespace controls
