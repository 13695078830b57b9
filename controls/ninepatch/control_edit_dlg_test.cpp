/*
 * Drives the real editor with simulated clicks and keys and reads the files it writes. Run queues
 * the user's actions, starts the modal dialog and keeps its result path, which Grows and the tests
 * then examine. The fixture's item.9.png is the reference in each run, so its text area should
 * reappear in the results.
 */
#include "controls/ninepatch/control_edit_dlg.h"

#include "controls/testing/dialogs.h"
#include "controls/testing/stage.h"
#include "platform/files/files.h"
#include "platform/picture/nine_patch.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace controls;

namespace {

enum : int { kCanvas = 8291, kApply = 8293, kZoom = 8295, kSet = 8303, kColumns, kRows, kCross = 9102 };

struct NinePatchEditorTest : DialogTest {
  NinePatchEditorTest() { folder.Write(L"item.9.png", PngOf(AddNinePatchFrame(*plain, {}, CRect(4, 3, 26, 17)))); }

  // Runs the editor; `act`: what the user does. Stores the path of its result in `result`.
  INT_PTR Run(const CString& path, const std::function<void(CControlEditDlg&)>& act) {
    CControlEditDlg editor(path, folder / L"item.9.png");
    // Queued before DoModal, which returns only after the editor has closed.
    user.When([&] { return editor.m_hWnd && GetActiveWindow() == editor.m_hWnd; }, [&] { act(editor); });
    const INT_PTR ended = editor.DoModal();
    result = editor.GetImagePath();
    // Steps that did not run refer to `editor` and `act` and must not outlive this call.
    user.ClearSteps();
    return ended;
  }
  static void Press(CControlEditDlg& editor, int id) { Click(*editor.GetDlgItem(id), {10, 10}); }
  // The area of the result that stretches.
  CRect Grows() const {
    // Entries 1 and 2 on each axis are read as the begin and end of the stretching part.
    const auto marks = ReadNinePatchMarks(*GetFilePicture(result));
    return {marks->columns[1], marks->rows[1], marks->columns[2], marks->rows[2]};
  }

  // Members are initialised in this order: `picture` needs both `folder` and `plain`.
  const TestFolder folder;
  const SharedPixels plain = MakePicture(30, 20, 0x80C81E1E);
  const CString picture = folder.Write(L"picture.png", PngOf(plain));
  CString result;
};

}  // namespace

TEST_F(NinePatchEditorTest, SavesTheMarkedArea) {
  using Act = std::function<void(CControlEditDlg&)>;
  // Without a marked area the whole 30 x 20 picture stretches. Set marks the middle third, rounded
  // down: 10 to 20 across and 6 to 13 down. Pressing Set twice removes the mark again.
  const struct {
    Act act;
    CRect grows;
  } cases[] = {
      {[](auto&) { PressKey(VK_RETURN); }, {0, 0, 30, 20}},
      {[](auto& editor) { Press(editor, kSet), Press(editor, kApply); }, {10, 6, 20, 13}},
      {[](auto& editor) { Press(editor, kSet), Press(editor, kSet), Press(editor, kApply); }, {0, 0, 30, 20}},
      {[](auto& editor) {
         Press(editor, kSet);
         // The click gives the arrow keys to the canvas. At a zoom of 4, four presses make one
         // pixel of the picture: the plain ones move the area from 10–20 to 11–21, those with
         // Shift move only its lower edge from 13 to 14.
         Click(*editor.GetDlgItem(kCanvas), {3, 3});
         for (int i = 0; i < 4; ++i) PressKey(VK_RIGHT);  // the editor opens at a zoom of 4
         for (int i = 0; i < 4; ++i) PressKey(VK_DOWN, kShift);
         PressKey(VK_RETURN);
       },
       {11, 6, 21, 14}},
  };
  std::vector<CString> files;
  for (const auto& c : cases) {
    EXPECT_EQ(Run(picture, c.act), IDCANCEL);
    ASSERT_TRUE(result.Right(6) == L".9.png");
    EXPECT_EQ(Grows(), c.grows);
    EXPECT_EQ(ReadNinePatchMarks(*GetFilePicture(result))->text, CRect(4, 3, 26, 17));
    // Taking the frame off must give back the original pixels unchanged.
    EXPECT_EQ(RemoveNinePatchFrame(*GetFilePicture(result))->words, plain->words);
    files.push_back(result);
  }
  std::sort(files.begin(), files.end());
  EXPECT_EQ(std::unique(files.begin(), files.end()), files.end()) << "each has a file of its own";
}

