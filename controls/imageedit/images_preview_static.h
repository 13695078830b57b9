// Keeps the editor's result, and shows a phone that displays it, beside the canvas.
#pragma once

#include "platform/classes/controls.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CImagesPreviewStatic : public CStatic {
 public:
  void clear() { result_.reset(); }

  // Keeps the new result, and notifies the parent with WM_IMAGE_EDIT_REDRAW. Null or a width of 0 keep the last result.
  void Update(const Gdiplus::Bitmap* result, int width, int height);
  const Gdiplus::Bitmap* GetBmp() const { return result_.get(); }

  // The size of the phone; by default it fills the control.
  void SetSize(int width, int height) { size_ = CSize(width, height); }
  void SetBackgroundColor(COLORREF colour) { background_ = colour; }  // behind the corners of the phone

  // Sets the phone's screen with the result. It is not copied: the caller keeps it until the next call, or until the
  // control is gone.
  void SetmDrawBmp(const Gdiplus::Bitmap* screen);

 protected:
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  DECLARE_MESSAGE_MAP()

 private:
  std::unique_ptr<Gdiplus::Bitmap> result_;
  const Gdiplus::Bitmap* screen_ = nullptr;
  CSize size_;
  COLORREF background_ = RGB(255, 255, 255);
};

}  // namespace controls
