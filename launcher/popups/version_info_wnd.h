// Shows a list of texts below a row of the module manager, until the next click elsewhere.
#pragma once

#include <vector>

#include "controls/dialogs/shinning_dlg.h"
#include "controls/widgets/image_button.h"
#include "controls/widgets/simple_scroll_bar.h"

namespace tavrix {

class CVersionInfoWnd : public controls::CShinningDlg {
 public:
  enum Page { kRequirements = 1, kUpgradeNotes };

  // `corner` is the lower left corner of the row, on the screen. Without space below the row, the window opens above
  // it.
  CVersionInfoWnd(CWnd* parent, CPoint corner, Page page, std::vector<CString> lines);

  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  BOOL OnInitDialog() override;
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg void OnPaint();
  afx_msg void OnActivate(UINT state, CWnd* other, BOOL minimized);
  afx_msg LRESULT OnClickOut(WPARAM, LPARAM);
  afx_msg LRESULT OnScroll(WPARAM, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void Arrange();
  void Wrap(int width);
  void DrawHeading(CDC* dc) const;

  const CPoint corner_;
  const Page page_;
  const std::vector<CString> text_;
  std::vector<CString> lines_;  // `text_`, wrapped to the window's width
  int offset_ = 0;              // pixels by which they are scrolled
  controls::CImageButton close_;
  controls::CSimpleVerScrollBar bar_;
};

}  // namespace tavrix
