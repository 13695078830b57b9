// EDIT: one line or many lines of text that a person types.
#include <climits>
#include <cwctype>
#include <optional>

#include "platform/controls/clipboard.h"
#include "platform/controls/control.h"
#include "platform/controls/edit_text.h"
#include "platform/controls/scroll_thumb.h"
#include "platform/gdi/font.h"
#include "platform/window/text_input.h"

using namespace standard;

namespace {

constexpr UINT_PTR kBlinkTimer = 0xCA7E;
constexpr UINT kBlinkMilliseconds = 530;
constexpr int kCaretWidth = 1;

// What is seen: the text, with what an input method composes in the place of the selection.
struct Shown {
  CString text;
  int caret = 0;
  int selectionBegin = 0, selectionEnd = 0;
  int composedBegin = 0, composedEnd = 0;
};

struct Line {
  int begin, end;  // without its line break
};

class Edit final : public Control, public TextInput {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;
  void ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) override;
  CRect GetCaretRect() const override;

 private:
  LRESULT HandleEditMessage(UINT message, WPARAM wParam, LPARAM lParam);
  LRESULT HandleMouse(UINT message, WPARAM flags, CPoint point);
  bool HandleKey(WPARAM key);
  bool HandleShortcut(WPARAM key);
  void HandleLetter(wchar_t letter);

  bool Has(DWORD style) const { return Style() & style; }
  bool IsMultiline() const { return Has(ES_MULTILINE); }
  LRESULT DialogCode(const MSG* key) const;

  // --- Changing
  void Enter(const CString& text, bool typed);
  CString Allowed(const CString& text) const;
  void Changed();
  void MoveTo(int position, bool select);
  void MoveByLines(int lines, bool select);
  void CaretMoved();
  void Blink(bool on);

  // --- Where things are
  const gdi::Typeface& Face() const;
  CRect TextArea() const;
  int LineTop(int line) const;
  int LineLeft(const Line& line) const;
  int LineOf(int position) const;
  int XOf(int position) const;
  int PositionAt(CPoint point) const;
  int LinesPerPage() const { return std::max(1, TextArea().Height() / Face().Height()); }
  ScrollThumb& Thumb();
  void ScrollTo(int line);
  void ScrollToCaret();
  void LayOut();

  void Paint(HDC dc) override;
  void PaintLine(HDC dc, const Line& line, int top, COLORREF colour) const;

  EditText text_;
  CString composed_;
  int composedCaret_ = 0;
  std::vector<PreeditPart> composedParts_;

  Shown shown_;
  std::vector<Line> lines_ = {{0, 0}};
  int topLine_ = 0;            // of many
  int scrolled_ = 0;           // pixels of a single line that are out of sight at the left
  std::optional<int> column_;  // where up and down want to be

  bool selecting_ = false, caretOn_ = false, modified_ = false;
  int limit_ = INT_MAX;
  int leftMargin_ = -1, rightMargin_ = -1;
  std::optional<CRect> ownArea_;
  ScrollThumb thumb_;
};

const bool registered = Register<Edit>(L"EDIT");

