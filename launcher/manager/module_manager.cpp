/*
 * Shows the catalogue of phone models and carries out what the user asks of a row. The window
 * first appears with its controls but without a list; a worker loads the catalogue, and its
 * message makes the list. Searches and filters change `records_`, and RefreshCurrentView then
 * brings that state into the controls. Rows name their command and their window in a message,
 * `commands_` runs it, and the result decides whether the manager offers a retry, refreshes its
 * records or closes.
 */
#include "launcher/manager/module_manager.h"

#include "companions/quorle/log.h"
#include "controls/base/caption.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/install/outcome.h"
#include "launcher/popups/popup_dlg.h"
#include "launcher/popups/version_info_wnd.h"
#include "launcher/popups/warning_dlgs.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kBackground = 8018, kListFrame = 8017;
// The test of this window finds the controls by the same numbers, so change them in both places.
constexpr UINT kField = 1012, kSearch = 1023, kBack = 1024, kClose = 9102, kMinimise = 9103, kList = 9164,
               kOnlyInstalled = 9176, kOnlyUpgradable = 9177;
// WS_VISIBLE is left out because the Back button has to start hidden; the other buttons add it.
constexpr DWORD kButtonStyle = WS_CHILD | BS_OWNERDRAW;
constexpr COLORREF kTitle = RGB(30, 30, 30), kText = RGB(118, 118, 118), kLabel = RGB(92, 92, 92),
                   kRed = RGB(255, 0, 0);
// Upper edge of both check boxes and of their captions.
constexpr int kBoxes = 655;

CSize GetBackgroundSize() {
  const CImage background = kBackground.Get();
  return {background.GetWidth(), background.GetHeight()};
}

}  // namespace

