/*
 * Plays the part of the desktop for tests: it builds Qt events for mouse, keyboard and input
 * method, sends them to the widget of the receiving window, and reads back what windows draw. Most
 * input functions end with `Settle`, so the messages they cause are handled before they return,
 * unless the call comes from inside a handler. Position, pressed buttons and the entered window
 * are shared by all mouse functions and outlast each call, so a test that presses a button must
 * also release it.
 */
#include "platform/testing/driver.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QTextCharFormat>
#include <QWidget>
#include <algorithm>
#include <chrono>
#include <climits>
#include <functional>
#include <span>

#include "platform/classes/app.h"
#include "platform/qt/compose.h"
#include "platform/qt/host.h"
#include "platform/qt/keys.h"
#include "platform/window/input.h"
#include "platform/window/input_event.h"
#include "platform/window/screen.h"

namespace {
// Above 0 inside a handler: then the running loop handles the messages.
int dispatching = 0;
void Settle() {
  if (dispatching == 0) PumpMessages();
}

// In screen coordinates; outside the screen's corner until the first MoveMouse.
POINT mouse{-1, -1};
// The window that got the last mouse event. It is a handle, not a pointer, since a handler may
// destroy the window; FindWnd then finds nothing.
HWND entered = nullptr;
Qt::MouseButtons buttons;

// The first match wins, so the order of TopLevelWindows decides between windows that overlap. A
// shape is relative to the window's corner, and a point outside it falls through to the next
// window.
Wnd* TopLevelAt(POINT screen) {
  for (Wnd* wnd : TopLevelWindows()) {
    const POINT inside{screen.x - wnd->rect.left, screen.y - wnd->rect.top};
    if (wnd->host && wnd->IsShown() && wnd->rect.PtInRect(screen) && (!wnd->shape || wnd->shape->Contains(inside)))
      return wnd;
  }
  return nullptr;
}

// While a button is pressed or the mouse is captured, the desktop sends everything to the same window.
Wnd* MouseReceiver() {
  if (const auto grabbing = FindWnd(entered); grabbing && (buttons || GetCapture())) return grabbing.get();
  return TopLevelAt(mouse);
}

Qt::MouseButton ToQt(int button) {
  return button == VK_RBUTTON ? Qt::RightButton : button == VK_MBUTTON ? Qt::MiddleButton : Qt::LeftButton;
}

void SendMouse(QEvent::Type type, Qt::MouseButton button) {
  const Wnd* wnd = MouseReceiver();
  if (!wnd) return;
  entered = wnd->handle;
  const QPointF inside(mouse.x - wnd->rect.left, mouse.y - wnd->rect.top);
  QMouseEvent event(type, inside, QPointF(mouse.x, mouse.y), button, buttons, {});
  QApplication::sendEvent(wnd->host->GetWidget(), &event);
}

// This goes straight into the input queue and not through a Qt event.
void Leave(HWND window) {
  InputEvent event{InputEvent::kLeave};
  event.window = window;
  event.screen = mouse;
  QueueInput(std::move(event));
}

// Null if no window is active or it has no host; keys are then dropped without an error.
QWidget* KeyReceiver() {
  const auto active = FindWnd(GetActiveWindow());
  const Host* host = active ? FindHost(*active) : nullptr;
  return host ? host->GetWidget() : nullptr;
}

void SendKey(QEvent::Type type, int key, Qt::KeyboardModifiers modifiers, const QString& text, bool isMarked = false,
             quint64 time = 0) {
  QWidget* receiver = KeyReceiver();
  if (!receiver) return;
  QKeyEvent event(type, key, modifiers, text, isMarked);
  event.setTimestamp(time);
  QApplication::sendEvent(receiver, &event);
}
// Press and release are queued together: the press may open a box, which ignores a key that is still down.
void SendKey(int key, Qt::KeyboardModifiers modifiers, const QString& text) {
  SendKey(QEvent::KeyPress, key, modifiers, text);
  SendKey(QEvent::KeyRelease, key, modifiers, text);
  Settle();
}

void SendComposed(QInputMethodEvent& event) {
  if (QWidget* receiver = KeyReceiver()) QApplication::sendEvent(receiver, &event);
  Settle();
}

// A counter and not a flag, since a handler may run a loop of its own that dispatches further
// messages.
void Dispatch(MSG& message) {
  ++dispatching;
  AfxHandleMessage(&message);
  --dispatching;
}
}  // namespace

void PumpMessages() {
  MSG message;
  while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) {
    // PeekMessage has removed the message, so it is posted again for the loop that has to end.
    // Going on here would fetch it again and again.
    if (message.message == WM_QUIT) return PostQuitMessage(static_cast<int>(message.wParam));
    Dispatch(message);
  }
}

