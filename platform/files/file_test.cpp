/*
 * Checks CFile on real files in a TestFolder: what the open flags do to old content, where reads
 * and writes land, what the exceptions tell, and the status by path. Failures of the disk are
 * provoked with FailFromWrite, which is set back to 0 afterwards.
 */
#include "platform/files/file.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

TEST(File, OpenFlagsDecideOverTheOldContent) {
  const struct {
    UINT flags;
    bool existed, opens;
    const char* left;
  } cases[] = {
      {CFile::modeRead, true, true, "old"},
      {CFile::modeRead, false, false, ""},
      {CFile::modeReadWrite, false, false, ""},
      {CFile::modeRead | CFile::modeCreate, true, true, ""},
      {CFile::modeRead | CFile::modeCreate | CFile::modeNoTruncate, true, true, "old"},
      {CFile::modeWrite | CFile::modeCreate | CFile::modeNoTruncate, false, true, ""},
  };
  for (const auto& c : cases) {
    const TestFolder folder;
    if (c.existed) folder.Write(L"x", "old");
    CFile file;
    CFileException failure;
    EXPECT_EQ(file.Open(folder / L"x", c.flags, &failure), c.opens) << std::hex << c.flags;
    EXPECT_EQ(failure.m_cause, c.opens ? CFileException::none : CFileException::fileNotFound);
    // Read gives "" for an empty file and for a missing one; the list of names below tells them
    // apart.
    EXPECT_EQ(folder.Read(L"x"), c.left) << std::hex << c.flags;
    // A failed Open must not leave a new file behind.
    EXPECT_EQ(folder.GetNames().empty(), !c.opens);
  }
}

TEST(File, ReadsAndWrites) {
  const TestFolder folder;
  CFile file(folder / L"x", CFile::modeReadWrite | CFile::modeCreate);
  EXPECT_STREQ(file.GetFileName(), L"x");
  file.Write("0123456789", 10);
  // Three bytes before the end of ten is position 7.
  EXPECT_EQ(file.Seek(-3, CFile::end), 7u);
  // Only the first three zeros are overwritten below, so the text stays terminated.
  char bytes[8] = {};
  EXPECT_EQ(file.Read(bytes, sizeof bytes), 3u);
  EXPECT_STREQ(bytes, "789");
  file.Seek(2, CFile::begin);
  // Replaces the bytes 2 and 3 and leaves the position at 4.
  file.Write("xy", 2);
  EXPECT_EQ(file.GetPosition(), 4u);
  file.Seek(0, CFile::begin);
  EXPECT_EQ(file.Read(bytes, 5), 5u);
  EXPECT_EQ(std::string(bytes, 5), "01xy4");
  EXPECT_THROW(file.Seek(-1, CFile::begin), CFileException);
  file.SetLength(4);
  EXPECT_EQ(file.Seek(0, CFile::end), 4u);
}

TEST(File, ReportsWhyItFails) {
  const TestFolder folder;
  // The system itself would open a folder for reading; the check for a regular file refuses it.
  EXPECT_THROW(CFile(folder.GetPath(), CFile::modeRead), CFileException) << "a folder is no file";
  EXPECT_FALSE(CFile().Open(L"", CFile::modeRead));
  CFile file(folder / L"x", CFile::modeWrite | CFile::modeCreate);
  // The first write passes and the second fails.
  FailFromWrite(2);
  EXPECT_NO_THROW(file.Write("a", 1));
  try {
    file.Write("b", 1);
    ADD_FAILURE() << "the disk is full";
  } catch (const CFileException& failure) {
    EXPECT_EQ(failure.m_cause, CFileException::diskFull);
    EXPECT_EQ(failure.m_strFileName, folder / L"x");
  }
  FailFromWrite(0);

  // With the descriptor closed behind the object's back, its own close fails with EBADF, which
  // becomes invalidFile. The exception must still name the file, although Close has cleared the
  // field.
  close(file.m_hFile);
  try {
    file.Close();
    ADD_FAILURE() << "it is closed already";
  } catch (const CFileException& failure) {
    EXPECT_EQ(failure.m_cause, CFileException::invalidFile);
    EXPECT_EQ(failure.m_strFileName, folder / L"x");
  }
}

TEST(File, StatusOfAPath) {
  const TestFolder folder;
  CFileStatus status;
  EXPECT_FALSE(CFile::GetStatus(folder / L"x", status));
  folder.Write(L"x", "123");
  ASSERT_TRUE(CFile::GetStatus(folder / L"x", status));
  EXPECT_EQ(status.m_size, 3u);
  EXPECT_EQ(status.m_attribute, FILE_ATTRIBUTE_ARCHIVE);
  status.m_attribute |= FILE_ATTRIBUTE_READONLY;
  CFile::SetStatus(folder / L"x", status);
  ASSERT_TRUE(CFile::GetStatus(folder / L"x", status));
  // FILE_ATTRIBUTE_ARCHIVE, 0x20, and FILE_ATTRIBUTE_READONLY, 0x01.
  EXPECT_EQ(status.m_attribute, 0x21);
}

}  // namespace
