/*
 * Drives the picture editor in real windows with simulated mouse and key input, and judges it
 * mainly by `phone`, which counts the redraws and holds the last result as pixels. A test writes a
 * picture into the test folder, opens the editor on it, acts on named skin elements, and compares
 * words, texts or paths. Dialogs and message boxes block the click that opens them, so the answers
 * are queued with `user` before that click, and WaitForUser then pumps messages until they have
 * run. Tests that need the modal loop go through Run instead. Several tests walk through a table
 * of cases in one editor, so there the order of the cases is part of the test.
 */
#include "controls/imageedit/image_edit_dlg.h"

#include <algorithm>

#include "companions/skarda/element.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "controls/imageedit/testing/phone.h"
#include "controls/imageedit/testing/pictures.h"
#include "controls/testing/dialogs.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace controls;

namespace {

constexpr const wchar_t* kPictures = L"Pictures|*.jpg;*.png||";

struct EditorTest : DialogTest {
  EditorTest() { main.MoveWindow(0, 0, 1031, 760); }

  // The extension of `name` decides the file format. Calls that keep the default name overwrite
  // the same file.
  CString Write(const SharedPixels& picture, const wchar_t* name = L"picture.png") const {
    const CString path = folder / name;
    EXPECT_TRUE(WritePicture(path, picture, KindOfPictureName(path)));
    return path;
  }
  // Connects the phone before there is a window, because the result made while opening counts as a
  // redraw too. 50 << 10 is 51,200 bytes, which the editor displays as 50.00 KB.
  std::unique_ptr<CImageEditDlg> Make(const CString& path, CSize required, const wchar_t* filter = kPictures) {
    auto made = std::make_unique<CImageEditDlg>(nullptr, path, filter, required, CSize(243, 432), 50 << 10);
    phone.Connect(*made);
    return made;
  }
  // A second call in one test replaces the editor: the new object is made first, then the
  // assignment destroys the former one.
  void Open(const SharedPixels& picture, CSize required = {100, 100}, const wchar_t* filter = kPictures) {
    editor = Make(Write(picture), required, filter);
    editor->CreateIn(&main);
    editor->ShowWindow(SW_SHOW);
    PumpMessages();
  }

  duPlugin* Element(const wchar_t* name) const { return GetPluginByName(*editor, name); }
  void ClickOn(const wchar_t* name) const { controls::ClickOn(*editor, name); }
  // Drags the thumb from where it is now to where it would be at `position`, and fails if the
  // slider ends elsewhere. The slider must be on the open tab: tests click kCanvasTab before they
  // use kBox or kAlpha.
  void Slide(const wchar_t* name, int position) const {
    const duPlugin& slider = *Element(name);
    MoveMouse(*editor, slider.Thumb().CenterPoint());
    PressMouse();
    MoveMouse(*editor, slider.Thumb(position).CenterPoint());
    ReleaseMouse();
    EXPECT_EQ(slider.value, position) << name;
  }
  // Chooses a file in the next file dialog, and closes the message box after it.
  void ChooseFile(const CString& path) {
    // The file dialog is recognised by exclusion. GetActiveWindow is null while no window of this
    // thread is active, so null must not count as a dialog.
    const auto isFileDialog = [this] { return GetActiveWindow() != *editor && GetActiveWindow() && !FindMessageBox(); };
    user.When(isFileDialog, [path] {
      // Selects the name already in the field, so that the typed path replaces it.
      PressKey('A', kControl);
      TypeText(ToShownPath(path));
      PressKey(VK_RETURN);
    });
  }
  // Queue this before the action that brings up the box. The text has to be read before Return
  // closes the window.
  void ReadMessage() {
    user.When(FindMessageBox, [this] {
      message = GetMessageText(FindMessageBox());
      PressKey(VK_RETURN);
    });
  }
  // Adds one more step behind those already queued, so it returns after they have run and the
  // editor is active again, or hidden because it closed.
  void WaitForUser() {
    bool done = false;
    user.When([this] { return GetActiveWindow() == *editor || !editor->IsWindowVisible(); }, [&] { done = true; });
    EXPECT_TRUE(PumpUntil([&] { return done; }));
  }

  // Runs the dialog from a message handler, so that its message loop gets the following mouse and key events.
  INT_PTR Run(CDialog& dialog) {
    // Stays empty until DoModal returns. If that does not happen in time, the caller gets -2,
    // which equals neither IDOK (1) nor IDCANCEL (2).
    std::optional<INT_PTR> result;
    starter.Then([&] { result = dialog.DoModal(); });
    PumpUntil([&] { return result.has_value(); }, 20000);
    return result.value_or(-2);
  }