BEGIN_MESSAGE_MAP(CModuleManageWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_DESTROY()
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
  ON_WM_LBUTTONDOWN()
  ON_WM_SETCURSOR()
  ON_COMMAND(kClose, &CModuleManageWnd::OnCloseButton)
  ON_COMMAND(kMinimise, &CModuleManageWnd::OnMinimise)
  ON_COMMAND(kSearch, &CModuleManageWnd::OnSearch)
  ON_COMMAND(kBack, &CModuleManageWnd::OnBack)
  ON_COMMAND(kOnlyInstalled, &CModuleManageWnd::OnOnlyInstalled)
  ON_COMMAND(kOnlyUpgradable, &CModuleManageWnd::OnOnlyUpgradable)
  ON_MESSAGE(WM_VERRELATION_CHECKED, &CModuleManageWnd::OnCatalogue)
  ON_MESSAGE(WM_PHONE_PICTURE_LOADED, &CModuleManageWnd::OnPhonePicture)
  ON_MESSAGE(WM_ROW_COMMAND, &CModuleManageWnd::OnRowCommand)
END_MESSAGE_MAP()

// --- Start and end

CModuleManageWnd::CModuleManageWnd(EditorHost& editor, VersionRelation& relation, const CString& upgradeTarget)
    : relation_(relation), commands_(*this, editor, relation), upgradeTarget_(upgradeTarget) {}

// Centres the manager horizontally, 70 pixels below the top of the frame's client area. A client
// 1200 wide and a background 1000 wide would give (1200 - 1000) / 2 = 100, which ClientToScreen
// turns into a screen position. With a frame narrower than the picture the offset is negative and
// the manager sticks out on both sides.
CPoint CModuleManageWnd::GetCornerOver(const CWnd& frame) {
  CRect client;
  frame.GetClientRect(client);
  CPoint corner((client.Width() - GetBackgroundSize().cx) / 2, 70);
  frame.ClientToScreen(&corner);
  return corner;
}

BOOL CModuleManageWnd::PreCreateWindow(CREATESTRUCT& create) {
  const CSize size = GetBackgroundSize();
  // The picture decides the size, so a caller needs to pass only a corner.
  create.cx = size.cx, create.cy = size.cy;
  return CZoltWnd::PreCreateWindow(create);
}

int CModuleManageWnd::OnCreate(CREATESTRUCT* create) {
  constexpr int kRound = 20;
  LOG_Info(L"CModuleManageWnd,\tinto OnCreate");
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  SetWindowText(LoadAppString(kModuleManagement));
  // The region leaves out its right and lower edge, hence the + 1. After the call the system owns
  // it, so it is not deleted here.
  SetWindowRgn(CreateRoundRectRgn(0, 0, create->cx + 1, create->cy + 1, kRound, kRound), FALSE);
  CreateControls();
  // Comes last: the worker needs the window handle, and its results go to the controls made above.
  worker_.emplace(m_hWnd, relation_);
  LOG_Info(L"CModuleManageWnd, will out of OnCreate");
  return 0;
}

void CModuleManageWnd::CreateControls() {
  close_.Create(L"", kButtonStyle | WS_VISIBLE | BS_NOFOCUS, CRect(955, 9, 983, 29), this, kClose);
  close_.SetImages(7120, 7121, 7121);
  minimise_.Create(L"", kButtonStyle | WS_VISIBLE | BS_NOFOCUS, CRect(921, 9, 949, 29), this, kMinimise);
  minimise_.SetImages(7122, 7123, 7123);

  back_.Create(L"", kButtonStyle, CRect(620, 39, 690, 65), this, kBack);
  back_.InitButton(7200, 7201, 7201, LoadAppString(kTextBack), kFontFace, kLabel, kLabel, 20);
  field_.Create(WS_VISIBLE, CRect(707, 39, 895, 64), this, kField);
  search_.Create(L"", kButtonStyle | WS_VISIBLE, CRect(906, 39, 976, 65), this, kSearch);
  search_.InitButton(7200, 7201, 7201, LoadAppString(kTextSearch), kFontFace, kLabel, kLabel, 20);

  onlyInstalled_.Create(L"", kButtonStyle | WS_VISIBLE, CRect(16, kBoxes, 32, kBoxes + 16), this, kOnlyInstalled);
  onlyInstalled_.SetImage(L"PNG", 7860, 7859);
  onlyUpgradable_.Create(L"", kButtonStyle | WS_VISIBLE, CRect(198, kBoxes, 214, kBoxes + 16), this, kOnlyUpgradable);
  onlyUpgradable_.SetImage(L"PNG", 7860, 7859);
}

void CModuleManageWnd::OnDestroy() {
  // The worker was given this window's handle, so it ends before the handle becomes invalid.
  worker_.reset();
  CZoltWnd::OnDestroy();
  // Posted, not sent, so that the parent handles it after the destruction has run its course.
  GetParent()->PostMessage(WM_MODULE_MANAGER_CLOSED);
}

// --- Catalogue

LRESULT CModuleManageWnd::OnCatalogue(WPARAM, LPARAM) {
  records_.SetCatalogue(worker_->GetCatalogue());
  // The list is made only now, so its handle also tells the other methods that the catalogue has
  // come.
  list_.Create(WS_VISIBLE, CRect(5, 98, 0, 0), this, kList);
  onlyInstalled_.EnableWindow(records_.IsOnline());
  onlyUpgradable_.EnableWindow(records_.IsOnline());
  RefreshCurrentView();
  if (records_.IsOnline()) {
    StartUpgrade();
  } else {
    const UINT text = HasDownloadServer() ? UINT{kNoConnection} : UINT{kNoServer};
    // The rows are already up behind this dialog, so the user sees what is installed while reading
    // it.
    CZoltMsgDlg(this).ShowMessage(LoadAppString(text), CZoltMsgDlg::kConfirm);
  }
  return 0;
}

LRESULT CModuleManageWnd::OnPhonePicture(WPARAM, LPARAM) {
  list_.ReloadPictures();
  return 0;
}

// Takes the state of the boxes and of the Back button from `records_`, so the handlers need not
// set them. The whole window is invalidated because the count and the search caption are painted
// on it and have no windows of their own.
void CModuleManageWnd::RefreshCurrentView() {
  list_.ShowModels(records_.GetView());
  onlyInstalled_.SetCheck(records_.GetFilter() == ModuleRecords::kOnlyInstalled);
  onlyUpgradable_.SetCheck(records_.GetFilter() == ModuleRecords::kOnlyUpgradable);
  back_.ShowWindow(records_.IsSearching() ? SW_SHOW : SW_HIDE);
  Invalidate();
}

// --- Search and filters

void CModuleManageWnd::OnSearch() {
  records_.Search(field_.GetEditText());
  if (list_.m_hWnd) RefreshCurrentView();
}

void CModuleManageWnd::OnBack() {
  records_.EndSearch();
  field_.ClearEditText();
  RefreshCurrentView();
}

void CModuleManageWnd::ToggleFilter(ModuleRecords::Filter filter) {
  if (!list_.m_hWnd || !records_.IsOnline()) return;
  records_.ToggleFilter(filter);
  RefreshCurrentView();
}

// Enter searches only while the focus is in the search field, and Escape goes back only during a
// search; otherwise both keys keep their usual effect. TRUE means that the message is used up and
// not dispatched.
BOOL CModuleManageWnd::PreTranslateMessage(MSG* message) {
  if (message->message == WM_KEYDOWN && message->wParam == VK_RETURN && GetFocus() == field_.GetEditWnd()) {
    return OnSearch(), TRUE;
  }
  if (message->message == WM_KEYDOWN && message->wParam == VK_ESCAPE && records_.IsSearching()) return OnBack(), TRUE;
  return CZoltWnd::PreTranslateMessage(message);
}

void CModuleManageWnd::OnLButtonDown(UINT flags, CPoint point) {
  // Until a count has been painted the rectangle is empty and contains no point. The click toggles
  // the filter, so a second one brings the other rows back.
  if (countLink_.PtInRect(point)) OnOnlyUpgradable();
  CZoltWnd::OnLButtonDown(flags, point);
}

BOOL CModuleManageWnd::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  CPoint mouse;
  GetCursorPos(&mouse);
  ScreenToClient(&mouse);
  if (!countLink_.PtInRect(mouse)) return CZoltWnd::OnSetCursor(under, hit, message);
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

// --- Commands of the rows

LRESULT CModuleManageWnd::OnRowCommand(WPARAM command, LPARAM window) {
  // A posted command may arrive after its row has gone, so the handle is looked up among the
  // present rows first.
  CModuleInfoWnd* const row = list_.FindRow(reinterpret_cast<HWND>(window));
  if (!row || !IsWindowEnabled()) return 0;  // a dialog is open: one command after the other
  switch (Run(static_cast<RowCommand>(command), *row)) {
    case ModuleCommands::kUnchanged:
      break;
    case ModuleCommands::kClose:
      SendMessage(WM_CLOSE);
      return 0;
    case ModuleCommands::kRetry:
      AskToRetry();
      break;
    case ModuleCommands::kRefresh:
      records_.Refresh();
      break;
  }
  // The manager may have been closed while the command ran.
  if (m_hWnd) RefreshCurrentView();
  return 0;
}

ModuleCommands::Next CModuleManageWnd::Run(RowCommand command, CModuleInfoWnd& row) {
  switch (command) {
    case kInstallModel:
      return commands_.OnInstall(row);
    case kUpgradeModel:
      // The copy keeps the record valid for the whole upgrade, even if the row is destroyed
      // meanwhile.
      return commands_.OnUpgrade(CModelInfor(row.GetRecord()));
    case kUninstallModel:
      return commands_.OnUninstall(row);
    default:
      ShowDetails(command, row);
      return ModuleCommands::kUnchanged;
  }
}

void CModuleManageWnd::ShowDetails(RowCommand command, const CModuleInfoWnd& row) {
  CRect place;
  row.GetWindowRect(place);
  const CPoint corner(place.left, place.bottom);
  const CModelInfor& model = row.GetRecord();
  if (command == kShowUpgradeNotes) {
    const CModelManifest manifest = ParseModelManifest(worker_->GetCatalogue()->manifest, model.model);
    CVersionInfoWnd(this, corner, CVersionInfoWnd::kUpgradeNotes, manifest.notes).DoModal();
    return;
  }
  std::vector<CString> phones;
  for (const auto& [phone, firmware] : model.phones) phones.push_back(phone + L":" + firmware);
  CVersionInfoWnd(this, corner, CVersionInfoWnd::kRequirements, phones).DoModal();
}

void CModuleManageWnd::StartUpgrade() {
  const CModuleInfoWnd* const row = upgradeTarget_.IsEmpty() ? nullptr : list_.FindRow(upgradeTarget_);
  // Posted, so that the upgrade begins after the current handler has returned and passes the same
  // checks as a click.
  if (row) PostMessage(WM_ROW_COMMAND, kUpgradeModel, reinterpret_cast<LPARAM>(row->m_hWnd));
}

void CModuleManageWnd::AskToRetry() {
  // A retry is offered only when the manager was opened for a certain model.
  if (!upgradeTarget_.IsEmpty() && CAutoUpdateForDllFailDlg(this).DoModal() == IDOK) StartUpgrade();
}

// --- Painting

BOOL CModuleManageWnd::OnEraseBkgnd(CDC* dc) {
  // The window has the size of this picture, so nothing is left for the default erasing.
  kBackground.Get().Draw(*dc, 0, 0);
  kListFrame.Get().Draw(*dc, 4, 98);
  return TRUE;
}

void CModuleManageWnd::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  DrawCaption(&dc, LoadAppString(kModuleManagement), GetSharedFont(22), kTitle,
              CRect(client.right / 2 - 20, 9, client.right / 2 + 80, 39), DT_LEFT);
  DrawModuleListTitle(&dc, {4, 68});
  DrawCaption(&dc, LoadAppString(kTextOnlyInstalled), GetSharedFont(18), kLabel, CRect(38, kBoxes, 188, kBoxes + 18),
              DT_LEFT);
  DrawCaption(&dc, LoadAppString(kTextOnlyUpgradable), GetSharedFont(18), kLabel, CRect(220, kBoxes, 370, kBoxes + 18),
              DT_LEFT);
  if (list_.m_hWnd) DrawStatistics(&dc);
  if (records_.IsSearching()) DrawSearchCaption(&dc);
}

