#include "controls/widgets/group_box.h"

#include "controls/base/caption.h"
#include "controls/base/dialog_place.h"
#include "controls/base/erase_before_paint.h"
#include "platform/controls/look.h"

namespace controls {

BEGIN_MESSAGE_MAP(CGroupBox, CWnd)
  ON_WM_PAINT()
  ON_WM_NCHITTEST()
END_MESSAGE_MAP()

BOOL CGroupBox::CreateFormGroupBox(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  return place && CreateEx(0, nullptr, place->text, WS_CHILD | WS_VISIBLE, place->rect, dialog, id);
}

void CGroupBox::SetBkImg(UINT picture, bool ofControls) {
  showsPicture_ = true;
  picture_ = PictureId(L"PNG", picture, ofControls);
  const CImage image = picture_.Get();
  if (!m_hWnd || image.IsNull()) return;
  SetWindowPos(&wndBottom, 0, 0, image.GetWidth(), image.GetHeight(), SWP_NOMOVE | SWP_NOACTIVATE);
  Invalidate();
}

void CGroupBox::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  if (showsPicture_) return void(picture_.Get().Draw(dc, 0, 0));

  CString caption;
  GetWindowText(caption);
  CFont* const font = GetSharedFont(20);
  const CSize text = caption.IsEmpty() ? CSize() : MeasureCaption(caption, font);
  CRect area;
  GetClientRect(area);
  area.DeflateRect(2, 2);

  // The upper line is at half the height of the caption, with a gap for it.
  constexpr int kIndent = 10;
  CRect frame = area;
  frame.top += text.cy / 2;
  const int saved = dc.SaveDC();
  if (text.cx)
    dc.ExcludeClipRect(CRect(area.left + kIndent, area.top, area.left + kIndent + text.cx + 5, area.top + text.cy));
  look::Draw(dc, frame, {CLR_INVALID, look::kLine, 5, 1});
  dc.RestoreDC(saved);
  const CRect place(CPoint(area.left + kIndent + 2, area.top), text);
  DrawCaption(&dc, caption, font, 0x0C412F, place, DT_SINGLELINE | DT_NOPREFIX);
}

}  // namespace controls