  HWND Child(UINT id) const { return GetDlgItem(*editor, static_cast<int>(id)); }
  CString Text(const wchar_t* name) const { return GetPluginText(Element(name)); }

  // Separate from `user` because its step stays inside DoModal until the dialog closes, while the
  // steps of `user` must go on during that time.
  TestUser starter;
  TestFolder folder;
  TestPhone phone;
  // Members are destroyed in reverse order, so the editor goes before the phone that it is
  // connected to and before the folder with its pictures.
  std::unique_ptr<CImageEditDlg> editor;
  CString message;  // text of the last message box
};

constexpr const wchar_t *kBrightness = L"slider_Brightness", *kUndo = L"Image_Edit_REPEAL_BTN",
                        *kLeft = L"Image_Edit_ROTATE_LEFT_BTN", *kOldImage = L"Image_Edit_OLD_IMAGE_BTN",
                        *kCanvasTab = L"tab_btn_Canvas_Adjust", *kBox = L"Bk_Color_checkbox",
                        *kAlpha = L"slider_Bk_Color_Transparent", *kApply = L"Image_Edit_Apply";
constexpr UINT kSwatch = 9719, kAlphaEdit = 9720;

}  // namespace

// The cases build on each other. "The same again" gives no result because the slider is at 140
// already. The last undo gives none, although many changes came before it, because going back to
// the loaded picture also empties the list of undo steps.
TEST_F(EditorTest, EachChangeMakesOneResult) {
  Open(SeaPhoto(700, 600));
  EXPECT_EQ(phone.redraws, 1) << "opening";
  const struct {
    const char* what;
    std::function<void()> act;
    int redraws;
  } cases[] = {
      {"a slider", [&] { Slide(kBrightness, 140); }, 1},
      {"the same again", [&] { Slide(kBrightness, 140); }, 0},
      {"a turn", [&] { ClickOn(kLeft); }, 1},
      {"undo", [&] { ClickOn(kUndo); }, 1},
      {"the required size", [&] { ClickOn(L"Image_Edit_OLD_SIZE_BTN"); }, 1},
      {"a tab", [&] { ClickOn(kCanvasTab); }, 0},
      {"the background", [&] { ClickOn(kBox); }, 1},
      {"its opacity", [&] { Slide(kAlpha, 128); }, 1},
      {"the loaded picture", [&] { ClickOn(kOldImage); }, 1},
      {"undo without a change", [&] { ClickOn(kUndo); }, 0},
  };
  for (const auto& c : cases) {
    phone.redraws = 0;
    c.act();
    EXPECT_EQ(phone.redraws, c.redraws) << c.what;
  }
}

TEST_F(EditorTest, DraftsAreDeletedWithTheNextOneAndWithTheEditor) {
  Open(SeaPhoto(700, 600));
  const CString first = editor->GetImagePath();
  // A weak pointer, since a shared one would itself keep the first pixels alive and `expired`
  // could not show that the phone let go of them.
  const std::weak_ptr<const Pixels> picture = phone.result;
  Slide(kBrightness, 140);
  const CString second = editor->GetImagePath();
  EXPECT_FALSE(PathFileExists(first));
  EXPECT_TRUE(picture.expired());
  EXPECT_TRUE(PathFileExists(second));
  // Applying writes a file of its own: after the editor is gone, the draft in `second` is deleted
  // but the applied file remains.
  ClickOn(kApply);
  const CString applied = editor->GetImagePath();
  editor.reset();
  EXPECT_FALSE(PathFileExists(second));
  EXPECT_TRUE(PathFileExists(applied));
}

TEST_F(EditorTest, UndoLeadsBackStepByStep) {
  Open(SeaPhoto(700, 600));
  const std::function<void()> steps[] = {
      [&] { ClickOn(kLeft); },
      [&] { Slide(kBrightness, 140); },
      [&] { Slide(L"slider_Definition", 160); },
      [&] { ClickOn(L"Image_Edit_ROTATE_RIGHT_BTN"); },
      [&] { ClickOn(kCanvasTab), ClickOn(kBox); },
      [&] { Slide(kAlpha, 128); },
  };
  std::vector<SharedPixels> results;
  for (const auto& step : steps) {
    // Taken before the step, so the last entry is what undoing the latest step must bring back.
    // The pixels are held in memory because the draft files are deleted along the way.
    results.push_back(phone.result);
    step();
  }
  while (!results.empty()) {
    ClickOn(kUndo);
    EXPECT_EQ(phone.result->words, results.back()->words) << "step " << results.size();
    results.pop_back();
  }
  // The controls must follow the state back, not only the picture. Position 100 is the middle
  // setting that stands for brightness 0, and 255 is an opaque background.
  EXPECT_EQ(GetSliderPosition(Element(kBrightness)), 100);
  EXPECT_EQ(GetSliderPosition(Element(kAlpha)), 255);
  EXPECT_FALSE(IsPluginChecked(Element(kBox)));
}

