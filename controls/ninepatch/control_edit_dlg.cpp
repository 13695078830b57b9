/*
 * Opens a picture, gives it to a canvas for marking and to a preview, and writes the marked area
 * into a new file. OnInitDialog sizes the window, creates the controls and calls OpenImage, which
 * fills both panes; from then on the sliders, the check boxes and the Set button change what the
 * panes show or mark. Apply and Save meet in SaveTo, which takes the marked rectangle from the
 * canvas, stores the path and closes the dialog. SavePatchNineAuto does the same work without a
 * window.
 */
#include "controls/ninepatch/control_edit_dlg.h"

#include <algorithm>

#include "controls/base/library.h"
#include "controls/dialogs/file_name_rules.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/util/help.h"
#include "controls/util/temp_image.h"
#include "platform/classes/app.h"
#include "platform/classes/file_dialog.h"
#include "platform/controls/look.h"
#include "platform/files/files.h"

namespace controls {

bool CControlEditDlg::bIs32Png = false;

namespace {

// kColumns to kTextArea must stay consecutive, because the message map handles them as one range.
enum : UINT {
  kTemplate = 8290,
  kCanvas,
  kPreview,
  kApply,
  kSave,
  kZoom,
  kPreviewZoom = 8297,
  kSet = 8303,
  kColumns,
  kRows,
  kTextArea,
  kCross = 9102,
  kMinimise,
  kHelp = 32778,
};
// Entries without a number count on from the one before: kDamaged is 64004 and kWrongName 64007. A
// new entry in between would shift those after it.
enum : UINT {
  kBackground = 8055,
  kApplyText = 64000,
  kCloseText,
  kSetText,
  kUnsetText,
  kDamaged,
  kTitle,
  kSaveFailed,
  kWrongName,
  kNothingInside = 64009,
  kError,
  kHelpText = 64041,
};
constexpr int kHeading = 36, kRound = 20;

}  // namespace

BEGIN_MESSAGE_MAP(CControlEditDlg, CDialog)
  ON_WM_ERASEBKGND()
  ON_WM_NCHITTEST()
  ON_MESSAGE(WM_HSCROLL, &CControlEditDlg::OnSlider)
  ON_BN_CLICKED(kApply, &CControlEditDlg::OnBnClickedApply)
  ON_BN_CLICKED(kSave, &CControlEditDlg::OnBnClickedSave)
  ON_BN_CLICKED(kSet, &CControlEditDlg::OnBnClickedSetElongateArea)
  ON_CONTROL_RANGE(BN_CLICKED, kColumns, kTextArea, &CControlEditDlg::OnCoachCheckBox)
  ON_BN_CLICKED(kCross, &CControlEditDlg::OnCancel)
  ON_BN_CLICKED(kMinimise, &CControlEditDlg::OnBnClickedButtonMin)
  ON_BN_CLICKED(kHelp, &CControlEditDlg::OnBnClickedBtnHelp)
END_MESSAGE_MAP()

// --- Opening

CControlEditDlg::CControlEditDlg(const CString& editPath, const CString& referencePath, CWnd* parent)
    : CDialog(kTemplate, parent), editPath_(editPath), referencePath_(referencePath) {}

bool CControlEditDlg::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), dialog);
}

void CControlEditDlg::DoDataExchange(CDataExchange* exchange) {
  CDialog::DoDataExchange(exchange);
  DDX_Control(exchange, kCanvas, canvas_);
  DDX_Control(exchange, kPreview, preview_);
  DDX_Control(exchange, kColumns, columns_);
  DDX_Control(exchange, kRows, rows_);
  DDX_Control(exchange, kTextArea, textArea_);
}

BOOL CControlEditDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  SetWindowText(LoadDllString(kTitle));
  if (const CImage background = PictureId(kBackground).Get(); !background.IsNull()) {
    const int width = background.GetWidth(), height = background.GetHeight();
    SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    // The region leaves out its right and bottom edges, hence the + 1. Windows owns it after this
    // call, so it must not be deleted here.
    SetWindowRgn(CreateRoundRectRgn(0, 0, width + 1, height + 1, kRound, kRound), FALSE);
  }
  CenterWindow();
  // Has to follow the resizing: the cross and the minimise button are placed from the right edge
  // of the client area.
  CreateButtons();
  zoom_.CreateFromStatic(kZoom, this);
  zoom_.SetRange(1, CPNGEditStatic::kLargestZoom);
  previewZoom_.CreateFromStatic(kPreviewZoom, this);
  previewZoom_.SetRange(2, 6);
  canvas_.CreateScrollBar();
  // Each pane gets a pointer to the other, before OpenImage fills them.
  canvas_.GetPreStaticItem(&preview_);
  preview_.CreateScrollBar();
  preview_.SetPreview(&canvas_);
  if (!OpenImage()) {
    ShowMessage(kDamaged, kTitle, MB_ICONERROR);
    // 0 tells the caller that a picture could not be read; closing the editor gives IDCANCEL.
    EndDialog(0);
  }
  return TRUE;
}

