/*
 * Builds one picture from a background, the phone screen and its title, shows it in a dialog and
 * writes it to a file. What the user can change is held in a Look: the handlers make a new one and
 * give it to Show, which stores it, composes the preview in `shown_` and adjusts the scroll bar,
 * and OnPaint then copies the visible part. While a picker is open, OnColorChanged changes the
 * look as a trial, so the callers keep a copy to return to. Export composes afresh in full size
 * and does not use the preview.
 */
#include "controls/dialogs/export_pic_previewer_dlg.h"

#include <algorithm>

#include "controls/base/library.h"
#include "controls/base/messages.h"
#include "controls/base/vqt_image.h"
#include "controls/dialogs/file_name_rules.h"
#include "controls/dialogs/picker.h"
#include "controls/dialogs/vq_file_dialog.h"
#include "controls/dialogs/zolt_message_box.h"
#include "platform/base/clock.h"
#include "platform/files/files.h"
#include "platform/picture/codec.h"
#include "platform/picture/orientation.h"

namespace controls {

IMPLEMENT_DYNAMIC(CExportPicPreviewerDlg, CTitledDialog)

namespace {

// Of the controls, kSizeLabel is taken from the dialog template; the others are created in
// CreateButtons with these ids, by which the message map finds their handlers.
enum : UINT {
  kTemplate = 7804,
  kBackground = 7806,
  kImportBackground = 7807,
  kSizeLabel = 7808,
  kResetBackground = 7809,
  kExport = 7810,
  kTitleColour = 7812,
  kResetTitle = 7813,
  kImportTitle = 6068,
  kFlex = 6030,
};
constexpr UINT kSaved = 6007, kNotSaved = 6008, kNotConverted = 64013;
constexpr int kTop = 100, kEdge = 15;  // top and margin of the view
const CSize kBackgroundSize(780, 1300);

}  // namespace

// ON_COMMAND also serves the two colour fields, since a click on a static control has the same
// notification code, 0, as one on a button.
BEGIN_MESSAGE_MAP(CExportPicPreviewerDlg, CTitledDialog)
  ON_WM_PAINT()
  ON_WM_MOUSEWHEEL()
  ON_MESSAGE(WM_VSCROLLBAR_NOTIFY, &CExportPicPreviewerDlg::OnScrolled)
  ON_MESSAGE(WM_PICKER_COLOR_CHANGE, &CExportPicPreviewerDlg::OnColorChanged)
  ON_COMMAND(kBackground, &CExportPicPreviewerDlg::OnStnClickedStaticExpBkgColor)
  ON_COMMAND(kImportBackground, &CExportPicPreviewerDlg::OnBnClickedButtonImportBkgImg)
  ON_COMMAND(kResetBackground, &CExportPicPreviewerDlg::OnBnClickedButtonResetBkgImg)
  ON_COMMAND(kTitleColour, &CExportPicPreviewerDlg::OnStnClickedStaticExpTitleColor)
  ON_COMMAND(kImportTitle, &CExportPicPreviewerDlg::OnStnClickedStaticExpTitleColor)
  ON_COMMAND(kResetTitle, &CExportPicPreviewerDlg::OnBnClickedButtonResetTitleColor)
  ON_COMMAND(kFlex, &CExportPicPreviewerDlg::OnBnClickedButtonFlex)
  ON_COMMAND(kExport, &CExportPicPreviewerDlg::OnBnClickedButtonExportPic)
END_MESSAGE_MAP()

// --- Opening

CExportPicPreviewerDlg::CExportPicPreviewerDlg(HDC source, int width, int height, const CString& title,
                                               const CString& outputFolder, UINT displayMode, CWnd* parent)
    : CTitledDialog(kTemplate, parent),
      source_(source),
      size_(width, height),
      title_(GetShownTitle(title)),
      folder_(outputFolder.Right(1) == L"\\" ? outputFolder.Left(outputFolder.GetLength() - 1) : outputFolder),
      mode_(displayMode) {}

bool CExportPicPreviewerDlg::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), dialog);
}

