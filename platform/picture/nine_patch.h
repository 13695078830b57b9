// Nine-patch pictures: some of their columns and rows grow, the others keep their size, and a text has an area of its
// own. A designer's ".9.png" says so in a frame of one pixel, clear but for its opaque black marks: above and at the
// left stands what grows, below and at the right the text's area. A phone wants the picture without the frame, and
// reads the same from the chunk "npTc" of the PNG file.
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
  CRect text;              // from the first to the last mark; no width or no height: nothing is marked there
};

// --- The frame. What comes out has alpha in any case. A picture below 3 x 3 has nothing inside: no result.

std::optional<NinePatchMarks> ReadNinePatchMarks(const Pixels& framed);
enum class FrameSide { kTop, kLeft, kBottom, kRight };
BandCuts ReadFrameSide(const Pixels& framed, FrameSide side);  // phones want one run below and at the right
SharedPixels RemoveNinePatchFrame(const Pixels& framed);
SharedPixels AddNinePatchFrame(const Pixels& picture, const CRect& grows,
                               const CRect& text);  // both within the picture

// --- The chunk

struct NinePatchChunk {
  NinePatchMarks marks;           // its padding is the room around the text's area
  std::vector<uint32_t> regions;  // between all cuts, row by row: its colour, 0 when it is clear, 1 when it has several
};

// Nothing when the frame has no marks above or at the left, or more than a chunk can hold. A text without an area
// stands where the picture grows first.
std::optional<NinePatchChunk> MakeNinePatchChunk(const Pixels& framed);
void InsertNinePatchChunk(std::string& png, const NinePatchChunk& chunk);  // where phones look for it

// The first bytes of the file are enough.
constexpr size_t kNinePatchHead = 41 + 32 + 3 * 255 * 4;
bool HasNinePatchChunk(std::string_view png);
std::optional<NinePatchChunk> ReadNinePatchChunk(std::string_view png);  // nothing when it is damaged
