#include "platform/qt/desktop.h"

#include <QApplication>
#include <QPainter>
#include <QScreen>
#include <QThread>
#include <QTimer>
#include <atomic>

#include "platform/gdi/surface.h"
#include "platform/qt/compose.h"
#include "platform/qt/host.h"
#include "platform/qt/start.h"
#include "platform/window/message_queue.h"
#include "platform/window/screen.h"

using std::chrono::milliseconds;

namespace {
// Depth of Qt's event loops when our own loop called it; any deeper loop is a foreign one. None runs: -1.
int ownLevel = -1;
std::atomic<bool> wakeIsPosted = false;

// Receives wake-ups, one at a time.
class Pump : public QObject {
 public:
  Pump() {
    timer.setSingleShot(true);
    timer.setTimerType(Qt::PreciseTimer);
    connect(&timer, &QTimer::timeout, this, [this] { Serve(); });
  }
  bool event(QEvent* event) override {
    if (event->type() != QEvent::User) return QObject::event(event);
    wakeIsPosted = false;
    Serve();
    return true;
  }
  QTimer timer;

 private:
  void Serve() {
    if (QThread::currentThread()->loopLevel() <= ownLevel) return;
    // Nothing may be thrown through Qt.
    try {
      const auto next = DispatchWaitingMessages();
      if (next != Mailbox::kNever) Start(next);
    } catch (...) {
      failure = std::current_exception();
    }
  }

 public:
  void Start(Mailbox::Clock::time_point until) {
    const auto rest = std::chrono::ceil<milliseconds>(until - Mailbox::Clock::now());
    timer.start(std::max(milliseconds(0), rest));
  }
  std::exception_ptr failure;
};
Pump* pump = nullptr;

void ProcessEvents(QEventLoop::ProcessEventsFlags flags) {
  const int outer = std::exchange(ownLevel, QThread::currentThread()->loopLevel());
  QCoreApplication::processEvents(flags);
  // Qt does this by itself only in its own main loop, which never runs here.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  ownLevel = outer;
  if (pump->failure) std::rethrow_exception(std::exchange(pump->failure, nullptr));
}

class ScreenSurface : public Surface {
 public:
  using Surface::Surface;
  void Read(const RECT& area, Surface& into) const override {
    FlushDrawings();
    into = Surface(area.right - area.left, area.bottom - area.top);
    QImage image = WrapSurface(into);
    QPainter painter(&image);
    QPixmap seen;
    if (HasScreen())
      seen = QGuiApplication::primaryScreen()->grabWindow(0, area.left, area.top, image.width(), image.height());
    if (!seen.isNull())
      painter.drawPixmap(0, 0, seen);
    else
      ComposeScreen(painter, area);
  }
};
}  // namespace

struct Platform::Desktop {
  Desktop(int argc, char** argv) : argc(argc), application(this->argc, argv) {}
  int argc;
  QApplication application;
  Pump pump;
};

static void PrepareQt() {
  // Coordinates are real pixels, and those of the screen are global.
  qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  qunsetenv("QT_SCALE_FACTOR");
  if (qgetenv("QT_QPA_PLATFORM").isEmpty()) qputenv("QT_QPA_PLATFORM", "xcb");
}

Platform::Platform(int argc, char** argv) {
  PrepareQt();
  desktop_ = std::make_unique<Desktop>(argc, argv);
  pump = &desktop_->pump;
  QApplication::setQuitOnLastWindowClosed(false);
  const auto& mailbox = MessageQueue::OfWindows()->mailbox;
  mailbox->wake = WakeDesktop;
  mailbox->beforeSleep = FlushDrawings;
}

Platform::~Platform() {
  for (const HWND window : HandlesOf(TopLevelWindows())) DestroyWindow(window);
  const auto& mailbox = MessageQueue::OfWindows()->mailbox;
  mailbox->Close();
  pump = nullptr;
}

void PollDesktop() {
  ProcessEvents(QEventLoop::AllEvents);
}

void WaitForDesktop(Mailbox::Clock::time_point until) {
  if (until == Mailbox::kNever)
    pump->timer.stop();
  else
    pump->Start(until);
  ProcessEvents(QEventLoop::WaitForMoreEvents);
}

void WakeDesktop() {
  if (pump && !wakeIsPosted.exchange(true)) QCoreApplication::postEvent(pump, new QEvent(QEvent::User));
}

void WakeForeignLoop() {
  if (ownLevel < 0) WakeDesktop();
}

CRect GetScreenRect() {
  const QRect rect = QGuiApplication::primaryScreen()->geometry();
  return {rect.left(), rect.top(), rect.right() + 1, rect.bottom() + 1};
}

CRect GetWorkArea() {
  const QRect rect = QGuiApplication::primaryScreen()->availableGeometry();
  return {rect.left(), rect.top(), rect.right() + 1, rect.bottom() + 1};
}

HDC GetScreenDC() {
  static std::shared_ptr<Surface> screen;
  const CRect rect = GetScreenRect();
  if (!screen || screen->Width() != rect.Width() || screen->Height() != rect.Height())
    screen = std::make_shared<ScreenSurface>(rect.Width(), rect.Height());
  return CreateSurfaceDC(screen, {}, nullptr);
}
