// A theme for tests: uses the shipped phone, with its own working folders.
#pragma once

#include <filesystem>
#include <utility>

#include "model/morvane/package/folders.h"
#include "model/morvane/package/save_theme.h"
#include "model/morvane/package/theme_file_loader.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

namespace morvane {

// Owns a temporary program folder and sets up the global editor state on it, so just one should
// exist at a time. Starting anew clears that state but keeps the folder and the messages collected
// so far.
class TestTheme {
 public:
  TestTheme() {
    namespace fs = std::filesystem;
    const fs::path phone = PHONE_FOLDER, own = ToMachinePath(m_folder / L"Resource\\VQT");
    fs::create_directories(own / "DataFiles");
    // UTFiles is merely linked, while the files of DataFiles are copied, so that a test can change
    // those without touching the shipped phone.
    fs::create_symlink(phone / "UTFiles", own / "UTFiles");
    for (const auto& file : fs::directory_iterator(phone / "DataFiles")) {
      if (file.is_regular_file()) fs::copy(file, own / "DataFiles");
    }
    // Must come first, since the configuration and the control map are loaded from below this
    // folder.
    SetModuleFolder(m_folder.GetPath());
    CScreenManager::LoadPhoneConfig();
    SelectSize(L"1080", L"1920");
    ReloadControlMap();
    StartNew();
    GetEditorServices() = {};
    GetEditorServices().messageBox = [this](const CString& text, const CString&, UINT) { m_messages.push_back(text); };
    GetEditorServices().setThemeSaved = [this](bool saved) { m_saved = saved; };
  }
  // The callbacks hold a pointer to this object and would outlive it in the global services.
  ~TestTheme() { GetEditorServices() = {}; }

  void StartNew() {
    const CLCDSize size = CScreenManager::GetCurrentLCDSize();
    SelectSize(size.width, size.height);  // loads the phone without the pictures of the former theme
    DeleteWorkingFolders();
    GetPackageState() = {};
    CScreenManager::GetResolutionList().ResetStates();
    LoadColorTables();
    m_saved = false;
  }
  static void SelectSize(const wchar_t* width, const wchar_t* height) {
    CScreenManager::SetCurrentModel(width, height, L"morvane");
  }

  // Changes a picture as the editor's cells do.
  static void ChangePicture(const wchar_t* id, std::string_view bytes) {
    const CString file = GetItemPathInPackageTemp(id);
    CreateDirectoryPath(FolderOf(file));
    ReplaceWholeFile(file, bytes, false);
    CScreenManager::SetImagePath(id, file);
    // Counts as a change of the current size, which is how a save learns that the theme uses that
    // size.
    ++CScreenManager::GetResolutionList().GetCurrent().modifiedCount;
  }
  static std::string GetPicture(const wchar_t* id) {
    std::string bytes;
    ReadWholeFile(CScreenManager::GetImagePath(id), bytes);
    return bytes;
  }

  // Opens a file and applies its pictures and colours, as the editor does.
  static bool Open(const CString& path) {
    ThemeFileLoader loader;
    if (!OpenThemeFile(path, loader)) return false;
    CScreenManager::ReleaseModelXmls();
    // Selecting the size loads the phone's own pictures afresh; the theme's paths must be applied
    // after that, or they would be overwritten.
    SelectSize(CScreenManager::GetCurrentLCDSize().width, CScreenManager::GetCurrentLCDSize().height);
    CScreenManager::ApplyThemePaths(loader.GetScreenXmlDiffList());
    LoadThemeColors(loader.GetControlDetailsList());
    return true;
  }

  // The messages since the last call.
  std::vector<CString> TakeMessages() { return std::exchange(m_messages, {}); }
  bool IsSaved() const { return m_saved; }
  const TestFolder& GetFolder() const { return m_folder; }
  CString operator/(const wchar_t* name) const { return m_folder / name; }

 private:
  const TestFolder m_folder;
  std::vector<CString> m_messages;
  bool m_saved = false;
};

}  // namespace morvane
