/*
 * Shows the nine-patch editor and both scroll bars in several states for a gallery. Each entry
 * pairs a name with a function that works the window by simulated input and calls gallery.Show at
 * the states of interest. The editor is modal, so its steps are queued before DoModal and run once
 * its window is active.
 */
#include "controls/imageedit/testing/pictures.h"
#include "controls/ninepatch/control_edit_dlg.h"
#include "controls/testing/dialogs.h"
#include "controls/testing/stage.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

enum : int { kCanvas = 8291, kPreview, kZoom = 8295, kPreviewZoom = 8297, kSet = 8303 };

// Drags a slider of the editor.
void Slide(CControlEditDlg& editor, int slider, int from, int to) {
  const HWND window = *editor.GetDlgItem(slider);
  MoveMouse(window, {from, 12});
  PressMouse();
  MoveMouse(window, {to, 12});
  ReleaseMouse();
}

const GalleryEntry editor(L"CControlEditDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  const TestFolder folder;
  const CString picture = folder / L"picture.png";
  WritePicture(picture, TransparentIcon(80), PictureKind::kPng);
  CControlEditDlg editor(picture, picture);
  TestUser user;
  user.When([&] { return editor.m_hWnd && GetActiveWindow() == editor; },
            [&] {
              gallery.Show(L"as opened", editor);
              Click(*editor.GetDlgItem(kSet), {10, 10});
              Slide(editor, kZoom, 10, 120);
              gallery.Show(L"with an area", editor);
              // Begins at 120, where the first slide of this slider ended.
              Slide(editor, kZoom, 120, 260);
              Slide(editor, kPreviewZoom, 10, 260);
              MoveMouse(*editor.GetDlgItem(kCanvas), {200, 200});
              TurnWheel(-20);
              MoveMouse(*editor.GetDlgItem(kPreview), {200, 200});
              TurnWheel(-20);
              gallery.Show(L"scrolled", editor);
              // Closes the editor; without it DoModal would not return.
              PressKey(VK_ESCAPE);
            });
  editor.DoModal();
});

// Shows a scroll bar in all its states.
template <class Bar>
void ShowBar(Gallery& gallery, const CRect& place, CPoint arrow, CPoint thumb) {
  Bar bar;
  bar.Create(WS_CHILD | WS_VISIBLE, place, &gallery.host(), 1);
  // `info` leaves something to scroll; `all` is for the last state, where nothing is left.
  const ZVScrollInfo info{200, 100, 20, 5}, all{100, 100, 0, 5};
  bar.SetScrollInfo(&info, true);
  gallery.Show(L"at rest", bar);
  Hover(bar, arrow);
  gallery.Show(L"mouse over an arrow", bar);
  PressMouse();
  gallery.Show(L"pressed", bar);
  // Leaves the bar before the button is released, so that the next state starts without the mouse
  // over it.
  MoveMouse(bar, {-50, -50});
  ReleaseMouse();
  Hover(bar, thumb);
  gallery.Show(L"mouse over the thumb", bar);
  MoveMouse(bar, {-50, -50});
  bar.SetScrollInfo(&all, true);
  bar.EnableWindow(FALSE);
  gallery.Show(L"nothing to scroll", bar);
}

const GalleryEntry horizontal(L"CNewHorzScrollBar", [](Gallery& gallery) {
  // In a bar 150 long, 141 lies 9 pixels before the far end, on the arrow. The vertical bar below
  // uses the same numbers with the axes swapped.
  ShowBar<CNewHorzScrollBar>(gallery, CRect(Gallery::kCard, CSize(150, 17)), {141, 8}, {60, 8});
});
const GalleryEntry vertical(L"CNewVertScrollBar", [](Gallery& gallery) {
  ShowBar<CNewVertScrollBar>(gallery, CRect(Gallery::kCard, CSize(17, 150)), {8, 141}, {8, 60});
});

}  // namespace
