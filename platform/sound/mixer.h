// SDL2_mixer, loaded at the first tone: it brings some 60 libraries. Only the sources of this folder know it.
#pragma once

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

struct Mixer {
  decltype(&::SDL_RWFromConstMem) openBytes;
  decltype(&::SDL_QuitSubSystem) quitSubSystem;
  decltype(&::SDL_SetHintWithPriority) setHint;
  decltype(&::Mix_OpenAudioDevice) open;
  decltype(&::Mix_CloseAudio) close;
  decltype(&::Mix_SetSoundFonts) setSoundFonts;
  decltype(&::Mix_LoadMUSType_RW) load;
  decltype(&::Mix_FreeMusic) free;
  decltype(&::Mix_PlayMusic) play;
  decltype(&::Mix_HaltMusic) halt;
  decltype(&::Mix_HookMusicFinished) setEndHandler;
};

// With an open device. Null when this machine has no such library.
const Mixer* GetMixer();
