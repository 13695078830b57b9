/*
 * Merges what the catalogue offers with what the database says is installed, and picks from that
 * what the module manager shows. Refresh fills two lists, models and common components; GetView
 * copies from them the records that pass both the filter and the search. Changing either leaves
 * the lists alone, so the database is read only in Refresh.
 */
#include "launcher/catalogue/module_records.h"

#include <algorithm>
#include <array>
#include <cwchar>
#include <iterator>
#include <map>
#include <set>

#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/base/version.h"

namespace tavrix {
namespace {

using Date = std::array<int, 3>;

// "2012/6/1" or "2012-06-01". Text without a separator gives no date.
Date ReadDate(CString text) {
  // "2012-06-01" is cut at each separator into 2012, 6 and 1. "2012" stays at three zeros, which
  // sorts behind any real date.
  Date date = {};
  for (size_t part = 0; part < 2; ++part) {
    int end = text.Find(L'/');
    if (end <= 0) end = text.Find(L'-');
    if (end <= 0) return date;
    date[part] = _wtoi(text.Left(end));
    text = text.Mid(end + 1);
  }
  date[2] = _wtoi(text);
  return date;
}

// Takes copies, because MakeLower changes the text in place.
bool ContainsNoCase(CString text, CString part) {
  return text.MakeLower().Find(part.MakeLower()) >= 0;
}

}  // namespace

std::vector<CModelInfor> SortByReleaseTime(const std::vector<CModelInfor>& records) {
  struct Release {
    Date date;
    const CModelInfor* record;
    bool operator<(const Release& other) const { return date > other.date; }  // newer ones first
  };
  std::multiset<Release> list;
  std::map<CString, Date> newest;  // date of the newest listed record of each model
  for (const CModelInfor& record : records) {
    const Release release{ReadDate(record.releaseTime), &record};
    // The first listed record that is older than this one. Those of the same day lie before it, so
    // inserting here keeps their order.
    const auto next = list.upper_bound(release);
    const auto [listed, isFirst] = newest.try_emplace(CString(record.model).MakeLower(), release.date);
    // With X of June and A of January listed, an A of March would stand directly above the old A
    // and is dropped; an A of July goes above X and is listed as well.
    const bool isMet = !isFirst && (listed->second >= release.date ||
                                    (next != list.end() && next->record->model.CompareNoCase(record.model) == 0));
    if (isMet) continue;
    // Only after the check, so a dropped record does not raise the date that later ones are
    // compared with.
    listed->second = release.date;
    list.insert(next, release);
  }
  std::vector<CModelInfor> sorted;
  for (const Release& release : list) sorted.push_back(*release.record);
  return sorted;
}

bool IsUpgradable(const CModelInfor& record) {
  // A version that cannot be read counts as the default one: "1.a" can be upgraded to "0.0.1", and
  // an empty offer is never newer than "1.0.0".
  const auto release = [](const CString& version) { return ParseDottedVersion(version).value_or(Version()).Release(); };
  return release(record.productVersion) < release(record.newestProductVersion);
}

CString GetRequirements(const CModelInfor& record) {
  CString text;
  for (const auto& [phone, firmware] : record.phones) text += phone + L":" + firmware + L";";
  if (text.IsEmpty()) text.Format(LoadAppString(kNoRequirements), record.model);
  return text;
}

void ModuleRecords::SetCatalogue(std::shared_ptr<const ModelCatalogue> catalogue) {
  catalogue_ = std::move(catalogue);
  // Needs the new catalogue in place, since the filter it picks depends on IsOnline. A search
  // stays as it is.
  ResetFilter();
  Refresh();
}

void ModuleRecords::Refresh() {
  models_.clear();
  common_.clear();
  IsOnline() ? FillFromCatalogue() : FillFromDatabase();
}

void ModuleRecords::FillFromCatalogue() {
  const CModelListTable table;
  for (const CModelCategory& category : catalogue_->categories) {
    for (const CModelInfor& offered : category.models) {
      CModelInfor record = offered;
      // The database's data go over the copy of the offer. The offer's versions and phones are
      // then put back beside them, so that IsUpgradable can compare both; a model that is not
      // installed remains as offered.
      table.GetModelInfo(offered.model, record);
      record.newestVersion = offered.version;
      record.newestProductVersion = offered.productVersion;
      record.phones = offered.phones;
      (record.isCommon ? common_ : models_).push_back(std::move(record));
    }
  }
  // Sorted apart, so a component and a model never compete for a place.
  models_ = SortByReleaseTime(models_);
  common_ = SortByReleaseTime(common_);
}

void ModuleRecords::FillFromDatabase() {
  for (const CModelInfor& record : CModelListTable().LoadInstalledModels())
    (record.isCommon ? common_ : models_).push_back(record);
}

void ModuleRecords::ResetFilter() {
  filter_ = IsOnline() ? kAll : kOnlyInstalled;
}

void ModuleRecords::Search(const CString& text) {
  // Returns before the reset, so the ticked box and an earlier search both stay.
  if (text.IsEmpty()) return;
  searched_ = text;
  ResetFilter();
}

void ModuleRecords::EndSearch() {
  searched_.Empty();
  ResetFilter();
}

void ModuleRecords::ToggleFilter(Filter filter) {
  // A click on the ticked box clears it; a click on the other one moves the tick there.
  filter_ = filter_ == filter ? kAll : filter;
}

ModuleRecords::View ModuleRecords::GetView() const {
  View view;
  const auto isShown = [this](const CModelInfor& record) { return IsShown(record); };
  std::copy_if(models_.begin(), models_.end(), std::back_inserter(view.models), isShown);
  std::copy_if(common_.begin(), common_.end(), std::back_inserter(view.common), isShown);
  return view;
}

bool ModuleRecords::IsShown(const CModelInfor& record) const {
  // Holds for kOnlyUpgradable too: a model that is not installed is no upgrade.
  if (filter_ != kAll && !record.isInstalled) return false;
  if (filter_ == kOnlyUpgradable && !IsUpgradable(record)) return false;
  return !IsSearching() || IsFound(record);
}

// Finds models by name; common components by phone, or because a model that is found needs them.
bool ModuleRecords::IsFound(const CModelInfor& record) const {
  if (!record.isCommon) return ContainsNoCase(record.model, searched_);
  return std::any_of(record.phones.begin(), record.phones.end(),
                     [this](const ApplicableModelInfor& phone) { return ContainsNoCase(phone.phone, searched_); }) ||
         std::any_of(models_.begin(), models_.end(), [&](const CModelInfor& model) {
           // The call goes only one level deep, as models_ holds no common components. A search
           // for "norv" finds norvane, whose support "BASE" then brings in the component "base".
           // The filter plays no part, so "base" counts as found even when norvane itself is
           // hidden.
           return IsFound(model) && model.support.CompareNoCase(record.model) == 0;
         });
}

int ModuleRecords::CountUpgradable() const {
  const auto count = [](const std::vector<CModelInfor>& list) {
    return std::count_if(list.begin(), list.end(),
                         [](const CModelInfor& record) { return record.isInstalled && IsUpgradable(record); });
  };
  return static_cast<int>(count(models_) + count(common_));
}

}  // namespace tavrix
