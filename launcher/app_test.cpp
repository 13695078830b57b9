/*
 * Runs the built launcher on virtual desktops and judges it from outside, by its windows, its exit
 * code and the files it leaves. Each test starts a window manager, copies the shipped program
 * folder into a Suite and starts processes from that copy, so damage done by one test can't reach
 * the next. A window titled "Tavrix" counts as a message box and one titled "Velmora" as the main
 * window. Windows appear at their own pace, so the tests poll with WaitUntil() before they press
 * keys or compare anything.
 */
#include <gtest/gtest.h>
#include <signal.h>

#include <filesystem>
#include <fstream>

#include "platform/files/path.h"
#include "platform/process/folder_lock.h"
#include "platform/testing/desktop.h"
#include "platform/testing/folder.h"

namespace fs = std::filesystem;

namespace {

const std::string module = "model/morvane/morvane.dll";

// The suite as it is shipped, in a folder of its own.
struct Suite {
  // The members are initialised before this body runs, so `program` already names a subfolder of
  // the new test folder, and the copy creates it.
  explicit Suite(Desktop& itsDesktop) : desktop(itsDesktop) {
    fs::copy(PROGRAM_FOLDER, program, fs::copy_options::recursive);
    fs::remove(program / "suite.lock");  // exists if the suite was started in the build's folder
  }

  // `env` replaces itself with the launcher, so the returned process id is the launcher's own and
  // serves for IsRunning(), WaitForEnd() and kill().
  pid_t Start(bool quick = true) const {
    return desktop.Start({"env", quick ? "SUITE_QUICK=1" : "SUITE_QUICK=0", program / "Tavrix"});
  }
  bool HasBox() const { return !desktop.FindWindow("Tavrix").IsRectEmpty(); }
  // The size matters as well as the title: the splash has the title "Velmora" too, but not 1031 x
  // 760 pixels.
  bool IsOpen() const { return desktop.FindWindow("Velmora").Size() == CSize(1031, 760); }
  // Repeats Enter: the first may come before the box has the focus.
  bool ConfirmBox(const std::function<bool()>& isDone) const {
    return Desktop::WaitUntil([&] {
      desktop.PressKey("Return");
      return isDone();
    });
  }

  // The order of these members counts: `program` is computed from `folder`, which must exist
  // first. The desktop is only referenced and must outlive the suite.
  Desktop& desktop;
  const TestFolder folder;
  const fs::path program = ToMachinePath(folder.GetPath()) + "/program";
};

}  // namespace

