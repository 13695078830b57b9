/*
 * Tests the picture control, the animation player and the three-state control on real windows, by
 * reading pixels back. Pictures are written to a temporary folder or passed as bytes, and
 * animations are assembled in memory so that the time and place of each frame are known. Tests of
 * motion pump messages until a pixel changes, because the timer that advances a frame arrives as a
 * message.
 */
#include "controls/widgets/picture_ex.h"

#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "controls/widgets/gif_ctrl.h"
#include "platform/base/clock.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace {

constexpr COLORREF kGreen = RGB(0, 200, 0);
constexpr DWORD kStyle = WS_CHILD | WS_VISIBLE | SS_NOTIFY;

// An animation of 2 x 1 pixels: a green pixel at (0, 0), then at (1, 0). `first`, `second`: how long each is shown, in
// hundredths of a second.
std::string Animation(BYTE first, BYTE second) {
  // The lengths are given explicitly because the data contains zero bytes, which would end an
  // ordinary string. Only the low byte of the delay is replaced, so a frame lasts at most 255
  // hundredths.
  const auto frame = [](BYTE left, BYTE delay) {
    std::string bytes("\x21\xF9\4\0\0\0\0\0\x2C\0\0\0\0\1\0\1\0\0\2\2\x44\1\0", 23);
    bytes[4] = static_cast<char>(delay), bytes[9] = static_cast<char>(left);
    return bytes;
  };
  return std::string("GIF89a\2\0\1\0\x80\0\0\0\xC8\0\0\xC8\0", 19) + frame(0, first) + frame(1, second) + ";";
}

// The order of the members matters: Empty creates the control inside the host, so both must exist
// before background is initialised. It keeps the look of the control without a picture.
struct PictureTest : testing::Test {
  Surface Empty() {
    control.Create(L"", kStyle, CRect(0, 0, 100, 80), &host);
    return Look(control);
  }

  TestHost host;
  CPictureEx control;
  const Surface background = Empty();
  const TestFolder folder;
};

}  // namespace

TEST_F(PictureTest, StretchesStillPicturesAndReturnsTheirKind) {
  const struct {
    const char* sample;
    const wchar_t* kind;
    BOOL drawnAtOnce;
  } cases[] = {{"png rgba", L"png", FALSE}, {"bmp 24", L"", TRUE}, {"gif", L"gif", FALSE}};
  for (const auto& c : cases) {
    const std::string bytes = GetPictureSample(c.sample).Text();
    ASSERT_TRUE(control.LoadPictureFile(folder.Write(L"a", bytes))) << c.sample;
    EXPECT_EQ(control.GetKind(), c.kind) << c.sample;
    EXPECT_EQ(control.ShowPicture(), c.drawnAtOnce) << c.sample;
    // The same bytes must load from memory too, in place of the picture that is being shown.
    ASSERT_TRUE(control.LoadFromBuffer(bytes.data(), static_cast<DWORD>(bytes.size())));
  }
  control.LoadPictureFile(folder.Write(L"a.png", PngOf(MakePicture(2, 2, 0xFF00C800))));
  control.ShowPicture();
  // The picture is only 2 x 2, so green in the last pixel of the 100 x 80 control proves that it
  // was stretched.
  EXPECT_EQ(LookAt(control, 99, 79), kGreen);

  // A failed load must also remove the green picture shown before.
  EXPECT_FALSE(control.LoadPictureFile(folder / L"missing.png"));
  EXPECT_FALSE(control.ShowPicture());
  EXPECT_EQ(control.GetKind(), L"");
  EXPECT_TRUE(Look(control) == background);
}

TEST_F(PictureTest, APictureThatWasCutShowsNothingOrWholeFrames) {
  for (const char* sample : {"gif", "png rgba", "jpeg grey"}) {
    const std::string whole = GetPictureSample(sample).Text();
    // Tries each length from 0 up to one byte less than the whole. Where loading fails,
    // ShowPicture must leave the bare background; where it succeeds, the look is not compared.
    for (size_t length = 0; length < whole.size(); ++length) {
      const BOOL loaded = control.LoadFromBuffer(whole.data(), static_cast<DWORD>(length));
      control.ShowPicture();
      EXPECT_TRUE(loaded || Look(control) == background) << sample << length;
    }
  }
}

