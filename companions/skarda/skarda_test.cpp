#include "companions/skarda/skarda.h"

#include <gtest/gtest.h>

#include "platform/picture/image.h"
#include "platform/resource/module.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"

namespace {

const char* const kStyle = R"(<skin>
  <look name="tab" ground="#0000ff" ground.checked="#00ff00"/>
  <window name="w" size="300,200">
    <caption name="title" at="0,0,300,20"/>
    <button name="go" at="10,30,40,20" text="Go"/>
    <button name="off" at="60,30,40,20" disabled="yes"/>
    <button name="corner" at="250,170,40,20" hold="right,bottom"/>
    <slider name="slide" at="10,60,120,20" maximum="100" value="0"/>
    <slider name="fine" at="140,170,60,10" maximum="1000"/>
    <tab name="first" at="10,90,40,20" look="tab" shows="one" checked="yes"/>
    <tab name="second" at="60,90,40,20" look="tab" shows="two"/>
    <group name="one" at="10,120,100,30"><check name="tick" at="0,0,20,20"/></group>
    <group name="two" at="10,120,100,30" hidden="yes"><place name="spot" at="5,5,20,20"/></group>
    <text name="line" at="10,150,100,20" text="one line"/>
    <button name="hidden" at="110,30,40,20" hidden="yes"/>
    <radio name="large" at="230,30,20,20" checked="yes"/>
    <radio name="small" at="260,30,20,20"/>
    <combo name="choice" at="160,30,60,20"/>
    <scroll name="sheet" at="150,60,100,100" picture="photo">
      <bar name="down" at="0,0,10,10" upright="yes"/>
      <bar name="across" at="0,0,10,10"/>
      <button name="far" at="0,150,20,20"/>
    </scroll>
  </window>
</skin>)";

struct Event {
  CString name;
  uintptr_t code, first;
  bool operator==(const Event&) const = default;
};
void PrintTo(const Event& event, std::ostream* out) {
  *out << ToUtf8(event.name) << ' ' << event.code << ' ' << event.first;
}

class SkinWindowTest : public testing::Test {
 protected:
  SkinWindowTest() : window_(WS_POPUP | WS_VISIBLE, CRect(100, 100, 400, 400)) {
    manager_ = LoadStyleW(folder_.Write(L"style.xml", kStyle));
    window_.handler = [this](HWND, UINT message, WPARAM wParam, LPARAM lParam) -> std::optional<LRESULT> {
      if (message != WM_DIRECTUI_NOTIFY) return {};
      const auto& event = *reinterpret_cast<duNotification*>(lParam);
      events_.push_back({GetPluginName(reinterpret_cast<duPlugin*>(wParam)), event.code, event.first});
      if (onEvent_) onEvent_();
      return 0;
    };
    EXPECT_TRUE(WindowManager_Attach(manager_, window_, L"w"));
    PumpMessages();
  }
  ~SkinWindowTest() override { ReleaseStyle(manager_); }

  duPlugin* operator[](const wchar_t* name) { return GetPluginByName(window_, name); }
  void ClickOn(const wchar_t* name) { Click(window_, GetPluginRect((*this)[name]).CenterPoint()); }

  TestFolder folder_;
  TestWindow window_;
  duWindowManager* manager_ = nullptr;
  std::vector<Event> events_;
  std::function<void()> onEvent_;
};

TEST_F(SkinWindowTest, TakesItsSizeAndElementsHoldToTheirEdges) {
  CRect rect;
  GetWindowRect(window_, &rect);
  EXPECT_EQ(rect, CRect(100, 100, 400, 300));
  MoveWindow(window_, 100, 100, 400, 300);
  EXPECT_EQ(GetPluginRect((*this)[L"corner"]), CRect(350, 270, 390, 290));
  EXPECT_EQ(GetPluginRect((*this)[L"go"]), CRect(10, 30, 50, 50));
  EXPECT_EQ(GetPluginRect((*this)[L"spot"]), CRect(15, 125, 35, 145)) << "in a hidden group";
}

