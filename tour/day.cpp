// A theme designer's day: from the first start to a saved theme.
#include <gtest/gtest.h>
#include <signal.h>
#include <unistd.h>

#include <filesystem>

#include "controls/imageedit/testing/pictures.h"
#include "platform/files/path.h"
#include "tour/session.h"
#include "tour/tour.h"

namespace {

// Points in the launcher's window, from its corner.
const CPoint kTitleBar(560, 80), kClose(1006, 13), kMinimise(966, 13), kMenu(919, 76), kMenuSkins(919, 163);
// These points lie to the right of the window, which is 1031 wide, because the submenu opens
// beyond its edge.
const CPoint kNightSkin(1050, 163), kMorningSkin(1050, 193);
enum ToolButton { kNew, kOpen, kSave, kSaveAs, kPreview };
// The buttons are 90 apart in the order of the enum, so kPreview, the fifth, is at 45 + 4 * 90 =
// 405. A change in the order of the enum moves the clicks.
CPoint At(ToolButton tool) {
  return {45 + 90 * tool, 50};
}
const CPoint kStartNew(350, 440), kStartOpen(680, 440);
const CPoint kIcons(374, 197), kWallpapers(464, 197), kFirstCell(374, 310), kSecondCell(471, 310),
    kTextColour(374, 620);
const CPoint kIvory(296, 327), kGold(271, 301), kConfirm(650, 601);  // on the picker's page for colours
const CRect kMiddle(480, 340, 550, 420), kSheets(320, 140, 1010, 174);
const CRect kStartPage(210, 284, 490, 564), kPhone(40, 204, 277, 628), kFirstCellArea(340, 270, 410, 345);

// Adds to Tour what is special to the launcher's window. The points and areas above count from the
// corner of the window, and On turns them into places on the screen by way of frame_, which must
// therefore be updated whenever the window has moved. Click takes a point in the window, but
// ExpectChange and GetPixels take places on the screen.
class Day : public Tour {
 public:
  CPoint On(CPoint place) const { return frame_.TopLeft() + place; }
  CRect On(CRect place) const { return place + frame_.TopLeft(); }
  void Click(CPoint place) const { Tour::Click(On(place)); }

  void Open(const std::vector<std::string>& options = {}) {
    launcher_ = StartLauncher(true, options);
    frame_ = WaitForWindow("Velmora");
    WaitFor("the start page", [&] { return CountColours(On(kStartPage)) > 1000; });
  }

  // Whether a tool button is enabled: its icon is blue, else grey.
  bool IsLive(ToolButton tool) const {
    // Counts the pixels in a square of 24x24 whose blue is more than 100 above their red: 0x3060F0
    // counts, as 240 is above 48 + 100. More than 30 of the 576 are enough. Behind a dialog the
    // window is dark and no button passes, so the steps also use this to see whether a dialog is
    // open.
    const CPoint middle = On(At(tool));
    const Pixels screen = Look();
    int blue = 0;
    for (int y = middle.y - 12; y < middle.y + 12; ++y) {
      for (int x = middle.x - 12; x < middle.x + 12; ++x) {
        const uint32_t pixel = screen.Row(y)[x];
        if ((pixel & 0xFF) > (pixel >> 16 & 0xFF) + 100) ++blue;
      }
    }
    return blue > 30;
  }

  void RestMouse() const { MoveMouse(On(kTitleBar)); }  // moves it where it changes nothing

  // Runs `work`, and waits until `place` looks different.
  void ExpectChange(const std::string& what, const CRect& place, const std::function<void()>& work) const {
    // The pointer rests at the same place before both looks, so that a highlight under it is not
    // taken for the change. The place must have come to rest before the call, or a late repaint
    // would pass as the change.
    RestMouse();
    const auto before = GetPixels(place);
    work();
    RestMouse();
    WaitFor(what, [&] { return GetPixels(place) != before; });
  }
  std::vector<uint32_t> GetWindowPixels() const {
    RestMouse();
    return GetPixels(On(CRect(0, 0, 1030, 759)));
  }
  void WaitForWindowAs(const std::vector<uint32_t>& before) const {
    WaitFor("the window as it was", [&] { return GetWindowPixels() == before; });
  }
  // Runs `work`, and waits for a dialog in the middle of the window.
  void ExpectDialog(const std::function<void()>& work) const { ExpectChange("a dialog", On(kMiddle), work); }

