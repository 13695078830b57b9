// The phone as a designer sees it, drawn from the shipped theme. Look at the pictures in build/<preset>/screens/.

#include <gtest/gtest.h>

#include <map>

#include "model/morvane/emulator/preview_images.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/package/folders.h"
#include "model/morvane/themedata/testing/phone.h"

namespace morvane {
namespace {

const CString kFolder = ToInnerPath(SCREENS_FOLDER) + L"\\";

CImage DrawScreen(const CString& id) {
  CImage picture;
  const CSize size = GetPhoneSetup()->lcdSize;
  picture.Create(size.cx, size.cy, 24);
  CCategoryScreenCreator().DrawScreen(picture.GetDC(), id);
  picture.ReleaseDC();
  return picture;
}

CImage Reduce(const CImage& picture, CSize size) {
  CImage reduced;
  reduced.Create(size.cx, size.cy, 24);
  const HDC dc = reduced.GetDC();
  SetStretchBltMode(dc, HALFTONE);
  picture.StretchBlt(dc, 0, 0, size.cx, size.cy);
  reduced.ReleaseDC();
  return reduced;
}

// By how much the channels of two pictures differ on average.
double GetDifference(const CImage& one, const CImage& other) {
  const SharedPixels a = one.GetPixels(), b = other.GetPixels();
  double sum = 0;
  for (size_t i = 0; i < a->words.size(); ++i) {
    for (int shift : {0, 8, 16}) sum += std::abs(int(a->words[i] >> shift & 0xFF) - int(b->words[i] >> shift & 0xFF));
  }
  return sum / static_cast<double>(a->words.size() * 3);
}

class Screens : public testing::Test {
 protected:
  void SetUp() override { ASSERT_TRUE(UseDefaultPhone()); }
};

TEST_F(Screens, OfBothPhonesDifferInSharpnessOnly) {
  std::map<CString, CImage> reduced;
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    CCategoryScreenCreator::ReloadLcdSize(phone.width, phone.height, L"morvane");
    CScreenManager::SelectModelXml(phone.GetKey());
    const CString folder = kFolder + phone.GetKey() + L"\\";
    CreateDirectoryPath(folder);
    for (const CString& id : CScreenManager::LoadScreenList()) {
      const CImage screen = DrawScreen(id);
      EXPECT_TRUE(screen.Save(folder + id + L".png"));
      const CImage small = Reduce(screen, {243, 432});
      const auto [other, isFirst] = reduced.emplace(id, small);
      EXPECT_LT(isFirst ? 0 : GetDifference(small, other->second), 2) << ToUtf8(id);
    }
  }
  EXPECT_EQ(reduced.size(), 10u);
}

TEST_F(Screens, WhatIsPointedAtHasARedFrame) {
  CCategoryScreenCreator::ReloadLcdSize(L"1080", L"1920", L"morvane");
  SetSelectedItemName(L"icon_gallery_id");
  const CImage screen = DrawScreen(L"MMI_SCRCATEGORY_DESKTOP_ID");
  SetSelectedItemName(L"");
  EXPECT_TRUE(Reduce(screen, {243, 432}).Save(kFolder + L"live_preview.png"));

  CRect red;
  for (int y = 0; y < screen.GetHeight(); ++y) {
    for (int x = 0; x < screen.GetWidth(); ++x) {
      if (screen.GetPixel(x, y) == RGB(255, 0, 0)) red = red | CRect(x, y, x + 1, y + 1);
    }
  }
  const CSize icon = CScreenManager::GetImageSize(L"icon_gallery_id");
  EXPECT_EQ(red.Size(), CSize(icon.cx + 8, icon.cy + 8));
}

TEST_F(Screens, ForPackagesDifferInTheStatusBarOnly) {
  for (_screenResolution& each : CScreenManager::GetResolutionList().GetResolutions()) each.edited = true;
  ASSERT_TRUE(SavePreviewImages(kFolder + L"package\\"));
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    const CString folder = kFolder + L"package\\" + phone.drawable_directory + L"\\";
    EXPECT_EQ(ListFolder(folder).size(), 7u);
    CImage with, without;
    ASSERT_TRUE(with.Load(folder + L"preview_desktop.png") && without.Load(folder + L"preview_adv.png"));
    EXPECT_EQ(with.GetWidth(), _wtoi(phone.width));
    const SharedPixels a = with.GetPixels(), b = without.GetPixels();
    const auto barEnd = a->words.begin() + a->width * (a->height / 24);
    EXPECT_NE(GetDifference(with, without), 0);
    EXPECT_TRUE(std::equal(barEnd, a->words.end(), b->words.begin() + (barEnd - a->words.begin())));
    EXPECT_TRUE(DrawPreviewSheet(phone.GetKey()).Save(kFolder + L"sheet_" + phone.GetKey() + L".png"));
  }
}

}  // namespace
}  // namespace morvane
