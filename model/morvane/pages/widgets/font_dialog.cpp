#include "model/morvane/pages/widgets/font_dialog.h"

#include <utility>

namespace morvane {
namespace {

enum : UINT {
  kTemplate = 1029,
  kList = 1004,
  kEdit = 1006,
  kBoldBox = 1125,
  kItalicBox,
  kUnderlineBox,
  kItalicLabel = 1533,
  kBoldLabel
};

constexpr const wchar_t* kSizes[] = {L"small", L"medium", L"large", L"dialer input", L"sub lcd"};
constexpr int kLargestOffered = 2;

}  // namespace

BEGIN_MESSAGE_MAP(CFontDlg, CTitledDialog)
  ON_LBN_SELCHANGE(kList, &CFontDlg::OnSelChangeSize)
  ON_CONTROL(EN_SETFOCUS, kEdit, &CFontDlg::OnSetFocusEdit)
END_MESSAGE_MAP()

CFontDlg::CFontDlg(std::vector<CPhoneModelFontInfo> sizes, const CTextFont& font, CWnd* parent, int hidden)
    : CTitledDialog(kTemplate, parent), m_sizes(std::move(sizes)), m_font(font), m_hidden(hidden) {}

CString CFontDlg::SizeNameToNumber(const CString& name) {
  for (size_t i = 0; i < std::size(kSizes); ++i) {
    if (name.CompareNoCase(kSizes[i]) == 0) return std::to_wstring(i);
  }
  return {};
}

CString CFontDlg::SizeNumberToName(const CString& number) {
  for (size_t i = 0; i < std::size(kSizes); ++i) {
    if (number == std::to_wstring(i)) return kSizes[i];
  }
  return {};
}

void CFontDlg::DoDataExchange(CDataExchange* exchange) {
  DDX_Control(exchange, kList, m_list);
  DDX_Control(exchange, kEdit, m_edit);
  DDX_Control(exchange, kBoldBox, m_bold);
  DDX_Control(exchange, kItalicBox, m_italic);
  DDX_Control(exchange, kUnderlineBox, m_underline);
}

BOOL CFontDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  for (const CPhoneModelFontInfo& size : m_sizes) {
    const CString name = SizeNumberToName(size.name);
    if (!name.IsEmpty() && _wtoi(size.name) <= kLargestOffered) m_list.AddString(name);
  }
  const CString name = SizeNumberToName(m_font.name);
  if (name.IsEmpty() || m_list.SelectString(-1, name) < 0) m_list.SelectString(-1, kSizes[1]);
  m_edit.SetWindowText(kSizes[1]);
  OnSelChangeSize();

  m_bold.SetCheck(m_font.bold == L"1");
  m_italic.SetCheck(m_font.italic == L"1");
  m_underline.SetCheck(m_font.underline == L"1");
  const auto hide = [this](int id) { GetDlgItem(id)->ShowWindow(SW_HIDE); };
  if (m_hidden & kItalic) hide(kItalicBox), hide(kItalicLabel);
  if (m_hidden & kBold) hide(kBoldBox), hide(kBoldLabel);
  return TRUE;
}

void CFontDlg::OnSelChangeSize() {
  const int selected = m_list.GetCurSel();
  if (selected < 0) return;
  CString name;
  m_list.GetText(selected, name);
  m_edit.SetWindowText(name);
}

void CFontDlg::OnSetFocusEdit() {
  m_list.SetFocus();
}

void CFontDlg::OnOK() {
  const auto text = [](const CButton& box) { return box.GetCheck() ? L"1" : L"0"; };
  CString name;
  static_cast<const CWnd&>(m_edit).GetWindowText(name);
  m_font = {SizeNameToNumber(name), text(m_bold), text(m_italic), text(m_underline)};
  CTitledDialog::OnOK();
}

}  // namespace morvane
