#include "model/morvane/pictures/picture_budget.h"

#include <algorithm>
#include <cstdint>

namespace morvane {
namespace {

PictureSize* Find(std::vector<PictureSize>& pictures, const CString& name) {
  const auto found = std::find_if(pictures.begin(), pictures.end(),
                                  [&name](const PictureSize& each) { return each.name.CompareNoCase(name) == 0; });
  return found == pictures.end() ? nullptr : &*found;
}

int64_t GetOthersSize(const std::vector<PictureSize>& pictures, const PictureSize* own) {
  int64_t sum = 0;
  for (const PictureSize& each : pictures) {
    if (&each != own) sum += each.size;
  }
  return sum;
}

// These screens have no limit.
bool IsUnlimited(const CString& screen) {
  static constexpr const wchar_t* kScreens[] = {L"MMI_SCRCATEGORY80_ID", L"MMI_SCRCATEGORY66_ID",
                                                L"MMI_SCRCATEGORY14_PAGE_ID"};
  return std::find(std::begin(kScreens), std::end(kScreens), screen) != std::end(kScreens);
}

}  // namespace

bool CLoadAlways::ReserveImage(const CString& name, int size) {
  PictureSize* const known = Find(m_pictures, name);
  if (GetOthersSize(m_pictures, known) + size > m_limit) return false;
  if (known) {
    known->size = size;
  } else {
    m_pictures.push_back({name, size});
  }
  return true;
}

void CLoadAlways::ReleaseImage(const CString& name) {
  if (PictureSize* const known = Find(m_pictures, name)) known->size = 0;
}

bool CLoadOnDemand::ReserveImage(const CString& name, int size) {
  for (Screen& screen : m_screens) {
    const PictureSize* const known = Find(screen.pictures, name);
    if (!known || IsUnlimited(screen.id)) continue;
    if (GetOthersSize(screen.pictures, known) + size > m_limit) return false;
  }
  SetSize(name, size);
  return true;
}

void CLoadOnDemand::ReleaseImage(const CString& name) {
  SetSize(name, 0);
}

void CLoadOnDemand::SetSize(const CString& name, int size) {
  for (Screen& screen : m_screens) {
    if (PictureSize* const known = Find(screen.pictures, name)) known->size = size;
  }
}

CLoadAlways& GetLoadAlways() {
  static CLoadAlways budget;
  return budget;
}

CLoadOnDemand& GetLoadOnDemand() {
  static CLoadOnDemand budget;
  return budget;
}

void ReleaseBudgetImage(const CString& name) {
  GetLoadAlways().ReleaseImage(name);
  GetLoadOnDemand().ReleaseImage(name);
}

}  // namespace morvane
