/*
 * Turns the manifest into the list of files and notes for one model. ParseModelManifest walks
 * through the phones in document order and hands a single base location from one to the next;
 * ReadPhone gathers the parts of a file until it is complete, and Add checks its place and builds
 * the full address and path.
 */
#include "launcher/catalogue/manifest.h"

#include <algorithm>

#include "launcher/base/program.h"
#include "platform/files/names.h"
#include "platform/xml/document.h"

namespace tavrix {
namespace {

// The file whose elements are being read.
struct PendingFile {
  CString id, version, location, localPath;
  bool downloadAlways = false;

  CString* Find(const CString& element) {
    return element == L"version"     ? &version
           : element == L"location"  ? &location
           : element == L"localPath" ? &localPath
                                     : nullptr;
  }
  // The version must be there, though it is not passed on to the entry.
  bool IsComplete() const { return !id.IsEmpty() && !version.IsEmpty() && !location.IsEmpty() && !localPath.IsEmpty(); }
};

// True for "morvane\Resource\a.png" and the model morvane.
bool BelongsTo(const CString& model, CString path) {
  path.Replace(L'\\', L'/');
  // StaysInside turns away "a\..\b\2", whose first folder would fit. A bare "a" has no separator
  // and so no first folder; "a\" names the folder itself and fails on its last character.
  return StaysInside(path) && path.Left(path.Find(L'/')).CompareNoCase(model) == 0 && path.Right(1) != L"/";
}

void Add(CModelManifest& manifest, const PendingFile& file, const CString& baseLocation) {
  if (!BelongsTo(manifest.model, file.localPath)) return;
  CString path = GetProgramFolder() + L"\\model\\" + file.localPath;
  path.Replace(L'/', L'\\');
  // The last entry for a file counts.
  std::erase_if(manifest.files, [&](const UpdateFileEntry& other) { return other.path.CompareNoCase(path) == 0; });
  const bool isWhole = file.location.Find(L"://") >= 0;
  manifest.files.push_back({isWhole ? file.location : baseLocation + file.location, path, file.downloadAlways});
}

// Cuts the note out of the source text, because GetText would lose its tags. In
// "<content>ab</content>" at offset 0 the start is 8 and the end 11, which leaves two characters
// from 9 on.
CString RawContent(std::string_view document, const XmlNode& element) {
  const size_t start = document.find('>', static_cast<size_t>(element.GetOffset()));
  const size_t end = document.find("</content>", start);
  return end == document.npos ? CString() : FromUtf8(document.substr(start + 1, end - start - 1));
}

// Removes the XML declaration: the document is always UTF-8, even if that says otherwise.
std::string_view WithoutDeclaration(std::string_view document) {
  const size_t end = document.starts_with("<?xml") ? document.find("?>") : document.npos;
  return end == document.npos ? document : document.substr(end + 2);
}

// A base location is valid for all later files, also those of later phones: so it is read from every phone.
void ReadPhone(CModelManifest& manifest, std::string_view document, const XmlNode& phone, CString& baseLocation) {
  const bool isOurs = phone.GetAttribute(L"name").CompareNoCase(manifest.model) == 0;
  PendingFile file;
  // Relies on document order: a base location counts for the files completed after it.
  for (const XmlNode& element : phone.SelectNodes(isOurs ? L".//*" : L".//baseLocation")) {
    const CString name = element.GetName();
    if (name == L"baseLocation") baseLocation = element.GetText();
    // A new file element drops whatever an incomplete one before it has left.
    if (name == L"file")
      file = {.id = element.GetAttribute(L"id"), .downloadAlways = element.GetAttribute(L"download_always") == L"1"};
    if (name == L"content" && !element.GetText().IsEmpty()) manifest.notes.push_back(RawContent(document, element));
    CString* const text = file.Find(name);
    if (!text) continue;
    *text = element.GetText();
    if (!file.IsComplete()) continue;
    Add(manifest, file, baseLocation);
    // Without this a further version or location in the same element would add the file a second
    // time.
    file = {};
  }
}

}  // namespace

bool CModelManifest::HasUpgrade() const {
  return std::any_of(files.begin(), files.end(), [](const UpdateFileEntry& file) { return !file.downloadAlways; });
}

CModelManifest ParseModelManifest(std::string_view document, const CString& model) {
  CModelManifest manifest{.model = model};
  XmlDocument xml;
  // Must happen before loading: RawContent applies the offsets of the parsed elements to this same
  // shortened text.
  document = WithoutDeclaration(document);
  if (!xml.LoadBytes(document)) return manifest;
  CString baseLocation;
  for (const XmlNode& phone : xml.GetElementsByTagName(L"phone")) ReadPhone(manifest, document, phone, baseLocation);
  // Stable, so both groups keep the order of the document.
  std::stable_partition(manifest.files.begin(), manifest.files.end(),
                        [](const UpdateFileEntry& file) { return !file.downloadAlways; });
  return manifest;
}

}  // namespace tavrix
