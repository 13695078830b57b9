// How long the suite's checks and updates take.
#include <random>

#include "launcher/bench/screen.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/files/path.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/bench.h"
#include "platform/testing/folder.h"

namespace fs = std::filesystem;

namespace {

void OpenAndClose(bool hasServer) {
  // The server and both suites are made at the first call and then reused, so copying the folder
  // burdens the first run only. The server comes first, because a suite stores its address.
  static const StandInServer silent(
      {}, [](const StandInServer::Request&) { return StandInServer::Reply{.manner = StandInServer::kSilent}; });
  static const Suite with(silent.GetAddress()), without(L"");
  Close((hasServer ? with : without).Open());
}
const Bench start(
    "start with a silent server, and a click that ends it", [] { OpenAndClose(true); }, "without a server",
    [] { OpenAndClose(false); });

double Milliseconds(const std::function<void()>& work) {
  const auto begin = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

// A newer suite: four of its files, and 60 MB of random bytes.
class Update {
 public:
  Update() {
    const fs::path files = ToMachinePath(files_.GetPath());
    for (const char* name : {"Tavrix", "Pellor", "libplatform.so", "libcontrols.so"})
      fs::copy(fs::path(PROGRAM_FOLDER) / name, files);
    // The generator has its default seed, so each run packs the same bytes. Random bytes hardly
    // shrink in an archive, which keeps the package near 60 MB.
    std::mt19937 random;
    for (int i = 0; i < 60; ++i) {
      std::string bytes(1 << 20, 0);
      for (char& byte : bytes) byte = static_cast<char>(random());
      files_.Write((L"more\\" + std::to_wstring(i)).c_str(), bytes);
    }
    WriteArchive(files_.GetPath(), served_ / L"suite.zip");
    // An empty archive serves as the package for the models, so the suite's own package makes up
    // nearly the whole update.
    WriteArchive(TestFolder().GetPath(), served_ / L"empty.zip");
    served_.Write(L"manifest.xml",
                  R"(<Suite version="99"><package url="{address}/suite.zip#sha256={sha256:suite.zip}"/>
                     <module model="*" url="{address}/empty.zip#sha256={sha256:empty.zip}"/></Suite>)");
  }

  // Milliseconds from the last request to the new launcher's window.
  double Install() {
    const Suite suite(L"");
    // The server lives on between calls, so requests are counted from here. Three are expected:
    // the manifest and the two archives that it names.
    const size_t before = server_.GetRequests().size();
    const pid_t updater = TheDesktop().Start({"env", "SUITE_QUICK=1", suite.GetFolder() + "/Pellor", "-app", "Tavrix",
                                              "-ver", "1.0.0", "-url", ToUtf8(server_.GetAddress()) + "/manifest.xml",
                                              "-d", suite.GetFolder(), "-dll", "morvane\t"});
    WaitFor("the last request", [&] { return server_.GetRequests().size() == before + 3; });
    const double time = Milliseconds([] { WaitFor("the new launcher", [] { return ColourAt(kInside) != 0; }); });
    WaitFor("the updater's end", [=] { return !Desktop::IsRunning(updater); });
    // The updater has already ended, so here Close() really waits for the window to vanish.
    Close(updater);  // closes the launcher that the updater has started
    return time;
  }
  double Copy() const {
    const Suite suite(L"");
    pid_t launcher = 0;
    const double time = Milliseconds([&] {
      // The "/." makes cp copy the folder's contents into the suite, not the folder itself.
      const std::string files = ToMachinePath(files_.GetPath()) + "/.";
      const pid_t copy = TheDesktop().Start({"cp", "-r", "--remove-destination", files, suite.GetFolder()});
      WaitFor("the copy", [=] { return !Desktop::IsRunning(copy); });
      // Open() returns when the window is visible, so the measured time covers the copy and the
      // whole start, like the update it is compared with.
      launcher = suite.Open();
    });
    Close(launcher);
    return time;
  }

 private:
  const TestFolder files_, served_;
  // Must stay below `served_`, whose path it takes when it is initialised.
  const StandInServer server_{served_.GetPath()};
};
// Built at the first use and kept, so the archives are packed once and outside the measured times.
Update& TheUpdate() {
  static Update update;
  return update;
}
const BenchFigure install(
    "update of 60 MB, from the last byte to the new window", "ms", [] { return TheUpdate().Install(); },
    "cp -r and a start", [] { return TheUpdate().Copy(); });

}  // namespace
