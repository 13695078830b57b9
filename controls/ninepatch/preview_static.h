// The right pane of the nine-patch editor: the picture stretched down, across, and in both directions.
#pragma once

#include <array>

#include "controls/base/nine_patch.h"
#include "controls/ninepatch/scroll_pane.h"

namespace controls {

class CPNGEditStatic;

class CPreviewStatic : public CScrollPane {
 public:
  void SetPreview(const CPNGEditStatic* canvas) { canvas_ = canvas; }  // `canvas` has the area that stretches

  void SetPicture(const SharedPixels& picture, const CRect& textArea);  // the picture without its nine-patch frame
  void UpdatePreview();                                                 // call this when another area stretches
  void GetPreviewMult(int multiple);                                    // stretches to `multiple` times the size
  void SetWordViewStatus(bool show);                                    // highlights the text area; false at first
  void SetHorizPreviewStatus(bool show);                                // highlights the columns that stretch
  void SetVertPreviewStatus(bool show);                                 // highlights the rows that stretch

  struct View {
    CRect place;  // from the corner of the content
    bool across, down;
  };
  std::array<View, 3> GetViews() const;

 protected:
  CSize GetContentSize() const override;
  void DrawContent(CDC* dc) const override;

 private:
  void SetList();
  void DrawElongatePreviewArea(CDC* dc, const View& view, const CRect& place) const;
  void DrawWordViewArea(CDC* dc, const View& view, const CRect& place) const;
  // Returns where `area` lies in the picture that is stretched to `place`.
  CRect Stretched(const CRect& area, const CRect& place) const;

  const CPNGEditStatic* canvas_ = nullptr;
  NinePatch patch_;
  CRect elongate_, textArea_;
  int multiple_ = 2;
  bool showTextArea_ = false, showColumns_ = true, showRows_ = true;
};

}  // namespace controls
