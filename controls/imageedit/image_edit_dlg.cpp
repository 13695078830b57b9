/*
 * Runs the picture editor, a dialog with a canvas for the work and a preview whose bitmap is what
 * gets saved or applied. state_ records the sliders, background, opacity, turns and zoom. A change
 * first calls AddUndoStep while state_ still has the old values, then alters state_, then brings
 * controls and picture into line; OnUndo puts the former record back. Results leave as files named
 * in resultPath_, and a typed opacity must be committed before they are made. End closes the
 * dialog together with its shade.
 */
#include "controls/imageedit/image_edit_dlg.h"

#include <cmath>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/library.h"
#include "controls/base/messages.h"
#include "controls/base/skin.h"
#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/image_edit_helper.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "controls/ninepatch/control_edit_dlg.h"
#include "controls/util/temp_image.h"
#include "platform/classes/app.h"
#include "platform/classes/color_dialog.h"
#include "platform/files/files.h"
#include "platform/process/memory.h"

namespace controls {

IMPLEMENT_DYNAMIC(CImageEditDlg, CDialog)

namespace {

enum : UINT { kZoom = 9717, kSwatch = 9719, kAlphaEdit = 9720, kApplyPlain = 32777 };
enum : UINT {
  kDamaged = 64004,
  kNinePatchFailed = 64006,
  kDiskFull = 64014,
  kSaveFailed = 64015,
  kSaveAs = 64016,
  kSaved = 64017,
  kSize = 64020,
  kLargestFile = 64023,
};

constexpr const wchar_t* kAlphaSlider = L"slider_Bk_Color_Transparent";

// Ties an element of the skin to a member of EditState, so that ShowState and OnAdjust treat these
// sliders in one loop. A new slider needs a member, a row in kSliders and its place in
// AdjustPicture.
struct Slider {
  const wchar_t* name;
  int EditState::*value;
  bool centred;  // the value 0 is in the middle
};
// The elements' names do not tell the channel: purple sets green, and yellow sets blue. Opacity is
// not here, as it has handlers and an edit field of its own.
constexpr Slider kSliders[] = {
    {L"slider_Brightness", &EditState::brightness, true},  {L"slider_Contrast", &EditState::contrast, true},
    {L"slider_Saturation", &EditState::saturation, true},  {L"slider_Red_0", &EditState::red, true},
    {L"slider_Purple_0", &EditState::green, true},         {L"slider_Yellow_0", &EditState::blue, true},
    {L"slider_Definition", &EditState::definition, false},
};

// The position that means 0. With a maximum of 200 a centred slider has it at 100, so position 130
// means 30.
int ZeroOf(const Slider& slider, duPlugin* element) {
  return slider.centred ? GetSliderMaximum(element) / 2 : 0;
}

void ShowMessage(UINT text, UINT icon) {
  ZoltMessageBox(LoadDllString(text), GetMessageCaption(), icon);
}

// Rounds down: 50 % is stored as 127, and 127 gives 49. EditShowsAlpha allows for this.
int Percent(int alpha) {
  return alpha * 100 / 255;
}

// Whether the filter offers PNG; the constructor takes this as leave for a transparent result.
bool NamesPng(const CString& filter) {
  return filter.Find(L".png") >= 0 || filter.Find(L".PNG") >= 0;
}

}  // namespace

BEGIN_MESSAGE_MAP(CImageEditDlg, CDialog)
  ON_WM_LBUTTONDOWN()
  ON_WM_ERASEBKGND()
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CImageEditDlg::OnDirectUiNotify)
  ON_MESSAGE(WM_IMAGE_EDIT_REDRAW, &CImageEditDlg::OnRedrawScreem)
  ON_MESSAGE(WM_IMAGE_EDIT_REDRAW_DONE, &CImageEditDlg::OnRedrawComplete)
  ON_MESSAGE(WM_IMAGE_EDIT_ALPHA_EDIT, &CImageEditDlg::OnAlphaEditMessage)
  ON_MESSAGE(WM_IMAGE_EDIT_APPLY, &CImageEditDlg::OnApplyMessage)
  ON_MESSAGE(WM_IMAGE_EDIT_ROTATE_LEFT, &CImageEditDlg::OnRotateLeftMessage)
  ON_MESSAGE(WM_IMAGE_EDIT_ROTATE_RIGHT, &CImageEditDlg::OnRotateRightMessage)
  ON_MESSAGE(WM_IMAGE_EDIT_ZOOM_BY_MENU, &CImageEditDlg::OnZoomByMenu)
  ON_MESSAGE(WM_IMAGE_EDIT_ZOOM_SLIDER, &CImageEditDlg::OnZoomSlider)
  ON_COMMAND(kSwatch, &CImageEditDlg::OnBackGroundColor)
  ON_COMMAND(kApplyPlain, &CImageEditDlg::OnApplyPlain)
