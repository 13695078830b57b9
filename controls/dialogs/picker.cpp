/*
 * Runs the picker, a window that holds up to three pages, for files, colours and material, and
 * shows one at a time. Opening creates the pages that the mode asks for, gives them tabs and shows
 * the first one. The pages report their result by messages, whose handlers store the choice and
 * finish through End. A picker either runs its own modal loop or stands on a shade, which then has
 * to be told the result. The look holds the measures in which the two kinds of picker differ.
 */
#include "controls/dialogs/picker.h"

#include <algorithm>

#include "controls/base/library.h"
#include "controls/base/look_config.h"
#include "controls/base/messages.h"

namespace controls {

// The layout of a picker.
struct PickerLook {
  bool hasBar;     // a bar with the tabs, also for a single page
  CRect firstTab;  // the next tab is `step` further to the right
  int step;
  int textHeight;
  int pageTop;      // top of the page below tabs
  // In the old look with tabs, a file page of 400 x 300 gives a picker of 410 x 420: 400 + 10, and
  // 300 + 65 + 55 for the top.
  CSize around[3];  // what the picker adds to the size of its page, besides pageTop: files, colours, material
  UINT firstPage;
};

namespace {

constexpr UINT kEmptyPopup = 8262;
enum : UINT { kColourTab = 11001, kFileTab, kMaterialTab, kClose };
constexpr int kBarHeight = 46, kRound = 16;
constexpr COLORREF kText = RGB(92, 92, 92), kChosenText = RGB(255, 255, 255);

// Tabs are 120 wide and 122 apart, which leaves 2 pixels for the separator that DrawBtnSpace
// draws.
const PickerLook kNewLook = {true, {0, 0, 120, kBarHeight}, 122, 22, kBarHeight, {}, 1};
const PickerLook kOldLook = {false, {90, 14, 178, 49}, 120, 20, 55, {{10, 65}, {0, 30}}, 0};

// Indexed by page, so the order has to be files, colours, material. The ids above are in a
// different order.
constexpr struct { UINT id, text; } kTabs[] = {{kFileTab, 64011}, {kColourTab, 64012}, {kMaterialTab, 64063}};

// Shared by all pickers. While it is null, no picker gets a material page.
CContainerDlgNew::MaterialPage createMaterialPage = nullptr;

// The picker opens with this colour: if it were black or white, choosing another hue would change nothing.
constexpr COLORREF kMiddleGrey = RGB(128, 128, 128);

}  // namespace

BEGIN_MESSAGE_MAP(CContainerDlgNew, CDialog)
  ON_WM_CLOSE()
  ON_BN_CLICKED(kClose, &CContainerDlgNew::OnClose)
  ON_BN_CLICKED(kColourTab, &CContainerDlgNew::OnBnClickedButtonColor)
  ON_BN_CLICKED(kFileTab, &CContainerDlgNew::OnBnClickedButtonFile)
  ON_BN_CLICKED(kMaterialTab, &CContainerDlgNew::OnClickdBtnWebPic)
  ON_MESSAGE(WM_MATERIAL_OK, &CContainerDlgNew::OnMaterialOk)
  ON_MESSAGE(WM_MATERIAL_CANCEL, &CContainerDlgNew::OnSelCancel)
  ON_MESSAGE(WM_PICKER_SELOK, &CContainerDlgNew::OnSelOk)
  ON_MESSAGE(WM_PICKER_SELCANCEL, &CContainerDlgNew::OnSelCancel)
  ON_MESSAGE(WM_PICKER_COLOR_CHANGE, &CContainerDlgNew::OnColorChange)
  ON_MESSAGE(WM_FILEBROWSE_OK, &CContainerDlgNew::OnFileSelOk)
  ON_MESSAGE(WM_FILEBROWSE_CANCEL, &CContainerDlgNew::OnSelCancel)
  ON_MESSAGE(WM_BTN_HOVER_STATE, &CContainerDlgNew::OnBtnHoverState)
  ON_WM_ERASEBKGND()
  ON_WM_NCHITTEST()
  ON_WM_SIZE()
END_MESSAGE_MAP()

CContainerDlgNew::CContainerDlgNew(UINT mode, const PictureRequest& request, CWnd* owner, bool allowTransparent)
    : mode_(mode), look_(&kNewLook), owner_(owner), colour_(kMiddleGrey), request_(request) {
  // In the mode for files only, this stays null, and OnInitDialog then skips the colour page.
  if (mode == kFileAndColour) colourPage_ = std::make_unique<CTabCustom>(colour_, allowTransparent);
}

CContainerDlgNew::CContainerDlgNew(COLORREF colour, CWnd* owner, bool allowTransparent)
    : mode_(kColour),
      look_(&kNewLook),
      owner_(owner),
      colour_(colour),
      colourPage_(std::make_unique<CTabCustom>(colour, allowTransparent)) {}

CContainerDlg::CContainerDlg(UINT mode, const PictureRequest& request, CWnd* owner, bool allowTransparent)
    : CContainerDlgNew(mode, request, owner, allowTransparent) {
  // Replacing the look after the base constructor is early enough: it is first used in
  // OnInitDialog, when the window exists.
  SetLook(kOldLook);
}

CContainerDlg::CContainerDlg(COLORREF colour, CWnd* owner, bool allowTransparent)
    : CContainerDlgNew(colour, owner, allowTransparent) {
  SetLook(kOldLook);
}

// --- Opening

bool CContainerDlgNew::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kEmptyPopup), dialog);
}

