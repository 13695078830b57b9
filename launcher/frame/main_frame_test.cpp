/*
 * Runs the main window in a temporary program folder stocked with small editor modules and judges
 * it from outside, by window handles, control texts, button counts and the model table. A test
 * usually installs models first and then opens the window, because opening loads the current
 * model; later switches, reloads and removals go in as messages. The start page's text names the
 * module file that is really loaded, whatever the table says. Message boxes block the call that
 * raises them, so the simulated user must get its steps before that call.
 */
#include "launcher/frame/main_frame.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "controls/base/skin.h"
#include "controls/testing/test_user.h"
#include "controls/util/settings.h"
#include "launcher/base/commands.h"
#include "launcher/testing/memory.h"
#include "model/model_list.h"
#include "platform/classes/app.h"
#include "platform/database/database.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"
#include "platform/testing/test_window.h"

using namespace tavrix;
namespace fs = std::filesystem;

namespace {

const fs::path shipped = PROGRAM_FOLDER;
// Taken from the running binary's own place, so the tests find the modules from whatever working
// folder they are started in.
const fs::path modules = fs::read_symlink("/proc/self/exe").parent_path() / "modules";

// A program folder with several small editor modules, and the main window that works in it.
class MainFrame : public testing::Test {
 protected:
  MainFrame() {
    setenv("SUITE_QUICK", "1", 1);
    const fs::path top = ToMachinePath(folder_.GetPath());
    for (const char* file : {"config1.xml", "config2.xml", "themeList.xml", "resourceDll.dll", "resourceMorning.dll"}) {
      fs::create_symlink(shipped / file, top / file);
    }
    // A copy, where the files above are links: writes to the database must stay in the temporary
    // folder and not reach the shipped file.
    fs::copy(shipped / "phoneList.db", top);
    folder_.Write(L"Ostrele.ini", "[url]\nThemeLibraryHost=http://127.0.0.1:1\n");  // no server there
    // The folder has no module file for this model yet, so a row brought along by the copied
    // database would name something that cannot be loaded.
    CModelListTable().DeleteModel(L"morvane");
    controls::CResourceHandle::SetResourceHandle(AfxLoadLibrary(L"resourceDll.dll"));
  }
  // The window goes first, while the database and the skin library it works with still exist. The
  // library freed is the one set at that moment, which need not be the one the constructor loaded,
  // because choosing a skin changes it. The members, and with them the folder, go only after this
  // body.
  ~MainFrame() override {
    Close();
    CDbSQLite::Close();
    AfxFreeLibrary(controls::CResourceHandle::GetResourceHandler());
    controls::CResourceHandle::SetResourceHandle(nullptr);
  }

  // For `first` this gives model\first\first.dll in the temporary folder.
  CString PathOf(const CString& model) { return folder_ / (L"model\\" + model + L"\\" + model + L".dll"); }

  // Needs a file of the same name among the test modules. It puts the file in place and then adds
  // the row; `Replace` alone changes the file and leaves the table as it is, which lets a test put
  // another module behind a known name.
  void Install(const CString& model) {
    Replace(model, ToUtf8(model) + ".dll");
    ModelRow row;
    row.model = model;
    EXPECT_TRUE(CModelListTable().InsertModel(row));
  }
  void Replace(const CString& model, const std::string& file) {
    const fs::path path = ToMachinePath(PathOf(model));
    fs::create_directories(path.parent_path());
    // The file is copied beside its target and then renamed over it. A module that is loaded keeps
    // its old file that way, whereas writing into that file would change code in use. A plain copy
    // would also fail when the target exists.
    fs::copy(modules / file, path.string() + ".new");
    fs::rename(path.string() + ".new", path);
  }

