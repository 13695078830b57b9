// The left pane of the nine-patch editor: the picture, enlarged, and on it the frame that says what of it grows.
#pragma once

#include "controls/ninepatch/scroll_pane.h"
#include "controls/widgets/my_tracker.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CPreviewStatic;

// A frame that stays on the picture.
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
  void GetPreStaticItem(CPreviewStatic* preview) { preview_ = preview; }  // hears of every change of the area

  void SetPicture(const SharedPixels& picture);  // without a frame; null: none
  void SetMultChange(int zoom);                  // each pixel becomes a block of that size
  void IsElongateAvailabe(bool on);              // from now on the middle third grows, or else everything
  void SetHorizViewStatus(bool show);            // shade the columns that grow, or the rows
  void SetVertViewStatus(bool show);

  // What grows, in pixels of the picture: one column and one row at least. Everything while nothing is marked.
  CRect GetElongateRect() const;
  // An arrow key moves the frame by one pixel of the screen, or resizes it.
  void Nudge(UINT arrow, bool resize);

 protected:
  CSize GetContentSize() const override;
  void DrawContent(CDC* dc) const override;

  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  CSize GetPictureSize() const;
  CRect GetPicturePlace() const;  // in the window; most of it may lie outside
  CElongateTracker GetTracker() const;
  void DrawPicture(Gdiplus::Graphics& graphics, const CRect& place) const;
  void UpdateStatic();

  std::unique_ptr<Gdiplus::Bitmap> picture_;
  CPreviewStatic* preview_ = nullptr;
  int zoom_ = 1;
  bool elongate_ = false, showColumns_ = true, showRows_ = true;
  CRect frame_;  // counted from the picture's corner in pixels of the screen, so that small steps add up
};

}  // namespace controls
