#include "tour/model_offer.h"

#include "platform/archive/archive.h"
#include "platform/files/files.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

namespace {

const CString kDocuments = L"\\d\\files\\skineditor\\VQTM_SMART_PHONE\\";

struct Model {
  const char *name, *version, *size, *released;
  std::vector<std::pair<const char*, const char*>> phones;
};
// The order counts: the first model gets picture 1.png, the sixth 6.png. The `Count="6"` in the
// phone list is plain text, so it has to change together with this table.
const Model kModels[] = {
    {"morvane", "1.0.1", "32.6M", "2026/12/31", {}},
    {"dorvane", "1.0.2", "32.6M", "2026/12/30", {{"A1", "2.1.0"}, {"A2", "2.1.3"}}},
    {"norvane", "1.2.0", "14.8M", "2026/12/29", {{"B1", "2.2.0"}, {"B1 双卡版", "2.2.0"}, {"B2", "2.2.4"}}},
    {"selvane", "1.1.3", "12.9M", "2026/12/28", {{"C1", "2.3.0"}}},
    {"tilvane", "1.0.0", "32.6M", "2026/12/27", {}},
    {"ulvane", "1.0.0", "11.9M", "2026/12/26", {}},
};

// Creates the folders on the way first, so a caller may name a path such as the deep one in
// `kDocuments` in a folder that is still empty.
void Write(const CString& path, std::string_view bytes) {
  CreateDirectoryPath(FolderOf(path));
  ReplaceWholeFile(path, bytes, false);
}

// The values go into the XML without any escaping, so the table must not contain `&`, `<` or
// quotes. A version of 1.0.1 appears twice, as 1.0.1 and as 1.0.1.0.
std::string Describe(const Model& model) {
  const std::string name = model.name, version = model.version;
  // `selvane` gets 64 fixed digits, the length of a SHA-256 in hexadecimal, so its digest does not
  // follow the content of its package as the placeholders of the others do.
  const std::string digest = name == "selvane" ? std::string(64, '0') : "{sha256:" + name + ".zip}";
  std::string phones;
  for (const auto& [phone, firmware] : model.phones)
    phones += std::string("<FeatPhone Name=\"Quenlo ") + phone + "\" FirmwareVersion=\"" + firmware + "\"/>";
  return "<Module><Model>" + name + "</Model><Version>" + version + "</Version><PrductVersion>" + version +
         ".0</PrductVersion><ReleaseTime>" + model.released + "</ReleaseTime><DownloadPath>{address}/" + name +
         ".zip#sha256=" + digest + "</DownloadPath><ImageUrl>{address}/" + name +
         ".png</ImageUrl><ImageSize>0</ImageSize><Size>" + model.size +
         "</Size><LcdSize>1920x1080</LcdSize><Style>Quenlo</Style><Support/><ApplicableModel>" + phones +
         "</ApplicableModel></Module>\n";
}

// The content comes from `morvane` whatever the model is, and just the library is renamed:
// dorvane.zip holds dorvane.dll and Resource/.
void WritePackage(const CString& folder, const char* model) {
  const CString module = ToInnerPath(PROGRAM_FOLDER "/model/morvane"), name = FromUtf8(model);
  ArchiveWriter package(folder + L"\\" + name + L".zip");
  package.AddFile(name + L".dll", module + L"\\morvane.dll");
  package.AddFolder(module + L"\\Resource", L"Resource/");
  package.Finish(false);
}

}  // namespace

void WriteModelOffer(const CString& folder) {
  std::string models;
  int picture = 0;
  for (const Model& model : kModels) {
    models += Describe(model);
    CopyFile(ToInnerPath(PHONE_PICTURES "/" + std::to_string(++picture) + ".png"),
             folder + L"\\" + FromUtf8(model.name) + L".png", FALSE);
  }
  Write(folder + kDocuments + L"phoneList.xml",
        "<PhoneList><Category Name=\"机型组件\" Count=\"6\">\n" + models + "</Category></PhoneList>");
  Write(folder + kDocuments + L"modleManifest.xml",
        "<Manifest><phone name=\"morvane\"><baseLocation>{address}/</baseLocation>\n"
        "<file id=\"1\" download_always=\"0\"><version>1.0.1</version><location>new.png#sha256={sha256:new.png}"
        "</location><localPath>morvane\\Resource\\new.png</localPath></file>\n"
        "<file id=\"2\" download_always=\"0\"><version>1.0.1</version><location>new.txt#sha256={sha256:new.txt}"
        "</location><localPath>morvane\\Resource\\new.txt</localPath></file>\n"
        "<content>1. 更清晰的图标</content><content>2. 锁屏时钟有三种样式</content></phone></Manifest>");
  Write(folder + kDocuments + L"VerRelation.xml",
        "<VerRelation><module model=\"norvane\" minSuite=\"9.0.0\"/></VerRelation>");
  CopyFile(ToInnerPath(PHONE_PICTURES "/1.png"), folder + L"\\new.png", FALSE);
  Write(folder + L"\\new.txt", std::string(300000, '.'));
  Write(folder + L"\\online", "x");
  for (const char* model : {"dorvane", "tilvane"}) WritePackage(folder, model);
  for (const wchar_t* package : {L"\\norvane.zip", L"\\selvane.zip", L"\\ulvane.zip"}) {
    // Plain filler without the structure of an archive, so these three can be downloaded but not
    // unpacked.
    Write(folder + package, std::string(2'000'000, 'z'));
  }
}

// Ends with a line break, so that further settings can be printed directly after it.
std::string GetServerSettings(const StandInServer& server) {
  const std::string address = ToUtf8(server.GetAddress());
  return "DownloadHost=" + address + "\nInternetCheck=" + address + "/online\n";
}
