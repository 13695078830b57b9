// One decoder and one encoder for each format. Decoders return null for files that are damaged, cut short or
// inconsistent.
#pragma once

#include <memory>
#include <string>

#include "platform/picture/codec.h"

SharedPixels DecodePng(ResourceBytes bytes);
SharedPixels DecodeJpeg(ResourceBytes bytes);
SharedPixels DecodeGif(ResourceBytes bytes);
SharedPixels DecodeBmp(ResourceBytes bytes);
SharedPixels DecodeTiff(ResourceBytes bytes);

std::string EncodePng(const Pixels& picture, Effort effort);
std::string EncodeJpeg(const Pixels& picture);
std::string EncodeGif(const Pixels& picture);
std::string EncodeBmp(const Pixels& picture);

// A picture of this size, to be filled by a decoder. Null if it has no pixels, more than 128 megapixels, or more than
// the file can contain, with `maxPixelsInAByte` as the best compression of its format.
std::shared_ptr<Pixels> NewPixels(int64_t width, int64_t height, ResourceBytes file, int64_t maxPixelsInAByte);

constexpr uint32_t kOpaque = 0xFF000000;
