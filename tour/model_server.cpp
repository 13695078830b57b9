// model_server FOLDER: serves the phone models of the walk beside what lies there until Enter is pressed, and prints
// the settings that lead the suite to it.
#include <cstdio>

#include "platform/files/path.h"
#include "tour/model_offer.h"

int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "model_server FOLDER\n");
    return 2;
  }
  const CString folder = ToInnerPath(argv[1]);
  OfferModels(folder);
  const StandInServer server(folder);
  std::printf("[url]\n%s\nEnter ends the server.\n", GetServerSettings(server).c_str());
  std::fflush(stdout);
  std::getchar();
}
