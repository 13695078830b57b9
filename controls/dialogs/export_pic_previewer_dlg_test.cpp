/*
 * Runs the real dialog and plays the user: conditions and actions are queued first, then DoModal
 * blocks while they are worked off one after another. The results are pixels read from the window,
 * texts of message boxes and files in a test folder. A test can run the same dialog several times,
 * since OnInitDialog starts with the default look again.
 */
#include "controls/dialogs/export_pic_previewer_dlg.h"

#include <filesystem>

#include "controls/testing/dialogs.h"
#include "platform/picture/codec.h"
#include "platform/picture/testing/photo.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace controls;

namespace {

// The first three repeat ids that the dialog's source keeps to itself and must be changed along
// with them.
enum : int { kImportBackground = 7807, kExport = 7810, kFlex = 6030, kBasicColours = 7844, kFileTab = 11002 };

CImage RedScreen() {
  CImage screen;
  screen.Load(MakePicture(200, 300, 0xFFC81E1E));
  // The dialog blends the screen with AlphaBlend, which expects premultiplied colours.
  screen.Premultiply();
  return screen;
}

struct SavePreviewTest : DialogTest {
  ~SavePreviewTest() override { screen.ReleaseDC(); }

  // `steps`: what the user does, in this order.
  void Run(std::initializer_list<std::function<void()>> steps) {
    // The empty first step makes the others wait until the dialog is open. They then run in
    // whichever window is active, and Escape waits until the dialog is active again.
    user.When([&] { return IsActive(dialog); }, [] {});
    for (const auto& step : steps) user.When([] { return GetActiveWindow() != nullptr; }, step);
    user.When([&] { return IsActive(dialog); }, [] { PressKey(VK_ESCAPE); });
    dialog.DoModal();
  }
  // Without the test for a handle, a window not yet created would count as active whenever no
  // window is.
  static bool IsActive(const CWnd& window) { return window.m_hWnd && GetActiveWindow() == window.m_hWnd; }
  void Press(int id) { Click(*dialog.GetDlgItem(id), {10, 10}); }
  // The view starts at (15, 100), so this point lies just inside its corner, away from title and
  // phone.
  COLORREF BackgroundSeen() const { return LookAt(dialog, 20, 105); }
  CString Import(const CString& picture) {
    CString message;
    Run({[&] { Press(kImportBackground); },
         [] {
           Click(*CWnd::GetActiveWindow()->GetDlgItem(kFileTab), {20, 20});
         },
         [&] { TypeText(ToShownPath(picture)); }, [] { PressKey(VK_RETURN); },
         [&] {
           // Without a message box the step does nothing and Import returns an empty text.
           if (!FindMessageBox()) return;
           message = GetMessageText(FindMessageBox());
           FailFromWrite(0);
           PressKey(VK_RETURN);
         },
         [&] { seen = BackgroundSeen(); }});
    return message;
  }
  size_t CountCopies() const {
    const std::filesystem::path copies = ToMachinePath(folder / L"out");
    // The output folder does not exist before the first copy, which counts as none.
    return exists(copies) ? static_cast<size_t>(std::distance(std::filesystem::directory_iterator(copies), {})) : 0;
  }

  const TestFolder folder;
  CImage screen = RedScreen();
  COLORREF seen = 0;
  // Declared after `folder` and `screen`, which its initializer uses. The star and the final
  // backslash are there for the constructor to remove.
  CExportPicPreviewerDlg dialog{screen.GetDC(), 200, 300, L"湖畔灯火*", folder / L"out\\", 0, &main};
};

}  // namespace

TEST(SavePreview, TitlesAreShownShortAndWithoutAStar) {
  const CString thirty(L'x', 30);
  EXPECT_EQ(CExportPicPreviewerDlg::GetShownTitle(L"湖畔*"), L"湖畔");
  EXPECT_EQ(CExportPicPreviewerDlg::GetShownTitle(thirty), CString(L'x', 27) + L"...");
  EXPECT_EQ(CExportPicPreviewerDlg::GetShownTitle(thirty.Left(29)), thirty.Left(29));
}

