// Makes, saves and opens a theme with the real editor module and its dialogs.
#include <dlfcn.h>

#include <filesystem>

#include "controls/imageedit/testing/pictures.h"
#include "launcher/module/editor_module.h"
#include "model/morvane/shell/testing/designer.h"
#include "platform/archive/archive.h"
#include "platform/testing/folder.h"
#include "platform/xml/document.h"

using namespace controls;
using namespace tavrix;

namespace {

// A nine-patch in the size of the phone's dock.
SharedPixels MarkedPane() {
  auto picture = std::make_shared<Pixels>(Pixels{162, 162, 32, true});
  picture->words.assign(162 * 162, 0);
  for (int y = 1; y < 161; ++y) std::fill_n(picture->Row(y) + 1, 160, 0xFFC06030);
  for (int i = 60; i < 100; ++i) picture->Row(0)[i] = picture->Row(i)[0] = 0xFF000000;
  return picture;
}

std::string ReadFile(const CString& path) {
  std::string bytes;
  ReadWholeFile(path, bytes);
  return bytes;
}

CSize SizeOf(const CString& path) {
  const SharedPixels picture = GetFilePicture(path);
  return picture ? CSize(picture->width, picture->height) : CSize();
}

// About() returns an attribute of the theme's description, Count() the number of files whose path begins with `start`.
std::string About(const CString& theme, const wchar_t* what) {
  std::string bytes;
  XmlDocument media;
  ArchiveReader(theme).Read(L"media.xml", bytes, 1'000'000);
  media.LoadBytes(bytes);
  return ToUtf8(media.GetRoot().SelectSingleNode(L"/media/deviceinfo").GetAttribute(what));
}
int Count(const CString& theme, const wchar_t* start) {
  const ArchiveReader package(theme);
  return static_cast<int>(
      std::ranges::count_if(package.GetEntries(), [&](const auto& entry) { return entry.name.Find(start) == 0; }));
}

class EditorSession : public DialogTest {
 protected:
  // Uses a copy of the module, which writes below its own folder.
  EditorSession() {
    namespace fs = std::filesystem;
    const fs::path shipped = PROGRAM_FOLDER "/model/morvane", own = ToMachinePath(folder.GetPath());
    fs::create_directories(own / "Resource/VQT/DataFiles");
    fs::copy(shipped / "morvane.dll", own);
    fs::create_symlink(shipped / "Resource/VQT/UTFiles", own / "Resource/VQT/UTFiles");
    for (const auto& file : fs::directory_iterator(shipped / "Resource/VQT/DataFiles"))
      if (file.is_regular_file()) fs::copy(file, own / "Resource/VQT/DataFiles");
    main.MoveWindow(0, 0, 1031, 760);
  }

  void Load() {
    ASSERT_TRUE(module.Load(folder / L"morvane.dll"));
    CRect place(2, 120, 1029, 749);
    ASSERT_TRUE(module.CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &main, &editor, &look));
    PumpMessages();
  }
  void ExpectGone() const {
    void* const library = dlopen(ToMachinePath(folder / L"morvane.dll").c_str(), RTLD_LAZY | RTLD_NOLOAD);
    EXPECT_FALSE(library);
    PumpMessages();
  }

  // Prints and checks what the module reports after a step: the shown name, and whether the theme is saved.
  void Step(const char* what, const wchar_t* name, bool saved) {
    PumpMessages();
    const wchar_t* shown = nullptr;
    module.GetFileName(&shown);
    std::printf("%-28s saved: %-3s  %s\n", what, module.IsThemeSaved() ? "yes" : "no", ToUtf8(shown).c_str());
    std::fflush(stdout);
    EXPECT_EQ(CString(shown), name) << what;
    EXPECT_EQ(module.IsThemeSaved(), saved) << what;
  }
  int CountNeeded() const { return module.GetTabSheetWndUneditedNecessaryItemNumber(L"桌面"); }

  CString Write(const SharedPixels& picture, const wchar_t* name) const {
    const CString path = folder / name;
    EXPECT_TRUE(WritePicture(path, picture, KindOfPictureName(path)));
    return path;
  }
  CString Stored(const wchar_t* name) const {  // the picture that the next save stores
    const CString place = L"Resource\\VQT\\DataFiles\\PackgeTemp\\com.android.launcher\\res\\drawable-xxhdpi\\";
    return folder / (place + name);
  }

  const TestFolder folder;
  EditorModuleTable module;
  CConfigParser look;
  HWND editor = nullptr;
  morvane::Designer designer{main, editor};
};

}  // namespace

