/*
 * Runs one web page in Qt WebEngine behind the `WebPage` interface. `EnginePage` joins two
 * objects: `Page` decides what the document may do and where it may go, and `View` lays it out and
 * signals new pictures. Input arrives as calls, becomes Qt events and goes to the view's focus
 * proxy. Pictures, finished loads and clicks are announced through the listener that all three
 * objects share, and the owner then fetches the picture with `Draw`. The engine must be prepared
 * before the first page is made, which `CreateWebPage` sees to.
 */
#include "platform/web/page.h"

#include <unistd.h>

#include <QApplication>
#include <QInputMethodEvent>
#include <QJsonDocument>
#include <QJsonObject>
#include <QLoggingCategory>
#include <QMouseEvent>
#include <QOpenGLContext>
#include <QPainter>
#include <QPointer>
#include <QQuickWindow>
#include <QWebEngineNewWindowRequest>
#include <QWebEnginePage>
#include <QWebEngineProfile>
#include <QWebEngineScript>
#include <QWebEngineScriptCollection>
#include <QWebEngineSettings>
#include <QWebEngineView>
#include <QWindow>

#include "platform/files/path.h"
#include "platform/gdi/context.h"
#include "platform/process/process.h"
#include "platform/qt/compose.h"
#include "platform/qt/keys.h"
#include "platform/qt/scale.h"
#include "platform/web/web_window.h"

// Qt's public headers do not declare these two functions, so they are declared here by hand.
Q_GUI_EXPORT void qt_gl_set_global_share_context(QOpenGLContext*);
Q_GUI_EXPORT QOpenGLContext* qt_gl_global_share_context();

namespace {

// The literal is in two parts because "c" is a hexadecimal digit: written as one, the escape would
// swallow it and read `\x01c`.
const QString kClickMark =
    "\x01"
    "click";

// Reports each click by a call of `prompt`, which `javaScriptPrompt` intercepts.
const QString kListener = R"(
(() => {
  const report = kind => event => {
    const element = event.target.closest && event.target.closest('[id],[class],[data-id]');
    if (!element) return;
    prompt('\u0001click', JSON.stringify({id: element.id, className: element.getAttribute('class') || '',
                                          text: element.textContent, data: {...element.dataset}, kind}));
  };
  document.addEventListener('click', report(0), true);
  document.addEventListener('dblclick', report(1), true);
  document.addEventListener('contextmenu', report(2), true);
})())";
// Prevents dragging and colour pickers, which would open windows of Qt.
const QString kGuard = R"(
addEventListener('dragstart', event => event.preventDefault(), true);
addEventListener('click', event => event.composedPath()[0].type === 'color' && event.preventDefault(), true);)";

// A `wchar_t` has 32 bits here and a `QChar` 16, so a character above U+FFFF becomes two units.
// Positions in the text must be converted, too; see `ShowPreedit`.
QString ToQt(const CString& text) {
  return QString::fromStdWString(text);
}
CString FromQt(const QString& text) {
  return text.toStdWString();
}

// Without a graphics card, OpenGL would create the main window anew and slow down all its painting. So the engine draws
// in memory; the OpenGL context that it needs does not have to work.
void PrepareEngine() {
  // The initialiser of a static variable runs once, so the first page prepares the engine and
  // later ones skip it.
  static const bool prepared = [] {
    if (geteuid() == 0) qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");  // root cannot use the sandbox
    QLoggingCategory::setFilterRules("qt.webenginecontext=false");    // hides a message about the engine's start
    QQuickWindow::setSceneGraphBackend("software");
    if (!qt_gl_global_share_context()) qt_gl_set_global_share_context(new QOpenGLContext);
    return true;
  }();
  static_cast<void>(prepared);
}

bool IsWebAddress(const QUrl& url) {
  return url.scheme() == "http" || url.scheme() == "https";
}

// A page that shows no message boxes, opens no files and grants no rights.
class Page : public QWebEnginePage {
 public:
  explicit Page(WebPage::Listener& listener) : listener_(listener) {
    connect(this, &QWebEnginePage::newWindowRequested, this, [](QWebEngineNewWindowRequest& request) {
      // The request is never given a page, so no new window arises here. A link that the user
      // clicked goes to the browser, fully encoded; a window that a script opens by itself is
      // dropped.
      if (request.isUserInitiated() && IsWebAddress(request.requestedUrl()))
        OpenWebAddress(FromQt(request.requestedUrl().toString(QUrl::FullyEncoded)), [] {});
    });
    connect(this, &QWebEnginePage::featurePermissionRequested, this, [this](const QUrl& origin, Feature feature) {
      setFeaturePermission(origin, feature, PermissionDeniedByUser);
    });
  }

