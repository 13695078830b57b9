/*
 * Runs the picker as a real modal dialog, plays the user with simulated keys and clicks, and
 * checks what the picker reports afterwards. DoModal returns only when the dialog has ended, so
 * Run queues the user's steps before calling it, and the steps themselves end the dialog with
 * Enter or Escape. The shade owns the picker, so results are read while the shade still exists.
 * PickColour wraps this for the colour page alone, and BothPagesTest for a picker with tabs for
 * files and colours.
 */
#include "controls/dialogs/picker.h"

#include "controls/base/messages.h"
#include "controls/testing/dialogs.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

enum : int { kRed = 7822, kHue = 7831, kSaturation = 7834, kLuminosity = 7837, kSpectrum = 7840, kAddCustom = 7843 };
// kFromScreen has to equal CPipette::kButton.
enum : int { kBasicColours = 7844, kCustomColours = 7845, kFromScreen = 8059 };

struct PickerTest : DialogTest {
  using Work = std::function<void(CWnd* page)>;

  // Runs a picker; `act`: what the user does.
  int Run(CTransparentDlg& shade, const Work& act) {
    CWnd* picker = shade.GetContainerDlgNew();
    // Before DoModal creates the window, m_hWnd is null, and GetActiveWindow may return null too,
    // so the first test keeps the two from matching too early. `act` gets the parent of the
    // focused control, which is the page and not the picker around it.
    user.When([=] { return picker->m_hWnd && GetActiveWindow() == picker->m_hWnd; },
              [=] { act(CWnd::GetFocus()->GetParent()); });
    return static_cast<int>(shade.DoModal());
  }

  // Returns the chosen colour, or nothing after Cancel.
  std::optional<COLORREF> PickColour(const Work& act, COLORREF first = RGB(1, 2, 3), bool allowTransparent = true) {
    CTransparentDlg shade;
    shade.SetColorDialog(first, &main, 0, allowTransparent);
    // Cancel gives an empty optional, which equals no colour, so a comparison with an expected
    // colour fails as well.
    if (Run(shade, act) != IDOK) return {};
    EXPECT_EQ(shade.GetContainerDlgNew()->GetButtonStyle(), 1u);
    return shade.GetContainerDlgNew()->GetColor();
  }
};

void Type(std::initializer_list<const wchar_t*> words) {  // "\t", "\b" and "\n" are keys
  for (const wchar_t* word : words)
    for (; *word; ++word)
      if (*word == L'\t' || *word == L'\b' || *word == L'\n') {
        PressKey(*word == L'\t' ? VK_TAB : *word == L'\b' ? VK_BACK : VK_RETURN);
      } else {
        // Characters go one by one, so keys and text keep their order: "1a2\n" is sent as 1, a, 2,
        // Enter.
        TypeText(CString(*word));
      }
}

CString TextOf(CWnd* page, int id) {
  CString text;
  page->GetDlgItemText(id, text);
  return text;
}

}  // namespace

TEST_F(PickerTest, TypedNumbersMakeTheColour) {
  // Each run starts from RGB(1, 2, 3), so fields that are not typed in keep 2 and 3. 300 is cut to
  // 255, the letter in "1a2" is dropped, which leaves 12, and an empty field counts as 0. Hue 239
  // of 240 is 358.5 degrees, 1.5 short of pure red, so blue becomes 255 * 1.5 / 60, about 6.
  const struct {
    int field;
    const wchar_t* typed;
    COLORREF colour;
  } cases[] = {
      {kRed, L"200\t100\t50\n", RGB(200, 100, 50)},
      {kRed, L"\b200\t\b100\t\b50\n", RGB(200, 100, 50)},
      {kRed, L"300\n\n", RGB(255, 2, 3)},  // the first Enter closes the balloon
      {kRed, L"1a2\n", RGB(12, 2, 3)},
      {kRed, L"\b\n", RGB(0, 2, 3)},
      {kHue, L"239\t240\t120\n", RGB(255, 0, 6)},
  };
  for (const auto& c : cases) {
    const auto colour = PickColour([&](CWnd* page) {
      page->GetDlgItem(c.field)->SetFocus();
      // With the old number selected, the first digit replaces it, and "\b" empties the field.
      PressKey('A', kControl);
      Type({c.typed});
    });
    EXPECT_EQ(colour, c.colour) << ToUtf8(c.typed);
  }
}

