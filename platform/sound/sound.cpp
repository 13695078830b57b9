#include "platform/sound/sound.h"

#include <atomic>
#include <string>

#include "platform/files/files.h"
#include "platform/sound/mixer.h"
#include "platform/window/queue.h"

namespace {

constexpr size_t kMinRepeated = 1024;  // bytes; shorter WAV files are played once

struct Tone {
  std::string bytes;  // the mixer reads them while it plays
  Mix_Music* music = nullptr;
};
Tone& GetTone() {
  static Tone& tone = *new Tone;  // never destroyed: it is stopped at the very end of the program
  return tone;
}
std::atomic<HWND> listener = nullptr;  // the window that is notified at the end of a MIDI file

// Called on the mixer's thread when a tone ends, and by `Stop`, which has cleared `listener` before.
void OnEnd() {
  if (const HWND window = listener.exchange(nullptr)) PostMessage(window, MM_MCINOTIFY, MCI_NOTIFY_SUCCESSFUL, 0);
}

// Returns the MIDI file inside "RIFF….RMIDdata….MThd…".
std::string Unwrap(std::string bytes) {
  constexpr size_t kWrapping = 20;
  return bytes.compare(0, 4, "RIFF") == 0 && bytes.size() > kWrapping ? bytes.substr(kWrapping) : bytes;
}

bool Start(const Mixer& mixer, std::string bytes, Mix_MusicType kind, bool repeated) {
  Tone& tone = GetTone();
  tone.bytes = std::move(bytes);
  SDL_RWops* const stream = mixer.SDL_RWFromConstMem(tone.bytes.data(), static_cast<int>(tone.bytes.size()));
  tone.music = stream ? mixer.Mix_LoadMUSType_RW(stream, kind, 1) : nullptr;
  mixer.Mix_HookMusicFinished(OnEnd);
  return tone.music && mixer.Mix_PlayMusic(tone.music, repeated ? -1 : 1) == 0;
}

}  // namespace

void CSound::Stop() {
  Tone& tone = GetTone();
  listener = nullptr;
  if (!tone.music) return;
  const Mixer& mixer = *GetMixer();
  mixer.Mix_HaltMusic();
  mixer.Mix_FreeMusic(tone.music);
  tone = {};
}

SoundResult CSound::Play(const wchar_t* path, HWND notifyWindow) {
  FileInfo file;
  if (!GetFileInfo(path, file) || file.IsFolder()) return kSoundMissing;
  const int dot = file.name.ReverseFind(L'.');
  const CString kind = dot < 0 ? CString() : file.name.Mid(dot).MakeLower();
  const bool isWave = kind == L".wav";
  if (!isWave && kind != L".mid" && kind != L".midi" && kind != L".rmi") return kSoundUnknownKind;

  Stop();
  std::string bytes;
  ReadWholeFile(path, bytes);
  const Mixer* const mixer = GetMixer();
  if (isWave) {
    const bool repeated = bytes.size() >= kMinRepeated;
    return mixer && Start(*mixer, std::move(bytes), MUS_WAV, repeated) ? kSoundPlays : kSoundDamagedWave;
  }
  bytes = Unwrap(std::move(bytes));
  if (bytes.compare(0, 4, "MThd") != 0) return kSoundDamagedMidi;
  listener = notifyWindow;
  if (mixer && Start(*mixer, std::move(bytes), MUS_MID, false)) return kSoundPlays;
  listener = nullptr;
  return kSoundNoSynthesiser;
}
