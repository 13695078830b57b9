// Draws the skin windows in both skins, at rest and in use, into build/<preset>/skins/windows/.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "companions/skarda/window.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/testing/dialogs.h"
#include "platform/classes/message_box.h"
#include "platform/testing/folder.h"

using namespace controls;
using skin::Kind;

namespace {

// The windows of the style with their sizes; those that grow with their text have their smallest size.
const std::pair<const wchar_t*, CSize> kWindows[] = {
    {L"Start_Window", {1027, 629}},
    {L"zolt_message_box", {245, 175}},
    {L"message_box_dialog", {245, 175}},
    {L"message_hint_dialog", {245, 96}},
    {L"theme_preview_dialog", {1031, 760}},
    {L"Image_Edit_Dialog", {980, 700}},
    {L"Zoom_Dialog", {240, 40}},
    {L"theme_list_dialog", {760, 600}},
    {L"sucai_dialog", {567, 649}},
    {L"Minify_Preview_Window", {640, 560}},
    {L"Nine_Patch_Slider", {263, 24}},
    {L"login_dialog", {420, 333}},
    {L"upload_check_window", {476, 320}},
    {L"dll_update_warn_dialog", {420, 180}},
    {L"change_model_warn_dialog", {420, 180}},
    {L"update_fail_model_warn_dialog", {420, 180}},
};

// A host window with one window of the style attached to it, found by name. With a parent it
// becomes a child window, else a popup. The messages are pumped in the constructor, so that tests
// can read places and save pictures right away. The lookup by name may give null, which HoverOver
// does not check: use it only for elements that exist.
struct SkinnedWindow : TestWindow {
  explicit SkinnedWindow(const wchar_t* name, CSize size = {10, 10}, HWND parent = nullptr)
      : TestWindow((parent ? WS_CHILD : WS_POPUP) | WS_VISIBLE, CRect(CPoint(), size), parent) {
    EXPECT_TRUE(WindowManager_Attach(CLoadSkarda::m_pWinManager, *this, name)) << ToUtf8(name);
    PumpMessages();
  }
  duPlugin* operator[](const wchar_t* name) const { return GetPluginByName(*this, name); }
  void HoverOver(const wchar_t* name) const { MoveMouse(*this, GetPluginRect((*this)[name]).CenterPoint()); }
};

// The parameter is the skin in which a test runs. The members are built in their order and
// destroyed in reverse, so the skin is loaded before the main window exists, and the main window
// outlives the application that points to it.
class SkinWindows : public testing::TestWithParam<const TestSkin::Files*> {
 protected:
  SkinWindows() {
    std::filesystem::create_directories(kFolder);
    app_.m_pMainWnd = &main_;
  }
  void Save(HWND window, const std::string& name) {
    // The name of the skin comes first in the file name, so that the runs in the two skins do not
    // overwrite each other's pictures.
    SavePicture(window, kFolder + ToUtf8(GetParam()->name) + "-" + name + ".png");
  }

