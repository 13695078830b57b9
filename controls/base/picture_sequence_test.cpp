/*
 * Writes small sequences through the manager into a test folder and reads them back, both as raw
 * bytes and as frames. The fixture's manager carries the data set for a new file, while the
 * reading calls take their values from the file at the path. Frames that are taken apart land in
 * the program's folder and not in the test folder, so the fixture names them with FramePath and
 * deletes them itself.
 */
#include "controls/base/picture_sequence.h"

#include <gtest/gtest.h>

#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace controls;

namespace {

// The length is passed because the bytes begin with zeros, where a plain C string would end.
const std::string kMark("\0\0\0\x27\1", 5);

struct PictureSequence : testing::Test {
  // No test here writes more than three frames, so deleting 0 to 2 is enough. A new test with more
  // frames must raise this limit, or its files stay behind for the next run.
  ~PictureSequence() override {
    for (int i = 0; i < 3; ++i) DeleteFile(PathOf(i));
  }
  static CString PathOf(int frame) { return CDLTPSAManager::FramePath(L"clock of the test.psa", frame); }
  std::string Frame(int frame) const {
    std::string bytes;
    ReadWholeFile(PathOf(frame), bytes);
    return bytes;
  }
  CString Write(const std::string& bytes) const { return folder.Write(L"clock of the test.psa", bytes); }

  const TestFolder folder;
  CDLTPSAManager manager;
};

}  // namespace

TEST_F(PictureSequence, FramesAreReadAsTheyWereWritten) {
  // The second frame is longer than 65,535 bytes, so its length needs the third byte of the length
  // field.
  const std::string frames[] = {"first", std::string(70'000, 'x'), "third"};
  manager.SetFrameCount(3);
  // The loop count is stored in one byte and read back with a sign: 255 becomes 0xFF, and that is
  // −1.
  manager.SetLoopCount(255);
  manager.SetDurartion(0x1234);
  manager.SetFileResolution({240, 400});
  const CString path = manager.CreatPngSeqFile(folder / L"clock of the test");
  EXPECT_EQ(path, folder / L"clock of the test.psa");
  for (const std::string& frame : frames) EXPECT_TRUE(manager.WriteToFile(path, folder.Write(L"frame.png", frame)));

  // Numbers are stored with the low byte first: 0x1234 as 34 12, the width 240 as F0 00 and the
  // height 400 as 90 01. The last three bytes are the length of "first", which is 5.
  EXPECT_EQ(folder.Read(L"clock of the test.psa").substr(0, 17),
            std::string("\1\3\x34\x12\xFF", 5) + kMark + std::string("\xF0\0\x90\1\5\0\0", 7));
  EXPECT_EQ(manager.GetFrameCount(path), 3);
  EXPECT_EQ(manager.GetLoopCount(path), -1);
  EXPECT_EQ(manager.GetDuration(path), 0x1234);
  EXPECT_EQ(manager.GetPSAResolution(path), CSize(240, 400));
  ASSERT_TRUE(manager.ParseSequenceImage(path));
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Frame(i), frames[i]);

  // An ending in capitals counts as present, so no second one is added.
  EXPECT_EQ(manager.CreatPngSeqFile(folder / L"B.PSA"), folder / L"B.PSA");
  EXPECT_EQ(manager.CreatPngSeqFile(folder / L"missing\\b"), L"");
  EXPECT_EQ(manager.GetFrameCount(folder / L"missing.psa"), 0);
}

TEST_F(PictureSequence, ADamagedFileGivesNoFrame) {
  const std::string head = std::string("\1\2\0\0\1", 5) + kMark + std::string(4, 0);
  const std::string whole = head + std::string("\2\0\0ab\3\0\0cde", 11);
  ASSERT_TRUE(manager.ParseSequenceImage(Write(whole)));
  EXPECT_EQ(Frame(1), "cde");
  // Without this, the frames of the whole file would still be there when the end of the test looks
  // for frame 0.
  for (int i = 0; i < 2; ++i) DeleteFile(PathOf(i));

  std::string wrong = whole;
  // Index 8 is the fourth byte of the mark, after the five bytes before it, and held 39.
  wrong[8] = 38;
  EXPECT_FALSE(manager.ParseSequenceImage(Write(wrong)));
  for (size_t length = 0; length < whole.size(); ++length) {
    EXPECT_FALSE(manager.ParseSequenceImage(Write(whole.substr(0, length)))) << length;
  }
  // The file is now one byte short. Its first frame is complete, yet it is not given out, because
  // the second one is damaged.
  EXPECT_EQ(manager.ExtractFirstFrame(folder / L"clock of the test.psa"), L"");
  EXPECT_FALSE(PathFileExists(PathOf(0)));
}

TEST_F(PictureSequence, StaysAsItWasWhenAFrameCannotBeAdded) {
  const CString path = Write("sequence"), frame = folder.Write(L"frame.png", "frame");
  EXPECT_FALSE(manager.WriteToFile(path, folder / L"missing.png"));
  // One byte more than a three-byte length can hold, which is 0xFFFFFF.
  EXPECT_FALSE(manager.WriteToFile(path, folder.Write(L"large.png", std::string(0x1000000, 'x'))));
  FailFromWrite(2);
  EXPECT_FALSE(manager.WriteToFile(path, frame));
  FailFromWrite(0);
  EXPECT_EQ(folder.Read(L"clock of the test.psa"), "sequence");
  EXPECT_FALSE(manager.WriteToFile(folder / L"missing.psa", frame));
  EXPECT_FALSE(PathFileExists(folder / L"missing.psa"));
}
