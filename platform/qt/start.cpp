#include "platform/qt/start.h"

#include <QApplication>
#include <QLibraryInfo>
#include <QScreen>
#include <QSessionManager>
#include <QStandardPaths>
#include <QTranslator>
#include <algorithm>
#include <cmath>
#include <map>

#include "platform/process/memory.h"
#include "platform/qt/desktop.h"
#include "platform/qt/host.h"
#include "platform/qt/scale.h"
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

// What the desktop tells all programs on Qt, which read it while they start. This one has values of its own meanwhile;
// those that it starts later find the desktop's again.
using Settings = std::map<const char*, QByteArray>;
Settings GetSettings() {
  Settings settings;
  for (const char* name :
       {"QT_ENABLE_HIGHDPI_SCALING", "QT_IM_MODULE", "QT_QPA_PLATFORM", "QT_SCALE_FACTOR", "QT_SCREEN_SCALE_FACTORS"})
    settings[name] = qgetenv(name);
  return settings;
}
void PutBack(const Settings& settings) {
  for (const auto& [name, value] : settings) value.isNull() ? qunsetenv(name) : qputenv(name, value);
}

// How much larger a person wants this program, as for each other one on Qt.
double TakeWantedScale() {
  const double wanted = qgetenv("QT_SCALE_FACTOR").toDouble();
  qunsetenv("QT_SCALE_FACTOR");
  return wanted > 0 && std::isfinite(wanted) ? std::clamp(wanted, 0.5, 4.0) : 1;
}

// What the desktop says in dots per inch, as far as the launcher's window then fits onto the screen. Steps that are
// smaller come from the size of the desktop's letters.
double ScaleOfDesktop() {
  constexpr double kDotsPerInch = 96, kSteps = 4, kWidth = 1031, kHeight = 760;
  const QScreen& screen = *QGuiApplication::primaryScreen();
  const QSize room = screen.availableSize();
  const double wanted = std::round(screen.logicalDotsPerInch() / kDotsPerInch * kSteps);
  const double fitting = std::floor(std::min(room.width() / kWidth, room.height() / kHeight) * kSteps);
  return std::max(1.0, std::min(wanted, fitting) / kSteps);
}

bool UsesFcitx() {
  return qgetenv("XMODIFIERS").contains("fcitx") || QStandardPaths::findExecutable("ibus-daemon").isEmpty();
}

// Qt would scale each screen by itself, and leave gaps between them. Ours is one scale for all (scale.h).
void PrepareQt() {
  tell = qInstallMessageHandler(TellOtherThings);
  qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  qunsetenv("QT_SCREEN_SCALE_FACTORS");
  // Native Wayland keeps from a program where its windows are. Its desktops speak X, too.
  const QByteArray platform = qgetenv("QT_QPA_PLATFORM");
  if (platform.isEmpty() || platform.startsWith("wayland")) qputenv("QT_QPA_PLATFORM", "xcb");
  // On X this name alone leads Qt to an input method. Some desks on Wayland give it only to other programs.
  if (qgetenv("QT_IM_MODULE").isEmpty()) qputenv("QT_IM_MODULE", UsesFcitx() ? "fcitx" : "ibus");
}

// Who logs out is asked about unsaved work as if he had closed each main window. One that stays keeps the session.
// What cannot be minimised, such as the picture at the start, holds no work.
void CloseForLogOut(QSessionManager& session) {
  if (!session.allowsInteraction()) return;
  for (const HWND window : HandlesOf(TopLevelWindows())) {
    const auto wnd = FindWnd(window);
    if (!wnd || !wnd->IsVisible() || !(wnd->style & WS_MINIMIZEBOX)) continue;
    if (wnd->IsMinimized()) ShowWindow(window, SW_RESTORE);
    SetForegroundWindow(wnd->IsDisabled() ? GetLastActivePopup(window) : window);  // a dialog keeps it from closing
    SendMessage(window, WM_SYSCOMMAND, SC_CLOSE);
    if (IsWindowVisible(window)) return session.cancel();
  }
}
}  // namespace

Platform::Platform(int argc, char** argv) {
  KeepFreedMemory();
  const Settings settings = GetSettings();
  PrepareQt();
  const double wanted = TakeWantedScale();
  desktop_ = std::make_unique<Desktop>(argc, argv);
  PutBack(settings);
  if (HasScreen()) SetDesktopScale(wanted * ScaleOfDesktop());
  QApplication::setQuitOnLastWindowClosed(false);
  if (desktop_->texts.load("qtbase_zh_CN", QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
    QApplication::installTranslator(&desktop_->texts);
  QObject::connect(qApp, &QGuiApplication::commitDataRequest, CloseForLogOut);
  OpenDesktop();
  Mailbox& mailbox = *MessageQueue::OfWindows()->mailbox;
  mailbox.wake = WakeDesktop;
  mailbox.beforeSleep = FlushDrawings;
}

Platform::~Platform() {
  for (const HWND window : HandlesOf(TopLevelWindows())) DestroyWindow(window);
  MessageQueue::OfWindows()->mailbox->Close();
}
