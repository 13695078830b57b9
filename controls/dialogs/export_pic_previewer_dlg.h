// The save preview: a drawn phone screen gets a ground and a title, and becomes a JPEG file.
#pragma once

#include "controls/widgets/caption_button.h"
#include "controls/widgets/filler_static.h"
#include "controls/widgets/simple_scroll_bar.h"
#include "controls/widgets/zolt_static.h"
#include "platform/classes/titled_dialog.h"

namespace controls {

class CExportPicPreviewerDlg : public CTitledDialog {
  DECLARE_DYNAMIC(CExportPicPreviewerDlg)

 public:
  enum DisplayMode : UINT { kHalfSize = 0, kFullSize = 1 };  // or less than half, so that all of it is seen

  // The picture is the upper left part of `source`, which stays the caller's. Grounds of another size than 780 x 1300
  // get a fitting copy in the output folder.
  CExportPicPreviewerDlg(HDC source, int width, int height, const CString& title, const CString& outputFolder,
                         UINT displayMode, CWnd* parent = nullptr);

  static COLORREF GetDefaultBkgColor() { return m_DefaultBkgColor; }
  static CString GetShownTitle(CString title);  // without the star of an unsaved theme, and not too long

 protected:
  BOOL OnInitDialog() override;

  afx_msg void OnPaint();
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg LRESULT OnScrolled(WPARAM, LPARAM) { return InvalidateRect(GetView()), 0; }
  afx_msg void OnStnClickedStaticExpBkgColor() { ImportBackground(true); }
  afx_msg void OnBnClickedButtonImportBkgImg() { ImportBackground(false); }
  afx_msg void OnBnClickedButtonResetBkgImg();
  afx_msg void OnStnClickedStaticExpTitleColor();
  afx_msg void OnBnClickedButtonResetTitleColor();
  afx_msg LRESULT OnColorChanged(WPARAM, LPARAM colour);
  afx_msg void OnBnClickedButtonFlex();
  afx_msg void OnBnClickedButtonExportPic();
  DECLARE_MESSAGE_MAP()

 private:
  static constexpr COLORREF m_DefaultBkgColor = 0xD9D7D5;

  struct Look {
    COLORREF background = m_DefaultBkgColor, title = 0;
    CString picture;  // in place of the ground's colour
  };

  bool GetTemplate(DialogTemplate& dialog) const override;
  void CreateButtons();
  CRect GetView() const;
  CSize GetCanvas() const { return {size_.cx + 40, size_.cy + 80}; }

  void ImportBackground(bool allowTransparent);
  CString FitBackground(const CString& path) const;  // empty when it cannot be used
  CString GenerateTempFileName(const wchar_t* extension) const;

  void Show(const Look& look);
  void SetScrollBarInfo();
  CImage Compose(CSize canvas, UINT mode) const;

  const HDC source_;
  const CSize size_;
  const CString title_, folder_;
  UINT mode_;
  Look look_;
  bool picksTitle_ = false;  // whose colour a picker changes
  CImage shown_;

  ZoltStatic sizeLabel_;
  CFillerStatic background_, titleColour_;
  ZoltImportButton importBackground_, importTitle_;
  ZoltDeleteButton resetBackground_, resetTitle_;
  CImageButton flex_, export_;
  CSimpleVerScrollBar bar_;
};

}  // namespace controls
