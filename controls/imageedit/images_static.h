// The canvas of the picture editor: the picture at a zoom, and on it the frame that says which part becomes the result.
#pragma once

#include "controls/imageedit/images_preview_static.h"
#include "controls/imageedit/zoomed_picture.h"
#include "controls/widgets/my_tracker.h"
#include "platform/classes/menu.h"

namespace controls {

// What the canvas asks of the editor around it.
class CanvasOwner {
 public:
  virtual COLORREF GetBackGroundColor() const = 0;
  virtual int GetAlphaValue() const = 0;            // of that colour, up to 255
  virtual int GetBkColorCheckedStatus() const = 0;  // whether it is used at all
  virtual void GetZoomRange(float* min, float* max) const = 0;

 protected:
  ~CanvasOwner() = default;
};

// Zooming, panning and scrolling leave the result alone. After everything else the one who asked for it calls
// UpdatePreview; what the mouse does to the frame, the canvas reports by itself.
class CImagesStatic : public CStatic {
 public:
  explicit CImagesStatic(const CanvasOwner& owner) : owner_(owner) {}

  void SetPreview(CImagesPreviewStatic* preview) { preview_ = preview; }
  void InitTrackRect(int width, int height);  // the size that is required

  void Clear();                   // no picture, and no memory for one
  int Load(const wchar_t* path);  // 0 when it is no picture; then there is none
  void InitWhenLoadImage();       // everything is as right after loading
  bool IsLoaded() const { return loaded_ != nullptr; }
  // Which way the zoomed picture is larger than what can be seen of it.
  enum PAINT_TYPE { PAINT_FIT, PAINT_WIDER, PAINT_TALLER, PAINT_LARGER };
  PAINT_TYPE GetPaintType() const;
  CSize GetPictureSize() const;  // as in the file

  void TotalImageAdjustment(int brightness, int contrast, const int* channels, int hue, int saturation, int lightness,
                            int definition);
  // `left` turns clockwise; adjust the picture anew afterwards. A frame that is out of sight comes back.
  void RotateImageInEditCtl(bool left);
  void SetOrigTrackRect();  // the frame has the required size again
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
  float GetFirstZoom() const;  // 1, or less when the required size is larger than the display area
  int Zoomed(int length) const;
  CSize GetZoomedSize() const;
  CPoint GetPictureOrigin() const;  // of the zoomed picture's corner in the display area
  CRect GetOrigRectOnPicture() const;
  CRect GetRectWhenZoomChange() const;

  void UpdateCropPosition();
  void ScrollTo(CPoint offset);  // as far as there is something to see; the frame goes along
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

  std::unique_ptr<Gdiplus::Bitmap> loaded_, unadjusted_, working_;  // as in the file; turned; adjusted
  ZoomedPicture view_;                                              // of the last one
  float zoom_ = 1;
  CPoint scroll_;  // in zoomed pixels
  CSize required_{10, 10};
  CMyTracker frame_;
  CRect crop_;  // the frame, in pixels of the picture
  bool panning_ = false;
  CPoint panned_;  // where the mouse was last
};

}  // namespace controls
