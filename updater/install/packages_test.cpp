/*
 * Runs whole updates on a small program folder and disturbs them: with bad packages, failing
 * writes and renamings, and kills. The fixture packs the archives once, `Reset` makes a new folder
 * with the old suite, and `Run` updates it. The tests then compare `ReadSuite` with an earlier
 * listing and run the launcher, whose output tells whether it is old or new. The failures are
 * steered by global state, `foreignFile` and `renamings`, which must be cleared before the next
 * undisturbed run.
 */
#include "updater/install/packages.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>

#include "model/model_list.h"
#include "platform/archive/testing/write_archive.h"
#include "platform/database/database.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/process/folder_lock.h"
#include "platform/testing/folder.h"
#include "platform/testing/other_user.h"
#include "platform/testing/renamings.h"
#include "platform/testing/writes.h"
#include "updater/install/finish.h"

using namespace pellor;
namespace fs = std::filesystem;

namespace {
// While it is empty, `link` passes every call on to the system.
std::string_view foreignFile;  // end of its path
}

// Replaces the system's function. Refuses `foreignFile`, as the system does with another user's file.
extern "C" int link(const char* file, const char* name) noexcept {
  if (!foreignFile.empty() && std::string_view(file).ends_with(foreignFile)) return errno = EPERM, -1;
  return linkat(AT_FDCWD, file, AT_FDCWD, name, 0);
}

namespace {

using Files = std::map<std::string, std::string>;

// The output shows which launcher ran, and whether an argument with a space arrived in one piece.
const std::string kOldProgram = "#!/bin/sh\necho old $1\n", kNewProgram = "#!/bin/sh\necho new $1\n";

// A small program folder, and an update for it.
struct Install : testing::Test {
  TestFolder packages;
  std::unique_ptr<TestFolder> program;
  CString suite, model, fault;
  CString modelVersion;       // the version that the model's package brings
  std::string list = "mine";  // of installed models

  // The package spells some names differently from the installed suite, such as SKIN and
  // ostrele.ini, and brings files with the text "theirs", which must never arrive.
  Install() {
    const TestFolder files;
    files.Write(L"suite\\Tavrix", kNewProgram);
    files.Write(L"suite\\libA.so", "new");
    files.Write(L"suite\\SKIN\\night\\A.png", "new");
    files.Write(L"suite\\fresh\\deep\\er\\b.png", "new");
    files.Write(L"suite\\ostrele.ini", "[Config]\nCurrentVersion=7\n");
    files.Write(L"suite\\phoneList.db", "theirs");
    files.Write(L"suite\\account.key", "theirs");
    files.Write(L"suite\\update\\old\\Tavrix", "theirs");
    files.Write(L"model\\norvane.dll", "new");
    suite = Pack(files / L"suite", L"suite.zip");
    model = Pack(files / L"model", L"model.zip");
    Reset();
  }

  CString Pack(const CString& folder, const wchar_t* name) {
    EXPECT_TRUE(WriteArchive(folder, packages / name));
    return packages / name;
  }

  // Starts again from version 1.0.0 in another folder, so that nothing of an earlier run remains.
  // The list of models comes from `list`, so a test can put a real database there.
  void Reset() {
    program = std::make_unique<TestFolder>();
    Write(L"Tavrix", kOldProgram);
    Write(L"libA.so", "old");
    Write(L"skin\\night\\a.png", "old");
    Write(L"model\\norvane\\norvane.dll", "old");
    Write(L"model\\norvane\\own.txt", "mine");
    Write(L"Ostrele.ini", "; mine\n[Config]\nCurrentVersion=1.0.0\nskin=1\n");
    Write(L"phoneList.db", list);
    Write(L"account.key", "mine");
    Write(L"notes.txt", "mine");
    fs::permissions(Path() / "Tavrix", fs::perms(0755));
    fs::copy(fs::path(PROGRAM_FOLDER) / "PellorStandIn", Path());
  }
  void Write(const wchar_t* name, const std::string& bytes) { program->Write(name, bytes); }
  fs::path Path() const { return ToMachinePath(program->GetPath()); }