END_MESSAGE_MAP()

// --- Opening and closing

CImageEditDlg::CImageEditDlg(CWnd* parent, const CString& sourcePath, const CString& openFilter, CSize requiredSize,
                             CSize, int maxFileSize)
    : CDialog(0u, parent),
      sourcePath_(sourcePath),
      openFilter_(openFilter),
      required_(requiredSize),
      maxFileSize_(maxFileSize),
      transparent_(NamesPng(openFilter)) {}

// Returns the memory to the system: a photo takes more than the rest of the suite.
CImageEditDlg::~CImageEditDlg() {
  // Deletes the last draft file.
  SetDraft({});
  UncacheFilePicture(sourcePath_);
  canvas_.Clear();
  // Comes last, as only memory that has been freed can go back to the system.
  _heapmin();
}

// `context` is kept as a bare pointer and must stay valid as long as the editor can redraw.
void CImageEditDlg::SetRedrawScreemFunction(void* context, RedrawScreen redraw) {
  redrawContext_ = context;
  redraw_ = redraw;
}

bool CImageEditDlg::GetTemplate(DialogTemplate& dialog) const {
  constexpr UINT kTemplate = 6072;
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), dialog);
}

// Starts no modal loop. The shade becomes the parent, which is where End looks for it.
BOOL CImageEditDlg::CreateIn(CWnd* shade) {
  DialogTemplate dialog;
  return GetTemplate(dialog) && CreateIndirect(dialog, shade);
}

BOOL CImageEditDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  // Without a source path the editor starts empty, and the controls that need a picture do not
  // answer until Open succeeds.
  if (!CreateControls() || (!sourcePath_.IsEmpty() && !Open(sourcePath_)))
    AfxMessageBox(L"Failed to create EditStatic or PreviewStatic in Image Edit.", MB_OK);
  return TRUE;
}

bool CImageEditDlg::CreateControls() {
  // Comes first, since Element looks up the elements of the attached skin.
  WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"Image_Edit_Dialog");
  duPlugin* caption = Element(L"Dialog_caption");
  SetWindowText(GetPluginText(caption));
  EnablePlugin(caption, false);  // a disabled caption cannot move the window
  ShowPlugin(Element(L"Image_Edit_Nine_Patch"), ninePatchMode_);
  CenterWindow();

  // These windows are created without a size; HostWindow below ties each to the element that holds
  // its place.
  zoom_.Create(nullptr, L"", WS_CHILD | WS_VISIBLE, CRect(), this, kZoom);
  swatch_.Create(L"", WS_CHILD | SS_NOTIFY, CRect(), this, kSwatch);
  alphaEdit_.Create(WS_CHILD | WS_BORDER | ES_NUMBER | ES_RIGHT, CRect(), this, kAlphaEdit);
  alphaEdit_.SetFont(GetSharedFont(18));  // the font of the texts around it
  alphaEdit_.SetLimitDigit(0, 100);
  if (!canvas_.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(), this) ||
      !preview_.Create(L"", WS_CHILD | WS_VISIBLE, CRect(), this)) {
    return false;
  }
  HostWindow(Element(L"Image_Zoom_wnd_postion"), zoom_);
  HostWindow(Element(L"Color_Stc_Position"), swatch_);
  HostWindow(Element(L"Transparent_Stc_Postion"), alphaEdit_);
  HostWindow(Element(L"Image_Edit_Deal_Static"), canvas_);
  HostWindow(Element(L"Image_Edit_Preview_Static"), preview_);

  canvas_.InitTrackRect(required_.cx, required_.cy);
  canvas_.SetPreview(&preview_);
  EnablePlugin(Element(L"Bk_Color_checkbox"), transparent_);
  // Without transparency the background is on for good: the checkbox is disabled and cannot clear
  // it.
  state_.background = !transparent_;
  ShowState();
  ShowSizes();
  return true;
}

