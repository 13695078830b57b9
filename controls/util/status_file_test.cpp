#include "controls/util/status_file.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "platform/testing/folder.h"

namespace controls {
namespace {

TEST(StatusFile, ReadsTheStatusOfAPath) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.theme", "123");
  CKPXFileStatus status;
  ASSERT_EQ(CKPXFileClass::GetStatus(file, status), 1);
  EXPECT_EQ(status.m_size, 3u);
  EXPECT_EQ(status.m_attribute, 0x20);
  EXPECT_EQ(status.m_ctime, status.m_mtime);
  EXPECT_EQ(status.m_szFullName, file);

  status.m_attribute = 0x21;
  CKPXFileClass::SetStatusAttributes(file, status);
  ASSERT_EQ(CKPXFileClass::GetStatus(file, status), 1);
  EXPECT_EQ(status.m_attribute, 0x21);
  status.m_attribute = 0x20;
  CKPXFileClass::SetStatusAttributes(file, status);
  CKPXFileClass::GetStatus(file, status);
  EXPECT_EQ(status.m_attribute, 0x21) << "a read-only file stays so";

  EXPECT_EQ(CKPXFileClass::GetStatus(folder.GetPath(), status), 1);
  EXPECT_EQ(status.m_attribute, 0x10);
  EXPECT_EQ(CKPXFileClass::GetStatus(folder / L"missing", status), 0);

  std::filesystem::resize_file(ToMachinePath(folder.Write(L"large", "")), 5'000'000'000);
  EXPECT_EQ(CKPXFileClass::GetStatus(folder / L"large", status), 1);
  EXPECT_EQ(status.m_size, 5'000'000'000 % (1LL << 32));
}

TEST(StatusFile, ALongPathFitsNoRecordButOpens) {
  const TestFolder folder;
  const CString name = CString(L'a', 150) + L"\\" + CString(L'b', 150) + L"\\x.png";
  CKPXFileClass file(folder.Write(name, "123"), CFile::modeRead);
  CKPXFileStatus status;
  EXPECT_EQ(CKPXFileClass::GetStatus(folder / name, status), 0);
  EXPECT_EQ(file.GetStatus(status), 1);
  EXPECT_EQ(status.m_size, 3u);
  EXPECT_EQ(status.m_szFullName, (folder / name).Left(255));
  EXPECT_STREQ(file.GetFileName(), L"x.png");

  EXPECT_EQ(CKPXFileClass().GetStatus(status), 1) << "without an open file";
  EXPECT_EQ(status.m_size, 0u);
}

}  // namespace
}  // namespace controls
