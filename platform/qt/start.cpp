#include "platform/qt/start.h"

#include <QApplication>
#include <QLibraryInfo>
#include <QTranslator>

#include "platform/process/memory.h"
#include "platform/qt/desktop.h"
#include "platform/window/message_queue.h"
#include "platform/window/screen.h"

struct Platform::Desktop {
  Desktop(int argc, char** argv) : argc(argc), application(this->argc, argv) {}
  int argc;
  QApplication application;
  QTranslator texts;  // the few that Qt shows itself
};

namespace {
// Without a screen Qt can neither order windows nor cut them nor grab the mouse, and would say so each time.
QtMessageHandler tell = nullptr;
void TellOtherThings(QtMsgType type, const QMessageLogContext& context, const QString& text) {
  if (!text.startsWith("This plugin does not support")) tell(type, context, text);
}

void PrepareQt() {
  tell = qInstallMessageHandler(TellOtherThings);
  // Coordinates are real pixels, and those of the screen are global.
  qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  qunsetenv("QT_SCALE_FACTOR");
  if (qgetenv("QT_QPA_PLATFORM").isEmpty()) qputenv("QT_QPA_PLATFORM", "xcb");
}
}  // namespace

Platform::Platform(int argc, char** argv) {
  KeepFreedMemory();
  PrepareQt();
  desktop_ = std::make_unique<Desktop>(argc, argv);
  QApplication::setQuitOnLastWindowClosed(false);
  if (desktop_->texts.load("qtbase_zh_CN", QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
    QApplication::installTranslator(&desktop_->texts);
  OpenDesktop();
  Mailbox& mailbox = *MessageQueue::OfWindows()->mailbox;
  mailbox.wake = WakeDesktop;
  mailbox.beforeSleep = FlushDrawings;
}

Platform::~Platform() {
  for (const HWND window : HandlesOf(TopLevelWindows())) DestroyWindow(window);
  MessageQueue::OfWindows()->mailbox->Close();
}
