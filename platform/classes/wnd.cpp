#include "platform/classes/wnd.h"

#include <algorithm>
#include <memory>
#include <mutex>
#include <set>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include "platform/classes/app.h"
#include "platform/classes/controls.h"
#include "platform/classes/dialog.h"
#include "platform/classes/message_box.h"
#include "platform/controls/dialog_keys.h"

IMPLEMENT_DYNCREATE(CWnd, CCmdTarget)
IMPLEMENT_DYNCREATE(CFrameWnd, CWnd)

BEGIN_MESSAGE_MAP(CWnd, CCmdTarget)
  ON_WM_NCDESTROY()
  ON_WM_CTLCOLOR()
  ON_WM_DRAWITEM()
  ON_WM_MEASUREITEM()
  ON_WM_HSCROLL()
  ON_WM_VSCROLL()
END_MESSAGE_MAP()

namespace {

// The objects of windows. Temporary ones are deleted some time after their window.
class WindowObjects {
 public:
  CWnd* Permanent(HWND window) {
    std::lock_guard lock(mutex_);
    const auto found = permanent_.find(window);
    return found == permanent_.end() ? nullptr : found->second;
  }

  CWnd* Any(HWND window) {
    std::lock_guard lock(mutex_);
    if (const auto found = permanent_.find(window); found != permanent_.end()) return found->second;
    if (const auto found = temporary_.find(window); found != temporary_.end()) return found->second.get();
    if (temporary_.size() >= limit_) RemoveDead();
    auto& object = temporary_[window];
    object = MakeObject(window);
    object->m_hWnd = window;
    return object.get();
  }

  bool Add(HWND window, CWnd* object) {
    std::lock_guard lock(mutex_);
    return permanent_.emplace(window, object).second;
  }

  void Remove(HWND window) {
    std::lock_guard lock(mutex_);
    permanent_.erase(window);
  }

 private:
  // Callers cast the result of GetDlgItem to the class of the control, so the object must be of that class.
  static std::unique_ptr<CWnd> MakeObject(HWND window) {
    static const struct {
      const wchar_t* className;
      std::unique_ptr<CWnd> (*make)();
    } kinds[] = {
        {L"button", [] { return std::unique_ptr<CWnd>(new CButton); }},
        {L"static", [] { return std::unique_ptr<CWnd>(new CStatic); }},
        {L"edit", [] { return std::unique_ptr<CWnd>(new CEdit); }},
        {L"listbox", [] { return std::unique_ptr<CWnd>(new CListBox); }},
        {L"scrollbar", [] { return std::unique_ptr<CWnd>(new CScrollBar); }},
        {UPDOWN_CLASS, [] { return std::unique_ptr<CWnd>(new CSpinButtonCtrl); }},
    };
    wchar_t name[64] = {};
    GetClassName(window, name, 64);
    for (const auto& kind : kinds)
      if (_wcsicmp(name, kind.className) == 0) return kind.make();
    return std::make_unique<CWnd>();
  }

  void RemoveDead() {
    std::erase_if(temporary_, [](const auto& entry) {
      if (IsWindow(entry.first)) return false;
      entry.second->m_hWnd = nullptr;  // so that its destructor does not search this table, which is locked
      return true;
    });
    limit_ = std::max<size_t>(64, temporary_.size() * 2);
  }

  std::mutex mutex_;
  std::unordered_map<HWND, CWnd*> permanent_;
  std::unordered_map<HWND, std::unique_ptr<CWnd>> temporary_;
  size_t limit_ = 64;
};

WindowObjects& Objects() {
  static auto* objects = new WindowObjects;  // never destroyed: window objects use it until the very end
  return *objects;
}

thread_local const MSG* currentMessage = nullptr;

// The message that an object is handling, until its handler returns.
struct MessageBeingHandled {
  MSG message;
  const MSG* outer = currentMessage;

