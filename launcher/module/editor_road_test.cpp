// The whole way of a theme, as the launcher lets a person walk it: the module's own library, real dialogs.
#include <dlfcn.h>

#include <filesystem>

#include "controls/base/messages.h"
#include "controls/imageedit/testing/pictures.h"
#include "controls/testing/dialogs.h"
#include "launcher/module/editor_module.h"
#include "platform/archive/archive.h"
#include "platform/files/path.h"
#include "platform/picture/image.h"
#include "platform/testing/folder.h"
#include "platform/xml/document.h"

using namespace controls;
using namespace tavrix;

namespace {

enum : int { kPhone = 9002, kEditPane = 9003, kPage = 62001, kModule = 62002, kCells = 62003, kCell = 23456 };
enum : int { kDelete = 62005, kBasicColours = 7844 };

HWND FindShown(HWND parent, int id, int index = 0) {
  // The index counts only visible children with this id: for index 1 the first match lowers it to
  // 0 and the second is returned. Hidden pages with equal ids are thus passed over.
  for (HWND child = GetWindow(parent, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT))
    if (GetDlgCtrlID(child) == id && IsWindowVisible(child) && index-- == 0) return child;
  return nullptr;
}

// A pane of the dock's size in its frame of marks.
SharedPixels MarkedPane() {
  // 160 pixels of picture plus a frame one pixel wide on each side.
  auto picture = std::make_shared<Pixels>(Pixels{162, 162, 32, true});
  picture->words.assign(162 * 162, 0);
  for (int y = 1; y < 161; ++y) std::fill_n(picture->Row(y) + 1, 160, 0xFFC06030);
  // Black pixels 60 to 99 in the top row and left column mark the part that may stretch, as in an
  // Android nine-patch.
  for (int i = 60; i < 100; ++i) picture->Row(0)[i] = picture->Row(i)[0] = 0xFF000000;
  return picture;
}

class EditorRoad : public DialogTest {
 protected:
  // A copy of the module: it writes below its own folder.
  EditorRoad() {
    namespace fs = std::filesystem;
    const fs::path shipped = PROGRAM_FOLDER "/model/morvane", own = ToMachinePath(folder.GetPath());
    fs::create_directories(own / "Resource/VQT/DataFiles");
    fs::copy(shipped / "morvane.dll", own);
    // Only a link, so anything written through it would reach the shipped files.
    fs::create_symlink(shipped / "Resource/VQT/UTFiles", own / "Resource/VQT/UTFiles");
    // Subfolders are left out, so the copy starts with the plain files alone.
    for (const auto& file : fs::directory_iterator(shipped / "Resource/VQT/DataFiles"))
      if (file.is_regular_file()) fs::copy(file, own / "Resource/VQT/DataFiles");
    main.MoveWindow(0, 0, 1031, 760);
  }

  // Returns void because ASSERT_TRUE needs that. The module shows its start page afterwards; an
  // editor window is expected only after ButtonNew.
  void Load() {
    ASSERT_TRUE(module.Load(folder / L"morvane.dll"));
    CRect place(2, 120, 1029, 749);
    ASSERT_TRUE(module.CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &main, &editor, &look));
    PumpMessages();
  }
  bool IsInMemory() const {
    // RTLD_NOLOAD asks for the library without loading it. A handle that comes back counts as one
    // more reference, so dlclose must return it, or the check itself would keep the library in
    // memory.
    void* const library = dlopen(ToMachinePath(folder / L"morvane.dll").c_str(), RTLD_LAZY | RTLD_NOLOAD);
    if (library) dlclose(library);
    return library != nullptr;
  }

  CString GetName() const {
    const wchar_t* name = nullptr;
    module.GetFileName(&name);
    return name;
  }
  // One line for each step: what it is, and what the launcher hears afterwards.
  void Step(const char* what, const wchar_t* name, bool saved) {
    // Messages still waiting are handled first, so that the name and state are those after the
    // step.
    PumpMessages();
    std::printf("%-32s saved: %-3s  %s\n", what, module.IsThemeSaved() ? "yes" : "no", ToUtf8(GetName()).c_str());
    // Flushed at once, so that the last finished step is visible even if the next one crashes.
    std::fflush(stdout);
    EXPECT_EQ(GetName(), name) << what;
    EXPECT_EQ(module.IsThemeSaved(), saved) << what;
  }

