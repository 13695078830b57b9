#include "launcher/app.h"

int main(int argc, char** argv) {
  tavrix::CTavrixApp app;
  return AfxWinMain(argc, argv);
}
