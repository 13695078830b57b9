// One line of ./bench: what we do beside a reference, both measured in turns. A source in this folder registers it:
//
//   static const Bench photo("write a PNG: photo", [] { SavePng(…); }, "QImage::save", [] { image.save(…); });
//
// Work that waits for something in vain throws; the line then tells why.
#pragma once

#include <functional>

class Bench {
 public:
  using Work = std::function<void()>;
  Bench(const char* name, Work ours, const char* reference_name, Work reference);
};

// For work that can only be done in the middle of something else: the median of its times, in milliseconds.
double MeasureAlone(const Bench::Work& work);

// One look at each, for what is no time, or was measured already.
class BenchFigure {
 public:
  using Figure = std::function<double()>;
  BenchFigure(const char* name, const char* unit, Figure ours, const char* reference_name, Figure reference);
};

// The same for lengths of files.
class BenchLength {
 public:
  using Length = std::function<size_t()>;  // in bytes
  BenchLength(const char* name, Length ours, const char* reference_name, Length reference);
};
