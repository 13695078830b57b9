// A walk through the program `picture_editor`. Points and areas are relative to the editor's corner.
#pragma once

#include <unistd.h>

#include <fstream>

#include "platform/picture/codec.h"
#include "tour/tour.h"

inline const CPoint kCanvas(16, 50), kBesideFrame = kCanvas + CPoint(80, 100), kApply(909, 671);
inline const CRect kCanvasArea(16, 50, 659, 593), kPhoneArea(706, 50, 949, 482);

// The editor prints a line for a new result into log.txt, and `redraws_` says how many there
// should be by now. Points are shifted by `corner_`, so Open must come first. Click, Drag and
// GetPixels hide those of Tour, which are not shifted.
class EditorWalk : public Tour {
 public:
  explicit EditorWalk(const std::string& name) : Tour(name), log_(GetFolder() + "/log.txt") { StartWindowManager(); }

  void Open(const SharedPixels& picture, const std::string& name, const std::string& size,
            const std::string& options = {}) {
    const std::string file = Write(picture, name), program = "exec \"" PICTURE_EDITOR "\" " + options;
    // `exec` puts the editor in the shell's place, so `program_` is the editor's own process.
    // `options` and `size` are not quoted and may hold several words. The redirection empties the
    // log, which fits the count of 0 below.
    program_ = Start({"sh", "-c", program + " \"" + file + "\" " + size + " > \"" + log_ + "\""});
    WaitForEditor();
    redraws_ = 0;
    ExpectRedraws(1);
  }
  void WaitForEditor() {
    corner_ = WaitForWindow("图片编辑").TopLeft();
    // The main window is darker behind the editor. Values from 21 to 159 pass, so neither black
    // nor full brightness does.
    WaitFor("the shade", [&] { return Brightness() > 20 && Brightness() < 160; });
  }
  std::string Write(const SharedPixels& picture, const std::string& name) const {
    const std::string file = GetFolder() + "/" + name;
    const CString path = FromUtf8(file.c_str());
    WritePicture(path, picture, KindOfPictureName(path));
    return file;
  }

  CPoint At(CPoint place) const { return corner_ + place; }
  void Click(CPoint place, int button = 1) const { Tour::Click(At(place), button); }
  void Drag(CPoint from, CSize by) const { Tour::Drag(At(from), At(from) + by); }
  void Choose(CPoint item) const {  // chooses an item of the canvas's menu
    Click(kBesideFrame, 3);
    usleep(200'000);
    Click(kBesideFrame + item);
  }
  void TypeFile(const std::string& file) const {
    PressKey("ctrl+a");
    Type(file);
    PressKey("Return");
  }

  // --- Output of the program
  std::vector<std::string> GetPrinted(const std::string& what) const {
    std::vector<std::string> files;
    std::ifstream log(log_);
    // With "redraw", the line "redraw /a/1.png" yields "/a/1.png". The space keeps out longer
    // words with the same beginning.
    for (std::string line; std::getline(log, line);)
      if (line.starts_with(what + " ")) files.push_back(line.substr(what.size() + 1));
    return files;
  }
  // Waits for `count` new results, and checks that no further one follows.
  void ExpectRedraws(size_t count) {
    // After Open the total is 1. ExpectRedraws(1) then waits for 2 lines and fails if a third
    // comes within 0.3 seconds. With 0 it only checks that nothing follows.
    redraws_ += count;
    WaitFor("a new result", [this] { return GetPrinted("redraw").size() >= redraws_; });
    usleep(300'000);
    const size_t seen = GetPrinted("redraw").size();
    Expect(seen == redraws_, std::to_string(redraws_) + " results, not " + std::to_string(seen));
  }
  // Needs at least one printed result, which Open waits for.
  SharedPixels Result() const { return GetFilePicture(FromUtf8(GetPrinted("redraw").back().c_str())); }

  void RestMouse() const {  // moves it where it changes nothing
    MoveMouse(At({400, 20}));
    usleep(200'000);
  }
  std::vector<uint32_t> GetPixels(const CRect& area) const {
    const Pixels screen = Look();
    std::vector<uint32_t> seen;
    for (int y = area.top; y < area.bottom; ++y) {
      // The corner is added to the pointer first, so `left` may be negative, as in Brightness,
      // while the sum stays on the screen.
      const uint32_t* row = screen.Row(corner_.y + y) + corner_.x;
      seen.insert(seen.end(), row + area.left, row + area.right);
    }
    return seen;
  }
  // Runs `work`, and checks that the canvas changes, and whether the phone does.
  void ExpectChange(const std::function<void()>& work, bool onPhone = true) {
    // The mouse rests at the same place for both looks, so a highlight under it does not count as
    // a change.
    RestMouse();
    const auto canvas = GetPixels(kCanvasArea), phone = GetPixels(kPhoneArea);
    work();
    ExpectRedraws(onPhone ? 1 : 0);
    RestMouse();
    WaitFor("another canvas", [&] { return GetPixels(kCanvasArea) != canvas; });
    if (onPhone) return WaitFor("another phone", [&] { return GetPixels(kPhoneArea) != phone; });
    Expect(GetPixels(kPhoneArea) == phone, "the phone stays");
  }

  // The brightness of the main window beside the editor.
  uint32_t Brightness() const { return GetPixels(CRect(-15, 300, -14, 301))[0] & 0xFF; }

  pid_t program_ = 0;

 private:
  const std::string log_;
  CPoint corner_;
  size_t redraws_ = 0;
};
