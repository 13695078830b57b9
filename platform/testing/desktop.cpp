#include "platform/testing/desktop.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <thread>

#include "platform/base/bytes.h"
#include "platform/picture/codec.h"

// The options of the sanitizers, from leaks.cpp: programs that are started here get the same.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_options();
extern "C" const char* __asan_default_options();

namespace {

// Starts a program; `output` gets what it prints.
pid_t Spawn(const std::vector<std::string>& command, int output = -1) {
  std::vector<char*> arguments;
  for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
  arguments.push_back(nullptr);
  const pid_t child = fork();
  if (child != 0) return child;
  prctl(PR_SET_PDEATHSIG, SIGKILL);  // never outlives the test
  if (output >= 0) dup2(output, STDOUT_FILENO);
  execvp(arguments[0], arguments.data());
  _exit(127);
}

// Starts a program and reads what it prints: up to its end, or the first line only.
std::pair<pid_t, std::string> SpawnAndRead(const std::vector<std::string>& command, bool first_line) {
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
  const pid_t program = Spawn(command, ends[1]);
  close(ends[1]);
  std::string text;
  for (char character; read(ends[0], &character, 1) == 1 && !(first_line && character == '\n');) text += character;
  close(ends[0]);
  return {program, text};
}

std::string Number(int number) {
  return std::to_string(number);
}

}  // namespace

Desktop::Desktop(CSize size) {
  static int count = 0;
  const int number = getpid() + 25000 * count++;
  folder_ = std::filesystem::temp_directory_path() / ("desktop-" + Number(number));
  std::filesystem::create_directories(folder_);
  std::ofstream(folder_ + "/leaks") << __lsan_default_suppressions();
  const std::string screen = Number(size.cx) + "x" + Number(size.cy) + "x24";
  // A number of our own, since two servers that look for a free one at once may find the same.
  display_ = ":" + Number(100 + number % 50000);
  const auto [server, ready] = SpawnAndRead(
      {"Xvfb", display_, "-displayfd", "1", "-screen", "0", screen, "-fbdir", folder_, "-nolisten", "tcp"}, true);
  if (ready.empty()) throw std::runtime_error("Xvfb does not start");
  programs_.push_back(server);
}

void Desktop::StartWindowManager() {
  // openbox runs this command when it is ready; a window that opens earlier would never be shown.
  const std::string ready = folder_ + "/managed";
  Start({"openbox", "--startup", "touch '" + ready + "'"});
  if (!WaitUntil([&] { return std::filesystem::exists(ready); })) throw std::runtime_error("openbox does not start");
}

Desktop::~Desktop() {
  for (auto program = programs_.rbegin(); program != programs_.rend(); ++program) {
    if (!IsRunning(*program)) continue;
    const bool isServer = *program == programs_.front();
    kill(*program, isServer ? SIGTERM : SIGKILL);  // SIGTERM lets the server remove its socket
    waitpid(*program, nullptr, 0);
  }
  std::filesystem::remove_all(folder_);
}

pid_t Desktop::Start(const std::vector<std::string>& command) {
  const std::string leaks =
      "LSAN_OPTIONS=" + std::string(__lsan_default_options()) + ":suppressions='" + folder_ + "/leaks'";
  const std::string addresses = "ASAN_OPTIONS=" + std::string(__asan_default_options());
  std::vector<std::string> here = {"env", "-u", "QT_QPA_PLATFORM", "-u", "WAYLAND_DISPLAY"};
  here.insert(here.end(), {"-u", "QT_FONT_DPI", "-u", "QT_SCALE_FACTOR"});
  // Without OpenGL: its driver is unloaded before the check for leaks, which would blame the program for the driver's
  // memory.
  here.insert(here.end(), {"LANG=C.UTF-8", "DISPLAY=" + display_, "QT_XCB_GL_INTEGRATION=none", leaks, addresses});
  here.insert(here.end(), command.begin(), command.end());
  return programs_.emplace_back(Spawn(here));
}

bool Desktop::IsRunning(pid_t program) {
  siginfo_t ended{};
  return waitid(P_PID, static_cast<id_t>(program), &ended, WEXITED | WNOHANG | WNOWAIT) == 0 && ended.si_pid == 0;
}

int Desktop::WaitForEnd(pid_t program, int milliseconds) {
  siginfo_t ended{};
  if (!WaitUntil([&] { return !IsRunning(program); }, milliseconds)) return -1;
  waitid(P_PID, static_cast<id_t>(program), &ended, WEXITED | WNOWAIT);
  return ended.si_code == CLD_EXITED ? ended.si_status : -1;
}