TEST_F(SavePreviewTest, ATallPhoneIsShownCompletely) {
  // The DC of the red screen must be released before another picture is loaded; the fixture's
  // destructor releases the new one.
  screen.ReleaseDC();
  screen.Load(MakePicture(1080, 2400, 0xFFC81E1E));
  CExportPicPreviewerDlg tall(screen.GetDC(), 1080, 2400, L"", folder / L"out", 0, &main);
  std::vector<COLORREF> middle;  // from the top of the view to its bottom
  user.When([&] { return IsActive(tall); },
            [&] {
              CRect client;
              tall.GetClientRect(client);
              // Goes down the middle column. If the phone were cut off at the bottom, the last
              // pixel would be red and not background.
              for (int y = 105; y < client.bottom - 15; ++y) middle.push_back(LookAt(tall, client.CenterPoint().x, y));
              PressKey(VK_ESCAPE);
            });
  tall.DoModal();
  EXPECT_EQ(middle.front(), CExportPicPreviewerDlg::GetDefaultBkgColor());
  EXPECT_EQ(middle[middle.size() / 2], RGB(200, 30, 30));
  EXPECT_EQ(middle.back(), CExportPicPreviewerDlg::GetDefaultBkgColor());
}

TEST_F(SavePreviewTest, AColourIsShownAtOnceAndRemovedByCancel) {
  // The page is found as the parent of the focused control, and is null while nothing has the
  // focus.
  const auto spectrumPage = [] { return CWnd::GetFocus() ? CWnd::GetFocus()->GetParent() : nullptr; };
  user.When([&] { return IsActive(dialog); }, [&] { Press(kImportBackground); })
      .When([&] { return !IsActive(dialog) && spectrumPage(); },
            [&] {
              Click(*spectrumPage()->GetDlgItem(kBasicColours), {16, 68});
            })
      .When([&] { return BackgroundSeen() == RGB(255, 0, 0); }, [] { PressKey(VK_ESCAPE); })
      .When([&] { return IsActive(dialog); },
            [&] {
              seen = BackgroundSeen();
              PressKey(VK_ESCAPE);
            });
  dialog.DoModal();
  EXPECT_EQ(seen, CExportPicPreviewerDlg::GetDefaultBkgColor());
}

TEST_F(SavePreviewTest, OnlyBackgroundsOfAnotherSizeAreCopied) {
  const auto write = [&](int width, int height) {
    return folder.Write(L"background.png", PngOf(MakePicture(width, height, 0xFF00FF00)));
  };
  EXPECT_EQ(Import(write(780, 1300)), L"");
  EXPECT_EQ(seen, RGB(0, 255, 0));
  EXPECT_EQ(CountCopies(), 0u);
  // The same file name is imported twice, and the second copy must get a new number instead of
  // replacing the first.
  for (const size_t copies : {1, 2}) {
    Import(write(100, 100));
    EXPECT_EQ(seen, RGB(0, 255, 0));
    EXPECT_EQ(CountCopies(), copies);
  }
  Import(folder.Write(L"photo.jpg", PhotoOf(MakePicture(780, 1300, 0xFFFFFF00), 6)));
  EXPECT_EQ(CountCopies(), 3u) << "an upright one";
  const CString another = folder.Write(L"another.png", PngOf(MakePicture(90, 90, 0xFFFF0000)));
  // Set after another.png has been written, so that the dialog's own copy is what fails.
  FailFromWrite(1);
  EXPECT_EQ(Import(another), L"转换图像失败！\n");
  EXPECT_NE(seen, RGB(255, 0, 0));
}

TEST_F(SavePreviewTest, TheWholeCompositionIsExported) {
  const CString target = folder / L"picture.jpeg";
  CString message;
  // Ctrl+A selects the suggested name, so that typing replaces it.
  Run({[&] { Press(kExport); }, [] { PressKey('A', kControl); }, [&] { TypeText(ToShownPath(target)); },
       [] { PressKey(VK_RETURN); },
       [&] {
         message = GetMessageText(FindMessageBox());
         PressKey(VK_RETURN);
       }});
  EXPECT_EQ(message, L"保存成功!\n");
  const SharedPixels saved = GetFilePicture(target);
  ASSERT_TRUE(saved) << "under the name that was agreed to";
  // The margins of 40 and 80 are added to 200 x 300, although the preview is in half size.
  EXPECT_EQ(CSize(saved->width, saved->height), CSize(240, 380));
  // The low byte is blue: 30 on the red screen, over 200 in the default background. The limit of
  // 60 leaves room for JPEG losses.
  EXPECT_LT(saved->Row(200)[120] & 0xFF, 60u) << "the red screen";
}