// Always close the editor with this function, or the main window would stay dark.
void CImageEditDlg::End(int result) {
  // Null if the parent is no shade; then the dialog ends alone.
  auto* shade = DYNAMIC_DOWNCAST(CImageEditTransparentBgDlg, GetParent());
  EndDialog(result);
  if (shade) shade->EndDialog(result);
}

// --- The picture

bool CImageEditDlg::Open(const CString& path) {
  // A file that cannot be loaded closes the editor, even if another picture was open before.
  if (!canvas_.Load(path)) {
    ShowMessage(kDamaged, MB_ICONERROR);
    End(IDCANCEL);
    return false;
  }
  // `path` may be sourcePath_ itself, as in OnInitDialog; the comparison then keeps the picture
  // just loaded in the cache. This must precede ShowSizes, which takes the format from
  // sourcePath_.
  if (path != sourcePath_) UncacheFilePicture(std::exchange(sourcePath_, path));
  ShowSizes();
  ResetChanges();
  return true;
}

// Drops the undo steps too, so a reset cannot be undone.
void CImageEditDlg::ResetChanges() {
  undoSteps_.clear();
  canvas_.InitWhenLoadImage();
  // The zoom comes from the canvas, which must have been reset before. Members not named here take
  // their defaults.
  state_ = {.background = !transparent_, .zoom = canvas_.GetZoom()};
  ShowState();
  ShowResult();
}

void CImageEditDlg::ShowSizes() {
  CString text;
  const auto show = [&](const wchar_t* element) { SetPluginText(Element(element), text); };
  if (canvas_.IsLoaded()) {
    const CSize size = canvas_.GetPictureSize();
    text.Format(LoadDllString(kSize), size.cx, size.cy);
    show(L"Current_Image_Size_Stc");
    text = L"格式：" + sourcePath_.Mid(sourcePath_.ReverseFind(L'.') + 1);
    show(L"Current_Image_Bigness_Stc");
  }
  text.Format(LoadDllString(kSize), required_.cx, required_.cy);
  show(L"Required_Image_Size_Stc");
  // The divisor is a double, so 1536 gives 1.5 and not 1; the text needs a floating-point format
  // for it.
  text.Format(LoadDllString(kLargestFile), maxFileSize_ / 1024.0);
  show(L"Required_Image_Bigness_Stc");
}

// Returns the path of a new temporary file, which the caller must delete or hand on, or an empty
// string if saving failed.
CString CImageEditDlg::CreateImageFile(Effort effort) const {
  const CString path = MakeTempPath();
  return CImageEditHelper::SaveImage(preview_.GetBmp(), path, effort) ? path : CString();
}

// Keeps at most one draft on the disk: the former file is deleted and leaves the cache. An empty
// path only removes it.
void CImageEditDlg::SetDraft(const CString& path) {
  const CString former = std::exchange(draftPath_, path);
  if (former.IsEmpty()) return;
  DeleteFile(former);
  UncacheFilePicture(former);
}

LRESULT CImageEditDlg::OnRedrawScreem(WPARAM, LPARAM) {
  const CString path = CreateImageFile(Effort::kDraft);
  if (path.IsEmpty()) return 0;
  // The picture has changed, so an earlier nine-patch no longer matches it and ApplyNinePatch must
  // make a new one.
  ninePatchApplied_ = false;
  resultPath_ = path;
  if (redraw_) redraw_(redrawContext_, &resultPath_, m_hWnd);
  // Follows redraw_, so that the former draft exists until the receiver has been given the new
  // path.
  SetDraft(path);
  return 0;
}

