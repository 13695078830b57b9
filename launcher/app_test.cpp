#include <gtest/gtest.h>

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
      {config, "", true, false},
      {module, "", true, false},
      {module, "no library", true, false},
      {"phoneList.db", "", true, true},
      {"phoneList.db", "no database", true, true},
      {"themeList.xml", "", false, true},
      {"resourceDll.dll", "", false, true},
      {"Ostrele.ini", "", false, true},
  };
  Desktop desktop;
  desktop.StartWindowManager();
  for (const auto& c : cases) {
    SCOPED_TRACE(c.file + " " + c.content);
    const TestFolder folder;
    const fs::path program = ToMachinePath(folder.GetPath()) + "/program";
    fs::copy(PROGRAM_FOLDER, program, fs::copy_options::recursive);
    fs::remove(program / c.file);
    if (!c.content.empty()) std::ofstream(program / c.file) << c.content;

    const pid_t launcher = desktop.Start({"env", "SUITE_QUICK=1", program / "Tavrix"});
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
      EXPECT_EQ(desktop.FindWindow("Velmora").Size(), CSize(1031, 760));
      desktop.PressKey("alt+F4");
    }
    EXPECT_EQ(Desktop::WaitForEnd(launcher), 0);
    const bool made = c.content.empty() && fs::exists(program / c.file);
    EXPECT_EQ(made, c.file == "Ostrele.ini");  // the choice of a skin is kept there
  }
}
