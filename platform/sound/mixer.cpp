/*
 * Opens sound output when the mixer is first requested and returns the same result from then on,
 * null if the library or even a silent device is unavailable.
 */
#include "platform/sound/mixer.h"

#include <cstdlib>

#include "platform/sound/sound.h"

namespace {

bool OpenDevice(const Mixer& mixer) {
  return mixer.Mix_OpenAudioDevice(44100, MIX_DEFAULT_FORMAT, 2, 2048, nullptr, SDL_AUDIO_ALLOW_ANY_CHANGE) == 0;
}

const Mixer* Load() {
  static const Mixer mixer;
  if (!mixer.library) return nullptr;
  if (!OpenDevice(mixer)) {  // without a device it plays silently
    // SDL chooses its driver on initialization, so audio is shut down before the hint changes.
    mixer.SDL_QuitSubSystem(SDL_INIT_AUDIO);
    mixer.SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    if (!OpenDevice(mixer)) return nullptr;
  }
  mixer.Mix_SetSoundFonts("/usr/share/sounds/sf2/default-GM.sf2");
  // Registered after `mixer` is constructed, so it runs before its destruction.
  std::atexit([] {  // its thread must end before the program does
    CSound::Stop();
    mixer.Mix_CloseAudio();
  });
  return &mixer;
}

}  // namespace

const Mixer* GetMixer() {
  static const Mixer* const loaded = Load();
  return loaded;
}
