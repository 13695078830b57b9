#include "skins/draw/run.h"

#include <QGuiApplication>
#include <cstdio>

#include "skins/draw/fault.h"

namespace draw {

int Run(int argc, char** argv, void (*work)(const QStringList& words)) try {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("QT_LOGGING_RULES", "default.warning=false");  // it would miss the folders of a desktop session
  const QGuiApplication application(argc, argv);
  work(application.arguments().mid(1));
  return 0;
} catch (const Fault& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}

}  // namespace draw