TEST_F(EditorTest, ZoomIsUndoneToo) {
  Open(SeaPhoto(700, 600));
  const HWND zoom = Child(9717);
  duPlugin* slider = GetPluginByName(zoom, L"slider_Zoom_In_And_Out");
  const auto drag = [&](int position) {
    MoveMouse(zoom, slider->Thumb().CenterPoint());
    PressMouse();
    MoveMouse(zoom, slider->Thumb(position).CenterPoint());
    ReleaseMouse();
  };
  const SharedPixels before = phone.result;
  // The percentage is the position plus 10: 19 is 29 %, and the first position, 90, is 100 %.
  drag(19);  // 29 %
  ClickOn(kUndo);
  EXPECT_EQ(GetSliderPosition(slider), 90);
  drag(19);
  drag(200);
  ClickOn(kUndo);
  EXPECT_EQ(GetSliderPosition(slider), 19);
  // The one redraw is that of opening. Zooming adds undo steps, one for each drag, but neither it
  // nor its undo makes a new result.
  EXPECT_EQ(phone.redraws, 1);
}

// Going back to the loaded picture must also reset the remembered settings. If 140 were still
// remembered, the second drag to 140 would count as no change and give no result.
TEST_F(EditorTest, AfterTheLoadedPictureTheSameSettingCountsAgain) {
  Open(SeaPhoto(700, 600));
  const SharedPixels loaded = phone.result;
  Slide(kBrightness, 140);
  const SharedPixels brighter = phone.result;
  ClickOn(kOldImage);
  EXPECT_EQ(phone.result->words, loaded->words);
  Slide(kBrightness, 140);
  EXPECT_EQ(phone.result->words, brighter->words);
  ClickOn(kUndo);
  EXPECT_EQ(phone.result->words, loaded->words);
}

TEST_F(EditorTest, OpacityCanBeTyped) {
  Open(TransparentIcon(100));
  ClickOn(kCanvasTab);
  ClickOn(kBox);
  Slide(kAlpha, 128);
  const HWND edit = Child(kAlphaEdit);
  EXPECT_EQ(GetWindowText(edit), L"50%");
  const auto type = [&](const wchar_t* text) {
    // Selects the whole text first, so that typing replaces it; Return commits it.
    SetFocus(edit);
    SendMessage(edit, EM_SETSEL, 0, -1);
    TypeText(text);
    PressKey(VK_RETURN);
  };
  phone.redraws = 0;
  // Opacity 128 of 255 is 50.2 %, shown as 50%. Typing a number within one of that must leave the
  // exact value alone: taking 50 literally would give 127.5, cut to 127, and so a needless new
  // result.
  for (const wchar_t* same : {L"49", L"51", L"50"}) type(same);
  EXPECT_EQ(phone.redraws, 0);
  type(L"10");
  EXPECT_EQ(GetWindowText(edit), L"10%");
  EXPECT_EQ(phone.redraws, 1);
  // The corner of the icon is transparent, so it shows the background alone. 10 % of 255 is 25.5,
  // cut to 25, which is 0x19 in the alpha byte.
  EXPECT_EQ(phone.result->Row(0)[0], 0x19FFFFFFu);
  ClickOn(kUndo);
  EXPECT_EQ(GetWindowText(edit), L"50%");
  // 0x80 is the 128 set with the slider. Undo restores the exact value, not the 127 that the
  // displayed 50% would give.
  EXPECT_EQ(phone.result->Row(0)[0], 0x80FFFFFFu);
}

