// The memory that a phone has for the pictures of a theme. Reserving a picture again replaces its size; names ignore
// case. With the default limit, -1, nothing fits.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

struct PictureSize {
  CString name;
  int size = 0;
};

// For the pictures that are always in memory.
class CLoadAlways {
 public:
  explicit CLoadAlways(int limit = -1) : m_limit(limit) {}
  bool ReserveImage(const CString& name, int size);  // false, and nothing changes, if the limit would be exceeded
  void ReleaseImage(const CString& name);

 private:
  const int m_limit;
  std::vector<PictureSize> m_pictures;
};

// For pictures that are loaded with their screen. The limit counts for each screen by itself; a picture that is on none
// always fits.
class CLoadOnDemand {
 public:
  struct Screen {
    CString id;
    std::vector<PictureSize> pictures;
  };

  explicit CLoadOnDemand(int limit = -1, std::vector<Screen> screens = {})
      : m_limit(limit), m_screens(std::move(screens)) {}
  bool ReserveImage(const CString& name, int size);
  void ReleaseImage(const CString& name);

 private:
  void SetSize(const CString& name, int size);

  const int m_limit;
  std::vector<Screen> m_screens;
};

// The budgets that the whole module uses.
CLoadAlways& GetLoadAlways();
CLoadOnDemand& GetLoadOnDemand();
void ReleaseBudgetImage(const CString& name);  // in both

}  // namespace morvane
