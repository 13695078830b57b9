/*
 * Hosts a web page in an ordinary window and loads the engine when a page is first needed. Window
 * messages go from `WindowProc` through `HandleInput` to the page. The engine's news takes the
 * opposite way with a detour: `PageListener` queues a piece of work and posts a message, and the
 * work runs when that message is handled, outside the engine's call. `Stop` drops the page
 * together with its queue, so work of a closed page does not run.
 */
#include "platform/web/web_window.h"

#include <dlfcn.h>

#include <utility>

#include "platform/files/path.h"
#include "platform/gdi/dc.h"
#include "platform/resource/module.h"
#include "platform/web/page.h"

namespace {

constexpr UINT WM_PAGE_EVENT = WM_USER + 0x71;

// The library lies beside the platform's. It stays loaded: the engine cannot be unloaded.
WebPage* MakePage(WebPage::Listener& listener) {
  // Looked up once for the whole process; a failure is remembered, too.
  static const auto create = [] {
    // The address of a function from this library leads to the library's own path, whatever
    // program has loaded it.
    const CString platform = GetModuleFileName(GetModuleOfAddress(reinterpret_cast<const void*>(&ToScriptText)));
    void* const library =
        dlopen(ToMachinePath(FolderOf(platform) + L"\\libweb.so").c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
    return library ? reinterpret_cast<decltype(&CreateWebPage)>(dlsym(library, "CreateWebPage")) : nullptr;
  }();
  return create ? create(listener) : nullptr;
}

}  // namespace

CString ToScriptText(const CString& text) {
  CString quoted = L"\"";
  for (const wchar_t character : text) {
    // "<" could end the script; the last two characters end a line in scripts.
    const bool isPlain = character >= L' ' && character != L'"' && character != L'\\' && character != L'<' &&
                         character != 0x2028 && character != 0x2029;
    if (isPlain) {
      quoted += character;
      continue;
    }
    CString code;
    code.Format(L"\\u%04x", static_cast<UINT>(character));
    quoted += code;
  }
  return quoted + L"\"";
}

// Turns events of the engine and of input methods into messages of the window.
class CWebWindow::PageListener : public WebPage::Listener, public TextInput {
 public:
  explicit PageListener(CWebWindow& window) : window_(window) {}

  void NotePageDrawn() override {
    // While one notice is waiting, further pictures add none, so a fast animation cannot fill the
    // queue. `OnPageDrawn` clears the flag.
    if (std::exchange(window_.isDrawn_, true)) return;
    window_.PostEvent([this] { window_.OnPageDrawn(); });
  }
  void NotePageLoaded(bool succeeded, const CString& title) override {
    window_.PostEvent([this, succeeded, title] { window_.OnPageLoaded(succeeded, title); });
  }
  void NotePageClick(PageClick click) override {
    window_.PostEvent([this, click = std::move(click)] { window_.OnPageClick(click); });
  }

  bool CanCompose() const override { return window_.page_ && window_.page_->CanCompose(); }
  void ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>&) override {
    if (window_.page_) window_.page_->ShowPreedit(text, caret);
  }
  CRect GetCaretRect() const override { return window_.page_ ? window_.page_->GetCaretRect() : CRect(); }

 private:
  CWebWindow& window_;
};

BEGIN_MESSAGE_MAP(CWebWindow, CWnd)
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
END_MESSAGE_MAP()

CWebWindow::CWebWindow() : listener_(std::make_unique<PageListener>(*this)) {}

CWebWindow::~CWebWindow() {
  DestroyWindow();  // while the members still exist
}

BOOL CWebWindow::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
  // Without CS_DBLCLKS the window would get no WM_LBUTTONDBLCLK.
  return CWnd::Create(AfxRegisterWndClass(CS_DBLCLKS), L"", style, rect, parent, id);
}

// --- Pages

WebPage* CWebWindow::GetPage() {
  if (page_ || failed_ || !m_hWnd) return page_.get();
  page_.reset(MakePage(*listener_));
  failed_ = !page_;
  if (failed_) return nullptr;
  if (!style_.IsEmpty()) page_->SetStyle(style_);
  PlacePage();
  page_->Show(IsWindowVisible());
  return page_.get();
}

void CWebWindow::Open(const std::function<void(WebPage& page)>& open) {
  if (WebPage* page = GetPage()) return open(*page);
  Invalidate();
  // Takes the usual way through the queue, so the program hears of the failure later and not
  // inside its own call.
  listener_->NotePageLoaded(false, {});
}

void CWebWindow::Navigate(const CString& address) {
  Stop();
  Open([&](WebPage& page) { page.Open(address); });
}
void CWebWindow::ShowFile(const CString& path) {
  // Keeps a page that is already open, unlike `Navigate`, which makes a new one.
  Open([&](WebPage& page) { page.OpenFile(path); });
}
void CWebWindow::Stop() {
  // The page goes first: whatever it still reports while closing is then cleared with the rest.
  page_.reset();
  events_.clear();
  isDrawn_ = false;
}
void CWebWindow::SetStyle(const CString& css) {
  // Kept for pages that are made later; see `GetPage`.
  style_ = css;
  if (page_) page_->SetStyle(css);
}
void CWebWindow::RunScript(const CString& script, std::function<void(const CString& value)> answer) {
  // Without a page the script is dropped and `answer` is never called.
  if (!page_) return;
  page_->RunScript(script, [this, answer = std::move(answer)](const CString& value) {
    if (answer) PostEvent([answer, value] { answer(value); });
  });
}

