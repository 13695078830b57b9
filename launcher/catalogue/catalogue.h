// What the download server offers.
#pragma once

#include <memory>

#include "launcher/catalogue/manifest.h"
#include "launcher/catalogue/phone_list.h"
#include "platform/net/control.h"

namespace tavrix {

struct ModelCatalogue {
  std::vector<CModelCategory> categories;
  std::string manifest;  // modleManifest.xml, for `ParseModelManifest`; empty when only that could not be read
  CString address;       // of the server's documents
};

// Null without a connection or a whole phoneList.xml. Both documents are read once in the life of the program, unless
// the settings name another server; what is missing is asked for again each time. Blocks: for workers.
std::shared_ptr<const ModelCatalogue> LoadCatalogue(const TransferControl& control = {});
void ClearCatalogue();  // to be read anew: the server may have something else by now

}  // namespace tavrix