TEST_F(SkinWindowTest, ButtonsClickOnReleaseOverThemselves) {
  ClickOn(L"go");
  ClickOn(L"off");
  ClickOn(L"hidden");
  MoveMouse(window_, {20, 40});
  PressMouse();
  MoveMouse(window_, {70, 40});
  ReleaseMouse();
  EXPECT_EQ(events_, (std::vector<Event>{{L"go", DU_CLICK, 0}}));
  EXPECT_EQ(window_.Count(WM_LBUTTONDOWN), 4) << "the window's own handlers get the mouse, too";
  DoubleClick(window_, {20, 40});
  EXPECT_EQ(events_.size(), 3u) << "the second press of a double click counts";
}

TEST_F(SkinWindowTest, ChoicesAreMadeBeforeTheirNotification) {
  std::vector<bool> states;
  onEvent_ = [&] {
    for (const wchar_t* name : {L"tick", L"large", L"small"}) states.push_back(IsPluginChecked((*this)[name]));
  };
  for (const wchar_t* name : {L"tick", L"small", L"small", L"tick"}) ClickOn(name);
  EXPECT_EQ(events_,
            (std::vector<Event>{{L"tick", DU_CHECKED, 0}, {L"small", DU_RADIO_CHOSEN, 0}, {L"tick", DU_CHECKED, 0}}));
  EXPECT_EQ(states, (std::vector<bool>{true, true, false, true, false, true, false, false, true}));
}

TEST_F(SkinWindowTest, SliderReportsEachPositionAndItsRelease) {
  MoveMouse(window_, {20, 70});
  PressMouse();
  MoveMouse(window_, {70, 70});
  MoveMouse(window_, {900, 70});
  ReleaseMouse();
  ASSERT_GE(events_.size(), 3u);
  for (size_t i = 0; i + 1 < events_.size(); ++i) EXPECT_EQ(events_[i].code, uintptr_t{DU_SLIDER_MOVES});
  EXPECT_EQ(events_[events_.size() - 2].first, 100u);
  EXPECT_EQ(events_.back(), (Event{L"slide", DU_SLIDER_RELEASED, 100}));

  events_.clear();
  SetSliderPosition((*this)[L"slide"], 30);
  CheckPlugin((*this)[L"tick"], true);
  CheckPlugin((*this)[L"second"], true);
  EXPECT_TRUE(events_.empty()) << "only the user causes notifications";
  EXPECT_EQ(GetSliderPosition((*this)[L"slide"]), 30);
}

TEST_F(SkinWindowTest, TouchingTheThumbChangesNothing) {
  for (const int position : {501, 503, 517}) {
    SetSliderPosition((*this)[L"fine"], position);
    events_.clear();
    Click(window_, {140 + 5 + 50 * position / 1000, 175});
    EXPECT_EQ(events_, (std::vector<Event>{{L"fine", DU_SLIDER_RELEASED, uintptr_t(position)}}));
  }
}

TEST_F(SkinWindowTest, SliderThatLosesTheMouseIsReleased) {
  MoveMouse(window_, {70, 70});
  PressMouse();
  events_.clear();
  ReleaseCapture();
  ASSERT_EQ(events_.size(), 1u);
  EXPECT_EQ(events_[0], (Event{L"slide", DU_SLIDER_RELEASED, uintptr_t(GetSliderPosition((*this)[L"slide"]))}));

  PressMouse();
  events_.clear();
  ShowWindow(window_, SW_HIDE);
  EXPECT_TRUE(events_.empty()) << "of a window that closes";
}

TEST_F(SkinWindowTest, ComboBoxOffersItsEntries) {
  duPlugin* choice = (*this)[L"choice"];
  for (const wchar_t* text : {L"all", L"PNG", L"JPG"}) AppendComboEntry(choice, text);
  SelectComboEntry(choice, 0);
  EXPECT_EQ(GetPluginText(choice), L"all");
  SelectComboEntry(choice, 3);
  EXPECT_EQ(GetPluginText(choice), L"all");
  EXPECT_TRUE(events_.empty());

  SetActiveWindow(window_);
  const auto choose = [&](UINT key) {
    SetTimer(window_, 1, 1, nullptr);
    window_.handler = [=, former = window_.handler](HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
      if (message != WM_TIMER) return former(window, message, wParam, lParam);
      const HWND list = GetCapture();
      if (!list || list == window) return std::optional<LRESULT>(0);  // the list is not open yet
      KillTimer(window, 1);
      for (const UINT each : {UINT{VK_DOWN}, UINT{VK_DOWN}, key}) PressKey(each);
      return std::optional<LRESULT>(0);
    };
    ClickOn(L"choice");
    PumpMessages();
  };
  choose(VK_ESCAPE);
  EXPECT_TRUE(events_.empty());
  choose(VK_RETURN);
  EXPECT_EQ(events_, (std::vector<Event>{{L"choice", DU_COMBO_CHOSEN, 1}}));
  EXPECT_EQ(GetPluginText(choice), L"PNG");
}