  bool Open() {
    // There is no matching delete: an MFC frame window deletes its object when the window is
    // destroyed.
    frame_ = new CMainFrame;
    if (!frame_->Create(nullptr, L"Velmora")) return false;
    // `frame_` is not cleared when the window goes, so this handle is the way to ask whether the
    // object behind the pointer still exists.
    window_ = *frame_;
    app_.m_pMainWnd = frame_;
    frame_->ShowWindow(SW_SHOW);
    PumpMessages();
    return true;
  }

  // May run twice, since some tests call it to open a second window and the destructor calls it
  // again. If the window has already closed itself, `frame_` is not touched and only the queue is
  // emptied.
  void Close() {
    if (frame_ && IsWindow(window_)) frame_->DestroyWindow();
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) continue;  // removes WM_QUIT, which would end the next test
  }

  CString PageText(int id = kStartWindow) { return GetWindowText(GetDlgItem(window_, id)); }
  LRESULT Switch(const CString& model) {
    // Both parameters are bare pointers into strings that live only until the end of this
    // statement. That is enough because SendMessage returns after the handler; a posted message
    // would find them gone.
    return frame_->SendMessage(WM_CHANGE_MODEL, reinterpret_cast<WPARAM>(PathOf(model).GetString()),
                               reinterpret_cast<LPARAM>(model.GetString()));
  }
  controls::CButtonListCtrl& Bar() { return *static_cast<controls::CButtonListCtrl*>(frame_->GetDlgItem(9101)); }

  // The order of these members matters: `program_` is built from the path of `folder_` and is
  // destroyed before it.
  TestFolder folder_;
  ProgramFolder program_{folder_.GetPath()};
  CWinApp app_;
  CMainFrame* frame_ = nullptr;
  HWND window_ = nullptr;
};

}  // namespace

TEST_F(MainFrame, PlacesTheModuleBelowItsButtons) {
  Install(L"first");
  ASSERT_TRUE(Open());
  CRect frame, page;
  frame_->GetWindowRect(&frame);
  frame_->GetDlgItem(kStartWindow)->GetWindowRect(&page);
  EXPECT_EQ(frame.Size(), CSize(1031, 760));
  // The page starts 2 from the left and 120 from the top. That leaves 1031 - 2 - 1027 = 2 at the
  // right and 760 - 120 - 629 = 11 at the bottom.
  EXPECT_EQ(page, CRect(frame.TopLeft() + CSize(2, 120), CSize(1027, 629)));
}

TEST_F(MainFrame, OpensWithoutAModelThatDoesNotWork) {
  Install(L"first");
  Install(L"second");
  // The damages build on each other, as `first` is not installed again between cases. The last
  // case still has the refusing module in place but expects the text about the marker file and a
  // single box, so the marker has to be noticed before the module gets to refuse.
  const struct {
    const wchar_t* reason;
    std::function<void()> damage;
  } cases[] = {
      {L"err is 126", [&] { DeleteFile(PathOf(L"first")); }},
      {L"err is 193", [&] { folder_.Write(L"model\\first\\first.dll", ""); }},
      {L"CreateThisWnd 失败", [&] { Replace(L"first", "refuses.dll"); }},
      {L"上次打开first的编辑器时，", [&] { folder_.Write(L"model\\first\\first.dll.loading", ""); }},
  };
  for (const auto& c : cases) {
    // The round before ended with `second` as the current model.
    CModelListTable().SetCurrentModel(L"first");
    c.damage();
    controls::TestUser user;
    CString message;
    const auto hasMessage = [&] { return GetActiveWindow() && GetActiveWindow() != window_; };
    int boxes = 0;
    const auto read = [&] {
      ++boxes;
      message = GetWindowText(GetDlgItem(GetActiveWindow(), -1));
      PressKey(VK_RETURN);
    };
    // Two steps although one box is expected: a second box would be closed and counted, and the
    // test would fail on the count instead of waiting for an answer.
    user.When(hasMessage, read).When(hasMessage, read);
    ASSERT_TRUE(Open());
    EXPECT_FALSE(GetDlgItem(window_, kStartWindow));
    EXPECT_EQ(Bar().GetButtonCount(), 0);
    // With no module loaded, these commands must do no harm and raise no further box; the count is
    // compared only after them.
    for (const UINT command : {kCommandNew, kCommandOpen, kCommandSave, kCommandSaveAs, kCommandPreview,
                               kCommandMenuStyle, FrameCommand(kCommandFirstSkin + 1), kCommandThemeLibrary})
      frame_->SendMessage(WM_COMMAND, command);
    frame_->SendMessage(WM_MODULE_MANAGER_CLOSED);
    EXPECT_EQ(boxes, 1);
    EXPECT_GE(message.Find(c.reason), 0) << ToUtf8(message);
    Switch(L"second");
    EXPECT_EQ(PageText(), L"second, page 1");
    frame_->SendMessage(WM_CLOSE);
    EXPECT_FALSE(IsWindow(window_));
    // The window is already gone here. This call empties the queue, so that a WM_QUIT left by
    // closing does not reach the next round.
    Close();
  }
}

