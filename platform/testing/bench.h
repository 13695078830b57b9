// One line of ./bench: our work and a reference, measured in turns. A source in a `bench/` folder registers it:
//
//   static const Bench photo("write a PNG: photo", [] { SavePng(…); }, "QImage::save", [] { image.save(…); });
//
// Work that waits for something in vain throws; the line then shows why.
#pragma once

#include <functional>

class Bench {
 public:
  using Work = std::function<void()>;
  Bench(const char* name, Work ours, const char* reference_name, Work reference);
};

// The median time of `work` in milliseconds, for work that can only be done in the middle of something else.
double MeasureAlone(const Bench::Work& work);

// For figures that are no times, or were measured already: each function is called once.
class BenchFigure {
 public:
  using Figure = std::function<double()>;
  BenchFigure(const char* name, const char* unit, Figure ours, const char* reference_name, Figure reference);
};

// Like BenchFigure, for lengths of files.
class BenchLength {
 public:
  using Length = std::function<size_t()>;  // in bytes
  BenchLength(const char* name, Length ours, const char* reference_name, Length reference);
};
