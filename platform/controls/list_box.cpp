// LISTBOX: rows of text, or rows that the owner draws. One of them may be selected.
#include <algorithm>
#include <vector>

#include "platform/controls/control.h"
#include "platform/controls/scroll_thumb.h"

using namespace standard;

namespace {

// selected_, hovered_ and top_ are indexes into items_, so whatever adds, removes or scrolls rows
// has to adjust them. For the first two, −1 means none. ScrollTo keeps top_ between 0 and
// LastTop().
class ListBox final : public Control {
 public:
  using Control::Control;
  LRESULT Handle(UINT message, WPARAM wParam, LPARAM lParam) override;

 private:
  // Insert fills just one of the two: the text if HasStrings(), otherwise the owner's value.
  struct Item {
    CString text;
    UINT_PTR data = 0;
  };

  LRESULT HandleItems(UINT message, WPARAM wParam, LPARAM lParam);
  LRESULT HandleMouse(UINT message, CPoint point);
  void HandleKey(WPARAM key);
  void Paint(HDC dc) override;
  void PaintItem(HDC dc, int index, const CRect& rect);

  bool IsOwnerDrawn() const { return Style() & LBS_OWNERDRAWFIXED; }
  bool HasStrings() const { return !IsOwnerDrawn() || Style() & LBS_HASSTRINGS; }
  int Count() const { return static_cast<int>(items_.size()); }
  // The index is unsigned, so −1 arrives as a huge number and fails the same comparison.
  bool Has(WPARAM index) const { return index < items_.size(); }
  Item& At(WPARAM index) { return items_[index]; }
  int RowHeight() const;
  // At least 1, even if the box is lower than a row. An area 100 high with rows of 26 has 3 whole
  // rows and so scrolls by pages of 2, which keeps one row in sight.
  int WholeRows() const { return std::max(1, Area().Height() / RowHeight()); }  // that are completely visible
  int RowsPerPage() const { return std::max(1, WholeRows() - 1); }
  int ItemAt(CPoint point) const;                                     // −1: below the last one
  int LastTop() const { return std::max(0, Count() - WholeRows()); }  // if scrolled to the end
  CRect Area() const;                                                 // inside the frame
  CRect Rows() const;                                                 // the same without the scroll bar

  int Insert(int index, LPARAM content);
  int Find(int after, const CString& start) const;
  void Measure();
  void Select(int index);  // does not notify the parent
  void Choose(int index);  // by the user: notifies the parent
  void ScrollTo(int top);
  void Show(int index);
  void Hover(int index);
  ScrollThumb& Thumb();

