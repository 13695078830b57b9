// The suite on other desktops: two monitors, scaled screens, an input method that is not named.
#include <gtest/gtest.h>
#include <unistd.h>

#include <iterator>

#include "tour/tour.h"

namespace {

// Points in the launcher's window, from its corner.
const CPoint kTitleBar(560, 80), kMenu(919, 76), kNew(45, 50), kFirstCell(374, 310);
// kMiddle surrounds the centre of a window of 1031 x 760, where the picker opens: 480 and 550 have
// their mean at 515, 340 and 420 at 380.
const CRect kMiddle(480, 340, 550, 420), kStartPage(210, 284, 490, 564), kPhone(40, 204, 277, 628);

// Two monitors of 1100 x 900, side by side.
class TwoMonitors : public Tour {
 public:
  TwoMonitors() : Tour("desks", {2200, 900}) {
    StartWindowManager();  // first: the display resets itself when no program is connected
    // Width and height are pixels/millimetres, followed by the place, so the second monitor begins
    // at x = 1100. It has no output of its own, hence `none`.
    for (const char* monitor : {"left 1100/300x900/245+0+0 screen", "right 1100/300x900/245+1100+0 none"})
      WaitForSuccess(Start({"sh", "-c", std::string("xrandr --setmonitor ") + monitor}));
  }
  std::vector<uint32_t> GetPixelsLeft() const { return GetPixels({0, 0, 1100, 900}); }
};

}  // namespace

TEST(Desks, EverythingOpensOnTheMonitorOfTheWindow) {
  TwoMonitors desktop;
  CRect frame;
  // `frame` is captured by reference, so after the drag the same points are hit on the second
  // monitor.
  const auto click = [&](CPoint place) { desktop.Click(frame.TopLeft() + place); };
  desktop.Step("on the first monitor", [&] {
    desktop.StartLauncher();
    frame = desktop.WaitForWindow("Velmora");
    Tour::Expect(frame.right <= 1100, "the window begins on the first monitor");
    Tour::WaitFor("the start page", [&] { return desktop.CountColours(kStartPage + frame.TopLeft()) > 1000; });
  });
  desktop.Step("dragged to the second one", [&] {
    desktop.Drag(frame.TopLeft() + kTitleBar, frame.TopLeft() + kTitleBar + CPoint(1100, 0));
    // Each try stores the place it finds, so `frame` holds the new one when the wait ends.
    Tour::WaitFor("the window there", [&] { return (frame = desktop.FindWindow("Velmora")).left >= 1100; });
  });
  // Taken only once the window has left, since the last step compares the whole first monitor with
  // it.
  const std::vector<uint32_t> left = desktop.GetPixelsLeft();
  desktop.Step("menu", [&] {
    const CPoint below(919, 103);
    desktop.OpenMenu(frame.TopLeft() + below, [&] { click(kMenu); });
  });
  desktop.Step("picker", [&] {
    const auto start = desktop.GetPixels(kPhone + frame.TopLeft());
    click(kNew);
    Tour::WaitFor("the editor", [&] { return desktop.GetPixels(kPhone + frame.TopLeft()) != start; });
    const CRect middle = kMiddle + frame.TopLeft();
    // Taken after the editor has come, or its arrival would pass for the picker.
    const auto before = desktop.GetPixels(middle);
    click(kFirstCell);
    Tour::WaitFor("the picker over the window", [&] { return desktop.GetPixels(middle) != before; });
    usleep(500'000);
    Tour::Expect(desktop.GetPixelsLeft() == left, "nothing has come on the first monitor");
  });
}

// On a small screen the scale is limited, so that the window fits.
TEST(Desks, EverythingIsAsLargeAsThatOfOtherPrograms) {
  // 96 dots are 100 percent. At 144, 1031 x 760 becomes 1546 x 1140. At 192 it would be 2062 x
  // 1520, too high for 1080, so the expected size is only 1.25 times as large: 1289 x 950.
  const struct {
    const char* name;
    CSize screen;
    const char* dots;
    CSize window;
  } cases[] = {{"150 percent", {1920, 1200}, "144", {1546, 1140}},
               {"200 percent on a laptop", {1920, 1080}, "192", {1289, 950}}};
  for (const auto& c : cases) {
    Tour desktop("desks/" + std::string(c.name), c.screen);
    desktop.StartWindowManager();
    // Done before the launcher starts, so that it finds the value. The running window manager
    // keeps the display from resetting and losing it once xrdb has left.
    Tour::WaitForSuccess(desktop.Start({"sh", "-c", std::string("echo Xft.dpi: ") + c.dots + " | xrdb -nocpp -merge"}));
    CRect frame;
    const auto at = [&](CPoint place) {
      // Multiplies before it divides, or the whole-number quotient would lose the fraction: at 150
      // percent kNew (45, 50) becomes (67, 75).
      return frame.TopLeft() + CPoint(place.x * c.window.cx / 1031, place.y * c.window.cy / 760);
    };
    desktop.Step("start", [&] {
      desktop.StartLauncher();
      frame = desktop.WaitForWindow("Velmora");
      Tour::Expect(frame.Size() == c.window, "the window is as much larger");
      Tour::Expect((frame & CRect({}, c.screen)) == frame, "all of it is on the screen");
      const CRect phone(at(kPhone.TopLeft()), at(kPhone.BottomRight()));
      Tour::WaitFor("the start page", [&] { return desktop.CountColours(phone) > 100; });
      const auto start = desktop.GetPixels(phone);
      desktop.Click(at(kNew));
      Tour::WaitFor("the editor", [&] { return desktop.GetPixels(phone) != start; });
      // The wait ends at the first pixel that differs; this pause lets the editor finish before
      // the next step records its middle.
      usleep(500'000);
    });
    desktop.Step("picker", [&] {
      const CRect middle(at(kMiddle.TopLeft()), at(kMiddle.BottomRight()));
      const auto before = desktop.GetPixels(middle);
      desktop.Click(at(kFirstCell));
      Tour::WaitFor("the picker over the window", [&] { return desktop.GetPixels(middle) != before; });
      usleep(500'000);
    });
  }
}

// Not every desktop tells programs the name of its input method.
TEST(Desks, FcitxIsFoundWithoutItsName) {
  Tour desktop("desks/input method");
  // Programs inherit the test's environment, so this comes before the launcher starts.
  for (const char* name : {"QT_IM_MODULE", "XMODIFIERS"}) unsetenv(name);
  if (Tour::WaitForEnd(desktop.Start({"sh", "-c", "command -v ibus-daemon"})) == 0)
    GTEST_SKIP() << "ibus is there, too";
  desktop.Step("start", [&] {
    const pid_t launcher = desktop.StartLauncher();
    desktop.WaitForWindow("Velmora");
    // Linux lists here the files mapped into the process, libraries included. If the list cannot
    // be read, the text stays empty and the check fails.
    std::ifstream libraries("/proc/" + std::to_string(launcher) + "/maps");
    const std::string names(std::istreambuf_iterator<char>(libraries), {});
    Tour::Expect(names.find("fcitx5platforminputcontext") != std::string::npos, "its library is loaded");
  });
}