TEST_F(EditorTest, TheBackgroundTakesAnotherColour) {
  Open(TransparentIcon(100));
  ClickOn(kCanvasTab);
  ClickOn(kBox);
  const auto isAsked = [this] { return GetActiveWindow() && GetActiveWindow() != *editor; };
  phone.redraws = 0;
  // Alt+C closes the editor, so this shows that the shortcut does not reach it while the colour
  // dialog is open. Escape then leaves the dialog without a colour, which must give no result.
  user.When(isAsked, [] { PressKey('C', kAlt); });  // goes to the editor only if it has the keyboard focus
  user.When(isAsked, [] { PressKey(VK_ESCAPE); });
  Click(Child(kSwatch), {10, 10});
  WaitForUser();
  EXPECT_TRUE(editor->IsWindowVisible());
  EXPECT_EQ(phone.redraws, 0);

  user.When(isAsked, [] {
    SetFocus(GetDlgItem(GetActiveWindow(), 706));  // red
    SendMessage(GetFocus(), EM_SETSEL, 0, -1);
    TypeText(L"16");
    PressKey(VK_RETURN);
  });
  // The typed 50 is not confirmed with Return. Clicking the swatch must commit it before the
  // colour dialog opens, so two changes follow, each with its own result and undo step.
  SetFocus(Child(kAlphaEdit));
  SendMessage(GetFocus(), EM_SETSEL, 0, -1);
  TypeText(L"50");
  Click(Child(kSwatch), {10, 10});
  WaitForUser();
  EXPECT_EQ(phone.redraws, 2);
  // Alpha 0x7F is 127, from the typed 50 %, and red 0x10 is the 16 typed into the colour dialog.
  // The first undo takes back only the colour, the second the opacity.
  EXPECT_EQ(phone.result->Row(0)[0], 0x7F10FFFFu);
  ClickOn(kUndo);
  EXPECT_EQ(phone.result->Row(0)[0], 0x7FFFFFFFu);
  ClickOn(kUndo);
  EXPECT_EQ(phone.result->Row(0)[0], 0xFFFFFFFFu);
}

TEST_F(EditorTest, TheFilterSaysWhetherTheResultMayBeTransparent) {
  const struct {
    const wchar_t* filter;
    bool transparent;
  } cases[] = {{L"PNG|*.png||", true}, {L"PNG|*.PNG||", true}, {L"PNG|*.Png||", false}, {L"JPG|*.jpg||", false}};
  // The extension counts in all lower or all upper case, but not as ".Png". Without it,
  // transparent parts come out opaque white. With it, a background of opacity 0 leaves the whole
  // word 0, not white with alpha 0.
  for (const auto& c : cases) {
    Open(TransparentIcon(100), {100, 100}, c.filter);
    EXPECT_EQ(phone.result->Row(0)[0], c.transparent ? 0 : 0xFFFFFFFF) << c.filter;
    ClickOn(kCanvasTab);
    ClickOn(kBox);
    Slide(kAlpha, c.transparent ? 0 : 255);
    EXPECT_EQ(phone.result->Row(0)[0], c.transparent ? 0x00FFFFFF & 0 : 0xFFFFFFFF) << c.filter;
    EXPECT_TRUE(IsWindowEnabled(Child(kSwatch)));
  }
}

TEST_F(EditorTest, SaysWhatIsThereAndWhatIsRequired) {
  Open(SeaPhoto(70, 60), {100, 200});
  EXPECT_EQ(Text(L"Current_Image_Size_Stc"), L"尺寸：70*60");
  EXPECT_EQ(Text(L"Current_Image_Bigness_Stc"), L"格式：png");
  EXPECT_EQ(Text(L"Required_Image_Size_Stc"), L"尺寸：100*200");
  EXPECT_EQ(Text(L"Required_Image_Bigness_Stc"), L"大小：不大于50.00 KB");
  // Callers rely on these crossed names, so exchanging the two return values must make the test
  // fail.
  EXPECT_EQ(editor->GetHeight(), 100);
  EXPECT_EQ(editor->GetWidth(), 200);
}

// The words must be identical, so no resampling may touch such a picture, however small the canvas
// shows it. The turn exchanges the sides, for example 1080 x 1920 to 1920 x 1080, and its undo
// must leave no trace.
TEST_F(EditorTest, APictureOfTheRequiredSizeStaysAsItIs) {
  for (const CSize size : {CSize(1080, 1920), CSize(540, 960), CSize(2160, 1920), CSize(144, 144)}) {
    const SharedPixels picture = SeaPhoto(size.cx, size.cy);
    Open(picture, size);
    ClickOn(kLeft);
    ClickOn(kUndo);
    ClickOn(kApply);
    EXPECT_EQ(GetFilePicture(editor->GetImagePath())->words, picture->words) << size.cx << " x " << size.cy;
  }
}

// Here the editor itself chooses the first zoom, position 18. It has to be part of the state from
// the start, or undo would go to the default of 100 %, position 90.
TEST_F(EditorTest, AWallpaperBeginsWithAZoomThatUndoKnows) {
  Open(SeaPhoto(1080, 1920), {1080, 1920});
  duPlugin* slider = GetPluginByName(Child(9717), L"slider_Zoom_In_And_Out");
  const int first = GetSliderPosition(slider);
  EXPECT_EQ(first, 18);  // 28 %
  MoveMouse(Child(9717), slider->Thumb().CenterPoint());
  PressMouse();
  MoveMouse(Child(9717), slider->Thumb(200).CenterPoint());
  ReleaseMouse();
  ClickOn(kUndo);
  EXPECT_EQ(GetSliderPosition(slider), first);
  EXPECT_EQ(phone.redraws, 1);
}

