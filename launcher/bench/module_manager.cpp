// The time in which the module manager filters and folds its list.
#include "launcher/bench/screen.h"
#include "launcher/testing/phone_list.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/bench.h"

namespace {

const CPoint kMenu = kCorner + CPoint(919, 76), kModules = kCorner + CPoint(919, 103);
// The module manager's top left corner; the points below are relative to it, so they move with it.
const CPoint kManager = kCorner + CPoint(22, 70);
const CPoint kOnlyInstalled = kManager + CPoint(24, 663), kFold = kManager + CPoint(100, 113),
             kClose = kManager + CPoint(969, 19);

// Milliseconds, both taken from the same run of the launcher.
struct Times {
  double filter = 0, fold = 0;
};

// The server offers 50 models.
Times Measure() {
  std::string models;
  for (int i = 0; i < 50; ++i) models += Module("model" + std::to_string(i));
  const TestFolder served;
  served.Write(L"d\\files\\skineditor\\VQTM_SMART_PHONE\\phoneList.xml",
               "<list>" + Category("机型组件", models) + "</list>");
  // This file is what the address in InternetCheck leads to, so the check is answered by the local
  // server.
  served.Write(L"online", "x");
  const StandInServer server(served.GetPath());
  const Suite suite(server.GetAddress());
  suite.Set(L"InternetCheck", server.GetAddress() + L"/online");

  const pid_t launcher = suite.Open();
  WaitAfterClick("the menu", kMenu);
  WaitAfterClick("the module manager", kModules);
  // The first click switches the filter on, so that the next one, which is measured, has to bring
  // back the whole list of 50. Folding comes last because it needs that full list.
  WaitAfterClick("the list of installed models", kOnlyInstalled);
  Times times;
  times.filter = WaitAfterClick("the list of all models", kOnlyInstalled);
  times.fold = WaitAfterClick("the folded list", kFold);
  WaitAfterClick("the end of the module manager", kClose);
  Close(launcher);
  return times;
}

// Both figures share one measurement. If Measure() throws, the variable stays uninitialised and
// the next call measures again.
const Times& TheTimes() {
  static const Times times = Measure();
  return times;
}
const BenchFigure filter(
    "module manager: 50 models after a filter (100)", "ms", [] { return TheTimes().filter; }, "a folded list",
    [] { return TheTimes().fold; });

}  // namespace