LRESULT CImageEditDlg::OnRedrawComplete(WPARAM screen, LPARAM) {
  preview_.SetmDrawBmp(reinterpret_cast<const Gdiplus::Bitmap*>(screen));
  return 0;
}

// --- Changes

void CImageEditDlg::ShowState() {
  for (const Slider& slider : kSliders) {
    duPlugin* element = Element(slider.name);
    // The reverse of the reading in OnAdjust: value plus zero point gives the position.
    SetSliderPosition(element, state_.*slider.value + ZeroOf(slider, element));
  }
  CheckPlugin(Element(L"Bk_Color_checkbox"), state_.background);
  // Opacity can be set only if the result may be transparent and has a background.
  const bool translucent = transparent_ && state_.background;
  EnablePlugin(Element(kAlphaSlider), translucent);
  SetSliderPosition(Element(kAlphaSlider), state_.alpha);
  alphaEdit_.EnableWindow(translucent);
  // Leaves a typed number in place if it differs by rounding alone: a typed 50 would otherwise
  // jump to 49.
  if (!EditShowsAlpha(state_.alpha)) alphaEdit_.SetWindowDigit(Percent(state_.alpha));
  state_.background ? swatch_.EnableFiller() : swatch_.DisableFiller();
  swatch_.SetColor(state_.colour);  // has no effect while it is disabled
  swatch_.Invalidate();
  SetZoomSliderPos(state_.zoom);
}

void CImageEditDlg::SetZoomSliderPos(float zoom) {
  zoom_.SetPercent(static_cast<int>(std::lround(zoom * 100)));
}

void CImageEditDlg::SetSliderHalfPos(duPlugin* slider) {
  SetSliderPosition(slider, GetSliderMaximum(slider) / 2);
}

void CImageEditDlg::AdjustPicture() {
  const int channels[] = {state_.blue, state_.green, state_.red};
  canvas_.TotalImageAdjustment(state_.brightness, state_.contrast, channels, 0, state_.saturation, 0,
                               state_.definition);
}

void CImageEditDlg::ShowResult() {
  canvas_.Invalidate(FALSE);
  canvas_.UpdatePreview();
}

LRESULT CImageEditDlg::OnAdjust(duPlugin*, uintptr_t, uintptr_t) {
  // Starts as a copy, so that background, colour, opacity, turns and zoom stay as they are.
  EditState wanted = state_;
  for (const Slider& slider : kSliders) {
    duPlugin* element = Element(slider.name);
    wanted.*slider.value = GetSliderPosition(element) - ZeroOf(slider, element);
  }
  // A slider released where it was must not add an undo step.
  if (wanted == state_) return 0;
  AddUndoStep();
  state_ = wanted;
  AdjustPicture();
  ShowResult();
  return 0;
}

LRESULT CImageEditDlg::OnBackground(duPlugin* box, uintptr_t, uintptr_t) {
  AddUndoStep();
  state_.background = IsPluginChecked(box);
  ShowState();
  ShowResult();
  return 0;
}

void CImageEditDlg::OnBackGroundColor() {
  CColorDialog dialog(state_.colour, CC_RGBINIT | CC_FULLOPEN, this);
  if (dialog.DoModal() != IDOK || dialog.GetColor() == state_.colour) return;
  // Comes first, because ShowState below would overwrite a number that was typed but not yet taken
  // over. That number also gets an undo step of its own.
  CommitAlphaEdit();
  AddUndoStep();
  state_.colour = dialog.GetColor();
  ShowState();
  ShowResult();
}

LRESULT CImageEditDlg::OnAlphaMoves(duPlugin*, uintptr_t position, uintptr_t) {
  // Only the field follows while the slider moves; the picture and the undo steps wait for the
  // release.
  alphaEdit_.SetWindowDigit(Percent(static_cast<int>(position)));
  return 0;
}