  MessageBeingHandled(HWND window, UINT number, WPARAM wParam, LPARAM lParam) {
    message.hwnd = window, message.message = number, message.wParam = wParam, message.lParam = lParam;
    currentMessage = &message;
  }
  ~MessageBeingHandled() { currentMessage = outer; }
};

// The dialog whose values are being exchanged: it ignores the notifications of its own controls meanwhile.
thread_local HWND exchanging = nullptr;

constexpr LONG kByDefault = INT32_MIN;

void PlaceByDefault(CREATESTRUCT& create) {
  RECT work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  if (create.x == kByDefault && create.cx == 0) {
    create.cx = (work.right - work.left) * 3 / 4;
    create.cy = (work.bottom - work.top) * 3 / 4;
  }
  if (create.x == kByDefault) {
    create.x = (work.left + work.right - create.cx) / 2;
    create.y = (work.top + work.bottom - create.cy) / 2;
  }
}

// Attaches an object to its new window before the first message, and notes whether that worked.
struct Newcomer {
  CWnd* object;
  bool joined = false;

  static void Join(HWND window, void* self) {
    auto* newcomer = static_cast<Newcomer*>(self);
    newcomer->joined = newcomer->object->SubclassWindow(window);
  }
};

}  // namespace

const CWnd CWnd::wndTop(HWND_TOP);
const CWnd CWnd::wndBottom(HWND_BOTTOM);

// --- Creation and end

CWnd::~CWnd() {
  if (m_hWnd && FromHandlePermanent(m_hWnd) == this) CWnd::DestroyWindow();
}

BOOL CWnd::Create(const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent, UINT id,
                  void* parameter) {
  return CreateEx(0, className, text, style | WS_CHILD, rect, parent, id, parameter);
}

BOOL CWnd::CreateEx(DWORD exStyle, const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect,
                    CWnd* parent, UINT id, void* parameter) {
  return CreateEx(exStyle, className, text, style, rect.left, rect.top, rect.right - rect.left, rect.bottom - rect.top,
                  parent ? parent->m_hWnd : nullptr, reinterpret_cast<HMENU>(static_cast<uintptr_t>(id)), parameter);
}

BOOL CWnd::CreateEx(DWORD exStyle, const wchar_t* className, const wchar_t* text, DWORD style, int x, int y, int width,
                    int height, HWND parent, HMENU id, void* parameter) {
  CREATESTRUCT create;
  create.lpCreateParams = parameter;
  create.hInstance = AfxGetInstanceHandle();
  create.hMenu = id;
  create.hwndParent = parent;
  create.x = x, create.y = y, create.cx = width, create.cy = height;
  create.style = style;
  create.dwExStyle = exStyle;
  create.lpszName = text;
  create.lpszClass = className;
  if (!PreCreateWindow(create)) {
    PostNcDestroy();
    return FALSE;
  }
  PlaceByDefault(create);

  // If the creation fails, the object may have deleted itself, so it is not used below.
  Newcomer newcomer = {this};
  const HWND window = CreateWindowEx(create, Newcomer::Join, &newcomer);
  if (!window && !newcomer.joined) PostNcDestroy();
  return window != nullptr;
}

BOOL CWnd::PreCreateWindow(CREATESTRUCT& create) {
  if (create.lpszClass.IsEmpty()) create.lpszClass = AfxRegisterWndClass(CS_DBLCLKS, LoadCursor(nullptr, IDC_ARROW));
  return TRUE;
}

BOOL CWnd::DestroyWindow() {
  return m_hWnd && ::DestroyWindow(m_hWnd);
}

BOOL CWnd::Attach(HWND window) {
  if (!window || !Objects().Add(window, this)) return FALSE;
  m_hWnd = window;
  return TRUE;
}

HWND CWnd::Detach() {
  const HWND window = m_hWnd;
  if (!window) return nullptr;
  if (superProc_ && GetWindowProc(window) == &CWnd::Procedure) SetWindowProc(window, superProc_);
  superProc_ = nullptr;
  Objects().Remove(window);
  m_hWnd = nullptr;
  return window;
}

