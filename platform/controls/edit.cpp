// EDIT: a field for one or many lines of text.
#include <climits>
#include <cwctype>
#include <optional>

#include "platform/controls/clipboard.h"
#include "platform/controls/control.h"
#include "platform/controls/edit_layout.h"
#include "platform/controls/edit_text.h"
#include "platform/controls/scroll_thumb.h"
#include "platform/window/text_input.h"

using namespace standard;

namespace {

constexpr UINT_PTR kBlinkTimer = 0xCA7E;
constexpr UINT kBlinkMilliseconds = 530;
constexpr COLORREF kReadOnlyBackground = RGB(245, 245, 245);

// What is shown: the text, with the selection replaced by what an input method is composing.
struct Shown {
  CString text;
  int caret = 0;
  int selectionBegin = 0, selectionEnd = 0;
  int composedBegin = 0, composedEnd = 0;
};

// A change goes one way: a key, a paste or WM_SETTEXT alters text_, Changed copies it to the
// window's own text and sends the notifications, and CaretMoved has LayOut rebuild shown_ and
// layout_ before the repaint. Painting works from these two. Text that is being composed is kept
// apart from text_ and merged only into shown_, so positions in the two can differ meanwhile.
class Edit final : public Control, public TextInput {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;
  bool CanCompose() const override { return !Has(ES_PASSWORD) && !Has(ES_READONLY); }
  void ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) override;
  CRect GetCaretRect() const override;

 private:
  LRESULT HandleEditMessage(UINT message, WPARAM wParam, LPARAM lParam);
  LRESULT HandleMouse(UINT message, WPARAM flags, CPoint point);
  bool HandleKey(WPARAM key);
  bool HandleShortcut(WPARAM key);
  void HandleCharacter(wchar_t character);

  bool Has(DWORD style) const { return Style() & style; }
  bool IsMultiline() const { return Has(ES_MULTILINE); }
  LRESULT DialogCode(const MSG* key) const;

  // --- Changing
  void Enter(const CString& text, bool typed);
  void Paste();
  void DeleteUpTo(int position);  // deletes the selection, or else from the caret to `position`
  CString Allowed(const CString& text) const;
  void Changed();
  void MoveTo(int position, bool select);
  void MoveByLines(int lines, bool select);
  void CaretMoved();
  void Blink(bool on);

  // --- Showing
  std::shared_ptr<const gdi::Typeface> Face() const;
  CRect TextArea() const;
  void LayOut();
  ScrollThumb& Thumb();
  void ScrollTo(int line);

  void Paint(HDC dc) override;
  void PaintLine(HDC dc, int line, COLORREF colour) const;

  EditText text_;
  CString composed_;
  int composedCaret_ = 0;
  std::vector<PreeditPart> composedParts_;

  Shown shown_;
  EditLayout layout_;
  std::optional<int> column_;  // the x that the keys up and down keep to

  bool selecting_ = false, caretOn_ = false;
  int limit_ = INT_MAX;
  std::optional<int> leftMargin_, rightMargin_;  // inside the frame
  // Set by EM_SETRECT; TextArea heeds it only in a multi-line edit.
  std::optional<CRect> ownArea_;
  // Its track, page and position may be out of date until Thumb() refreshes them.
  ScrollThumb thumb_;
};

const bool registered = Register<Edit>(L"EDIT");

