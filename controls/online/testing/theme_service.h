// The web service with the uploaded themes, for tests: three lists with pages of 15 themes.
#pragma once

#include <map>
#include <mutex>

#include "platform/net/testing/stand_in_server.h"

namespace controls {

class ThemeService {
 public:
  // Answers /list and /delete.
  std::optional<StandInServer::Reply> operator()(const StandInServer::Request& request);

  // How many there are pending, passed and not passed.
  int themes[3] = {363, 40, 0};

 private:
  std::string List(int review, int page) const;

  std::mutex lock_;
};

}  // namespace controls
