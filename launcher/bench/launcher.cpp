// Start time, memory and processor load of the launcher.
#include "launcher/bench/screen.h"
#include "platform/testing/bench.h"

namespace {

const CPoint kNew = kCorner + CPoint(45, 50), kPhone = kCorner + CPoint(160, 600);

// Starts a program, makes a theme if `editor`, and returns the value that `getValue` measures.
double Measure(const std::vector<std::string>& program, bool editor, double (*getValue)(pid_t)) {
  const pid_t started = Open(program);
  if (editor) {
    const uint32_t before = ColourAt(kPhone);
    TheDesktop().Click(kNew);
    WaitFor("the phone", [&] { return ColourAt(kPhone) != before; });
  }
  sleep(2);  // until the program is at rest
  const double value = getValue(started);
  Close(started);
  return value;
}

const Bench start(
    "start of the launcher, and a click that ends it", [] { Close(Open(Launcher())); }, "an empty Qt window",
    [] { Close(Open(EmptyWindow())); });

BenchFigure Figure(const char* name, const char* unit, bool editor, double (*getValue)(pid_t)) {
  return {name, unit, [=] { return Measure(Launcher(), editor, getValue); }, "an empty Qt window",
          [=] { return Measure(EmptyWindow(), false, getValue); }};
}
const BenchFigure figures[] = {
    Figure("memory with the start page", "MB", false, ResidentMegabytes),
    Figure("memory with the editor", "MB", true, ResidentMegabytes),
    Figure("processor while the start page rests", "% ", false, ProcessorLoad),
    Figure("processor while the editor rests", "% ", true, ProcessorLoad),
};

}  // namespace