  // Without entries both packages are installed. A fault of `PrepareUpdate` goes into `fault` as
  // well, so the tests have one place to look.
  bool Run(std::vector<PackageEntry> entries = {}) {
    if (entries.empty()) entries = {{suite, L""}, {model, L"norvane", modelVersion}};
    std::string faultyFile;
    fault.Empty();
    if (!PrepareUpdate(Path(), "Tavrix", faultyFile)) return fault = FromUtf8(faultyFile), false;
    return InstallPackages(
        {program->GetPath(), L"Tavrix", L"1.0.0", L"1.1.0", entries}, [](auto, auto) {}, fault);
  }

  // All files but those that the update keeps for itself.
  Files ReadSuite() const {
    // Folders are listed too, with empty content, so that even an empty folder left by a failed
    // update is noticed.
    Files files;
    for (const CString& name : program->GetNames()) {
      if (name.Find(L"update") != 0 && name.Find(L"model\\update") != 0 && name != L"suite.lock" &&
          name != L"PellorStandIn")
        files[ToUtf8(name)] = program->Read(name);
    }
    return files;
  }
  std::string Start() const { return GetOutput("'" + (Path() / "Tavrix").string() + "' 'a b'"); }
  // Both launchers run in the background at the same time; `wait` keeps the shell until both have
  // ended.
  std::string StartTwice() const {
    const std::string start = "'" + (Path() / "Tavrix").string() + "' 'a b' & ";
    return GetOutput(start + start + "wait");
  }
  static std::string GetOutput(const std::string& command) {
    std::string printed;
    FILE* output = popen(command.c_str(), "r");
    for (int character; (character = fgetc(output)) != EOF;) printed += static_cast<char>(character);
    pclose(output);
    return printed;
  }
};

TEST_F(Install, ReplacesFilesAndKeepsTheUsersOwn) {
  // A backup of an earlier update, which must make room for v1.0.0.
  Write(L"update_backup\\v0.9.0\\libA.so", "older");
  ASSERT_TRUE(Run()) << ToUtf8(fault);
  const Files expected = {{"Tavrix", kNewProgram},
                          {"libA.so", "new"},
                          {"skin", ""},
                          {"skin\\night", ""},
                          {"skin\\night\\a.png", "new"},
                          {"fresh", ""},
                          {"fresh\\deep", ""},
                          {"fresh\\deep\\er", ""},
                          {"fresh\\deep\\er\\b.png", "new"},
                          {"model", ""},
                          {"model\\norvane", ""},
                          {"model\\norvane\\norvane.dll", "new"},
                          {"model\\norvane\\own.txt", "mine"},
                          {"Ostrele.ini", "; mine\n[Config]\nCurrentVersion=1.1.0\nskin=1\n"},
                          {"phoneList.db", "mine"},
                          {"account.key", "mine"},
                          {"notes.txt", "mine"}};
  EXPECT_EQ(ReadSuite(), expected);
  EXPECT_EQ(Start(), "new a b\n");
  EXPECT_EQ(program->Read(L"update_backup\\v1.0.0\\skin\\night\\a.png"), "old");
  EXPECT_EQ(program->Read(L"update_backup\\v1.0.0\\Tavrix"), kOldProgram);
  EXPECT_FALSE(fs::exists(Path() / "update_backup/v0.9.0"));
  EXPECT_EQ(program->Read(L"model\\update_backup\\norvane\\norvane.dll"), "old");
  EXPECT_FALSE(fs::exists(Path() / "update"));

  // A second update, for one file only.
  const TestFolder files;
  files.Write(L"Pellor", "newer");
  ASSERT_TRUE(Run({{Pack(files.GetPath(), L"next.zip"), L""}}));
  EXPECT_EQ(program->Read(L"Pellor"), "newer");
  // The second package has no launcher, so the one from the first update must still run.
  EXPECT_EQ(Start(), "new a b\n");
}

// The old file cannot be linked here, but it must still be replaced and reach the backup folder.
TEST_F(Install, ReplacesAFileOfAnotherUser) {
  foreignFile = "/libA.so";
  EXPECT_TRUE(Run()) << ToUtf8(fault);
  foreignFile = {};
  EXPECT_EQ(program->Read(L"libA.so"), "new");
  EXPECT_EQ(program->Read(L"update_backup\\v1.0.0\\libA.so"), "old");
}

TEST_F(Install, AFaultChangesNothing) {
  std::string damaged, outside;
  ReadWholeFile(model, damaged);
  // The name has 11 characters, so 12 after its start is the second byte of the content.
  ++damaged[damaged.find("norvane.dll") + 12];  // the content follows the name
  {
    // `WriteArchive` packs a real folder, which cannot contain such a name, so the entry is
    // written by hand.
    ArchiveWriter writer(packages / L"outside.zip");
    writer.AddBytes(L"a/../../x", "x");
    writer.Finish();
  }
  const std::string standIn = program->Read(L"PellorStandIn");
  const auto packStandIn = [&](const std::string& bytes, const wchar_t* name) {
    const TestFolder files;
    files.Write(L"PellorStandIn", bytes);
    return Pack(files.GetPath(), name);
  };
  std::string holed = standIn;
  // The first 64 bytes stay, so the file still begins with the ELF mark and passes for a program
  // at first sight.
  std::fill_n(holed.begin() + 64, 4000, '\0');  // only its beginning and end are intact

  std::string needy = standIn;
  // Both names have 14 characters, so nothing else in the file moves.
  needy.replace(needy.find("libstdc++.so.6"), 14, "libstdc++.so.9");
  const TestFolder needyFiles;
  needyFiles.Write(L"program", needy);

  // A new library that needs a function which the old ones do not have.
  std::string unlucky;
  ASSERT_TRUE(ReadWholeFile(ToInnerPath(PROGRAM_FOLDER "/libquorle.so"), unlucky));
  const std::string symbol = "_Z6ToUtf8";
  ASSERT_NE(unlucky.find(symbol), unlucky.npos);
  unlucky.replace(unlucky.find(symbol), symbol.size(), "_Z6ToUtf9");
  const TestFolder unluckyFiles;
  unluckyFiles.Write(L"libquorle.so", unlucky);

  // `fault` need only be a part of the message. `prepare` changes the installed suite before it is
  // listed for the comparison. The empty file and the page in place of PellorStandIn are
  // recognized only because the installed file is a program.
  const struct {
    const char* what;
    CString package;
    const wchar_t* fault;
    std::function<void()> prepare;
  } cases[] = {
      {"an entry that leads out", packages / L"outside.zip", L"x"},
      {"a damaged byte", packages.Write(L"damaged.zip", damaged), L"norvane.dll"},
      {"a page", packages.Write(L"page.zip", "<html>"), L"page.zip"},
      {"a folder for a file", suite, L"libA.so",
       [&] { fs::remove(Path() / "libA.so"), fs::create_directory(Path() / "libA.so"); }},
      {"a file for a folder", suite, L"fresh", [&] { Write(L"fresh", "mine"); }},
      {"a program that is cut", packStandIn(standIn.substr(0, standIn.size() - 100), L"cut.zip"), L"PellorStandIn"},
      {"an empty one", packStandIn("", L"empty.zip"), L"PellorStandIn"},
      {"a page in its place", packStandIn("<html>", L"html.zip"), L"PellorStandIn"},
      {"one with a hole", packStandIn(holed, L"holed.zip"), L"PellorStandIn"},
      {"a library that nobody has", Pack(needyFiles.GetPath(), L"needy.zip"), L"libstdc++.so.9"},
      {"a symbol that the old library lacks", Pack(unluckyFiles.GetPath(), L"unlucky.zip"),
       L"undefined symbol: _Z6ToUtf9",
       [&] { fs::create_symlink(PROGRAM_FOLDER "/libplatform.so", Path() / "libplatform.so"); }},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Reset();
    if (c.prepare) c.prepare();
    const Files before = ReadSuite();
    EXPECT_FALSE(Run({{c.package, L""}}));
    EXPECT_GE(fault.Find(c.fault), 0) << ToUtf8(fault);
    EXPECT_TRUE(fault.Find(L'\\') < 0 && fault.Find(L"update/") < 0) << "known to nobody: " << ToUtf8(fault);
    EXPECT_EQ(ReadSuite(), before);
    EXPECT_FALSE(fs::exists(Path() / "update"));
    EXPECT_EQ(Start(), "old a b\n");
  }
}

// Such as the library for web pages, where the web engine is not installed.
TEST_F(Install, IgnoresWhatDoesNotLoadToday) {
  std::string needy = program->Read(L"PellorStandIn");
  needy.replace(needy.find("libstdc++.so.6"), 14, "libstdc++.so.9");
  const TestFolder files;
  files.Write(L"libweb.so", needy);
  const CString package = Pack(files.GetPath(), L"web.zip");
  // Nothing is installed under this name yet, so the missing library stops the update. Once the
  // same file is installed, the fault is an old one and is ignored.
  EXPECT_FALSE(Run({{package, L""}}));
  Write(L"libweb.so", needy);
  EXPECT_TRUE(Run({{package, L""}})) << ToUtf8(fault);
}

TEST_F(Install, AnInstalledModelThatDoesNotFitStopsIt) {
  const auto link = [&](const char* target, const char* name) { fs::create_symlink(target, Path() / name); };
  link(PROGRAM_FOLDER "/libplatform.so", "libplatform.so");
  fs::remove(Path() / "model/norvane/norvane.dll");
  link(PROGRAM_FOLDER "/libquorle.so", "model/norvane/norvane.dll");  // it needs libplatform.so

  Dl_info other;  // replaces libplatform.so with a library that has other functions
  // Asks the loader which file defines this function, to get a real library that lacks what the
  // model needs.
  ASSERT_TRUE(dladdr(dlsym(RTLD_DEFAULT, "sqlite3_libversion"), &other));
  std::string bytes;
  ReadWholeFile(ToInnerPath(other.dli_fname), bytes);
  const TestFolder files, none;
  files.Write(L"libplatform.so", bytes);
  const CString package = Pack(files.GetPath(), L"platform.zip");
  // The empty package names norvane without bringing a library, so the installed one is checked
  // against the new libplatform.so. The second run does not name the model; it is not checked, and
  // the same package is accepted.
  EXPECT_FALSE(Run({{package, L""}, {Pack(none.GetPath(), L"none.zip"), L"norvane"}}));
  EXPECT_GE(fault.Find(L"norvane.dll"), 0) << ToUtf8(fault);
  EXPECT_TRUE(Run({{package, L""}})) << ToUtf8(fault);
}

TEST_F(Install, AFullDiskChangesNothing) {
  const Files before = ReadSuite();
  int n = 0;
  // Each round begins to fail at a later write, until the update succeeds. No `Reset` is needed
  // between rounds, since a failed one must leave the folder as it was.
  for (bool installed = false; !installed;) {
    ASSERT_LT(++n, 100);
    FailFromWrite(n);
    installed = Run();
    FailFromWrite(0);
    if (installed) break;
    EXPECT_EQ(ReadSuite(), before) << n;
    EXPECT_FALSE(fs::exists(Path() / "update")) << n;
  }
  // Shows that several different writes were hit, and not just the first.
  EXPECT_GT(n, 5);
}

TEST_F(Install, AFailedRenamingUndoesTheUpdate) {
  const Files before = ReadSuite();
  int n = 0, failed = 0;
  for (; n < 100; ++n) {
    renamings = {.fails = n + 1};
    const bool installed = Run();
    // If renaming n + 1 was not reached, each one has had its turn and the loop can end.
    const bool reached = renamings.done > n;
    renamings = {};
    if (!reached) break;
    if (installed) {  // only a backup has failed; the suite is new
      Reset();
      continue;
    }
    ++failed;
    EXPECT_FALSE(fault.IsEmpty()) << n;
    ASSERT_EQ(ReadSuite(), before) << n;
    EXPECT_FALSE(fs::exists(Path() / "update")) << n;
  }
  EXPECT_GT(failed, 10);
}

// Kills the updater at each renaming; in later rounds while it undoes a failed update.
struct UpdateKills : Install {
  // Uses a real database, so that the versions in it are tested too. It is closed before its bytes
  // are read into `list`, from which `Reset` writes it into each new folder.
  UpdateKills() {
    fs::copy(PROGRAM_FOLDER "/phoneList.db", Path(), fs::copy_options::overwrite_existing);
    EXPECT_TRUE(CModelListTable(*program / L"phoneList.db").InsertModel({L"norvane", L"1.0.0", L"1.0.0"}));
    CDbSQLite::Close();
    list = program->Read(L"phoneList.db");
    modelVersion = L"1.0.9";
    Reset();
  }
  CString GetVersion() const {
    CModelInfor info;
    CModelListTable(*program / L"phoneList.db").GetModelInfo(L"norvane", info);
    CDbSQLite::Close();
    return info.version + L" " + info.productVersion;
  }