CString CExportPicPreviewerDlg::GetShownTitle(CString title) {
  constexpr int kLongest = 29;
  if (title.Right(1) == L"*") title = title.Left(title.GetLength() - 1);
  // The star is gone by now and does not count: 29 characters stay whole, 30 become 27 and three
  // dots.
  return title.GetLength() > kLongest ? title.Left(27) + L"..." : title;
}

BOOL CExportPicPreviewerDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  SetWindowText(L"保存预览");
  CRect work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  constexpr int kMinWidth = 610;  // for the row of buttons
  const int usual = work.Height() <= 1000 ? 700 : 850;
  // The 70 are the canvas's 40 extra pixels and the view's two margins of 15. A phone of 1080 x
  // 2400 asks for a height of 1200 + 240 = 1440; where the work area is lower, Compose shrinks the
  // phone to fit.
  Resize({std::min(std::max(int{size_.cx} + 70, kMinWidth), work.Width()),
          std::min(std::max(usual, int{size_.cy} / 2 + kTop + 140), work.Height())});
  // The buttons are placed from the right edge of the client area, so the size must be final. Show
  // needs the controls and comes last.
  CreateButtons();
  Show({});
  return TRUE;
}

void CExportPicPreviewerDlg::CreateButtons() {
  sizeLabel_.SubclassDlgItem(kSizeLabel, this);
  sizeLabel_.InitFont(L"黑体", 12, 0x929292);
  // Without SS_NOTIFY a static control reports no clicks to the dialog.
  background_.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(75, 62, 95, 82), this, kBackground);
  titleColour_.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(313, 62, 333, 82), this, kTitleColour);
  CRect client;
  GetClientRect(client);
  const struct {
    CImageButton& button;
    UINT id;
    CRect place;
  } buttons[] = {
      {importBackground_, kImportBackground, {103, 60, 151, 84}},
      {resetBackground_, kResetBackground, {155, 60, 203, 84}},
      {importTitle_, kImportTitle, {341, 60, 389, 84}},
      {resetTitle_, kResetTitle, {393, 60, 441, 84}},
      {flex_, kFlex, {client.right - 149, 56, client.right - 117, 88}},
      {export_, kExport, {client.right - 109, 57, client.right - 15, 87}},
  };
  // The table holds references, so the loop creates the member buttons themselves.
  for (const auto& [button, id, place] : buttons)
    button.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place, this, id);
  for (RowButton* button :
       std::initializer_list<RowButton*>{&importBackground_, &resetBackground_, &importTitle_, &resetTitle_})
    button->StayShown();
  flex_.SetImages(7814, 7815, 7816);
  export_.SetImages(7802, 7803, 7801);
  const CRect view = GetView();
  // Lies in the right margin of the view and is created hidden; SetScrollBarInfo shows it when
  // there is something to scroll.
  bar_.Create(WS_CHILD, CRect(view.right + 4, view.top, view.right + 4 + CSimpleVerScrollBar::kWidth, view.bottom),
              this, 0);
}

CRect CExportPicPreviewerDlg::GetView() const {
  CRect client;
  GetClientRect(client);
  return {kEdge, kTop, client.right - kEdge, client.bottom - kEdge};
}

// --- The composition

// In full size as it will be saved; in half size scaled to the canvas.
CImage CExportPicPreviewerDlg::Compose(CSize canvas, UINT mode) const {
  CImage image;
  if (!image.Create(canvas.cx, canvas.cy, 24)) return image;
  CDC* dc = CDC::FromHandle(image.GetDC());
  // With a picture set, the default colour fills what the picture leaves free, or everything if it
  // cannot be loaded.
  dc->FillSolidRect(0, 0, canvas.cx, canvas.cy, look_.picture.IsEmpty() ? look_.background : m_DefaultBkgColor);
  if (CImage background; !look_.picture.IsEmpty() && background.Load(look_.picture)) {
    background.Premultiply();
    background.Draw(*dc, 0, 0);
  }
  const bool full = mode == kFullSize;
  const CSize whole = GetCanvas(), room(canvas.cx - (whole.cx - size_.cx), canvas.cy - (whole.cy - size_.cy));
  // The room is the canvas without the margins of 40 and 80. In half size, a phone of 1080 x 2400
  // on a canvas of 600 x 680 has room for 560 x 600, so the scale is 0.25 and the phone becomes
  // 270 x 600.
  const double scale = full ? 1 : std::min({0.5, double(room.cx) / size_.cx, double(room.cy) / size_.cy});
  const CSize size(static_cast<int>(size_.cx * scale), static_cast<int>(size_.cy * scale));
  // The phone starts at 60 or lower to keep clear of the title, which takes the rows from 10 to
  // 50.
  const int left = (canvas.cx - size.cx) / 2, top = full ? 60 : std::max(60, int{canvas.cy - size.cy} / 2);
  // With AC_SRC_ALPHA, AlphaBlend expects colours already multiplied by their alpha, so the
  // caller's source must be prepared that way.
  dc->SetStretchBltMode(HALFTONE);
  ::AlphaBlend(*dc, left, top, size.cx, size.cy, source_, 0, 0, size_.cx, size_.cy,
               {AC_SRC_OVER, 0, 255, AC_SRC_ALPHA});
  DrawCaption(dc, title_, GetSharedFont(31), look_.title, CRect(0, 10, canvas.cx, 50), kCentred | DT_NOPREFIX);
  image.ReleaseDC();
  return image;
}

