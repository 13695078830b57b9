// Shows a picture file centred, and plays animations.
#pragma once

#include "controls/base/animation_player.h"
#include "model/morvane/emulator/screen_creator.h"
#include "platform/classes/controls.h"
#include "platform/picture/image.h"

namespace morvane {

class CVQPicture2 : public CStatic {
 public:
  // Call these before loading.
  void SetAnimate(bool animate) { m_bAnimate = animate; }  // false: shows the first frame only
  void SetFitInWindow(bool fit) { m_bFitInWindow = fit; }  // false: shows the top left part, not scaled
  // Draws the main menu's background behind the picture, whose corner is at `cell` there.
  void SetMainMenu(const CUIFilledArea& background, CPoint cell);
  void SetScreen(const CString& screenId, int selectedIndex);  // draws this screen of the phone over the picture
  void FillBackground(COLORREF color);

  // False, and no picture, if it cannot be read.
  bool LoadPicture(const wchar_t* path);
  bool LoadFromMemory(ResourceBytes bytes);
  void UnLoad();

  CSize GetCanvasSize() const;  // of the picture
  bool IsAnimated() const { return m_picture.IsAnimation(); }
  void StopAnimation() { m_player.Stop(); }  // keeps the current frame

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  bool Draw(int loaded);
  void DrawCanvas();
  void DrawBackground(HDC dc, CSize size) const;

  bool m_bAnimate = false, m_bFitInWindow = false;
  COLORREF m_clrBack = CLR_INVALID;  // CLR_INVALID: the skin's
  CUIFilledArea m_mainMenu;
  CPoint m_cell;
  CString m_screenId;
  int m_selectedIndex = 0;

  controls::VqtImage m_picture;
  controls::AnimationPlayer m_player;
  CImage m_canvas;
  COLORREF m_drawnOn = CLR_INVALID;
  CCategoryScreenCreator m_creator;
};

}  // namespace morvane
