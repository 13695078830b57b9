#include "model/morvane/emulator/string_control.h"

#include "model/morvane/emulator/text_renderer.h"

namespace morvane {

void CStringControl::Draw(HDC dc, const CRect& rect, const CString_List& record) {
  static constexpr struct {
    const wchar_t *id, *bold, *color;
  } kLooks[] = {
      {L"default_text_color", L"1", L"255,20,20,20"},
      {L"default_text_color2", L"0", L"255,255,255,255"},
      {L"default_text_color3", L"0", L"255,158,158,158"},
  };
  for (const auto& look : kLooks) {
    if (record.id.CompareNoCase(look.id) != 0) continue;
    CString height;
    height.Format(L"%d", rect.Height());
    CTextRenderer().DrawSource(dc, rect, kTextCenter, record, {look.color, look.color, {height, look.bold}});
  }
}

}  // namespace morvane
