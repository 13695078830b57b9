// A virtual display with mouse and keyboard, for tests that start real programs.
#pragma once

#include <sys/types.h>

#include <functional>
#include <string>
#include <vector>

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"
#include "platform/testing/patience.h"

class Desktop {
 public:
  explicit Desktop(CSize size = {1440, 900});
  ~Desktop();  // ends everything that was started on it
  Desktop(const Desktop&) = delete;
  Desktop& operator=(const Desktop&) = delete;

  void StartWindowManager();  // until then windows have no frames and cannot be moved
  pid_t Start(const std::vector<std::string>& command);
  static bool IsRunning(pid_t program);
  static int WaitForEnd(pid_t program, int milliseconds = kPatience);  // its exit code; -1 if it crashed or did not end
  // Checks the condition again and again. False if it takes too long.
  static bool WaitUntil(const std::function<bool()>& condition, int milliseconds = kPatience);

  CRect FindWindow(const std::string& title) const;     // its place on the screen; empty if none is visible
  void ActivateWindow(const std::string& title) const;  // like a click on its button in a task bar

  void MoveMouse(POINT place) const;
  void PressMouse(int button = 1) const;  // 1 left, 2 middle, 3 right, 4 wheel up, 5 wheel down
  void ReleaseMouse(int button = 1) const;
  void Click(POINT place, int button = 1) const;
  void DoubleClick(POINT place) const;
  void Drag(POINT from, POINT to) const;
  void Type(const std::string& text) const;
  void PressKey(const std::string& key) const;  // "Return", "ctrl+s", "alt+F4"

  Pixels Look() const;
  bool SavePicture(const std::string& png) const;

 private:
  std::string Tool(std::vector<std::string> command) const;  // xdotool
  std::string Run(std::vector<std::string> command) const;   // runs a command and returns what it prints

  std::string folder_;   // has the file with the pixels of the screen
  std::string display_;  // ":5"
  std::vector<pid_t> programs_;
};
