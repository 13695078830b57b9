// Messages of STATIC beyond those of every window.
#pragma once

#include "platform/window/messages.h"

enum : UINT { STM_SETIMAGE = 0x172, STM_GETIMAGE = 0x173 };