  void Open(const QUrl& address) {
    // Stored before `setUrl`, because `acceptNavigationRequest` compares the new address with it
    // and would refuse the page otherwise.
    address_ = address;
    setUrl(address);
  }

 protected:
  // Links of a page in the program folder do not work; those of a web page lead only to web pages.
  bool acceptNavigationRequest(const QUrl& url, NavigationType, bool isMainFrame) override {
    if (url == address_) return true;
    // For a page of the program folder this is false, so it can load nothing but its own address.
    // The main frame of a web page may go to http and https; its inner frames may also use schemes
    // such as `about:` or `data:`, but not `file:`.
    return !address_.isLocalFile() && (IsWebAddress(url) || (!isMainFrame && !url.isLocalFile()));
  }
  bool javaScriptPrompt(const QUrl&, const QString& text, const QString& value, QString*) override {
    // A web page can call `prompt` with the same mark, so the mark counts only while the opened
    // address is a local file.
    if (text == kClickMark && address_.isLocalFile()) NotifyClick(QJsonDocument::fromJson(value.toUtf8()).object());
    // Refusing makes `prompt` return null in the script, without a box.
    return false;
  }
  void javaScriptAlert(const QUrl&, const QString&) override {}
  bool javaScriptConfirm(const QUrl&, const QString&) override { return false; }
  void javaScriptConsoleMessage(JavaScriptConsoleMessageLevel, const QString&, int, const QString&) override {}
  // An empty list means that the user chose nothing.
  QStringList chooseFiles(FileSelectionMode, const QStringList&, const QStringList&) override { return {}; }

 private:
  // A missing field becomes an empty text, and a missing kind becomes 0, a single click. The keys
  // of `data` come from `dataset`, so "data-name" arrives as "name".
  void NotifyClick(const QJsonObject& object) {
    PageClick click{FromQt(object["id"].toString()), FromQt(object["className"].toString()),
                    FromQt(object["text"].toString())};
    const QJsonObject data = object["data"].toObject();
    for (auto each = data.begin(); each != data.end(); ++each)
      click.data[FromQt(each.key())] = FromQt(each.value().toString());
    // The numbers 0, 1 and 2 that `kListener` passes to `report` must keep the order of
    // `PageClick::Kind`.
    click.kind = static_cast<PageClick::Kind>(object["kind"].toInt());
    listener_.NotePageClick(std::move(click));
  }

  WebPage::Listener& listener_;
  // What `Open` was given last. Redirects and followed links do not change it, so a web page stays
  // one for the checks above.
  QUrl address_;
};

// Never shown itself: `Draw` copies its picture into the window that shows the page.
class View : public QWebEngineView {
 public:
  explicit View(WebPage::Listener& listener) : listener_(listener) {
    // Qt then treats the view as visible, so the page runs and draws, but no window appears on the
    // screen.
    setAttribute(Qt::WA_DontShowOnScreen);
    setAttribute(Qt::WA_ShowWithoutActivating);
    setContextMenuPolicy(Qt::PreventContextMenu);
  }

 protected:
  // Paint events are ignored, since drawing the picture causes them, too.
  bool event(QEvent* event) override {
    // Only notes the picture; the base class must still get the event to do the update itself.
    if (event->type() == QEvent::UpdateRequest) listener_.NotePageDrawn();
    return QWebEngineView::event(event);
  }

 private:
  WebPage::Listener& listener_;
};

Qt::KeyboardModifiers Modifiers() {
  Qt::KeyboardModifiers modifiers;
  // `GetKeyState` sets the highest bit of its 16-bit result while the key is down, which makes it
  // negative.
  modifiers.setFlag(Qt::ShiftModifier, GetKeyState(VK_SHIFT) < 0);
  modifiers.setFlag(Qt::ControlModifier, GetKeyState(VK_CONTROL) < 0);
  modifiers.setFlag(Qt::AltModifier, GetKeyState(VK_MENU) < 0);
  return modifiers;
}

class EnginePage : public WebPage {
 public:
  explicit EnginePage(Listener& listener) : listener_(listener), page_(listener), view_(listener) {
    view_.setPage(&page_);
    QWebEngineSettings& settings = *page_.settings();
    settings.setAttribute(QWebEngineSettings::LocalContentCanAccessRemoteUrls, false);
    settings.setAttribute(QWebEngineSettings::ErrorPageEnabled, false);
    settings.setAttribute(QWebEngineSettings::ShowScrollBars, false);
    settings.setAttribute(QWebEngineSettings::PdfViewerEnabled, false);
    settings.setAttribute(QWebEngineSettings::NavigateOnDropEnabled, false);
    // Otherwise a link such as "mailto:" could start a program of the desktop.
    settings.setUnknownUrlSchemePolicy(QWebEngineSettings::DisallowUnknownUrlSchemes);
    Insert("guard", kGuard);
    // The view is the context of the connection: it is destroyed before the page, and from then on
    // `Finish` is no longer called.
    QObject::connect(&page_, &QWebEnginePage::loadFinished, &view_, [this](bool succeeded) { Finish(succeeded); });
  }
  ~EnginePage() override { view_.hide(); }

