// A walk through the real programs with mouse and keyboard. They run from a copy of the program folder that lies in
// build/tour/, where each step leaves its picture, and a line in steps.txt. A walk with a name has a folder of its own
// there.
#pragma once

#include <fstream>

#include "platform/testing/desktop.h"

class Tour : public Desktop {
 public:
  explicit Tour(const std::string& name = {}, CSize screen = {1440, 900});
  const std::string& GetFolder() const { return folder_; }

  // Ends the test when something in it fails; the picture then shows the screen as it was.
  void Step(const std::string& name, const std::function<void()>& work);

  // For use in steps: each throws when things are not as they should be, or do not become so in time.
  static void Expect(bool isTrue, const std::string& what);
  static void WaitFor(const std::string& what, const std::function<bool()>& isThere);
  CRect WaitForWindow(const std::string& title) const;
  static void WaitForSuccess(pid_t program);
  // `work` unrolls a menu. Until this item of it has come, and rests; places are those of the screen.
  void OpenMenu(CPoint item, const std::function<void()>& work) const;

  // From another folder and without a language. Quick: nothing fades.
  pid_t StartLauncher(bool quick = true, const std::vector<std::string>& options = {});
  std::string GetProgramFolder() const;  // of this walk
  void CopyProgramFolder();              // anew; the first start does so, too

  std::vector<uint32_t> GetPixels(const CRect& place) const;  // its pixels, row by row
  size_t CountColours(const CRect& place) const;              // what is plain has few, a picture many

 private:
  const std::string folder_;
  std::ofstream lines_;
  int steps_ = 0;
  bool copied_ = false;
};
