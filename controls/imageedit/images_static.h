// The canvas of the picture editor: shows the zoomed picture, and a frame around the part that becomes the result.
#pragma once

#include "controls/imageedit/images_preview_static.h"
#include "controls/imageedit/zoomed_picture.h"
#include "controls/widgets/my_tracker.h"
#include "platform/classes/menu.h"

namespace controls {

// What the canvas needs from the editor.
class CanvasOwner {
 public:
  virtual COLORREF GetBackGroundColor() const = 0;
  virtual int GetAlphaValue() const = 0;            // of the background colour, up to 255
  virtual int GetBkColorCheckedStatus() const = 0;  // whether there is a background colour
  virtual void GetZoomRange(float* min, float* max) const = 0;

 protected:
  ~CanvasOwner() = default;
};

// Call UpdatePreview after each function that changes the picture or the frame; a drag of the frame does so itself.
// Zooming and scrolling leave the result as it is.
class CImagesStatic : public CStatic {
 public:
  explicit CImagesStatic(const CanvasOwner& owner) : owner_(owner) {}

  void SetPreview(CImagesPreviewStatic* preview) { preview_ = preview; }
  void InitTrackRect(int width, int height);  // the required size of the result

  void Clear();                   // removes the picture, and frees its memory
  int Load(const wchar_t* path);  // 0 if the file is no picture; then the canvas is empty
  void InitWhenLoadImage();       // undoes all changes since the picture was loaded
  bool IsLoaded() const { return loaded_ != nullptr; }
  // In which direction the zoomed picture is larger than the display area.
  enum PAINT_TYPE { PAINT_FIT, PAINT_WIDER, PAINT_TALLER, PAINT_LARGER };
  PAINT_TYPE GetPaintType() const;
  CSize GetPictureSize() const;  // of the loaded file

  void TotalImageAdjustment(int brightness, int contrast, const int* channels, int hue, int saturation, int lightness,
                            int definition);
  // `left`: turns clockwise, else counter-clockwise. Call TotalImageAdjustment afterwards. A frame outside the display
  // area returns to the middle.
  void RotateImageInEditCtl(bool left);
  void SetOrigTrackRect();  // resets the frame to the required size
  void UpdatePreview();

  float GetZoom() const { return zoom_; }
  void UpdateWhenZoomChange(float zoom);

 protected:
  BOOL OnCommand(WPARAM command, LPARAM) override;
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg void OnHScroll(UINT code, UINT position, CScrollBar* bar);
  afx_msg void OnVScroll(UINT code, UINT position, CScrollBar* bar);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnLButtonDblClk(UINT flags, CPoint point);
  afx_msg void OnRButtonDown(UINT flags, CPoint point);
  afx_msg void OnCaptureChanged(CWnd* taker);
  DECLARE_MESSAGE_MAP()

 private:
  float GetFirstZoom() const;  // 1, or less if the required size is larger than the display area
  int Zoomed(int length) const;
  CSize GetZoomedSize() const;
  CPoint GetPictureOrigin() const;  // the corner of the zoomed picture in the display area
  CRect GetOrigRectOnPicture() const;
  CRect GetRectWhenZoomChange() const;

  void UpdateCropPosition();
  void ScrollTo(CPoint offset);  // within the picture; also moves the frame
  CPoint LimitScroll(CPoint offset) const;
  void SetScrollBar();
  void DragFrame(int hit, CPoint point);
  void ZoomInOrOut(float step);
  void FillBackground(Gdiplus::Graphics& graphics, const CRect& area) const;
  void InvalidateDisplay() { InvalidateRect(display_, FALSE); }

  const CanvasOwner& owner_;
  CImagesPreviewStatic* preview_ = nullptr;
  CScrollBar horizontal_, vertical_;
  CRect display_;  // the client area without the scroll bars

  std::unique_ptr<Gdiplus::Bitmap> loaded_, unadjusted_, working_;  // as in the file; rotated; also adjusted
  ZoomedPicture view_;                                              // draws working_
  float zoom_ = 1;
  CPoint scroll_;  // in zoomed pixels
  CSize required_{10, 10};
  CMyTracker frame_;
  CRect crop_;  // the frame, in pixels of the picture
  bool panning_ = false;
  CPoint panned_;  // the last position of the mouse
};

}  // namespace controls
