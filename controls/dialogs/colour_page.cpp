#include "controls/dialogs/colour_page.h"

#include <algorithm>
#include <utility>

#include "controls/base/library.h"
#include "controls/base/messages.h"
#include "controls/dialogs/balloon.h"
#include "controls/dialogs/zolt_message_box.h"
#include "platform/controls/look.h"

namespace controls {

namespace {

enum : int {
  kPreview = 7817,
  kSpectrumPlace = 7818,
  kRed = 7822,
  kGreen = 7825,
  kBlue = 7828,
  kHue = 7831,
  kSaturation = 7834,
  kLuminosity = 7837,
  kSpectrum = 7840,
  kAddCustom = 7843,
  kBasicColours,
  kCustomColours,
  kCancel,
  kOk,
};

// The spin button of a field has the field's id + 1.
constexpr struct {
  int id, max;
} kNumbers[] = {
    {kRed, 255},
    {kGreen, 255},
    {kBlue, 255},
    {kHue, kMaxHue},
    {kSaturation, kMaxSaturation},
    {kLuminosity, kMaxLuminosity},
};

}  // namespace

bool IsSystemTransparentColor(COLORREF colour) {
  return GetRValue(colour) <= 7 && GetGValue(colour) <= 3 && GetBValue(colour) >= 248;
}

bool WarnIfSystemTransparentColor(COLORREF colour) {
  if (!IsSystemTransparentColor(colour)) return false;
  ZoltMessageBox(LoadDllString(6006), GetMessageCaption(), MB_OK | MB_ICONINFORMATION);
  return true;
}

BEGIN_MESSAGE_MAP(CTabCustom, CDialog)
  ON_REGISTERED_MESSAGE(WM_XCOLORPICKER_SELCHANGE, &CTabCustom::OnSpectrumChange)
  ON_MESSAGE(WM_COLOURGRID_PICK, &CTabCustom::OnGridPick)
  ON_CONTROL_RANGE(EN_CHANGE, kRed, kBlue, &CTabCustom::OnRedGreenBlue)
  ON_CONTROL_RANGE(EN_CHANGE, kHue, kLuminosity, &CTabCustom::OnHueSaturationLuminosity)
  ON_CONTROL_RANGE(EN_KILLFOCUS, kRed, kLuminosity, &CTabCustom::OnFieldLeft)
  ON_BN_CLICKED(kAddCustom, &CTabCustom::OnAddCustom)
  ON_BN_CLICKED(CPipette::kButton, &CTabCustom::OnPickFromScreen)
  ON_BN_CLICKED(kOk, &CTabCustom::OnOK)
  ON_BN_CLICKED(kCancel, &CTabCustom::OnCancel)
  ON_WM_LBUTTONUP()
  ON_WM_CAPTURECHANGED()
  ON_WM_PAINT()
END_MESSAGE_MAP()

BOOL CTabCustom::Create(CWnd* picker) {
  DialogTemplate dialog;
  return ReadLibraryDialog(L"IDD_TAB_CUSTOM", dialog) && CreateIndirect(dialog, picker);
}

void CTabCustom::DoDataExchange(CDataExchange* exchange) {
  CDialog::DoDataExchange(exchange);
  DDX_Control(exchange, kBasicColours, basic_);
  DDX_Control(exchange, kCustomColours, custom_);
}

BOOL CTabCustom::OnInitDialog() {
  CDialog::OnInitDialog();
  basic_.Init(GetBasicColours());
  custom_.Init(GetCustomColours());
  basic_.Layout();
  custom_.Layout();
  for (const auto& [id, max] : kNumbers) {
    SendDlgItemMessage(id, EM_LIMITTEXT, 3);
    SendDlgItemMessage(id + 1, UDM_SETRANGE32, 0, max);
  }

  CWnd* place = GetDlgItem(kSpectrumPlace);
  CRect rect;
  place->GetWindowRect(rect);
  ScreenToClient(rect);
  spectrum_.Create(WS_CHILD | WS_VISIBLE | WS_TABSTOP, rect, this, kSpectrum, colour_);
  spectrum_.SetWindowPos(place, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);

  pipette_.Attach(this);
  ShowNumbers();
  spectrum_.SetFocus();
  return FALSE;
}

// --- Choosing a colour

LRESULT CTabCustom::OnSpectrumChange(WPARAM colour, LPARAM) {
  colour_ = static_cast<COLORREF>(colour);
  ShowNumbers();
  NotifyParent();
  return 0;
}

LRESULT CTabCustom::OnGridPick(WPARAM colour, LPARAM) {
  SetColour(static_cast<COLORREF>(colour));
  return 0;
}

void CTabCustom::OnRedGreenBlue(UINT) {
  if (ready_) SetColour(RGB(ReadNumber(kRed), ReadNumber(kGreen), ReadNumber(kBlue)));
}

void CTabCustom::OnHueSaturationLuminosity(UINT) {
  if (!ready_) return;
  spectrum_.SetHSL(ReadNumber(kHue), ReadNumber(kLuminosity), ReadNumber(kSaturation));
  OnSpectrumChange(spectrum_.GetRGB(), 0);
}

// Closes a warning, or it would stay in front of another program.
void CTabCustom::OnFieldLeft(UINT) {
  XBalloonMsg::Destroy();
}

void CTabCustom::SetColour(COLORREF colour) {
  spectrum_.SetRGB(colour);
  OnSpectrumChange(colour, 0);
}

void CTabCustom::NotifyParent() {
  if (allowTransparent_ || !WarnIfSystemTransparentColor(colour_)) {
    GetParent()->PostMessage(WM_PICKER_COLOR_CHANGE, 0, colour_);
  }
}

// --- Numbers

int CTabCustom::ReadNumber(int id) {
  const auto* field = std::find_if(std::begin(kNumbers), std::end(kNumbers), [&](const auto& n) { return n.id == id; });
  CString text, digits, problem;
  GetDlgItemText(id, text);
  std::copy_if(text.begin(), text.end(), std::back_inserter(digits), [](wchar_t c) { return c >= L'0' && c <= L'9'; });
  if (digits != text) problem = LoadDllString(64036);
  if (_wtoi(digits) > field->max) {
    problem.Format(LoadDllString(64037), 0, field->max);
    digits.Format(L"%d", field->max);
  }
  if (!problem.IsEmpty()) {
    auto* edit = static_cast<CEdit*>(GetDlgItem(id));
    ready_ = false;
    edit->SetWindowText(digits);
    ready_ = true;
    edit->SetSel(digits.GetLength(), digits.GetLength());
    XBalloonMsg::Show(problem, GetMessageCaption(), *edit);
  }
  return _wtoi(digits);
}

// Fields that have the right value keep their text: an empty one counts as 0.
void CTabCustom::ShowNumbers() {
  const int numbers[] = {GetRValue(colour_), GetGValue(colour_),        GetBValue(colour_),
                         spectrum_.GetHue(), spectrum_.GetSaturation(), spectrum_.GetLuminosity()};
  ready_ = false;
  for (size_t i = 0; i < std::size(numbers); ++i) {
    const int id = kNumbers[i].id;
    if (static_cast<int>(GetDlgItemInt(id)) != numbers[i]) SetDlgItemInt(id, static_cast<UINT>(numbers[i]));
  }
  ready_ = true;
  InvalidateRect(PreviewPlace());
}

CRect CTabCustom::PreviewPlace() const {
  CRect place;
  GetDlgItem(kPreview)->GetWindowRect(place);
  ScreenToClient(place);
  return place;
}

// --- Custom colours

void CTabCustom::OnAddCustom() {
  const auto colours = GetCustomColours();
  const int index = std::max(custom_.GetSelected(), 0);
  if (index >= static_cast<int>(colours.size())) return;
  colours[static_cast<size_t>(index)] = spectrum_.GetRGB();
  custom_.Select(index + 1);
}

// --- Picking from the screen

void CTabCustom::OnLButtonUp(UINT, CPoint) {
  if (!pipette_.IsPicking()) return;
  const COLORREF colour = CPipette::GetColour();
  ReleaseCapture();
  if (colour != CLR_INVALID) SetColour(colour);
}

// --- The end

void CTabCustom::OnOK() {
  if (!allowTransparent_ && WarnIfSystemTransparentColor(colour_)) return;
  GetParent()->SendMessage(WM_PICKER_SELOK, colour_);
}

void CTabCustom::OnCancel() {
  GetParent()->SendMessage(WM_PICKER_SELCANCEL, colour_);
}

BOOL CTabCustom::PreTranslateMessage(MSG* message) {
  if (message->message == WM_KEYDOWN && message->wParam == VK_RETURN) return OnOK(), TRUE;
  if (message->message == WM_KEYDOWN && message->wParam == VK_ESCAPE) return OnCancel(), TRUE;
  return CDialog::PreTranslateMessage(message);
}

// --- Painting

void CTabCustom::OnPaint() {
  CPaintDC dc(this);
  look::Draw(dc, PreviewPlace(), {colour_, look::kEdge, 8, 1});
}

}  // namespace controls
