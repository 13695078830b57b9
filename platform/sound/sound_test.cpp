/*
 * Plays small files through CSound with SDL's disk driver and judges the sound by the bytes that
 * are not zero in the driver's file. A test takes the count with `Heard`, starts a tone and pumps
 * messages until the count has grown enough or stands still.
 */
#include "platform/sound/sound.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "platform/files/path.h"
#include "platform/sound/testing/tones.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"
#include "platform/testing/test_window.h"
#include "platform/thread/thread.h"

namespace {

// The sound is written to a file instead of a device.
struct SoundTest : testing::Test {
  static void SetUpTestSuite() {
    heard = new TestFolder;
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", ToMachinePath(*heard / L"heard").c_str(), 1);
  }
  static void TearDownTestSuite() { delete heard; }
  // A repeated WAV would otherwise go on into the next test and be counted there. This body runs
  // before `window` is destroyed, so no notification is left to come for it.
  ~SoundTest() override { CSound::Stop(); }

  // The number of samples so far that are not silent.
  static ptrdiff_t Heard() {
    const std::string all = heard->Read(L"heard");
    return std::count_if(all.begin(), all.end(), [](char byte) { return byte != 0; });
  }
  static bool IsHeard(ptrdiff_t before, ptrdiff_t samples = 1) {
    return PumpUntil([=] { return Heard() >= before + samples; });
  }
  // Silence means that 300 milliseconds add nothing to the count.
  static bool BecomesSilent() {
    return PumpUntil([] {
      const ptrdiff_t before = Heard();
      Sleep(300);
      return Heard() == before;
    });
  }

  static inline TestFolder* heard = nullptr;
  const TestFolder folder;
  TestWindow window{0, CRect(), HWND_MESSAGE};
};

TEST_F(SoundTest, ReportsWhatCannotBeHeard) {
  // `a.wav.b\tone` has its only dot in the folder, so it has no kind. The last case needs the
  // ending in lower case and a path with blanks and quotes.
  const struct {
    CString path;
    SoundResult result;
  } cases[] = {
      {folder / L"gone.wav", kSoundMissing},
      {folder.GetPath(), kSoundMissing},
      {folder.Write(L"a.mp3", "x"), kSoundUnknownKind},
      {folder.Write(L"a.wav.b\\tone", "x"), kSoundUnknownKind},
      {folder.Write(L"x.wav", "text"), kSoundDamagedWave},
      {folder.Write(L"x.mid", "text"), kSoundDamagedMidi},
      {folder.Write(L"a \"b\".c\\TONE.WAV", WaveOf(2000)), kSoundPlays},
  };
  for (const auto& c : cases) EXPECT_EQ(CSound::Play(c.path, nullptr), c.result) << ToUtf8(c.path);
}

TEST_F(SoundTest, LongWavesAreRepeated) {
  constexpr ptrdiff_t kManyTimes = 100'000;
  // 1024 - 44 bytes are 980 samples, some 22 milliseconds: only repetition reaches 100,000.
  ASSERT_EQ(CSound::Play(folder.Write(L"a.wav", WaveOf(1024)), nullptr), kSoundPlays);
  EXPECT_TRUE(IsHeard(Heard(), kManyTimes));
  // Play returns before its call of Stop here, so a.wav goes on.
  EXPECT_EQ(CSound::Play(folder / L"gone.wav", nullptr), kSoundMissing);
  EXPECT_TRUE(IsHeard(Heard(), kManyTimes)) << "still";

  // One byte below the limit. Silence also shows that a.wav was stopped.
  ASSERT_EQ(CSound::Play(folder.Write(L"b.wav", WaveOf(1023)), nullptr), kSoundPlays);
  EXPECT_TRUE(BecomesSilent());
}

TEST_F(SoundTest, MidiReportsItsEnd) {
  // The first length counts "RMID", "data", the second length and the 34 bytes of the tone: 46.
  const std::string wrapped =
      "RIFF" + ToLittle<uint32_t>(kMidi.size() + 12) + "RMIDdata" + ToLittle<uint32_t>(kMidi.size()) + kMidi;
  ptrdiff_t before = Heard();
  ASSERT_EQ(CSound::Play(folder.Write(L"a.rmi", wrapped), window), kSoundPlays);
  EXPECT_TRUE(IsHeard(before));
  before = Heard();
  ASSERT_EQ(CSound::Play(folder.Write(L"a.mid", kMidi), window), kSoundPlays);
  EXPECT_TRUE(IsHeard(before));
  EXPECT_EQ(window.Count(MM_MCINOTIFY), 0);  // only the tone that reaches its end notifies
  EXPECT_TRUE(PumpUntil([&] { return window.Count(MM_MCINOTIFY) == 1; }));
}

TEST(SoundWithoutDevice, PlaysSilently) {
  setenv("SDL_AUDIODRIVER", "none", 1);
  const TestFolder folder;
  EXPECT_EQ(CSound::Play(folder.Write(L"a.wav", WaveOf(2000)), nullptr), kSoundPlays);
  CSound::Stop();
}

}  // namespace
