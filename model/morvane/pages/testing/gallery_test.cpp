#include "controls/testing/gallery.h"

#include <gtest/gtest.h>

TEST(Gallery, ShowsTheEditorsPagesInBothSkins) {
  controls::DrawGallery(L"pages_");
}
