// Measures how long a designer waits in the editor's windows. The reference is the part of the work that cannot be
// avoided.
#include <stdexcept>

#include "controls/base/messages.h"
#include "model/entry_points.h"
#include "model/morvane/package/testing/theme.h"
#include "model/morvane/shell/start_wnd.h"
#include "model/morvane/shell/testing/designer.h"
#include "model/morvane/themedata/quillon_engine.h"
#include "platform/testing/bench.h"

using namespace morvane;

namespace {

// The launcher's window with the editor in it. Its pictures are copies, so that the benchmark can change their files.
class Desk {
 public:
  Desk() {
    namespace fs = std::filesystem;
    const fs::path pictures = ToMachinePath(GetModulePaths().workTree), shipped = fs::read_symlink(pictures);
    fs::remove(pictures);
    fs::copy(shipped, pictures, fs::copy_options::recursive);
    for (const auto& file : fs::recursive_directory_iterator(pictures))
      if (file.is_regular_file()) pictures_.push_back(file);

    app_.m_pMainWnd = &main_;
    CreateQuillonEngine(GetModulePaths().module, L"1080", L"1920", L"morvane");
    SetDuWindowManager(controls::CLoadSkarda::m_pWinManager);
    CRect place(2, 120, 1029, 749);
    CreateThisWnd(nullptr, L"morvane", WS_CHILD | WS_VISIBLE, &place, &main_, &editor_, nullptr);
    Open();
  }

  void Open() {
    if (CWnd* editor = CStartWnd::GetEditorWindow()) editor->DestroyWindow();
    for (const auto& file : pictures_) last_write_time(file, std::filesystem::file_time_type::clock::now());
    ButtonNew();
    PumpMessages();
  }
  // Decodes the pictures of the first page and of the phone's first screen.
  void DecodePictures() const {
    std::vector<CString> files;
    for (const CEditModuleWndInfo& module : GetEditModules(L"桌面", L"桌面图标"))
      for (const CEditControlWndInfo& item : GetEditModuleItems(module.tabSheet, module.category, module.name))
        if (item.style == L"image") files.push_back(CScreenManager::GetImagePath(item.id));
    for (const CControlSet& set :
         CScreenManager::LoadScreenDetails(CScreenManager::LoadScreenList().front()).controlSets)
      for (const VqCompImage& image : set.images) files.push_back(image.path);
    std::string bytes;
    for (const CString& file : files)
      if (ReadWholeFile(file, bytes)) DecodePicture({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
  }

  void ShowSheet(int index) const {
    SendMessage(GetDlgItem(editor_, 9003), WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
    PumpMessages();
  }
  void ShowCategory(int index) {
    if (std::exchange(category_, index) == index) return;
    ShowSheet(0);
    SendMessage(designer_.Sheet(), WM_CTRL_SELCHANGE, static_cast<WPARAM>(index));
    PumpMessages();
  }
  void Repaint() const {
    RedrawWindow(editor_, nullptr, nullptr, RDW_INVALIDATE | RDW_ALLCHILDREN);
    PumpMessages();
  }

  void Hover(int index, const wchar_t* item) const {
    MoveMouse(designer_.Cell(0, index), {50, 50});
    if (!PumpUntil([=] { return GetSelection().itemName == item; }))
      throw std::runtime_error("the cell under the mouse is not selected");
    PumpMessages();
  }
  void RepaintPhone() const {
    GetEditor()->RepaintPhone();
    PumpMessages();
  }

  int turn = 0;

 private:
  const controls::TestSkin skin_;
  TestTheme theme_;
  controls::TestHost main_{{1031, 760}};
  CWinApp app_;
  HWND editor_ = nullptr;
  const Designer designer_{main_, editor_};
  std::vector<std::filesystem::path> pictures_;
  int category_ = -1;
};

Desk& GetDesk() {
  static Desk& desk = *new Desk;
  return desk;
}

const Bench open(
    "open the editor window", [] { GetDesk().Open(); }, "its pictures, decoded once",
    [] { GetDesk().DecodePictures(); });
const Bench sheet(
    "switch to another sheet", [] { GetDesk().ShowSheet(++GetDesk().turn % 2); }, "the same page again",
    [] { GetDesk().Repaint(); });
// On the first sheet
const Bench cell(
    "from cell to cell",
    [] {
      GetDesk().ShowCategory(0);
      const int next = ++GetDesk().turn % 2;
      GetDesk().Hover(next, next ? L"icon_contacts_id" : L"icon_phone_id");
    },
    "the phone alone", [] { GetDesk().RepaintPhone(); });
const Bench screen(
    "the same, to another screen of the phone",
    [] {
      GetDesk().ShowCategory(1);
      const int next = ++GetDesk().turn % 2;
      GetDesk().Hover(next, next ? L"lock_wallpaper_id" : L"zolt_default_wallpaper_id");
    },
    "the phone alone", [] { GetDesk().RepaintPhone(); });

}  // namespace