TEST_F(EditorSession, FromNewToASavedTheme) {
  const CString icon = Write(TransparentIcon(144), L"icon.png"), photo = Write(SeaPhoto(300, 200), L"photo.png");
  const CString pane = Write(MarkedPane(), L"pane.9.png"), theme = folder / L"x(Quenlo).theme";
  for (int round = 1; round <= 3; ++round) {
    std::printf("--- round %d\n", round);
    Load();
    module.ButtonNew();
    ASSERT_TRUE(IsWindow(editor));
    Step("New", L"新建主题", false);
    EXPECT_EQ(CountNeeded(), 12);

    const HWND first = designer.Cell(0, 0), second = designer.Cell(0, 1), colour = designer.Cell(1, 0);
    const Surface cover = Look(designer.Phone());
    MoveMouse(first, {50, 50});
    EXPECT_TRUE(PumpUntil([&] { return !(Look(designer.Phone()) == cover); }));
    designer.Leave();
    const Surface phone = Look(designer.Phone()), cell = Look(first), plain = Look(colour);

    designer.Choose(icon);
    designer.ClickOn(first);
    Step("picture of the right size", L"新建主题*", false);
    EXPECT_FALSE(Look(first) == cell);
    EXPECT_FALSE(Look(designer.Phone()) == phone);
    EXPECT_EQ(CountNeeded(), 11);

    designer.Press(first, designer.kDelete);
    Step("undo", L"新建主题", false);
    EXPECT_TRUE(Look(first) == cell);
    EXPECT_TRUE(Look(designer.Phone()) == phone);
    EXPECT_EQ(CountNeeded(), 12);

    const auto phoneFollows = [&] { return !(Look(designer.Phone()) == phone); };
    designer.Choose(photo);
    designer.InPictureEditor([](HWND) { PressKey(VK_ESCAPE); }, phoneFollows);
    designer.ClickOn(second);
    Step("picture editor, cancelled", L"新建主题", false);
    EXPECT_TRUE(Look(designer.Phone()) == phone);

    designer.Choose(photo);
    designer.InPictureEditor(designer.Apply, phoneFollows);
    designer.ClickOn(second);
    Step("picture editor, applied", L"新建主题*", false);
    EXPECT_EQ(SizeOf(Stored(L"icon_contacts.png")), CSize(144, 144));

    designer.PickColour();
    designer.ClickOn(colour);
    Step("colour", L"新建主题*", false);
    EXPECT_FALSE(Look(colour) == plain);

    designer.Scroll(-20);
    designer.Choose(pane);
    designer.ClickOn(designer.Cell(2, 1));
    Step("nine-patch", L"新建主题*", false);
    EXPECT_EQ(ReadFile(Stored(L"dock.9.png")).substr(37, 4), "npTc");

    const CString sheets[] = {folder / L"large.png", folder / L"small.png"};
    for (const CString& sheet : sheets) {
      designer.InPreview(L"export_button");
      designer.Choose(sheet);
      designer.Answer(L"保存成功!");
      designer.InPreview(L"switch_radio_button_2");
      designer.InPreview(L"magnify_button");
    }
    designer.InPreview(L"theme_preview_dialog_close_button");
    module.OnExplorePic();
    for (const CString& sheet : sheets) {
      EXPECT_EQ(SizeOf(sheet), CSize(1590, 1080));
      DeleteFile(sheet);
    }
    Step("preview", L"新建主题*", false);

    designer.Choose(folder / L"x");
    designer.Answer(L"主题文件保存成功!");
    module.ButtonSaveAs();
    Step("Save As", L"x(Quenlo)", true);
    EXPECT_EQ(module.GetSavedMedFilePath(), theme);
    const std::string package = About(theme, L"PackageName"), version = About(theme, L"VersionCode");
    EXPECT_EQ(Count(theme, L"picture/res/drawable-xxhdpi/preview_"), 7);
    EXPECT_EQ(Count(theme, L"com.android.launcher"), 1);

    module.ButtonNew();
    Step("New", L"新建主题", false);
    EXPECT_TRUE(Look(designer.Phone()) == cover);
    EXPECT_EQ(CountNeeded(), 12);

    designer.Choose(theme);
    module.ButtonOpen();
    Step("Open", L"x(Quenlo)", true);
    EXPECT_EQ(CountNeeded(), 11);

    designer.Choose(icon);
    designer.ClickOn(designer.Cell(0, 0));
    Step("another change", L"x(Quenlo)*", false);
    designer.Answer(L"主题文件保存成功!");
    module.ButtonSave();
    Step("Save", L"x(Quenlo)", true);
    EXPECT_EQ(About(theme, L"PackageName"), package);
    EXPECT_EQ(std::stoi(About(theme, L"VersionCode")), std::stoi(version) + 1);

    module.Unload(main);
    ExpectGone();
    DeleteFile(theme);
  }
}

// The library may be freed before its windows, or after the main window.
TEST_F(EditorSession, EndsAtAnyPoint) {
  Load();
  module.Free();
  ExpectGone();

  Load();
  module.ButtonNew();
  MoveMouse(designer.Cell(0, 0), {50, 50});
  PumpMessages();
  module.Free();
  ExpectGone();
  EXPECT_FALSE(GetWindow(main, GW_CHILD));

  Load();
  module.ButtonNew();
  module.DestroyPlayerWnd();
  RedrawWindow(editor, nullptr, nullptr, RDW_INVALIDATE | RDW_ALLCHILDREN);
  PumpMessages();
  app.m_pMainWnd = nullptr;  // or the program would end
  main.DestroyWindow();
  module.Free();
  ExpectGone();
}