// For a picker on a shade. The picker becomes a modeless window, and the call returns at once
// instead of waiting for the result.
BOOL CContainerDlgNew::CreateIn(CWnd* shade) {
  DialogTemplate dialog;
  return GetTemplate(dialog) && CreateIndirect(dialog, shade);
}

BOOL CContainerDlgNew::OnInitDialog() {
  CDialog::OnInitDialog();
  // Pages have to be added in the order of their numbers, because a tab's place depends on the
  // pages before it. A page that cannot be created gets no tab, and the others still work.
  if (mode_ != kColour && filePage_.Create(*this, {}, request_)) AddPage(kFilePage, filePage_.GetPage());
  if (colourPage_ && colourPage_->Create(this)) AddPage(kColourPage, colourPage_.get());
  if (WantsMaterial()) materialPage_ = createMaterialPage(this, request_.size);
  if (materialPage_) AddPage(kMaterialPage, materialPage_.get());
  if (look_->hasBar) CreateCloseButton();
  // With a single kind of page the comparison gives the number itself: 1, the colour page, in the
  // colour mode and otherwise 0, the file page.
  const UINT first = mode_ == kFileAndColour ? look_->firstPage : mode_ == kColour;
  SetWitchWindowShow(static_cast<HILIT_BTN>(first));
  CenterWindow();
  // Keeps the focus that showing the first page has set; TRUE would let Windows move it to the
  // first control.
  return FALSE;
}

// The online material is searched by size, and has no nine-patches.
bool CContainerDlgNew::WantsMaterial() const {
  const bool isNinePatch = CString(request_.filter).MakeLower().Find(L".9.png") >= 0;
  return createMaterialPage && look_->hasBar && mode_ != kColour && request_.size.cx > 0 && !isNinePatch;
}

bool CContainerDlgNew::HasTabs() const {
  return look_->hasBar || mode_ == kFileAndColour;
}

void CContainerDlgNew::AddPage(HILIT_BTN page, CWnd* window) {
  pages_[page].window = window;
  // Has to run directly after the page was created, while the focus is still on the field that the
  // page chose. It gets the focus again whenever the page is shown.
  pages_[page].firstField = ::GetFocus();
  if (HasTabs()) CreateTab(page);
}

void CContainerDlgNew::CreateTab(HILIT_BTN page) {
  CRect place = look_->firstTab;
  // Only pages that exist take up room. With files and material but no colours, the material tab
  // moves by one step, to 122, and leaves no gap.
  for (UINT before = 0; before < page; ++before)
    if (pages_[before].window) place.OffsetRect(look_->step, 0);
  CZoltButton& tab = pages_[page].tab;
  tab.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place, this, kTabs[page].id);
  tab.InitButton(9205, 9206, 9204, LoadDllString(kTabs[page].text), L"微软雅黑", kText, kChosenText,
                 static_cast<UINT>(look_->textHeight));
  tab.Stretch(place);
  tab.SetHoverStyle(1);
  tab.SetTextShadow(look_->hasBar);
  tab.SetBackground(RGB(238, 238, 238));
}

