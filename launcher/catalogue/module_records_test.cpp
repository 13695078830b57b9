/*
 * Tests the sorting and the comparison of versions with tables, then ModuleRecords against a real
 * model database and a small made-up catalogue. The tests on ModuleRecords compare the view as one
 * line of text, common components before the bar and models behind it, so a wrong order shows as
 * well as a missing name.
 */
#include "launcher/catalogue/module_records.h"

#include <gtest/gtest.h>

#include "launcher/testing/models.h"
#include "launcher/testing/phone_list.h"

namespace tavrix {
namespace {

CString Names(const std::vector<CModelInfor>& records) {
  CString names;
  for (const CModelInfor& record : records) names += (names.IsEmpty() ? L"" : L" ") + record.model;
  return names;
}

TEST(ModuleRecordList, HasTheNewestFirst) {
  using Dates = std::vector<std::pair<const wchar_t*, const wchar_t*>>;
  // The second to fourth rows deal with repeated models: a newer one directly above its older
  // record is dropped, one with X between them is listed twice, and one older than the newest
  // listed is dropped although X would stand between. In the last row no text has a date, so the
  // order stays and the second b, being no newer, goes.
  const struct {
    Dates records;
    const wchar_t* list;
  } cases[] = {
      {{{L"a", L"2012-05-30"}, {L"b", L"2012/6/1"}, {L"c", L"2011-12-01"}}, L"b a c"},
      {{{L"X", L"2012-06-01"}, {L"A", L"2012-01-01"}, {L"a", L"2012-03-01"}}, L"X A"},
      {{{L"X", L"2012-06-01"}, {L"A", L"2012-01-01"}, {L"A", L"2012-07-01"}}, L"A X A"},
      {{{L"X", L"2012-02-01"}, {L"A", L"2012-01-01"}, {L"a", L"2012-03-01"}, {L"A", L"2012-02-15"}}, L"a X A"},
      {{{L"a", L"soon"}, {L"b", L"2012"}, {L"c", L""}, {L"b", L"later"}}, L"a b c"},
  };
  for (const auto& c : cases) {
    std::vector<CModelInfor> records;
    for (const auto& [model, date] : c.records) records.push_back({.model = model, .releaseTime = date});
    EXPECT_EQ(Names(SortByReleaseTime(records)), c.list);
  }
}

TEST(ModuleRecordList, ComparesVersionsWithoutTheirFourthNumber) {
  const struct {
    const wchar_t *installed, *newest;
    bool isUpgradable;
  } cases[] = {
      {L"2.1.3.9", L"2.1.3.10", false}, {L"2.1.3", L"2.1.4", true},      {L"1.1.0", L"1.0.9", false},
      {L"1.0.9", L"1.0.10", true},      {L"1.a", L"0.0.1", true},        {L"1.0.2.0", L"1.0.2.7", false},
      {L"1.0.1.9", L"1.0.2.0", true},   {L"1.1.0.0", L"1.0.9.0", false}, {L"1.0.0", L"", false},
  };
  for (const auto& c : cases)
    EXPECT_EQ(IsUpgradable({.productVersion = c.installed, .newestProductVersion = c.newest}), c.isUpgradable)
        << ToUtf8(c.installed) << " " << ToUtf8(c.newest);
}

struct ModuleRecordsTest : testing::Test, FolderWithoutModels {
  ModuleRecords records;

