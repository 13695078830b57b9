// The picture editor by itself, from a photo to a wallpaper.
#include <gtest/gtest.h>

#include <filesystem>

#include "controls/imageedit/testing/pictures.h"
#include "tour/tour.h"

using namespace controls;

namespace {

namespace fs = std::filesystem;

// Places on the editor, from its corner.
const CPoint kCanvas(16, 50), kFrame = kCanvas + CPoint(321, 271), kBesideFrame = kCanvas + CPoint(80, 100);
const CPoint kRotate(71, 634), kUndo(109, 634), kOldSize(184, 634), kOldImage(258, 634), kOpen(345, 634);
const CPoint kMinimise(919, 20), kSave(735, 671), kQuit(817, 671), kApply(909, 671);
const CPoint kBasicTab(741, 510), kChannelTab(827, 510), kCanvasTab(913, 510);
const CPoint kBrightness(855, 544), kSaturation(855, 606), kRed(855, 544);  // their thumbs in the middle
const CPoint kBackground(707, 552), kSwatch(802, 552), kOpacity(928, 592);
const CPoint kZoom(507, 638);  // its thumb at 100 %

class EditorWalk {
 public:
  explicit EditorWalk(Tour& tour) : tour_(tour), log_(tour.GetFolder() + "/log.txt") {}

  void Start(const SharedPixels& picture, const std::string& name, const std::string& size) {
    const std::string file = Write(picture, name);
    program_ = tour_.Start({"sh", "-c", "exec " PICTURE_EDITOR " '" + file + "' " + size + " > '" + log_ + "'"});
    corner_ = tour_.WaitForWindow("图片编辑").TopLeft();
  }
  std::string Write(const SharedPixels& picture, const std::string& name) const {
    const std::string file = tour_.GetFolder() + "/" + name;
    const CString path = FromUtf8(file.c_str());
    WritePicture(path, picture, KindOfPictureName(path));
    return file;
  }

  void Click(CPoint at, int button = 1) const { tour_.Click(corner_ + at, button); }
  void Drag(CPoint from, CPoint to) const { tour_.Drag(corner_ + from, corner_ + to); }

 private:
  Tour& tour_;
  const std::string log_;
  pid_t program_ = 0;
  CPoint corner_;
};

}  // namespace

TEST(Tour, picture_editor) {
  Tour tour("picture_editor");
  tour.StartWindowManager();
  EditorWalk editor(tour);
  tour.Step("open", [&] {
    editor.Start(SeaPhoto(4000, 3000), "evening.jpg", "1080 1920");
    sleep(2);
  });
  tour.Step("adjust", [&] { editor.Drag(kBrightness, kBrightness + CPoint(30, 0)); });
}
