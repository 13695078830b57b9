// A file or a colour becomes the picture of a theme item. What the designer must be asked or told comes from here.
#pragma once

#include <span>

#include "model/morvane/pages/import/page_services.h"

namespace morvane {

// What the phone needs there. Type 0: a picture by its id alone; 1: the ground of the screen; else a control's picture.
PictureNeeds GetPictureNeeds(const CString& screenId, const CString& imageId, int controlType);

// The finished file; empty when the designer gave up, or when nothing comes of it.
std::string MakeItemPicture(const PickedValue& picked, const PictureNeeds& needs, CWnd* page);

// Cuts it into parts of these heights, from the top down, and stores one for each item. All of a part stretches. Tells
// the paths; none when nothing has changed.
std::vector<CString> StorePictureParts(const std::string& picture, const std::vector<CString>& keys,
                                       std::span<const int> heights);

// Both tell the path from now on; empty when nothing has changed.
CString StoreItemPicture(const CString& imageId, const std::string& bytes);
CString RestoreDefaultImage(const CString& key);  // the opened package's, else the phone's own

// Makes a former path of a picture good again, and tells the one from now on: imports take the name of the theme's own
// file. Empty when that fails.
CString RestorePictureFile(const CString& imageId, const CString& path);

}  // namespace morvane
