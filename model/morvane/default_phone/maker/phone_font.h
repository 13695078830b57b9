#pragma once

#include <QFont>

namespace phone {

// The phone's bold font; `size` is the height of a character's cell.
QFont PhoneFont(int size);

// The width of a text on the phone, with a small margin.
int TextWidth(const QString& text, int size);

}  // namespace phone
