// Draws a screen of the phone with the theme's pictures, colours and texts. Use one object on each thread; no window is
// needed.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

class CCategoryScreenCreator {
 public:
  // Draws the screen in the phone's current size. The part at which the designer points gets a red frame. With
  // `overlay` the white background is not drawn, so that a picture below stays visible.
  void DrawScreen(HDC dc, const CString& screenId, int selectedIndex = 0, bool overlay = false);

  // Sets what a finger touches on all screens that are drawn from now on.
  void SetPress(const PressState& press) { m_drawing.press = press; }
  // Returns how far a drag by `dx` really moves the seek bar's thumb: it cannot leave the bar.
  static int DragSeekThumb(const CString& screenId, int dx);

  // Draws a screen for a file or a sheet: in any size, "1920x1080" with the height first, and without frames.
  void DrawPreviewScreen(HDC dc, const CString& screenId, const CString& sizeKey, bool statusBar = true);

  // Selects another size of the phone. The second function also reads the documents again; false if they cannot be
  // read, and then nothing changes.
  static void SetLcdSize(const CString& width, const CString& height, const CString& model);
  static bool ReloadLcdSize(const CString& width, const CString& height, const CString& model);
  static void ReleaseModelConfig();

 private:
  enum class Purpose { kScreen, kOverlay, kPicture };
  void DrawControlSets(const CScreen& screen, Purpose purpose, int selectedIndex, bool statusBar);

  ScreenDrawing m_drawing;
};

CSize GetScreenSize(const CString& sizeKey);

}  // namespace morvane