// --- Closing

TEST_F(EditorTest, EveryWayToCloseItClosesTheShade) {
  const CString picture = Write(SeaPhoto(700, 600)), text = folder.Write(L"text.png", "no picture");
  // Set anew for each case. The helpers capture it by reference, because they are built while it
  // is still null.
  CImageEditDlg* open = nullptr;
  const auto click = [&](const wchar_t* name) { return [=, &open] { controls::ClickOn(*open, name); }; };
  const auto key = [](UINT code, unsigned modifiers = 0) { return [=] { PressKey(code, modifiers); }; };
  // A point of the main window that the shade covers and the editor does not, so the click takes
  // the focus away from the editor. The same point is used to see whether the shade is there.
  const auto clickIntoTheDark = [&] { Click(main, {500, 8}); };
  const auto nothing = [] {};
  // A function, because the hosted window does not exist until the editor has been created.
  const auto canvas = [&] { return GetPluginByName(*open, L"Image_Edit_Deal_Static")->hosted; };
  // `first` must leave the editor open, which is checked before `then` closes it. In the last case
  // this check proves that Enter in the dark does nothing.
  const struct {
    const char* what;
    std::function<void()> first, then;
    int result;
  } cases[] = {
      {"apply", nothing, click(kApply), IDOK},
      {"Alt+A", nothing, key('A', kAlt), IDOK},
      {"double click", nothing,
       [&] {
         DoubleClick(canvas(), {321, 271});
       },
       IDOK},
      {"menu",
       [&] {
         Click(canvas(), {100, 100}, VK_RBUTTON);
       },
       [] {
         // The open menu is found as the window that holds the mouse capture; the entry clicked
         // applies the result.
         Click(GetCapture(), {30, 15});
       },
       IDOK},
      {"quit", nothing, click(L"Image_Edit_Quit"), IDCANCEL},
      {"close", nothing, click(L"Image_Close_btn"), IDCANCEL},
      {"Alt+C", nothing, key('C', kAlt), IDCANCEL},
      {"by the desktop", nothing, [&] { CloseByDesktop(*open); }, IDCANCEL},
      {"Escape", nothing, key(VK_ESCAPE), IDCANCEL},
      {"Escape in the dark", clickIntoTheDark, key(VK_ESCAPE), IDCANCEL},
      {"not Enter in the dark", [&] { clickIntoTheDark(), PressKey(VK_RETURN); }, key(VK_ESCAPE), IDCANCEL},
  };
  const COLORREF bright = LookAt(main, 500, 8);
  for (const auto& c : cases) {
    CImageEditTransparentBgDlg shade(nullptr);
    shade.SetImageEditDlg(Make(picture, {100, 100}));
    // The shade owns the editor, so this pointer stays valid after the windows have closed, until
    // the end of the loop's body. That is why the path can still be read after Run.
    open = shade.GetImageEditDlg();
    user.When([&] { return open->m_hWnd && open->IsWindowVisible(); }, c.first);
    user.Then([&] {
      EXPECT_NE(LookAt(main, 500, 8), bright) << c.what;
      EXPECT_TRUE(open->IsWindowVisible()) << c.what;
    });
    user.Then(c.then);
    EXPECT_EQ(Run(shade), c.result) << c.what;
    if (c.result == IDOK) {
      EXPECT_EQ(GetFilePicture(open->GetImagePath())->words, phone.result->words) << c.what;
    }

    EXPECT_EQ(LookAt(main, 500, 8), bright) << c.what;
    main.notices.clear();
    EXPECT_TRUE(main.IsWindowEnabled()) << c.what;
    EXPECT_EQ(GetActiveWindow(), main) << c.what;
  }
}

