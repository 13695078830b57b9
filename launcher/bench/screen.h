// Starts and uses the launcher on a virtual screen. BENCH_PROGRAM=FOLDER ./bench measures another build of it.
//
// When something does not appear in time, the benchmark ends with an exception, and the next one gets a new screen.
#pragma once

#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>

#include "platform/files/path.h"
#include "platform/files/settings.h"
#include "platform/testing/desktop.h"
#include "platform/testing/folder.h"

inline const CPoint kCorner(204, 70);  // of the launcher's window
// Black here means that no window is open: Open() waits until this point has a colour, and Close()
// until it is black again.
inline const CPoint kInside = kCorner + CPoint(515, 700);

inline std::unique_ptr<Desktop> desktop;
inline Desktop& TheDesktop() {
  if (!desktop) desktop = std::make_unique<Desktop>();
  return *desktop;
}

// Dropping the desktop makes the next TheDesktop() create a fresh one, so leftover windows can't
// disturb the following benchmark.
[[noreturn]] inline void Fail(const std::string& what) {
  desktop.reset();
  throw std::runtime_error(what + " does not come");
}
inline void WaitFor(const std::string& what, const std::function<bool()>& isThere) {
  if (!Desktop::WaitUntil(isThere, 60000)) Fail(what);
}

inline std::vector<std::string> Launcher() {
  const char* const other = std::getenv("BENCH_PROGRAM");
  return {"env", "SUITE_QUICK=1", std::string(other ? other : PROGRAM_FOLDER) + "/Tavrix"};
}
inline std::vector<std::string> EmptyWindow() {
  return {EMPTY_WINDOW};
}

// The mask removes the top byte, so that a black pixel compares equal to 0 whatever that byte
// holds.
inline uint32_t ColourAt(CPoint place) {
  return TheDesktop().Look().Row(place.y)[place.x] & 0xFFFFFF;
}
inline pid_t Open(const std::vector<std::string>& program) {
  const pid_t started = TheDesktop().Start(program);
  WaitFor("the window", [] { return ColourAt(kInside) != 0; });
  return started;
}
// The point is on the launcher's close button; the empty window closes at a click anywhere. Both
// conditions are needed when the given process isn't the one that owns the window.
inline void Close(pid_t program) {
  TheDesktop().Click(kCorner + CPoint(1006, 13));
  WaitFor("the program's end", [=] { return !Desktop::IsRunning(program) && ColourAt(kInside) == 0; });
}

// The second number in statm counts resident pages: 25,600 pages of 4096 bytes give 100 MB.
inline double ResidentMegabytes(pid_t program) {
  std::ifstream file("/proc/" + std::to_string(program) + "/statm");
  double whole = 0, resident = 0;
  file >> whole >> resident;
  return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// Processor time of a program and its children, in ticks.
inline double ProcessorTicks(const std::string& program) {
  std::ifstream file("/proc/" + program + "/stat");
  std::string word;
  // Skips 13 fields, so that the next two are the user and the system time.
  for (int i = 0; i < 13; ++i) file >> word;
  double user = 0, system = 0;
  file >> user >> system;
  double ticks = user + system;
  std::error_code ended;
  // Linux lists children per thread, so each thread's list is read. With `ended`, a process that
  // has just gone yields an empty list instead of an exception, and adds 0 ticks.
  for (const auto& thread : std::filesystem::directory_iterator("/proc/" + program + "/task", ended)) {
    std::ifstream children(thread.path() / "children");
    while (children >> word) ticks += ProcessorTicks(word);
  }
  return ticks;
}
// Percent of one processor, measured for 30 seconds.
inline double ProcessorLoad(pid_t program) {
  constexpr unsigned kSeconds = 30;
  const auto ticks = [=] { return ProcessorTicks(std::to_string(program)); };
  const double before = ticks();
  sleep(kSeconds);
  // With 100 ticks a second, 150 ticks in 30 seconds are 5 percent. Several busy processors can
  // give more than 100.
  return 100 * (ticks() - before) / static_cast<double>(sysconf(_SC_CLK_TCK)) / kSeconds;
}

inline std::vector<uint32_t> GetWindowPixels() {
  const Pixels screen = TheDesktop().Look();
  std::vector<uint32_t> pixels;
  for (int y = kCorner.y; y < kCorner.y + 760; ++y) {
    const uint32_t* row = screen.Row(y) + kCorner.x;
    pixels.insert(pixels.end(), row, row + 1031);
  }
  return pixels;
}

// Milliseconds from the beginning of `work` to the last change of the window that follows.
inline double Wait(const std::string& what, const std::function<void()>& work) {
  using Clock = std::chrono::steady_clock;
  constexpr auto kRest = std::chrono::milliseconds(400), kLongest = std::chrono::milliseconds(10'000);
  auto pixels = GetWindowPixels();
  const auto start = Clock::now();
  auto changed = start;
  work();
  // Before the first change the limit is 10 seconds; afterwards each change grants another 400 ms.
  // Changes seen at 30 and 80 ms end the loop at about 480 ms, and the result is 80, without the
  // rest.
  while (Clock::now() < (changed == start ? start + kLongest : changed + kRest)) {
    auto now = GetWindowPixels();
    if (now == pixels) continue;
    changed = Clock::now();
    pixels = std::move(now);
    // Stops an animation that never rests, after 60 seconds.
    if (changed > start + 6 * kLongest) Fail("the rest after " + what);
  }
  if (changed == start) Fail(what);
  return std::chrono::duration<double, std::milli>(changed - start).count();
}

inline double WaitAfterClick(const std::string& what, CPoint place) {
  // The hover effect has to be over before Wait() takes its first picture, or it would count as
  // the answer to the click.
  TheDesktop().MoveMouse(place);
  usleep(300'000);
  return Wait(what, [] { TheDesktop().PressMouse(), TheDesktop().ReleaseMouse(); });
}

// A copy of the program folder, with `server` in its settings.
class Suite {
 public:
  explicit Suite(const CString& server) {
    std::filesystem::copy(PROGRAM_FOLDER, GetFolder(), std::filesystem::copy_options::recursive);
    Set(L"DownloadHost", server);
  }
  void Set(const wchar_t* key, const CString& address) const {
    WritePrivateProfileString(L"url", key, address, folder_ / L"Ostrele.ini");
  }
  std::string GetFolder() const { return ToMachinePath(folder_.GetPath()); }
  // The `::` is needed, because this method hides the free function of the same name.
  pid_t Open() const { return ::Open({"env", "SUITE_QUICK=1", GetFolder() + "/Tavrix"}); }

 private:
  const TestFolder folder_;
};
