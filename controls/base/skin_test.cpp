/*
 * Checks the guard that switches the resource module, and picture ids while the skin changes under
 * them. Both rest on the skin library that TestSkin sets for the program.
 */
#include <gtest/gtest.h>

#include <memory>

#include "controls/base/gdi_helper.h"
#include "controls/base/library.h"
#include "controls/testing/skin.h"

using namespace controls;

TEST(ResourceGuard, NestedGuardsRestoreInReverseOrder) {
  const HINSTANCE program = AfxGetResourceHandle();
  {
    const CResourceHandle withoutSkin;
    EXPECT_EQ(AfxGetResourceHandle(), program);
  }
  const TestSkin skin;
  {
    const CResourceHandle outer;
    EXPECT_EQ(AfxGetResourceHandle(), CResourceHandle::GetResourceHandler());
    // Gives the inner guard a module other than the skin to restore. Otherwise it would find the
    // skin already current and do nothing.
    AfxSetResourceHandle(GetLibraryModule());
    {
      const CResourceHandle inner;
      EXPECT_EQ(AfxGetResourceHandle(), CResourceHandle::GetResourceHandler());
    }
    EXPECT_EQ(AfxGetResourceHandle(), GetLibraryModule());
  }
  EXPECT_EQ(AfxGetResourceHandle(), program);
}

TEST(PictureId, OfTheSkinFollowsAChange) {
  auto skin = std::make_unique<TestSkin>();
  const PictureId byNumber = 7142, byModule(L"PNG", 7142, CResourceHandle::GetResourceHandler());
  const SharedPixels night = byNumber.Get().GetPixels();
  ASSERT_TRUE(night);
  EXPECT_TRUE(night->premultiplied);
  EXPECT_EQ(byModule.Get().GetPixels(), night) << "decoded once";

  const TestSkin other(TestSkin::kMorning);
  // The id made with the first skin's handle is used again below, and must then lead to the other
  // skin's picture.
  skin.reset();
  const SharedPixels morning = byModule.Get().GetPixels();
  ASSERT_TRUE(morning);
  EXPECT_NE(morning->words, night->words);
  EXPECT_EQ(byNumber.Get().GetPixels(), morning);
  EXPECT_TRUE(PictureId(1).Get().IsNull());
}
