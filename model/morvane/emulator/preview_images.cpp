/*
 * Saves preview files for the screen sizes in use and draws a sheet of reduced screens. Both ways
 * go through DrawScreen, which makes a new creator for each picture. For the files, each size gets
 * its folder first, then one task per picture draws, encodes and writes it; the sheet is drawn on
 * the calling thread, cell by cell.
 */
#include "model/morvane/emulator/preview_images.h"

#include <algorithm>
#include <future>

#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/gdi/objects.h"
#include "platform/picture/codec.h"

namespace morvane {
namespace {

struct Preview {
  const wchar_t *screen, *file;
  // False only for the last entry, which shows the desktop a second time, without the status bar.
  bool statusBar = true;
};
constexpr Preview kPreviews[] = {
    {L"MMI_SCRCATEGORY_DESKTOP_ID", L"preview_desktop.png"},
    {L"MMI_SCRCATEGORY_MAINMENU_FIRST_VIEW_ID", L"preview_menu.png"},
    {L"MMI_SCRCATEGORY_MESSAGE_DIALOG_ID", L"preview_mms.png"},
    {L"MMI_SCRCATEGORY_LETTER_DIALPAD_ID", L"preview_call.png"},
    {L"MMI_SCRCATEGORY_CONTACTS_ID", L"preview_contact.png"},
    {L"MMI_SCRCATEGORY_NOTIFY_ID", L"preview_systemui.png"},
    {L"MMI_SCRCATEGORY_DESKTOP_ID", L"preview_adv.png", false},
};

struct SheetCell {
  const wchar_t *screen, *caption;
};
constexpr SheetCell kSheet[] = {
    {L"MMI_SCRCATEGORY_DESKTOP_ID", L"桌面"},        {L"MMI_SCRCATEGORY_MAINMENU_FIRST_VIEW_ID", L"程序列表"},
    {L"MMI_SCRCATEGORY_NOTIFY_ID", L"通知栏"},       {L"MMI_SCRCATEGORY_CONTACTS_ID", L"联系人列表"},
    {L"MMI_SCRCATEGORY_LETTER_DIALPAD_ID", L"拨号"}, {L"MMI_SCRCATEGORY_MESSAGE_DIALOG_ID", L"短信"},
};

void DrawScreen(CImage& picture, const wchar_t* screen, const CString& sizeKey, bool statusBar = true) {
  CCategoryScreenCreator().DrawPreviewScreen(picture.GetDC(), screen, sizeKey, statusBar);
  // Ends the use of the context that GetDC gave, before the caller reads or stretches the pixels.
  picture.ReleaseDC();
}

bool SavePreview(const Preview& preview, const _screenResolution& resolution, const CString& folder) {
  CImage picture;
  if (!picture.Create(_wtoi(resolution.width), _wtoi(resolution.height), 24)) return false;
  DrawScreen(picture, preview.screen, resolution.GetKey(), preview.statusBar);
  const std::string png = EncodePicture(*picture.GetPixels(), PictureKind::kPng);
  FileReplacement file(folder + preview.file);
  // The steps stop at the first failure, so Commit is reached only when the whole picture was
  // written.
  return !png.empty() && file.Write(png.data(), png.size()) && file.Commit(false);  // not flushed: soon packed
}

// Encodes all pictures at the same time, since that takes much longer than drawing them.
bool SavePreviews(const _screenResolution& resolution, const CString& folder) {
  // Made before the tasks start, since all of them write into it.
  if (!CreateDirectoryPath(folder)) return false;
  std::vector<std::future<bool>> files;
  for (const Preview& preview : kPreviews) {
    // The references stay valid because the function waits for every task before it returns, and
    // the table is static.
    files.push_back(std::async(std::launch::async, [&] { return SavePreview(preview, resolution, folder); }));
  }
  // Counting asks every task for its result, while a search for the first failure would stop
  // early.
  return std::count_if(files.begin(), files.end(), [](auto& file) { return file.get(); }) == std::ssize(files);
}

void DrawCaption(HDC dc, const CString& caption, CRect place) {
  LOGFONT font;
  font.lfHeight = 40;
  font.lfWeight = 500;
  CString(L"微软雅黑").copy(font.lfFaceName, std::size(font.lfFaceName) - 1);
  CFont made;
  made.CreateFontIndirect(&font);
  const HGDIOBJ former = SelectObject(dc, HFONT(made));
  SetBkMode(dc, TRANSPARENT);
  SetTextColor(dc, RGB(121, 121, 121));
  DrawText(dc, caption, caption.GetLength(), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
  // The font must no longer be selected when `made` is destroyed at the end of the function.
  SelectObject(dc, former);
}

}  // namespace

bool SavePreviewImages(const CString& folder) {
  for (const _screenResolution& resolution : CScreenManager::GetResolutionList().GetResolutions()) {
    // If no size is in use, nothing is written and the result is still true.
    if (!resolution.IsInUse()) continue;
    if (!SavePreviews(resolution, folder + resolution.drawable_directory + L"\\")) return false;
  }
  return true;
}

CImage DrawPreviewSheet(const CString& sizeKey) {
  constexpr int kGap = 60, kColumns = 5, kRows = 2;
  const CSize screen = GetScreenSize(sizeKey);
  // A width of 1080 is divided by 4 and one of 540 by 2, so both give cells 270 pixels wide. The
  // limit itself, 800, is still halved.
  const int divisor = screen.cx > 800 ? 4 : 2;
  const CSize cell(screen.cx / divisor, screen.cy / divisor);
  CImage sheet, picture;
  if (cell.cx <= 0 || cell.cy <= 0 || !picture.Create(screen.cx, screen.cy, 24)) return {};
  // There are gaps between the columns but one below each row, where the caption goes. Cells of
  // 270 by 480 make a sheet of 5 * 270 + 4 * 60 = 1590 by 2 * (480 + 60) = 1080.
  if (!sheet.Create(kColumns * cell.cx + (kColumns - 1) * kGap, kRows * (cell.cy + kGap), 24)) return {};

  const HDC dc = sheet.GetDC();
  // Averages the source pixels when the screens are reduced, instead of dropping some.
  SetStretchBltMode(dc, HALFTONE);
  const CRect whole(0, 0, sheet.GetWidth(), sheet.GetHeight());
  FillRect(dc, &whole, CBrush(RGB(239, 239, 239)));
  CPoint corner;
  for (const SheetCell& each : kSheet) {
    DrawScreen(picture, each.screen, sizeKey);
    picture.StretchBlt(dc, CRect(corner, cell));
    DrawCaption(dc, each.caption, {corner + CPoint(0, cell.cy + 15), CSize(cell.cx, 30)});
    corner.x += cell.cx + kGap;
    // With cells of 270, x is 1320 after four cells and 1650 after five. Only the latter lies
    // beyond the width of 1590, so the sixth cell begins the second row.
    if (corner.x > whole.right) corner = {0, corner.y + cell.cy + kGap};
  }
  sheet.ReleaseDC();
  return sheet;
}

}  // namespace morvane
