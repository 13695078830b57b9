// The web services of the suite on a stand-in server: the account, its uploaded themes, the theme library and the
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
  // The only account.
  static constexpr const char *kUser = "xiaoyu", *kPassword = "a&b=c+d%夜";

  // `icons`: a folder with icon_*.png, of 144 x 144 pixels. They are the online material of every category.
  explicit WebService(const CString& icons = {});
  std::optional<StandInServer::Reply> operator()(const StandInServer::Request& request);

  // The lines of [url] with the addresses of this server.
  static std::string GetSettings(const StandInServer& server);
  // Writes these settings and the suite's web pages into a test's program folder.
  static void FillProgramFolder(const TestFolder& folder, const StandInServer& server);

  // The ids of the themes that are pending, passed and not passed.
  std::vector<int> themes[3];
  std::atomic<bool> hasLibrary = true;  // false: answers like the login page of a hotel's network
  std::atomic<bool> isSilent = false;   // accepts requests without answering them

 private:
  StandInServer::Reply LogIn(const std::string& form);
  std::string ListThemes(const std::string& form) const;
  std::string ListMaterial(const StandInServer::Request& request) const;

  const CString icons_;
  std::mutex lock_;
  int logins_ = 0;
};

}  // namespace controls