// The launcher itself, when something in the program folder is missing or damaged.
TEST(Launcher, ShowsWhatIsMissingOrDamaged) {
  const std::string config = "skin/skin-Tavrix/config.xml";
  const struct {
    std::string file, content;  // new content; empty: the file is missing
    // `message`: a box must appear; `opens`: the main window must appear. With both, the window is
    // expected once the box is confirmed; with `message` alone, the launcher ends after it.
    bool message, opens;
  } cases[] = {
      {config, "", true, false},          {config, "<style><window", true, false},
      {module, "", true, true},           {module, "no library", true, true},
      {"phoneList.db", "", true, true},   {"phoneList.db", "no database", true, true},
      {"themeList.xml", "", false, true}, {"resourceDll.dll", "", false, true},
      {"Ostrele.ini", "", false, true},   {"suite.lock/x", "nobody can write into a folder", true, false},
  };
  Desktop desktop;
  desktop.StartWindowManager();
  for (const auto& c : cases) {
    SCOPED_TRACE(c.file + " " + c.content);
    const Suite suite(desktop);
    const fs::path& program = suite.program;
    // Removing a file that doesn't exist is no error, which the case "suite.lock/x" needs. For it
    // the next line turns "suite.lock" into a folder, so the launcher can't open a lock file of
    // that name.
    fs::remove(program / c.file);
    fs::create_directories((program / c.file).parent_path());
    if (!c.content.empty()) std::ofstream(program / c.file) << c.content;

    // The shell takes the program's path as $0 and sends the error output to "Tavrix.errors"
    // beside it. `exec` keeps the process id, so `launcher` is the launcher and not a shell.
    const pid_t launcher =
        desktop.Start({"env", "SUITE_QUICK=1", "sh", "-c", "exec \"$0\" 2> \"$0.errors\"", program / "Tavrix"});
    if (c.message) {
      ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.HasBox(); }));
      // Two ends are accepted, because after the box some cases open the main window and others
      // end the launcher.
      EXPECT_TRUE(suite.ConfirmBox([&] { return suite.IsOpen() || !Desktop::IsRunning(launcher); }));
    }
    if (c.opens) {
      ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.IsOpen(); }));
      EXPECT_FALSE(suite.HasBox());
      const CRect frame = desktop.FindWindow("Velmora");
      // The close button works without its picture, too.
      c.file == "resourceDll.dll" ? desktop.Click({frame.right - 25, frame.top + 13}) : desktop.PressKey("alt+F4");
    }
    // Ending after a message counts as a normal end too, so the exit code is 0 in each case.
    EXPECT_EQ(Desktop::WaitForEnd(launcher), 0);
    std::ifstream errors(program / "Tavrix.errors");
    const std::string output((std::istreambuf_iterator<char>(errors)), {});
    // The path of the skin's configuration must appear in the error output when that file is
    // damaged, but not when it is missing or another file is concerned.
    EXPECT_EQ(output.find(config) != output.npos, c.file == config && !c.content.empty()) << output;
    // Of the files that were removed, only the settings may exist again after the run.
    const bool made = c.content.empty() && fs::exists(program / c.file);
    EXPECT_EQ(made, c.file == "Ostrele.ini");  // it stores the chosen skin
  }
}

// With the splash at the start, and fading at the end.
TEST(Launcher, NothingStopsItsStart) {
  Desktop desktop;
  desktop.StartWindowManager();
  const Suite suite(desktop);
  const pid_t first = suite.Start(false);
  ASSERT_TRUE(Desktop::WaitUntil([&] { return !desktop.FindWindow("Velmora").IsRectEmpty(); }));
  // A window with the right title but another size is the splash, so the keys below arrive during
  // the start. None of them may end it.
  EXPECT_FALSE(suite.IsOpen());
  for (const char* key : {"Return", "Escape", "alt+F4"}) desktop.PressKey(key);
  ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.IsOpen(); }));

  desktop.PressKey("alt+F4");
  const pid_t second = suite.Start();
  // The first launcher must be gone before the next check; otherwise its own window could pass for
  // that of the second.
  EXPECT_EQ(Desktop::WaitForEnd(first), 0);
  EXPECT_TRUE(Desktop::WaitUntil([&] { return suite.IsOpen(); })) << "started while the first one faded out";
  EXPECT_TRUE(Desktop::IsRunning(second));
}

TEST(Launcher, StartsAfterAnUpdateWhileTheMessageOfAnEarlierStartIsOpen) {
  Desktop desktop;
  desktop.StartWindowManager();
  const Suite suite(desktop);
  FolderLock updater;
  // The test itself holds the folder as an updater would, so the first start can only show its
  // message.
  ASSERT_EQ(updater.Take(suite.program, FolderUse::kUpdate), FolderState::kOurs);
  suite.Start();
  ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.HasBox(); }));
  updater.Release();
  suite.Start();
  EXPECT_TRUE(Desktop::WaitUntil([&] { return suite.IsOpen(); }));
  // Nobody has confirmed the first launcher's box, so it must still be there beside the new main
  // window.
  EXPECT_TRUE(suite.HasBox());
}