  // False when the updater has finished before it was killed.
  bool RunAndKill(int fails, int kills) {
    // A separate process can be killed without ending the test. `_exit` skips destructors and exit
    // handlers, because the objects copied by fork() still belong to the parent.
    const pid_t updater = fork();
    if (updater == 0) {
      renamings = {.fails = fails, .kills = kills};
      FolderLock lock;
      lock.Take(Path(), FolderUse::kUpdate);
      Run();
      _exit(0);
    }
    int status = 0;
    waitpid(updater, &status, 0);
    return WIFSIGNALED(status);
  }
};

TEST_F(UpdateKills, TheNextStartIsWhollyOldOrWhollyNew) {
  const Files old = ReadSuite();
  renamings = {.watched = "/update/stand_in"};  // with this renaming the update takes effect
  ASSERT_TRUE(Run());
  const int begun = renamings.seen;
  const Files fresh = ReadSuite();
  EXPECT_EQ(GetVersion(), L"1.0.9 1.0.9");
  std::map<std::string, int> ends;
  int finished = 0;  // finished or undone by the stand-in
  // With 0 nothing fails. The other values fail the first or the fourth renaming after the update
  // took effect, so that undoing starts from different states. If `begun` were 9, these would be
  // renamings 10 and 13, and the kills would start at 11 and 14; earlier kills would only repeat
  // the round without a failure.
  for (const int fails : {0, begun + 1, begun + 4}) {
    for (int n = fails + 1;; ++n) {
      ASSERT_LT(n, 100);
      Reset();
      if (!RunAndKill(fails, n)) break;
      // Must be asked before the launcher starts, because the start finishes or undoes the update.
      const bool hasBegun = HasBegun(Path(), "Tavrix");
      const std::string both = StartTwice(), printed = both.substr(0, both.size() / 2);
      // Two starts at once meet the same unfinished update. Both must run the same launcher, so
      // the two halves of the output are equal.
      ASSERT_EQ(both, printed + printed) << fails << " " << n;
      ASSERT_TRUE(printed == "old a b\n" || printed == "new a b\n") << fails << " " << n << printed;
      ASSERT_EQ(ReadSuite(), printed == "old a b\n" ? old : fresh) << fails << " " << n;
      ++ends[printed];
      if (hasBegun) {
        ++finished;
        ASSERT_FALSE(fs::exists(Path() / "update")) << fails << " " << n;
        const bool isNew = printed == "new a b\n";
        // A missing file reads as empty: an undone update must leave no backup.
        ASSERT_EQ(program->Read(L"update_backup\\v1.0.0\\Tavrix"), isNew ? kOldProgram : "") << fails << " " << n;
        ASSERT_EQ(program->Read(L"model\\update_backup\\norvane\\norvane.dll"), isNew ? "old" : "") << n;
      }
      if (n % 4 == 0) {
        ASSERT_TRUE(Run()) << fails << " " << n;  // the files of the killed update do not disturb the next one
        ASSERT_EQ(ReadSuite(), fresh);
      }
    }
  }
  // The kills must have led to both ends, or one of them was hardly tested.
  EXPECT_GT(ends["old a b\n"], 5);
  EXPECT_GT(ends["new a b\n"], 5);
  EXPECT_GT(finished, 10);
}

TEST_F(UpdateKills, AfterARunAsRootTheUserCanGoOn) {
  if (!GiveToOtherUser(packages.GetPath())) GTEST_SKIP() << "only root can become another user";
  bool isKilled = true;
  // Tries the renamings 1, 4, 7 and so on. The first run that ends by itself is still checked,
  // then the loop stops.
  for (int n = 1; isKilled; n += 3) {
    Reset();
    // The folder belongs to the other user, but the updater runs as root. Files that it leaves
    // behind must not keep that user from starting the suite or updating it again.
    GiveToOtherUser(program->GetPath());
    isKilled = RunAndKill(0, n);
    RunAsOtherUser([&] {
      Start();  // may finish or undo the killed update
      EXPECT_TRUE(Run()) << n << ToUtf8(fault);
    });
  }
}

// Kills the real updater at different moments between its last request and its end.
TEST_F(UpdateKills, TheRealUpdaterMayEndAtAnyMoment) {
  using Clock = std::chrono::steady_clock;
  packages.Write(L"manifest.xml",
                 R"(<Suite version="1.1.0"><package url="{address}/suite.zip#sha256={sha256:suite.zip}"/>
    <module model="*" url="{address}/model.zip#sha256={sha256:model.zip}"/></Suite>)");
  StandInServer server(packages.GetPath());
  const std::string address = ToUtf8(server.GetAddress()) + "/manifest.xml", updater = PROGRAM_FOLDER "/Pellor";
  const auto start = [&] {
    const size_t before = server.GetRequests().size();
    // Read before fork(): the new process must not allocate, since a thread of the server may hold the lock.
    const std::string folder = Path();
    const pid_t process = fork();
    if (process == 0) {
      prctl(PR_SET_PDEATHSIG, SIGKILL);  // never outlives the test
      execl(updater.c_str(), "Pellor", "-app", "Tavrix", "-ver", "1.0.0", "-url", address.c_str(), "-d", folder.c_str(),
            "-dll", "norvane\t", nullptr);
      _exit(1);
    }
    // Waits at most 30 seconds for three more requests: the manifest and the two archives. Only
    // then do the moments for the kill begin.
    for (int i = 0; i < 3000 && server.GetRequests().size() < before + 3; ++i) usleep(10'000);
    return process;
  };
  const auto end = [](pid_t process) {
    // A process that has already ended keeps its number until `waitpid`, so the signal cannot hit
    // another one.
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
  };

  const Files old = ReadSuite();
  pid_t process = start();
  const auto begin = Clock::now();
  // Looks at two paths only: a listing would fail while files move.
  const auto isDone = [&] { return !fs::exists(Path() / "update") && program->Read(L"Tavrix") == kNewProgram; };
  // Both conditions are needed: update/ is also absent before the work begins, and the new
  // launcher can be there before the folder is removed.
  for (int i = 0; i < 30000 && !isDone(); ++i) usleep(1000);
  const auto whole = Clock::now() - begin;
  end(process);
  const Files fresh = ReadSuite();
  ASSERT_EQ(fresh.at("Tavrix"), kNewProgram);

  constexpr int kMoments = 20;
  for (int i = 0; i < kMoments; ++i) {
    Reset();
    process = start();
    // Spreads the 20 kills evenly over the time that the undisturbed run took: i = 0 kills at
    // once, i = 19 after the whole time.
    std::this_thread::sleep_for(whole * i / (kMoments - 1));
    end(process);
    const std::string printed = Start();
    ASSERT_TRUE(printed == "old a b\n" || printed == "new a b\n") << i << printed;
    ASSERT_EQ(ReadSuite(), printed == "old a b\n" ? old : fresh) << i;
  }
}

}  // namespace
