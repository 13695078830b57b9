// How much memory a phone leaves for the pictures of a theme. A picture that is named again, in any letter case, takes
// its new size. A limit of -1 leaves no room at all.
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
  bool ReserveImage(const CString& name, int size);  // false, and nothing changes, when there is no room
  void ReleaseImage(const CString& name);

 private:
  const int m_limit;
  std::vector<PictureSize> m_pictures;
};

// For those that a screen brings along. Each screen has room for itself.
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

// Those of the whole module.
CLoadAlways& GetLoadAlways();
CLoadOnDemand& GetLoadOnDemand();
void ReleaseBudgetImage(const CString& name);  // in both

}  // namespace morvane
