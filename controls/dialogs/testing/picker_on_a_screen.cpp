// Uses the picker with a real mouse and keyboard, on a virtual screen.
#include "controls/base/messages.h"
#include "controls/dialogs/picker.h"
#include "controls/testing/dialogs.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"
#include "platform/testing/hand.h"

using namespace controls;

namespace {

enum : int { kRed = 7822, kSpectrum = 7840, kBasicColours = 7844, kFromScreen = 8059 };
enum : int { kColourTab = 11001, kFileTab };
enum : int { kFiles = 105, kSize = 1172, kFileSize = 1173, kDepth = 1181 };

// Each test opens the picker through a CTransparentDlg and queues steps on `user` before DoModal,
// which blocks until a step closes the picker. A step runs when its condition holds, so the
// conditions wait for visible effects of the step before.
class PickerOnAScreen : public DialogTest {
 protected:
  PickerOnAScreen() {
    main.MoveWindow(20, 10, 1031, 760);
    // The list shows these four in this order, so Row(0) is flat.gif and Row(3) is text.png.
    folder.Write(L"sub\\flat.gif", GetPictureSample("gif").Text());
    folder.Write(L"sub\\flat.png", GetPictureSample("png palette").Text());
    folder.Write(L"sub\\good.png", GetPictureSample("png rgb").Text());
    folder.Write(L"sub\\text.png", "no picture");
  }

  void AskForPicture() {
    shade = std::make_unique<CTransparentDlg>();
    // The suggested path lies in the outer folder, so the list begins with the folder sub and not
    // with the pictures.
    shade->SetContainerDlg(1, TRUE, {-1, -1}, -1, 1, L"bmp", folder / L"x", 2, L"Pictures|*.png;*.gif||", nullptr,
                           true);
  }
  void AskForColour() {
    shade = std::make_unique<CTransparentDlg>();
    shade->SetColorDialog(RGB(1, 2, 3), &main, 0, true);
  }
  void AskForEither() {
    shade = std::make_unique<CTransparentDlg>();
    // Here the suggested path lies in sub, so the file page lists the four pictures without a
    // double click.
    shade->SetContainerDlg(2, TRUE, {-1, -1}, -1, 1, L"bmp", folder / L"sub\\x", 2, L"Pictures|*.png;*.gif||", &main,
                           true);
  }
  CContainerDlgNew* Picker() const { return shade->GetContainerDlgNew(); }
  // Before DoModal there is no window yet, hence the test of m_hWnd first. The keyboard comes
  // last, because typed keys would otherwise go to another window.
  bool IsOpen() const { return Picker()->m_hWnd && Picker()->IsWindowVisible() && HasKeyboard(*Picker()); }

  // The control with this id, on any page.
  CWnd* operator[](int id) const { return Find(Picker(), id); }
  // Searches depth first, through hidden pages too, so finding a control does not mean that it can
  // be clicked. Returns null for an unknown id, which Click and HasText would dereference.
  static CWnd* Find(CWnd* window, int id) {
    for (CWnd* child = window->GetTopWindow(); child; child = child->GetNextWindow()) {
      if (child->GetDlgCtrlID() == id) return child;
      if (CWnd* found = Find(child, id)) return found;
    }
    return nullptr;
  }
  void Click(int id, POINT at) const { Do(At(*(*this)[id], at) + "click 1"); }
  bool HasText(int id, const wchar_t* text) const { return GetWindowText(*(*this)[id]) == text; }

  TestFolder folder;
  std::unique_ptr<CTransparentDlg> shade;
};

constexpr POINT Row(int index) {
  // A point inside a row of the unscrolled list, with rows 26 pixels high: Row(2) is {60, 64}.
  return {60, 26 * index + 12};
}

}  // namespace