bool PumpUntil(const std::function<bool()>& condition, int milliseconds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(milliseconds);
  // GetMessage waits while the queue is empty. This timer wakes it every 10 milliseconds, so that
  // the condition and the deadline are checked even if nothing else happens.
  const UINT_PTR alarm = SetTimer(nullptr, 0, 10, [](HWND, UINT, UINT_PTR, DWORD) {});
  MSG message;
  bool isDone = condition();
  while (!isDone && std::chrono::steady_clock::now() < end && GetMessage(&message)) {
    Dispatch(message);
    isDone = condition();
  }
  KillTimer(nullptr, alarm);
  return isDone;
}

void MoveMouse(POINT screen) {
  mouse = screen;
  // During a drag or a capture this is still the old window, so leaving its area sends no kLeave.
  // Otherwise kLeave is queued before the move is sent to the new window.
  const Wnd* now = MouseReceiver();
  if (entered && HandleOf(now) != entered) Leave(entered);
  entered = HandleOf(now);
  SendMouse(QEvent::MouseMove, Qt::NoButton);
  Settle();
}

void MoveMouse(HWND window, POINT client) {
  ClientToScreen(window, &client);
  MoveMouse(client);
}

void PressMouse(int button) {
  // Set before sending, so that the event contains the button and goes to the entered window, even
  // if another one has opened above it.
  buttons |= ToQt(button);
  SendMouse(QEvent::MouseButtonPress, ToQt(button));
  Settle();
}

void ReleaseMouse(int button) {
  SendMouse(QEvent::MouseButtonRelease, ToQt(button));
  // Removed only after sending: a release outside the window still reaches the one where the
  // button was pressed.
  buttons &= ~Qt::MouseButtons(ToQt(button));
  Settle();
}

void Click(HWND window, POINT client, int button) {
  MoveMouse(window, client);
  PressMouse(button);
  ReleaseMouse(button);
}

// Qt replaces the second press by a double click, so the order is press, release, double click,
// release.
void DoubleClick(HWND window, POINT client) {
  Click(window, client);
  SendMouse(QEvent::MouseButtonDblClick, Qt::LeftButton);
  Settle();
  ReleaseMouse();
}

void TurnWheel(double notches) {
  const Wnd* wnd = MouseReceiver();
  if (!wnd) return;
  const QPointF inside(mouse.x - wnd->rect.left, mouse.y - wnd->rect.top);
  // Half a notch gives 60, as finer wheels report it.
  const QPoint turned(0, static_cast<int>(notches * WHEEL_DELTA));
  QWheelEvent event(inside, QPointF(mouse.x, mouse.y), {}, turned, buttons, {}, Qt::NoScrollPhase, false);
  QApplication::sendEvent(wnd->host->GetWidget(), &event);
  Settle();
}

void PressKey(UINT virtualKey, unsigned modifiers) {
  Qt::KeyboardModifiers held;
  if (modifiers & kShift) held |= Qt::ShiftModifier;
  if (modifiers & kControl) held |= Qt::ControlModifier;
  if (modifiers & kAlt) held |= Qt::AltModifier;
  QString text;
  const bool isControlKey =
      virtualKey == VK_BACK || virtualKey == VK_TAB || virtualKey == VK_RETURN || virtualKey == VK_ESCAPE;
  const bool isDigit = virtualKey >= '0' && virtualKey <= '9';
  // Letters without Ctrl carry no text here; TypeText sends them with it.
  if (isControlKey || isDigit || virtualKey == VK_SPACE) text = QChar(virtualKey);
  // Ctrl with a letter gives a control character: 'C' - 'A' + 1 = 3.
  if (modifiers & kControl && virtualKey >= 'A' && virtualKey <= 'Z') text = QChar(virtualKey - 'A' + 1);
  SendKey(ToQtKey(static_cast<int>(virtualKey)), held, text);
}

// The desktop releases the key and presses it again in the same moment. Qt marks only some of these presses.
void HoldKey(UINT virtualKey) {
  static quint64 time = 0;
  const int key = ToQtKey(static_cast<int>(virtualKey));
  const QString text = QChar(virtualKey);
  SendKey(QEvent::KeyPress, key, {}, text);
  Settle();
  for (const bool isMarked : {false, true}) {
    // The first round has no mark, only the same time for release and press, such as 1. The second
    // has the mark but no time. A handler must recognise a held key by either. The counter is
    // static, so a later call does not reuse a time.
    const quint64 moment = isMarked ? 0 : ++time;  // some input methods leave it out
    SendKey(QEvent::KeyRelease, key, {}, text, isMarked, moment);
    SendKey(QEvent::KeyPress, key, {}, text, isMarked, moment);
    Settle();
  }
  // The real release, with neither mark nor shared time.
  SendKey(QEvent::KeyRelease, key, {}, text);
  Settle();
}

