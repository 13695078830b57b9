// Starts the platform on this thread, which from now on is the one that has the windows. Lives as long as `main`.
#pragma once

#include <memory>

class Platform {
 public:
  Platform(int argc, char** argv);
  ~Platform();
  Platform(const Platform&) = delete;
  Platform& operator=(const Platform&) = delete;

 private:
  struct Desktop;
  std::unique_ptr<Desktop> desktop_;
};
