// Small pictures for tests.
#pragma once

#include "platform/picture/codec.h"

inline SharedPixels MakePicture(int width, int height, std::vector<uint32_t> words, bool alpha = true) {
  return std::make_shared<Pixels>(Pixels{width, height, alpha ? 32 : 24, alpha, false, std::move(words)});
}

inline SharedPixels MakePicture(int width, int height, uint32_t word, bool alpha = true) {
  return MakePicture(width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height, word), alpha);
}

inline std::string PngOf(const SharedPixels& picture) {
  return EncodePicture(*picture, PictureKind::kPng);
}
