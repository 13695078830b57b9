// Small pictures for tests.
#pragma once

#include <algorithm>

#include "platform/gdi/testing/canvas.h"
#include "platform/picture/codec.h"

inline SharedPixels MakePicture(int width, int height, std::vector<uint32_t> words, bool alpha = true) {
  return std::make_shared<Pixels>(Pixels{width, height, alpha ? 32 : 24, alpha, false, std::move(words)});
}

inline SharedPixels MakePicture(int width, int height, uint32_t word, bool alpha = true) {
  return MakePicture(width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height, word), alpha);
}

// A picture from rows of characters, as in a Canvas. It has alpha if a pixel is transparent.
inline SharedPixels MakePicture(const std::string& text) {
  const auto height = static_cast<int>(std::count(text.begin(), text.end(), '\n'));
  std::vector<uint32_t> words;
  for (char character : text)
    if (character != '\n') words.push_back(WordOfCharacter(character));
  const int width = static_cast<int>(words.size()) / height;
  return MakePicture(width, height, std::move(words), text.find('.') != text.npos);
}

inline std::string PngOf(const SharedPixels& picture) {
  return EncodePicture(*picture, PictureKind::kPng);
}
