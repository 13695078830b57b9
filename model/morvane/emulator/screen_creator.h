// Draws a screen of the phone with the theme's pictures, colours and texts. One object for each thread; no window
// needed.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

class CCategoryScreenCreator {
 public:
  // As the phone shows it now, in its current size. What the designer points at gets a red frame. Over a picture that
  // is there already, pass `overlay`: then the white ground is left out.
  void DrawScreen(HDC dc, const CString& screenId, int selectedIndex = 0, bool overlay = false);

  // What a finger does on the screens that are drawn from now on.
  void SetPress(const PressState& press) { m_drawing.press = press; }
  // How far the thumb of that screen's bar goes when it is dragged by `dx`: it stays on the bar.
  static int DragSeekThumb(const CString& screenId, int dx);

  // For a file or a sheet: in any size, "1920x1080" with the height first, and without frames.
  void DrawPreviewScreen(HDC dc, const CString& screenId, const CString& sizeKey, bool statusBar = true);

  // Shows the phone in another size. The second one also reads its documents anew; false when they cannot be read, and
  // then nothing changes.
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
