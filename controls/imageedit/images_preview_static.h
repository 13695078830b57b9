// The editor's result, and beside the canvas the phone that shows it.
#pragma once

#include "platform/classes/controls.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CImagesPreviewStatic : public CStatic {
 public:
  void clear() { result_.reset(); }

  // Keeps the new result (null or without width: the last one stays) and tells the parent with WM_IMAGE_EDIT_REDRAW.
  void Update(const Gdiplus::Bitmap* result, int width, int height);
  const Gdiplus::Bitmap* GetBmp() const { return result_.get(); }

  void SetSize(int width, int height) { size_ = CSize(width, height); }  // of the phone; else it fills the control
  void SetBackgroundColor(COLORREF colour) { background_ = colour; }     // behind its corners

  // The phone's screen with that result. It stays the caller's, and is painted from there whenever it must be.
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
