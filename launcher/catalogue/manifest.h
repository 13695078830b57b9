// modleManifest.xml of the download server: single new files for models that are installed, and what they bring.
//
//   <phone name="morvane">
//     <baseLocation>http://…/morvane/</baseLocation>
//     <file id="1" download_always="0">
//       <version>1.0.1</version> <location>a.png#sha256=…</location> <localPath>morvane\Resource\a.png</localPath>
//     </file>
//     <content>更清晰的图标</content>
//   </phone>
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace tavrix {

struct UpdateFileEntry {
  CString address, path;  // whole ones
  bool downloadAlways = false;
};

// What there is for one model.
struct CModelManifest {
  CString model;
  std::vector<UpdateFileEntry> files;  // those that are always downloaded come last
  std::vector<CString> notes;          // as they stand in the document, with all marks

  bool HasUpgrade() const;  // files that are always downloaded do not make one
};

// Files that lie outside the model's own folder are left out. Nothing from a document that is not whole.
CModelManifest ParseModelManifest(std::string_view document, const CString& model);

}  // namespace tavrix
