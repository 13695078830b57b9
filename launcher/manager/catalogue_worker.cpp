#include "launcher/manager/catalogue_worker.h"

#include <cwchar>

#include "launcher/base/program.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/net/request.h"
#include "platform/picture/codec.h"
#include "platform/picture/image.h"
#include "platform/thread/thread.h"
#include "platform/window/queue.h"

namespace tavrix {
namespace {

constexpr int64_t kMaxPixels = 1'000'000;  // more than enough for the 60 x 78 that are shown

bool IsPicture(const std::string& bytes) {
  return CImage().Load(ResourceBytes(reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()));
}

// If the server gives no size (0), any picture on the disk counts.
bool HasPicture(const CModelInfor& model) {
  std::string bytes;
  const int size = _wtoi(model.imageSize);
  return ReadWholeFile(GetPhonePicturePath(model.model), bytes) &&
         (!size || bytes.size() == static_cast<size_t>(size)) && IsPicture(bytes);
}

// False when no usable picture comes; the old one stays.
bool DownloadPhonePicture(const CModelInfor& model, const TransferControl& control) {
  const HttpReply reply = SendRequest({.address = model.imageUrl, .agent = L"zolt"}, control);
  const ResourceBytes bytes(reinterpret_cast<const BYTE*>(reply.body.data()), reply.body.size());
  return reply.status == 200 && CountPixels(bytes) <= kMaxPixels && IsPicture(reply.body) &&
         ReplaceWholeFile(GetPhonePicturePath(model.model), reply.body, false);
}

}  // namespace

CString GetPhonePicturePath(const CString& model) {
  return GetProgramFolder() + L"\\model\\" + model + L".png";
}

CatalogueWorker::CatalogueWorker(HWND manager, VersionRelation& relation)
    : manager_(manager), relation_(relation), thread_(CreateThread([this] { Run(); })) {}

CatalogueWorker::~CatalogueWorker() {
  control_.Stop();
  WaitForSingleObject(thread_, INFINITE);
  CloseHandle(thread_);
}

void CatalogueWorker::Run() {
  catalogue_ = LoadCatalogue(control_);
  if (catalogue_) relation_.Load(control_);
  PostMessage(manager_, WM_VERRELATION_CHECKED);
  if (catalogue_) DownloadPhonePictures();
}

void CatalogueWorker::DownloadPhonePictures() {
  for (const CModelCategory& category : catalogue_->categories)
    for (const CModelInfor& model : category.models) {
      if (control_.IsStopped()) return;
      if (!HasPicture(model) && DownloadPhonePicture(model, control_)) PostMessage(manager_, WM_PHONE_PICTURE_LOADED);
    }
}

}  // namespace tavrix
