// The dialog in which the user chooses a colour: basic colours, a spectrum, the lightness, and red, green and blue.
#pragma once

#include "platform/classes/titled_dialog.h"

enum : DWORD { CC_RGBINIT = 1, CC_FULLOPEN = 2 };

class CColorDialog : public CTitledDialog {
  DECLARE_DYNAMIC(CColorDialog)

 public:
  // Starts with `initial` if the flags have CC_RGBINIT, else with black.
  explicit CColorDialog(COLORREF initial = 0, DWORD flags = 0, CWnd* parent = nullptr);
  COLORREF GetColor() const { return colour_; }

 protected:
  enum : UINT { kRed = 706, kGreen = 707, kBlue = 708 };  // the edits
  CRect preview_{20, 198, 224, 232};                      // of the chosen colour

  BOOL OnInitDialog() override;
  afx_msg void OnPaint();
  afx_msg void OnNumberChanged(UINT id);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  DECLARE_MESSAGE_MAP()

 private:
  // Hue, saturation and lightness, from 0 to 1. Stored beside the colour, since black and white have no hue.
  struct Tone {
    double hue, saturation, lightness;
  };
  static Tone ToneOf(COLORREF colour);
  static COLORREF ColourOf(const Tone& tone);
  void Show(COLORREF colour);  // also in the number fields
  void Pick(CPoint point);     // chooses the colour under the mouse

  COLORREF colour_;
  Tone tone_;
  enum class Part { kNone, kSpectrum, kLightness } dragged_ = Part::kNone;
  bool showing_ = false;
};
