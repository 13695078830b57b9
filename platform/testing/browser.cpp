/*
 * Puts a script named xdg-open first in PATH, which appends its first argument to a file, and
 * finally restores PATH.
 */
#include "platform/testing/browser.h"

#include <sys/stat.h>

#include <cstdlib>

TestBrowser::TestBrowser() : path_(std::getenv("PATH")) {
  const std::string tool =
      ToMachinePath(folder_.Write(L"xdg-open", "#!/bin/sh\nprintf '%s\\n' \"$1\" >>\"$0.said\"\n"));
  chmod(tool.c_str(), 0700);
  setenv("PATH", (ToMachinePath(folder_.GetPath()) + ":" + path_).c_str(), 1);
}

TestBrowser::~TestBrowser() {
  setenv("PATH", path_.c_str(), 1);
}