TEST_F(MainFrame, HasAButtonForWhatTheModuleOffers) {
  const struct {
    const wchar_t* model;
    // The full set is five buttons. Each of the other two modules lacks one ability, so one button
    // drops out: 5 - 1 = 4.
    int buttons;
  } cases[] = {{L"first", 5}, {L"no_new", 4}, {L"no_preview", 4}};
  for (const auto& c : cases) Install(c.model);
  ASSERT_TRUE(Open());
  for (const auto& c : cases) {
    Switch(c.model);
    EXPECT_EQ(Bar().GetButtonCount(), c.buttons) << ToUtf8(c.model);
  }
}

TEST_F(MainFrame, SwitchesBetweenModels) {
  Install(L"first");
  Install(L"second");
  ASSERT_TRUE(Open());
  EXPECT_EQ(PageText(), L"first, page 1");
  // Going back to `first` also shows that a module can be loaded again after it was replaced. The
  // editor is opened in each round so that the switch has a window of the old module to remove.
  for (const wchar_t* model : {L"second", L"first"}) {
    frame_->SendMessage(WM_NEW_THEME);
    EXPECT_TRUE(GetDlgItem(window_, kEditorWindow));
    Switch(model);
    EXPECT_EQ(PageText(), CString(model) + L", page 1");
    EXPECT_FALSE(GetDlgItem(window_, kEditorWindow));
    EXPECT_EQ(CModelListTable().GetCurrentModel(), model);
  }
}

TEST_F(MainFrame, KeepsAModelWithAnUnsavedTheme) {
  Install(L"first");
  Install(L"second");
  ASSERT_TRUE(Open());
  frame_->SendMessage(WM_NEW_THEME);
  const HWND editor = GetDlgItem(window_, kEditorWindow);

  // The same name in other letters and an empty name must both leave the editor alone. Comparing
  // handles shows that it is the same window and not a new one.
  Switch(L"FIRST");
  Switch(L"");
  EXPECT_EQ(GetDlgItem(window_, kEditorWindow), editor);
  SetWindowText(editor, L"unsaved");
  Switch(L"second");
  frame_->SendMessage(WM_CLOSE);
  EXPECT_TRUE(IsWindow(editor));

  // With nothing unsaved any more, only the disabled frame can hold back the switch, the reload
  // and the close that follow.
  SetWindowText(editor, L"saved");
  frame_->EnableWindow(FALSE);  // a dialog of the module is open
  Switch(L"second");
  EXPECT_EQ(frame_->SendMessage(WM_RELOAD_CURRENT_MODULE), -1);
  frame_->SendMessage(WM_CLOSE);
  EXPECT_TRUE(IsWindow(editor));
}

