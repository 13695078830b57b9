#include "launcher/catalogue/phone_list.h"

#include <gtest/gtest.h>

#include "launcher/testing/phone_list.h"

namespace tavrix {
namespace {

// The models as "name common phones", one line for each.
CString Describe(const std::vector<CModelCategory>& categories) {
  CString text;
  for (const CModelCategory& category : categories)
    for (const CModelInfor& model : category.models) {
      text += model.model + (model.isCommon ? L" common" : L"");
      for (const auto& [phone, firmware] : model.phones) text += L" " + phone + L":" + firmware;
      text += L"\n";
    }
  return text;
}

std::string InGroups(const std::string& model, std::map<std::string, std::string> others = {}) {
  std::string fields = Fields(model, std::move(others));
  fields.insert(fields.find("<Model>"), "</Base><More><Names>");
  return "<Module><Base>" + fields + "</Names></More></Module>";
}

TEST(PhoneList, HasTheModelsThatAreComplete) {
  const std::string phones = "<FeatPhone Name='A1' FirmwareVersion='2.0'/><FeatPhone Name='B2'/>";
  const struct {
    const char* what;
    std::string document;
    const wchar_t* models;
  } cases[] = {
      {"two categories", Category("通用组件", Module("c")) + Category("机型组件", Module("a") + Module("b")),
       L"c common\na\nb\n"},
      {"phones", Category("", Module("a", {{"ApplicableModel", phones}}) + Module("b")), L"a A1:2.0 B2:\nb\n"},
      {"models without an element around them", Category("", Fields("a", {{"New", "<New/>"}}) + Fields("b")),
       L"a\nb\n"},
      {"elements in groups", Category("", InGroups("a") + InGroups("b")), L"a\nb\n"},
      {"a group without a version", Category("", InGroups("a", {{"Version", ""}}) + InGroups("b")), L"b\n"},
      {"empty support texts", Category("", Module("a", {{"Support", "\n  "}}) + Module("b", {{"Support", ""}})),
       L"a\nb\n"},
      {"no version", Category("", Module("a", {{"Version", ""}}) + Module("b")), L"b\n"},
      {"no name, which is not that of the next one", Category("", Module("") + Module("b")), L"b\n"},
      {"names that lead elsewhere",
       Category("", Module("..") + Module("a\\b") + Module("a/b") + Module("C:x") + Module("b")), L"b\n"},
      {"nothing", "", L""},
  };
  for (const auto& c : cases) {
    const auto categories = ParsePhoneList("<list>" + c.document + "</list>");
    ASSERT_TRUE(categories) << c.what;
    EXPECT_EQ(Describe(*categories), c.models) << c.what;
  }
}

TEST(PhoneList, IsWholeOrNone) {
  const std::string list = "<list>" + Category("", Module("a")) + "</list>";
  EXPECT_TRUE(ParsePhoneList(list));
  EXPECT_FALSE(ParsePhoneList(list.substr(0, list.size() - 5)));
  EXPECT_FALSE(ParsePhoneList(""));
}

TEST(PhoneList, StoresEachTextInItsField) {
  const auto list = ParsePhoneList("<list>" + Category("机型组件", Fields("a")) + "</list>");
  ASSERT_TRUE(list && list->size() == 1 && list->front().models.size() == 1);
  EXPECT_EQ(list->front().name, L"机型组件");
  const CModelInfor& model = list->front().models[0];
  EXPECT_EQ(model.version, L"1.0.1");
  EXPECT_EQ(model.productVersion, L"1.0.1.0");
  EXPECT_EQ(model.releaseTime, L"2026/12/30");
  EXPECT_EQ(model.downloadPath, L"http://a/a.zip#sha256=0");
  EXPECT_EQ(model.imageUrl, L"http://a/a.png");
  EXPECT_EQ(model.imageSize, L"2048");
  EXPECT_EQ(model.size, L"20.1M");
  EXPECT_EQ(model.lcdSize, L"1920x1080");
  EXPECT_EQ(model.style, L"Quenlo");
  EXPECT_EQ(model.support, L"shared");
}

}  // namespace
}  // namespace tavrix
