/*
 * Creates the application object that AfxWinMain needs, then runs it.
 */
#include "updater/app.h"

int main(int argc, char** argv) {
  pellor::CPellorApp app;
  return AfxWinMain(argc, argv);
}
