// As long as one lives, it stands in the place of the user's browser and notes what it is to open.
#pragma once

#include "platform/testing/folder.h"

class TestBrowser {
 public:
  TestBrowser();
  ~TestBrowser();

  std::string GetAddresses() const { return folder_.Read(L"xdg-open.said"); }  // one a line

 private:
  const TestFolder folder_;
  const std::string path_;
};