void CContainerDlgNew::CreateCloseButton() {
  closeButton_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(0, 0, 40, 20), this, kClose);
  closeButton_.SetImages(9270, 9269, 9268);
  closeButton_.SetBackground(ParseRGBString(CConfigParser::GetThemePtr()->GetSysBtn().strShadowColor));
}

// --- Pages

// The shown page gets the keyboard focus, so that Enter does not go to a hidden page or to the clicked tab.
void CContainerDlgNew::SetWitchWindowShow(HILIT_BTN page) {
  // A page that was not created cannot be chosen, and the present one stays.
  if (!pages_[page].window) return;
  current_ = page;
  const CWnd& shown = *pages_[page].window;
  CRect size;
  shown.GetClientRect(size);
  const int top = HasTabs() ? look_->pageTop : 0;
  const CSize around = look_->around[page];
  Resize({size.Width() + around.cx, size.Height() + around.cy + top});
  // The chosen page is made visible before it gets the focus below, since a hidden window is no
  // use for the keyboard. Tabs are skipped if they have no window, as in the old look with a
  // single page.
  for (Page& each : pages_) {
    if (!each.window) continue;
    const bool chosen = each.window == &shown;
    each.window->SetWindowPos(nullptr, 0, top, 0, 0,
                              SWP_NOSIZE | SWP_NOZORDER | (chosen ? SWP_SHOWWINDOW : SWP_HIDEWINDOW));
    if (!each.tab.m_hWnd) continue;
    look_->hasBar ? each.tab.SetSelectOutside(chosen) : each.tab.SetHilit(chosen);
    each.tab.Invalidate();
  }
  ::SetFocus(pages_[page].firstField);
  Invalidate();
}

// Grows to the right and down, so that the tabs stay under the mouse; moves only if the screen has no room.
void CContainerDlgNew::Resize(CSize size) {
  CRect work, own;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  GetWindowRect(own);
  // On a work area from 0 to 1920, a picker at 1500 that becomes 500 wide moves to 1420. If it is
  // wider than the screen, the outer max wins, so the left edge stays visible. The same holds for
  // the top.
  const int left = std::max(work.left, std::min(own.left, work.right - size.cx));
  const int top = std::max(work.top, std::min(own.top, work.bottom - size.cy));
  SetWindowPos(nullptr, left, top, size.cx, size.cy, SWP_NOZORDER | SWP_NOACTIVATE);
}

// --- The end

// Enter and Escape arrive here only if the page with the focus has not used them.
BOOL CContainerDlgNew::PreTranslateMessage(MSG* message) {
  // Both keys cancel here: Enter chooses something only if the page handles it itself.
  if (message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE)) {
    return End(IDCANCEL), TRUE;
  }
  return CDialog::PreTranslateMessage(message);
}

LRESULT CContainerDlgNew::OnSelOk(WPARAM colour, LPARAM) {
  // Stored before End, because the receiver of the result may ask for the colour at once.
  colour_ = static_cast<COLORREF>(colour);
  End(IDOK);
  return 1;
}

LRESULT CContainerDlgNew::OnMaterialOk(WPARAM file, LPARAM) {
  material_ = reinterpret_cast<const wchar_t*>(file);
  End(IDOK);
  return 1;
}

// Takes effect for pickers opened after the call, as the pages are created in OnInitDialog.
void CContainerDlgNew::SetMaterialPage(MaterialPage create) {
  createMaterialPage = create;
}

void CContainerDlgNew::End(int result) {
  // Fetched before the dialog ends, while the parent can still be found.
  CWnd* shade = GetParent();
  EndDialog(result);
  // On a shade no modal loop of the picker's own returns the result. The shade gets it like a
  // click on a button with the id IDOK or IDCANCEL.
  if (onShade_) shade->SendMessage(WM_COMMAND, static_cast<WPARAM>(result));
}

LRESULT CContainerDlgNew::OnColorChange(WPARAM, LPARAM colour) {
  // Passes on the colour while the user is still choosing. The picker's own colour changes only
  // when the choice is confirmed.
  if (owner_) owner_->SendMessage(WM_PICKER_COLOR_CHANGE, 0, colour);
  return 1;
}

