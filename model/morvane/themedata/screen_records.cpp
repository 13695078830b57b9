/*
 * Compares the records and converts their colour texts, with CStringHelper doing the work on
 * numbers.
 */
#include "model/morvane/themedata/screen_records.h"

#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/string_helper.h"

namespace morvane {
namespace {

// Compares the listed text members without regard to case and stops at the first difference. A
// member that is not passed does not count, so a new field must be added to the call.
template <class Record, class... Texts>
bool AreEqual(const Record& a, const Record& b, Texts Record::*... texts) {
  return (((a.*texts).CompareNoCase(b.*texts) == 0) && ...);
}

}  // namespace

CString CUIFilledArea::GetFillColorAlpha() const {
  return CStringHelper::GetAlphaText(fillColor);
}
CString CUIFilledArea::GetBorderColorAlpha() const {
  return CStringHelper::GetAlphaText(borderColor);
}
bool CUIFilledArea::operator==(const CUIFilledArea& other) const {
  using Area = CUIFilledArea;
  return AreEqual(*this, other, &Area::type, &Area::fillColor, &Area::borderColor, &Area::aux1, &Area::aux2,
                  &Area::aux3, &Area::aux4, &Area::bitmapPath);
}

bool CString_List::operator==(const CString_List& other) const {
  using List = CString_List;
  return rect == other.rect &&
         AreEqual(*this, other, &List::id, &List::value, &List::source, &List::color, &List::colorName, &List::size);
}

CString CColor::GetAlpha() const {
  return CStringHelper::GetAlphaText(m_strValue);
}
COLORREF CColor::GetRGB() const {
  return CStringHelper::StringToColor(m_strValue);
}
bool CColor::operator==(const CColor& other) const {
  return m_strValue.CompareNoCase(other.m_strValue) == 0;
}

CString ResolveColor(const CString& text) {
  // The key is looked up before the conversion, since the table may hold hex: 0xFF102030 becomes
  // 255,16,32,48. A text without 0x passes through and is just trimmed.
  return CStringHelper::HexToRgbString(GetColorByName(text)).Trim();
}

}  // namespace morvane
