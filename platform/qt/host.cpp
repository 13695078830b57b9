/*
 * Connects a window of the program with a Qt widget. In one direction, the widget's handlers turn
 * Qt's events into `InputEvent`s with the window's handle, the modifier keys and places in the
 * program's own pixels, and queue them. In the other, `Host` passes on the window's place, title,
 * icon, shape and opacity, and collects dirty areas until `Flush` paints them. The widget outlives
 * its host for a moment, so `Detach` first takes the window away from it, and painting and
 * measuring check for that.
 */
#include "platform/qt/host.h"

#include <QApplication>
#include <QInputMethod>
#include <QInputMethodEvent>
#include <QPainter>
#include <QScopedValueRollback>
#include <QTextCharFormat>
#include <QTimer>
#include <QWidget>
#include <QWindow>

#include "platform/qt/compose.h"
#include "platform/qt/cursor.h"
#include "platform/qt/keys.h"
#include "platform/qt/scale.h"
#include "platform/window/input.h"
#include "platform/window/input_event.h"
#include "platform/window/screen.h"

namespace {
QRect ToQRect(const RECT& rect) {
  return {rect.left, rect.top, rect.right - rect.left, rect.bottom - rect.top};
}

// 0 for buttons at the side of the mouse.
int ButtonOf(Qt::MouseButton button) {
  switch (button) {
    case Qt::LeftButton:
      return VK_LBUTTON;
    case Qt::RightButton:
      return VK_RBUTTON;
    case Qt::MiddleButton:
      return VK_MBUTTON;
    default:
      return 0;
  }
}

// Converts a position in Qt's text, where a character can take two units.
int CountCharacters(const QString& text, int units) {
  // On Linux a wchar_t holds a whole character. For a text of one emoji and "a", 3 units become 2
  // characters.
  return static_cast<int>(text.left(units).toStdWString().size());
}

// The key that was released last, and the time of its release.
std::pair<int, quint64> released;

// True during `ResetInputMethod`: some input methods then commit the text that they should drop.
bool isResetting = false;

Qt::WindowFlags FlagsOf(const Wnd& wnd) {
  // An owned topmost window becomes a tool tip for Qt, which gets no frame and does not take the
  // keyboard from its owner.
  const bool isDropDown = wnd.owner && wnd.exStyle & WS_EX_TOPMOST;
  const Qt::WindowFlags kind = isDropDown ? Qt::ToolTip : wnd.owner ? Qt::Dialog : Qt::Window;
  // WS_CAPTION consists of two bits, one of which is WS_BORDER. A mere test for non-zero would
  // give a caption to windows that have only a border.
  const bool hasFrame = (wnd.style & WS_CAPTION) == WS_CAPTION;
  return hasFrame ? kind : kind | Qt::FramelessWindowHint;
}
}  // namespace

