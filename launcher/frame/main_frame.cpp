#include "launcher/frame/main_frame.h"

#include <algorithm>

#include "companions/quorle/log.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"
#include "controls/online/theme_list_dlg.h"
#include "controls/util/help.h"
#include "launcher/account/online_check.h"
#include "launcher/account/upload_check_dlg.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/frame/about_dlg.h"
#include "launcher/popups/warning_dlgs.h"
#include "platform/classes/app.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kBackground = 7176;  // a nine-patch: the outermost pixels are not drawn
const CSize kSizeWithoutSkin(1031, 760);
constexpr DWORD kFrameStyle = WS_POPUP | WS_CLIPSIBLINGS | WS_SYSMENU | WS_MINIMIZEBOX;
constexpr DWORD kFadeOut = 800;                       // milliseconds
constexpr int kHeader = 120;                          // height of the part that drags the window
const CPoint kBarPlace(20, 33), kMenuPlace(144, 64);  // kMenuPlace.x is measured from the right edge
constexpr UINT kBarId = 9101;
constexpr DWORD kButtonStyle = WS_CHILD | WS_VISIBLE | BS_OWNERDRAW;

// The function of the editor module behind each command. Commands with pictures are in the button bar, in this order.
const struct ModuleCommand {
  UINT id;
  void (*EditorModuleEntries::*entry)();
  UINT normal, hover, pressed, disabled;
} kModuleCommands[] = {
    {kCommandNew, &EditorModuleEntries::ButtonNew, 9291, 9292, 9293, 9322},
    {kCommandOpen, &EditorModuleEntries::ButtonOpen, 7135, 7136, 9227, 9324},
    {kCommandSave, &EditorModuleEntries::ButtonSave, 7137, 7138, 9226, 9320},
    {kCommandSaveAs, &EditorModuleEntries::ButtonSaveAs, 7139, 7140, 9225, 9321},
    {kCommandPreview, &EditorModuleEntries::OnExplorePic, 7126, 7127, 9229, 9323},
    {kCommandMenuStyle, &EditorModuleEntries::OnChangeMainMenuStyle, 0, 0, 0, 0},
};

bool NeedsTheme(UINT command) {
  return command != kCommandNew && command != kCommandOpen;
}

CRect WorkArea() {
  CRect area;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
  return area;
}

CSize GetBackgroundSize() {
  const CImage background = kBackground.Get();
  return background.IsNull() ? kSizeWithoutSkin : CSize(background.GetWidth(), background.GetHeight());
}

// A button without its skin picture still gets a size, so that it can be clicked.
CSize SizeOf(const CImageButton& button, CSize withoutSkin) {
  return button.GetImageWidth() ? CSize(button.GetImageWidth(), button.GetImageHeight()) : withoutSkin;
}

// Deletes the files in temp/. Folders stay; of a link only the link is deleted.
void CleanTempFolder() {
  const CString folder = GetProgramFolder() + L"\\temp\\";
  for (const FileInfo& file : ListFolder(folder)) {
    if (file.IsFolder() && !file.IsLink()) continue;
    if (!file.IsLink()) SetFileAttributes(folder + file.name, FILE_ATTRIBUTE_ARCHIVE);
    DeleteFile(folder + file.name);
  }
}

}  // namespace

IMPLEMENT_DYNAMIC(CMainFrame, CFrameWnd)