// --- The bar with the tabs

BOOL CContainerDlgNew::OnEraseBkgnd(CDC* dc) {
  CRect client;
  GetClientRect(client);
  // The whole area is painted here, and returning TRUE keeps Windows from erasing it again.
  dc->FillSolidRect(client, GetSysColor(COLOR_WINDOW));
  if (!look_->hasBar) return TRUE;
  PictureId(9205).Get().Draw(*dc, 0, 0, client.Width(), kBarHeight);
  if (pages_[kFilePage].window) DrawBtnSpace(dc);
  return TRUE;
}

// Draws the separators between the tabs: the chosen tab and the one under the mouse have their own kind.
void CContainerDlgNew::DrawBtnSpace(CDC* dc) {
  const CImage besideChosen = PictureId(9263).Get(), plain = PictureId(9264).Get();
  CRect tab = look_->firstTab;
  // Going from left to right matters: a chosen tab also draws at its left side, over the gap where
  // the tab before it has just drawn its separator.
  for (const Page& page : pages_) {
    if (!page.window) continue;
    const bool chosen = &page == &pages_[current_] || page.tab.IsHoverState();
    if (chosen) besideChosen.Draw(*dc, tab.left - besideChosen.GetWidth(), tab.top);
    (chosen ? besideChosen : plain).Draw(*dc, tab.right, tab.top);
    // Skipped for missing pages, as in CreateTab, so that the separators stay next to the tabs.
    tab.OffsetRect(look_->step, 0);
  }
}

LRESULT CContainerDlgNew::OnBtnHoverState(WPARAM, LPARAM) {
  CRect client;
  GetClientRect(client);
  // The separators depend on the tab under the mouse but belong to the picker's background, so the
  // bar is painted again. The page below does not change.
  InvalidateRect(CRect(0, 0, client.right, kBarHeight));
  return 0;
}

// The picker can be dragged at every place without a control.
LRESULT CContainerDlgNew::OnNcHitTest(CPoint) {
  return HTCAPTION;
}

void CContainerDlgNew::OnSize(UINT, int cx, int cy) {
  // The region leaves out its right and bottom edge, hence the added 1. Windows owns the region
  // after this call, so it must not be deleted here.
  SetWindowRgn(CreateRoundRectRgn(0, 0, cx + 1, cy + 1, kRound, kRound), TRUE);
  // The first size messages come before OnInitDialog has created the button, and the old look has
  // none.
  if (!closeButton_.m_hWnd) return;
  // Keeps the button, which is 40 wide, at the right edge when another page changes the picker's
  // width.
  closeButton_.SetWindowPos(nullptr, cx - 40, 0, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// --- The shade

void CTransparentDlg::SetContainerDlg(UINT mode, int open, const CSize& requiredSize, const int& maxFileSize, int check,
                                      const wchar_t* defaultExtension, const wchar_t* fileName, DWORD,
                                      const wchar_t* filter, CWnd* owner, bool allowTransparent) {
  const PictureRequest request{open, requiredSize, maxFileSize, check, defaultExtension, fileName, filter};
  PlaceOnShade(std::make_unique<CContainerDlgNew>(mode, request, owner, allowTransparent));
}

void CTransparentDlg::SetColorDialog(COLORREF colour, CWnd* owner, UINT, bool allowTransparent) {
  PlaceOnShade(std::make_unique<CContainerDlgNew>(colour, owner, allowTransparent));
}

void CTransparentDlg::PlaceOnShade(std::unique_ptr<CContainerDlgNew> picker) {
  // Destroys the picker set before, so this must not be called while that one is open. It has to
  // be called before the shade opens, because OnInitDialog uses the picker without a test.
  picker_ = std::move(picker);
  picker_->SetShadow(1);
}

BOOL CTransparentDlg::OnInitDialog() {
  CTransparentParentDlg::OnInitDialog();
  // Makes the shade the picker's parent, which is where End sends the result.
  picker_->CreateIn(this);
  // The picker has already put the focus into its page, and TRUE would let Windows change it.
  return FALSE;
}

}  // namespace controls
