#include "platform/sound/mixer.h"

#include <dlfcn.h>

#include <cstdlib>
#include <type_traits>

#include "platform/sound/sound.h"

namespace {

Mixer mixer;

bool OpenDevice() {
  return mixer.open(44100, MIX_DEFAULT_FORMAT, 2, 2048, nullptr, SDL_AUDIO_ALLOW_ANY_CHANGE) == 0;
}

const Mixer* Load() {
  void* const library = dlopen("libSDL2_mixer-2.0.so.0", RTLD_NOW);
  if (!library) return nullptr;
  bool complete = true;
  const auto find = [&](auto& function, const char* name) {
    function = reinterpret_cast<std::decay_t<decltype(function)>>(dlsym(library, name));
    complete = complete && function;
  };
  find(mixer.openBytes, "SDL_RWFromConstMem");
  find(mixer.quitSubSystem, "SDL_QuitSubSystem");
  find(mixer.setHint, "SDL_SetHintWithPriority");
  find(mixer.open, "Mix_OpenAudioDevice");
  find(mixer.close, "Mix_CloseAudio");
  find(mixer.setSoundFonts, "Mix_SetSoundFonts");
  find(mixer.load, "Mix_LoadMUSType_RW");
  find(mixer.free, "Mix_FreeMusic");
  find(mixer.play, "Mix_PlayMusic");
  find(mixer.halt, "Mix_HaltMusic");
  find(mixer.setEndHandler, "Mix_HookMusicFinished");
  if (!complete) return nullptr;

  if (!OpenDevice()) {  // then into the void
    mixer.quitSubSystem(SDL_INIT_AUDIO);
    mixer.setHint(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    if (!OpenDevice()) return nullptr;
  }
  mixer.setSoundFonts("/usr/share/sounds/sf2/default-GM.sf2");
  std::atexit([] {  // its thread must not outlive us
    CSound::Stop();
    mixer.close();
  });
  return &mixer;
}

}  // namespace

const Mixer* GetMixer() {
  static const Mixer* const loaded = Load();
  return loaded;
}
