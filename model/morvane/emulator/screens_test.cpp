// Draws the phone's screens from the shipped theme. Look at the pictures in build/<preset>/screens/.

#include <gtest/gtest.h>

#include <map>

#include "controls/base/caption.h"
#include "model/morvane/emulator/preview_images.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/path.h"
#include "platform/files/tree.h"

namespace morvane {
namespace {

// Ends with a backslash, so that file names can be added directly.
const CString kFolder = ToInnerPath(SCREENS_FOLDER) + L"\\";

CImage DrawScreen(const CString& id) {
  CImage picture;
  // The picture gets the size of the current phone, so the phone has to be selected before.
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
  // Averages the pixels that fall together. Other modes drop or merge whole lines, and two sizes
  // of a screen would then differ by chance.
  SetStretchBltMode(dc, HALFTONE);
  picture.StretchBlt(dc, 0, 0, size.cx, size.cy);
  reduced.ReleaseDC();
  return reduced;
}

// The average difference between the channels of two pictures.
double GetDifference(const CImage& one, const CImage& other) {
  const SharedPixels a = one.GetPixels(), b = other.GetPixels();
  double sum = 0;
  for (size_t i = 0; i < a->words.size(); ++i) {
    // Compares the three colour channels and skips the top byte. Both pictures need the same size,
    // since one index serves both. A difference of 30 in one channel of a single pixel gives 1 for
    // a picture of ten pixels.
    for (int shift : {0, 8, 16}) sum += std::abs(int(a->words[i] >> shift & 0xFF) - int(b->words[i] >> shift & 0xFF));
  }
  return sum / static_cast<double>(a->words.size() * 3);
}

class Screens : public testing::Test {
 protected:
  // If this fails, the body of the test does not run.
  void SetUp() override { ASSERT_TRUE(UseDefaultPhone()); }
};

TEST_F(Screens, OfBothPhonesDifferInSharpnessOnly) {
  // Holds the screens of the first phone; those of the second are compared with them.
  std::map<CString, CImage> reduced;
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    CCategoryScreenCreator::ReloadLcdSize(phone.width, phone.height, L"morvane");
    CScreenManager::SelectModelXml(phone.GetKey());
    const CString folder = kFolder + phone.GetKey() + L"\\";
    CreateDirectoryPath(folder);
    for (const CString& id : CScreenManager::LoadScreenList()) {
      const CImage screen = DrawScreen(id);
      EXPECT_TRUE(screen.Save(folder + id + L".png"));
      // Both phones are brought to one small size, which takes away the difference in sharpness
      // and leaves that in layout.
      const CImage small = Reduce(screen, {243, 432});
      // Does not replace a known id: the second phone's picture stays out of the map, and the
      // iterator leads to the first one's.
      const auto [other, isFirst] = reduced.emplace(id, small);
      EXPECT_LT(isFirst ? 0 : GetDifference(small, other->second), 2) << ToUtf8(id);
    }
  }
  // An id that only one phone has would add an entry and change this count.
  EXPECT_EQ(reduced.size(), 10u);
}

TEST_F(Screens, WhatIsPointedAtHasARedFrame) {
  CCategoryScreenCreator::ReloadLcdSize(L"1080", L"1920", L"morvane");
  SetSelectedItemName(L"icon_gallery_id");
  const CImage screen = DrawScreen(L"MMI_SCRCATEGORY_DESKTOP_ID");
  // Reset before the checks, so that other tests draw without frames.
  SetSelectedItemName(L"");
  EXPECT_TRUE(Reduce(screen, {243, 432}).Save(kFolder + L"live_preview.png"));

  CRect red;
  for (int y = 0; y < screen.GetHeight(); ++y) {
    for (int x = 0; x < screen.GetWidth(); ++x) {
      // Uniting with the empty rectangle gives the pixel itself, so the box starts at the first
      // red one. Pure red anywhere else on the screen would widen it.
      if (screen.GetPixel(x, y) == RGB(255, 0, 0)) red = red | CRect(x, y, x + 1, y + 1);
    }
  }
  const CSize icon = CScreenManager::GetImageSize(L"icon_gallery_id");
  // The frames reach 4 pixels past the icon on each side: a width of 100 gives 108.
  EXPECT_EQ(red.Size(), CSize(icon.cx + 8, icon.cy + 8));
}

struct PhonePicture {
  CImage picture;
  CString file, sizes;  // the sizes on both phones
};

std::map<CString, PhonePicture> LoadPictures() {
  std::map<CString, PhonePicture> pictures;
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    CScreenManager::SetCurrentScreen(phone.width, phone.height, L"morvane");
    CScreenManager::SelectModelXml(phone.GetKey());
    // Many screens use the same picture; by id, it is loaded just once for each phone.
    std::map<CString, CString> paths;
    for (const CString& id : CScreenManager::LoadScreenList()) {
      for (const CControlSet& set : CScreenManager::LoadScreenDetails(id).controlSets) {
        // Pictures belong either to the set itself or to one of its controls, so both are
        // searched.
        for (const VqCompImage& image : set.images) paths[image.imageid] = image.path;
        for (const CControl& control : set.controlList) {
          for (const VqCompImage& image : control.images) paths[image.imageid] = image.path;
        }
      }
    }
    for (const auto& [id, path] : paths) {
      CImage picture;
      EXPECT_TRUE(picture.Load(path)) << ToUtf8(path);
      PhonePicture& known = pictures[id];
      CString size;
      size.Format(L"%d x %d", picture.GetWidth(), picture.GetHeight());
      known.sizes += known.sizes.IsEmpty() ? size : L", " + size;
      // The second phone adds only its size. The picture and the file name stay those of the
      // first.
      if (!known.picture.IsNull()) continue;
      const auto entry = FindPictureInControlMap(id);
      const CString name = NameOf(path);
      known.file = entry && !entry->moduleName.IsEmpty() ? entry->moduleName + L"/" + name : name;
      known.picture = picture;
      // Blending expects colours already multiplied by their opacity. Doing it twice would darken
      // soft edges; the check above prevents that.
      known.picture.Premultiply();
    }
  }
  return pictures;
}

