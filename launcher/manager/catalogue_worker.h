// Downloads the catalogue for the module manager on a worker thread, and then the pictures of the phones.
#pragma once

#include "launcher/catalogue/catalogue.h"
#include "launcher/catalogue/version_relation.h"
#include "platform/window/messages.h"

namespace tavrix {

enum WorkerMessage : UINT {
  WM_VERRELATION_CHECKED = WM_USER + 0x17,  // the catalogue is loaded, or cannot be
  WM_PHONE_PICTURE_LOADED = WM_USER + 0x1A,
};

CString GetPhonePicturePath(const CString& model);  // the picture in the model's row

class CatalogueWorker {
 public:
  // Posts each `WorkerMessage` to `manager`. Destroy it before `manager` and `relation`.
  CatalogueWorker(HWND manager, VersionRelation& relation);
  CatalogueWorker(const CatalogueWorker&) = delete;
  CatalogueWorker& operator=(const CatalogueWorker&) = delete;
  ~CatalogueWorker();  // stops a download at once

  std::shared_ptr<const ModelCatalogue> GetCatalogue() const { return catalogue_; }  // after WM_VERRELATION_CHECKED

 private:
  void Run();
  void DownloadPhonePictures();

  const HWND manager_;
  VersionRelation& relation_;
  TransferControl control_;
  std::shared_ptr<const ModelCatalogue> catalogue_;
  HANDLE thread_;
};

}  // namespace tavrix
