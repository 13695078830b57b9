/*
 * Builds the editor window, loads the phone's configuration with an optional theme on top, and
 * keeps track of unsaved changes. The constructor registers the window as the editor and installs
 * callbacks that capture it, and the destructor withdraws both. Panes and cells report through
 * messages and the Editor interface, and their reports reach the phone view, the picture counts or
 * the change record. When the change record is updated, UpdateUnsavedMark follows, which renews
 * the star in the name and notifies the main window.
 */
#include "model/morvane/shell/quillon_wnd.h"

#include "companions/quorle/log.h"
#include "controls/base/mem_dc.h"
#include "controls/dialogs/zolt_message_box.h"
#include "model/entry_points.h"
#include "model/morvane/emulator/preview_images.h"
#include "model/morvane/package/folders.h"
#include "model/morvane/shell/module.h"
#include "model/morvane/shell/theme_preview_dialog.h"
#include "model/morvane/shell/waiting_pack_dlg.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/quillon_engine.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/app.h"
#include "platform/files/path.h"
#include "platform/process/process.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CQuillonWnd, CWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_WM_PAINT()
  ON_WM_DESTROY()
  ON_MESSAGE(WM_SHOW_SCREEN, &CQuillonWnd::OnShowScreen)
  ON_MESSAGE(WM_NECESSARY_ITEM_REGISTER, &CQuillonWnd::OnNecessaryItemRegister)
  ON_MESSAGE(WM_NECESSARY_ITEM_COUNT, &CQuillonWnd::OnNecessaryItemCount)
END_MESSAGE_MAP()

namespace {

enum : UINT { kPhone = 9002, kEditPane = 9003 };
constexpr UINT kBackground = 7035, kNewTheme = 138;
const CPoint kPhoneCorner(0, 40), kEditCorner(312, 14);
constexpr int kPhoneWidth = 305;

CRect GetEditPlace(int width, int height) {
  // In a window of 1000 by 700 the pane is 678 by 680 and ends at (990, 694), which leaves 10
  // pixels on the right and 6 below.
  return {kEditCorner, CSize(width - 322, height - 20)};
}

bool LoadPhone(const CLCDSize& size) {
  // Stops at the first step that fails, so the control map and the colours are loaded only after
  // the configuration and the size were accepted.
  return CScreenManager::LoadPhoneConfig() &&
         CCategoryScreenCreator::ReloadLcdSize(size.width, size.height, size.model) && ReloadControlMap() &&
         LoadColorTables();
}

}  // namespace

// --- Start and end

CQuillonWnd::CQuillonWnd(duWindowManager* skins) : m_skins(skins) {
  LOG_Init();
  SetEditor(this);
  EditorServices& services = GetEditorServices();
  services.messageBox = [](const CString& text, const CString& caption, UINT type) {
    controls::ZoltMessageBox(text, caption, type);
  };
  // This callback and the next capture `this`, so they must not outlive the window; the destructor
  // empties the whole table.
  services.updateThemeName = [this] { UpdateThemeName(); };
  services.setThemeSaved = [this](bool saved) {
    // Item pages report only a flag. False is entered as a change under one fixed name.
    saved ? m_changes.Saved() : m_changes.Changed(L"an item page");
    UpdateUnsavedMark();
  };
  services.createSaveWait = [](const CString&) { return std::make_unique<CWaitingPackDlg>(); };
  services.savePreviewImages = SavePreviewImages;
}

CQuillonWnd::~CQuillonWnd() {
  GetEditorServices() = {};
  SetEditor(nullptr);
  CCategoryScreenCreator::ReleaseModelConfig();
  LOG_Verbose(L"CQuillonWnd::~CQuillonWnd");
  // Comes last, as the line above still writes to the log.
  LOG_Free();
}

int CQuillonWnd::OnCreate(CREATESTRUCT* create) {
  // Texts and pictures needed during creation are in this module, not in the launcher.
  const CModuleResourceGuard resources;
  const CWaitCursor wait;
  if (CWnd::OnCreate(create) == -1) return -1;
  LoadEditorLayout(GetModulePaths().editorLayout);
  // ApplyTheme has already shown the message. This ends the whole process, not just the window.
  if (!ApplyTheme(GetQuillonEngine()->GetScreenSize(), nullptr)) ExitProcess(0);
  // Must come before the edit pane is created: a picture registered while there are no records
  // would not be counted.
  m_necessary.Build();
  m_phone.Create(WS_VISIBLE, CRect(kPhoneCorner, CSize(kPhoneWidth, create->cy - kPhoneCorner.y)), this, kPhone);
  m_editPane.Create(WS_VISIBLE, GetEditPlace(create->cx, create->cy), this, kEditPane);
  // ApplyTheme set a size before the phone had a window. Setting it again now also shows the
  // button that belongs to the first screen.
  m_phone.SetLcdSize(CScreenManager::GetCurrentLCDSize());
  m_editPane.SetFocus();
  UpdateThemeName();
  return 0;
}

void CQuillonWnd::OnDestroy() {
  DeleteWorkingFolders();
  CWnd::OnDestroy();
}