LRESULT CImageEditDlg::OnAlphaReleased(duPlugin*, uintptr_t position, uintptr_t) {
  CommitAlpha(static_cast<int>(position));
  return 0;
}

void CImageEditDlg::CommitAlphaEdit() {
  // A typed 30 becomes 30 * 255 / 100 = 76. If the field already matches state_, nothing happens,
  // so other actions can call this first without adding a step.
  if (!EditShowsAlpha(state_.alpha)) CommitAlpha(alphaEdit_.GetWindowDigit() * 255 / 100);
}

// Whether the field shows this opacity, give or take 1 % for rounding.
bool CImageEditDlg::EditShowsAlpha(int alpha) {
  return std::abs(alphaEdit_.GetWindowDigit() - Percent(alpha)) <= 1;
}

void CImageEditDlg::CommitAlpha(int alpha) {
  if (alpha == state_.alpha) return;
  AddUndoStep();
  state_.alpha = alpha;
  ShowState();
  ShowResult();
}

void CImageEditDlg::Rotate(bool left) {
  CWaitCursor wait;
  AddUndoStep();
  // Left counts up and right counts down; OnUndo takes the direction from this.
  state_.turns += left ? 1 : -1;
  canvas_.RotateImageInEditCtl(left);
  AdjustPicture();
  ShowResult();
}

// `zoom` is the address of the sender's float, so the message must be sent and not posted.
// `released` is 0 while the slider still moves: the canvas follows, but only the release is
// recorded.
LRESULT CImageEditDlg::OnZoomSlider(WPARAM zoom, LPARAM released) {
  if (!canvas_.IsLoaded()) return 0;
  const float wanted = *reinterpret_cast<const float*>(zoom);
  canvas_.UpdateWhenZoomChange(wanted);
  if (!released || wanted == state_.zoom) return 0;
  AddUndoStep();
  state_.zoom = wanted;
  return 0;
}

// Records the zoom and moves the slider; the canvas gets no call from here. `zoom` is an address,
// as in OnZoomSlider.
LRESULT CImageEditDlg::OnZoomByMenu(WPARAM zoom, LPARAM) {
  CommitAlphaEdit();
  AddUndoStep();
  state_.zoom = *reinterpret_cast<const float*>(zoom);
  ShowState();
  return 0;
}

LRESULT CImageEditDlg::OnUndo(duPlugin*, uintptr_t, uintptr_t) {
  if (undoSteps_.empty()) return 0;
  CWaitCursor wait;
  const EditState now = state_;
  state_ = undoSteps_.back();
  undoSteps_.pop_back();
  ShowState();
  // Each step holds one kind of change, so after a zoom the picture needs no new adjustment.
  if (state_.zoom != now.zoom) {
    canvas_.UpdateWhenZoomChange(state_.zoom);
    return 0;
  }
  // One turn is enough, as each turn has its own step. After a first turn to the right now.turns
  // is -1 and the former value 0, so 0 > -1 turns left again.
  if (state_.turns != now.turns) canvas_.RotateImageInEditCtl(state_.turns > now.turns);
  AdjustPicture();
  ShowResult();
  return 0;
}

LRESULT CImageEditDlg::OnOldSize(duPlugin*, uintptr_t, uintptr_t) {
  CWaitCursor wait;
  // The track rectangle is not part of state_, so this adds no undo step.
  canvas_.SetOrigTrackRect();
  ShowResult();
  return 0;
}

LRESULT CImageEditDlg::OnOldImage(duPlugin*, uintptr_t, uintptr_t) {
  CWaitCursor wait;
  ResetChanges();
  return 0;
}

// --- Other files

