/*
 * Checks lookup and parsing against the resources embedded in the test program itself. Some tests
 * go through the public functions with a null module, which means the program; the damage test
 * parses altered copies of the raw bytes directly.
 */
#include "platform/resource/resource.h"

#include <gtest/gtest.h>

#include "platform/resource/resource_file.h"
#include "platform/window/messages.h"
#include "platform/window/window.h"

// The bounds of the embedded bytes, needed to copy and damage them as a whole.
extern "C" const BYTE suite_resources_begin[], suite_resources_end[];

namespace {

std::string Text(ResourceBytes bytes) {
  return {bytes.begin(), bytes.end()};
}

CString String(UINT id) {
  CString text;
  text.LoadString(id);
  return text;
}

// Works on a copy of exactly this size, so that the sanitizer notices a read beyond its end.
void ReadAll(std::vector<BYTE> bytes) {
  // Spare capacity would hide a short overrun. The copy must also outlive `file`, which only
  // refers to it.
  bytes.shrink_to_fit();
  const ResourceFile file(bytes);
  DialogTemplate dialog;
  // The results are ignored: damaged input may fail or not, but reading must stay in bounds. A
  // dialog that is not found is passed on as empty bytes.
  for (const UINT id : {102, 103}) ReadDialog(file.At(file.Find(MAKEINTRESOURCE(id), RT_DIALOG)), dialog);
}

}  // namespace

TEST(Resources, AreFoundByTypeAndNumber) {
  EXPECT_EQ(Text(GetResource(nullptr, MAKEINTRESOURCE(7176), L"PNG")), "a picture");
  EXPECT_EQ(Text(GetResource(nullptr, MAKEINTRESOURCE(7176), L"png")), "a picture");
  // The same number under another type is a separate resource.
  EXPECT_EQ(Text(GetResource(nullptr, MAKEINTRESOURCE(7176), RT_RCDATA)), "other data");
  EXPECT_TRUE(GetResource(nullptr, MAKEINTRESOURCE(7177), L"PNG").empty());
}

TEST(Resources, Strings) {
  // 15 is the last of the sixteen texts in block 1, and 16 the first in block 2.
  EXPECT_EQ(String(15), L"last of its block");
  EXPECT_EQ(String(16), L"静谧夜空");
  EXPECT_EQ(String(17), LR"(with \ and "quotes")");
  // An empty text and a missing one, such as 5000, look the same to the caller.
  EXPECT_EQ(String(18), L"");
  EXPECT_EQ(String(5000), L"");
}

TEST(Resources, Dialog) {
  DialogTemplate dialog;
  ASSERT_TRUE(ReadDialog(GetResource(nullptr, MAKEINTRESOURCE(102), RT_DIALOG), dialog));
  EXPECT_EQ(dialog.style, WS_POPUP | WS_CAPTION | 0x80 | 0x40);
  EXPECT_EQ(dialog.text, L"颜色");
  EXPECT_EQ(dialog.fontName, L"宋体");
  EXPECT_EQ(dialog.fontSize, 9);
  EXPECT_EQ(dialog.x, 10);
  EXPECT_EQ(dialog.height, 100);
  ASSERT_EQ(dialog.items.size(), 3u);

  const struct {
    const wchar_t *className, *text;
    int id;
    DWORD style;
  } items[] = {
      {L"BUTTON", L"确定", 1, WS_CHILD | WS_VISIBLE | WS_TABSTOP | BS_DEFPUSHBUTTON},
      {L"EDIT", L"", 1001, WS_CHILD | WS_VISIBLE | WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_NUMBER},
      {L"BUTTON", L"自绘", 1002, WS_CHILD | WS_VISIBLE | WS_TABSTOP | BS_OWNERDRAW},
  };
  for (size_t i = 0; i < std::size(items); ++i) {
    EXPECT_EQ(dialog.items[i].className, items[i].className);
    EXPECT_EQ(dialog.items[i].text, items[i].text);
    EXPECT_EQ(dialog.items[i].id, items[i].id);
    EXPECT_EQ(dialog.items[i].style, items[i].style) << i;
  }
}

TEST(Resources, ExtendedDialog) {
  DialogTemplate dialog;
  ASSERT_TRUE(ReadDialog(GetResource(nullptr, MAKEINTRESOURCE(103), RT_DIALOG), dialog));
  EXPECT_EQ(dialog.exStyle, 0x10000u);
  EXPECT_EQ(dialog.x, -5);
  ASSERT_EQ(dialog.items.size(), 2u);
  // Above 65535, so the id must be read with more than 16 bits.
  EXPECT_EQ(dialog.items[0].id, 70000);
  EXPECT_EQ(dialog.items[0].exStyle, WS_EX_TRANSPARENT);
  EXPECT_EQ(dialog.items[1].className, L"SysListView32");
  EXPECT_EQ(dialog.items[1].width, 50);
}

TEST(Resources, DamagedOnesAreNotFound) {
  const std::vector<BYTE> whole(suite_resources_begin, suite_resources_end);
  // Cuts the file at every length, which covers ends inside headers, names and data.
  for (size_t length = 0; length < whole.size(); ++length) {
    ReadAll({whole.begin(), whole.begin() + static_cast<ptrdiff_t>(length)});
  }
  // Puts three values in turn at each byte, so sizes, markers and texts are all hit.
  for (size_t place = 0; place < whole.size(); ++place) {
    for (const BYTE damage : {0x00, 0x7F, 0xFF}) {
      std::vector<BYTE> bytes = whole;
      bytes[place] = damage;
      ReadAll(bytes);
    }
  }

  std::vector<BYTE> bytes = whole;
  // Sets the lowest and highest byte of a little-endian size, making it at least 0xFF0000FF. That
  // exceeds the file, so the constructor stops before recording the entry.
  bytes[32] = 0xFF, bytes[35] = 0xFF;  // the size of the first one
  EXPECT_EQ(ResourceFile(bytes).Find(MAKEINTRESOURCE(7176), L"PNG"), 0u);
}
