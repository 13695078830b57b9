#include "model/morvane/shell/theme_info_editor.h"

#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/package/limits.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/frame.h"
#include "model/morvane/themedata/package_state.h"
#include "platform/classes/message_box.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CThemeInfoEdit, CEdit)
  ON_CONTROL_REFLECT(EN_CHANGE, &CThemeInfoEdit::OnTextChange)
  ON_WM_CTLCOLOR_REFLECT()
  ON_WM_CHAR()
  ON_WM_KEYDOWN()
  ON_WM_SETFOCUS()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CThemeInfoEditBox, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CThemeInfoEditor, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
END_MESSAGE_MAP()

namespace {

constexpr COLORREF kLabel = RGB(18, 18, 18), kText = RGB(118, 118, 118);

CEditControlWndInfo IconItem() {
  CEditControlWndInfo item;
  item.tabSheet = item.category = item.editModule = L"主题信息";
  item.name = L"主题图标";
  item.style = L"image";
  item.id = L"icon_launch_id";
  item.imgFormat = L"PNG";
  item.imgMaxSize = 204800;
  item.scrId = L"MMI_SCRCATEGORY_THEME_INFO_ID";
  return item;
}

}  // namespace

// --- The field

void CThemeInfoEdit::OnTextChange() {
  CString text;
  GetWindowText(text);
  if (onChange) onChange(text.IsEmpty() ? hint : text);
}

HBRUSH CThemeInfoEdit::CtlColor(CDC* dc, UINT) {
  dc->SetTextColor(kText);
  dc->SetBkColor(RGB(245, 245, 245));
  return m_background;
}

void CThemeInfoEdit::OnChar(UINT character, UINT repeats, UINT flags) {
  if (character == VK_RETURN || character == VK_ESCAPE || character == VK_TAB) return;
  if (CString(L" \"&'<>").Find(static_cast<wchar_t>(character)) >= 0) {
    controls::ZoltMessageBox(L"不能输入&、<、>、\"、'、空格符号", L"警告", MB_OK);
  } else {
    CEdit::OnChar(character, repeats, flags);
  }
}

void CThemeInfoEdit::OnKeyDown(UINT key, UINT repeats, UINT flags) {
  if (key == VK_TAB && next) next->SetFocus();
  if (key != VK_RETURN && key != VK_ESCAPE) CEdit::OnKeyDown(key, repeats, flags);
}

void CThemeInfoEdit::OnSetFocus(CWnd* former) {
  CString text;
  GetWindowText(text);
  if (text.CompareNoCase(hint) == 0) SetWindowText(L"");
  CEdit::OnSetFocus(former);
  if (onFocus) onFocus();
}

void CThemeInfoEdit::OnKillFocus(CWnd* next) {
  if (GetWindowTextLength() == 0) SetWindowText(hint);
  CEdit::OnKillFocus(next);
  if (onFocus) onFocus();
}

// --- Its frame

void CThemeInfoEditBox::SetTexts(CString& text, const CString& hint, const CString& name) {
  m_edit.hint = hint;
  m_edit.SetLimitText(kMaxThemeText);
  m_edit.SetWindowText(text.IsEmpty() ? hint : text);
  m_edit.onFocus = [this] { Invalidate(); };
  m_edit.onChange = [&text, hint, name](const CString& typed) {
    if (typed == (text.IsEmpty() ? hint : text)) return;
    text = typed;
    if (GetEditor()) GetEditor()->OnThemeChanged(name);
  };
}

void CThemeInfoEditBox::ChainByTab(CThemeInfoEditBox& one, CThemeInfoEditBox& other) {
  one.m_edit.next = &other.m_edit;
  other.m_edit.next = &one.m_edit;
}

int CThemeInfoEditBox::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  m_edit.Create(WS_CHILD | WS_VISIBLE | WS_VSCROLL | ES_AUTOVSCROLL | ES_MULTILINE,
                CRect(2, 2, create->cx - 2, create->cy - 2), this, 3336);
  m_edit.SetFont(controls::GetSharedFont(20));
  m_edit.SetMargins(6, 6);
  m_edit.SetWindowRgn(CreateRoundRectRgn(0, 0, create->cx - 3, create->cy - 3, 6, 6), FALSE);  // round like the frame
  return 0;
}

BOOL CThemeInfoEditBox::OnEraseBkgnd(CDC*) {
  return TRUE;
}

void CThemeInfoEditBox::OnPaint() {
  PaintFrame(this, ::GetFocus() == m_edit.m_hWnd ? 9329 : 9325);
}

// --- The page

CThemeInfoEditor::CThemeInfoEditor() : m_icon(m_data, m_items, IconItem()) {
  m_strClassName = L"ThemeInfoEditor";
}

int CThemeInfoEditor::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  const struct {
    const wchar_t* text;
    CRect place;
  } labels[] = {
      {L"主题图标", {50, 70, 120, 95}}, {L"主题作者", {50, 155, 120, 180}}, {L"主题介绍", {50, 202, 120, 228}}};
  for (int i = 0; i < 3; ++i) {
    m_labels[i].InitFont(controls::kFontFace, 22, kLabel);
    m_labels[i].Create(labels[i].text, WS_CHILD | WS_VISIBLE, labels[i].place, this, static_cast<UINT>(3333 + i));
  }
  PackageState& theme = GetPackageState();
  const PackageState defaults;
  m_author.Create(WS_VISIBLE, CRect(130, 153, 380, 180), this, 3337);
  m_author.SetTexts(theme.author, defaults.author, L"author");
  m_summary.Create(WS_VISIBLE, CRect(130, 200, 380, 265), this, 3338);
  m_summary.SetTexts(theme.summary, defaults.summary, L"summary");
  CThemeInfoEditBox::ChainByTab(m_author, m_summary);
  m_icon.Create(WS_VISIBLE, CRect(130, 0, 227, 150), this, 3339);
  return 0;
}

// The background that cells have on all other pages.
void CThemeInfoEditor::OnPaint() {
  PaintFrame(this, 9282, {9, 0, 8, 10});
}

}  // namespace morvane