TEST_F(PickerOnAScreen, PictureByMouse) {
  AskForPicture();
  const auto& self = *this;
  // Two clicks within 50 ms count as a double click and open sub. The count of 4 then proves that
  // the list has changed.
  user.When([&] { return IsOpen(); }, [&] { Do(At(*self[kFiles], Row(0)) + "click --repeat 2 --delay 50 1"); })
      .When([&] { return static_cast<CListBox*>(self[kFiles])->GetCount() == 4; }, [&] { Click(kFiles, Row(1)); })
      .When([&] { return HasText(kDepth, L"图片位深：8 "); },
            [&] {
              EXPECT_FALSE(self[IDOK]->IsWindowEnabled());
              // The rows are taken in the order 1, 3, 2, so that the depth label changes after
              // each click and shows that the new choice has been read.
              Click(kFiles, Row(3));
            })
      .When([&] { return HasText(kDepth, L"无效图片!!!"); },
            [&] {
              EXPECT_FALSE(self[IDOK]->IsWindowEnabled());
              Click(kFiles, Row(2));
            })
      .When([&] { return HasText(kDepth, L"图片位深：24 "); },
            [&] {
              EXPECT_TRUE(HasText(kSize, L"图像尺寸：2 X 2"));
              EXPECT_TRUE(HasText(kFileSize, L"文件大小：0.08 KB"));
              Click(IDOK, {20, 10});
            });
  EXPECT_EQ(shade->DoModal(), IDOK);
  // Style 0 stands for a picture, 1 for a colour.
  EXPECT_EQ(Picker()->GetButtonStyle(), 0u);
  EXPECT_EQ(Picker()->GetFilePath(), folder / L"sub\\good.png");
}

TEST_F(PickerOnAScreen, PictureByKeysAgainAndAgain) {
  // The quotes keep the path together as one argument. Nothing is clicked first, so the keyboard
  // must be in the right place as soon as the picker opens.
  const std::string typed = "type '" + ToUtf8(ToShownPath(folder / L"sub\\flat.gif")) + "'";
  const struct {
    std::vector<std::string> keys;
    int result;
  } cases[] = {{{"key Escape"}, IDCANCEL}, {{typed, "key Return"}, IDOK}, {{"key Escape"}, IDCANCEL}};
  // Every round builds a new shade and picker, and the last one shows that an accepted path does
  // not spoil a later cancel.
  for (const auto& c : cases) {
    AskForPicture();
    user.When([&] { return IsOpen(); }, [&] { std::for_each(c.keys.begin(), c.keys.end(), Do); });
    EXPECT_EQ(shade->DoModal(), c.result);
  }
}

TEST_F(PickerOnAScreen, ColourByMouseAndArrows) {
  AskForColour();
  // Counts the notices that the picker has sent to the main window, which serve as the signal that
  // a step has taken effect.
  const auto changes = [&] {
    return std::count(main.notices.begin(), main.notices.end(), TestHost::Notice{WM_PICKER_COLOR_CHANGE, 0});
  };
  const auto& self = *this;
  user.When([&] { return IsOpen(); },
            [&] {
              Click(kBasicColours, {16, 16});
            })
      .When([&] { return changes() == 1; },
            [&] {
              // The pauses keep press, move and release apart, so that the drag is not merged into
              // one event.
              Do(At(*self[kSpectrum], {50, 50}) + "mousedown 1 sleep 0.1 " + At(*self[kSpectrum], {90, 90}) +
                 "sleep 0.1 mouseup 1");
            })
      .When([&] { return changes() >= 3; },
            [&] {
              // From here the count is exact again: two for the arrow keys, and a third for the
              // colour from the screen.
              main.notices.clear();
              Do("key Left Up");
            })
      .When([&] { return changes() == 2; },
            [&] {
              Click(kFromScreen, {10, 10});
            })
      .When([&] { return !self[kFromScreen]->IsWindowEnabled(); },
            [&] {
              Do(At(main, {10, 10}) + "click 1");
            })
      .When([&] { return changes() == 3; }, [&] { Do("key Return"); });
  EXPECT_EQ(shade->DoModal(), IDOK);
  EXPECT_EQ(Picker()->GetButtonStyle(), 1u);
  // Under black with an alpha of 100, white would look like 255 - 100 = 155 in each channel.
  EXPECT_EQ(Picker()->GetColor(), RGB(255, 255, 255)) << "white, although it lies in the shade";
}

