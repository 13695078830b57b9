// Edits the font of a theme item: one of the phone's sizes, bold, italic.
#pragma once

#include "model/morvane/themedata/phone_records.h"
#include "platform/classes/controls.h"
#include "platform/classes/titled_dialog.h"

namespace morvane {

class CFontDlg : public CTitledDialog {
 public:
  enum Hidden { kNone = 0, kItalic = 1, kBold = 2 };

  CFontDlg(std::vector<CPhoneModelFontInfo> sizes, const CTextFont& font, CWnd* parent = nullptr, int hidden = kNone);

  const CTextFont& GetFont() const { return m_font; }  // changed by OK

  // "medium" and "1". They ignore case; empty for an unknown font.
  static CString SizeNameToNumber(const CString& name);
  static CString SizeNumberToName(const CString& number);

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override;
  void DoDataExchange(CDataExchange* exchange) override;
  afx_msg void OnSelChangeSize();
  afx_msg void OnSetFocusEdit();  // sizes come from the list only
  DECLARE_MESSAGE_MAP()

 private:
  const std::vector<CPhoneModelFontInfo> m_sizes;
  CTextFont m_font;
  const int m_hidden;
  CListBox m_list;
  CEdit m_edit;
  CButton m_bold, m_italic, m_underline;
};

}  // namespace morvane
