// Draws the skin windows in both skins, at rest and in use, into build/<preset>/skins/windows/.
#include <gtest/gtest.h>

#include <filesystem>

#include "companions/skarda/skarda.h"
#include "platform/resource/module.h"
#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace {

constexpr const char* kOut = PICTURES_FOLDER "/windows/";

class SkinWindows : public testing::TestWithParam<const char*> {
 protected:
  SkinWindows() {
    std::filesystem::create_directories(kOut);
    const std::string library = std::string(PROGRAM_FOLDER "/") + GetParam() + ".dll";
    library_ = LoadLibrary(FromUtf8(library));
    SetSkinLibrary(library_);
    manager_ = LoadStyleW(FromUtf8(PROGRAM_FOLDER "/skin/skin-Tavrix/config.xml"));
  }
  ~SkinWindows() override {
    ReleaseStyle(manager_);
    SetSkinLibrary(nullptr);
    FreeLibrary(library_);
  }

  void Save(HWND window, const std::string& name) {
    SavePicture(window, kOut + std::string(GetParam()) + "-" + name + ".png");
  }

  HMODULE library_ = nullptr;
  duWindowManager* manager_ = nullptr;
};

TEST_P(SkinWindows, StartPage) {
  TestWindow window(WS_POPUP | WS_VISIBLE, CRect(0, 0, 1027, 629));
  ASSERT_TRUE(WindowManager_Attach(manager_, window, L"Start_Window"));
  PumpMessages();
  Save(window, "start");
  MoveMouse(window, GetPluginRect(GetPluginByName(window, L"start_open_btn")).CenterPoint());
  Save(window, "start-hover");
}

TEST_P(SkinWindows, PictureEditor) {
  TestWindow window(WS_POPUP | WS_VISIBLE, CRect(0, 0, 10, 10));
  ASSERT_TRUE(WindowManager_Attach(manager_, window, L"Image_Edit_Dialog"));
  const auto at = [&](const wchar_t* name) { return GetPluginRect(GetPluginByName(window, name)); };
  TestWindow zoom(WS_CHILD | WS_VISIBLE, CRect(0, 0, 10, 10), window);
  ASSERT_TRUE(WindowManager_Attach(manager_, zoom, L"Zoom_Dialog"));
  HostWindow(GetPluginByName(window, L"Image_Zoom_wnd_postion"), zoom);
  const std::pair<const wchar_t*, const wchar_t*> texts[] = {
      {L"Current_Image_Size_Stc", L"尺寸：3200*2400"},
      {L"Current_Image_Bigness_Stc", L"格式：jpg"},
      {L"Required_Image_Size_Stc", L"尺寸：1080*1920"},
      {L"Required_Image_Bigness_Stc", L"大小：不大于4096.00 KB"}};
  for (const auto& [name, text] : texts) {
    duPlugin* label = GetPluginByName(window, name);
    SetPluginText(label, text);
    EXPECT_LE(GetPluginTextExtent(label).cx, GetPluginRect(label).Width()) << ToUtf8(text);
  }
  SetSliderPosition(GetPluginByName(window, L"slider_Brightness"), 140);
  EnablePlugin(GetPluginByName(window, L"Image_Edit_REPEAL_BTN"), false);
  PumpMessages();
  Save(window, "editor");
  MoveMouse(window, at(L"Image_Edit_Quit").CenterPoint());
  Save(window, "editor-hover");
  Click(window, at(L"tab_btn_Channel_Adjust").CenterPoint());
  Save(window, "editor-channel");
  Click(window, at(L"tab_btn_Canvas_Adjust").CenterPoint());
  ShowPlugin(GetPluginByName(window, L"Image_Edit_Nine_Patch"), true);
  MoveMouse(window, at(L"Image_Edit_Apply").CenterPoint());
  PressMouse();
  Save(window, "editor-canvas-press");
  ReleaseMouse();
}

TEST_P(SkinWindows, ThemePreview) {
  TestWindow window(WS_POPUP | WS_VISIBLE, CRect(0, 0, 10, 10));
  ASSERT_TRUE(WindowManager_Attach(manager_, window, L"theme_preview_dialog"));
  PumpMessages();
  Save(window, "preview");
}

INSTANTIATE_TEST_SUITE_P(All, SkinWindows, testing::Values("resourceDll", "resourceMorning"));

}  // namespace
