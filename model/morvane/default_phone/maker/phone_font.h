#pragma once

#include <QFont>

namespace phone {

// The phone's bold letters; `size` is the height of their cell.
QFont PhoneFont(int size);

// How wide the phone draws a text, and a little to spare.
int TextWidth(const QString& text, int size);

}  // namespace phone