bool Desktop::WaitUntil(const std::function<bool()>& condition, int milliseconds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(milliseconds);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
  return true;
}

std::string Desktop::Tool(std::vector<std::string> command) const {
  command.insert(command.begin(), "xdotool");
  return Run(std::move(command));
}

std::string Desktop::Run(std::vector<std::string> command) const {
  command.insert(command.begin(), {"env", "LANG=C.UTF-8", "DISPLAY=" + display_});
  const auto [tool, text] = SpawnAndRead(command, false);
  waitpid(tool, nullptr, 0);
  return text;
}

CRect Desktop::FindWindow(const std::string& title) const {
  // The search fails if any window closes meanwhile, so only the second empty result counts.
  std::string place;
  for (int tries = 0; place.empty() && tries < 2; ++tries)
    place = Tool({"search", "--onlyvisible", "--name", "^" + title + "$", "getwindowgeometry", "--shell"});
  int window = 0, x = 0, y = 0, width = 0, height = 0;
  std::sscanf(place.c_str(), "WINDOW=%d X=%d Y=%d WIDTH=%d HEIGHT=%d", &window, &x, &y, &width, &height);
  return {x, y, x + width, y + height};
}

void Desktop::ActivateWindow(const std::string& title) const {
  Tool({"search", "--name", "^" + title + "$", "windowactivate", "--sync"});
}

void Desktop::MoveMouse(POINT place) const {
  Tool({"mousemove", Number(place.x), Number(place.y)});
}
void Desktop::PressMouse(int button) const {
  Tool({"mousedown", Number(button)});
}
void Desktop::ReleaseMouse(int button) const {
  Tool({"mouseup", Number(button)});
}

void Desktop::Click(POINT place, int button) const {
  MoveMouse(place);
  PressMouse(button);
  ReleaseMouse(button);
}

void Desktop::DoubleClick(POINT place) const {
  MoveMouse(place);
  Tool({"click", "--repeat", "2", "--delay", "50", "1"});
}

void Desktop::Drag(POINT from, POINT to) const {
  MoveMouse(from);
  PressMouse();
  MoveMouse({from.x + 1, from.y});  // here the window manager takes over the drag, and counts from the next step
  constexpr int kSteps = 10;
  for (int step = 1; step <= kSteps; ++step) {
    MoveMouse({from.x + (to.x - from.x) * step / kSteps, from.y + (to.y - from.y) * step / kSteps});
  }
  std::this_thread::sleep_for(std::chrono::milliseconds(50));  // a user holds still before releasing the button
  ReleaseMouse();
}

// Characters without a key get an unused one, and keep it, since a slow program looks it up late.
void Desktop::Type(const std::string& text) const {
  constexpr int kUnicode = 0x1000000;
  int key = 255;
  for (const wchar_t character : FromUtf8(text))
    if (character > 0x7F) Run({"xmodmap", "-e", "keycode " + Number(key--) + " = " + Number(kUnicode + character)});
  Tool({"type", "--", text});
}
void Desktop::PressKey(const std::string& key) const {
  Tool({"key", "--", key});
}

Pixels Desktop::Look() const {
  // The server stores its screen in a file: a header of big-endian numbers, a table of colours, and the pixels.
  const std::string path = folder_ + "/Xvfb_screen0";
  std::string bytes(std::filesystem::file_size(path), '\0');
  std::ifstream(path, std::ios::binary).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  const auto number = [&](size_t index) { return ReadBig<uint32_t>(bytes, 4 * index); };
  constexpr size_t kColourSize = 12;
  const uint32_t header_size = number(0), width = number(4), height = number(5), row_size = number(12);
  const size_t first = header_size + number(19) * kColourSize;

  Pixels screen{.width = static_cast<int>(width), .height = static_cast<int>(height), .depth = 24};
  screen.words.resize(size_t{width} * height);
  if (bytes.size() < first + size_t{row_size} * height) return {};
  for (uint32_t y = 0; y < height; ++y) {
    std::memcpy(screen.Row(static_cast<int>(y)), bytes.data() + first + size_t{row_size} * y, size_t{4} * width);
  }
  for (uint32_t& word : screen.words) word |= 0xFF000000;
  return screen;
}

bool Desktop::SavePicture(const std::string& png) const {
  std::ofstream file(png, std::ios::binary);
  file << EncodePicture(Look(), PictureKind::kPng);
  return file.good();
}