  std::vector<Item> items_;
  int selected_ = -1, top_ = 0;
  int hovered_ = -1;
  // 0 or less stands for the default height in RowHeight().
  int itemHeight_ = 0;
  // The button went down on a row and not on the scroll bar, so moving the mouse selects.
  bool pressed_ = false;
  ScrollThumb thumb_;
};

const bool registered = Register<ListBox>(L"LISTBOX");

LRESULT ListBox::Handle(UINT message, WPARAM wParam, LPARAM lParam) {
  // Takes the whole range of numbers between the two messages. Those that HandleItems doesn't know
  // return LB_ERR and never reach Control.
  if (message >= LB_ADDSTRING && message <= LB_GETITEMHEIGHT) return HandleItems(message, wParam, lParam);
  switch (message) {
    case WM_GETDLGCODE:
      return DLGC_WANTARROWS | DLGC_WANTCHARS;
    case WM_NCCREATE:
      UseOwnFrame();
      break;
    case WM_CREATE:
      if (IsOwnerDrawn()) Measure();
      return 0;
    case WM_SETFOCUS:
      Repaint();
      Notify(LBN_SETFOCUS);
      return 0;
    case WM_KILLFOCUS:
      Repaint();
      Notify(LBN_KILLFOCUS);
      return 0;
    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
    case WM_LBUTTONUP:
    case WM_MOUSEMOVE:
      return HandleMouse(message, CPoint(lParam));
    case WM_MOUSELEAVE:
      Hover(-1);
      return 0;
    case WM_CAPTURECHANGED:
      // A press ends here, whether the button was released or another window took the capture.
      // HandleMouse only gives the capture back and leaves this state to the message that follows.
      pressed_ = false;
      thumb_.Release();
      Repaint();
      return 0;
    case WM_MOUSEWHEEL:
      if (!Thumb().CanMove()) break;  // the parent may scroll
      // The distance is signed, and turning the wheel up makes top_ smaller. A full notch moves 3
      // rows; multiplying first lets a third of a notch still move one.
      ScrollTo(top_ - static_cast<int16_t>(HIWORD(wParam)) * 3 / WHEEL_DELTA);
      return TRUE;
    case WM_VSCROLL:
      switch (LOWORD(wParam)) {
        case SB_LINEUP:
          ScrollTo(top_ - 1);
          break;
        case SB_LINEDOWN:
          ScrollTo(top_ + 1);
          break;
        case SB_PAGEUP:
          ScrollTo(top_ - RowsPerPage());
          break;
        case SB_PAGEDOWN:
          ScrollTo(top_ + RowsPerPage());
          break;
        case SB_TOP:
          ScrollTo(0);
          break;
        case SB_BOTTOM:
          ScrollTo(LastTop());
          break;
        case SB_THUMBPOSITION:
        case SB_THUMBTRACK:
          // The message carries the position in 16 bits, so it can reach no row beyond 65535.
          ScrollTo(HIWORD(wParam));
          break;
        default:
          break;
      }
      return 0;
    case WM_KEYDOWN:
      HandleKey(wParam);
      return 0;
    case WM_SIZE:
      // A taller box has a smaller LastTop(), so the old position is clamped again to leave no gap
      // below the last row.
      ScrollTo(top_);
      return 0;
    default:
      break;
  }
  return Control::Handle(message, wParam, lParam);
}

LRESULT ListBox::HandleItems(UINT message, WPARAM wParam, LPARAM lParam) {
  const int index = static_cast<int>(wParam);
  switch (message) {
    case LB_ADDSTRING:
      return Insert(Count(), lParam);
    case LB_INSERTSTRING:
      // −1 appends, and an index equal to the count is still valid.
      return index < -1 || index > Count() ? LB_ERR : Insert(index < 0 ? Count() : index, lParam);
    case LB_DELETESTRING:
      if (!Has(wParam)) return LB_ERR;
      items_.erase(items_.begin() + index);
      // The order matters little, but both tests are needed: deleting the selected row clears the
      // selection, and deleting row 1 while 3 is selected makes it 2, the same item as before.
      if (selected_ == index) selected_ = -1;
      if (selected_ > index) --selected_;
      ScrollTo(top_);
      Repaint();
      return Count();
    case LB_RESETCONTENT:
      items_.clear();
      selected_ = -1, top_ = 0, hovered_ = -1;
      Repaint();
      return 0;
    case LB_GETCOUNT:
      return Count();
    case LB_GETCURSEL:
      return selected_;
    case LB_SETCURSEL:
      // An index outside the list clears the selection and returns LB_ERR. The parent isn't
      // notified, since the program itself asked for this.
      Select(Has(wParam) ? index : -1);
      return selected_ == index ? index : LB_ERR;
    case LB_FINDSTRING:
      return Find(index, reinterpret_cast<const wchar_t*>(lParam));
    case LB_SELECTSTRING: {
      const int found = Find(index, reinterpret_cast<const wchar_t*>(lParam));
      if (found >= 0) Select(found);
      return found;
    }
    case LB_GETTEXTLEN:
      return Has(wParam) ? At(wParam).text.GetLength() : LB_ERR;
    case LB_GETTEXT: {
      if (!Has(wParam)) return LB_ERR;
      const CString& text = At(wParam).text;
      // Copies the terminator too, so the caller's buffer needs room for one character more than
      // LB_GETTEXTLEN returns.
      std::copy_n(text.c_str(), text.size() + 1, reinterpret_cast<wchar_t*>(lParam));
      return text.GetLength();
    }
    case LB_GETTOPINDEX:
      return top_;
    case LB_SETITEMHEIGHT:
      itemHeight_ = static_cast<int>(lParam);
      ScrollTo(top_);
      Repaint();
      return 0;
    case LB_GETITEMHEIGHT:
      return RowHeight();
    default:
      return LB_ERR;
  }
}

int ListBox::Insert(int index, LPARAM content) {
  Item item;
  if (HasStrings()) {
    item.text = reinterpret_cast<const wchar_t*>(content);
  } else {
    item.data = static_cast<UINT_PTR>(content);
  }
  items_.insert(items_.begin() + index, std::move(item));
  // Keeps the same item selected: inserting at 2 while 2 is selected makes it 3. With no
  // selection, −1 is below every index and stays.
  if (selected_ >= index) ++selected_;
  Repaint();
  return index;
}

// Looks for a prefix, ignoring case, from the row behind `after` round to that row itself. With 4
// rows and `after` 2 the order is 3, 0, 1, 2; −1 starts at row 0. An empty list skips the loop and
// so never divides by zero.
int ListBox::Find(int after, const CString& start) const {
  for (int i = 1; i <= Count(); ++i) {
    const int index = (std::max(after, -1) + i) % Count();
    if (items_[static_cast<size_t>(index)].text.Left(start.GetLength()).CompareNoCase(start) == 0) return index;
  }
  return LB_ERR;
}

// Asks the owner for the height of the rows.
void ListBox::Measure() {
  MEASUREITEMSTRUCT item;
  item.CtlType = ODT_LISTBOX;
  item.CtlID = static_cast<UINT>(Id());
  // Filled in beforehand, so an owner that leaves the field alone gets the present height.
  item.itemHeight = static_cast<UINT>(RowHeight());
  SendMessage(Parent(), WM_MEASUREITEM, static_cast<WPARAM>(Id()), reinterpret_cast<LPARAM>(&item));
  itemHeight_ = static_cast<int>(item.itemHeight);
}

int ListBox::RowHeight() const {
  constexpr int kDefault = 26;
  return itemHeight_ > 0 ? itemHeight_ : kDefault;
}

CRect ListBox::Area() const {
  CRect area = Client();
  if (IsFramed()) area.DeflateRect(2, 4);
  return area;
}

CRect ListBox::Rows() const {
  CRect rows = Area();
  // The bar takes up width only if there is something to scroll. LastTop() depends on Area(), not
  // on Rows(), or the two would call each other forever.
  if (Style() & WS_VSCROLL && LastTop() > 0) rows.right -= ScrollThumb::kWidth;
  return rows;
}

int ListBox::ItemAt(CPoint point) const {
  // A point above the first row counts as that row. With top_ 5 and rows of 26, a point 60 below
  // the area's top is in row 5 + 2 = 7.
  const int index = top_ + std::max(0, point.y - Area().top) / RowHeight();
  return index < Count() ? index : -1;
}

// Brings the geometry up to date before each use. The object itself is kept, because it remembers
// a drag from one mouse message to the next.
ScrollThumb& ListBox::Thumb() {
  thumb_.track = Area();
  thumb_.track.left = thumb_.track.right - ScrollThumb::kWidth;
  thumb_.last = LastTop();
  thumb_.page = RowsPerPage();
  thumb_.position = top_;
  return thumb_;
}

void ListBox::ScrollTo(int top) {
  top = std::clamp(top, 0, LastTop());
  if (top == top_) return;
  // The mouse stays where it is while the rows move: scrolling from 2 to 5 turns hovered row 4
  // into 7.
  if (hovered_ >= 0) hovered_ += top - top_;  // the row that is now under the mouse
  top_ = top;
  Repaint();
}

void ListBox::Show(int index) {
  // Scrolls no further than needed. With 3 whole rows and index 7, top_ may be 5 to 7: 2 becomes
  // 5, 9 becomes 7, and 6 stays. ScrollTo corrects a negative lower bound.
  ScrollTo(std::clamp(top_, index - WholeRows() + 1, index));
}

void ListBox::Select(int index) {
  selected_ = index;
  if (index >= 0) Show(index);
  Repaint();
}

void ListBox::Choose(int index) {
  // Choosing the same row again is silent, so a drag within one row or an arrow key at the end
  // sends nothing.
  if (index < 0 || index >= Count() || index == selected_) return;
  Select(index);
  if (Style() & LBS_NOTIFY) Notify(LBN_SELCHANGE);
}

void ListBox::Hover(int index) {
  // Stores the new row and stops if it is the old one. A leave request is used up once the mouse
  // has left, so it is made anew when a row is entered.
  if (std::exchange(hovered_, index) == index) return;
  TRACKMOUSEEVENT request;
  request.dwFlags = TME_LEAVE;
  request.hwndTrack = window;
  if (index >= 0) TrackMouseEvent(&request);
  Repaint();
}

LRESULT ListBox::HandleMouse(UINT message, CPoint point) {
  // Calling Thumb() here also refreshes thumb_, which Press relies on below.
  const bool onBar = Style() & WS_VSCROLL && Thumb().CanMove() && point.x >= Rows().right;
  switch (message) {
    case WM_LBUTTONDOWN:
    case WM_LBUTTONDBLCLK:
      if (!CaptureAndFocus()) return 0;
      if (onBar) {
        ScrollTo(thumb_.Press(point));
      } else if (message == WM_LBUTTONDOWN) {
        pressed_ = true;
        Choose(ItemAt(point));
      } else if (ItemAt(point) >= 0 && Style() & LBS_NOTIFY) {
        // Gives the mouse back first, so that the parent's handler, which may open another window,
        // doesn't run with the capture held.
        ReleaseCapture();
        Notify(LBN_DBLCLK);
      }
      return 0;
    case WM_MOUSEMOVE:
      if (thumb_.IsDragged()) {
        ScrollTo(Thumb().Drag(point));
      } else if (pressed_) {
        // Above the box this takes the row before the top one, and Select scrolls to it; at the
        // very top that is −1, which Choose ignores. Below the box, ItemAt returns a row out of
        // sight, which scrolls the other way.
        Choose(point.y < 0 ? top_ - 1 : ItemAt(point));
      }
      Hover(onBar || pressed_ || thumb_.IsDragged() ? -1 : ItemAt(point));
      return 0;
    default:
      if (GetCapture() == window) ReleaseCapture();
      return 0;
  }
}

void ListBox::HandleKey(WPARAM key) {
  if (Count() == 0) return;
  const int last = Count() - 1;
  switch (key) {
    case VK_UP:
      return Choose(std::max(selected_ - 1, 0));
    case VK_DOWN:
      // Without a selection this gives −1 + 1 = 0, the first row, and Up leads there as well. Page
      // Down counts from row 0 instead.
      return Choose(std::min(selected_ + 1, last));
    case VK_PRIOR:
      return Choose(std::max(selected_ - RowsPerPage(), 0));
    case VK_NEXT:
      return Choose(std::min(std::max(selected_, 0) + RowsPerPage(), last));
    case VK_HOME:
      return Choose(0);
    case VK_END:
      return Choose(last);
    default:
      return;
  }
}

void ListBox::Paint(HDC dc) {
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, look::kInk);
  const HBRUSH background = ApplyParentColours(dc, WM_CTLCOLORLISTBOX);
  // An owner-drawn list with neither a frame nor a brush from its parent gets no field, so what
  // lies behind it remains visible.
  if (background || IsFramed() || !IsOwnerDrawn()) PaintField(dc, background);

