#include "model/morvane/emulator/screen_creator.h"

#include <algorithm>

#include "model/morvane/emulator/control_set_drawing.h"
#include "model/morvane/emulator/screen_vocabulary.h"
#include "model/morvane/emulator/string_control.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/gdi/dc.h"

namespace morvane {
namespace {

void FillWhite(HDC dc, CSize size) {
  const CRect canvas(CPoint(), size);
  FillRect(dc, &canvas, static_cast<HBRUSH>(GetStockObject(WHITE_BRUSH)));
}

// These screens show one state of a control, whatever the caller asks for.
int GetShownIndex(const CString& screenId, int selectedIndex) {
  if (screenId.CompareNoCase(L"MMI_SCRCATEGORY33_ID") == 0) return 1;
  if (screenId.CompareNoCase(L"MMI_SCRCATEGORY15_LIST_ID") == 0) return 2;
  return selectedIndex;
}

// On these screens a control has one text for all its states.
bool HasSingleTexts(const CString& screenId) {
  static constexpr const wchar_t* kScreens[] = {L"MMI_SCRCATEGORY_TABBAR_ID",    L"MMI_SCRCATEGORY14_MATRIX_ID",
                                                L"MMI_SCRCATEGORY14_PAGE_ID",    L"MMI_SCRCATEGORY_MAINMENU_LAND_ID",
                                                L"MMI_SCRCATEGORY_TODESKTOP_ID", L"MMI_SCRCATEGORY_MAIN_MENU_THIRD_ID",
                                                L"MMI_SCRCATEGORY_ALERT_LIST_ID"};
  return std::any_of(std::begin(kScreens), std::end(kScreens),
                     [&](const wchar_t* each) { return screenId.CompareNoCase(each) == 0; });
}

template <class Record>
const Record* At(const std::vector<Record>& records, int position) {
  return position >= 0 && static_cast<size_t>(position) < records.size() ? &records[position] : nullptr;
}

void TakeCurrentPhone(const CString& width, const CString& height) {
  SetPhoneSetup({{_wtoi(width), _wtoi(height)}, CScreenManager::LoadFontInfo(), CScreenManager::LoadConfigInfo()});
}

}  // namespace

void CCategoryScreenCreator::DrawScreen(HDC dc, const CString& screenId, int selectedIndex, bool overlay) {
  m_screenId = screenId;
  m_selectedIndex = GetShownIndex(screenId, selectedIndex);
  m_selection = GetSelection();
  const std::shared_ptr<const PhoneSetup> phone = GetPhoneSetup();
  if (!overlay) FillWhite(dc, phone->lcdSize);
  const CScreen screen = CScreenManager::LoadScreenDetails(screenId);
  if (!screen.backgroundid.IsEmpty()) CVQPicture::DrawImageFile(dc, phone->GetLcdRect(), screen.imagepath);
  DrawControlSets(dc, screen, true);
}

void CCategoryScreenCreator::DrawPreviewScreen(HDC dc, const CString& screenId, const CString& sizeKey,
                                               bool statusBar) {
  m_selection = {};
  FillWhite(dc, GetScreenSize(sizeKey));
  if (const auto screen = CScreenManager::LoadControlSets(screenId, sizeKey)) DrawControlSets(dc, *screen, statusBar);
}

void CCategoryScreenCreator::DrawControlSets(HDC dc, const CScreen& screen, bool statusBar) {
  for (const CControlSet& set : screen.controlSets) {
    switch (set.kind) {
      case ControlSetKind::BASIC_CONTROL_SET:
        for (const CControl& control : set.controlList) DrawBasicControl(dc, control);
        break;
      case ControlSetKind::LOCKSCREEN_CONTROL_SET:
        DrawControlSet(dc, set, true, m_selection);
        break;
      case ControlSetKind::COMMON_CONTROL_SET:
        DrawControlSet(dc, set, statusBar, m_selection);
        break;
    }
  }
}

void CCategoryScreenCreator::DrawBasicControl(HDC dc, const CControl& control) {
  const CRect rect(CPoint(control.x, control.y), CSize(control.width, control.height));
  if (control.type == ControlType::STRING) {
    const bool first = m_selectedIndex == -1 || HasSingleTexts(m_screenId);
    const CString_List* const text = At(control.strings, first ? 0 : m_selectedIndex);
    if (!text) return;
    CStringControl::Draw(dc, rect, *text);
    const bool hasStyle = m_selection.imageIndex == -1 || m_selection.imageIndex == control.style;
    if (hasStyle && m_selection.IsInAnyCase(text->id)) DrawRedFrames(dc, rect, {0, -1, 1});
  } else if (control.type == ControlType::IMAGE) {
    if (const VqCompImage* const image = At(control.images, m_selectedIndex)) {
      CVQPicture::DrawCompImage(dc, rect, *image);
    }
  }
}

void CCategoryScreenCreator::SetLcdSize(const CString& width, const CString& height, const CString& model) {
  CScreenManager::SetCurrentScreen(width, height, model);
  TakeCurrentPhone(width, height);
}

void CCategoryScreenCreator::ReloadLcdSize(const CString& width, const CString& height, const CString& model) {
  CScreenManager::SetCurrentModel(width, height, model);
  TakeCurrentPhone(width, height);
}

void CCategoryScreenCreator::ReleaseModelConfig() {
  CScreenManager::ReleaseModelXmls();
  ReleaseColorTables();
}

CSize GetScreenSize(const CString& sizeKey) {
  const int cross = sizeKey.Find(L'x');
  return cross < 0 ? CSize() : CSize(_wtoi(sizeKey.Mid(cross + 1)), _wtoi(sizeKey.Left(cross)));
}

}  // namespace morvane
