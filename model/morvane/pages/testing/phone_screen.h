// A screen of the test phone: shows everything that a page edits, in front of a sky.
#pragma once

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"
#include "model/morvane/emulator/phone_picture.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/testing/phone_extras.h"
#include "model/morvane/pages/testing/phone_pictures.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {

// For an icon `music` the key is `ic_launcher_music_image` and the id below is
// `IC_LAUNCHER_MUSIC_IMG_ID`.
inline CString GetLauncherIconKey(const CString& icon) {
  return L"ic_launcher_" + icon + L"_image";
}
// `MakeUpper()` changes the string in place, so it is called on the temporary sum.
inline CString GetLauncherIconId(const CString& icon) {
  return (L"ic_launcher_" + icon + L"_img_id").MakeUpper();
}
// The id of a row's picture: from the table, or else the name of its control.
inline CString GetImageId(const PageRow& row) {
  // Comes before the look at the table's id: `AddTabs()` draws the highlights under these same
  // names, and both places have to agree.
  if (row.controlType == ControlType::TAB_COMM_HILIT) return L"Tab_highlight_common_oft";  // drawn in its own size
  if (row.controlType == ControlType::TAB7_HILIT) return L"Tab_highlight_7_item_oft";
  return *row.imageId ? CString(row.imageId) : GetControlTypeName(row.controlType);
}
// A width of 0 means that the row gives no size; its height is then ignored.
inline CSize GetPictureSize(const PageRow& row) {
  return row.width ? CSize(row.width, row.height) : CSize(60, 40);
}

// Works in two steps. The constructor turns the rows of a table into parts, which are controls
// with a size and content. `Write()` then finds a place for them and returns the screen as XML.
class PhoneScreen {
 public:
  // These texts have a colour for each state. The phone finds them by another item, whose name has no state.
  static constexpr wchar_t kTextsWithStates[] =
      L"zolt_btn_text_color zolt_tabwidget_label_color zolt_alert_list_large_text_color "
      L"zolt_alert_list_small_text_color";

  // Goes through the rows twice: first for the controls that the rows name, then for those that
  // show them. `Add()` merges, so the second pass may only enlarge a control that is there
  // already.
  PhoneScreen(const PageTable& table, const CString& id)
      : m_id(id), m_isLandscape(IsLandscape(id)), m_extra(GetExtraControls(table.name)) {
    // One landscape screen among the radio buttons is enough.
    for (const PageRadio& radio : table.radios) m_isOneOfBoth |= IsLandscape(radio.screen);
    for (const PageRow& row : table.rows) Add(row);
    for (const PageRow& row : table.rows) AddWhatShowsIt(row);
    // Done after both passes, so that a menu gets its texts once, however many rows have added to
    // it.
    for (Part& part : m_parts)
      if (IsMenu(part.type) || part.type == ControlType::TITLE) part.content += MakeTexts(part.type);
  }

  // The sky is written first, then the parts that fill the screen or half of it, and last those
  // that `Place()` has arranged.
  std::string Write() const {
    const CSize lcd = m_isLandscape ? CSize(800, 480) : CSize(480, 800);
    std::string sets =
        "<CONTROLSET NAME='COMMON_CONTROL_SET'><IMAGE style='1' nX='0' nY='0'" + GetFile(kSky, lcd) + "/></CONTROLSET>";
    // The same three tests make `Place()` skip a part, so each part is written exactly once.
    for (const Part& part : m_parts)
      if (IsBackground(part) || IsForOtherScreen(part) || IsShownByOther(part.type))
        sets += Write(part, HasRows(part) ? CRect(0, 20, lcd.cx, lcd.cy / 2) : CRect(CPoint(), lcd));
    // Tries the full size first, then 95, 90 and so on down to 25 percent, until nothing reaches
    // below the screen. If even 25 percent is too large, that last arrangement is used. The places
    // point into `m_parts`, which does not change here.
    std::vector<std::pair<const Part*, CRect>> places = Place(lcd, 100);
    const auto isBelow = [&lcd](const auto& each) { return each.second.bottom > lcd.cy; };
    for (int percent = 95; percent > 20 && std::ranges::any_of(places, isBelow); percent -= 5)
      places = Place(lcd, percent);
    for (const auto& [part, place] : places) sets += Write(*part, place);
    return "<SCREEN SCRID='" + ToUtf8(m_id) + "'>" + sets + m_extra + "</SCREEN>";
  }

