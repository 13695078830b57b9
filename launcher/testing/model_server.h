// A program folder without phone models, and a server that offers some.
#pragma once

#include "launcher/testing/models.h"
#include "platform/files/digest.h"
#include "platform/net/testing/stand_in_server.h"

struct ModelServer : FolderWithoutModels {
  ModelServer() {
    served.Write(L"online", "x");
    const std::string address = ToUtf8(server.GetAddress());
    folder.Write(L"Ostrele.ini", "[url]\nDownloadHost=" + address + "\nInternetCheck=" + address + "/online\n");
  }

  // The address of a served file, with its digest. `trouble` makes the server misbehave, for example "/cut", "/404" or
  // "/slow".
  CString AddressOf(const CString& name, const CString& trouble = {}) const {
    const std::string digest = Digest(Digest::kSha256, served.Read(name)).GetText();
    return server.GetAddress() + trouble + L"/" + name + L"#sha256=" + FromUtf8(digest);
  }
  void WriteDocument(const CString& name, const std::string& content) const {
    served.Write(L"d\\files\\skineditor\\VQTM_SMART_PHONE\\" + name, content);
  }
  // Files and folders in the folder of a model.
  std::vector<CString> NamesOf(const CString& model) const {
    const CString start = L"model\\" + model + L"\\";
    std::vector<CString> names;
    for (const CString& name : folder.GetNames())
      if (name.Left(start.GetLength()) == start) names.push_back(name.Mid(start.GetLength()));
    return names;
  }

  TestFolder served;
  StandInServer server{served.GetPath()};
};