// The number is a link: it filters the list.
void CModuleManageWnd::DrawStatistics(CDC* dc) {
  // Cleared at each painting, so that no old link stays clickable once the number is no longer
  // shown.
  countLink_ = {};
  CRect place(12, 40, 600, 66);
  // Draws one piece and moves the left edge behind it: a text 30 pixels wide that starts at 12
  // puts the next one at 12 + 30 + 1 = 43.
  const auto draw = [&](const CString& text, COLORREF colour, bool isLink = false) {
    CFont* const font = GetSharedFont(22, FW_NORMAL, kFontFace, isLink);
    DrawCaption(dc, text, font, colour, place, DT_LEFT);
    const int left = place.left;
    place.left += MeasureCaption(text, font).cx + 1;
    if (isLink) countLink_ = CRect(left, 40, place.left, 60);
  };
  const int count = records_.CountUpgradable();
  // Asked before the count, so that a count of 0 without a server does not read as "up to date".
  if (!records_.IsOnline()) return draw(LoadAppString(kOffline), kRed);
  if (!count) return draw(LoadAppString(kAllUpToDate), kText);
  CString number;
  number.Format(L"%d", count);
  draw(LoadAppString(kYouHave), kText);
  draw(number, kRed, true);
  draw(LoadAppString(kToBeUpdated), kText);
}

void CModuleManageWnd::DrawSearchCaption(CDC* dc) const {
  CString text = LoadAppString(kSearchNothing);
  if (const CString searched = field_.GetEditText(); !searched.IsEmpty()) {
    text.Format(LoadAppString(kSearchResult), searched.GetString());
  }
  // DT_NOPREFIX shows an & typed by the user as it is, instead of underlining the next letter.
  DrawCaption(dc, text, GetSharedFont(19), kText, CRect(208, 42, 608, 66), DT_RIGHT | DT_NOPREFIX);
}

}  // namespace tavrix
