// The stand-in server for use by hand: stand_in_server FOLDER. Prints the settings with which the suite uses it, and
// runs until its input ends.
#include <cstdio>

#include "platform/files/path.h"
#include "platform/net/testing/stand_in_server.h"

int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "stand_in_server FOLDER\n");
    return 2;
  }
  const StandInServer server(ToInnerPath(argv[1]));
  const std::string address = ToUtf8(server.GetAddress());
  std::printf("[url]\nDownloadHost=%s\nInternetCheck=%s\n", address.c_str(), address.c_str());
  std::fflush(stdout);
  while (std::getchar() != EOF) {
  }
}
