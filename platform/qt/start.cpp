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
  QTranslator texts;  // translations for the few texts that Qt shows itself
};

namespace {
// Qt's former message handler. Ours drops the warnings that Qt writes without a screen, because it cannot order or
// shape windows or grab the mouse there.
QtMessageHandler formerHandler = nullptr;
void DropScreenWarnings(QtMsgType type, const QMessageLogContext& context, const QString& text) {
  if (!text.startsWith("This plugin does not support")) formerHandler(type, context, text);
}

// The variables that Qt reads while it starts. We replace them for that moment only, so that programs started later
// find the old ones.
using Settings = std::map<const char*, QByteArray>;
Settings GetSettings() {
  Settings settings;
  for (const char* name :
       {"QT_ENABLE_HIGHDPI_SCALING", "QT_IM_MODULE", "QT_QPA_PLATFORM", "QT_SCALE_FACTOR", "QT_SCREEN_SCALE_FACTORS"})
    settings[name] = qgetenv(name);
  return settings;
}
void RestoreSettings(const Settings& settings) {
  for (const auto& [name, value] : settings) value.isNull() ? qunsetenv(name) : qputenv(name, value);
}

// The scale that the user has set for Qt programs. The variable is removed, or Qt would apply it, too.
double TakeWantedScale() {
  const double wanted = qgetenv("QT_SCALE_FACTOR").toDouble();
  qunsetenv("QT_SCALE_FACTOR");
  return wanted > 0 && std::isfinite(wanted) ? std::clamp(wanted, 0.5, 4.0) : 1;
}

// The desktop's scale, rounded to quarters since smaller steps come from its font size. If the launcher's window would
// not fit onto the screen, the scale is smaller, but never below 1.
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

// Sets what Qt reads while it starts.
void PrepareQt() {
  formerHandler = qInstallMessageHandler(DropScreenWarnings);
  // Without Qt's own scaling, which would scale each screen separately and leave gaps between them. We use one scale
  // for all (scale.h).
  qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  qunsetenv("QT_SCREEN_SCALE_FACTORS");
  // On native Wayland a program cannot find out where its windows are, so we use X, which those desktops support, too.
  const QByteArray platform = qgetenv("QT_QPA_PLATFORM");
  if (platform.isEmpty() || platform.startsWith("wayland")) qputenv("QT_QPA_PLATFORM", "xcb");
  // On X, Qt uses an input method only if this variable names it. Some Wayland desktops do not set it for X programs.
  if (qgetenv("QT_IM_MODULE").isEmpty()) qputenv("QT_IM_MODULE", UsesFcitx() ? "fcitx" : "ibus");
}

// At log-out each main window is closed as if by the user, so that it can ask about unsaved work. If one stays open,
// log-out is cancelled. A window without a minimise button, such as the splash, holds no work.
void CloseForLogOut(QSessionManager& session) {
  if (!session.allowsInteraction()) return;
  for (const HWND window : HandlesOf(TopLevelWindows())) {
    const auto wnd = FindWnd(window);
    if (!wnd || !wnd->IsVisible() || !(wnd->style & WS_MINIMIZEBOX)) continue;
    if (wnd->IsMinimized()) ShowWindow(window, SW_RESTORE);
    // An open dialog may keep the window from closing; then the user must see that dialog.
    SetForegroundWindow(GetLastActivePopup(window));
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
  RestoreSettings(settings);
  if (HasScreen()) SetDesktopScale(wanted * ScaleOfDesktop());
  QApplication::setQuitOnLastWindowClosed(false);
  if (desktop_->texts.load("qtbase_zh_CN", QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
    QApplication::installTranslator(&desktop_->texts);
  QObject::connect(qApp, &QGuiApplication::commitDataRequest, CloseForLogOut);
  OpenDesktop();
  Mailbox& mailbox = *MessageQueue::OfWindowThread()->mailbox;
  mailbox.wake = WakeDesktop;
  mailbox.beforeSleep = FlushDrawings;
}

Platform::~Platform() {
  for (const HWND window : HandlesOf(TopLevelWindows())) DestroyWindow(window);
  MessageQueue::OfWindowThread()->mailbox->Close();
}