LRESULT Edit::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  if (message >= EM_GETSEL && message <= EM_GETLIMITTEXT) return HandleEditMessage(message, wParam, lParam);
  switch (message) {
    case WM_NCCREATE:
      TakeFrame();
      break;
    case WM_CREATE:
      SetTextInput(window, this);
      text_.Set(Text());
      LayOut();
      return 0;
    case WM_DESTROY:
      SetTextInput(window, nullptr);
      return 0;
    case WM_GETDLGCODE:
      return DialogCode(reinterpret_cast<const MSG*>(lParam));
    case WM_SETTEXT:
      text_.Set(reinterpret_cast<const wchar_t*>(lParam));
      modified_ = false;
      topLine_ = scrolled_ = 0;
      Changed();
      return TRUE;
    case WM_SETFONT:
      Control::Handle(message, wParam, lParam);
      LayOut();
      return 0;
    case WM_SIZE:
      LayOut();
      return 0;

    case WM_SETFOCUS:
      Blink(true);
      Repaint();
      Notify(EN_SETFOCUS);
      return 0;
    case WM_KILLFOCUS:
      Blink(false);
      Repaint();
      Notify(EN_KILLFOCUS);
      return 0;
    case WM_TIMER:
      if (wParam != kBlinkTimer) break;
      caretOn_ = !caretOn_;
      InvalidateRect(window, GetCaretRect(), TRUE);
      return 0;

    case WM_CHAR:
      HandleLetter(static_cast<wchar_t>(wParam));
      return 0;
    case WM_KEYDOWN:
      if (GetKeyState(VK_CONTROL) < 0 ? HandleShortcut(wParam) : HandleKey(wParam)) return 0;
      break;

    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
    case WM_LBUTTONUP:
    case WM_MOUSEMOVE:
      return HandleMouse(message, wParam, CPoint(lParam));
    case WM_CAPTURECHANGED:
      selecting_ = false;
      thumb_.Release();
      return 0;
    case WM_MOUSEWHEEL:
      if (!IsMultiline() || !Thumb().CanMove()) break;  // the parent may want it
      ScrollTo(topLine_ - static_cast<int16_t>(HIWORD(wParam)) * 3 / WHEEL_DELTA);
      return TRUE;
    case WM_SETCURSOR:
      SetCursor(LoadCursor(nullptr, IDC_IBEAM));
      return TRUE;
    default:
      break;
  }
  return Control::Handle(message, wParam, lParam);
}

LRESULT Edit::HandleEditMessage(UINT message, WPARAM wParam, LPARAM lParam) {
  switch (message) {
    case EM_GETSEL:
      if (wParam) *reinterpret_cast<DWORD*>(wParam) = static_cast<DWORD>(text_.Begin());
      if (lParam) *reinterpret_cast<DWORD*>(lParam) = static_cast<DWORD>(text_.End());
      return MAKELONG(text_.Begin(), text_.End());
    case EM_SETSEL: {
      const int begin = static_cast<int>(wParam), end = static_cast<int>(lParam);
      if (begin < 0) {
        text_.MoveTo(text_.Caret(), false);
      } else {
        text_.Select(begin, end < 0 ? INT_MAX : end);
      }
      CaretMoved();
      return 0;
    }
    case EM_REPLACESEL:
      text_.Insert(reinterpret_cast<const wchar_t*>(lParam));
      Changed();
      return 0;
    case EM_GETRECT:
      *reinterpret_cast<RECT*>(lParam) = TextArea();
      return 0;
    case EM_SETRECT:
      ownArea_ = lParam ? std::optional(CRect(*reinterpret_cast<const RECT*>(lParam))) : std::nullopt;
      LayOut();
      return 0;
    case EM_SETMARGINS:
      if (wParam & 1) leftMargin_ = LOWORD(lParam);
      if (wParam & 2) rightMargin_ = HIWORD(lParam);
      LayOut();
      return 0;
    case EM_GETMODIFY:
      return modified_;
    case EM_SETMODIFY:
      modified_ = wParam != 0;
      return 0;
    case EM_GETLINECOUNT:
      return static_cast<LRESULT>(lines_.size());
    case EM_LIMITTEXT:
      limit_ = wParam == 0 || wParam > INT_MAX ? INT_MAX : static_cast<int>(wParam);
      return 0;
    case EM_GETLIMITTEXT:
      return limit_;
    case EM_SETREADONLY:
      SetWindowStyle(window, wParam ? Style() | ES_READONLY : Style() & ~ES_READONLY);
      Repaint();
      return TRUE;
    default:
      return 0;
  }
}

// Enter belongs to the edit only where it makes a new line; Tab never does.
LRESULT Edit::DialogCode(const MSG* key) const {
  LRESULT code = DLGC_WANTCHARS | DLGC_WANTARROWS;
  if (!IsMultiline()) code |= DLGC_HASSETSEL;
  if (key && key->message == WM_KEYDOWN && key->wParam == VK_RETURN && IsMultiline() && Has(ES_WANTRETURN)) {
    code |= DLGC_WANTALLKEYS;
  }
  return code;
}