LRESULT CImageEditDlg::OnOpenNewImage(duPlugin*, uintptr_t, uintptr_t) {
  CVQFileDialog dialog(TRUE, L"", L"", L"", OFN_HIDEREADONLY | OFN_OVERWRITEPROMPT, openFilter_, L"", false, this);
  if (dialog.DoModal() != IDOK) return 0;
  CString path = dialog.GetPathName();
  // The nine-patch mode works on PNG, so other formats are converted first. If that gives an empty
  // path, the open picture stays.
  if (ninePatchMode_ && path.Right(4).CompareNoCase(L".png") != 0) path = CImageEditHelper::Img2Png(path);
  if (!path.IsEmpty()) Open(path);
  return 0;
}

void CImageEditDlg::SaveImage() {
  if (!canvas_.IsLoaded()) return;
  CommitAlphaEdit();
  constexpr const wchar_t* kFilter =
      L"JPG files (*.jpg,*.jpeg)|*.jpg;*.jpeg|PNG files (*.png)|*.png|Bitmap files (*.bmp)|*.bmp|"
      L"GIF files (*.gif)|*.gif||";
  constexpr int kMinMegabytes = 5;
  CVQFileDialog dialog(FALSE, L"", L"bmp", L"name", OFN_OVERWRITEPROMPT | OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT,
                       kFilter, L"", false, this);
  if (dialog.DoModal() != IDOK) return;
  const CString path = dialog.GetPathName();
  // Exactly 5 counts as full too.
  if (CImageEditHelper::CheckDiskFreeSpace(path) <= kMinMegabytes) {
    ShowMessage(kDiskFull, MB_ICONINFORMATION);
  } else if (!CImageEditHelper::SaveImage(preview_.GetBmp(), path)) {
    ZoltMessageBox(kSaveFailed, kSaveAs, MB_ICONINFORMATION, this);
  } else {
    ZoltMessageBox(kSaved, kSaveAs, MB_OK, this);
  }
}

// --- Applying

void CImageEditDlg::Apply() {
  if (!canvas_.IsLoaded()) return;
  CommitAlphaEdit();
  ninePatchMode_ ? ApplyNinePatch() : ApplyCurImage();
}

void CImageEditDlg::ApplyCurImage() {
  autoSave_ = true;
  const CString path = CreateImageFile(Effort::kSmall);
  // The editor stays open with its changes, so the user can try again.
  if (path.IsEmpty()) {
    ShowMessage(kSaveFailed, MB_ICONERROR);
    return;
  }
  resultPath_ = path;
  End(IDOK);
}

void CImageEditDlg::ApplyNinePatch() {
  // A nine-patch made in OnNinePatch is already in resultPath_. Otherwise one is made now, without
  // the editor's dialog.
  if (!ninePatchApplied_) {
    CString path = CreateImageFile(Effort::kSmall);
    autoSave_ = false;
    if (path.IsEmpty() || !EditPatchPng(path, true)) {
      // EditPatchPng leaves `path` filled when it fails, so an empty path means that the picture
      // itself could not be saved.
      ShowMessage(path.IsEmpty() ? kSaveFailed : kNinePatchFailed, MB_ICONERROR);
      return;
    }
    resultPath_ = path;
  }
  End(IDOK);
}

// Puts the nine-patch file into `path` and returns true, or leaves `path` and returns false. The
// file that came in is deleted in either case, so the result must be another file.
bool CImageEditDlg::EditPatchPng(CString& path, bool automatic) {
  CControlEditDlg editor(path, ninePatchSource_, this);
  automatic ? void(editor.SavePatchNineAuto()) : void(editor.DoModal());
  const CString source = path, result = editor.GetImagePath();
  if (!result.IsEmpty()) path = result;
  DeleteFile(source);
  UncacheFilePicture(source);
  return !result.IsEmpty();
}

LRESULT CImageEditDlg::OnNinePatch(duPlugin*, uintptr_t, uintptr_t) {
  CString path = CreateImageFile(Effort::kSmall);
  if (path.IsEmpty()) return 0;
  autoSave_ = true;
  // Without a result, an earlier resultPath_ and ninePatchApplied_ stay in force.
  if (!EditPatchPng(path, false)) return 0;
  ninePatchApplied_ = true;
  resultPath_ = path;
  return 0;
}

