/*
 * Checks reading and writing of INI files through the profile functions, with real files in a
 * TestFolder. Reads go through one helper that makes a missing key visible, and writes are judged
 * by the exact bytes of the file afterwards. The later tests disturb the writing with a second
 * thread, with a shortage of file descriptors and with a simulated full disk.
 */
#include "platform/files/settings.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <thread>

#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

// The default (none) tells a missing key from one with an empty value.
CString Setting(const CString& file, const wchar_t* section, const wchar_t* key) {
  wchar_t value[260];
  GetPrivateProfileString(section, key, L"(none)", value, std::size(value), file);
  return value;
}

TEST(Settings, AreFoundWithoutCaseAndBlanks) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.ini",
                                    "\xEF\xBB\xBF[url]\r\n"
                                    " DeleteThemeUrl = http://x/?a=b \r\n"
                                    ";Commented=1\r\n"
                                    "Quoted=\" two words \"\r\n"
                                    "Empty=\r\n"
                                    "[ Config ]\r\n"
                                    "名字=静谧夜空\r\n"
                                    "Last='x'");
  const struct {
    const wchar_t *section, *key, *value;
  } cases[] = {
      {L"url", L"DeleteThemeUrl ", L"http://x/?a=b"},
      {L"URL ", L"deletethemeurl", L"http://x/?a=b"},
      {L"url", L"Quoted", L" two words "},
      {L"url", L"Empty", L""},
      {L"url", L"Commented", L"(none)"},
      {L"url", L";Commented", L"(none)"},
      {L"config", L"名字", L"静谧夜空"},
      {L"config", L"last", L"x"},
      {L"url", L"last", L"(none)"},
      {L"path", L"last", L"(none)"},
  };
  for (const auto& c : cases) EXPECT_EQ(Setting(file, c.section, c.key), c.value) << ToUtf8(c.key);
  EXPECT_EQ(Setting(folder / L"missing.ini", L"url", L"last"), L"(none)");

  char narrow[6];
  // The value is four characters of 3 bytes each. Six bytes of buffer hold 5 and the terminating
  // zero, so the second character no longer fits and 3 is returned.
  EXPECT_EQ(GetPrivateProfileString("Config", "名字", "", narrow, sizeof narrow, ToUtf8(file).c_str()), 3u);
  EXPECT_STREQ(narrow, "静") << "cut between characters";
}

TEST(Settings, WritingChangesOneLine) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.ini", "; mine\r\n[a]\r\nX = 1\r\n\r\n[b]\r\nx=2");
  const struct {
    const wchar_t *section, *key, *value;
    const char* expected;
  } steps[] = {
      {L"A", L"x ", L"7", "; mine\r\n[a]\r\nX =7\r\n\r\n[b]\r\nx=2\r\n"},
      {L"a", L"new", L"主题", "; mine\r\n[a]\r\nX =7\r\nnew=主题\r\n\r\n[b]\r\nx=2\r\n"},
      {L"b", L"x", L"3\r\n[a]\nX=evil", "; mine\r\n[a]\r\nX =7\r\nnew=主题\r\n\r\n[b]\r\nx=3\r\n"},
      {L"a", L"new", nullptr, "; mine\r\n[a]\r\nX =7\r\n\r\n[b]\r\nx=3\r\n"},
      {L"b", L"missing", nullptr, "; mine\r\n[a]\r\nX =7\r\n\r\n[b]\r\nx=3\r\n"},
      {L"c", L"y", L"", "; mine\r\n[a]\r\nX =7\r\n\r\n[b]\r\nx=3\r\n[c]\r\ny=\r\n"},
  };
  // The steps build on one another in the same file, hence the ASSERT. A replaced value keeps the
  // key as spelled in the file, a new key goes before the blank line that ends its section, and a
  // value stops at its first line break, so that "3\r\n[a]\nX=evil" stores only 3.
  for (const auto& step : steps) {
    ASSERT_TRUE(WritePrivateProfileString(step.section, step.key, step.value, file));
    EXPECT_EQ(folder.Read(L"a.ini"), step.expected);
  }
  EXPECT_TRUE(WritePrivateProfileString("s", "k", "v", ToUtf8(folder / L"new.ini").c_str()));
  EXPECT_EQ(folder.Read(L"new.ini"), "[s]\nk=v\n");
}

TEST(Settings, TwoWritersKeepEachOthersKeys) {
  const TestFolder folder;
  const CString file = folder / L"a.ini";
  // Each key is its own value, so a lost or mixed-up entry shows when it is read back.
  const auto write = [&file](const wchar_t* prefix) {
    for (int i = 0; i < 20; ++i) {
      CString key;
      key.Format(L"%s%d", prefix, i);
      EXPECT_TRUE(WritePrivateProfileString(L"s", key, key, file));
    }
  };
  std::thread other(write, L"a");
  write(L"b");
  other.join();
  for (const wchar_t* key : {L"a0", L"a19", L"b0", L"b19"}) EXPECT_EQ(Setting(file, L"s", key), key);
}

// Allows the process ever more open files, so that each file that the function opens fails once.
TEST(Settings, AFileThatCannotBeReadForAMomentKeepsItsKeys) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.ini", "[a]\nx=1\ny=2\n");
  rlimit before;
  getrlimit(RLIMIT_NOFILE, &before);
  // The limit is one above the highest descriptor that may be opened, so 3 leaves only 0 to 2. The
  // hard limit stays as it was; otherwise the soft one could not be raised again.
  rlimit allowed = {3, before.rlim_max};
  bool written = false;
  int failures = 0;
  for (; !written && allowed.rlim_cur < before.rlim_cur; ++allowed.rlim_cur) {
    setrlimit(RLIMIT_NOFILE, &allowed);
    written = WritePrivateProfileString(L"a", L"new", L"3", file);
    // Has to come before the file is read below, which needs a descriptor too.
    setrlimit(RLIMIT_NOFILE, &before);
    failures += !written;
    EXPECT_EQ(folder.Read(L"a.ini"), written ? "[a]\nx=1\ny=2\nnew=3\n" : "[a]\nx=1\ny=2\n");
  }
  EXPECT_TRUE(written);
  EXPECT_GE(failures, 2);
}

TEST(Settings, AFullDiskCostsNothing) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.ini", "[a]\nx=1\ny=2\n");
  // The first write succeeds and lowers the counter to 1; from the second on they fail, with the
  // file half written.
  FailFromWrite(2);
  EXPECT_FALSE(WritePrivateProfileString(L"a", L"x", L"7", file));
  // The counter is global and stays at 1 after a failure, so later tests would fail without this.
  FailFromWrite(0);
  EXPECT_EQ(folder.Read(L"a.ini"), "[a]\nx=1\ny=2\n");
  // No temporary file may stay behind.
  EXPECT_EQ(folder.GetNames().size(), 1u);
}

}  // namespace
