// Loads a skin for tests, as the launcher does. All controls use the skin that was created last, or on which Use was
// called last.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/base/look_config.h"
#include "controls/base/skin.h"
#include "platform/files/path.h"
#include "platform/resource/module.h"

namespace controls {

class TestSkin {
 public:
  struct Files {
    const wchar_t *name, *library, *look;
  };
  static constexpr Files kNight = {L"night", L"resourceDll.dll", L"config1.xml"};
  static constexpr Files kMorning = {L"morning", L"resourceMorning.dll", L"config2.xml"};

  explicit TestSkin(const Files& files = kNight) : files(files) {
    look_.SetCongfigPath(CString(kFolder) + files.look);
    look_.ParseConfigXml();
    const CString folder = FolderOf(GetModuleFileName(nullptr)) + L"\\" + kFolder;
    library_ = LoadLibrary(folder + files.library);
    windows_ = LoadStyleW(folder + L"skin\\skin-Tavrix\\config.xml");
    Use();
  }
  TestSkin(const TestSkin&) = delete;
  TestSkin& operator=(const TestSkin&) = delete;
  ~TestSkin() {
    if (CResourceHandle::GetResourceHandler() == library_) {
      CConfigParser::SetThemePtr(nullptr);
      CResourceHandle::SetResourceHandle(nullptr);
      CLoadSkarda::SetWinManager(nullptr);
    }
    ReleaseStyle(windows_);
    FreeLibrary(library_);
  }

  void Use() {
    CConfigParser::SetThemePtr(&look_);
    CResourceHandle::SetResourceHandle(library_);
    CLoadSkarda::SetWinManager(windows_);
  }

  const Files& files;

 private:
  static constexpr wchar_t kFolder[] = L"..\\program\\";  // relative to the test program

  CConfigParser look_;
  HMODULE library_ = nullptr;
  duWindowManager* windows_ = nullptr;
};

}  // namespace controls
