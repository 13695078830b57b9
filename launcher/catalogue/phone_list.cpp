#include "launcher/catalogue/phone_list.h"

#include <cwchar>
#include <map>
#include <set>

#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/files/names.h"
#include "platform/xml/stream.h"

namespace tavrix {
namespace {

// The field for each element. All are required; only Support may be empty.
const std::map<CString, CString CModelInfor::*> kFields = {
    {L"Model", &CModelInfor::model},
    {L"Version", &CModelInfor::version},
    {L"PrductVersion", &CModelInfor::productVersion},
    {L"ReleaseTime", &CModelInfor::releaseTime},
    {L"DownloadPath", &CModelInfor::downloadPath},
    {L"ImageUrl", &CModelInfor::imageUrl},
    {L"ImageSize", &CModelInfor::imageSize},
    {L"Size", &CModelInfor::size},
    {L"LcdSize", &CModelInfor::lcdSize},
    {L"Style", &CModelInfor::style},
    {L"Support", &CModelInfor::support},
};
const CString kSupport = L"Support", kPhones = L"ApplicableModel";

class PhoneList {
 public:
  bool Read(std::string_view document) {
    return ReadXmlStream(document, {
                                       .start = [this](auto& name, auto& attributes) { Start(name, attributes); },
                                       .end = [this](auto& name) { End(name); },
                                       .text = [this](auto& text) { text_ = text; },
                                   });
  }
  std::vector<CModelCategory> TakeCategories() { return std::move(categories_); }

 private:
  void Start(const CString& name, const XmlAttributes& attributes) {
    ++depth_;
    text_.Empty();
    if (name == L"Category") {
      categories_.push_back({attributes["Name"], _wtoi(attributes["Count"]), {}});
      categoryDepth_ = depth_;
      BeginModel();
    } else if (name == L"FeatPhone") {
      model_.phones.push_back({attributes["Name"], attributes["FirmwareVersion"]});
    }
  }

  void End(const CString& name) {
    if (kFields.contains(name) || name == kPhones) StoreField(name);
    text_.Empty();
    // At the end of a model: the next one must not complete what this one lacks.
    if (--depth_ == categoryDepth_ && hasOwnElement_) BeginModel();
  }

  void StoreField(const CString& name) {
    if (name != kPhones && seen_.contains(name)) BeginModel();
    hasOwnElement_ = depth_ > categoryDepth_ + 1;
    if (const auto field = kFields.find(name); field != kFields.end()) {
      if (name == kSupport && text_.Left(1) == L"\n") text_.Empty();
      if (name != kSupport && text_.IsEmpty()) return;
      model_.*field->second = text_;
    }
    seen_.insert(name);
    if (seen_.size() == kFields.size() + 1) AddModel();
  }

  void BeginModel() {
    model_ = {};
    seen_.clear();
    hasOwnElement_ = false;
  }

  void AddModel() {
    if (!categories_.empty() && IsPlainName(model_.model)) {
      CModelCategory& category = categories_.back();
      model_.isCommon = category.name.CompareNoCase(LoadAppString(kCommonComponents)) == 0;
      category.models.push_back(std::move(model_));
    }
    BeginModel();
  }

  std::vector<CModelCategory> categories_;
  CModelInfor model_;
  std::set<CString> seen_;      // elements of the current model
  bool hasOwnElement_ = false;  // the model has an element around it, such as <Module>
  int depth_ = 0, categoryDepth_ = 0;
  CString text_;
};

}  // namespace

std::optional<std::vector<CModelCategory>> ParsePhoneList(std::string_view document) {
  PhoneList list;
  if (!list.Read(document)) return {};
  return list.TakeCategories();
}

}  // namespace tavrix
