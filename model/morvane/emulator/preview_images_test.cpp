/*
 * Saves previews and draws sheets for phones described by short XML texts, then checks pixels,
 * file names and results. The phone's setup, the list of sizes and the write failures are global,
 * so the tests that change them by hand set them back.
 */
#include "model/morvane/emulator/preview_images.h"

#include <gtest/gtest.h>

#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/writes.h"

namespace morvane {
namespace {

// Style 1 makes the picture an ordinary visible one; `image` holds its remaining attributes.
std::string Screen(const std::string& id, const std::string& image) {
  return "<SCREEN SCRID='" + id + "'><CONTROLSET NAME='COMMON_CONTROL_SET'><IMAGE style='1' " + image +
         "/></CONTROLSET></SCREEN>";
}

// Every picture begins empty, whatever size the editor shows meanwhile.
TEST(PreviewImages, KeepNoPixelOfThePreviousScreen) {
  // The desktop is covered entirely by one picture, while the menu has a single pixel at (9, 9).
  // Any red left over from the desktop would show in the menu.
  const TestPhone phone(
      Screen("MMI_SCRCATEGORY_DESKTOP_ID", "imageid='all' nX='0' nY='0' width='1080' height='1920'") +
      Screen("MMI_SCRCATEGORY_MAINMENU_FIRST_VIEW_ID", "imageid='one' nX='9' nY='9' width='1' height='1'"));
  const TestFolder folder;
  const CString red = folder.Write(L"red.png", PngOf(MakePicture("r\n")));
  for (const wchar_t* id : {L"all", L"one"}) CScreenManager::SetImagePath(id, red);
  // Puts this size in use; otherwise no file would be written for it.
  CScreenManager::GetResolutionList().GetResolutions()[0].edited = true;
  CCategoryScreenCreator::SetLcdSize(L"1080", L"1920", L"morvane");
  // The phone on display is smaller than the size to be saved, which must not affect the previews.
  SetPhoneSetup({{540, 960}});

  ASSERT_TRUE(SavePreviewImages(folder.GetPath() + L"\\out\\"));
  CImage desktop, menu;
  ASSERT_TRUE(desktop.Load(folder / L"out\\large\\preview_desktop.png"));
  ASSERT_TRUE(menu.Load(folder / L"out\\large\\preview_menu.png"));
  // The last pixel of the large size; it is red only if the drawing was not cut to 540 by 960.
  EXPECT_EQ(desktop.GetPixel(1079, 1919), RGB(255, 0, 0));
  const SharedPixels pixels = menu.GetPixels();
  // Every pixel but the one at (9, 9) must be opaque white.
  EXPECT_EQ(std::count(pixels->words.begin(), pixels->words.end(), 0xFFFFFFFF), 1080 * 1920 - 1);
  SetPhoneSetup({});
}

TEST(PreviewImages, ReportWhenTheyCannotBeWritten) {
  const TestPhone phone("");
  const TestFolder folder;
  std::vector<_screenResolution>& sizes = CScreenManager::GetResolutionList().GetResolutions();
  EXPECT_TRUE(SavePreviewImages(folder.GetPath() + L"\\"));
  EXPECT_TRUE(folder.GetNames().empty()) << "the theme changes no size";

  sizes[1].modifiedCount = 1;
  // The path leads through a file, so the folder cannot be created.
  EXPECT_FALSE(SavePreviewImages(folder.Write(L"a file", "") + L"\\"));
  FailFromWrite(1);
  EXPECT_FALSE(SavePreviewImages(folder.GetPath() + L"\\"));
  // Lets later tests write again.
  FailFromWrite(0);
}

TEST(PreviewImages, SheetHasSixCells) {
  const TestPhone phone("");
  const struct {
    const wchar_t* size;
    // A width of 800 is halved: 5 * 400 + 4 * 60 = 2240. One of 801 is divided by 4, which gives
    // cells of 200 by 240 and a sheet of 1240 by 600. Without a width or with height 0 the sheet
    // is empty.
    CSize sheet;
  } cases[] = {{L"1920x1080", {1590, 1080}}, {L"960x540", {1590, 1080}}, {L"960x800", {2240, 1080}},
               {L"960x801", {1240, 600}},    {L"960", {0, 0}},           {L"0x540", {0, 0}}};
  for (const auto& c : cases) {
    const CImage sheet = DrawPreviewSheet(c.size);
    EXPECT_EQ(CSize(sheet.GetWidth(), sheet.GetHeight()), c.sheet) << ToUtf8(c.size);
  }
  const CImage sheet = DrawPreviewSheet(L"1920x1080");
  constexpr COLORREF kPaper = RGB(239, 239, 239), kWhite = RGB(255, 255, 255);
  // Cells begin every 270 + 60 pixels, so 1320 is the fifth column. Row 480 is the first one below
  // a cell, and 540 starts the second row, where only the first cell is filled.
  EXPECT_EQ(sheet.GetPixel(1320, 0), kWhite);
  EXPECT_EQ(sheet.GetPixel(0, 480), kPaper);
  EXPECT_EQ(sheet.GetPixel(0, 540), kWhite);
  EXPECT_EQ(sheet.GetPixel(330, 540), kPaper);
}

}  // namespace
}  // namespace morvane
