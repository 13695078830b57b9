// A late repaint, a save and a preview draw at the same time, each on its own thread. These tests also run with the
// thread sanitizer.

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

constexpr const wchar_t* kDesktop = L"MMI_SCRCATEGORY_DESKTOP_ID";

// Three threads draw the desktop, one of them as the live picture, while this thread calls `change` repeatedly.
void ChangeWhileOthersDraw(const std::function<void(int time)>& change) {
  // Must equal the number of threads started below: each takes one off when it is done, and the
  // loop of changes ends at 0.
  std::atomic<int> drawing = 3;
  const auto draw = [&](bool live) {
    for (int i = 0; i < 10; ++i) {
      // Canvas and creator belong to one thread and one round, so the threads share only the
      // phone's data and the selection.
      const Canvas canvas(540, 960);
      CCategoryScreenCreator creator;
      live ? creator.DrawScreen(canvas, kDesktop) : creator.DrawPreviewScreen(canvas, kDesktop, L"960x540");
    }
    --drawing;
  };
  std::thread live(draw, true), save(draw, false), sheet(draw, false);
  for (int i = 0; drawing > 0; ++i) change(i);
  // The threads use `drawing` by reference, so they must end before this function returns.
  for (std::thread* thread : {&live, &save, &sheet}) thread->join();
}

// Loads the default phone and chooses its 960x540 size. The constructor does all the work, so
// making another one while threads draw loads everything again.
struct SmallPhone {
  SmallPhone() {
    EXPECT_TRUE(UseDefaultPhone());
    CCategoryScreenCreator::ReloadLcdSize(L"540", L"960", L"morvane");
    CScreenManager::SelectModelXml(L"960x540");
  }
};

TEST(DrawingThreads, SelectionChangesMeanwhile) {
  const SmallPhone phone;
  int changes = 0;
  ChangeWhileOthersDraw([&](int time) {
    // Alternates between two names so that each call really changes the selection.
    SetSelectedItemName(time % 2 ? L"icon_camera_id" : L"a longer name, which needs memory of its own");
    changes = time;
  });
  // Enough changes to make it likely that many fell into the middle of a drawing.
  EXPECT_GT(changes, 1000);
  // The selection is global and would otherwise remain for later tests.
  SetSelectedItemName(L"");
}

TEST(DrawingThreads, PhonePicturesAndColoursChangeMeanwhile) {
  const SmallPhone phone;
  // Looked up before the threads start, so the changes only write a path that is already known.
  const CString path = CScreenManager::GetImagePath(L"icon_camera_id");
  ChangeWhileOthersDraw([&](int time) {
    const SmallPhone again;
    CScreenManager::SetImagePath(L"icon_gallery_id", path);
    SetThemeColorValue(L"icon_text_color", time % 2 ? L"255,1,2,3" : L"255,4,5,6");
  });
}

TEST(DrawingThreads, EachHasItsOwnPixels) {
  const TestFolder folder;
  const auto draw = [&](const wchar_t* name, const std::string& picture) {
    // The file is written here, on the calling thread. Its path and the expected text are captured
    // as copies, because the arguments are gone when the thread runs.
    return [file = folder.Write(name, PngOf(MakePicture(picture))), picture] {
      for (int i = 0; i < 1000; ++i) {
        const Canvas canvas(4, 2);
        CVQPicture::DrawImageFile(canvas, {0, 0, 4, 2}, file);
        // A failure leaves the lambda and so ends this thread's rounds.
        ASSERT_EQ(canvas.Text(), picture);
      }
    };
  };
  std::thread one(draw(L"one.png", "rgbo\nrrrr\n")), other(draw(L"other.png", "####\nobgr\n"));
  one.join();
  other.join();
  EXPECT_EQ(folder.GetNames().size(), 2u) << "no file in between";
}

}  // namespace
}  // namespace morvane
