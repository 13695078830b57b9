// One decoder and one encoder for each format. Decoders give null for whatever is damaged, cut short or lying.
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

// A header may promise more than memory can hold. Null above 128 megapixels, or above what the best packing of the
// format could get into a file of this length.
std::shared_ptr<Pixels> NewPixels(int64_t width, int64_t height, ResourceBytes file, int64_t mostPixelsInAByte);

constexpr uint32_t kOpaque = 0xFF000000;