LRESULT Edit::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  // Messages in this range never reach Control; those without a case in HandleEditMessage answer
  // 0.
  if (message >= EM_SETSEL && message <= EM_SETMARGINS) return HandleEditMessage(message, wParam, lParam);
  switch (message) {
    case WM_NCCREATE:
      UseOwnFrame();
      break;
    case WM_CREATE:
      SetTextInput(window, this);
      // Takes over the text given at creation. LayOut must follow before layout_ is asked for a
      // line, since it starts without lines or a typeface.
      text_.Set(Text());
      LayOut();
      return 0;
    case WM_DESTROY:
      SetTextInput(window, nullptr);
      return 0;
    case WM_GETDLGCODE:
      return DialogCode(reinterpret_cast<const MSG*>(lParam));
    case WM_SETTEXT:
      // Text set by the program bypasses Enter, so the length limit and ES_NUMBER do not cut it.
      // The notifications are sent as for typing.
      text_.Set(reinterpret_cast<const wchar_t*>(lParam));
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
      HandleCharacter(static_cast<wchar_t>(wParam));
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
      // Drags end here and not at the release of the button: HandleMouse then only gives up the
      // capture, which causes this message. A capture lost to another window thus ends them too.
      selecting_ = false;
      thumb_.Release();
      return 0;
    case WM_MOUSEWHEEL:
      if (!IsMultiline() || !Thumb().CanMove()) break;  // the parent may scroll
      // The cast restores the sign of the wheel delta. One notch of 120 gives 120 * 3 / 120 = 3
      // lines up.
      ScrollTo(layout_.TopLine() - static_cast<int16_t>(HIWORD(wParam)) * 3 / WHEEL_DELTA);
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
    case EM_SETSEL: {
      const int begin = static_cast<int>(wParam), end = static_cast<int>(lParam);
      // A negative start drops the selection and leaves the caret. A negative end reaches to the
      // end of the text, so 0 and -1 select everything.
      if (begin < 0) {
        text_.MoveTo(text_.Caret(), false);
      } else {
        text_.Select(begin, end < 0 ? INT_MAX : end);
      }
      CaretMoved();
      return 0;
    }
    case EM_GETRECT:
      *reinterpret_cast<RECT*>(lParam) = TextArea();
      return 0;
    case EM_SETRECT:
      ownArea_ = lParam ? std::optional(CRect(*reinterpret_cast<const RECT*>(lParam))) : std::nullopt;
      LayOut();
      return 0;
    case EM_SETMARGINS:
      if (wParam & EC_LEFTMARGIN) leftMargin_ = LOWORD(lParam);
      if (wParam & EC_RIGHTMARGIN) rightMargin_ = HIWORD(lParam);
      LayOut();
      return 0;
    case EM_LIMITTEXT:
      // 0 lifts the limit. A text that is already longer stays as it is, and Enter adds nothing to
      // it.
      limit_ = wParam == 0 || wParam > INT_MAX ? INT_MAX : static_cast<int>(wParam);
      return 0;
    default:
      return 0;
  }
}

// The edit wants Enter only where it makes a new line, and never Tab.
LRESULT Edit::DialogCode(const MSG* key) const {
  // These two codes keep the dialog from using letters as mnemonics and arrows as moves within a
  // group.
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
      // A password never reaches the clipboard, but the key still counts as handled.
      if (text_.HasSelection() && !secret) SetClipboardText(text_.Selected());
      return true;
    case 'X':
      if (!text_.HasSelection() || secret || Has(ES_READONLY)) return true;
      SetClipboardText(text_.Selected());
      Enter(L"", false);
      return true;
    case 'V':
      Paste();
      return true;
    case VK_BACK:
      DeleteUpTo(text_.WordBefore(text_.Caret()));
      return true;
    case 'Z':
      if (!Has(ES_READONLY) && text_.Undo()) Changed();
      return true;
    case VK_LEFT:
      MoveTo(text_.WordBefore(text_.Caret()), select);
      return true;
    case VK_RIGHT:
      MoveTo(text_.WordAfter(text_.Caret()), select);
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
  const int line = layout_.LineOf(text_.Caret());
  switch (key) {
    case VK_LEFT:
      // With a selection and no Shift, the arrow only drops the selection and goes to its edge.
      MoveTo(text_.HasSelection() && !select ? text_.Begin() : text_.Before(text_.Caret()), select);
      return true;
    case VK_RIGHT:
      MoveTo(text_.HasSelection() && !select ? text_.End() : text_.After(text_.Caret()), select);
      return true;
    case VK_HOME:
      MoveTo(layout_.At(line).begin, select);
      return true;
    case VK_END: {
      // Within a paragraph, the end of a line is also the start of the next one.
      const int end = layout_.At(line).end;
      MoveTo(layout_.GoesOn(line) ? text_.Before(end) : end, select);
      return true;
    }
    case VK_UP:
      MoveByLines(-1, select);
      return true;
    case VK_DOWN:
      MoveByLines(1, select);
      return true;
    case VK_PRIOR:
      MoveByLines(-layout_.LinesPerPage(), select);
      return true;
    case VK_NEXT:
      MoveByLines(layout_.LinesPerPage(), select);
      return true;
    case VK_INSERT:
      if (select) Paste();
      return true;
    case VK_DELETE:
      DeleteUpTo(text_.After(text_.Caret()));
      return true;
    default:
      return false;
  }
}

