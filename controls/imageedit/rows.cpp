/*
 * Does the first part on the calling thread and the others on jthreads, whose destructors wait for
 * them; fewer than 128 rows need no extra thread.
 */
#include "controls/imageedit/rows.h"

#include <algorithm>
#include <thread>
#include <vector>

namespace controls {

void ForRows(int first, int last, const std::function<void(int, int)>& work) {
  constexpr int kMinRows = 64;  // starting a thread takes longer than fewer rows
  const int cores = static_cast<int>(std::thread::hardware_concurrency());
  const int parts = std::clamp((last - first) / kMinRows, 1, std::max(cores, 1));
  // Rows 0 to 200 in 3 parts begin at 0, 66 and 133. The product needs 64 bits.
  const auto begin = [&](int part) { return first + static_cast<int>(int64_t{last - first} * part / parts); };
  std::vector<std::jthread> others;
  for (int part = 1; part < parts; ++part) others.emplace_back([&, part] { work(begin(part), begin(part + 1)); });
  if (first < last) work(first, begin(1));
}

}  // namespace controls