TEST_F(PictureTest, AnimationsKeepTheirSizeAndBeginAnewOnACleanBackground) {
  // The pixel just right of the animation. It must stay as it is, or the animation was stretched.
  const COLORREF below = LookAt(control, 2, 0);
  // The first frame lasts 250 milliseconds, which leaves time to check it before the second
  // replaces it.
  const std::string bytes = Animation(25, 5);
  ASSERT_TRUE(control.LoadFromBuffer(bytes.data(), static_cast<DWORD>(bytes.size())));
  control.ShowPicture();
  EXPECT_EQ(LookAt(control, 0, 0), kGreen);
  EXPECT_EQ(LookAt(control, 2, 0), below);
  const auto isGreen = [&](int x) { return LookAt(control, x, 0) == kGreen; };
  EXPECT_TRUE(PumpUntil([&] { return isGreen(1); }));
  // When the animation starts over, the pixel of the second frame has to disappear again.
  EXPECT_TRUE(PumpUntil([&] { return isGreen(0) && !isGreen(1); }));
  control.Stop();
  // Playback was stopped at the first frame, so 400 milliseconds would be enough for the next one
  // to appear.
  EXPECT_FALSE(PumpUntil([&] { return isGreen(1); }, 400));
}

TEST(AnimationPlayer, AFrameThatAsksForAlmostNoTimeGetsTheUsualOne) {
  const TestFolder folder;
  const struct {
    BYTE hundredths;
    DWORD milliseconds;
  } cases[] = {{0, 100}, {4, 100}, {5, 50}, {25, 250}};
  // Delays below 5 hundredths are replaced by 100 milliseconds; from 5 on they are kept, so 5
  // gives 50.
  for (const auto& c : cases) {
    TestHost host;
    VqtImage picture;
    picture.Load(folder.Write(L"a.gif", Animation(c.hundredths, 200)));
    AnimationPlayer player;
    // Taken before Play, so that the measured time cannot come out shorter than the timer's.
    const DWORD start = GetTickCount();
    player.Play(host, &picture);
    DWORD end = 0;
    // The filter cannot capture anything, so it gets the address of the outer end through its void
    // pointer.
    const MessageFilter watch = [](MSG* message, void* end) -> BOOL {
      if (message->message == WM_TIMER && message->wParam == AnimationPlayer::kTimer)
        *static_cast<DWORD*>(end) = GetTickCount();
      return FALSE;
    };
    AddMessageFilter(watch, &end);
    EXPECT_TRUE(PumpUntil([&] { return end != 0; }));
    RemoveMessageFilter(watch, &end);
    EXPECT_GE(end - start, c.milliseconds) << int{c.hundredths};
    player.Stop();
  }
}

TEST(ThreeStatus, ShowsTheProgressOfItsThread) {
  const TestFolder folder;
  const auto write = [&](const wchar_t* name, uint32_t colour) {
    return folder.Write(name, PngOf(MakePicture(1, 1, colour)));
  };
  HANDLE started = CreateEvent(TRUE, FALSE);
  // The thread starts suspended. The wait that times out below shows that it stays so until the
  // control is created, which sets it running.
  const HANDLE worker =
      CreateThread([](void* event) -> DWORD { return SetEvent(event), 0u; }, started, CREATE_SUSPENDED);
  TestHost host;
  CThreeStatusCtrl status(worker);
  status.SetStatusImage(write(L"ok.png", 0xFF00C800), write(L"failure.png", 0xFFC80000),
                        folder.Write(L"busy.gif", Animation(20, 20)));
  EXPECT_EQ(status.GetCurrentStatus(), kStatusNone);
  EXPECT_EQ(WaitForSingleObject(started, 50), WAIT_TIMEOUT);
  status.Create(L"", kStyle, CRect(0, 0, 20, 10), &host);
  EXPECT_EQ(status.GetCurrentStatus(), kStatusBusy);
  EXPECT_EQ(WaitForSingleObject(started, 5000), WAIT_OBJECT_0);
  const Surface first = Look(status);
  // The two frames of the busy animation differ, so a changed look means that it is playing.
  EXPECT_TRUE(PumpUntil([&] { return !(Look(status) == first); }));

  status.SwitchStatus(kStatusSuccess);
  // The last pixel of the control: a picture of 1 x 1 has to be stretched to reach it.
  EXPECT_EQ(LookAt(status, 19, 9), kGreen);
  status.SwitchStatus(kStatusFailure);
  EXPECT_EQ(LookAt(status, 19, 9), RGB(200, 0, 0));
  status.SwitchStatus(kStatusNone);
  EXPECT_EQ(LookAt(status, 19, 9), RGB(246, 246, 246));
  // The thread uses the event, so it must have ended before the handles are closed.
  WaitForSingleObject(worker, INFINITE);
  CloseHandle(worker);
  CloseHandle(started);
}