void CControlEditDlg::CreateButtons() {
  // `button` is a reference, so the loop below creates the members themselves and not copies.
  const struct {
    CZoltButton& button;
    UINT id, text;
    int left;
    bool filled;  // the default button, for Enter
  } buttons[] = {
      {set_, kSet, kSetText, 11, false},
      {help_, kHelp, kHelpText, 626, false},
      {close_, IDCANCEL, kCloseText, 746, false},
      {apply_, kApply, kApplyText, 866, true},
  };
  for (const auto& [button, id, text, left, filled] : buttons) {
    const UINT normal = filled ? 8062 : 8060, hover = filled ? 8063 : 8061;
    const COLORREF colour = filled ? RGB(255, 255, 255) : RGB(90, 90, 90);
    button.SetBackground(CLR_INVALID);
    button.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(CPoint(left, 658), CSize(112, 30)), this, id);
    button.InitButton(normal, hover, hover, LoadDllString(text), L"微软雅黑", colour, colour, 20);
  }
  // Escape and the cross still close the editor.
  if (colourMode_) close_.ShowWindow(SW_HIDE);

  CRect client;
  GetClientRect(client);
  cross_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(client.right - 34, 8, client.right - 10, 27), this,
                kCross);
  cross_.SetImages(8056, 8057, 8057);
  minimise_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(client.right - 63, 8, client.right - 39, 27), this,
                   kMinimise);
  minimise_.SetImages(8059, 8058, 8058);
}

// Shows the editor first, which is still hidden while it opens: else the window behind it would cover the message.
void CControlEditDlg::ShowMessage(UINT text, UINT caption, UINT type) {
  ShowWindow(SW_SHOW);
  ZoltMessageBox(LoadDllString(text), LoadDllString(caption), type);
}

bool CControlEditDlg::OpenImage() {
  const bool opened = picture_.OpenImage(editPath_, referencePath_);
  // Static, so the value outlives the dialog. A failed opening resets it to false;
  // SavePatchNineAuto does not touch it.
  bIs32Png = opened && picture_.pixels && picture_.pixels->depth == 32;
  if (!opened) return false;
  // A picture can open and still have no pixels inside its frame. The editor then stays open, but
  // with Set and Apply disabled.
  if (!picture_.pixels) ShowMessage(kNothingInside, kError, MB_OK);
  canvas_.SetPicture(picture_.pixels);
  preview_.SetPicture(picture_.pixels, picture_.textArea);
  InitPngSize();
  UpdateHighlights();
  set_.EnableWindow(picture_.pixels != nullptr);
  apply_.EnableWindow(picture_.pixels != nullptr);
  return true;
}

// Small pictures open at a larger zoom.
void CControlEditDlg::InitPngSize() {
  const int shorter = std::min(picture_.GetWhole().Width(), picture_.GetWhole().Height());
  // A shorter side of 25 gives 60 / 25 + 1 = 3, and one of 60 or more leaves the slider where it
  // is. The test for 0 avoids a division by zero when there is no picture. The canvas gets the
  // position read back from the slider, not the computed number.
  if (shorter > 0 && shorter < 60) zoom_.SetPos(60 / shorter + 1);
  canvas_.SetMultChange(zoom_.GetPos());
}

// --- Marking

LRESULT CControlEditDlg::OnSlider(WPARAM, LPARAM slider) {
  // Both sliders send WM_HSCROLL; the window handle in its second parameter tells them apart.
  if (slider == reinterpret_cast<LPARAM>(zoom_.m_hWnd)) {
    canvas_.SetMultChange(zoom_.GetPos());
  } else {
    preview_.GetPreviewMult(previewZoom_.GetPos());
  }
  return 0;
}

void CControlEditDlg::OnBnClickedSetElongateArea() {
  // A second click takes the area away again. The check boxes for columns and rows follow the new
  // state, while the one for the text area is cleared both times.
  elongate_ = !elongate_;
  set_.SetButtonText(LoadDllString(elongate_ ? kUnsetText : kSetText));
  canvas_.IsElongateAvailabe(elongate_);
  columns_.SetCheck(elongate_);
  rows_.SetCheck(elongate_);
  textArea_.SetCheck(FALSE);
  UpdateHighlights();
}

void CControlEditDlg::OnCoachCheckBox(UINT) {
  UpdateHighlights();
}

void CControlEditDlg::UpdateHighlights() {
  canvas_.SetHorizViewStatus(columns_.GetCheck());
  canvas_.SetVertViewStatus(rows_.GetCheck());
  preview_.SetHorizPreviewStatus(columns_.GetCheck());
  preview_.SetVertPreviewStatus(rows_.GetCheck());
  preview_.SetWordViewStatus(textArea_.GetCheck());
}

