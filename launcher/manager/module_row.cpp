/*
 * Draws one phone model's row and keeps its buttons and links in step with the model's record.
 * OnCreate and SetRecord both end in CreateControls, which rebuilds the child controls and the
 * wrapped requirement lines that OnPaint later draws. Clicks are not handled here: OnCommand
 * passes them to the window two levels up, together with the row's handle. The phone picture is
 * loaded by the first paint that needs it and kept until ReloadPicture drops it.
 */
#include "launcher/manager/module_row.h"

#include "controls/base/caption.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/catalogue/module_records.h"
#include "launcher/manager/catalogue_worker.h"
#include "launcher/popups/wrapped_text.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kInstalledMark = 8020;
constexpr COLORREF kBackground = RGB(244, 240, 245), kSeparator = RGB(218, 218, 218), kText = RGB(118, 118, 118),
                   kLink = RGB(111, 176, 1);
constexpr int kVersions = 133, kSize = 326, kRequirements = 456, kActions = 736;  // left edges of the columns
// Left edges of buttons 88 wide: the first ends at 840, which leaves 21 pixels before the second.
constexpr int kInstallButton = 752, kUninstallButton = 861;
constexpr int kLineHeight = 24;
constexpr size_t kLinesThatFit = 2;
// DT_VCENTER works only together with DT_SINGLELINE, and DT_NOPREFIX keeps an ampersand in a text
// from becoming an underline.
constexpr UINT kMiddle = DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX;

CFont* TextFont() {
  return GetSharedFont(19);
}

std::vector<CString> WrapRequirements(const CModelInfor& record) {
  std::vector<CString> lines;
  // Each phone starts on a line of its own, and its text wraps at 736 - 10 - 456 = 270 pixels.
  for (const auto& [phone, firmware] : record.phones)
    for (CString& line : WrapText(phone + L":" + firmware + L";", TextFont(), kActions - 10 - kRequirements))
      lines.push_back(std::move(line));
  return lines;
}

}  // namespace

BEGIN_MESSAGE_MAP(CModuleInfoWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_PAINT()
END_MESSAGE_MAP()

int CModuleInfoWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  CreateControls();
  return 0;
}

void CModuleInfoWnd::SetRecord(const CModelInfor& record) {
  record_ = record;
  // Without a window the record is only stored, and OnCreate builds the controls from it later.
  if (!m_hWnd) return;
  CreateControls();
  Invalidate();
}

// --- Controls

void CModuleInfoWnd::CreateControls() {
  // Old controls go first, because a changed record may need fewer of them and a control object
  // can't be created twice.
  for (CWnd* control : std::initializer_list<CWnd*>{&install_, &uninstall_, &details_, &notes_}) {
    if (control->m_hWnd) control->DestroyWindow();
  }
  const bool isUpgradable = record_.isInstalled && IsUpgradable(record_);
  // Upgrade and install share install_, which works because an upgrade needs an installed model
  // and the install button one that isn't.
  if (isUpgradable) {
    AddButton(install_, kInstallButton, kTextUpgrade, kUpgradeModel);
    AddLink(notes_, {760, 65}, kTextNotes, kShowUpgradeNotes);
  }
  if (record_.isInstalled) {
    AddButton(uninstall_, kUninstallButton, kTextRemove, kUninstallModel);
  } else {
    AddButton(install_, kInstallButton, kTextInstall, kInstallModel);
  }
  requirements_ = WrapRequirements(record_);
  if (requirements_.size() > kLinesThatFit) AddLink(details_, {kRequirements, 67}, kTextDetails, kShowRequirements);
}

void CModuleInfoWnd::AddButton(CZoltButton& button, int left, UINT text, RowCommand command) {
  button.SetButtonText(LoadAppString(text));
  button.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(CPoint(left, 27), CSize(88, 30)), this, command);
}

void CModuleInfoWnd::AddLink(CTitleStatic& link, CPoint corner, UINT text, RowCommand command) {
  constexpr int kFontHeight = 18;
  const CString caption = LoadAppString(text);
  // The link is as wide as its caption, so the empty space beside it doesn't react to clicks.
  const CSize size(MeasureCaption(caption, GetSharedFont(kFontHeight)).cx, 22);
  link.SetTitle(caption, kFontFace, kLink, kFontHeight);
  // Without SS_NOTIFY a static control would not tell its parent about clicks.
  link.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(corner, size), this, command);
}

