/*
 * Translates key codes between Qt and virtual keys with one table that both directions search from
 * the top. What the table lacks is computed: function keys by their distance from F1, while
 * letters and digits have the same code on both sides.
 */
#include "platform/qt/keys.h"

#include <Qt>

namespace {
// If several keys of Qt have the same virtual key, `ToQtKey` returns the first.
const struct {
  int qt;
  UINT key;
} kKeys[] = {
    {Qt::Key_Backspace, VK_BACK},   {Qt::Key_Tab, VK_TAB},       {Qt::Key_Backtab, VK_TAB},
    {Qt::Key_Return, VK_RETURN},    {Qt::Key_Enter, VK_RETURN},  {Qt::Key_Shift, VK_SHIFT},
    {Qt::Key_Control, VK_CONTROL},  {Qt::Key_Alt, VK_MENU},      {Qt::Key_Pause, VK_PAUSE},
    {Qt::Key_CapsLock, VK_CAPITAL}, {Qt::Key_Escape, VK_ESCAPE}, {Qt::Key_Space, VK_SPACE},
    {Qt::Key_PageUp, VK_PRIOR},     {Qt::Key_PageDown, VK_NEXT}, {Qt::Key_End, VK_END},
    {Qt::Key_Home, VK_HOME},        {Qt::Key_Left, VK_LEFT},     {Qt::Key_Up, VK_UP},
    {Qt::Key_Right, VK_RIGHT},      {Qt::Key_Down, VK_DOWN},     {Qt::Key_Insert, VK_INSERT},
    {Qt::Key_Delete, VK_DELETE},
};
}  // namespace

int ToVirtualKey(int qtKey) {
  for (const auto& each : kKeys)
    if (each.qt == qtKey) return static_cast<int>(each.key);
  // Both sides number F1 to F12 without gaps, so Qt::Key_F3 becomes VK_F1 + 2.
  if (qtKey >= Qt::Key_F1 && qtKey <= Qt::Key_F12) return static_cast<int>(VK_F1) + qtKey - Qt::Key_F1;
  const bool isLetterOrDigit = (qtKey >= '0' && qtKey <= '9') || (qtKey >= 'A' && qtKey <= 'Z');
  return isLetterOrDigit ? qtKey : 0xFF;
}

int ToQtKey(int virtualKey) {
  for (const auto& each : kKeys)
    if (static_cast<int>(each.key) == virtualKey) return each.qt;
  const int functionKey = virtualKey - static_cast<int>(VK_F1);
  // Other codes pass unchanged, which is right for letters and digits; 0xFF stays 0xFF.
  return functionKey >= 0 && functionKey < 12 ? Qt::Key_F1 + functionKey : virtualKey;
}