TEST_F(NinePatchEditorTest, ClosingGivesNoResult) {
  EXPECT_EQ(Run(picture, [](auto&) { PressKey(VK_ESCAPE); }), IDCANCEL);
  EXPECT_TRUE(result.IsEmpty());
  for (const int button : {int{kCross}, int{IDCANCEL}}) {
    EXPECT_EQ(Run(picture, [=](auto& editor) { Press(editor, button); }), IDCANCEL);
    EXPECT_TRUE(result.IsEmpty());
  }
}

TEST_F(NinePatchEditorTest, SmallPicturesBeginLarger) {
  // The shorter side decides: 60 / 25 + 1 = 3, while 300 is large enough for 1. A side of 5 would
  // give 13, but the zoom ends at 8.
  const struct {
    CSize size;
    int zoom;
  } cases[] = {{{40, 25}, 3}, {{300, 500}, 1}, {{5, 200}, 8}};
  for (const auto& [size, zoom] : cases) {
    // The frame must not count as part of the size, so both files open at the same zoom.
    for (const bool framed : {false, true}) {
      const SharedPixels plain = MakePicture(size.cx, size.cy, 0xFFC81E1E);
      const CString path =
          folder.Write(framed ? L"a.9.PNG" : L"a.png", PngOf(framed ? AddNinePatchFrame(*plain, {}, {}) : plain));
      Run(path, [&](auto& editor) {
        EXPECT_EQ(static_cast<CZoltSliderCtrl*>(editor.GetDlgItem(kZoom))->GetPos(), zoom) << size.cx;
        PressKey(VK_ESCAPE);
      });
    }
  }
}

TEST_F(NinePatchEditorTest, AFullDiskLeavesTheEditorOpen) {
  Run(picture, [&](auto&) {
    // Queued before the Enter that brings up the message box. The second step waits until the box
    // has gone and then closes the editor, which must still be open.
    user.When(FindMessageBox,
              [] {
                EXPECT_EQ(GetMessageText(FindMessageBox()), L"保存图像文件失败！\n");
                FailFromWrite(0);
                PressKey(VK_RETURN);
              })
        .When([] { return !FindMessageBox(); }, [] { PressKey(VK_ESCAPE); });
    FailFromWrite(1);
    PressKey(VK_RETURN);
  });
  EXPECT_TRUE(result.IsEmpty());

  CControlEditDlg alone(picture, folder / L"item.9.png");
  FailFromWrite(1);
  EXPECT_TRUE(alone.SavePatchNineAuto().IsEmpty());
  // The same object must succeed after its earlier failure.
  FailFromWrite(0);
  result = alone.SavePatchNineAuto();
  EXPECT_EQ(Grows(), CRect(0, 0, 30, 20));
  EXPECT_EQ(ReadNinePatchMarks(*GetFilePicture(result))->text, CRect(4, 3, 26, 17));
}

TEST_F(NinePatchEditorTest, BadPicturesAreReported) {
  CString message;
  const auto answer = [&] {
    user.When(FindMessageBox, [&] {
      message = GetMessageText(FindMessageBox());
      // The box belongs to a shade window, so the check looks one owner further.
      const HWND shade = GetWindow(FindMessageBox(), GW_OWNER);
      EXPECT_NE(GetWindow(shade, GW_OWNER), main.m_hWnd) << "it lies above the editor";
      PressKey(VK_RETURN);
    });
  };
  answer();
  EXPECT_EQ(Run(folder.Write(L"text.png", "no picture"), [](auto&) {}), 0);
  EXPECT_EQ(message, L"图像文件被破坏，请选择有效的图像文件！\n");

  answer();
  // A frame takes one pixel on each side, so nothing is left of 2 x 2. The file can be read, and
  // the editor opens with its controls disabled.
  Run(folder.Write(L"frame.9.png", PngOf(MakePicture(2, 2, 0xFF000000))), [](auto& editor) {
    EXPECT_FALSE(editor.GetDlgItem(kSet)->IsWindowEnabled());
    PressKey(VK_RETURN);  // there is nothing to apply
    EXPECT_TRUE(editor.IsWindowVisible());
    PressKey(VK_ESCAPE);
  });
  EXPECT_EQ(message, L".9.png图像非法\n");
  EXPECT_TRUE(result.IsEmpty());
}
