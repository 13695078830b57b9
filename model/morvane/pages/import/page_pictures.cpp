/*
 * Turns a picked colour or file into a picture the phone can use, and stores or restores pictures.
 * GetPictureNeeds reads kind, size and byte limit from the phone's description, and
 * MakeItemPicture follows them to produce the finished bytes. The store functions hand such bytes
 * to ChangeItemPictures, or write them to the temp folder for a picture without a package entry.
 * Failure and a user's cancel both come back as an empty result, so callers must test for that
 * before they use it.
 */
#include "model/morvane/pages/import/page_pictures.h"

#include "model/morvane/import/item_pictures.h"
#include "model/morvane/ninepatch/nine_patch_compiler.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/picture/orientation.h"

namespace morvane {
namespace {

// Bits of a picture's style in the phone's description.
constexpr int kNotJpeg = 0x80, kGeneral = 0x20000, kOtherFormat = 0x10000, kGif = 0x20, kNoFormat = 0x40;

// Each bit counts only if the ones tested before leave the kind open. Style 0 gives JPEG, 0x80
// PNG, 0x30080 BMP, 0x300A0 GIF and 0x300E0 none.
PictureKind GetKind(int style) {
  if (!(style & kNotJpeg)) return PictureKind::kJpeg;
  if (!(style & kOtherFormat) || !(style & kGeneral)) return PictureKind::kPng;
  if (!(style & kGif)) return PictureKind::kBmp;
  return style & kNoFormat ? PictureKind::kNone : PictureKind::kGif;
}

// A negative maxBytes becomes SIZE_MAX, in effect no limit, while 0 stays a limit of 0.
PictureNeeds MakeNeeds(int style, CSize size, int maxBytes) {
  return {GetKind(style), !(style & kGeneral), size, maxBytes < 0 ? SIZE_MAX : static_cast<size_t>(maxBytes)};
}

void ShowMessageBox(const CString& text, UINT icon) {
  if (!text.IsEmpty()) GetPageServices().ask(text, MB_OK | icon);
}

bool HasTempSpace() {
  constexpr int kReserve = 100;  // megabytes
  // Exactly 100 MB is not enough: the user gets the message and MakeItemPicture stops.
  if (GetDiskFreeSpaceMB(GetModulePaths().temp) > kReserve) return true;
  ShowMessageBox(L"磁盘剩余空间应该预留100M给ririv!", MB_ICONINFORMATION);
  return false;
}

constexpr uint32_t kOpaque = 0xFF000000;

// These rows of the picture in a frame that lets all of them stretch: black marks on all sides, and transparent
// corners.
std::string CompileStretching(const Pixels& picture, int top, int height) {
  // The frame adds a pixel on each side, so 76 x 126 becomes 78 x 128. Rows are copied without a
  // check, so the caller must keep top + height within the picture.
  Pixels framed;
  framed.width = picture.width + 2, framed.height = height + 2;
  framed.depth = 32, framed.alpha = true;
  framed.words.assign(static_cast<size_t>(framed.width) * framed.height, 0);
  for (const int y : {0, height + 1}) std::fill_n(framed.Row(y) + 1, picture.width, kOpaque);
  for (int y = 1; y <= height; ++y) {
    uint32_t* const row = framed.Row(y);
    // Row y of the frame takes row top + y - 1 of the picture: with top 40, frame row 1 gets
    // picture row 40.
    std::copy_n(picture.Row(top + y - 1), picture.width, row + 1);
    row[0] = row[framed.width - 1] = kOpaque;
  }
  return CNinePatchCompiler::CompileToBuffer(framed);
}

std::string MakeFromColor(COLORREF color, const PictureNeeds& needs) {
  // A colour has no size of its own, so the -1 x -1 that GetPictureNeeds returns for an unknown
  // picture ends here.
  if (needs.size.cx <= 0 || needs.size.cy <= 0) return {};
  // COLORREF keeps red in its lowest byte, while these pixels keep blue there. RGB(255, 128, 0)
  // becomes 0xFFFF8000.
  const uint32_t ink = kOpaque | GetRValue(color) << 16 | GetGValue(color) << 8 | GetBValue(color);
  Pixels picture;
  picture.width = needs.size.cx, picture.height = needs.size.cy;
  picture.depth = 32;
  picture.words.assign(static_cast<size_t>(picture.width) * picture.height, ink);
  return needs.isNinePatch ? CompileStretching(picture, 0, picture.height) : EncodePicture(picture, needs.kind);
}

bool IsAnimation(const CString& path) {
  std::string bytes;
  return ReadWholeFile(path, bytes) && AnimationReader({bytes.begin(), bytes.end()}).Delays().size() > 1;
}

// Returns the file itself, or the path of the edited one. Empty if the user cancels.
CString LetFit(const CString& path, const PictureNeeds& needs, CWnd* page) {
  const SharedPixels picture = GetUprightPicture(path);
  // A file that cannot be decoded goes on as well; if the import then yields nothing,
  // MakeItemPicture sees to it that a message appears.
  if (!picture || needs.isNinePatch || needs.Fits(*picture)) return path;
  CString mismatch;
  mismatch.Format(L"图片尺寸为%dx%d,大小不匹配，适合大小为%dx%d\n\n", picture->width, picture->height, needs.size.cx,
                  needs.size.cy);
  if (needs.kind == PictureKind::kGif) {  // the picture editor cannot edit animations
    ShowMessageBox(mismatch + L"请打开相应GIF编辑工具编辑该图片。", MB_ICONERROR);
    return {};
  }
  const int answer = GetPageServices().ask(mismatch + L"是:手工编辑图片\n\n否:默认设置", MB_YESNOCANCEL);
  if (answer == IDYES) return GetPageServices().editPicture(path, needs, page);
  // Cancel, or closing the box, gives up the import. No goes on with the file as it is and leaves
  // the size to ImportPicture.
  if (answer != IDNO) return {};
  if (IsAnimation(path)) ShowMessageBox(L"转换GIF动画时将只保存动画的第一帧。", MB_ICONWARNING);
  return path;
}

// Without bytes the item gets its default picture back, which is how RestoreDefaultImage uses it.
CString ChangeItemPicture(const CString& key, std::optional<std::string_view> bytes) {
  const std::vector<CString> paths = ChangeItemPictures({{key, bytes}});
  return paths.empty() ? CString() : paths.front();
}

// For pictures of the phone's screens that packages cannot hold.
CString StoreInTemp(const CString& imageId, const std::string& bytes) {
  const CString& folder = GetModulePaths().temp;
  // The name is appended directly, so the folder's path must end in a separator.
  const CString path = folder + imageId + L".png";
  // The order matters: an empty id would give a file named just ".png", and the folder must exist
  // before the file is written.
  const bool isStored = !imageId.IsEmpty() && CreateDirectoryPath(folder) && ReplaceWholeFile(path, bytes, false);
  return isStored ? path : CString();
}

}  // namespace

PictureNeeds GetPictureNeeds(const CString& screenId, const CString& imageId, int controlType) {
  if (controlType == 0)
    return MakeNeeds(0, CScreenManager::GetImageSize(imageId), CScreenManager::GetImageMaxSize(imageId));
  // A picture other than the screen's background falls through to the search among the images of
  // the control below.
  if (controlType == 1) {
    const CScreen screen = CScreenManager::LoadScreenDetails(screenId);
    const CLCDSize lcd = CScreenManager::GetCurrentLCDSize();
    if (screen.backgroundid.CompareNoCase(imageId) == 0)
      return MakeNeeds(_wtoi(screen.style), {_wtoi(lcd.width), _wtoi(lcd.height)}, _wtoi(screen.maxsize));
  }
  const auto control = CScreenManager::LoadControl(screenId, GetControlTypeName(controlType));
  for (const VqCompImage& image : control ? control->images : std::vector<VqCompImage>()) {
    if (image.imageid.CompareNoCase(imageId) == 0)
      return MakeNeeds(image.style, {_wtoi(image.width), _wtoi(image.height)}, _wtoi(image.maxsize));
  }
  return MakeNeeds(0, {-1, -1}, -1);
}

std::string MakeItemPicture(const PickedValue& picked, const PictureNeeds& needs, CWnd* page) {
  if (!HasTempSpace()) return {};
  if (picked.color) {
    std::string bytes = MakeFromColor(*picked.color, needs);
    if (bytes.empty()) ShowMessageBox(L"操作失败失败！", 0);
    return bytes;
  }
  const CString source = picked.path.IsEmpty() ? CString() : LetFit(picked.path, needs, page);
  if (source.IsEmpty()) return {};
  ImportedPicture picture = ImportPicture(source, needs);
  // An import without bytes must not end in silence, so it gets a general message if it brought
  // none. A message can also come with good bytes, which are still returned.
  if (picture.bytes.empty() && picture.message.IsEmpty()) picture = {{}, L"转换图像失败！", MB_ICONERROR};
  ShowMessageBox(picture.message, picture.icon);
  return std::move(picture.bytes);
}

std::vector<CString> StorePictureParts(const std::string& picture, const std::vector<CString>& keys,
                                       std::span<const int> heights) {
  const SharedPixels whole = DecodePicture({reinterpret_cast<const BYTE*>(picture.data()), picture.size()});
  std::vector<std::string> parts;
  int top = 0;
  // heights needs an entry for each key. With heights 40 and 60 and a picture 90 high, the first
  // part fits but the second would end at 100, so the loop stops with one part. Rows below the
  // last part are ignored.
  for (size_t i = 0; whole && i < keys.size() && top + heights[i] <= whole->height; top += heights[i++])
    parts.push_back(CompileStretching(*whole, top, heights[i]));
  std::vector<ItemPicture> pictures;
  for (size_t i = 0; i < parts.size(); ++i) pictures.push_back({keys[i], parts[i]});
  // All or nothing: with fewer parts than keys, no item is changed.
  const std::vector<CString> paths =
      parts.size() == keys.size() ? ChangeItemPictures(pictures) : std::vector<CString>();
  if (paths.empty()) ShowMessageBox(L"后台转换图像失败！", MB_ICONERROR);
  return paths;
}

CString StoreItemPicture(const CString& imageId, const std::string& bytes) {
  const auto entry = FindPictureByImageId(imageId);
  // The package knows the picture by its controlName, the temp folder by its image id.
  const CString path = entry ? ChangeItemPicture(entry->controlName, bytes) : StoreInTemp(imageId, bytes);
  if (path.IsEmpty()) ShowMessageBox(L"后台转换图像失败！", MB_ICONERROR);
  return path;
}

CString RestoreDefaultImage(const CString& key) {
  if (!FindPictureInControlMap(key)) return {};  // such as a colour
  const CString path = ChangeItemPicture(key, std::nullopt);
  if (path.IsEmpty()) ShowMessageBox(L"后台转换图像失败！", MB_ICONERROR);
  return path;
}

CString RestorePictureFile(const CString& imageId, const CString& path) {
  const auto entry = FindPictureByImageId(imageId);
  // Only the theme's own file in the package's temp folder is overwritten by imports, so only
  // there is the default fetched again. Any other path, or an id without an entry, comes back as
  // it is, without a check that the file exists.
  const bool isThemes = entry && path == GetItemPathInPackageTemp(entry->controlName);
  return isThemes ? RestoreDefaultImage(entry->controlName) : path;
}

}  // namespace morvane