// An open warning would stay in front of other programs, and swallow the next key.
TEST_F(PickerTest, AWarningClosesWhenItsFieldLosesTheFocus) {
  EXPECT_EQ(PickColour([&](CWnd* page) {
              CWnd* field = page->GetDlgItem(kRed);
              field->SetFocus();
              PressKey('A', kControl);
              TypeText(L"300");
              // Moving the focus has to close the warning about 300, so that the Enter below
              // already chooses the colour.
              page->GetDlgItem(kSpectrum)->SetFocus();
              user.Then([] { PressKey(VK_ESCAPE); });  // in case Enter only closes the warning
              PressKey(VK_RETURN);
            }),
            RGB(255, 2, 3));
  // If Enter chose the colour, the queued Escape was not needed, and it must not stay behind as a
  // step.
  user.ClearSteps();
}

TEST_F(PickerTest, OwnerSeesEachChange) {
  std::vector<COLORREF> seen;
  struct Owner : CWnd {
    // A local class cannot use the variables of the function around it, so it reaches the list
    // through a pointer.
    std::vector<COLORREF>* seen = nullptr;
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
      if (message == WM_PICKER_COLOR_CHANGE) seen->push_back(static_cast<COLORREF>(lParam));
      return CWnd::WindowProc(message, wParam, lParam);
    }
  } owner;
  owner.seen = &seen;
  owner.Create(nullptr, L"", WS_CHILD, CRect(0, 0, 9, 9), &main, 1);
  CTransparentDlg shade;
  shade.SetColorDialog(RGB(255, 0, 0), &owner, 0, true);
  const int result = Run(shade, [&](CWnd* page) {
    CWnd* spectrum = page->GetDlgItem(kSpectrum);
    EXPECT_EQ(CWnd::GetFocus(), spectrum);
    PressKey(VK_DOWN);  // less saturation
    PressKey(VK_TAB);
    PressKey(VK_NEXT);  // luminosity 0
    // Cells are 26 apart, with the first centre at 16: y = 68 = 16 + 2 * 26 is the third row,
    // whose first cell is pure red.
    Click(*page->GetDlgItem(kBasicColours), {16, 68});
    MoveMouse(*spectrum, {50, 50});
    PressMouse();
    MoveMouse(*spectrum, {60, 60});
    ReleaseMouse();
    PumpMessages();
    PressKey(VK_ESCAPE);
  });
  EXPECT_EQ(result, IDCANCEL);
  // The five are two keys, the click on red, the press at (50, 50) and the drag to (60, 60).
  // Releasing the button and Escape add none. The assertion stops the test here, since the lines
  // below index the list.
  ASSERT_EQ(seen.size(), 5u);
  EXPECT_EQ(seen[0], RGB(252, 2, 2));
  EXPECT_EQ(seen[1], RGB(0, 0, 0));
  EXPECT_EQ(seen[2], RGB(255, 0, 0));
}

TEST_F(PickerTest, CustomColoursStayForTheNextTime) {
  const auto add = [](CWnd* page) { Click(*page->GetDlgItem(kAddCustom), {20, 10}); };
  // This run is cancelled, yet the colour it added has to stay.
  PickColour(
      [&](CWnd* page) {
        add(page);
        PressKey(VK_ESCAPE);
      },
      RGB(10, 20, 30));
  // This run starts from the default RGB(1, 2, 3), so RGB(10, 20, 30) can only come from the first
  // custom cell.
  EXPECT_EQ(PickColour([&](CWnd* page) {
              Click(*page->GetDlgItem(kCustomColours), {16, 16});
              PressKey(VK_RETURN);
            }),
            RGB(10, 20, 30));
  PickColour([&](CWnd* page) {
    for (int i = 0; i < 20; ++i) add(page);  // more than fit
    PressKey(VK_ESCAPE);
  });
}

TEST_F(PickerTest, AnyPointOfTheScreenGivesItsColour) {
  main.SetBackground(RGB(100, 200, 50));
  const auto colour = PickColour([&](CWnd* page) {
    Click(*page->GetDlgItem(kFromScreen), {10, 10});
    // The button is disabled for as long as the pipette is picking, and the next click ends that.
    EXPECT_FALSE(page->GetDlgItem(kFromScreen)->IsWindowEnabled());
    // The fourth column, x = 16 + 3 * 26 = 94, in the second row, y = 16 + 26 = 42. The dialog has
    // captured the mouse, so the click takes the pixel there and does not press the cell.
    Click(*page->GetDlgItem(kBasicColours), {16 + 3 * 26, 42});  // the colour itself, not its button
    EXPECT_TRUE(page->GetDlgItem(kFromScreen)->IsWindowEnabled());
    PressKey(VK_RETURN);
  });
  EXPECT_EQ(colour, RGB(0, 147, 0));
}

