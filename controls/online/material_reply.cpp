#include "controls/online/material_reply.h"

#include <algorithm>
#include <utility>

#include "controls/base/library.h"
#include "platform/xml/document.h"

namespace controls {
namespace {

constexpr UINT kUnknownSize = 6021, kBytes = 6081, kKilobytes = 6082;
constexpr UINT kFirstPage = 6023, kPageBefore = 6025, kPageAfter = 6027;
constexpr int kGroup = 10;

const std::pair<const wchar_t*, CString MaterialImage::*> kFields[] = {
    {L"imageId", &MaterialImage::imageId},
    {L"themeId", &MaterialImage::themeId},
    {L"imageTag", &MaterialImage::imageTag},
    {L"imageDemension", &MaterialImage::imageDemension},
    {L"imageFilesize", &MaterialImage::imageFilesize},
    {L"imageExtname", &MaterialImage::imageExtname},
    {L"imagePath", &MaterialImage::imagePath},
};

CString MakeLink(const wchar_t* id, const CString& text, bool isCurrent = false) {
  CString link;
  link.Format(L"<span class='%s' style='cursor:pointer;'  id='%s' name='page_no'>%s</span>",
              isCurrent ? L"pageCurrent" : L"pageNormal", id, text);
  return link;
}

}  // namespace

MaterialReply ParseServerReply(const CString& file) {
  MaterialReply reply;
  XmlDocument document;
  if (!document.Load(file)) return reply;
  reply.allPage = std::max(0, _wtoi(document.GetRoot().SelectSingleNode(L"//info//allPage").GetText()));
  // The fields may be nested at any depth: a picture is complete when all of them have a text.
  MaterialImage image;
  XmlNode parents[std::size(kFields)];
  const auto isThere = [&](const auto& field) { return !(image.*field.second).IsEmpty(); };
  for (const XmlNode& node : document.GetRoot().SelectNodes(L"//*[ancestor-or-self::data]")) {
    const CString name = node.GetName();
    if (name == L"data") image = {};
    for (size_t i = 0; i < std::size(kFields); ++i) {
      if (name != kFields[i].first) continue;
      const XmlNode former = std::exchange(parents[i], node.SelectSingleNode(L".."));
      // In another parent, the same field begins the next picture; else it is only repeated.
      if (isThere(kFields[i]) && parents[i] != former) image = {};
      image.*kFields[i].second = node.GetText();
    }
    if (std::ranges::all_of(kFields, isThere)) reply.images.push_back(std::exchange(image, {}));
  }
  return reply;
}

CString FormatFileSize(const CString& bytes) {
  const int size = _wtoi(bytes);
  if (size <= 0) return LoadDllString(kUnknownSize);
  CString text;
  if (size < 1024)
    text.Format(L"%d%s", size, LoadDllString(kBytes));
  else
    text.Format(L"%.2f%s", size / 1024.0, LoadDllString(kKilobytes));
  return text;
}

CSize ParseDimension(const CString& text) {
  const int star = text.Find(L'*');
  return star < 0 ? CSize() : CSize(_wtoi(text.Left(star)), _wtoi(text.Mid(star + 1)));
}

CSize FitPicture(CSize picture, int box) {
  if (picture.cx <= 0 || picture.cy <= 0) return {box, box};
  const auto shorter = [box](int64_t side, int64_t longer) {
    return std::max(2, static_cast<int>(side * box / longer));
  };
  return picture.cx > picture.cy ? CSize(box, shorter(picture.cy, picture.cx))
                                 : CSize(shorter(picture.cx, picture.cy), box);
}

CString BuildPageStrip(int current, int total) {
  if (current < 1 || total < 1) return {};
  const int group = current / kGroup * kGroup, last = std::min(group + kGroup - 1, total);
  CString strip;
  if (total > 1) {
    strip += MakeLink(L"id_caption", LoadDllString(kFirstPage));
    strip += MakeLink(L"id_page_pre", LoadDllString(kPageBefore));
  }
  for (int page = std::max(1, group); page <= last; ++page)
    strip += MakeLink(L"id_1", std::to_wstring(page), page == current);
  if (current < total) strip += MakeLink(L"id_page_next", LoadDllString(kPageAfter));
  return strip;
}

}  // namespace controls
