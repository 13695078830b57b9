// Serves the phone models of the walk until Enter is pressed, and prints the settings that lead the suite to them.
#include <cstdio>
#include <filesystem>

#include "platform/files/path.h"
#include "tour/model_offer.h"

int main() {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "phone models";
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  OfferModels(ToInnerPath(folder.string()));
  const StandInServer server(ToInnerPath(folder.string()));
  std::printf("[url]\n%s\nEnter ends the server.\n", GetServerSettings(server).c_str());
  std::getchar();
  std::filesystem::remove_all(folder);
}
