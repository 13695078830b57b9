// Small tones for tests.
#pragma once

#include <string>

inline std::string Number(size_t value, int bytes) {
  std::string text;
  for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> 8 * i);
  return text;
}

// One channel, 8 bits, a steady level.
inline std::string WaveOf(size_t fileSize) {
  constexpr size_t kHead = 44, kRate = 44100;
  return "RIFF" + Number(fileSize - 8, 4) + "WAVEfmt " + Number(16, 4) + Number(1, 2) + Number(1, 2) +
         Number(kRate, 4) + Number(kRate, 4) + Number(1, 2) + Number(8, 2) + "data" + Number(fileSize - kHead, 4) +
         std::string(fileSize - kHead, '\xE0');
}

// A note of a tenth of a second.
inline const std::string kMidi("MThd\0\0\0\6\0\0\0\1\0\x60MTrk\0\0\0\x0C\0\x90\x45\x7F\x13\x80\x45\0\0\xFF\x2F\0", 34);
