// Reads which files a server offers for the program folder:
//
//   <update><baseLocation>https://a.b/</baseLocation>
//     <file id="a.dll" download_always="1"><version>1.2.0.4</version><location>lib/a.dll</location></file></update>
#pragma once

#include <vector>

#include "platform/base/version.h"
#include "platform/xml/stream.h"

namespace morvane {

struct UpdateFileEntry {
  CString id;         // also the name of its temporary file
  CString address;    // the address of the download
  Version version;    // all zeros if it is no version
  CString localPath;  // where the file is installed
  bool downloadAlways = false;
};

class UpdateManifest {
 public:
  explicit UpdateManifest(const CString& programFolder) : programFolder_(programFolder) {}

  // False, and without files, if it is damaged, names a file twice, or would write outside the program folder.
  bool Read(std::string_view xml);

  const std::vector<UpdateFileEntry>& GetFiles() const { return files_; }
  const std::vector<CString>& GetContents() const { return contents_; }  // the texts of all `content` elements

 private:
  void StartElement(const CString& name, const XmlAttributes& attributes);
  void CharacterData(const CString& text);
  void CompleteEntry();  // adds the entry as soon as it has id, version and location

  const CString programFolder_;
  std::vector<UpdateFileEntry> files_;
  std::vector<CString> contents_;
  CString element_, baseLocation_, id_, version_, location_;
  bool downloadAlways_ = false, isSafe_ = true;
};

}  // namespace morvane