TEST_F(PickerTest, TransparentColourOfThePhoneIsRefusedUnlessAllowed) {
  const auto pickBlue = [&](CWnd* page) {
    Click(*page->GetDlgItem(kBasicColours), {16 + 5 * 26, 42});
    PressKey(VK_RETURN);
  };
  EXPECT_EQ(PickColour(pickBlue), RGB(0, 0, 255));
  const auto refused = [&](CWnd* page) {
    // Queued first, because a message box holds up the code that opened it until someone closes
    // it. Two boxes are answered, then Escape leaves the picker, so the result is empty.
    for (int i = 0; i < 2; ++i) user.When(FindMessageBox, [] { PressKey(VK_RETURN); });
    pickBlue(page);
    PressKey(VK_ESCAPE);
  };
  EXPECT_EQ(PickColour(refused, 0, false), std::nullopt);
}

TEST_F(PickerTest, OnlyPicturesThatCanBeUsedAreOpened) {
  const TestFolder folder;
  folder.Write(L"good.png", GetPictureSample("png rgb").Text());
  folder.Write(L"flat.gif", GetPictureSample("gif").Text());
  folder.Write(L"flat.png", GetPictureSample("png palette").Text());
  folder.Write(L"text.png", "no picture");
  // "flat" has no ending and gets the default "png", so it means flat.png although flat.gif exists
  // too. The GIF is usable with the same 8 bits, because the minimum depth holds only for PNG and
  // BMP.
  const struct {
    const wchar_t *name, *depth;
    bool usable, isExplained = false;  // a message explains why not
  } cases[] = {
      {L"good.png", L"图片位深：24 ", true},       {L"flat.gif", L"图片位深：8 ", true},
      {L"flat.png", L"图片位深：8 ", false, true}, {L"flat", L"图片位深：8 ", false, true},
      {L"text.png", L"无效图片!!!", false},
  };
  for (const auto& c : cases) {
    CTransparentDlg shade;
    shade.SetContainerDlg(1, TRUE, {-1, -1}, -1, 1, L"png", L"", 2, L"All|*.*||", nullptr, true);
    const int result = Run(shade, [&](CWnd* page) {
      TypeText(ToShownPath(folder / c.name));
      // The preview pane is one of several sibling windows, and is recognised by its depth field,
      // 1181.
      const CWnd* pane = page->GetTopWindow();
      while (pane && !pane->GetDlgItem(1181)) pane = pane->GetNextWindow();
      ASSERT_TRUE(pane);
      EXPECT_EQ(TextOf(const_cast<CWnd*>(pane), 1181), c.depth) << ToUtf8(c.name);
      EXPECT_EQ(page->GetDlgItem(IDOK)->IsWindowEnabled(), c.usable) << ToUtf8(c.name);
      const CWnd* picker = shade.GetContainerDlgNew();
      // The message disables the picker while it is open. The step has to be queued before Enter,
      // which opens the message.
      if (c.isExplained) user.When([=] { return !picker->IsWindowEnabled(); }, [] { PressKey(VK_ESCAPE); });
      PressKey(VK_RETURN);
      // A refused file leaves the picker open, so Escape has to end it.
      if (!c.usable) PressKey(VK_ESCAPE);
    });
    EXPECT_EQ(result, c.usable ? IDOK : IDCANCEL) << ToUtf8(c.name);
    if (!c.usable) continue;
    EXPECT_EQ(shade.GetContainerDlgNew()->GetButtonStyle(), 0u);
    EXPECT_EQ(shade.GetContainerDlgNew()->GetFilePath(), folder / c.name);
    EXPECT_EQ(shade.GetContainerDlgNew()->GetRequiredSize(), CSize(128, 128)) << "when any will do";
  }
}

