#include "model/morvane/emulator/components/string_control.h"

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/text_renderer.h"

namespace morvane {
namespace {

constexpr struct {
  const wchar_t *id, *bold, *color;
} kDefaults[] = {
    {L"default_text_color", L"1", L"255,20,20,20"},
    {L"default_text_color2", L"0", L"255,255,255,255"},
    {L"default_text_color3", L"0", L"255,158,158,158"},
};

// Texts whose colour has another key. A pressed control has style 1; rows of a scrolling list have style 2.
constexpr struct {
  const wchar_t *id, *color, *pressed;
  bool scrolls = false;
} kStates[] = {
    {L"main_menu_icon_text_color", L"zolt_launcher_mainmenu_default_text_color",
     L"zolt_launcher_mainmenu_default_text_color"},
    {L"zolt_list_large_text_color", L"zolt_list_large_text_color", L"large_text_selected_color", true},
    {L"zolt_list_small_text_color", L"zolt_list_small_text_color", L"small_text_selected_color", true},
    {L"zolt_tabwidget_label_color", L"zolt_tabwidget_label_normal_color", L"zolt_tabwidget_label_pressed_color"},
    {L"zolt_alert_dialog_button_text_color", L"zolt_alert_dialog_button_text_normal_color",
     L"zolt_alert_dialog_button_text_pressed_color"},
    {L"zolt_alert_list_large_text_color", L"zolt_alert_list_large_text_normal_color",
     L"zolt_alert_list_large_text_selected_color"},
    {L"zolt_alert_list_small_text_color", L"zolt_alert_list_small_text_normal_color",
     L"zolt_alert_list_small_text_selected_color"},
    {L"zolt_btn_text_color", L"zolt_btn_text_normal_color", L"zolt_btn_text_pressed_color"},
};

constexpr struct {
  const wchar_t *keys, *bold;
  int alignment;
} kLooks[] = {
    {L"idle_scr_time_color zolt_list_large_text_color large_text_selected_color zolt_list_small_text_color "
     L"small_text_selected_color zolt_tabwidget_label_normal_color zolt_tabwidget_label_pressed_color "
     L"zolt_alert_dialog_content_text_color zolt_alert_list_large_text_normal_color "
     L"zolt_alert_list_large_text_selected_color zolt_alert_list_small_text_normal_color "
     L"zolt_alert_list_small_text_selected_color grid_item_text_color",
     L"1", kTextLeft},
    {L"zolt_alert_dialog_title_text_color zolt_alert_dialog_button_text_pressed_color "
     L"zolt_alert_dialog_button_text_normal_color zolt_btn_text_normal_color zolt_btn_text_pressed_color",
     L"1", kTextCenter},
    {L"zolt_mms_send_btn_color zolt_mms_receive_text_color zolt_mms_send_text_color zolt_mms_text_time_color "
     L"zolt_mms_header_time_color zolt_status_bar_button_text_color zolt_status_bar_clear_all_button_color "
     L"zolt_status_bar_latest_event_title_color zolt_status_bar_latest_event_content_color "
     L"zolt_status_bar_latest_event_time_color zolt_menu_disable_text_color zolt_menu_default_text_color",
     L"0", kTextLeft},
    {L"zolt_launcher_mainmenu_default_text_color zolt_launcher_folder_group_title_color "
     L"zolt_launcher_folder_group_text_color",
     L"0", kTextCenter},
};

void Write(HDC dc, const CRect& rect, const CString_List& record, int alignment, const CString& color,
           const wchar_t* bold) {
  CTextRenderer().DrawSource(dc, rect, alignment, record, {color, color, {std::to_wstring(rect.Height()), bold}});
}

bool IsPressed(const PressState& press, const CRect& text, const CString& id) {
  return (press.rect & text) == text && (id == press.texts[0] || id == press.texts[1]);
}

}  // namespace

CString CStringControl::GetColorKey(const ScreenDrawing& screen, const CString& id, const CControl& control) {
  for (const auto& state : kStates) {
    if (id.CompareNoCase(state.id) != 0) continue;
    const bool isSelected = state.scrolls && control.style == 2 && screen.switches.ListItemSelectSwitch == 1;
    const bool pressed = screen.press.rect.IsRectEmpty() ? control.style == 1 || isSelected
                                                         : IsPressed(screen.press, control.GetRect(), id);
    return pressed ? state.pressed : state.color;
  }
  return id;
}

void CStringControl::Draw(const ScreenDrawing& screen, const CControl& control, const CString_List& record) {
  const CRect rect = control.GetRect();
  if (!screen.items) {
    for (const auto& look : kDefaults) {
      if (record.id.CompareNoCase(look.id) == 0) Write(screen.dc, rect, record, kTextCenter, look.color, look.bold);
    }
    return;
  }
  const CString wanted = GetColorKey(screen, record.id, control);
  for (const CControlDetails& item : screen.items->items) {
    const auto* const own = item.GetValue<CColor>();
    if (!own || item.name.CompareNoCase(record.id) != 0) continue;
    for (const auto& look : kLooks) {
      const CString key = FindKey(look.keys, wanted, true);
      if (key.IsEmpty()) continue;
      const CString color = key == L"idle_scr_time_color" ? CString(own->m_strValue) : screen.theme->colors[key];
      Write(screen.dc, rect, record, look.alignment, color, look.bold);
    }
  }
}

}  // namespace morvane