// --- Keys

bool Edit::HandleShortcut(WPARAM key) {
  const bool select = GetKeyState(VK_SHIFT) < 0;
  const bool secret = Has(ES_PASSWORD);
  switch (key) {
    case 'A':
      text_.Select(0, INT_MAX);
      CaretMoved();
      return true;
    case 'C':
    case VK_INSERT:
      if (text_.HasSelection() && !secret) SetClipboardText(text_.Selected());
      return true;
    case 'X':
      if (!text_.HasSelection() || secret || Has(ES_READONLY)) return true;
      SetClipboardText(text_.Selected());
      Enter(L"", false);
      return true;
    case 'V':
      Enter(GetClipboardText(), false);
      return true;
    case 'Z':
      if (!Has(ES_READONLY) && text_.Undo()) Changed();
      return true;
    case VK_LEFT:
      MoveTo(text_.WordBefore(text_.Caret()), select);
      return true;
    case VK_RIGHT:
      MoveTo(text_.WordBehind(text_.Caret()), select);
      return true;
    case VK_HOME:
      MoveTo(0, select);
      return true;
    case VK_END:
      MoveTo(INT_MAX, select);
      return true;
    default:
      return false;
  }
}

bool Edit::HandleKey(WPARAM key) {
  const bool select = GetKeyState(VK_SHIFT) < 0;
  const Line& line = lines_[static_cast<size_t>(LineOf(text_.Caret()))];
  switch (key) {
    case VK_LEFT:
      MoveTo(text_.HasSelection() && !select ? text_.Begin() : text_.Before(text_.Caret()), select);
      return true;
    case VK_RIGHT:
      MoveTo(text_.HasSelection() && !select ? text_.End() : text_.Behind(text_.Caret()), select);
      return true;
    case VK_HOME:
      MoveTo(line.begin, select);
      return true;
    case VK_END: {
      // Where the line goes on below, its end is also the start of the next one.
      const bool goesOn = &line != &lines_.back() && lines_[LineOf(text_.Caret()) + 1].begin == line.end;
      MoveTo(goesOn ? text_.Before(line.end) : line.end, select);
      return true;
    }
    case VK_UP:
      MoveByLines(-1, select);
      return true;
    case VK_DOWN:
      MoveByLines(1, select);
      return true;
    case VK_PRIOR:
      MoveByLines(-LinesPerPage(), select);
      return true;
    case VK_NEXT:
      MoveByLines(LinesPerPage(), select);
      return true;
    case VK_INSERT:
      if (select) Enter(GetClipboardText(), false);
      return true;
    case VK_DELETE:
      if (Has(ES_READONLY)) return true;
      if (text_.HasSelection()) {
        Enter(L"", false);
      } else if (text_.Behind(text_.Caret()) != text_.Caret()) {
        text_.Delete(text_.Caret(), text_.Behind(text_.Caret()));
        Changed();
      }
      return true;
    default:
      return false;
  }
}

void Edit::HandleLetter(wchar_t letter) {
  constexpr wchar_t kDeleteWord = 0x7F;  // Ctrl+Backspace
  if (Has(ES_READONLY)) return;
  if (letter == VK_BACK || letter == kDeleteWord) {
    if (text_.HasSelection()) return Enter(L"", false);
    const int caret = text_.Caret();
    const int from = letter == VK_BACK ? text_.Before(caret) : text_.WordBefore(caret);
    if (from == caret) return;
    text_.Delete(from, caret);
    return Changed();
  }
  if (letter == L'\r') {
    if (IsMultiline()) Enter(L"\r\n", false);
  } else if (letter >= L' ') {
    Enter(CString(letter), true);
  }
}

// --- Changing