// Draws a sheet of all pictures with id, file and size.
TEST_F(Screens, AreMadeOfThePicturesOnOneSheet) {
  constexpr int kColumns = 8, kGap = 16, kLine = 16;
  const CSize room(220, 150), step(room.cx + kGap, room.cy + 3 * kLine + 2 * kGap);
  const auto pictures = LoadPictures();
  // Rounds up: 17 pictures need (17 + 7) / 8 = 3 rows.
  const int rows = (static_cast<int>(pictures.size()) + kColumns - 1) / kColumns;
  CImage sheet;
  sheet.Create(kColumns * step.cx + kGap, rows * step.cy + kGap, 24);
  CDC* dc = CDC::FromHandle(sheet.GetDC());
  dc->FillSolidRect(0, 0, sheet.GetWidth(), sheet.GetHeight(), RGB(150, 160, 204));  // shows light and dark pictures
  dc->SetStretchBltMode(HALFTONE);
  int index = 0;
  for (const auto& [id, each] : pictures) {
    // A step is 236 by 230 pixels, so picture 9 is in the second column and row, at 252, 246.
    const CPoint corner(kGap + index % kColumns * step.cx, kGap + index / kColumns * step.cy);
    const CSize size(each.picture.GetWidth(), each.picture.GetHeight());
    // The 1.0 keeps small pictures from being enlarged. One of 440 x 150 is halved to 220 x 75, so
    // that it fits and keeps its proportions.
    const double scale = std::min({1.0, 1.0 * room.cx / size.cx, 1.0 * room.cy / size.cy});
    each.picture.Draw(*dc, corner.x, corner.y, static_cast<int>(size.cx * scale), static_cast<int>(size.cy * scale));
    // The three lines start 4 pixels below the room and end at 150 + 4 + 48 = 202, inside the step
    // of 230.
    CRect line(corner + CPoint(0, room.cy + 4), CSize(room.cx + kGap, kLine));
    for (const CString& text : {id, each.file, each.sizes}) {
      controls::DrawCaption(dc, text, controls::GetSharedFont(14), RGB(32, 36, 72), line, DT_SINGLELINE);
      line.OffsetRect(0, kLine);
    }
    ++index;
  }
  // The device context has to be given back before the sheet is saved.
  sheet.ReleaseDC();
  EXPECT_TRUE(sheet.Save(kFolder + L"pictures.png"));
}

TEST_F(Screens, ForPackagesDifferInTheStatusBarOnly) {
  // Taken by reference, so the marks are set in the shared list itself.
  for (_screenResolution& each : CScreenManager::GetResolutionList().GetResolutions()) each.edited = true;
  ASSERT_TRUE(SavePreviewImages(kFolder + L"package\\"));
  for (const _screenResolution& phone : CScreenManager::GetResolutionList().GetResolutions()) {
    const CString folder = kFolder + L"package\\" + phone.drawable_directory + L"\\";
    EXPECT_EQ(ListFolder(folder).size(), 7u);
    CImage with, without;
    ASSERT_TRUE(with.Load(folder + L"preview_desktop.png") && without.Load(folder + L"preview_adv.png"));
    EXPECT_EQ(with.GetWidth(), _wtoi(phone.width));
    const SharedPixels a = with.GetPixels(), b = without.GetPixels();
    // The status bar is the top 24th of the screen, 80 rows of 1920. Pixels lie row by row, so the
    // rest starts after that many full widths.
    const auto barEnd = a->words.begin() + a->width * (a->height / 24);
    EXPECT_NE(GetDifference(with, without), 0);
    // Together with the check above, this proves that the difference is inside the bar: from its
    // end on, each pixel must be equal.
    EXPECT_TRUE(std::equal(barEnd, a->words.end(), b->words.begin() + (barEnd - a->words.begin())));
    EXPECT_TRUE(DrawPreviewSheet(phone.GetKey()).Save(kFolder + L"sheet_" + phone.GetKey() + L".png"));
  }
}

}  // namespace
}  // namespace morvane