void CModuleInfoWnd::SetButtonText(RowCommand button, UINT text) {
  CZoltButton& shown = button == kUninstallModel ? uninstall_ : install_;
  shown.SetButtonText(LoadAppString(text));
}

// Posted, not sent: the command may destroy this row.
BOOL CModuleInfoWnd::OnCommand(WPARAM wParam, LPARAM lParam) {
  // Serves the links as well, since STN_CLICKED and BN_CLICKED are both 0. The control's id is the
  // RowCommand itself.
  if (HIWORD(wParam) != BN_CLICKED) return CZoltWnd::OnCommand(wParam, lParam);
  GetParent()->GetParent()->PostMessage(WM_ROW_COMMAND, LOWORD(wParam), reinterpret_cast<LPARAM>(m_hWnd));
  return TRUE;
}

// --- Painting

void CModuleInfoWnd::ReloadPicture() {
  phone_.Destroy();
  if (m_hWnd) Invalidate();
}

void CModuleInfoWnd::OnPaint() {
  CPaintDC dc(this);
  // A picture that can't be loaded stays null, so the next paint tries again and DrawPhone writes
  // the model's name instead.
  if (phone_.IsNull() && phone_.Load(GetPhonePicturePath(record_.model))) phone_.Premultiply();
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, kBackground);
  // The third argument is a width, so the line ends 18 - 43 = -25, that is 25 pixels before the
  // right edge.
  if (hasSeparator_) dc.FillSolidRect(18, client.bottom - 1, client.right - 43, 1, kSeparator);
  DrawPhone(&dc);
  DrawVersions(&dc, CRect(kVersions, 0, kSize - 10, client.bottom));
  DrawCaption(&dc, record_.size, TextFont(), kText, CRect(kSize, 0, kRequirements - 10, client.bottom), kMiddle);
  DrawRequirements(&dc);
}

// The picture already shows the model's name.
void CModuleInfoWnd::DrawPhone(CDC* dc) const {
  const CRect place(CPoint(15, 5), CSize(60, 78));
  if (phone_.IsNull()) {
    DrawCaption(dc, record_.model, GetSharedFont(18), kText, CRect(8, 0, kVersions - 8, kHeight), kMiddle);
  } else {
    phone_.Draw(*dc, place);
  }
  // Drawn last, so that it lies over the corner of the picture, which reaches to x = 75 and y =
  // 83.
  if (record_.isInstalled) kInstalledMark.Get().Draw(*dc, 70, 45);
}

void CModuleInfoWnd::DrawVersions(CDC* dc, const CRect& column) const {
  if (!record_.isInstalled) return DrawCaption(dc, record_.version, TextFont(), kText, column, kMiddle);
  const CString installed = LoadAppString(kInstalledVersion) + record_.version;
  if (record_.newestVersion.IsEmpty()) return DrawCaption(dc, installed, TextFont(), kText, column, kMiddle);
  const CString text = installed + LoadAppString(kNewestVersion) + record_.newestVersion;
  // Without DT_SINGLELINE, line breaks in the text take effect. Vertical centring is then not
  // available, hence the fixed top of 17.
  DrawCaption(dc, text, TextFont(), kText, CRect(column.left, 17, column.right, column.bottom), DT_NOPREFIX);
}

void CModuleInfoWnd::DrawRequirements(CDC* dc) const {
  CRect line(kRequirements, 0, kActions, kHeight);
  if (requirements_.empty()) return DrawCaption(dc, GetRequirements(record_), TextFont(), kText, line, kMiddle);
  const size_t shown = std::min(requirements_.size(), kLinesThatFit);
  const bool allFit = requirements_.size() == shown;
  // Lines that fit are centred around y = 40: one starts at 28, two at 16. With more, the two
  // drawn start at 10 and 34 and end at 58, above the details link at 67.
  line.top = allFit ? 40 - static_cast<int>(shown) * kLineHeight / 2 : 10;
  for (size_t i = 0; i < shown; ++i, line.top += kLineHeight)
    DrawCaption(dc, requirements_[i], TextFont(), kText, line, DT_SINGLELINE | DT_NOPREFIX);
}

}  // namespace tavrix