  // The cells of the page that is shown: by module, then by place.
  HWND Cell(int module, int index) const {
    // Two nested windows carry the id kPage, hence the double search.
    const HWND page = FindShown(FindShown(GetDlgItem(editor, kEditPane), kPage), kPage);
    return FindShown(FindShown(FindShown(page, kModule, module), kCells), kCell, index);
  }

  HWND Phone() const { return GetDlgItem(editor, kPhone); }
  void Scroll(int notches) const {
    // The mouse is put over the page first, so that the wheel turns there.
    MoveMouse(FindShown(FindShown(GetDlgItem(editor, kEditPane), kPage), kPage), {3, 100});
    TurnWheel(notches);
    PumpMessages();
  }
  // Lets the mouse rest on the cell, so that its buttons come.
  void PressButton(HWND cell, int id) const {
    // The mouse leaves first, so that coming back counts as entering the cell even if it was
    // already there.
    MoveMouse(main, {5, 5});
    PumpMessages();
    MoveMouse(cell, {50, 70});
    EXPECT_TRUE(PumpUntil([&] { return IsWindowVisible(GetDlgItem(cell, id)); }));
    Click(GetDlgItem(cell, id), {5, 5});
    PumpMessages();
  }

  // Until the dialogs that it opens are done.
  void ClickOnCell(HWND cell) {
    // Answers to the dialogs must be queued with Type, Answer or ClickIn before this call. The
    // click itself comes from a second person, since it may not return while a dialog is open. The
    // step is over when the main window is active and enabled again.
    bool done = false;
    starter.Then([=] { Click(cell, {50, 50}); });
    person.When([this] { return GetActiveWindow() == main && IsWindowEnabled(main); }, [&] { done = true; });
    EXPECT_TRUE(PumpUntil([&] { return done; }, 20000));
    MoveMouse(main, {5, 5});
  }

  // --- What the person does when a dialog opens
  void Type(const CString& path) {
    // Recognised by exclusion: an active window that is neither the main window, a message box nor
    // the theme preview.
    const auto isFileDialog = [this] {
      const HWND active = GetActiveWindow();
      return active && active != main && !FindMessageBox() && !GetPluginByName(active, L"theme_preview_dialog");
    };
    person.When(isFileDialog, [path] {
      // Selects what the dialog suggests, so that typing replaces it.
      PressKey('A', kControl);
      TypeText(ToShownPath(path));
      PressKey(VK_RETURN);
    });
  }
  void Answer(const wchar_t* text, UINT key = VK_RETURN) {
    // Only the pointer to the text is captured and it is read later, so pass a literal.
    person.When(FindMessageBox, [=] {
      EXPECT_EQ(GetMessageText(FindMessageBox()), text);
      PressKey(key);
    });
  }
  // Clicks on something of a skinned dialog, as soon as it is there.
  void ClickIn(const wchar_t* window, const wchar_t* element) {
    person.When([=] { return GetPluginByName(GetActiveWindow(), window) != nullptr; },
                [=] { ClickOn(GetActiveWindow(), element); });
  }

  CString Write(const SharedPixels& picture, const wchar_t* name) const {
    const CString path = folder / name;
    EXPECT_TRUE(WritePicture(path, picture, KindOfPictureName(path)));
    return path;
  }

