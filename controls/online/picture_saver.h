// Saves a copy of a picture file under a name that the user chooses.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

CString GetPictureType(const CString& file);  // "png", "gif", or empty for other formats
// The file types for the save dialog. The first one is that of `type`, or if it is empty, that of the source file.
CString GetExt(const CString& type, const CString& sourceFile);

// Saves in the format of the target's extension. Returns 1, or 0 after a failure. PNG and GIF files that keep their
// format are copied; others are encoded anew, and turned upright.
int SavePictureAs(const CString& source, const CString& target);

// Asks for the target, and shows whether the picture was saved.
void SaveImageExternal(const CString& source, CWnd* parent);

}  // namespace controls
