// A field for hue and saturation with a bar for luminosity beside it, for mouse and keyboard.
#pragma once

#include "controls/dialogs/colour_scale.h"
#include "platform/classes/wnd.h"
#include "platform/picture/image.h"

namespace controls {

// Sent to the parent: SELCHANGE when the user has changed the colour, SELENDOK after a double click. wParam: the
// colour, lParam: the control's id.
extern const UINT WM_XCOLORPICKER_SELCHANGE, WM_XCOLORPICKER_SELENDOK;

class CXColorSpectrumCtrl : public CWnd {
 public:
  BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id, COLORREF colour);

  // SetRGB and SetHSL do not notify the parent.
  void SetRGB(COLORREF colour);
  void SetHSL(int hue, int luminosity, int saturation);

  COLORREF GetRGB() const { return colour_; }
  int GetHue() const { return hue_; }
  int GetSaturation() const { return saturation_; }
  int GetLuminosity() const { return luminosity_; }

 private:
  enum class Part { kNone, kSpectrum, kBar };

  afx_msg UINT OnGetDlgCode() { return DLGC_WANTARROWS | DLGC_WANTTAB; }
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point) { dragged_ = Part::kNone; }
  afx_msg void OnLButtonDblClk(UINT flags, CPoint point);
  afx_msg void OnKeyDown(UINT key, UINT repeats, UINT flags);
  afx_msg void OnSetFocus(CWnd* former);
  afx_msg void OnKillFocus(CWnd* next);
  DECLARE_MESSAGE_MAP()

  CRect Spectrum() const;
  CRect Bar() const;  // the drawn area
  Part PartAt(CPoint point) const;
  void PickAt(Part part, CPoint point);
  void MoveMarks();  // to the current values
  void MoveFocus(Part part);
  void NotifyParent(UINT message) const;

  const CImage& GetField();
  void DrawCross(CDC* dc) const;
  void DrawBar(CDC* dc) const;
  void DrawArrow(CDC* dc) const;

  COLORREF colour_ = 0;
  int hue_ = 0, saturation_ = 0, luminosity_ = 0;
  CPoint cross_;
  int arrow_ = 0;  // distance from the top of the spectrum
  Part focus_ = Part::kNone, dragged_ = Part::kNone;
  CImage field_;
};

}  // namespace controls
