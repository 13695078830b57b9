// model_server FOLDER: serves the files in FOLDER, the phone models of the walk and the web services, until Enter is
// pressed. Prints the settings with the addresses of this server.
#include <cstdio>

#include "controls/online/testing/web_service.h"
#include "platform/files/path.h"
#include "tour/model_offer.h"

using controls::WebService;

int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "model_server FOLDER\n");
    return 2;
  }
  const CString folder = ToInnerPath(argv[1]);
  WriteModelOffer(folder);
  WebService service(ToInnerPath(ICONS));
  const StandInServer server(folder, std::ref(service));
  std::printf("[url]\n%s%s\nThe web account is %s, its password %s\nEnter ends the server.\n",
              GetServerSettings(server).c_str(), WebService::GetSettings(server).c_str(), WebService::kUser,
              WebService::kPassword);
  std::fflush(stdout);
  std::getchar();
}
