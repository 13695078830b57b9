// Nine-patch pictures: some of their columns and rows grow, the others keep their size, and a text has an area of its
// own. A designer's ".9.png" describes this in a frame of one pixel, which is transparent except for opaque black
// marks: above and at the left they show what grows, below and at the right the text's area. Phones need the picture
// without the frame, and read the same from the chunk "npTc" of the PNG file.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/geometry.h"
#include "platform/picture/bands.h"
#include "platform/picture/pixels.h"

// Counted without the frame.
struct NinePatchMarks {
  BandCuts columns, rows;  // what grows
  CRect text;              // from the first to the last mark; without width or height if that side has no mark
};

// --- The frame. The results always have alpha. A picture smaller than 3 x 3 gives no result.

std::optional<NinePatchMarks> ReadNinePatchMarks(const Pixels& framed);
enum class FrameSide { kTop, kLeft, kBottom, kRight };
BandCuts ReadFrameSide(const Pixels& framed, FrameSide side);  // phones allow one run of marks below and at the right
SharedPixels RemoveNinePatchFrame(const Pixels& framed);
// Marks what grows and where the text stands; both areas are cut to the picture.
SharedPixels AddNinePatchFrame(const Pixels& picture, const CRect& grows, const CRect& text);

// --- The chunk

struct NinePatchChunk {
  NinePatchMarks marks;  // the chunk stores the text's area as padding
  // For each region between the cuts, row by row: its colour; 0 if it is transparent, 1 if it has several.
  std::vector<uint32_t> regions;
};

// Nothing if the frame has no marks above or at the left, or more than a chunk can hold. If it does not mark the text's
// area, that is the first part that grows.
std::optional<NinePatchChunk> MakeNinePatchChunk(const Pixels& framed);
void InsertNinePatchChunk(std::string& png, const NinePatchChunk& chunk);  // at the place where phones expect it

// So many bytes from the start of a file are enough for the next two functions.
constexpr size_t kNinePatchHead = 41 + 32 + 3 * 255 * 4;
bool HasNinePatchChunk(std::string_view png);
std::optional<NinePatchChunk> ReadNinePatchChunk(std::string_view png);  // nothing if it is damaged