  static void Install(const wchar_t* model, const wchar_t* version) {
    // Both versions get the same text, as IsUpgradable looks at productVersion and the view shows
    // `version`.
    CModelListTable().InsertModel({.model = model, .version = version, .productVersion = version});
  }
  // norvane needs the common component "base"; the phone A1 needs "tones".
  void Fill() {
    // The dates differ within each category, so the expected order is fixed: tones before base,
    // and Morvane, norvane, selvane.
    const auto at = [](const char* date) { return std::pair<const std::string, std::string>("ReleaseTime", date); };
    const std::string phone = "<FeatPhone Name='Phone A1' FirmwareVersion='2'/><FeatPhone Name='Phone A2'/>";
    records.SetCatalogue(std::make_shared<ModelCatalogue>(
        *ParsePhoneList("<list>" +
                        Category("通用组件", Module("base", {at("2026/1/1")}) +
                                                 Module("tones", {at("2026/2/1"), {"ApplicableModel", phone}})) +
                        Category("机型组件", Module("Morvane", {at("2026/1/3")}) +
                                                 Module("norvane", {at("2026/1/2"), {"Support", "BASE"}}) +
                                                 Module("selvane", {at("2026/1/1")})) +
                        "</list>")));
  }
  CString Shown() const {
    const auto [models, common] = records.GetView();
    return Names(common) + L" | " + Names(models);
  }
};

TEST_F(ModuleRecordsTest, ShowsWhatIsSearchedAndTicked) {
  Install(L"morvane", L"1.0.0");
  Install(L"selvane", L"1.0.1");
  Fill();
  EXPECT_EQ(Shown(), L"tones base | Morvane norvane selvane");
  // Only morvane counts: it has 1.0.0 and 1.0.1 is offered. selvane is already at 1.0.1, and
  // norvane is not installed.
  EXPECT_EQ(records.CountUpgradable(), 1);

  const auto search = [this](const wchar_t* text) { return [this, text] { records.Search(text); }; };
  const std::function<void()> back = [this] { records.EndSearch(); };
  const std::function<void()> installed = [this] { records.ToggleFilter(ModuleRecords::kOnlyInstalled); };
  const std::function<void()> upgradable = [this] { records.ToggleFilter(ModuleRecords::kOnlyUpgradable); };
  // The steps follow on from each other, so a row's result depends on those above it. The empty
  // search keeps the ticked box, while a real one clears it. After NORV the box for installed
  // models leaves nothing, as neither norvane nor base is installed. "phone a" finds tones by its
  // phones, and "vane" shows base only because norvane needs it.
  const struct {
    std::function<void()> click;
    const wchar_t* shown;
    ModuleRecords::Filter ticked;
  } steps[] = {
      {installed, L" | Morvane selvane", ModuleRecords::kOnlyInstalled},
      {upgradable, L" | Morvane", ModuleRecords::kOnlyUpgradable},
      {upgradable, L"tones base | Morvane norvane selvane", ModuleRecords::kAll},
      {upgradable, L" | Morvane", ModuleRecords::kOnlyUpgradable},
      {search(L""), L" | Morvane", ModuleRecords::kOnlyUpgradable},
      {search(L"NORV"), L"base | norvane", ModuleRecords::kAll},
      {installed, L" | ", ModuleRecords::kOnlyInstalled},
      {search(L"phone a"), L"tones | ", ModuleRecords::kAll},
      {search(L"vane"), L"base | Morvane norvane selvane", ModuleRecords::kAll},
      {installed, L" | Morvane selvane", ModuleRecords::kOnlyInstalled},
      {search(L"nothing"), L" | ", ModuleRecords::kAll},
      {back, L"tones base | Morvane norvane selvane", ModuleRecords::kAll},
  };
  for (const auto& step : steps) {
    step.click();
    EXPECT_EQ(Shown(), step.shown) << "step " << &step - steps;
    EXPECT_EQ(records.GetFilter(), step.ticked) << "step " << &step - steps;
    // The number stays the same through all steps, since neither search nor filter may touch it.
    EXPECT_EQ(records.CountUpgradable(), 1);
  }
}

TEST_F(ModuleRecordsTest, ChangeAfterInstallUpgradeAndRemoval) {
  Install(L"morvane", L"1.0.0");
  Fill();
  // Search and box are set before the changes below, to show that Refresh keeps both. base is
  // found through norvane here, but stays hidden because it is not installed.
  records.Search(L"vane");
  records.ToggleFilter(ModuleRecords::kOnlyInstalled);

  Install(L"norvane", L"1.0.1");
  records.Refresh();
  EXPECT_EQ(Shown(), L" | Morvane norvane");

  CModelListTable().UpdateProductVersion(L"MORVANE", L"1.0.1.0");
  records.Refresh();
  EXPECT_EQ(records.CountUpgradable(), 0);
  records.ToggleFilter(ModuleRecords::kOnlyUpgradable);
  EXPECT_EQ(Shown(), L" | ");

  CModelListTable().DeleteModel(L"Morvane");
  records.Refresh();
  // Also clears the box for upgradable models, without which the removed one would not be in the
  // view. As the newest model it stands first.
  records.EndSearch();
  const CModelInfor removed = records.GetView().models[0];
  EXPECT_FALSE(removed.isInstalled);
  // The version comes from the offer again, no longer from the database.
  EXPECT_EQ(removed.version, L"1.0.1");
}

TEST_F(ModuleRecordsTest, ListOnlyInstalledModelsWithoutACatalogue) {
  Install(L"selvane", L"1.0.0");
  CModelListTable().InsertModel({.model = L"base", .usedTimes = 2, .isCommon = 1});
  CModelListTable().InsertModel({.model = L"morvane", .usedTimes = 1});
  // With no offer there is no newer version to compare with, which is why nothing can be upgraded
  // below.
  records.SetCatalogue(nullptr);
  EXPECT_EQ(records.GetFilter(), ModuleRecords::kOnlyInstalled);
  EXPECT_EQ(Shown(), L"base | morvane selvane");
  EXPECT_EQ(records.CountUpgradable(), 0);
  records.Search(L"mor");
  EXPECT_EQ(Shown(), L" | morvane");
  // Without a catalogue a search goes back to the installed models, where it would otherwise clear
  // the box.
  EXPECT_EQ(records.GetFilter(), ModuleRecords::kOnlyInstalled);
}

}  // namespace
}  // namespace tavrix
