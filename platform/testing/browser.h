// Replaces the user's browser while it exists, and records the addresses.
#pragma once

#include "platform/testing/folder.h"

class TestBrowser {
 public:
  TestBrowser();
  ~TestBrowser();

  std::string GetAddresses() const { return folder_.Read(L"xdg-open.said"); }  // one on each line

 private:
  const TestFolder folder_;
  const std::string path_;
};