class Host::Widget : public QWidget {
 public:
  explicit Widget(Wnd& wnd) : wnd_(&wnd) {
    setWindowFlags(FlagsOf(wnd));
    // `ComposeTopLevel` fills the background itself, so Qt does not have to erase it before each
    // painting.
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_NoSystemBackground);
    // Showing a window and activating it are separate steps here; `Activate` does the latter.
    setAttribute(Qt::WA_ShowWithoutActivating);
    setAttribute(Qt::WA_TranslucentBackground, wnd.exStyle & WS_EX_LAYERED);
    // WA_InputMethodEnabled is not set: Qt would also end composing when another program gets the keyboard.
    setMouseTracking(true);
    setFocusPolicy(Qt::StrongFocus);
    settled_.setSingleShot(true);
    // Each move or resize starts the time again. Events at 0, 60 and 120 ms lead to a single
    // kPlaceChanged at about 220 ms.
    settled_.setInterval(100);
    connect(&settled_, &QTimer::timeout, this, [this] { Queue(InputEvent::kPlaceChanged); });
  }

  // After this, painting does nothing and `At` gives an empty event.
  void Detach() { wnd_ = nullptr; }
  // In the window's own pixels, before scaling, and measured from its corner.
  QRegion dirty;

 protected:
  void paintEvent(QPaintEvent* event) override {
    if (!wnd_) return;
    QPainter painter(this);
    // Without scaling, the program's pixels are those of Qt, so exactly the damaged region can be
    // drawn. Otherwise its bounding rectangle is drawn through a scaled picture.
    if (DesktopScale() == 1) return ComposeTopLevel(painter, *wnd_, event->region());
    ComposeScaled(painter, *wnd_, event->rect());
  }

  void mousePressEvent(QMouseEvent* event) override { QueueButton(InputEvent::kPress, *event); }
  void mouseDoubleClickEvent(QMouseEvent* event) override { QueueButton(InputEvent::kDoubleClick, *event); }
  void mouseReleaseEvent(QMouseEvent* event) override { QueueButton(InputEvent::kRelease, *event); }
  void mouseMoveEvent(QMouseEvent* event) override {
    InputEvent input = At(event->position());
    input.kind = InputEvent::kMouseMove;
    input.withoutButton = event->buttons() == Qt::NoButton;
    Queue(std::move(input), event->modifiers());
  }
  void wheelEvent(QWheelEvent* event) override {
    InputEvent input = At(event->position());
    input.kind = InputEvent::kWheel;
    // In eighths of a degree: a usual notch of 15 degrees gives 120, the same as WHEEL_DELTA.
    // Purely sideways scrolling gives 0.
    input.wheel = event->angleDelta().y();
    Queue(std::move(input), event->modifiers());
  }

  // For a held key the desktop keeps sending a release and a press with the same time. Qt marks only some of them as
  // repeats, and some input methods leave out the time, so both are checked.
  void keyPressEvent(QKeyEvent* event) override {
    // If a key is released at 5000 and pressed again at 5000, it is a repeat; pressed at 5040, it
    // is a new press. A time of 0 means that none is known, so it is not compared.
    const bool isAtOnce = event->timestamp() != 0 && released == std::pair(event->key(), event->timestamp());
    Queue(event->isAutoRepeat() || isAtOnce ? InputEvent::kKeyRepeat : InputEvent::kKeyDown, *event);
  }
  void keyReleaseEvent(QKeyEvent* event) override {
    // Stored even for a release that is marked as a repeat, because the press after it may lack
    // the mark.
    released = {event->key(), event->timestamp()};
    if (!event->isAutoRepeat()) Queue(InputEvent::kKeyUp, *event);
  }
  bool focusNextPrevChild(bool) override { return false; }  // otherwise Qt would use the Tab key itself

  void inputMethodEvent(QInputMethodEvent* event) override;
  QVariant inputMethodQuery(Qt::InputMethodQuery query) const override;

  void closeEvent(QCloseEvent* event) override {
    // Otherwise Qt would hide the widget at once. The program decides what to do when it gets
    // kClose.
    event->ignore();
    Queue(InputEvent::kClose);
  }
  // While a window is being moved, outdated places still arrive, so its place is read when it has come to rest.
  void moveEvent(QMoveEvent*) override { settled_.start(); }
  void resizeEvent(QResizeEvent*) override { settled_.start(); }
  void changeEvent(QEvent* event) override {
    // Every change that does not end minimised is reported as kRestored, even one to maximised.
    if (event->type() == QEvent::WindowStateChange)
      Queue(isMinimized() ? InputEvent::kMinimized : InputEvent::kRestored);
    QWidget::changeEvent(event);
  }
  bool event(QEvent* event) override {
    // Entering counts as a move, so that the pointer's place is known before it moves within the
    // window.
    if (event->type() == QEvent::Enter) Queue(InputEvent::kMouseMove, static_cast<QEnterEvent*>(event)->position());
    if (event->type() == QEvent::Leave) Leave();
    // Both cases queue the same kind, without telling which it was.
    if (event->type() == QEvent::WindowActivate || event->type() == QEvent::WindowDeactivate)
      Queue(InputEvent::kActivation);
    return QWidget::event(event);
  }

 private:
  // The other overloads end here.
  void Queue(InputEvent event, Qt::KeyboardModifiers modifiers) {
    event.window = HandleOf(wnd_);
    event.shift = modifiers & Qt::ShiftModifier;
    event.control = modifiers & Qt::ControlModifier;
    event.alt = modifiers & Qt::AltModifier;
    QueueInput(std::move(event));
  }
  // For events that do not carry the modifier keys themselves.
  void Queue(InputEvent::Kind kind) { Queue(InputEvent{kind}, QGuiApplication::keyboardModifiers()); }
  void Queue(InputEvent::Kind kind, QPointF position) {
    InputEvent event = At(position);
    event.kind = kind;
    Queue(std::move(event), QGuiApplication::keyboardModifiers());
  }
  void Leave() {
    InputEvent event{InputEvent::kLeave};
    // Qt's leave event has no position, so the pointer's place on the screen is asked for.
    event.screen = FromDesktop(QCursor::pos());
    Queue(std::move(event), QGuiApplication::keyboardModifiers());
  }
  void QueueButton(InputEvent::Kind kind, const QMouseEvent& mouse) {
    InputEvent event = At(mouse.position());
    event.kind = kind;
    event.key = ButtonOf(mouse.button());
    // Buttons at the side have the key 0 and are dropped.
    if (event.key) Queue(std::move(event), mouse.modifiers());
  }
  void Queue(InputEvent::Kind kind, const QKeyEvent& key) {
    InputEvent event{kind};
    event.key = ToVirtualKey(key.key());
    event.text = key.text().toStdWString();
    Queue(std::move(event), key.modifiers());
  }
  // Measured from the window's corner, which is right even while the desktop is still moving it.
  InputEvent At(QPointF position) const {
    InputEvent event{};
    if (!wnd_) return event;
    // For a window at 100, 50 and a scale of 2, the position 30, 20 becomes 15, 10 in the
    // program's pixels and 115, 60 on the screen.
    event.screen = wnd_->rect.TopLeft() + FromDesktop(position);
    return event;
  }

  // Null after `Detach`.
  Wnd* wnd_;
  QTimer settled_;
};

