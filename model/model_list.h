// Which phone models are installed: table modelList of phoneList.db in the program folder, one row for each.
#pragma once

#include <vector>

#include "platform/base/text.h"

struct ApplicableModelInfor {
  CString phone;
  CString firmware;  // the oldest version with which the model works
};

// A phone model or common component, as described by the server's catalogue, the database, or both.
struct CModelInfor {
  CString model;
  CString version, productVersion;              // of an installed model, the installed version
  CString newestVersion, newestProductVersion;  // the version in the catalogue
  CString installTime, releaseTime;
  CString style, size, lcdSize;
  CString support;  // the name of the common component that it needs
  CString downloadPath, imageUrl, imageSize;
  std::vector<ApplicableModelInfor> phones;  // phones that need a certain firmware
  int usedTimes = 0;
  bool isCommon = false;  // a common component, not one for a model
  bool isInstalled = false;
};

// The columns of the table, in their order.
struct ModelRow {
  CString model, version, productVersion, installTime;
  int usedTimes = 0;
  int isCurrent = 1;  // 2: the model that the launcher loads
  CString lcdSize, size, support;
  int isCommon = 0;
  CString firmwareRequirements;  // "phone:firmware;" for each, or a text without ";"
  CString style;
};

// Model names ignore case, like their folders. Several objects may exist: all use the database that was opened last. If
// it cannot be read, a message is shown once; the table then counts as empty, and nothing is changed.
class CModelListTable {
 public:
  CModelListTable();
  explicit CModelListTable(const CString& database);

  // Replaces a missing or damaged database by an empty one. False if the list still cannot be read: it then looks
  // empty.
  bool MakeReadable();
  bool IsEmpty() const { return GetCount() == 0; }
  int GetCount() const;
  bool HasModel(const CString& model) const;
  CString GetCurrentModel() const;  // empty if there is none; the same holds for the next two
  CString GetMostUsedModel() const;
  CString GetSeries(const CString& model) const;
  // Sets the fields that are in the database; the others stay. False: no such model.
  bool GetModelInfo(const CString& model, CModelInfor& info) const;
  std::vector<CModelInfor> LoadInstalledModels() const;  // the most used model first

  void SetCurrentModel(const CString& model);
  bool InsertModel(const ModelRow& row);
  bool DeleteModel(const CString& model);
  bool UpdateVersion(const CString& model, const CString& version);
  bool UpdateProductVersion(const CString& model, const CString& version);
};