  void Open(const CString& address) override { page_.Open(QUrl(ToQt(address))); }
  void OpenFile(const CString& path) override {
    // Has to precede the load, since the script is run when a document is created. `Insert`
    // replaces the former copy, so a second file on the same page does not report its clicks
    // twice.
    Insert("clicks", kListener);
    page_.Open(QUrl::fromLocalFile(QString::fromStdString(ToMachinePath(path))));
  }

  // Works in two ways: the inserted script styles documents that are still to come, and the direct
  // call restyles the present one. Assigning the whole list of adopted sheets replaces the style
  // set before instead of adding to it.
  void SetStyle(const CString& css) override {
    const CString script = L"(() => { const style = new CSSStyleSheet; style.replaceSync(" + ToScriptText(css) +
                           L"); document.adoptedStyleSheets = [style]; })()";
    Insert("style", ToQt(script));
    page_.runJavaScript(ToQt(script));
  }
  void RunScript(const CString& script, std::function<void(const CString&)> answer) override {
    // An answer can still arrive while the page is being destroyed. The view is gone by then, so
    // `living` is null and the caller's function is not called.
    page_.runJavaScript(ToQt(script), [living = QPointer(&view_), answer = std::move(answer)](const QVariant& value) {
      if (living) answer(FromQt(value.toString()));
    });
  }

  void Show(bool show) override { view_.setVisible(show); }
  void Place(const CRect& screen) override {
    view_.setGeometry(ToDesktop(screen.left), ToDesktop(screen.top), screen.Width(), screen.Height());
  }
  void Draw(HDC dc) override;

  void SendMouse(const Mouse& mouse) override;
  void SendKey(int key, const CString& text, bool down) override {
    QKeyEvent event(down ? QEvent::KeyPress : QEvent::KeyRelease, ToQtKey(key), Modifiers(), ToQt(text));
    Send(event);
  }
  void SetFocused(bool focused) override {
    QFocusEvent event(focused ? QEvent::FocusIn : QEvent::FocusOut, Qt::OtherFocusReason);
    Send(event);
  }
  void SendText(const CString& text) override {
    QInputMethodEvent event;
    event.setCommitString(ToQt(text));
    Send(event);
  }
  bool CanCompose() const override {
    // Composing is refused without a focus proxy, without an editable field and in a field with
    // hidden text, such as a password.
    const QWidget* target = view_.focusProxy();
    return target && target->inputMethodQuery(Qt::ImEnabled).toBool() &&
           !(target->inputMethodQuery(Qt::ImHints).toInt() & Qt::ImhHiddenText);
  }
  void ShowPreedit(const CString& text, int caret) override {
    // `caret` counts characters, Qt counts 16-bit units. With one character above U+FFFF before
    // it, caret 1 becomes 2. The length 1 of the attribute makes the caret visible; 0 would hide
    // it.
    const int units = static_cast<int>(ToQt(text.Left(caret)).size());
    QInputMethodEvent event(ToQt(text), {{QInputMethodEvent::Cursor, units, 1, {}}});
    Send(event);
  }
  CRect GetCaretRect() const override {
    const QWidget* target = view_.focusProxy();
    const QRect caret = target ? target->inputMethodQuery(Qt::ImCursorRectangle).toRect() : QRect();
    // `QRect::right()` is one less than the edge: for left 5 and width 1 it is 5, but the result
    // needs 6. Without a target all four values are 0, an empty rectangle.
    return {caret.left(), caret.top(), caret.left() + caret.width(), caret.top() + caret.height()};
  }
  const wchar_t* GetCursor() const override {
    // Null until the view has a native window; the arrow serves until then.
    const QWindow* window = view_.windowHandle();
    const Qt::CursorShape shape = window ? window->cursor().shape() : Qt::ArrowCursor;
    return shape == Qt::PointingHandCursor ? IDC_HAND : shape == Qt::IBeamCursor ? IDC_IBEAM : IDC_ARROW;
  }

 private:
  // Adds a script or style that runs before the page's own code.
  void Insert(const QString& name, const QString& code) {
    QWebEngineScriptCollection& scripts = page_.scripts();
    // A collection can hold several scripts of one name, so the former ones are removed first.
    for (const QWebEngineScript& former : scripts.find(name)) scripts.remove(former);
    QWebEngineScript script;
    script.setName(name);
    script.setSourceCode(code);
    script.setInjectionPoint(QWebEngineScript::DocumentCreation);
    script.setWorldId(QWebEngineScript::MainWorld);
    // Inner frames need the guard and the style as well.
    script.setRunsOnSubFrames(true);
    scripts.insert(script);
  }

