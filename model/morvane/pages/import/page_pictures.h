// Makes a picture for a theme item from a file or a colour, stores it, and restores the original one. Shows all
// questions and messages about it.
#pragma once

#include <span>

#include "model/morvane/pages/import/page_services.h"

namespace morvane {

// What the phone needs. `controlType` 0: the picture with this id, 1: the background of the screen, else: the picture
// of that control.
PictureNeeds GetPictureNeeds(const CString& screenId, const CString& imageId, int controlType);

// Returns the finished file. Empty if the user cancels, or on failure.
std::string MakeItemPicture(const PickedValue& picked, const PictureNeeds& needs, CWnd* page);

// Cuts the picture into parts of these heights, from the top down, and stores one for each item. All of a part can
// stretch. Returns the paths; none on failure.
std::vector<CString> StorePictureParts(const std::string& picture, const std::vector<CString>& keys,
                                       std::span<const int> heights);

// Both return the new path. Empty on failure.
CString StoreItemPicture(const CString& imageId, const std::string& bytes);
CString RestoreDefaultImage(const CString& key);  // the opened package's, else the phone's own

// Returns the path for a reset to `path`. If that is the theme's own file, which imports overwrite, the original
// picture is restored first. Empty on failure.
CString RestorePictureFile(const CString& imageId, const CString& path);

}  // namespace morvane
