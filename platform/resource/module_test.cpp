/*
 * Exercises loading, use and release of libraries and bare resource files, checking handles,
 * texts, error codes and what stays mapped. The fixture copies a chosen build to one fixed path,
 * so successive loads meet different contents under the same name. Tests that watch for unloading
 * pass a counter to the module's Greet; its DllMain raises that counter on detach. The dynamic
 * linker is then asked independently whether the code has left memory.
 */
#include "platform/resource/module.h"

#include <dlfcn.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/classes/wnd.h"
#include "platform/files/path.h"
#include "platform/resource/resource.h"
#include "platform/testing/driver.h"

namespace fs = std::filesystem;

namespace {

using Greet = CString (*)(CString name, int* detaches);

// The link leads to the running test program, so the builds beside it are found whatever the
// working directory is.
const fs::path builds = fs::read_symlink("/proc/self/exe").parent_path();

// The file from which modules are loaded; it is replaced between two loads.
class Modules : public testing::Test {
 protected:
  // Members are initialized before this body runs, so folder_ already has its value here.
  Modules() { fs::create_directories(folder_); }
  ~Modules() override { fs::remove_all(folder_); }

  HMODULE Load(const std::string& build) {
    fs::copy_file(builds / build, file_, fs::copy_options::overwrite_existing);
    return LoadLibrary(ToInnerPath(file_.string()));
  }
  void Write(const std::string& content) { std::ofstream(file_) << content; }
  bool IsInMemory() const {
    // RTLD_NOLOAD maps nothing new, but on a hit it adds a reference. The dlclose gives that back;
    // otherwise this check would itself keep the library in memory.
    void* const library = dlopen(file_.c_str(), RTLD_LAZY | RTLD_NOLOAD);
    if (library) dlclose(library);
    return library != nullptr;
  }

  // The process number keeps test processes that run at the same time apart. It must be declared
  // before file_, which is built from it.
  const fs::path folder_ = fs::temp_directory_path() / ("模块 " + std::to_string(getpid()));
  const fs::path file_ = folder_ / "morvane.dll";
};

}  // namespace

TEST_F(Modules, AreReallyUnloadedAndLoadedAfresh) {
  int detaches = 0;
  for (int round = 0; round < 10; ++round) {
    // Alternates 1, 2, 1, 2, so code left over from the round before would answer with the wrong
    // version.
    const int version = 1 + round % 2;
    const HMODULE module = Load("module" + std::to_string(version) + ".dll");
    ASSERT_TRUE(module) << ToUtf8(GetModuleError());
    EXPECT_EQ(GetModuleFileName(module), ToInnerPath(file_.string()));

    const auto greet = reinterpret_cast<Greet>(GetProcAddress(module, "Greet"));
    ASSERT_TRUE(greet);
    EXPECT_EQ(GetModuleOfAddress(reinterpret_cast<void*>(greet)), module);
    CString expected;
    // "call 1" in every round shows that the module's static counter starts afresh; a library that
    // stayed mapped would go on counting.
    expected.Format(L"静, call 1 of version %d", version);
    EXPECT_EQ(greet(L"静", &detaches), expected);

    CString text;
    EXPECT_TRUE(text.LoadString(8286)) << "the texts of other libraries are found too";
    EXPECT_EQ(text, L"ririv");

    EXPECT_TRUE(FreeLibrary(module));
    // Greet stored the address of `detaches` in the module, whose DllMain adds one on detach: 1
    // after round 0, 10 after the last.
    EXPECT_EQ(detaches, round + 1);
    EXPECT_FALSE(IsInMemory());
    EXPECT_FALSE(text.LoadString(8286));
    // The handle is no longer loaded, so a surplus free must report failure.
    EXPECT_FALSE(FreeLibrary(module));
  }
}

