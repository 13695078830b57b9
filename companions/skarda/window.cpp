#include "companions/skarda/window.h"

#include <algorithm>
#include <utility>

#include "platform/classes/menu.h"
#include "platform/window/input.h"
#include "platform/window/queue.h"

using skin::Kind;

namespace {
std::map<HWND, std::shared_ptr<SkinWindow>> windows;
constexpr int wheelStep = 60;  // pixels for a notch
}  // namespace

HFONT duWindowManager::GetFont(const CString& name) {
  const auto [font, isNew] = fonts_.try_emplace(name);
  if (isNew) {
    const auto found = style.fonts.find(name);
    const LOGFONT plain;
    font->second.CreateFontIndirect(found == style.fonts.end() ? &plain : &found->second);
  }
  return font->second;
}

// --- Life

SkinWindow::SkinWindow(duWindowManager& manager, HWND window, const skin::WindowStyle& style)
    : manager_(&manager), handle_(window), former_(GetWindowProc(window)), corner_(style.corner) {
  root_ = std::make_unique<duPlugin>(*this, nullptr, style);
}

bool SkinWindow::Attach(duWindowManager& manager, HWND window, const skin::WindowStyle& style) {
  if (!IsWindow(window) || windows.contains(window)) return false;
  const std::shared_ptr<SkinWindow> skin(new SkinWindow(manager, window, style));
  windows[window] = skin;
  if (!style.text.IsEmpty()) SetWindowText(window, style.text);
  skin->root_->text = GetWindowText(window);
  if (style.sized)
    SetWindowPos(window, nullptr, 0, 0, style.at.Width(), style.at.Height(),
                 SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  skin->Shape();
  SetWindowProc(window, Procedure);
  InvalidateRect(window, nullptr, TRUE);
  return true;
}

std::shared_ptr<SkinWindow> SkinWindow::Find(HWND window) {
  const auto found = windows.find(window);
  return found == windows.end() ? nullptr : found->second;
}

void SkinWindow::RepaintAll() {
  for (const auto& [handle, window] : windows) InvalidateRect(handle, nullptr, TRUE);
}

void SkinWindow::DetachAll(const duWindowManager& manager) {
  std::erase_if(windows, [&](const auto& entry) {
    const SkinWindow& window = *entry.second;
    if (window.manager_ != &manager) return false;
    SetWindowProc(entry.first, window.former_);
    return true;
  });
}

void SkinWindow::Shape() {
  if (corner_ <= 0) return;
  const CSize size = ClientRect().Size();
  SetWindowRgn(handle_, CreateRoundRectRgn(0, 0, size.cx + 1, size.cy + 1, 2 * corner_, 2 * corner_), TRUE);
}

// --- Looks

CRect SkinWindow::ClientRect() const {
  CRect rect;
  GetClientRect(handle_, &rect);
  return rect;
}

const skin::Look& SkinWindow::GetLook(const duPlugin& element) const {
  static const skin::Look none;
  const auto look = manager_->style.looks.find(element.look);
  return look == manager_->style.looks.end() ? none : look->second;
}

const CImage& SkinWindow::GetPicture(const CString& name) const {
  static const CImage none;
  if (name.IsEmpty()) return none;
  if (const auto file = manager_->files.find(name); file != manager_->files.end()) return file->second;
  const auto named = manager_->style.pictures.find(name);
  return skin::GetPicture(named == manager_->style.pictures.end() ? name : named->second);
}

HFONT SkinWindow::GetFont(const duPlugin& element) const {
  return manager_->GetFont(GetLook(element).Value(L"font"));
}

void SkinWindow::Repaint(const duPlugin& element) {
  if (!element.IsVisible()) return;
  const CRect rect = element.Rect();
  InvalidateRect(handle_, &rect, TRUE);
}

void SkinWindow::PlaceHosted(duPlugin& element) {
  element.ForEach([](duPlugin& each) {
    if (!IsWindow(each.hosted)) return;
    const CRect rect = each.Rect();
    MoveWindow(each.hosted, rect.left, rect.top, rect.Width(), rect.Height());
    ShowWindow(each.hosted, each.IsVisible() ? SW_SHOWNOACTIVATE : SW_HIDE);
  });
}

void SkinWindow::Choose(duPlugin& element, bool checked) {
  element.checked = checked;
  Repaint(element);
  if (element.kind == Kind::Check || !checked || !element.parent) return;
  for (const auto& neighbour : element.parent->children) {
    if (neighbour->kind != element.kind) continue;
    neighbour->checked = neighbour.get() == &element;
    Repaint(*neighbour);
    if (duPlugin* group = neighbour->shows.IsEmpty() ? nullptr : root_->Find(neighbour->shows)) {
      Repaint(*group);
      group->hidden = !neighbour->checked;
      Repaint(*group);
      PlaceHosted(*group);
    }
  }
}

// --- Messages

LRESULT SkinWindow::Procedure(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  // Keeps the object alive, since a handler may destroy the window.
  const std::shared_ptr<SkinWindow> skin = Find(window);
  return skin ? skin->Answer(message, wParam, lParam) : DefWindowProc(window, message, wParam, lParam);
}

LRESULT SkinWindow::Answer(UINT message, WPARAM wParam, LPARAM lParam) {
  const CPoint point(lParam);
  switch (message) {
    case WM_PAINT:
      Paint();
      return 0;
    case WM_ERASEBKGND:
      return TRUE;
    case WM_NCHITTEST: {
      CPoint client = point;
      ScreenToClient(handle_, &client);
      const duPlugin* hit = HitTest(*root_, client);
      if (hit && hit->kind == Kind::Caption) return HTCAPTION;
      break;
    }
    case WM_MOUSEMOVE:
      pressed_ ? Drag(point) : Hover(HitTest(*root_, point));
      break;
    case WM_MOUSELEAVE:
      if (!pressed_) Hover(nullptr);
      break;
    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
      Press(point);
      break;
    case WM_LBUTTONUP:
      Release(point);
      break;
    case WM_MOUSEWHEEL:
      Wheel(point, static_cast<int16_t>(HIWORD(wParam)));
      break;
    case WM_CAPTURECHANGED:
      LoseMouse();
      break;
    case WM_SETTEXT:
      root_->text = reinterpret_cast<const wchar_t*>(lParam);
      InvalidateRect(handle_, nullptr, TRUE);
      break;
    case WM_SIZE:
      Shape();
      PlaceHosted(*root_);
      InvalidateRect(handle_, nullptr, TRUE);
      break;
    case WM_NCDESTROY:
      SetWindowProc(handle_, former_);
      windows.erase(handle_);
      break;
  }
  // The window may have been destroyed by a handler of a notification.
  return IsWindow(handle_) || message == WM_NCDESTROY ? CallWindowProc(former_, handle_, message, wParam, lParam) : 0;
}

void SkinWindow::Notify(duPlugin& element, duEvent code, uintptr_t first) {
  duNotification notification{code, first, 0};
  SendMessage(handle_, WM_DIRECTUI_NOTIFY, reinterpret_cast<WPARAM>(&element), reinterpret_cast<LPARAM>(&notification));
}

duPlugin* SkinWindow::HitTest(duPlugin& element, CPoint point) const {
  if (element.hidden || !element.Rect().PtInRect(point)) return nullptr;
  const bool covered = element.kind == Kind::Scroll && !element.View().PtInRect(point);
  for (auto child = element.children.rbegin(); child != element.children.rend(); ++child) {
    if (covered && (*child)->kind != Kind::Bar) continue;
    if (duPlugin* hit = HitTest(**child, point)) return hit;
  }
  return element.IsAnswering() ? &element : nullptr;
}

void SkinWindow::Hover(duPlugin* element) {
  if (element) {
    TRACKMOUSEEVENT request{.dwFlags = TME_LEAVE, .hwndTrack = handle_};
    TrackMouseEvent(&request);
  }
  if (element == hovered_) return;
  duPlugin* before = std::exchange(hovered_, element);
  if (before) Repaint(*before);
  if (hovered_) Repaint(*hovered_);
}

void SkinWindow::Press(CPoint point) {
  duPlugin* element = HitTest(*root_, point);
  Hover(element);
  if (!element || element->kind == Kind::Caption) return;
  const CRect thumb = element->Slides() ? element->Thumb() : CRect();
  if (element->kind == Kind::Bar && !thumb.PtInRect(point)) {  // a page
    const int page = element->vertical ? element->Rect().Height() : element->Rect().Width();
    const bool back = element->vertical ? point.y < thumb.top : point.x < thumb.left;
    return Slide(*element, element->value + (back ? -page : page));
  }
  SetCapture(handle_);
  pressed_ = element;
  Repaint(*element);
  grip_ = thumb.PtInRect(point) ? point - thumb.TopLeft() : CSize(thumb.Width() / 2, thumb.Height() / 2);
  Drag(point);
}

void SkinWindow::Drag(CPoint point) {
  if (pressed_->Slides()) {
    Slide(*pressed_, pressed_->ValueOf(point - grip_));
  } else {
    Hover(pressed_->Rect().PtInRect(point) ? pressed_ : nullptr);
  }
}

void SkinWindow::Slide(duPlugin& element, int value) {
  value = std::clamp(value, 0, element.Range());
  if (std::exchange(element.value, value) == value) return;
  if (element.kind == Kind::Slider) {
    Repaint(element);
    Notify(element, DU_SLIDER_MOVES, static_cast<uintptr_t>(value));
  } else {
    Repaint(*element.parent);
    PlaceHosted(*element.parent);
  }
}

void SkinWindow::Release(CPoint point) {
  if (pressed_) Drag(point);
  duPlugin* element = std::exchange(pressed_, nullptr);
  if (!element || !IsWindow(handle_)) return;  // a handler has destroyed the window
  ReleaseCapture();
  Hover(HitTest(*root_, point));
  Repaint(*element);
  if (element->kind == Kind::Slider) Notify(*element, DU_SLIDER_RELEASED, static_cast<uintptr_t>(element->value));
  if (element->Slides() || hovered_ != element) return;
  switch (element->kind) {
    case Kind::Check:
      Choose(*element, !element->checked);
      Notify(*element, DU_CHECKED);
      break;
    case Kind::Radio:
    case Kind::Tab:
      if (element->checked) break;
      Choose(*element, true);
      Notify(*element, element->kind == Kind::Tab ? DU_TAB_CHOSEN : DU_RADIO_CHOSEN);
      break;
    case Kind::Combo:
      DropDown(*element);
      break;
    default:
      Notify(*element, DU_CLICK);
  }
}

// Another window has captured the mouse, or this one closes. A slider that was dragged counts as released.
void SkinWindow::LoseMouse() {
  duPlugin* element = std::exchange(pressed_, nullptr);
  if (!element) return;
  Repaint(*element);
  if (element->kind == Kind::Slider && IsWindowVisible(handle_))
    Notify(*element, DU_SLIDER_RELEASED, static_cast<uintptr_t>(element->value));
}

void SkinWindow::Wheel(CPoint screen, int turned) {
  CPoint point = screen;
  ScreenToClient(handle_, &point);
  root_->ForEach([&](duPlugin& element) {
    if (element.kind == Kind::Bar && element.vertical && element.IsVisible() && element.parent->Rect().PtInRect(point))
      Slide(element, element.value - turned * wheelStep / WHEEL_DELTA);
  });
}

void SkinWindow::DropDown(duPlugin& combo) {
  CMenu menu;
  menu.CreatePopupMenu();
  for (size_t i = 0; i < combo.entries.size(); ++i) menu.AppendMenu(MF_STRING, i + 1, combo.entries[i]);
  CPoint corner(combo.Rect().left, combo.Rect().bottom);
  ClientToScreen(handle_, &corner);
  const int chosen = menu.TrackPopupMenu(TPM_RETURNCMD, corner.x, corner.y, CWnd::FromHandle(handle_));
  if (!chosen || !IsWindow(handle_)) return;
  SelectComboEntry(&combo, chosen - 1);
  Notify(combo, DU_COMBO_CHOSEN, static_cast<uintptr_t>(chosen - 1));
}

void SkinWindow::Paint() {
  CPaintDC dc(handle_);
  skin::DrawElement(dc, *root_, dc.m_ps.rcPaint);
}
