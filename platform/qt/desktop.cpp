#include "platform/qt/desktop.h"

#include <QGuiApplication>
#include <QPainter>
#include <QScreen>
#include <QThread>
#include <QTimer>
#include <QWidget>
#include <atomic>

#include "platform/gdi/surface.h"
#include "platform/qt/compose.h"
#include "platform/qt/host.h"
#include "platform/qt/scale.h"
#include "platform/window/message_queue.h"
#include "platform/window/screen.h"

using std::chrono::milliseconds;

namespace {
// The depth of Qt's event loops when our own loop called Qt; any deeper loop is not ours. -1 while Qt is not called.
int ownLevel = -1;
std::atomic<bool> wakeIsPosted = false;

// Receives wake-ups, one at a time, and dispatches our messages while a loop of Qt runs.
class Pump : public QObject {
 public:
  Pump() {
    timer_.setSingleShot(true);
    timer_.setTimerType(Qt::PreciseTimer);
    connect(&timer_, &QTimer::timeout, this, [this] { Serve(); });
  }
  void WakeAt(Mailbox::Clock::time_point time) {
    if (time == Mailbox::kNever) return timer_.stop();
    const auto rest = std::chrono::ceil<milliseconds>(time - Mailbox::Clock::now());
    timer_.start(std::max(milliseconds(0), rest));
  }
  // No exception may pass through Qt: it is kept here, and `ProcessEvents` throws it again.
  std::exception_ptr TakeFailure() { return std::exchange(failure_, nullptr); }

 protected:
  bool event(QEvent* event) override {
    if (event->type() != QEvent::User) return QObject::event(event);
    wakeIsPosted = false;
    Serve();
    return true;
  }

 private:
  void Serve() {
    if (QThread::currentThread()->loopLevel() <= ownLevel) return;
    try {
      WakeAt(DispatchWaitingMessages());
    } catch (...) {
      failure_ = std::current_exception();
    }
  }
  QTimer timer_;
  std::exception_ptr failure_;
};
Pump* pump = nullptr;  // never destroyed: threads may outlive `main`

void ProcessEvents(QEventLoop::ProcessEventsFlags flags) {
  const int outer = std::exchange(ownLevel, QThread::currentThread()->loopLevel());
  QCoreApplication::processEvents(flags);
  // Qt does this by itself only in its own main loop, which never runs here.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  ownLevel = outer;
  if (const auto failure = pump->TakeFailure()) std::rethrow_exception(failure);
}

// Draws `area` of the desktop, each part taken from the screen that shows it.
void DrawScreens(QPainter& painter, const RECT& area) {
  const QRect wanted = ToDesktop(QRect(area.left, area.top, area.right - area.left, area.bottom - area.top));
  painter.scale(1 / DesktopScale(), 1 / DesktopScale());
  for (QScreen* screen : QGuiApplication::screens()) {
    const QPoint corner = screen->geometry().topLeft();
    const QRect part = wanted & screen->geometry(), inside = part.translated(-corner);
    if (part.isEmpty()) continue;
    const QPixmap seen = screen->grabWindow(0, inside.x(), inside.y(), inside.width(), inside.height());
    painter.drawPixmap(part.topLeft() - wanted.topLeft(), seen);
  }
}

// On Wayland a program sees only a black screen. There, and without a screen, only our own windows can be read.
bool CanSeeScreen() {
  return HasScreen() && qEnvironmentVariableIsEmpty("WAYLAND_DISPLAY");
}

class ScreenSurface : public Surface {
 public:
  using Surface::Surface;
  void Read(const RECT& area, Surface& into) const override {
    FlushDrawings();
    into = Surface(area.right - area.left, area.bottom - area.top);
    QImage image = WrapSurface(into);
    QPainter painter(&image);
    if (CanSeeScreen())
      DrawScreens(painter, area);
    else
      ComposeScreen(painter, area);
  }
};

// The screen with the active window; if another program is active, the one with our topmost window.
const QScreen& CurrentScreen() {
  const auto active = FindWnd(GetActiveWindow());
  if (const Host* host = active ? FindHost(*active) : nullptr) return *host->GetWidget()->screen();
  for (const Wnd* wnd : TopLevelWindows())
    if (wnd->host && wnd->IsVisible()) return *wnd->host->GetWidget()->screen();
  return *QGuiApplication::primaryScreen();
}
}  // namespace

void OpenDesktop() {
  pump = new Pump;
}

void PollDesktop() {
  ProcessEvents(QEventLoop::AllEvents);
}

void WaitForDesktop(Mailbox::Clock::time_point until) {
  pump->WakeAt(until);
  ProcessEvents(QEventLoop::WaitForMoreEvents);
}

void WakeDesktop() {
  if (pump && !wakeIsPosted.exchange(true)) QCoreApplication::postEvent(pump, new QEvent(QEvent::User));
}

void WakeForeignLoop() {
  if (ownLevel < 0) WakeDesktop();
}

CRect GetScreenRect() {
  return FromDesktop(QGuiApplication::primaryScreen()->virtualGeometry());
}

CRect GetWorkArea() {
  return FromDesktop(CurrentScreen().availableGeometry());
}

HDC GetScreenDC() {
  static std::shared_ptr<Surface> screen;
  const CRect rect = GetScreenRect();
  if (!screen || screen->Width() != rect.right || screen->Height() != rect.bottom)
    screen = std::make_shared<ScreenSurface>(rect.right, rect.bottom);
  return CreateSurfaceDC(screen, {}, nullptr);
}
