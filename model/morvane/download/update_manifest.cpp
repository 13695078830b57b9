/*
 * Turns the XML of an update manifest into a list of files to download. While the stream is read,
 * a start tag sets the current element and its text is stored by that element's name. An entry is
 * built once id, version and location are all known, and takes the base location known at that
 * moment, so `baseLocation` has to come before the files. One failed path, name or duplicate check
 * rejects the whole list.
 */
#include "model/morvane/download/update_manifest.h"

#include <algorithm>

#include "model/morvane/themedata/string_helper.h"
#include "platform/files/names.h"

namespace morvane {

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
  version_.Empty();  // left from an incomplete entry
  location_.Empty();
}

void UpdateManifest::CharacterData(const CString& text) {
  if (element_ == L"baseLocation") baseLocation_ = text;
  if (element_ == L"content") contents_.push_back(text);
  if (element_ == L"version") version_ = text;
  if (element_ == L"location") location_ = text;
  if (element_ == L"version" || element_ == L"location") CompleteEntry();
  // Further text in the same element is ignored, because its name is gone.
  element_.Empty();
}

void UpdateManifest::CompleteEntry() {
  if (id_.IsEmpty() || version_.IsEmpty() || location_.IsEmpty()) return;
  UpdateFileEntry file = {id_, baseLocation_ + location_, ParseDottedVersion(version_).value_or(Version()),
                          programFolder_, downloadAlways_};

  // The name may be followed by its digest, "a.dll#sha256=…", which belongs to the address only.
  const CString path = location_.substr(0, location_.find(L'#'));
  isSafe_ &= StaysInside(path);
  // "lib/a.dll#sha256=1" gives the parts "lib" and "a.dll", so `localPath` becomes
  // `programFolder_` + "\lib\a.dll".
  for (const CString& part : CStringHelper::Split(path, L"/")) {
    isSafe_ &= IsPlainName(part);
    file.localPath += L"\\" + part;
  }
  const bool isTwice = std::any_of(files_.begin(), files_.end(), [&](const UpdateFileEntry& other) {
    return other.id.CompareNoCase(file.id) == 0 || other.localPath.CompareNoCase(file.localPath) == 0;
  });
  isSafe_ &= IsPlainName(id_) && !isTwice;
  files_.push_back(file);
  // Without an id, a second version or location in the same element cannot add another entry.
  id_.Empty();
  version_.Empty();
  location_.Empty();
  downloadAlways_ = false;
}

}  // namespace morvane
