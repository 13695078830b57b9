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
  constexpr const wchar_t* kWindow = L"Zoom_Dialog";
  if (CWnd::OnCreate(create) == -1) return -1;
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, kWindow)) return 0;
  slider_ = GetPluginByName(m_hWnd, L"slider_Zoom_In_And_Out");
  label_.SetBkColor(GetPluginColour(GetPluginByName(m_hWnd, kWindow)));
  label_.Create(L"100%", WS_CHILD | SS_CENTER, CRect(), this);
  return 0;
}

void CZoomWnd::SetPercent(int percent) {
  SetSliderPosition(slider_, percent - kLeast);
}

void CZoomWnd::GetSliderRange(float* least, float* most) const {
  *least = kLeast / 100.0f;
  *most = static_cast<float>(GetSliderMaximum(slider_) + kLeast) / 100;
}

LRESULT CZoomWnd::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CZoomWnd> answers[] = {
      {L"slider_Zoom_In_And_Out", DU_SLIDER_MOVES, &CZoomWnd::OnSliderZoomChange},
      {L"slider_Zoom_In_And_Out", DU_SLIDER_RELEASED, &CZoomWnd::OnSliderUp},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

LRESULT CZoomWnd::OnSliderZoomChange(duPlugin*, uintptr_t position, uintptr_t) {
  const int percent = static_cast<int>(position) + kLeast;
  ShowLabel(percent);
  TellParent(percent, false);
  return 0;
}

LRESULT CZoomWnd::OnSliderUp(duPlugin*, uintptr_t position, uintptr_t) {
  label_.ShowWindow(SW_HIDE);
  TellParent(static_cast<int>(position) + kLeast, true);
  return 0;
}

// Its middle stands over the thumb, as far as the window reaches.
void CZoomWnd::ShowLabel(int percent) {
  CString text;
  text.Format(L"%d%%", percent);
  label_.SetWindowText(text);

  CRect client;
  GetClientRect(client);
  CClientDC dc(&label_);
  dc.SelectObject(label_.GetFont());
  const int width = dc.GetTextExtent(text).cx, height = 15;
  const CRect slider = GetPluginRect(slider_);
  const int way = slider.Width() * GetSliderPosition(slider_) / std::max(GetSliderMaximum(slider_), 1);
  const int left = std::clamp(slider.left + way - 10, 0, std::max(client.right - width, 0));
  label_.SetWindowPos(nullptr, left, slider.top - height, width, height, SWP_NOZORDER | SWP_SHOWWINDOW);
}

void CZoomWnd::TellParent(int percent, bool released) {
  float zoom = static_cast<float>(percent) / 100;
  GetParent()->SendMessage(WM_IMAGE_EDIT_ZOOM_SLIDER, reinterpret_cast<WPARAM>(&zoom), released);
}

}  // namespace controls