TEST_F(PickerTest, PreviewedPicturesAreReadAgainAndNotCached) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.png", GetPictureSample("png palette").Text());
  // On the heap, so that the test can destroy the shade, and the picker with it, before its last
  // check.
  auto shade = std::make_unique<CTransparentDlg>();
  shade->SetContainerDlg(1, TRUE, {-1, -1}, -1, 1, L"bmp", L"", 2, L"All|*.*||", nullptr, true);
  // A weak pointer, so that the test does not keep the pixels alive itself.
  std::weak_ptr<const Pixels> seen;
  Run(*shade, [&](CWnd* page) {
    TypeText(ToShownPath(file));
    EXPECT_FALSE(page->GetDlgItem(IDOK)->IsWindowEnabled());
    folder.Write(L"a.png", GetPictureSample("png rgb").Text());
    // Two calls give the same pointer only once the cache keeps the picture; until then each call
    // reads the file anew.
    const auto isKept = [&] { return GetFilePicture(file) == GetFilePicture(file); };
    EXPECT_TRUE(PumpUntil(isKept)) << "a file that is quite new may still change";
    // Deleting and retyping the last letter changes the name to "a.pn" and back, which makes the
    // dialog read the file again.
    PressKey(VK_BACK);
    TypeText(L"g");
    EXPECT_TRUE(page->GetDlgItem(IDOK)->IsWindowEnabled()) << "it was mended";
    seen = GetFilePicture(file);
    EXPECT_FALSE(seen.expired());
    PressKey(VK_ESCAPE);
  });
  shade.reset();
  EXPECT_TRUE(seen.expired());
}

TEST_F(PickerTest, ARefusedPictureMayBeMendedUnderItsName) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.png", "no picture"),
                photo = folder.Write(L"photo.png", GetPictureSample("png rgb").Text());
  // Types the name of the file that is no picture and presses Enter, which must leave the picker
  // open for `afterRefusal` to go on in.
  const auto run = [&](const std::function<void()>& afterRefusal) {
    CTransparentDlg shade;
    shade.SetContainerDlg(1, TRUE, {-1, -1}, -1, 1, L"bmp", L"", 2, L"All|*.*||", nullptr, true);
    return Run(shade, [&](CWnd*) {
      TypeText(ToShownPath(file));
      PressKey(VK_RETURN);
      afterRefusal();
    });
  };

  std::weak_ptr<const Pixels> seen;
  EXPECT_EQ(run([&] {
              EXPECT_TRUE(PumpUntil([&] { return GetFilePicture(photo) == GetFilePicture(photo); }));
              PressKey('A', kControl);
              TypeText(ToShownPath(photo));
              seen = GetFilePicture(photo);
              EXPECT_FALSE(seen.expired());
              PressKey(VK_ESCAPE);
            }),
            IDCANCEL);
  // The shade was local to `run`, so its picker is gone by now and has to have freed the cached
  // picture.
  EXPECT_TRUE(seen.expired()) << "the picture was only previewed";

  EXPECT_EQ(run([&] {
              // The name stays the same, so no change of name triggers a new read: Enter itself
              // has to look at the file again.
              folder.Write(L"a.png", GetPictureSample("png rgb").Text());
              user.Then([] { PressKey(VK_ESCAPE); });  // in case it is refused again
              PressKey(VK_RETURN);
            }),
            IDOK);
  user.ClearSteps();
}

// The click goes to the shade over the main window.
TEST_F(PickerTest, AMessageKeepsTheKeyboardAfterAClickBesideIt) {
  // Large enough that the point (5, 5) lies beside the picker.
  main.MoveWindow(0, 0, 1000, 800);
  CTransparentDlg shade;
  shade.SetContainerDlg(1, TRUE, {-1, -1}, -1, 1, L"bmp", L"", 2, L"All|*.*||", nullptr, true);
  const CWnd* picker = shade.GetContainerDlgNew();
  HWND message = nullptr;
  const int result = Run(shade, [&](CWnd*) {
    user.When([=] { return !picker->IsWindowEnabled(); },
              [&] {
                message = GetActiveWindow();
                Click(main, {5, 5});
              });
    user.Then([&] {
      EXPECT_EQ(GetActiveWindow(), message);
      // Gives the message the keyboard even if the check above failed, so that Escape still closes
      // it and the run can end.
      SetActiveWindow(message);
      PressKey(VK_ESCAPE);
    });
    TypeText(L"missing");
    PressKey(VK_RETURN);
    PressKey(VK_ESCAPE);
  });
  EXPECT_EQ(result, IDCANCEL);
}

// --- Pictures and colours side by side

struct BothPagesTest : PickerTest {
  enum : UINT { kColourTab = 11001, kFileTab };

  BothPagesTest() { folder.Write(L"good.png", GetPictureSample("png rgb").Text()); }