  CString Stored(const wchar_t* name) const {  // the picture that a save will take
    const CString temp = L"Resource\\VQT\\DataFiles\\PackgeTemp";
    // Matches a path that begins with the temporary folder's name, whatever follows it, contains
    // xxhdpi and ends with the wanted name. The first match is taken, and without one the result
    // is empty.
    for (const CString& file : folder.GetNames())
      if (file.Find(temp) == 0 && file.Find(L"xxhdpi") > 0 && file.Right(CString(name).GetLength()) == name)
        return folder / file;
    return {};
  }
  static std::string Read(const CString& path) {
    std::string bytes;
    ReadWholeFile(path, bytes);
    return bytes;
  }
  static CSize SizeOf(const CString& path) {
    const SharedPixels picture = GetFilePicture(path);
    return picture ? CSize(picture->width, picture->height) : CSize();
  }
  static std::string About(const CString& theme, const wchar_t* what) {
    std::string bytes;
    XmlDocument media;
    // A theme file is an archive, and its media.xml holds the attributes asked for here.
    ArchiveReader(theme).Read(L"media.xml", bytes, 1'000'000);
    media.LoadBytes(bytes);
    return ToUtf8(media.GetRoot().SelectSingleNode(L"/media/deviceinfo").GetAttribute(what));
  }
  static int Count(const CString& theme, const wchar_t* start) {
    const ArchiveReader package(theme);
    // Find gives 0 only when the entry's name begins with the text.
    return static_cast<int>(
        std::ranges::count_if(package.GetEntries(), [&](const auto& entry) { return entry.name.Find(start) == 0; }));
  }

  Person starter;
  // Members are destroyed in reverse order, so the module releases its library before the folder
  // object goes.
  const TestFolder folder;
  EditorModuleTable module;
  CConfigParser look;
  HWND editor = nullptr;
};

}  // namespace

