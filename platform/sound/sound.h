// Lets people hear a tone: a WAV or MIDI file, one at a time. Without a sound device it plays silently.
#pragma once

#include "platform/window/messages.h"

enum SoundResult : int {
  kSoundPlays = 0,
  kSoundMissing = 2,  // there is no such file
  kSoundDamagedMidi = 296,
  kSoundNoSynthesiser = 343,  // this machine cannot play MIDI
  kSoundUnknownKind = 50123,
  kSoundDamagedWave = 50124,
};

constexpr UINT MM_MCINOTIFY = 0x3B9;
constexpr WPARAM MCI_NOTIFY_SUCCESSFUL = 1;

class CSound {
 public:
  // Ends the tone before it, unless this one is missing or of another kind. A WAV file of 1024 bytes and more is
  // repeated until `Stop`. When a MIDI file has reached its end, the window gets MM_MCINOTIFY.
  static SoundResult Play(const wchar_t* path, HWND notifyWindow);
  static void Stop();
};
