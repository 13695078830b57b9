// The catalogue: all documents about phone models from the download server.
#pragma once

#include <memory>

#include "launcher/catalogue/manifest.h"
#include "launcher/catalogue/phone_list.h"
#include "platform/net/control.h"

namespace tavrix {

struct ModelCatalogue {
  std::vector<CModelCategory> categories;
  std::string manifest;  // modleManifest.xml, for `ParseModelManifest`; may be empty
  CString address;       // the server's folder with these documents
};

// Null without a connection, or when phoneList.xml is missing or damaged. Downloads each document once; again when it
// was missing, or the settings name another server. Blocks: call it on a worker thread.
std::shared_ptr<const ModelCatalogue> LoadCatalogue(const TransferControl& control = {});
void ClearCatalogue();  // the next LoadCatalogue downloads everything again

}  // namespace tavrix
