#include "model/morvane/ninepatch/nine_patch_compiler.h"

#include "model/morvane/ninepatch/nine_patch_chunk.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/picture/codec.h"

namespace morvane {
namespace {

// Always with alpha, so that the phone finds one kind of file only.
Pixels WithoutFrame(const Pixels& picture) {
  Pixels inner;
  inner.width = picture.width - 2;
  inner.height = picture.height - 2;
  inner.depth = 32;
  inner.alpha = true;
  for (int y = 1; y <= inner.height; ++y) {
    inner.words.insert(inner.words.end(), picture.Row(y) + 1, picture.Row(y) + 1 + inner.width);
  }
  return inner;
}

}  // namespace

std::string CNinePatchCompiler::CompileToBuffer(const CString& source) {
  std::string file;
  if (!ReadWholeFile(source, file) || CNinePatchChunk::IsIn(file)) return {};
  const SharedPixels picture = DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
  CNinePatchChunk chunk;
  if (!picture || !chunk.Analyse(*picture)) return {};

  std::string png = EncodePicture(WithoutFrame(*picture), PictureKind::kPng);
  if (!png.empty()) chunk.InsertInto(png);
  return png;
}

bool CNinePatchCompiler::Compile(const CString& source, const CString& target) {
  const std::string file = CompileToBuffer(source);
  return !file.empty() && ReplaceWholeFile(target, file);
}

}  // namespace morvane
