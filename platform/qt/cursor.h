// Cursors and icons as the desktop has them.
#pragma once

#include <QCursor>
#include <QIcon>

#include "platform/base/types.h"

QCursor FindCursor(HCURSOR cursor);  // a blank one for null
QIcon FindIcon(HICON icon);