  void Finish(bool succeeded) {
    if (!succeeded) return listener_.NotePageLoaded(false, {});
    // Asks the document, since the title that Qt reports can be the address.
    page_.runJavaScript("document.title", QWebEngineScript::ApplicationWorld,
                        [this, living = QPointer(&view_)](const QVariant& title) {
                          if (living) listener_.NotePageLoaded(true, FromQt(title.toString()));
                        });
  }

  // Input is for the engine's own widget inside the view, which is its focus proxy. While there is
  // none, the event is dropped.
  void Send(QEvent& event) {
    if (QWidget* target = view_.focusProxy()) QCoreApplication::sendEvent(target, &event);
  }

  Listener& listener_;
  Page page_;
  // Declared after `page_`, so it is destroyed first and never shows a page that is gone.
  View view_;
  // The buttons held down now. Each Qt mouse event must name them all, while a window message
  // tells of one.
  Qt::MouseButtons buttons_;
};

// Into a picture first: `DrawClipped` locks the window's pixels, and the page must not run meanwhile.
void EnginePage::Draw(HDC dc) {
  const auto context = gdi::FindContext(dc);
  // An empty size would give a null picture, on which nothing can be painted.
  if (!context || view_.size().isEmpty()) return;
  QImage picture(view_.size(), QImage::Format_ARGB32_Premultiplied);
  picture.fill(Qt::white);
  view_.render(&picture);
  // Where the window's origin lies on the surface. Pieces come in coordinates of the surface, the
  // picture starts at 0: with the corner at (10, 10), a piece at (30, 40) is copied from (20, 30)
  // of the picture.
  const CPoint corner = context->ToSurface(POINT{0, 0});
  const CRect place(corner, CSize(picture.width(), picture.height()));
  gdi::DrawClipped(*context, place, [&](const CRect& piece) {
    QImage surface = WrapSurface(*context->surface);
    QPainter painter(&surface);
    // Replaces the old pixels instead of blending with them.
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    painter.drawImage(QPoint(piece.left, piece.top), picture,
                      QRect(piece.left - corner.x, piece.top - corner.y, piece.Width(), piece.Height()));
  });
}

void EnginePage::SendMouse(const Mouse& mouse) {
  const QPointF at(mouse.at.x, mouse.at.y);
  const QPointF screen = view_.mapToGlobal(at);
  if (mouse.message == WM_MOUSELEAVE) {
    QEvent event(QEvent::Leave);
    return Send(event);
  }
  if (mouse.message == WM_MOUSEWHEEL) {
    // Both sides count 120 for one notch of the wheel, so the value passes unchanged.
    QWheelEvent event(at, screen, {}, {0, mouse.wheel}, buttons_, Modifiers(), Qt::NoScrollPhase, false);
    return Send(event);
  }
  static const struct {
    UINT message;
    QEvent::Type type;
    Qt::MouseButton button;
  } kinds[] = {
      {WM_MOUSEMOVE, QEvent::MouseMove, Qt::NoButton},
      {WM_LBUTTONDOWN, QEvent::MouseButtonPress, Qt::LeftButton},
      {WM_LBUTTONDBLCLK, QEvent::MouseButtonDblClick, Qt::LeftButton},
      {WM_LBUTTONUP, QEvent::MouseButtonRelease, Qt::LeftButton},
      {WM_RBUTTONDOWN, QEvent::MouseButtonPress, Qt::RightButton},
      {WM_RBUTTONUP, QEvent::MouseButtonRelease, Qt::RightButton},
      {WM_MBUTTONDOWN, QEvent::MouseButtonPress, Qt::MiddleButton},
      {WM_MBUTTONUP, QEvent::MouseButtonRelease, Qt::MiddleButton},
  };
  for (const auto& kind : kinds) {
    if (kind.message != mouse.message) continue;
    // A press or double click adds its button, a release removes it, and a move changes nothing,
    // as its button is 0. After left down, right down and left up, only the right button remains.
    // The event's list thus lacks the button just released, as Qt expects.
    buttons_.setFlag(kind.button, kind.button && kind.type != QEvent::MouseButtonRelease);
    QMouseEvent event(kind.type, at, screen, kind.button, buttons_, Modifiers());
    return Send(event);
  }
}

}  // namespace

// The caller owns the result and must keep the listener alive longer than the page.
WebPage* CreateWebPage(WebPage::Listener& listener) {
  PrepareEngine();
  return new EnginePage(listener);
}