BOOL CWnd::SubclassWindow(HWND window) {
  if (!Attach(window)) return FALSE;
  superProc_ = GetWindowProc(window);
  PreSubclassWindow();
  SetWindowProc(window, &CWnd::Procedure);
  return TRUE;
}

BOOL CWnd::SubclassDlgItem(UINT id, CWnd* parent) {
  return SubclassWindow(::GetDlgItem(parent->m_hWnd, static_cast<int>(id)));
}

CWnd* CWnd::FromHandle(HWND window) {
  return window ? Objects().Any(window) : nullptr;
}
CWnd* CWnd::FromHandlePermanent(HWND window) {
  return Objects().Permanent(window);
}

void CWnd::OnNcDestroy() {
  Default();
  CWinApp* app = AfxGetApp();
  if (app && app->m_pMainWnd == this) {
    app->m_pMainWnd = nullptr;
    PostQuitMessage(0);
  }
  Detach();
  PostNcDestroy();
}

// --- Message handling: window procedure, message map, default

LRESULT CWnd::Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  CWnd* object = FromHandlePermanent(window);
  if (!object) return ::DefWindowProc(window, message, wParam, lParam);
  const MessageBeingHandled handled(window, message, wParam, lParam);
  return object->WindowProc(message, wParam, lParam);
}

LRESULT CWnd::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
  LRESULT result = 0;
  return OnWndMsg(message, wParam, lParam, &result) ? result : DefWindowProc(message, wParam, lParam);
}

BOOL CWnd::OnWndMsg(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  if (message == WM_COMMAND) return OnCommand(wParam, lParam);

  const bool asksColour = message >= WM_CTLCOLORMSGBOX && message <= WM_CTLCOLORSTATIC;
  const AFX_MSGMAP_ENTRY* entry = GetMessageMap()->Find(asksColour ? WM_CTLCOLOR : message);
  if (!entry) return FALSE;
  *result = entry->call(this, {message, wParam, lParam});
  return TRUE;
}

LRESULT CWnd::DefWindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
  return superProc_ ? CallWindowProc(superProc_, m_hWnd, message, wParam, lParam)
                    : ::DefWindowProc(m_hWnd, message, wParam, lParam);
}

LRESULT CWnd::Default() {
  const MSG& m = *currentMessage;
  return DefWindowProc(m.message, m.wParam, m.lParam);
}

// --- Notifications of controls: the control's own object gets them first

BOOL CWnd::OnCommand(WPARAM wParam, LPARAM lParam) {
  if (lParam && exchanging == m_hWnd) return TRUE;
  const MessageArguments arguments = {WM_COMMAND, wParam, lParam};
  if (CWnd* control = FromHandlePermanent(reinterpret_cast<HWND>(lParam))) {
    LRESULT result = 0;
    if (control->OnChildNotify(WM_COMMAND, wParam, lParam, &result)) return TRUE;
  }
  return OnCmdMsg(LOWORD(wParam), HIWORD(wParam), arguments);
}

BOOL CWnd::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  const bool asksColour = message >= WM_CTLCOLORMSGBOX && message <= WM_CTLCOLORSTATIC;
  const UINT reflected = WM_REFLECT_BASE + (asksColour ? WM_CTLCOLOR : message);
  const UINT code = message == WM_COMMAND ? HIWORD(wParam) : 0;
  const AFX_MSGMAP_ENTRY* entry = GetMessageMap()->Find(reflected, code);
  if (!entry) return FALSE;
  *result = entry->call(this, {message, wParam, lParam});
  return !asksColour || *result;  // without a brush the parent is asked
}

// Passes the current message to the child that has sent it.
BOOL CWnd::LetChildAnswer(HWND child, LRESULT* result) {
  CWnd* object = FromHandlePermanent(child);
  LRESULT ignored = 0;
  const MSG& m = *currentMessage;
  return object && object->OnChildNotify(m.message, m.wParam, m.lParam, result ? result : &ignored);
}

HBRUSH CWnd::OnCtlColor(CDC*, CWnd* control, UINT) {
  LRESULT brush = 0;
  return reinterpret_cast<HBRUSH>(LetChildAnswer(control->m_hWnd, &brush) ? brush : Default());
}

