#include <gtest/gtest.h>
#include <signal.h>

#include <filesystem>
#include <fstream>

#include "platform/files/path.h"
#include "platform/testing/desktop.h"
#include "platform/testing/folder.h"

namespace fs = std::filesystem;

// The launcher itself, when something in the program folder is missing or damaged.
TEST(Launcher, SaysWhatIsWrongAtItsStart) {
  const std::string config = "skin/skin-Tavrix/config.xml", module = "model/morvane/morvane.dll";
  const struct {
    std::string file, content;  // what stands in its place; nothing when it is missing
    bool message, opens;
  } cases[] = {
      {config, "", true, false},          {config, "<style><window", false, false},
      {module, "", true, true},           {module, "no library", true, true},
      {"phoneList.db", "", true, true},   {"phoneList.db", "no database", true, true},
      {"themeList.xml", "", false, true}, {"resourceDll.dll", "", false, true},
      {"Ostrele.ini", "", false, true},   {"suite.lock/x", "nobody can write into a folder", true, false},
  };
  Desktop desktop;
  desktop.StartWindowManager();
  for (const auto& c : cases) {
    SCOPED_TRACE(c.file + " " + c.content);
    const TestFolder folder;
    const fs::path program = ToMachinePath(folder.GetPath()) + "/program";
    fs::copy(PROGRAM_FOLDER, program, fs::copy_options::recursive);
    fs::remove(program / "suite.lock");  // is there when somebody has started the suite in the build's folder
    fs::remove(program / c.file);
    fs::create_directories((program / c.file).parent_path());
    if (!c.content.empty()) std::ofstream(program / c.file) << c.content;

    const pid_t launcher =
        desktop.Start({"env", "SUITE_QUICK=1", "sh", "-c", "exec \"$0\" 2> \"$0.errors\"", program / "Tavrix"});
    const auto box = [&] { return !desktop.FindWindow("Tavrix").IsRectEmpty(); };
    const auto window = [&] { return !desktop.FindWindow("Velmora").IsRectEmpty(); };
    if (c.message) {
      ASSERT_TRUE(Desktop::WaitUntil(box));
      EXPECT_TRUE(Desktop::WaitUntil([&] {
        desktop.PressKey("Return");
        return window() || !Desktop::IsRunning(launcher);
      }));
    }
    if (c.opens) {
      ASSERT_TRUE(Desktop::WaitUntil(window));
      EXPECT_FALSE(box());
      const CRect frame = desktop.FindWindow("Velmora");
      EXPECT_EQ(frame.Size(), CSize(1031, 760));
      // The close button works without its picture, too.
      c.file == "resourceDll.dll" ? desktop.Click({frame.right - 25, frame.top + 13}) : desktop.PressKey("alt+F4");
    }
    EXPECT_EQ(Desktop::WaitForEnd(launcher), 0);
    std::ifstream errors(program / "Tavrix.errors");
    const std::string said((std::istreambuf_iterator<char>(errors)), {});
    EXPECT_EQ(said.find(config) != said.npos, c.file == config && !c.message) << said;
    const bool made = c.content.empty() && fs::exists(program / c.file);
    EXPECT_EQ(made, c.file == "Ostrele.ini");  // the choice of a skin is kept there
  }
}

// One from another display would empty the working folders of the first.
TEST(Launcher, RunsOnceInItsProgramFolder) {
  Desktop desktops[2];
  for (Desktop& desktop : desktops) desktop.StartWindowManager();
  const TestFolder folder;
  const fs::path program = ToMachinePath(folder.GetPath()) + "/program";
  fs::copy(PROGRAM_FOLDER, program, fs::copy_options::recursive);
  const auto start = [&](Desktop& desktop) { return desktop.Start({"env", "SUITE_QUICK=1", program / "Tavrix"}); };
  const auto has = [](const Desktop& desktop, const char* window) {
    return Desktop::WaitUntil([&] { return !desktop.FindWindow(window).IsRectEmpty(); });
  };

  fs::create_directories(program / "update/new");
  std::ofstream(program / "update/stand_in") << "left by an updater that was killed";
  const fs::path module = program / "model/morvane/morvane.dll";
  fs::rename(module, module.string() + ".bak");
  std::ofstream(module) << "half";
  std::ofstream(program / "model/upgrade.list") << "=" << module.string() << '\0';  // left by a launcher that was
  const pid_t first = start(desktops[0]);
  ASSERT_TRUE(has(desktops[0], "Velmora"));
  EXPECT_FALSE(fs::exists(program / "update"));
  const pid_t second = start(desktops[1]);
  ASSERT_TRUE(has(desktops[1], "Tavrix")) << "no message";
  Desktop::WaitUntil([&] {
    desktops[1].PressKey("Return");
    return !Desktop::IsRunning(second);
  });
  EXPECT_EQ(Desktop::WaitForEnd(second), 0);
  EXPECT_TRUE(Desktop::IsRunning(first));

  kill(first, SIGKILL);
  Desktop::WaitForEnd(first);
  start(desktops[1]);
  EXPECT_TRUE(has(desktops[1], "Velmora"));
}
