#include "model/morvane/pictures/picture_budget.h"

#include <gtest/gtest.h>

namespace morvane {
namespace {

TEST(PictureBudget, AlwaysLoadedPicturesShareTheRoom) {
  CLoadAlways budget(100);
  EXPECT_TRUE(budget.ReserveImage(L"a", 60));
  EXPECT_FALSE(budget.ReserveImage(L"b", 41));
  EXPECT_TRUE(budget.ReserveImage(L"A", 100)) << "the same picture";
  EXPECT_FALSE(budget.ReserveImage(L"b", 1));
  budget.ReleaseImage(L"a");
  EXPECT_TRUE(budget.ReserveImage(L"b", 100));
  EXPECT_FALSE(CLoadAlways().ReserveImage(L"a", 0)) << "no limit was set";
}

TEST(PictureBudget, EachScreenHasRoomForItself) {
  CLoadOnDemand budget(100, {{L"one", {{L"a", 50}, {L"b", 50}}},
                             {L"two", {{L"b", 50}}},
                             {L"MMI_SCRCATEGORY80_ID", {{L"b", 50}, {L"c", 500}}}});
  EXPECT_FALSE(budget.ReserveImage(L"b", 51));
  EXPECT_TRUE(budget.ReserveImage(L"c", 900));
  budget.ReleaseImage(L"A");
  EXPECT_TRUE(budget.ReserveImage(L"b", 100));
  EXPECT_FALSE(budget.ReserveImage(L"a", 1));
  EXPECT_TRUE(CLoadOnDemand().ReserveImage(L"a", 1)) << "no screens";
}

}  // namespace
}  // namespace morvane
