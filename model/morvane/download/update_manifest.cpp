#include "model/morvane/download/update_manifest.h"

#include <algorithm>

#include "platform/files/names.h"

namespace morvane {
namespace {

std::vector<CString> Split(const CString& text, wchar_t separator) {
  std::vector<CString> parts;
  int start = 0;
  for (int end; (end = text.Find(separator, start)) >= 0; start = end + 1)
    parts.push_back(text.Mid(start, end - start));
  parts.push_back(text.Mid(start));
  return parts;
}

// "1.2" is 1.2.0.0.
std::array<int, 4> ReadVersion(const CString& text) {
  std::array<int, 4> version = {};
  size_t count = 0;
  for (const CString& part : Split(text, L'.')) {
    if (part.IsEmpty() || part.find_first_not_of(L"0123456789") != CString::npos) return {};
    if (count < version.size()) version[count++] = _wtoi(part);
  }
  return version;
}

}  // namespace

bool UpdateManifest::Read(std::string_view xml) {
  files_.clear();
  contents_.clear();
  isSafe_ = true;
  const bool isWhole = ReadXmlStream(
      xml, {[this](const auto& name, const auto& values) { StartElement(name, values); },
            [this](const auto&) { element_.Empty(); }, [this](const auto& text) { CharacterData(text); }});
  if (!isWhole || !isSafe_) files_.clear();
  return isWhole && isSafe_;
}

void UpdateManifest::StartElement(const CString& name, const XmlAttributes& attributes) {
  element_ = name;
  if (name != L"file") return;
  id_ = attributes["id"];
  downloadAlways_ = attributes["download_always"] == L"1";
  version_.Empty();  // of one that was not complete
  location_.Empty();
}

void UpdateManifest::CharacterData(const CString& text) {
  if (element_ == L"baseLocation") baseLocation_ = text;
  if (element_ == L"content") contents_.push_back(text);
  if (element_ == L"version") version_ = text;
  if (element_ == L"location") location_ = text;
  if (element_ == L"version" || element_ == L"location") CompleteEntry();
  element_.Empty();
}

void UpdateManifest::CompleteEntry() {
  if (id_.IsEmpty() || version_.IsEmpty() || location_.IsEmpty()) return;
  UpdateFileEntry file = {id_, baseLocation_ + location_, ReadVersion(version_), programFolder_, downloadAlways_};

  // Its digest may follow the name, "a.dll#sha256=…": it belongs to the address only.
  for (const CString& part : Split(Split(location_, L'#')[0], L'/')) {
    isSafe_ &= IsPlainName(part);
    file.localPath += L"\\" + part;
  }
  const bool isTwice = std::any_of(files_.begin(), files_.end(), [&](const UpdateFileEntry& other) {
    return other.id.CompareNoCase(file.id) == 0 || other.localPath.CompareNoCase(file.localPath) == 0;
  });
  isSafe_ &= IsPlainName(id_) && !isTwice;
  files_.push_back(file);
  id_.Empty();
  version_.Empty();
  location_.Empty();
  downloadAlways_ = false;
}

}  // namespace morvane