// The objects of a module are destroyed before its code is unloaded.
TEST_F(Modules, BringWindows) {
  CWnd frame;
  frame.CreateEx(0, nullptr, L"", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
  for (int round = 0; round < 10; ++round) {
    const int version = 1 + round % 2;
    const HMODULE module = Load("module" + std::to_string(version) + ".dll");
    ASSERT_TRUE(module);
    CWnd* page = reinterpret_cast<CWnd* (*)(CWnd*)>(GetProcAddress(module, "OpenPage"))(&frame);
    EXPECT_EQ(frame.GetDlgItem(1), page);
    // The chain of runtime classes leads from the module's own class to CWnd in the platform, so
    // it must hold across libraries.
    EXPECT_TRUE(page->IsKindOf(RUNTIME_CLASS(CWnd)));
    EXPECT_FALSE(page->IsKindOf(RUNTIME_CLASS(CFrameWnd)));
    // The page's handler returns ten times the value plus its version: 5 gives 51 or 52.
    EXPECT_EQ(page->SendMessage(WM_USER, 5), 50 + version);
    PumpMessages();
    reinterpret_cast<void (*)(CWnd*)>(GetProcAddress(module, "ClosePage"))(page);
    EXPECT_TRUE(FreeLibrary(module));
    EXPECT_FALSE(IsInMemory());
    // Pumps once more with the code gone, to show that no message still needs it.
    PumpMessages();
  }
}

TEST_F(Modules, StayUntilTheLastOneFreesThem) {
  int detaches = 0;
  const HMODULE module = Load("module1.dll");
  // A second load of the same path returns the same handle and counts as another load, so two
  // frees are needed.
  ASSERT_EQ(LoadLibrary(ToInnerPath(file_.string())), module);
  // Called only to hand over the counter; the greeting is ignored.
  reinterpret_cast<Greet>(GetProcAddress(module, "Greet"))(L"", &detaches);
  FreeLibrary(module);
  EXPECT_EQ(detaches, 0);
  EXPECT_TRUE(GetProcAddress(module, "Greet"));
  FreeLibrary(module);
  EXPECT_EQ(detaches, 1);
}

TEST_F(Modules, BareResourceFilesStayToo) {
  const HMODULE skin = Load("module1.res");
  ASSERT_TRUE(skin);
  EXPECT_EQ(LoadLibrary(ToInnerPath(file_.string())), skin);
  CString text;
  FreeLibrary(skin);
  // One load is still left after the first free, so the text can be read until the second.
  EXPECT_TRUE(text.LoadString(skin, 8286));
  FreeLibrary(skin);
  EXPECT_FALSE(text.LoadString(skin, 8286));
}

TEST_F(Modules, OnlyTheirOwnFunctionsAreFound) {
  const HMODULE module = Load("module1.dll");
  EXPECT_FALSE(GetProcAddress(module, "OnMenuHelp"));
  // fopen belongs to the C library. A plain dlsym on the handle would also search the module's
  // dependencies, so this result has to be ruled out.
  EXPECT_FALSE(GetProcAddress(module, "fopen"));
  EXPECT_EQ(GetLastError(), ERROR_PROC_NOT_FOUND);
  FreeLibrary(module);
}

TEST_F(Modules, FailuresHaveACodeAndAReason) {
  // Nothing has been copied to the path yet, so the file is missing.
  EXPECT_FALSE(LoadLibrary(ToInnerPath(file_.string())));
  EXPECT_EQ(GetLastError(), ERROR_MOD_NOT_FOUND);
  EXPECT_FALSE(GetModuleError().IsEmpty());
  fs::create_symlink(file_, file_);  // a link to itself: not even root can open it
  EXPECT_FALSE(LoadLibrary(ToInnerPath(file_.string())));
  EXPECT_EQ(GetLastError(), ERROR_MOD_NOT_FOUND);
  fs::remove(file_);

  std::ifstream file(builds / "module1.dll", std::ios::binary);
  // The extra parentheses keep this from being parsed as a function declaration.
  const std::string whole((std::istreambuf_iterator<char>(file)), {});
  for (const std::string& content : {std::string(), std::string("not a library"), whole.substr(0, whole.size() / 2)}) {
    Write(content);
    EXPECT_FALSE(LoadLibrary(ToInnerPath(file_.string())));
    EXPECT_EQ(GetLastError(), ERROR_BAD_EXE_FORMAT) << content.size();
  }
  fs::remove(file_);

  // With VERSION 0, DllMain returns FALSE on attach; the load must fail and leave nothing mapped.
  EXPECT_FALSE(Load("module0.dll"));
  EXPECT_EQ(GetLastError(), ERROR_DLL_INIT_FAILED);
  EXPECT_FALSE(IsInMemory());
}

TEST_F(Modules, BareResourceFile) {
  const HMODULE skin = Load("module1.res");
  ASSERT_TRUE(skin) << ToUtf8(GetModuleError());
  CString text;
  EXPECT_TRUE(text.LoadString(skin, 8286));

  AfxSetResourceHandle(skin);
  // Names no module, so this succeeds through the handle set just before.
  EXPECT_TRUE(text.LoadString(8286));
  FreeLibrary(skin);
  EXPECT_EQ(AfxGetResourceHandle(), GetModuleHandle(nullptr)) << "a freed module is current no longer";
  EXPECT_FALSE(text.LoadString(8286));
}