void TypeText(const wchar_t* text) {
  // Key codes of letters are those of the capitals: "a" is sent as key 65 with the text "a". Shift
  // is not reported for capitals.
  for (; *text; ++text) SendKey(towupper(static_cast<wint_t>(*text)), {}, QString::fromWCharArray(text, 1));
}

// Each call replaces the text composed so far. CommitText ends it, since its event has no preedit
// text.
void ComposeText(const wchar_t* preedit) {
  const QString text = QString::fromWCharArray(preedit);
  QTextCharFormat underlined;
  underlined.setFontUnderline(true);
  QInputMethodEvent event(text, {{QInputMethodEvent::TextFormat, 0, static_cast<int>(text.size()), underlined}});
  SendComposed(event);
}

void CommitText(const wchar_t* text) {
  QInputMethodEvent event;
  event.setCommitString(QString::fromWCharArray(text));
  SendComposed(event);
}

CRect InputMethodCaret() {
  const QWidget* receiver = KeyReceiver();
  if (!receiver || !receiver->inputMethodQuery(Qt::ImEnabled).toBool()) return {};
  const QRect caret = receiver->inputMethodQuery(Qt::ImCursorRectangle).toRect();
  // QRect's right and bottom are the last pixels inside, CRect's the first outside: a caret at 5
  // with a width of 2 has right() 6 and becomes 5 to 7.
  return {caret.left(), caret.top(), caret.right() + 1, caret.bottom() + 1};
}

void CloseByDesktop(HWND window) {
  // The widget gets a close event, as from the button in a window's frame.
  if (const auto wnd = FindWnd(window); wnd && wnd->host) wnd->host->GetWidget()->close();
  Settle();
}

void ActivateByDesktop(HWND window) {
  if (const auto wnd = FindWnd(window); wnd && wnd->host) wnd->host->GetWidget()->activateWindow();
  Settle();
}

Surface Look(HWND window) {
  // The other Look cuts this down to the size of the window.
  return Look(window, CRect(0, 0, INT_MAX, INT_MAX));
}

Surface Look(HWND window, const CRect& wanted) {
  // Called directly and not through Settle, so waiting messages are handled even inside a handler.
  PumpMessages();
  const auto wnd = FindWnd(window);
  if (!wnd) return {0, 0};
  const CRect part = wanted & CRect(CPoint(0, 0), wnd->rect.Size());
  Surface pixels(part.Width(), part.Height());
  Host* host = FindHost(wnd->TopLevel());
  if (!host || part.IsRectEmpty()) return pixels;
  // Only the top-level window has a widget to grab, so the part of a child window is moved to
  // screen coordinates and then to those of that widget.
  const CPoint corner = wnd->ScreenOrigin() + part.TopLeft();
  const QPoint origin = host->GetWidget()->geometry().topLeft();
  const QRect seen(corner.x - origin.x(), corner.y - origin.y(), pixels.Width(), pixels.Height());
  QImage image = WrapSurface(pixels);
  // The image draws into the memory of `pixels`. `grab` renders the widget itself, so other
  // windows above it are not seen.
  QPainter(&image).drawPixmap(0, 0, host->GetWidget()->grab(seen));
  return pixels;
}

COLORREF LookAt(HWND window, int x, int y) {
  const Surface pixel = Look(window, CRect(x, y, x + 1, y + 1));
  // The point lies outside the window, or the window is gone.
  if (pixel.Width() == 0) return CLR_INVALID;
  const uint32_t word = pixel.Row(0)[0];
  // Surfaces keep red in the higher bits, COLORREF in the lowest: 0xFF102030 becomes 0x00302010.
  return RGB(word >> 16 & 0xFF, word >> 8 & 0xFF, word & 0xFF);
}

void SavePicture(HWND window, const std::string& file) {
  Surface pixels = Look(window);
  const std::span words(pixels.Row(0), size_t{1} * pixels.Width() * pixels.Height());
  // Looks for two neighbours that differ. The span runs over all rows as one block, so it relies
  // on rows without gaps. An empty picture also counts as one colour.
  const bool isOneColour = std::ranges::adjacent_find(words, std::not_equal_to()) == words.end();
  EXPECT_FALSE(isOneColour) << file << ": there is nothing to see";
  EXPECT_TRUE(WrapSurface(pixels).save(QString::fromStdString(file), "png")) << file << " cannot be written";
}
