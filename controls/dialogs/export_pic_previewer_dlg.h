// The save preview: adds a background and a title to a drawn phone screen, and saves it as a JPEG file.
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
  // kHalfSize shows the phone screen at half its size, or smaller if it does not fit.
  enum DisplayMode : UINT { kHalfSize = 0, kFullSize = 1 };

  // The picture is the upper left part of `source`, which the caller keeps. A background picture of another size than
  // 780 x 1300 is scaled; the copy is stored in the output folder.
  CExportPicPreviewerDlg(HDC source, int width, int height, const CString& title, const CString& outputFolder,
                         UINT displayMode, CWnd* parent = nullptr);

  static COLORREF GetDefaultBkgColor() { return m_DefaultBkgColor; }
  static CString GetShownTitle(CString title);  // without the "*" of an unsaved theme, and shortened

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
    CString picture;  // file of the background picture; empty: `background` is used
  };

  bool GetTemplate(DialogTemplate& dialog) const override;
  void CreateButtons();
  CRect GetView() const;
  CSize GetCanvas() const { return {size_.cx + 40, size_.cy + 80}; }

  void ImportBackground(bool allowTransparent);
  CString FitBackground(const CString& path) const;  // empty if the picture cannot be used
  CString GenerateTempFileName(const wchar_t* extension) const;

  void Show(const Look& look);
  void SetScrollBarInfo();
  CImage Compose(CSize canvas, UINT mode) const;

  const HDC source_;
  const CSize size_;
  const CString title_, folder_;
  UINT mode_;
  Look look_;
  bool picksTitle_ = false;  // true: the open colour picker changes the title, else the background
  CImage shown_;

  ZoltStatic sizeLabel_;
  CFillerStatic background_, titleColour_;
  ZoltImportButton importBackground_, importTitle_;
  ZoltDeleteButton resetBackground_, resetTitle_;
  CImageButton flex_, export_;
  CSimpleVerScrollBar bar_;
};

}  // namespace controls
