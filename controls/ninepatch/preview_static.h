// The right pane of the nine-patch editor: what comes of the picture when a phone stretches it down, across, and both.
#pragma once

#include <array>

#include "controls/base/nine_patch.h"
#include "controls/ninepatch/scroll_pane.h"

namespace controls {

class CPNGEditStatic;

class CPreviewStatic : public CScrollPane {
 public:
  void SetPreview(const CPNGEditStatic* canvas) { canvas_ = canvas; }  // says what grows

  void SetPicture(const SharedPixels& picture, const CRect& textArea);  // without a frame, and where its text stands
  void UpdatePreview();                                                 // something else grows
  void GetPreviewMult(int multiple);                                    // so many times as long
  void SetWordViewStatus(bool show);                                    // shade the text's area; it begins hidden
  void SetHorizPreviewStatus(bool show);                                // and the columns that grow
  void SetVertPreviewStatus(bool show);                                 // and the rows

  struct View {
    CRect place;  // from the content's corner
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
  CRect Stretched(const CRect& area, const CRect& place) const;  // keeps its distance to all edges

  const CPNGEditStatic* canvas_ = nullptr;
  NinePatch patch_;
  CRect elongate_, textArea_;
  int multiple_ = 2;
  bool showTextArea_ = false, showColumns_ = true, showRows_ = true;
};

}  // namespace controls