TEST_F(EditorTest, ADamagedPictureEndsItBeforeItIsSeen) {
  // Read takes a name relative to the folder; the 1 skips the separator after the folder's path.
  const std::string whole = folder.Read(Write(SeaPhoto(100, 100), L"a.jpg").Mid(folder.GetPath().GetLength() + 1));
  std::string huge = PngOf(MakePicture(1, 1, 0xFF000000));
  // A PNG file holds its width at byte 16 and its height at byte 20, each in four bytes with the
  // highest first. Setting the lower two to 0xEA60 claims 60,000 x 60,000 pixels in a file made
  // for a single one.
  for (const size_t at : {size_t{18}, size_t{22}}) huge[at] = '\xEA', huge[at + 1] = '\x60';  // 60,000
  const CString cases[] = {folder.Write(L"text.png", "no picture"),
                           folder.Write(L"cut.jpg", whole.substr(0, whole.size() / 2)), folder.Write(L"huge.png", huge),
                           folder / L"missing.png"};
  for (const CString& path : cases) {
    CImageEditTransparentBgDlg shade(nullptr);
    shade.SetImageEditDlg(Make(path, {100, 100}));
    const auto expectHidden = [&] {
      EXPECT_FALSE(shade.IsWindowVisible());
      EXPECT_FALSE(shade.GetImageEditDlg()->IsWindowVisible());
    };
    bool english = false;
    user.When(FindMessageBox, [&] {
      expectHidden();
      message = GetMessageText(FindMessageBox());
      PressKey(VK_RETURN);
    });
    // A second window follows the message box, and FindMessageBox does not find it. It must appear
    // for each damaged file too, with the editor and the shade still hidden.
    user.When([&] { return IsWindowVisible(GetActiveWindow()) && GetActiveWindow() != main && !FindMessageBox(); },
              [&] {
                expectHidden();
                english = true;
                PressKey(VK_RETURN);
              });
    EXPECT_EQ(shade.DoModal(), IDCANCEL) << ToUtf8(path);
    EXPECT_EQ(message, L"图像文件被破坏，请选择有效的图像文件！\n") << ToUtf8(path);
    EXPECT_TRUE(english);
  }
  EXPECT_EQ(phone.redraws, 0);
}

// 8660 x 5774 is 50,002,840 pixels, so a limit on the size must lie above that and below the
// 60,000 x 60,000 refused as damaged. The first result is there when CreateIn returns, without
// pumping messages.
TEST_F(EditorTest, APhotoOf50MegapixelsOpens) {
  editor = Make(Write(MakePicture(8660, 5774, 0xFF808080, false), L"large.jpg"), {100, 100});
  EXPECT_TRUE(editor->CreateIn(&main));
  EXPECT_EQ(phone.redraws, 1);
  EXPECT_EQ(Text(L"Current_Image_Size_Stc"), L"尺寸：8660*5774");
}

// An empty path is not a damaged file: the editor stays open and waits for a picture. Until then,
// saving must not open a file dialog, and applying must not close the editor.
TEST_F(EditorTest, WithoutAPictureOnlyOpeningAndClosingWork) {
  editor = Make(L"", {100, 100});
  editor->CreateIn(&main);
  editor->ShowWindow(SW_SHOW);
  PumpMessages();
  for (const wchar_t* name : {kLeft, kUndo, kOldImage, L"Image_Edit_OLD_SIZE_BTN", L"Image_Edit_Save", kApply})
    ClickOn(name);
  PressKey('A', kAlt);
  Slide(kBrightness, 140);
  EXPECT_EQ(phone.redraws, 0);
  EXPECT_TRUE(editor->IsWindowVisible());
  EXPECT_EQ(GetActiveWindow(), *editor) << "a file dialog";
  ChooseFile(Write(SeaPhoto(70, 60)));
  ClickOn(L"Image_Edit_OPEN_NEW_IMAGE");
  WaitForUser();
  EXPECT_EQ(phone.redraws, 1);
  ClickOn(L"Image_Edit_Quit");
  EXPECT_FALSE(editor->IsWindowVisible());
}

// The editor may also run on an ordinary page, which gets no message when it closes.
TEST_F(EditorTest, WithoutAShadeItLeavesItsParentAlone) {
  const struct {
    const wchar_t* button;
    INT_PTR result;
  } cases[] = {{kApply, IDOK}, {L"Image_Edit_Quit", IDCANCEL}, {L"Image_Min_btn", IDCANCEL}};
  const CString picture = Write(SeaPhoto(700, 600));
  for (const auto& c : cases) {
    editor = std::make_unique<CImageEditDlg>(&main, picture, kPictures, CSize(100, 100), CSize(), 0);
    user.When([&] { return GetActiveWindow() == *editor; }, [&] { ClickOn(c.button); });
    // Only the minimize button needs this step: it minimizes the main window and leaves the editor
    // running, so the window is restored and Escape ends the dialog. In the other cases the main
    // window is not minimized and nothing is done.
    user.Then([&] {
      if (!main.IsIconic()) return;
      main.ShowWindow(SW_RESTORE);
      editor->SetActiveWindow();
      PressKey(VK_ESCAPE);
    });
    main.notices.clear();
    EXPECT_EQ(Run(*editor), c.result) << ToUtf8(c.button);
    EXPECT_TRUE(main.notices.empty()) << ToUtf8(c.button);
    EXPECT_TRUE(main.IsWindowVisible() && main.IsWindowEnabled()) << ToUtf8(c.button);
    // The result can be read after cancelling too, since a draft lasts as long as the editor
    // object.
    EXPECT_EQ(GetFilePicture(editor->GetImagePath())->width, 100);
    // Run can return before the second step has had its turn. Left in the queue, it would act on
    // the next editor.
    user.ClearSteps();
  }
}

