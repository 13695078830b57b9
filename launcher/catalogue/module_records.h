// The models in the module manager: sorted, searched, filtered. On the UI thread.
#pragma once

#include "launcher/catalogue/catalogue.h"

namespace tavrix {

// Newest first; models of one day keep their order. A further record of a model is dropped if it is not newer than the
// one listed, or would stand directly above it. Otherwise the model is listed twice: the catalogue then offers two
// releases of it, and each row installs its own.
std::vector<CModelInfor> SortByReleaseTime(const std::vector<CModelInfor>& records);
// Whether the catalogue has a newer version than the installed one; the fourth number of a version does not count.
bool IsUpgradable(const CModelInfor& record);

// The firmware that the phones need: "A1:2.0;B2:3.1;", or a text that says that any will do.
CString GetRequirements(const CModelInfor& record);

class ModuleRecords {
 public:
  enum Filter { kAll, kOnlyInstalled, kOnlyUpgradable };  // the two check boxes, of which at most one is ticked
  struct View {
    std::vector<CModelInfor> models, common;
  };

  // Without a catalogue only the installed models are listed.
  void SetCatalogue(std::shared_ptr<const ModelCatalogue> catalogue);
  void Refresh();  // after an install, upgrade or removal: reads the database again

  void Search(const CString& text);  // an empty text changes nothing
  void EndSearch();
  bool IsSearching() const { return !searched_.IsEmpty(); }

  void ToggleFilter(Filter filter);  // a click on its box
  Filter GetFilter() const { return filter_; }

  bool IsOnline() const { return catalogue_ != nullptr; }
  View GetView() const;
  int CountUpgradable() const;  // of all models, also of those that are not shown

 private:
  void FillFromCatalogue();
  void FillFromDatabase();
  void ResetFilter();
  bool IsShown(const CModelInfor& record) const;
  bool IsFound(const CModelInfor& record) const;

  std::shared_ptr<const ModelCatalogue> catalogue_;
  std::vector<CModelInfor> models_, common_;
  CString searched_;
  Filter filter_ = kAll;
};

}  // namespace tavrix
