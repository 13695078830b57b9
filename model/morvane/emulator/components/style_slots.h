// The keys of all theme items that the phone's components use.
#pragma once

#include "model/morvane/emulator/components/theme_style.h"

namespace morvane {

constexpr auto kFiller = CControlDetails::kFiller, kColor = CControlDetails::kColor, kFont = CControlDetails::kFont,
               kImage = CControlDetails::kImage, kInteger = CControlDetails::kInteger;

struct StyleSlotGroup {
  StyleOwner owner;
  int type;
  const wchar_t* keys;  // separated by blanks
  bool inAnyCase = false;
};

constexpr StyleSlotGroup kStyleSlots[] = {
    {StyleOwner::kStatusBar, kFiller, L"status_icon_bar_filler"},

    {StyleOwner::kTitleBar, kFiller,
     L"title_filler tab_title_filler tab_normal_tab_filler tab_highlight_tab_filler tab_blink_tab_filler "
     L"menuitem_two_line_highlight_filler small_screen_title_filler dialer_inputbox_touch_background_filler "
     L"TabTitleSettingGeneral_filler TabTitleSettingSound_filler TabTitleSettingCall_filler "
     L"TabTitleSettingDisplay_filler TabTitleCalllogDialed_filler TabTitleCalllogMissed_filler "
     L"TabTitleCalllogMixed_filler TabTitleCalllogReceived_filler TabTitleFilePhone_filler "
     L"TabTitleFileTflash_filler TabTitleFileSetting_filler TabTitleOrganizerPim_filler "
     L"TabTitleOrganizerTime_filler TabTitleOrganizerStudy_filler TabTitlePhonebookEdit_filler "
     L"TabTitlePhonebookGroup_filler TabTitlePhonebookName_filler TabTitlePhonebookSetting_filler"},
    {StyleOwner::kTitleBar, kColor,
     L"zolt_title_text_color title_text_border_color title_shortcut_text_color tab_title_text_color "
     L"tab_title_text_border_color tab_title_shortcut_text_color calendar_title_text_color calendar_title_bg_color "
     L"main_menu_title_color main_menu_title_border_color cascade_menu_title_text_color "
     L"cascade_menu_title_text_border_color"},
    {StyleOwner::kTitleBar, kFont, L"tab_title_text_font window_title_font"},

    {StyleOwner::kMainMenu, kFiller, L"main_menu_background_filler"},
    {StyleOwner::kMainMenu, kFiller, L"mainmenu_default_bg_filler", true},
    {StyleOwner::kMainMenu, kColor,
     L"zolt_launcher_mainmenu_default_text_color zolt_launcher_folder_group_title_color "
     L"zolt_launcher_folder_group_text_color"},
    {StyleOwner::kMainMenu, kImage, L"mainmenu_cover_image main_menu_icon_bg_land_image"},

    {StyleOwner::kListMenu, kFiller,
     L"list_main_menu_selected_item_filler popup_embedded_lsk_normal_up_filler "
     L"popup_embedded_lsk_normal_down_filler list_selector_background_disabled_filler "
     L"list_selector_background_pressed_filler list_view_background_filler scrollviewbackground_filler "
     L"scrollviewbackground_land_filler list_view_top_filler list_view_mi_filler list_view_bm_filler "
     L"zoltspring_listview_background_filler ic_zolt_contacts_list_section_filler "
     L"divider_horizontal_dark_opaque_filler zolt_action_listmenu_bg_filler zolt_list_item_round_select_filler "
     L"zolt_list_item_top_select_filler zolt_list_item_middle_select_filler zolt_list_item_bottom_select_filler "
     L"mms_chatting_background_filler mms_chatting_land_background_filler progressbar_progress_full_filler "
     L"progressbar_bg_full_filler seek_thumb_normal_filler seek_thumb_pressed_filler zolt_toggle_pint_filler "
     L"zolt_toggle_on_filler zolt_toggle_off_filler popup_top_dark_filler popup_center_dark_filler "
     L"popup_bottom_medium_filler popup_bottom_bright_b_filler alert_dialog_button_pressed_filler "
     L"alert_dialog_button_filler btn_default_normal_filler btn_default_pressed_filler list_check_selected_filler "
     L"list_check_unselected_filler zolt_tab_widget_bg_filler zolt_tab_hl_filler send_out_mms_filler "
     L"incoming_mms_filler mms_chatting_dark_header_filler subject_edittext_background_filler "
     L"zolt_send_defocused_filler zolt_focused_filler ic_launcher_page_point_normal_filler "
     L"ic_launcher_page_point_focused_filler hotseat_bg_total_filler list_radio_unselected_filler "
     L"list_radio_selected_filler"},
    {StyleOwner::kListMenu, kColor,
     L"list_main_menu_normal_text_color list_main_menu_selected_text_color zolt_alert_dialog_content_text_color "
     L"zolt_alert_dialog_title_text_color zolt_alert_dialog_title_text_shadow_color "
     L"zolt_alert_dialog_button_text_normal_color zolt_alert_dialog_button_text_pressed_color "
     L"zolt_listview_background_color"},
    {StyleOwner::kListMenu, kFont, L"list_main_menu_font"},
    {StyleOwner::kListMenu, kImage,
     L"popup_bkg_image hotseat_bg_total_land_image home_button_normal_image home_button_focused_image "
     L"hotseat_phone_normal_image hotseat_phone_focused_image allapps_button_normal_image "
     L"allapps_button_focused_image hotseat_mms_normal_image hotseat_mms_focused_image preview3d_icon_normal_image "
     L"preview3d_icon_focused_image trashcan_normal_image trashcan_focused_image allapps_button_normal_land_image "
     L"hotseat_phone_normal_land_image hotseat_phone_focused_land_image "
     L"allapps_button_focused_land_image hotseat_mms_normal_land_image hotseat_mms_focused_land_image "
     L"ic_menu_add_image ic_menu_search_image ic_menu_notifications_image ic_menu_preferences_image "
     L"ic_menu_gallery_image popup_top_bright_image popup_center_bright_image popup_bottom_bright_image "
     L"popup_full_dark_image status_bar_header_background_image status_bar_background_filler "
     L"status_bar_close_on_filler cands_container_bg_image new_skb_bg_image hand_write_toolbar_bg_image "
     L"zolt_tab_widget_bg_land_image zolt_tab_hl_land_image search_image search_focused_image search_h_image "
     L"add_image add_focused_image add_h_image ic_direction_bg_normal_image ic_direction_bg_highlight_image "
     L"ic_direction_toleft_image ic_direction_toright_image deletezone_animate01_image "
     L"launcherelementedit_bg_image btn_default_small_normal_image"},

    {StyleOwner::kListSubMenu, kFiller,
     L"sub_menu_bkg_image_filler list_selected_item_filler idle_bkg_filler menuitem_multirow_highlight_filler "
     L"menuitem_thick_highlight_filler rotated_bkg_filler editor_background_filler "
     L"msg_detail_header_background_filler msg_detail_background_filler"},
    {StyleOwner::kListSubMenu, kColor, L"list_separator_color"},
    {StyleOwner::kListSubMenu, kColor,
     L"zolt_list_large_text_color zolt_list_small_text_color large_text_selected_color small_text_selected_color "
     L"zolt_listview_item_color zolt_alert_list_large_text_normal_color zolt_alert_list_large_text_selected_color "
     L"zolt_alert_list_small_text_normal_color zolt_alert_list_small_text_selected_color grid_item_text_color "
     L"zolt_tabwidget_label_normal_color zolt_tabwidget_label_pressed_color",
     true},

    {StyleOwner::kMatrixMenu, kFiller, L"main_menu_bkg_filler main_menu_highlight_filler"},
    {StyleOwner::kPageMenu, kImage, L"slide_style_bg_image"},
    {StyleOwner::kThirdMenu, kFiller, L"launcher_folder_bg_filler"},
    {StyleOwner::kThirdMenu, kImage,
     L"ic_launcher_tohome_bg_image ic_launcher_tohome_image ic_launcher_tohome_pressed_image "
     L"ic_launcher_folder_image ic_launcher_dashboard_image ic_launcher_ravikmarket_image"},
    {StyleOwner::kLandMainMenu, kImage, L"home_container_bg_image home_container_bg_land_image"},

    {StyleOwner::kCascadeMenu, kFiller,
     L"menu_background_filler highlight_disabled_filler highlight_pressed_filler "
     L"menu_divider_horizontal_bright_filler menu_divider_vertical_bright_filler "
     L"status_bar_shortcut_backgroud_filler status_bar_title_bar_portrait_filler status_bar_background_filler "
     L"status_bar_divider_horizontal_bright_filler status_bar_close_on_filler status_bar_close_background_filler "
     L"status_bar_btn_clear_normal_filler status_bar_btn_clear_pressed_filler"},
    {StyleOwner::kCascadeMenu, kColor,
     L"zolt_menu_disable_text_color zolt_menu_default_text_color zolt_status_bar_button_text_color "
     L"zolt_status_bar_clear_all_button_color zolt_status_bar_latest_event_title_color "
     L"zolt_status_bar_latest_event_content_color zolt_status_bar_latest_event_time_color"},

    {StyleOwner::kButtonBar, kFiller,
     L"softkey_bar_bkg_filler softkey_lsk_up_filler MSK_up_filler softkey_rsk_up_filler IDLE_LSK_down_filler "
     L"IDLE_MSK_down_filler IDLE_RSK_down_filler"},
    {StyleOwner::kButtonBar, kColor,
     L"LSK_up_text_color MSK_up_text_color RSK_up_text_color softkey_text_border_color arrow_indication_color "
     L"arrow_indication_border_color zolt_btn_text_normal_color zolt_btn_text_pressed_color"},
    {StyleOwner::kButtonBar, kFont, L"button_font"},

    {StyleOwner::kGeneralScreen, kColor, L"Sim_noactive_text_color Sim_active_text_color idle_scr_time_border_color"},

    {StyleOwner::kDialScreen, kImage,
     L"dialing_background_image btn_dial_action_left_normal_image btn_dial_action_left_pressed_image "
     L"btn_dial_action_left_selected_image btn_dial_action_middle_normal_image btn_dial_action_middle_pressed_image "
     L"btn_dial_action_middle_selected_image btn_dial_action_right_normal_image btn_dial_action_right_pressed_image "
     L"btn_dial_action_right_selected_image zolt_single_mode_title_image zolt_hangup_bg_image zolt_hangup_hl_image "
     L"zolt_nolock_answer_bg_image zolt_nolock_answer_hl_image zolt_nolock_decline_bg_image "
     L"zolt_nolock_decline_hl_image"},
    {StyleOwner::kDialScreen, kColor,
     L"zolt_mms_receive_text_color zolt_mms_send_text_color zolt_mms_text_time_color zolt_mms_header_time_color "
     L"zolt_mms_send_btn_color"},

    {StyleOwner::kLockScreen, kImage,
     L"lock_screen_bg_img lock_split_point_img lock_battery_leverl_red_9_img lock_battery_leverl_green_9_img "
     L"lock_battery_red_light_img lock_red_slider_img lock_batterry_green_light_slider_img "
     L"lock_soundon_normal_icon_img lock_soundon_pressed_icon_img lock_unlock_normal_icon_img "
     L"lock_unlock_pressed_icon_img lock_left_lock_icon_img lock_right_silent_icon_img lock_right_unsilent_icon_img "
     L"lock_slider_bg_img"},

    {StyleOwner::kBackground, kInteger,
     L"bg_opacity_full_integer bg_opacity_high_integer bg_opacity_medium_integer bg_opacity_low_integer"},
};

// The keys are "ic_launcher_" + name + "_image".
constexpr wchar_t kLauncherIcons[] =
    L"browser calcultor calender camera clock compass dialer email filemanager gallery3d lomo_camera weather music "
    L"noquery zolt_contacts zoltnotepad reader recorder settings smsmms todolist video vossly_gamecenter vossly_market "
    L"vossly_music vossly_note vossly_ota vossly_reader vossly_sync wifi_hotspot flash_light tribune operation_manual "
    L"safe save_power individuation_settings download radio locknow vossly_feedback";

}  // namespace morvane
