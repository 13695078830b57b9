/*
 * Tests the flashing pop-up and the waiting dialog, and adds pictures of both to a gallery. Steps
 * queued on `user` run inside DoModal, each when its condition holds, and the last one ends the
 * dialog. Some tests use a real worker thread; in others the step itself plays the worker by
 * calling CloseDialog.
 */
#include "controls/dialogs/waiting_dlg.h"
#include "controls/testing/dialogs.h"
#include "controls/testing/popup.h"
#include "controls/testing/stage.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace {

using ShinningDlg = DialogTest;
using WaitingDlg = DialogTest;

}  // namespace

TEST_F(ShinningDlg, AClickBesideItFlashesFourTimes) {
  Popup dialog;
  user.When(IsOpen(dialog), [&] {
    const Surface still = Look(dialog);
    Click(main, {5, 5});
    // This click falls into the flash that the first one started and must not add frames: the
    // count stays 4, not 8.
    Click(main, {5, 5});
    EXPECT_EQ(dialog.CountFrames(), 4);
    EXPECT_TRUE(Look(dialog) == still);

    Click(main, {5, 5});
    PumpUntil([&] { return IsLit(dialog); });
    // Sent, not posted, so the flash has stopped before the next line looks at the dialog.
    dialog.SendMessage(WM_KILLFOCUS);
    EXPECT_TRUE(Look(dialog) == still) << "without the focus it stops";
    // The one frame that was lit before the focus went.
    EXPECT_EQ(dialog.CountFrames(), 1);
    Click(main, {5, 5});
    EXPECT_EQ(dialog.CountFrames(), 4) << "and starts anew";
    PressKey(VK_ESCAPE);
  });
  EXPECT_EQ(dialog.DoModal(), IDCANCEL);
}

TEST_F(WaitingDlg, EndsWithTheWorkerHoweverQuickItIs) {
  // The worker ends after 0 to 19 * 300 = 5700 microseconds, to hit the time before, during and
  // after the opening of the dialog.
  for (int round = 0; round < 20; ++round) {
    CWaitingDlg dialog;
    const HANDLE worker = CreateThread([&, round] {
      std::this_thread::sleep_for(std::chrono::microseconds(round * 300));
      dialog.CloseDialog();
    });
    // Makes sure that in the first round the close request comes before DoModal, and must not be
    // lost.
    if (round == 0) WaitForSingleObject(worker, INFINITE);
    EXPECT_EQ(dialog.DoModal(), IDOK) << round;
    // The dialog leaves its scope after this, and the worker must be done with it by then.
    WaitForSingleObject(worker, INFINITE);
    CloseHandle(worker);
  }
}

TEST_F(WaitingDlg, ACloseRequestAsksTheWorkerOnce) {
  const HANDLE cancel = CreateEvent(FALSE, FALSE);
  CWaitingDlg dialog;
  dialog.EnalbeSystemCloseBtn();
  dialog.SetCaption(L"first");
  dialog.SetSyncParam(cancel);
  const auto caption = [&] { return GetWindowText(*dialog.GetDlgItem(8280)); };
  // A successful wait also resets the event, so each call tells whether a new signal has come
  // since the last one.
  const auto wasAsked = [&] { return WaitForSingleObject(cancel, 0) == WAIT_OBJECT_0; };
  user.When(IsOpen(dialog),
            [&] {
              EXPECT_EQ(caption(), L"first");
              dialog.SetCaption(L"second");
              // SetCaption only stores the text, and the next tick of the timer shows it;
              // ChangeCaption below needs no waiting.
              EXPECT_TRUE(PumpUntil([&] { return caption() == L"second"; }));
              dialog.ChangeCaption(L"third");
              EXPECT_EQ(caption(), L"third");
              for (const UINT key : {VK_ESCAPE, VK_RETURN, VK_SPACE}) PressKey(key);
              PumpMessages();
              EXPECT_FALSE(wasAsked());
              Click(*dialog.GetDlgItem(9307), {5, 5});
            })
      .When([&] { return caption() == L"正在取消..."; },
            [&] {
              EXPECT_TRUE(wasAsked());
              // The second click must leave the cancel event alone, although the first signal has
              // been consumed.
              Click(*dialog.GetDlgItem(9307), {5, 5});
              PumpMessages();
              EXPECT_FALSE(wasAsked());
              dialog.CloseDialog();
            });
  // IDCANCEL, though it was CloseDialog that ended it: the earlier request counts.
  EXPECT_EQ(dialog.DoModal(), IDCANCEL);
  CloseHandle(cancel);
}

// Without an event there is nobody to ask, so the request itself ends the dialog.
TEST_F(WaitingDlg, ACloseRequestEndsItWithoutACancelEvent) {
  CWaitingDlg dialog;
  user.When(IsOpen(dialog), [&] { CloseByDesktop(dialog); });
  EXPECT_EQ(dialog.DoModal(), IDCANCEL);
}

TEST_F(WaitingDlg, NeedsNoPictures) {
  // Without a resource handle the pictures are missing, and the dialog must still open, lay itself
  // out and close.
  CResourceHandle::SetResourceHandle(nullptr);
  CWaitingDlg dialog;
  user.When(IsOpen(dialog), [&] { dialog.CloseDialog(); });
  EXPECT_EQ(dialog.DoModal(), IDOK);
}

// --- Pictures

namespace {

// As dark as the shade over the main window.
struct Shade : TestWindow {
  explicit Shade(Gallery& gallery) : TestWindow(WS_POPUP, PlaceOf(gallery.host()), gallery.host(), {}, WS_EX_LAYERED) {
    PaintWith(0);
    // The same alpha as kShade in transparent_parent_dlg.cpp.
    SetLayeredWindowAttributes(*this, 0, 100, LWA_ALPHA);
    ShowWindow(*this, SW_SHOW);
  }
  static CRect PlaceOf(HWND window) {
    CRect place;
    GetWindowRect(window, place);
    return place;
  }
};

const GalleryEntry shinning(L"CShinningDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  const Shade shade(gallery);
  TestUser user;
  Popup dialog;
  user.When(IsOpen(dialog), [&] {
    gallery.ShowDialog(L"still", dialog);
    Click(gallery.host(), {5, 5});
    // The frame is lit for one tick of 100 ms at a time, so the picture has to be taken as soon as
    // it shows.
    PumpUntil([&] { return IsLit(dialog); });
    gallery.ShowDialog(L"flashing", dialog);
    PressKey(VK_ESCAPE);
  });
  dialog.DoModal();
});

const GalleryEntry waiting(L"CWaitingDlg", [](Gallery& gallery) {
  const Stage stage(gallery);
  const Shade shade(gallery);
  TestUser user;
  const HANDLE cancel = CreateEvent(FALSE, FALSE);
  for (const bool closable : {false, true}) {
    CWaitingDlg dialog;
    dialog.SetCaption(L"正在绑定账号，请稍后…");
    dialog.SetSyncParam(cancel);
    if (closable) dialog.EnalbeSystemCloseBtn();
    user.When(IsOpen(dialog), [&] {
      gallery.ShowDialog(closable ? L"with close button" : L"without", dialog);
      // Because a cancel event is set, this leaves the dialog open with the cancelling caption,
      // ready for another picture. CloseDialog then ends it in both rounds.
      CloseByDesktop(dialog);
      if (closable) gallery.ShowDialog(L"after a cancel", dialog);
      dialog.CloseDialog();
    });
    dialog.DoModal();
  }
  CloseHandle(cancel);
});

}  // namespace
