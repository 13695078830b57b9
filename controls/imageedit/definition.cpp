/*
 * Smooths and sharpens 32-bit pixels by moving blue, green and red towards an aim computed from
 * their neighbours. Both entry points turn `definition` into a blending factor, and Rewrite gives
 * them the old pixels to read apart from those to write, since a neighbour must not be read after
 * its change. ForRows hands out ranges of rows, and each range writes only its own. Smoothing uses
 * running sums inside the picture and a direct sum near its edges.
 */
#include "controls/imageedit/definition.h"

#include <algorithm>
#include <cstring>

#include "controls/imageedit/rows.h"

namespace controls {

namespace {

// For blue, green, red and alpha.
using Sums = uint16_t __attribute__((vector_size(8)));
using Bytes = uint8_t __attribute__((vector_size(4)));

// Spreads the four bytes into 16-bit lanes. Lane 0 is the lowest byte, blue, so lane i fits the
// shift by 8 * i in BlendParts.
Sums Load(uint32_t word) {
  Bytes bytes;
  std::memcpy(&bytes, &word, sizeof(word));
  return __builtin_convertvector(bytes, Sums);
}

// Moves `value` towards `aim`, or beyond it for factors above 1.
BYTE Blend(int value, int aim, double factor) {
  // Rounds the distance, so up and down behave alike: from 100 towards 40 with factor 0.5 the step
  // is 30, which gives 70. The aim may lie outside 0 to 255; the clamp catches that.
  const int step = static_cast<int>(factor * std::abs(aim - value) + 0.5);
  return static_cast<BYTE>(std::clamp(aim > value ? value + step : value - step, 0, 255));
}

// `aim(i)`: the aim of blue, green and red.
template <class Aim>
uint32_t BlendParts(uint32_t word, double factor, const Aim& aim) {
  uint32_t result = word & 0xFF000000;
  for (int i = 0; i < 3; ++i) result |= uint32_t{Blend(word >> 8 * i & 0xFF, aim(i), factor)} << 8 * i;
  return result;
}

// Reach of the largest square, 7 pixels wide. Pixels closer than this to an edge cannot use
// BoxSums.
constexpr int kReach = 3;

// For each inner pixel of a row: the sum over the square around it, 2 * reach + 1 pixels wide.
class BoxSums {
 public:
  // Needs the rows from row - reach to row + reach inside the picture; columns_ then holds their
  // sum for each x.
  BoxSums(const Pixels& picture, int reach, int row) : picture_(picture), reach_(reach), columns_(picture.width) {
    for (int y = row - reach; y <= row + reach; ++y)
      for (int x = 0; x < picture.width; ++x) columns_[x] += Load(picture.Row(y)[x]);
  }

  void AddTo(std::vector<Sums>& sums) const {
    Sums sum = {};
    // Leaves out the rightmost column of the first square, which the loop adds: for reach 3,
    // columns 0 to 5 here and 6 at x = 3. The cost per pixel is thus the same for each reach.
    for (int x = kReach - reach_; x < kReach + reach_; ++x) sum += columns_[x];
    for (int x = kReach; x < picture_.width - kReach; ++x) {
      sum += columns_[x + reach_];
      sums[x] += sum;
      sum -= columns_[x - reach_];
    }
  }

  void GoDownFrom(int row) {
    const uint32_t *leaves = picture_.Row(row - reach_), *comes = picture_.Row(row + reach_ + 1);
    // The difference may wrap below zero, but the sum comes out right, as unsigned lanes count
    // modulo 65536.
    for (int x = 0; x < picture_.width; ++x) columns_[x] += Load(comes[x]) - Load(leaves[x]);
  }

