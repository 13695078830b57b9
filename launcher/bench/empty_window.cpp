// The smallest program with a window, the reference for the launcher. A click closes it.
#include <QApplication>
#include <QMouseEvent>
#include <QWidget>

namespace {
class EmptyWindow : public QWidget {
  void mouseReleaseEvent(QMouseEvent*) override { close(); }
};
}  // namespace

int main(int argc, char** argv) {
  QApplication app(argc, argv);
  EmptyWindow window;
  window.setWindowTitle("Velmora");
  window.setFixedSize(1031, 760);
  window.move(204, 70);  // where the launcher's window is
  window.show();
  return QApplication::exec();
}
