// What the module manager asks the server, on a thread of its own: the models on offer, then their pictures.
#pragma once

#include "launcher/catalogue/catalogue.h"
#include "launcher/catalogue/version_relation.h"
#include "platform/window/messages.h"

namespace tavrix {

enum WorkerMessage : UINT {
  WM_VERRELATION_CHECKED = WM_USER + 0x17,  // the catalogue is there, or will not come
  WM_PHONE_PICTURE_LOADED = WM_USER + 0x1A,
};

CString GetPhonePicturePath(const CString& model);  // the file, 60 x 78 pixels

class CatalogueWorker {
 public:
  // Tells the window. Who owns both must end the worker first.
  CatalogueWorker(HWND manager, VersionRelation& relation);
  CatalogueWorker(const CatalogueWorker&) = delete;
  CatalogueWorker& operator=(const CatalogueWorker&) = delete;
  ~CatalogueWorker();  // at once, whatever the server does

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