  int Pick(const std::function<void(CWnd* picker)>& act, bool allowTransparent = true) {
    shade.SetContainerDlg(2, TRUE, {-1, -1}, -1, 1, L"bmp", L"", 2, L"All|*.*||", &main, allowTransparent);
    // `act` gets the picker here, not the page, because the tabs belong to the picker. The shade
    // is a member, so tests can read the results after Pick.
    return Run(shade, [&](CWnd*) { act(shade.GetContainerDlgNew()); });
  }
  static void Choose(CWnd* picker, UINT tab) { Click(*picker->GetDlgItem(static_cast<int>(tab)), {20, 20}); }
  static CWnd* Page() { return CWnd::GetFocus()->GetParent(); }  // the page with the keyboard focus

  TestFolder folder;
  CTransparentDlg shade;
};

TEST_F(BothPagesTest, BeginsWithColours) {
  EXPECT_EQ(Pick([&](CWnd*) {
              ASSERT_TRUE(Page()->GetDlgItem(kSpectrum));
              EXPECT_EQ(TextOf(Page(), kRed), L"128");
              Click(*Page()->GetDlgItem(kBasicColours), {16, 68});
              PressKey(VK_RETURN);
            }),
            IDOK);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetButtonStyle(), 1u);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetColor(), RGB(255, 0, 0));
}

TEST_F(BothPagesTest, TheChosenPageHasTheKeyboardAndItsTabsStay) {
  EXPECT_EQ(Pick([&](CWnd* picker) {
              CWnd* colours = Page();
              CRect before, after;
              // The pages may differ in size, but the tabs must stay where they are when the page
              // changes.
              picker->GetDlgItem(kFileTab)->GetWindowRect(before);
              Choose(picker, kFileTab);
              picker->GetDlgItem(kFileTab)->GetWindowRect(after);
              EXPECT_EQ(before, after);
              EXPECT_FALSE(colours->IsWindowVisible());
              Choose(picker, kFileTab);  // the page is shown already
              // If the focus had stayed on the clicked tab, its parent, and so Page(), would be
              // the picker.
              EXPECT_NE(Page(), picker);
              TypeText(ToShownPath(folder / L"good.png"));
              PressKey(VK_RETURN);
            }),
            IDOK);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetButtonStyle(), 0u);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetFilePath(), folder / L"good.png");
}

TEST_F(BothPagesTest, EscapeCancelsOnEitherPage) {
  // The picker begins with colours, so the first round clicks the tab of the page that is already
  // shown.
  for (const UINT tab : {kColourTab, kFileTab}) {
    EXPECT_EQ(Pick([&](CWnd* picker) {
                Choose(picker, tab);
                PressKey(VK_ESCAPE);
              }),
              IDCANCEL);
  }
}

TEST_F(BothPagesTest, TransparentColourOfThePhoneNeedsTheFlag) {
  const auto pickBlue = [&](CWnd*) {
    Click(*Page()->GetDlgItem(kBasicColours), {16 + 5 * 26, 42});
    PressKey(VK_RETURN);
  };
  EXPECT_EQ(Pick(pickBlue), IDOK);
  EXPECT_EQ(shade.GetContainerDlgNew()->GetColor(), RGB(0, 0, 255));
  EXPECT_EQ(Pick(
                [&](CWnd* picker) {
                  for (int i = 0; i < 2; ++i) user.When(FindMessageBox, [] { PressKey(VK_RETURN); });
                  pickBlue(picker);
                  PressKey(VK_ESCAPE);
                },
                false),
            IDCANCEL);
}

// It runs without a shade.
TEST_F(BothPagesTest, OlderContainerGivesTheSame) {
  const PictureRequest request{TRUE, {-1, -1}, -1, 1, L"bmp", L"", L"All|*.*||"};
  CContainerDlg picker(2, request, &main, true);
  // The same wait as in Run, which needs a shade and so cannot serve here.
  user.When([&] { return picker.m_hWnd && GetActiveWindow() == picker.m_hWnd; },
            [&] {
              EXPECT_FALSE(Page()->GetDlgItem(kSpectrum)) << "it begins with files";
              Choose(&picker, kColourTab);
              Click(*Page()->GetDlgItem(kBasicColours), {16, 68});
              PressKey(VK_RETURN);
            });
  EXPECT_EQ(picker.DoModal(), IDOK);
  EXPECT_EQ(picker.GetButtonStyle(), 1u);
  EXPECT_EQ(picker.GetColor(), RGB(255, 0, 0));
}
