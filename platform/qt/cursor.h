// Converts cursors and icons to those of Qt.
#pragma once

#include <QCursor>
#include <QIcon>

#include "platform/base/types.h"

QCursor FindCursor(HCURSOR cursor);  // an invisible cursor for null
QIcon FindIcon(HICON icon);
