/*
 * Compares showing a frame of 300 child windows with one Qt widget that draws 300 images at the
 * same places, once for everything and once for a single cell. The frame and the widget are each
 * created on first use and then kept. Both take their positions from CellRect, so the two sides
 * cover the same area.
 */
#include <QApplication>
#include <QImage>
#include <QPainter>
#include <QWidget>

#include "platform/gdi/dc.h"
#include "platform/testing/bench.h"
#include "platform/window/queue.h"
#include "platform/window/screen.h"

namespace {

constexpr int kCells = 300, kPerRow = 15, kWidth = 64, kHeight = 32;
const CRect kFrame(0, 0, 1031, 760);

// Cells are 3 pixels apart. The last one, 299, is in column 14 and row 19, so it starts at (948,
// 715) and ends at (1012, 747), still inside the frame.
CRect CellRect(int index) {
  return {CPoint(10 + index % kPerRow * 67, 50 + index / kPerRow * 35), CSize(kWidth, kHeight)};
}

LRESULT PaintsItself(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  if (message != WM_PAINT) return DefWindowProc(window, message, wParam, lParam);
  PAINTSTRUCT paint;
  BeginPaint(window, &paint);
  // Ids 0 to 99 give reds from 200 down to 101, then the colours repeat.
  const HBRUSH brush = CreateSolidBrush(RGB(200 - GetDlgCtrlID(window) % 100, 220, 240));
  FillRect(paint.hdc, &paint.rcPaint, brush);
  DeleteObject(brush);
  EndPaint(window, &paint);
  return 0;
}

HWND MakeWindow(DWORD style, const CRect& rect, HWND parent, intptr_t id) {
  WNDCLASS windowClass;
  windowClass.lpszClassName = L"Bench";
  windowClass.lpfnWndProc = PaintsItself;
  // Only the first of the 301 calls registers the class.
  if (!GetClassInfo(nullptr, L"Bench", nullptr)) RegisterClass(windowClass);
  CREATESTRUCT create;
  create.lpszClass = L"Bench";
  create.style = style | WS_VISIBLE;
  create.hwndParent = parent;
  // For a child window this field carries its id, by which GetDlgItem finds the cell later.
  create.hMenu = reinterpret_cast<HMENU>(id);
  create.x = rect.left, create.y = rect.top, create.cx = rect.Width(), create.cy = rect.Height();
  return CreateWindowEx(create);
}

// A window like the suite's main window: 300 cells, each with its own pixels.
HWND Frame() {
  static HWND frame = nullptr;
  if (frame) return frame;
  frame = MakeWindow(WS_POPUP, kFrame, nullptr, 0);
  for (int i = 0; i < kCells; ++i) MakeWindow(WS_CHILD, CellRect(i), frame, i);
  // Empties the queue, so that messages left from creating the windows do not wait for a later
  // loop.
  MSG message;
  while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) DispatchMessage(&message);
  return frame;
}

void Show(HWND window) {
  InvalidateOnScreen(*FindWnd(window));
  FlushDrawings();
}

// The same pictures, drawn by one painter without any windows.
class Bare : public QWidget {
 public:
  Bare() : background(kFrame.Width(), kFrame.Height(), QImage::Format_ARGB32_Premultiplied) {
    setWindowFlags(Qt::FramelessWindowHint);
    // Qt no longer clears the area before paintEvent, which must therefore cover all of it: the
    // background does so for the whole widget, the first cell for its own rectangle.
    setAttribute(Qt::WA_OpaquePaintEvent);
    background.fill(Qt::gray);
    cells.assign(kCells, background.copy(0, 0, kWidth, kHeight));
    resize(background.size());
    show();
    QApplication::processEvents();
  }
  static Bare& Get() {
    // Never deleted, so no widget is destroyed after the QApplication at exit.
    static Bare& bare = *new Bare;
    return bare;
  }
  bool onlyOne = false;
  void paintEvent(QPaintEvent*) override {
    QPainter painter(this);
    if (!onlyOne) painter.drawImage(0, 0, background);
    for (int i = 0; i < (onlyOne ? 1 : kCells); ++i)
      painter.drawImage(CellRect(i).left, CellRect(i).top, cells[static_cast<size_t>(i)]);
  }
  void Show(const QRect& area, bool one) {
    onlyOne = one;
    // repaint calls paintEvent before it returns, unlike update, so `onlyOne` still has the value
    // for this call.
    repaint(area);
  }

 private:
  QImage background;
  std::vector<QImage> cells;
};

const Bench whole(
    "show the whole frame with 300 children", [] { Show(Frame()); }, "the same pictures, one bare painter",
    [] { Bare::Get().Show(Bare::Get().rect(), false); });
const Bench cell(
    "show one changed child, 64 x 32", [] { Show(GetDlgItem(Frame(), 0)); }, "the same for one picture",
    [] {
      // This is CellRect(0), the one cell that paintEvent draws in this mode.
      Bare::Get().Show({10, 50, kWidth, kHeight}, true);
    });

}  // namespace
