#include "model/morvane/pages/widgets/lcd_dialog.h"

#include <algorithm>

#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"

namespace morvane {
namespace {

enum : UINT { kTemplate = 1045, kPage = 2, kFirstButton = 20000 };
constexpr int kLeft = 20, kTop = 12, kMargin = 12, kLabelHeight = 30;
const CSize kButton(100, 140), kStep(120, 170);

CString GetKey(const CLCDSize& size) {
  return size.width + L"x" + size.height;
}

// "Phone_A1_1080x1920.xml" describes the phone A1. Other files are named by their size.
CString GetLabel(const CLCDSize& size, const CXMLPhoneModel& model) {
  const int start = model.filepath.Find(L'_') + 1, end = model.filepath.Find(L'_', start);
  return start > 0 && end > start ? model.filepath.Mid(start, end - start) : GetKey(size);
}

}  // namespace

CLcdDialog::CLcdDialog(CWnd* parent) : CTitledDialog(kTemplate, parent), m_sizes(CScreenManager::LoadLCDSizes()) {
  std::stable_sort(m_sizes.begin(), m_sizes.end(),
                   [](const CLCDSize& a, const CLCDSize& b) { return GetKey(a).CompareNoCase(GetKey(b)) < 0; });
}

void CLcdDialog::SelectLcdSize(const CLCDSize& size) {
  const auto found = std::find_if(m_sizes.begin(), m_sizes.end(), [&](const CLCDSize& each) {
    return each.width.CompareNoCase(size.width) == 0 && each.height.CompareNoCase(size.height) == 0;
  });
  if (found == m_sizes.end()) return;
  m_current = static_cast<size_t>(found - m_sizes.begin());
  for (const CXMLPhoneModel& model : found->phoneModels) {
    if (model.model.CompareNoCase(size.model) != 0) continue;
    found->model = model.model;
    return;
  }
}

CLCDSize CLcdDialog::GetCurrentLcdSize() const {
  return m_current < m_sizes.size() ? m_sizes[m_current] : CLCDSize();
}

BOOL CLcdDialog::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  m_choices.clear();
  CRect room;
  GetClientRect(room);
  room.DeflateRect(kMargin, kHeading, kMargin, kMargin);
  m_page.CreateEX(WS_EX_CONTROLPARENT, WS_CHILD | WS_VISIBLE, CRect(), this, kPage);

  const int right = room.Width() - controls::CSimpleVerScrollBar::kWidth;
  CPoint corner(kLeft, kTop);
  for (size_t size = 0; size < m_sizes.size(); ++size) {
    for (size_t model = 0; model < m_sizes[size].phoneModels.size(); ++model) {
      if (corner.x + kButton.cx > right) corner = CPoint(kLeft, corner.y + kStep.cy);
      AddChoice(size, model, corner);
      corner.x += kStep.cx;
    }
    if (corner.x > kLeft) corner = CPoint(kLeft, corner.y + kStep.cy);
  }
  m_page.MoveWindow(room);  // the page measures its buttons here

  for (const auto& choice : m_choices) {
    const CLCDSize& size = m_sizes[choice->size];
    if (choice->size != m_current || size.phoneModels[choice->model].model != size.model) continue;
    choice->button.SetFocus();
    return FALSE;
  }
  return TRUE;
}

void CLcdDialog::AddChoice(size_t size, size_t model, CPoint corner) {
  const CXMLPhoneModel& phone = m_sizes[size].phoneModels[model];
  const UINT id = kFirstButton + static_cast<UINT>(m_choices.size());
  Choice& choice = *m_choices.emplace_back(new Choice{size, model, {}, {}});
  choice.button.Create(L"", WS_CHILD | WS_VISIBLE | WS_TABSTOP, CRect(corner, kButton), &m_page, id);
  choice.button.LoadPicture(GetModulePaths().workTree + phone.imgpath);
  const CPoint below(corner.x - (kStep.cx - kButton.cx) / 2, corner.y + kButton.cy);
  choice.label.Create(GetLabel(m_sizes[size], phone), WS_CHILD | WS_VISIBLE | SS_CENTER | SS_CENTERIMAGE,
                      CRect(below, CSize(kStep.cx, kLabelHeight)), &m_page);
}

BOOL CLcdDialog::OnCommand(WPARAM wParam, LPARAM lParam) {
  const size_t number = size_t{LOWORD(wParam)} - kFirstButton;
  if (HIWORD(wParam) != BN_CLICKED || number >= m_choices.size()) return CTitledDialog::OnCommand(wParam, lParam);
  const Choice& choice = *m_choices[number];
  m_current = choice.size;
  m_sizes[choice.size].model = m_sizes[choice.size].phoneModels[choice.model].model;
  EndDialog(kChosen);
  return TRUE;
}

}  // namespace morvane
