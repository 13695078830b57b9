// make_phone TABLES FOLDER: draws the default phone and writes its documents below FOLDER, the module's Resource/VQT.

#include <QDir>
#include <QGuiApplication>
#include <cstdio>

#include "model/morvane/default_phone/maker/documents.h"
#include "model/morvane/default_phone/maker/pictures.h"
#include "skins/draw/fault.h"

int main(int argc, char** argv) try {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QGuiApplication application(argc, argv);
  const QString tables = application.arguments().at(1), folder = application.arguments().at(2);

  const phone::Phone phone(tables);
  QDir(folder + "/UTFiles").removeRecursively();  // a save packs all files in this folder, so old pictures must go
  phone::WritePictures(phone, tables + "/drawings", folder + "/UTFiles");
  phone::WriteStylePictures(tables + "/drawings", folder + "/DataFiles");
  phone::WriteDocuments(phone, folder);
  return 0;
} catch (const draw::Fault& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