BEGIN_MESSAGE_MAP(CMainFrame, CFrameWnd)
  ON_WM_CREATE()
  ON_WM_CLOSE()
  ON_WM_DESTROY()
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
  ON_WM_SIZE()
  ON_WM_MOVE()
  ON_WM_SHOWWINDOW()
  ON_WM_GETMINMAXINFO()
  ON_WM_NCHITTEST()
  ON_WM_SETCURSOR()
  ON_WM_LBUTTONDOWN()

  ON_COMMAND(kCommandClose, &CMainFrame::OnCloseButton)
  ON_COMMAND(kCommandMinimise, &CMainFrame::OnMinimise)
  ON_COMMAND_RANGE(kCommandNew, kCommandSaveAs, &CMainFrame::OnModuleCommand)
  ON_COMMAND_RANGE(kCommandPreview, kCommandMenuStyle, &CMainFrame::OnModuleCommand)
  ON_COMMAND(kCommandMainMenu, &CMainFrame::OnMainMenu)
  ON_COMMAND(kCommandModules, &CMainFrame::OnModules)
  ON_COMMAND(kCommandChangeModel, &CMainFrame::OnChangeModelMenu)
  ON_COMMAND(kCommandSkinMenu, &CMainFrame::OnSkinsMenu)
  ON_COMMAND(kCommandMore, &CMainFrame::OnMoreMenu)
  ON_LBN_KILLFOCUS(kCommandMenuList, &CMainFrame::OnHideMenu)
  ON_COMMAND_RANGE(kCommandFirstSkin, kCommandLastSkin, &CMainFrame::OnSkin)
  ON_COMMAND(kCommandAbout, &CMainFrame::OnAbout)
  ON_COMMAND(kCommandHelp, &CMainFrame::OnHelp)
  ON_COMMAND(kCommandSuiteUpdate, &CMainFrame::OnSuiteUpdate)
  ON_COMMAND(kCommandAccount, &CMainFrame::OnAccount)
  ON_COMMAND(kCommandUnbindAccount, &CMainFrame::OnUnbindAccount)
  ON_COMMAND(kCommandSwitchAccount, &CMainFrame::OnSwitchAccount)
  ON_COMMAND(kCommandUpload, &CMainFrame::OnUpload)
  ON_COMMAND(kCommandMyThemes, &CMainFrame::OnMyThemes)
  ON_COMMAND(kCommandThemeLibrary, &CMainFrame::OnThemeLibrary)
  ON_COMMAND(kCommandBackToEditor, &CMainFrame::OnBackToEditor)

  ON_MESSAGE(WM_CHANGE_MODEL, &CMainFrame::OnChangeModel)
  ON_MESSAGE(WM_USE_INSTALLED_MODEL, &CMainFrame::OnChangeModel)
  ON_MESSAGE(WM_MODEL_UNINSTALLED, &CMainFrame::OnModelUninstalled)
  ON_MESSAGE(WM_RELOAD_CURRENT_MODULE, &CMainFrame::OnReloadModule)
  ON_MESSAGE(WM_START_SUITE_UPDATE, &CMainFrame::OnStartSuiteUpdate)
  ON_MESSAGE(WM_CONFIRM_MODEL_CHANGE, &CMainFrame::OnConfirmModelChange)
  ON_MESSAGE(WM_OPEN_MODULE_MANAGER, &CMainFrame::OnOpenModuleManager)
  ON_MESSAGE(WM_MODULE_MANAGER_CLOSED, &CMainFrame::OnModuleManagerClosed)
  ON_MESSAGE(WM_INTRODUCTION_DONE, &CMainFrame::OnIntroductionDone)
  ON_MESSAGE(WM_SHOW_CHANGE_MODEL_MENU, &CMainFrame::OnShowChangeModelMenu)
  ON_MESSAGE(WM_NEW_THEME, &CMainFrame::OnNewTheme)
  ON_MESSAGE(WM_STARTED_AGAIN, &CMainFrame::OnStartedAgain)
  ON_MESSAGE(WM_EDITOR_CREATED, &CMainFrame::OnEditorCreated)
  ON_MESSAGE(WM_ACCOUNT_LOGIN_RESULT, &CMainFrame::OnAccountLoginResult)
END_MESSAGE_MAP()

// --- Start and end

CMainFrame::CMainFrame() {
  bar_.SetBtnsStyle(0, {0, 0x5A5A5A, 0x464646, 0x1E1E1E, 2, 2, 20});
  bar_.SetBtnsStyle(1, {0, 0x0972A5, 0xA1A30C, 0x2292D1, 0, 0, 20});
  LOG_Init();
}

CMainFrame::~CMainFrame() {
  CleanTempFolder();
}