TEST_F(PickerOnAScreen, ColourByNumbers) {
  // Two ways to empty a field: select its text and type over it, or delete it. One BackSpace is
  // enough for red, which starts as the single digit 1.
  for (const std::string empty : {"key ctrl+a ", "key End BackSpace "}) {
    AskForColour();
    user.When([&] { return IsOpen(); },
              [&] {
                Click(kRed, {10, 10});
              })
        .When([&] { return CWnd::GetFocus() == (*this)[kRed]; },
              [&] {
                // The character at index 4 tells the two ways apart: `c` of ctrl+a or `E` of End.
                // Tab moves on to the next channel and selects its text, which typing replaces or
                // BackSpace deletes.
                const std::string next = empty[4] == 'c' ? "key Tab " : "key Tab BackSpace ";
                Do(empty + "type 200");
                Do(next + "type 100");
                Do(next + "type 50");
                Do("key Return");
              });
    EXPECT_EQ(shade->DoModal(), IDOK);
    EXPECT_EQ(Picker()->GetColor(), RGB(200, 100, 50));
  }
}

// The page that is open at the end decides the result: the colour chosen first has sent its
// notices, yet the picker returns the picture.
TEST_F(PickerOnAScreen, PictureAfterAColour) {
  AskForEither();
  const auto& self = *this;
  const auto countChanges = [&] {
    return std::count(main.notices.begin(), main.notices.end(), TestHost::Notice{WM_PICKER_COLOR_CHANGE, 0});
  };
  user.When([&] { return IsOpen(); },
            [&] {
              EXPECT_TRUE(self[kSpectrum]->IsWindowVisible()) << "it begins with colours";
              Do(At(*self[kSpectrum], {50, 50}) + "mousedown 1 sleep 0.1 " + At(*self[kSpectrum], {90, 90}) +
                 "sleep 0.1 mouseup 1");
            })
      .When([&] { return countChanges() >= 2; },
            [&] {
              Click(kFileTab, {20, 20});
            })
      .When([&] { return self[kFiles]->IsWindowVisible() && static_cast<CListBox*>(self[kFiles])->GetCount() == 4; },
            [&] { Click(kFiles, Row(2)); })
      .When([&] { return HasText(kDepth, L"图片位深：24 "); }, [&] { Do("key Return"); });
  EXPECT_EQ(shade->DoModal(), IDOK);
  EXPECT_EQ(Picker()->GetButtonStyle(), 0u);
  EXPECT_EQ(Picker()->GetFilePath(), folder / L"sub\\good.png");
}

// The reverse case: a visit to the file page without a choice leaves the colour in force.
TEST_F(PickerOnAScreen, ColourAfterALookAtFiles) {
  AskForEither();
  const auto& self = *this;
  user.When([&] { return IsOpen(); },
            [&] {
              Click(kFileTab, {20, 20});
            })
      .When([&] { return self[kFiles]->IsWindowVisible(); },
            [&] {
              Click(kColourTab, {20, 20});
            })
      .When([&] { return self[kBasicColours]->IsWindowVisible(); },
            [&] {
              Click(kBasicColours, {16, 68});
            })
      .When([&] { return !main.notices.empty(); }, [&] { Do("key Return"); });
  EXPECT_EQ(shade->DoModal(), IDOK);
  EXPECT_EQ(Picker()->GetButtonStyle(), 1u);
  EXPECT_EQ(Picker()->GetColor(), RGB(255, 0, 0));
}

TEST_F(PickerOnAScreen, EscapeOnEitherPage) {
  // A click on a tab moves the keyboard, and Escape must still reach the picker from there. For
  // kColourTab the page is already open.
  for (const int tab : {kColourTab, kFileTab}) {
    AskForEither();
    user.When([&] { return IsOpen(); }, [&] { Click(tab, {20, 20}); }).Then([] { Do("key Escape"); });
    EXPECT_EQ(shade->DoModal(), IDCANCEL);
    // The picker object still lives in the shade, but its window must be gone.
    EXPECT_FALSE(::IsWindow(Picker()->m_hWnd));
  }
}
