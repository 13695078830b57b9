/*
 * Maps the keys of theme items to the screens that show them and to the areas that they fill. The
 * tables at the top hold all the knowledge, and the functions only search them. GetScreensOfItem
 * turns its table into a map on the first call, whereas GetFilledAreaIdByFiller walks through a
 * table of pairs and then falls back on FindKey with a list of keys that name their own areas.
 * Such lists are plain texts with blanks between the keys; SplitKeys cuts them up, and FindKey
 * searches them in place.
 */
#include "model/morvane/emulator/components/item_vocabulary.h"

#include <algorithm>
#include <map>

#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

constexpr const wchar_t kTime[] = L"idle_scr_time_color";
// Repeats the key from kTime, because a list has to be one complete literal.
constexpr const wchar_t kItem[] = L"idle_scr_time_color zolt_list_large_text_color large_text_selected_color";
constexpr const wchar_t kSmallText[] = L"zolt_list_small_text_color small_text_selected_color";
constexpr const wchar_t kTabs[] = L"zolt_tabwidget_label_normal_color zolt_tabwidget_label_color";
// The compiler joins the pieces of a literal without adding anything, so every piece but the last
// must end with a blank. Otherwise two keys would merge into one that nobody looks for.
constexpr const wchar_t kMessages[] =
    L"idle_scr_time_color zolt_mms_send_btn_color zolt_mms_receive_text_color zolt_mms_send_text_color "
    L"zolt_mms_text_time_color zolt_mms_header_time_color";
// Contains the keys of kItem and the first key of kSmallText as well, so a screen with this list
// should not also get a row with one of those. GetScreensOfItem would then name the screen twice
// for the shared keys.
constexpr const wchar_t kAlertList[] =
    L"idle_scr_time_color zolt_list_large_text_color zolt_list_small_text_color zolt_alert_dialog_title_text_color "
    L"zolt_alert_list_large_text_normal_color zolt_alert_list_large_text_color "
    L"zolt_alert_list_small_text_normal_color zolt_alert_list_small_text_color";
constexpr const wchar_t kRadio[] = L"list_radio_selected_filler list_radio_unselected_filler";

