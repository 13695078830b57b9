/*
 * Runs ImportTone without windows: the fixture replaces the file dialog and the message box by
 * functions that hand over `chosen` and record `message`. The tests write files into a folder,
 * import them, and compare the returned path, the bytes of the copy and the message. One test
 * covers files that are taken, the other refused, missing and cancelled ones.
 */
#include "model/morvane/pages/import/tone_import.h"

#include <gtest/gtest.h>

#include "model/morvane/pages/import/page_services.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/files.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

// "WAVEfmt" stands at byte 8, after 4 bytes for the name and 4 for the size.
const std::string kWave = "RIFFsizeWAVEfmt 1234 and so on";

struct ToneImport : testing::Test {
  ToneImport() {
    GetPageServices().chooseTone = [this](CWnd*) { return chosen; };
    GetPageServices().ask = [this](const CString& text, UINT) { return message = text, IDOK; };
  }
  ~ToneImport() override { GetPageServices() = services; }

  CString Import(const CString& path) {
    // Clears the last message, so that a check sees what this import said.
    chosen = path, message = L"";
    return ImportTone(nullptr);
  }
  static CString GetCopy(const wchar_t* extension) {
    return GetModulePaths().temp + L"Incoming_call_tone." + extension;
  }
  static std::string Read(const CString& path) {
    std::string bytes;
    ReadWholeFile(path, bytes);
    return bytes;
  }

  // Copied before the constructor's body replaces two of the functions, so that the destructor can
  // put the real ones back.
  const PageServices services = GetPageServices();
  const TestPhone phone{""};
  TestFolder folder;
  CString chosen, message;
};

TEST_F(ToneImport, TakesWhatThePhoneCanPlay) {
  // 2 << 20 are 2097152 bytes, twice the limit for .mid. The case a.Mid takes the first 1 << 20 of
  // them, which is exactly the limit.
  const std::string large(2 << 20, 'x');
  const struct {
    const wchar_t *name, *extension;
    std::string bytes;
  } cases[] = {
      {L"a.wav", L"wav", kWave + large},
      {L"b.c.WAV", L"WAV", kWave},
      {L"a.Mid", L"Mid", large.substr(0, 1 << 20)},
      {L"a.mp3", L"mp3", large},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(Import(folder.Write(c.name, c.bytes)), GetCopy(c.extension));
    EXPECT_TRUE(Read(GetCopy(c.extension)) == c.bytes) << ToUtf8(c.name);
    EXPECT_EQ(message, L"");
  }
}

TEST_F(ToneImport, RefusesTheRestAndKeepsTheOldTone) {
  const struct {
    const wchar_t* name;
    std::string bytes;
    const wchar_t* message;
  } cases[] = {
      {L"x.wav", "a text that is no sound at all", L"Tone file corrupted!"},
      {L"short.wav", "RIFF", L"Tone file corrupted!"},
      {L"empty.wav", "", L"Unable to read file!"},
      {L"x.mid", std::string((1 << 20) + 1, 'x'), L"Tone size can't be greater than 1024 KB."},
      {L"x.ogg", kWave, L"File type error!"},
      {L"wav", kWave, L"File type error!"},
  };
  // One good tone for each extension, so that the last loop can tell whether a refused import has
  // touched one.
  for (const wchar_t* const old : {L"old.wav", L"old.mid", L"old.mp3"}) Import(folder.Write(old, kWave));
  for (const auto& c : cases) {
    EXPECT_EQ(Import(folder.Write(c.name, c.bytes)), L"") << ToUtf8(c.name);
    EXPECT_EQ(message, c.message);
  }
  // The same message comes in two ways: .wav fails when it is opened for the check, .mid and .mp3
  // when they are copied.
  for (const wchar_t* const gone : {L"gone.wav", L"gone.mid", L"gone.mp3"}) {
    EXPECT_EQ(Import(folder / gone), L"");
    EXPECT_EQ(message, L"Unable to open file!");
  }
  EXPECT_EQ(Import(L""), L"");
  EXPECT_EQ(message, L"") << "cancelled";
  for (const wchar_t* const extension : {L"wav", L"mid", L"mp3"}) EXPECT_EQ(Read(GetCopy(extension)), kWave);
}

}  // namespace
}  // namespace morvane