void Edit::HandleCharacter(wchar_t character) {
  constexpr wchar_t kDelete = 0x7F;  // some desktops send this for Ctrl+Backspace
  if (character == VK_BACK) {
    // With Ctrl held, HandleShortcut has already deleted the word at WM_KEYDOWN, and deleting here
    // too would take one more character.
    if (GetKeyState(VK_CONTROL) >= 0) DeleteUpTo(text_.Before(text_.Caret()));
  } else if (character == L'\r') {
    if (IsMultiline()) Enter(L"\r\n", false);
  } else if (character >= L' ' && character != kDelete) {
    Enter(CString(character), true);
  }
}

// --- Changing

CString Edit::Allowed(const CString& text) const {
  CString allowed = text;
  // A single line keeps what comes before the first break: "12\r\n34" becomes "12". Without a
  // break find_first_of gives npos, which erase would reject with an exception, hence the minimum
  // with the size.
  if (!IsMultiline()) allowed.erase(std::min(allowed.find_first_of(L"\r\n"), allowed.size()));
  if (Has(ES_NUMBER)) std::erase_if(allowed, [](wchar_t character) { return character < L'0' || character > L'9'; });
  return allowed;
}

// Replaces the selection with what the user has typed or pasted, as far as it is allowed.
void Edit::Enter(const CString& text, bool typed) {
  if (Has(ES_READONLY)) return;
  // The selection will be replaced, so its length counts as free: limit 10, text 9 and selection 3
  // leave 10 - (9 - 3) = 4. The result is negative if the program has set a longer text.
  const int room = limit_ - (text_.Get().GetLength() - (text_.End() - text_.Begin()));
  const CString allowed = Allowed(text).Left(std::max(room, 0));
  // Refused input must not delete the selection. An empty `text` is a request to delete it and
  // goes on.
  if (allowed.IsEmpty() && !text.IsEmpty()) return;
  text_.Insert(allowed, typed);
  Changed();
}

// An empty text means that the clipboard holds something else, such as a picture.
void Edit::Paste() {
  if (const CString text = GetClipboardText(); !text.IsEmpty()) Enter(text, false);
}

void Edit::DeleteUpTo(int position) {
  if (Has(ES_READONLY)) return;
  if (text_.HasSelection()) return Enter(L"", false);
  const int caret = text_.Caret();
  if (position == caret) return;
  text_.Delete(std::min(position, caret), std::max(position, caret));
  Changed();
}

void Edit::Changed() {
  // DefWindowProc stores the text without coming back through WM_SETTEXT above, which would call
  // Changed again without end. This comes first, so that a parent reading the text on EN_UPDATE
  // gets the new one; EN_CHANGE follows when the layout is up to date too.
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
  // A run of up and down keys keeps the x it started from, even across shorter lines.
  const int x = column_.value_or(GetCaretRect().left);
  const int line = std::clamp(layout_.LineOf(shown_.caret) + lines, 0, layout_.Count() - 1);
  MoveTo(layout_.PositionAt({x, layout_.Top(line)}), select);
  // MoveTo ends in CaretMoved, which clears column_, so it has to be set afterwards.
  column_ = x;
}