// A screen may have several rows, which lets screens share the lists above. The order of the rows
// is the order in which GetScreensOfItem returns the screens: list_radio_selected_filler gives the
// miniature icon screen first and MMI_SCRCATEGORY3319_ID second.
constexpr struct {
  const wchar_t *screen, *keys;
} kScreens[] = {
    {L"MMI_SCRCATEGORY_THEME_MINIATURE_ICON_ID", kItem},
    {L"MMI_SCRCATEGORY_THEME_MINIATURE_ICON_ID", kSmallText},
    {L"MMI_SCRCATEGORY_THEME_MINIATURE_ICON_ID", kTabs},
    {L"MMI_SCRCATEGORY33_ID", kTime},
    {L"MMI_SCRCATEGORY14_MATRIX_ID", kTime},
    {L"MMI_SCRCATEGORY14_PAGE_ID", L"idle_scr_time_color main_menu_icon_text_color"},
    {L"MMI_SCRCATEGORY_MAIN_MENU_THIRD_ID",
     L"idle_scr_time_color zolt_launcher_folder_group_title_color zolt_launcher_folder_group_text_color"},
    {L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID", kMessages},
    {L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID", kMessages},
    {L"MMI_SCRCATEGORY_GENERAL_LIST_ID", kItem},
    {L"MMI_SCRCATEGORY_GENERAL_LIST_ID", kSmallText},
    {L"MMI_SCRCATEGORY_SCROLL_LIST_ID", kItem},
    {L"MMI_SCRCATEGORY_SCROLL_LIST_ID", kSmallText},
    {L"MMI_SCRCATEGORY_SCROLL_LIST_ID", kTabs},
    {L"MMI_SCRCATEGORY_ALERT_LIST_ID", kAlertList},
    {L"MMI_SCRCATEGORY_STATUS_BACKGROUND_ID",
     L"idle_scr_time_color zolt_status_bar_button_text_color zolt_status_bar_clear_all_button_color "
     L"zolt_status_bar_latest_event_title_color zolt_status_bar_latest_event_content_color "
     L"zolt_status_bar_latest_event_time_color"},
    {L"MMI_SCRCATEGORY3319_ID", kItem},
    {L"MMI_SCRCATEGORY3325_ID", kItem},
    {L"MMI_SCRCATEGORY3325_ID", kSmallText},
    {L"MMI_SCRCATEGORY3325_ID", L"zolt_btn_text_normal_color zolt_btn_text_color"},
    {L"MMI_SCRCATEGORY62_ID", kItem},
    {L"MMI_SCRCATEGORY62_ID", kSmallText},
    {L"MMI_SCRCATEGORY62_ID",
     L"zolt_alert_dialog_title_text_color zolt_alert_dialog_content_text_color "
     L"zolt_alert_dialog_button_text_normal_color zolt_alert_dialog_button_text_color"},
    {L"MMI_SCRCATEGORY_POPUP_FULL_DIALOG_ID", kAlertList},
    {L"MMI_SCRCATEGORY_ON_OFF_CONTROL_ID", kItem},
    {L"MMI_SCRCATEGORY_SCROLL_BAR_ID", kItem},
    {L"MMI_SCRCATEGORY_SCROLL_BAR_ID", kTabs},
    {L"MMI_SCRCATEGORY_CASCADE_ID", L"idle_scr_time_color zolt_menu_disable_text_color zolt_menu_default_text_color"},
    {L"MMI_SCRCATEGORY_THEME_MINIATURE_ICON_ID", kRadio},
    {L"MMI_SCRCATEGORY3319_ID", kRadio},
    {L"MMI_SCRCATEGORY3325_ID", L"list_check_selected_filler list_check_unselected_filler"},
};

// Several fillers can share one area: list_background_filler and sub_menu_bkg_image_filler both
// lead to LIST_SUB_MENU_FILLEDAREA_ID. The table therefore works only from filler to area, and an
// area does not tell its filler.
constexpr struct {
  const wchar_t *filler, *area;
} kAreas[] = {
    {L"softkey_lsk_up_filler", L"LSK_UP_FILLEDAREA_ID"},
    {L"LSK_down_filler", L"LSK_DOWN_FILLEDAREA_ID"},
    {L"softkey_rsk_up_filler", L"RSK_UP_FILLEDAREA_ID"},
    {L"RSK_down_filler", L"RSK_DOWN_FILLEDAREA_ID"},
    {L"title_filler", L"TITLE_FILLEDAREA_ID"},
    {L"status_icon_bar_filler", L"STATUS_BAR_FILLEDAREA_ID"},
    {L"main_menu_background_filler", L"LIST_FILLEDAREA_ID"},
    {L"list_background_filler", L"LIST_SUB_MENU_FILLEDAREA_ID"},
    {L"popup_description_background_filler", L"HINT_FILLEDAREA_ID"},
    {L"matrix_background_filler", L"MATRIX_SUB_MENU_FILLEDAREA_ID"},
    {L"inline_list_background_filler", L"INLINE_LIST_MENU_FILLEDAREA_ID"},
    {L"CM_screen_background_filler", L"INCOMING_CALL_FILLEDAREA_ID"},
    {L"multitap_filler", L"MULTITAP_BAR_FILLEDAREA_ID"},
    {L"inputbox_filler", L"MULTILINE_INPUTBOX_FILLEDAREA_ID"},
    {L"PIN_screen_background_filler", L"PIN_SCREEN_FILLEDAREA_ID"},
    {L"PIN_inputbox_background_filler", L"PIN_INPUT_BOX_FILLEDAREA_ID"},
    {L"Progress_screen_background_filler", L"PROGRESS_SCREEN_FILLEDAREA_ID"},
    {L"inline_edit_unfocussed_filler", L"DATE_INPUT_BOX_FILLEDAREA_ID"},
    {L"inline_edit_focussed_filler", L"TIME_INPUT_BOX_FILLEDAREA_ID"},
    {L"menuitem_two_line_highlight_filler", L"MENUITEM_TWO_LINE_FILLEDAREA_ID"},
    {L"tab_blink_tab_filler", L"TAB_BILNK_FILLEDAREA_ID"},
    {L"tab_highlight_tab_filler", L"TAB_HIGHLIGHT_FILLEDAREA_ID"},
    {L"tab_normal_tab_filler", L"TAB_NORMAL_FILLEDAREA_ID"},
    {L"menuitem_thick_with_tab_highlight_filler", L"THICK_HIGHLIGHT_FILLER_ID"},
    {L"tab_title_filler", L"TAB_TITLE_FILLEDAREA_ID"},
    {L"softkey_bar_bkg_filler", L"SOFTKEY_BKG_FILLEDAREA_ID"},
    {L"idle_bkg_filler", L"IDLE_BKG_FILLER_ID"},
    {L"main_menu_bkg_filler", L"MATRIX_MENU_FILLEDAREA_ID"},
    {L"sub_menu_bkg_image_filler", L"LIST_SUB_MENU_FILLEDAREA_ID"},
    {L"menuitem_single_line_highlight_filler", L"SINGLE_LINE_FILLEDAREA_ID"},
    {L"menuitem_thick_highlight_filler", L"THICK_HIGHLIGHT_FILLER_ID"},
    {L"menuitem_multirow_highlight_filler", L"MULTIROW_HIGHLIGHT_FILLER_ID"},
    {L"main_menu_bidegree_tab_highlight_filler", L"BIDEGREE_TAB_FILLEDAREA_ID"},
    {L"main_menu_bidegree_tab_background_filler", L"BIDEGREE_TAB_BKG_FILLEDAREA_ID"},
    {L"rotated_bkg_filler", L"ROTATE_BKG_FILLEDAREA_ID"},
    {L"rotated_title_filler", L"ROTATE_TITLE_FILLEDAREA_ID"},
    {L"small_screen_title_filler", L"SMALL_TITLE_FILLEDAREA_ID"},
    {L"TabTitleSettingGeneral_filler", L"TAB_SETTING_GENERAL_ID"},
    {L"TabTitleSettingSound_filler", L"TAB_SETTING_SOUND_ID"},
    {L"TabTitleSettingCall_filler", L"TAB_SETTING_CALL_ID"},
    {L"TabTitleSettingDisplay_filler", L"TAB_SETTING_DISPLAY_ID"},
    {L"TabTitleCalllogDialed_filler", L"TAB_CALLLOG_DIALED_ID"},
    {L"TabTitleCalllogMissed_filler", L"TAB_CALLLOG_MISSED_ID"},
    {L"TabTitleCalllogMixed_filler", L"TAB_CALLLOG_MIXED_ID"},
    {L"TabTitleCalllogReceived_filler", L"TAB_CALLLOG_RECEIVED_ID"},
    {L"TabTitleFilePhone_filler", L"TAB_FILE_PHONE_ID"},
    {L"TabTitleFileTflash_filler", L"TAB_FILE_TFLASH_ID"},
    {L"TabTitleFileSetting_filler", L"TAB_FILE_SETTING_ID"},
    {L"TabTitleOrganizerPim_filler", L"TAB_ORGANIZER_PIM_ID"},
    {L"TabTitleOrganizerTime_filler", L"TAB_ORGANIZER_TIME_ID"},
    {L"TabTitleOrganizerStudy_filler", L"TAB_ORGANIZER_STUDY_ID"},
    {L"TabTitlePhonebookEdit_filler", L"TAB_PHONEBOOK_EDIT_ID"},
    {L"TabTitlePhonebookGroup_filler", L"TAB_PHONEBOOK_GROUP_ID"},
    {L"TabTitlePhonebookName_filler", L"TAB_PHONEBOOK_NAME_ID"},
    {L"TabTitlePhonebookSetting_filler", L"TAB_PHONEBOOK_SETTING_ID"},
};

// For these, the key is also the id of the area.
constexpr wchar_t kOwnAreas[] =
    L"popup_bkg_image list_radio_selected_filler list_radio_unselected_filler list_check_unselected_filler "
    L"list_check_selected_filler inline_edit_left_arrow_image inline_edit_right_arrow_image "
    L"matrix_main_menu_highlight_image rotated_popup_bkg_image cascade_menu_submenu_left_arrow_image "
    L"cascade_menu_submenu_right_arrow_image ime_focused_background_filler ime_background_filler "
    L"popup_full_height_bkg_image";

}  // namespace

// The reference stays valid until the program ends, because both the map and the empty list are
// static. Callers can keep it without copying.
const std::vector<CString>& GetScreensOfItem(const CString& key) {
  // The lambda runs once, on the first call, and turns the table around: from keys per screen to
  // screens per key. So main_menu_icon_text_color ends up with the single entry
  // MMI_SCRCATEGORY14_PAGE_ID.
  static const std::map<CString, std::vector<CString>> known = [] {
    std::map<CString, std::vector<CString>> screens;
    // Entries are appended without a check for duplicates, so a key must not occur in two rows of
    // the same screen.
    for (const auto& each : kScreens)
      for (const CString& item : SplitKeys(each.keys)) screens[item].emplace_back(each.screen);
    return screens;
  }();
  // An unknown key needs a list that outlives the call, since the function returns a reference.
  static const std::vector<CString> none;
  const auto found = known.find(key);
  return found == known.end() ? none : found->second;
}

CString GetFilledAreaIdByFiller(const CString& fillerKey) {
  // The pairs come first, so a filler that stood in both tables would get the area from its pair.
  // "TITLE_FILLER" gives TITLE_FILLEDAREA_ID.
  for (const auto& each : kAreas) {
    if (fillerKey.CompareNoCase(each.filler) == 0) return each.area;
  }
  // Here the key itself is the answer, in the spelling of the list: "POPUP_BKG_IMAGE" gives
  // popup_bkg_image. If this search fails too, the result is empty.
  return FindKey(kOwnAreas, fillerKey, true);
}

// Makes a new text for each key, which is fine for building the map once. FindKey is the cheaper
// way to look for a single key.
std::vector<CString> SplitKeys(const CString& keys) {
  return CStringHelper::Split(keys, L" ");
}

// Called thousands of times while the designer drags a colour, so it avoids temporary texts.
CString FindKey(std::wstring_view keys, const CString& name, bool inAnyCase) {
  const size_t length = static_cast<size_t>(name.GetLength());
  // Each round looks at one key, from `begin` up to the next blank. An empty name finds nothing.
  // For "cde" in "ab cde", the first round sees 0 to 2 and skips it for its length, and the second
  // sees 3 to 6 and compares.
  for (size_t begin = 0, end = 0; length > 0 && begin < keys.size(); begin = end + 1) {
    // Behind the last key find returns npos. std::min replaces it with the end of the list, which
    // also keeps `end + 1` from wrapping round to 0 and starting the search again.
    end = std::min(keys.find(L' ', begin), keys.size());
    // Comparing lengths rejects most keys without reading their characters. It also makes sure
    // that only whole keys match, never the beginning of a longer one.
    if (end - begin != length) continue;
    const std::wstring_view key = keys.substr(begin, length);
    if (key == static_cast<const wchar_t*>(name)) return name;
    // The view has no terminating zero after the key, so CompareNoCase needs a copy. That copy is
    // made only for a key of the right length that did not match exactly.
    if (inAnyCase && name.CompareNoCase(std::wstring(key).c_str()) == 0) return std::wstring(key).c_str();
  }
  return {};
}

}  // namespace morvane
