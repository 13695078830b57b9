#include "model/morvane/default_phone/maker/phone_font.h"

#include <QFontMetrics>
#include <QStringList>

namespace phone {

QFont PhoneFont(int size) {
  constexpr double kCell = 0.905 + 0.212;  // ascent and descent of Arial, for each pixel of the font's size
  QFont font;
  font.setFamilies(QStringList{"Liberation Sans", "Noto Sans CJK SC"});
  font.setPixelSize(int(size / kCell + 0.01));
  font.setBold(true);
  font.setKerning(false);
  font.setHintingPreference(QFont::PreferFullHinting);
  return font;
}

int TextWidth(const QString& text, int size) {
  return QFontMetrics(PhoneFont(size)).horizontalAdvance(text) + 2;
}

}  // namespace phone
