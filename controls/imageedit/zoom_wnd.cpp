/*
 * Translates between slider positions, which begin at 0, and zoom percentages, which begin at
 * kMinPercent, and reports the user's moves to the parent as a factor. OnCreate has to find the
 * slider and the label first, because the other methods work on these two. A move shows the label
 * and sends the zoom with `released` false; letting go hides the label and sends the zoom once
 * more with true.
 */
#include "controls/imageedit/zoom_wnd.h"

#include <algorithm>

#include "controls/base/messages.h"
#include "controls/base/skin.h"

namespace controls {

IMPLEMENT_DYNAMIC(CZoomWnd, CWnd)

BEGIN_MESSAGE_MAP(CZoomWnd, CWnd)
  ON_WM_CREATE()
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CZoomWnd::OnDirectUiNotify)
END_MESSAGE_MAP()

int CZoomWnd::OnCreate(CREATESTRUCT* create) {
  if (CWnd::OnCreate(create) == -1) return -1;
  WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"Zoom_Dialog");
  slider_ = GetPluginByName(m_hWnd, L"slider_Zoom_In_And_Out");
  label_ = GetPluginByName(m_hWnd, L"zoom_percent");
  return 0;
}

void CZoomWnd::SetPercent(int percent) {
  // 100 % is position 90, for example.
  SetSliderPosition(slider_, percent - kMinPercent);
}

void CZoomWnd::GetSliderRange(float* min, float* max) const {
  *min = kMinPercent / 100.0f;
  *max = static_cast<float>(GetSliderMaximum(slider_) + kMinPercent) / 100;
}

LRESULT CZoomWnd::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CZoomWnd> answers[] = {
      {L"slider_Zoom_In_And_Out", DU_SLIDER_MOVES, &CZoomWnd::OnSliderZoomChange},
      {L"slider_Zoom_In_And_Out", DU_SLIDER_RELEASED, &CZoomWnd::OnSliderUp},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

LRESULT CZoomWnd::OnSliderZoomChange(duPlugin*, uintptr_t position, uintptr_t) {
  const int percent = static_cast<int>(position) + kMinPercent;
  ShowLabel(percent);
  NotifyParent(percent, false);
  return 0;
}

LRESULT CZoomWnd::OnSliderUp(duPlugin*, uintptr_t position, uintptr_t) {
  ShowPlugin(label_, false);
  NotifyParent(static_cast<int>(position) + kMinPercent, true);
  return 0;
}

// Shows the label above the thumb, as wide as its text, and within the window.
void CZoomWnd::ShowLabel(int percent) {
  CString text;
  text.Format(L"%d%%", percent);
  SetPluginText(label_, text);

  CRect client;
  GetClientRect(client);
  const CSize size = GetPluginTextExtent(label_);
  const CRect slider = GetPluginRect(slider_);
  // A slider 200 wide at position 90 of 180 puts the thumb at 100. The lower limit of 1 avoids a
  // division by zero.
  const int thumb = slider.Width() * GetSliderPosition(slider_) / std::max(GetSliderMaximum(slider_), 1);
  // For a label wider than the window the upper limit is 0, never negative: std::clamp needs
  // limits in ascending order.
  const int left = std::clamp(slider.left + thumb - 10, 0, std::max(client.right - size.cx, 0));
  SetPluginRect(label_, CRect(CPoint(left, slider.top - size.cy), size));
  ShowPlugin(label_, true);
}

void CZoomWnd::NotifyParent(int percent, bool released) {
  // The message carries the address of this local variable, so the parent must copy the value
  // while it handles the message.
  float zoom = static_cast<float>(percent) / 100;
  GetParent()->SendMessage(WM_IMAGE_EDIT_ZOOM_SLIDER, reinterpret_cast<WPARAM>(&zoom), released);
}

}  // namespace controls