// A picture that is red above, green below, and 40 pixels wider than the area.
CString WritePhoto(const TestFolder& folder, COLORREF above, COLORREF below) {
  CImage photo;
  photo.Create(140, 300, 24);
  Fill(photo.GetDC(), {0, 0, 140, 150}, above);
  Fill(photo.GetDC(), {0, 150, 140, 300}, below);
  photo.ReleaseDC(), photo.ReleaseDC();
  photo.Save(folder / L"photo.png");
  return folder / L"photo.png";
}

TEST_F(SkinWindowTest, ScrollAreaDragsAndPages) {
  constexpr COLORREF red = RGB(255, 0, 0), green = RGB(0, 255, 0);
  SetNamedPicture(manager_, L"photo", WritePhoto(folder_, red, green));
  UpdateScrollArea((*this)[L"sheet"]);
  const auto seen = [&] { return LookAt(window_, 155, 65); };
  EXPECT_EQ(seen(), red);
  EXPECT_EQ(GetPluginRect((*this)[L"far"]), CRect(150, 210, 170, 230));

  const CRect down = GetPluginRect((*this)[L"down"]), across = GetPluginRect((*this)[L"across"]);
  EXPECT_EQ(down, CRect(240, 60, 250, 150));
  EXPECT_EQ(across, CRect(150, 150, 240, 160));
  for (int page = 0; page < 3; ++page) Click(window_, {245, 149});
  EXPECT_EQ(seen(), green);
  EXPECT_EQ(GetPluginRect((*this)[L"far"]), CRect(150, 0, 170, 20)) << "300 - 90 further up";
  Click(window_, {245, 61});
  EXPECT_EQ(GetPluginRect((*this)[L"far"]).top, 90) << "a page back";

  MoveMouse(window_, {245, 61 + 45});
  TurnWheel(9);
  EXPECT_EQ(seen(), red);
  MoveMouse(window_, {245, 65});
  PressMouse();
  MoveMouse(window_, {245, 500});
  ReleaseMouse();
  EXPECT_EQ(GetPluginRect((*this)[L"far"]).top, 0);
  EXPECT_EQ(events_, std::vector<Event>()) << "scrolling sends no notification";

  WritePhoto(folder_, green, red);
  SetNamedPicture(manager_, L"photo", folder_ / L"photo.png");
  UpdateScrollArea((*this)[L"sheet"]);
  EXPECT_EQ(seen(), red) << "the same name, another picture";
}

TEST_F(SkinWindowTest, RootHasTheTitle) {
  SetPluginText((*this)[L"w"], L"one");
  EXPECT_EQ(GetWindowText(window_), L"one");
  SetWindowText(window_, L"two");
  EXPECT_EQ(GetPluginText((*this)[L"w"]), L"two");
}

TEST_F(SkinWindowTest, TabShowsItsGroupOnly) {
  TestWindow child(WS_CHILD, CRect(0, 0, 5, 5), window_);
  HostWindow((*this)[L"spot"], child);
  EXPECT_FALSE(IsWindowVisible(child));
  ClickOn(L"second");
  EXPECT_EQ(events_, (std::vector<Event>{{L"second", DU_TAB_CHOSEN, 0}}));
  EXPECT_FALSE(IsPluginVisible((*this)[L"tick"]));
  EXPECT_FALSE(IsPluginChecked((*this)[L"first"]));
  EXPECT_TRUE(IsWindowVisible(child));
  CRect rect;
  GetWindowRect(child, &rect);
  EXPECT_EQ(rect, CRect(115, 225, 135, 245));
  EXPECT_EQ(LookAt(window_, 65, 95), RGB(0, 255, 0));
  EXPECT_EQ(LookAt(window_, 15, 95), RGB(0, 0, 255));
}

