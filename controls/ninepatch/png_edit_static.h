// The left pane of the nine-patch editor: the enlarged picture, with a frame around the area that stretches.
#pragma once

#include "controls/ninepatch/scroll_pane.h"
#include "controls/widgets/my_tracker.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CPreviewStatic;

// A frame that the user cannot drag beyond the picture.
class CElongateTracker : public CMyTracker {
 public:
  CElongateTracker();
  CRect limits;
  void AdjustRect(int hit, RECT* rect) override;
};

class CPNGEditStatic : public CScrollPane {
 public:
  static constexpr int kLargestZoom = 8;

  CPNGEditStatic();
  // `preview` is updated with every change of the area.
  void GetPreStaticItem(CPreviewStatic* preview) { preview_ = preview; }

  void SetPicture(const SharedPixels& picture);  // the picture without its nine-patch frame; null: none
  void SetMultChange(int zoom);                  // `zoom`: size of each pixel on the screen
  void IsElongateAvailabe(bool on);              // true: marks the middle third; false: the whole picture stretches
  void SetHorizViewStatus(bool show);            // highlights the columns that stretch
  void SetVertViewStatus(bool show);             // highlights the rows that stretch

  // The area that stretches, in pixels of the picture: at least one column and one row. The whole picture if nothing is
  // marked.
  CRect GetElongateRect() const;
  // Moves the frame by one pixel of the screen, or resizes it. `arrow`: the pressed key.
  void Nudge(UINT arrow, bool resize);

 protected:
  CSize GetContentSize() const override;
  void DrawContent(CDC* dc) const override;

  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  CSize GetPictureSize() const;
  CRect GetPicturePlace() const;  // in the window; it may be larger than the window
  CElongateTracker GetTracker() const;
  void DrawPicture(Gdiplus::Graphics& graphics, const CRect& place) const;
  void UpdateStatic();

  std::unique_ptr<Gdiplus::Bitmap> picture_;
  CPreviewStatic* preview_ = nullptr;
  int zoom_ = 1;
  bool elongate_ = false, showColumns_ = true, showRows_ = true;
  // In pixels of the screen, from the corner of the picture, so that small steps add up.
  CRect frame_;
};

}  // namespace controls
