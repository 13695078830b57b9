// Encodes and signs the forms for the web services.
#pragma once

#include "platform/base/text.h"

namespace controls {

// Encodes a text for the place between "=" and "&".
CString EncodeFormValue(const CString& text);

// The signature of a request. `values`: all its values in one text; RequestCodeSuffix in [url] is the secret. Empty
// without values.
CString MakeRequestCode(const CString& values);

}  // namespace controls
