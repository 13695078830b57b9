#include "model/morvane/pictures/image_decoder.h"

#include <cstdlib>

#include "model/morvane/themedata/drawing_state.h"
#include "platform/files/files.h"

namespace morvane {

bool CImageDecoder::IsPicture(const CString& path) {
  static constexpr struct {
    const wchar_t* extension;
    size_t at;
    std::string_view signature;
  } kKinds[] = {
      {L".bmp", 0, "BM"}, {L".gif", 0, "GIF87a"}, {L".gif", 0, "GIF89a"},
      {L".jpg", 0, ""},   {L".jpeg", 0, ""},      {L".png", 1, "PNG"},
  };
  constexpr size_t kLongest = 6;

  const std::string head = ReadFileHead(path, kLongest);
  const int dot = path.ReverseFind(L'.');
  if (head.empty() || dot < 0) return false;
  for (const auto& kind : kKinds) {
    if (path.Mid(dot).CompareNoCase(kind.extension) != 0 || head.size() < kind.at) continue;
    if (head.compare(kind.at, kind.signature.size(), kind.signature) == 0) return true;
  }
  return false;
}

bool CImageDecoder::HasRequiredSize(CSize picture, CSize required) {
  if (picture.cx <= 0 || picture.cy <= 0) return false;
  if (required.cx == -1 || required.cy == -1) return true;
  const std::shared_ptr<const PhoneSetup> phone = GetPhoneSetup();
  const CXMLImageDeltaConfig& tolerance = phone->config.imageDeltaConfig;
  return std::abs(required.cx - picture.cx) <= _wtoi(tolerance.widthDelta) &&
         std::abs(required.cy - picture.cy) <= _wtoi(tolerance.heightDelta);
}

}  // namespace morvane
