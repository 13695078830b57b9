#include "launcher/catalogue/version_relation.h"

#include "controls/util/settings.h"
#include "launcher/base/program.h"

namespace tavrix {
namespace {
constexpr wchar_t kRules[] = L"VerRelation.xml";
}

VersionRelation::VersionRelation() {
  detail_.InitData(GetProgramFolder() + L"\\" + kRules);
}

void VersionRelation::Load(const TransferControl& control) {
  if (!status_) detail_.InitData(GetDocumentAddress(kRules), status_, control);
}

bool VersionRelation::IsModelUpdateBlocked(const CString& model) const {
  return detail_.IsThemeDisableForDll(model, controls::CModuleInfo().GetVersion()) != 0;
}

}  // namespace tavrix
