// A walk through the real programs with mouse and keyboard. They run from a copy of the program folder in build/tour/.
// Each step writes a picture and a line of steps.txt there. A walk with a name has its own folder in build/tour/.
#pragma once

#include <fstream>

#include "platform/testing/desktop.h"

class Tour : public Desktop {
 public:
  explicit Tour(const std::string& name = {}, CSize screen = {1440, 900});
  const std::string& GetFolder() const { return folder_; }

  // Runs `work`, and saves a picture of the screen, also after a failure, which ends the test.
  void Step(const std::string& name, const std::function<void()>& work);

  // For use in steps: each one throws if the condition is false, or does not become true in time.
  static void Expect(bool isTrue, const std::string& what);
  static void WaitFor(const std::string& what, const std::function<bool()>& isThere);
  CRect WaitForWindow(const std::string& title) const;
  static void WaitForSuccess(pid_t program);
  // Runs `work`, which opens a menu, and waits until `item` (a point on the screen) is drawn and no longer moves.
  void OpenMenu(CPoint item, const std::function<void()>& work) const;

  // Starts the launcher in the folder / and with LC_ALL=C: it must depend on neither. `quick`: without splash and
  // fading.
  pid_t StartLauncher(bool quick = true, const std::vector<std::string>& options = {});
  std::string GetProgramFolder() const;  // the copy of this walk
  void CopyProgramFolder();              // replaces the copy; the first StartLauncher also creates it

  std::vector<uint32_t> GetPixels(const CRect& place) const;  // of an area on the screen, row by row
  size_t CountColours(const CRect& place) const;              // an empty area has few colours, a picture many

 private:
  const std::string folder_;
  std::ofstream lines_;
  int steps_ = 0;
  bool copied_ = false;
};
