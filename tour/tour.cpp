/*
 * Gives a walk its folder, its numbered steps and its own copy of the programs, on top of the
 * mouse, keyboard and screen of Desktop. The checks and waits report by throwing; Step catches
 * that, saves the picture and the line, and throws again with its name, so the walk ends there.
 * Waiting rests on polling: windows are found by title, menus and pages by comparing or counting
 * pixels.
 */
#include "tour/tour.h"

#include <chrono>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <utility>

namespace fs = std::filesystem;

Tour::Tour(const std::string& name, CSize screen) : Desktop(screen), folder_(fs::path(TOUR_FOLDER) / name) {
  fs::create_directories(folder_);
  for (const auto& old : fs::directory_iterator(folder_)) {
    if (!old.is_directory()) fs::remove(old);  // keep folders: they belong to other walks
  }
  // Opened after the clearing, which would otherwise delete it.
  lines_.open(fs::path(folder_) / "steps.txt");
}

void Tour::Step(const std::string& name, const std::function<void()>& work) {
  ++steps_;
  const std::string number = (steps_ < 10 ? "0" : "") + std::to_string(steps_);
  const auto begin = std::chrono::steady_clock::now();
  // Takes the time before the picture is saved, so that saving does not count. std::endl writes
  // each line out at once, so the finished steps are on disk even if the test is killed.
  const auto note = [&](const std::string& result) {
    const auto time = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - begin);
    SavePicture(fs::path(folder_) / (number + " " + name + ".png"));
    lines_ << number << " " << name << ": " << result << ", " << time.count() << " ms" << std::endl;
  };
  try {
    work();
  } catch (const std::exception& fault) {
    note(std::string("failed, ") + fault.what());
    throw std::runtime_error("step \"" + name + "\": " + fault.what());
  }
  note("done");
}

void Tour::Expect(bool isTrue, const std::string& what) {
  if (!isTrue) throw std::runtime_error("not so: " + what);
}

void Tour::WaitFor(const std::string& what, const std::function<bool()>& isThere) {
  if (!WaitUntil(isThere, 20000)) throw std::runtime_error("does not come: " + what);
}

CRect Tour::WaitForWindow(const std::string& title) const {
  // A new window may still move: wait until it is found twice at the same place.
  CRect place, before;
  WaitFor("window " + title, [&] {
    // Needs at least two looks: the first compares the new place with an empty one, and a window
    // that moves between looks starts the comparison afresh.
    before = std::exchange(place, FindWindow(title));
    return !place.IsRectEmpty() && place == before;
  });
  return place;
}

void Tour::WaitForSuccess(pid_t program) {
  const int exit_code = WaitForEnd(program, 20000);
  Expect(exit_code == 0, "the program ends with 0, not with " + std::to_string(exit_code));
}

void Tour::OpenMenu(CPoint item, const std::function<void()>& work) const {
  constexpr int kSure = 5;  // equal captures in a row: the menu no longer moves
  const CRect text(item.x - 20, item.y - 8, item.x + 20, item.y + 8);
  const auto before = GetPixels(text);
  work();
  auto seen = before;
  int resting = 0;
  WaitFor("the menu", [&] {
    const auto former = std::exchange(seen, GetPixels(text));
    // Before the menu appears the captures are equal too, so `resting` may already be 5, but
    // `seen` still equals `before`. The first capture with the menu sets it back to 0, and five
    // equal ones must follow.
    resting = seen == former ? resting + 1 : 0;
    return seen != before && resting >= kSure;
  });
}

std::string Tour::GetProgramFolder() const {
  return folder_ + "/主题 套件";
}

void Tour::CopyProgramFolder() {
  // Keeps StartLauncher from copying again, which would discard what a walk has changed in its
  // folder.
  copied_ = true;
  fs::remove_all(GetProgramFolder());
  fs::copy(PROGRAM_FOLDER, GetProgramFolder(), fs::copy_options::recursive);
}

pid_t Tour::StartLauncher(bool quick, const std::vector<std::string>& options) {
  const fs::path suite = GetProgramFolder();
  if (!copied_) CopyProgramFolder();
  std::vector<std::string> command = {"env", "--chdir=/", "LC_ALL=C", quick ? "SUITE_QUICK=1" : "SUITE_QUICK=0"};
  command.push_back(suite / "Tavrix");
  command.insert(command.end(), options.begin(), options.end());
  return Start(command);
}

std::vector<uint32_t> Tour::GetPixels(const CRect& place) const {
  // One capture serves all rows, so they show the same moment. The right and bottom edges are not
  // included, and the area is not clipped here: it must lie on the screen.
  const Pixels screen = Look();
  std::vector<uint32_t> seen;
  for (int y = place.top; y < place.bottom; ++y) {
    seen.insert(seen.end(), screen.Row(y) + place.left, screen.Row(y) + place.right);
  }
  return seen;
}

size_t Tour::CountColours(const CRect& place) const {
  const std::vector<uint32_t> pixels = GetPixels(place);
  return std::set<uint32_t>(pixels.begin(), pixels.end()).size();
}
