/*
 * Puts the dialogs into the states worth looking at and hands each state to the gallery under a
 * name. Each entry first tells the simulated user what to do once a window is open, then opens the
 * dialog, which blocks until those steps close it. The steps therefore have to be registered
 * before the dialog opens and have to end with a key that closes it. Within the steps, a picture
 * shows what the keys and clicks before it have left behind.
 */
#include "controls/dialogs/export_pic_previewer_dlg.h"
#include "controls/dialogs/message_dialogs.h"
#include "controls/dialogs/my_color_dialog.h"
#include "controls/dialogs/picker.h"
#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/testing/pictures.h"
#include "controls/testing/dialogs.h"
#include "controls/testing/stage.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

// Goes through the button sets 0 to 6, and through texts of one, two and ten lines, since the box
// has to fit its text.
const GalleryEntry messageBox(L"ZoltMessageBox", [](Gallery& gallery) {
  const struct {
    const wchar_t* state;
    UINT type;
    const wchar_t* text;
  } boxes[] = {
      {L"OK", 0, L"主题文件保存成功!"},
      {L"OK, cancel", 1, L"继续吗?"},
      {L"abort, retry, ignore", 2, L"网络异常，请稍后再试"},
      {L"yes, no, cancel", 3, L"你要保存修改过的主题文件吗？"},
      {L"yes, no", 4, L"一行\n两行"},
      {L"retry, cancel", 5, L"网络异常，请稍后再试"},
      {L"cancel, retry, continue", 6, L"网络异常，请稍后再试"},
      {L"ten lines", 0,
       L"下面的图片尺寸不对，没有导入：\n拨号.png 是 128*128，需要 144*144\n短信.png 是 128*128，需要 144*144\n"
       L"相机.png 是 512*512，需要 144*144\n图库.png 是 512*512，需要 144*144\n天气.png 是 96*96，需要 144*144\n"
       L"时钟.png 是 96*96，需要 144*144\n音乐.png 是 200*200，需要 144*144\n壁纸.jpg 是 1920*1080，需要 1080*1920\n"
       L"请先在图片编辑里调整，再导入一次。"},
  };
  const Stage stage(gallery);
  TestUser user;
  for (const auto& box : boxes) {
    // The steps may refer to the loop's variables, because the call below returns only after the
    // box has been closed.
    user.When(FindMessageBox, [&] {
      gallery.ShowDialog(box.state, FindMessageBox());
      // The sets 2 and 4 list no cancel button, so Enter is used to close the boxes instead of
      // Escape.
      PressKey(VK_RETURN);
    });
    ZoltMessageBox(box.text, L"ririv", box.type);
  }
});

// Shows the picker on its shade with only the colour page. No owner is passed, so colour changes
// are reported to nobody.
const GalleryEntry colourPicker(L"CTransparentDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  TestUser user;
  CTransparentDlg shade;
  shade.SetColorDialog(RGB(242, 160, 138), nullptr, 0, true);
  const auto picker = [&] { return shade.GetContainerDlgNew(); };
  // The picker object exists as soon as the shade has been given its colour, but it gets a window
  // only when the shade opens. The handle is therefore tested before the comparison with the
  // active window.
  user.When([&] { return picker()->m_hWnd && GetActiveWindow() == *picker(); },
            [&] {
              gallery.ShowDialog(L"colour", *picker());
              PressKey(VK_TAB);
              gallery.ShowDialog(L"focus in the bar", *picker());
              PressKey(VK_TAB);
              TypeText(L"300");
              gallery.ShowDialog(L"a warning", *picker(), 120);
              PressKey(VK_ESCAPE);
              PressKey(VK_ESCAPE);
            });
  shade.DoModal();
});

// Shows the file page with a file that is a picture and with one that only has the extension of a
// picture.
const GalleryEntry filePicker(L"… for a picture", [](Gallery& gallery) {
  const Stage stage(gallery);
  const TestFolder folder;
  // The preset file must exist before the picker opens, because the first state shows it as
  // already chosen.
  PictureId(7176).Get().Save(folder / L"日出.png");
  folder.Write(L"文字.png", "no picture");
  // The file is in a folder of its own, so that the list also has a folder to show.
  folder.Write(L"壁纸\\x.png", "");
  TestUser user;
  CTransparentDlg shade;
  shade.SetContainerDlg(1, TRUE, {1080, 1920}, 4096 * 1024, 1, L"bmp", folder / L"日出.png", 2,
                        L"图片文件 (*.bmp;*.jpg;*.png)|*.bmp;*.jpg;*.png||", nullptr, true);
  const auto picker = [&] { return shade.GetContainerDlgNew(); };
  user.When([&] { return picker()->m_hWnd && GetActiveWindow() == *picker(); },
            [&] {
              gallery.ShowDialog(L"picture", *picker());
              // Selects the whole preset name, so that the text typed next replaces it instead of
              // being added to it.
              PressKey('A', kControl);
              TypeText(L"文字.png");
              gallery.ShowDialog(L"no picture", *picker());
              PressKey(VK_ESCAPE);
            });
  shade.DoModal();
});

