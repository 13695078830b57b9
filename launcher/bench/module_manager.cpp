// How long the module manager needs to show other rows.
#include "launcher/bench/screen.h"
#include "launcher/testing/phone_list.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/bench.h"

namespace {

const CPoint kMenu = kCorner + CPoint(919, 76), kModules = kCorner + CPoint(919, 103);
const CPoint kManager = kCorner + CPoint(22, 70);
const CPoint kOnlyInstalled = kManager + CPoint(24, 663), kFold = kManager + CPoint(100, 113);

// With 50 models on offer.
class Manager {
 public:
  Manager() {
    std::string models;
    for (int i = 0; i < 50; ++i) models += Module("model" + std::to_string(i));
    served_.Write(L"d\\files\\skineditor\\VQTM_SMART_PHONE\\phoneList.xml",
                  "<list>" + Category("机型组件", models) + "</list>");
    served_.Write(L"online", "x");
    suite_.Set(L"InternetCheck", server_.GetAddress() + L"/online");
    suite_.Open();
    WaitAfterClick(kMenu);
    WaitAfterClick(kModules);
  }
  // There and back: all rows come anew with the second click.
  double Filter() const {
    WaitAfterClick(kOnlyInstalled);
    return WaitAfterClick(kOnlyInstalled);
  }
  double Fold() const { return WaitAfterClick(kFold); }

 private:
  const TestFolder served_;
  const StandInServer server_{served_.GetPath()};
  const Suite suite_{server_.GetAddress()};
};

const Manager& TheManager() {
  static const Manager manager;
  return manager;
}
const BenchFigure filter(
    "module manager: 50 models after a filter (100)", "ms", [] { return TheManager().Filter(); }, "a folded list",
    [] { return TheManager().Fold(); });

}  // namespace