CString Edit::Allowed(const CString& text) const {
  CString allowed = text;
  if (!IsMultiline()) allowed.erase(std::min(allowed.find_first_of(L"\r\n"), allowed.size()));
  if (Has(ES_NUMBER)) std::erase_if(allowed, [](wchar_t letter) { return letter < L'0' || letter > L'9'; });
  if (Has(ES_UPPERCASE)) allowed.MakeUpper();
  if (Has(ES_LOWERCASE)) allowed.MakeLower();
  return allowed;
}

// What a person puts in the place of the selection.
void Edit::Enter(const CString& text, bool typed) {
  if (Has(ES_READONLY)) return;
  CString allowed = Allowed(text);
  if (allowed.IsEmpty() && !text.IsEmpty()) return;
  const int room = limit_ - (text_.Get().GetLength() - (text_.End() - text_.Begin()));
  if (allowed.GetLength() > room) {
    allowed = allowed.Left(std::max(room, 0));
    Notify(EN_MAXTEXT);
    if (allowed.IsEmpty()) return;
  }
  text_.Insert(allowed, typed);
  modified_ = true;
  Changed();
}

void Edit::Changed() {
  DefWindowProc(window, WM_SETTEXT, 0, reinterpret_cast<LPARAM>(text_.Get().c_str()));
  Notify(EN_UPDATE);
  CaretMoved();
  Notify(EN_CHANGE);
}

void Edit::MoveTo(int position, bool select) {
  text_.MoveTo(position, select);
  CaretMoved();
}

void Edit::MoveByLines(int lines, bool select) {
  if (!IsMultiline()) return;
  const int x = column_.value_or(XOf(shown_.caret));
  const int line = std::clamp(LineOf(shown_.caret) + lines, 0, static_cast<int>(lines_.size()) - 1);
  MoveTo(PositionAt({x, LineTop(line)}), select);
  column_ = x;
}

void Edit::CaretMoved() {
  column_.reset();
  LayOut();
  ScrollToCaret();
  if (HasFocus()) Blink(true);
  UpdateTextInput(window);
  Repaint();
}

void Edit::Blink(bool on) {
  caretOn_ = on;
  if (on) {
    SetTimer(window, kBlinkTimer, kBlinkMilliseconds, nullptr);
  } else {
    KillTimer(window, kBlinkTimer);
  }
}

void Edit::ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) {
  composed_ = text;
  composedCaret_ = caret;
  composedParts_ = parts;
  CaretMoved();
}

// --- Where things are

const gdi::Typeface& Edit::Face() const {
  LOGFONT font;
  GetObject(Font(), sizeof font, &font);
  return *gdi::Typeface::For(font);
}

CRect Edit::TextArea() const {
  CRect area = Client();
  const int side = IsFramed() ? 8 : 1;
  area.left += leftMargin_ >= 0 ? leftMargin_ + (IsFramed() ? 1 : 0) : side;
  area.right -= rightMargin_ >= 0 ? rightMargin_ + (IsFramed() ? 1 : 0) : side;
  if (!IsMultiline()) {
    const int height = Face().Height();
    area.top += (area.Height() - height) / 2;
    area.bottom = area.top + height;
    return area;
  }
  if (ownArea_) return *ownArea_;
  area.DeflateRect(0, IsFramed() ? 5 : 1);
  if (Has(WS_VSCROLL)) area.right -= ScrollThumb::kWidth - side / 2;
  return area;
}

void Edit::LayOut() {
  shown_ = {text_.Get(), text_.Caret(), text_.Begin(), text_.End()};
  if (!composed_.IsEmpty()) {
    shown_.text = text_.Get().Left(text_.Begin()) + composed_ + text_.Get().Mid(text_.End());
    shown_.composedBegin = text_.Begin();
    shown_.composedEnd = text_.Begin() + composed_.GetLength();
    shown_.caret = text_.Begin() + composedCaret_;
    shown_.selectionBegin = shown_.selectionEnd = shown_.caret;
  }
  if (Has(ES_PASSWORD)) shown_.text.assign(shown_.text.size(), L'●');

  lines_.clear();
  if (!IsMultiline()) {
    lines_.push_back({0, shown_.text.GetLength()});
    return;
  }
  const std::wstring_view text = shown_.text;
  const int width = Has(ES_AUTOHSCROLL) ? INT_MAX : TextArea().Width() - kCaretWidth;
  for (const std::wstring_view line : gdi::BreakLines(text, Face(), width)) {
    const int begin = static_cast<int>(line.data() - text.data());
    if (!lines_.empty()) lines_.back().end = begin;
    lines_.push_back({begin, static_cast<int>(text.size())});
  }
  // A line ends before its break.
  for (Line& line : lines_) {
    while (line.end > line.begin && wcschr(L"\r\n", text[static_cast<size_t>(line.end) - 1])) --line.end;
  }
  topLine_ = std::clamp(topLine_, 0, std::max(0, static_cast<int>(lines_.size()) - LinesPerPage()));
}