// Walks one theme through new, change, undo, preview, save, open and save again. The library is
// unloaded at the end of each of the three rounds, so that state surviving an unload would disturb
// the next.
TEST_F(EditorRoad, FromNewToASavedTheme) {
  // The icon has the size that its cell wants and is taken as it is; the larger picture leads to
  // the picture editor first.
  const CString icon = Write(ClearIcon(144), L"icon.png"), large = Write(SeaPhoto(300, 200), L"large.png");
  const CString pane = Write(MarkedPane(), L"pane.9.png");
  for (int round = 1; round <= 3; ++round) {
    std::printf("--- round %d\n", round);
    Load();
    module.ButtonNew();
    ASSERT_TRUE(IsWindow(editor));
    Step("New", L"新建主题", false);
    const int needed = module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面");
    EXPECT_EQ(needed, 12);

    const HWND first = Cell(0, 0), second = Cell(0, 1), colour = Cell(1, 0);
    // Resting on a cell changes the phone view, so the view is compared with this first one until
    // it differs.
    const Surface cover = Look(Phone());
    MoveMouse(first, {50, 50});
    EXPECT_TRUE(PumpUntil([&] { return !(Look(Phone()) == cover); }));
    MoveMouse(main, {5, 5});
    PumpMessages();
    // Taken only after the mouse has left, as the state that undo and cancel must bring back.
    const Surface phone = Look(Phone()), cell = Look(first);
    // Queued before the click that opens the file dialog.
    Type(icon);
    ClickOnCell(first);
    Step("picture of the right size", L"新建主题*", false);
    EXPECT_FALSE(Look(first) == cell);
    EXPECT_FALSE(Look(Phone()) == phone);
    EXPECT_EQ(module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), needed - 1);

    PressButton(first, kDelete);
    MoveMouse(main, {5, 5});
    Step("undo", L"新建主题", false);
    EXPECT_TRUE(Look(first) == cell);
    EXPECT_TRUE(Look(Phone()) == phone);
    EXPECT_EQ(module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), needed);

    const auto inEditor = [&] {
      // Waits for the phone view to change too, as the editor shows its result there while still
      // open. Cancelling must then take that change back.
      return GetPluginByName(GetActiveWindow(), L"Image_Edit_Apply") && !(Look(Phone()) == phone);
    };
    Type(large);
    person.When(inEditor, [] { PressKey(VK_ESCAPE); });
    ClickOnCell(second);
    Step("picture editor, cancelled", L"新建主题", false);
    EXPECT_TRUE(Look(Phone()) == phone);

    Type(large);
    person.When(inEditor, [] { ClickOn(GetActiveWindow(), L"Image_Edit_Apply"); });
    ClickOnCell(second);
    Step("picture editor, applied", L"新建主题*", false);
    // The picture of 300 by 200 must have been brought to the size of the icon.
    EXPECT_EQ(SizeOf(Stored(L"icon_contacts.png")), CSize(144, 144));

    // Any active window besides the main one is taken for the colour dialog. The parent of its
    // focused control leads to the field of basic colours.
    person.When([&] { return GetActiveWindow() != main; },
                [] {
                  Click(GetDlgItem(GetParent(GetFocus()), kBasicColours), {16, 68});
                  PressKey(VK_RETURN);
                });
    const Surface before = Look(colour);
    ClickOnCell(colour);
    Step("colour", L"新建主题*", false);
    EXPECT_FALSE(Look(colour) == before);

    Scroll(-20);
    Type(pane);
    ClickOnCell(Cell(2, 1));
    Step("nine-patch", L"新建主题*", false);
    // A PNG begins with 8 bytes of signature and 25 of IHDR chunk. After 33 bytes come 4 of
    // length, so offset 37 holds the next chunk's type: npTc must directly follow the header.
    EXPECT_EQ(Read(Stored(L"dock.9.png")).substr(37, 4), "npTc");

    for (const wchar_t* size : {L"switch_radio_button_1", L"switch_radio_button_2"}) {
      const CString sheet = folder / (CString(size) + L".png");
      // All the clicks are queued before OnExplorePic, which returns once the dialog has been
      // closed by the last of them.
      ClickIn(L"theme_preview_dialog", size);
      ClickIn(L"theme_preview_dialog", L"magnify_button");
      ClickIn(L"theme_preview_dialog", L"export_button");
      Type(sheet);
      Answer(L"保存成功!\n");
      ClickIn(L"theme_preview_dialog", L"theme_preview_dialog_close_button");
      module.OnExplorePic();
      EXPECT_EQ(SizeOf(sheet), CSize(1590, 1080));
      // Removed so that the next round can't pass its size check on this round's file.
      DeleteFile(sheet);
    }
    Step("preview", L"新建主题*", false);

    // Only x is typed; the module itself adds the rest of the name and the extension.
    Type(folder / L"x");
    Answer(L"主题文件保存成功!\n");
    module.ButtonSaveAs();
    Step("Save As", L"x(Quenlo)", true);
    const CString theme = folder / L"x(Quenlo).theme";
    EXPECT_EQ(module.GetSavedMedFilePath(), theme);
    // Remembered for the comparison after the second save.
    const std::string name = About(theme, L"PackageName"), version = About(theme, L"VersionCode");
    EXPECT_EQ(Count(theme, L"picture/res/drawable-xxhdpi/preview_"), 7);
    EXPECT_EQ(Count(theme, L"com.android.launcher"), 1);

    // The theme has just been saved, so no question about unsaved changes is expected and no
    // answer is queued.
    module.ButtonNew();
    Step("New", L"新建主题", false);
    EXPECT_TRUE(Look(Phone()) == cover);
    EXPECT_EQ(module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), needed);

    Type(theme);
    module.ButtonOpen();
    Step("Open", L"x(Quenlo)", true);
    // The first icon was undone before saving, and of the remaining changes one counts as a
    // necessary item, so 11 of 12 are left.
    EXPECT_EQ(module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"), needed - 1);

    Type(icon);
    // Looked up again instead of using the handle from before New and Open.
    ClickOnCell(Cell(0, 0));
    Step("another change", L"x(Quenlo)*", false);
    // Saving to the known file asks for no name, so only the final message needs an answer.
    Answer(L"主题文件保存成功!\n");
    module.ButtonSave();
    Step("Save", L"x(Quenlo)", true);
    EXPECT_EQ(About(theme, L"PackageName"), name);
    // Saving again keeps the package name and raises the version by one, for example from 1 to 2.
    EXPECT_EQ(std::stoi(About(theme, L"VersionCode")), std::stoi(version) + 1);

    module.Unload(main);
    EXPECT_FALSE(IsInMemory());
    PumpMessages();
    // Removed so that Save As in the next round meets no file of that name.
    DeleteFile(theme);
  }
}
