/*
 * Runs real child processes, with small shell scripts in place of the desktop's tool and of other
 * programs. Failures arrive through the mailbox, so the tests pump messages until the expected
 * effect shows, and restore PATH after changing it.
 */
#include "platform/process/process.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/files/path.h"
#include "platform/testing/browser.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"

// The exit code of the desktop's tool shows whether there is a program for the document.
TEST(Process, ReportsADocumentThatNoProgramOpens) {
  const TestFolder folder;
  const std::string path = std::getenv("PATH"), tool = ToMachinePath(folder / L"xdg-open");
  const struct {
    const char *what, *script;
    bool fails;
  } cases[] = {{"opened", "#!/bin/sh\ntest -f \"$1\"\n", false},
               {"no browser", "#!/bin/sh\nexit 3\n", true},
               {"no tool", nullptr, true}};
  // The first script succeeds only if its argument names an existing file, so this also tests that
  // a path outside ASCII arrives whole.
  const CString page = folder.Write(L"页.html", "x");
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    folder.Write(L"xdg-open", c.script ? c.script : "");
    chmod(tool.c_str(), c.script ? 0700 : 0600);
    // Our folder comes first, so that its xdg-open wins over an installed one. Without a script it
    // is the whole PATH, and the file there is not executable, so no tool can start.
    setenv("PATH", (ToMachinePath(folder.GetPath()) + (c.script ? ":" + path : "")).c_str(), 1);
    bool failed = false;
    OpenDocument(page, [&] { failed = true; });
    setenv("PATH", path.c_str(), 1);
    // A failure ends the wait early. Success has no signal, so there we give a wrong failure 500
    // to show up.
    EXPECT_EQ(PumpUntil([&] { return failed; }, c.fails ? kPatience : 500), c.fails);
  }
}

TEST(Process, OpensWebAddressesOnly) {
  const TestBrowser browser;
  int failed = 0;
  for (const wchar_t* address : {L"", L"file:///etc/passwd", L"/etc/passwd", L"javascript:alert(1)"})
    OpenWebAddress(address, [&] { ++failed; });
  EXPECT_TRUE(PumpUntil([&] { return failed == 4; }));
  OpenWebAddress(L"https://example.com/注册?a=1&b=2", [&] { ++failed; });
  EXPECT_TRUE(PumpUntil([&] { return browser.GetAddresses() == "https://example.com/注册?a=1&b=2\n"; }));
  // Still the four refusals from above: the valid address added none.
  EXPECT_EQ(failed, 4);
}

TEST(Process, StartsProgramsWithAListOfArguments) {
  const TestFolder folder;
  // Written under another name and then moved, so the loop below never reads half a text. The bar
  // after each argument makes the empty one visible.
  const CString program = folder.Write(L"a b.sh", "#!/bin/sh\nprintf '%s|' \"$PWD\" \"$@\" >part\nmv part said\n");
  EXPECT_FALSE(StartProgram(program, {}, folder.GetPath()));  // the file is not executable
  chmod(ToMachinePath(program).c_str(), 0700);
  ASSERT_TRUE(StartProgram(program, {L"-d", L"C:\\我的 \"x\" $HOME", L"", L"a\tb"}, folder.GetPath()));
  EXPECT_TRUE(PumpUntil([&] { return !folder.Read(L"said").empty(); }));
  EXPECT_EQ(folder.Read(L"said"), ToMachinePath(folder.GetPath()) + "|-d|C:\\我的 \"x\" $HOME||a\tb|");
}

TEST(Process, ReturnsWhatAToolPrints) {
  const TestFolder folder;
  // The exit code of 1 does not matter, and what goes to the error output is returned, too.
  EXPECT_EQ(RunTool("sh", {"-c", "echo $A; pwd; echo x >&2; exit 1"}, folder.GetPath(), {"A=1=2"}),
            "1=2\n" + ToMachinePath(folder.GetPath()) + "\nx\n");
  EXPECT_EQ(RunTool("no-such-tool", {}, folder.GetPath()), "");
}
