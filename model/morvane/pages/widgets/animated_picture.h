// Shows a picture file in its middle, and plays animations.
#pragma once

#include "controls/base/animation_player.h"
#include "model/morvane/emulator/screen_creator.h"
#include "platform/classes/controls.h"
#include "platform/picture/image.h"

namespace morvane {

class CVQPicture2 : public CStatic {
 public:
  // How it is shown: set before loading.
  void SetAnimate(bool animate) { m_bAnimate = animate; }  // else the first frame stays
  void SetFitInWindow(bool fit) { m_bFitInWindow = fit; }  // else the corner at the top left is seen, in its own size
  void SetMainMenu(const CUIFilledArea& ground, CPoint cell);  // lies on this ground, in that cell of the main menu
  void SetScreen(const CString& screenId, int selectedIndex);  // has this screen of the phone above it
  void FillBackground(COLORREF color);

  // False, and empty, when it is no picture.
  bool LoadPicture(const wchar_t* path);
  bool LoadFromMemory(ResourceBytes bytes);
  void UnLoad();

  CSize GetCanvasSize() const;  // of the picture
  bool IsAnimated() const { return m_picture.IsAnimation(); }
  void StopAnimation() { m_player.Stop(); }  // what is seen stays

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  bool Draw(int loaded);
  void DrawCanvas();
  void DrawGround(HDC dc, CSize size) const;

  bool m_bAnimate = false, m_bFitInWindow = false;
  COLORREF m_clrBack = CLR_INVALID;  // the look's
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
