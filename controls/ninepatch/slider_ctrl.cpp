/*
 * Maps the whole numbers from min_ to max_ to the scale of the skin's slider and back. OnMoves
 * rounds a move of the thumb to a whole number, lets SetPos snap the thumb to it, and tells the
 * parent only if the number has changed.
 */
#include "controls/ninepatch/slider_ctrl.h"

#include <algorithm>

#include "controls/base/dialog_place.h"
#include "controls/base/skin.h"

namespace controls {

BEGIN_MESSAGE_MAP(CZoltSliderCtrl, CWnd)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CZoltSliderCtrl::OnDirectUiNotify)
END_MESSAGE_MAP()

int CZoltSliderCtrl::CreateFromStatic(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  if (!place || !Create(nullptr, L"", WS_CHILD | WS_VISIBLE, place->rect, dialog, id)) return 0;
  return WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"Nine_Patch_Slider");
}

duPlugin* CZoltSliderCtrl::Slider() const {
  return GetPluginByName(m_hWnd, L"slider");
}

void CZoltSliderCtrl::SetRange(int min, int max) {
  min_ = min, max_ = max;
  SetPos(position_);
}

void CZoltSliderCtrl::SetPos(int position) {
  // std::clamp needs min_ <= max_.
  position_ = std::clamp(position, min_, max_);
  // With a range of 0 to 4 and a maximum of 100, position 3 puts the thumb at 75. The divisor of
  // at least 1 allows an empty range.
  SetSliderPosition(Slider(), (position_ - min_) * GetSliderMaximum(Slider()) / std::max(1, max_ - min_));
}

LRESULT CZoltSliderCtrl::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CZoltSliderCtrl> answers[] = {{L"slider", DU_SLIDER_MOVES, &CZoltSliderCtrl::OnMoves}};
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

// Moves the thumb to the next whole number.
LRESULT CZoltSliderCtrl::OnMoves(duPlugin* slider, uintptr_t position, uintptr_t) {
  const int before = position_, whole = std::max(1, GetSliderMaximum(slider));
  // Half of the divisor is added to round to the nearest: in the same range, 40 gives (160 + 50) /
  // 100 = 2.
  SetPos(min_ + (static_cast<int>(position) * (max_ - min_) + whole / 2) / whole);
  if (position_ == before) return 0;
  const WPARAM code = MAKEWPARAM(SB_THUMBTRACK, position_);
  GetParent()->SendMessage(WM_HSCROLL, code, reinterpret_cast<LPARAM>(m_hWnd));
  return 0;
}

}  // namespace controls
