/*
 * Loads a picture for marking, finds its text area and writes it back with a frame of marks. Marks
 * come from the border pixels of a source nine-patch or from the chunk of a compiled one, so
 * IsCompiled decides how a file is read before its pixels are interpreted.
 */
#include "controls/ninepatch/patch_nine_picture.h"

#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/picture/codec.h"
#include "platform/picture/nine_patch.h"

namespace controls {

namespace {

struct Run {
  int from = 0, to = 0;
};

// Returns the first run of marks, and warns the user if there are more.
Run ReadFirstRun(const Pixels& framed, FrameSide side, const wchar_t* several) {
  // The cuts include both ends of the side, so one run gives four cuts, such as 0, 4, 26, 30.
  // Without a run there are fewer than three, and the result is empty.
  const BandCuts cuts = ReadFrameSide(framed, side);
  if (cuts.size() > 4) AfxMessageBox(several, MB_OK);
  return cuts.size() > 2 ? Run{cuts[1], cuts[2]} : Run{};
}

// Phones use compiled nine-patches: without a frame, and with the marks in a chunk of the file.
bool IsCompiled(const CString& path) {
  return HasNinePatchChunk(ReadFileHead(path, kNinePatchHead));
}

}  // namespace

bool IsPatchNineName(const CString& path) {
  return path.Right(6).CompareNoCase(L".9.png") == 0;
}

CRect GetWordRectFromPatchNine(const CString& path, const Pixels& picture) {
  if (IsCompiled(path)) {
    const auto chunk = ReadNinePatchChunk(ReadFileHead(path, kNinePatchHead));
    return chunk ? chunk->marks.text : CRect();
  }
  // The frame takes one pixel on each side, so a smaller picture has nothing inside.
  if (picture.width < 3 || picture.height < 3) return {};
  const Run across = ReadFirstRun(picture, FrameSide::kBottom, L"png图像文字显示区的水平方向标识条数多余1");
  const Run down = ReadFirstRun(picture, FrameSide::kRight, L"png图像文字显示区的竖直方向标识条数多余1");
  return {across.from, down.from, across.to, down.to};
}

bool PatchNinePicture::OpenImage(const CString& path, const CString& reference) {
  *this = {};
  const SharedPixels picture = GetFilePicture(path), item = GetFilePicture(reference);
  if (!picture || !item) return false;
  const bool isPatch = IsPatchNineName(path);
  // A compiled nine-patch has no frame, and removing one would cut off real pixels.
  pixels = isPatch && !IsCompiled(path) ? RemoveNinePatchFrame(*picture) : picture;
  if (!pixels) return true;

  const CRect whole = GetWhole();
  if (isPatch) textArea = GetWordRectFromPatchNine(path, *picture) & whole;
  // The reference is not scaled, just clipped: an area of 10..50 becomes 10..30 on a picture 30
  // wide.
  if (textArea.IsRectEmpty()) textArea = GetWordRectFromPatchNine(reference, *item) & whole;
  if (textArea.IsRectEmpty()) textArea = whole;
  return true;
}

bool PatchNinePicture::Save(const CString& path, const CRect& elongate) const {
  return pixels &&
         WritePicture(path, AddNinePatchFrame(*pixels, elongate, textArea), PictureKind::kPng, Effort::kSmall);
}

}  // namespace controls
