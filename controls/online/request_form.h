// What the forms that are posted to the web services have in common.
#pragma once

#include "platform/base/text.h"

namespace controls {

// A text as it may stand between "=" and "&".
CString EncodeFormValue(const CString& text);

// Signs the values of a request, written one after the other, with RequestCodeSuffix in [url]. Empty without values.
CString MakeRequestCode(const CString& values);

}  // namespace controls
