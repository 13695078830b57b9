// Starts the platform; the calling thread becomes the UI thread. The object must exist until `main` returns.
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