TEST_F(SkinWindowTest, HandlerMayDestroyTheWindow) {
  onEvent_ = [this] { DestroyWindow(window_); };
  ClickOn(L"go");
  EXPECT_FALSE(IsWindow(window_));
  EXPECT_EQ((*this)[L"go"], nullptr);
}

TEST_F(SkinWindowTest, HandlerOfASliderMayDestroyTheWindow) {
  onEvent_ = [this] { DestroyWindow(window_); };
  ClickOn(L"slide");
  EXPECT_EQ(events_.size(), 1u);
}

TEST_F(SkinWindowTest, CopiesStandWhereTheyArePutAndKeepTheirText) {
  duPlugin* copy = Plugin_Clone((*this)[L"line"], (*this)[L"w"], nullptr, 1);
  EXPECT_EQ(GetPluginName(copy), L"line1");
  EXPECT_EQ(GetPluginText(copy), L"one line");
  SetPluginRect(copy, CRect(1, 2, 30, 40));
  EXPECT_EQ(GetPluginRect(copy), CRect(1, 2, 30, 40));
  SetPluginText(copy, L"one line\r\nand another");
  EXPECT_GT(GetPluginTextExtent(copy).cy, GetPluginTextExtent((*this)[L"line"]).cy);
}

TEST_F(SkinWindowTest, OnlyAnEnabledCaptionMovesTheWindow) {
  EXPECT_EQ(SendMessage(window_, WM_NCHITTEST, 0, MAKELPARAM(150, 110)), HTCAPTION);
  EnablePlugin((*this)[L"title"], false);
  EXPECT_EQ(SendMessage(window_, WM_NCHITTEST, 0, MAKELPARAM(150, 110)), HTCLIENT);
}

TEST(SkinStyle, BadFilesGiveNothingAndTheLogNamesTheLine) {
  const CString log = FolderOf(GetModuleFileName(nullptr)) + L"\\log\\companions_test.log";
  const struct {
    const char *text, *complaint;
  } cases[] = {
      {"<skin>\n<window\n", "line 2: "},
      {"<skin>\n<!-- x -->\n<window name='w'>\n<group><buton/></group></window></skin>", "line 4: there is no <buton>"},
      {"<skin>\n<lok/></skin>", "line 2: there is no <lok>"},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    EXPECT_EQ(LoadStyleW(folder.Write(L"bad.xml", c.text)), nullptr) << c.text;
    std::string lines;
    ReadWholeFile(log, lines);
    EXPECT_NE(lines.substr(lines.rfind("bad.xml")).find(c.complaint), std::string::npos) << lines;
  }
  EXPECT_EQ(LoadStyleW(folder / L"missing.xml"), nullptr);
}

TEST(SkinStyle, NothingHappensToNoElement) {
  EXPECT_FALSE(WindowManager_Attach(nullptr, nullptr, L"w"));
  EXPECT_EQ(GetPluginByName(nullptr, L"w"), nullptr);
  SetPluginText(nullptr, L"x");
  HostWindow(nullptr, nullptr);
  SelectComboEntry(nullptr, 0);
  EXPECT_EQ(GetPluginRect(nullptr), CRect());
}

TEST(SkinNames, AStarStandsForAnyCharacters) {
  const struct {
    const wchar_t *pattern, *name;
    bool fits;
  } cases[] = {
      {L"go", L"go", true},
      {L"go", L"Go", false},
      {L"go", L"go_on", false},
      {L"go_on", L"go", false},
      {L"radio_*", L"radio_12", true},
      {L"radio_*", L"radio_", true},
      {L"radio_*", L"radio", false},
      {L"*", L"", true},
      {L"a*c", L"abcbc", true},
  };
  for (const auto& c : cases)
    EXPECT_EQ(MatchString(c.pattern, c.name), c.fits) << ToUtf8(c.pattern) << " " << ToUtf8(c.name);
}

}  // namespace
