#include "model/morvane/ninepatch/nine_patch_compiler.h"

#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/picture/codec.h"
#include "platform/picture/nine_patch.h"

namespace morvane {

std::string CNinePatchCompiler::CompileToBuffer(const CString& source) {
  std::string file;
  if (!ReadWholeFile(source, file) || HasNinePatchChunk(file)) return {};
  const SharedPixels framed = DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
  return framed ? CompileToBuffer(*framed) : std::string();
}

std::string CNinePatchCompiler::CompileToBuffer(const Pixels& framed) {
  const auto chunk = MakeNinePatchChunk(framed);
  if (!chunk) return {};
  std::string png = EncodePicture(*RemoveNinePatchFrame(framed), PictureKind::kPng);
  if (!png.empty()) InsertNinePatchChunk(png, *chunk);
  return png;
}

bool CNinePatchCompiler::Compile(const CString& source, const CString& target) {
  const std::string file = CompileToBuffer(source);
  return !file.empty() && ReplaceWholeFile(target, file);
}

}  // namespace morvane
