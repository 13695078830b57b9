// A theme designer's day.
#include <gtest/gtest.h>
#include <signal.h>

#include "tour/tour.h"

TEST(Tour, DesignersDay) {
  Tour tour;
  const CRect middle(CPoint(204, 70), CSize(1031, 760));
  const CPoint title_bar = middle.TopLeft() + CPoint(560, 80);
  pid_t tavrix = 0;
  CRect frame;

  tour.Step("without a window manager", [&] {
    tavrix = tour.StartSuite("Tavrix");
    tour.WaitForWindow("Velmora");
    tour.Drag(title_bar, title_bar + CPoint(-100, 50));
    Tour::WaitFor("the window at its new place",
                  [&] { return tour.FindWindow("Velmora") == middle + CPoint(-100, 50); });
    kill(tavrix, SIGKILL);
    tour.StartWindowManager();
  });

  tour.Step("open", [&] {
    tavrix = tour.StartSuite("Tavrix");
    frame = tour.WaitForWindow("Velmora");
    Tour::Expect(frame == middle, "the window stands in the middle");
    const CRect new_theme(frame.left + 210, frame.top + 284, frame.left + 490, frame.top + 564);
    Tour::WaitFor("the start page", [&] { return tour.CountColours(new_theme) > 1000; });
  });

  tour.Step("drag", [&] {
    tour.Drag(title_bar, title_bar + CPoint(90, 10));
    frame.OffsetRect(90, 10);
    Tour::WaitFor("the window at its new place", [&] { return tour.FindWindow("Velmora") == frame; });
  });

  tour.Step("close", [&] {
    tour.PressKey("alt+F4");
    Tour::WaitForGoodEnd(tavrix);
  });
}