// --- The result

void CControlEditDlg::SaveTo(const CString& path) {
  // After a failure the editor stays open and resultPath_ keeps its value, so the user can try
  // again.
  if (!picture_.Save(path, canvas_.GetElongateRect())) {
    ZoltMessageBox(LoadDllString(kSaveFailed), LoadDllString(kTitle), MB_ICONERROR);
    return;
  }
  resultPath_ = path;
  EndDialog(IDCANCEL);
}

void CControlEditDlg::OnBnClickedApply() {
  // Enter calls this method directly, even while the button is disabled, so the pixels must be
  // checked here too.
  if (picture_.pixels) SaveTo(MakeTempPath(L".9.png"));
}

// Changes .png to .9.png before it asks whether to replace an existing file.
void CControlEditDlg::OnBnClickedSave() {
  if (!picture_.pixels) return;
  CFileDialog dialog(FALSE, L"", L"", OFN_HIDEREADONLY, L"PNG图像文件|*.png||", this);
  if (dialog.DoModal() != IDOK) return;
  CString path = dialog.GetPathName();
  if (path.Right(4).CompareNoCase(L".png") != 0) {
    ZoltMessageBox(LoadDllString(kWrongName), LoadDllString(kTitle), MB_OK);
    return;
  }
  // The four characters cut off are the ending checked above: photo.png becomes photo.9.png, and
  // photo.9.png stays as it is.
  if (!IsPatchNineName(path)) path = path.Left(path.GetLength() - 4) + L".9.png";
  if (PathFileExists(path) && !AskToReplace(GetReplaceQuestion(path), LoadDllString(kTitle))) return;
  SaveTo(path);
}

CString CControlEditDlg::SavePatchNineAuto() {
  const CString path = MakeTempPath(L".9.png");
  // Emptied first, so that a failure does not return the path of an earlier result.
  resultPath_.Empty();
  if (picture_.OpenImage(editPath_, referencePath_) && picture_.Save(path, picture_.GetWhole())) resultPath_ = path;
  return resultPath_;
}

// --- The window

BOOL CControlEditDlg::PreTranslateMessage(MSG* message) {
  if (message->message == WM_LBUTTONDOWN) {
    // Clicks on child windows of the canvas count as clicks on the canvas. The value stays until
    // the next left click.
    canvasHasKeys_ = message->hwnd == canvas_.m_hWnd || ::GetParent(message->hwnd) == canvas_.m_hWnd;
  }
  // Key presses end in this method and do not reach the control with the focus, so Enter applies
  // and Escape closes wherever the focus is. Other messages take the usual way.
  if (message->message != WM_KEYDOWN) return CDialog::PreTranslateMessage(message);
  if (message->wParam == VK_RETURN) {
    OnBnClickedApply();
  } else if (message->wParam == VK_ESCAPE) {
    OnCancel();
  } else if (canvasHasKeys_) {
    // GetKeyState returns a negative number while the key is held down.
    canvas_.Nudge(static_cast<UINT>(message->wParam), GetKeyState(VK_SHIFT) < 0);
  }
  return TRUE;
}

BOOL CControlEditDlg::OnEraseBkgnd(CDC* dc) {
  CRect client;
  GetClientRect(client);
  dc->FillSolidRect(client, look::kCard);
  PictureId(kBackground).Get().Draw(*dc, 0, 0);
  dc->SelectObject(CFont::FromHandle(look::TitleFont()));
  look::Draw(*dc, CRect(11, 0, client.right, kHeading), LoadDllString(kTitle), look::kInk, DT_SINGLELINE | DT_VCENTER);
  for (const CWnd* pane : {static_cast<const CWnd*>(&canvas_), static_cast<const CWnd*>(&preview_)}) {
    CRect frame;
    pane->GetWindowRect(frame);
    ScreenToClient(frame);
    // The frame is one pixel larger than the pane on each side, so the pane does not cover it.
    frame.InflateRect(1, 1);
    look::Draw(*dc, frame, {look::kSoft, look::kLine, 2, 1});
  }
  return TRUE;
}

LRESULT CControlEditDlg::OnNcHitTest(CPoint screen) {
  ScreenToClient(&screen);
  // Windows lets the user drag the window wherever this returns HTCAPTION. The buttons in the
  // heading are windows of their own and still get their clicks.
  return screen.y < kHeading ? HTCAPTION : HTCLIENT;
}

// Minimises the main window: all windows above it go and come back with it.
void CControlEditDlg::OnBnClickedButtonMin() {
  if (CWnd* main = AfxGetMainWnd()) main->ShowWindow(SW_MINIMIZE);
}

}  // namespace controls