  const CRect area = Area();
  IntersectClipRect(dc, area.left, area.top, area.right, area.bottom);
  CRect visible;
  GetClipBox(dc, visible);
  CRect rect = Rows();
  // Goes on until a row starts below the area, so a last row that is cut off is drawn too. Rows
  // outside the clip box are skipped.
  for (int i = top_; i < Count() && rect.top < area.bottom; ++i) {
    rect.bottom = rect.top + RowHeight();
    if (!(rect & visible).IsRectEmpty()) PaintItem(dc, i, rect);
    rect.top = rect.bottom;
  }
  if (Style() & WS_VSCROLL) Thumb().Paint(dc, false);
}

// The focus ring marks the row from which the arrow keys start.
void ListBox::PaintItem(HDC dc, int index, const CRect& rect) {
  const bool selected = index == selected_, focused = HasFocus() && index == std::max(selected_, 0);
  if (!IsOwnerDrawn()) {
    CRect row = rect;
    row.DeflateRect(4, 1);
    look::DrawRow(dc, row, selected, index == hovered_, focused);
    // Being disabled outranks being selected. The device's text colour is kInk unless the parent
    // changed it in ApplyParentColours.
    const COLORREF colour = !IsEnabled() ? look::kFaint : selected ? look::kAccentDeep : GetTextColor(dc);
    row.DeflateRect(8, 0);
    look::Draw(dc, row, At(static_cast<WPARAM>(index)).text, colour,
               DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX | DT_END_ELLIPSIS);
    return;
  }
  DRAWITEMSTRUCT item;
  item.CtlType = ODT_LISTBOX;
  item.itemID = static_cast<UINT>(index);
  item.itemData = At(static_cast<WPARAM>(index)).data;
  if (focused) item.itemState |= ODS_FOCUS;
  if (index == hovered_) item.itemState |= ODS_HOTLIGHT;
  item.hDC = dc;
  item.rcItem = rect;
  LetOwnerDraw(item, selected);
}

}  // namespace
