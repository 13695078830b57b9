// bare_page ADDRESS: the smallest program with a web page, the reference for the theme library.
#include <unistd.h>

#include <QApplication>
#include <QWebEngineView>

int main(int argc, char** argv) {
  if (geteuid() == 0) qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
  QApplication app(argc, argv);
  QWebEngineView view;
  view.setFixedSize(1031, 760);
  view.move(204, 70);  // where the launcher's window is
  view.load(QUrl(argv[1]));
  view.show();
  return QApplication::exec();
}
