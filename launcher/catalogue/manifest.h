// Reads modleManifest.xml of the download server: new files for installed models, with notes about them.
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
  CString address, path;  // full ones
  bool downloadAlways = false;
};

// The new files for one model, and their notes.
struct CModelManifest {
  CString model;
  std::vector<UpdateFileEntry> files;  // those that are always downloaded come last
  std::vector<CString> notes;          // as in the document, with XML tags

  bool HasUpgrade() const;  // whether there are files beside those that are always downloaded
};

// Leaves out files outside the model's own folder. Empty when the document is cut short or damaged.
CModelManifest ParseModelManifest(std::string_view document, const CString& model);

}  // namespace tavrix
