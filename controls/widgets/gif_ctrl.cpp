#include "controls/widgets/gif_ctrl.h"

#include <utility>

#include "companions/skarda/skarda.h"
#include "controls/base/skin.h"
#include "platform/thread/thread.h"

namespace controls {

namespace {
CString InSkinFolder(const wchar_t* name) {
  return GetStyleFolder(CLoadSkarda::m_pWinManager) + name;
}
}  // namespace

BEGIN_MESSAGE_MAP(PictureFileStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_TIMER()
END_MESSAGE_MAP()

void PictureFileStatic::ShowFile(const CString& path) {
  if (!m_hWnd) return;
  player_.Stop();
  picture_.Load(path);
  player_.Play(m_hWnd, &picture_);
  Invalidate();
}

void PictureFileStatic::SetBackground(COLORREF colour) {
  background_ = colour;
  if (m_hWnd) Invalidate();
}

void PictureFileStatic::OnTimer(UINT_PTR id) {
  if (player_.OnTimer(id)) Invalidate();
}

void PictureFileStatic::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, background_);
  if (!picture_.IsNull()) Gdiplus::Graphics(dc).DrawImage(picture_.GetImage(), 0, 0, client.Width(), client.Height());
}

CGifCtrl::CGifCtrl() : PictureFileStatic(RGB(255, 255, 255)), path_(InSkinFolder(L"busy.gif")) {}

// --- CThreeStatusCtrl

BEGIN_MESSAGE_MAP(CThreeStatusCtrl, PictureFileStatic)
  ON_WM_CREATE()
END_MESSAGE_MAP()

CThreeStatusCtrl::CThreeStatusCtrl(HANDLE userThread)
    : PictureFileStatic(RGB(246, 246, 246)),
      userThread_(userThread),
      paths_{InSkinFolder(L"busy.gif"), InSkinFolder(L"ok.png"), InSkinFolder(L"failure.png")} {}

int CThreeStatusCtrl::OnCreate(CREATESTRUCT* create) {
  if (PictureFileStatic::OnCreate(create) == -1) return -1;
  SwitchStatus(status_);
  AttachUserThread(std::exchange(userThread_, nullptr));
  return 0;
}

void CThreeStatusCtrl::AttachUserThread(HANDLE userThread) {
  if (!userThread) return;
  SwitchStatus(kStatusBusy);
  ResumeThread(userThread);
}

void CThreeStatusCtrl::SwitchStatus(VerificationThreeStatus status) {
  status_ = status;
  const bool isKnown = status >= kStatusBusy && status <= kStatusFailure;
  ShowFile(isKnown ? paths_[status] : CString());
}

void CThreeStatusCtrl::SetStatusImage(const CString& success, const CString& failure, const CString& busy) {
  paths_[kStatusBusy] = busy, paths_[kStatusSuccess] = success, paths_[kStatusFailure] = failure;
  SwitchStatus(status_);
}

}  // namespace controls