int Edit::LineTop(int line) const {
  return TextArea().top + (line - topLine_) * Face().Height();
}

int Edit::LineLeft(const Line& line) const {
  const CRect area = TextArea();
  if (Has(ES_CENTER | ES_RIGHT)) {
    const auto text = std::wstring_view(shown_.text)
                          .substr(static_cast<size_t>(line.begin), static_cast<size_t>(line.end - line.begin));
    const int room = area.Width() - kCaretWidth - Face().Width(text);
    if (room > 0) return area.left + (Has(ES_RIGHT) ? room : room / 2);
  }
  return area.left - scrolled_;
}

int Edit::LineOf(int position) const {
  int line = static_cast<int>(lines_.size()) - 1;
  while (line > 0 && lines_[static_cast<size_t>(line)].begin > position) --line;
  return line;
}

int Edit::XOf(int position) const {
  const Line& line = lines_[static_cast<size_t>(LineOf(position))];
  const auto before = std::wstring_view(shown_.text)
                          .substr(static_cast<size_t>(line.begin), static_cast<size_t>(position - line.begin));
  return LineLeft(line) + Face().Width(before);
}

int Edit::PositionAt(CPoint point) const {
  const int row = topLine_ + (point.y - TextArea().top) / Face().Height();
  const Line& line = lines_[static_cast<size_t>(std::clamp(row, 0, static_cast<int>(lines_.size()) - 1))];
  const auto text = std::wstring_view(shown_.text)
                        .substr(static_cast<size_t>(line.begin), static_cast<size_t>(line.end - line.begin));
  const int x = point.x - LineLeft(line);
  const size_t letter = Face().Fit(text, x);
  if (letter == text.size()) return line.end;
  // The nearer side of the letter under the pointer.
  const int left = Face().Width(text.substr(0, letter)), right = Face().Width(text.substr(0, letter + 1));
  return line.begin + static_cast<int>(letter) + (x - left > right - x);
}

CRect Edit::GetCaretRect() const {
  const int top = LineTop(LineOf(shown_.caret));
  const int x = XOf(shown_.caret);
  return {x, top, x + kCaretWidth, top + Face().Height()};
}

// --- Scrolling

ScrollThumb& Edit::Thumb() {
  thumb_.track = Client();
  if (IsFramed()) thumb_.track.DeflateRect(2, 4);
  thumb_.track.left = thumb_.track.right - ScrollThumb::kWidth;
  thumb_.page = LinesPerPage();
  thumb_.last = std::max(0, static_cast<int>(lines_.size()) - thumb_.page);
  thumb_.position = topLine_;
  return thumb_;
}

void Edit::ScrollTo(int line) {
  topLine_ = Thumb().Clamp(line);
  Repaint();
}

void Edit::ScrollToCaret() {
  if (IsMultiline()) {
    const int line = LineOf(shown_.caret);
    if (line < topLine_) topLine_ = line;
    if (line >= topLine_ + LinesPerPage()) topLine_ = line - LinesPerPage() + 1;
    return;
  }
  const CRect area = TextArea();
  const int width = Face().Width(shown_.text) + kCaretWidth;
  const int x = XOf(shown_.caret);
  if (x < area.left) scrolled_ -= area.left - x;
  if (x + kCaretWidth > area.right) scrolled_ += x + kCaretWidth - area.right;
  scrolled_ = std::clamp(scrolled_, 0, std::max(0, width - area.Width()));
}

