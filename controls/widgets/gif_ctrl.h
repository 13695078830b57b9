// Pictures of the skin's folder that tell how something goes. They are stretched over the whole control.
#pragma once

#include "controls/base/animation_player.h"
#include "platform/classes/controls.h"

namespace controls {

// The common part of the next two: a picture file on a ground of one colour. Animations play.
class PictureFileStatic : public CStatic {
 protected:
  explicit PictureFileStatic(COLORREF background) : background_(background) {}
  void ShowFile(const CString& path);  // the ground alone, when it cannot be read or the path is empty
  void SetBackground(COLORREF colour);

  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  COLORREF background_;
  VqtImage picture_;
  AnimationPlayer player_;
};

// "busy.gif", while something lasts.
class CGifCtrl : public PictureFileStatic {
 public:
  CGifCtrl();
  void StartAnimation() { ShowFile(path_); }
  void StopAnimation() { ShowFile({}); }

 private:
  const CString path_;
};

enum VerificationThreeStatus { kStatusNone = -1, kStatusBusy, kStatusSuccess, kStatusFailure };

// "busy.gif", then "ok.png" or "failure.png"; nothing before.
class CThreeStatusCtrl : public PictureFileStatic {
 public:
  // A thread that was created suspended starts together with the window, which shows then that it is busy.
  explicit CThreeStatusCtrl(HANDLE userThread = nullptr);
  void AttachUserThread(HANDLE userThread);  // the same at once

  void SwitchStatus(VerificationThreeStatus status);
  VerificationThreeStatus GetCurrentStatus() const { return status_; }

  void SetStatusImage(const CString& success, const CString& failure, const CString& busy);  // paths
  void SetBkgColor(COLORREF colour) { SetBackground(colour); }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  DECLARE_MESSAGE_MAP()

 private:
  HANDLE userThread_;
  VerificationThreeStatus status_ = kStatusNone;
  CString paths_[3];
};

}  // namespace controls
