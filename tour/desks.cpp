// The suite on other desks than the tour's own.
#include <gtest/gtest.h>
#include <unistd.h>

#include <iterator>

#include "tour/tour.h"

namespace {

// Places in the launcher's window, from its corner.
const CPoint kTitleBar(560, 80), kMenu(919, 76), kNew(45, 50), kFirstCell(374, 310);
const CRect kMiddle(480, 340, 550, 420), kStartPage(210, 284, 490, 564), kPhone(40, 204, 277, 628);

// Two monitors of 1100 x 900, side by side.
class TwoMonitors : public Tour {
 public:
  TwoMonitors() : Tour("desks", {2200, 900}) {
    StartWindowManager();  // first, since the display forgets everything when nobody is there
    for (const char* monitor : {"left 1100/300x900/245+0+0 screen", "right 1100/300x900/245+1100+0 none"})
      WaitForSuccess(Start({"sh", "-c", std::string("xrandr --setmonitor ") + monitor}));
  }
  std::vector<uint32_t> GetPixelsLeft() const { return GetPixels({0, 0, 1100, 900}); }
};

}  // namespace

TEST(Desks, EverythingComesOnTheMonitorOfTheWindow) {
  TwoMonitors desk;
  CRect frame;
  const auto click = [&](CPoint place) { desk.Click(frame.TopLeft() + place); };
  desk.Step("on the first monitor", [&] {
    desk.StartLauncher();
    frame = desk.WaitForWindow("Velmora");
    Tour::Expect(frame.right <= 1100, "the window begins on the first monitor");
    Tour::WaitFor("the start page", [&] { return desk.CountColours(kStartPage + frame.TopLeft()) > 1000; });
  });
  desk.Step("dragged to the second one", [&] {
    desk.Drag(frame.TopLeft() + kTitleBar, frame.TopLeft() + kTitleBar + CPoint(1100, 0));
    Tour::WaitFor("the window there", [&] { return (frame = desk.FindWindow("Velmora")).left >= 1100; });
  });
  const std::vector<uint32_t> left = desk.GetPixelsLeft();
  desk.Step("menu", [&] {
    const CPoint below(919, 103);
    desk.OpenMenu(frame.TopLeft() + below, [&] { click(kMenu); });
  });
  desk.Step("picker", [&] {
    const auto start = desk.GetPixels(kPhone + frame.TopLeft());
    click(kNew);
    Tour::WaitFor("the editor", [&] { return desk.GetPixels(kPhone + frame.TopLeft()) != start; });
    const CRect middle = kMiddle + frame.TopLeft();
    const auto before = desk.GetPixels(middle);
    click(kFirstCell);
    Tour::WaitFor("the picker over the window", [&] { return desk.GetPixels(middle) != before; });
    usleep(500'000);
    Tour::Expect(desk.GetPixelsLeft() == left, "nothing has come on the first monitor");
  });
}

// On a small screen only as far as the window fits.
TEST(Desks, EverythingIsAsLargeAsThatOfOtherPrograms) {
  const struct {
    const char* name;
    CSize screen;
    const char* dots;
    CSize window;
  } cases[] = {{"150 percent", {1920, 1200}, "144", {1546, 1140}},
               {"200 percent on a laptop", {1920, 1080}, "192", {1289, 950}}};
  for (const auto& c : cases) {
    Tour desk("desks/" + std::string(c.name), c.screen);
    desk.StartWindowManager();
    Tour::WaitForSuccess(desk.Start({"sh", "-c", std::string("echo Xft.dpi: ") + c.dots + " | xrdb -nocpp -merge"}));
    CRect frame;
    const auto at = [&](CPoint place) {
      return frame.TopLeft() + CPoint(place.x * c.window.cx / 1031, place.y * c.window.cy / 760);
    };
    desk.Step("start", [&] {
      desk.StartLauncher();
      frame = desk.WaitForWindow("Velmora");
      Tour::Expect(frame.Size() == c.window, "the window is as much larger");
      Tour::Expect((frame & CRect({}, c.screen)) == frame, "all of it is on the screen");
      const CRect phone(at(kPhone.TopLeft()), at(kPhone.BottomRight()));
      Tour::WaitFor("the start page", [&] { return desk.CountColours(phone) > 100; });
      const auto start = desk.GetPixels(phone);
      desk.Click(at(kNew));
      Tour::WaitFor("the editor", [&] { return desk.GetPixels(phone) != start; });
      usleep(500'000);
    });
    desk.Step("picker", [&] {
      const CRect middle(at(kMiddle.TopLeft()), at(kMiddle.BottomRight()));
      const auto before = desk.GetPixels(middle);
      desk.Click(at(kFirstCell));
      Tour::WaitFor("the picker over the window", [&] { return desk.GetPixels(middle) != before; });
      usleep(500'000);
    });
  }
}

// Not every desk names its input method to programs.
TEST(Desks, FcitxIsFoundWithoutItsName) {
  Tour desk("desks/input method");
  for (const char* name : {"QT_IM_MODULE", "XMODIFIERS"}) unsetenv(name);
  if (Tour::WaitForEnd(desk.Start({"sh", "-c", "command -v ibus-daemon"})) == 0) GTEST_SKIP() << "ibus is there, too";
  desk.Step("start", [&] {
    const pid_t launcher = desk.StartLauncher();
    desk.WaitForWindow("Velmora");
    std::ifstream libraries("/proc/" + std::to_string(launcher) + "/maps");
    const std::string names(std::istreambuf_iterator<char>(libraries), {});
    Tour::Expect(names.find("fcitx5platforminputcontext") != std::string::npos, "its library is loaded");
  });
}