  // Presses `key` until `condition` holds: it closes the success messages on the way.
  void ConfirmUntil(const std::string& what, const std::function<bool()>& condition,
                    const std::string& key = "Return") const {
    // The key is pressed before the condition is first checked, so it is sent at least once, and
    // again after each failure. This copes with several messages in a row and with one that
    // appears late.
    WaitFor(what, [&] {
      PressKey(key);
      usleep(100'000);
      return condition();
    });
  }

  void PickFile(CPoint cell, const std::string& file) const {
    // The dialog must be visible before the name is typed, or the keys would go to the main
    // window.
    ExpectDialog([&] { Click(cell); });
    ExpectChange("the picture", On(kPhone), [&] {
      Type(file);
      PressKey("Return");
    });
  }
  void PickColour(CPoint colour) const {
    // The phone is recorded before the picker opens. The picker darkens the window, which is a
    // change too, so the work ends only when Save is live again; what differs then is the colour.
    ExpectChange("the new colour", On(kPhone), [&] {
      ExpectDialog([&] { Click(kTextColour); });
      Click(colour);
      Click(kConfirm);
      WaitFor("the window", [&] { return IsLive(kSave); });
    });
  }
  void ChooseSkin(CPoint skin) const {
    OpenMenu(On(kMenuSkins), [&] { Click(kMenu); });
    // The submenu opens when the pointer rests on its entry, without a click.
    OpenMenu(On(skin), [&] { MoveMouse(On(kMenuSkins)); });
    Click(skin);
  }

  // Checks the saved theme with ordinary tools, without our own code.
  void CheckTheme(const std::string& theme, int version, const std::string& colour) {
    const std::string names = GetFolder() + "/package names.txt", wallpaper = GetFolder() + "/wallpaper.png";
    // The checker runs as a process of its own and gets the expected version, wallpaper and
    // colour. It must end with 0 within 20 seconds.
    const pid_t check = Start({CHECK_THEME, theme, std::to_string(version), wallpaper, colour, names});
    Expect(WaitForEnd(check, 20000) == 0, "a phone can read the theme");
  }

  std::string Write(const SharedPixels& picture, const std::string& name) const {
    const CString path = FromUtf8(GetFolder() + "/" + name);
    WritePicture(path, picture, KindOfPictureName(path));
    return GetFolder() + "/" + name;
  }

  pid_t launcher_ = 0;
  // The place where the window is expected after a start. DesignersDay copies it before anything
  // moves, and compares the later starts with it.
  CRect frame_{CPoint(204, 70), CSize(1031, 760)};
};

}  // namespace

TEST(Tour, DesignersDay) {
  // The steps build on each other: each starts with the window, the theme and the recorded pixels
  // that the former ones left, so they cannot be reordered or left out singly.
  Day day;
  const CRect middle = day.frame_;
  const std::string wallpaper = day.Write(controls::SeaPhoto(1080, 1920), "wallpaper.png"),
                    photo = day.Write(controls::SeaPhoto(800, 600), "photo.jpg"),
                    icon = day.Write(controls::TransparentIcon(144), "icon.png"),
                    theme = day.GetFolder() + "/evening(Quenlo).theme";

  day.Step("without a window manager", [&] {
    day.Open();
    day.Drag(day.On(kTitleBar), day.On(kTitleBar) + CPoint(-100, 50));
    Tour::WaitFor("the window at its new place",
                  [&] { return day.FindWindow("Velmora") == middle + CPoint(-100, 50); });
    // The launcher is killed without a chance to clean up, so the next start also has to cope with
    // what such an end leaves behind.
    kill(day.launcher_, SIGKILL);
    day.StartWindowManager();
  });

  Session session;
  day.Step("splash", [&] {
    day.launcher_ = day.StartLauncher(false);
    Tour::WaitFor("its picture", [&] { return day.CountColours(CRect(420, 270, 1020, 630)) > 5000; });
  });

  day.Step("start page", [&] {
    // The window was dragged away in the first step, but a new start must show it in the middle
    // again.
    Tour::WaitFor("the window in the middle", [&] { return day.FindWindow("Velmora") == middle; });
    day.frame_ = middle;
    Tour::WaitFor("the start page", [&] { return day.CountColours(day.On(kStartPage)) > 1000; });
    for (const ToolButton tool : {kNew, kOpen}) Tour::Expect(day.IsLive(tool), "New and Open can be used");
    for (const ToolButton tool : {kSave, kSaveAs, kPreview}) Tour::Expect(!day.IsLive(tool), "the rest is grey");
  });

  day.Step("drag", [&] {
    // With a window manager the place may be off by one pixel in each direction, so a square of
    // 3x3 around the aim is accepted. frame_ is read again in each try, so that the later clicks
    // follow the window to where it really is.
    const CPoint aim = day.On(CPoint(90, 10));
    day.Drag(day.On(kTitleBar), day.On(kTitleBar) + CPoint(90, 10));
    Tour::WaitFor("the window at its new place", [&] {
      day.frame_ = day.FindWindow("Velmora");
      return CRect(aim.x - 1, aim.y - 1, aim.x + 2, aim.y + 2).PtInRect(day.frame_.TopLeft());
    });
  });

  day.Step("second start", [&] {
    day.Click(kMinimise);
    Tour::WaitFor("the empty desktop", [&] { return day.FindWindow("Velmora").IsRectEmpty(); });
    // The second process only has to bring back the minimised window of the first and end within 5
    // seconds; the first must go on running.
    Tour::Expect(Day::WaitForEnd(day.StartLauncher(), 5000) == 0, "the second one ends at once");
    Tour::WaitFor("the start page", [&] { return day.CountColours(day.On(kStartPage)) > 1000; });
    Tour::Expect(Day::IsRunning(day.launcher_), "the first one is still there");
  });

  day.Step("new", [&] {
    day.Click(At(kNew));
    Tour::WaitFor("the editor", [&] { return day.CountColours(day.On(kPhone)) > 3000 && day.IsLive(kSave); });
    for (const ToolButton tool : {kNew, kOpen, kSave, kSaveAs, kPreview})
      Tour::Expect(day.IsLive(tool), "all can be used");
  });

  // --- The theme

  day.Step("click beside a message", [&] {
    day.Click(kWallpapers);
    day.ExpectDialog([&] { day.Click(kFirstCell); });
    day.ExpectDialog([&] {
      day.Type("missing.png");
      day.PressKey("Return");
    });
    day.Click(kPhone.CenterPoint());  // the window is dark by now
    // Both the message and the picker are open, so Escape is repeated until New is live, which it
    // is only when both are gone.
    day.ConfirmUntil(
        "the window without message and picker", [&] { return day.IsLive(kNew); }, "Escape");
  });

  day.Step("wallpaper", [&] {
    day.PickFile(kFirstCell, wallpaper);
    Tour::WaitFor("the window without any editor", [&] { return day.IsLive(kNew); });
  });

  std::vector<uint32_t> phone, cell;
  day.Step("picture editor", [&] {
    day.Click(kIcons);
    // Recorded before the photo is chosen, for the next step, which must see the finished icon
    // both on the phone and in its cell.
    phone = day.GetPixels(day.On(kPhone)), cell = day.GetPixels(day.On(kFirstCellArea));
    day.PickFile(kFirstCell, photo);
    const CRect preview = day.On(CRect(731, 80, 974, 512));
    // The photo of 800x600 leads into the picture editor, while the wallpaper of 1080x1920 above
    // was taken without it.
    Tour::WaitFor("the phone beside the picture", [&] { return day.CountColours(preview) > 3000; });
    day.ExpectChange("the turned picture", preview, [&] { day.Click({96, 664}); });
    const CPoint brightness = day.On(CPoint(880, 574));
    day.ExpectChange("the brighter picture", preview, [&] { day.Drag(brightness, brightness + CPoint(30, 0)); });
  });

  day.Step("icon", [&] {
    day.Click({934, 701});
    Tour::WaitFor("the main window", [&] { return day.IsLive(kNew); });
    day.RestMouse();
    Tour::WaitFor("the icon on the phone", [&] { return day.GetPixels(day.On(kPhone)) != phone; });
    Tour::WaitFor("the icon in its cell", [&] { return day.GetPixels(day.On(kFirstCellArea)) != cell; });
  });

  day.Step("colour", [&] { day.PickColour(kIvory); });

  std::vector<uint32_t> window;
  day.Step("whole theme", [&] {
    // From here on these pixels are the reference for the unchanged theme: the steps for the
    // preview, the first skin and the second start must all come back to them. Only the step with
    // the question records new ones.
    window = day.GetWindowPixels();
    const CRect sheets = day.On(CRect(33, 92, 987, 740));
    day.ExpectChange("the sheet", sheets, [&] { day.Click(At(kPreview)); });
    day.ExpectChange("a larger one", sheets, [&] { day.Click({725, 48}); });
    day.ExpectChange("the other resolution", sheets, [&] { day.Click({300, 50}); });
    // This and the lines above only ask for a change against the sheet before, and do not compare
    // with an earlier one.
    day.ExpectChange("the first resolution", sheets, [&] { day.Click({180, 50}); });
  });
  day.Step("back from the whole theme", [&] {
    day.Click(kClose);
    day.WaitForWindowAs(window);
  });

  day.Step("second skin", [&] {
    phone = day.GetPixels(day.On(kPhone));
    day.ExpectChange("the editor in the other skin", day.On(kSheets), [&] { day.ChooseSkin(kMorningSkin); });
    // The skin may change the window around the phone, but not a pixel of the theme on it.
    Tour::Expect(day.GetPixels(day.On(kPhone)) == phone, "the theme is as it was");
  });
  day.Step("first skin", [&] {
    day.ChooseSkin(kNightSkin);
    day.WaitForWindowAs(window);
  });

  // --- The theme file

  day.Step("started again, by another name of the display", [&] {
    const std::string launcher = day.GetProgramFolder() + "/Tavrix";
    // The shell adds the screen to the display, so :5 becomes :5.0, which is the same display
    // under another name. The second launcher must still find the first one. The path is passed as
    // $0, so it needs no quoting of its own.
    const pid_t second = day.Start({"sh", "-c", "DISPLAY=$DISPLAY.0 exec \"$0\"", launcher});
    Tour::Expect(Day::WaitForEnd(second, 5000) == 0, "the second one ends at once");
    day.WaitForWindowAs(window);  // the editor still shows the whole theme, which is saved next
  });

  day.Step("save as", [&] {
    day.ExpectDialog([&] { day.Click(At(kSaveAs)); });
    day.Type(day.GetFolder() + "/evening");
    day.PressKey("Return");
    // The message darkens the window, so New stops being live when it appears.
    Tour::WaitFor("the message", [&] { return !day.IsLive(kNew); });
  });
  day.Step("saved", [&] {
    day.ConfirmUntil("the window", [&] { return day.IsLive(kNew); });
    // The version grows with each save: 1 here, 2 after the log-out and 3 at the end. The colour
    // is the one picked last before the save.
    day.CheckTheme(theme, 1, "0xffffffe0");
  });

  day.Step("question", [&] {
    // The new colour is a change that is not saved, which is why closing must lead to a question.
    day.PickColour(kGold);
    phone = day.GetPixels(day.On(kPhone));
    window = day.GetWindowPixels();
    day.ExpectDialog([&] { day.PressKey("alt+F4"); });
  });
  day.Step("stay", [&] {
    day.PressKey("Escape");
    day.WaitForWindowAs(window);
  });
  const auto openMenu = [&] { day.OpenMenu(day.On(kMenuSkins), [&] { day.Click(kMenu); }); };
  day.Step("log out while a menu is open", [&] {
    openMenu();
    // The question must come up although a menu is open at that moment.
    day.ExpectDialog([&] { session.LogOut(); });
  });
  day.Step("stay after all", [&] {
    day.PressKey("Escape");
    day.WaitForWindowAs(window);
    Tour::WaitFor("a session that goes on", [&] { return session.GetAnswer() == Session::kCancelled; });
    // The menu must still open after the cancelled log-out. The second click closes it, so that
    // the next step starts without a menu.
    openMenu();
    day.Click(kMenu);
  });
  day.Step("save at the log-out", [&] {
    day.ExpectDialog([&] { session.LogOut(); });
    // Return accepts the question and the messages that follow until the process is gone; then its
    // exit code is checked, so a crash does not pass as an end.
    day.ConfirmUntil("the end", [&] { return !Day::IsRunning(day.launcher_); });
    Tour::WaitForSuccess(day.launcher_);
    Tour::Expect(session.GetAnswer() == Session::kMayEnd, "the desktop may end the session");
    Tour::Expect(std::filesystem::is_empty(day.GetProgramFolder() + "/temp"), "nothing is left in temp");
    day.CheckTheme(theme, 2, "0xffffd700");
  });

  day.Step("open", [&] {
    day.Open({"-session", "1_2"});  // as a desktop does when it restores a session
    day.ExpectDialog([&] { day.Click(kStartOpen); });
    day.Type(theme);
    day.PressKey("Return");
    Tour::WaitFor("the editor", [&] { return day.IsLive(kSave); });
    // The icons come last, because that page was open when the pixels of the phone were recorded.
    for (const CPoint category : {kWallpapers, kIcons}) day.Click(category);
    day.RestMouse();
    Tour::WaitFor("the theme as it was saved", [&] { return day.GetPixels(day.On(kPhone)) == phone; });
  });

  day.Step("save", [&] {
    // The icon is a new change, so that there is something to save. The theme already has a file,
    // so Save leads to the message without asking for a name.
    day.PickFile(kSecondCell, icon);
    day.Click(At(kSave));
    Tour::WaitFor("the message", [&] { return !day.IsLive(kNew); });
    day.ConfirmUntil("the window", [&] { return day.IsLive(kNew); });
  });
  day.Step("close", [&] {
    // Everything is saved, so the launcher must end at once: no key is pressed here to answer a
    // question.
    day.PressKey("alt+F4");
    Tour::WaitForSuccess(day.launcher_);
    day.CheckTheme(theme, 3, "0xffffd700");
  });
}