// A title button with the focus would be pressed again by the space key. Some fields change the theme only when they
// lose the focus.
TEST_F(MainFrame, TitleButtonsDoNotTakeTheFocus) {
  Install(L"first");
  ASSERT_TRUE(Open());
  frame_->SendMessage(WM_NEW_THEME);
  const HWND editor = GetDlgItem(window_, kEditorWindow);
  // Stands for a field that stores its value when it loses the focus. A lost focus thus shows up
  // as an unsaved theme.
  const auto store = [&](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
    if (message == WM_KILLFOCUS) SetWindowText(editor, L"unsaved");
    return {};
  };
  const TestWindow field(WS_CHILD | WS_VISIBLE, {0, 0, 10, 10}, window_, store);
  SetFocus(field);
  Click(GetDlgItem(window_, kCommandMinimise), {5, 5});
  EXPECT_TRUE(IsIconic(window_));
  frame_->ShowWindow(SW_RESTORE);
  EXPECT_NE(GetWindowText(editor), L"unsaved");
  EXPECT_EQ(GetFocus(), field);
  // With nothing unsaved the close would go through. That the window survives shows that the field
  // lost the focus and stored its value before the question of unsaved changes was decided;
  // afterwards the field has the focus back.
  Click(GetDlgItem(window_, kCommandClose), {5, 5});
  ASSERT_TRUE(IsWindow(window_));
  EXPECT_EQ(GetFocus(), field);

  SetFocus(nullptr);  // the user works in another program, and closes this one in the desktop's bar
  frame_->SendMessage(WM_CLOSE);
  // The refused close must not forget the field: activating the window puts the focus there again.
  SetActiveWindow(window_);
  EXPECT_EQ(GetFocus(), field);
}

TEST_F(MainFrame, IsSizedByItsEdges) {
  Install(L"first");
  ASSERT_TRUE(Open());
  CRect start;
  frame_->GetWindowRect(&start);
  const CRect wider(start.left, start.top, start.right + 50, start.bottom);
  // Drags the right edge from where it is now.
  const auto drag = [&](int distance, UINT last, WPARAM key = 0) {
    CRect place;
    frame_->GetWindowRect(&place);
    // The last column inside the window: at a width of 1031 it is 1030, and a drag by 50 ends at
    // 1080.
    const CPoint edge(place.Width() - 1, 400);
    // The move and the ending message are queued before the button goes down, because the button's
    // handler runs the whole drag and returns only when it is over. Sent afterwards, they would
    // come too late.
    frame_->PostMessage(WM_MOUSEMOVE, MK_LBUTTON, MAKELPARAM(edge.x + distance, edge.y));
    frame_->PostMessage(last, key, MAKELPARAM(edge.x + distance, edge.y));
    SendMessage(window_, WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(edge.x, edge.y));
  };
  const auto getPlace = [&] {
    CRect place;
    GetWindowRect(window_, &place);
    return place;
  };
  drag(50, WM_LBUTTONUP);
  EXPECT_EQ(getPlace(), wider);
  // The window already changes its size during the drag, so Escape has to put back the size from
  // before this drag, which is the wider one and not the first one.
  drag(30, WM_KEYDOWN, VK_ESCAPE);
  EXPECT_EQ(getPlace(), wider);
  drag(-50, WM_LBUTTONUP);
  EXPECT_EQ(getPlace(), start);
  // The close arrives in the middle of a drag. The drag must end, and the window must be gone by
  // the time the button message returns.
  drag(50, WM_CLOSE);
  EXPECT_FALSE(IsWindow(window_));
}

TEST_F(MainFrame, AfterABrokenModelTheOldOneCanBeLoaded) {
  Install(L"first");
  ASSERT_TRUE(Open());
  for (const wchar_t* broken : {L"no_create", L"refuses", L"missing"}) {
    // `missing` gets neither a file nor a row. The conversion to CString makes this a comparison
    // of text; two plain pointers would be compared by address.
    if (broken != CString(L"missing")) Install(broken);
    controls::TestUser user;
    int boxes = 0;
    user.When([&] { return GetActiveWindow() && GetActiveWindow() != window_; }, [&] { ++boxes, PressKey(VK_RETURN); });
    Switch(broken);
    EXPECT_EQ(boxes, 1) << ToUtf8(broken);
    // The old module was given up before the new one failed, and it does not come back by itself
    // here; the frame stays empty until the next switch.
    EXPECT_FALSE(GetDlgItem(window_, kStartWindow));
    EXPECT_EQ(Bar().GetButtonCount(), 0);
    Switch(L"first");
    EXPECT_EQ(PageText(), L"first, page 1");
  }
}

