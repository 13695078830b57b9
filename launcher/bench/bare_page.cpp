// The least that a program with a web page does: the reference for the theme library. bare_page ADDRESS
#include <unistd.h>

#include <QApplication>
#include <QWebEngineView>

int main(int argc, char** argv) {
  if (geteuid() == 0) qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
  QApplication app(argc, argv);
  QWebEngineView view;
  view.setFixedSize(1031, 760);
  view.move(204, 70);  // where the launcher stands
  view.load(QUrl(argv[1]));
  view.show();
  return QApplication::exec();
}