 private:
  const Pixels& picture_;
  const int reach_;
  std::vector<Sums> columns_;
};

// Blends each pixel with the mean of four nested squares, so that nearer pixels count more.
void SmoothInside(const Pixels& from, uint32_t* to, int first, int last, double factor) {
  // The pixels of the four squares. The centre lies in all four and counts 4 of 84, the outermost
  // ring 1 of 84. The largest sum, 84 * 255 = 21420, fits into 16 bits.
  constexpr int kWeight = 49 + 25 + 9 + 1;
  BoxSums boxes[] = {{from, 3, first}, {from, 2, first}, {from, 1, first}, {from, 0, first}};
  std::vector<Sums> sums(from.width);
  for (int y = first; y < last; ++y) {
    std::fill(sums.begin(), sums.end(), Sums{});
    for (const BoxSums& box : boxes) box.AddTo(sums);
    const uint32_t* row = from.Row(y);
    for (int x = kReach; x < from.width - kReach; ++x)
      to[ptrdiff_t{y} * from.width + x] = BlendParts(row[x], factor, [&](int i) { return sums[x][i] / kWeight; });
    // After the last row there is no step down, as the row to come in may lie below the picture.
    if (y + 1 < last)
      for (BoxSums& box : boxes) box.GoDownFrom(y);
  }
}

// Near an edge: blends with the mean of those pixels of the largest square that exist.
uint32_t SmoothAtEdge(const Pixels& from, int x, int y, double factor) {
  const int left = std::max(x - kReach, 0), right = std::min(x + kReach, from.width - 1);
  const int top = std::max(y - kReach, 0), bottom = std::min(y + kReach, from.height - 1);
  Sums sum = {};
  for (int row = top; row <= bottom; ++row)
    for (int column = left; column <= right; ++column) sum += Load(from.Row(row)[column]);
  const int count = (right - left + 1) * (bottom - top + 1);
  return BlendParts(from.Row(y)[x], factor, [&](int i) { return sum[i] / count; });
}

// Calls `work` with the old pixels, and with the pixels to write.
template <class Work>
void Rewrite(Gdiplus::Bitmap* bitmap, const Work& work) {
  const SharedPixels before = bitmap->GetPixels();
  Gdiplus::BitmapData data;
  if (bitmap->LockBits(nullptr, Gdiplus::ImageLockModeWrite, Gdiplus::PixelFormat32bppARGB, &data) != Gdiplus::Ok)
    return;
  work(*before, static_cast<uint32_t*>(data.Scan0));
  bitmap->UnlockBits(&data);
}

}  // namespace

void GaussSmooth(Gdiplus::Bitmap* bitmap, int definition) {
  const int width = static_cast<int>(bitmap->GetWidth()), height = static_cast<int>(bitmap->GetHeight());
  // Such a picture has no pixel with a full square around it and stays unchanged.
  if (width <= 2 * kReach || height <= 2 * kReach) return;
  const double factor = (100 - definition) / 100.0;
  Rewrite(bitmap, [&](const Pixels& from, uint32_t* to) {
    ForRows(kReach, height - kReach, [&](int first, int last) { SmoothInside(from, to, first, last, factor); });
    const auto smoothEdge = [&](int x, int y) { to[ptrdiff_t{y} * width + x] = SmoothAtEdge(from, x, y, factor); };
    for (int edge = 0; edge < kReach; ++edge) {
      for (int x = kReach; x < width - kReach; ++x) smoothEdge(x, edge), smoothEdge(x, height - 1 - edge);
      for (int y = kReach; y < height - kReach; ++y) smoothEdge(edge, y), smoothEdge(width - 1 - edge, y);
    }
  });
}

void LaplacianSharp(Gdiplus::Bitmap* bitmap, int definition) {
  const double factor = (definition - 100) / 100.0;
  Rewrite(bitmap, [&](const Pixels& from, uint32_t* to) {
    ForRows(1, from.height - 1, [&](int first, int last) {
      for (int y = first; y < last; ++y) {
        const uint32_t *above = from.Row(y - 1), *row = from.Row(y), *below = from.Row(y + 1);
        for (int x = 1; x < from.width - 1; ++x) {
          to[ptrdiff_t{y} * from.width + x] = BlendParts(row[x], factor, [&](int i) {
            const auto part = [i](uint32_t word) { return static_cast<int>(word >> 8 * i & 0xFF); };
            // In an even area this is the value itself, so nothing changes. A pixel of 100 among
            // neighbours of 90 gets the aim 500 - 360 = 140; with definition 150 it becomes 120.
            return 5 * part(row[x]) - part(above[x]) - part(below[x]) - part(row[x - 1]) - part(row[x + 1]);
          });
        }
      }
    });
  });
}

}  // namespace controls