TEST_F(EditorTest, StaysOpenWhenTheResultCannotBeWritten) {
  Open(SeaPhoto(700, 600));
  const CString before = editor->GetImagePath();
  ReadMessage();
  // Set after opening, which has to write a draft itself. The editor must then keep the path of
  // that draft, and not take over that of the failed file.
  FailFromWrite(1);
  ClickOn(kApply);
  WaitForUser();
  FailFromWrite(0);
  EXPECT_EQ(message, L"文件保存失败.\n");
  EXPECT_TRUE(editor->IsWindowVisible());
  EXPECT_EQ(editor->GetImagePath(), before);
}

// --- Other files

TEST_F(EditorTest, AnotherPictureTakesThePlaceOfTheFirst) {
  Open(MakePicture(100, 100, 0xFF204060));
  Slide(kBrightness, 140);
  phone.redraws = 0;
  ChooseFile(Write(MakePicture(100, 100, 0xFF60A0C0), L"other.png"));
  ClickOn(L"Image_Edit_OPEN_NEW_IMAGE");
  WaitForUser();
  EXPECT_EQ(phone.redraws, 1);
  // The exact colour of the new file, so the brightness set for the first picture is not carried
  // over. The undo below finds no step either, as those belonged to the first picture.
  EXPECT_EQ(phone.result->Row(50)[50], 0xFF60A0C0);
  EXPECT_EQ(GetSliderPosition(Element(kBrightness)), 100);
  ClickOn(kUndo);
  EXPECT_EQ(phone.redraws, 1);

  // A damaged file chosen later ends the editor as one at the start does, after a message and
  // without another redraw.
  ChooseFile(folder.Write(L"text.png", "no picture"));
  ReadMessage();
  ClickOn(L"Image_Edit_OPEN_NEW_IMAGE");
  WaitForUser();
  EXPECT_FALSE(editor->IsWindowVisible());
  EXPECT_EQ(phone.redraws, 1);
}

TEST_F(EditorTest, SavesUnderAnyName) {
  Open(SeaPhoto(700, 600), {120, 90});
  folder.Write(L"old.png", "old");
  const struct {
    const wchar_t *name, *message;
    bool diskFillsUp;
  } cases[] = {
      {L"a.JPEG", L"文件保存成功！\n"}, {L"a.png", L"文件保存成功！\n"}, {L"a.bmp", L"文件保存成功！\n"},
      {L"a.gif", L"文件保存成功！\n"},  {L"a.tif", L"文件保存失败.\n"},  {L"b.png", L"文件保存失败.\n", true},
  };
  for (const auto& c : cases) {
    ChooseFile(folder / c.name);
    ReadMessage();
    if (c.diskFillsUp) SetWriteWatcher([] { FailFromWrite(1); });
    ClickOn(L"Image_Edit_Save");
    WaitForUser();
    SetWriteWatcher(nullptr);
    FailFromWrite(0);
    EXPECT_EQ(message, c.message) << ToUtf8(c.name);
    const SharedPixels saved = GetFilePicture(folder / c.name);
    const bool works = CString(c.message) == L"文件保存成功！\n";
    // The extension chooses the format, in any case of letters. After a failure, whether from an
    // unsupported format or a failed write, no readable picture may be left under the name.
    ASSERT_EQ(saved != nullptr, works) << ToUtf8(c.name);
    if (works) {
      EXPECT_EQ(CSize(saved->width, saved->height), CSize(120, 90));
    }
    EXPECT_EQ(GetActiveWindow(), *editor);
  }
}

// --- Results