TEST_F(MainFrame, ACompleteModuleCreatesItsWindowFromItsOwnResources) {
  Install(L"first");
  Install(L"complete");
  ASSERT_TRUE(Open());
  // A module that creates windows from its own resources may have to set itself as the resource
  // source. If that stayed set, the launcher would look for its own resources in the module.
  const HINSTANCE resources = AfxGetResourceHandle();
  Switch(L"complete");
  EXPECT_EQ(PageText(), L"its title " + PathOf(L"complete"));
  EXPECT_EQ(AfxGetResourceHandle(), resources);
}

TEST_F(MainFrame, TheEditorIsLoadedAndUnloaded) {
  Install(L"first");
  // The whole folder is copied, with whatever lies beside the library. No row is added to the
  // table, so the switches below work from the path and name in the message alone.
  fs::copy(shipped / "model/morvane", fs::path(ToMachinePath(folder_ / L"model")) / "morvane",
           fs::copy_options::recursive);
  ASSERT_TRUE(Open());
  // Each round unloads the module in two ways, by switching away and by an uninstall with its
  // editor open. Repeating it brings out references or windows left behind by an earlier load.
  for (int round = 0; round < 10; ++round) {
    Switch(L"morvane");
    frame_->SendMessage(WM_NEW_THEME);
    EXPECT_TRUE(GetDlgItem(window_, kEditorWindow));
    PumpMessages();
    Switch(L"first");
    EXPECT_FALSE(IsInMemory(PathOf(L"morvane")));
    Switch(L"morvane");
    EXPECT_EQ(frame_->SendMessage(WM_RELOAD_CURRENT_MODULE), 0);
    frame_->SendMessage(WM_NEW_THEME);
    frame_->SendMessage(WM_MODEL_UNINSTALLED, reinterpret_cast<WPARAM>(L"morvane"));
    EXPECT_FALSE(IsInMemory(PathOf(L"morvane")));
  }
}

TEST_F(MainFrame, ReloadsAModuleThatWasReplaced) {
  Install(L"first");
  ASSERT_TRUE(Open());
  // Name and path stay the same and only the content changes, so the new page text proves that the
  // file was read again.
  Replace(L"first", "second.dll");
  EXPECT_EQ(frame_->SendMessage(WM_RELOAD_CURRENT_MODULE), 0);
  EXPECT_EQ(PageText(), L"second, page 1");

  // A module that did not work when it was chosen.
  Install(L"refuses");
  controls::TestUser user;
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != window_; }, [] { PressKey(VK_RETURN); });
  Switch(L"refuses");
  // A model that failed to load remains the chosen one in the table, so a reload tries it again
  // and succeeds once its file works.
  Replace(L"refuses", "first.dll");
  EXPECT_EQ(frame_->SendMessage(WM_RELOAD_CURRENT_MODULE), 0);
  EXPECT_EQ(PageText(), L"first, page 1");
  EXPECT_EQ(CModelListTable().GetCurrentModel(), L"refuses");
}

TEST_F(MainFrame, UnloadsAnUninstalledModel) {
  Install(L"first");
  ASSERT_TRUE(Open());
  // Another model's removal must not touch the loaded one. The next message names the loaded model
  // in other letters and must still match it.
  frame_->SendMessage(WM_MODEL_UNINSTALLED, reinterpret_cast<WPARAM>(L"second"));
  EXPECT_EQ(Bar().GetButtonCount(), 5);
  frame_->SendMessage(WM_MODEL_UNINSTALLED, reinterpret_cast<WPARAM>(L"First"));
  EXPECT_EQ(Bar().GetButtonCount(), 0);
  EXPECT_FALSE(GetDlgItem(window_, kStartWindow));
}

