/*
 * Loads a small layout with complete, incomplete and repeated elements and checks which of them
 * the getters return. Each lookup goes through the single open layout, so the test closes it at
 * the end and checks that nothing is left.
 */
#include "model/morvane/themedata/editor_layout.h"

#include <gtest/gtest.h>

#include "platform/testing/folder.h"

using namespace morvane;

TEST(ThemeLayout, ReadsWhatIsComplete) {
  const TestFolder folder;
  ASSERT_TRUE(LoadEditorLayout(folder.Write(L"layout.xml", R"(<ThemeEditWnd>
    <TabSheetWnd name="a">
      <!-- the first page -->
      <CategoryWnd name="icons" scrId="S">
        <EditModuleWnd name="m" Necessity="0">
          <Item name="x" style="image" id="1;2" scrId="S" imgFormat="png" imgMaxSize="300kB"/>
          <Item name="incomplete" style="image" id="3" scrId="S"/>
          <Item name="y" style="Image" id="4" scrId="S"/>
        </EditModuleWnd>
        <EditModuleWnd name="hidden"><Item name="z" style="color" id="5" scrId="S"/></EditModuleWnd>
      </CategoryWnd>
      <CategoryWnd name="without a screen"/>
    </TabSheetWnd>
    <TabSheetWnd/>
    <TabSheetWnd name="a"/>
  </ThemeEditWnd>)")));

  // The sheet without a name is skipped, but the second "a" is counted, although lookups by name
  // reach only the first.
  EXPECT_EQ(GetTabSheets().size(), 2u);
  ASSERT_EQ(GetCategories(L"a").size(), 1u);
  EXPECT_EQ(GetCategories(L"a")[0].scrId, L"S");
  ASSERT_EQ(GetEditModules(L"a", L"icons").size(), 1u);
  EXPECT_FALSE(GetEditModules(L"a", L"icons")[0].necessary);

  const auto items = GetEditModuleItems(L"a", L"icons", L"m");
  ASSERT_EQ(items.size(), 2u);
  // Reading the number stops at the first character that is no digit, so "300kB" means 300 bytes.
  EXPECT_EQ(items[0].imgMaxSize, 300);
  EXPECT_TRUE(items[0].necessary) << "the attribute is there";
  EXPECT_EQ(items[1].name, L"y");
  EXPECT_FALSE(GetEditModuleItems(L"a", L"icons", L"hidden")[0].necessary);
  EXPECT_TRUE(GetEditModuleItems(L"a", L"icons", L"unknown").empty());

  CloseEditorLayout();
  EXPECT_TRUE(GetTabSheets().empty());
}