BOOL CMainFrame::PreCreateWindow(CREATESTRUCT& create) {
  const CSize size = GetBackgroundSize();
  const CRect area = WorkArea();
  create.style = kFrameStyle;
  create.dwExStyle = 0;
  create.cx = size.cx, create.cy = size.cy;
  // On a small screen the upper left corner stays visible.
  create.x = area.left + std::max(0, (area.Width() - create.cx) / 2);
  create.y = area.top + std::max(0, (area.Height() - create.cy) / 2);
  return CFrameWnd::PreCreateWindow(create);
}

int CMainFrame::OnCreate(CREATESTRUCT* create) {
  skins_.LoadList();
  skins_.Apply(0);
  library_.SetPageSkin(skins_.IsDefaultSkin() ? 1 : 2);
  if (updates_.CheckAtStartup() || CFrameWnd::OnCreate(create) == -1) return -1;
  SetIcon(AfxGetApp()->LoadIcon(kProgramIcon), FALSE);
  edges_.m_sizeMin = GetBackgroundSize();
  editor_.Place(GetEditorRect());
  editor_.Open();
  CreateTitleButtons();
  CreateMenus();
  RebuildButtonBar();
  return 0;
}

void CMainFrame::OnClose() {
  if (HasDialog()) return;
  const HWND field = ::GetFocus();
  if (field) SetFocus();  // some fields store their text only when they lose the focus
  if (editor_.AskToLeave()) {
    if (!manager_) AnimateWindow(kFadeOut, AW_BLEND | AW_HIDE);  // the module manager would not fade with it
    return CFrameWnd::OnClose();
  }
  if (field) ::SetFocus(field);
}

void CMainFrame::OnDestroy() {
  CFrameWnd::OnDestroy();
  skins_.SaveChoice();
  if (editor_.GetModule().DestroyPlayerWnd) editor_.GetModule().DestroyPlayerWnd();
  account_.End();
}

bool CMainFrame::HasDialog() const {
  return !IsWindowEnabled() || (manager_ && IsWindow(*manager_) && !manager_->IsWindowEnabled());
}

bool CMainFrame::IsBusy() const {
  return HasDialog() || manager_;
}

// --- Place and painting

CRect CMainFrame::GetEditorRect() const {
  CRect client;
  GetClientRect(&client);
  return {client.left + 2, kHeader, client.right - 2, client.bottom - 11};
}

void CMainFrame::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(&client);
  const CImage background = kBackground.Get();
  CPatchNine::DrawPatchNinePng(dc, &background, 0, 0, client.right - 1, client.bottom - 1, true);
}

void CMainFrame::OnSize(UINT type, int cx, int cy) {
  CFrameWnd::OnSize(type, cx, cy);
  SetWindowRgn(CreateRoundRectRgn(0, 0, cx, cy, 16, 16), TRUE);
  edges_.SetRect(CRect(0, 0, cx, cy));
  PlaceTitleButtons();
  editor_.Place(GetEditorRect());
  views_.Place();
  if (isLibraryShown_) library_.MoveWindow(GetEditorRect());
  Invalidate();
}

