// The skins as the launcher loads them, for tests.
#pragma once

#include "controls/base/look_config.h"
#include "controls/base/skin.h"
#include "platform/resource/module.h"

namespace controls {

class TestSkin {
 public:
  struct Files {
    const wchar_t *name, *library, *look;
  };
  static constexpr Files kNight = {L"night", L"resourceDll.dll", L"config1.xml"};
  static constexpr Files kMorning = {L"morning", L"resourceMorning.dll", L"config2.xml"};

  explicit TestSkin(const Files& files = kNight) { Change(files); }
  TestSkin(const TestSkin&) = delete;
  TestSkin& operator=(const TestSkin&) = delete;
  ~TestSkin() {
    CConfigParser::SetThemePtr(nullptr);
    UseLibrary(nullptr);
  }

  void Change(const Files& files) {
    look_.ClearAll();
    look_.SetCongfigPath(CString(kFolder) + files.look);
    look_.ParseConfigXml();
    CConfigParser::SetThemePtr(&look_);
    CString program = GetModuleFileName(nullptr);
    UseLibrary(LoadLibrary(program.Left(program.ReverseFind(L'\\') + 1) + kFolder + files.library));
  }
  void UseLibrary(HMODULE library) {
    CResourceHandle::SetResourceHandle(library);
    if (library_) FreeLibrary(library_);
    library_ = library;
  }

 private:
  static constexpr wchar_t kFolder[] = L"..\\program\\";  // seen from the test program

  CConfigParser look_;
  HMODULE library_ = nullptr;
};

}  // namespace controls