// Passes on finished text and text still being composed in one event. The caret stands at the end
// of the latter unless an attribute places it.
void Host::Widget::inputMethodEvent(QInputMethodEvent* event) {
  if (isResetting) return;
  const QString& preedit = event->preeditString();
  InputEvent input{InputEvent::kCompose};
  input.text = event->commitString().toStdWString();
  input.preedit = preedit.toStdWString();
  input.caret = static_cast<int>(input.preedit.size());
  for (const auto& attribute : event->attributes()) {
    const int start = CountCharacters(preedit, attribute.start);
    // Both ends are converted, not the length, since the number of characters in a part depends on
    // where it starts.
    const int end = CountCharacters(preedit, attribute.start + attribute.length);
    if (attribute.type == QInputMethodEvent::Cursor) input.caret = start;
    if (attribute.type == QInputMethodEvent::TextFormat && end > start) {
      const auto format = qvariant_cast<QTextFormat>(attribute.value);
      // The last value tells whether the input method gives this part a background of its own.
      input.parts.push_back({start, end - start, format.hasProperty(QTextFormat::BackgroundBrush)});
    }
  }
  Queue(std::move(input), {});
  event->accept();
}

// Answers for the control that has the focus, usually a child that Qt does not know. Whether
// composing is possible must be answered even without a text field, so this comes before the check
// for one.
QVariant Host::Widget::inputMethodQuery(Qt::InputMethodQuery query) const {
  const auto focus = FindWnd(GetFocus());
  const TextInput* text = focus ? focus->textInput : nullptr;
  if (query == Qt::ImEnabled) return text && text->CanCompose();
  if (!text || !wnd_) return {};
  if (query != Qt::ImCursorRectangle && query != Qt::ImAnchorRectangle) return QWidget::inputMethodQuery(query);
  const CPoint origin = focus->ClientOrigin();
  // Leads from the control's client area to the widget. A caret at 5, 3 in a client area at 140,
  // 90 on the screen lies at 45, 43 in a window at 100, 50.
  const CRect caret = text->GetCaretRect() + POINT{origin.x - wnd_->rect.left, origin.y - wnd_->rect.top};
  return QRectF(ToDesktop(ToQRect(caret)));
}

bool HasScreen() {
  // The first answer is kept, so Qt must have started before the first call.
  static const bool hasScreen = QGuiApplication::platformName() != "offscreen";
  return hasScreen;
}

Host::Host(Wnd& wnd) : wnd_(wnd), widget_(new Widget(wnd)) {
  Place();
  UpdateTitle();
  UpdateIcon();
  UpdateShape();
  UpdateOpacity();
  // A new widget would otherwise show Qt's default until the next change of the cursor.
  if (GetCursor()) SetCursor(GetCursor());
  // Creates the native window; before that, windowHandle() is null. The owner's host has done the
  // same in its own constructor, so both handles exist for the link below. The flags and the
  // translucency have to be set earlier, since they shape the native window.
  widget_->winId();
  Host* below = wnd.owner ? FindHost(*wnd.owner) : nullptr;
  if (below) widget_->windowHandle()->setTransientParent(below->widget_->windowHandle());
}