TEST_F(MainFrame, TheModuleGetsTheWholeEditorArea) {
  Install(L"first");
  ASSERT_TRUE(Open());
  frame_->MoveWindow(0, 0, 1300, 900);
  frame_->SendMessage(WM_NEW_THEME);
  for (const int id : {kStartWindow, kEditorWindow}) {
    CRect place;
    GetWindowRect(GetDlgItem(window_, id), &place);
    frame_->ScreenToClient(place);
    // The margins are those of the first size: 1300 - 2 = 1298 at the right and 900 - 11 = 889 at
    // the bottom.
    EXPECT_EQ(place, CRect(2, 120, 1298, 889));
  }
}

TEST_F(MainFrame, TheWebAccountStandsBesideTheTitleButtons) {
  Install(L"first");
  ASSERT_TRUE(Open());
  for (const int width : {1031, 1300}) {
    frame_->MoveWindow(0, 0, width, 900);
    CRect account;
    frame_->GetDlgItem(kCommandAccount)->GetWindowRect(&account);
    frame_->ScreenToClient(account);
    // The distance to the right edge is fixed: the button ends at 892 for a width of 1031 and at
    // 1161 for 1300. The width is checked too, because an empty control could also stand in the
    // right place.
    EXPECT_EQ(CPoint(account.right, account.top), CPoint(width - 139, 0));
    EXPECT_GT(account.Width(), 50);
  }
}

TEST_F(MainFrame, TheThemeLibraryTakesThePlaceOfTheEditor) {
  Install(L"first");
  Install(L"second");
  ASSERT_TRUE(Open());
  frame_->SendMessage(WM_NEW_THEME);
  // Both handles are taken once and used throughout: the library hides the editor and does not
  // destroy it, so an open theme outlives the visit.
  const HWND editor = GetDlgItem(window_, kEditorWindow), back = GetDlgItem(window_, kCommandBackToEditor);
  const auto click = [&](UINT button) {
    Click(GetDlgItem(window_, static_cast<int>(button)), {10, 10});
    PumpMessages();
  };
  click(kCommandThemeLibrary);
  EXPECT_FALSE(IsWindowVisible(editor));
  EXPECT_TRUE(IsWindowVisible(back));
  EXPECT_EQ(Bar().GetButtonCount(), 0);
  EXPECT_EQ(frame_->SendMessage(WM_NEW_THEME), 0);
  click(kCommandBackToEditor);
  EXPECT_TRUE(IsWindowVisible(editor));
  EXPECT_FALSE(IsWindowVisible(back));
  EXPECT_EQ(Bar().GetButtonCount(), 5);

  click(kCommandThemeLibrary);
  Switch(L"second");  // closes the library
  EXPECT_FALSE(IsWindowVisible(back));
  EXPECT_EQ(Bar().GetButtonCount(), 5);
}

