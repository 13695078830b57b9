/*
 * Runs registered measurements and prints one line for each. The constructors of Bench,
 * BenchFigure and BenchLength only store a name and a function in the list of `Lines`; `main`
 * later drops the lines that were not asked for and calls the rest in turn. The exit code is 0 if
 * all were measured, 1 if one threw and 2 if no line was left.
 */
#include "platform/testing/bench.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <exception>
#include <string>
#include <vector>

#include "platform/qt/start.h"

namespace {

struct Line {
  std::string name;
  std::function<void()> measure;
};
// The static objects of other sources fill this list before `main`, in an order that is not fixed
// between sources. A static inside the function exists from the first call on, whoever comes
// first.
std::vector<Line>& Lines() {
  static std::vector<Line> lines;
  return lines;
}

void Print(const std::string& name, double ours, double reference, const char* unit, const std::string& beside) {
  std::printf("%-54s %10.3f %s %10.3f %s  %s\n", name.c_str(), ours, unit, reference, unit, beside.c_str());
  std::fflush(stdout);  // a line may take minutes
}

double Milliseconds(const Bench::Work& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Takes a copy, since nth_element reorders it. Of four times it returns the third smallest;
// `times` must not be empty.
double Median(std::vector<double> times) {
  auto middle = times.begin() + times.size() / 2;
  std::nth_element(times.begin(), middle, times.end());
  return *middle;
}

// The median times of both, in milliseconds.
std::pair<double, double> Measure(const Bench::Work& ours, const Bench::Work& reference) {
  constexpr double kEnough = 1000;
  ours(), reference();  // the first call fills caches
  std::vector<double> times, reference_times;
  // Runs at least three rounds, and until both works together have taken a second. With 400 and
  // 200 milliseconds the sum is 1200 after two rounds, and a third still follows. Taking turns
  // lets a slow phase of the machine hit both.
  for (double spent = 0; spent < kEnough || times.size() < 3; spent += times.back() + reference_times.back()) {
    times.push_back(Milliseconds(ours));
    reference_times.push_back(Milliseconds(reference));
  }
  return {Median(times), Median(reference_times)};
}

// False if the work has waited for something in vain.
bool Measure(const Line& line) try {
  line.measure();
  return true;
} catch (const std::exception& problem) {
  std::printf("%-54s not measured: %s\n", line.name.c_str(), problem.what());
  std::fflush(stdout);
  return false;
}

}  // namespace

double MeasureAlone(const Bench::Work& work) {
  // The empty reference takes next to no time, so `work` gets nearly the whole second.
  return Measure(work, [] {}).first;
}

Bench::Bench(const char* name, Work ours, const char* reference_name, Work reference) {
  Lines().push_back({name, [=, name = std::string(name), beside = std::string(reference_name)] {
                       const auto [time, reference_time] = Measure(ours, reference);
                       Print(name, time, reference_time, "ms", beside);
                     }});
}

BenchFigure::BenchFigure(const char* name, const char* unit, Figure ours, const char* reference_name,
                         Figure reference) {
  Lines().push_back({name, [=, name = std::string(name), beside = std::string(reference_name)] {
                       Print(name, ours(), reference(), unit, beside);
                     }});
}

BenchLength::BenchLength(const char* name, Length ours, const char* reference_name, Length reference) {
  Lines().push_back({name, [=, name = std::string(name), beside = std::string(reference_name)] {
                       Print(name, ours() / 1024.0, reference() / 1024.0, "KB", beside);
                     }});
}

int main(int argc, char** argv) {
  Platform platform(argc, argv);
  std::vector<Line>& lines = Lines();
  // Finds a part of the name in either case: "png" keeps "write a PNG: photo".
  if (argc > 1) std::erase_if(lines, [&](const Line& line) { return !strcasestr(line.name.c_str(), argv[1]); });
  if (lines.empty()) return 2;  // tells ./bench that this program has no such line

  std::printf("%-54s %13s %13s\n", "", "ours", "reference");
  // Measure catches what a line throws, so the lines after it still run.
  const auto failed = std::count_if(lines.begin(), lines.end(), [](const Line& line) { return !Measure(line); });
  return failed > 0 ? 1 : 0;
}
