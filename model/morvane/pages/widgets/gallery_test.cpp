#include "controls/testing/stage.h"
#include "controls/testing/test_user.h"
#include "model/morvane/pages/widgets/about_dialog.h"
#include "model/morvane/pages/widgets/animated_picture.h"
#include "model/morvane/pages/widgets/check.h"
#include "model/morvane/pages/widgets/font_dialog.h"
#include "model/morvane/pages/widgets/hint.h"
#include "model/morvane/pages/widgets/lcd_dialog.h"
#include "model/morvane/pages/widgets/main_menu_style_dialog.h"
#include "model/morvane/pages/widgets/style_tile.h"
#include "model/morvane/pages/widgets/tab_control.h"
#include "model/morvane/themedata/testing/phone.h"

using controls::Gallery;
using controls::GalleryEntry;

namespace morvane {
namespace {

constexpr DWORD kStyle = WS_CHILD | WS_VISIBLE;

CString GetPhonePicture() {
  return ToInnerPath(PHONE_FOLDER) + L"\\UTFiles\\theme\\picture\\res\\drawable-hdpi\\wallpaper.png";
}

const GalleryEntry animatedPicture(L"CVQPicture2", [](Gallery& gallery) {
  CVQPicture2 picture;
  picture.Create(L"", kStyle, CRect(Gallery::kCard, CSize(100, 120)), &gallery.host());
  picture.LoadPicture(GetPhonePicture());
  gallery.Show(L"own size", picture);
  picture.SetFitInWindow(true);
  picture.Invalidate();
  gallery.Show(L"fits", picture);
});

const GalleryEntry tabs(L"CZoltTabControl", [](Gallery& gallery) {
  CZoltTabControl strip;
  strip.Create(kStyle, CRect(Gallery::kCard, CSize(400, 40)), &gallery.host(), 7);
  for (const wchar_t* title : {L"拨号", L"通话", L"来电"}) strip.AddPage(title, nullptr);
  gallery.Show(L"first tab", strip);
  MoveMouse(strip, strip.GetItemRect(1).CenterPoint());
  gallery.Show(L"mouse on the second", strip);
  gallery.MoveMouseAway();
  strip.Select(2);
  gallery.Show(L"third tab", strip);
});

const GalleryEntry tile(L"CMenuSelectorStc", [](Gallery& gallery) {
  CMenuSelectorStc style;
  style.Create(L"", kStyle, CRect(Gallery::kCard, CSize(10, 10)), &gallery.host());
  style.SetImage(GetPhonePicture());
  gallery.Show(L"another style", style);
  style.SetSelected(true);
  gallery.Show(L"selected", style);
});

const GalleryEntry check(L"CCheck", [](Gallery& gallery) {
  CCheck box;
  box.Create(L"", kStyle | BS_OWNERDRAW, CRect(Gallery::kCard, CSize(16, 16)), &gallery.host(), 7);
  gallery.Show(L"clear", box);
  box.SetOn(1);
  gallery.Show(L"ticked", box);
});

const GalleryEntry hoverButton(L"CXPButton", [](Gallery& gallery) {
  CXPButton button;
  button.Create(L"", kStyle, CRect(Gallery::kCard, CSize(100, 140)), &gallery.host(), 7);
  button.LoadPicture(GetPhonePicture());
  gallery.Show(L"normal", button);
  MoveMouse(button, {5, 5});
  gallery.Show(L"hover", button);
  PressMouse();
  gallery.Show(L"pressed", button);
  gallery.MoveMouseAway();
  ReleaseMouse();
  button.SetFocus();
  gallery.Show(L"focus", button);
});

const GalleryEntry hint(L"CPopupText", [](Gallery& gallery) {
  CWnd page;
  page.CreateEx(0, AfxRegisterWndClass(0), L"", kStyle, CRect(Gallery::kCard, CSize(300, 120)), &gallery.host(), 0);
  CFillerStaticForSmartPhone value;
  value.Create(L"", kStyle | SS_NOTIFY, CRect(10, 10, 80, 44), &page, 7);
  value.SetImage(GetPhonePicture());
  Hover(value);
  gallery.Show(L"stretches", page);
  gallery.MoveMouseAway();
  value.SetNavigationKeyItem(true);
  Hover(value);
  gallery.Show(L"navigation keys", page);
});

const GalleryEntry fontDialog(L"CFontDlg", [](Gallery& gallery) {
  const controls::Stage stage(gallery);
  controls::TestUser user;
  const auto show = [&](const wchar_t* state, int hidden) {
    CFontDlg dialog({{L"0"}, {L"1"}, {L"2"}, {L"3"}}, {}, nullptr, hidden);
    user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
              [&] {
                gallery.ShowDialog(state, dialog);
                PressKey(VK_ESCAPE);
              });
    dialog.DoModal();
  };
  show(L"all", CFontDlg::kNone);
  show(L"without italic", CFontDlg::kItalic);
});

const GalleryEntry lcdDialog(L"CLcdDialog", [](Gallery& gallery) {
  const controls::Stage stage(gallery);
  const TestFolder module;
  SetModuleFolder(module.GetPath());
  std::string phones;
  for (const char* name : {"A1", "A2", "A2 大屏版", "B1", "B2"})
    phones += std::string("<PHONEMODEL model='") + name + "' imgpath='phone.png' filepath='Phone_" + name + "_x.xml'/>";
  module.Write(L"Resource\\VQT\\DataFiles\\ScreenXML.txt",
               "<PHONE><SCREENRESOLUTION><RESOLUTION width='540' height='960'/></SCREENRESOLUTION>"
               "<LCDSIZE width='540' height='960'><MENUSTYLE/>" +
                   phones +
                   "</LCDSIZE>"
                   "<LCDSIZE width='1080' height='1920'><PHONEMODEL model='D1' imgpath='phone.png' filepath='D1.xml'/>"
                   "</LCDSIZE></PHONE>");
  CopyFile(GetPhonePicture(), module.Write(L"Resource\\VQT\\UTFiles\\phone.png", ""), FALSE);
  CScreenManager::LoadPhoneConfig();
  controls::TestUser user;
  CLcdDialog dialog;
  user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
            [&] {
              gallery.ShowDialog(L"two sizes", dialog);
              PressKey(VK_ESCAPE);
            });
  dialog.DoModal();
});

const GalleryEntry styleDialog(L"CChangeMainMenuStyleDlg", [](Gallery& gallery) {
  const controls::Stage stage(gallery);
  controls::TestUser user;
  UseDefaultPhone();
  CQuillonWnd editor(nullptr);
  CChangeMainMenuStyleDlg dialog(editor);
  user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
            [&] {
              gallery.ShowDialog(L"the phone has one style", dialog);
              PressKey(VK_ESCAPE);
            });
  dialog.DoModal();
});

const GalleryEntry aboutDialog(L"CAboutDlg", [](Gallery& gallery) {
  const controls::Stage stage(gallery);
  controls::TestUser user;
  CAboutDlg dialog;
  user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
            [&] {
              gallery.ShowDialog(L"open", dialog);
              PressKey(VK_RETURN);
            });
  dialog.DoModal();
});

}  // namespace
}  // namespace morvane