void CQuillonWnd::OnSize(UINT, int cx, int cy) {
  // WM_SIZE already arrives while the window is being created. The edit pane is created last, so
  // its handle proves that the phone has one too.
  if (!m_editPane.m_hWnd) return;
  m_phone.MoveWindow(kPhoneCorner.x, kPhoneCorner.y, kPhoneWidth, cy - kPhoneCorner.y);
  m_editPane.MoveWindow(GetEditPlace(cx, cy));
}

void CQuillonWnd::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  controls::GdiHelper::TileDraw(&dc, controls::PictureId(kBackground).Get(), client);
}

void CQuillonWnd::OnSkinChanged() {
  RedrawWindow(nullptr, nullptr, RDW_INVALIDATE | RDW_ERASE | RDW_ALLCHILDREN);
}

// --- The theme on the phone

bool CQuillonWnd::ApplyTheme(const CLCDSize& size, const ThemeFileLoader* loader) {
  const CWaitCursor wait;
  // On failure the function returns before the phone view and the change record are touched.
  if (!LoadPhone(size)) {
    controls::ZoltMessageBox(L"Theme initialization failed!", controls::GetMessageCaption(), MB_ICONERROR);
    return false;
  }
  // The theme's colours and paths go on top of what LoadPhone has just loaded, so this order
  // matters. Without a loader the phone keeps its plain configuration.
  if (loader) {
    LoadThemeColors(loader->GetControlDetailsList());
    CScreenManager::ApplyThemePaths(loader->GetScreenXmlDiffList());
  }
  m_phone.SetLcdSize(size);
  m_changes.Begin();
  UpdateUnsavedMark();
  return true;
}

void CQuillonWnd::SwitchResolution(const CString& height, const CString& width) {
  const CLCDSize current = CScreenManager::GetCurrentLCDSize();
  if (current.height == height && current.width == width) return;
  // The key has the height first, such as "1920x1080", whereas SetLcdSize below takes the width
  // first.
  CScreenManager::SelectModelXml(height + L"x" + width);
  CCategoryScreenCreator::SetLcdSize(width, height, current.model);
  m_phone.SetLcdSize({height, width, current.model, {}});
}

void CQuillonWnd::Refresh() {
  // Sets all counts back to zero before the pane refreshes, so that pictures registered from then
  // on land in the new records.
  m_necessary.Build();
  m_editPane.Refresh();
  // Panes can read the loader through GetLoader(), so it is emptied only after the edit pane has
  // refreshed.
  m_loader.Clear();
  UpdateThemeName();
  m_phone.SetCurrentScreen(L"");
}

void CQuillonWnd::ShowThemePreview() {
  CThemePreviewDialog dialog(m_skins);
  dialog.DoModal();
}

// --- Name and saved state

void CQuillonWnd::UpdateThemeName() {
  const CString path = GetPackageState().savedThemePath;
  CString name = path.IsEmpty() ? LoadResString(kNewTheme) : NameOf(path);
  const int dot = name.ReverseFind(L'.');
  // "Blue.THEME" becomes "Blue", while "Blue.v2" keeps its ending. A name that is only ".theme"
  // stays whole, because its dot is at 0.
  if (dot > 0 && name.Mid(dot).CompareNoCase(L".theme") == 0) name = name.Left(dot);
  m_displayName = name;
  m_phone.SetThemeName(name);
  UpdateUnsavedMark();
}

void CQuillonWnd::UpdateUnsavedMark() {
  // Removes the old star first, so repeated calls never pile up several.
  m_displayName.TrimRight(L"*");
  if (!m_changes.IsSaved()) m_displayName += L"*";
  // Posted, not sent: the main window handles it after the current work is done. There may be no
  // main window, for instance during shutdown.
  if (AfxGetMainWnd()) AfxGetMainWnd()->PostMessage(WM_THEME_SAVED_CHANGED);
}

void CQuillonWnd::OnThemeChanged(const CString& what) {
  m_changes.Changed(what);
  UpdateUnsavedMark();
}

void CQuillonWnd::OnChangeUndone(const CString& what) {
  m_changes.Undone(what);
  UpdateUnsavedMark();
}

// --- Messages of panes and cells

LRESULT CQuillonWnd::OnShowScreen(WPARAM screenId, LPARAM) {
  // The parameter is the address of the sender's string, so the message has to be sent, not
  // posted, for the string to be still alive.
  m_phone.SetCurrentScreen(*reinterpret_cast<const CString*>(screenId));
  return 1;
}

LRESULT CQuillonWnd::OnNecessaryItemRegister(WPARAM names, LPARAM) {
  const auto* name = reinterpret_cast<const CString*>(names);
  // `names` points to two strings in a row: the sheet, then the category.
  m_necessary.Register(name[0], name[1]);
  return 1;
}

LRESULT CQuillonWnd::OnNecessaryItemCount(WPARAM names, LPARAM change) {
  const auto* name = reinterpret_cast<const CString*>(names);
  // Other values of `change` are ignored, though the message still counts as handled.
  if (change == kOneMore || change == kOneFewer) m_necessary.ChangeCount(name[0], name[1], change == kOneMore ? 1 : -1);
  return 1;
}

}  // namespace morvane
