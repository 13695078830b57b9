// Which phone models are installed: table modelList of phoneList.db in the program folder, one row for each.
#pragma once

#include <vector>

#include "platform/base/text.h"

struct ApplicableModelInfor {
  CString phone;
  CString firmware;  // the least version
};

// What the catalogue says of a model, what the database does, or both.
struct CModelInfor {
  CString model;
  CString version, productVersion;              // of an installed model the installed ones
  CString newestVersion, newestProductVersion;  // that the catalogue offers
  CString installTime, releaseTime;
  CString style, size, lcdSize;
  CString support;  // names the common component that it needs
  CString downloadPath, imageUrl, imageSize;
  std::vector<ApplicableModelInfor> phones;  // that need a firmware
  int usedTimes = 0;
  bool isCommon = false;  // a common component, not one for a model
  bool isInstalled = false;
};

// The columns in their order.
struct ModelRow {
  CString model, version, productVersion, installTime;
  int usedTimes = 0;
  int isCurrent = 1;  // 2: the model that the launcher loads
  CString lcdSize, size, support;
  int isCommon = 0;
  CString firmwareRequirements;  // "phone:firmware;" for each, or a text without ";"
  CString style;
};

// Letter case does not tell models apart, as it does not tell their folders apart. Any number may exist at once.
// Without a sound database the user is told once; then the table counts as empty, and nothing is changed.
class CModelListTable {
 public:
  CModelListTable();
  explicit CModelListTable(const CString& database);

  // Else it only seems to be empty. A list that is missing or damaged begins anew, without any model.
  bool MakeReadable();
  bool IsEmpty() const { return GetCount() == 0; }
  int GetCount() const;
  bool HasModel(const CString& model) const;
  CString GetCurrentModel() const;  // empty when there is none, like the next two
  CString GetMostUsedModel() const;
  CString GetSeries(const CString& model) const;
  // Fills in what the database knows, the rest stays. False: no such model.
  bool GetModelInfo(const CString& model, CModelInfor& info) const;
  std::vector<CModelInfor> LoadInstalledModels() const;  // the most used one first

  void SetCurrentModel(const CString& model);
  bool InsertModel(const ModelRow& row);
  bool DeleteModel(const CString& model);
  bool UpdateVersion(const CString& model, const CString& version);
  bool UpdateProductVersion(const CString& model, const CString& version);
};
