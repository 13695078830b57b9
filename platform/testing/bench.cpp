#include "platform/testing/bench.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string>
#include <vector>

#include "platform/qt/start.h"

namespace {

struct Line {
  std::string name, reference_name;
  Bench::Work ours, reference;
};

std::vector<Line>& Lines() {
  static std::vector<Line> lines;
  return lines;
}

double Milliseconds(const Bench::Work& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

double Median(std::vector<double> times) {
  auto middle = times.begin() + times.size() / 2;
  std::nth_element(times.begin(), middle, times.end());
  return *middle;
}

void Measure(const Line& line) {
  constexpr double kEnough = 1000;
  line.ours(), line.reference();  // the first time fills caches
  std::vector<double> ours, reference;
  for (double spent = 0; spent < kEnough || ours.size() < 3; spent += ours.back() + reference.back()) {
    ours.push_back(Milliseconds(line.ours));
    reference.push_back(Milliseconds(line.reference));
  }
  std::printf("%-44s %10.3f ms %10.3f ms  %s\n", line.name.c_str(), Median(ours), Median(reference),
              line.reference_name.c_str());
}

}  // namespace

Bench::Bench(const char* name, Work ours, const char* reference_name, Work reference) {
  Lines().push_back({name, reference_name, std::move(ours), std::move(reference)});
}

int main(int argc, char** argv) {
  Platform platform(argc, argv);
  std::printf("%-44s %13s %13s\n", "", "ours", "reference");
  for (const Line& line : Lines()) Measure(line);
}
