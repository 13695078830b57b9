#include <algorithm>

#include "controls/base/nine_patch.h"
#include "model/morvane/emulator/components/button_bar.h"
#include "model/morvane/emulator/components/calendar.h"
#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/scroll_bar.h"
#include "model/morvane/emulator/components/title_bar.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/screen_vocabulary.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "platform/files/files.h"
#include "platform/gdi/objects.h"
#include "platform/picture/codec.h"
#include "platform/picture/loaded_picture.h"

namespace morvane {
namespace {

// --- Controls that show one thing from the theme

using Condition = bool (*)(const ScreenDrawing& screen, const CControl& control);

template <int style>
bool HasStyle(const ScreenDrawing&, const CControl& control) {
  return control.style == style;
}
bool IsOn(const ScreenDrawing&, const CControl& control) {
  return control.style != 0;
}
template <int PreviewSwitches::*state, int value>
bool Shows(const ScreenDrawing& screen, const CControl&) {
  return screen.switches.*state == value;
}
template <int value>
bool HotseatShows(const ScreenDrawing& screen, const CControl&) {
  return screen.switches.HotseatFocusSwitch1 == value && screen.switches.HotseatFocusSwitch2 == value;
}
constexpr int kPlainList = 0x2000;
bool IsPlainItem(const ScreenDrawing& screen, const CControl& control) {
  return screen.switches.ListItemSelectSwitch == 0 || control.style & kPlainList;
}
bool IsSelectedItem(const ScreenDrawing& screen, const CControl& control) {
  return screen.switches.ListItemSelectSwitch == 1 && !(control.style & kPlainList);
}

constexpr int kWide = 0x100E0;  // a style
constexpr Condition kLandNormal = Shows<&PreviewSwitches::HotseatLandFocusSwitch, 0>,
                    kLandFocused = Shows<&PreviewSwitches::HotseatLandFocusSwitch, 1>,
                    kDial1 = Shows<&PreviewSwitches::DialActionState, 1>,
                    kDial2 = Shows<&PreviewSwitches::DialActionState, 2>,
                    kDial3 = Shows<&PreviewSwitches::DialActionState, 3>,
                    kHangup1 = Shows<&PreviewSwitches::HangupState, 1>,
                    kHangup2 = Shows<&PreviewSwitches::HangupState, 2>,
                    kCall1 = Shows<&PreviewSwitches::NolockCallState, 1>,
                    kCall2 = Shows<&PreviewSwitches::NolockCallState, 2>,
                    kSearch1 = Shows<&PreviewSwitches::SearchAddState, 1>,
                    kSearch2 = Shows<&PreviewSwitches::SearchAddState, 2>,
                    kSearch3 = Shows<&PreviewSwitches::SearchAddState, 3>,
                    kHomeNormal = Shows<&PreviewSwitches::ToHomePressedSwitch, 0>,
                    kHomePressed = Shows<&PreviewSwitches::ToHomePressedSwitch, 1>;

enum class How {
  kFiller,       // a picture is stretched
  kPlainFiller,  // a picture stands in the middle
  kStretched,    // by CNinePatchDrawer
  kPatch,        // by CPatchNine
  kPicture,      // in its own size
};

struct Look {
  int type;
  How how;
  const wchar_t* key;
  Condition isShown = nullptr;
};

constexpr Look kLooks[] = {
    {ControlType::IDLE_BG, How::kPlainFiller, L"idle_bkg_filler"},
    {ControlType::ROTATE_BG, How::kPlainFiller, L"rotated_bkg_filler"},
    {ControlType::EDITOR_BKG, How::kPlainFiller, L"editor_background_filler"},
    {ControlType::MSG_DETAIL_BKG, How::kPlainFiller, L"msg_detail_background_filler"},
    {ControlType::MSG_DETAIL_HEADER_BKG, How::kPlainFiller, L"msg_detail_header_background_filler"},
    {ControlType::POPUP_EMBEDDED_NORMAL_UP, How::kPlainFiller, L"popup_embedded_lsk_normal_up_filler"},
    {ControlType::POPUP_EMBEDDED_NORMAL_DOWN, How::kPlainFiller, L"popup_embedded_lsk_normal_down_filler"},

    {ControlType::MENU_ADD, How::kPicture, L"ic_menu_add_image"},
    {ControlType::MENU_GALLERY, How::kPicture, L"ic_menu_gallery_image"},
    {ControlType::MENU_SEARCH, How::kPicture, L"ic_menu_search_image"},
    {ControlType::MENU_NOTIFICATIONS, How::kPicture, L"ic_menu_notifications_image"},
    {ControlType::MENU_PREFERENCES, How::kPicture, L"ic_menu_preferences_image"},

    {ControlType::POPUP_TOP_DARK, How::kFiller, L"popup_top_dark_filler"},
    {ControlType::POPUP_CENTER_DARK, How::kFiller, L"popup_center_dark_filler"},
    {ControlType::POPUP_BOTTOM_DARK, How::kFiller, L"popup_bottom_medium_filler"},
    {ControlType::POPUP_TOP_BRIGHT, How::kPatch, L"popup_top_bright_image"},
    {ControlType::POPUP_CENTER_BRIGHT, How::kPatch, L"popup_center_bright_image"},
    {ControlType::POPUP_BOTTOM_BRIGHT, How::kPatch, L"popup_bottom_bright_image"},
    {ControlType::POPUP_FULL_DARK, How::kStretched, L"popup_full_dark_image"},
    {ControlType::ALERT_DIALOG_BOTTOM_BACKGROUND, How::kFiller, L"popup_bottom_bright_b_filler"},
    {ControlType::POPUP_ALERT_DIALOG_BUTTON, How::kFiller, L"alert_dialog_button_filler", HasStyle<kWide>},
    {ControlType::POPUP_ALERT_DIALOG_BUTTON_PRESSED, How::kFiller, L"alert_dialog_button_pressed_filler",
     HasStyle<kWide>},

    {ControlType::BTN_DEFAULT_BIG, How::kFiller, L"btn_default_normal_filler", HasStyle<kWide>},
    {ControlType::BTN_DEFAULT_PRESS_BIG, How::kFiller, L"btn_default_pressed_filler", HasStyle<kWide>},
    {ControlType::BTN_DEFAULT_SMALL, How::kPatch, L"btn_default_small_normal_image"},
    {ControlType::LIST_RADIO, How::kFiller, L"list_radio_selected_filler", IsOn},
    {ControlType::LIST_RADIO, How::kFiller, L"list_radio_unselected_filler", HasStyle<0>},
    {ControlType::LIST_CHECK, How::kFiller, L"list_check_selected_filler", IsOn},
    {ControlType::LIST_CHECK, How::kFiller, L"list_check_unselected_filler", HasStyle<0>},
    {ControlType::PROGRESSBAR_BG_FULL, How::kFiller, L"progressbar_bg_full_filler"},
    {ControlType::PROGRESSBAR_PROGRESS_FULL, How::kFiller, L"progressbar_progress_full_filler"},
    {ControlType::SEEK_THUMB, How::kFiller, L"seek_thumb_normal_filler"},

    {ControlType::HOTSEAT_BG_TOTAL, How::kFiller, L"hotseat_bg_total_filler"},
    {ControlType::HOTSEAT_BG_TOTAL_LAND, How::kPicture, L"hotseat_bg_total_land_image"},
    {ControlType::HOME_CONTAINER_BG, How::kPicture, L"home_container_bg_image"},
    {ControlType::HOME_CONTAINER_BG_LAND, How::kPicture, L"home_container_bg_land_image"},
    {ControlType::HOME_BUTTON_NORMAL, How::kPatch, L"home_button_normal_image", HotseatShows<0>},
    {ControlType::HOTSEAT_PHONE_NORMAL, How::kPatch, L"hotseat_phone_normal_image", HotseatShows<0>},
    {ControlType::ALLAPPS_BUTTON_NORMAL, How::kPatch, L"allapps_button_normal_image", HotseatShows<0>},
    {ControlType::HOTSEAT_MMS_NORMAL, How::kPatch, L"hotseat_mms_normal_image", HotseatShows<0>},
    {ControlType::HOME_BUTTON_FOCUSED, How::kPatch, L"home_button_focused_image", HotseatShows<1>},
    {ControlType::HOTSEAT_PHONE_FOCUSED, How::kPatch, L"hotseat_phone_focused_image", HotseatShows<1>},
    {ControlType::ALLAPPS_BUTTON_FOCUSED, How::kPatch, L"allapps_button_focused_image", HotseatShows<1>},
    {ControlType::HOTSEAT_MMS_FOCUSED, How::kPatch, L"hotseat_mms_focused_image", HotseatShows<1>},
    {ControlType::ALLAPPS_BUTTON_NORMAL_LAND, How::kPicture, L"allapps_button_normal_land_image", kLandNormal},
    {ControlType::HOTSEAT_MMS_NORMAL_LAND, How::kPicture, L"hotseat_mms_normal_land_image", kLandNormal},
    {ControlType::ALLAPPS_BUTTON_FOCUSED_LAND, How::kPicture, L"allapps_button_focused_land_image", kLandFocused},
    {ControlType::HOTSEAT_MMS_FOCUSED_LAND, How::kPicture, L"hotseat_mms_focused_land_image", kLandFocused},
    {ControlType::PREVIEW3D_ICON_NORMAL, How::kStretched, L"preview3d_icon_normal_image"},
    {ControlType::PREVIEW3D_ICON_FOCUSED, How::kStretched, L"preview3d_icon_focused_image"},
    {ControlType::TRASHCAN_NORMAL, How::kStretched, L"trashcan_normal_image"},
    {ControlType::TRASHCAN_FOCUSED, How::kStretched, L"trashcan_focused_image"},

    {ControlType::STATUS_BAR_HEADER_BACKGROUND, How::kPatch, L"status_bar_header_background_image"},
    {ControlType::STATUS_BAR_CLOSE_ON, How::kPatch, L"status_bar_close_on_filler"},
    {ControlType::CANDS_CONTAINER_BG, How::kPatch, L"cands_container_bg_image"},
    {ControlType::NEW_SKB_BG, How::kPatch, L"new_skb_bg_image"},
    {ControlType::HAND_WRITE_TOOLBAR_BG, How::kPicture, L"hand_write_toolbar_bg_image"},

    {ControlType::LIST_VIEW_TOP, How::kFiller, L"list_view_top_filler", IsPlainItem},
    {ControlType::LIST_VIEW_MI, How::kFiller, L"list_view_mi_filler", IsPlainItem},
    {ControlType::LIST_VIEW_BM, How::kFiller, L"list_view_bm_filler", IsPlainItem},
    {ControlType::LIST_VIEW_BACKGROUND, How::kFiller, L"list_view_background_filler", IsPlainItem},
    {ControlType::ZOLT_LIST_ITEM_TOP_SELECT, How::kFiller, L"zolt_list_item_top_select_filler", IsSelectedItem},
    {ControlType::ZOLT_LIST_ITEM_MIDDLE_SELECT, How::kFiller, L"zolt_list_item_middle_select_filler", IsSelectedItem},
    {ControlType::ZOLT_LIST_ITEM_BOTTOM_SELECT, How::kFiller, L"zolt_list_item_bottom_select_filler", IsSelectedItem},
    {ControlType::ZOLT_LIST_ITEM_ROUND_SELECT, How::kFiller, L"zolt_list_item_round_select_filler", IsSelectedItem},

    {ControlType::SLIDE_STYLE_BG, How::kPicture, L"slide_style_bg_image"},
    {ControlType::IC_LAUNCHER_FOLDER, How::kStretched, L"ic_launcher_folder_image"},
    {ControlType::LAUNCHER_FOLDER_BG, How::kFiller, L"launcher_folder_bg_filler"},
    {ControlType::DASHBOARD, How::kStretched, L"ic_launcher_dashboard_image"},
    {ControlType::RAVIKMARKET, How::kStretched, L"ic_launcher_ravikmarket_image"},
    {ControlType::IC_LAUNCHER_TOHOME, How::kStretched, L"ic_launcher_tohome_image", kHomeNormal},
    {ControlType::IC_LAUNCHER_TOHOME_PRESSED, How::kStretched, L"ic_launcher_tohome_pressed_image", kHomePressed},
    {ControlType::IC_LAUNCHER_TOHOME_BG, How::kStretched, L"ic_launcher_tohome_bg_image"},

    {ControlType::IC_ZOLT_CONTACTS_LIST_SECTION, How::kFiller, L"ic_zolt_contacts_list_section_filler"},
    {ControlType::DIVIDER_HORIZONTAL_DARK, How::kFiller, L"divider_horizontal_dark_opaque_filler"},
    {ControlType::ACTION_LISTMENU_BG, How::kFiller, L"zolt_action_listmenu_bg_filler"},
    {ControlType::ZOLT_TAB_WIDGET, How::kFiller, L"zolt_tab_widget_bg_filler"},
    {ControlType::ZOLT_TAB_WIDGET_LAND, How::kStretched, L"zolt_tab_widget_bg_land_image"},
    {ControlType::ZOLT_TAB_HL, How::kFiller, L"zolt_tab_hl_filler", HasStyle<0x4000>},
    {ControlType::ZOLT_TAB_HL_LAND, How::kStretched, L"zolt_tab_hl_land_image"},

    {ControlType::SEND_OUT_MMS, How::kFiller, L"send_out_mms_filler"},
    {ControlType::INCOMING_MMS, How::kFiller, L"incoming_mms_filler"},
    {ControlType::CHAT_DARK_HEADER_MMS, How::kFiller, L"mms_chatting_dark_header_filler"},
    {ControlType::SUBJECT_EDITTEXT_BACKGROUND, How::kFiller, L"subject_edittext_background_filler"},
    {ControlType::ZOLT_SEND_DEFOCUSED, How::kFiller, L"zolt_send_defocused_filler"},

    {ControlType::DIAL_BG, How::kStretched, L"dialing_background_image"},
    {ControlType::BTN_DIAL_ACTION_LEFT, How::kPatch, L"btn_dial_action_left_normal_image", kDial1},
    {ControlType::BTN_DIAL_ACTION_LEFT, How::kPatch, L"btn_dial_action_left_pressed_image", kDial2},
    {ControlType::BTN_DIAL_ACTION_LEFT, How::kPatch, L"btn_dial_action_left_selected_image", kDial3},
    {ControlType::BTN_DIAL_ACTION_MIDDLE, How::kPatch, L"btn_dial_action_middle_normal_image", kDial1},
    {ControlType::BTN_DIAL_ACTION_MIDDLE, How::kPatch, L"btn_dial_action_middle_pressed_image", kDial2},
    {ControlType::BTN_DIAL_ACTION_MIDDLE, How::kPatch, L"btn_dial_action_middle_selected_image", kDial3},
    {ControlType::BTN_DIAL_ACTION_RIGHT, How::kPatch, L"btn_dial_action_right_normal_image", kDial1},
    {ControlType::BTN_DIAL_ACTION_RIGHT, How::kPatch, L"btn_dial_action_right_pressed_image", kDial2},
    {ControlType::BTN_DIAL_ACTION_RIGHT, How::kPatch, L"btn_dial_action_right_selected_image", kDial3},
    {ControlType::ZOLT_SINGLE_MODE_TITLE, How::kStretched, L"zolt_single_mode_title_image"},
    {ControlType::ZOLT_HANGUP, How::kPatch, L"zolt_hangup_bg_image", kHangup1},
    {ControlType::ZOLT_HANGUP, How::kPatch, L"zolt_hangup_hl_image", kHangup2},
    {ControlType::ZOLT_NOLOCK_ANSWER, How::kPatch, L"zolt_nolock_answer_bg_image", kCall1},
    {ControlType::ZOLT_NOLOCK_ANSWER, How::kPatch, L"zolt_nolock_answer_hl_image", kCall2},
    {ControlType::ZOLT_NOLOCK_DECLINE, How::kPatch, L"zolt_nolock_decline_bg_image", kCall1},
    {ControlType::ZOLT_NOLOCK_DECLINE, How::kPatch, L"zolt_nolock_decline_hl_image", kCall2},

    {ControlType::MENU_BACKGROUND, How::kFiller, L"menu_background_filler"},
    {ControlType::MENU_HIGHLIGHT_DISABLE, How::kFiller, L"highlight_disabled_filler"},
    {ControlType::MENU_HIGHLIGHT_PRESSED, How::kFiller, L"highlight_pressed_filler", HasStyle<1>},
    {ControlType::MENU_DIVIDER_HORIZONTAL_BRIGHT, How::kFiller, L"menu_divider_horizontal_bright_filler"},
    {ControlType::MENU_DIVIDER_VERTICAL_BRIGHT, How::kFiller, L"menu_divider_vertical_bright_filler"},

    {ControlType::SEARCH, How::kPatch, L"search_image", kSearch1},
    {ControlType::SEARCH, How::kPatch, L"search_h_image", kSearch2},
    {ControlType::SEARCH, How::kPatch, L"search_focused_image", kSearch3},
    {ControlType::ADD, How::kPatch, L"add_image", kSearch1},
    {ControlType::ADD, How::kPatch, L"add_h_image", kSearch2},
    {ControlType::ADD, How::kPatch, L"add_focused_image", kSearch3},
    {ControlType::IC_DIRECTION_BG_NORMAL, How::kStretched, L"ic_direction_bg_normal_image"},
    {ControlType::IC_DIRECTION_BG_HIGHLIGHT, How::kStretched, L"ic_direction_bg_highlight_image"},
    {ControlType::IC_DIRECTION_TOLEFT, How::kStretched, L"ic_direction_toleft_image"},
    {ControlType::IC_DIRECTION_TORIGHT, How::kStretched, L"ic_direction_toright_image"},
    {ControlType::DELETEZONE_ANIMATE, How::kStretched, L"deletezone_animate01_image"},
    {ControlType::LAUNCHERELEMENTEDIT_BG, How::kStretched, L"launcherelementedit_bg_image"},

    {ControlType::STATUS_BAR_SHORTCUT_BACKGROUD, How::kFiller, L"status_bar_shortcut_backgroud_filler"},
    {ControlType::STATUS_BAR_TITLE_BACKGROUD, How::kFiller, L"status_bar_title_bar_portrait_filler"},
    {ControlType::STATUS_BAR_BACKGROUD, How::kFiller, L"status_bar_background_filler"},
    {ControlType::STATUS_BAR_DIVIDER_HORIZONTAL_BRIGHT, How::kFiller, L"status_bar_divider_horizontal_bright_filler"},
    {ControlType::STATUS_BAR_CLOSE, How::kFiller, L"status_bar_close_on_filler"},
    {ControlType::STATUS_BAR_CLOSE_BACKGROUND, How::kFiller, L"status_bar_close_background_filler"},
    {ControlType::STATUS_BAR_BTN_CLEAR_NORMAL, How::kFiller, L"status_bar_btn_clear_normal_filler"},
    {ControlType::STATUS_BAR_BTN_CLEAR_PRESSED, How::kFiller, L"status_bar_btn_clear_pressed_filler"},
    {ControlType::PAGE_POINT_NARMAL, How::kFiller, L"ic_launcher_page_point_normal_filler"},
    {ControlType::PAGE_POINT_FOCUSED, How::kFiller, L"ic_launcher_page_point_focused_filler"},
};

void DrawLook(const ScreenDrawing& screen, const CRect& rect, How how, const wchar_t* key) {
  switch (how) {
    case How::kFiller:
      return DrawStretchedFiller(screen.dc, rect, screen.theme->fillers[key]);
    case How::kPlainFiller:
      return CRectRenderer::DrawFilledArea(screen.dc, rect, screen.theme->fillers[key]);
    case How::kStretched:
      CNinePatchDrawer::DrawFile(screen.dc, screen.theme->pictures[key], rect);
      return;
    case How::kPatch:
      controls::CPatchNine::DrawPatchNinePng(screen.dc, screen.theme->pictures[key], rect);
      return;
    case How::kPicture:
      return CVQPicture::DrawImageFile(screen.dc, rect, screen.theme->pictures[key]);
  }
}

// --- Grounds

// A popup brings a ground of its own, which also replaces that of later screens.
void DrawScreenGround(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kDialog = 0x2000, kRaised = 0x4000;
  if (!screen.popupBackground.IsEmpty()) return;
  const CRect rect = control.GetRect();
  const int shape = control.style & kRaised ? 1 : 0;
  const CScreenThemeInfo* const info =
      control.style & kDialog ? screen.theme->FindScreen(L"MMI_SCRCATEGORY62_ID") : screen.items;
  const CString white = L"255,255,255,255";
  if (!info) return CRectRenderer::DrawSolidRect(screen.dc, rect, white, shape);

  CUIFilledArea ground{L"UI_FILLED_AREA_SINGLE_BORDER|UI_FILLED_AREA_TYPE_COLOR", white, white};
  for (const CControlDetails& item : info->items) {
    if (const auto* const filler = item.GetValue<CUIFilledArea>()) {
      return CRectRenderer::DrawFilledArea(screen.dc, rect, *filler, shape);
    }
    const auto* const color = item.GetValue<CColor>();
    if (!color) continue;
    if (item.name.CompareNoCase(L"popup_screen_background_color") == 0) ground.fillColor = color->m_strValue;
    if (item.name.CompareNoCase(L"popup_screen_border_color") == 0) ground.borderColor = color->m_strValue;
  }
  if (shape == 1) CRectRenderer::DrawFilledArea(screen.dc, rect + CPoint(1, 1), ground, shape);
  CRectRenderer::DrawFilledArea(screen.dc, rect, ground, shape);
}

CString FindPictureItem(const ScreenDrawing& screen, const VqCompImage& image) {
  if (!screen.items) return {};
  for (const CControlDetails& item : screen.items->items) {
    const auto* const picture = item.GetValue<VqCompImage>();
    if (picture && item.name.CompareNoCase(image.imageid) == 0) return picture->path;
  }
  return {};
}

void DrawPopupGround(ScreenDrawing& screen, const CControl& control, int position, bool replacesLaterOnes) {
  const VqCompImage* const image = At(control.images, position);
  if (!image) return;
  CString path = FindFillerPicture(screen, control, position);
  if (path.IsEmpty()) {
    path = FindPictureItem(screen, *image);
    if (replacesLaterOnes && !path.IsEmpty()) screen.popupBackground = path;
  }
  if (path.IsEmpty()) return CVQPicture::DrawCompImage(screen.dc, control.GetRect(), *image);
  if (replacesLaterOnes && !PathFileExists(path)) screen.popupBackground.Empty();
  CVQPicture::DrawImageFile(screen.dc, control.GetRect(), path);
}

void DrawRounded(HDC dc, const CRect& rect, const CString& path) {
  const HRGN round = CreateRoundRectRgn(rect.left, rect.top, rect.right, rect.bottom, 15, 15);
  SelectClipRgn(dc, round);
  controls::CPatchNine::DrawPatchNinePng(dc, path, rect);
  SelectClipRgn(dc, nullptr);
  DeleteObject(round);
}

// --- Others

void DrawStatusBar(const ScreenDrawing& screen, const CControl& control) {
  const CXMLStatusBarConfig& config = screen.phone->config.statusBarConfig;
  const CRect rect = control.GetRect();
  if (!(control.style & 1)) {
    controls::CPatchNine::DrawPatchNinePng(screen.dc, screen.theme->fillers[L"status_icon_bar_filler"].bitmapPath,
                                           rect);
  }
  const int width = _wtoi(config.IMGWIDTH), step = width + _wtoi(config.IMGSPACING);
  CRect place = rect;
  place.left += _wtoi(config.IMGLEFTALIGN);
  place.right = place.left + width;
  for (const VqCompImage& image : control.images) {
    if (place.right > rect.right) return;
    CVQPicture::DrawCompImage(screen.dc, place, image);
    place.OffsetRect(step, 0);
  }
}

// Its picture side by side; what remains gets one that is squeezed.
void DrawTiledStatusBar(const ScreenDrawing& screen, const CRect& rect) {
  const CString path = screen.theme->pictures[L"status_bar_background_filler"];
  const SharedPixels picture = GetFilePicture(path);
  if (!picture) return;
  for (int y = rect.top; y < rect.bottom; y += picture->height) {
    for (int x = rect.left; x < rect.right; x += picture->width) {
      const CRect tile(x, y, std::min(x + picture->width, rect.right), std::min(y + picture->height, rect.bottom));
      CVQPicture::DrawImageFile(screen.dc, tile, path);
    }
  }
}

void DrawToggle(const ScreenDrawing& screen, const CControl& control) {
  constexpr int kKnob = 66, kHidden = 3;
  if (control.style == kHidden) return;
  const bool isOn = control.style != 0;
  CRect rect = control.GetRect();
  DrawLook(screen, rect, How::kFiller, isOn ? L"zolt_toggle_on_filler" : L"zolt_toggle_off_filler");
  isOn ? rect.left = rect.right - kKnob : rect.right = rect.left + kKnob;
  DrawLook(screen, rect, How::kFiller, L"zolt_toggle_pint_filler");
}

void DrawLauncherIcon(const ScreenDrawing& screen, const CRect& rect, int position) {
  const VqCompImage* const icon = At(screen.theme->launcherIcons, position);
  if (icon) CNinePatchDrawer::DrawFile(screen.dc, icon->path, rect);
}

void DrawHotseatIcons(const ScreenDrawing& screen, int top) {
  const CSize kSize(81, 84);
  DrawLauncherIcon(screen, {CPoint(21, top), kSize}, 1);
  DrawLauncherIcon(screen, {CPoint(136, top), kSize}, 8);
  const CString& id = screen.id;
  if (id == L"MMI_SCRCATEGORY33_ID" || id == L"MMI_SCRCATEGORY14_MATRIX_ID" || id == L"MMI_SCRCATEGORY14_PAGE_ID") {
    DrawLauncherIcon(screen, {CPoint(251, top), kSize}, 0);
  }
}

void FillWhite(HDC dc, const CRect& rect) {
  FillRect(dc, &rect, static_cast<HBRUSH>(GetStockObject(WHITE_BRUSH)));
}

void DrawSpecial(ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  const VqCompImage* const image = At(control.images, 0);
  switch (control.type) {
    case ControlType::SCR_BG:
      return DrawScreenGround(screen, control);
    case ControlType::TITLE:
      return DrawTitle(screen, control);
    case ControlType::CASCADE_TITLE:
      return DrawCascadeTitle(screen, control);
    case ControlType::TITLE_ST:
      return DrawShortcut(screen, L"title_shortcut_text_color");
    case ControlType::TAB_TITLE_ST:
      return DrawShortcut(screen, L"tab_title_shortcut_text_color");
    case ControlType::TAB_TITLE:
    case ControlType::TAB_TITLE1:
    case ControlType::TAB_TITLE2:
    case ControlType::TAB_TITLE3:
      return DrawTabTitle(screen, control);
    case ControlType::TAB_SETTING_GENERAL1:
      return DrawTabs(screen, control, screen.selectedIndex);
    case ControlType::NORMAL_TAB2:
    case ControlType::NORMAL_TAB3:
    case ControlType::NORMAL_TAB4:
    case ControlType::NORMAL_TAB5:
    case ControlType::NORMAL_TAB7:
      return DrawTabs(screen, control, screen.switches.TabPreviewCount);
    case ControlType::NORMAL_TAB2_ICON:
    case ControlType::NORMAL_TAB3_ICON:
    case ControlType::NORMAL_TAB4_ICON:
    case ControlType::NORMAL_TAB5_ICON:
      return DrawTabIcons(screen, control, {1, 1}, 64);
    case ControlType::NORMAL_TAB7_ICON:
      return DrawTabIcons(screen, control, {9, 22}, 45);
    case ControlType::CALENDAR_TITLE:
      return DrawCalendarTitle(screen, control);
    case ControlType::LUNAR_CALENDAR_TITLE:
      return DrawLunarCalendarTitle(screen, control);
    case ControlType::STATUS_BAR:
      return DrawStatusBar(screen, control);
    case ControlType::BUTTON_BAR:
      return DrawButtonBar(screen, control);
    case ControlType::CALENDAR:
      return DrawCalendar(screen, control);
    case ControlType::SCROLL_BAR:
      return DrawScrollBar(screen, control);

    case ControlType::CASCADE_POP_BACK:
      if (image) CVQPicture::DrawCompImage(screen.dc, rect, *image);
      return;
    case ControlType::CALENDAR_BG:
      if (image) CVQPicture::DrawImageFile(screen.dc, rect, image->path);
      return;
    case ControlType::POPUP_BKG_NINE:
      if (image) controls::CPatchNine::DrawPatchNinePng(screen.dc, image->path, rect);
      return;
    case ControlType::THUMB_NAIL:
      if (image) DrawRounded(screen.dc, rect, image->path);
      return;
    case ControlType::POPUP_BKG:
      return DrawPopupGround(screen, control, 0, true);
    case ControlType::POPUP_BKG1:
      return DrawPopupGround(screen, control, screen.selectedIndex, false);

    case ControlType::ZOLT_TOGGLE:
      return DrawToggle(screen, control);
    case ControlType::STATUS_BAR_BACKGROUND:
      return DrawTiledStatusBar(screen, rect);
    case ControlType::SMSMMS:
      return DrawLauncherIcon(screen, rect, 0);
    case ControlType::SETTING:
      return DrawLauncherIcon(screen, rect, 15);
    case ControlType::ZOLT_CONTACTS:
      return DrawLauncherIcon(screen, rect, 2);
  }
}

}  // namespace

void DrawBaseControl(ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  if (rect.Width() < 0 || rect.Height() < 0) return;  // a nine-patch would bring up a message
  const bool isTabWidget =
      control.type == ControlType::ZOLT_TAB_WIDGET || control.type == ControlType::ZOLT_TAB_WIDGET_LAND;
  if (isTabWidget) FillWhite(screen.dc, rect);
  for (const Look& look : kLooks) {
    if (look.type != control.type || (look.isShown && !look.isShown(screen, control))) continue;
    DrawLook(screen, rect, look.how, look.key);
  }
  if (control.type == ControlType::HOTSEAT_BG_TOTAL) DrawHotseatIcons(screen, rect.top + 13);
  DrawSpecial(screen, control);
}

}  // namespace morvane
