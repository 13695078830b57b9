// Acts like a theme designer in the editor's windows: finds the cells of the page, and answers the dialogs that open.
#pragma once

#include "controls/testing/dialogs.h"
#include "platform/files/path.h"

namespace morvane {

class Designer {
 public:
  enum : int { kEdit = 62006, kDelete = 62005 };  // the buttons of a cell

  // `editor` is set when the editor's window is created.
  Designer(const CWnd& main, const HWND& editor) : main_(main), editor_(editor) {}

  // --- Windows
  HWND Phone() const { return GetDlgItem(editor_, 9002); }
  HWND Sheet() const { return FindShown(GetDlgItem(editor_, 9003), 62001); }
  HWND Page() const { return FindShown(Sheet(), 62001); }
  HWND Cell(int module, int index) const {
    return FindShown(FindShown(FindShown(Page(), 62002, module), 62003), 23456, index);
  }
  static HWND FindShown(HWND parent, int id, int index = 0) {
    for (HWND child = GetWindow(parent, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT))
      if (GetDlgCtrlID(child) == id && IsWindowVisible(child) && index-- == 0) return child;
    return nullptr;
  }

  // --- Mouse. These functions return when all dialogs are closed again.
  void ClickOn(HWND cell, POINT at = {50, 50}) {
    bool clicked = false, done = false;
    starter_.Then([&] { clicked = true, Click(cell, at); });
    dialogs_.When([&] { return clicked && GetActiveWindow() == main_ && IsWindowEnabled(main_); },
                  [&] { done = true; });
    EXPECT_TRUE(PumpUntil([&] { return done; }, 2 * kPatience));  // there may be several dialogs
    Leave();
  }
  void Press(HWND cell, int button) {
    Leave();
    MoveMouse(cell, {50, 70});
    EXPECT_TRUE(PumpUntil([&] { return IsWindowVisible(GetDlgItem(cell, button)); }));
    ClickOn(GetDlgItem(cell, button), {5, 5});
  }
  void Leave() const {
    MoveMouse(main_, {5, 5});
    PumpMessages();
  }
  void Scroll(int notches) const {
    MoveMouse(Page(), {3, 100});
    TurnWheel(notches);
    PumpMessages();
  }

  // --- What to do in the dialogs that will open, in their order
  void Choose(const CString& path) {
    const auto isFileDialog = [this] {
      const HWND active = GetActiveWindow();
      return active && active != main_ && !controls::FindMessageBox() && !GetPluginByName(active, kPreview);
    };
    dialogs_.When(isFileDialog, [path] {
      PressKey('A', kControl);
      TypeText(ToShownPath(path));
      PressKey(VK_RETURN);
    });
  }
  // Answers a message box with its first button, another one, or none.
  void Answer(const CString& text, const wchar_t* button = L"box_btn_one") {
    dialogs_.When(controls::FindMessageBox, [=] {
      const HWND box = controls::FindMessageBox();
      EXPECT_EQ(controls::GetMessageText(box), text + L"\n");
      button ? controls::ClickOn(box, button) : PressKey(VK_ESCAPE);
    });
  }
  void PickColour() {
    dialogs_.When([this] { return GetActiveWindow() != main_; },
                  [] {
                    constexpr int kBasicColours = 7844;
                    Click(GetDlgItem(GetParent(GetFocus()), kBasicColours), {16, 68});
                    PressKey(VK_RETURN);
                  });
  }
  void InPictureEditor(
      std::function<void(HWND)> work, std::function<bool()> condition = [] { return true; }) {
    dialogs_.When([=] { return GetPluginByName(GetActiveWindow(), L"Image_Edit_Apply") && condition(); },
                  [=] { work(GetActiveWindow()); });
  }
  static void Apply(HWND pictureEditor) { controls::ClickOn(pictureEditor, L"Image_Edit_Apply"); }
  void InPreview(const wchar_t* element) {
    dialogs_.When([] { return GetPluginByName(GetActiveWindow(), kPreview) != nullptr; },
                  [=] { controls::ClickOn(GetActiveWindow(), element); });
  }
  // Calls `work` with the next dialog, and does nothing else there.
  void LookAt(std::function<void(HWND)> work) {
    dialogs_.When([this] { return GetActiveWindow() && GetActiveWindow() != main_; }, [=] { work(GetActiveWindow()); });
  }
  void CloseThePackingWait() {
    constexpr int kClose = 9307;
    dialogs_.When([] { return GetDlgItem(GetActiveWindow(), kClose) != nullptr; },
                  [] {
                    Click(GetDlgItem(GetActiveWindow(), kClose), {5, 5});
                  });
  }
  void Cancel() {
    dialogs_.When([this] { return GetActiveWindow() && GetActiveWindow() != main_; }, [] { PressKey(VK_ESCAPE); });
  }

 private:
  static constexpr const wchar_t* kPreview = L"theme_preview_dialog";

  const CWnd& main_;
  const HWND& editor_;
  controls::TestUser starter_, dialogs_;
};

}  // namespace morvane
