/*
 * Presses, moves and releases the mouse on a `CEmulator` window, then checks the current screen
 * and the thumb's position. The first test works through a table whose rows build on each other,
 * since the thumb stays where the former row left it. The second one clicks on a landscape screen.
 * Both windows measure 540 x 960, so a window coordinate counts double on the phone.
 */
#include "model/morvane/pages/view/emulator.h"

#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/testing/phone.h"

namespace morvane {
namespace {

// The window is half as large as the phone of 1080 x 1920.
TEST(Emulator, FollowsTapsAndDragsTheThumb) {
  const TestPhone phone(R"(<SCREEN SCRID="A"><CONTROLSET NAME="BASIC_CONTROL_SET">
    <CONTROL NAME="PROGRESSBAR_BG_FULL"><COORDINATE valx="100" valy="500" width="600" height="20"/></CONTROL>
    <CONTROL NAME="SEEK_THUMB"><COORDINATE valx="100" valy="500" width="40" height="40"/></CONTROL></CONTROLSET></SCREEN>
    <SCREEN SCRID="B"/>)");
  CCategoryScreenCreator::SetLcdSize(L"1080", L"1920", L"morvane");
  CXMLManager list;
  ASSERT_TRUE(
      list.LoadXml(LR"(<SCREENLIST><SCREEN scrid="A">
    <CONTROL name="TITLE"><COORDINATE valx="0" valy="0" width="1080" height="100"/><NEXTSCREEN scrid="B"/></CONTROL>
    <CONTROL name="SEEK_THUMB"><COORDINATE valx="100" valy="500" width="40" height="40"/></CONTROL>
    <CONTROL name="LIST"><COORDINATE valx="0" valy="900" width="1080" height="100"/><NEXTSCREEN scrid="NULL"/></CONTROL>
    </SCREEN></SCREENLIST>)"));
  // The test reads the thumb through its own node, so it relies on the emulator moving the thumb
  // in this same XML document.
  const XmlNode thumb = list.SelectSingleNode(L"/SCREENLIST/SCREEN/CONTROL[@name='SEEK_THUMB']/COORDINATE");
  ASSERT_TRUE(CScreenManager::LoadControl(L"A", L"SEEK_THUMB"));

  controls::TestHost host({540, 960});
  CEmulator emulator(list, L"A");
  emulator.Create(WS_VISIBLE, CRect(0, 0, 540, 960), &host, 1);
  const auto drag = [&](CPoint from, CPoint to) {
    MoveMouse(emulator, from);
    PressMouse();
    MoveMouse(emulator, to);
    ReleaseMouse();
    PumpMessages();
  };
  // In the first row, 60 and 160 are 120 and 320 on the phone: the thumb moves by 200, from 100 to
  // 300. The bar spans 100 to 700 and the thumb is 40 wide, so its left edge stays between 100 and
  // 660. The press at (10, 460) hits LIST, whose next screen "NULL" leads nowhere.
  const struct {
    CPoint from, to;
    const wchar_t *left, *screen;
  } cases[] = {
      {{60, 260}, {160, 260}, L"300", L"A"}, {{160, 260}, {500, 260}, L"660", L"A"},  // the end of the bar
      {{160, 260}, {10, 260}, L"660", L"A"},                                          // the thumb is no longer there
      {{340, 260}, {10, 260}, L"100", L"A"}, {{10, 460}, {10, 460}, L"100", L"A"},
      {{530, 10}, {530, 10}, L"100", L"B"},  {{530, 10}, {530, 10}, L"100", L"B"},
  };
  for (const auto& c : cases) {
    drag(c.from, c.to);
    EXPECT_EQ(thumb.GetAttribute(L"valx"), c.left);
    EXPECT_EQ(emulator.GetCurrentScreen(), c.screen);
  }
}

// The screen is drawn turned in a portrait window: its left edge is at the top.
TEST(Emulator, FollowsTapsOnLandscapeScreens) {
  const TestPhone phone("<SCREEN SCRID='MMI_SCRCATEGORY33_LAND_ID'/><SCREEN SCRID='B'/>");
  CCategoryScreenCreator::SetLcdSize(L"1080", L"1920", L"morvane");
  CXMLManager list;
  ASSERT_TRUE(
      list.LoadXml(LR"(<SCREENLIST><SCREEN scrid="MMI_SCRCATEGORY33_LAND_ID">
    <CONTROL name="TITLE"><COORDINATE valx="1800" valy="0" width="120" height="100"/><NEXTSCREEN scrid="B"/></CONTROL>
    </SCREEN></SCREENLIST>)"));
  controls::TestHost host({540, 960});
  CEmulator emulator(list, L"MMI_SCRCATEGORY33_LAND_ID");
  emulator.Create(WS_VISIBLE, CRect(0, 0, 540, 960), &host, 1);
  // On the phone this is (1060, 20), which on the turned screen is x = 20, far from TITLE. The
  // second click has x = 1900 there, inside TITLE's 1800 to 1920.
  Click(emulator, {530, 10});
  EXPECT_EQ(emulator.GetCurrentScreen(), L"MMI_SCRCATEGORY33_LAND_ID");
  Click(emulator, {530, 950});
  EXPECT_EQ(emulator.GetCurrentScreen(), L"B");
}

}  // namespace
}  // namespace morvane