void CWebWindow::PostEvent(std::function<void()> work) {
  if (!m_hWnd) return;
  events_.push_back(std::move(work));
  PostMessage(WM_PAGE_EVENT);
}

void CWebWindow::PlacePage() {
  CRect place;
  GetClientRect(&place);
  ClientToScreen(&place);
  if (page_) page_->Place(place);
}

// In a minimised window the page stops until it is painted again, so that an animation does not run unseen.
void CWebWindow::OnPageDrawn() {
  // Cleared before the repaint, so that the next picture is announced again.
  isDrawn_ = false;
  Invalidate(FALSE);
  if (page_ && ::IsIconic(GetTopLevelWindow(m_hWnd))) page_->Show(false);
}

// --- Messages

LRESULT CWebWindow::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_PAGE_EVENT:
      // Messages posted before a `Stop` still arrive, and may find the queue empty.
      if (!events_.empty()) {
        // Taken out of the queue before it runs, since the work may itself call `Stop` or handle
        // further messages.
        const auto work = std::move(events_.front());
        events_.pop_front();
        work();
      }
      return 0;
    case WM_SIZE:
    case WM_MOVE:
      PlacePage();
      break;
    case WM_SHOWWINDOW:
      if (page_) page_->Show(wParam);
      break;
    case WM_GETDLGCODE:
      // Keeps a dialog from taking Tab, Enter and the arrow keys for itself.
      return DLGC_WANTALLKEYS | DLGC_WANTCHARS;
    case WM_DESTROY:
      // Input methods must let go of the listener while the window still exists.
      SetTextInput(m_hWnd, nullptr);
      Stop();
      break;
  }
  if (page_ && HandleInput(message, wParam, lParam)) return 0;
  return CWnd::WindowProc(message, wParam, lParam);
}

bool CWebWindow::HandleInput(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case WM_LBUTTONDOWN:
    case WM_RBUTTONDOWN:
    case WM_MBUTTONDOWN:
      PlacePage();  // drop-down lists open at the page's place on the screen, which may have changed with its parents
      // Before SetFocus: the window that loses the focus may open a box, which gets the release of the button. A
      // capture set after that would not end.
      if (message == WM_LBUTTONDOWN) SetCapture();
      SetFocus();
      page_->SendMouse({message, CPoint(lParam)});
      return true;
    case WM_LBUTTONUP:
      if (GetCapture() == this) ReleaseCapture();
      page_->SendMouse({message, CPoint(lParam)});
      return true;
    case WM_MOUSEMOVE: {
      // The request ends with each WM_MOUSELEAVE, so every move renews it.
      TRACKMOUSEEVENT leave{.dwFlags = TME_LEAVE, .hwndTrack = m_hWnd};
      TrackMouseEvent(&leave);
      page_->SendMouse({message, CPoint(lParam)});
      return true;
    }
    case WM_LBUTTONDBLCLK:
    case WM_RBUTTONUP:
    case WM_MBUTTONUP:
    case WM_MOUSELEAVE:
      page_->SendMouse({message, CPoint(lParam)});
      return true;
    case WM_MOUSEWHEEL: {
      // The wheel's message gives a place on the screen, unlike the other mouse messages.
      CPoint at(lParam);
      ScreenToClient(&at);
      // The cast restores the sign: 0xFF88 is 65416 unsigned, but -120, one notch back, as a
      // short.
      page_->SendMouse({message, at, static_cast<short>(HIWORD(wParam))});
      return true;
    }
    case WM_SETCURSOR:
      ::SetCursor(LoadCursor(nullptr, page_->GetCursor()));
      return true;
    case WM_SETFOCUS:
      SetTextInput(m_hWnd, listener_.get());
      page_->SetFocused(true);
      return true;
    case WM_KILLFOCUS:
      SetTextInput(m_hWnd, nullptr);
      page_->SetFocused(false);
      return true;
    case WM_KEYDOWN:
      SendKeyDown(static_cast<int>(wParam));
      return true;
    case WM_KEYUP:
      page_->SendKey(static_cast<int>(wParam), {}, false);
      return true;
    case WM_CHAR:
      page_->SendText(CString(static_cast<wchar_t>(wParam)));
      return true;
  }
  return false;
}

// The page needs a key and its character in one event. A character without a key comes from an input method.
void CWebWindow::SendKeyDown(int key) {
  CString text;
  // The character of a key waits in the queue right behind it. Taking it out here also keeps
  // WM_CHAR from sending it a second time. Keys such as the arrows leave the text empty.
  MSG typed;
  while (PeekMessage(&typed, m_hWnd, WM_CHAR, WM_CHAR, PM_REMOVE)) text += static_cast<wchar_t>(typed.wParam);
  page_->SendKey(key, text, true);
}

void CWebWindow::OnPaint() {
  CPaintDC dc(this);
  if (page_) {
    // Wakes a page that `OnPageDrawn` put to rest in a minimised window.
    page_->Show(true);
    return page_->Draw(dc);
  }
  CRect client;
  GetClientRect(&client);
  dc.FillSolidRect(client, GetSysColor(COLOR_WINDOW));
  dc.SetBkMode(TRANSPARENT);
  // Before the first page the window just stays blank.
  if (failed_) dc.DrawText(L"无法显示网页", &client, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}
