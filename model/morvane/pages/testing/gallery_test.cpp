/*
 * Has the shared gallery code draw the pictures for `pages_`.
 */
#include "controls/testing/gallery.h"

#include <gtest/gtest.h>

TEST(Gallery, ShowsTheEditorsPagesInBothSkins) {
  constexpr int kThreePages = 2200;
  controls::DrawGallery(L"pages_", kThreePages);
}
