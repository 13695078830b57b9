#include "controls/base/nine_patch.h"

#include "controls/base/library.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"

namespace controls {

namespace {

constexpr UINT IDS_BAD_RECTANGLE = 64026;

}  // namespace

NinePatch::NinePatch(const CImage& whole)
    : picture(whole),
      content(0, 0, whole.GetWidth(), whole.GetHeight()),
      marks{{0, whole.GetWidth()}, {0, whole.GetHeight()}, {}} {
  picture.Premultiply();
}

NinePatch NinePatch::FromMarks(const CImage& framed) {
  if (framed.GetWidth() < 3 || framed.GetHeight() < 3) return {};
  NinePatch patch(framed);
  patch.content.DeflateRect(1, 1);
  const bool canHaveMarks = framed.GetBPP() == 32;
  patch.marks = canHaveMarks ? *ReadNinePatchMarks(*patch.picture.GetPixels())
                             : NinePatchMarks{{0, patch.content.Width()}, {0, patch.content.Height()}, {}};
  return patch;
}

NinePatch NinePatch::FromFile(const CString& path) {
  CImage picture;
  if (!picture.Load(path)) return {};
  if (path.Right(6).CompareNoCase(L".9.png") != 0) return NinePatch(picture);

  const std::string head = ReadFileHead(path, kNinePatchHead);
  if (!HasNinePatchChunk(head)) return FromMarks(picture);
  auto chunk = ReadNinePatchChunk(head);
  if (!chunk) return {};
  NinePatch patch(picture);
  patch.marks = std::move(chunk->marks);
  return patch;
}

int NinePatch::Draw(HDC dc, const CRect& place) const {
  if (IsNull()) return 0;
  const std::vector<BandPiece> pieces = StretchBands(marks.columns, marks.rows, place);
  for (const BandPiece& piece : pieces) {
    if (pieces.size() > 1 && (piece.to.Width() < 0 || piece.to.Height() < 0)) {
      AfxMessageBox(LoadDllString(IDS_BAD_RECTANGLE));
      return 0;
    }
    picture.Draw(dc, piece.to, piece.from + content.TopLeft());
  }
  return 1;
}

int CPatchNine::DrawPatchNinePng(HDC dc, const CImage* picture, int x, int y, int width, int height, bool isNinePatch) {
  const NinePatch patch = isNinePatch ? NinePatch::FromMarks(*picture) : NinePatch(*picture);
  return patch.Draw(dc, CRect(x, y, x + width, y + height));
}

int CPatchNine::DrawPatchNinePng(HDC dc, UINT id, int x, int y, int width, int height, bool isNinePatch) {
  CImage picture;
  picture.Load(AfxGetResourceHandle(), id);
  return DrawPatchNinePng(dc, &picture, x, y, width, height, isNinePatch);
}

int CPatchNine::DrawPatchNinePng(HDC dc, const CString& path, int x, int y, int width, int height) {
  return DrawPatchNinePng(dc, path, CRect(x, y, x + width, y + height));
}

int CPatchNine::DrawPatchNinePng(HDC dc, const CString& path, CRect place) {
  return NinePatch::FromFile(path).Draw(dc, place);
}

}  // namespace controls
