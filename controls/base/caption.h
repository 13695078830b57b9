// Draws and measures the texts on the controls.
#pragma once

#include "platform/gdi/objects.h"

namespace controls {

inline constexpr wchar_t kFontFace[] = L"微软雅黑";

// The font is created at the first call, and shared by all callers.
CFont* GetSharedFont(int height, int weight = FW_NORMAL, const wchar_t* face = kFontFace, bool underline = false);

// Draws without a background. `format`: flags of DrawText.
void DrawCaption(CDC* dc, const CString& text, CFont* font, COLORREF colour, CRect rect, UINT format);
CSize MeasureCaption(const CString& text, CFont* font);

constexpr UINT kCentred = DT_CENTER | DT_VCENTER | DT_SINGLELINE;

}  // namespace controls