 private:
  // One control in one style. `size` is the full size, before `Place()` scales it.
  struct Part {
    int type;
    int style = 0;
    CSize size;
    std::string content;
    bool isBelow = false;  // is placed below the former part, without a gap
  };

  // Chooses the set by ranges of control types, so it depends on the order of the numbers in
  // `ControlType`. Types that match no test go to the base set.
  static const char* GetControlSet(int type) {
    using namespace ControlType;
    if (type == LIST || (type >= INLINE_LIST_MENU && type <= CASCADE_MENU_LAND)) return "MENU_CONTROL_SET";
    if (type >= MATRIX_SUB_MENU && type <= SUB_MENU_NO_HINT_NO_ST) return "MENU_CONTROL_SET";
    if (type >= STRING && type <= RECTANGLE) return "BASIC_CONTROL_SET";
    if (type >= DATE_INPUT_BOX && type <= TIME_INPUT_BOX) return "INPUT_BOX_CONTROL_SET";
    if (type == AUDIO_CONTROL) return "BASIC_CONTROL_SET";
    return type == IME || type == PIN_INPUT_BOX ? "INPUT_BOX_CONTROL_SET" : "BASE_CONTROL_SET";
  }
  // Among the names returned above only `MENU_CONTROL_SET` begins with M. Another set with that
  // letter would turn its controls into menus.
  static bool IsMenu(int type) { return GetControlSet(type)[0] == 'M'; }
  // A picture of 480 x 800 has 384,000 pixels and is a background; a title of 460 x 48 has 22,080
  // and is not.
  static bool IsBackground(const Part& part) { return IsMenu(part.type) || part.size.cx * part.size.cy >= 200'000; }

  // True for menus with rows of icons or texts. They fill the upper half of the screen, and all else is below them.
  static bool HasRows(const Part& part) {
    using namespace ControlType;
    // Also relies on the order of the types: menus numbered before `CASCADE_MENU` have rows, and
    // two later ones besides.
    return IsMenu(part.type) &&
           (part.type < CASCADE_MENU || part.type == MATRIX_SUB_MENU || part.type == LIST_SUB_MENU);
  }

  // True for controls of the other orientation. They are in the phone's description, but not drawn.
  bool IsForOtherScreen(const Part& part) const {
    // The orientation is read from the type's name. A landscape screen leaves out menus without
    // `LAND` in theirs. An upright screen leaves out the `LAND` controls only if the page has a
    // landscape screen too; otherwise this is the only screen that can show them.
    const bool isForLandscape = GetControlTypeName(part.type).Find(L"LAND") >= 0;
    return m_isLandscape ? IsMenu(part.type) && !isForLandscape : m_isOneOfBoth && isForLandscape;
  }

  static bool IsShownByOther(int type) {
    // The tab pictures between these two types. `AddTabs()` adds the controls that show them.
    return type >= ControlType::TAB_SETTING_GENERAL && type <= ControlType::TAB_BG_FOR_TAB7;
  }

  // The styles in which a component is visible; most draw nothing in other styles.
  static std::vector<int> GetStyles(int type) {
    using namespace ControlType;
    // Each style returned becomes a part of its own, so a toggle stands on the screen twice, once
    // in each state.
    switch (type) {
      case POPUP_ALERT_DIALOG_BUTTON:
      case POPUP_ALERT_DIALOG_BUTTON_PRESSED:
      case BTN_DEFAULT_BIG:
      case BTN_DEFAULT_PRESS_BIG:
        return {65760};
      case ZOLT_TAB_HL:
        return {16384};
      case MENU_HIGHLIGHT_PRESSED:
        return {1};
      case LIST_RADIO:
      case LIST_CHECK:
      case ZOLT_TOGGLE:
        return {1, 0};  // on and off
      case LIST_SUB_MENU:
        return {13};
      case TITLE:
        return {4};  // shows the title of the selected tab
      default:
        return {0};
    }
  }

  // Gives each picture its own `maxsize`, by which tests recognise it.
  std::string MakeImage(const CString& id, const CString& key, CSize size, bool isNinePatch) {
    // The numbers start at 500000 for each screen and go up with each call, so they differ only
    // within one screen.
    return "<IMAGE imageid='" + ToUtf8(id) + "' maxsize='" + std::to_string(500'000 + m_images++) + "' style='" +
           (isNinePatch ? "128" : "131200") + "'" + GetFile(key, size) + "/>";
  }
  static std::string GetFile(const CString& key, CSize size) {
    return " path='theme\\phone\\res\\large\\" + ToUtf8(key) + ".png' width='" + std::to_string(size.cx) +
           "' height='" + std::to_string(size.cy) + "'";
  }

  // Adds a control. All but texts exist once, in the size of their largest picture.
  void Add(int type, CSize size, const std::string& content) {
    // The loop does not stop at the first match, since a control with two styles has two parts and
    // both need the new size and content. Width and height grow separately: 100 x 40 and then 60 x
    // 50 give 100 x 50. Texts never match and are added each time.
    bool isThere = false;
    for (Part& part : m_parts) {
      if (part.type != type || type == ControlType::STRING) continue;
      part.size = {std::max(part.size.cx, size.cx), std::max(part.size.cy, size.cy)};
      part.content += content;
      isThere = true;
    }
    if (isThere) return;
    for (const int style : GetStyles(type)) m_parts.push_back({type, style, size, content});
  }

  void Add(const PageRow& row) {
    const CString type = GetControlTypeName(row.controlType);
    const CSize size = GetPictureSize(row);
    const std::vector<CString> keys = CStringHelper::Split(row.keys, L",");
    switch (row.kind) {
      case PageRow::screen:
        // The file is named after the control type, as in `GetPictures()`.
        return Add(row.controlType, size, MakeImage(GetImageId(row), type, size, false));
      case PageRow::filler:
      case PageRow::image:
        // Type 0 means that the row names no control to show the picture.
        if (row.controlType == 0) return;
        // If the row has several keys, the control shows the picture of the first.
        return Add(row.controlType, size, MakeImage(GetImageId(row), keys.front(), size, row.kind == PageRow::filler));
      case PageRow::launcherIcons:
        // The calls merge, so that one control ends up with all the icons.
        for (const CString& icon : SplitKeys(kLauncherIcons))
          Add(row.controlType, size, MakeImage(GetLauncherIconId(icon), GetLauncherIconKey(icon), size, false));
        return;
      case PageRow::color:
        // A colour is shown by a text, one for each key.
        for (const CString& key : keys) AddText(key);
        return;
      case PageRow::font:
      // These rows add no control of their own.
      case PageRow::integer:
      case PageRow::text:
        return;
    }
  }

  // Texts of a pressed control have their own key, but the phone finds them by the key without a state.
  void AddText(const CString& key) {
    CString id = key;
    // `Replace()` changes `id` and returns how often it did. The sum makes both calls run, where
    // `||` could skip the second.
    const bool isPressed = id.Replace(L"_pressed_color", L"_color") + id.Replace(L"_selected_color", L"_color") > 0;
    // `zolt_btn_text_pressed_color` becomes `zolt_btn_text_color`, which is in the list, so that
    // name is shown. A key whose shortened name is not in the list keeps its own name and style 0.
    const CString& shown = FindKey(kTextsWithStates, id).IsEmpty() ? key : id;
    Add(ControlType::STRING, {200, 28}, "<STRING id='" + ToUtf8(shown) + "' source='constant' value='文字'/>");
    // The text just added is the last part, because texts are not merged and have a single style.
    // Style 1 marks the pressed or selected state.
    if (shown == id && isPressed) m_parts.back().style = 1;
  }

  static std::string MakeTexts(int type) {
    static constexpr const char* kTexts[] = {"拨号", "短信", "音乐", "相机", "图库", "时钟", "天气", "日历",
                                             "地图", "邮件", "文件", "录音", "视频", "便签", "主题", "设置"};
    static constexpr const char* kTitles[] = {"常规",   "声音", "显示", "通话", "安全",   "日程", "时间", "学习",
                                              "全部",   "未接", "已接", "已拨", "姓名",   "分组", "编辑", "选项",
                                              "存储卡", "手机", "管理", "普通", "联系人", "日期"};
    std::string texts;
    // The lists differ in length, 22 titles and 16 names, so spans give the branches a common
    // type. The third menu gets the first three names.
    for (const char* const text : type == ControlType::TITLE        ? std::span<const char* const>(kTitles)
                                  : type == ControlType::THIRD_MENU ? std::span<const char* const>(kTexts).first(3)
                                                                    : std::span<const char* const>(kTexts))
      texts += std::string("<STRING source='constant' value='") + text + "'/>";
    return texts;
  }

  // Some pictures belong to one control, but another control shows them: this adds it.
  void AddWhatShowsIt(const PageRow& row) {
    using namespace ControlType;
    static constexpr struct {
      const wchar_t* key;
      int type;
    } kShownBy[] = {
        {L"highlight_pressed_filler", MENU_HIGHLIGHT_PRESSED},
        {L"highlight_disabled_filler", MENU_HIGHLIGHT_DISABLE},
        {L"status_bar_background_filler", STATUS_BAR_BACKGROUD},
        {L"status_bar_shortcut_backgroud_filler", STATUS_BAR_SHORTCUT_BACKGROUD},
        {L"status_bar_title_bar_portrait_filler", STATUS_BAR_TITLE_BACKGROUD},
        {L"status_bar_divider_horizontal_bright_filler", STATUS_BAR_DIVIDER_HORIZONTAL_BRIGHT},
        {L"status_bar_btn_clear_normal_filler", STATUS_BAR_BTN_CLEAR_NORMAL},
        {L"status_bar_btn_clear_pressed_filler", STATUS_BAR_BTN_CLEAR_PRESSED},
        {L"status_bar_close_background_filler", STATUS_BAR_CLOSE_BACKGROUND},
        {L"status_bar_close_on_filler", STATUS_BAR_CLOSE},
        {L"btn_default_normal_filler", BTN_DEFAULT_BIG},
        {L"btn_default_pressed_filler", BTN_DEFAULT_PRESS_BIG},
        {L"btn_default_small_normal_image", BTN_DEFAULT_SMALL},
    };
    // Compares the whole key list of the row, so a row with several keys never matches. The
    // control is added without content; if it exists already, it can only grow.
    for (const auto& each : kShownBy)
      if (CString(row.keys) == each.key) Add(each.type, GetPictureSize(row), "");
    AddTabs(row);
    if (row.kind != PageRow::image) return;
    const std::vector<CString> keys = CStringHelper::Split(row.keys, L",");
    // `cut[0]` is the common width and 0 if the picture is not cut. `cut[i + 1]` is the height of
    // piece i.
    for (size_t i = 0; row.cut[0] && i < keys.size(); ++i) {
      // The control's name is the key without its last part, in capitals: `list_top_image` would
      // give `LIST_TOP`.
      Add(GetControlTypeByName(keys[i].Left(keys[i].ReverseFind(L'_')).MakeUpper()), {row.cut[0], row.cut[i + 1]}, "");
      // The second piece and those after it join on to the one before.
      m_parts.back().isBelow = i > 0;
    }
  }

  void AddTabs(const PageRow& row) {
    using namespace ControlType;
    // A highlight takes its file from the name of its type, and its id from the caller.
    const auto draw = [this](int type, const wchar_t* id) {
      return MakeImage(id, GetControlTypeName(type), {64, 63}, false);
    };
    // Made for each row, even if no case below uses it. The image numbers of a screen can
    // therefore have gaps.
    const std::string background = MakeImage(GetImageId(row), GetControlTypeName(row.controlType), {320, 97}, false);
    switch (row.controlType) {
      case TAB_SETTING_GENERAL:
        // 460 is the widest that fits on an upright screen: 480 less a gap of 10 on either side.
        return Add(TITLE, {460, 48}, "");
      case TAB_ICON_BG:
      case TAB_ICON_HILIT:
        // Background and highlight rows add to the same control, which collects both pictures.
        return Add(NORMAL_TAB2_ICON, {130, 40}, background);
      case TAB_BG_FOR_TAB2:
      case TAB_BG_FOR_TAB3:
      case TAB_BG_FOR_TAB4:
      case TAB_BG_FOR_TAB5:
        // Keeps the distance from the first type: the row for three tabs gives the control with
        // three. This holds as long as `ControlType` numbers both groups in the same order.
        return Add(row.controlType + NORMAL_TAB2 - TAB_BG_FOR_TAB2, {320, 97},
                   background + draw(TAB_COMM_HILIT, L"Tab_highlight_common_oft"));
      case TAB_BG_FOR_TAB7:
        return Add(NORMAL_TAB7, {320, 97}, background + draw(TAB7_HILIT, L"Tab_highlight_7_item_oft"));
    }
  }

  // Places the parts beside and below each other.
  std::vector<std::pair<const Part*, CRect>> Place(CSize lcd, int percent) const {
    constexpr int kGap = 10;
    // Menus with rows take the upper half, so the rest starts at 400 on a screen 800 high, and at
    // 40 if there are none.
    const int top = std::ranges::any_of(m_parts, HasRows) ? lcd.cy / 2 : 40;
    std::vector<std::pair<const Part*, CRect>> places;
    CPoint corner(kGap, top);
    int bottom = top;
    for (const Part& part : m_parts) {
      if (IsBackground(part) || IsForOtherScreen(part) || IsShownByOther(part.type)) continue;
      // Scaled, then kept between 16 and the width between the gaps. A text of 200 x 28 at 95
      // percent is 190 x 26.
      const CSize size(std::clamp<int>(part.size.cx * percent / 100, 16, lcd.cx - 2 * kGap),
                       std::max<int>(part.size.cy * percent / 100, 4));
      if (part.isBelow) {
        // Starts at the left edge of the part placed before, so there must be one;
        // `AddWhatShowsIt()` never sets this for a first piece.
        corner = {places.back().second.left, bottom};
      } else if (corner.x + size.cx > lcd.cx - kGap) {
        // On a width of 480, texts 200 wide start at 10 and 220. A third would reach from 430 to
        // 630, past 470, so it goes back to 10, one gap below the lowest part so far.
        corner = {kGap, bottom + kGap};
      }
      places.emplace_back(&part, CRect(corner, size));
      corner.x += size.cx + kGap;
      // The lowest edge of the parts so far, not just of the last one, so that a new line clears
      // the tallest.
      bottom = std::max<int>(bottom, corner.y + size.cy);
    }
    return places;
  }

  std::string Write(const Part& part, const CRect& place) const {
    // Controls of the other orientation go into the common set in place of their own.
    const char* const set = IsForOtherScreen(part) ? "COMMON_CONTROL_SET" : GetControlSet(part.type);
    return std::string("<CONTROLSET NAME='") + set + "'><CONTROL NAME='" + ToUtf8(GetControlTypeName(part.type)) +
           "' style='" + std::to_string(part.style) + "'><COORDINATE valx='" + std::to_string(place.left) + "' valy='" +
           std::to_string(place.top) + "' width='" + std::to_string(place.Width()) + "' height='" +
           std::to_string(place.Height()) + "'/>" + part.content + "</CONTROL></CONTROLSET>";
  }

  const CString m_id;
  const bool m_isLandscape;
  const std::string m_extra;  // for a page without a table
  // Counts the images made so far; `MakeImage()` derives `maxsize` from it.
  int m_images = 0;
  bool m_isOneOfBoth = false;  // the page has a screen for each orientation
  // In the order of the rows, which is also the order in which `Place()` lays them out.
  std::vector<Part> m_parts;
};

}  // namespace morvane
