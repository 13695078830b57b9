// The web services of the suite, on a stand-in server: the account, its uploaded themes, the theme library and the
// online material.
//
//   WebService service;
//   StandInServer server({}, std::ref(service));
#pragma once

#include <atomic>
#include <mutex>

#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"

namespace controls {

class WebService {
 public:
  // The one account that there is.
  static constexpr const char *kUser = "xiaoyu", *kPassword = "a&b=c+d%夜";

  // The material is what this folder has as icon_*.png, of 144 x 144 pixels, whatever category is asked for.
  explicit WebService(const CString& icons = {});
  std::optional<StandInServer::Reply> operator()(const StandInServer::Request& request);

  // The lines of [url] that lead the suite to it.
  static std::string GetSettings(const StandInServer& server);
  // The same for a test's program folder, with the pages that the suite shows in its windows.
  static void FillProgramFolder(const TestFolder& folder, const StandInServer& server);

  // The numbers of the themes that are pending, passed and not passed.
  std::vector<int> themes[3];
  std::atomic<bool> hasLibrary = true;  // else something in between answers, as the network of a hotel does
  std::atomic<bool> isSilent = false;   // takes all requests, and answers none

 private:
  StandInServer::Reply LogIn(const std::string& form);
  std::string ListThemes(const std::string& form) const;
  std::string ListMaterial(const StandInServer::Request& request) const;

  const CString icons_;
  std::mutex lock_;
  int logins_ = 0;
};

}  // namespace controls