TEST_F(MainFrame, LoadsASkinFromAnyFolder) {
  Install(L"first");
  const fs::path top = ToMachinePath(folder_.GetPath()), own = top / "skin/mine/res.dll";
  fs::create_directories(own.parent_path());
  fs::copy(shipped / "resourceMorning.dll", own);
  std::string skins = "<Themes>";
  const std::string night = "resourceDll.dll";
  // The position in this list is the number added to the first skin command. Entries 1, 2 and 4
  // lead to the same file, by a relative path in other letters and by the full path; 0 and 3 are
  // the night skin. The loop returns to 0 before each choice, so each one has to load the library
  // anew.
  for (const std::string& library : {night, std::string("skin\\mine\\RES.dll"), own.string(), night, own.string()})
    skins += "<Theme><Desciption>x</Desciption><XmlPath>config2.xml</XmlPath><ResourceDll>" + library +
             "</ResourceDll></Theme>";
  // The entry is a link to the shipped list. It is removed first so that the write makes a new
  // file here and does not go through the link.
  fs::remove(top / "themeList.xml");
  folder_.Write(L"themeList.xml", skins + "</Themes>");
  ASSERT_TRUE(Open());
  const auto getSkin = [] { return GetModuleFileName(controls::CResourceHandle::GetResourceHandler()); };
  for (const UINT skin : {1, 2, 4}) {
    frame_->SendMessage(WM_COMMAND, kCommandFirstSkin);
    EXPECT_NE(getSkin(), ToInnerPath(own.string()));
    frame_->SendMessage(WM_COMMAND, kCommandFirstSkin + skin);
    EXPECT_EQ(getSkin(), ToInnerPath(own.string())) << skin;
  }
}

TEST_F(MainFrame, CleansTempAtItsEnd) {
  const CString kept = folder_.Write(L"elsewhere.png", "1");
  folder_.Write(L"temp\\folder\\a.png", "2");
  SetFileAttributes(folder_.Write(L"temp\\read only.png", "3"), FILE_ATTRIBUTE_READONLY);
  // Only the link itself may be deleted. The file it leads to lies outside the temp folder and
  // must survive.
  fs::create_symlink(ToMachinePath(kept), ToMachinePath(folder_ / L"temp") + "/link");
  Install(L"first");
  ASSERT_TRUE(Open());
  frame_->DestroyWindow();
  EXPECT_TRUE(PathFileExists(kept));
  const std::vector<FileInfo> left = ListFolder(folder_ / L"temp");
  // The read-only file and the link are gone, while the subfolder stays.
  ASSERT_EQ(left.size(), 1u);
  EXPECT_EQ(left[0].name, L"folder");
}

TEST_F(MainFrame, OnlyTheOpenModuleManagerChangesModels) {
  Install(L"first");
  Install(L"second");
  ASSERT_TRUE(Open());
  frame_->SendMessage(WM_OPEN_MODULE_MANAGER);
  // A new theme is refused both as a message and as a menu command while the manager is open, yet
  // the model changes further down go through.
  EXPECT_EQ(frame_->SendMessage(WM_NEW_THEME), 0);
  frame_->SendMessage(WM_COMMAND, kCommandNew);
  EXPECT_FALSE(GetDlgItem(window_, kEditorWindow));

  Switch(L"second");
  EXPECT_EQ(PageText(), L"second, page 1");
  EXPECT_EQ(frame_->SendMessage(WM_RELOAD_CURRENT_MODULE), 0);
  frame_->SendMessage(WM_MODEL_UNINSTALLED, reinterpret_cast<WPARAM>(L"second"));
  EXPECT_FALSE(GetDlgItem(window_, kStartWindow));
  frame_->SendMessage(WM_CLOSE);
  EXPECT_FALSE(IsWindow(window_));
}

// Otherwise a click in the manager could remove the model whose theme is just being asked about.
TEST_F(MainFrame, TheCheckForAnUpdateDisablesTheModuleManager) {
  Install(L"first");
  ASSERT_TRUE(Open());
  // The server takes the request and never answers, which keeps the check's window open long
  // enough to look at the manager.
  const StandInServer server({}, [](const auto&) { return StandInServer::Reply{.manner = StandInServer::kSilent}; });
  folder_.Write(L"Ostrele.ini", "[url]\nDownloadHost=" + ToUtf8(server.GetAddress()) + "\n");
  frame_->SendMessage(WM_OPEN_MODULE_MANAGER);
  const HWND manager = GetActiveWindow();
  bool isHeld = false;
  controls::TestUser user;
  // The check runs inside the SendMessage below, so the manager's state has to be read from this
  // step, while the window is up. Closing that window then lets the call return.
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != manager; },
            [&] { isHeld = !IsWindowEnabled(manager), CloseByDesktop(GetActiveWindow()); });
  frame_->SendMessage(WM_START_SUITE_UPDATE);
  EXPECT_TRUE(isHeld);
  EXPECT_TRUE(IsWindowEnabled(manager));
}

