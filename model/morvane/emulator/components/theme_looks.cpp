/*
 * Paints controls whose whole look is a picture or filler of the open theme, driven by a table
 * instead of a function per control. DrawThemeLook walks kLooks from top to bottom, takes the rows
 * whose type equals the control's and whose condition, if there is one, holds, and hands them to
 * DrawLook. The conditions read either control.style or the switches of the screen, so one type
 * can have a row for each of its states. DrawLook picks the routine by the row's How and looks the
 * key up among the theme's fillers or pictures.
 */
#include "model/morvane/emulator/components/theme_looks.h"

#include "controls/base/nine_patch.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/gdi/dc.h"

namespace morvane {
namespace {

using Condition = bool (*)(const ScreenDrawing& screen, const CControl& control);

// Compares the whole style, not single bits, so a control with one more flag fails:
// HasStyle<kWide> holds for 0x100E0 but not for 0x100E1. The number is a template argument because
// a Condition is a plain function pointer and cannot carry a captured value.
template <int style>
bool HasStyle(const ScreenDrawing&, const CControl& control) {
  return control.style == style;
}
// Complements HasStyle<0>: the two rows of LIST_RADIO, like those of LIST_CHECK, cover every style
// exactly once. Style 0 gives the unselected filler, 1 or 7 the selected one.
bool IsOn(const ScreenDrawing&, const CControl& control) {
  return control.style != 0;
}
// The switch is named at compile time by a pointer to member, so one template serves all switches
// and still yields a plain function. Only an exact match counts: a value that no row names, such
// as 0 for DialActionState, leaves the controls of those rows undrawn.
template <int PreviewSwitches::*state, int value>
bool Shows(const ScreenDrawing& screen, const CControl&) {
  return screen.switches.*state == value;
}
// A flag that is tested by mask, so it may stand beside other bits: 0x2001 is still a plain list.
constexpr int kPlainList = 0x2000;
// Holds while the switch is 0, and for a control with the kPlainList bit whatever the switch says.
// Such a control therefore keeps its normal list fillers while others show the selection.
bool IsPlainItem(const ScreenDrawing& screen, const CControl& control) {
  // The & binds tighter than ||, so the flag test is an operand of its own, and a nonzero result
  // counts as true.
  return screen.switches.ListItemSelectSwitch == 0 || control.style & kPlainList;
}
// Excludes IsPlainItem, so a list never gets a plain row and a selected row at once. For switch
// values 0 and 1 exactly one of the two holds; with another value and no flag neither does, and
// the list rows draw nothing.
bool IsSelectedItem(const ScreenDrawing& screen, const CControl& control) {
  // The parentheses are needed: ! binds tighter than &, so without them 0 or 1 would be masked
  // with 0x2000, which gives 0 for every style.
  return screen.switches.ListItemSelectSwitch == 1 && !(control.style & kPlainList);
}

// Used through HasStyle and so compared as a whole, unlike kPlainList. The four button rows that
// ask for it draw nothing at another style.
constexpr int kWide = 0x100E0;  // `control.style` of wide controls
using Switches = PreviewSwitches;

// Decides the routine and also where the key is looked up: kFiller and kPlainFiller read the
// fillers, kStretched, kPatch and kPicture the pictures. The ending of the key has no say in this:
// STATUS_BAR_CLOSE_ON has a key in _filler but takes a picture, while STATUS_BAR_CLOSE uses the
// same key for a filler.
enum class How {
  kFiller,       // a picture is stretched
  kPlainFiller,  // a picture stands in the middle
  kStretched,    // by CNinePatchDrawer
  kPatch,        // by CPatchNine
  kPicture,      // in its own size
  kWhite,        // not from the theme
};

// One row of the table. Type and how must be given; the other two may be left out from the end, so
// a row with a condition needs a key before it.
struct Look {
  int type;
  How how;
  // Null only in the kWhite rows, where DrawLook does not read it.
  const wchar_t* key = nullptr;
  // Null means that the row applies in every state.
  Condition isShown = nullptr;
};

using namespace ControlType;
using enum How;

// The order counts where several rows fit the same control, since later ones are painted over
// earlier ones: ZOLT_TAB_WIDGET gets its white ground first and the filler on top. Rows that stand
// for alternative states must have conditions that exclude each other, or both are painted. Rows
// of different types never meet, so their order is free.
constexpr Look kLooks[] = {
    {IDLE_BG, kPlainFiller, L"idle_bkg_filler"},
    {ROTATE_BG, kPlainFiller, L"rotated_bkg_filler"},
    {EDITOR_BKG, kPlainFiller, L"editor_background_filler"},
    {MSG_DETAIL_BKG, kPlainFiller, L"msg_detail_background_filler"},
    {MSG_DETAIL_HEADER_BKG, kPlainFiller, L"msg_detail_header_background_filler"},
    {POPUP_EMBEDDED_NORMAL_UP, kPlainFiller, L"popup_embedded_lsk_normal_up_filler"},
    {POPUP_EMBEDDED_NORMAL_DOWN, kPlainFiller, L"popup_embedded_lsk_normal_down_filler"},

    {MENU_ADD, kPicture, L"ic_menu_add_image"},
    {MENU_GALLERY, kPicture, L"ic_menu_gallery_image"},
    {MENU_SEARCH, kPicture, L"ic_menu_search_image"},
    {MENU_NOTIFICATIONS, kPicture, L"ic_menu_notifications_image"},
    {MENU_PREFERENCES, kPicture, L"ic_menu_preferences_image"},

    {POPUP_TOP_DARK, kFiller, L"popup_top_dark_filler"},
    {POPUP_CENTER_DARK, kFiller, L"popup_center_dark_filler"},
    {POPUP_BOTTOM_DARK, kFiller, L"popup_bottom_medium_filler"},
    {POPUP_TOP_BRIGHT, kPatch, L"popup_top_bright_image"},
    {POPUP_CENTER_BRIGHT, kPatch, L"popup_center_bright_image"},
    {POPUP_BOTTOM_BRIGHT, kPatch, L"popup_bottom_bright_image"},
    {POPUP_FULL_DARK, kStretched, L"popup_full_dark_image"},
    {ALERT_DIALOG_BOTTOM_BACKGROUND, kFiller, L"popup_bottom_bright_b_filler"},
    {POPUP_ALERT_DIALOG_BUTTON, kFiller, L"alert_dialog_button_filler", HasStyle<kWide>},
    {POPUP_ALERT_DIALOG_BUTTON_PRESSED, kFiller, L"alert_dialog_button_pressed_filler", HasStyle<kWide>},

    {BTN_DEFAULT_BIG, kFiller, L"btn_default_normal_filler", HasStyle<kWide>},
    {BTN_DEFAULT_PRESS_BIG, kFiller, L"btn_default_pressed_filler", HasStyle<kWide>},
    {BTN_DEFAULT_SMALL, kPatch, L"btn_default_small_normal_image"},
    {LIST_RADIO, kFiller, L"list_radio_selected_filler", IsOn},
    {LIST_RADIO, kFiller, L"list_radio_unselected_filler", HasStyle<0>},
    {LIST_CHECK, kFiller, L"list_check_selected_filler", IsOn},
    {LIST_CHECK, kFiller, L"list_check_unselected_filler", HasStyle<0>},
    {PROGRESSBAR_BG_FULL, kFiller, L"progressbar_bg_full_filler"},
    {PROGRESSBAR_PROGRESS_FULL, kFiller, L"progressbar_progress_full_filler"},
    {SEEK_THUMB, kFiller, L"seek_thumb_normal_filler"},

    {HOTSEAT_BG_TOTAL, kFiller, L"hotseat_bg_total_filler"},
    {HOTSEAT_BG_TOTAL_LAND, kPicture, L"hotseat_bg_total_land_image"},
    {HOME_CONTAINER_BG, kPicture, L"home_container_bg_image"},
    {HOME_CONTAINER_BG_LAND, kPicture, L"home_container_bg_land_image"},
    {HOME_BUTTON_NORMAL, kPatch, L"home_button_normal_image", Shows<&Switches::HotseatFocusSwitch, 0>},
    {HOTSEAT_PHONE_NORMAL, kPatch, L"hotseat_phone_normal_image", Shows<&Switches::HotseatFocusSwitch, 0>},
    {ALLAPPS_BUTTON_NORMAL, kPatch, L"allapps_button_normal_image", Shows<&Switches::HotseatFocusSwitch, 0>},
    {HOTSEAT_MMS_NORMAL, kPatch, L"hotseat_mms_normal_image", Shows<&Switches::HotseatFocusSwitch, 0>},
    {HOME_BUTTON_FOCUSED, kPatch, L"home_button_focused_image", Shows<&Switches::HotseatFocusSwitch, 1>},
    {HOTSEAT_PHONE_FOCUSED, kPatch, L"hotseat_phone_focused_image", Shows<&Switches::HotseatFocusSwitch, 1>},
    {ALLAPPS_BUTTON_FOCUSED, kPatch, L"allapps_button_focused_image", Shows<&Switches::HotseatFocusSwitch, 1>},
    {HOTSEAT_MMS_FOCUSED, kPatch, L"hotseat_mms_focused_image", Shows<&Switches::HotseatFocusSwitch, 1>},
    {HOTSEAT_PHONE_NORMAL_LAND, kPicture, L"hotseat_phone_normal_land_image",
     Shows<&Switches::HotseatLandFocusSwitch, 0>},
    {HOTSEAT_PHONE_FOCUSED_LAND, kPicture, L"hotseat_phone_focused_land_image",
     Shows<&Switches::HotseatLandFocusSwitch, 1>},
    {ALLAPPS_BUTTON_NORMAL_LAND, kPicture, L"allapps_button_normal_land_image",
     Shows<&Switches::HotseatLandFocusSwitch, 0>},
    {HOTSEAT_MMS_NORMAL_LAND, kPicture, L"hotseat_mms_normal_land_image", Shows<&Switches::HotseatLandFocusSwitch, 0>},
    {ALLAPPS_BUTTON_FOCUSED_LAND, kPicture, L"allapps_button_focused_land_image",
     Shows<&Switches::HotseatLandFocusSwitch, 1>},
    {HOTSEAT_MMS_FOCUSED_LAND, kPicture, L"hotseat_mms_focused_land_image",
     Shows<&Switches::HotseatLandFocusSwitch, 1>},
    {PREVIEW3D_ICON_NORMAL, kStretched, L"preview3d_icon_normal_image"},
    {PREVIEW3D_ICON_FOCUSED, kStretched, L"preview3d_icon_focused_image"},
    {TRASHCAN_NORMAL, kStretched, L"trashcan_normal_image"},
    {TRASHCAN_FOCUSED, kStretched, L"trashcan_focused_image"},

    {STATUS_BAR_HEADER_BACKGROUND, kPatch, L"status_bar_header_background_image"},
    {STATUS_BAR_CLOSE_ON, kPatch, L"status_bar_close_on_filler"},
    {CANDS_CONTAINER_BG, kPatch, L"cands_container_bg_image"},
    {NEW_SKB_BG, kPatch, L"new_skb_bg_image"},
    {HAND_WRITE_TOOLBAR_BG, kPicture, L"hand_write_toolbar_bg_image"},

    {LIST_VIEW_TOP, kFiller, L"list_view_top_filler", IsPlainItem},
    {LIST_VIEW_MI, kFiller, L"list_view_mi_filler", IsPlainItem},
    {LIST_VIEW_BM, kFiller, L"list_view_bm_filler", IsPlainItem},
    {LIST_VIEW_BACKGROUND, kFiller, L"list_view_background_filler", IsPlainItem},
    {ZOLT_LIST_ITEM_TOP_SELECT, kFiller, L"zolt_list_item_top_select_filler", IsSelectedItem},
    {ZOLT_LIST_ITEM_MIDDLE_SELECT, kFiller, L"zolt_list_item_middle_select_filler", IsSelectedItem},
    {ZOLT_LIST_ITEM_BOTTOM_SELECT, kFiller, L"zolt_list_item_bottom_select_filler", IsSelectedItem},
    {ZOLT_LIST_ITEM_ROUND_SELECT, kFiller, L"zolt_list_item_round_select_filler", IsSelectedItem},

    {SLIDE_STYLE_BG, kPicture, L"slide_style_bg_image"},
    {IC_LAUNCHER_FOLDER, kStretched, L"ic_launcher_folder_image"},
    {LAUNCHER_FOLDER_BG, kFiller, L"launcher_folder_bg_filler"},
    {DASHBOARD, kStretched, L"ic_launcher_dashboard_image"},
    {RAVIKMARKET, kStretched, L"ic_launcher_ravikmarket_image"},
    {IC_LAUNCHER_TOHOME, kStretched, L"ic_launcher_tohome_image", Shows<&Switches::ToHomePressedSwitch, 0>},
    {IC_LAUNCHER_TOHOME_PRESSED, kStretched, L"ic_launcher_tohome_pressed_image",
     Shows<&Switches::ToHomePressedSwitch, 1>},
    {IC_LAUNCHER_TOHOME_BG, kStretched, L"ic_launcher_tohome_bg_image"},

    {IC_ZOLT_CONTACTS_LIST_SECTION, kFiller, L"ic_zolt_contacts_list_section_filler"},
    {DIVIDER_HORIZONTAL_DARK, kFiller, L"divider_horizontal_dark_opaque_filler"},
    {ACTION_LISTMENU_BG, kFiller, L"zolt_action_listmenu_bg_filler"},
    {ZOLT_TAB_WIDGET, kWhite},
    {ZOLT_TAB_WIDGET, kFiller, L"zolt_tab_widget_bg_filler"},
    {ZOLT_TAB_WIDGET_LAND, kWhite},
    {ZOLT_TAB_WIDGET_LAND, kStretched, L"zolt_tab_widget_bg_land_image"},
    {ZOLT_TAB_HL, kFiller, L"zolt_tab_hl_filler", HasStyle<0x4000>},
    {ZOLT_TAB_HL_LAND, kStretched, L"zolt_tab_hl_land_image"},

    {SEND_OUT_MMS, kFiller, L"send_out_mms_filler"},
    {INCOMING_MMS, kFiller, L"incoming_mms_filler"},
    {CHAT_DARK_HEADER_MMS, kFiller, L"mms_chatting_dark_header_filler"},
    {SUBJECT_EDITTEXT_BACKGROUND, kFiller, L"subject_edittext_background_filler"},
    {ZOLT_SEND_DEFOCUSED, kFiller, L"zolt_send_defocused_filler"},

    {DIAL_BG, kStretched, L"dialing_background_image"},
    {BTN_DIAL_ACTION_LEFT, kPatch, L"btn_dial_action_left_normal_image", Shows<&Switches::DialActionState, 1>},
    {BTN_DIAL_ACTION_LEFT, kPatch, L"btn_dial_action_left_pressed_image", Shows<&Switches::DialActionState, 2>},
    {BTN_DIAL_ACTION_LEFT, kPatch, L"btn_dial_action_left_selected_image", Shows<&Switches::DialActionState, 3>},
    {BTN_DIAL_ACTION_MIDDLE, kPatch, L"btn_dial_action_middle_normal_image", Shows<&Switches::DialActionState, 1>},
    {BTN_DIAL_ACTION_MIDDLE, kPatch, L"btn_dial_action_middle_pressed_image", Shows<&Switches::DialActionState, 2>},
    {BTN_DIAL_ACTION_MIDDLE, kPatch, L"btn_dial_action_middle_selected_image", Shows<&Switches::DialActionState, 3>},
    {BTN_DIAL_ACTION_RIGHT, kPatch, L"btn_dial_action_right_normal_image", Shows<&Switches::DialActionState, 1>},
    {BTN_DIAL_ACTION_RIGHT, kPatch, L"btn_dial_action_right_pressed_image", Shows<&Switches::DialActionState, 2>},
    {BTN_DIAL_ACTION_RIGHT, kPatch, L"btn_dial_action_right_selected_image", Shows<&Switches::DialActionState, 3>},
    {ZOLT_SINGLE_MODE_TITLE, kStretched, L"zolt_single_mode_title_image"},
    {ZOLT_HANGUP, kPatch, L"zolt_hangup_bg_image", Shows<&Switches::HangupState, 1>},
    {ZOLT_HANGUP, kPatch, L"zolt_hangup_hl_image", Shows<&Switches::HangupState, 2>},
    {ZOLT_NOLOCK_ANSWER, kPatch, L"zolt_nolock_answer_bg_image", Shows<&Switches::NolockCallState, 1>},
    {ZOLT_NOLOCK_ANSWER, kPatch, L"zolt_nolock_answer_hl_image", Shows<&Switches::NolockCallState, 2>},
    {ZOLT_NOLOCK_DECLINE, kPatch, L"zolt_nolock_decline_bg_image", Shows<&Switches::NolockCallState, 1>},
    {ZOLT_NOLOCK_DECLINE, kPatch, L"zolt_nolock_decline_hl_image", Shows<&Switches::NolockCallState, 2>},

    {MENU_BACKGROUND, kFiller, L"menu_background_filler"},
    {MENU_HIGHLIGHT_DISABLE, kFiller, L"highlight_disabled_filler"},
    {MENU_HIGHLIGHT_PRESSED, kFiller, L"highlight_pressed_filler", HasStyle<1>},
    {MENU_DIVIDER_HORIZONTAL_BRIGHT, kFiller, L"menu_divider_horizontal_bright_filler"},
    {MENU_DIVIDER_VERTICAL_BRIGHT, kFiller, L"menu_divider_vertical_bright_filler"},

    {SEARCH, kPatch, L"search_image", Shows<&Switches::SearchAddState, 1>},
    {SEARCH, kPatch, L"search_h_image", Shows<&Switches::SearchAddState, 2>},
    {SEARCH, kPatch, L"search_focused_image", Shows<&Switches::SearchAddState, 3>},
    {ADD, kPatch, L"add_image", Shows<&Switches::SearchAddState, 1>},
    {ADD, kPatch, L"add_h_image", Shows<&Switches::SearchAddState, 2>},
    {ADD, kPatch, L"add_focused_image", Shows<&Switches::SearchAddState, 3>},
    {IC_DIRECTION_BG_NORMAL, kStretched, L"ic_direction_bg_normal_image"},
    {IC_DIRECTION_BG_HIGHLIGHT, kStretched, L"ic_direction_bg_highlight_image"},
    {IC_DIRECTION_TOLEFT, kStretched, L"ic_direction_toleft_image"},
    {IC_DIRECTION_TORIGHT, kStretched, L"ic_direction_toright_image"},
    {DELETEZONE_ANIMATE, kStretched, L"deletezone_animate01_image"},
    {LAUNCHERELEMENTEDIT_BG, kStretched, L"launcherelementedit_bg_image"},

    {STATUS_BAR_SHORTCUT_BACKGROUD, kFiller, L"status_bar_shortcut_backgroud_filler"},
    {STATUS_BAR_TITLE_BACKGROUD, kFiller, L"status_bar_title_bar_portrait_filler"},
    {STATUS_BAR_BACKGROUD, kFiller, L"status_bar_background_filler"},
    {STATUS_BAR_DIVIDER_HORIZONTAL_BRIGHT, kFiller, L"status_bar_divider_horizontal_bright_filler"},
    {STATUS_BAR_CLOSE, kFiller, L"status_bar_close_on_filler"},
    {STATUS_BAR_CLOSE_BACKGROUND, kFiller, L"status_bar_close_background_filler"},
    {STATUS_BAR_BTN_CLEAR_NORMAL, kFiller, L"status_bar_btn_clear_normal_filler"},
    {STATUS_BAR_BTN_CLEAR_PRESSED, kFiller, L"status_bar_btn_clear_pressed_filler"},
    {PAGE_POINT_NARMAL, kFiller, L"ic_launcher_page_point_normal_filler"},
    {PAGE_POINT_FOCUSED, kFiller, L"ic_launcher_page_point_focused_filler"},
};

// A key that the theme lacks yields an empty value, not an error, and the drawing routine is still
// called with it. The switch has no default, so a compiler that warns about unhandled enumerators
// can point here when How grows.
void DrawLook(const ScreenDrawing& screen, const CRect& rect, How how, const wchar_t* key) {
  switch (how) {
    case kFiller:
      return DrawStretchedFiller(screen.dc, rect, screen.theme->fillers[key]);
    case kPlainFiller:
      return CRectRenderer::DrawFilledArea(screen.dc, rect, screen.theme->fillers[key]);
    // The call and the return are separate statements here and in the next case, because a void
    // function may return a call directly only if that call is void as well.
    case kStretched:
      CNinePatchDrawer::DrawFile(screen.dc, screen.theme->pictures[key], rect);
      return;
    case kPatch:
      controls::CPatchNine::DrawPatchNinePng(screen.dc, screen.theme->pictures[key], rect);
      return;
    case kPicture:
      return CVQPicture::DrawImageFile(screen.dc, rect, screen.theme->pictures[key]);
    // The brush is a stock object of GDI, so it must not be kept track of or deleted here.
    // FillRect leaves out the right and bottom edges of the rectangle, as GDI does by convention.
    case kWhite:
      FillRect(screen.dc, &rect, static_cast<HBRUSH>(GetStockObject(WHITE_BRUSH)));
  }
}

}  // namespace

// Scans the whole table for each control. With DialActionState 2, a BTN_DIAL_ACTION_LEFT meets
// three rows of its type, but only the pressed picture passes its condition.
void DrawThemeLook(const ScreenDrawing& screen, const CControl& control) {
  // The loop must not stop at the first match, or controls made of two layers would lose the upper
  // one.
  for (const Look& look : kLooks) {
    // The type is compared first, so conditions run only for rows of this control's type. The null
    // test has to come before the call, since most rows have no condition.
    if (look.type != control.type || (look.isShown && !look.isShown(screen, control))) continue;
    DrawLook(screen, control.GetRect(), look.how, look.key);
  }
}

}  // namespace morvane
