// The arguments that the launcher passes to the updater. Only "-" begins an option: a folder may begin with "/".
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace pellor {

struct ModelVersion {
  CString name, version;  // the installed one; an empty version is unknown
};

class CUpdateCmdLine {
 public:
  explicit CUpdateCmdLine(const std::vector<CString>& arguments);

  CString m_strLang;                          // -lang: library with the texts
  CString m_strApp;                           // -app: program to start after the update
  CString m_strVer;                           // -ver: current version of the suite
  CString m_strUrl;                           // -url: address of manifest.xml
  CString m_strDir;                           // -d: program folder
  CString m_strProxy;                         // -x
  CString m_strProxyUserPwd;                  // -U: "name:password"; never logged
  CString m_strDllNames;                      // the names of all models, each followed by a tab
  std::vector<ModelVersion> g_modelVersions;  // -dll: "name<tab>version", once for each model

  bool IsComplete() const;  // also logs the arguments, and the first that is missing

 private:
  void ParseParam(const CString& text, bool isFlag);
  void AddModel(const CString& text);

  CString m_nPending;  // the option whose value is the next argument
};

}  // namespace pellor