TEST_F(EditorTest, CirclesStayRound) {
  // A white disc of radius 260 around (1020, 1040) on black. The landscape picture goes into a
  // portrait size, so scaling the two directions differently would make the disc an ellipse.
  std::vector<uint32_t> words(3400 * 2600, 0xFF000000);
  for (int y = -260; y < 260; ++y)
    for (int x = -260; x < 260; ++x)
      if (x * x + y * y < 260 * 260) words[static_cast<size_t>((1040 + y) * 3400 + 1020 + x)] = 0xFFFFFFFF;
  Open(MakePicture(3400, 2600, std::move(words), false), {1080, 1920});
  float zoom = 0.3f;
  // The message carries the address of `zoom`, so it is sent, not posted: the variable must
  // outlive its handling. TRUE says that the slider was released.
  editor->SendMessage(WM_IMAGE_EDIT_ZOOM_SLIDER, reinterpret_cast<WPARAM>(&zoom), TRUE);
  ClickOn(L"Image_Edit_OLD_SIZE_BTN");
  ClickOn(kApply);
  const SharedPixels applied = GetFilePicture(editor->GetImagePath());
  ASSERT_EQ(applied->width, 1080);
  ASSERT_EQ(applied->height, 1920);
  // Begins inside out, so that the first bright pixel sets all four sides. Right and bottom are
  // exclusive, hence the x + 1 and y + 1.
  CRect sun(9999, 9999, 0, 0);
  for (int y = 0; y < applied->height; ++y) {
    for (int x = 0; x < applied->width; ++x) {
      ASSERT_EQ(applied->Row(y)[x] >> 24, 0xFFu) << x << ", " << y;
      // The edge of the disc is blended, so pixels of at least half brightness count as part of
      // it.
      if ((applied->Row(y)[x] & 0xFF) < 128) continue;
      sun = CRect(std::min(sun.left, x), std::min(sun.top, y), std::max(sun.right, x + 1), std::max(sun.bottom, y + 1));
    }
  }
  // Also fails if no disc was found, as the width is then negative. Above 200 pixels, the
  // tolerance of 1 % allows at least two pixels for the blended edge.
  EXPECT_GT(sun.Width(), 200);
  EXPECT_NEAR(sun.Width(), sun.Height(), sun.Width() * 0.01);
}

// The caller owns the drawn screen, and may send it again.
TEST_F(EditorTest, TheSameScreenCanBeSentAgain) {
  Open(SeaPhoto(700, 600));
  const HWND preview = Element(L"Image_Edit_Preview_Static")->hosted;
  const Gdiplus::SolidBrush red(0xFFFF0000);
  // The phone's own bitmap, already sent once when the editor opened, is painted over and sent
  // again. The preview must show the new content.
  Gdiplus::Graphics(&phone.screen).FillRectangle(&red, 0, 0, 1080, 1920);
  editor->SendMessage(WM_IMAGE_EDIT_REDRAW_DONE, reinterpret_cast<WPARAM>(&phone.screen));
  PumpMessages();
  EXPECT_EQ(LookAt(preview, 100, 200), RGB(255, 0, 0));
}

namespace {

// Replaces the nine-patch editor.
struct NinePatchStandIn : CImageEditDlg {
  using CImageEditDlg::CImageEditDlg;
  bool works = false;
  std::vector<bool> calls;  // `automatic` of each call
  // Fails until `works` is set, and then leaves `path` as it is, as the declaration in the base
  // class demands. The path it returns names no real file; it is only compared.
  bool EditPatchPng(CString& path, bool automatic) override {
    calls.push_back(automatic);
    if (works) path = L"C:\\made.9.png";
    return works;
  }
};

}  // namespace

TEST_F(EditorTest, NinePatchesAreMadeBeforeTheyAreApplied) {
  auto made =
      std::make_unique<NinePatchStandIn>(nullptr, Write(TransparentIcon(100)), kPictures, CSize(50, 50), CSize(), 0);
  // Keeps access to the members of the derived type after the object has moved into `editor`,
  // which knows only the base class.
  NinePatchStandIn& standIn = *made;
  editor = std::move(made);
  // Must come before CreateIn. No phone is connected here, so the editor also has to work without
  // a redraw function.
  editor->SetNinePatchWorkModle(true);
  editor->CreateIn(&main);
  editor->ShowWindow(SW_SHOW);

  ReadMessage();
  ClickOn(kApply);
  WaitForUser();
  EXPECT_EQ(message, L"保存图像文件失败！\n");
  EXPECT_TRUE(editor->IsWindowVisible());
  EXPECT_NE(editor->GetImagePath(), L"C:\\made.9.png");

  standIn.works = true;
  ClickOn(L"Image_Edit_Nine_Patch");
  EXPECT_TRUE(editor->GetNinePatchAutoSaveFlag());
  ClickOn(kApply);
  // The first call is the automatic one of the failed apply, the second that of the nine-patch
  // button. The last apply uses the button's file and makes no third call.
  EXPECT_EQ(standIn.calls, (std::vector<bool>{true, false})) << "it was there already";
  EXPECT_FALSE(editor->IsWindowVisible());
  EXPECT_EQ(editor->GetImagePath(), L"C:\\made.9.png");
}
