// SDL2_mixer, loaded at the first tone: it needs some 40 other libraries. Only the sources of this folder use it.
#pragma once

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <dlfcn.h>

struct Mixer {
  void* library = dlopen("libSDL2_mixer-2.0.so.0", RTLD_NOW);  // null if it is not installed

#define FUNCTION(name) decltype(&::name) name = reinterpret_cast<decltype(&::name)>(dlsym(library, #name))
  FUNCTION(SDL_RWFromConstMem);
  FUNCTION(SDL_QuitSubSystem);
  FUNCTION(SDL_SetHintWithPriority);
  FUNCTION(Mix_OpenAudioDevice);
  FUNCTION(Mix_CloseAudio);
  FUNCTION(Mix_SetSoundFonts);
  FUNCTION(Mix_LoadMUSType_RW);
  FUNCTION(Mix_FreeMusic);
  FUNCTION(Mix_PlayMusic);
  FUNCTION(Mix_HaltMusic);
  FUNCTION(Mix_HookMusicFinished);
#undef FUNCTION
};

// Loads the library and opens the sound device. Null if the library is not installed.
const Mixer* GetMixer();