TEST_F(MainFrame, WhenTheManagerClosesTheOldModelReplacesABrokenOne) {
  Install(L"first");
  Install(L"no_create");
  ASSERT_TRUE(Open());
  frame_->SendMessage(WM_OPEN_MODULE_MANAGER);
  const HWND manager = GetActiveWindow();
  controls::TestUser user;
  const auto hasMessage = [&] { return GetActiveWindow() && GetActiveWindow() != manager; };
  const auto confirm = [] { PressKey(VK_RETURN); };
  user.When(hasMessage, confirm);  // there is no connection
  constexpr int kList = 9164;
  ASSERT_TRUE(PumpUntil([&] { return GetDlgItem(manager, kList) != nullptr; }));
  user.When(hasMessage, confirm);
  Switch(L"no_create");
  // As long as the manager is open the broken model simply leaves the frame empty, and the user
  // can choose another. The old model returns only when the manager closes.
  EXPECT_FALSE(GetDlgItem(window_, kStartWindow));
  SendMessage(manager, WM_CLOSE);
  PumpMessages();
  EXPECT_EQ(PageText(), L"first, page 1");
}

// On a full disk the settings still name the last page.
TEST_F(MainFrame, TheIntroductionEndsOnAFullDiskToo) {
  controls::CFileOperate::WriteIniFileInfo(L"Config", L"ReadIntroduce", L"ThemeUploadPage");
  ASSERT_TRUE(Open());
  // No model is installed. The message hides the introduction and opens the module manager, which
  // then is the active window.
  frame_->SendMessage(WM_INTRODUCTION_DONE);
  EXPECT_NE(GetActiveWindow(), window_) << "no module manager";
}

// Other programs may write the list of models.
TEST_F(MainFrame, LoadsNothingFromOutsideTheFolderOfModels) {
  const fs::path top = ToMachinePath(folder_.GetPath());
  // Both folders must really exist, because the path to the outside library goes down into each of
  // them and up again.
  fs::create_directories(top / "model");
  fs::create_directories(top / "outside");
  fs::copy(modules / "first.dll", top / "outside.dll");
  // For these names `PathOf` leads through model\..\outside\..\outside.dll, which is outside.dll
  // at the top of the program folder. Both kinds of slash are tried, as either one can lead out.
  for (const wchar_t* model : {L"..\\outside", L"../outside"}) {
    // Without a file that can be reached, the test would pass merely because there was nothing to
    // load.
    ASSERT_TRUE(PathFileExists(PathOf(model))) << "nothing to load";
    ModelRow row;
    row.model = model;
    EXPECT_TRUE(CModelListTable().InsertModel(row));
    controls::TestUser user;
    user.When([] { return GetActiveWindow() != nullptr; }, [] { PressKey(VK_RETURN); });
    ASSERT_TRUE(Open());
    EXPECT_FALSE(GetDlgItem(window_, kStartWindow)) << ToUtf8(model);
    Close();
    // Leaves the table empty of this name, so that the next round depends on its own row alone.
    EXPECT_TRUE(CModelListTable().DeleteModel(model));
  }
}

TEST_F(MainFrame, StartedAgainLeavesTheFocusToAnOpenDialog) {
  Install(L"first");
  ASSERT_TRUE(Open());
  CWnd dialog;
  dialog.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), frame_, 0);
  // A disabled frame that owns a visible popup is what the frame sees while a modal dialog is
  // open. Taking the activation itself would leave the user with a window that accepts no input.
  frame_->EnableWindow(FALSE);
  frame_->SendMessage(WM_STARTED_AGAIN);
  EXPECT_EQ(GetActiveWindow(), dialog.m_hWnd);
}
