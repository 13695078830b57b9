// A file or a colour becomes the picture of a theme item. What the designer must be asked or told comes from here.
#pragma once

#include "model/morvane/pages/dialogs/page_services.h"

namespace morvane {

// What the phone needs there. Type 0: a picture by its id alone; 1: the ground of the screen; else a control's picture.
PictureNeeds GetPictureNeeds(const CString& screenId, const CString& imageId, int controlType);

// The finished file; empty when the designer gave up, or when nothing comes of it.
std::string MakeItemPicture(const PickedValue& picked, const PictureNeeds& needs, CWnd* page);

// Both tell the path from now on; empty when nothing has changed.
CString StoreItemPicture(const CString& imageId, const std::string& bytes);
CString RestoreDefaultImage(const CString& key);  // the opened package's, else the phone's own

}  // namespace morvane