void CWnd::OnDrawItem(int, DRAWITEMSTRUCT* item) {
  if (!LetChildAnswer(item->hwndItem)) Default();
}

void CWnd::OnMeasureItem(int id, MEASUREITEMSTRUCT*) {
  if (!LetChildAnswer(::GetDlgItem(m_hWnd, id))) Default();
}

void CWnd::OnHScroll(UINT, UINT, CScrollBar* bar) {
  if (!bar || !LetChildAnswer(bar->m_hWnd)) Default();
}
void CWnd::OnVScroll(UINT, UINT, CScrollBar* bar) {
  if (!bar || !LetChildAnswer(bar->m_hWnd)) Default();
}

BOOL CWnd::UpdateData(BOOL saveAndValidate) {
  const HWND outer = std::exchange(exchanging, m_hWnd);
  BOOL complete = TRUE;
  try {
    CDataExchange exchange(this, saveAndValidate);
    DoDataExchange(&exchange);
  } catch (const CDataExchange::Failed&) {
    complete = FALSE;
  }
  exchanging = outer;
  return complete;
}

// --- Style and text

BOOL CWnd::ModifyStyle(DWORD remove, DWORD add, UINT positionFlags) {
  const DWORD style = (GetStyle() & ~remove) | add;
  if (style == GetStyle()) return FALSE;
  SetWindowStyle(m_hWnd, style);
  if (positionFlags) {
    SetWindowPos(nullptr, 0, 0, 0, 0, SWP_NOSIZE | SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE | positionFlags);
  }
  return TRUE;
}

BOOL CWnd::ModifyStyleEx(DWORD remove, DWORD add, UINT positionFlags) {
  const DWORD style = (GetExStyle() & ~remove) | add;
  if (style == GetExStyle()) return FALSE;
  SetWindowExStyle(m_hWnd, style);
  if (positionFlags) {
    SetWindowPos(nullptr, 0, 0, 0, 0, SWP_NOSIZE | SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE | positionFlags);
  }
  return TRUE;
}

int CWnd::GetWindowText(wchar_t* text, int size) const {
  const CString whole = ::GetWindowText(m_hWnd);
  if (size <= 0) return 0;
  const size_t length = whole.copy(text, static_cast<size_t>(size) - 1);
  text[length] = 0;
  return static_cast<int>(length);
}

void CWnd::SetFont(CFont* font, BOOL redraw) {
  SendMessage(WM_SETFONT, reinterpret_cast<WPARAM>(font ? font->GetSafeHandle() : nullptr), redraw);
}
CFont* CWnd::GetFont() const {
  return CFont::FromHandle(reinterpret_cast<HFONT>(SendMessage(WM_GETFONT)));
}

HICON CWnd::SetIcon(HICON icon, BOOL big) {
  return reinterpret_cast<HICON>(SendMessage(WM_SETICON, big, reinterpret_cast<LPARAM>(icon)));
}

// --- Children by number

void CWnd::SetDlgItemInt(int id, UINT value, BOOL isSigned) {
  CString text;
  if (isSigned) {
    text.Format(L"%d", static_cast<int>(value));
  } else {
    text.Format(L"%u", value);
  }
  SetDlgItemText(id, text);
}

UINT CWnd::GetDlgItemInt(int id, BOOL* isNumber, BOOL isSigned) const {
  CString text;
  GetDlgItemText(id, text);
  text.Trim();
  const bool negative = isSigned && !text.IsEmpty() && text.GetAt(0) == L'-';
  const CString digits = text.Mid(negative ? 1 : 0);
  const bool valid = !digits.IsEmpty() && digits.find_first_not_of(L"0123456789") == CString::npos;
  if (isNumber) *isNumber = valid;
  return valid ? static_cast<UINT>(_wtoi(text)) : 0;
}

UINT CWnd::IsDlgButtonChecked(int id) const {
  return static_cast<UINT>(::SendMessage(::GetDlgItem(m_hWnd, id), BM_GETCHECK));
}