void CExportPicPreviewerDlg::Show(const Look& look) {
  // Comes first because Compose reads `look_`. OnBnClickedButtonFlex passes `look_` itself, which
  // this assignment leaves unchanged.
  look_ = look;
  if (look.picture.IsEmpty() || !background_.SetImage(look.picture)) background_.SetColor(look.background);
  titleColour_.SetColor(look.title);
  const CSize view = GetView().Size(), canvas = GetCanvas();
  // In full size the canvas is at least as large as the view, so that the background fills it; in
  // half size it equals the view and nothing scrolls.
  shown_ =
      Compose(mode_ == kFullSize ? CSize(std::max(view.cx, canvas.cx), std::max(view.cy, canvas.cy)) : view, mode_);
  SetScrollBarInfo();
  InvalidateRect(GetView());
}

void CExportPicPreviewerDlg::SetScrollBarInfo() {
  ZScrollInfo info;
  bar_.GetScrollInfo(&info);
  info.m_nMax = shown_.GetHeight();
  info.m_nPage = GetView().Height();
  // The old position is kept when just the look changes, but is cut when the new picture is lower,
  // as after a switch to half size.
  info.m_nPos = std::min(info.m_nPos, info.GetLimit());
  bar_.SetScrollInfo(&info, true);
  bar_.ShowWindow(info.GetLimit() ? SW_SHOW : SW_HIDE);
}

void CExportPicPreviewerDlg::OnPaint() {
  CPaintDC dc(this);
  const CRect view = GetView();
  ZScrollInfo info;
  bar_.GetScrollInfo(&info);
  // There is no horizontal scrolling, so a picture wider than the view shows its middle: 1120 in a
  // view of 1000 hides 60 on the left.
  const int hidden = std::max(0, (shown_.GetWidth() - view.Width()) / 2);
  shown_.BitBlt(dc, view.left, view.top, view.Width(), view.Height(), hidden, info.m_nPos);
}

BOOL CExportPicPreviewerDlg::OnMouseWheel(UINT flags, short delta, CPoint screen) {
  if (mode_ == kFullSize) bar_.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(flags, delta), MAKELPARAM(screen.x, screen.y));
  return TRUE;
}

void CExportPicPreviewerDlg::OnBnClickedButtonFlex() {
  mode_ = mode_ == kFullSize ? kHalfSize : kFullSize;
  Show(look_);
}

// --- Background and title

void CExportPicPreviewerDlg::ImportBackground(bool allowTransparent) {
  // A copy, because OnColorChanged replaces `look_` while the picker is open.
  const Look before = look_;
  // Must be set before DoModal, as OnColorChanged uses it to tell which colour is being tried.
  picksTitle_ = false;
  const PictureRequest request{TRUE,
                               kBackgroundSize,
                               512000,
                               1,
                               L"bmp",
                               L"",
                               L"Image files (*.bmp;*.gif;*.jpg;*.png)|*.bmp;*.gif;*.jpg;*.png||"};
  CContainerDlgNew picker(CContainerDlgNew::kFileAndColour, request, this, allowTransparent);
  if (picker.DoModal() != IDOK) return Show(before);
  if (picker.GetButtonStyle() == 1) return Show({picker.GetColor(), before.title, L""});
  const CString picture = FitBackground(picker.GetFilePath());
  // If the picture cannot be used, colours tried in the picker are undone as well.
  Show(picture.IsEmpty() ? before : Look{before.background, before.title, picture});
}