// --- Mouse

LRESULT Edit::HandleMouse(UINT message, WPARAM flags, CPoint point) {
  const bool onBar = IsMultiline() && Has(WS_VSCROLL) && Thumb().CanMove() && point.x >= thumb_.track.left;
  switch (message) {
    case WM_LBUTTONDOWN:
      SetFocus(window);
      SetCapture(window);
      if (onBar) {
        ScrollTo(thumb_.Press(point));
      } else {
        selecting_ = true;
        MoveTo(PositionAt(point), flags & MK_SHIFT);
      }
      return 0;
    case WM_LBUTTONDBLCLK: {
      const int at = PositionAt(point);
      const int begin = text_.WordBefore(text_.Behind(at));
      text_.Select(begin, text_.WordBehind(begin));
      CaretMoved();
      return 0;
    }
    case WM_MOUSEMOVE:
      if (thumb_.IsDragged()) ScrollTo(Thumb().Drag(point));
      if (selecting_) MoveTo(PositionAt(point), true);
      return 0;
    default:
      if (GetCapture() == window) ReleaseCapture();
      return 0;
  }
}

// --- Painting

void Edit::Paint(HDC dc) {
  const CRect client = Client();
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, Has(ES_READONLY) ? look::kText : look::kInk);
  PaintField(dc, AskGround(dc, Has(ES_READONLY) || !IsEnabled() ? WM_CTLCOLORSTATIC : WM_CTLCOLOREDIT));

  const int saved = SaveDC(dc);
  const CRect area = TextArea();
  IntersectClipRect(dc, area.left, std::max(area.top, client.top), area.right, std::min(area.bottom, client.bottom));
  const COLORREF colour = IsEnabled() ? GetTextColor(dc) : look::kFaint;
  for (int line = topLine_; line < static_cast<int>(lines_.size()) && LineTop(line) < area.bottom; ++line) {
    PaintLine(dc, lines_[static_cast<size_t>(line)], LineTop(line), colour);
  }
  if (HasFocus() && caretOn_) {
    look::Draw(dc, GetCaretRect(), {look::kAccent, CLR_INVALID, 0, 1});
  }
  RestoreDC(dc, saved);
  if (IsMultiline() && Has(WS_VSCROLL)) Thumb().Paint(dc, false);
}

void Edit::PaintLine(HDC dc, const Line& line, int top, COLORREF colour) const {
  const int height = Face().Height();
  const int left = LineLeft(line);
  const auto text = std::wstring_view(shown_.text)
                        .substr(static_cast<size_t>(line.begin), static_cast<size_t>(line.end - line.begin));
  // The pixels from one position to another, as far as they lie on this line.
  const auto stretch = [&](int begin, int end) {
    begin = std::clamp(begin, line.begin, line.end), end = std::clamp(end, line.begin, line.end);
    const auto x = [&](int at) { return left + Face().Width(text.substr(0, static_cast<size_t>(at - line.begin))); };
    return CRect(x(begin), top, x(end), top + height);
  };
  if (HasFocus() || Has(ES_NOHIDESEL)) {
    look::Draw(dc, stretch(shown_.selectionBegin, shown_.selectionEnd), {look::kPressSoft, CLR_INVALID, 0, 1});
  }
  for (const PreeditPart& part : composedParts_) {
    if (!part.highlighted || composed_.IsEmpty()) continue;
    const int begin = shown_.composedBegin + part.start;
    look::Draw(dc, stretch(begin, begin + part.length), {look::kAccentSoft, CLR_INVALID, 0, 1});
  }

  SetTextColor(dc, colour);
  TextOut(dc, left, top, text.data(), static_cast<int>(text.size()));

  CRect underline = stretch(shown_.composedBegin, shown_.composedEnd);
  underline.top = underline.bottom - 1;
  look::Draw(dc, underline, {colour, CLR_INVALID, 0, 1});
}

}  // namespace
