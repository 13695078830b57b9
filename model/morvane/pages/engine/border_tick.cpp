/*
 * Keeps a check box, a colour field and the border colour in the theme in step. The theme decides
 * what Show displays, while a click goes the other way and writes pure blue or the remembered
 * colour. m_found tells the page's own changes from those of another theme, so each write is
 * followed by Know.
 */
#include "model/morvane/pages/engine/border_tick.h"

#include "controls/base/look_config.h"
#include "model/morvane/pages/engine/item_edit.h"

namespace morvane {
namespace {

bool IsNone(const CString& color) {
  return controls::ParseRGBString(color) == RGB(0, 0, 255);
}

}  // namespace

// GetColor reads m_row and m_manager, so both must stay declared before m_found, and m_found
// before m_color.
BorderTick::BorderTick(const PageRow& row, ItemField& value, CVQThemeManager* manager, CWnd* page)
    : m_row(row), m_value(value), m_manager(manager), m_found(GetColor()), m_color(m_found.GetFirst()) {
  m_tick.CreateFromDlgItem(static_cast<UINT>(row.tick), page);
  Show();
}

CString BorderTick::GetColor() const {
  const ThemeItems items = m_manager ? m_manager->GetControlDetails(m_row.section) : ThemeItems();
  return GetItemColorText(items, m_row.keys, m_row.part);
}

void BorderTick::SetColor(const CString& color) {
  ItemEdit(*m_manager, m_row.section, {m_row.keys}).Keep(color, m_row.part);
  m_found.Know(GetColor());
}

void BorderTick::Show() {
  const bool hasBorder = !IsNone(GetColor());
  m_tick.SetOn(hasBorder);
  m_value.SetUsable(hasBorder);
}

void BorderTick::Switch() {
  const bool hasBorder = m_tick.GetCheck() != 0;
  m_value.SetUsable(hasBorder);
  // A border colour is written with a fourth number, other parts with three.
  if (!hasBorder) SetColor(m_row.part == ValuePart::kBorderColor ? L"0,0,255,0" : L"0,0,255");
  if (hasBorder && !IsNone(m_color)) SetColor(m_color);  // else the designer has to choose one
}

void BorderTick::Remember() {
  m_color = GetColor();
  m_found.Know(m_color);
}

void BorderTick::Follow() {
  if (!m_found.Follow(GetColor())) return;
  m_color = m_found.GetFirst();
  Show();
}

void BorderTick::Reset() {
  // An unticked box stays off: the first colour is written back only while a border is shown.
  if (m_row.part == ValuePart::kBorderColor && m_tick.GetCheck()) SetColor(m_color = m_found.GetFirst());
  Show();
}

}  // namespace morvane
