// The limits for a theme: more than any phone's theme needs. Without them a small file from a stranger could keep the
// editor busy for minutes, or could be opened but never saved again.
#pragma once

#include "platform/base/types.h"

namespace morvane {

// --- Texts. Even when all values are that long, the documents stay below their limit, so that the theme can be saved.
constexpr size_t kMaxDocument = 4'000'000;  // bytes of media.xml and of themeInfo.xml, each
constexpr int kMaxThemeText = 10'000;       // characters of the author and of the summary; the fields take no more
constexpr int kMaxValue = 1'000;            // characters of the package's name and of a colour

// --- Pictures. Many small ones would take long, too: before one is written, its name is compared with all in its
// folder.
constexpr size_t kMaxPictures = 1'000;
// Of these, pictures that the phone does not know, and characters of their ids. The phone itself has fewer than 400.
constexpr int kMaxUnknownPictures = 600, kMaxPictureId = 100;
constexpr ULONGLONG kMaxPictureSize = 64'000'000, kMaxPicturesSize = 250'000'000;  // bytes of one, and of all
// Pixels of one, and of all, which stay decoded in memory.
constexpr int64_t kMaxPixels = 16'000'000, kMaxPixelsOfAll = 64'000'000;

}  // namespace morvane
