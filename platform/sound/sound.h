// Plays tones: WAV or MIDI files, one at a time. Without a sound device they play silently.
#pragma once

#include "platform/window/messages.h"

enum SoundResult : int {
  kSoundPlays = 0,
  kSoundMissing = 2,  // there is no such file
  kSoundDamagedMidi = 296,
  kSoundNoSynthesiser = 343,  // this machine cannot play MIDI
  kSoundUnknownKind = 50123,
  kSoundDamagedWave = 50124,  // also if SDL2_mixer is not installed
};

constexpr UINT MM_MCINOTIFY = 0x3B9;
constexpr WPARAM MCI_NOTIFY_SUCCESSFUL = 1;

class CSound {
 public:
  // Stops the former tone first, unless the new file is missing or of an unknown kind. A WAV file of 1024 bytes or more
  // is repeated until `Stop`. At the end of a MIDI file `notifyWindow` gets MM_MCINOTIFY.
  static SoundResult Play(const wchar_t* path, HWND notifyWindow);
  static void Stop();
};