TEST(Launcher, StartedAgainShowsItsOpenMessage) {
  Desktop desktop;
  desktop.StartWindowManager();
  const Suite suite(desktop), other(desktop);
  fs::remove(suite.program / module);
  suite.Start();
  ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.HasBox(); }));
  // Another window covers the message. The window manager does not bring each new window to the front by itself.
  desktop.Start({"env", "SUITE_QUICK=1", "XDG_RUNTIME_DIR=" + other.program.string(), other.program / "Tavrix"});
  ASSERT_TRUE(Desktop::WaitUntil([&] { return other.IsOpen(); }));
  desktop.ActivateWindow("Velmora");
  suite.Start();
  // Enter goes to the window with the focus, so the box can only close if the third start has
  // brought it to the front.
  EXPECT_TRUE(suite.ConfirmBox([&] { return !suite.HasBox(); }));
}

TEST(Launcher, OpensWithoutAModelThatCrashesIt) {
  Desktop desktop;
  desktop.StartWindowManager();
  const Suite suite(desktop);
  const fs::path modules = fs::read_symlink("/proc/self/exe").parent_path() / "modules";
  // The module exists in the copy already, and without this option fs::copy() would throw.
  fs::copy(modules / "crashes.dll", suite.program / module, fs::copy_options::overwrite_existing);
  // The first start has to fail, as only a start after a crash is expected to offer the box and
  // then open without the model.
  EXPECT_NE(Desktop::WaitForEnd(suite.Start()), 0);
  const pid_t next = suite.Start();
  ASSERT_TRUE(Desktop::WaitUntil([&] { return suite.HasBox(); }));
  EXPECT_TRUE(suite.ConfirmBox([&] { return suite.IsOpen(); }));
  desktop.PressKey("alt+F4");
  EXPECT_EQ(Desktop::WaitForEnd(next), 0);
}

// A second launcher, on another display, would empty the working folders of the first.
TEST(Launcher, RunsOnceInItsProgramFolder) {
  Desktop desktops[2];
  for (Desktop& desktop : desktops) desktop.StartWindowManager();
  const Suite suite(desktops[0]);
  const fs::path& program = suite.program;
  // Suite::Start() is tied to the suite's own desktop, while this test starts the same folder on
  // two of them.
  const auto start = [&](Desktop& desktop) { return desktop.Start({"env", "SUITE_QUICK=1", program / "Tavrix"}); };
  const auto has = [](const Desktop& desktop, const char* window) {
    return Desktop::WaitUntil([&] { return !desktop.FindWindow(window).IsRectEmpty(); });
  };

  fs::create_directories(program / "update/new");
  std::ofstream(program / "update/stand_in") << "left by an updater that was killed";
  const fs::path library = program / module;
  // Builds what an interrupted upgrade leaves: the good module renamed to ".bak", half a file in
  // its place and the list that names it.
  fs::rename(library, library.string() + ".bak");
  std::ofstream(library) << "half";
  std::ofstream(program / "model/upgrade.list") << "=" << library.string() << '\0';  // left by a killed launcher
  const pid_t first = start(desktops[0]);
  ASSERT_TRUE(has(desktops[0], "Velmora"));
  EXPECT_FALSE(fs::exists(program / "update"));
  const pid_t second = start(desktops[1]);
  ASSERT_TRUE(has(desktops[1], "Tavrix")) << "no message";
  // The result isn't needed here, since the next check waits for the same process and also looks
  // at its exit code.
  Desktop::WaitUntil([&] {
    desktops[1].PressKey("Return");
    return !Desktop::IsRunning(second);
  });
  EXPECT_EQ(Desktop::WaitForEnd(second), 0);
  EXPECT_TRUE(Desktop::IsRunning(first));

  // SIGKILL leaves the launcher no chance to clean up, so the start on the other desktop shows
  // that its hold on the folder doesn't outlive it.
  kill(first, SIGKILL);
  Desktop::WaitForEnd(first);
  start(desktops[1]);
  EXPECT_TRUE(has(desktops[1], "Velmora"));
}
