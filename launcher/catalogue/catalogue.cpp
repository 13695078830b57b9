/*
 * Fetches the phone list and the manifest and keeps them as one constant object behind an atomic
 * pointer. LoadCatalogue checks the connection, reuses what is stored if it came from the address
 * in use, and stores a new object instead of changing the old one, so callers can go on reading
 * the one they hold.
 */
#include "launcher/catalogue/catalogue.h"

#include <atomic>

#include "controls/online/internet_operate.h"
#include "launcher/base/program.h"
#include "platform/net/request.h"
#include "platform/xml/document.h"

namespace tavrix {
namespace {

// Never destroyed: workers may read it while the program ends.
std::atomic<std::shared_ptr<const ModelCatalogue>>& g_modelCatalogue =
    *new std::atomic<std::shared_ptr<const ModelCatalogue>>;

// Empty without such a document, or when a network's login page comes instead.
std::string DownloadDocument(const wchar_t* name, const TransferControl& control) {
  const HttpReply reply = SendRequest({.address = GetDocumentAddress(name), .agent = L"ZOLT_AGENT"}, control);
  XmlDocument document;
  // The order matters: the root is only asked for once the reply has succeeded and was read as
  // XML.
  const bool isOurs =
      reply.Succeeded() && document.LoadBytes(reply.body) && document.GetRoot().GetName().CompareNoCase(L"html") != 0;
  return isOurs ? reply.body : std::string();
}

std::optional<std::vector<CModelCategory>> DownloadPhoneList(const TransferControl& control) {
  return ParsePhoneList(DownloadDocument(L"phoneList.xml", control));
}

}  // namespace

std::shared_ptr<const ModelCatalogue> LoadCatalogue(const TransferControl& control) {
  // Comes before the look at the stored catalogue, so without a connection even a complete one is
  // not returned.
  if (controls::CInternetOperate().CheckInternet(0, control) != controls::INTERNET_STATE_ONLINE) return nullptr;
  const CString address = GetDocumentAddress(L"");
  auto former = g_modelCatalogue.load();
  if (former && former->address != address) former = nullptr;
  if (former && !former->manifest.empty()) return former;

  // A stored catalogue that gets here lacks only its manifest, so its list is copied and just the
  // manifest is asked for again.
  auto phoneList = former ? former->categories : DownloadPhoneList(control);
  if (!phoneList) return nullptr;
  const auto loaded = std::make_shared<const ModelCatalogue>(std::move(*phoneList),
                                                             DownloadDocument(L"modleManifest.xml", control), address);
  g_modelCatalogue = loaded;
  return loaded;
}

void ClearCatalogue() {
  g_modelCatalogue.store(nullptr);
}

}  // namespace tavrix
