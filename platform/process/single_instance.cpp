#include "platform/process/single_instance.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>

#include "platform/thread/thread.h"

namespace {

std::string GetVariable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// A folder in which only this user can write; empty if another user has created it.
std::string PrivateFolder(const std::string& name) {
  const std::string runtime = GetVariable("XDG_RUNTIME_DIR");
  if (!runtime.empty() && access(runtime.c_str(), W_OK) == 0) return runtime;
  const std::string temp = GetVariable("TMPDIR");
  const std::string folder = (temp.empty() ? "/tmp" : temp) + "/" + name + "-" + std::to_string(getuid());
  mkdir(folder.c_str(), 0700);
  struct stat status {};
  const bool ours = lstat(folder.c_str(), &status) == 0 && S_ISDIR(status.st_mode) && status.st_uid == getuid();
  return ours ? folder : "";
}

// ":0" and ":0.1" are one display. A Wayland desktop that also speaks X gives DISPLAY to all programs, so that name
// comes first.
std::string DisplayName() {
  std::string name = GetVariable("DISPLAY");
  name = name.empty() ? GetVariable("WAYLAND_DISPLAY") : name.substr(0, name.find('.', name.rfind(':')));
  std::replace(name.begin(), name.end(), '/', '_');
  return name;
}

sockaddr_un AddressOf(const std::string& path) {
  sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
  std::strncpy(address.sun_path, path.c_str(), sizeof address.sun_path - 1);
  return address;
}

}  // namespace

SingleInstance::SingleInstance(const std::string& name) {
  const std::string folder = PrivateFolder(name);
  if (folder.empty()) return;  // no safe folder for the lock: the program starts all the same
  path_ = folder + "/" + name + DisplayName();
  // O_CLOEXEC: programs that are started from here do not inherit the lock.
  lock_ = open((path_ + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC | O_NOFOLLOW, 0600);
  fchmod(lock_, 0666);  // so that the user can still take it after a start as root
  isFirst_ = lock_ < 0 || flock(lock_, LOCK_EX | LOCK_NB) == 0;
}

SingleInstance::~SingleInstance() {
  if (listener_) {
    shutdown(socket_, SHUT_RDWR);  // wakes the listener
    WaitForSingleObject(listener_, INFINITE);
    CloseHandle(listener_);
    unlink((path_ + ".call").c_str());
  }
  if (socket_ >= 0) close(socket_);
  if (lock_ >= 0) close(lock_);
}

void SingleInstance::CallFirst() const {
  const int caller = socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
  const sockaddr_un address = AddressOf(path_ + ".call");
  sendto(caller, "", 1, 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
  close(caller);
}

void SingleInstance::AnswerCalls(std::function<void()> answer) {
  if (lock_ < 0) return;
  unlink((path_ + ".call").c_str());  // left by a killed instance
  socket_ = socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  const sockaddr_un address = AddressOf(path_ + ".call");
  if (bind(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) return;
  // If root has started this instance, the user must be able to call it. No other user can enter the folder.
  fchmodat(AT_FDCWD, address.sun_path, 0666, AT_SYMLINK_NOFOLLOW);
  listener_ = CreateThread([socket = socket_, answer = std::move(answer)] {
    for (char call; recv(socket, &call, 1, 0) == 1;) answer();
  });
}
