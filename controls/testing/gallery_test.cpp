#include "controls/testing/gallery.h"

#include <gtest/gtest.h>

TEST(Gallery, ShowsEveryControlInBothSkins) {
  controls::DrawGallery();
}
