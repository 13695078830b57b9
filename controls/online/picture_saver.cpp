/*
 * Copies or converts a picture file to a path from the save dialog. SaveImageExternal builds the
 * dialog's filter with GetExt, asks before replacing a file and leaves the writing to
 * SavePictureAs. The extension decides the target's format through kFormats, while the source's
 * own type is read from its first bytes.
 */
#include "controls/online/picture_saver.h"

#include "controls/base/library.h"
#include "controls/dialogs/zolt_message_box.h"
#include "platform/classes/file_dialog.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/picture/codec.h"
#include "platform/picture/orientation.h"

namespace controls {
namespace {

constexpr UINT kSaved = 6007, kHint = 64034;

const struct Format {
  PictureKind kind;
  const wchar_t *extensions, *filter;
} kFormats[] = {
    {PictureKind::kPng, L"|png|", L"PNG (*.png)|*.png|"},
    {PictureKind::kJpeg, L"|jpg|jpeg|jpe|", L"JPEG (*.jpg;*.JPEG;*.JPE)|*.jpg; *.JPEG; *.JPE|"},
    {PictureKind::kBmp, L"|bmp|rle|dib|", L"BMP (*.bmp;*.RLE;*.DIB)|*.bmp; *.RLE; *.DIB|"},
    {PictureKind::kGif, L"|gif|", L"GIF (*.gif)|*.gif|"},
};

CString ExtensionOf(const CString& path) {
  CString extension;
  _wsplitpath(path, nullptr, nullptr, nullptr, &extension);
  return extension.Mid(1).MakeLower();
}

// The bars on both sides make only whole entries match: "jpe" is found in "|jpg|jpeg|jpe|", "jp"
// is not.
const Format* FindFormat(const CString& extension) {
  if (extension.IsEmpty()) return nullptr;
  for (const Format& format : kFormats)
    if (CString(format.extensions).Find(L"|" + extension + L"|") >= 0) return &format;
  return nullptr;
}

}  // namespace

CString GetPictureType(const CString& file) {
  // A PNG file has these letters from its second byte on. A file shorter than four bytes counts as
  // unknown.
  const std::string head = ReadFileHead(file, 4);
  return head.size() < 4 ? L"" : head.compare(1, 3, "PNG") == 0 ? L"png" : head.starts_with("GIF") ? L"gif" : L"";
}

CString GetExt(const CString& type, const CString& sourceFile) {
  const Format* const first = FindFormat(type.IsEmpty() ? ExtensionOf(sourceFile) : type);
  CString filter = first ? first->filter : L"";
  for (const Format& format : kFormats)
    if (&format != first) filter += format.filter;
  // Each filter ends with a bar, and the one added here makes the double bar that ends the list.
  return filter + L"|";
}

int SavePictureAs(const CString& source, const CString& target) {
  // With the same file on both sides nothing is written; it only has to exist.
  if (ToMachinePath(source) == ToMachinePath(target)) return PathFileExists(source) ? 1 : 0;
  const CString extension = ExtensionOf(target);
  const Format* const format = FindFormat(extension);
  if (!format) return 0;
  // GetPictureType knows only PNG and GIF, so a JPEG or BMP source is encoded anew, as is a PNG
  // saved as "jpg".
  if (extension == GetPictureType(source)) {
    std::string bytes;
    return ReadWholeFile(source, bytes) && ReplaceWholeFile(target, bytes);
  }
  const SharedPixels picture = GetUprightPicture(source);
  return picture && WritePicture(target, picture, format->kind);
}

void SaveImageExternal(const CString& source, CWnd* parent) {
  const CString caption = LoadDllString(kHint);
  CFileDialog dialog(FALSE, L"png", nullptr, 0, GetExt(GetPictureType(source), source), parent);
  if (dialog.DoModal() != IDOK) return;
  const CString target = dialog.GetPathName();
  if (PathFileExists(target) && !AskToReplace(L"目标文件已存在，是否覆盖？", caption)) return;
  if (SavePictureAs(source, target))
    ZoltMessageBox(LoadDllString(kSaved), caption, MB_OK, parent);
  else
    ZoltMessageBox(L"保存图片失败，请重试。", L"", MB_OK, parent);
}

}  // namespace controls
