#include "skins/draw/run.h"

#include <QGuiApplication>
#include <cstdio>

#include "skins/draw/fault.h"

namespace draw {

int Run(int argc, char** argv, void (*work)(const QStringList& words)) try {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  // Else Qt warns that the folders of a desktop session are missing.
  qputenv("QT_LOGGING_RULES", "default.warning=false");
  const QGuiApplication application(argc, argv);
  work(application.arguments().mid(1));
  return 0;
} catch (const Fault& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}

}  // namespace draw
