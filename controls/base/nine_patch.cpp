#include "controls/base/nine_patch.h"

#include <algorithm>

#include "controls/base/library.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"

namespace controls {

namespace {

constexpr uint32_t kMark = 0xFF000000;
constexpr UINT IDS_BAD_RECTANGLE = 64026;

UINT ReadNumber(std::string_view bytes, size_t at) {
  UINT number = 0;
  for (size_t i = at; i < at + 4; ++i) number = number << 8 | static_cast<BYTE>(bytes[i]);
  return number;
}

// 0, the divisions, the length: growing, and within the picture.
std::optional<BandCuts> ReadCuts(std::string_view bytes, size_t at, size_t count, int length) {
  BandCuts cuts{0};
  for (size_t i = 0; i < count; ++i) cuts.push_back(static_cast<int>(ReadNumber(bytes, at + i * 4)));
  cuts.push_back(length);
  if (count % 2 || !std::is_sorted(cuts.begin(), cuts.end())) return std::nullopt;
  return cuts;
}

}  // namespace

NinePatch::NinePatch(const CImage& whole)
    : picture(whole),
      content(0, 0, whole.GetWidth(), whole.GetHeight()),
      columns{0, whole.GetWidth()},
      rows{0, whole.GetHeight()} {
  picture.Premultiply();
}

NinePatch NinePatch::FromMarks(const CImage& framed) {
  const int width = framed.GetWidth(), height = framed.GetHeight();
  if (width < 3 || height < 3) return {};
  NinePatch patch(framed);
  patch.content.DeflateRect(1, 1);
  const SharedPixels pixels = patch.picture.GetPixels();
  const bool canHaveMarks = framed.GetBPP() == 32;
  patch.columns = ReadBandMarks(width, [&](int x) { return canHaveMarks && pixels->Row(0)[x] == kMark; });
  patch.rows = ReadBandMarks(height, [&](int y) { return canHaveMarks && pixels->Row(y)[0] == kMark; });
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
  patch.columns = std::move(chunk->columns);
  patch.rows = std::move(chunk->rows);
  return patch;
}

int NinePatch::Draw(HDC dc, const CRect& place) const {
  if (IsNull()) return 0;
  const std::vector<BandPiece> pieces = StretchBands(columns, rows, place);
  for (const BandPiece& piece : pieces) {
    if (pieces.size() > 1 && (piece.to.Width() < 0 || piece.to.Height() < 0)) {
      AfxMessageBox(LoadDllString(IDS_BAD_RECTANGLE));
      return 0;
    }
    picture.Draw(dc, piece.to, piece.from + content.TopLeft());
  }
  return 1;
}

bool HasNinePatchChunk(std::string_view png) {
  return png.size() > 41 && png.substr(37, 4) == "npTc";
}

std::optional<NinePatchChunk> ReadNinePatchChunk(std::string_view png) {
  constexpr size_t kWidth = 16, kHeight = 20, kCounts = 41 + 1, kDivisions = 41 + 32;
  if (!HasNinePatchChunk(png) || png.size() < kDivisions) return std::nullopt;
  const size_t columns = static_cast<BYTE>(png[kCounts]), rows = static_cast<BYTE>(png[kCounts + 1]);
  if (png.size() < kDivisions + (columns + rows) * 4) return std::nullopt;
  const auto across = ReadCuts(png, kDivisions, columns, static_cast<int>(ReadNumber(png, kWidth)));
  const auto down = ReadCuts(png, kDivisions + columns * 4, rows, static_cast<int>(ReadNumber(png, kHeight)));
  if (!across || !down) return std::nullopt;
  return NinePatchChunk{*across, *down};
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
