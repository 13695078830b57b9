// How long a designer waits: from a click until the window no longer changes.
#include <algorithm>
#include <filesystem>

#include "controls/imageedit/testing/pictures.h"
#include "launcher/bench/screen.h"
#include "platform/files/files.h"
#include "platform/testing/bench.h"
#include "platform/testing/folder.h"

namespace {

// At multiplies these values by 90 pixels, so their order has to be that of the buttons from left
// to right: kNew is 0 and lies at x 45, kSaveAs is 3 and lies at 45 + 270 = 315.
enum ToolButton { kNew, kOpen, kSave, kSaveAs };
CPoint At(ToolButton tool) {
  return kCorner + CPoint(45 + 90 * tool, 50);
}
const CPoint kWallpapers = kCorner + CPoint(464, 197), kFirstCell = kCorner + CPoint(374, 310);
const CPoint kNextScreen = kCorner + CPoint(302, 410), kLastScreen = kCorner + CPoint(12, 410);
const CPoint kBrightness = kCorner + CPoint(880, 574);  // in the picture editor

double WaitForFile(const std::string& what, const std::string& path) {  // types the path into an open file dialog
  TheDesktop().Type(path);
  // Only Return is handed to Wait; the path is typed by then, so its length does not count in the
  // value.
  return Wait(what, [] { TheDesktop().PressKey("Return"); });
}

// All measured values; the benchmark shows their median.
struct Waits {
  std::vector<double> start, emptyWindow, newTheme, open, pictureEditor, release, phone, memoryBefore, memoryAfter;
  std::vector<double> memoryBeforeSave, memoryAfterSave;
};

class Days {
 public:
  // MakeFiles has to come first, because SpendOne opens the photo and the theme whose paths it
  // sets. It also starts the launcher once itself, so `start` gets four values and `emptyWindow`
  // three.
  Days() {
    MakeFiles();
    for (int day = 0; day < 3; ++day) SpendOne();
  }
  const Waits& GetWaits() const { return waits_; }

 private:
  std::string Write(const SharedPixels& picture, const wchar_t* name) const {
    WritePicture(folder_ / name, picture, KindOfPictureName(name));
    return ToMachinePath(folder_ / name);
  }

  // The launcher itself makes and saves the large theme, driven by the same clicks as in SpendOne.
  // Of these steps only the start and the memory around the save are recorded.
  void MakeFiles() {
    photo_ = Write(controls::SeaPhoto(4000, 3000), L"photo.jpg");
    const std::string wallpaper = Write(controls::SeaPhoto(1080, 1920), L"wallpaper.png");
    theme_ = ToMachinePath(folder_ / L"large");
    const pid_t program = Start();
    WaitAfterClick("the editor", At(kNew));
    WaitAfterClick("the wallpapers", kWallpapers);
    for (int cell = 0; cell < 2; ++cell) {
      WaitAfterClick("the picker", kFirstCell + CPoint(97 * cell, 0));
      WaitForFile("the new wallpaper", wallpaper);
    }
    waits_.memoryBeforeSave.push_back(ResidentMegabytes(program));
    WaitAfterClick("the question for a file", At(kSaveAs));
    WaitForFile("the end of saving", theme_);
    // What was typed is only the first part of the name. From here on theme_ is the path of the
    // saved file, which SpendOne types when it opens the theme.
    theme_ += "(Quenlo).theme";
    WaitFor("the theme's file", [&] { return std::filesystem::exists(theme_); });
    Wait("the end of the message", [] { TheDesktop().PressKey("Return"); });
    waits_.memoryAfterSave.push_back(ResidentMegabytes(program));
    Close(program);
  }

  pid_t Start() {
    pid_t program = 0;
    // Wait gives back the time, so the process id comes out through the captured variable.
    waits_.start.push_back(Wait("the start page", [&] { program = TheDesktop().Start(Launcher()); }));
    return program;
  }

