// What the theme library costs: its first page starts the web engine, which then keeps running.
#include <signal.h>

#include <algorithm>

#include "launcher/bench/screen.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/bench.h"

namespace {

const CPoint kNew = kCorner + CPoint(45, 50), kOpen = kCorner + CPoint(135, 50), kBesideBar = kCorner + CPoint(560, 80);
const CPoint kLibrary = kCorner + CPoint(984, 76), kBack = kCorner + CPoint(115, 53);

struct Costs {
  double page = 0, barePage = 0;  // until the page is shown
  double hoverBefore = 0, hoverAfter = 0;
  double loadBefore = 0, loadAfter = 0;
};

// Milliseconds from the beginning of `work` until the page is shown.
double WaitForPage(const std::string& what, const std::function<void()>& work) {
  // The same colour as the background in the page that the server below returns, so seeing it
  // proves that the page has been drawn.
  constexpr uint32_t kPageColour = 0x4C63D9;
  const auto start = std::chrono::steady_clock::now();
  work();
  WaitFor(what, [] { return ColourAt(kInside) == kPageColour; });
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The median of nine, times[4] after sorting, so a single slow round doesn't count. The mouse has
// to leave the button each time, because Wait() fails when nothing changes on the screen.
double Hover() {
  std::vector<double> times;
  for (int i = 0; i < 9; ++i) {
    Wait("the button at rest", [] { TheDesktop().MoveMouse(kBesideBar); });
    times.push_back(Wait("the button under the mouse", [] { TheDesktop().MoveMouse(kOpen); }));
  }
  std::ranges::sort(times);
  return times[times.size() / 2];
}

Costs Measure() {
  // Answers each request with the same small page, whatever address is asked for.
  const StandInServer server({}, [](const auto&) {
    return StandInServer::Reply{.body = "<title>zolt</title><body style='background:#4c63d9'>"};
  });
  Costs costs;
  pid_t bare = 0;
  costs.barePage = WaitForPage("the bare page", [&] {
    bare = TheDesktop().Start({"env", "QT_QUICK_BACKEND=software", BARE_PAGE, ToUtf8(server.GetAddress())});
  });
  kill(bare, SIGTERM);
  // The screen must be black again, or Open() would take the rest of this page for the launcher's
  // window.
  WaitFor("the end of the bare page", [] { return ColourAt(kInside) == 0; });

  const Suite suite(L"");
  suite.Set(L"ThemeLibraryHost", server.GetAddress());
  const pid_t launcher = suite.Open();
  // The values before and after are both taken in the editor. That is why it is opened first and
  // why kBack returns to it after the library; otherwise the comparison would mix two different
  // views.
  WaitAfterClick("the editor", kNew);
  costs.hoverBefore = Hover();
  costs.loadBefore = ProcessorLoad(launcher);
  costs.page = WaitForPage("the theme library", [] { TheDesktop().Click(kLibrary); });
  WaitAfterClick("the editor again", kBack);
  costs.hoverAfter = Hover();
  costs.loadAfter = ProcessorLoad(launcher);
  Close(launcher);
  return costs;
}

BenchFigure Figure(const char* name, const char* unit, double Costs::*ours, const char* referenceName,
                   double Costs::*reference) {
  const auto figure = [](double Costs::*value) {
    return [=] {
      // The inner lambda is one function for all figures, so this variable exists once and
      // Measure() runs once for the six values. Only the member that `value` points to differs.
      static const Costs costs = Measure();
      return costs.*value;
    };
  };
  return {name, unit, figure(ours), referenceName, figure(reference)};
}
const BenchFigure figures[] = {
    Figure("theme library: until its page is seen", "ms", &Costs::page, "a program with a bare page", &Costs::barePage),
    Figure("theme library: a button's hover after it", "ms", &Costs::hoverAfter, "before", &Costs::hoverBefore),
    Figure("theme library: processor after it, at rest", "% ", &Costs::loadAfter, "before", &Costs::loadBefore),
};

}  // namespace
