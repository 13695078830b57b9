/*
 * Tests the static and edit controls mostly by what they draw: each test creates real windows on a
 * host and compares pixels or whole pictures. The pictures for the fillers are written to a test
 * folder and have a single colour, so one pixel tells which of them is shown. The remaining checks
 * read sizes, texts, return values and the notices that the host has received.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "controls/base/messages.h"
#include "controls/base/picture_sequence.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/widgets/filler_static.h"
#include "controls/widgets/font_edit.h"
#include "controls/widgets/picture_static.h"
#include "controls/widgets/zolt_static.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {
constexpr COLORREF kGreen = RGB(0, 200, 0);

CSize SizeOf(const CWnd& window) {
  CRect client;
  window.GetClientRect(client);
  return client.Size();
}
}  // namespace

TEST(ZoltStatic, ANewTextReplacesTheOldOneWholly) {
  TestHost host;
  ZoltStatic label, fresh;
  label.Create(L"former text", WS_CHILD | WS_VISIBLE, CRect(10, 10, 200, 40), &host);
  fresh.Create(L"R&B", WS_CHILD | WS_VISIBLE, CRect(10, 50, 200, 80), &host);
  PumpMessages();
  label.SetWndText(L"R&B");
  EXPECT_TRUE(Look(label) == Look(fresh));
  // The comparison above would also hold if both labels dropped the ampersand or drew nothing;
  // this one rules that out.
  fresh.SetWindowText(L"RB");
  EXPECT_FALSE(Look(label) == Look(fresh));
}

TEST(FillerStatic, ShowsColoursAndPicturesUnlessDisabled) {
  const TestFolder folder;
  // The colour is opaque ARGB, and 0xC8 is 200, so this picture has the colour kGreen.
  const CString picture = folder.Write(L"a.png", PngOf(MakePicture(4, 4, 0xFF00C800)));
  TestHost host;
  CFillerStatic filler;
  filler.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(10, 10, 70, 70), &host);

  EXPECT_TRUE(filler.SetImage(picture));
  // The picture is 4 x 4 pixels, yet the point 50, 50 is green: it is enlarged over the control.
  EXPECT_EQ(LookAt(filler, 50, 50), kGreen);
  filler.SetColor(RGB(0, 0, 255));
  // SetColor shrinks the control from 60 to 20 pixels a side, so the colours are read at its
  // centre, 10, 10.
  EXPECT_EQ(SizeOf(filler), CSize(20, 20));
  EXPECT_EQ(LookAt(filler, 10, 10), RGB(243, 243, 243));
  // The flag is set for the class, not for this control. It is put back below, or later fillers
  // would be affected too.
  CFillerStatic::SetSmartPhoneFlag(true);
  filler.Invalidate();
  EXPECT_EQ(LookAt(filler, 10, 10), RGB(0, 0, 255));
  CFillerStatic::SetSmartPhoneFlag(false);
  // No a.seq is written. The call succeeds with the green of a.png, and the control regains its
  // full size.
  EXPECT_TRUE(filler.SetImage(folder / L"a.seq"));
  EXPECT_EQ(SizeOf(filler), CSize(60, 60));
  EXPECT_EQ(LookAt(filler, 50, 50), kGreen);

  filler.EnableWindow(FALSE);  // before DisableFiller does so
  PumpMessages();
  filler.DisableFiller();
  EXPECT_EQ(LookAt(filler, 10, 10), RGB(237, 237, 237));
  EXPECT_FALSE(filler.GetStatus());
  // A disabled filler accepts a colour and a picture but goes on showing its grey.
  EXPECT_TRUE(filler.SetColor(kGreen));
  EXPECT_TRUE(filler.SetImage(picture));
  EXPECT_EQ(LookAt(filler, 10, 10), RGB(237, 237, 237));
  filler.EnableFiller();
  EXPECT_TRUE(filler.GetStatus());
  EXPECT_FALSE(filler.SetImage(folder / L"missing.png"));
  // The file exists but holds no sequence, so this covers bad content where the line above covers
  // a missing file.
  EXPECT_FALSE(filler.SetImage(folder.Write(L"a.psa", "no picture")));
}

TEST(FillerStatic, ShowsTheFirstFrameOfASequenceAsItIsNow) {
  const TestFolder folder;
  TestHost host;
  CFillerStatic filler;
  filler.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(10, 10, 70, 70), &host);
  CDLTPSAManager frames;
  frames.SetFrameCount(1);
  const CString name = L"\\first frame of the test.psa";
  // Writes a sequence of one frame and returns its path. Using the same subfolder again replaces
  // the sequence under the same path.
  const auto write = [&](const wchar_t* subfolder, uint32_t colour) {
    CreateDirectory(folder / subfolder);
    const CString path = frames.CreatPngSeqFile(folder / subfolder + name);
    EXPECT_TRUE(frames.WriteToFile(path, folder.Write(L"frame.png", PngOf(MakePicture(4, 4, colour)))));
    return path;
  };
  const auto show = [&](const CString& path) {
    EXPECT_TRUE(filler.SetImage(path));
    return LookAt(filler, 30, 30);
  };
  const CString old = write(L"old", 0xFFC80000);
  // The default time lies far from the present, so the two files of the same name differ clearly
  // in date.
  std::filesystem::last_write_time(ToMachinePath(old), {});
  EXPECT_EQ(show(write(L"new", 0xFF0000C8)), RGB(0, 0, 200));
  // The same path now holds another colour, and the picture shown a moment ago must not be reused.
  // The next line goes back to the file with the other date.
  EXPECT_EQ(show(write(L"new", 0xFF00C800)), kGreen);
  EXPECT_EQ(show(old), RGB(200, 0, 0));
  // Overwrites the sequence that was just shown; having been loaded before does not make it
  // succeed.
  EXPECT_FALSE(filler.SetImage(folder.Write(L"new" + name, "cut")));
  DeleteFile(frames.FramePath(old, 0));
}

TEST(FontEdit, MovesTypedNumbersIntoItsLimits) {
  TestHost host;
  CFontEdit edit(15);
  edit.Create(WS_CHILD | WS_VISIBLE, CRect(10, 10, 100, 30), &host, 1);
  edit.SetLimitDigit(0, 100);
  const struct {
    const wchar_t* typed;
    int value;
    const wchar_t* shown;
  } cases[] = {
      {L"50", 50, L"50%"}, {L"70%", 70, L"70%"}, {L"abc", 70, L"70%"}, {L"150", 100, L"100%"},
      {L"", 0, L"0%"},     {L"0%", 0, L"0%"},    {L"-5", 0, L"0%"},    {L"99999999999999999999%", 100, L"100%"},
  };
  for (const auto& c : cases) {
    edit.SetWindowText(c.typed);
    EXPECT_EQ(edit.GetWindowDigit(), c.value) << ToUtf8(c.typed);
    EXPECT_EQ(::GetWindowText(edit), c.shown) << ToUtf8(c.typed);
  }
}

TEST(FontStatic, StandsOnItsOwnColour) {
  TestHost host;
  CFontStatic label(15);
  label.Create(L"", WS_CHILD | WS_VISIBLE, CRect(10, 10, 100, 30), &host);
  label.SetBkColor(kGreen);
  EXPECT_EQ(LookAt(label, 50, 10), kGreen);
}

TEST(CommonEdit, HasItsOwnColoursAndReportsEachChange) {
  TestHost host;
  CCommonEdit edit;
  edit.Create(WS_CHILD | WS_VISIBLE, CRect(10, 10, 100, 30), &host, 7);
  edit.SetBkgColor(kGreen);
  EXPECT_EQ(LookAt(edit, 50, 10), kGreen);
  edit.SetFocus();
  TypeText(L"ab");
  // Two typed letters make two notices, each with the control's id 7.
  EXPECT_EQ(std::count(host.notices.begin(), host.notices.end(), TestHost::Notice{WM_EDIT_TEXT_CHANGED, 7}), 2);
}

TEST(PictureStatic, CentresThePictureAndPlaysAnimations) {
  const TestFolder folder;
  TestHost host;
  CGdipImageStatic preview;
  preview.Create(L"", WS_CHILD | WS_VISIBLE, CRect(0, 0, 100, 80), &host);
  VqtImage still;
  ASSERT_TRUE(still.Load(folder.Write(L"a.png", PngOf(MakePicture(50, 50, 0xFF00C800)))));
  preview.SetImage(&still);
  // A picture of 50 x 50 in 100 x 80 leaves 25 pixels at the left and 15 at the top. It covers 25
  // to 74 across and 15 to 64 down, and the points just outside are grey.
  EXPECT_EQ(LookAt(preview, 25, 15), kGreen);
  EXPECT_EQ(LookAt(preview, 24, 15), RGB(128, 128, 128));
  EXPECT_EQ(LookAt(preview, 74, 64), kGreen);
  EXPECT_EQ(LookAt(preview, 74, 65), RGB(128, 128, 128));

  const std::vector<BYTE> gif = GetPictureSample("gif").Bytes();
  VqtImage animation;
  ASSERT_TRUE(animation.Load(folder.Write(L"a.gif", {reinterpret_cast<const char*>(gif.data()), gif.size()})));
  preview.SetImage(&animation);
  const Surface first = Look(preview);
  // Any change from the first picture proves that the animation runs.
  EXPECT_TRUE(PumpUntil([&] { return !(Look(preview) == first); }));
  preview.SetImage(&still);
  const Surface last = Look(preview);
  // Here the wait is meant to run out: after the still picture is set, no further frame may
  // appear.
  EXPECT_FALSE(PumpUntil([&] { return !(Look(preview) == last); }, 400));
}
