// A virtual display with a real mouse and keyboard, for programs as people start them.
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

  void StartWindowManager();  // until then windows have no frames, and stay where they are
  pid_t Start(const std::vector<std::string>& command);
  static bool IsRunning(pid_t program);
  static int WaitForEnd(pid_t program, int milliseconds = kPatience);  // its exit code, -1 when it went on or crashed
  // Looks again and again. False when it takes too long.
  static bool WaitUntil(const std::function<bool()>& condition, int milliseconds = kPatience);

  CRect FindWindow(const std::string& title) const;     // on the screen; empty while none is visible
  void ActivateWindow(const std::string& title) const;  // as its button in a task bar does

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
  std::string Run(std::vector<std::string> command) const;   // to its end, and what it prints

  std::string folder_;   // with the pixels of the screen
  std::string display_;  // ":5"
  std::vector<pid_t> programs_;
};
