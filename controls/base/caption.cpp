#include "controls/base/caption.h"

#include <map>
#include <mutex>
#include <tuple>

namespace controls {

CFont* GetSharedFont(int height, int weight, const wchar_t* face, bool underline) {
  static std::mutex mutex;  // worker threads draw themes
  // Never destroyed: when the program ends, the platform's fonts may be destroyed first.
  static auto& fonts = *new std::map<std::tuple<int, int, CString, bool>, CFont>;
  std::lock_guard lock(mutex);
  CFont& font = fonts[{height, weight, face, underline}];
  if (!font.m_hObject) font.CreateFont(height, 0, 0, 0, weight, FALSE, underline, FALSE, 1, 0, 0, 0, 0x40, face);
  return &font;
}

void DrawCaption(CDC* dc, const CString& text, CFont* font, COLORREF colour, CRect rect, UINT format) {
  const int saved = dc->SaveDC();
  dc->SetBkMode(TRANSPARENT);
  dc->SetTextColor(colour);
  dc->SelectObject(font);
  dc->DrawText(text, rect, format);
  dc->RestoreDC(saved);
}

CSize MeasureCaption(const CString& text, CFont* font) {
  CDC dc;
  dc.CreateCompatibleDC(nullptr);
  dc.SelectObject(font);
  return dc.GetTextExtent(text);
}

}  // namespace controls
