/*
 * Holds one GDI+ picture together with its frame delays and the size of its file. The loading
 * methods build the picture in their own way and hand it to SetImage, which alone decides whether
 * it is usable and fills the fields. The other methods read these fields and give plain answers
 * for an empty object. Saving draws the picture into a new bitmap, so the loaded one keeps its
 * size.
 */
#include "controls/base/vqt_image.h"

#include <algorithm>

#include "companions/quorle/log.h"
#include "platform/files/files.h"
#include "platform/picture/orientation.h"

namespace controls {

int VqtImage::Load(const wchar_t* path) {
  FileInfo file;
  GetFileInfo(path, file);
  return SetImage(std::make_unique<Gdiplus::Image>(path), static_cast<UINT>(file.size));
}

int VqtImage::LoadUpright(const wchar_t* path) {
  if (!Load(path)) return 0;
  const Gdiplus::RotateFlipType turn = GetUprightTurn(path);
  // Turns the held picture itself, so GetImageSize afterwards gives the upright size: a quarter
  // turn swaps width and height.
  if (turn != Gdiplus::RotateNoneFlipNone) image_->RotateFlip(turn);
  return 1;
}

int VqtImage::Load(ResourceBytes file) {
  return SetImage(std::make_unique<Gdiplus::Image>(file), static_cast<UINT>(file.size()));
}

int VqtImage::LoadFromResource(const wchar_t* type, UINT id) {
  return SetImage(std::make_unique<Gdiplus::Image>(GetResource(AfxGetResourceHandle(), MAKEINTRESOURCE(id), type)), 0);
}

int VqtImage::SetImage(std::unique_ptr<Gdiplus::Image> image, UINT fileSize) {
  // Comes before the check, so that a failed load leaves an empty object and not the former
  // picture.
  Clear();
  if (image->GetLastStatus() != Gdiplus::Ok) return 0;
  image_ = std::move(image);
  delays_ = image_->GetFrameDelays();
  fileSize_ = fileSize;
  return 1;
}

void VqtImage::Clear() {
  image_.reset();
  delays_.clear();
  fileSize_ = 0;
}

void VqtImage::GetImageSize(SIZE* size) const {
  *size = {};
  if (image_) *size = {static_cast<LONG>(image_->GetWidth()), static_cast<LONG>(image_->GetHeight())};
}

UINT VqtImage::GetImageFormat() const {
  // Must stay in the order of the enum Format, because the index found is the result. Without a
  // match the index is 5, which is kOther.
  const GUID* const formats[] = {&Gdiplus::ImageFormatBMP, &Gdiplus::ImageFormatJPEG, &Gdiplus::ImageFormatPNG,
                                 &Gdiplus::ImageFormatGIF, &Gdiplus::ImageFormatTIFF};
  GUID raw;
  if (!image_ || image_->GetRawFormat(&raw) != Gdiplus::Ok) return kOther;
  const auto* found =
      std::find_if(std::begin(formats), std::end(formats), [&](const GUID* each) { return *each == raw; });
  return static_cast<UINT>(found - formats);
}

int VqtImage::IsTransparent() const {
  // An empty object has the format kOther, so the first test also keeps the second from a null
  // picture.
  return GetImageFormat() == kPng && image_->GetPixelFormat() == Gdiplus::PixelFormat32bppARGB;
}

UINT VqtImage::GetFrameCount() const {
  // A picture without delays, such as a plain PNG, counts as one frame.
  return std::max<UINT>(1, static_cast<UINT>(delays_.size()));
}

int VqtImage::SelectActiveFrame(int frame) {
  // A negative number must be refused before the cast, which would make it a huge frame index.
  return image_ && frame >= 0 && image_->SelectActiveFrame(static_cast<UINT>(frame)) == Gdiplus::Ok;
}

unsigned long VqtImage::GetFrameDuration(UINT frame) const {
  constexpr unsigned long kUsual = 100;
  // Lets a player ask for the frame after the last one and go round: with three frames, 3 means 0.
  if (frame == delays_.size()) frame = 0;
  // A delay of 20 hundredths gives 200 ms. A delay of zero, or a frame out of range, gives the
  // usual 100 ms, so a timer set with the result never gets 0.
  const unsigned long duration = frame < delays_.size() ? delays_[frame] * 10ul : 0;
  return duration ? duration : kUsual;
}

int VqtImage::SaveDefault(const wchar_t* path, const SIZE* size) const {
  static const struct {
    const wchar_t *extension, *mimeType;
  } kinds[] = {{L"jpg", L"image/jpeg"},
               {L"jpeg", L"image/jpeg"},
               {L"png", L"image/png"},
               {L"bmp", L"image/bmp"},
               {L"gif", L"image/gif"}};

  LOG_Info(L"Before VqtImage::SaveDefault");
  if (!image_) return 0;
  const CString name = path;
  // Without a dot ReverseFind gives −1, and the whole name is taken as the extension.
  const CString extension = name.Mid(name.ReverseFind(L'.') + 1);
  const auto* kind = std::find_if(std::begin(kinds), std::end(kinds),
                                  [&](const auto& each) { return !extension.CompareNoCase(each.extension); });
  CLSID encoder;
  // An unknown extension ends here, before the file at the path is touched.
  if (kind == std::end(kinds) || !GetEncoderClsid(kind->mimeType, &encoder)) return 0;

  Gdiplus::Bitmap scaled(size->cx, size->cy);
  Gdiplus::Graphics graphics(&scaled);
  graphics.SetInterpolationMode(Gdiplus::InterpolationModeHighQualityBicubic);
  // Save runs only after the drawing has succeeded. With a width of 0 the drawing fails, and an
  // existing file stays as it is.
  return graphics.DrawImage(image_.get(), 0, 0, size->cx, size->cy) == Gdiplus::Ok &&
         scaled.Save(path, &encoder) == Gdiplus::Ok;
}

int VqtImage::GetEncoderClsid(const wchar_t* mimeType, CLSID* id, int* position) {
  UINT count = 0, bytes = 0;
  Gdiplus::GetImageEncodersSize(&count, &bytes);
  std::vector<Gdiplus::ImageCodecInfo> encoders(count);
  Gdiplus::GetImageEncoders(count, bytes, encoders.data());
  for (size_t i = 0; i < encoders.size(); ++i) {
    if (CString(encoders[i].MimeType) != mimeType) continue;
    *id = encoders[i].Clsid;
    if (position) *position = static_cast<int>(i);
    return 1;
  }
  return 0;
}

}  // namespace controls