  const std::string kFolder = PICTURES_FOLDER "/windows/";
  TestSkin skin_{*GetParam()};
  TestHost main_;
  CWinApp app_;
};

TEST_P(SkinWindows, StartPage) {
  const SkinnedWindow window(L"Start_Window", {1027, 629});
  Save(window, "start");
  window.HoverOver(L"start_open_btn");
  Save(window, "start-hover");
  window.HoverOver(L"start_new_btn");
  // The button is held while the picture is saved and released afterwards, because the state of
  // the mouse does not belong to this window and would reach the next test.
  PressMouse();
  Save(window, "start-press");
  ReleaseMouse();
}

TEST_P(SkinWindows, MessageBox) {
  // The element in `under` is the one on which the pointer rests in the picture; an empty name
  // leaves the pointer where it is.
  const struct {
    const char* name;
    const wchar_t *text, *under;
    UINT type;
  } boxes[] = {
      {"box", L"主题文件保存成功!", L"", MB_OK},
      {"box-three-buttons", L"你要保存修改过的主题文件吗？", L"box_btn_two", MB_YESNOCANCEL},
      {"box-must-choose", L"继续吗？", L"box_btn_one", MB_YESNO},
      {"box-ten-lines",
       L"下面的图片尺寸不对，没有导入：\n拨号.png 是 128*128，需要 144*144\n短信.png 是 128*128，需要 144*144\n"
       L"相机.png 是 512*512，需要 144*144\n图库.png 是 512*512，需要 144*144\n天气.png 是 96*96，需要 144*144\n"
       L"时钟.png 是 96*96，需要 144*144\n音乐.png 是 200*200，需要 144*144\n壁纸.jpg 是 1920*1080，需要 1080*1920\n"
       L"请先在图片编辑里调整，再导入一次。",
       L"box_sys_close_btn", MB_OK}};
  TestUser user;
  for (const auto& box : boxes) {
    // The action is set up before the box opens, because it has to run while ZoltMessageBox waits
    // for an answer. Return at its end closes the box, so that the loop can go on with the next
    // one.
    user.When(FindMessageBox, [&] {
      const HWND window = FindMessageBox();
      if (*box.under) MoveMouse(window, GetPluginRect(GetPluginByName(window, box.under)).CenterPoint());
      Save(window, box.name);
      const duPlugin* line = GetPluginByName(window, L"box_one_line_of_message0");
      // The place of the first line must be at least as wide as its text measured with the look of
      // that very element. If the box measured with another font, the text could be cut off.
      EXPECT_GE(line->Rect().Width(), skin::MeasureText(*line).cx) << "the lines are measured with another element";
      PressKey(VK_RETURN);
    });
    ZoltMessageBox(box.text, L"ririv", box.type);
  }
}

TEST_P(SkinWindows, Warnings) {
  const struct {
    const wchar_t *window, *element, *text;
  } warnings[] = {
      {L"dll_update_warn_dialog", L"dialog_context", L"升级该组件的最新版本需要同时升级您的公模，是否确定升级?"},
      {L"change_model_warn_dialog", L"dialog_caption", L"norvane"},
      {L"update_fail_model_warn_dialog", L"dialog_caption", L"升级没有完成"}};
  for (const auto& warning : warnings) {
    const SkinnedWindow window(warning.window);
    duPlugin* element = window[warning.element];
    SetPluginText(element, warning.text);
    // The text is replaced after the window was laid out, so this shows whether the place that the
    // style gives has room for the new text.
    EXPECT_LE(GetPluginTextExtent(element).cx, GetPluginRect(element).Width());
    window.HoverOver(L"cancel_button");
    Save(window, ToUtf8(warning.window));
  }
}

TEST_P(SkinWindows, PictureEditor) {
  // The zoom window is a child of the editor. It is declared second, so it is destroyed before its
  // parent.
  const SkinnedWindow window(L"Image_Edit_Dialog"), zoom(L"Zoom_Dialog", {10, 10}, window);
  const CRect phone = GetPluginRect(window[L"Image_Edit_Preview_Static"]);
  // A phone of 9:16 is checked by multiplying crosswise, which avoids rounding: 243x432 gives 3888
  // on both sides.
  EXPECT_EQ(phone.Width() * 16, phone.Height() * 9) << "or the phone is out of shape";
  // The zoom window is hosted in this place in the next step, so a difference in size would cut it
  // off or leave a gap.
  EXPECT_EQ(GetPluginRect(window[L"Image_Zoom_wnd_postion"]).Size(), GetPluginRect(zoom[L"Zoom_Dialog"]).Size());
  HostWindow(window[L"Image_Zoom_wnd_postion"], zoom);
  const std::pair<const wchar_t*, const wchar_t*> texts[] = {
      {L"Current_Image_Size_Stc", L"尺寸：3200*2400"},
      {L"Current_Image_Bigness_Stc", L"格式：jpeg"},
      {L"Required_Image_Size_Stc", L"尺寸：1080*1920"},
      {L"Required_Image_Bigness_Stc", L"大小：不大于4096.00 KB"}};
  // The values are long ones, to show that each text fits into its place.
  for (const auto& [name, text] : texts) {
    SetPluginText(window[name], text);
    EXPECT_LE(GetPluginTextExtent(window[name]).cx, GetPluginRect(window[name]).Width()) << ToUtf8(text);
  }
  SetSliderPosition(window[L"slider_Brightness"], 140);
  EnablePlugin(window[L"Image_Edit_REPEAL_BTN"], false);
  PumpMessages();
  Save(window, "editor");

  window.HoverOver(L"Image_Edit_Quit");
  Save(window, "editor-hover");
  ClickOn(window, L"tab_btn_Channel_Adjust");
  SetSliderPosition(window[L"slider_Yellow_0"], 60);
  Save(window, "editor-channels");
  ClickOn(window, L"tab_btn_Canvas_Adjust");
  ClickOn(window, L"Bk_Color_checkbox");
  ShowPlugin(window[L"Image_Edit_Nine_Patch"], true);
  // The button is held down for the picture, so that one file shows the canvas page, the checked
  // box, the nine-patch button and a pressed button.
  window.HoverOver(L"Image_Edit_Apply");
  PressMouse();
  Save(window, "editor-canvas");
  ReleaseMouse();

  // This comes last, because once all elements are disabled nothing in the window can be clicked
  // any more.
  window[L"Image_Edit_Dialog"]->ForEach([](duPlugin& each) { EnablePlugin(&each, false); });
  PumpMessages();
  Save(window, "editor-disabled");
}

// The theme preview in its three sizes.
TEST_P(SkinWindows, ThemePreview) {
  const SkinnedWindow window(L"theme_preview_dialog");
  duPlugin* area = window[L"theme_preview_layout"];
  const CRect place = GetPluginRect(area);
  // The sheet has the shape 53:36, the same as 1590x1080: 1590 * 36 and 1080 * 53 are both 57240.
  EXPECT_EQ(place.Width() * 36, place.Height() * 53) << "or the sheet is out of shape";
  const TestFolder folder;
  for (int level = 0; level < 3; ++level) {
    // The first size fills the place exactly, and each further level adds 397 columns and 270
    // rows, as 1590 / 4 is rounded down before it is multiplied.
    const CSize size(place.Width() + 1590 / 4 * level, place.Height() + 1080 / 4 * level);
    CImage sheet;
    sheet.Create(size.cx, size.cy, 24);
    CDC* dc = CDC::FromHandle(sheet.GetDC());
    dc->FillSolidRect(0, 0, size.cx, size.cy, RGB(239, 239, 239));
    for (int i = 0; i < 10; ++i) {  // five phones in each row
      // The products are formed before the division, so little is lost by rounding. For a sheet of
      // 1590x1080 a phone is 270 wide and the lefts are 0, 330, 660, 990 and 1320, so the fifth
      // ends at the right edge; the second row starts at 540.
      const int width = size.cx * 9 / 53, left = i % 5 * (size.cx - width) / 4, top = i / 5 * size.cy / 2;
      dc->FillSolidRect(left, top, width, width * 16 / 9, RGB(40 + 20 * i, 60, 120));
    }
    // The device context is given back before the file is written, since the bitmap is in use by
    // it until then.
    sheet.ReleaseDC();
    sheet.Save(folder / L"sheet.png");
    SetNamedPicture(CLoadSkarda::m_pWinManager, L"themePreviewImg", folder / L"sheet.png");
    // Each level starts again from the first place, so the width of the scroll bar is added once
    // and does not pile up.
    CRect wider = place;
    if (level) wider.right += GetPluginRect(window[L"toolbox_v_scrollbar"]).Width();
    SetPluginRect(area, wider);
    UpdateScrollArea(area);
    // At level 0 the sheet is as large as its place, so there is nothing to scroll; the larger
    // ones need the bar.
    EXPECT_EQ(IsPluginVisible(window[L"toolbox_h_scrollbar"]), level > 0);
    EnablePlugin(window[L"reduce_button"], level > 0);
    PumpMessages();
    Save(window, "preview-" + std::to_string(level));
  }
  // The window still shows the largest sheet from the last round, so there is something to scroll.
  // The pointer must be over the sheet before the wheel turns.
  MoveMouse(window, place.CenterPoint());
  TurnWheel(-50);
  Save(window, "preview-scrolled");
}

// --- The style

// All elements that the code uses by name.
TEST_P(SkinWindows, HaveAllElementsThatTheCodeUses) {
  // Names are separated by spaces. The maximum and the value are compared for all kinds, so
  // elements other than the sliders with numbers of their own must have the defaults 100 and 0.
  const struct {
    const wchar_t *window, *names;
    Kind kind;
    int maximum = 100, value = 0;
  } rows[] = {
      {L"Start_Window", L"start_new_btn start_open_btn", Kind::Button},
      {L"zolt_message_box", L"box_btn_one box_btn_two box_btn_three box_sys_close_btn", Kind::Button},
      {L"zolt_message_box", L"box_one_line_of_message box_btn_template", Kind::Text},
      {L"login_dialog", L"login_button login_dialog_close_button login_bottom_tip_2", Kind::Button},
      {L"login_dialog", L"login_name_edit login_password_edit", Kind::Place},
      {L"login_dialog", L"login_name_field login_password_field login_bottom_tip", Kind::Group},
      {L"upload_check_window", L"upload_button upload_check_dialog_close_button", Kind::Button},
      {L"upload_check_window", L"resolution_ sheetname_ sheetname_detail_head_ sheetname_detail_tail_ without_theme",
       Kind::Text},
      {L"upload_check_window", L"resolution_ok_", Kind::Picture},
      {L"upload_check_window", L"resolution_pane_", Kind::Group},
      {L"dll_update_warn_dialog", L"confirm_button cancel_button close_button", Kind::Button},
      {L"dll_update_warn_dialog", L"dialog_context", Kind::Text},
      {L"change_model_warn_dialog", L"confirm_button cancel_button close_button", Kind::Button},
      {L"change_model_warn_dialog", L"dialog_caption", Kind::Caption},
      {L"update_fail_model_warn_dialog", L"confirm_button cancel_button close_button", Kind::Button},
      {L"message_box_dialog", L"affirm_button", Kind::Button},
      {L"message_box_dialog", L"message_text_static", Kind::Text},
      {L"message_hint_dialog", L"icon_button", Kind::Picture},
      {L"message_hint_dialog", L"message_text_static", Kind::Text},
      {L"theme_preview_dialog", L"theme_preview_layout", Kind::Scroll},
      {L"theme_preview_dialog", L"toolbox_v_scrollbar toolbox_h_scrollbar", Kind::Bar},
      {L"theme_preview_dialog", L"switch_radio_button_1 switch_radio_button_2", Kind::Radio},
      {L"theme_preview_dialog", L"magnify_button reduce_button export_button theme_preview_dialog_close_button",
       Kind::Button},
      {L"theme_list_dialog", L"theme_list_dialog_close_button", Kind::Button},
      {L"theme_list_dialog", L"tab_btn_pending tab_btn_passed tab_btn_not_passed", Kind::Tab},
      {L"theme_list_dialog", L"pending_wnd", Kind::Place},
      {L"sucai_dialog", L"preview_button confirm_button cancel_button", Kind::Button},
      {L"sucai_dialog", L"cur_size_radio other_size_radio", Kind::Radio},
      {L"sucai_dialog", L"combobox_img_type combobox_img_format", Kind::Combo},
      {L"Minify_Preview_Window", L"Minify_Preview_Wnd_Close_Button Minify_Preview_Wnd_Save_Button", Kind::Button},
      {L"Minify_Preview_Window", L"Minify_Preview_border_layout", Kind::Group},
      {L"Image_Edit_Dialog", L"Dialog_caption", Kind::Caption},
      {L"Image_Edit_Dialog",
       L"Image_Min_btn Image_Close_btn Image_Edit_ROTATE_LEFT_BTN Image_Edit_ROTATE_RIGHT_BTN Image_Edit_REPEAL_BTN "
       L"Image_Edit_OLD_SIZE_BTN Image_Edit_OLD_IMAGE_BTN Image_Edit_OPEN_NEW_IMAGE Image_Edit_Save Image_Edit_Apply "
       L"Image_Edit_Quit Image_Edit_Nine_Patch",
       Kind::Button},
      {L"Image_Edit_Dialog",
       L"Image_Edit_Deal_Static Image_Edit_Preview_Static Color_Stc_Position Transparent_Stc_Postion "
       L"Image_Zoom_wnd_postion",
       Kind::Place},
      {L"Image_Edit_Dialog",
       L"Current_Image_Size_Stc Current_Image_Bigness_Stc Required_Image_Size_Stc Required_Image_Bigness_Stc",
       Kind::Text},
      {L"Image_Edit_Dialog", L"tab_button_layout", Kind::Group},
      {L"Image_Edit_Dialog", L"tab_btn_Basic_Adjust tab_btn_Channel_Adjust tab_btn_Canvas_Adjust", Kind::Tab},
      {L"Image_Edit_Dialog",
       L"slider_Brightness slider_Contrast slider_Saturation slider_Definition slider_Red_0 slider_Purple_0 "
       L"slider_Yellow_0",
       Kind::Slider, 200, 100},
      {L"Image_Edit_Dialog", L"Bk_Color_checkbox", Kind::Check},
      {L"Image_Edit_Dialog", L"slider_Bk_Color_Transparent", Kind::Slider, 255, 255},
      {L"Zoom_Dialog", L"slider_Zoom_In_And_Out", Kind::Slider, 390, 90},
      {L"Nine_Patch_Slider", L"slider", Kind::Slider, 28, 0},
  };
  for (const auto& row : rows) {
    const SkinnedWindow window(row.window);
    std::wistringstream names(row.names);
    for (CString name; names >> name;) {
      const duPlugin* element = window[name];
      // The lines below use the element, so a missing one has to end the test here, while a wrong
      // kind or value is only noted and the loop goes on.
      ASSERT_TRUE(element) << ToUtf8(name);
      EXPECT_EQ(element->kind, row.kind) << ToUtf8(name);
      EXPECT_EQ(element->maximum, row.maximum) << ToUtf8(name);
      EXPECT_EQ(element->value, row.value) << ToUtf8(name);
    }
  }
}

// Finds misspelled names of looks, colours, fonts and pictures, and texts that are wider than their place.
TEST_P(SkinWindows, StyleNamesOnlyWhatExists) {
  const auto style = skin::ReadStyle(CLoadSkarda::m_pWinManager->folder + L"config.xml");
  ASSERT_TRUE(style);
  // An empty name is allowed and means that the look sets no colour. CLR_INVALID as the fallback
  // tells an unknown name from a real colour.
  const auto expectColour = [](const CString& colour) {
    EXPECT_TRUE(colour.IsEmpty() || skin::GetColour(colour, CLR_INVALID) != CLR_INVALID) << ToUtf8(colour);
  };
  for (const auto& [name, look] : style->looks) {
    SCOPED_TRACE(ToUtf8(name));
    EXPECT_TRUE(look.Value(L"font").IsEmpty() || style->fonts.contains(look.Value(L"font")));
    // Goes through all combinations of the four flags of a state, because a value may be given for
    // some states only. For example, 5 sets the first and the third flag.
    for (int bits = 0; bits < 16; ++bits) {
      const skin::State state{bool(bits & 1), bool(bits & 2), bool(bits & 4), bool(bits & 8)};
      for (const wchar_t* key : {L"text", L"ground"}) expectColour(look.Value(key, state));
      for (const wchar_t* key : {L"picture", L"way", L"thumb"}) {
        const CString number = look.Value(key, state);
        EXPECT_TRUE(number.IsEmpty() || !skin::GetPicture(number).IsNull()) << ToUtf8(number);
      }
    }
  }
  for (const auto& [name, size] : kWindows) {
    const SkinnedWindow window(name, size);
    window[name]->ForEach([&](duPlugin& each) {
      SCOPED_TRACE(ToUtf8(each.name + L" " + each.text));
      EXPECT_TRUE(each.look.IsEmpty() || style->looks.contains(each.look)) << ToUtf8(each.look);
      // The outermost element has no parent and is exempt from the check of its width.
      EXPECT_TRUE(!each.parent || GetPluginTextExtent(&each).cx <= each.Rect().Width());
    });
  }
}

// Runs each TEST_P of the fixture once for each skin and ends its name with the name of the skin.
// Only pointers are passed, so the two objects must live as long as the program.
INSTANTIATE_TEST_SUITE_P(All, SkinWindows, testing::Values(&TestSkin::kNight, &TestSkin::kMorning),
                         [](const auto& info) { return ToUtf8(info.param->name); });

// --- Libraries that change or are missing

bool IsOpen(const CString& file) {
  // Searches the memory maps of the process and then its open file descriptors, since a library
  // can be in use in either way. The name may match anywhere in a path, so the file needs a name
  // that no other open file contains.
  const std::string name = ToUtf8(NameOf(file));
  std::ifstream maps("/proc/self/maps");
  for (std::string line; std::getline(maps, line);)
    if (line.find(name) != std::string::npos) return true;
  for (const auto& handle : std::filesystem::directory_iterator("/proc/self/fd")) {
    // A descriptor can be closed between listing and reading, such as the one that the listing
    // itself uses. With an error code the call then gives an empty path instead of throwing.
    std::error_code gone;
    if (read_symlink(handle.path(), gone).string().find(name) != std::string::npos) return true;
  }
  return false;
}

TEST(SkinChange, OpenWindowsChangeAndTheFormerLibraryIsUnloaded) {
  // Opens all windows with a copy of the first library, switches to a copy of the second while
  // they are open, and compares. Every window must look different, but no element may have moved,
  // and the first file must be closed.
  const TestSkin skin;  // loads the style
  const TestFolder folder;
  const CString program = CLoadSkarda::m_pWinManager->folder + L"..\\..\\";
  CString files[2];
  for (int i = 0; i < 2; ++i) {
    std::string bytes;
    ASSERT_TRUE(ReadWholeFile(program + (i ? TestSkin::kMorning : TestSkin::kNight).library, bytes));
    // The copies get names of their own, so that IsOpen cannot take the libraries in the program's
    // folder for them.
    files[i] = folder.Write(i ? L"second-skin.dll" : L"first-skin.dll", bytes);
  }

  const HMODULE first = LoadLibrary(files[0]);
  CResourceHandle::SetResourceHandle(first);
  std::vector<std::unique_ptr<SkinnedWindow>> windows;
  std::vector<Surface> looks;
  std::vector<std::vector<CRect>> places;
  const auto placesOf = [](const SkinnedWindow& window, const wchar_t* name) {
    std::vector<CRect> places;
    window[name]->ForEach([&](duPlugin& each) { places.push_back(each.Rect()); });
    return places;
  };
  for (const auto& [name, size] : kWindows) {
    windows.push_back(std::make_unique<SkinnedWindow>(name, size));
    looks.push_back(Look(*windows.back()));
    places.push_back(placesOf(*windows.back(), name));
  }
  // Shows that the search does find a loaded library; without it, the opposite check below would
  // also pass if IsOpen never found anything.
  EXPECT_TRUE(IsOpen(files[0]));

  const HMODULE second = LoadLibrary(files[1]);
  CResourceHandle::SetResourceHandle(second);
  // The second library is in place before the first is given up, so there is no moment without a
  // skin. FreeLibrary drops only the reference of this test: if other code kept one, the file
  // would stay open and the check after the pump would fail.
  FreeLibrary(first);
  PumpMessages();
  EXPECT_FALSE(IsOpen(files[0]));
  for (size_t i = 0; i < windows.size(); ++i) {
    const wchar_t* name = kWindows[i].first;
    EXPECT_FALSE(Look(*windows[i]) == looks[i]) << ToUtf8(name);
    EXPECT_EQ(placesOf(*windows[i], name), places[i]) << ToUtf8(name);
  }
  // The windows are still open here, so the handle is cleared before the library behind it goes.
  CResourceHandle::SetResourceHandle(nullptr);
  FreeLibrary(second);
}

// The difference between the brightest and the darkest pixel in the middle of a text.
int Contrast(const Surface& look, CRect rect) {
  // Leaves out two columns on each side and a quarter of the height above and below, so that
  // borders do not count: of 20 rows the middle 10 remain. Green alone stands for the brightness.
  // If nothing remains, the result is -255, which fails any check for a minimum.
  rect.DeflateRect(2, rect.Height() / 4);
  int min = 255, max = 0;
  for (int y = rect.top; y < rect.bottom; ++y)
    for (int x = rect.left; x < rect.right; ++x) {
      const int green = look.Row(y)[x] >> 8 & 0xFF;
      min = std::min(min, green), max = std::max(max, green);
    }
  return max - min;
}

TEST(SkinWithoutLibrary, WindowsShowTextsAndHandleClicks) {
  const TestSkin skin;
  CResourceHandle::SetResourceHandle(nullptr);
  // This test does not use the fixture, which else creates the folder.
  std::filesystem::create_directories(PICTURES_FOLDER "/windows");
  for (const auto& [name, size] : kWindows) {
    SkinnedWindow window(name, size);
    SavePicture(window, PICTURES_FOLDER "/windows/plain-" + ToUtf8(name) + ".png");
    const Surface look = Look(window);
    window[name]->ForEach([&](duPlugin& each) {
      // Skips what shows no text of its own: hidden elements, those without text, and the
      // outermost one.
      if (!each.IsVisible() || each.text.IsEmpty() || !each.parent) return;
      EXPECT_GT(Contrast(look, each.Rect()), 100) << ToUtf8(each.text);
    });
    int clicks = 0;
    window.handler = [&](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
      // Counts the notifications and returns no result, so the handler only listens. The sum must
      // equal the number of buttons: a click that is lost and one that is reported twice both show
      // up, unless they cancel out.
      clicks += message == WM_DIRECTUI_NOTIFY;
      return {};
    };
    // The names are collected first and clicked afterwards, so that no click is handled while the
    // elements are being walked through.
    std::vector<CString> buttons;
    window[name]->ForEach([&](duPlugin& each) {
      if (each.kind == Kind::Button && each.IsAnswering()) buttons.push_back(each.name);
    });
    for (const CString& button : buttons) ClickOn(window, button);
    EXPECT_EQ(clicks, static_cast<int>(buttons.size())) << ToUtf8(name);
  }
}

}  // namespace