CString CExportPicPreviewerDlg::FitBackground(const CString& path) const {
  VqtImage picture;
  if (!picture.LoadUpright(path)) return {};
  SIZE size;
  picture.GetImageSize(&size);
  // The user's own file is used if it fits as it is. One that has to be turned is copied even if
  // its upright size fits, so that the copy holds the turned pixels.
  if (CSize(size) == kBackgroundSize && GetUprightTurn(path) == Gdiplus::RotateNoneFlipNone) return path;
  // The folder is created when the first copy is needed, and before a name in it is looked for.
  CreateDirectory(folder_);
  const CString fitting = GenerateTempFileName(L"png");
  if (picture.SaveDefault(fitting, &kBackgroundSize)) return fitting;
  ZoltMessageBox(LoadDllString(kNotConverted), GetMessageCaption(), MB_ICONERROR);
  return {};
}

// The name has the date and the next free number.
CString CExportPicPreviewerDlg::GenerateTempFileName(const wchar_t* extension) const {
  SYSTEMTIME now;
  GetLocalTime(&now);
  CString path;
  int number = 0;
  do {
    // The first PNG on 7 March is 03070000.png, the next 03070001.png. The name is just found
    // here; the caller creates the file.
    path.Format(L"%s\\%02d%02d%04d.%s", folder_, now.wMonth, now.wDay, number++, extension);
  } while (PathFileExists(path));
  return path;
}

void CExportPicPreviewerDlg::OnBnClickedButtonResetBkgImg() {
  Show({m_DefaultBkgColor, look_.title, L""});
}

void CExportPicPreviewerDlg::OnStnClickedStaticExpTitleColor() {
  const Look before = look_;
  picksTitle_ = true;
  CContainerDlgNew picker(look_.title, this, true);
  // Both results start from `before`, so a colour that was tried and then cancelled leaves no
  // trace.
  Show(picker.DoModal() == IDOK ? Look{before.background, picker.GetColor(), before.picture} : before);
}

void CExportPicPreviewerDlg::OnBnClickedButtonResetTitleColor() {
  Show({look_.background, 0, look_.picture});
}

LRESULT CExportPicPreviewerDlg::OnColorChanged(WPARAM, LPARAM colour) {
  CFillerStatic::SetSmartPhoneFlag(true);
  const auto picked = static_cast<COLORREF>(colour);
  // A background colour removes the picture, which would otherwise hide it; a title colour keeps
  // it.
  Show(picksTitle_ ? Look{look_.background, picked, look_.picture} : Look{picked, look_.title, L""});
  return 0;
}

// --- The file

void CExportPicPreviewerDlg::OnBnClickedButtonExportPic() {
  CVQFileDialog dialog(FALSE, L"", L"jpg", L"name.jpg", OFN_OVERWRITEPROMPT | OFN_HIDEREADONLY | OFN_EXTENSIONDIFFERENT,
                       L"JPG File (*.jpg)|*.jpg||", L"", false, this);
  if (dialog.DoModal() != IDOK) return;
  CString path = dialog.GetPathName();
  const CString caption = GetMessageCaption();
  if (KindOfPictureName(path) != PictureKind::kJpeg) {
    path += L".jpg";
    // The dialog asked about the name without the added ending, so the question is put again for
    // the new one: "a.png" becomes "a.png.jpg".
    if (PathFileExists(path) && !AskToReplace(GetReplaceQuestion(path), caption)) return;
  }
  // Full size is used whatever the preview shows: a phone of 200 x 300 gives a file of 240 x 380.
  // The composed image lives until WritePicture has returned.
  const bool saved = WritePicture(path, Compose(GetCanvas(), kFullSize).GetPixels(), PictureKind::kJpeg);
  ZoltMessageBox(LoadDllString(saved ? kSaved : kNotSaved), caption, MB_OK);
}

}  // namespace controls
