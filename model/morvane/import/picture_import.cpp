#include "model/morvane/import/picture_import.h"

#include "model/morvane/ninepatch/nine_patch_compiler.h"
#include "model/morvane/pictures/image_decoder.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/picture/orientation.h"
#include "platform/picture/scale.h"

namespace morvane {
namespace {

ImportedPicture Refuse(UINT icon, const wchar_t* format, auto... values) {
  ImportedPicture refused;
  refused.message.Format(format, values...);
  refused.icon = icon;
  return refused;
}

// Converts the picture to the needed format and, if there is one, the needed size.
std::string Convert(const Pixels& picture, const PictureNeeds& needs) {
  const CRect whole(0, 0, picture.width, picture.height);
  const bool anySize = needs.size.cx == -1 || needs.size.cy == -1;
  if (anySize || needs.size == whole.Size()) return EncodePicture(picture, needs.kind);
  return EncodePicture(Scale(picture, whole, needs.size), needs.kind);
}

}  // namespace

bool PictureNeeds::Fits(const Pixels& picture) const {
  return CImageDecoder::HasRequiredSize({picture.width, picture.height}, size);
}

ImportedPicture ImportPicture(const CString& path, const PictureNeeds& needs) {
  std::string bytes;
  const SharedPixels picture = ReadWholeFile(path, bytes) ? GetUprightPicture(path) : nullptr;
  if (!picture) return {};

  const bool fits = needs.Fits(*picture);
  if (needs.isNinePatch && !fits) {
    return Refuse(0, L"图片尺寸为%dx%d,大小不匹配，适合大小为%dx%d\n\n请按要求尺寸导入图片", picture->width,
                  picture->height, needs.size.cx, needs.size.cy);
  }
  const PictureKind kind = KindOfPicture({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
  // The phone ignores a photo's orientation, so it is stored upright. A file that is too large may only have long
  // metadata, which encoding removes.
  const bool isUpright = GetUprightTurn(path) == Gdiplus::RotateNoneFlipNone;
  const bool isReady = fits && isUpright && kind == needs.kind && bytes.size() <= needs.maxBytes;
  if (!needs.isNinePatch && !isReady) bytes = Convert(*picture, needs);
  if (bytes.empty()) return Refuse(MB_ICONERROR, L"后台转换图像失败！");
  if (bytes.size() > needs.maxBytes) {
    return Refuse(MB_ICONINFORMATION, L"后台转换编辑后图片已大于%.2fKB。",
                  static_cast<double>(needs.maxBytes) / 1024.0);
  }
  if (needs.isNinePatch) bytes = CNinePatchCompiler::CompileToBuffer(path);
  if (bytes.empty()) return Refuse(0, L"导入的.9.png图片存在错误，请重新导入");
  return {std::move(bytes), {}, 0};
}

}  // namespace morvane
