/*
 * Clamps each move to the content, and remembers where a line step began so that a shortened step
 * can be measured.
 */
#include "controls/widgets/scroll_info.h"

#include <algorithm>
#include <utility>

namespace controls {

bool ZScrollInfo::MoveTo(int position) {
  position = std::clamp(position, 0, GetLimit());
  return std::exchange(m_nPos, position) != position;
}

bool ZScrollInfo::StepLine(int distance) {
  const int from = m_nPos;
  if (!MoveTo(from + distance)) return false;
  m_nLastPos = from;
  return true;
}

int ZScrollInfo::LineHeight() const {
  // A step from 798 that ends at the limit 800 gives 2.
  if (m_nPos == GetLimit()) return m_nPos - m_nLastPos;
  return m_nPos ? Line() : m_nLastPos;
}

}  // namespace controls