  void SpendOne() {
    pid_t program = 0;
    waits_.emptyWindow.push_back(Wait("the empty window", [&] { program = TheDesktop().Start(EmptyWindow()); }));
    Close(program);
    program = Start();
    waits_.newTheme.push_back(WaitAfterClick("the editor", At(kNew)));
    // Next and last take turns, which gives six values a day and 18 in all.
    for (const CPoint strip : {kNextScreen, kLastScreen, kNextScreen, kLastScreen, kNextScreen, kLastScreen})
      waits_.phone.push_back(WaitAfterClick("another screen", strip));
    WaitAfterClick("the wallpapers", kWallpapers);
    // Taken with the wallpapers on the screen and no picker opened yet. The second value follows
    // once the picture editor is closed again, so the two differ by what choosing and editing a
    // picture leaves behind.
    waits_.memoryBefore.push_back(ResidentMegabytes(program));
    WaitAfterClick("the picker", kFirstCell);
    waits_.pictureEditor.push_back(WaitForFile("the picture editor", photo_));
    // A drag has to begin where the last one left the slider, so MoveSlider returns its end: 0 to
    // 30, 30 to 15, 15 to 30 and so on. The target differs from the start each time, so there is
    // always a change to wait for.
    for (int i = 0, from = 0; i < 10; ++i) from = MoveSlider(from, i % 2 ? 15 : 30);
    Wait("the end of the picture editor", [] { TheDesktop().PressKey("Escape"); });
    waits_.memoryAfter.push_back(ResidentMegabytes(program));
    WaitAfterClick("the question for a theme", At(kOpen));
    waits_.open.push_back(WaitForFile("the large theme", theme_));
    Close(program);
  }

  int MoveSlider(int from, int to) {
    TheDesktop().MoveMouse(kBrightness + CPoint(from, 0));
    TheDesktop().PressMouse();
    TheDesktop().MoveMouse(kBrightness + CPoint(to, 0));
    // The pause comes before Wait, so neither it nor the drag counts: the value begins with the
    // release of the button.
    usleep(300'000);
    waits_.release.push_back(Wait("the brighter picture", [] { TheDesktop().ReleaseMouse(); }));
    return to;
  }

  const TestFolder folder_;
  std::string photo_, theme_;
  Waits waits_;
};

const Waits& TheWaits() {
  // The days are spent on the first call, which therefore takes as long as the whole scenario;
  // later calls read the same values.
  static const Days days;
  return days.GetWaits();
}

// Takes a copy, so sorting leaves the recorded order alone. Needs at least one value. With an even
// number it gives the upper of the two middle ones: of four starts the third smallest, values[2].
double Median(std::vector<double> values) {
  std::ranges::sort(values);
  return values[values.size() / 2];
}

BenchFigure Figure(const char* name, const char* unit, std::vector<double> Waits::*ours, const char* referenceName,
                   std::vector<double> Waits::*reference) {
  // Nothing is measured while the table below is built: the inner function only keeps the pointer
  // to the member, by value because the parameter is gone by then, and asks TheWaits when the
  // benchmark calls it.
  const auto figure = [](std::vector<double> Waits::*values) { return [=] { return Median(TheWaits().*values); }; };
  return {name, unit, figure(ours), referenceName, figure(reference)};
}
const BenchFigure figures[] = {
    Figure("day: start page", "ms", &Waits::start, "an empty Qt window", &Waits::emptyWindow),
    Figure("day: New, until phone and cells are there", "ms", &Waits::newTheme, "another screen", &Waits::phone),
    Figure("day: Open a large theme", "ms", &Waits::open, "New", &Waits::newTheme),
    Figure("day: picture editor, 12 megapixels", "ms", &Waits::pictureEditor, "New", &Waits::newTheme),
    Figure("day: slider, until the phone shows it (100)", "ms", &Waits::release, "another screen", &Waits::phone),
    Figure("day: memory after ten, editor closed (+60)", "MB", &Waits::memoryAfter, "before", &Waits::memoryBefore),
    Figure("day: memory after a save (+60)", "MB", &Waits::memoryAfterSave, "before", &Waits::memoryBeforeSave),
};

}  // namespace
