// What the module manager shows: all models, sorted, and a view on them. For the thread with the windows.
#pragma once

#include "launcher/catalogue/catalogue.h"

namespace tavrix {

// The newest first, of one day in their order. Each one takes its place among those before it: from the newest on it
// passes those that are not older. A model that it meets there, or finds in its place, whatever the letter case, is not
// listed again.
std::vector<CModelInfor> SortByReleaseTime(const std::vector<CModelInfor>& records);
// Whether the catalogue has a newer release than the installed one; the fourth number of the version does not count.
bool IsUpgradable(const CModelInfor& record);

// What its phones need: "A1:2.0;B2:3.1;", or that there is nothing special.
CString GetRequirements(const CModelInfor& record);

class ModuleRecords {
 public:
  enum Filter { kAll, kOnlyInstalled, kOnlyUpgradable };  // the two check boxes: at most one is ticked
  struct View {
    std::vector<CModelInfor> models, common;
  };

  // Without a catalogue there are the installed models only, and no other filter.
  void SetCatalogue(std::shared_ptr<const ModelCatalogue> catalogue);
  void Refresh();  // after an install, upgrade or removal: the database tells what is installed

  void Search(const CString& text);  // an empty text changes nothing
  void EndSearch();
  bool IsSearching() const { return !searched_.IsEmpty(); }

  void ToggleFilter(Filter filter);  // a click on its box
  Filter GetFilter() const { return filter_; }

  bool IsOnline() const { return catalogue_ != nullptr; }
  View GetView() const;
  int CountUpgradable() const;  // in all, whatever is shown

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