// Shows the same two pages in both looks of the picker. These pickers open without a shade, so
// each runs its own modal loop.
const GalleryEntry eitherPicker(L"… for either", [](Gallery& gallery) {
  const Stage stage(gallery);
  TestUser user;
  const PictureRequest request{TRUE, {1080, 1920}, 4096 * 1024, 1, L"bmp", L"", L"图片文件|*.bmp;*.jpg;*.png||"};
  CContainerDlgNew newer(2, request, nullptr, true);
  CContainerDlg older(2, request, nullptr, true);
  // The elements of a braced list must have one type, hence the cast of the older picker to its
  // base class.
  for (CContainerDlgNew* picker : {&newer, static_cast<CContainerDlgNew*>(&older)}) {
    const bool isNewer = picker == &newer;
    const auto choose = [=](int tab) { Click(*picker->GetDlgItem(tab), {20, 20}); };
    user.When([=] { return picker->m_hWnd && GetActiveWindow() == *picker; },
              [=, &gallery] {
                // 11001 and 11002 are the ids of the colour tab and the file tab in picker.cpp.
                // The looks start with different pages, so both tabs are clicked instead of
                // relying on the first page.
                choose(11001);
                gallery.ShowDialog(isNewer ? L"colours" : L"CContainerDlg: colours", *picker);
                choose(11002);
                gallery.ShowDialog(isNewer ? L"files" : L"CContainerDlg: files", *picker);
                PressKey(VK_ESCAPE);
              });
    picker->DoModal();
  }
});

const GalleryEntry colourDialog(L"CMyColorDialogInDll", [](Gallery& gallery) {
  const Stage stage(gallery);
  TestUser user;
  // CC_RGBINIT makes the system's dialog start with the given red; without the flag the colour is
  // ignored.
  CMyColorDialogInDll dialog(RGB(255, 0, 0), CC_RGBINIT, nullptr);
  user.When([&] { return dialog.m_hWnd && GetActiveWindow() == dialog; },
            [&] {
              gallery.ShowDialog(L"", dialog);
              PressKey(VK_ESCAPE);
            });
  dialog.DoModal();
});

const GalleryEntry savePreview(L"CExportPicPreviewerDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  TestUser user;
  CImage screen;
  screen.Load(SeaPhoto(540, 960));
  // The dialog draws from the picture's device context, which has to stay valid until DoModal has
  // returned. It is released only after that.
  CExportPicPreviewerDlg dialog(screen.GetDC(), 540, 960, L"湖畔灯火", L"", 0, nullptr);
  user.When([&] { return dialog.m_hWnd && GetActiveWindow() == dialog; },
            [&] {
              gallery.ShowDialog(L"half size", dialog);
              // The click changes the size of the preview, so the two pictures have to be taken
              // before and after it.
              Click(*dialog.GetDlgItem(6030), {10, 10});
              gallery.ShowDialog(L"full size", dialog);
              PressKey(VK_ESCAPE);
            });
  dialog.DoModal();
  screen.ReleaseDC();
});

const GalleryEntry messageDialogs(L"CMessageBoxDialog, CMessageHintDialog", [](Gallery& gallery) {
  const Stage stage(gallery);
  TestUser user;
  CMessageBoxDialog box(L"主题文件保存成功!");
  CMessageHintDialog done(L"账号绑定成功", L"message_hint_success_icon");
  CMessageHintDialog failed(L"用户名或密码不正确", L"message_hint_failure_icon");
  // Pointers to the common base class let one loop open both kinds of dialog. The hints get no
  // stop time and so stay open until Escape; with a time they could close before the picture is
  // taken.
  const std::pair<CDialog*, const wchar_t*> dialogs[] = {{&box, L"box"}, {&done, L"done"}, {&failed, L"failed"}};
  for (const auto& [dialog, state] : dialogs) {
    user.When([=] { return dialog->m_hWnd && GetActiveWindow() == *dialog; },
              [=, &gallery] {
                gallery.ShowDialog(state, *dialog);
                PressKey(VK_ESCAPE);
              });
    dialog->DoModal();
  }
});

const GalleryEntry fileDialog(L"CVQFileDialog", [](Gallery& gallery) {
  const Stage stage(gallery);
  const TestFolder folder;
  // Two files carry the label that is passed to the dialog below. The third is inside a folder,
  // which gives the list a row of another kind.
  for (const wchar_t* name : {L"海边(Quenlo).theme", L"星空(Quenlo).theme", L"旧主题\\x.theme"})
    folder.Write(name, "x");
  TestUser user;
  for (const bool open : {true, false}) {
    CVQFileDialog dialog(open, L"Quenlo", L"theme", folder / L"海边(Quenlo).theme", OFN_HIDEREADONLY,
                         L"Theme File (*.theme)|*.theme||", L"theme", true);
    // The frame that the user sees and activates is the parent of the dialog's own window, so the
    // test waits for the parent and takes its picture.
    user.When([&] { return dialog.m_hWnd && GetActiveWindow() == GetParent(dialog); },
              [&] {
                const HWND window = GetParent(dialog);
                gallery.ShowDialog(open ? L"open" : L"save", window);
                if (open) {
                  // The points are relative to the frame and follow from its present layout: they
                  // have to be measured again if the rows or buttons move.
                  const CPoint row(100, 150), folderUp(35, 58), cancel(570, 363);
                  MoveMouse(window, row);
                  gallery.ShowDialog(L"row under the mouse", window);
                  Click(window, row);
                  MoveMouse(window, cancel);
                  gallery.ShowDialog(L"row with the focus, white button under the mouse", window);
                  PressMouse();
                  gallery.ShowDialog(L"white button pressed", window);
                  // The button is pressed on one place and released on another. That leaves the
                  // focus on the white button without clicking it, so the dialog stays open for
                  // the last picture.
                  MoveMouse(window, folderUp);
                  ReleaseMouse();
                  gallery.ShowDialog(L"white button with the focus, folder up under the mouse", window);
                }
                PressKey(VK_ESCAPE);
              });
    dialog.DoModal();
  }
});

}  // namespace