void Edit::CaretMoved() {
  column_.reset();
  // Must come before Show and GetCaretRect, which measure with the lines made here.
  LayOut();
  layout_.Show(shown_.caret);
  // Starts the blinking afresh, so the caret is visible right after each move.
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

// Shows the text that an input method is composing. Each composed word is an undo step.
void Edit::ShowPreedit(const CString& text, int caret, const std::vector<PreeditPart>& parts) {
  // The undo step is closed whenever a composition starts, goes on or ends. An empty call without
  // a composition leaves the current step open.
  if (!composed_.IsEmpty() || !text.IsEmpty()) text_.EndStep();
  composed_ = text;
  composedCaret_ = caret;
  composedParts_ = parts;
  CaretMoved();
}

// --- Showing

std::shared_ptr<const gdi::Typeface> Edit::Face() const {
  LOGFONT font;
  GetObject(Font(), sizeof font, &font);
  return gdi::Typeface::For(font);
}

CRect Edit::TextArea() const {
  CRect area = Client();
  const int frame = IsFramed() ? 1 : 0, side = IsFramed() ? 8 : 1;
  // A margin that was set replaces the usual padding and is counted from inside the frame: in a
  // framed edit a margin of 4 gives 5 pixels, no margin gives 8.
  area.left += leftMargin_ ? *leftMargin_ + frame : side;
  area.right -= rightMargin_ ? *rightMargin_ + frame : side;
  if (!IsMultiline()) {
    const int height = Face()->Height();
    // Centres the line: in a height of 30, a typeface 16 high starts 7 lower. A taller typeface
    // gives a negative offset, and Paint clips what sticks out.
    area.top += (area.Height() - height) / 2;
    area.bottom = area.top + height;
    return area;
  }
  if (ownArea_) return *ownArea_;
  area.DeflateRect(0, IsFramed() ? 5 : 1);
  // The bar may take up half of the padding, so the text gives way by that much less: 4 pixels in
  // a framed edit, and 1 / 2 = 0 without a frame.
  if (Has(WS_VSCROLL)) area.right -= ScrollThumb::kWidth - side / 2;
  return area;
}

void Edit::LayOut() {
  shown_ = {text_.Get(), text_.Caret(), text_.Begin(), text_.End()};
  if (!composed_.IsEmpty()) {
    // The composed text stands in for the selection: "abcd" with 1 to 3 selected and "xy" composed
    // shows "axyd", with the composed part from 1 to 3.
    shown_.text = text_.Get().Left(text_.Begin()) + composed_ + text_.Get().Mid(text_.End());
    shown_.composedBegin = text_.Begin();
    shown_.composedEnd = text_.Begin() + composed_.GetLength();
    shown_.caret = text_.Begin() + composedCaret_;
    shown_.selectionBegin = shown_.selectionEnd = shown_.caret;
  }
  // One dot for each character keeps all positions valid, and the layout never gets the password
  // itself.
  if (Has(ES_PASSWORD)) shown_.text.assign(shown_.text.size(), L'●');
  layout_.Update(shown_.text, Face(), {TextArea(), Style()});
}

CRect Edit::GetCaretRect() const {
  return layout_.Caret(shown_.caret);
}

ScrollThumb& Edit::Thumb() {
  thumb_.track = Client();
  if (IsFramed()) thumb_.track.DeflateRect(2, 4);
  thumb_.track.left = thumb_.track.right - ScrollThumb::kWidth;
  thumb_.page = layout_.LinesPerPage();
  thumb_.last = layout_.LastTopLine();
  thumb_.position = layout_.TopLine();
  return thumb_;
}

void Edit::ScrollTo(int line) {
  // The caret stays where it is and may be out of view until the next CaretMoved.
  layout_.ScrollTo(line);
  Repaint();
}

// --- Mouse

LRESULT Edit::HandleMouse(UINT message, WPARAM flags, CPoint point) {
  // Thumb() has to run before thumb_.track is read; the order of the && sees to that.
  const bool onBar = IsMultiline() && Has(WS_VSCROLL) && Thumb().CanMove() && point.x >= thumb_.track.left;
  switch (message) {
    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
      if (!CaptureAndFocus()) return 0;
      if (onBar) {
        ScrollTo(thumb_.Press(point));
      } else if (message == WM_LBUTTONDOWN) {
        selecting_ = true;
        MoveTo(layout_.PositionAt(point), flags & MK_SHIFT);
      } else {
        // selecting_ is not set here, so a small movement of the mouse does not spoil the selected
        // word.
        text_.SelectWord(layout_.PositionAt(point));
        CaretMoved();
      }
      return 0;
    case WM_MOUSEMOVE:
      if (thumb_.IsDragged()) ScrollTo(Thumb().Drag(point));
      if (selecting_) MoveTo(layout_.PositionAt(point), true);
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
  // Only a default: it is set before ApplyParentColours so that the parent can replace it, and
  // GetTextColor below reads the outcome.
  SetTextColor(dc, Has(ES_READONLY) ? look::kText : look::kInk);
  PaintField(dc, ApplyParentColours(dc, Has(ES_READONLY) || !IsEnabled() ? WM_CTLCOLORSTATIC : WM_CTLCOLOREDIT),
             Has(ES_READONLY) ? kReadOnlyBackground : look::kCard);

  // The clipping holds the text and the caret inside TextArea. It is undone before the scroll bar
  // is painted, which would otherwise be cut off.
  const int saved = SaveDC(dc);
  const CRect area = TextArea();
  IntersectClipRect(dc, area.left, std::max(area.top, client.top), area.right, std::min(area.bottom, client.bottom));
  const COLORREF colour = IsEnabled() ? GetTextColor(dc) : look::kFaint;
  for (int line = layout_.TopLine(); line < layout_.Count() && layout_.Top(line) < area.bottom; ++line) {
    PaintLine(dc, line, colour);
  }
  if (HasFocus() && caretOn_) look::Draw(dc, GetCaretRect(), {look::kAccent, CLR_INVALID, 0, 1});
  RestoreDC(dc, saved);
  if (IsMultiline() && Has(WS_VSCROLL)) Thumb().Paint(dc, false);
}

void Edit::PaintLine(HDC dc, int line, COLORREF colour) const {
  // RectBetween clamps to the line, so a range that misses this line gives a rectangle without
  // width.
  const auto mark = [&](int begin, int end, COLORREF background) {
    look::Draw(dc, layout_.RectBetween(line, begin, end), {background, CLR_INVALID, 0, 1});
  };
  // The backgrounds come before the text, or they would cover it.
  if (HasFocus()) mark(shown_.selectionBegin, shown_.selectionEnd, look::kPressSoft);
  for (const PreeditPart& part : composedParts_) {
    const int begin = shown_.composedBegin + part.start;
    if (part.highlighted && !composed_.IsEmpty()) mark(begin, begin + part.length, look::kAccentSoft);
  }

  const std::wstring_view text = layout_.TextOf(layout_.At(line));
  SetTextColor(dc, colour);
  TextOut(dc, layout_.Left(layout_.At(line)), layout_.Top(line), text.data(), static_cast<int>(text.size()));

  // Without a composition both ends are 0, so the underline has no width.
  CRect underline = layout_.RectBetween(line, shown_.composedBegin, shown_.composedEnd);
  underline.top = underline.bottom - 1;
  look::Draw(dc, underline, {colour, CLR_INVALID, 0, 1});
}

}  // namespace
