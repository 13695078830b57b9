// One warning at a time, in a balloon that points at a control. Goes with the next key or click.
#pragma once

#include "platform/base/text.h"

namespace controls {

struct XBalloonMsg {
  static void Show(const CString& text, const CString& caption, HWND control);
  static void Destroy();
};

}  // namespace controls