// Deleted later, since Qt may still be delivering an event to the widget.
Host::~Host() {
  // Comes first, because hiding can send events to the widget while the window is already being
  // taken down.
  widget_->Detach();
  widget_->hide();
  widget_->deleteLater();
}

void Host::Show() {
  // Showing paints the whole window anyway, so older dirty areas need no painting of their own.
  widget_->dirty = {};
  widget_->show();
}

void Host::Hide() {
  widget_->hide();
}
void Host::Minimize() {
  widget_->showMinimized();
}
void Host::Restore() {
  widget_->showNormal();
}
void Host::Place() {
  // Scaled from width and height, not from the edges, so that rounding cannot change the size when the window moves.
  const CRect& rect = wnd_.rect;
  const QRect place(ToDesktop(rect.left), ToDesktop(rect.top), ToDesktop(rect.Width()), ToDesktop(rect.Height()));
  // Comes before setGeometry, which keeps to the widget's size limits: with the former fixed size
  // still in force, a new size would have no effect.
  if (!(wnd_.style & WS_THICKFRAME)) widget_->setFixedSize(place.size());  // else it could be maximised
  widget_->setGeometry(place);
}
CRect Host::DesktopPlace() const {
  return FromDesktop(widget_->geometry());
}
void Host::Raise() {
  widget_->raise();
}
void Host::Activate() {
  Raise();
  widget_->activateWindow();
}
bool Host::IsActive() const {
  return widget_->isActiveWindow();
}
// Hands the drag over to the desktop; false if the platform cannot do this.
bool Host::StartMove() {
  return widget_->windowHandle()->startSystemMove();
}
void Host::CaptureMouse(bool on) {
  if (on)
    widget_->grabMouse();
  else if (QWidget::mouseGrabber() == widget_)
    widget_->releaseMouse();
}

void Host::UpdateTitle() {
  // A window without a title takes that of its nearest owner that has one.
  const Wnd* named = &wnd_;
  while (named->text.IsEmpty() && named->owner) named = named->owner;
  widget_->setWindowTitle(QString::fromStdWString(named->text));
}
void Host::UpdateIcon() {
  widget_->setWindowIcon(FindIcon(wnd_.icon));
}
void Host::UpdateShape() {
  if (wnd_.shape)
    widget_->setMask(ToDesktop(ToQRegion(*wnd_.shape)));
  else
    widget_->clearMask();
}
void Host::UpdateOpacity(double share) {
  // `share` reduces the window's own alpha further: 0.5 with an alpha of 128 gives about 0.25.
  widget_->setWindowOpacity(share * wnd_.alpha / 255);
}
void Host::SetCursor(HCURSOR cursor) {
  widget_->setCursor(FindCursor(cursor));
}
void Host::UpdateInputMethod() {
  QGuiApplication::inputMethod()->update(Qt::ImQueryAll);
}
void Host::ResetInputMethod() {
  // The input method may send its event during reset(), so the mark must be set before. It is put
  // back on leaving, even after an exception.
  const QScopedValueRollback resetting(isResetting, true);
  QGuiApplication::inputMethod()->reset();
}

void Host::AddDirty(const RECT& screen) {
  // For a window at 100, 50, a rectangle from 110, 60 to 130, 70 becomes one at 10, 10 with a size
  // of 20 by 10. Parts outside the window are cut off.
  const QRect rect = ToQRect(screen).translated(-wnd_.rect.left, -wnd_.rect.top);
  widget_->dirty += rect & QRect(0, 0, wnd_.rect.Width(), wnd_.rect.Height());
}

void Host::Flush() {
  // Emptied before painting, since repaint() paints at once: an area that is added meanwhile is
  // kept for the next call.
  const QRegion dirty = std::exchange(widget_->dirty, {});
  if (dirty.isEmpty()) return;
  if (DesktopScale() == 1) return widget_->repaint(dirty);
  // Scaled pixels blend with their neighbours, so these are drawn again, too.
  widget_->repaint(ToDesktop(dirty.boundingRect().adjusted(-1, -1, 1, 1)));
}

QWidget* Host::GetWidget() const {
  return widget_;
}
