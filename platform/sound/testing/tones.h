// Small tones for tests.
#pragma once

#include "platform/base/bytes.h"

// A WAV file of this size: one channel, 8 bits, all samples equal and not silent.
inline std::string WaveOf(size_t fileSize) {
  constexpr size_t kHead = 44, kRate = 44100;
  constexpr auto Short = ToLittle<uint16_t>;
  constexpr auto Long = ToLittle<uint32_t>;
  return "RIFF" + Long(fileSize - 8) + "WAVEfmt " + Long(16) + Short(1) + Short(1) + Long(kRate) + Long(kRate) +
         Short(1) + Short(8) + "data" + Long(fileSize - kHead) + std::string(fileSize - kHead, '\xE0');
}

// A MIDI file with one note of a tenth of a second.
inline const std::string kMidi("MThd\0\0\0\6\0\0\0\1\0\x60MTrk\0\0\0\x0C\0\x90\x45\x7F\x13\x80\x45\0\0\xFF\x2F\0", 34);
