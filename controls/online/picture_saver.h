// Saves a picture file under a name that the user chooses.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

CString GetPictureType(const CString& file);                     // "png", "gif", or empty
CString GetExt(const CString& type, const CString& sourceFile);  // the file types to offer, the likeliest first

// In the format that the target's extension names: 1 saved, 0 failed. PNG and GIF files keep their bytes when they keep
// their format; JPEG and BMP files are always written anew, upright.
int SavePictureAs(const CString& source, const CString& target);

// Asks for the target, and tells what became of it.
void SaveImageExternal(const CString& source, CWnd* parent);

}  // namespace controls