// --- Place

void CWnd::ClientToScreen(RECT* rect) const {
  ::MapWindowPoints(m_hWnd, nullptr, reinterpret_cast<POINT*>(rect), 2);
}
void CWnd::ScreenToClient(RECT* rect) const {
  ::MapWindowPoints(nullptr, m_hWnd, reinterpret_cast<POINT*>(rect), 2);
}
void CWnd::MapWindowPoints(const CWnd* to, RECT* rect) const {
  MapWindowPoints(to, reinterpret_cast<POINT*>(rect), 2);
}

void CWnd::CenterWindow(CWnd* over) {
  CRect work, own, around;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  GetWindowRect(own);

  const bool isChild = GetStyle() & WS_CHILD;
  const HWND other = over ? over->m_hWnd : ::GetParent(m_hWnd);
  if (isChild) {
    const CWnd* parent = GetParent();
    parent->GetClientRect(around);
    if (over) over->GetWindowRect(around), parent->ScreenToClient(around);
  } else if (other && ::IsWindowVisible(other) && !::IsIconic(other)) {
    ::GetWindowRect(other, around);
  } else {
    around = work;
  }
  CPoint at = {around.left + (around.Width() - own.Width()) / 2, around.top + (around.Height() - own.Height()) / 2};
  if (!isChild) {
    at.x = std::max(work.left, std::min(at.x, work.right - own.Width()));
    at.y = std::max(work.top, std::min(at.y, work.bottom - own.Height()));
  }
  SetWindowPos(nullptr, at.x, at.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// --- Painting

CDC* CWnd::GetDC() {
  return CDC::FromHandle(::GetDC(m_hWnd));
}
int CWnd::ReleaseDC(CDC* dc) {
  return dc ? ::ReleaseDC(m_hWnd, dc->m_hDC) : 0;
}

BOOL CWnd::RedrawWindow(const RECT* area, CRgn* region, UINT flags) {
  return ::RedrawWindow(m_hWnd, area, region ? static_cast<HRGN>(*region) : nullptr, flags);
}

int CWnd::MessageBox(const wchar_t* text, const wchar_t* caption, UINT type) {
  return ::MessageBox(m_hWnd, text, caption, type);
}

// --- Frames

const RECT CFrameWnd::rectDefault = {kByDefault, kByDefault, kByDefault, kByDefault};

BOOL CFrameWnd::Create(const wchar_t* className, const wchar_t* text, DWORD style, const RECT& rect, CWnd* parent,
                       const wchar_t*, DWORD exStyle, void* context) {
  return CreateEx(exStyle, className, text, style, rect, parent, 0, context);
}

BOOL CFrameWnd::OnCmdMsg(UINT id, int code, const MessageArguments& arguments) {
  if (CWnd::OnCmdMsg(id, code, arguments)) return TRUE;
  CWinApp* app = AfxGetApp();
  return app && app->OnCmdMsg(id, code, arguments);
}

// --- Window classes

const wchar_t* AfxRegisterWndClass(UINT style, HCURSOR cursor, HBRUSH background, HICON icon) {
  static std::mutex mutex;
  static auto* names = new std::set<std::wstring>;
  CString name;
  name.Format(L"Afx:%x:%p:%p:%p", style, cursor, background, icon);

  std::lock_guard lock(mutex);
  const auto [place, isNew] = names->insert(name);
  if (isNew) {
    WNDCLASS windowClass;
    windowClass.style = style;
    windowClass.lpfnWndProc = ::DefWindowProc;
    windowClass.hInstance = AfxGetInstanceHandle();
    windowClass.hCursor = cursor;
    windowClass.hbrBackground = background;
    windowClass.hIcon = icon;
    windowClass.lpszClassName = name;
    if (!RegisterClass(windowClass)) AfxThrowResourceException();
  }
  return place->c_str();
}

void AfxThrowResourceException() {
  throw std::runtime_error("A required resource is not available");
}