void CImageEditDlg::OnApplyPlain() {
  if (!canvas_.IsLoaded()) return;
  ApplyCurImage();
  // Must follow ApplyCurImage, which sets the flag to true.
  autoSave_ = false;
}

// --- Input

LRESULT CImageEditDlg::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CImageEditDlg> always[] = {
      {L"Image_Edit_OPEN_NEW_IMAGE", DU_CLICK, &CImageEditDlg::OnOpenNewImage},
      {L"Image_Edit_Quit", DU_CLICK, &CImageEditDlg::OnQuit},
      {L"Image_Close_btn", DU_CLICK, &CImageEditDlg::OnQuit},
      {L"Image_Min_btn", DU_CLICK, &CImageEditDlg::OnMinimize},
  };
  // kAlphaSlider also fits the pattern slider_*. If OnAdjust is called for it, it finds no change,
  // since opacity is not in kSliders.
  static constexpr duAnswer<CImageEditDlg> withPicture[] = {
      {kAlphaSlider, DU_SLIDER_MOVES, &CImageEditDlg::OnAlphaMoves},
      {kAlphaSlider, DU_SLIDER_RELEASED, &CImageEditDlg::OnAlphaReleased},
      {L"slider_*", DU_SLIDER_RELEASED, &CImageEditDlg::OnAdjust},
      {L"Bk_Color_checkbox", DU_CHECKED, &CImageEditDlg::OnBackground},
      {L"Image_Edit_ROTATE_LEFT_BTN", DU_CLICK, &CImageEditDlg::OnRotateLeft},
      {L"Image_Edit_ROTATE_RIGHT_BTN", DU_CLICK, &CImageEditDlg::OnRotateRight},
      {L"Image_Edit_REPEAL_BTN", DU_CLICK, &CImageEditDlg::OnUndo},
      {L"Image_Edit_OLD_SIZE_BTN", DU_CLICK, &CImageEditDlg::OnOldSize},
      {L"Image_Edit_OLD_IMAGE_BTN", DU_CLICK, &CImageEditDlg::OnOldImage},
      {L"Image_Edit_Nine_Patch", DU_CLICK, &CImageEditDlg::OnNinePatch},
      {L"Image_Edit_Save", DU_CLICK, &CImageEditDlg::OnSave},
      {L"Image_Edit_Apply", DU_CLICK, &CImageEditDlg::OnApply},
  };
  // Without a picture only the other table counts, so the editor can still be closed or given a
  // file.
  if (canvas_.IsLoaded()) AnswerNotification(*this, withPicture, std::size(withPicture), element, event);
  return AnswerNotification(*this, always, std::size(always), element, event);
}

// Minimises the main window: all windows above it go and come back with it.
LRESULT CImageEditDlg::OnMinimize(duPlugin*, uintptr_t, uintptr_t) {
  if (CWnd* main = AfxGetMainWnd()) main->ShowWindow(SW_MINIMIZE);
  return 0;
}

void CImageEditDlg::OnLButtonDown(UINT flags, CPoint point) {
  // Takes the focus from the opacity field, so a click beside it ends the typing.
  SetFocus();
  CommitAlphaEdit();
  CDialog::OnLButtonDown(flags, point);
}

BOOL CImageEditDlg::PreTranslateMessage(MSG* message) {
  const WPARAM key = message->wParam;
  // Alt with a letter. There is no return here, so the message also goes on to the dialog.
  if (message->message == WM_SYSKEYDOWN) {
    if (key == 'A') Apply();
    if (key == 'C') OnCancel();
    if (key == 'S') SaveImage();
  }
  // Enter stops here wherever the focus is; passed on, the dialog manager would turn it into OK.
  if (message->message == WM_KEYDOWN && key == VK_RETURN) {
    if (message->hwnd == alphaEdit_) CommitAlphaEdit();
    return TRUE;
  }
  if (message->message == WM_KEYDOWN && key == VK_ESCAPE) {
    OnCancel();
    return TRUE;
  }
  return CDialog::PreTranslateMessage(message);
}

}  // namespace controls