void CMainFrame::OnMove(int x, int y) {
  CFrameWnd::OnMove(x, y);
  if (!manager_ || !IsWindow(*manager_)) return;
  const CPoint corner = CModuleManageWnd::GetCornerOver(*this);
  manager_->SetWindowPos(nullptr, corner.x, corner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CMainFrame::OnGetMinMaxInfo(MINMAXINFO* info) {
  const CSize size = WorkArea().Size();
  info->ptMaxSize = {size.cx, size.cy};
}

LRESULT CMainFrame::OnNcHitTest(CPoint screen) {
  CRect client;
  GetClientRect(&client);
  ScreenToClient(&screen);
  if (client.Width() >= WorkArea().Width() || screen.y >= kHeader) return CFrameWnd::OnNcHitTest(screen);
  return screen.y > 5 ? HTCAPTION : HTCLIENT;
}

BOOL CMainFrame::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  return (under == this && edges_.SetCursorForNoHandle(this, hit)) || CFrameWnd::OnSetCursor(under, hit, message);
}

void CMainFrame::OnLButtonDown(UINT flags, CPoint point) {
  if (edges_.HitTestForNoHandle(point) >= 0 && !SizeByEdges(point)) return;
  CFrameWnd::OnLButtonDown(flags, point);
}

// Lets the user drag an edge. False when the window was closed meanwhile.
bool CMainFrame::SizeByEdges(CPoint point) {
  const HWND window = m_hWnd;
  CRect place;
  GetWindowRect(&place);
  if (!edges_.TrackForNoHandle(this, point)) ::MoveWindow(window, place.left, place.top, place.Width(), place.Height());
  return IsWindow(window);
}

void CMainFrame::Edges::OnChangedRect(const CRect&) {
  CWnd* const frame = AfxGetMainWnd();
  CRect place = m_rect;
  frame->ClientToScreen(place);
  m_rect = CRect(CPoint(), place.Size());  // relative to the window, whose corner moves with the next line
  frame->MoveWindow(place);
}

// --- Buttons and menus

void CMainFrame::CreateTitleButtons() {
  const struct {
    CImageButton& button;
    UINT command, normal, hover, pressed;
    DWORD style = 0;
  } buttons[] = {
      {close_, kCommandClose, 7007, 7006, 9251, BS_NOFOCUS},
      {minimise_, kCommandMinimise, 7013, 7012, 9250, BS_NOFOCUS},
      {menuButton_, kCommandMainMenu, 9318, 9319, 9314},
      {libraryButton_, kCommandThemeLibrary, 9315, 9316, 9317},
      {back_, kCommandBackToEditor, 9224, 9224, 9224},
  };
  for (const auto& b : buttons) {
    b.button.Create(L"", kButtonStyle | b.style, CRect(), this, b.command);
    b.button.SetImages(b.normal, b.hover, b.pressed);
  }
  account_.Create();
  PlaceTitleButtons();
}

void CMainFrame::PlaceTitleButtons() {
  if (!close_.m_hWnd) return;
  CRect client;
  GetClientRect(&client);
  const CSize close = SizeOf(close_, {34, 30});
  CSize minimise = SizeOf(minimise_, {34, 30});
  minimise.cx += 6;
  CRect place(CPoint(client.right - 8 - close.cx, 0), close);
  close_.MoveWindow(place);
  minimise_.MoveWindow(CRect(CPoint(place.left - minimise.cx, 0), minimise));
  const CRect menu(CPoint(client.right - kMenuPlace.x, kMenuPlace.y), SizeOf(menuButton_, {64, 24}));
  menuButton_.MoveWindow(menu);
  libraryButton_.MoveWindow(CRect(CPoint(menu.right + 1, menu.top), SizeOf(libraryButton_, {64, 24})));
  back_.MoveWindow(CRect(kBarPlace, SizeOf(back_, {190, 40})));
  account_.Place(client.right);
}

void CMainFrame::RebuildButtonBar() {
  if (bar_.m_hWnd) bar_.DestroyWindow();
  bar_.Create(L"", L"", WS_CHILD | WS_VISIBLE, CRect(), this, kBarId);
  bar_.SetBkgImg(7176, 1);
  bar_.SetButtonConfig(skins_.IsDefaultSkin() ? 0 : 1);
  for (const ModuleCommand& c : kModuleCommands) {
    if (isLibraryShown_ || !c.normal || !(editor_.GetModule().*c.entry)) continue;
    const int index = bar_.AddButton(c.id, c.normal, c.hover, c.pressed, c.disabled, LoadAppString(c.id));
    if (NeedsTheme(c.id) && !editor_.HasEditor()) bar_.SetBtnState(index, CButtonListCtrl::kDisabled);
  }
  bar_.SetWindowPos(&wndBottom, kBarPlace.x, kBarPlace.y, bar_.GetWidth(), bar_.GetHeight(), 0);
  back_.ShowWindow(isLibraryShown_ ? SW_SHOW : SW_HIDE);
}

void CMainFrame::ShowLibrary(bool show) {
  if (show == isLibraryShown_) return;
  isLibraryShown_ = show;
  editor_.Show(!show);
  if (show) {
    views_.Hide();
    library_.Show(this, GetEditorRect());
  } else {
    library_.Hide();
    if (!editor_.IsLoaded()) views_.ShowNextView();
  }
  RebuildButtonBar();
  Invalidate();
}

void CMainFrame::FillSkinsMenu(CMenuWnd* menu) {
  for (int i = 0; i < skins_.GetCount(); ++i) menu->AddItem(i, skins_.GetName(i), kCommandFirstSkin + i);
  menu->SetGray(skins_.GetCurrent(), TRUE);
}

void CMainFrame::FillMoreMenu(CMenuWnd* menu) {
  int position = 0;
  for (const UINT command : {kCommandAbout, kCommandHelp, kCommandSuiteUpdate})
    menu->AddItem(position++, LoadAppString(command), command);
}

void CMainFrame::CreateMenus() {
  CMenuWnd* const main = menu_.CreateMenu(this, nullptr, 0);
  skinsMenu_ = menu_.CreateMenu(this, main, 0);
  FillSkinsMenu(skinsMenu_);
  CMenuWnd* const more = menu_.CreateMenu(this, main, 0);
  FillMoreMenu(more);
  int position = 0;
  for (const UINT command : {kCommandModules, kCommandChangeModel})
    main->AddItem(position++, LoadAppString(command), command);
  if (skins_.GetCount()) main->AddItem(position++, LoadAppString(kCommandSkinMenu), 0, skinsMenu_);
  main->AddItem(position, LoadAppString(kCommandMore), 0, more);
}

void CMainFrame::OnMainMenu() {
  CRect button;
  menuButton_.GetWindowRect(&button);
  menu_.DisplayMenu(button);
}

void CMainFrame::ShowPopUp(void (CMainFrame::*fill)(CMenuWnd*)) {
  if (IsBusy()) return;
  popUp_ = {};
  CMenuWnd* const menu = popUp_.CreateMenu(this, nullptr, 0);
  (this->*fill)(menu);
  CRect client;
  GetClientRect(&client);
  CPoint place(client.right - 110, 55);
  ClientToScreen(&place);
  menu->ScanDownDisplay(CRect(place, CSize()), 0);
}

// --- Commands

void CMainFrame::OnMinimise() {
  if (!IsBusy()) SendMessage(WM_SYSCOMMAND, SC_MINIMIZE);
}

void CMainFrame::OnModuleCommand(UINT id) {
  if (IsBusy() || isLibraryShown_) return;
  for (const ModuleCommand& c : kModuleCommands) {
    const auto entry = editor_.GetModule().*c.entry;
    if (c.id == id && entry) return entry();
  }
}

void CMainFrame::OnSkin(UINT id) {
  const int former = skins_.GetCurrent();
  if (IsBusy() || !skins_.Apply(static_cast<int>(id - kCommandFirstSkin))) return;
  skinsMenu_->SetGray(former, FALSE);
  skinsMenu_->SetGray(skins_.GetCurrent(), TRUE);
  editor_.ChangeSkin();
  library_.SetPageSkin(skins_.IsDefaultSkin() ? 1 : 2);
  PlaceTitleButtons();
  RebuildButtonBar();
  RedrawWindow(nullptr, nullptr, RDW_INVALIDATE | RDW_ERASE | RDW_ALLCHILDREN);
}

void CMainFrame::OnAbout() {
  CAboutDlg().DoModal();
}

void CMainFrame::OnHelp() {
  OpenHelp();
}

// When CheckNow returns true, the user has already agreed to close the theme.
void CMainFrame::OnSuiteUpdate() {
  if (HasDialog()) return;
  CWnd* parent = this;
  if (manager_ && IsWindow(*manager_)) parent = manager_.get();
  if (updates_.CheckNow(parent, [this] { return editor_.AskToLeave(); })) DestroyWindow();
}

void CMainFrame::OnUpload() {
  if (HasDialog() || !CheckOnline(this)) return;
  const auto getNumbers = editor_.GetModule().GetNecessaryItemNumberArrayExport;
  CUploadCheckDlg(this, getNumbers ? getNumbers() : nullptr).DoModal();
}

void CMainFrame::OnMyThemes() {
  if (!HasDialog() && CheckOnline(this)) CThemeListContainerDlg(this).DoModal();
}

void CMainFrame::OnThemeLibrary() {
  if (!IsBusy()) ShowLibrary(true);
}

// --- Messages from other windows

LRESULT CMainFrame::OnChangeModel(WPARAM path, LPARAM model) {
  const CString newPath = reinterpret_cast<const wchar_t*>(path), newModel = reinterpret_cast<const wchar_t*>(model);
  if (HasDialog()) return 0;
  ShowLibrary(false);
  if (editor_.Switch(newPath, newModel)) RebuildButtonBar();
  return 0;
}

LRESULT CMainFrame::OnModelUninstalled(WPARAM model, LPARAM) {
  if (HasDialog()) return 0;
  ShowLibrary(false);
  editor_.OnUninstalled(reinterpret_cast<const wchar_t*>(model));
  RebuildButtonBar();
  return 0;
}

LRESULT CMainFrame::OnReloadModule(WPARAM, LPARAM) {
  if (HasDialog()) return -1;
  ShowLibrary(false);
  const bool loaded = editor_.Reload();
  RebuildButtonBar();
  return loaded ? 0 : -1;
}

// --- Phone models

// Without a phone model the introduction opens, or the module manager.
void CMainFrame::OnShowWindow(BOOL show, UINT why) {
  CFrameWnd::OnShowWindow(show, why);
  if (show && !editor_.IsLoaded()) views_.ShowNextView();
}

LRESULT CMainFrame::OnConfirmModelChange(WPARAM model, LPARAM) {
  if (!IsBusy() && CChangeModelWarnDlg(this, reinterpret_cast<const wchar_t*>(model)).DoModal() == IDOK) {
    SendMessage(WM_OPEN_MODULE_MANAGER, model);
  }
  return 0;
}

LRESULT CMainFrame::OnOpenModuleManager(WPARAM model, LPARAM) {
  if (HasDialog()) return 0;
  if (manager_) return manager_->SetActiveWindow(), 0;
  ShowLibrary(false);
  if (!relation_) relation_ = std::make_unique<VersionRelation>();
  const auto* const target = reinterpret_cast<const wchar_t*>(model);
  shade_ = std::make_unique<CModuleManageAidWnd>();
  manager_ = std::make_unique<CModuleManageWnd>(editor_, *relation_, target ? target : L"");
  shade_->Open(this);
  const CRect place(CModuleManageWnd::GetCornerOver(*this), CSize());
  manager_->CreateEX(0, WS_POPUP | WS_VISIBLE, place, this, 0);
  shade_->SetManager(manager_.get());
  return 0;
}

LRESULT CMainFrame::OnModuleManagerClosed(WPARAM, LPARAM) {
  manager_.reset();
  shade_.reset();
  if (!editor_.IsLoaded()) editor_.Open();
  RebuildButtonBar();
  views_.OnModuleManagerClosed();
  return 0;
}

LRESULT CMainFrame::OnShowChangeModelMenu(WPARAM, LPARAM) {
  if (!IsBusy()) changeMenu_.Open(this);
  return 1;
}

LRESULT CMainFrame::OnNewTheme(WPARAM, LPARAM) {
  if (IsBusy() || isLibraryShown_) return 0;
  OnModuleCommand(kCommandNew);
  return 1;
}

LRESULT CMainFrame::OnStartedAgain(WPARAM, LPARAM) {
  if (IsIconic()) ShowWindow(SW_RESTORE);
  GetLastActivePopup()->SetForegroundWindow();  // or a dialog that is open over it
  return 0;
}

LRESULT CMainFrame::OnEditorCreated(WPARAM, LPARAM) {
  for (int i = 0; i < bar_.GetButtonCount(); ++i) bar_.SetBtnState(static_cast<UINT>(i), CButtonListCtrl::kNormal);
  editor_.Place(GetEditorRect());
  return 0;
}

LRESULT CMainFrame::OnAccountLoginResult(WPARAM user, LPARAM) {
  account_.OnLoginResult(reinterpret_cast<const wchar_t*>(user));
  return 0;
}

}  // namespace tavrix
